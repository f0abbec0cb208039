// The things won, by category, each with its description.
#include "battle/screens/results.h"
#include "battle/screens/shared.h"
#include "core/table.h"
#include "data/items.h"
#include "data/menu_texts.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "party/party.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Shows the won items in tabs, eight to a page, with a description of the chosen one.
// battle_result_item_init makes a tab for each category that yields entries; then the control step
// moves the cursor, switches tabs or slides pages, and the draw step paints the state it left.
// Both work on one list, rebuilt by set_battle_result_list at every change of tab. The meaning of
// that list depends on the category: weapons and armour are held piece by piece with their place
// among the owned ones, other items by number with a count. The keys registered while drawing are
// the ones that read_touch turns back into entries and tabs.
enum Category { things, weapons, armour, rings, keepsakes, categories };
// Kept in game.selPha. The init function sets that to 0, so chooses has to stay the first value.
enum Step { chooses, leaves };

constexpr int outlined = 4, centred = 1;
constexpr int on_page = 8, columns = 2, page_width = 960;
// Entries use keys 15 to 22 and tabs those from 23 on. A larger page would run into the tabs'
// keys.
constexpr int first_row_key = 15, first_tab_key = 23;

bool holds_pieces(int category) { return category == weapons || category == armour; }
// selTab counts the tabs that exist, not the categories. With no tabs at all this falls back to
// things.
int category_shown(gameSystem& game) { return row_or(battle_screens(game).tabs, game.selTab, int{things}); }
bool& cursor_on_tabs(gameSystem& game) { return battle_screens(game).cursor_on_tabs; }

bool belongs_to(int item, int category)
{
    // Indexed by Category, so both orders must agree. One shared bit is enough to belong.
    constexpr std::array<int, categories> kinds{item_kind::menu_use | item_kind::battle_use, item_kind::weapon,
                                                item_kind::body_armour | item_kind::head_armour, item_kind::ring,
                                                item_kind::keepsake};
    return item_data(item).kind & kinds[category];
}

// The two lists run in parallel: shop_item_list gets the item's number, have_item_list its place
// among the owned weapons or armour. A piece without a place gets no entry.
void add_piece(gameSystem& game, int item, int place)
{
    if (place < 0) return; // there was no room for it
    game.shop_item_list[game.have_item_list_max] = static_cast<short>(item);
    game.have_item_list[game.have_item_list_max++] = static_cast<short>(place);
}

// Here have_item_list holds the item's number itself, and equal items share one entry. Winning 5,
// 7 and 5 gives the entries 5 and 7 with counts 2 and 1.
void add_thing(gameSystem& game, int item)
{
    const auto first = game.have_item_list.begin(), end = first + game.have_item_list_max;
    const auto known = std::find(first, end, item);
    if (known != end) {
        ++game.shop_buy_num_list[known - first];
        return;
    }
    game.shop_buy_num_list[game.have_item_list_max] = 1;
    game.have_item_list[game.have_item_list_max++] = static_cast<short>(item);
}

void set_battle_result_list(gameSystem& game, int category)
{
    // The add functions append at have_item_list_max, so it must be zero first. Cursor and page
    // start go back to the top with it.
    game.have_item_list_max = game.itemIdx = game.itemIdxSta = 0;
    for (int i = 0; i < game.get_item_cnt; ++i) {
        const int item = game.getItem[i];
        if (item < 0 || !belongs_to(item, category)) continue;
        // The places are read with the same index i as the item, since the three tables of
        // winnings run in parallel.
        if (category == weapons)
            add_piece(game, item, game.getWepSetIdx[i]);
        else if (category == armour)
            add_piece(game, item, game.getAmrSetIdx[i]);
        else
            add_thing(game, item);
    }
}

void open_tab(gameSystem& game, int tab, int sound)
{
    // Choosing the open tab again makes no sound and keeps the cursor and page.
    if (tab == game.selTab) return;
    snd_req_sub(game, sound, 1);
    // Must be set before the list is built, because category_shown reads it.
    game.selTab = tab;
    set_battle_result_list(game, category_shown(game));
}

