// Figures on their way: fading, vanishing, moving, growing. One step of the battle counts as many as its speed.
#include "battle/rules/requests.h"
#include "battle/rules/who.h"
#include "battle/stage/work.h"
#include "resources/images.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// Lists of change requests are worked off here: opacity, removal, position and size. run_glides
// sends them through run, which counts down a row's wait, hands a begun row to fade, vanish, move
// or grow, advances its count and frees it after its last step. Fades go first, so a figure whose
// fade and removal end together is still there for its final opacity. fade_fallen and send_home
// work without the lists.
constexpr int first_parked = 30; // ids of those who made room for a doll

enum Easing { arrives_softly = 1, leaves_softly = 2 }; // any other arrives early and stays

float progress(const FigureChange& row)
{
    return row.steps > 0 ? static_cast<float>(row.done) / static_cast<float>(row.steps) : 1;
}

// Share of the way for moves. At t = 0.5 the soft arrival gives 1 - 0.125 = 0.875, the soft
// departure about 0.29 and the remaining curve 0.625; that last one would pass 1 at about t =
// 0.73, where min holds it.
float moved(const FigureChange& row)
{
    const float t = progress(row);
    switch (row.easing) {
    case arrives_softly: return 1 + (t - 1) * (t - 1) * (t - 1);
    case leaves_softly: return 1 - std::cos(t * std::numbers::pi_v<float> / 2);
    }
    return std::min(t + t * t / 2, 1.0f);
}

float grown(const FigureChange& row)
{
    const float t = progress(row), step = row.steps > 0 ? 1 / static_cast<float>(row.steps) : 0;
    return std::min(t - t * (t - step) / 2, 1.0f);
}

Vec3f between(const Vec3f& from, const Vec3f& to, float share)
{
    return {std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share), std::lerp(from.z, to.z, share)};
}

// `show` sees each row that has begun, and whether this is its last step.
template <std::size_t rows, class Show> bool run(gameSystem& game, std::array<FigureChange, rows>& list, Show show)
{
    bool any = false;
    for (FigureChange& row : list) {
        if (!row.taken) continue;
        any = true;
        if (row.wait > 0) {
            row.wait -= static_cast<short>(game.ply_speed);
            continue;
        }
        // Judged before the count moves on: a row of 2 steps at speed 1 is shown with done at 0, 1
        // and 2, and the third showing is its last. A row without steps arrives at its first
        // showing.
        const bool arrives = row.done >= row.steps;
        show(row, arrives);
        row.done = static_cast<short>(std::min<int>(row.done + game.ply_speed, row.steps));
        if (arrives) row = {};
    }
    return any;
}

void fade(gameSystem& game, const FigureChange& row, bool arrives)
{
    const bool parked = row.battler >= first_parked;
    const int battler = parked ? row.battler - first_parked : row.battler;
    const int from = parked || battler >= game.btl_chr_max ? 100 : game.btl_chr_alpha[battler];
    // Before the arrival done is below steps, so the divisor can't be zero. From 100 to 0 in 60
    // steps, done = 15 gives 100 - 100 * 15 / 60 = 75.
    const int percent = arrives ? row.alpha : from + (row.alpha - from) * row.done / row.steps;
    const auto& colour = game.btl_chr_col[battler];
    const float alpha = static_cast<float>(percent) / 100;
    if (parked) {
        set_colour(game, first_parked_slot + battler, {colour[0], colour[1], colour[2], alpha});
        set_colour(game, first_parked_shadow + battler, {1, 1, 1, alpha});
        return;
    }
    g3d_col_set_chr_sub(game, battler, colour[0], colour[1], colour[2], alpha);
    if (engine::Object* const object = figure(game, BtlChrObjIdxGet(game, battler)))
        set_parameter(*object, "_DissolveLevel", engine::Vec4(0.5f)); // who rises again is whole
    // Kept only at the end, since each step of the fade reads it as the fixed starting value.
    if (arrives && battler < game.btl_chr_max) game.btl_chr_alpha[battler] = row.alpha;
}

