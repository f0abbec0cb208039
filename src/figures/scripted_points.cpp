// The points of a scripted move: where each leads, and what the figure does there.
#include "effects/effects.h"
#include "field/view.h"
#include "figures/walkers.h"
#include "input/input.h"
#include "render/render.h"
#include "script/messages.h"
#include "script/script.h"

#include <algorithm>
#include <cstdlib>

namespace {

// A point, and the figure that comes to it. `changed` tells that the point did more than lead somewhere.
struct Point {
    gameSystem& game;
    // `c` is the row in the gchr_ tables, `mover` the row in the move_ tables and `at` the column
    // there. `at` is a copy, so the counter in move_pos_idx can go on without shifting this point.
    int c, mover, at;
    bool changed = false;

    // Hands out a reference to the table's own entry, so a method can also change what is stored
    // for the point, as face() does.
    template <class Table> auto& operator()(Table& table) const { return table[mover][at]; }
    void aim();
    void scale();
    void jump();
    void face();
    void set_flags();
    void hop_or_rotate();
    void move_picture();
    void fade();
    void blend();
    void start_effect();
    void shake_head();
    void tell_others();
};

// Has to run before jump(), because it takes the figure's present place as the start of the way.
// The time is distance divided by speed: from 100 to 160 along x at speed 12 it is 5. A speed of 0
// gives time 0 instead of a division by zero.
void Point::aim()
{
    const int x = game.gchr_x[c], y = game.gchr_y[c], to_x = (*this)(game.move_pos_x), to_y = (*this)(game.move_pos_y);
    game.gchr_object_x[c] = static_cast<short>(to_x);
    game.gchr_object_y[c] = static_cast<short>(to_y);
    game.gchr_start_x[c] = static_cast<short>(x);
    game.gchr_start_y[c] = static_cast<short>(y);
    const int distance = std::abs(to_x + to_y - x - y), speed = (*this)(game.move_spd);
    const int count = game.move_pos_cnt[mover];
    game.gchr_curve_count[c] = 0;
    // A lone point gets 5, the first of several 6, the last 7, and those between get 0.
    game.gchr_curve_mode[c] = count == 1 ? 5 : at == 0 ? 6 : at == count - 1 ? 7 : 0;
    game.gchr_curve_time[c] = speed == 0 ? 0 : distance / speed;
    if (c == game.plyIdx) {
        game.ply_old_x = game.gchr_object_x[c];
        game.ply_old_y = game.gchr_object_y[c];
    }
    if (to_x != x || to_y != y) game.msg_bust_clr_flg = 1;
}

// Spreads the change evenly over `time` steps: from 1.0 to 2.0 in 10 steps, 0.1 is added per step.
// A time of 0 leaves the scale, and a change that is still running, as they are.
void Point::scale()
{
    const int time = (*this)(game.move_scale_time);
    if (time == 0) return;
    game.gchr_scaleW_cnt[c] = game.gchr_scaleH_cnt[c] = time;
    game.gchr_scaleW_add[c] = ((*this)(game.move_scaleW) - game.gchr_scaleW[c]) / static_cast<float>(time);
    game.gchr_scaleH_add[c] = ((*this)(game.move_scaleH) - game.gchr_scaleH[c]) / static_cast<float>(time);
    game.gchr_scale_wait_cnt[c] = 0;
}

// Undoes what earlier points may have left on the figure: its height, trembling, turning, blending
// and scale go back to their starting values, and the listed effect bits are cleared while the
// other bits of gchr_flg stay. Position and facing are not touched.
void clearEffectMoveChar(gameSystem& game, int c)
{
    constexpr unsigned effects = figure_hidden | figure_slides | figure_blinks | figure_trembles | figure_spins |
                                 figure_spins_back | figure_without_shadow | figure_hops;
    game.gchr_alpha[c] = 100;
    game.gchr_spd[c] = 12;
    game.gchr_bas_spd[c] = 8;
    game.gchr_z[c] = game.gchr_old_z[c] = game.gchr_object_z[c] = game.gchr_bef_z[c] = game.gchr_add_z[c] = 0;
    game.gchr_add_pru[c] = 0;
    game.gchr_add_pru_cnt[c] = game.gchr_rot_add[c] = game.gchr_ang_idx[c] = game.gchr_blend_add_cnt[c] = 0;
    game.gchr_talk_flg[c] = -1;
    game.gchr_scaleW[c] = game.gchr_make_scaleW[c];
    game.gchr_scaleH[c] = game.gchr_make_scaleH[c];
    game.gchr_scaleW_cnt[c] = game.gchr_scaleH_cnt[c] = 0;
    game.gchr_flg[c] = static_cast<int>(game.gchr_flg[c] & ~effects);
    game.gchr_flg2[c] &= ~figure_fades_behind;
    gchr_hig_set(game, c, 1);
}

// Puts the figure on the point at once instead of letting it walk. aim() has already made the
// point its target, so position and target agree afterwards and no way is left to go.
void Point::jump()
{
    constexpr int view_follows = 1;
    const int how = (*this)(game.move_jmp);
    if (how == 0) return;
    game.gchr_x[c] = (*this)(game.move_pos_x);
    game.gchr_y[c] = (*this)(game.move_pos_y);
    game.gchr_ofy_tim[c] = game.gchr_ofs_x[c] = game.gchr_ofs_y[c] = 0;
    game.gchr_ofy[c] = 0;
    gctrl_play_pos_set(game, c);
    if (how == view_follows) {
        if (const int view = v2_chr_view_chk(game, c); view >= 0) {
            const int x = game.gchr_x[c], y = game.gchr_y[c];
            // The minimum still belongs to the view's range, the maximum no longer does. The flag
            // has to be cleared before the call below changes the view.
            if (x < game.v2_scr_min_x[view] || x >= game.v2_scr_max_x[view] || y < game.v2_scr_min_y[view] ||
                y >= game.v2_scr_max_y[view])
                game.scr_flg[flag.view_stays] = 0;
            gctrl_char_view_change(game, c);
            changed = true;
        }
        if (c == game.plyIdx) {
            map_name_idx2_reset(game);
            resetCharMoveHeight(game, c, mover);
        }
    }
    // A jump to x 0 also resets the figure. The later steps of take_next_point() write speed,
    // flags and fades again, so this has to happen before them or their values would be lost.
    if (game.gchr_x[c] == 0) clearEffectMoveChar(game, c);
}

// Runs after jump(), since the way still to go is measured from the present place. A figure that
// keeps its facing is left alone unless it also carries the bit that lets it turn when led.
void Point::face()
{
    constexpr int towards_target = 127, passes_between = 0x10;
    if (game.gchr_flg[c] & figure_keeps_facing && !(game.gchr_flg2[c] & figure_turns_when_led)) return;
    changed = true;
    sbyte& told = (*this)(game.move_muki);
    // 127 contains the bit 0x10 as well, so it has to be ruled out first.
    if (told != towards_target && told & passes_between) {
        // This writes to the move's table, so the bit is gone when a looping move comes to this
        // point again, and the figure then turns directly.
        told &= 3;
        // Only a half turn goes through a direction between. From 0 to 2 the figure faces 1 now;
        // turn_to_direction() then waits three steps, and in the fourth it adds 1, reaches 2 and
        // clears the request.
        if (((told - game.gchr_muki[c]) & 3) == 2) {
            turn_figure(game, c, game.gchr_muki[c] + 1);
            gctrl_play_muki_set(game, c);
            game.gchr_object_muki[c] = told;
            game.gchr_object_muki_add[c] = 1;
            game.gchr_object_muki_wait[c] = 3;
            game.gchr_object_muki_cnt[c] = 0;
            return;
        }
    }
    const int dx = game.gchr_object_x[c] - game.gchr_x[c], dy = game.gchr_object_y[c] - game.gchr_y[c];
    int facing = told;
    // With no way left to go there is no direction to derive, and move_muki_get() would answer
    // right, so the present facing stays.
    if (told == towards_target) facing = dx == 0 && dy == 0 ? game.gchr_muki[c] : move_muki_get(0, 0, dx, dy);
    turn_figure(game, c, facing);
    gctrl_play_muki_set(game, c);
}

void Point::set_flags()
{
    const int set = (*this)(game.move_flg_set), clear = (*this)(game.move_flg_clr);
    // Clearing comes last: a bit named in both masks ends up cleared.
    game.gchr_flg[c] = (game.gchr_flg[c] | set) & ~clear;
    changed |= set & figure_hidden || clear != 0;
    if (const int turns = (*this)(game.move_muki_cnt)) {
        game.gchr_muki_add[c] = game.gchr_muki_cnt[c] = turns;
        changed = true;
    }
}

// A point with hops does not also start a rotation of its own; there `turns` only tells hop()
// which way to turn in the air.
void Point::hop_or_rotate()
{
    const int hops = (*this)(game.move_pyon_cnt), turns = (*this)(game.move_pyon_rot);
    const sbyte beat = (*this)(game.move_pyon_rot_frame);
    const int kept = game.gchr_talk_flg[c];
    if (hops != 0) {
        // Tens and units mean different things: 23 takes row 2 of pyon_spd_tbl and makes three
        // hops.
        game.gchr_old_z[c] = hops;
        game.gchr_make_z[c] = game.gchr_object_z[c] = row_or(pyon_spd_tbl, hops / 10, pyon_spd_tbl[0]).speed;
        game.gchr_bef_z[c] = turns;
        game.gchr_pyon_wait[c] = game.gchr_pyon_wait_add[c] = (*this)(game.move_pyon_wait);
        game.gchr_rot_add_frame[c] = beat != 0 ? beat : 1;
        game.gchr_rot_add_frame_add[c] = 0;
        // A direction remembered in gchr_talk_flg is taken up again first, so the turning starts
        // from there.
        if (kept != -1) game.gchr_muki[c] = static_cast<sbyte>(kept);
        // land() may have left its mark 0x10 here after earlier hops. With that mark still set,
        // hop() would not lift the figure.
        game.gchr_muki_cnt[c] = 0;
    } else if (turns != 0) {
        constexpr int stops = 5;
        game.gchr_rot_add[c] = static_cast<sbyte>(turns == stops ? 0 : turns);
        if (kept != -1) game.gchr_muki[c] = static_cast<sbyte>(kept);
        // rotate() compares with this direction to tell when a full round is done.
        game.gchr_rot_muki[c] = game.gchr_muki[c];
        game.gchr_rot_add_frame[c] = game.gchr_rot_add_frame_add[c] = beat;
    }
    changed |= hops != 0 || turns != 0;
}

void Point::move_picture()
{
    if (const int x = (*this)(game.move_draw_ofx), y = (*this)(game.move_draw_ofy); x != 0 || y != 0) {
        // The shifts add up from point to point; jump() sets them back to 0.
        game.gchr_ofs_x[c] = static_cast<sbyte>(game.gchr_ofs_x[c] + x);
        game.gchr_ofs_y[c] = static_cast<sbyte>(game.gchr_ofs_y[c] + y);
        changed = true;
    }
    if (const sbyte spins = (*this)(game.move_ang_cnt)) {
        constexpr int backwards = 3;
        game.gchr_ang_cnt[c] = spins;
        game.gchr_ang_idx[c] = (*this)(game.move_ang) == backwards ? 2 : 1;
        // spin() counts a round when the angle comes back to 0, so the spin has to start there.
        // This replaces the angle that take_next_point() has just set.
        game.gchr_ang[c] = 0;
        changed = true;
    }
    if (const sbyte trembles = (*this)(game.move_pru_cnt)) {
        game.gchr_add_pru_cnt[c] = trembles;
        game.gchr_add_pru[c] = 3;
        changed = true;
    }
    // -1 leaves the pattern alone, 1 and above start one, and other values stop it.
    if (const int pattern = (*this)(game.move_ptn_num); pattern != -1) {
        if (pattern >= 1)
            event_pattern_start(game, c, pattern, (*this)(game.move_ptn_spd));
        else
            event_pattern_stop(game, c);
        changed = true;
    }
}

// Times above 100 fade in the background; what is above it counts.
int fading_time(gameSystem& game, int c, int time)
{
    if (time <= 100) return time;
    game.gchr_flg2[c] |= figure_fades_behind;
    // 130 becomes 30 steps. 200 becomes 0, which is why the callers check for 0 before they
    // divide.
    return time % 100;
}

// Alpha -1 means that the point doesn't touch the alpha. Otherwise a fade still running for this
// mover is dropped, and the new one starts from the alpha reached so far.
void Point::fade()
{
    const int alpha = (*this)(game.move_alpha), time = (*this)(game.move_alpha_time);
    if (alpha == -1) return;
    game.move_alpha_spd[mover] = 0;
    if (time <= 0) {
        game.gchr_alpha[c] = static_cast<sbyte>(alpha);
    } else if (game.gchr_alpha[c] != alpha) {
        const int steps = fading_time(game, c, time);
        game.move_alpha_obj[mover] = alpha * 4096;
        game.move_alpha_now[mover] = game.gchr_alpha[c] * 4096;
        // The values are kept in 4096ths so that small changes per step are not lost. From 100 to
        // 0 in 30 steps the speed is -13653; after 30 steps 10/4096 are left, and move_char_exec()
        // cuts the next step off at the target.
        game.move_alpha_spd[mover] = steps == 0 ? 0 : (alpha - game.gchr_alpha[c]) * 4096 / steps;
        changed = true;
    }
}

void Point::blend()
{
    const int kind = (*this)(game.move_blend_add), time = (*this)(game.move_blend_add_time);
    if (kind == -1) return;
    const int amount = (*this)(game.move_blend_add_cnt), now = game.gchr_blend_add_cnt[c];
    game.move_blend_add_base[mover] = static_cast<sbyte>(kind);
    game.move_blend_add_cnt_max[mover] = amount * 4096;
    // A speed of 0 means that no blend is running, so an earlier one ends here even if the new
    // amount is set at once.
    game.move_blend_add_cnt_now[mover] = game.move_blend_add_spd[mover] = 0;
    if (time >= 1) {
        const int steps = fading_time(game, c, time);
        game.move_blend_add_cnt_now[mover] = now * 4096;
        game.move_blend_add_spd[mover] = steps == 0 ? 0 : (amount - now) * 4096 / steps;
        changed = true;
    } else {
        game.gchr_blend_add_cnt[c] = static_cast<sbyte>(amount);
        game.gchr_blend_add_num[c] = static_cast<sbyte>(kind);
    }
}

void Point::start_effect()
{
    const auto& told = (*this)(game.move_efe_para);
    // Going through ubyte keeps values from 128 up from turning negative.
    const auto byte = [&told](int i) { return static_cast<int>(static_cast<ubyte>(told[i])); };
    constexpr int flash = 11, flash_too = 12, colour = 17;
    const int kind = byte(0);
    if (kind == 0 || skips_scene(game)) return;
    int first = byte(2), second = byte(3);
    if (kind == flash || kind == flash_too) {
        // The values are wider than a byte, and their upper parts stand further back: 44 in byte 2
        // and 1 in byte 5 make 300.
        first += byte(5) * 256;
        second += byte(6) * 256;
    } else if (kind == colour) {
        // Here the second value has three bytes, lowest first: bytes 3, 5 and 6.
        second += byte(5) * 256 + byte(6) * 65536;
    }
    efe_set(game, kind, byte(1), first, second, byte(4));
}

void Point::shake_head()
{
    const short shakes = (*this)(game.move_kubifuri_cnt);
    if (shakes < 1) return;
    game.gchr_image_num[c] = (*this)(game.move_kubifuri_img);
    game.gchr_kubifuri_cnt[c] = shakes;
    game.gchr_kubifuri_wait[c] = (*this)(game.move_kubifuri_wait);
}

// The tables carry their own marks for "nothing to do": 99 for the sound, -1 for the flag and the
// script value. Of the commands, only 86 has an effect here.
void Point::tell_others()
{
    constexpr int no_sound = 99, vibrate = 86;
    if (const auto& sound = (*this)(game.move_snd_para); sound[0] != no_sound) scr_snd_req(game, sound[0], sound[1]);
    shake_head();
    if (const auto& set = (*this)(game.move_fset_para)[0]; set[0] != -1) scr_flg_set(game, set[0], set[1]);
    if (const auto& set = (*this)(game.move_hset_para)[0]; set[0] != -1) scr_hensu_set(game, set[0], set[1]);
    if (const auto& command = (*this)(game.move_cmd_para)[0]; command[0] == vibrate) vib_time_set(game, command[1]);
}

// The count is capped at the size of a row, so that walking through the points can't run past it.
int end_of(const gameSystem& game, int mover) { return std::min(game.move_pos_cnt[mover], points_of_mover); }

// Speech balloons open at once, whatever else the figure does.
void open_balloons(gameSystem& game, int c, int mover)
{
    constexpr int balloon = -1;
    // A reference: each balloon opened here uses up its point for good. Such points keep the
    // arguments of the balloon in the alpha fields, so they must not reach fade().
    int& at = game.move_pos_idx[mover];
    for (; at < end_of(game, mover) && game.move_wait[mover][at] == balloon; ++at)
        show_balloon(game, c, game.move_alpha[mover][at], game.move_alpha_time[mover][at]);
}

}