void step_tabs(gameSystem& game)
{
    const int tabs = static_cast<int>(battle_screens(game).tabs.size()), count = game.have_item_list_max;
    // Adding tabs before the remainder lets the step wrap to the left without going negative: from
    // tab 0 of 3 it is 2 % 3 = 2. The caller returns early when there are no tabs, which keeps the
    // divisor above zero.
    if (game.joyTrg & _KEY_DIR_LEFT) return open_tab(game, (game.selTab + tabs - 1) % tabs, cursor_sound);
    if (game.joyTrg & _KEY_DIR_RIGHT) return open_tab(game, (game.selTab + 1) % tabs, cursor_sound);
    if (!(game.joyTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN)) || count == 0) return;
    // The last filled entry on the page. With a page start of 8 and 13 entries it is 12.
    const int last = std::min(game.itemIdxSta + on_page, count) - 1;
    // Up enters the list from below, at the left end of the last filled row: a last entry of 11
    // gives 11 / 2 * 2 = 10. Down enters at the first entry of the page.
    game.itemIdx = game.joyTrg & _KEY_DIR_UP ? last / columns * columns : game.itemIdxSta;
    cursor_on_tabs(game) = false;
    snd_req_sub(game, cursor_sound, 1);
}

void step_list(gameSystem& game)
{
    const int before = game.itemIdx;
    item_csr_ctrl3(game, on_page / columns, game.have_item_list_max, columns, game.itemIdx, game.itemIdxSta);
    // The cursor goes up to the tabs when up or down is held but didn't move it. A sliding page is
    // excluded, as the cursor may stand still then for another reason.
    if (game.itemIdx != before || game.menu_pos_spd_x != 0 || !(game.joyCnt & (_KEY_DIR_UP | _KEY_DIR_DOWN))) return;
    cursor_on_tabs(game) = true;
    snd_req_sub(game, cursor_sound, 1);
}

void read_touch(gameSystem& game)
{
    // Turns the touched key into an entry of the visible page: key 18 on a page that starts at 8
    // is entry 11. The check against the list's end below ignores the empty cells.
    const int key = get_sc_key_idx(game.joyOldOffTrg) + KEY_DIR_0, entry = game.itemIdxSta + key - first_row_key;
    if (key >= first_row_key && key < first_row_key + on_page && entry < game.have_item_list_max) {
        if (entry != game.itemIdx) snd_req_sub(game, cursor_sound, 1);
        game.itemIdx = entry;
        cursor_on_tabs(game) = false;
    }
    if (key < first_tab_key || key >= first_tab_key + static_cast<int>(battle_screens(game).tabs.size())) return;
    open_tab(game, key - first_tab_key, confirm_sound);
    // A touched tab leaves the cursor in the list, unlike left and right, which keep it on the
    // tabs.
    cursor_on_tabs(game) = false;
}

void draw_piece(gameSystem& game, int i, int x, int y)
{
    // The item's number gives icon and basic value; the place gives the name and value of this
    // very piece.
    const int item = game.shop_item_list[i], place = game.have_item_list[i];
    const bool weapon = category_shown(game) == weapons;
    const RectInt value = layout_rect(game, "weaponButtonData.atk_win");
    item_icon_draw(game, get_item_icon(item), x + 14, y + 13, 100, -1);
    const RectInt name = layout_rect(game, "battleResultItemLayoutData.wep_icon_name_win");
    item_name_draw(game, weapon ? GetWeaponName(game, place) : GetArmorName(game, place), x + name.x, y + name.y,
                   name.width, 100);
    item_atk_draw(game, weapon ? GetItemATK(item) : GetItemDEF(item),
                  weapon ? get_have_wep_atk(game, place, 2) : get_have_amr_def(game, place, 2), x + value.x,
                  y + value.y, 100, !weapon);
}

void draw_thing(gameSystem& game, int i, int x, int y)
{
    const int item = game.have_item_list[i];
    const RectInt name = layout_rect(game, "battleResultItemLayoutData.icon_name_win");
    item_icon_draw(game, get_item_icon(item), x + 14, y + 13, 100, game.shop_buy_num_list[i]);
    item_name_draw(game, GetItemName(item), x + name.x, y + name.y, name.width, 100);
}

