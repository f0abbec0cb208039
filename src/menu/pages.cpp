// Lists in pages: flicks, the page that slides in, dots, arrows, and the scroll bar of long lists.
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>
#include <cstdlib>

namespace {

// Moves a cursor and a first-entry index through lists shown by pages or rows. A page turn isn't
// immediate: slide sets menu_pos_spd_x, menu_flick_ctrl eases menu_pos_add_x across the page width
// call by call, and the index changes on arrival. Until then item_csr_ctrl3 and the flick checks
// take no new input. A jump to the far end keeps its target in menu_flick_jump_idx and
// menu_flick_jump_csr, where -1 means none. The rest draws the dots, arrows and scroll bar and
// turns touches on the dots and the bar into positions.
constexpr int page_width = 960, dot = 917, dot_lit = 918, arrow_left = 749, arrow_right = 750, thumb = 822;

// Each direction owns four codes in a row, beginning with the one passed in.
bool is_flick(int code, Drag direction) { return code >= direction && code < direction + 4; }

// Gives the index of the last page's first entry, not a page number: with 10 per page, 25 entries
// give 20, 20 give 10 and an empty list gives 0.
int last_page(int entries, int per_page) { return entries > 0 ? (entries - 1) / per_page * per_page : 0; }

void slide(gameSystem& game, int direction)
{
    game.menu_pos_spd_x = direction;
    game.menu_pos_add_x = 0;
}

// Centres the row on x: 3 dots 16 wide and 30 apart around 480 start at 442, 472 and 502. An odd
// spacing would shift the row, as its half is rounded down.
int dots_left(int x, int width, int spacing, int pages) { return x - width / 2 - (pages - 1) * (spacing / 2); }

}

namespace {

// Past an end the list goes on at the other one, in the same row of the page.
void slide_round(gameSystem& game, int entries, int per_page, int columns, int cursor, int direction)
{
    const int row = cursor % per_page / columns * columns, last = last_page(entries, per_page);
    game.menu_flick_jump_idx = direction > 0 ? last : 0;
    // Going back lands at the right end of the row, going on at its left end. With 25 entries, 10
    // per page and 2 columns, going back from cursor 3 aims at 20 + 2 + 1 = 23. On a short last
    // page the target can lie past the list; menu_flic_itemIdx_ctrl limits it.
    game.menu_flick_jump_csr = direction > 0 ? last + row + columns - 1 : row;
    slide(game, direction > 0 && cursor >= last ? -1 : direction);
}

// `direction` 1 slides to the page before, -1 to the next.
void turn_page(gameSystem& game, int entries, int per_page, int columns, int& cursor, int first, int direction,
               bool crosses)
{
    if (direction > 0 ? first == 0 : first >= last_page(entries, per_page))
        return slide_round(game, entries, per_page, columns, cursor, direction);
    // Only the column changes here; the page step comes when the slide ends. With 2 columns and 10
    // per page, going back from 12 gives 13 now and 3 after the step.
    if (crosses) cursor += direction * (columns - 1); // to the other side of its row
    slide(game, direction);
}

}

void item_csr_ctrl3(gameSystem& game, int rows, int entries, int columns, int& cursor, int& first)
{
    if (game.menu_pos_spd_x != 0) return;
    if (columns == 1)
        game.item_csr_mode = edge_reads_on;
    else if (game.item_csr_mode != edge_goes_round)
        game.item_csr_mode = edge_stops;
    const int per_page = rows * columns, before = first;
    // The move is tried on a copy, so that a page turn can drop it and start from the old cursor.
    int moved = cursor;
    item_csr_move_sub(game, moved, first, rows, entries, columns, true);
    const bool fits = entries <= per_page;
    if (columns > 1 && first != before) {
        // The moved index is put back because the slide still has to show the old page; it changes
        // when the slide arrives.
        first = before;
        const int direction = game.joyCnt & _KEY_DIR_LEFT ? 1 : -1;
        return turn_page(game, entries, per_page, columns, cursor, first, direction, true);
    }
    const bool back = OnTap(game, _KEY_DIR_SC_UP, 105), on = OnTap(game, _KEY_DIR_SC_DN, 106);
    // A single column that has scrolled keeps its move, and a list that fits one page ignores the
    // arrow taps.
    if (first != before || fits || !(back || on)) {
        cursor = moved;
        return;
    }
    snd_req_sub(game, cursor_sound, 1);
    turn_page(game, entries, per_page, columns, cursor, first, back ? 1 : -1, false);
}

