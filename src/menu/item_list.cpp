/*
 * Draws lists of things as pages of cells and moves the cursor through them, for the pages that
 * show such lists. An entry of have_item_list is an item, a place in a store of pieces or
 * take_off; the kind of cell decides how it is read, and thing_at turns it into one form for
 * drawing. itemIdx is the entry under the cursor, itemIdxSta the first on the page. A page calls
 * start_list before it fills a list and step_tabbed_list at each step, then acts on the result
 * itself: a choice, or another tab to open.
 */
#include "menu/item_list.h"

#include "battle/rules/skills.h"
#include "core/table.h"
#include "core/text.h"
#include "data/items.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/item_use.h"
#include "menu/menu.h"
#include "menu/work.h"
#include "party/pieces.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int first_ring_slot = 3;

// An entry once it is read. A thing that is no piece keeps place -1.
struct Thing {
    int item;
    int place = -1; // in the list of pieces
    bool taken_off = false;
};

// Tab 0 shows weapons; the other tabs share the armour.
const PieceStore& store_here(gameSystem& game) { return menu_work(game).favourites_tab == 0 ? weapons : armour; }
bool is_ring(int item) { return item >= first_ring && item < first_key_item; }

// For a ring slot the entry is the item itself, for the others a place in the store of that slot.
// take_off stands for what is worn now, so the cell can show the very piece that would come off.
Thing thing_to_wear(const gameSystem& game, int entry)
{
    const int slot = game.selEqu;
    if (entry == take_off)
        return {game.nowSoubiIdx, slot < first_ring_slot ? worn_index(slot, shown_member(game)) : -1, true};
    if (slot >= first_ring_slot) return {entry};
    return {piece_at(game, store_of_slot(slot), entry).item, entry};
}

Thing thing_at(gameSystem& game, CellKind kind, int i)
{
    const int entry = game.have_item_list[i];
    if (kind == CellKind::to_wear) return thing_to_wear(game, entry);
    if (kind == CellKind::favourite) return {piece_at(game, store_here(game), entry).item, entry};
    // In the other lists the entry is the item, and shop_item_list runs beside have_item_list: the
    // same i gives the place of the piece.
    return {entry, kind == CellKind::thing ? -1 : game.shop_item_list[i]};
}

// In battle the rules of battle decide. In the menu just category 0 can be dimmed: when the item
// has no use there, or when why_not_used gives a reason; an empty reason means that it can be
// used.
bool is_useless_now(gameSystem& game, int item)
{
    if (game.battle_flg) return !IsBtlItemUseOK(game, item);
    const Item& data = item_data(item);
    if (item_category(item) != 0) return false;
    return !(data.kind & item_kind::menu_use) || !why_not_used(game, data).empty();
}

std::u16string_view taking_off(int slot)
{
    constexpr std::u16string_view texts[] = {u"装備中の武器を外す", u"装備中の防具(胴)を外す",
                                             u"装備中の防具(頭)を外す", u"装備中の装飾品を外す",
                                             u"装備中の装飾品を外す"};
    // The last two slots are both rings, hence the same text twice.
    return row(texts, slot);
}

// Pieces may be marked to be thrown away, but not favourites.
void draw_mark(gameSystem& game, CellKind kind, const Thing& thing, int i, int x, int y)
{
    constexpr int favourite = 699, no_favourite = 698, marked = 922, unmarked = 923;
    // Needs a thing that is a piece, as the store is used without a test; draw_thing calls this
    // under that condition.
    const bool chosen = is_favourite(game, *store_of(thing.item), thing.place);
    // Just the cell under the cursor shakes. From 4 down to 1 the empty mark jumps between one
    // pixel left and one right, and at 0 the favourite picture takes its place.
    const int shakes = kind == CellKind::favourite && i == game.itemIdx ? menu_work(game).mark_shakes : 0;
    if (chosen && shakes > 0)
        draw_ptn_sub(game, no_favourite, x + 330 + (shakes % 2 ? 1 : -1), y + 45, 100, 100, 0);
    else if (chosen)
        draw_ptn_sub(game, favourite, x + 334, y + 48, 100, 100, 0);
    else if (kind == CellKind::favourite)
        draw_ptn_sub(game, no_favourite, x + 330, y + 45, 100, 100, 0);
    else
        draw_ptn_sub(game, game.shop_price_list[i] ? marked : unmarked, x + 335, y + 50, 100, 100, 0);
}

