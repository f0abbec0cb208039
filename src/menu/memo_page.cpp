// What there is to do: the keys of the memo, and what its cards lead to.
#include "core/text.h"
#include "data/dialogs.h"
#include "data/quests.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "field/travel.h"
#include "input/input.h"
#include "menu/charts.h"
#include "menu/item_list.h"
#include "menu/layout.h"
#include "menu/memo.h"
#include "menu/menu.h"
#include "menu/questions.h"
#include "menu/rewards.h"
#include "menu/top_menu.h"
#include "menu/work.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/messages.h"
#include "script/script.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

constexpr int tabs = 3;
// Indexed by tab: one dot stands for 10 chapters, 2 side quests or 1 mission.
constexpr std::array<int, tabs> cards_to_a_dot{10, 2, 1};
constexpr int dots_x = 480, dots_y = 440, dot_width = 16, dot_spacing = 30;

int cards(const gameSystem& game) { return game.have_item_list_max; }
int dots(gameSystem& game)
{
    const int to_a_dot = cards_to_a_dot[static_cast<std::size_t>(memo(game).tab)];
    // Rounds up, so a last group that is not full gets its dot: 25 chapters give (25 + 9) / 10 =
    // 3. No cards give 0.
    return (cards(game) + to_a_dot - 1) / to_a_dot;
}
bool is_done(const gameSystem& game, int quest)
{
    return quest_state(game, quest) == (quest < first_side_quest ? chapter_done : quest_done);
}
bool has_button(gameSystem& game)
{
    // Has to agree with memo_action, which offers nothing for chapters and finished quests. The
    // count is tested before the card is looked up, as the list may be empty.
    return memo(game).tab != story_quests && cards(game) > 0 && !is_done(game, memo_quest(game, game.itemIdx));
}

// The next card that is still to be done, from the one after `card` on; -1 when there is none.
int next_running(const gameSystem& game, int card)
{
    // Goes round the list and tries `card` itself last: with 5 cards and card 3 the order is 4, 0,
    // 1, 2, 3. An empty list never reaches the division.
    for (int i = 1; i <= cards(game); ++i)
        if (const int at = (card + i) % cards(game); quest_state(game, memo_quest(game, at)) == quest_runs) return at;
    return -1;
}

// What the player most likely looks for: a card that runs, else one that is nearly or wholly done.
int first_card(const gameSystem& game)
{
    // One pass over the list for each state, so a finished card is chosen only when no card is in
    // an earlier state.
    for (const int state : {quest_runs, chapter_done, quest_done})
        for (int card = 0; card < cards(game); ++card)
            if (quest_state(game, memo_quest(game, card)) == state) return card;
    return 0;
}

// The order matters: the list has to be filled before first_card can search it, and the cursor is
// set last, after start_list has put it at the beginning. The tab's number serves as the QuestList
// value, so the two must keep the same order.
void open_tab(gameSystem& game, int tab)
{
    memo(game).tab = tab;
    start_list(game);
    set_quest_list(game, static_cast<QuestList>(tab));
    const int card = first_card(game);
    const bool all_told = tab == story_quests && card == 0; // then the newest chapter
    // The max keeps the cursor at 0 when the list is empty.
    game.itemIdx = game.itemIdxSta = all_told ? std::max(0, cards(game) - 1) : card;
}

// Only starts the slide. itemIdx stays on the old card while menu_flick_jump_idx holds the target,
// which draw_memo_cards draws beside it; browse moves the slide on with menu_flic_itemIdx_ctrl.
void slide_to(gameSystem& game, int card, int direction)
{
    if (cards(game) < 2 || card == game.itemIdx) return;
    game.menu_flick_jump_idx = card;
    // The cards move against the direction of turning: going on to the next one is a slide to the
    // left, with the new card coming in from the right.
    game.menu_pos_spd_x = -direction;
    game.menu_pos_add_x = 0;
    snd_req_sub(game, cursor_sound, 1);
}

void turn(gameSystem& game, int direction)
{
    // Adding the count keeps the sum from going below zero: with 5 cards, one back from card 0 is
    // (0 - 1 + 5) % 5 = 4.
    if (cards(game) > 0) slide_to(game, (game.itemIdx + direction + cards(game)) % cards(game), direction);
}

// --- What the button does ---

