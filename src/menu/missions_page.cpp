// The small goals, a page of nine and what the whole page earns; a second tap takes the reward.
#include "core/phases.h"
#include "core/text.h"
#include "data/extras_texts.h"
#include "data/items.h"
#include "data/missions.h"
#include "data/roles.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "extras/extras.h"
#include "input/input.h"
#include "menu/charts.h"
#include "menu/layout.h"
#include "menu/menu.h"
#include "menu/rewards.h"
#include "menu/work.h"
#include "party/pieces.h"
#include "render/render.h"
#include "save/save.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// A tab holds ten missions in a row: places 0 to 8 are the goals and place 9 the reward for the
// page. So mission 24 is place 4 of tab 2, and that tab's page reward is mission 29. Place 10 is
// the row of tabs and stands for no mission.
constexpr int on_page = 10, whole_page = 9, tab_row = 10, first_tab_key = 12;
constexpr int first_crystal = 496;
// PanelMissionDraw picks a name by the number of the tab, so PanelMissionTabMax may not go beyond
// the five names here.
constexpr std::u16string_view tab_names[] = {u"初　級", u"中　級", u"上　級", u"超　級", u"チンチラ級"};

void tell(gameSystem& game, std::u16string text)
{
    dialog(game, text);
    game.dialog_draw_out = 1;
}

std::u16string no_room_text(int item)
{
    if (is_in(weapons, item)) return u"武器はこれ以上持てません。";
    if (is_in(armour, item)) return u"防具はこれ以上持てません。";
    return std::u16string(GetItemName(item)) + u"は所持限界数を超えるため受け取れません。";
}

MissionsPage& page(gameSystem& game) { return menu_work(game).missions; }
// Holds for places 0 to 9. On the row of tabs it would run into the next tab: tab 0 with place 10
// gives mission 10, so callers have to rule that place out first.
int chosen_mission(gameSystem& game) { return page(game).tab * on_page + page(game).place; }

// Checks the chosen mission and starts the effect, but gives nothing yet: PanelMissionCtrl calls
// pay once the effect has ended. A mission already paid, not cleared or without room for its
// reward ends in a message and leaves pays unset.
void claim(gameSystem& game)
{
    constexpr int for_a_page = 497, for_a_mission = 495;
    const int mission = chosen_mission(game);
    const PanelMission& goal = panelMissionData[mission];
    snd_req_sub(game, confirm_sound, 1);
    if (panel_mission_paid(game, mission)) return tell(game, u"既に報酬受け取り済みです。");
    if (!PanelMissionClearChk(game, mission)) return tell(game, u"まだ条件をクリアしていません。");
    if (!has_room_for(game, goal.item, goal.count)) // coins that a treasure adds may go over the top
        return tell(game, no_room_text(goal.item));
    begin_reward_effect(game, page(game).place == whole_page ? for_a_page : for_a_mission, {466, 320});
    page(game).pays = true;
}

// When the effect has ended.
void pay(gameSystem& game)
{
    // Still the mission that claim checked, since PanelMissionCtrl reads no keys while pays is set
    // and so the cursor cannot move.
    const int mission = chosen_mission(game);
    const auto [item, amount, goal] = panelMissionData[mission];
    const int count = reward_amount(game, item, amount);
    // Cleared here so that the next frame does not pay again.
    page(game).pays = false;
    pay_panel_mission(game, mission);
    setRecord(game, system_record, game.sys_save);
    give_reward(game, item, count);
    const std::u16string text = reward_text(item, count) + u"　を受け取った！";
    // Item 498 is entry 2 of the table. Item 495 gives -1 and falls outside, as does one past the
    // end; both get the plain text. The entry divided by ten is the character, so 37 names
    // character 3.
    if (const int crystal = item - first_crystal;
        crystal >= 0 && crystal < static_cast<int>(sinshouUnLockRole.size())) {
        tell(game, get_chr_name(game, sinshouUnLockRole[crystal] / 10) + u"のロール会得アイテム");
        game.diaSubStr = text;
    } else {
        tell(game, text);
    }
    game.msgIcon = get_item_icon(item);
}

// The first one that can be received, else the first that is still to be done; -1 when all have been received.
int first_of_interest(const gameSystem& game)
{
    const int missions = PanelMissionTabMax(game) * on_page;
    // The first pass wants missions cleared but not paid, the second takes what is not paid. With
    // 3 still to be done and 17 ready to be received, 17 is returned although 3 comes first.
    for (const bool cleared : {true, false})
        for (int m = 0; m < missions; ++m)
            if (!panel_mission_paid(game, m) && (!cleared || PanelMissionClearChk(game, m))) return m;
    return -1;
}