namespace {

// Where the cursor goes on its page, and what it leaves on the way.
struct ListMove {
    // Counts from the first entry of the page, and after a turn from that of the page turned to.
    // The sign of `turned` is the opposite of the one slide takes.
    int at, turned = 0; // the page: -1 back, 1 on
    bool went_round = false;
};

ListMove move_left(int at, int columns, int entries, int per_page, int first)
{
    if (at % columns > 0) return {at - 1};
    const int target = first < per_page ? last_page(entries, per_page) : first - per_page;
    // A short page may lack that row, so its last entry is the limit. With 23 entries, 10 per page
    // and 2 columns, left from 4 on the first page aims at 5 but gets 2, which is entry 22.
    return {std::min(at + columns - 1, entries - 1 - target), -1};
}

ListMove move_right(int at, int columns, int on_page)
{
    const bool stays = at % columns + 1 < columns && at + 1 < on_page;
    return stays ? ListMove{at + 1} : ListMove{at / columns * columns, 1};
}

ListMove move_up(int at, int columns, int on_page)
{
    if (at >= columns) return {at - columns};
    while (at + columns < on_page) at += columns;
    // From the top row this is the lowest filled place in the column: with 2 columns and 7
    // entries, 0 goes to 6 and 1 goes to 5.
    return {at, 0, true};
}

ListMove move_down(int at, int columns, int on_page)
{
    return at + columns < on_page ? ListMove{at + columns} : ListMove{at % columns, 0, true};
}

}

// Moves itemIdx within the page still shown and reports a page turn through flick_dir, which is
// left as it was when no page turns. Left wins over right, then up, then down. The result tells
// whether the cursor went round from top to bottom or back.
bool list_ctrl(gameSystem& game, int columns, int per_page, int& flick_dir)
{
    const int entries = game.have_item_list_max, first = game.itemIdxSta, before = game.itemIdx - first;
    const int on_page = std::min(per_page, entries - first);
    const ListMove move = game.joyCnt & _KEY_DIR_LEFT    ? move_left(before, columns, entries, per_page, first)
                          : game.joyCnt & _KEY_DIR_RIGHT ? move_right(before, columns, on_page)
                          : game.joyCnt & _KEY_DIR_UP    ? move_up(before, columns, on_page)
                          : game.joyCnt & _KEY_DIR_DOWN  ? move_down(before, columns, on_page)
                                                         : ListMove{before};
    if (move.turned != 0) flick_dir = move.turned;
    // An empty list can make move_left give -1, so itemIdx is written only when there are entries.
    const bool moved = move.at != before && entries > 0;
    if (moved || (move.turned != 0 && entries > per_page)) snd_req_sub(game, cursor_sound, 1);
    if (moved) game.itemIdx = first + move.at;
    return move.went_round;
}

int get_flick_dir(gameSystem& game)
{
    if (game.menu_pos_spd_x != 0) return 0;
    const int code = drag_ctrl(game, 0, true, 15, 6).code;
    // Uses the signs of list_ctrl's flick_dir, -1 back and 1 on: a flick to the right brings the
    // page before.
    return is_flick(code, flick_right) ? -1 : is_flick(code, flick_left) ? 1 : 0;
}

// Starts a slide inside the list but only reports a flick past either end, so the caller decides
// what follows. `page` and `last` must be in the same unit, as the end is found by equality.
PageFlick menu_flick_chk(gameSystem& game, int page, int last)
{
    if (game.menu_pos_spd_x != 0) return PageFlick::slides;
    const int code = drag_ctrl(game, 0, true, 15, 6).code;
    if (code == drag_none || code == drag_cancelled) game.menu_pos_add_x = 0;
    if (last <= 0) return PageFlick::none;
    if (is_flick(code, flick_left)) {
        if (page == last) return PageFlick::past_end;
        slide(game, -1);
        return PageFlick::slides;
    }
    if (is_flick(code, flick_right)) {
        if (page == 0) return PageFlick::past_start;
        slide(game, 1);
        return PageFlick::slides;
    }
    return PageFlick::none;
}

