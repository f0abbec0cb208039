// Cursors over a row, a column, a grid, and over the visible part of a list.
#include "input/input.h"
#include "menu/menu.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Turns the key state in `game` into moves of a selection. `sel_ctrl` steps `selNum` over the
// shape held in `selMax`, `selVec` and `selXlen`, which `set_cursor` fills. For lists,
// `item_csr_ctrl` picks an edge mode and passes the cursor and the first visible entry to
// `item_csr_move_sub`, which moves a `ListCursor` copy and writes both back. `tab_ctrl`,
// `tapped_key` and `get_ok_key` read the same keys but leave those cursors alone.
bool keys_rest(const gameSystem& game) { return !(game.joyCnt & (DEF_KEY_MOVE | _KEY_DIR_SELECT)); }

int wrapped(int at, int count) { return at < 0 ? count - 1 : at >= count ? 0 : at; }

// A grid whose rows and columns each close on themselves; the last row may be short.
int step_in_ring(int at, int count, int columns, long keys)
{
    // `last` is capped for a short last row: with 10 entries in 4 columns the row from 8 ends at
    // 9, so right from 9 gives 8.
    const int row = at / columns * columns, last = std::min(row + columns, count) - 1;
    if (keys & _KEY_DIR_LEFT) return at == row ? last : at - 1;
    if (keys & _KEY_DIR_RIGHT) return at == last ? row : at + 1;
    if (keys & _KEY_DIR_DOWN) return at + columns < count ? at + columns : at % columns;
    if (!(keys & _KEY_DIR_UP)) return at;
    if (at >= columns) return at - columns;
    // The same column in the last row: of 10 entries in 4 columns, up from 1 gives 1 + 8 = 9. From
    // 3 it would be 11, which the short row lacks, so the cursor takes 7, one row higher.
    const int below = at + (count - 1) / columns * columns;
    return below < count ? below : below - columns;
}

int step_in_line(int at, int count, int columns, long keys)
{
    if (keys & _KEY_DIR_LEFT) return wrapped(at - 1, count);
    if (keys & _KEY_DIR_RIGHT) return wrapped(at + 1, count);
    // Past the bottom the column is dropped, and past the top as well: of 10 entries in 4 columns,
    // down from 7 gives 0 and up from 2 gives 9.
    if (keys & _KEY_DIR_DOWN) return at + columns < count ? at + columns : 0;
    if (keys & _KEY_DIR_UP) return at >= columns ? at - columns : count - 1;
    return at;
}

// A list of which some rows show. `mode`: 0 walks it as one line, 1 keeps the column at its ends, 2 and 3 keep to the
// page; 2 stops at the page's edge, 3 goes round there.
struct ListCursor {
    // Both are entry indices. `first` has to come in as a multiple of `columns`; the moves shift
    // it by whole rows or pages, and the column arithmetic relies on that.
    int cursor, first;
    int rows, entries, columns, edge;

    int page() const { return rows * columns; }
    int padded() const { return (entries + columns - 1) / columns * columns; }
    // With 10 entries in 4 columns and 2 rows showing, the padded length is 12 and the last page
    // starts at 12 - 8 = 4. The maximum keeps a short list at 0.
    int last_first() const { return std::max(padded() - page(), 0); }
    bool fits() const { return page() >= entries; }

    void up();
    void down();
    void page_up();
    void page_down();
    void left();
    void right();
};

void ListCursor::up()
{
    const int to = cursor - columns;
    if (to >= first) {
        cursor = to;
    } else if (edge == edge_goes_round) {
        // The same column in the page's bottom row; the loop climbs while a part-filled page has
        // no entry there.
        cursor = to + page();
        while (cursor >= entries) cursor -= columns;
    } else if (edge == edge_stops) {
        return;
    } else if (first >= columns) {
        first -= columns;
        cursor = to;
    } else {
        first = last_first();
        // Going over the top keeps the column through the padded length: from 1 of 10 in 4
        // columns, -3 + 12 = 9. From 3 it is 11, so the next line steps back to 7.
        cursor = edge == edge_reads_on ? entries - 1 : to + padded();
        if (cursor >= entries) cursor -= columns;
    }
}

void ListCursor::down()
{
    const int to = cursor + columns;
    // The second test matters on a part-filled page, where the row below may show but hold no
    // entry in this column.
    const bool inside = to < first + page() && to < entries;
    if (inside) {
        cursor = to;
    } else if (edge == edge_goes_round) {
        cursor = first + cursor % columns;
    } else if (edge == edge_stops) {
        return;
    } else if (to < entries) {
        first += columns;
        cursor = to;
    } else {
        first = 0;
        cursor = edge == edge_reads_on ? 0 : cursor % columns;
    }
}

// A list of one column turns its pages with left and right.
void ListCursor::page_up()
{
    const int to = std::max(first - rows, 0);
    if (entries <= rows || to == first) return;
    cursor = first = to;
}

void ListCursor::page_down()
{
    // The last page is pulled back to stay full: 10 entries with 4 rows start at 0, 4, then 6.
    // There `to` equals `first`, so another press changes nothing.
    const int to = first + 2 * rows > entries ? entries - rows : first + rows;
    if (entries <= rows || to == first) return;
    cursor = first = to;
}

