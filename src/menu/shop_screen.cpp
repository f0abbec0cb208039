/*
 * Runs a visit to the shop step by step, as a small state machine kept in the menu's work area and
 * read by the drawing too. The player chooses in the list, may set a count, and answers a question
 * before a deal or before leaving with something still chosen. menu_shop_init has to open the list
 * before menu_shop_ctrl hands each step to the function of the current state. Counts and total lie
 * in gameSystem, where the steps test the total to see whether anything is chosen. With stones,
 * leaving only sets a flag for the surrounding menu; otherwise it also ends the visit.
 */
#include "menu/shop_screen.h"

#include "input/input.h"
#include "menu/item_list.h"
#include "menu/menu.h"
#include "menu/work.h"
#include "party/pieces.h"
#include "party/shop.h"
#include "resources/images.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

ShopScreen& screen_of(gameSystem& game) { return menu_work(game).shop; }

void toggle_sale(gameSystem& game, int entry)
{
    (is_in(weapons, game.shop_item_list[entry]) ? sell_weapon_select : sell_armor_select)(game, entry);
}

void sell_all(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    if (game.have_item_list_max == 0) return dialog(game, u"選択できるアイテムがありません。");
    for (int entry = 0; entry < game.have_item_list_max; ++entry)
        if (game.shop_buy_num_list[entry] == 0) toggle_sale(game, entry);
}

// Used for each way out of the list's own state, the count dialog included. The cursor starts on
// the first answer.
void ask(gameSystem& game, ShopScreen::State question)
{
    screen_of(game).state = question;
    game.selAsk = 0;
    game.dialogAniTime = 5;
}

// Part of a message, which then goes on, or an event in which the keeper says goodbye.
void end_visit(gameSystem& game)
{
    constexpr int facility_runs = 3, facility_ended = 1, goodbye = 25, goodbye_of_exchange = 33;
    auto& words = game.scr_hensu;
    // A visit that runs as a facility is only marked as ended here, and no event is asked for.
    // Otherwise the event number is set together with event_go.
    if (words[word.facility] == facility_runs) {
        words[word.shop_open_mode] = 0;
        words[word.facility] = facility_ended;
        game.not_flip_cnt = 1;
        return;
    }
    const bool exchange = game.shop_mode == shop_mode::guild_coins;
    words[word.event] = exchange ? goodbye_of_exchange : goodbye;
    words[word.event_go] = 1;
    game.not_flip_cnt = 3;
    if (!exchange) game.scr_flg[flag.shop_open] = 0;
}

void leave(gameSystem& game)
{
    // menu_shop_init does not touch this state, so it is made ready for the next visit here. left
    // stays true until the menu for stones has seen it.
    screen_of(game) = {.state = ShopScreen::chooses, .focus = ShopScreen::goods, .count_before = 0, .left = true};
    game.menu_ret_snd_cancel_flg = 0;
    game.map_rewrite_flg = 1;
    game.cptDrw &= ~ask_shop;
    if (game.shop_mode == shop_mode::premium_stones) return; // its menu goes on
    free_system_picture(game, st_bup_p_ptn);
    end_visit(game);
}

void deal(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    game.shop_all_price != 0 ? ask(game, ShopScreen::confirms) : dialog(game, u"選択されたアイテムがありません。");
}

void choose(gameSystem& game)
{
    const int entry = game.itemIdx;
    if (sells_pieces(game)) {
        snd_req_sub(game, confirm_sound, 1);
        return toggle_sale(game, entry);
    }
    if (GetShopItemColor(game, entry) != 100 || IsSoldOut(game, entry)) return;
    snd_req_sub(game, confirm_sound, 1);
    ask(game, ShopScreen::counts);
    // Kept before the count is raised, so that going back undoes the raise as well: an entry at 0
    // opens the dialog with 1 and returns to 0, while one at 4 opens with 4.
    screen_of(game).count_before = game.shop_buy_num_list[entry];
    if (game.shop_buy_num_list[entry] == 0) shop_item_num_up(game, entry);
}

// The buttons lie above the top row and below the last one: "all" under the right column, the deal under the left one.
void go_to_buttons(gameSystem& game)
{
    const bool right = sells_pieces(game) && game.itemIdx % cell_columns == 1;
    screen_of(game).focus = right ? ShopScreen::all_button : ShopScreen::deal_button;
    snd_req_sub(game, cursor_sound, 1);
}

void step_buttons(gameSystem& game)
{
    ShopScreen::Focus& focus = screen_of(game).focus;
    // 1 on the "all" button and 0 on the deal. It also serves below as the column in which the
    // cursor enters the list.
    const int column = focus == ShopScreen::all_button;
    if (game.joyTrg & _KEY_DIR_SELECT) return column ? sell_all(game) : deal(game);
    const bool sideways = sells_pieces(game) && game.joyCnt & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT);
    const bool back = game.have_item_list_max > 0 && game.joyCnt & (_KEY_DIR_UP | _KEY_DIR_DOWN);
    if (!sideways && !back) return;
    snd_req_sub(game, cursor_sound, 1);
    if (sideways) {
        focus = column ? ShopScreen::deal_button : ShopScreen::all_button;
        return;
    }
    focus = ShopScreen::goods;
    // Up from the buttons enters the page at its last row, down at its first. On a short page the
    // place may lie past the end: entry 15 in a list of 11 becomes 10. The list cannot be empty
    // here, as back demands at least one entry.
    const int row = game.joyCnt & _KEY_DIR_UP ? cell_rows - 1 : 0;
    game.itemIdx = std::min(game.itemIdxSta + row * cell_columns + column, game.have_item_list_max - 1);
}

