// Scripts lead the view along waypoints.
#include "field/maps.h"
#include "field/view.h"
#include "figures/figures.h"
#include "script/cast.h"
#include "script/script.h"

#include <cmath>

namespace {

// Leads the view through the waypoints of a script, one step per call of view_scrl_ctrl. The first
// active mover in the order of this list is served, and others wait. A movement under way goes on
// through advance; then the pause of the waypoint runs out; then start_next loads the following
// one, until the list ends or starts over. The slot found for the mover is the row of the move_
// tables in which its waypoints, index and pause lie.
int active_mover(const gameSystem& game)
{
    for (const int mover : {view_returns, view_centres, view_goes})
        if (move_chr_chk(game, mover) != -1) return mover;
    return -1;
}

void advance(gameSystem& game, int mover, bool eased)
{
    const Pos2Int to = UpdateViewPosition(game, eased);
    // The distance covered is added up for this mover, so it must be taken before view_now_x and
    // view_now_y are overwritten.
    if (mover == view_returns) {
        game.m_ViewMoveX += to.x - game.view_now_x;
        game.m_ViewMoveY += to.y - game.view_now_y;
    }
    game.view_now_x = to.x;
    game.view_now_y = to.y;
}

// As long as the straight way takes; a mover without speed is there at once.
int steps_for(int dx, int dy, int speed)
{
    const float distance = std::hypot(static_cast<float>(dx), static_cast<float>(dy));
    // A way of 30 by 40 pixels is 50 long; at speed 8 that is 6.25, cut to 6 steps. The lower
    // bound of 1 keeps a very short way from taking no time.
    return speed > 0 ? std::max(1, static_cast<int>(distance / static_cast<float>(speed))) : 1;
}

void start_next(gameSystem& game, int mover, int slot, bool eased)
{
    // Takes the waypoint and moves the index on at once, so the index names the next one while
    // this one is under way. The caller makes sure that one is left.
    const int point = game.move_pos_idx[slot]++;
    int x = game.move_pos_x[slot][point], y = game.move_pos_y[slot][point];
    const int speed = game.move_spd[slot][point];
    // These waypoints name what should be in the middle, so they are turned into scroll positions
    // first.
    if (mover == view_centres) {
        x = scroll_base_x_get(game, x, cell_size);
        y = scroll_base_y_get(game, y, cell_size);
    }
    // The start and the duration are taken from where the view is now, before a jump may change
    // that.
    if (eased && mover != view_returns) {
        game.view_count = 0;
        game.view_start_x = game.view_now_x;
        game.view_start_y = game.view_now_y;
        game.view_time = steps_for(x - game.view_now_x, y - game.view_now_y, speed);
    }
    game.view_object_x = x;
    game.view_object_y = y;
    // A jump puts the view at its goal, so view_scrl_ctrl sees no distance and starts no movement.
    if (game.move_jmp[slot][point]) {
        game.view_now_x = x;
        game.view_now_y = y;
    }
    game.view_spd = speed;
    game.move_wait_time[slot] = game.move_wait[slot][point];
}

}

void view_scrl_ctrl(gameSystem& game)
{
    if (game.scr_msg_wait != waits_for_moves && !game.mov_next_flg) return;
    const int mover = active_mover(game), slot = move_chr_chk(game, mover);
    if (mover == -1 || slot == -1) return;
    const bool eased = game.scr_flg[flag.view_eases];
    if (IsMoveViewPosition(game)) return advance(game, mover, eased);
    // A pause of 3 takes three calls; the fourth goes on to the next waypoint. Skipping the scene
    // ends the pause, but still uses up this call.
    if (int& pause = game.move_wait_time[slot]; pause >= 1) {
        pause = skips_scene(game) ? 0 : pause - 1;
        return;
    }
    // A loop only resets the index here; its first waypoint starts with the next call.
    if (game.move_pos_idx[slot] >= game.move_pos_cnt[slot]) {
        if (!game.move_lop_flg[slot]) return move_chr_kill(game, mover);
        game.move_pos_idx[slot] = 0;
        return;
    }
    start_next(game, mover, slot, eased);
    if (game.view_now_x != game.view_object_x || game.view_now_y != game.view_object_y)
        return MoveViewPosition(game, mover, game.view_now_x, game.view_now_y, game.view_object_x, game.view_object_y,
                                game.view_spd, eased);
    // If the last waypoint needs neither movement nor pause, the mover ends now and not one call
    // later.
    if (!game.move_lop_flg[slot] && game.move_wait_time[slot] == 0 &&
        game.move_pos_idx[slot] >= game.move_pos_cnt[slot])
        move_chr_kill(game, mover);
}