// Past an end the list goes on at the other one.
PageFlick menu_flick_itemIdx_chk(gameSystem& game, int per_page)
{
    const int last = last_page(game.have_item_list_max, per_page);
    const PageFlick flick = menu_flick_chk(game, game.itemIdxSta, last);
    if (flick != PageFlick::past_end && flick != PageFlick::past_start) return flick;
    game.menu_flick_jump_idx = flick == PageFlick::past_start ? last : 0;
    // The slide follows the finger although the index jumps the other way: past the start it runs
    // as 1 towards the last page, past the end as -1 towards the first. The cursor target stays
    // unset, so the cursor lands on the page's first entry.
    slide(game, game.itemIdxSta < game.menu_flick_jump_idx ? 1 : -1);
    return flick;
}

bool menu_flick_ctrl(gameSystem& game, int& page, int step)
{
    const int direction = game.menu_pos_spd_x;
    if (direction == 0) return false;
    const int left = direction * page_width - game.menu_pos_add_x;
    // Covers 40 percent of the way left, at most 100 a call: from 300 left it goes 100, then 80,
    // then 48. The share rounds to 0 near the end, so a rest of 9 or less counts as arrived.
    game.menu_pos_add_x += std::clamp(left * 40 / 100, -100, 100);
    if (std::abs(left) > 9) return false;
    page -= step * direction;
    game.menu_pos_add_x = game.menu_pos_spd_x = 0;
    return true;
}

void menu_flic_itemIdx_ctrl(gameSystem& game, int per_page)
{
    const int first = game.itemIdxSta;
    if (!menu_flick_ctrl(game, game.itemIdxSta, per_page)) return;
    if (game.menu_flick_jump_idx < 0) {
        game.itemIdx += game.itemIdxSta - first;
    } else {
        // Replaces the ordinary page step that menu_flick_ctrl has just made.
        game.itemIdxSta = game.menu_flick_jump_idx;
        game.itemIdx = game.menu_flick_jump_csr < 0 ? game.menu_flick_jump_idx : game.menu_flick_jump_csr;
        game.menu_flick_jump_idx = game.menu_flick_jump_csr = -1;
    }
    // A cursor carried to a shorter page can pass the end: with 23 entries, 18 plus 10 becomes 22.
    // An empty list gives 0.
    game.itemIdx = std::clamp(game.itemIdx, 0, std::max(game.have_item_list_max - 1, 0));
}

void page_window_draw(gameSystem& game, int x, int y, int width, int spacing, int pages, int page, int offset,
                      int distance)
{
    const int left = dots_left(x, width, spacing, pages), natural = std::max(get_ptn_width(game, dot), 1);
    const int zoom = width * 100 / natural;
    for (int i = 0; i < pages; ++i) {
        const int at = left + i * spacing;
        draw_ptn_sub2(game, dot, at + 2, y + 2, zoom, zoom, 0, 50, 0);
        draw_ptn_sub2(game, dot, at, y, zoom, zoom, 0, 100, 100);
        if (offset == 0 && i == page) draw_ptn_sub2(game, dot_lit, at, y, zoom, zoom, 0, 100, 100);
    }
    // During a slide the lit dot travels with the page: at half the distance and a spacing of 30
    // it stands 15 to the left, towards the page before.
    if (offset != 0)
        draw_ptn_sub2(game, dot_lit, left + page * spacing - spacing * offset / distance, y, zoom, zoom, 0, 50, 100);
}

// A page dot counts when a finger goes down and up on it.
int page_window_touch_ctrl(gameSystem& game, int x, int y, int width, int spacing, int pages)
{
    const int left = dots_left(x, width, spacing, pages) + game.screen_ofx, top = y + game.screen_ofy;
    const auto dot_at = [&](int px, int py) {
        for (int i = 0; i < pages; ++i)
            if (px > left + i * spacing && px < left + i * spacing + width && py > top && py < top + 28) return i;
        return -1;
    };
    // Both live in the game state between calls: the finger that is followed and the dot it went
    // down on, -1 for none.
    int &slot = game.page_window_touch_id, &pressed = game.page_window_touch_idx;
    for (int s = 0; s < 3; ++s) {
        if (game.touch_pos_x[s] == -1 || (slot != -1 && slot != s)) continue;
        const int hit = slot == -1 ? dot_at(game.first_touch_pos_x[s], game.first_touch_pos_y[s])
                                   : dot_at(game.touch_pos_x[s], game.touch_pos_y[s]);
        if (hit == -1) continue;
        // Sliding onto another dot voids the press, and the finger is still followed so that its
        // release gives nothing.
        pressed = slot == -1 || hit == pressed ? hit : -1;
        slot = s;
        return 0;
    }
    const bool released =
        slot != -1 && pressed != -1 && dot_at(game.last_touch_pos_x[slot], game.last_touch_pos_y[slot]) == pressed;
    // Dots are answered from 1, since 0 means that nothing was chosen.
    const int answer = released ? pressed + 1 : 0;
    slot = pressed = -1;
    return answer;
}