void ListCursor::left()
{
    const int row = cursor / columns * columns;
    if (cursor > row) {
        --cursor;
    } else if (edge == edge_reads_on) {
        if (cursor == 0) {
            first = last_first();
            cursor = entries - 1;
        } else if (--cursor < first) {
            first -= columns;
        }
    } else if (edge == edge_wraps || fits()) {
        cursor = std::min(row + columns, entries) - 1;
    } else { // the last column of the same row, one page back
        // Before the first page comes the last one: 20 entries in pages of 8 give 19 / 8 * 8 = 16.
        // `row % page()` is the row's offset within the page, and the result is capped at the last
        // entry.
        first = first >= page() ? first - page() : (entries - 1) / page() * page();
        cursor = std::min(first + (row % page()) + columns - 1, entries - 1);
    }
}

void ListCursor::right()
{
    const int row = cursor / columns * columns;
    const bool row_goes_on = cursor + 1 < row + columns && cursor + 1 < entries;
    if (row_goes_on) {
        ++cursor;
    } else if (edge == edge_reads_on) {
        if (++cursor >= entries)
            cursor = first = 0;
        else if (cursor >= first + page())
            first += columns;
    } else if (edge == edge_wraps || fits()) {
        cursor = row;
    } else { // the first column of the same row, one page on
        // Taken before `first` changes. If the next page has no such row, the cursor drops to the
        // start of the last row: with 18 entries, 4 columns and 2 rows, right from 15 gives 16,
        // not 20.
        const int in_page = row - first;
        first = first + page() < entries ? first + page() : 0;
        cursor = std::min(first + in_page, (entries - 1) / columns * columns);
    }
}

enum Directions { up_and_down, sideways, both }; // game.selVec

}

void set_cursor(gameSystem& game, int at, int entries, int columns)
{
    game.selNum = at;
    game.selMax = entries;
    game.selVec = columns == 1 ? up_and_down : columns == entries ? sideways : both;
    game.selXlen = columns;
    // A caller that wants `step_in_line` has to clear this afterwards.
    game.selLoopMode = 1;
}

int sel_ctrl(gameSystem& game)
{
    // `selXlen` may be 0, and the grid steps divide by it.
    const int count = game.selMax, columns = std::max(game.selXlen, 1), before = game.selNum;
    if (count == 0) return before;
    const long keys = game.joyCnt;
    int at = before;
    if (game.selVec == both) {
        at = game.selLoopMode ? step_in_ring(at, count, columns, keys) : step_in_line(at, count, columns, keys);
    } else {
        // A single row or column closes on itself whatever `selLoopMode` says.
        const long back = game.selVec == up_and_down ? _KEY_DIR_UP : _KEY_DIR_LEFT,
                   on = game.selVec == up_and_down ? _KEY_DIR_DOWN : _KEY_DIR_RIGHT;
        if (keys & back)
            at = wrapped(at - 1, count);
        else if (keys & on)
            at = wrapped(at + 1, count);
    }
    if (at != before) snd_req_sub(game, cursor_sound, 1);
    return game.selNum = at;
}

void item_csr_move_sub(gameSystem& game, int& cursor, int& first, int rows, int entries, int columns, bool with_sound)
{
    if (entries <= 0) return;
    // The moves work on a copy, so the old cursor is still there to decide whether a sound is due.
    ListCursor list{cursor, first, rows, entries, std::max(columns, 1), game.item_csr_mode};
    // One column reads left and right from `joyTrg`, because there they turn whole pages; a grid
    // reads them from `joyCnt` like up and down.
    const long sideways = columns > 1 ? game.joyCnt : game.joyTrg;
    if (game.joyCnt & _KEY_DIR_UP)
        list.up();
    else if (game.joyCnt & _KEY_DIR_DOWN)
        list.down();
    else if (sideways & _KEY_DIR_LEFT)
        columns > 1 ? list.left() : list.page_up();
    else if (sideways & _KEY_DIR_RIGHT)
        columns > 1 ? list.right() : list.page_down();
    if (list.cursor != cursor && with_sound) snd_req_sub(game, cursor_sound, 1);
    cursor = list.cursor;
    first = list.first;
}

void item_csr_ctrl(gameSystem& game, int disp_max, int list_max, int columns, int snd)
{
    // This overwrites the mode on every call, so a list that keeps to its page has to call
    // `item_csr_move_sub` itself.
    game.item_csr_mode = columns > 1 ? edge_wraps : edge_reads_on;
    item_csr_move_sub(game, game.itemIdx, game.itemIdxSta, disp_max, list_max, columns, snd != 0);
}

// Left and right change `tab` and still return 0; -1 and 1 tell the caller that up or down wants
// to leave the tabs.
int tab_ctrl(gameSystem& game, int tabs, int& tab)
{
    if (game.joyTrg & _KEY_DIR_LEFT)
        tab = wrapped(tab - 1, tabs);
    else if (game.joyTrg & _KEY_DIR_RIGHT)
        tab = wrapped(tab + 1, tabs);
    else if (game.joyTrg & _KEY_DIR_UP)
        return -1;
    else if (game.joyTrg & _KEY_DIR_DOWN)
        return 1;
    return 0;
}

int tapped_key(const gameSystem& game) { return keys_rest(game) ? get_sc_key_idx(game.joyOldOffTrg) : -1; }

bool get_ok_key(const gameSystem& game, long keys)
{
    // The wanted `keys` count only while the move and select keys rest; select and the first soft
    // key confirm regardless.
    return (keys_rest(game) && game.joyOldOffTrg & keys) || game.joyTrg & _KEY_DIR_SELECT ||
           game.joyOldOffTrg & _KEY_DIR_SOFT1;
}