// The mask wraps both ways: 3 + 1 gives 0, and 0 - 1 gives 3. A direction held in gchr_talk_flg
// follows along, otherwise a later hop or rotation would start by undoing this turn.
void turn_figure(gameSystem& game, int c, int direction)
{
    game.gchr_muki[c] = static_cast<sbyte>(direction & 3);
    if (game.gchr_talk_flg[c] != -1) game.gchr_talk_flg[c] = game.gchr_muki[c];
}

void take_next_point(gameSystem& game, int c, int mover)
{
    const bool loops = game.move_lop_flg[mover] != 0;
    int& at = game.move_pos_idx[mover];
    // A looping move only goes back to its start here; its first point is taken in the next call.
    if (at < 0 || at >= end_of(game, mover)) {
        if (loops)
            at = 0;
        else
            move_chr_kill(game, c);
        return;
    }
    open_balloons(game, c, mover);
    // The balloons may have been the last points. The next call then ends the move or starts it
    // over.
    if (at >= end_of(game, mover)) return;

    Point point{game, c, mover, at};
    point.aim();
    point.scale();
    point.jump();
    // Must follow jump(), whose reset would otherwise put the speed back to 12.
    game.gchr_spd[c] = point(game.move_spd);
    gchr_hig_set(game, c, point(game.move_height));
    game.gchr_ang[c] = point(game.move_ang);
    point.face();
    game.move_wait_time[mover] = point(game.move_wait);
    point.set_flags();
    point.hop_or_rotate();
    point.move_picture();
    point.fade();
    point.blend();
    if (const int rise = point(game.move_pos_z)) {
        game.gchr_add_z[c] = rise;
        game.gchr_add_zspd[c] = point(game.move_zspd);
        point.changed = true;
    }
    point.start_effect();
    point.tell_others();
    ++at;
    const bool ended = !loops && at >= end_of(game, mover) && game.move_wait_time[mover] == 0;
    // A last point that did nothing visible ends the move in the same call. Otherwise the figure
    // first finishes what was asked, and the next call finds no point left and ends the move.
    if (ended && !point.changed && at_target(game, c)) move_chr_kill(game, c);
}