void step_goods(gameSystem& game)
{
    if (chosen_in_list(game)) return choose(game);
    // A false result is taken to mean that the cursor has run off the rows, so it moves on to the
    // buttons.
    if (!step_list_cursor(game)) go_to_buttons(game);
}

void step_list(gameSystem& game)
{
    if (game.menu_pos_spd_x != 0) return menu_flic_itemIdx_ctrl(game, cells_on_page); // no menu would close afterwards
    const int key = get_sc_key_idx(game.joyOldOffTrg);
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        return game.shop_all_price != 0 ? ask(game, ShopScreen::leaves) : leave(game);
    }
    if (key == shop_key::deal || Input_GetButtonDown(game, pad_x)) return deal(game);
    if (key == shop_key::all && sells_pieces(game)) return sell_all(game);
    if (menu_flick_itemIdx_chk(game, cells_on_page) == PageFlick::none) {
        // A tapped cell takes the cursor back from the buttons first, so that the same tap is
        // handled by step_goods and not by step_buttons.
        if (tapped_cell(game) >= 0) screen_of(game).focus = ShopScreen::goods;
        screen_of(game).focus == ShopScreen::goods ? step_goods(game) : step_buttons(game);
    }
    menu_flic_itemIdx_ctrl(game, cells_on_page);
}

void step_count(gameSystem& game)
{
    const int key = get_sc_key_idx(game.joyCnt), released = get_sc_key_idx(game.joyOldOffTrg);
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        shop_set_count(game, game.itemIdx, screen_of(game).count_before);
        screen_of(game).state = ShopScreen::chooses;
        snd_req_sub(game, confirm_sound, 1);
    } else if (released == shop_key::done || game.joyTrg & _KEY_DIR_SELECT) {
        screen_of(game).state = ShopScreen::chooses;
        // The cursor jumps to the deal only for the select key and a count above 0. After a tap on
        // the button, or with nothing chosen, it stays where it was.
        if (released != shop_key::done && game.shop_buy_num_list[game.itemIdx] > 0)
            screen_of(game).focus = ShopScreen::deal_button; // with keys it is a long way there
        snd_req_sub(game, confirm_sound, 1);
    } else if (key == shop_key::less || game.joyCnt & (_KEY_DIR_LEFT | _KEY_DIR_DOWN)) {
        shop_item_num_down(game, game.itemIdx);
        snd_req_sub(game, cursor_sound, 1);
    } else if (key == shop_key::more || game.joyCnt & (_KEY_DIR_RIGHT | _KEY_DIR_UP)) {
        shop_item_num_up(game, game.itemIdx);
        snd_req_sub(game, cursor_sound, 1);
    }
}

void step_question(gameSystem& game)
{
    const Answer given = dialog_ctrl(game, shop_key::first_answer);
    if (given == Answer::open) return;
    // Read before the state is reset, because both questions end here. After a no, the list simply
    // goes on with all counts kept.
    const bool leaves = screen_of(game).state == ShopScreen::leaves;
    screen_of(game).state = ShopScreen::chooses;
    if (given != Answer::yes) return;
    if (leaves) return leave(game);
    shop_buy(game);
    if (game.shop_mode == shop_mode::sell) start_list(game); // it lists what is left
    screen_of(game).focus = ShopScreen::goods;
    dialog(game, std::u16string(GetShopStr(game)) + u"しました。");
}

}

bool sells_pieces(const gameSystem& game) { return game.shop_mode == shop_mode::sell && game.shop_type == 1; }

void menu_shop_init(gameSystem& game, int mode, int shop)
{
    short& open = game.scr_hensu[word.shop_open_mode];
    // Cleared first, so that a list that fails to open leaves 0 behind and not the mode of an
    // earlier visit.
    open = 0;
    if (!open_shop_list(game, mode, shop)) return;
    if (mode != shop_opening::premium_stones) open = static_cast<short>(mode); // the save point's menu runs that one
    start_list(game);
    load_system_picture(game, st_bup_p_ptn);
}

void menu_shop_ctrl(gameSystem& game)
{
    if (game.shop_mode != shop_mode::premium_stones) game.cptDrw |= ask_shop; // that one is drawn by its own menu
    if (game.dialogFlg) return; // the press that closes a notice is not for the goods below it
    switch (screen_of(game).state) {
    case ShopScreen::chooses: return step_list(game);
    case ShopScreen::counts: return step_count(game);
    default: return step_question(game);
    }
}