// Puts the cursor on the row of tabs, so select pressed right after does not claim anything. The
// place and the key layout have to move together, because PanelMissionCtrl later copies
// hard_key_now back into the place.
void show_tab(gameSystem& game, int tab)
{
    page(game).tab = tab;
    page(game).place = tab_row;
    hard_key_move(game, tab_row);
    snd_req_sub(game, cursor_sound, 1);
}

void leave(gameSystem& game)
{
    hard_key_init(game, 18, 1, 2, 0, 0);
    close_screen(game);
}

struct Look {
    bool paid, cursor;
    int shade() const { return paid ? 50 : 100; }
    int text() const { return paid ? dark_grey : cursor ? yellow : brown; }
};

Look look_of(gameSystem& game, int place)
{
    return {panel_mission_paid(game, page(game).tab * on_page + place), page(game).place == place};
}

void draw_frame(gameSystem& game, int place, int x, int y, int width)
{
    const Look look = look_of(game, place);
    draw_win_cur_area(game, x, y, width, 110, look.cursor ? window_lit_cell : window_cell, 1, look.shade(), 100,
                      game.dialogFlg ? 0 : KEY_DIR_0 + place);
}

void draw_progress(gameSystem& game, int mission, int middle, int reward_y, int progress_y, const Look& look)
{
    constexpr int star = 761, no_star = 763;
    const PanelMission& goal = panelMissionData[mission];
    __setColor(game, look.paid ? grey : white);
    game.font_size = 14;
    drawString_sub(game, u"報酬:" + std::u16string(GetItemName(goal.item)) + u"x" + number_text(goal.count), middle,
                   reward_y, look.paid ? text_centred : text_centred | text_outlined);
    const std::u16string progress = u"進捗:" + get_str_large_numL(panel_mission_counter(game, mission), 0) + u"／" +
                                    get_str_large_numL(goal.goal, 0);
    // The text sits 8 to the right of the middle to leave room for the star. With the middle at
    // 205 and a text 100 wide, the text begins at 163 and the star is placed at 141.
    drawString_sub(game, progress, middle + 8, progress_y, look.paid ? text_centred : text_centred | text_outlined);
    draw_ptn_sub(game, PanelMissionClearChk(game, mission) ? star : no_star,
                 middle - str_getWidth(game, progress) / 2 - 14, progress_y, 100, 100, 0);
}

void draw_task(gameSystem& game, int place)
{
    constexpr int stamp = 858;
    // Three to a row: place 4 is column 1 of row 1, at x 345 and y 200.
    const int mission = page(game).tab * on_page + place, x = 75 + 270 * (place % 3), y = 84 + 116 * (place / 3);
    const Look look = look_of(game, place);
    draw_frame(game, place, x, y, 260);
    window_draw(game, x + 10, y + 56, 240, 22, window_inset, 1, look.shade(), 100);
    window_draw(game, x + 35, y + 80, 190, 22, window_inset, 1, look.shade(), 100);
    const TwoLines& title = panelMissionStr[mission].panel;
    // A title of one line goes to y + 22, about halfway between the two lines at y + 10 and y +
    // 32.
    const int lower = title.second.empty() ? 12 : 0, outline = look.cursor && !look.paid ? text_outlined : text_plain;
    __setColor(game, look.text());
    game.font_size = 17;
    drawString_sub(game, title.first, x + 130, y + 10 + lower, text_centred | outline);
    drawString_sub(game, title.second, x + 130, y + 32, text_centred | outline);
    draw_progress(game, mission, x + 130, y + 60, y + 84, look);
    if (look.paid) draw_ptn_sub(game, stamp, x + 3, y + 2, 35, 35, 0);
}

void draw_whole_page(gameSystem& game)
{
    constexpr int complete = 851, stamp = 858, x = 305, y = 438;
    const int mission = page(game).tab * on_page + whole_page;
    const Look look = look_of(game, whole_page);
    draw_frame(game, whole_page, x, y, 340);
    window_draw(game, x + 50, y + 60, 240, 20, window_inset, 1, look.shade(), 100);
    window_draw(game, x + 65, y + 81, 210, 20, window_inset, 1, look.shade(), 100);
    draw_ptn_sub2(game, complete, x + 55, y + 4, 100, 100, 0, 100, PanelMissionClearChk(game, mission) ? 100 : 50);
    draw_progress(game, mission, x + 170, y + 63, y + 84, look);
    if (look.paid) draw_ptn_sub(game, stamp, x + 3, y + 4, 45, 45, 0);
}

void draw_hint(gameSystem& game)
{
    __setColor(game, white);
    game.font_size = 17;
    if (page(game).place == tab_row)
        return drawString_sub(game, u"ミッションをクリアして報酬を受け取ろう！", 480, 33, text_centred | text_outlined);
    const TwoLines& hint = panelMissionStr[chosen_mission(game)].hint;
    drawString_sub(game, get_pname_chg(game, hint.first), 480, 22, text_centred | text_outlined);
    drawString_sub(game, get_pname_chg(game, hint.second), 480, 44, text_centred | text_outlined);
}

}

