// What there is to do: the story's chapters, side quests and daily missions, a card each.
#include "core/text.h"
#include "data/quests.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/charts.h"
#include "menu/item_list.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/top_menu.h"
#include "render/render.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

constexpr int tabs = 3, first_tab_key = 8, page_width = 960, white = 0xFFFFFF, brown = 0x450E09, orange = 0xFFAA00;
constexpr int first_side_quest = 130, first_mission = 150;
constexpr std::u16string_view names[tabs] = {u"ストーリー", u"クエスト", u"ミッション"};

int cards(const gameSystem& game) { return game.have_item_list_max; }
int quest_at(const gameSystem& game, int card) { return game.have_item_list[card]; }

// The next card that is still to be done, from the one after `card` on; -1 when there is none.
int next_running(const gameSystem& game, int card)
{
    for (int i = 1; i <= cards(game); ++i)
        if (const int at = (card + i) % cards(game); quest_state(game, quest_at(game, at)) == quest_runs) return at;
    return -1;
}

// What the player most likely looks for: a card that runs, else one that is nearly or wholly done.
int first_card(const gameSystem& game)
{
    for (const int state : {quest_runs, chapter_done, quest_done})
        for (int card = 0; card < cards(game); ++card)
            if (quest_state(game, quest_at(game, card)) == state) return card;
    return 0;
}

void open_tab(gameSystem& game, int tab)
{
    game.selGrp = tab;
    start_list(game);
    set_quest_list(game, static_cast<QuestList>(tab));
    const int card = first_card(game);
    const bool all_told = tab == story_quests && card == 0; // then the newest chapter
    game.itemIdx = game.itemIdxSta = all_told ? std::max(0, cards(game) - 1) : card;
}

void slide_to(gameSystem& game, int card, int direction)
{
    if (cards(game) < 2 || card == game.itemIdx) return;
    game.menu_flick_jump_idx = card;
    game.menu_pos_spd_x = -direction;
    game.menu_pos_add_x = 0;
    snd_req_sub(game, 26, 1);
}

void turn(gameSystem& game, int direction)
{
    if (cards(game) > 0) slide_to(game, (game.itemIdx + direction + cards(game)) % cards(game), direction);
}

void menu_memo_ctrl(gameSystem& game)
{
    if (sub_quest_to_report(game, false) && explains(game, chart_memo)) return;
    const int tapped = get_sc_key_idx(game.joyOldOffTrg) - first_tab_key;
    int tab = tapped >= 0 && tapped < tabs ? tapped : game.selGrp;
    if (game.joyTrg & _KEY_DIR_UP) tab = (tab + tabs - 1) % tabs;
    if (game.joyTrg & _KEY_DIR_DOWN) tab = (tab + 1) % tabs;
    if (tab != game.selGrp) {
        snd_req_sub(game, 27, 1);
        return open_tab(game, tab);
    }
    if (menu_flick_itemIdx_chk(game, 1) == PageFlick::none) {
        if (game.joyCnt & _KEY_DIR_LEFT || OnTap(game, _KEY_DIR_SC_UP, 105))
            turn(game, -1);
        else if (game.joyCnt & _KEY_DIR_RIGHT || OnTap(game, _KEY_DIR_SC_DN, 106))
            turn(game, 1);
        else if (game.joyTrg & _KEY_DIR_SELECT && cards(game) > 0)
            if (const int next = next_running(game, game.itemIdx); next >= 0) slide_to(game, next, 1);
    }
    menu_flic_itemIdx_ctrl(game, 1);
}

std::u16string number_of(int quest)
{
    const int tab = quest >= first_mission ? daily_missions : quest >= first_side_quest ? side_quests : story_quests;
    const int first = tab == daily_missions ? first_mission : tab == side_quests ? first_side_quest : 0;
    return std::u16string(names[tab]) + get_str_large_numL(quest - first + 1, 0);
}

void draw_request(gameSystem& game, int quest, int x)
{
    const auto& lines = quest_setumei_tbl[quest];
    constexpr std::u16string_view heads[] = {u"■　依頼主　■", u"■　場所　■"};
    for (int i = 0; i < 2; ++i) {
        __setColor(game, orange);
        drawString_sub(game, heads[i], x + (i == 0 ? 205 : 535), 241, 5);
        __setColor(game, white);
        drawString_sub(game, get_pname_chg(game, lines[i]), x + (i == 0 ? 205 : 535), 267, 5);
    }
    for (int i = 2; i < 4; ++i) drawString_sub(game, get_pname_chg(game, lines[i]), x + 385, 287 + 26 * (i - 2), 5);
    if (!lines[5].empty()) drawString_sub(game, u"クエスト報酬:" + get_pname_chg(game, lines[5]), x + 385, 362, 5);
}

