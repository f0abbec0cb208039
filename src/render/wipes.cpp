// When screen wipes start and end, and what follows them.
#include "render/wipes.h"

#include "core/random.h"
#include "core/store_words.h"
#include "field/field.h"
#include "render/render.h"
#include "script/script.h"

#include <algorithm>
#include <initializer_list>

namespace {

bool is_one_of(int kind, std::initializer_list<int> kinds)
{
    return std::find(kinds.begin(), kinds.end(), kind) != kinds.end();
}

// Kinds in neither this list nor the next, such as wipe_zoom, leave the covered flag alone.
bool opens_screen(int kind)
{
    return is_one_of(kind, {wipe_bands_open, wipe_arrows_open, wipe_border_open, wipe_iris_open, wipe_from_black,
                            wipe_from_white, wipe_combs_open});
}

bool covers_screen(int kind)
{
    return is_one_of(kind, {wipe_bands_close, wipe_arrows_close, wipe_blinds, wipe_border_close, wipe_iris_close,
                            wipe_to_black, wipe_to_white, wipe_combs_close, wipe_pictures});
}

// Relies on the fade kinds being numbered in a row.
bool fades(int kind) { return kind >= wipe_from_black && kind <= wipe_to_white; }
bool runs(int kind) { return kind != wipe_none && !(kind & wipe_ended); }

// Of each strip: where it starts, and how fast it is.
void set_up_strips(gameSystem& game, int kind, int total)
{
    for (int i = 0; i < 32; ++i) {
        short &start = game.efe_draw_slide_x[i], &speed = game.efe_draw_slide_spd[i];
        if (kind == wipe_combs_open || kind == wipe_combs_close) {
            // The combs are staggered: from 0 to -120 in the upper half, then from -128 back to -8
            // in the lower.
            start = static_cast<short>(i < 16 ? -8 * i : 8 * i - 256);
            speed = static_cast<short>(1440 / total);
        } else {
            start = static_cast<short>(-40 - 5 * (srnd(game) % 30));
            // 33536 is 1048 * 32, so each strip gets to about 1048 at the end, wherever it
            // started.
            speed = static_cast<short>((33536 - 32 * start) / total);
        }
    }
}

// The place that an iris opens from or closes onto, from the top left of the visible screen.
Pos2Int iris_point(const gameSystem& game, int x, int y)
{
    constexpr int centre = 9999, player = 9998;
    // Clamped to the characters there are, of which there must be at least one.
    const int who = std::clamp(game.v2_scr_chr, 0, static_cast<int>(game.gchr_x.size()) - 1);
    // x and y are checked separately, so one can be a plain coordinate and the other a code.
    if (x == centre) x = game.screen_ofx + 480;
    if (y == centre) y = 320;
    if (x == player) x = game.gchr_x[who] - game.scr_now_x;
    if (y == player) y = game.gchr_y[who] - game.scr_now_y;
    return {x, y};
}

void set_up_iris(gameSystem& game, Pos2Int point, int total)
{
    const auto growth = [=](int distance) { return distance * 4096 / total; };
    game.efe_para_fix = {growth(point.y), growth(game.screen_height - point.y), growth(point.x),
                         growth(game.screen_width - point.x)};
    // These held the point's x and y, which are not to be read as a speed or a colour once the
    // wipe runs.
    game.efe_draw_spd = game.efe_draw_next_bg = 0;
}

void set_up_zoom(gameSystem& game, int percent, int total)
{
    const float from = game.layer_zoom[1], to = percent / 100.0f;
    game.efe_para_fix[0] = static_cast<int>(from * 65536);
    // The change per step takes the place of the colour, and move_zoom reads it as extra.
    game.efe_draw_next_bg = static_cast<int>((to - from) * 65536 / total);
}

void end_warp(gameSystem& game, int& kind)
{
    // In phase 1 the character is moved, unless the x is -1 for no place waiting, and phase 2
    // follows. Phase 3 ends the wait and clears the wipe.
    if (game.efe_wait_pha == 3) {
        game.efe_wait_pha = 0;
        kind = wipe_none;
    } else if (game.efe_wait_pha == 1) {
        game.efe_wait_pha = 2;
        if (game.efe_wait_worp_x != -1)
            chara_worp(game, game.efe_wait_worp_x, game.efe_wait_worp_y, game.efe_wait_worp_muki);
        game.efe_wait_worp_x = -1;
        if (game.scr_hensu[word.exit_request] == exit_none) efe_wait_set(game, 3);
    }
}

void cover_or_settle(gameSystem& game, int kind)
{
    constexpr sbyte covered_black = 1, covered_white = 3;
    if (covers_screen(kind)) {
        game.not_flip_cnt = 1;
        game.scr_flg[flag.screen_covered] = kind == wipe_to_white ? covered_white : covered_black;
    }
    if (kind == wipe_zoom && game.efe_draw_spd > 0) {
        // Steps are rounded down, so the target is written exactly: from 1.0 to 2.0 in 20 steps
        // they would stop at about 1.9998.
        game.layer_zoom[1] = game.efe_draw_spd / 100.0f;
        if (game.efe_draw_spd == 100) game.zoom_normal_flg = true;
    }
}

// One step of a wipe; true when it was the last.
bool step(gameSystem& game, int& kind, int& left, int total)
{
    if (left == total && opens_screen(kind)) {
        game.scr_flg[flag.screen_covered] = 0;
        if (game.scr_flg[flag.side_screen] == 2) game.scr_flg[flag.side_screen] = 0;
    }
    // With a total of 20, the 20th call gets past this line; a wipe already at 0 stays as it is.
    if (left == 0 || --left > 0) return false;

    // Kept because kind is the game's own field and changes below.
    const int ended = kind;
    cover_or_settle(game, ended);
    kind |= wipe_ended;
    const bool asks_to_quit = game.game_end_flg >= 2;
    if (asks_to_quit) return true;
    end_warp(game, kind);
    if (game.efe_end_next_pha > 0) {
        game.gamPha = game.efe_end_next_pha;
        game.efe_end_next_pha = -1;
        // The wipe just ended no longer counts as running, so from the first slot this one starts
        // at once; a time of 10 makes 20 steps.
        if (ended == wipe_to_black) efe_set(game, wipe_from_black, 10, 0, 0, 0);
    }
    return true;
}

void queued_takes_over(gameSystem& game)
{
    game.efe_draw_flg = game.efe_fade_draw_flg;
    game.efe_draw_time = game.efe_fade_draw_time;
    game.efe_draw_st_time = game.efe_fade_draw_st_time;
    game.efe_draw_next_bg = game.efe_fade_draw_next_bg;
    game.efe_fade_draw_flg = wipe_none;
}

}

