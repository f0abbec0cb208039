/*
 * Moves the view of the map in two ways: in a straight line at constant speed, held in
 * m_ViewPosition and its target, or eased over a number of steps, held in the view_start,
 * view_object and view_count fields. UpdateViewPosition takes one step of either and returns the
 * new position, while two queries tell whether a move is still under way. Resetting after an event
 * combines them: it measures how far the view is from the player, then starts a straight return
 * and makes the message wait for it. The last function centres the iris wipes.
 */
#include "engine/animation.h"
#include "field/view.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/cast.h"

#include <algorithm>
#include <cmath>

namespace {

// Exact comparison of floats works here because the last step copies the target instead of adding
// up to it.
bool arrived(const gameSystem& game)
{
    const auto &at = game.m_ViewPosition, &to = game.m_TargetViewPosition;
    return at.x == to.x && at.y == to.y && at.z == to.z;
}

}

// An eased move needs nothing from here, because its start, end and duration are read from the
// view_ fields.
void MoveViewPosition(gameSystem& game, int view, int x, int y, int to_x, int to_y, int speed, bool eased)
{
    if (eased) return;
    game.m_ViewIdx = view;
    game.m_ViewPosition = {static_cast<float>(x), static_cast<float>(y), 0};
    game.m_TargetViewPosition = {static_cast<float>(to_x), static_cast<float>(to_y), 0};
    game.m_ViewSpeed = static_cast<float>(speed);
}

// Each call advances the move, so call it once a step. The eased branch only returns its position
// and stores nothing but the counter.
Pos2Int UpdateViewPosition(gameSystem& game, bool eased)
{
    if (eased) {
        const float time =
            game.view_time > 0 ? static_cast<float>(game.view_count) / static_cast<float>(game.view_time) : 1.0f;
        // The counter keeps growing after the end, so the time is held at 1 and the view rests on
        // its goal. A duration of 0 arrives at once.
        const float way = std::clamp(engine::ease(engine::Ease::in_out_sine, std::min(time, 1.0f)), 0.0f, 1.0f);
        ++game.view_count;
        const auto between = [&](int from, int to) {
            return static_cast<int>(static_cast<float>(from) + static_cast<float>(to - from) * way);
        };
        return {between(game.view_start_x, game.view_object_x), between(game.view_start_y, game.view_object_y)};
    }
    Vec3f& at = game.m_ViewPosition;
    const Vec3f to = game.m_TargetViewPosition;
    const float dx = to.x - at.x, dy = to.y - at.y, distance = std::hypot(dx, dy);
    // Taking the rest in one go prevents overshooting, and a distance of 0 never reaches the
    // division below. A speed of 0 or less jumps to the target.
    if (game.m_ViewSpeed <= 0 || distance <= game.m_ViewSpeed) {
        at = to;
    } else {
        // From (0, 0) to (30, 40) at speed 10 the distance is 50, so the first step leads to (6,
        // 8).
        at.x += dx / distance * game.m_ViewSpeed;
        at.y += dy / distance * game.m_ViewSpeed;
    }
    return {static_cast<int>(at.x), static_cast<int>(at.y)};
}

bool IsMoveViewPosition(const gameSystem& game)
{
    return game.view_now_x != game.view_object_x || game.view_now_y != game.view_object_y || !arrived(game);
}

// A view that rests away from its centred place counts too, through the offsets. The straight move
// counts only when it is the return to the player.
bool IsViewMove(const gameSystem& game)
{
    return game.m_ViewMoveX != 0 || game.m_ViewMoveY != 0 || (game.m_ViewIdx == view_returns && !arrived(game));
}

// Making both positions equal also ends a straight move, since it then counts as arrived.
void ClearViewPosition(gameSystem& game) { game.m_ViewPosition = game.m_TargetViewPosition = {}; }

// Besides returning the centred scroll, this stores the offset from it: a scroll of 500 against a
// centred 380 leaves 120 in m_ViewMoveX. It also clears the straight move, so a new one must be
// started afterwards.
Pos2Int GetPlayerScrollPointerViewMove(gameSystem& game, Pos2Int scroll)
{
    const int followed = std::clamp(game.v2_scr_chr, 0, 189);
    const Pos2Int centred = GetPlayerScrollPointer(game, game.gchr_x[followed], game.gchr_y[followed],
                                                   game.screen_width, game.screen_height, 0);
    game.m_ViewMoveX = scroll.x - centred.x;
    game.m_ViewMoveY = scroll.y - centred.y;
    ClearViewPosition(game);
    return centred;
}

// The player's position is fetched before MoveViewPosition, because fetching it clears the very
// fields that the move fills.
void CreateResetEventViewMove(gameSystem& game)
{
    const Pos2Int now{game.scr_now_x, game.scr_now_y};
    const Pos2Int player = GetPlayerScrollPointerViewMove(game, now);
    game.view_now_x = now.x;
    game.view_now_y = now.y;
    game.view_object_x = player.x;
    game.view_object_y = player.y;
    MoveViewPosition(game, view_returns, now.x, now.y, player.x, player.y, game.view_spd, false);
    // A return that is under way already goes on by itself.
    if (const int i = move_chr_make_idx_get(game, view_returns); i >= 0)
        game.move_wait_time[i] = game.move_pos_idx[i] = game.move_pos_cnt[i] = game.move_lop_flg[i] = 0;
    game.scr_msg_wait = waits_for_moves;
}

// The iris closes and opens around the player; without a view that follows one, around the middle of the screen.
void efe_wait_set(gameSystem& game, int pha)
{
    constexpr int half_cell = 30, steps = 8;
    const int player = game.plyIdx;
    int x = game.screen_width / 2, y = game.screen_height / 2;
    if (const int views = game.scr_hensu[word.views]; views >= 1) {
        // The view with the higher number wins when both follow the player. A figure at 600 in a
        // view scrolled to 400 gives 600 + 30 - 400 = 230 on the screen, before the view's own
        // offset.
        for (int view = std::min(views, 1); view >= 0; --view) {
            if (game.scr_hensu[word.view_follows[view]] != player) continue;
            x = game.gchr_x[player] + half_cell - game.v2_scr_x[view] + game.v2_scr_ofs_x[view];
            y = game.gchr_y[player] + half_cell - game.v2_scr_y[view] + game.v2_scr_ofs_y[view];
            break;
        }
    } else {
        const int followed = std::clamp(game.v2_scr_chr, 0, 189);
        x = game.gchr_x[followed] + half_cell - game.scr_now_x;
        y = game.gchr_y[followed] + half_cell - game.scr_now_y;
    }
    // Phases 1 and 4 close the iris and 3 opens it, but only 1 and 3 are recorded in efe_wait_pha.
    // Other phases do nothing.
    if (pha == 1 || pha == 4) efe_set(game, wipe_iris_close, steps, x, y, 0);
    if (pha == 3) efe_set(game, wipe_iris_open, steps, x, y, 0);
    if (pha == 1 || pha == 3) game.efe_wait_pha = static_cast<sbyte>(pha);
}