void pay(gameSystem& game, int quest)
{
    constexpr int effect = 726, missions_paid = 22;
    // The SubQuest functions count from 130 for missions too, so mission 150 is their number 20.
    // When the reward cannot be taken, the state stays as it was and the player can press again.
    if (!SubQuestGetItem(game, quest - first_side_quest))
        return dialog(game, u"所持数を減らしてから受け取ってください。");
    AllSubQuestChk(game);
    PanelMissionCounterAdd(game, missions_paid, 1);
    begin_reward_effect(game, effect, {480, 320});
    // menu_memo_ctrl waits in this state for the effect to end and only then tells of the reward.
    memo(game).state = MemoPage::pays;
}

void ask_for_journey(gameSystem& game)
{
    if (refuses_travel(game)) return;
    open_question(game);
    memo(game).state = MemoPage::asks;
}

void press_button(gameSystem& game)
{
    const int quest = memo_quest(game, game.itemIdx);
    switch (memo_action(game, quest)) {
    case MemoAction::none:
    case MemoAction::unfinished: return;
    case MemoAction::accept:
        // memo_action compares this variable with 1, so from the next step the button offers the
        // report or shows the mission as unfinished. Only missions can be accepted here, so the
        // index is not negative.
        game.scr_hensu[word.daily_accepted[quest - first_mission]] = 1;
        return dialog(game, u"受注しました。");
    case MemoAction::report:
        snd_req_sub(game, confirm_sound, 1);
        // A mission is paid at once; for a side quest the player has to go to the client, so the
        // journey is asked about first.
        quest >= first_mission ? pay(game, quest) : ask_for_journey(game);
    }
}

void answer(gameSystem& game)
{
    const Answer given = dialog_ctrl(game, memo_answer_key);
    if (given == Answer::open) return;
    // A yes does not travel yet: it starts the closing wipe, and travel() waits for its end. A no
    // goes back to the cards.
    memo(game).state = given == Answer::yes ? MemoPage::travels : MemoPage::browses;
    if (given != Answer::yes) return;
    game.sftKeyChg = label_none;
    efe_set(game, wipe_iris_close, 10, 9999, 9999, 0);
}

void travel(gameSystem& game)
{
    disp_efe_ctrl(game);
    if (!(game.efe_draw_flg & wipe_ended)) return;
    // Taken before the top menu closes, while list and cursor still belong to the memo.
    const int quest = memo_quest(game, game.itemIdx) - first_side_quest;
    memo(game).state = MemoPage::browses;
    game.efe_draw_flg = 0;
    close_top_menu(game);
    travel_to_client(game, quest);
}

// --- The messages of the past ---

void look_back(gameSystem& game)
{
    snd_req_sub(game, confirm_sound, 1);
    // start_list resets the cursor on the way back, so the card is kept apart from it.
    memo(game).kept_card = game.itemIdx;
    memo(game).state = MemoPage::looks_back;
    game.menu_memo_jump = 1;
    game.menu_ret_cancel_flg = 1;
    game.not_flip_cnt = 2;
    rireki_init(game);
}

void return_from_the_past(gameSystem& game)
{
    // Runs each step while the messages are open, and undoes what look_back set once they are
    // gone.
    if (game.rireki_disp_flg) return;
    game.shared_data.sys_window_flg &= ~closed_screen;
    game.menu_memo_jump = 0;
    game.menu_ret_cancel_flg = 0;
    game.sftKeyChg = label_back;
    game.sftKeyChg2 = label_none;
    start_list(game);
    // Only the cursor is restored. The list is not filled again, so it must still hold this tab's
    // quests.
    game.itemIdx = game.itemIdxSta = memo(game).kept_card;
    memo(game).state = MemoPage::browses;
}

// --- Keys ---

// From top to bottom: the card, its button, the tabs.
void move_focus(gameSystem& game, int direction)
{
    MemoPage& page = memo(game);
    // The three places form a ring, and adding 3 avoids a negative remainder: up from the card is
    // (0 - 1 + 3) % 3 = 2, the tabs.
    int at = (page.focus + direction + 3) % 3;
    // Without a button, its place is skipped in the same direction.
    if (at == MemoPage::on_button && !has_button(game)) at = (at + direction + 3) % 3;
    // With fewer than two cards there is nothing to turn, so the card is no stop. Down from the
    // tabs then leads to the button if there is one, and up from the button to the tabs.
    if (at == MemoPage::on_card && cards(game) < 2)
        at = has_button(game) && direction > 0 ? MemoPage::on_button : MemoPage::on_tabs;
    if (at != page.focus) snd_req_sub(game, cursor_sound, 1);
    page.focus = static_cast<MemoPage::Focus>(at);
}

