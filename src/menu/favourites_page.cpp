// Weapons and armour that are marked as favourites cannot be thrown away.
#include "data/menu_texts.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// The last name is the number of tabs. The order matters: it is also the order of the labels and
// of the keys that open them.
enum Tab { weapon_tab, body_tab, head_tab, tabs };
constexpr int marked = 699, unmarked = 698;

// Three tabs share two stores: body and head pieces both lie in armour, and their lists differ by
// what amr_list_set is asked for.
const PieceStore& store_here(gameSystem& game)
{
    return menu_work(game).favourites_tab == weapon_tab ? weapons : armour;
}

void open_tab(gameSystem& game, int tab)
{
    menu_work(game).favourites_tab = tab;
    // The cursor and the page go back to the start before the list changes, since an index from a
    // longer tab could lie past the end of the new one.
    start_list(game);
    tab == weapon_tab ? wep_list_set(game) : amr_list_set(game, tab == head_tab);
}

// The list holds places in the store, not items, so the place leads to the piece and its record,
// where the mark is kept. Needs a list with entries; chosen_in_list answers false for an empty
// one.
void toggle(gameSystem& game)
{
    const PieceStore& store = store_here(game);
    const int place = game.have_item_list[game.itemIdx];
    set_param(game, store, piece_at(game, store, place).record, piece_field::favourite,
              !is_favourite(game, store, place));
    // Counts down in menu_custom_ctrl; draw_mark turns it into a small shake of the mark under the
    // cursor.
    menu_work(game).mark_shakes = 4;
    snd_req_sub(game, confirm_sound, 1);
}

void menu_custom_ctrl(gameSystem& game)
{
    int& shakes = menu_work(game).mark_shakes;
    // Counted down before a toggle can set it again, so a new shake is drawn with its full 4, then
    // 3, 2, 1 and 0.
    shakes = std::max(shakes - 1, 0);
    const TabbedStep step = step_tabbed_list(game, menu_work(game).favourites_tab, tabs);
    if (step.chosen) toggle(game);
    // Opened on a change alone, because open_tab rewinds the list and would throw the cursor back
    // to the first entry at every step.
    if (step.tab != menu_work(game).favourites_tab) open_tab(game, step.tab);
}

void draw_guide(gameSystem& game)
{
    draw_raised_window(game, {208, 532, 544, 92}, window_box);
    __setColor(game, brown);
    game.font_size = 19;
    drawString_sub(game,
                   menu_work(game).favourites_tab == weapon_tab ? u"お気に入りに登録する武器を選択して下さい。"
                                                                : u"お気に入りに登録する防具を選択して下さい。",
                   480, 550, text_centred);
    game.font_size = 17;
    draw_ptn_sub(game, marked, 370, 585, 100, 100, 0);
    drawString_sub(game, u"：登録済", 402, 588, text_plain);
    draw_ptn_sub(game, unmarked, 520, 583, 100, 100, 0);
    drawString_sub(game, u"：未登録", 552, 588, text_plain);
}

void draw_description(gameSystem& game)
{
    const PieceStore& store = store_here(game);
    // With an empty list itemIdx points at nothing, so a text that says so is drawn and the lookup
    // below is not reached.
    if (game.have_item_list_max == 0)
        return draw_list_text(game,
                              std::array<std::u16string, 1>{&store == &weapons ? u"選択できる武器はありません。"
                                                                               : u"選択できる防具はありません。"});
    draw_list_text(game, GetItemDescription(game, piece_at(game, store, game.have_item_list[game.itemIdx]).item));
}

void menu_custom_draw(gameSystem& game)
{
    draw_list_window(game);
    for (int i = 0; i < tabs; ++i)
        draw_list_tab(game, okiniiriTabStr[i], 342 + 138 * i, i == menu_work(game).favourites_tab,
                      IsKeyPad(game) && cursor_on_tabs(game), game.dialogFlg ? 0 : KEY_DIR_0 + first_tab_key + i);
    draw_description(game);
    // The cursor is either on the tabs or in the cells, so its frame is hidden here while a tab
    // shows it.
    item_list_draw2(game, CellKind::favourite, cursor_on_tabs(game) ? CellCursor::hidden : CellCursor::framed, true);
    draw_list_pages(game, true);
    draw_piece_count(game, store_here(game));
    draw_guide(game);
}

void menu_custom_ret(gameSystem& game)
{
    // This flag lives in the shared work of the menus and step_tabbed_list reads it, so it is
    // cleared for the next list to start in its cells.
    menu_work(game).cursor_on_tabs = false;
    return_to_choices(game);
    kill_menu(game);
}

}

void menu_custom_init(gameSystem& game)
{
    open_tab(game, weapon_tab);
    add_menu(game, menu_custom_ctrl, menu_custom_draw, menu_custom_ret);
}
