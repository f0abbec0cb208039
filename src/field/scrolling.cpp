// Views follow a figure, or go where an event looks.
#include "field/view.h"

#include "core/table.h"
#include "effects/effects.h"
#include "field/control.h"
#include "field/maps.h"
#include "field/routes.h"
#include "figures/figures.h"
#include "script/cast.h"
#include "script/script.h"

#include <algorithm>
#include <cstdlib>

namespace {

// A scr_x of this value tells ease_scroll that there is no position to ease from.
constexpr int not_placed = -9999;
constexpr int half_cell = cell_size / 2;

// One axis of the view that is being drawn, so that rules need saying once.
struct Axis {
    int view_size, min, max;
};
// Read anew from the current fields at each call, so after v2_scr_push they describe the view that
// was pushed.
Axis across(const gameSystem& game) { return {game.scr_put_dot_size_x, game.scr_min_x, game.scr_max_x}; }
Axis down(const gameSystem& game) { return {game.scr_put_dot_size_y, game.scr_min_y, game.scr_max_y}; }

// With the point in the middle, as far as the limits let it.
int centred(const gameSystem& game, const Axis& axis, int point)
{
    // The point is the upper left corner of a cell, hence the half cell. With a view of 960 and
    // cells of 60, a point at 600 gives 600 - 480 + 30 = 150.
    const int origin = point - axis.view_size / 2 + half_cell;
    if (game.scr_loop_flg || game.scr_flg[flag.view_leaves_map]) return origin;
    if (origin < axis.min) return axis.min;
    return origin + axis.view_size >= axis.max ? axis.max - axis.view_size : origin;
}

// A range smaller than the view lies in its middle.
void centre_small_range(const gameSystem& game, Pos2Int& origin, int width, int height)
{
    // Replaces what centred answered, which means little when the view does not fit. A range from
    // 0 to 600 under a width of 960 leaves a room of -360, so the origin becomes -180.
    if (const int room = game.scr_max_x - game.scr_min_x - width; room <= 0) origin.x = game.scr_min_x + room / 2;
    if (const int room = game.scr_max_y - game.scr_min_y - height; room <= 0) origin.y = game.scr_min_y + room / 2;
}

// A map that goes round takes the player back before its edge can be seen. Who is on the way back from there already
// stays. Answers by how much.
int way_round(const Axis& axis, int player, int tapped)
{
    constexpr int margin = 540;
    // Two margins less than the range, so that the player lands just inside the opposite margin
    // and is not sent back at once. In a range from 0 to 6000 the shift is 4920: 539 becomes 5459,
    // still below 5460, and 5460 becomes 540.
    const int round = axis.max - axis.min - 2 * margin;
    if (player < axis.min + margin) return round;
    const bool turns_back = tapped != -1 && tapped < player;
    return player >= axis.max - margin && !turns_back ? -round : 0;
}

// Everything goes round with the player, so that nobody sees it.
void go_round(gameSystem& game)
{
    const int player = game.plyIdx;
    // Both shifts are worked out before shift_route changes the target they depend on.
    const int x = way_round(across(game), game.gchr_x[player], game.ply_next_pos_x);
    const int y = way_round(down(game), game.gchr_y[player], game.ply_next_pos_y);
    if (x == 0 && y == 0) return;
    map_top_obj_ofs_add(game, x, y);
    shift_route(game, x, y);
    // The drawn and the wanted origin get the same shift, so the distance left between them stays
    // and ease_scroll sees no jump. They are noted before the warp and written back after it,
    // whatever the warp does to them.
    const Pos2Int seen{game.scr_x + x, game.scr_y + y}, next{game.scr_now_x + x, game.scr_now_y + y};
    gctrl_chara_worp(game, player, game.gchr_x[player] + x, game.gchr_y[player] + y, game.gchr_muki[player]);
    game.scr_x = seen.x;
    game.scr_y = seen.y;
    game.scr_now_x = next.x;
    game.scr_now_y = next.y;
}

// An event may look beyond a limit that the view has passed already, but not go further.
int event_target(int now, int wanted, int min, int max, bool limited)
{
    if (wanted > now) return limited ? std::min(wanted, max) : wanted;
    // Only the limit in the direction of the movement is applied. From 700 with a maximum of 600,
    // a wanted 650 is taken as it is.
    if (wanted < now) return limited ? std::max(wanted, min) : wanted;
    return now;
}

// Takes the place from view_now_x and view_now_y instead of from a figure. The limits apply to the
// origin, so the view's size is taken off the maximum; they are ignored while IsViewMove holds or
// the view may leave the map.
void follow_event(gameSystem& game)
{
    const bool limited = game.scr_flg[flag.view_leaves_map] == 0 && !IsViewMove(game);
    game.scr_now_x = event_target(game.scr_now_x, game.view_now_x, game.scr_min_x,
                                  game.scr_max_x - game.scr_put_dot_size_x, limited);
    game.scr_now_y = event_target(game.scr_now_y, game.view_now_y, game.scr_min_y,
                                  game.scr_max_y - game.scr_put_dot_size_y, limited);
}

int scroll_speed(gameSystem& game)
{
    // More than the 300 pixels beyond which ease_scroll jumps anyway, so whatever distance is left
    // is covered in one step.
    constexpr int at_once = 600;
    if (game.scr_flg[flag.view_stays] || game.move_chr_cnt > 0 || IsViewMove(game)) return at_once;
    const int step = get_PlayerHoseiY(game);
    // Tested before the faster cases: during these the view keeps to the single step, even with
    // top speed set or while riding.
    if (game.worpWalk != 0 || game.pshChr != -1 || Scr_lock_chk(game)) return step;
    const bool fast = speed_max_chk(game) || game.scr_flg[flag.ride] || game.gchr_flg[game.plyIdx] & figure_on_belt;
    return fast ? 2 * step : step;
}

// Never overshoots: at most 8, 100 goes to 108 on the way to 130, but 125 goes straight to 130.
// `most` must not be negative, or std::clamp gets its bounds the wrong way round.
int towards(int from, int to, int most) { return from + std::clamp(to - from, -most, most); }

// True while the view does not follow a figure. IsMoveViewPosition counts here but not in
// scroll_speed, so by itself it does not make the view arrive at once.
bool IsViewScroll(const gameSystem& game)
{
    return game.scr_flg[flag.view_stays] || IsViewMove(game) || IsMoveViewPosition(game);
}

}