bool chose_tab(gameSystem& game, int tapped)
{
    // The caller passes the key less 8, so key 9 is tab 1. Keys that are not tabs fall outside the
    // range and change nothing.
    int tab = tapped >= 0 && tapped < tabs ? tapped : memo(game).tab;
    // A step to the left adds 2, which modulo 3 is one back without going below zero.
    if (memo(game).focus == MemoPage::on_tabs && game.joyTrg & (_KEY_DIR_LEFT | _KEY_DIR_RIGHT))
        tab = (tab + (game.joyTrg & _KEY_DIR_LEFT ? tabs - 1 : 1)) % tabs;
    if (tab == memo(game).tab) return false;
    snd_req_sub(game, confirm_sound, 1);
    open_tab(game, tab);
    return true;
}

void turn_cards(gameSystem& game)
{
    // A slide or drag that is under way comes before keys, arrows and dots.
    if (menu_flick_itemIdx_chk(game, 1) != PageFlick::none) return;
    // With the focus on the tabs, left and right choose a tab and must not turn the cards as well.
    // The arrows on screen work with any focus.
    const bool by_keys = memo(game).focus != MemoPage::on_tabs;
    if ((by_keys && game.joyCnt & _KEY_DIR_LEFT) || OnTap(game, _KEY_DIR_SC_UP, 105)) return turn(game, -1);
    if ((by_keys && game.joyCnt & _KEY_DIR_RIGHT) || OnTap(game, _KEY_DIR_SC_DN, 106)) return turn(game, 1);
    if (dots(game) < 2) return;
    // The touch function answers 1 + the dot, or 0 for none, so -1 here means no tap.
    const int dot = page_window_touch_ctrl(game, dots_x, dots_y, dot_width, dot_spacing, dots(game)) - 1;
    const int to_a_dot = cards_to_a_dot[static_cast<std::size_t>(memo(game).tab)];
    // A dot leads to the first card of its group: the third dot of the chapters goes to card 20.
    // From card 27, already in that group (27 / 10 = 2), it does nothing.
    if (dot >= 0 && dot != game.itemIdx / to_a_dot)
        slide_to(game, dot * to_a_dot, dot * to_a_dot > game.itemIdx ? 1 : -1);
}

void browse(gameSystem& game)
{
    const int key = get_sc_key_idx(game.joyOldOffTrg);
    // During a slide itemIdx still names the card that is leaving, so the button, the tabs and the
    // other keys wait until the cards rest.
    if (game.menu_pos_spd_x == 0) {
        if (key == memo_backlog_key || Input_GetButtonDown(game, pad_x)) return look_back(game);
        if (chose_tab(game, key - memo_tab_key)) return;
        if (key == memo_button_key && has_button(game)) return press_button(game);
        if (game.joyTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN)) return move_focus(game, game.joyTrg & _KEY_DIR_UP ? -1 : 1);
        if (game.joyTrg & _KEY_DIR_SELECT) {
            if (memo(game).focus == MemoPage::on_button && has_button(game)) return press_button(game);
            // Confirm without a button under the focus goes on to the next running quest. When
            // that is the present card, slide_to ignores it.
            if (const int next = cards(game) > 0 ? next_running(game, game.itemIdx) : -1; next >= 0)
                slide_to(game, next, 1);
        }
    }
    turn_cards(game);
    // Moves on whatever slide was begun, here or in an earlier step, so it has to run while the
    // keys above are shut out.
    menu_flic_itemIdx_ctrl(game, 1);
}

void menu_memo_ctrl(gameSystem& game)
{
    // Every state but browses returns from the switch, so keys cannot reach the cards beneath a
    // question, an effect or the old messages.
    switch (memo(game).state) {
    case MemoPage::looks_back: return return_from_the_past(game);
    case MemoPage::asks: return answer(game);
    case MemoPage::travels: return travel(game);
    case MemoPage::pays:
        if (reward_effect_plays(game)) return;
        memo(game).state = MemoPage::browses;
        return dialog(game, u"報酬を受け取りました。");
    case MemoPage::browses: break;
    }
    if (sub_quest_to_report(game, false) && explains(game, chart_memo)) return;
    browse(game);
}

// --- Drawing ---

void draw_journey_question(gameSystem& game)
{
    const Question& asked = question(question_travel);
    const std::u16string line = question_about(question_travel, quest_setumei_tbl[memo_quest(game, game.itemIdx)][1]);
    // The window takes views and not strings, so `line` has to live until the call below is done.
    const std::u16string_view view = line;
    // The darkness follows the dialog's clock: 2 gives 2 * 127 / 5 = 50, and 5 gives 127.
    back_mesh_draw(game, game.dialogAniTime * 127 / 5);
    sel_window_draw_sub(game, 5, 220, {&view, 1}, {asked.answers.data(), asked.answers.size()}, 2, game.selAsk,
                        KEY_DIR_0 + memo_answer_key, 0, 1, 0, brown);
}