// Members of the party and enemies only fade: they may get up again.
void vanish(gameSystem& game, const FigureChange& row, bool arrives)
{
    if (!arrives) return;
    if (row.battler >= first_parked) {
        drop_figure(game, first_parked_slot + row.battler - first_parked);
        drop_figure(game, first_parked_shadow + row.battler - first_parked);
    } else if (row.battler < game.btl_chr_max && game.btl_chr_flg2[row.battler] & mark2::doll) {
        drop_figure(game, BtlChrObjIdxGet(game, row.battler));
        drop_figure(game, BtlChrObjIdxGetKage(game, row.battler));
        game.btl_chr_flg2[row.battler] &= ~mark2::doll;
    }
}

void move(gameSystem& game, FigureChange& row, bool arrives)
{
    const int slot = BtlChrObjIdxGet(game, row.battler);
    const engine::Object* const object = figure(game, slot);
    // The start is read when the row begins, not when it was asked for, so a move that waited for
    // another sets out from where that one ended.
    if (row.done == 0 && object) row.from = {object->position.x, object->position.y, object->position.z};
    const Vec3f at = arrives ? row.to : between(row.from, row.to, moved(row));
    M_postTranslate2(game, slot, at.x, at.y, at.z);
}

// It stops about half way; the next change begins from where it wanted to get.
void grow(gameSystem& game, const FigureChange& row, bool arrives)
{
    const Vec3f size = between(row.from, row.to, grown(row));
    auto& kept = game.btl_chr_scale[row.battler];
    // The goal is kept, not the size shown: from 4 to 6 in 60 steps the figure stops near 5.02,
    // but the next request starts at 6. Depth stays as it was, whatever the row asked for.
    if (arrives) kept = {std::abs(row.to.x), row.to.y, kept[2]};
    resize(game, row.battler, size.x, size.y, kept[2]);
}

}

void run_glides(gameSystem& game)
{
    const auto with = [&](auto change) {
        return [&game, change](FigureChange& row, bool arrives) { change(game, row, arrives); };
    };
    run(game, game.btl_chr_alpha_req, with(fade));
    run(game, game.btl_chr_destroy_req, with(vanish));
    // Both lists are run before the results are joined, as || on the calls themselves would skip
    // the growing while something moves. Waiting rows count too, so the flag falls only in the
    // call after the last row was freed.
    const bool moves = run(game, game.btl_chr_trans_req, with(move));
    const bool grows = run(game, game.btl_chr_scale_req, with(grow));
    game.chr_move_flg = moves || grows;
}

// Its shadow grows smaller with it.
void fade_fallen(gameSystem& game, int battler, float alpha)
{
    const auto& colour = game.btl_chr_col[battler];
    g3d_col_set_chr_sub(game, battler, colour[0], colour[1], colour[2], alpha);
    if (engine::Object* const object = figure(game, BtlChrObjIdxGet(game, battler)))
        set_parameter(*object, "_DissolveLevel", engine::Vec4(1 - alpha / 2));
}

void send_home(gameSystem& game)
{
    constexpr float above_the_picture = 7;
    // While the effect of an acting party battler is still being drawn the party isn't reset;
    // enemies are placed regardless.
    const bool party_shows_effect = !IsBtlEffectDrawEnd(game) && game.btl_act_que_tbl[0] < game.btl_ply_max;
    for (int battler = 0; battler < game.btl_chr_max; ++battler) {
        const bool member = battler < members_of(game);
        const bool lives = game.btl_chr_hp[battler] > 0;
        if (battler >= game.btl_ply_max) {
            if (game.btl_chr_area[battler] < 0) continue;
            place_enemy(game, battler);
            if (engine::Object* const fallen = lives ? nullptr : figure(game, BtlChrObjIdxGet(game, battler)))
                fallen->position.y += above_the_picture;
        } else if (game.btl_chr_alpha[battler] != 0 && !party_shows_effect && (member || lives)) {
            const auto& scale = game.btl_chr_scale[battler];
            BtlObjTransformReset(game, battler, 0, scale[0], scale[1], scale[2]);
        }
    }
}