// Works out where the view would lie without changing anything, and heeds neither events nor going
// round. Bit 0 of the mode leaves out the centring of small ranges.
Pos2Int GetPlayerScrollPointer(gameSystem& game, int x, int y, int width, int height, int mode)
{
    Pos2Int origin{centred(game, across(game), x), centred(game, down(game), y)};
    if (!(mode & 1)) centre_small_range(game, origin, width, height);
    return origin;
}

bool speed_max_chk(const gameSystem& game) { return game.sys_save[option.top_speed] != 0; }

// Sets only the wanted origin, scr_now_x and scr_now_y; ease_scroll then brings the drawn origin
// after it. The exception is going round, which shifts both.
void gctrl_scroll_map(gameSystem& game, int x, int y, int width, int height)
{
    if (IsViewScroll(game)) {
        follow_event(game);
    } else {
        game.scr_now_x = centred(game, across(game), x);
        game.scr_now_y = centred(game, down(game), y);
        // After the centring, since go_round shifts the origin just found. No limits apply on such
        // a map, so the shifted origin is the one centred would give for the player's new place.
        if (game.scr_loop_flg) go_round(game);
    }
    // While IsViewMove holds, the view stays where the event put it, even on a map smaller than
    // the screen.
    if (!IsViewMove(game)) {
        Pos2Int origin{game.scr_now_x, game.scr_now_y};
        centre_small_range(game, origin, width, height);
        game.scr_now_x = origin.x;
        game.scr_now_y = origin.y;
    }
    game.map_rewrite_flg = 1;
}

