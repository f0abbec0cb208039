#include "menu/item_list.h"

#include "battle/rules/skills.h"
#include "core/table.h"
#include "core/text.h"
#include "data/items.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int first_ring_slot = 3;

struct Thing {
    int item;
    int place = -1; // in the list of pieces
    bool taken_off = false;
};

bool is_weapon(int item) { return item_category(item) == 1; }
bool is_piece(int item) { return item >= 75 && item < 210; }
bool is_ring(int item) { return item >= 210 && item < 438; }

Thing thing_to_wear(const gameSystem& game, int entry)
{
    constexpr int worn_places[] = {180, 210, 215};
    const int slot = game.selEqu;
    if (entry == take_off)
        return {game.nowSoubiIdx, slot < first_ring_slot ? worn_places[slot] + shown_member(game) : -1, true};
    if (slot >= first_ring_slot) return {entry};
    return {slot == 0 ? GetWeaponItemID(game, entry) : GetArmorItemID(game, entry), entry};
}

Thing thing_at(gameSystem& game, CellKind kind, int i)
{
    const int entry = game.have_item_list[i];
    if (kind == CellKind::to_wear) return thing_to_wear(game, entry);
    if (kind == CellKind::favourite)
        return {menu_work(game).favourites_tab == 0 ? GetWeaponItemID(game, entry) : GetArmorItemID(game, entry),
                entry};
    return {entry, kind == CellKind::thing ? -1 : game.shop_item_list[i]};
}

bool is_useless_now(gameSystem& game, int item)
{
    if (game.battle_flg) return !IsBtlItemUseOK(game, item);
    const Item& data = item_data(item);
    if (item_category(item) != 0) return false;
    constexpr int gauge_known = 135;
    return !(data.kind & item_kind::menu_use) ||
           (data.effect == item_use::fill_divine &&
            (game.scr_hensu[word.story] < gauge_known || game.scr_hensu[word.divine_gauge] == 100)) ||
           (data.effect == item_use::sure_drops && drop_item_use_time_chk(game));
}

std::u16string_view taking_off(int slot)
{
    constexpr std::u16string_view texts[] = {u"装備中の武器を外す", u"装備中の防具(胴)を外す",
                                             u"装備中の防具(頭)を外す", u"装備中の装飾品を外す",
                                             u"装備中の装飾品を外す"};
    return row(texts, slot);
}

void draw_piece(gameSystem& game, const Thing& thing, int x, int y, int shade)
{
    const bool weapon = is_weapon(thing.item);
    window_draw(game, x + 82, y + 13, 274, 28, window_inset, 1, shade, 100);
    if (thing.taken_off)
        drawString_sub(game, taking_off(game.selEqu), x + 94, y + 17, 4);
    else
        (weapon ? wep_name_draw : amr_name_draw)(game, thing.place, x + 94, y + 17, 1, 4);
    const int base = weapon ? GetItemATK(thing.item) : GetItemDEF(thing.item);
    const int more = weapon ? get_have_wep_atk(game, thing.place, 2) : get_have_amr_def(game, thing.place, 2);
    item_atk_draw(game, base, more, x + 82, y + 49, shade, !weapon);
    game.font_size = 19;
}

// Pieces may be marked to be thrown away, but not favourites.
void draw_mark(gameSystem& game, CellKind kind, const Thing& thing, int i, int x, int y)
{
    constexpr int favourite = 699, no_favourite = 698, marked = 922, unmarked = 923;
    const bool weapon = is_weapon(thing.item);
    const int record = weapon ? GetWeaponParamIdx(game, thing.place) : GetArmorParamIdx(game, thing.place);
    if ((weapon ? get_wep_param : get_amr_param)(game, record, piece_field::favourite))
        draw_ptn_sub(game, favourite, x + 334, y + 48, 100, 100, 0);
    else if (kind == CellKind::favourite)
        draw_ptn_sub(game, no_favourite, x + 330, y + 45, 100, 100, 0);
    else
        draw_ptn_sub(game, game.shop_price_list[i] ? marked : unmarked, x + 335, y + 50, 100, 100, 0);
}

