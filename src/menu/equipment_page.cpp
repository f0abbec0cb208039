// The five things that a member wears, and two buttons that put on the best of what is held.
#include "data/dialogs.h"
#include "data/equipment.h"
#include "data/growth.h"
#include "data/items.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/equipment.h"
#include "menu/item_list.h"
#include "menu/member_bust.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "party/party.h"
#include "render/render.h"
#include "sound/sound.h"

namespace {

// Key numbers count from KEY_DIR_0: 0 to 4 are the worn slots, 8 and 9 the two buttons for the
// best, 10 and 11 the pages, and the answers begin at 12. One tapped number decides what was
// meant, so these ranges must not overlap. Slots below 3 hold pieces out of a store, the others
// rings.
constexpr int first_best_key = 8, first_page_key = 10, first_answer_key = 12, first_ring_slot = 3;
enum Page { slots, best };

// The count also serves as a cursor row: selNum equal to it is one past the last row, which means
// the buttons of the pages.
int rows_of(int page) { return page == slots ? worn_slots : 2; }

void turn_to(gameSystem& game, int page)
{
    menu_work(game).equipment_page = page;
    set_cursor(game, rows_of(page), rows_of(page) + 1); // on the buttons of the pages
}

void put_on_the_best(gameSystem& game)
{
    // selNum still holds the row that was confirmed before the question: 0 for the shown member, 1
    // for everybody.
    const bool all = game.selNum == 1;
    // show_chr is a place in the formation and not a character, so it is compared with i. A place
    // with a negative character is skipped, as it must not reach saikyou_soubi_set.
    for (int i = 0; i < player_num_get(game) && i < word.formation.length; ++i)
        if (const int character = game.scr_hensu[word.formation[i]]; character >= 0 && (all || i == game.show_chr))
            saikyou_soubi_set(game, character);
    dialog(game, all ? u"全員の装備を最強にしました。"
                     : get_chr_name(game, shown_member(game)) + u"の装備を最強にしました。");
}

// While the question stays open this does nothing else. Either answer takes it away, but equipment
// changes on yes alone.
void step_question(gameSystem& game)
{
    const Answer given = dialog_ctrl(game, first_answer_key);
    if (given == Answer::open) return;
    game.mnuFlg &= ~ask_question;
    if (given == Answer::yes) put_on_the_best(game);
}

void confirm(gameSystem& game)
{
    // On the buttons of the pages there is nothing to confirm; left and right turn the page there.
    if (game.selNum == rows_of(menu_work(game).equipment_page)) return;
    snd_req_sub(game, confirm_sound, 1);
    if (menu_work(game).equipment_page == slots) {
        // The list that opens next takes its slot from selEqu, so it is set before
        // menu_soubi_sub_init.
        game.selEqu = game.selNum;
        return menu_soubi_sub_init(game);
    }
    // Nothing is put on yet. The flag hands the following steps to step_question.
    game.mnuFlg |= ask_question;
    game.selAsk = 0;
    game.dialogAniTime = 5;
}

void menu_soubi_ctrl(gameSystem& game)
{
    // An open question takes all input first, so neither member, page nor cursor can change under
    // it.
    if (game.mnuFlg & ask_question) return step_question(game);
    if (step_member(game)) return;
    const int page = menu_work(game).equipment_page, key = get_sc_key_idx(game.joyOldOffTrg);
    const bool at_pages = game.selNum == rows_of(page);
    // !page is the other page: with the slots open it is key 11 that turns, with the best open key
    // 10. The key of the page that is already open falls through and matches no row below.
    if (key == first_page_key + !page || (at_pages && game.joyTrg & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT))) {
        snd_req_sub(game, cursor_sound, 1);
        return turn_to(game, !page);
    }
    // On the best page keys 8 and 9 become rows 0 and 1. A negative number, as when no key is
    // tapped, stays below 0 on both pages.
    const int row = page == slots ? key : key - first_best_key;
    if (row >= 0 && row < rows_of(page)) {
        game.selNum = row;
        return confirm(game);
    }
    if (game.joyTrg & _KEY_DIR_SELECT) return confirm(game);
    sel_ctrl(game);
}

int worn_item(const gameSystem& game, int slot) { return game.scr_hensu[word.worn[slot][shown_member(game)]]; }