void efe_set(gameSystem& game, int flg, int time, int spd, int bg, int key_wait)
{
    // Two steps per unit of time, and at least one because total is a divisor.
    const int total = std::max(time * 2, 1);
    // Only a fade is replaced while it runs. Beside another running wipe the new one goes into the
    // second slot, over whatever was there, and its spd and key_wait are not stored.
    if (runs(game.efe_draw_flg) && !fades(game.efe_draw_flg)) {
        game.efe_fade_draw_flg = flg;
        game.efe_fade_draw_time = game.efe_fade_draw_st_time = total;
        game.efe_fade_draw_next_bg = bg;
        return;
    }
    constexpr int scripted_colour = 9;
    game.efe_draw_flg = flg;
    game.efe_draw_time = game.efe_draw_st_time = total;
    game.efe_draw_spd = spd;
    game.efe_draw_next_bg = bg == scripted_colour ? game.scr_hensu[word.wipe_colour] : bg;
    game.efe_draw_key_wait = key_wait;

    // Has to follow the assignments above, because set_up_iris and set_up_zoom overwrite some of
    // them. For an iris, spd and bg are x and y.
    if (is_one_of(flg, {wipe_arrows_open, wipe_arrows_close, wipe_combs_open, wipe_combs_close}))
        set_up_strips(game, flg, total);
    if (flg == wipe_iris_open || flg == wipe_iris_close) set_up_iris(game, iris_point(game, spd, bg), total);
    if (flg == wipe_zoom) set_up_zoom(game, spd, total);
}

int disp_efe_ctrl(gameSystem& game)
{
    bool ended = runs(game.efe_draw_flg) && step(game, game.efe_draw_flg, game.efe_draw_time, game.efe_draw_st_time);
    if (game.efe_fade_draw_flg & wipe_ended) game.efe_fade_draw_flg = wipe_none;
    if (game.efe_fade_draw_flg == wipe_none) return ended;

    // Both slots run side by side while the first is busy. Afterwards the second moves up with the
    // steps it has left and goes on in the same call.
    if (runs(game.efe_draw_flg)) {
        ended |= step(game, game.efe_fade_draw_flg, game.efe_fade_draw_time, game.efe_fade_draw_st_time);
    } else {
        queued_takes_over(game);
        ended |= step(game, game.efe_draw_flg, game.efe_draw_time, game.efe_draw_st_time);
    }
    return ended;
}
