// The way to the target of a move, step by step. The player's position is exact to 1/65536 pixel; while its direction
// is held, one move leads into the next without a stop.
#include "extras/extras.h"
#include "field/routes.h"
#include "figures/walkers.h"
#include "script/script.h"

#include <algorithm>
#include <cstdlib>

namespace {

// on_the_way asks for another call. The other two both end the move; stopped tells that chain_move
// met an event or the end of the ground.
constexpr int on_the_way = 255, arrived = 2, stopped = 0;

int own_speed(gameSystem& game, int c)
{
    int speed = game.gchr_spd[c];
    if (c == game.plyIdx) {
        game.player_old_mov = 2;
        game.old_speed = speed;
    }
    // A partner who follows takes the speed that the player's last call left in old_speed, or half
    // a step if that is -1. advance_figure sets it back to -1 while the partner is still under
    // way.
    const bool follows = c == game.ply_sub_num && c != game.plyIdx && game.move_chr_cnt == 0 &&
                         !(game.scr_hensu[word.party_status] & (partner_stays | partner_apart)) && !Scr_lock_chk(game);
    if (follows) speed = game.old_speed == -1 ? step_size(game) / 2 : game.old_speed;
    // Comes last, so a changed speed wins over all of the above.
    if (is_leader(c) && game.ply_spd_chg[c]) speed = game.ply_spd_chg[c];
    return speed;
}

void notice_slippery(gameSystem& game, int c, int x, int y)
{
    if (game.atrWlk[terrain::slippery] < 1) return;
    const int ahead = talk_chk(game, c, x, y, game.ply_fmov_muki[c], 3);
    if (ahead > game.atrWlk[terrain::sea] && ahead <= game.atrWlk[terrain::slippery]) game.not_srip_cnt = 0;
}

// 1/65536 pixels that the player covers on each axis; less of each on a diagonal.
int exact_speed(const gameSystem& game, int c, int speed)
{
    const int exact = speed * 65536;
    // Diagonal only while both axes have some way to go. As soon as one is done, the other gets
    // the full speed.
    const bool diagonal =
        game.gchr_object_x[c] * 65536 != game.ply_fmov_x[c] && game.gchr_object_y[c] * 65536 != game.ply_fmov_y[c];
    // Speed 4 is 262144 on a straight way and 196608, or 3 pixels, on each axis of a diagonal.
    // 0xC000 is three quarters of a pixel, the same as speed 1 gives.
    return diagonal ? std::max(exact / 4 * 3, 0xC000) : exact;
}

// The drawn position stops at the target; the exact one may pass it, so that the next move starts there.
short advance_axis(int& exact, int target, int speed, bool tapped)
{
    const int distance = target * 65536 - exact, step = std::clamp(distance, -speed, speed);
    const int drawn = (exact + step) / 65536;
    // With the target at 10, the exact place at 8 and a speed of 4, 10 is drawn and 12 is kept; a
    // tapped move keeps 10. An axis without distance is left alone, so a straight move does not
    // drift.
    if (distance != 0) exact += tapped ? step : distance > 0 ? speed : -speed;
    return static_cast<short>(drawn);
}

int advance_player(gameSystem& game, int c, int mode, int speed)
{
    const int exact = exact_speed(game, c, speed);
    const bool by_tap = game.sys_save[option.control_mode] == control_tap;
    game.gchr_x[c] =
        advance_axis(game.ply_fmov_x[c], game.gchr_object_x[c], exact, by_tap && game.ply_next_pos_x != -1);
    game.gchr_y[c] =
        advance_axis(game.ply_fmov_y[c], game.gchr_object_y[c], exact, by_tap && game.ply_next_pos_y != -1);
    if (at_target(game, c)) {
        constexpr int ends_exactly = 2;
        // Mode 2 comes from slide_aside. It settles before end_players_step looks for a surplus to
        // chain on.
        if (mode == ends_exactly) settle(game, c);
        return arrived;
    }
    game.shared_data.sys_window_flg |= field_control;
    notice_slippery(game, c, game.gchr_x[c], game.gchr_y[c]);
    return on_the_way;
}

int advance_figure(gameSystem& game, int c, int speed, bool own_move)
{
    const auto advance = [speed](short& at, int target) {
        // The absolute value keeps the limits of the clamp in order when the speed is negative.
        at = static_cast<short>(at + std::clamp(target - at, -std::abs(speed), std::abs(speed)));
    };
    advance(game.gchr_x[c], game.gchr_object_x[c]);
    advance(game.gchr_y[c], game.gchr_object_y[c]);
    const bool there = at_target(game, c);
    if (!there && own_move && c == game.ply_sub_num) game.old_speed = -1;
    if (is_leader(c)) settle(game, c);
    return there ? arrived : on_the_way;
}

// Where the player's exact position leads, on the grid of steps.
Pos2Int next_on_grid(const gameSystem& game, int c, int further)
{
    const Pos2Int way = way_of(game.ply_fmov_muki[c]);
    const int grid = step_size(game) * 65536;
    const auto snap = [grid](int exact, int direction) {
        // An axis on which the figure does not move is cut to whole pixels but not pulled to the
        // grid.
        if (direction == 0) return exact / 65536;
        // Rounds in the direction of the move: with steps of 8 pixels, 17 becomes 24 going up and
        // 16 going down. What lies on the grid stays there.
        return (direction > 0 ? (exact + grid - 1) / grid : exact / grid) * (grid / 65536);
    };
    return {snap(game.ply_fmov_x[c] + way.x * further, way.x), snap(game.ply_fmov_y[c] + way.y * further, way.y)};
}

int held_direction(gameSystem& game, int c)
{
    if (game.gchr_flg[c] & figure_gives_way) return -1;
    // A movement key wins over a tapped way; the tapped way is asked only when no such key is down
    // and the control mode is below control_pad.
    if (game.sys_save[option.control_mode] >= control_pad || game.joy & DEF_KEY_MOVE) {
        const int direction = key_vect_get(game, game.joy);
        ply_next_pos_init(game);
        return direction;
    }
    return key_vect_get(game, ply_next_pos_key_get(game));
}

// Something there starts an event, or the ground ends.
bool stops_at(gameSystem& game, int c, Pos2Int point, int direction)
{
    const int met = talk_chk(game, c, point.x, point.y, direction, 0);
    if (met >= 0 && met < figures) {
        if (game.gchr_move_type[met] == gait::stops_walkers) return true;
        // The script check works with this word, so it is set first. It stays set even if no event
        // starts.
        game.scr_hensu[word.event_character] = static_cast<short>(game.plyIdx);
        if (Scr_event_go_chk_sub(game, met, 1)) return true;
    } else {
        game.bk_talk_id = -1;
        game.makParCnt = 0;
    }
    if (map_fal_chk(game, c)) return true;
    const int ahead = talk_chk_sub(game, c, point.x, point.y, direction, 99, -1, -1);
    // The limit must be at least 1, or code 0 would count as the end of the ground on a map
    // without one.
    return game.atrWlk[terrain::sea] >= 1 && ahead >= 0 && ahead <= game.atrWlk[terrain::sea];
}

bool may_go_on(gameSystem& game, int c, Pos2Int point)
{
    const int direction = game.ply_fmov_muki[c];
    if (is_blocked(game, mov_hit_chk(game, c, point.x, point.y, direction, 0))) return false;
    if (direction < 4) return true;
    // A diagonal must also be free one slide step from the drawn place, so that the player does
    // not cut a corner.
    const SlideTest& step = slide_tests(game, direction & 7)[0];
    return !is_blocked(game, mov_hit_chk(game, c, game.gchr_x[c] + step.x, game.gchr_y[c] + step.y, direction, 0));
}

int chain_move(gameSystem& game, int c, int speed)
{
    const int direction = held_direction(game, c);
    // Another direction, or none at all, ends the move here. Nothing of the figure has been
    // changed yet, so the caller can settle it at the old target.
    if (direction != game.ply_fmov_muki[c]) return arrived;
    // target is the next grid line from the exact place; point looks one more advance ahead and
    // serves only for the tests.
    const Pos2Int target = next_on_grid(game, c, 0);
    const Pos2Int point = next_on_grid(game, c, exact_speed(game, c, speed));
    if (stops_at(game, c, point, direction)) return stopped;
    if (!may_go_on(game, c, point)) return arrived;

    // The drawn place now takes up the surplus that advance_axis held back at the old target.
    game.gchr_x[c] = static_cast<short>(game.ply_fmov_x[c] / 65536);
    game.gchr_y[c] = static_cast<short>(game.ply_fmov_y[c] / 65536);
    game.gchr_object_x[c] = static_cast<short>(target.x);
    game.gchr_object_y[c] = static_cast<short>(target.y);
    // Takes back the mark that end_players_step has just set, since the walk goes on.
    game.player_walk_end_flg &= ~4;
    game.shared_data.sys_window_flg |= field_control;
    notice_slippery(game, c, point.x, point.y);
    HosuuCountAdd(game);
    return on_the_way;
}

int end_players_step(gameSystem& game, int c, int mode, int speed)
{
    game.player_walk_end_flg |= 4;
    if (game.scr_hensu[word.no_floor_damage] == 0 && scripts_rest(game)) game.dmg_yuka_chk = 1;
    // Without a surplus there is nothing to lead into another move, so the step ends here.
    const bool passed =
        game.ply_fmov_x[c] != game.gchr_object_x[c] * 65536 || game.ply_fmov_y[c] != game.gchr_object_y[c] * 65536;
    const int result = passed ? chain_move(game, c, speed) : arrived;
    if (result == on_the_way) return result;
    settle(game, c);
    if (mode == 1) notice_slippery(game, c, game.gchr_x[c], game.gchr_y[c]);
    return result;
}

}

int gctrl_gchr_move_add_sub(gameSystem& game, int c, int mode, int mover)
{
    const bool own_move = mover == -1, player = c == game.plyIdx;
    const int speed = own_move ? own_speed(game, c) : game.gchr_spd[c];
    // push_along has already moved the stone by its first part and set this count to 1; waiting
    // one call keeps it from moving twice.
    if (c == game.pshChr && game.gchr_think_cnt[c] != 0) {
        --game.gchr_think_cnt[c];
        return on_the_way;
    }
    int result = player && own_move ? advance_player(game, c, mode, speed) : advance_figure(game, c, speed, own_move);
    if (!own_move) return result;
    if (result == arrived && player) result = end_players_step(game, c, mode, speed);
    // When both move together, the player's speed and direction are left here for the other.
    if (result == on_the_way && player && moves_both(game)) {
        game.chr_ind_spd = speed;
        game.chr_ind_muki = game.ply_fmov_muki[c];
    }
    return result;
}
