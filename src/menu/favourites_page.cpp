// Weapons and armour that are marked as favourites cannot be thrown away.
#include "data/menu_texts.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

namespace {

enum Tab { weapon_tab, body_tab, head_tab, tabs };
constexpr int first_tab_key = 8, marked = 699, unmarked = 698;

void open_tab(gameSystem& game, int tab)
{
    menu_work(game).favourites_tab = tab;
    start_list(game);
    tab == weapon_tab ? wep_list_set(game) : amr_list_set(game, tab == head_tab);
}

void toggle(gameSystem& game)
{
    const bool weapon = menu_work(game).favourites_tab == weapon_tab;
    const int place = game.have_item_list[game.itemIdx];
    const int record = weapon ? GetWeaponParamIdx(game, place) : GetArmorParamIdx(game, place);
    const int mark = (weapon ? get_wep_param : get_amr_param)(game, record, piece_field::favourite);
    (weapon ? set_wep_param : set_amr_param)(game, record, piece_field::favourite, !mark);
    snd_req_sub(game, confirm_sound, 1);
}

void menu_custom_ctrl(gameSystem& game)
{
    const int tapped = get_sc_key_idx(game.joyOldOffTrg) - first_tab_key;
    int tab = tapped >= 0 && tapped < tabs ? tapped : menu_work(game).favourites_tab;
    if (menu_flick_itemIdx_chk(game, cells_on_page) == PageFlick::none && tab == menu_work(game).favourites_tab) {
        const TabbedStep step = step_tabbed_list(game, tab, tabs);
        if (step.chosen) toggle(game);
        tab = step.tab;
    }
    menu_flic_itemIdx_ctrl(game, cells_on_page);
    if (tab == menu_work(game).favourites_tab) return;
    snd_req_sub(game, cursor_sound, 1);
    open_tab(game, tab);
}

void draw_guide(gameSystem& game)
{
    window_draw(game, 211, 535, 544, 92, window_box, 1, 0, 50);
    window_draw(game, 208, 532, 544, 92, window_box, 1, 100, 100);
    __setColor(game, brown);
    game.font_size = 19;
    drawString_sub(game,
                   menu_work(game).favourites_tab == weapon_tab ? u"お気に入りに登録する武器を選択して下さい。"
                                                                : u"お気に入りに登録する防具を選択して下さい。",
                   480, 550, 1);
    game.font_size = 17;
    draw_ptn_sub(game, marked, 370, 585, 100, 100, 0);
    drawString_sub(game, u"：登録済", 402, 588, 0);
    draw_ptn_sub(game, unmarked, 520, 583, 100, 100, 0);
    drawString_sub(game, u"：未登録", 552, 588, 0);
}

void draw_description(gameSystem& game)
{
    const bool weapon = menu_work(game).favourites_tab == weapon_tab;
    if (game.have_item_list_max == 0)
        return draw_list_text(game, std::array<std::u16string, 1>{weapon ? u"選択できる武器はありません。"
                                                                         : u"選択できる防具はありません。"});
    const int place = game.have_item_list[game.itemIdx];
    draw_list_text(game, GetItemDescription(game, weapon ? GetWeaponItemID(game, place) : GetArmorItemID(game, place)));
}

void menu_custom_draw(gameSystem& game)
{
    draw_list_window(game);
    for (int i = 0; i < tabs; ++i)
        draw_list_tab(game, okiniiriTabStr[i], 342 + 138 * i, i == menu_work(game).favourites_tab,
                      IsKeyPad(game) && cursor_on_tabs(game), game.dialogFlg ? 0 : KEY_DIR_0 + first_tab_key + i);
    draw_description(game);
    item_list_draw2(game, CellKind::favourite, cursor_on_tabs(game) ? CellCursor::hidden : CellCursor::framed, true);
    draw_list_pages(game, true);
    draw_piece_count(game, menu_work(game).favourites_tab == weapon_tab);
    draw_guide(game);
}

void menu_custom_ret(gameSystem& game)
{
    menu_work(game).cursor_on_tabs = false;
    return_to_choices(game);
    kill_menu(game);
}

}

void menu_custom_init(gameSystem& game)
{
    game.sftKeyChg = 2;
    game.sftKeyChg2 = 0;
    open_tab(game, weapon_tab);
    add_menu(game, menu_custom_ctrl, menu_custom_draw, menu_custom_ret);
}
