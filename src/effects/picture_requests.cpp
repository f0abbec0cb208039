// Effects over the pictures of menus and of a battle's signs: screens ask, and start them where they draw.
#include "battle/rules/requests.h"
#include "data/battle_motions.h"
#include "effects/effects.h"
#include "effects/playing.h"
#include "engine/services.h"

#include <algorithm>

namespace {

constexpr int first_orb = 483, last_orb = 488; // the only ones for which nobody waits

// False when the table is full, and the request is dropped. Callers add the result to req_efe_idx,
// so only what was taken in is waited for.
bool add(Rules& game, int number, int x, int y, int z, int wait, bool has_sound)
{
    const auto free = std::ranges::find(game.draw_2d_req_efe_tbl, false, &PictureEffectRequest::taken);
    if (free == game.draw_2d_req_efe_tbl.end()) return false;
    *free = {true, has_sound, static_cast<short>(number), x, y, z, std::max(0, wait)};
    // Must match the number of taken entries, since draw_2d_req_draw_sub doesn't look at the table
    // when this is zero.
    ++game.requestEfectCounter2D;
    return true;
}

ObjectId begin(gameSystem& game, const PictureEffectRequest& request, int layer, bool awaited)
{
    if (!game.engine) return {};
    return effects_playing(game).begin(EffectStart{.number = request.number,
                                                   .place = {request.x, request.y, request.z},
                                                   .leads = request.has_sound,
                                                   .on_picture = true,
                                                   .layer = layer,
                                                   .awaited = awaited});
}

void await_no_longer(Rules& game)
{
    // The count may have been set to zero while effects were still playing, so it is kept from
    // going below that.
    if (game.req_efe_idx > 0) --game.req_efe_idx;
}

}

void draw_2d_req_init(gameSystem& game)
{
    game.draw_2d_req_efe_tbl = {};
    game.requestEfectCounter2D = game.req_efe_idx = 0;
    // Effects that still play must not lower the new count when they end, so they stop being
    // awaited.
    if (game.effects) effects_playing(game).forget_counts();
}

void draw_2d_req(Rules& game, int effect, int x, int y, int z, int delay, int with_sound)
{
    if (effect < first_linked_effect) {
        add(game, effect, x, y, z, delay, with_sound);
        return;
    }
    // Numbers from first_linked_effect on are rows of anime_link_tbl: two above it is row 2. A
    // number past the end asks for nothing.
    const std::size_t chain = static_cast<std::size_t>(effect - first_linked_effect);
    if (chain >= anime_link_tbl.size()) return;
    const LinkedEffects& both = anime_link_tbl[chain];
    // Each half counts for itself, so if only one finds a free entry, only one is waited for. The
    // caller's delay isn't used for linked effects.
    game.req_efe_idx += add(game, both.first, x, y, z, 0, with_sound);
    game.req_efe_idx += add(game, both.second, x, y, z, second_effect_delay, with_sound);
}

void draw_2d_req_draw_sub(gameSystem& game, int layer)
{
    if (game.requestEfectCounter2D <= 0) return;
    for (PictureEffectRequest& request : game.draw_2d_req_efe_tbl) {
        // The wait goes down once a call: with 2, two calls pass it by and the third begins it.
        if (!request.taken || request.wait-- > 0) continue;
        request.taken = false;
        --game.requestEfectCounter2D;
        const bool awaited = request.number < first_orb || request.number > last_orb;
        if (!awaited) request.x += game.screen_ofx; // rules don't know how wide the window is
        // What could not begin will never be released, so its place in the count is given back
        // here.
        if (!begin(game, request, layer, awaited) && awaited) await_no_longer(game);
    }
}

ObjectId EffectRequest2D(gameSystem& game, int effect, int x, int y, int layer, bool with_sound)
{
    constexpr int nearest = 2000;
    const ObjectId root = begin(game, {true, with_sound, static_cast<short>(effect), x, y, nearest, 0}, layer, true);
    // Begins at once without the table, and counts only if there is a root object.
    game.req_efe_idx += static_cast<bool>(root);
    return root;
}

bool end_picture_effect(gameSystem& game, int effect)
{
    // Asks for game.effects first, because effects_playing would otherwise create it just to find
    // nothing.
    if (!game.effects || !effects_playing(game).plays(effect)) return false;
    effects_playing(game).end(effect);
    return true;
}

void make_touch_particle(gameSystem& game, int x, int y)
{
    constexpr short touch = 9000;
    constexpr int pause = 6; // a finger that stays sparkles ten times a second, not sixty
    if (game.sysTim % pause != 0) return;
    // Not awaited, so touching the screen doesn't hold up whoever waits for req_efe_idx.
    begin(game, {true, false, touch, x, y, 100, 0}, game.end_cam_layer, false);
}

void make_particle(gameSystem& game, int kind, Pos2Int from, Pos2Int to, int delay, int rests, int flies)
{
    if (!game.engine) return;
    constexpr float over_the_map = 500;
    // Times come in sixtieths of a second: a delay of 30 is half a second. It stays at the first
    // place for rests, then needs flies to reach the second.
    effects_playing(game).begin(EffectStart{.number = kind,
                                            .place = {from.x, from.y, over_the_map},
                                            .delay = static_cast<float>(delay) / 60,
                                            .on_picture = true,
                                            .on_map = true,
                                            .to = {to.x, to.y, over_the_map},
                                            .flight = static_cast<float>(flies) / 60,
                                            .rests = static_cast<float>(rests) / 60});
}

void MapParticleAllDelete(gameSystem& game)
{
    if (game.effects) effects_playing(game).end_those_on_map();
}