// Takes one step per call towards the wanted origin, or jumps there when the view is not placed
// yet, is too far away on either axis, or has jumps left in next_sroll_init. Only a positive count
// runs down; a negative one makes each call jump until somebody changes it.
void ease_scroll(gameSystem& game)
{
    constexpr int jumps_beyond = 300;
    const bool far =
        std::abs(game.scr_now_x - game.scr_x) > jumps_beyond || std::abs(game.scr_now_y - game.scr_y) > jumps_beyond;
    if (game.next_sroll_init != 0 || game.scr_x == not_placed || far) {
        game.scr_x = game.scr_now_x;
        game.scr_y = game.scr_now_y;
        if (game.next_sroll_init > 0) --game.next_sroll_init;
        return;
    }
    const int speed = scroll_speed(game);
    game.scr_x = towards(game.scr_x, game.scr_now_x, speed);
    game.scr_y = towards(game.scr_y, game.scr_now_y, speed);
}

// Centres something `size` pixels wide and only answers, changing nothing. Unlike centred, it
// keeps to the limits on maps that go round, too.
int scroll_base_x_get(const gameSystem& game, int x, int size)
{
    const int origin = x - (game.scr_put_dot_size_x - size) / 2;
    if (game.scr_flg[flag.view_leaves_map]) return origin;
    const int last = game.scr_max_x - game.scr_put_dot_size_x;
    // std::clamp cannot stand in here: when the range is smaller than the view, `last` lies below
    // scr_min_x.
    return origin > last ? last : std::max(origin, game.scr_min_x);
}

int scroll_base_y_get(const gameSystem& game, int y, int size)
{
    const int origin = y - (game.scr_put_dot_size_y - size) / 2;
    if (game.scr_flg[flag.view_leaves_map]) return origin;
    const int last = game.scr_max_y - game.scr_put_dot_size_y;
    return origin > last ? last : std::max(origin, game.scr_min_y);
}

namespace {

// Moves only when the point is more than half a cell from the middle.
int within_middle(int origin, int point, int size, int min, int max, bool limited)
{
    // With a size of 960 and an origin of 0, a point at 600 is 120 off the middle; the origin
    // moves by 90, which leaves the point exactly half a cell off. Between -30 and 30 nothing
    // moves, so small steps do not shake the view.
    const int off = point - origin - size / 2;
    if (off > half_cell) {
        origin += off - half_cell;
        return limited ? std::min(origin, max - size) : origin;
    }
    if (off >= -half_cell) return origin;
    origin += off + half_cell;
    return limited ? std::max(origin, min) : origin;
}

}

// Moves the drawn origin itself and leaves the wanted one alone, so a later ease_scroll heads for
// scr_now_x and scr_now_y again.
void scroll_base_pos_get(gameSystem& game, int x, int y)
{
    game.scr_x = within_middle(game.scr_x, x, game.scr_put_dot_size_x, game.scr_min_x, game.scr_max_x, true);
    game.scr_y = within_middle(game.scr_y, y, game.scr_put_dot_size_y, game.scr_min_y, game.scr_max_y, true);
}

namespace {

// Starts from the wanted origin, which both views share, and keeps the result for the given view
// as well.
void look_at(gameSystem& game, int view, int character)
{
    const bool limited = !game.scr_loop_flg;
    game.scr_now_x = within_middle(game.scr_now_x, game.gchr_x[character], game.scr_put_dot_size_x, game.scr_min_x,
                                   game.scr_max_x, limited);
    game.scr_now_y = within_middle(game.scr_now_y, game.gchr_y[character], game.scr_put_dot_size_y, game.scr_min_y,
                                   game.scr_max_y, limited);
    game.v2_scr_x[view] = game.scr_now_x;
    game.v2_scr_y[view] = game.scr_now_y;
}

void keep_limits(gameSystem& game, int view)
{
    game.v2_scr_min_x[view] = game.scr_min_x;
    game.v2_scr_min_y[view] = game.scr_min_y;
    game.v2_scr_max_x[view] = game.scr_max_x;
    game.v2_scr_max_y[view] = game.scr_max_y;
}

}

