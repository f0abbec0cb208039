/*
 * Turns words for parts of the stage into positions, for what an effect shows and for where the
 * acting figure goes. spot_of settles pictures, whole sides and panels first, since these need no
 * figure, and then measures from a figure or from the place in the request. way_of_actor looks a
 * word up in a table of functions and gives the way as a difference from the actor's own place.
 * Both take the party's side as battlers from 0 to below btl_ply_max, and nothing here changes the
 * battle.
 */
#include "effects/spots.h"

#include "battle/rules/grid.h"
#include "battle/rules/requests.h"
#include "core/table.h"
#include "data/battle_effects.h"
#include "data/battle_grid.h"
#include "data/battle_motions.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "party/party.h"

#include <algorithm>

using engine::Vec3;

namespace {

Vec3 vector(Vec3f v) { return {v.x, v.y, v.z}; }

// In front of the figures, as seen from the camera, so that none of them hides it.
Vec3 before_figures(gameSystem& game, const RunningEffect& effect, Vec3 place)
{
    // Units towards the camera of the effect's layer; without that camera the place stays as it
    // is.
    constexpr float nearer = 1.2f;
    const engine::Object* const eye = game.engine->scene.get(game.gcam_tbl[effect.start.layer]);
    return eye ? place + nearer * glm::normalize(eye->position - place) : place;
}

struct Way {
    std::string_view name;
    Vec3 (*to)(Rules& game, const EffectStart& start); // where it ends
};

// Who follows an attack stands beside those before.
Vec3 beside_others(const Rules& game, const EffectStart& start)
{
    // The first follower takes entry 0, and further ones start over when the table ends. The x of
    // the table is turned round for the party, whose way ahead is towards larger x.
    if (start.follower < 1) return Vec3(0);
    const GroundOffset aside = renkeiHoseiPos[static_cast<std::size_t>(start.follower - 1) % renkeiHoseiPos.size()];
    return {is_on_party_side(game, start.actor) ? -aside.x : aside.x, 0, aside.z};
}

Vec3 beside_target(Rules& game, const EffectStart& start, float steps_beyond)
{
    const Vec3 target = vector(tag_pos_vec_get(game, start.target));
    Vec3 before = vector(btl_chr_ippo_temae_get(game, start.target, tag_pos_vec_get(game, start.target)));
    constexpr float head_of_dog = 0.7f; // who strikes from below it is hard to see
    // The shift is made only if nobody stands in the cell that lies grid_side before his.
    const int before_him = game.btl_chr_area[start.target] - grid_side;
    if (BtlChrObjIdxGet(game, start.target) == bongo && BtlAreaChrGet(game, before_him) < 0) before.x += head_of_dog;
    // 0 steps beyond gives the place before the target, and 1 gives the factor -1, as far behind
    // it. 0.3 leaves 0.4 of the way: from 1.4 units before it to 0.56.
    return target + (before - target) * (1 - 2 * steps_beyond) + Vec3(0, 0, 0.1f) + beside_others(game, start);
}

// The names are matched letter for letter with what is_way and way_of_actor are given, so a
// changed name here must change there too.
constexpr Way ways[] = {
    {"home", [](Rules& game, const EffectStart& start) { return vector(tag_pos_vec_get(game, start.actor)); }},
    {"at the target", [](Rules& game, const EffectStart& start) { return beside_target(game, start, 0); }},
    {"behind the target", [](Rules& game, const EffectStart& start) { return beside_target(game, start, 1); }},
    {"above the target",
     [](Rules& game, const EffectStart& start) { return beside_target(game, start, 0.3f) + Vec3(0, 2.6f, 0); }},
    {"one step ahead",
     [](Rules& game, const EffectStart& start) {
         const float ahead = is_on_party_side(game, start.actor) ? 1.0f : -1.0f;
         return vector(tag_pos_vec_get(game, start.actor)) + Vec3(ahead, 0, 0);
     }},
    {"in the middle", [](Rules&, const EffectStart&) { return Vec3(0.2f, 0, 10.5f); }},
};

const Way* way_named(std::string_view name)
{
    const auto found = std::ranges::find(ways, name, &Way::name);
    return found == std::end(ways) ? nullptr : found;
}

}