void menu_allow_draw(gameSystem& game, int left_x, int right_x, int y)
{
    const int bob = static_cast<int>(BezieCursorMoveGet(game, 8));
    const auto arrow = [&](int ptn, int key, int x, int key_x) {
        const int scale = get_tap_icon_scale(game, ptn, 100, key);
        draw_ptn_sub2(game, ptn, x + game.zoom_ofs[0], y + game.zoom_ofs[1], scale, scale, 0, 70, 100);
        // The touch area uses the resting position, so it doesn't bob with the arrow.
        sys_key_req(game, key, key_x - 20, y - 15, 68, 80, 2);
    };
    arrow(arrow_left, KEY_DIR_SC_UP, left_x - bob, left_x);
    arrow(arrow_right, KEY_DIR_SC_DN, right_x + bob, right_x);
}

void page_slot_draw(gameSystem& game, int x, int y, int per_page)
{
    constexpr int usual_spacing = 30, room = 810; // in the window
    const int pages = (game.have_item_list_max + per_page - 1) / per_page;
    // Rounded down to an even number because dots_left halves it: 38 pages get 810 / 38 = 21, so
    // 20.
    const int spacing = std::min(usual_spacing, room / std::max(pages, 1) / 2 * 2); // a full bag has 38
    const bool jumps = game.menu_flick_jump_idx != -1;
    const int page = (jumps ? game.menu_flick_jump_idx : game.itemIdxSta) / per_page;
    // During a jump the target's dot is lit at once, as the offset could only lead to a
    // neighbouring dot.
    page_window_draw(game, x, y, 16, spacing, pages, page, jumps ? 0 : game.menu_pos_add_x, page_width);
}

void draw_item_bar_analog(gameSystem& game, int x, int y, int height, int content, int shown, int position)
{
    enum Piece { top = 730, track, bottom, gloss, fill, cap };
    draw_ptn_sub(game, top, x, y, 100, 100, 0);
    draw_ptn_sub(game, track, x, y + 8, 100, (height - 20) * 10, 0);
    draw_ptn_sub(game, bottom, x, y + height - 12, 100, 100, 0);
    draw_ptn_sub(game, gloss, x, y, 100, 100, 0);
    if (content <= shown) {
        draw_ptn_sub(game, fill, x, y + 8, 100, (height - 20) * 75 / 6, 0);
        draw_ptn_sub(game, cap, x, y + height - 12, 100, 100, 0);
        return;
    }
    // Maps 0 to content - shown onto 0 to height - 8: with height 208, 50 entries, 10 shown and
    // position 20, it gives 100. The return above keeps the divisor over 0.
    const int at = static_cast<int>(long{position} * (height - 8) / (content - shown));
    if (at > 10) draw_ptn_sub(game, fill, x, y + 8, 100, (at - 10) * 40 / 3, 0);
    draw_ptn_sub(game, thumb, x - 28, y + at - 34, 100, 100, 0);
    sys_key_req(game, 52, x - 30, y - 34, 60, height + 60, 2);
}

void analog_item_start_idx_move(gameSystem& game, int gauge, int start, int length, int sideways, int entries,
                                int shown, int columns, int& first)
{
    const int along = sideways ? game.shared_data.analog_gage_x_w[gauge] - game.screen_ofx
                               : game.shared_data.analog_gage_y_w[gauge] - game.screen_ofy;
    // One row more than needed can come out, so the end is reached a little before the bar's own
    // end. With 50 entries, 10 shown, 1 column and length 200, there are 41 rows: 100 gives 20,
    // and 200 gives 41, which the last line brings back to 40.
    const int at = std::clamp(along - start, 0, length), rows = std::max(0, columns + entries - shown) / columns;
    first = length > 0 ? columns * static_cast<int>(long{at} * rows / length) : 0;
    if (entries < shown + first) first = std::max(0, (entries + columns - 1) / columns * columns - shown);
}
