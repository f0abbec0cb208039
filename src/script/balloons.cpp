// Balloons over the figures of the map, and the mark over those who can be talked to.
#include "core/table.h"
#include "data/portraits.h"
#include "field/view.h"
#include "figures/figures.h"
#include "render/render.h"
#include "script/messages.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int pops_up = 12, balloon = 704, talks = 0x200000;

void remove(gameSystem& game, int character)
{
    game.gchr_fuk[character] = -1;
    game.gchr_fuk_move_cnt[character] = 0;
}

// balloon_ends_with_page and balloon_ends_with_message are tested first, so those lives are not
// counted down; fukidasi_ctrl removes them when called with the same value. Other balloons go at
// the step that takes life below 0: a life of 2 ends at the third step.
void grow_older(gameSystem& game, int character)
{
    constexpr int lasting = 100;
    if (game.gchr_fuk[character] == -1 || game.gchr_fuk_mode[character] >= lasting) return;
    sbyte& life = game.gchr_fuk_mode[character];
    if (life != balloon_ends_with_page && life != balloon_ends_with_message && --life < 0) {
        life = -1;
        game.gchr_fuk[character] = -1;
    }
    if (game.gchr_fuk_move_cnt[character] > 0) --game.gchr_fuk_move_cnt[character];
}

Pos2Int place_of(const gameSystem& game, int character)
{
    // gchr_z is in 4096ths of a pixel: 8192 lifts the place by two pixels.
    return {game.gchr_x[character] - game.scr_x + game.map_stop_err_ofx - game.screen_ofx,
            game.gchr_y[character] - game.scr_y - game.gchr_z[character] / 4096};
}

// The kind of balloon above a figure, -1 none.
int check_up_ptn(const gameSystem& game, int character)
{
    // The first match wins: the figure at gchr_rinsetu_idx, then a balloon set by show_balloon,
    // then the word of the figure's event. Event 5 reads word 276, and a 0 there means none.
    constexpr int before_events = 271;
    if (character < 0 || character >= figures) return -1;
    if (character == game.gchr_rinsetu_idx) return 1;
    if (game.gchr_fuk[character] != -1) return game.gchr_fuk[character];
    if (game.gchr_eve[character] == 0) return -1;
    const int kind = row_or(game.scr_hensu, before_events + game.gchr_eve[character]);
    return kind == 0 ? -1 : kind;
}

void draw_balloon(gameSystem& game, int character, Pos2Int at)
{
    const int kind = check_up_ptn(game, character);
    if (game.gchr_image_num[character] == 0 || kind < 1) return;
    draw_ptn_sub(game, balloon, at.x + 3, at.y - 70, 100, 100, 0);
    // While the count runs the balloon stands empty; its icon follows once the count is used up.
    if (game.gchr_fuk_move_cnt[character] > 0) return;
    const BalloonIcon icon = row_or(hukidasi_ptn_tbl, kind - 1, hukidasi_ptn_tbl[0]);
    const bool second = icon.other != -1 && game.sysTim / 8 % 2;
    draw_ptn_sub(game, second ? icon.other : icon.pattern, at.x + 4, at.y - 70, 100, 100, 0);
}

// It pops up whenever the player comes near.
void draw_talk_mark(gameSystem& game, int character, Pos2Int at)
{
    // The count has three states: 0 while the player is away, 12 down to 1 while the mark grows,
    // -1 once it has settled. It moves on with each drawing, and it is the same count that
    // draw_balloon reads.
    constexpr int near = 120, first_frame = 700, icon = 706;
    constexpr std::array<sbyte, 4> growing{0, 1, 2, 3};
    constexpr std::array<sbyte, 2> settled{3, 4};
    const int player = game.plyIdx;
    sbyte& steps = game.gchr_fuk_move_cnt[character];
    const double distance =
        std::hypot(game.gchr_x[character] - game.gchr_x[player], game.gchr_y[character] - game.gchr_y[player]);
    if (distance >= near) {
        steps = 0;
        return;
    }
    if (steps == 0)
        steps = pops_up;
    else if (steps > 0 && --steps == 0)
        steps = -1;
    // steps 12 gives frame 0, 11 to 8 frame 1, 7 to 4 frame 2 and 3 to 1 frame 3; after that
    // frames 3 and 4 take turns every 8 counts of sysTim.
    const int frame = steps > 0 ? growing[3 - steps / 4 % 4] : settled[game.sysTim / 8 % 2];
    const Pos2Int offset = row(fuki_ptn_ofs_tbl, frame);
    draw_ptn_sub(game, first_frame + frame, at.x - offset.x, at.y - 60 - offset.y, 100, 100, 0);
    if (frame > 2 || steps < 0) draw_ptn_sub(game, icon, at.x, at.y - 60, 100, 100, 0);
}

}

void show_balloon(gameSystem& game, int character, int kind, int life)
{
    if (character < 0 || character >= figures) return;
    game.gchr_fuk[character] = static_cast<sbyte>(kind);
    game.gchr_fuk_mode[character] = static_cast<sbyte>(life);
    game.gchr_fuk_move_cnt[character] = pops_up;
}

void fukidasi_ctrl(gameSystem& game, int mode)
{
    constexpr int all = -1, each_step = 100;
    for (int character = 0; character < figures; ++character) {
        // The balloon's own life is compared first, so one call removes all balloons that were
        // shown with that value; only the others are aged.
        if (mode == all || game.gchr_fuk_mode[character] == static_cast<sbyte>(mode))
            remove(game, character);
        else if (mode == each_step)
            grow_older(game, character);
    }
}

void fukidasi_draw(gameSystem& game)
{
    const int last = std::min(game.eveChrCnt, figures) - 1;
    // Goes from the last figure to the first, so the balloons of lower-numbered figures are drawn
    // over the others.
    for (int character = last; character >= 0; --character) {
        if (game.gchr_flg[character] & figure_hidden || !gchr_chk_life(game, character) ||
            !chk_scr_area(game, character, game.gchr_x[character], game.gchr_y[character], 0))
            continue;
        const Pos2Int at = place_of(game, character);
        draw_balloon(game, character, at);
        if (game.gchr_flg[character] & talks && scripts_rest(game)) draw_talk_mark(game, character, at);
    }
}