Spot spot_of(gameSystem& game, const RunningEffect& effect, EffectStep::On on)
{
    using On = EffectStep::On;
    // Offsets from the middle of the picture; the place of the request is not added here.
    if (effect.start.on_picture) return {{0, on == On::ground ? -0.95f : on == On::head ? 1.0f : 0.0f, 0}};
    // The target decides whose side is meant, whoever acts. The sky lies over the same middle
    // cell, but at half its x and at a fixed height.
    if (on == On::all || on == On::sky) {
        constexpr int fifth = 4; // cell of a grid
        const bool party = is_on_party_side(game, effect.start.target);
        const Vec3 middle = vector(party ? btl_chr_pos_dat_sub[fifth].place : btl_emy_pos_dat[0][fifth]);
        return {on == On::all ? middle : Vec3(middle.x / 2, 2.8f, middle.z)};
    }
    if (on == On::panels) return {{-2.7f, -2.9f, 10.5f}};
    // What belongs to the actor follows his figure even if the request insists on its place.
    const bool acts = on == On::actor || on == On::hand, at_place = effect.start.at_place && !acts;
    const ObjectId who = acts               ? effect.actor
                         : on == On::victim ? figure_of(game, game.btl_tag_set_tbl[0])
                                            : effect.target;
    engine::Object* const figure = at_place ? nullptr : game.engine->scene.get(who);
    constexpr float hero = 1.9f;
    // Only the target's height is known from the effect; actor, victim and an empty place count as
    // 1.9 high.
    const float height = acts || on == On::victim || !figure ? hero : effect.height;
    const float up = on == On::ground || on == On::actor ? 0.1f : on == On::head ? height : 0.45f * height;
    const Vec3 away = effects_playing(game).away(who);
    // A hand is the actor's, a weapon the target's. If the figure has no grip, the spot falls back
    // to 0.45 of the height.
    if (on == On::hand || on == On::weapon)
        if (engine::Object* const grip = figure ? figure->find("grip") : nullptr) {
            const auto [low, high] = grip->bounds(); // of what it holds
            return {before_figures(game, effect, (low + high) / 2.0f + away)};
        }
    const Vec3 foot = (figure ? figure->position : effect.start.place) + away;
    // A figure 1.9 high gives 1.25. One of 1 would give 0.66 and is raised to 1.1; one of 4.5
    // would give 2.96 and is held at 2.6.
    return {before_figures(game, effect, foot + Vec3(0, up, 0)), std::clamp(1.25f * height / hero, 1.1f, 2.6f)};
}

bool is_way(std::string_view name) { return way_named(name); }

// An unknown word, or no actor or target, gives no way at all, so the actor stays where he is.
Vec3 way_of_actor(gameSystem& game, const EffectStart& start, std::string_view name)
{
    const Way* const way = way_named(name);
    if (!way || start.actor < 0 || start.target < 0) return Vec3(0);
    return way->to(game, start) - vector(tag_pos_vec_get(game, start.actor));
}

// No battler, or one whose figure lies outside the table, gives an empty id, which callers must
// expect.
ObjectId figure_of(const gameSystem& game, int battler)
{
    return battler < 0 ? ObjectId() : row_or(game.cobj3d_tbl, BtlChrObjIdxGet(game, battler), ObjectId());
}

bool is_on_party_side(const Rules& game, int battler) { return battler >= 0 && battler < game.btl_ply_max; }

// Only what strikes the party is turned round, except the numbers listed in efe_non_hanten_tbl.
bool is_mirrored(const Rules& game, const EffectStart& start)
{
    return !start.on_picture && is_on_party_side(game, start.target) &&
           std::ranges::find(efe_non_hanten_tbl, start.number) == efe_non_hanten_tbl.end();
}

// Outside battles it is 1, whatever ply_speed holds; in them waits shrink by 1 to 3 steps a call.
float battle_speed(const Rules& game) { return game.battle_flg ? std::clamp<float>(game.ply_speed, 1, 3) : 1; }