void draw_card(gameSystem& game, int card, int x)
{
    constexpr int star = 761, no_star = 763, inset = 0x100000;
    const int quest = quest_at(game, card), state = quest_state(game, quest);
    const bool done = state == (quest < first_side_quest ? chapter_done : quest_done);
    window_draw(game, x + 285, 124, 200, 30, 0x4000, 1, 100, 100);
    window_draw(game, x + 85, 164, 600, 44, inset, 1, 100, 100);
    window_draw(game, x + 10, 224, 750, 172, inset, 1, 100, 100);
    __setColor(game, white);
    game.font_size = 17;
    drawString_sub(game, number_of(quest), x + 385, 130, 5);
    game.font_size = 23;
    drawString_sub(game, get_pname_chg(game, quest_name_tbl[quest]), x + 385, 174, 5);
    draw_ptn_sub(game, done ? star : no_star, x + 100, 176, 100, 100, 0);
    game.font_size = 17;
    if (quest >= first_side_quest && quest < first_mission) return draw_request(game, quest, x);
    int y = 252;
    for (const std::u16string_view line : quest_setumei_tbl[quest]) {
        drawString_sub(game, get_pname_chg(game, line), x + 385, y, 5);
        y += 30;
        if (y > 340) break;
    }
}

void draw_cards(gameSystem& game, int x)
{
    constexpr std::u16string_view none[tabs] = {u"進行中のストーリーがありません。",
                                                u"受注しているクエストがありません。",
                                                u"ストーリー１７を進行すると解放されます。"};
    __setColor(game, brown);
    game.font_size = 19;
    if (cards(game) == 0) return drawString_sub(game, none[game.selGrp], 480, 229, 1);
    const int slid = game.menu_pos_add_x, side = slid > 0 ? 1 : -1;
    setClipPush(game);
    setClip(game, 56, 0, 848, 640);
    draw_card(game, game.itemIdx, x + slid);
    const int next = game.menu_flick_jump_idx != -1 ? game.menu_flick_jump_idx : game.itemIdx - side;
    if (slid != 0 && next >= 0 && next < cards(game)) draw_card(game, next, x + slid - side * page_width);
    setClipPop(game);
}

void menu_memo_draw(gameSystem& game)
{
    const RectInt main = layout_rect(game, "main");
    window_draw(game, main.x + 3, main.y + 3, main.width, main.height, 4, 1, 0, 50);
    window_draw(game, main.x, main.y, main.width, main.height, 4, 1, 100, 100);
    drag_area_set_sub(game, 0, {0, 0, 960, 640});
    game.huti_col = game.shadow_col = 0;
    game.huti_alpha = game.shadow_alpha = 255;
    draw_cards(game, main.x + 50);
    draw_win_line(game, main.x + 40, main.y + 464, 790, 100);
    for (int i = 0; i < tabs; ++i)
        draw_list_tab(game, names[i], 260 + 220 * i, i == game.selGrp, false,
                      game.dialogFlg ? 0 : KEY_DIR_0 + first_tab_key + i, 200);
    draw_chart(game);
    if (cards(game) < 2 || game.menu_pos_spd_x != 0) return;
    menu_allow_draw(game, 63, 873, 268 - get_ptn_height(game, 749) / 2);
    __setColor(game, brown);
    drawString_sub(game, number_text(game.itemIdx + 1) + u" / " + number_text(cards(game)), 480, 436, 1);
}

void menu_memo_ret(gameSystem& game)
{
    game.selGrp = 0;
    game.not_flip_cnt = 2;
    game.sub_cock_draw_cancel_flg = 0;
    set_top_cursor(game, game.selMnu);
    kill_menu(game);
}

}

void menu_memo_init(gameSystem& game)
{
    game.sftKeyChg = 2;
    game.sftKeyChg2 = 0;
    game.sub_cock_draw_cancel_flg = 1;
    open_tab(game, story_quests);
    add_menu(game, menu_memo_ctrl, menu_memo_draw, menu_memo_ret);
}