void draw_thing(gameSystem& game, CellKind kind, int i, const Cell& cell)
{
    constexpr int worn_mark = 671;
    const auto [x, y, shade, colour] = cell;
    const Thing thing = thing_at(game, kind, i);
    const PieceStore* const store = store_of(thing.item);
    // A piece is one of its kind and taking off is no stock, so both pass -1 in place of a number
    // held.
    const int count = store || thing.taken_off ? -1 : item_get(game, thing.item, 0);
    item_icon_draw(game, get_item_icon(thing.item), x + 14, y + 13, shade, count);
    // Places from first_worn on are those of worn pieces.
    if (store && kind == CellKind::favourite && thing.place >= store->first_worn)
        draw_ptn_sub(game, worn_mark, x + 50, y + 48, 100, 100, 0);
    __setColor(game, colour);
    const std::u16string_view name = thing.taken_off ? taking_off(game.selEqu) : GetItemName(thing.item);
    if (store) {
        // An empty text makes draw_piece write the name of the piece; when it is to be taken off,
        // the text for that stands there instead.
        draw_piece(game, *store, thing.place, x, y, shade, thing.taken_off ? name : u"");
        if (kind != CellKind::to_wear) draw_mark(game, kind, thing, i, x, y);
    } else if (is_ring(thing.item) && !thing.taken_off) {
        item_name_draw(game, name, x + 82, y + 13, 274, shade);
        ring_rank_draw(game, thing.item, x + 82, y + 49, shade);
    } else {
        item_name_draw(game, name, x + 82, y + 28, 274, shade);
    }
}

}

void draw_piece_strength(gameSystem& game, const PieceStore& store, int place, int x, int y, int shade)
{
    const auto [item, record] = piece_at(game, store, place);
    // Two numbers: the strength of the item itself and what the record of this piece adds to it.
    // Armour is shown as DEF.
    item_atk_draw(game, piece_strength(item), strength_of_record(game, store, record), x, y, shade, &store == &armour);
}

void draw_piece(gameSystem& game, const PieceStore& store, int place, int x, int y, int shade,
                std::u16string_view instead_of_name)
{
    window_draw(game, x + 82, y + 13, 274, 28, window_inset, 1, shade, 100);
    if (instead_of_name.empty())
        (&store == &weapons ? wep_name_draw : amr_name_draw)(game, place, x + 94, y + 17, 1, 4);
    else
        drawString_sub(game, instead_of_name, x + 94, y + 17, text_outlined);
    draw_piece_strength(game, store, place, x + 82, y + 49, shade);
    // item_atk_draw leaves the size at 16, and the name in the next cell is drawn without setting
    // it, so it goes back to 19 here.
    game.font_size = 19;
}

// show_chr is a place in the formation; the word found there is the character.
int shown_member(const gameSystem& game) { return game.scr_hensu[word.formation[game.show_chr]]; }

void draw_piece_card(gameSystem& game, const PieceStore& store, int place, int x, int y)
{
    draw_raised_window(game, {x, y, cell_width, cell_height}, window_cell);
    item_icon_draw(game, get_item_icon(piece_at(game, store, place).item), x + 14, y + 13, 100, -1);
    __setColor(game, white);
    draw_piece(game, store, place, x, y, 100);
}

void item_list_draw2(gameSystem& game, CellKind kind, CellCursor cursor, bool with_keys)
{
    set_black_outlines(game);
    game.font_size = 19;
    const auto shade = [kind](gameSystem& game, int i) {
        // What dims a cell depends on the list: for wearing, that the thing is worn already;
        // elsewhere, that it cannot be used now.
        const bool dim = kind == CellKind::to_wear ? worn_already(game, game.have_item_list[i])
                                                   : is_useless_now(game, thing_at(game, kind, i).item);
        return dim ? 50 : 100;
    };
    const auto contents = [kind](gameSystem& game, int i, const Cell& cell) { draw_thing(game, kind, i, cell); };
    draw_cells(game, {shade, contents}, with_keys && !game.dialogFlg, cursor);
}