void gctrl_char_view_change(gameSystem& game, int character)
{
    if (character < 0 || character >= figures) return;
    constexpr int steps_that_jump = 5;
    // Must come first: look_at and keep_limits use the limits as they stand after this call.
    gctrl_map_stop_set(game, game.gchr_x[character], game.gchr_y[character]);
    int view = 0;
    // A single view is given the new figure to follow. With two, only the view found for this
    // figure is adjusted, and a negative answer leaves both as they are.
    if (game.scr_hensu[word.views] == 0)
        game.scr_hensu[word.view_follows[0]] = static_cast<short>(character);
    else
        view = v2_chr_view_chk(game, character);
    if (view >= 0) {
        look_at(game, view, character);
        keep_limits(game, view);
    }
    // Added rather than set, so several calls add up, and it happens even when no view was
    // adjusted.
    game.next_sroll_init += steps_that_jump;
}

namespace {

struct Swapped {
    int FieldState::*now;
    Array<int, 2> FieldState::*kept;
};
// One table serves both directions, so a field entered here is loaded and kept alike. The wanted
// origin is not among them and therefore does not change with the view.
constexpr Swapped swapped[] = {
    {&FieldState::scr_x, &FieldState::v2_scr_x},
    {&FieldState::scr_y, &FieldState::v2_scr_y},
    {&FieldState::scr_min_x, &FieldState::v2_scr_min_x},
    {&FieldState::scr_min_y, &FieldState::v2_scr_min_y},
    {&FieldState::scr_max_x, &FieldState::v2_scr_max_x},
    {&FieldState::scr_max_y, &FieldState::v2_scr_max_y},
    {&FieldState::scr_put_size_x, &FieldState::v2_scr_put_size_x},
    {&FieldState::scr_put_size_y, &FieldState::v2_scr_put_size_y},
    {&FieldState::scr_put_dot_size_x, &FieldState::v2_scr_put_dot_size_x},
    {&FieldState::scr_put_dot_size_y, &FieldState::v2_scr_put_dot_size_y},
    {&FieldState::scr_ofs_x, &FieldState::v2_scr_ofs_x},
    {&FieldState::scr_ofs_y, &FieldState::v2_scr_ofs_y},
};

}

// Despite the usual sense of the word, this loads: the kept values of the view overwrite the
// current ones. Whatever changed in them since is lost unless v2_scr_pop has stored it.
void v2_scr_push(gameSystem& game, int view)
{
    for (const Swapped& field : swapped) game.*field.now = (game.*field.kept)[view];
}

// The reverse of v2_scr_push: stores the current values as those of the view.
void v2_scr_pop(gameSystem& game, int view)
{
    for (const Swapped& field : swapped) (game.*field.kept)[view] = game.*field.now;
}

// The word holds 0 for one view and 1 for two, as there is room for two. Only the lowest bit
// counts, so 2 would give a single view.
void v2_scr_cnt_set(gameSystem& game, int more_views) { game.scr_hensu[word.views] = more_views & 1; }

void v2_scr_data_set(gameSystem& game, int view, int character, int x, int y, int columns, int rows)
{
    game.scr_hensu[word.view_follows[view]] = static_cast<short>(character);
    // The figure's own position, not yet an origin with the figure in the middle.
    game.v2_scr_x[view] = row_or(game.gchr_x, character);
    game.v2_scr_y[view] = row_or(game.gchr_y, character);
    game.v2_scr_put_size_x[view] = columns;
    game.v2_scr_put_size_y[view] = rows;
    game.v2_scr_put_dot_size_x[view] = columns * cell_size;
    game.v2_scr_put_dot_size_y[view] = rows * cell_size;
    game.v2_scr_ofs_x[view] = x;
    game.v2_scr_ofs_y[view] = y;
}

