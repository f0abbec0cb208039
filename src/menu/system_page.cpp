// The second page of the field's menu: saving, loading, options, help, and what the player has done so far.
#include "core/store.h"
#include "core/text.h"
#include "data/field_menu.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "field/maps.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "party/party.h"
#include "render/render.h"
#include "save/save.h"
#include "sound/sound.h"

namespace {

constexpr int boxes_opened = 1267;

void menu_jyouhou_ctrl(gameSystem&) {} // it is only looked at

// `width` chooses how the record is read, not just its size: 2 is a single word that counts from
// 0, so a stored 4 shows as 5, while 1 and 3 go through the readers for larger numbers.
long JouhouDataGet(const gameSystem& game, const PlayRecord& record)
{
    const auto& words = game.scr_hensu;
    switch (record.width) {
    case 1: return sint_get(words, record.word);
    case 2: return words[record.word] + 1;
    case 3: return slong_get(words, record.word);
    default: return words[record.word];
    }
}

// A cup for each grade, dark until it is won.
void draw_grades(gameSystem& game, int grade, int x, int y)
{
    constexpr int first_cup = 826, grades = 3;
    // A negative grade means that the record has no cups. Grade 0 shows three dark ones, grade 2
    // two bright and one dark.
    for (int i = 0; i < grades && grade >= 0; ++i)
        draw_ptn_sub2(game, first_cup + i, x + 32 * i, y, 40, 40, 0, i < grade ? 100 : 40, i < grade ? 100 : 0);
}

void menu_jyouhou_draw(gameSystem& game)
{
    draw_raised_window(game, {5, 8, 950, 512}, window_panel);
    draw_win_line(game, 65, 74, 820, 100);
    draw_win_line(game, 65, 472, 820, 100);
    __setColor(game, brown);
    game.font_size = 23;
    drawString_sub(game, u"－　プレイ情報　－", 480, 38, text_centred);
    game.font_size = 19;
    int y = 94;
    // Rows are 30 apart from 94 on, so twelve fit above the line at 472: the twelfth has its rule
    // at 446, a thirteenth would have it at 476.
    for (const PlayRecord& record : jyouhouHensuuTbl) {
        drawString_sub(game, record.name, 130, y, text_plain);
        std::u16string value = number_text(JouhouDataGet(game, record));
        // This record is shown against the total, as opened boxes out of all.
        if (record.word == boxes_opened) value += u"／" + number_text(get_box_data_cnt(game));
        _drawStringRight(game, value, 822, y);
        draw_grades(game, grade_of(game, record.word), 540, y - 5);
        draw_win_line(game, 126, y + 22, 708, 100);
        y += 30;
    }
}

// Sets back the two flags that menu_jyouhou_init has changed; they must stay a pair.
void menu_jyouhou_ret(gameSystem& game)
{
    game.systemMenuDrawFlg = true;
    game.sub_cock_draw_cancel_flg = 0;
    kill_menu(game);
}

void menu_jyouhou_init(gameSystem& game)
{
    game.systemMenuDrawFlg = false;
    game.sub_cock_draw_cancel_flg = 1;
    add_menu(game, menu_jyouhou_ctrl, menu_jyouhou_draw, menu_jyouhou_ret);
}

using Open = void (*)(gameSystem&);
// Indexed by the entry chosen, so the order is that of the buttons. Entry 0 has no function, as
// choose deals with it before it gets here.
constexpr Open second_page[entries_on_page] = {nullptr,        menu_save_init,  menu_load_init,   menu_option_init,
                                               menu_help_init, menu_zukan_init, menu_jyouhou_init};

// Shared by the way back to the first page and by closing the menu: both need the cursor and
// choice at 0 and this level off the stack.
void leave_page(gameSystem& game)
{
    set_top_cursor(game, 0);
    game.sftKeyChg2 = game.selSys = 0;
    game.systemMenuDrawFlg = false;
    kill_menu(game);
}

void choose(gameSystem& game, int entry)
{
    constexpr int load = 2;
    game.selSys = game.selNum = entry;
    if (entry == 0) { // back to the first page
        leave_page(game);
        game.pageChgAnimetion = page_steps;
        game.mnuFlg &= ~menu_open;
        return snd_req_sub(game, confirm_sound, 1);
    }
    // Locks are numbered on across both pages, so this page's entries start at entries_on_page. A
    // locked entry does nothing, without a sound; loading alone says why.
    if (IsMenuLock(game, entry + entries_on_page)) {
        if (entry == load) dialog(game, u"セーブデータがありません。");
        return;
    }
    snd_req_sub(game, confirm_sound, 1);
    game.not_flip_cnt = 1;
    second_page[entry](game);
}

// Takes one action a step, taps before the pad, and none while the page is still turning. The
// cursor moves last, when nothing else was asked for.
void menu_sys_ctrl(gameSystem& game)
{
    if (game.pageChgAnimetion > 0) return;
    if (const int entry = tapped_entry(game); entry >= 0) return choose(game, entry);
    if (const int character = tapped_member(game); character >= 0) return lead_with(game, character);
    if (game.joyTrg & _KEY_DIR_SELECT) return choose(game, game.selNum);
    if (Input_GetButtonDown(game, pad_x)) return lead_with_next(game);
    game.selSys = sel_ctrl(game);
}

void menu_sys_draw(gameSystem& game) { draw_top_buttons(game, entries_on_page); }

// Back closes the whole menu.
void menu_sys_ret(gameSystem& game)
{
    leave_page(game);
    // Marks that it is this page that goes, before the closing starts.
    top_menu(game).second_page_leaves = true;
    start_closing(game);
}

}

void menu_sys_init(gameSystem& game)
{
    game.sftKeyChg = label_back;
    game.bk_gamPha = game.gamPha;
    game.bk_bgm = game.shared_data.bgm_no;
    game.systemMenuDrawFlg = true;
    game.sub_cock_draw_cancel_flg = 0;
    // Both the cursor and selSys start at the first entry, the way back to the first page.
    set_top_cursor(game, 0);
    game.selSys = 0;
    add_menu(game, menu_sys_ctrl, menu_sys_draw, menu_sys_ret);
}