void draw_list_window(gameSystem& game)
{
    draw_raised_window(game, {45, 8, 870, 520}, window_panel);
    window_draw(game, {95, 20, 770, 50}, window_band);
    for (const int y : {74, 473}) draw_win_line(game, 67, y, 820, 100);
    drag_area_set_sub(game, 0, {0, 0, 960, 640});
    set_black_outlines(game);
}

void draw_list_tab(gameSystem& game, std::u16string_view label, int x, bool open, bool cursor, int key, int width)
{
    // The cursor is shown on the open tab alone, so a caller may pass the same flag to each tab.
    window_draw(game, {x - width / 2, 480, width, 36},
                open ? cursor ? window_lit_button : window_open_button : window_button);
    __setColor(game, open && cursor ? yellow : white);
    game.font_size = 19;
    drawString_sub(game, label, x, 488, text_centred | text_outlined);
    // The area for taps is larger than the tab, 8 pixels above and 8 below, to be easier to hit.
    // Key 0 asks for none.
    if (key != 0) sys_key_req(game, key, x - width / 2, 472, width, 52, 2);
}

void draw_list_text(gameSystem& game, std::span<const std::u16string> lines)
{
    // No text while the page is shifted sideways.
    if (game.menu_pos_add_x != 0) return;
    __setColor(game, white);
    game.font_size = 17;
    // Two lines start at 24 and 46, a single one at 35, halfway between, so both sit in the middle
    // of the band.
    int y = lines.size() > 1 && !lines[1].empty() ? 24 : 35;
    for (const std::u16string& line : lines) {
        drawString_sub(game, line, 480, y, text_centred | text_outlined);
        y += 22;
    }
}

void draw_piece_count(gameSystem& game, const PieceStore& store)
{
    window_draw(game, {816, 484, 74, 24}, window_inset);
    __setColor(game, white);
    game.font_size = 14;
    drawString_sub(game, number_text(owned(game, store)) + u" / " + number_text(capacity(game, store)), 853, 489,
                   text_centred | text_outlined);
    game.font_size = 19;
}

void draw_list_pages(gameSystem& game, bool with_arrows)
{
    page_slot_draw(game, 480, 453, cells_on_page);
    // Arrows appear when there is more than one page, and not while a page slides.
    if (with_arrows && game.menu_pos_spd_x == 0 && game.have_item_list_max > cells_on_page)
        menu_allow_draw(game, 53, 882, 268 - get_ptn_height(game, 749) / 2);
}

// Where -1 is set, it stands for no index, since 0 is a real one. cursor_on_tabs is left alone, so
// a tab opened by keys keeps the cursor on the tabs.
void start_list(gameSystem& game)
{
    game.itemIdx = game.itemIdxSta = game.itemIdxStaKeep = 0;
    game.menu_pos_add_x = game.menu_pos_spd_x = game.menu_pos_count = 0;
    game.menu_flick_jump_idx = game.menu_flick_jump_csr = -1;
    game.page_window_touch_id = game.page_window_touch_idx = -1;
}

// Taps do not count while a page slides. A cell past the end of the list gives -1: with 10 entries
// and a page that starts at 8, key 1 is entry 9 and key 2 is nothing.
int tapped_cell(const gameSystem& game)
{
    const int key = game.menu_pos_spd_x == 0 ? tapped_key(game) : -1;
    const int entry = game.itemIdxSta + key;
    return key >= 0 && key < cells_on_page && entry < game.have_item_list_max ? entry : -1;
}

bool chosen_in_list(gameSystem& game)
{
    if (game.have_item_list_max == 0) return false;
    if (game.joyTrg & _KEY_DIR_SELECT) return true;
    const int entry = tapped_cell(game);
    // A tap on the entry under the cursor chooses it; on another it moves the cursor there, and a
    // second tap is needed. An entry of -1 ends here as false.
    if (entry < 0 || entry == game.itemIdx) return entry >= 0;
    game.itemIdx = entry;
    snd_req_sub(game, cursor_sound, 1);
    return false;
}