void v2_scr_stop_set(gameSystem& game, int view, int min_x, int min_y, int max_x, int max_y)
{
    // Rounded up to whole cells: a screen of 1000 counts as 1020, so a range 900 wide gives an
    // offset of 60. Four zeros give no offset. Both views share the offset, so the last call
    // decides.
    const int screen = (game.screen_width + cell_size - 1) / cell_size * cell_size, width = max_x - min_x;
    const bool all_zero = !min_x && !min_y && !max_x && !max_y;
    game.map_stop_err_ofx = static_cast<short>(!all_zero && width < screen ? (screen - width) / 2 : 0);
    game.v2_scr_min_x[view] = min_x;
    game.v2_scr_min_y[view] = min_y;
    game.v2_scr_max_x[view] = max_x;
    game.v2_scr_max_y[view] = max_y;
}

void fit_views_to_screen(gameSystem& game)
{
    const int width = game.screen_width, columns = (width + cell_size - 1) / cell_size;
    const int more_views = game.scr_hensu[word.views] != 0;
    // The width of the first view tells whether anything changed, so repeated calls cost little. A
    // change of height alone goes unnoticed.
    if (game.v2_scr_put_dot_size_x[0] == (more_views ? width / 2 : width)) return;
    for (int view = 0; view <= more_views; ++view) {
        game.v2_scr_put_size_x[view] = more_views ? (columns + 1) / 2 : columns;
        game.v2_scr_put_dot_size_x[view] = more_views ? width / 2 : width;
        game.v2_scr_ofs_x[view] = view * (width / 2);
        gctrl_char_view_change(game, game.scr_hensu[word.view_follows[view]]);
    }
    // The loop changed only the kept sizes; this makes those of the first view current.
    v2_scr_push(game, 0);
}

void set_up_views(gameSystem& game)
{
    const int width = game.screen_width, height = game.screen_height;
    const int columns = (width + cell_size - 1) / cell_size, rows = (height + cell_size - 1) / cell_size;
    // The limits start as the whole map, and keep_limits below copies them to each view.
    game.scr_min_x = game.scr_min_y = 0;
    game.scr_max_x = game.map_size_x * cell_size;
    game.scr_max_y = game.map_size_y * cell_size;
    const int more_views = game.scr_hensu[word.views] != 0;
    v2_scr_cnt_set(game, more_views);
    for (int view = 0; view <= more_views; ++view) {
        // A view that is kept retains its size and the figure it follows; only its position is
        // read again. One without a size is set up afresh in any case.
        const bool keeps = game.scr_hensu[word.party_status] & leaders_kept && game.v2_scr_put_dot_size_x[view] > 0;
        if (keeps) {
            game.v2_scr_x[view] = row_or(game.gchr_x, game.scr_hensu[word.view_follows[view]]);
            game.v2_scr_y[view] = row_or(game.gchr_y, game.scr_hensu[word.view_follows[view]]);
        } else {
            const int character = more_views ? view : game.scr_hensu[word.controlled] & 1;
            v2_scr_data_set(game, view, character, view * (width / 2), 0, more_views ? (columns + 1) / 2 : columns,
                            rows);
            // Corrects what v2_scr_data_set made of whole cells: 17 columns would be 1020 pixels
            // on a screen of 1000.
            game.v2_scr_put_dot_size_x[view] = more_views ? width / 2 : width;
            game.v2_scr_put_dot_size_y[view] = height;
        }
        keep_limits(game, view);
    }
    // Set by hand because v2_scr_push does not load the wanted origin.
    game.scr_now_x = game.v2_scr_x[0];
    game.scr_now_y = game.v2_scr_y[0];
    v2_scr_push(game, 0);
    // Has to follow v2_scr_push, which has just put the figure's position here.
    game.scr_x = game.scr_y = 0;
}