void PanelMissionInit(gameSystem& game)
{
    const int mission = first_of_interest(game), tabs = PanelMissionTabMax(game);
    // With nothing left to receive, mission is -1 and max keeps the tab at 0. Mission 17 opens tab
    // 1 at place 7.
    page(game).tab = std::max(mission, 0) / on_page;
    // When all rewards are received the cursor waits on the tabs, or on the first goal if there is
    // a single tab.
    page(game).place = mission >= 0 ? mission % on_page : tabs > 1 ? tab_row : 0;
    hard_key_data_init(game, tabs > 1 ? 15 : 16, page(game).place);
    page(game).pays = false;
    panel_comes(game);
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
    game.shared_data.key_spr_not_draw = 1;
    // bk_gamPha is not set here although close_screen returns to it; it must already hold the
    // phase to go back to, as open_screen leaves it.
    game.gamPha = phase_missions_run;
    MapBloomOff(game);
    MapNameEffectClear(game);
}

void PanelMissionCtrl(gameSystem& game)
{
    const SlideStep slides = menu_fade_update(game);
    if (slides == SlideStep::has_left) return leave(game);
    if (slides == SlideStep::moves || game.dialogFlg || explains(game, chart_missions)) return;
    if (page(game).pays) {
        if (!reward_effect_plays(game)) pay(game);
        return;
    }
    const int key = get_sc_key_idx(game.joyOldOffTrg), tabs = PanelMissionTabMax(game);
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        // This starts the way out; leave follows in a later frame, when menu_fade_update reports
        // has_left.
        panel_leaves(game);
        return;
    }
    if (key >= first_tab_key && key < first_tab_key + tabs) return show_tab(game, key - first_tab_key);
    // Select acts on the place of the cursor, otherwise the tapped key counts. On the row of tabs
    // select gives 10, which is past whole_page and claims nothing.
    const int chosen = game.joyTrg & _KEY_DIR_SELECT ? page(game).place : key;
    if (chosen >= 0 && chosen <= whole_page) {
        if (chosen == page(game).place) return claim(game);
        page(game).place = chosen;
        hard_key_move(game, chosen);
        return snd_req_sub(game, cursor_sound, 1);
    }
    // Adding tabs - 1 is one step back without a negative number: from tab 0 of 5 left gives 4,
    // and from tab 4 right gives 0.
    if (page(game).place == tab_row && game.joyTrg & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT))
        return show_tab(game, (page(game).tab + (game.joyTrg & _KEY_DIR_RIGHT ? 1 : tabs - 1)) % tabs);
    if (!(game.joyCnt & DEF_KEY_MOVE)) return;
    hard_key_ctrl(game, true);
    page(game).place = game.hard_key_now;
}

void PanelMissionDraw(gameSystem& game)
{
    const RectInt main = layout_rect(game, "panelMissionLayoutData.main"),
                  help = layout_rect(game, "panelMissionLayoutData.description_win");
    const auto [slid, ground_alpha] = get_fade_ofsY(game);
    draw_menu_back_alpha(game, ground_alpha);
    // What is drawn up to the matching subtraction slides with the panel. The background before it
    // and the dimming and chart after it stay put; without the subtraction the offset would carry
    // over to them.
    game.draw_ofy += static_cast<float>(slid);
    draw_raised_window(game, main, window_panel);
    window_draw(game, {main.x + help.x, main.y + help.y, help.width, help.height}, window_band);
    set_black_outlines(game);
    draw_hint(game);
    for (int place = 0; place < whole_page; ++place) draw_task(game, place);
    draw_whole_page(game);
    const int tabs = PanelMissionTabMax(game);
    for (int i = 0; i < tabs; ++i) {
        // Centres the tabs on x 475: three of them stand at 315, 475 and 635.
        const int x = 475 - 80 * (tabs - 1) + 160 * i, y = main.y + 562;
        const bool open = i == page(game).tab, cursor = open && IsKeyPad(game) && page(game).place == tab_row;
        window_draw(game, x - 75, y, 150, 36,
                    cursor ? window_lit_button
                    : open ? window_open_button
                           : window_button,
                    1, 100, 100);
        __setColor(game, cursor ? yellow : white);
        game.font_size = 19;
        drawString_sub(game, tab_names[i], x, y + 8, text_centred | text_outlined);
        // The touch area is taller than the button, 52 against 36, and begins 8 above it. A single
        // tab gets none, as there is nothing to change to.
        if (tabs > 1 && !game.dialogFlg) sys_key_req(game, KEY_DIR_0 + first_tab_key + i, x - 75, y - 8, 150, 52, 2);
    }
    game.draw_ofy -= static_cast<float>(slid);
    dim_behind_reward(game);
    draw_chart(game);
}
