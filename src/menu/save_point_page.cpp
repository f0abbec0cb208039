// The menu of a save point: once the player has chosen where the game saves itself, stones buy things here.
#include "data/field_menu.h"
#include "data/menu_texts.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/item_list.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "party/shop.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "sound/sound.h"

namespace {

// The page is kept as a plain int in the menu's work area, so stepping and drawing read the same
// value. Nothing is drawn here for picks_slot.
enum Page { notice, picks_slot, front, in_shop };
constexpr int ok_key = 0;

int& page(gameSystem& game) { return menu_work(game).save_point_page; }

// When menu_kakin_ctrl next runs on this page, a chosen slot leads to the front page and a missing
// one closes the menu.
void pick_slot(gameSystem& game)
{
    page(game) = picks_slot;
    open_save_point_slots(game);
}

// Only its return function may close the last menu; elsewhere the next step asks for that.
void close(gameSystem& game)
{
    // Outside the return call only the two request flags are raised, and picture, cursor and menu
    // stay as they are. The clearing up below runs once close is reached with menu_func_exec_idx
    // at menu_back.
    if (game.menu_func_exec_idx != menu_back) {
        game.menu_ret_req_flg = game.menu_ret_snd_cancel_flg = 1;
        return;
    }
    free_system_picture(game, sys05_ptn);
    game.sub_cock_draw_cancel_flg = 0;
    set_top_cursor(game, 1);
    kill_menu(game);
}

// Runs after the slot list and after the shop, so it sets cursor, label and flag anew instead of
// relying on what menu_kakin_init left.
void show_front(gameSystem& game)
{
    page(game) = front;
    set_cursor(game, 0, 2, 2);
    game.sftKeyChg = label_back;
    game.sub_cock_draw_cancel_flg = 1;
}

void step_notice(gameSystem& game)
{
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) return close(game);
    if (!get_ok_key(game, list_key(ok_key))) return;
    snd_req_sub(game, confirm_sound, 1);
    // This flag makes menu_kakin_init skip the notice from then on. It has to be set before
    // setRecord, which is handed the whole array.
    game.sys_save[option.save_point_seen] = 1;
    setRecord(game, system_record, game.sys_save);
    pick_slot(game);
}

void step_front(gameSystem& game)
{
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) return close(game);
    // A tap moves the cursor and confirms in one step: key 1 sets selNum to 1 and opens the forge
    // at once. The select key confirms selNum as it stands, and other input goes to sel_ctrl.
    const int tapped = get_sc_key_idx(game.joyOldOffTrg);
    if (tapped == 0 || tapped == 1)
        game.selNum = tapped;
    else if (!(game.joyTrg & _KEY_DIR_SELECT))
        return static_cast<void>(sel_ctrl(game));
    snd_req_sub(game, confirm_sound, 1);
    if (game.selNum == 1) return menu_forge_init(game);
    page(game) = in_shop;
    menu_shop_init(game, shop_opening::premium_stones, 0);
    // Clears left, which the shop sets when the player leaves it. Were it still true, step_shop
    // would return to the cards after its first step.
    menu_work(game).shop = {};
}

void step_shop(gameSystem& game)
{
    menu_shop_ctrl(game);
    if (menu_work(game).shop.left) show_front(game);
}

void menu_kakin_ctrl(gameSystem& game)
{
    switch (page(game)) {
    case notice: return step_notice(game);
    case picks_slot: return has_save_point_slot(game) ? show_front(game) : close(game);
    case front: return step_front(game);
    default: return step_shop(game);
    }
}

void draw_notice(gameSystem& game)
{
    draw_raised_window(game, {45, 158, 870, 290}, window_panel);
    __setColor(game, brown);
    game.font_size = 22;
    int y = 251;
    for (const std::u16string_view line : kakinShopMessageTable) {
        drawString_sub(game, line, 480, y, text_centred);
        y += 36;
    }
    draw_ptn_key_sub(game, u"ＯＫ", 400, 374, 160, 36, KEY_DIR_0 + ok_key, 0, 0, 0, 0, 0, 0);
}

void draw_front(gameSystem& game)
{
    constexpr int card = 887, lit_card = 888, scale = 110, forge_icon = 767;
    const RectInt main = layout_rect(game, "main");
    draw_raised_window(game, main, window_panel);
    const std::u16string_view names[] = {u"四季石ショップ", u"武器錬成"};
    const int icons[] = {field_menu[1].icon, forge_icon};
    for (int i = 0; i < 2; ++i) {
        const bool cursor = IsKeyPad(game) && game.selNum == i;
        const int x = 294 + 216 * i, sunk = PushPtnDrawScale(game, cursor ? lit_card : card, x, 200, scale,
                                                             game.dialogFlg ? 0 : KEY_DIR_0 + i, 100);
        // The scale is in percent, so dividing by 200 also halves: a card 180 wide is drawn 198
        // wide and its middle lies 99 from x. Adding sunk moves icon and name along with the card.
        const int middle = x + get_ptn_width(game, card) * scale / 200 + sunk;
        draw_ptn_sub2(game, icons[i], middle - get_ptn_width(game, icons[i]) / 2, 226 + sunk, 100, 100, 0, 100, 100);
        __setColor(game, cursor ? yellow : white);
        game.font_size = 19;
        drawString_sub(game, names[i], middle, 316 + sunk, text_centred | text_outlined);
    }
    menu_time_gold_drawF(game, 240, main.y + 440, 0, false, false);
}

void menu_kakin_draw(gameSystem& game)
{
    set_black_outlines(game);
    if (page(game) == notice) draw_notice(game);
    if (page(game) == front) draw_front(game);
    if (page(game) == in_shop) menu_shop_draw(game);
}

}

void menu_kakin_init(gameSystem& game)
{
    load_system_picture(game, sys05_ptn);
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
    game.sub_cock_draw_cancel_flg = 1;
    page(game) = notice;
    add_menu(game, menu_kakin_ctrl, menu_kakin_draw, menu_kakin_ctrl);
    // The slot list opens only once this menu has been added, and pick_slot then replaces the
    // notice page set above.
    if (game.sys_save[option.save_point_seen]) pick_slot(game);
}