// An empty slot shows the icon of its kind and a text in place of a name. The return for it must
// come before the other branches, which need a real item.
void draw_worn(gameSystem& game, int slot, int item, int x, int y, int colour)
{
    item_icon_draw(game, item < 0 ? soubi_icon_tbl[slot] : get_item_icon(item), x + 14, y + 13, 100, -1);
    __setColor(game, colour);
    if (item < 0) return item_name_draw(game, u"未装備", x + 82, y + 28, 274, 100);
    if (slot < first_ring_slot)
        return draw_piece(game, store_of_slot(slot), worn_index(slot, shown_member(game)), x, y, 100);
    item_name_draw(game, GetItemName(item), x + 82, y + 13, 274, 100);
    ring_rank_draw(game, item, x + 82, y + 49, 100);
}

void draw_slots(gameSystem& game, bool with_keys)
{
    constexpr int x = 124, width = 370, height = 84;
    for (int slot = 0; slot < worn_slots; ++slot) {
        const int y = 22 + 90 * slot;
        const bool cursor = IsKeyPad(game) && game.selNum == slot;
        // The returned offset is added to the contents, so that they move together with their
        // button.
        const int sunk = draw_win_cur_area(game, x, y, width, height, cursor ? window_lit_cell : window_cell,
                                           with_keys ? KEY_DIR_0 + slot : 0);
        draw_worn(game, slot, worn_item(game, slot), x + sunk, y + sunk, cursor ? yellow : white);
    }
}

void draw_best(gameSystem& game, bool with_keys)
{
    const std::u16string texts[] = {get_chr_name(game, shown_member(game)) + u"最強装備", u"全員最強装備"};
    for (const int y : {106, 353}) draw_ptn_sub(game, 948, 136, y, 100, 100, 0);
    for (int i = 0; i < 2; ++i)
        draw_ptn_key_sub(game, texts[i], 160, 184 + 80 * i, 300, 36, with_keys ? KEY_DIR_0 + first_best_key + i : 0, i,
                         game.selNum, 0, 0, 0, 0);
}

void menu_soubi_draw(gameSystem& game)
{
    // Under a question or dialog the page is drawn with key 0 instead of its own keys, so its
    // buttons ask for no taps.
    const bool with_keys = !(game.mnuFlg & ask_question) && !game.dialogFlg;
    draw_member_page(game, with_keys);
    menu_work(game).equipment_page == slots ? draw_slots(game, with_keys) : draw_best(game, with_keys);
    draw_win_line(game, 120, 470, 380, 100);
    constexpr std::u16string_view pages[] = {u"装備変更", u"最強装備"};
    const bool cursor = IsKeyPad(game) && game.selNum == rows_of(menu_work(game).equipment_page);
    for (int i = 0; i < 2; ++i)
        draw_list_tab(game, pages[i], 230 + 160 * i, i == menu_work(game).equipment_page, cursor,
                      with_keys ? KEY_DIR_0 + first_page_key + i : 0);
    draw_raised_window(game, {130, 530, 360, 94}, window_box);
    soubi_param_draw(game, 130, 530, 245, std::nullopt);
    // The two questions lie one after the other, in the order of the buttons, so selNum picks the
    // matching one.
    if (game.mnuFlg & ask_question) sel_dialog_draw(game, question_best_equipment + game.selNum, first_answer_key);
}

void menu_soubi_ret(gameSystem& game)
{
    // With a question open, going back withdraws just the question; the page itself closes the
    // next time.
    if (game.mnuFlg & ask_question) {
        game.mnuFlg &= ~ask_question;
        return;
    }
    release_member_bust(game);
    game.selEqu = game.selNum = 0;
    game.not_flip_cnt = 1;
    return_to_choices(game);
    kill_menu(game);
}

}

void menu_soubi_init(gameSystem& game)
{
    game.selEqu = game.selAsk = 0;
    show_member(game, 0);
    turn_to(game, slots);
    // Must follow turn_to, which leaves the cursor on the buttons of the pages; the page is to
    // open on its first slot.
    game.selNum = 0;
    add_menu(game, menu_soubi_ctrl, menu_soubi_draw, menu_soubi_ret);
}