void menu_memo_draw(gameSystem& game)
{
    constexpr std::u16string_view names[tabs] = {u"ストーリー", u"クエスト", u"ミッション"};
    constexpr int missions_known = 130, note = 808, note_caption = 847;
    const MemoPage& page = memo(game);
    // While something lies over the cards, the tabs and the note pass 0 as their key and no drag
    // area is set.
    const bool free = page.state == MemoPage::browses && !game.dialogFlg;
    const RectInt main = layout_rect(game, "main");
    draw_raised_window(game, main, window_panel);
    if (free) drag_area_set_sub(game, 0, {0, 0, 960, 640});
    set_black_outlines(game);
    draw_memo_cards(game, main.x + 50);
    draw_win_line(game, main.x + 40, main.y + 464, 790, 100);
    for (int i = 0; i < tabs; ++i) {
        // Only the name is hidden; the tab can still be chosen.
        const bool hidden = i == daily_missions && game.scr_hensu[word.story] < missions_known;
        const bool cursor = IsKeyPad(game) && page.focus == MemoPage::on_tabs;
        draw_list_tab(game, hidden ? u"？？？？？" : names[i], 260 + 220 * i, i == memo(game).tab, cursor,
                      free ? KEY_DIR_0 + memo_tab_key + i : 0, 200);
    }
    if (page.state != MemoPage::looks_back)
        menuSoftButtonDraw(game, note, note_caption, 1, free ? KEY_DIR_0 + memo_backlog_key : 0, 100);
    if (cards(game) > 1 && game.menu_pos_spd_x == 0 && free)
        menu_allow_draw(game, 63, 873, 268 - get_ptn_height(game, 749) / 2);
    // Uses the same constants as the touch test in turn_cards, so a tap meets the dot that is
    // seen.
    if (dots(game) > 1)
        page_window_draw(game, dots_x, dots_y, dot_width, dot_spacing, dots(game),
                         game.itemIdx / cards_to_a_dot[static_cast<std::size_t>(memo(game).tab)], 0, 960);
    // From here on the order is one of layers: the dimming covers the cards, the question lies
    // above it, and the wipe covers both.
    dim_behind_reward(game);
    if (page.state == MemoPage::asks) draw_journey_question(game);
    if (page.state == MemoPage::travels) efe_draw(game);
    draw_chart(game);
}

// What lies over the cards closes first.
void menu_memo_ret(gameSystem& game)
{
    MemoPage& page = memo(game);
    // The back key does nothing here: the wipe has to end in travel(), which closes the menu.
    if (page.state == MemoPage::travels) return;
    // Back does not close the memo during the effect. The step is passed on to the control
    // function so that the payment still comes to its end.
    if (page.state == MemoPage::pays) return menu_memo_ctrl(game);
    if (page.state == MemoPage::asks) {
        page.state = MemoPage::browses;
        return;
    }
    game.not_flip_cnt = 2;
    game.sub_cock_draw_cancel_flg = 0;
    set_top_cursor(game, game.selMnu);
    kill_menu(game);
}

}

MemoPage& memo(gameSystem& game) { return menu_work(game).memo; }
// `card` is not checked: callers make sure that it is below have_item_list_max.
int memo_quest(const gameSystem& game, int card) { return game.have_item_list[card]; }

MemoAction memo_action(const gameSystem& game, int quest)
{
    if (quest < first_side_quest || is_done(game, quest)) return MemoAction::none;
    // Side quests count as accepted without a test; only missions have a variable for it.
    const bool accepted = quest < first_mission || game.scr_hensu[word.daily_accepted[quest - first_mission]] == 1;
    if (!accepted) return MemoAction::accept;
    return SubQuestClearCheck(game, quest - first_side_quest) ? MemoAction::report : MemoAction::unfinished;
}

void menu_memo_init(gameSystem& game)
{
    game.sub_cock_draw_cancel_flg = 1;
    game.page_window_touch_id = game.page_window_touch_idx = -1;
    // The page lives in the menus' shared work and outlasts the menu, so state, focus and tab of
    // the last visit are cleared.
    memo(game) = {};
    open_tab(game, story_quests);
    // Comes after open_tab, as the count is that of the list just filled. With a pad, or with no
    // second card to turn to, the focus starts on the tabs.
    if (IsKeyPad(game) || cards(game) < 2) memo(game).focus = MemoPage::on_tabs;
    add_menu(game, menu_memo_ctrl, menu_memo_draw, menu_memo_ret);
}