void draw_thing(gameSystem& game, CellKind kind, int i, int x, int y, int shade)
{
    const Thing thing = thing_at(game, kind, i);
    const bool piece = is_piece(thing.item);
    const int count = piece || thing.taken_off ? -1 : item_get(game, thing.item, 0);
    const int colour = game.shared_data.now_col;
    constexpr int worn_mark = 671, first_worn_weapon = 180, first_worn_armour = 210;
    item_icon_draw(game, get_item_icon(thing.item), x + 14, y + 13, shade, count);
    if (kind == CellKind::favourite && thing.place >= (is_weapon(thing.item) ? first_worn_weapon : first_worn_armour))
        draw_ptn_sub(game, worn_mark, x + 50, y + 48, 100, 100, 0);
    __setColor(game, colour);
    if (piece) {
        draw_piece(game, thing, x, y, shade);
        if (kind != CellKind::to_wear) draw_mark(game, kind, thing, i, x, y);
    } else if (is_ring(thing.item) && !thing.taken_off) {
        item_name_draw(game, GetItemName(thing.item), x + 82, y + 13, 274, shade);
        ring_rank_draw(game, thing.item, x + 82, y + 49, shade);
    } else {
        item_name_draw(game, thing.taken_off ? taking_off(game.selEqu) : GetItemName(thing.item), x + 82, y + 28, 274,
                       shade);
    }
}

}

int shown_member(const gameSystem& game) { return game.scr_hensu[word.formation[game.show_chr]]; }

void draw_piece_card(gameSystem& game, bool weapon, int place, int x, int y)
{
    const Thing piece{weapon ? GetWeaponItemID(game, place) : GetArmorItemID(game, place), place};
    window_draw(game, x + 3, y + 3, cell_width, cell_height, window_cell, 1, 0, 50);
    window_draw(game, x, y, cell_width, cell_height, window_cell, 1, 100, 100);
    item_icon_draw(game, get_item_icon(piece.item), x + 14, y + 13, 100, -1);
    __setColor(game, white);
    draw_piece(game, piece, x, y, 100);
}

void item_list_draw2(gameSystem& game, CellKind kind, CellCursor cursor, bool with_keys)
{
    game.huti_col = game.shadow_col = 0;
    game.huti_alpha = game.shadow_alpha = 255;
    game.font_size = 19;
    const auto shade = [kind](gameSystem& game, int i) {
        const bool dim = kind == CellKind::to_wear ? worn_already(game, game.have_item_list[i])
                                                   : is_useless_now(game, thing_at(game, kind, i).item);
        return dim ? 50 : 100;
    };
    const auto contents = [kind](gameSystem& game, int i, int x, int y, int shade) {
        draw_thing(game, kind, i, x, y, shade);
    };
    draw_cells(game, {shade, contents}, with_keys && !game.dialogFlg, cursor);
}

void draw_list_window(gameSystem& game)
{
    window_draw(game, 48, 11, 870, 520, window_panel, 1, 0, 50);
    window_draw(game, 45, 8, 870, 520, window_panel, 1, 100, 100);
    window_draw(game, 95, 20, 770, 50, window_band, 1, 100, 100);
    for (const int y : {74, 473}) draw_win_line(game, 67, y, 820, 100);
    drag_area_set_sub(game, 0, {0, 0, 960, 640});
    game.huti_col = game.shadow_col = 0;
    game.huti_alpha = game.shadow_alpha = 255;
}

void draw_list_tab(gameSystem& game, std::u16string_view label, int x, bool open, bool cursor, int key, int width)
{
    window_draw(game, x - width / 2, 480, width, 36,
                open ? cursor ? window_lit_button : window_open_button : window_button, 1, 100, 100);
    __setColor(game, open && cursor ? yellow : white);
    game.font_size = 19;
    drawString_sub(game, label, x, 488, 5);
    if (key != 0) sys_key_req(game, key, x - width / 2, 472, width, 52, 2);
}

void draw_list_text(gameSystem& game, std::span<const std::u16string> lines)
{
    if (game.menu_pos_add_x != 0) return;
    __setColor(game, white);
    game.font_size = 17;
    int y = lines.size() > 1 && !lines[1].empty() ? 24 : 35;
    for (const std::u16string& line : lines) {
        drawString_sub(game, line, 480, y, 5);
        y += 22;
    }
}