// Draws eight cells starting at entry first, moved sideways by offset. Keys and highlight are
// given only to the page at rest; with two pages on screen during a slide, the same keys would
// otherwise be registered twice.
void draw_page(gameSystem& game, int first, int offset, bool with_keys)
{
    const bool pieces = holds_pieces(category_shown(game));
    const RectInt main = layout_rect(game, "main"),
                  list = layout_rect(game, pieces ? "weaponButtonData.list" : "itemButtonData.list");
    const Pos2Int size = layout_point(game, pieces ? "weaponButtonData.size" : "itemButtonData.size");
    for (int place = 0; place < on_page; ++place) {
        // Cells fill row by row: place 5 is column 1 of row 2, both counted from 0.
        const int i = first + place, x = main.x + list.x + place % columns * list.width + offset,
                  y = main.y + list.y + place / columns * list.height;
        // Cells past the end are drawn fainter and without a key, so a short page keeps its shape.
        if (i >= game.have_item_list_max) {
            window_draw(game, x, y, size.x, size.y, window_cell, 1, 100, 50);
            continue;
        }
        const bool at = with_keys && !cursor_on_tabs(game) && i == game.itemIdx;
        window_draw(game, x, y, size.x, size.y, at ? window_lit_cell : window_cell, 1, 100, 100);
        __setColor(game, at ? yellow : white);
        pieces ? draw_piece(game, i, x, y) : draw_thing(game, i, x, y);
        if (with_keys) sys_key_req(game, first_row_key + place, x, y, size.x, size.y, 2);
    }
}

// One line stands in the middle of its window.
void draw_text(gameSystem& game, const std::array<std::u16string, 2>& lines)
{
    // A single line stands at 35, two lines at 24 and 46.
    const bool alone = lines[1].empty();
    __setColor(game, white);
    game.font_size = 17;
    for (int i = 0; i < 2; ++i) drawString_sub(game, lines[i], 480, (alone ? 35 : 24) + 22 * i, outlined | centred);
}

void draw_description(gameSystem& game)
{
    if (battle_screens(game).tabs.empty()) return draw_text(game, {u"取得したアイテムがありません。"});
    if (cursor_on_tabs(game) || game.menu_pos_spd_x != 0) return;
    // For weapons and armour have_item_list holds places, so the item's number has to come from
    // the other list.
    const auto& items = holds_pieces(category_shown(game)) ? game.shop_item_list : game.have_item_list;
    draw_text(game, GetItemDescription(game, items[game.itemIdx]));
}

void draw_tabs(gameSystem& game)
{
    constexpr int width = 110, height = 36;
    const auto& tabs = battle_screens(game).tabs;
    const RectInt main = layout_rect(game, "main");
    const int count = static_cast<int>(tabs.size()), y = main.y + layout_point(game, "tab_pos").y;
    game.font_size = 19;
    for (int i = 0; i < count; ++i) {
        // x is the middle of a tab. Tabs are 110 wide and 138 apart, and the row is centred: one
        // tab lies in the middle, two lie 69 to either side.
        const int x = main.x + main.width / 2 - (69 * count - 14) + 55 + 138 * i;
        const bool here = i == game.selTab, cursor = here && cursor_on_tabs(game);
        window_draw(game, x - width / 2, y, width, height,
                    cursor ? window_lit_button
                    : here ? window_open_button
                           : window_button,
                    1, 100, 100);
        __setColor(game, cursor ? yellow : white);
        drawString_sub(game, item_tab_str[tabs[i]], x, y + 8, outlined | centred);
        // A lone tab gets no key, as there is nothing to switch to.
        if (count > 1) sys_key_req(game, first_tab_key + i, x - width / 2, y, width, height, 2);
    }
}

}