bool step_list_cursor(gameSystem& game)
{
    const int before = game.itemIdx;
    item_csr_ctrl3(game, cell_rows, game.have_item_list_max, cell_columns, game.itemIdx, game.itemIdxSta);
    // False means that up or down was pressed at rest and the cursor stayed: it has reached the
    // edge, and the caller can move it to the tabs.
    return game.itemIdx != before || game.menu_pos_spd_x != 0 || !(game.joyCnt & (_KEY_DIR_UP | _KEY_DIR_DOWN));
}

bool cursor_on_tabs(gameSystem& game) { return menu_work(game).cursor_on_tabs; }

// Upwards the cursor lands in the last row of the page, downwards on its first cell. In two
// columns with last = 7, 7 / 2 * 2 = 6 is the left cell of that row. The list must not be empty,
// or last would be -1.
void leave_tabs(gameSystem& game, bool upwards)
{
    const int last = std::min(game.itemIdxSta + cells_on_page, game.have_item_list_max) - 1;
    game.itemIdx = upwards ? last / cell_columns * cell_columns : game.itemIdxSta;
    menu_work(game).cursor_on_tabs = false;
    snd_req_sub(game, cursor_sound, 1);
}

namespace {

// By keys and taps in the list, or by keys on its tabs.
TabbedStep step_list_or_tabs(gameSystem& game, int tab, int tabs)
{
    bool& on_tabs = menu_work(game).cursor_on_tabs;
    // Comes first, so that a tap on a cell is handled as one in the list in this same step.
    if (tapped_cell(game) >= 0) on_tabs = false;
    if (!on_tabs) {
        if (chosen_in_list(game)) return {true, tab};
        // tabs is 0 for a list without tabs, where the cursor has nowhere to go and stays at the
        // edge.
        if (step_list_cursor(game) || tabs == 0) return {false, tab};
        on_tabs = true;
        snd_req_sub(game, cursor_sound, 1);
        return {false, tab};
    }
    // Adding tabs keeps the number from going below 0: left from tab 0 of 3 gives (0 + 3 - 1) % 3
    // = 2.
    if (game.joyTrg & _KEY_DIR_LEFT) return {false, (tab + tabs - 1) % tabs};
    if (game.joyTrg & _KEY_DIR_RIGHT) return {false, (tab + 1) % tabs};
    // With an empty list there is no cell to go to, so the cursor stays on the tabs.
    if (!(game.joyTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN)) || game.have_item_list_max == 0) return {false, tab};
    leave_tabs(game, game.joyTrg & _KEY_DIR_UP);
    return {false, tab};
}

}

TabbedStep step_tabbed_list(gameSystem& game, int tab, int tabs)
{
    const int tapped = get_sc_key_idx(game.joyOldOffTrg) - first_tab_key;
    TabbedStep step{false, tapped >= 0 && tapped < tabs ? tapped : tab};
    // A flick or a tap on another tab takes the whole step, so the same touch cannot choose an
    // entry as well.
    if (menu_flick_itemIdx_chk(game, cells_on_page) == PageFlick::none && step.tab == tab)
        step = step_list_or_tabs(game, tab, tabs);
    // Called at each step, whatever came before, so that a page once flicked goes on sliding.
    menu_flic_itemIdx_ctrl(game, cells_on_page);
    if (step.tab != tab) snd_req_sub(game, cursor_sound, 1);
    return step;
}

bool worn_already(gameSystem& game, int entry)
{
    constexpr int two_at_once = 1;
    // The entry to take off and the ring that the slot holds now do not count, so these cells stay
    // bright. Past this line the entry is an item, as lists for rings hold no places.
    if (game.selEqu != first_ring_slot || entry == take_off || entry == game.nowSoubiIdx) return false;
    const int nth = hen_tairetu_idx_get(game, shown_member(game), 0);
    // chr_soubi_chk is given the place in the formation, so the member is turned back into one
    // first. A ring with this effect is let through even when one is worn.
    return item_data(entry).effect != two_at_once && chr_soubi_chk(game, nth, entry) > 0;
}