void draw_piece_count(gameSystem& game, bool weapons)
{
    const int held = weapons ? get_have_wep_num(game) : get_have_amr_num(game);
    const int most = weapons ? get_now_wep_have_max(game) : get_now_amr_have_max(game);
    window_draw(game, 816, 484, 74, 24, window_inset, 1, 100, 100);
    __setColor(game, white);
    game.font_size = 14;
    drawString_sub(game, number_text(held) + u" / " + number_text(most), 853, 489, 5);
    game.font_size = 19;
}

void draw_list_pages(gameSystem& game, bool with_arrows)
{
    page_slot_draw(game, 480, 453, cells_on_page);
    if (with_arrows && game.menu_pos_spd_x == 0 && game.have_item_list_max > cells_on_page)
        menu_allow_draw(game, 53, 882, 268 - get_ptn_height(game, 749) / 2);
}

void start_list(gameSystem& game)
{
    game.itemIdx = game.itemIdxSta = game.itemIdxStaKeep = 0;
    game.menu_pos_add_x = game.menu_pos_spd_x = game.menu_pos_count = 0;
    game.menu_flick_jump_idx = game.menu_flick_jump_csr = -1;
    game.page_window_touch_id = game.page_window_touch_idx = -1;
}

int tapped_cell(const gameSystem& game)
{
    const bool keys_rest = !(game.joyCnt & (DEF_KEY_MOVE | _KEY_DIR_SELECT));
    const int key = keys_rest && game.menu_pos_spd_x == 0 ? get_sc_key_idx(game.joyOldOffTrg) : -1;
    const int entry = game.itemIdxSta + key;
    return key >= 0 && key < cells_on_page && entry < game.have_item_list_max ? entry : -1;
}

bool chosen_in_list(gameSystem& game)
{
    if (game.have_item_list_max == 0) return false;
    if (game.joyTrg & _KEY_DIR_SELECT) return true;
    const int entry = tapped_cell(game);
    if (entry < 0 || entry == game.itemIdx) return entry >= 0;
    game.itemIdx = entry;
    snd_req_sub(game, cursor_sound, 1);
    return false;
}

bool step_list_cursor(gameSystem& game)
{
    const int before = game.itemIdx;
    item_csr_ctrl3(game, cell_rows, game.have_item_list_max, cell_columns, game.itemIdx, game.itemIdxSta);
    return game.itemIdx != before || game.menu_pos_spd_x != 0 || !(game.joyCnt & (_KEY_DIR_UP | _KEY_DIR_DOWN));
}

void step_list_round(gameSystem& game)
{
    constexpr int ends_at_page = 2, goes_round_page = 3;
    game.item_csr_mode = goes_round_page;
    step_list_cursor(game);
    game.item_csr_mode = ends_at_page;
}

bool cursor_on_tabs(gameSystem& game) { return menu_work(game).cursor_on_tabs; }

TabbedStep step_tabbed_list(gameSystem& game, int tab, int tabs)
{
    bool& on_tabs = menu_work(game).cursor_on_tabs;
    if (tapped_cell(game) >= 0) on_tabs = false;
    if (!on_tabs) {
        if (chosen_in_list(game)) return {true, tab};
        if (step_list_cursor(game) || tabs == 0) return {false, tab};
        on_tabs = true;
        snd_req_sub(game, cursor_sound, 1);
        return {false, tab};
    }
    if (game.joyTrg & _KEY_DIR_LEFT) return {false, (tab + tabs - 1) % tabs};
    if (game.joyTrg & _KEY_DIR_RIGHT) return {false, (tab + 1) % tabs};
    if (!(game.joyTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN)) || game.have_item_list_max == 0) return {false, tab};
    const int last = std::min(game.itemIdxSta + cells_on_page, game.have_item_list_max) - 1;
    game.itemIdx = game.joyTrg & _KEY_DIR_UP ? last / cell_columns * cell_columns : game.itemIdxSta;
    on_tabs = false;
    snd_req_sub(game, cursor_sound, 1);
    return {false, tab};
}

bool worn_already(gameSystem& game, int entry)
{
    constexpr int two_at_once = 1;
    if (game.selEqu != first_ring_slot || entry == take_off || entry == game.nowSoubiIdx) return false;
    const int nth = hen_tairetu_idx_get(game, shown_member(game), 0);
    return item_data(entry).effect != two_at_once && chr_soubi_chk(game, nth, entry) > 0;
}
