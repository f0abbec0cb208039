// What a figure does by itself in a step: it walks to its target, turns, spins, hops, trembles and fades. When it is at
// rest, the next point of its scripted move follows.
#include "field/floors.h"
#include "figures/walkers.h"
#include "input/input.h"
#include "script/script.h"

namespace {

bool even_step(const gameSystem& game) { return game.sysTim % 2 == 0; }

bool on_moving_floor(gameSystem& game, int c) { return mov_yuka_chk(game, c) != 0; }

// Is a fade going on?
bool move_char_exec_chk(const gameSystem& game, int mover, int c, bool waited_for)
{
    if (mover < 0) return false;
    const bool fades = game.move_alpha_spd[mover] != 0 || game.move_blend_add_spd[mover] != 0;
    // A fade marked as running behind doesn't hold up the caller who asks with `waited_for`.
    return fades && !(waited_for && game.gchr_flg2[c] & figure_fades_behind);
}

// At rest gchr_think() skips go_on_moving(), and with it the work on fades and turns. That is why
// a fade running behind counts as unrest here, although the next point need not wait for it.
// Lasting trembling does not count.
bool at_rest(const gameSystem& game, int c, int mover)
{
    return at_target(game, c) && game.gchr_old_z[c] == 0 &&
           (game.gchr_add_pru_cnt[c] == 0 || game.gchr_flg[c] & figure_trembles) && game.gchr_rot_add[c] == 0 &&
           game.gchr_ang_idx[c] == 0 && !move_char_exec_chk(game, mover, c, false) && game.gchr_add_z[c] == 0 &&
           game.gchr_object_muki[c] == -1;
}

void end_automatic_walk(gameSystem& game, int c, int result)
{
    constexpr long select = 0x800;
    if (result != 0 && c == game.plyIdx && scripts_rest(game) && game.sys_save[option.walks_on] &&
        game.sys_save[option.control_mode] >= control_pad && game.joyTrg & select)
        game.jidou_muki = -1;
}

// Switches between 3 and 0 in every second step and counts down on each way back to 3. A count of
// 2 thus shows the shift twice: 3, 0, 3, 0. Lasting trembling is left alone.
void tremble(gameSystem& game, int c)
{
    if (game.gchr_add_pru_cnt[c] <= 0 || game.gchr_flg[c] & figure_trembles || !even_step(game)) return;
    if (game.gchr_add_pru[c] != 0)
        game.gchr_add_pru[c] = 0;
    else
        game.gchr_add_pru[c] = --game.gchr_add_pru_cnt[c] > 0 ? 3 : 0;
}

void rotate(gameSystem& game, int c)
{
    const int mode = game.gchr_rot_add[c]; // 1, 3 one way, 2, 4 the other; from 3 on for ever
    if (mode == 0 || !even_step(game)) return;
    if (game.gchr_rot_add_frame[c] != 0) {
        // With a beat of 4, three calls pass and the fourth turns the figure.
        if (++game.gchr_rot_add_frame_add[c] < game.gchr_rot_add_frame[c]) return;
        game.gchr_rot_add_frame_add[c] = 0;
    }
    turn_figure(game, c, game.gchr_muki[c] + (mode & 1 ? -1 : 1));
    // Modes 1 and 2 end after one full round: from 0, mode 1 goes 3, 2, 1, 0 and stops. The higher
    // modes go on.
    if (game.gchr_muki[c] == game.gchr_rot_muki[c] && mode <= 2) game.gchr_rot_add[c] = game.gchr_rot_add_frame[c] = 0;
}

void spin(gameSystem& game, int c)
{
    if (game.gchr_ang_idx[c] == 0) return;
    game.gchr_ang[c] = static_cast<sbyte>((game.gchr_ang[c] + (game.gchr_ang_idx[c] == 1 ? 1 : -1)) & 3);
    // A round is over when the angle is back at 0, so a count of 2 takes eight steps.
    if (game.gchr_ang[c] == 0 && --game.gchr_ang_cnt[c] <= 0) game.gchr_ang_idx[c] = 0;
}

void turn_to_direction(gameSystem& game, int c)
{
    if (game.gchr_object_muki[c] == -1) return;
    if (game.gchr_object_muki_cnt[c] < game.gchr_object_muki_wait[c]) {
        ++game.gchr_object_muki_cnt[c];
        return;
    }
    game.gchr_object_muki_cnt[c] = 0;
    turn_figure(game, c, game.gchr_muki[c] + game.gchr_object_muki_add[c]);
    gctrl_play_muki_set(game, c);
    // -1 means that no turn is asked for; until then at_rest() and ready_for_next_point() hold the
    // move back.
    if (game.gchr_muki[c] == game.gchr_object_muki[c]) game.gchr_object_muki[c] = -1;
}

// gchr_old_z holds the kind of hop (tens) and how many are left. After the last one it turns on to where it began.
void land(gameSystem& game, int c)
{
    constexpr int stays_down = 0x10;
    const int kind = game.gchr_old_z[c] / 10, hops = game.gchr_old_z[c] % 10;
    game.gchr_z[c] = 0;
    // 23 becomes 22 and then 21, each with a fresh start speed; the landing after that was the
    // last.
    if (hops >= 2) {
        game.gchr_object_z[c] = game.gchr_make_z[c];
        game.gchr_old_z[c] = kind * 10 + hops - 1;
    } else if (game.gchr_muki_cnt[c] & 3) {
        game.gchr_object_z[c] = game.gchr_make_z[c];
        game.gchr_muki_cnt[c] = (game.gchr_muki_cnt[c] & 0xF) | stays_down;
        game.gchr_old_z[c] = kind * 10;
    } else {
        game.gchr_rot_add_frame_add[c] = 0;
        game.gchr_old_z[c] = 0;
    }
}

void hop(gameSystem& game, int c)
{
    if (game.gchr_pyon_wait[c] >= 1) {
        --game.gchr_pyon_wait[c];
        return;
    }
    const int beat = game.gchr_rot_add_frame_add[c];
    game.gchr_rot_add_frame_add[c] = static_cast<sbyte>(beat + 1 >= game.gchr_rot_add_frame[c] ? 0 : beat + 1);
    if (beat == 0) {
        if (const int turn = game.gchr_bef_z[c]) {
            turn_figure(game, c, game.gchr_muki[c] + (turn == 1 ? -1 : 1));
            // The mask keeps the quarter turns and the mark 0x10: 3 becomes 0 after the fourth
            // turn, and 19 becomes 16, so land() sees a full round both times.
            game.gchr_muki_cnt[c] = (game.gchr_muki_cnt[c] + 1) & 0x13;
        }
        if (game.gchr_muki_cnt[c] < 16) {
            // gchr_object_z is the speed upwards here and shrinks before it is added. With a speed
            // of 10 and a fall of 2 the heights are 8, 14, 18, 20, 20, 18, 14, 8 and 0, where the
            // figure lands.
            game.gchr_object_z[c] -= row_or(pyon_spd_tbl, game.gchr_old_z[c] / 10, pyon_spd_tbl[0]).fall;
            game.gchr_z[c] += game.gchr_object_z[c];
        }
        if (game.gchr_z[c] <= 0) land(game, c);
    }
    game.gchr_pyon_wait[c] = game.gchr_pyon_wait_add[c];
}

void rise(gameSystem& game, int c)
{
    const int speed = game.gchr_add_zspd[c];
    int& left = game.gchr_add_z[c];
    // The last step takes just what is left: 10 at speed 4 goes 4, 4, 2, and -10 at speed -4 goes
    // the same way down. A speed of 0 takes everything at once.
    const bool last = speed == 0 || (speed >= 1 && left < speed) || (speed < 0 && left - speed >= 1);
    const int step = last ? left : speed;
    game.gchr_z[c] += step;
    left -= step;
}

bool carried_along(const gameSystem& game, int c)
{
    for (std::size_t i = 0; i < game.mov_yuka_chk_chr.size(); ++i)
        if (game.mov_yuka_chk_chr[i] == c && (game.mov_yuka_x[i] != 0 || game.mov_yuka_y[i] != 0)) return true;
    return false;
}

// The next point waits until the figure has done what the last one asked for.
bool ready_for_next_point(gameSystem& game, int c, int mover)
{
    // From 3 on the rotation doesn't end by itself, so waiting for it would stop the move for
    // good.
    const bool turning = game.gchr_rot_add[c] != 0 && game.gchr_rot_add[c] < 3;
    if (mover == -1 || !at_target(game, c) || game.gchr_add_pru_cnt[c] != 0 || turning || game.gchr_ang_idx[c] != 0 ||
        game.gchr_object_muki[c] != -1)
        return false;
    const int at = game.move_pos_idx[mover];
    // The next point is overwritten with the place the floor has brought the figure to, so aim()
    // finds no way to go. The change stays in the table. The index is checked first, because it
    // may already stand behind the last point.
    if (carried_along(game, c) && at >= 0 && at < points_of_mover) {
        game.move_pos_x[mover][at] = game.gchr_object_x[c];
        game.move_pos_y[mover][at] = game.gchr_object_y[c];
    }
    return !move_char_exec_chk(game, mover, c, true);
}

void move_char_exec(gameSystem& game, int mover, int c)
{
    if (mover < 0) return;
    const auto fade = [&](int& now, int& speed, int target) {
        now += speed;
        // The sign of the speed tells which side of the target is still on the way. A step beyond
        // the target is cut back to it.
        if (speed > 0 ? now < target : now > target) return;
        now = target;
        speed = 0;
        game.gchr_flg2[c] &= ~figure_fades_behind;
    };
    if (game.move_alpha_spd[mover] != 0) {
        fade(game.move_alpha_now[mover], game.move_alpha_spd[mover], game.move_alpha_obj[mover]);
        game.gchr_alpha[c] = static_cast<sbyte>(game.move_alpha_now[mover] / 4096);
    } else if (game.move_blend_add_spd[mover] != 0) {
        fade(game.move_blend_add_cnt_now[mover], game.move_blend_add_spd[mover], game.move_blend_add_cnt_max[mover]);
        game.gchr_blend_add_cnt[c] = static_cast<sbyte>(game.move_blend_add_cnt_now[mover] / 4096);
        game.gchr_blend_add_num[c] = game.move_blend_add_base[mover];
    }
}

// True when the figure may take the next point of its move in this step.
bool go_on_moving(gameSystem& game, int c, int mover)
{
    bool ready = false;
    // A pushed figure that has arrived may go on in this step, even without a mover; gchr_think()
    // needs that to reach stone_arrives().
    if (c == game.pshChr && at_target(game, c)) {
        sp_chr_hensu_set(game, c);
        ready = true;
    }
    tremble(game, c);
    rotate(game, c);
    spin(game, c);
    turn_to_direction(game, c);
    move_char_exec(game, mover, c);
    // One at a time: rising waits for the hops to end, and the next point waits for both. Hops
    // that go on for ever, marked by figure_hops, hold up neither.
    if (game.gchr_old_z[c] != 0 && !(game.gchr_flg[c] & figure_hops))
        hop(game, c);
    else if (game.gchr_add_z[c] != 0)
        rise(game, c);
    else if (ready_for_next_point(game, c, mover))
        ready = true;
    if (c == game.plyIdx && at_target(game, c) && !on_moving_floor(game, c)) encounter_chk(game);
    return ready;
}

// A stone that was pushed onto something starts its event.
bool stone_arrives(gameSystem& game, int c)
{
    if (game.gchr_muki[c] == way::up) game.gchr_muki[c] = way::right;
    // Cleared before the search, so that the arrival is handled once even if nothing lies there.
    game.pshChr = -1;
    const int below = chr_idx_search(game, c, game.gchr_object_x[c], game.gchr_object_y[c], 0);
    if (below < 0 || below >= figures) return false;
    const bool special = game.gchr_spc[c] == 5 || game.gchr_spc[c] == 6;
    game.scr_flg[flag.player_number] = 2;
    // Kinds 5 and 6 tell their look by the picture, so 70 gives 1; the others give 3. These values
    // have to be in place before the event is started below.
    game.scr_hensu[word.pushed_look] = static_cast<short>(special ? game.gchr_image_num[c] - 69 : 3);
    game.scr_hensu[word.event_character] = static_cast<short>(c);
    return Scr_event_go_chk_sub(game, below, 0);
}

void follow_script(gameSystem& game, int c, int mover)
{
    if (mover == -1 || on_moving_floor(game, c)) return;
    // A wait of 3 lets three calls pass, and the fourth takes the next point. On a moving floor
    // the wait doesn't count down.
    if (game.move_wait_time[mover] >= 1)
        --game.move_wait_time[mover];
    else
        take_next_point(game, c, mover);
}

}