namespace {

// A fade that still ran behind the move's last point ends with it.
void end_fades(gameSystem& game, int mover, int c)
{
    if (game.move_alpha_spd[mover] != 0) game.gchr_alpha[c] = static_cast<sbyte>(game.move_alpha_obj[mover] / 4096);
    if (game.move_blend_add_spd[mover] != 0)
        game.gchr_blend_add_cnt[c] = static_cast<sbyte>(game.move_blend_add_cnt_max[mover] / 4096);
    game.move_alpha_spd[mover] = game.move_blend_add_spd[mover] = 0;
    game.gchr_flg2[c] &= ~figure_fades_behind;
}

}

// Frees the rows that move this figure and counts the others anew. Strolling figures are not
// counted, so they don't keep move_act_flg set.
void move_chr_kill(gameSystem& game, int c)
{
    game.move_chr_cnt = 0;
    for (int i = 0; i < movers; ++i) {
        if (game.MoveChr[i] == -1) continue;
        if (game.MoveChr[i] != c) {
            game.move_chr_cnt += game.move_lop_flg[i] != mover_strolls;
            continue;
        }
        // The gchr_ tables have no row from `figures` on; for such a number only the mover's row
        // is freed.
        if (c < figures) {
            end_fades(game, i, c);
            if (c == game.plyIdx) game.worpWalk = 0;
            // If an event was waiting for this figure's move, it is requested now, and the mark is
            // cleared so that it is requested once.
            if (c == game.move_aft_eve) {
                game.npc_eve_req = c;
                game.move_aft_eve = -1;
            }
            // The points have overwritten the speed, so the one remembered for the move comes
            // back.
            game.gchr_spd[c] = game.move_chr_spd_mem[i];
            game.gchr_move_muki[c] = game.gchr_muki[c];
        }
        game.MoveChr[i] = -1;
        game.move_pos_cnt[i] = game.move_pos_idx[i] = game.move_alpha_spd[i] = 0;
    }
    if (game.move_chr_cnt != 0) return;
    game.move_act_flg = 0;
    game.move_lop_chr = -1;
}