void battle_result_item_init(gameSystem& game)
{
    auto& tabs = battle_screens(game).tabs;
    game.selPha = game.selTab = 0;
    cursor_on_tabs(game) = false;
    game.itemIdxStaKeep = game.menu_pos_add_x = game.menu_pos_spd_x = 0;
    game.menu_flick_jump_idx = -1;
    game.selView = 1;
    tabs.clear();
    for (int category = 0; category < categories; ++category) {
        // Each category's list is built just to see whether it holds something. Weapons or armour
        // of which no piece found room therefore get no tab.
        set_battle_result_list(game, category);
        if (game.have_item_list_max > 0) tabs.push_back(category);
    }
    // The loop leaves the list of the last category behind, so the one for the first tab has to be
    // built again.
    set_battle_result_list(game, category_shown(game));
}

void battle_result_item_ctrl(gameSystem& game)
{
    if (game.selPha == leaves) return battle_result_end_ctrl(game);
    const bool closes = game.joyOldOffTrg & (1L << result_key | _KEY_DIR_SOFT1) || Input_GetButtonDown(game, pad_b);
    // Closing waits until no page slides. The end itself is handled from the next call on, through
    // selPha.
    if (closes && game.menu_pos_spd_x == 0) {
        snd_req_sub(game, confirm_sound, 1);
        game.selPha = leaves;
        return;
    }
    // Without tabs only closing is possible. Going on would make step_tabs divide by zero if the
    // cursor were there.
    if (battle_screens(game).tabs.empty()) return;
    if (game.menu_pos_spd_x == 0 && !(game.joyCnt & (DEF_KEY_MOVE | _KEY_DIR_SELECT))) read_touch(game);
    // A flick takes precedence: the cursor isn't moved in the call that recognises one. The slide
    // is carried on below in either case.
    if (menu_flick_itemIdx_chk(game, on_page) == PageFlick::none)
        cursor_on_tabs(game) ? step_tabs(game) : step_list(game);
    menu_flic_itemIdx_ctrl(game, on_page);
}

void battle_result_item_draw(gameSystem& game)
{
    constexpr int back_icon = 816, on = 850;
    const RectInt main = layout_rect(game, "main"), text = layout_rect(game, "description_win"),
                  line = result_rect(game, "dropData.line"), line2 = result_rect(game, "dropData.line2");
    game.huti_col = game.shadow_col = 0;
    game.huti_alpha = game.shadow_alpha = 255;
    back_mesh_draw(game, 100);
    window_draw(game, main.x + 3, main.y + 3, main.width, main.height, window_panel, 0, 0, 50);
    window_draw(game, main.x, main.y, main.width, main.height, window_panel, 1, 100, 100);
    window_draw(game, main.x + text.x, main.y + text.y, text.width, text.height, window_band, 1, 100, 100);
    draw_description(game);
    for (const int y : {line.y, line2.y}) draw_win_line(game, main.x + line.x, main.y + y, line.width, 100);
    drag_area_set_sub(game, 0, {0, 0, 960, 640});
    // Above zero the page has moved right and the previous one appears at the left; below zero it
    // is the next one at the right.
    const int slid = game.menu_pos_add_x, side = slid > 0 ? 1 : -1;
    setClipPush(game);
    setClip(game, main.x + 6, main.y, main.width - 12, main.height);
    draw_page(game, game.itemIdxSta, slid, slid == 0);
    // A jump target takes the place of the neighbouring page. Without one, slid = -200 on a page
    // starting at 8 draws the page from 16 at -200 + 960 = 760, just beside the current one.
    const int next = game.menu_flick_jump_idx != -1 ? game.menu_flick_jump_idx : game.itemIdxSta - side * on_page;
    if (slid != 0 && next >= 0) draw_page(game, next, slid - side * page_width, false);
    // Releases the clipping set above; what follows may reach outside the panel.
    setClipPop(game);
    page_slot_draw(game, 480, 453, on_page);
    if (!cursor_on_tabs(game) && slid == 0 && game.have_item_list_max > on_page)
        menu_allow_draw(game, 53, 882, 268 - get_ptn_height(game, 749) / 2);
    draw_tabs(game);
    menuSoftButtonDraw(game, back_icon, on, 1, result_key, white);
}