// One step of one figure. The result is that of gchr_move_add(), or 0 if there was nothing to
// move, or 2 if a pushed stone started an event.
int gchr_think(gameSystem& game, int c)
{
    constexpr int event_started = 2;
    // A step made by the floor takes the place of the figure's own.
    if (step_moving_floor(game, c)) return 0;
    const int mover = move_chr_chk(game, c);
    // Has to be noted before the figure moves, since these fields keep the place it came from.
    game.gchr_bef_x[c] = game.gchr_x[c];
    game.gchr_bef_y[c] = game.gchr_y[c];
    int result = 0;
    if (!at_rest(game, c, mover)) {
        result = gchr_move_add(game, c);
        game.gchr_stp_cnt[c] = 0;
        end_automatic_walk(game, c, result);
        // Something is still going on, so neither a new way nor the next point may start yet.
        if (!go_on_moving(game, c, mover)) return result;
    }
    if (game.gchr_flg[c] & figure_stays) return result;
    const int type = game.gchr_move_type[c];
    // The comparison relies on the order of the gaits: those from wraps_back to bursts have to
    // stay next to each other.
    if (type >= gait::wraps_back && type <= gait::bursts)
        gctrl_gchr_move(game, c, game.gchr_move_muki[c], cell_size, 1, game.gchr_spd[c]);
    if (c == game.pshChr && stone_arrives(game, c)) return event_started;
    follow_script(game, c, mover);
    return result;
}
