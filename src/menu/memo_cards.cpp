// The cards of the memo: who wants what, how far it has come, and what it earns.
#include "core/table.h"
#include "core/text.h"
#include "data/extras_texts.h"
#include "data/items.h"
#include "data/quests.h"
#include "data/text_colours.h"
#include "extras/extras.h"
#include "field/travel.h"
#include "input/input.h"
#include "menu/memo.h"
#include "menu/menu.h"
#include "menu/rewards.h"
#include "menu/work.h"
#include "render/render.h"
#include "script/script.h"

#include <algorithm>

namespace {

constexpr int page_width = 960, orange = 0xFFAA00;
constexpr int first_habitat = 95; // words of the daily missions

// Quest ids lie in three runs, tested from the highest down: chapters below 130, side quests from
// 130, missions from 150. Each run is numbered from 1, so 131 is side quest 2 and 152 is mission
// 3.
std::u16string number_of(int quest)
{
    if (quest >= first_mission) return u"ミッション" + get_str_large_numL(quest - first_mission + 1, 0);
    if (quest >= first_side_quest) return u"クエスト" + get_str_large_numL(quest - first_side_quest + 1, 0);
    return u"ストーリー" + get_str_large_numL(quest + 1, 0);
}

bool paid_today(const gameSystem& game, int quest)
{
    // The range test has to come first: for chapters and side quests the index would be negative.
    return quest >= first_mission && game.sys_save[option.daily_quest_done[quest - first_mission]];
}

void draw_left_to_fell(gameSystem& game, int quest, int x)
{
    const auto target = std::ranges::find(sub_quest_mon_cnt, quest, &QuestTarget::quest);
    // A quest without a row in the table, or one that is not running, gets no line.
    if (target == sub_quest_mon_cnt.end() || game.scr_flg[target->state_flag] != quest_runs) return;
    const int left = target->count - game.scr_flg[target->counter_flag];
    __setColor(game, orange);
    drawString_sub(game, u"残り討伐数：" + get_str_large_numL(left, 0), x + 385, 313, text_centred | text_outlined);
}

void draw_request(gameSystem& game, int quest, int x)
{
    // The columns mean different things by kind. For a side quest, 0 is the client, 1 the place, 2
    // and 3 the request and 5 the reward; chapters use 0 to 2 as plain text, missions 0 and 1.
    const auto& lines = quest_setumei_tbl[quest];
    constexpr std::u16string_view heads[] = {u"■　依頼主　■", u"■　場所　■"};
    for (int i = 0; i < 2; ++i) {
        __setColor(game, orange);
        drawString_sub(game, heads[i], x + (i == 0 ? 205 : 535), 208, text_centred | text_outlined);
        __setColor(game, white);
        drawString_sub(game, get_pname_chg(game, lines[i]), x + (i == 0 ? 205 : 535), 231,
                       text_centred | text_outlined);
    }
    for (int i = 2; i < 4; ++i)
        drawString_sub(game, get_pname_chg(game, lines[i]), x + 385, 262 + 25 * (i - 2), text_centred | text_outlined);
}

void draw_mission(gameSystem& game, int quest, int x)
{
    constexpr std::u16string_view over[] = {
        u"本日のこのミッションは達成済みです。", u"次回の更新時間は、午前０時です。ゲームプレイ中に",
        u"更新したい場合は、通信状態をご確認の上、進行状況を", u"セーブ後に一旦タイトルへ戻り、ロードをお試し下さい。"};
    if (paid_today(game, quest)) {
        for (int i = 0; i < 4; ++i) drawString_sub(game, over[i], x + 385, 226 + 26 * i, text_centred | text_outlined);
        return;
    }
    // Each mission has its own script variable for the area: quest 152 reads variable 95 + 2 = 97.
    const int area = game.scr_hensu[first_habitat + quest - first_mission];
    const auto& lines = quest_setumei_tbl[quest];
    // The area comes from a script variable, so it is checked before it serves as an index.
    // Outside the table the card shows no mission text.
    if (area < 0 || area >= static_cast<int>(seisoku_point_name.size())) return;
    drawString_sub(game, u"『" + std::u16string(seisoku_point_name[area]) + u"』", x + 385, 222,
                   text_centred | text_outlined);
    drawString_sub(game, lines[0], x + 385, 250, text_centred | text_outlined);
    drawString_sub(game, lines[1], x + 385, 278, text_centred | text_outlined);
}

void draw_button(gameSystem& game, int quest, int x)
{
    constexpr RectInt box{285, 347, 200, 36};
    const MemoAction action = memo_action(game, quest);
    // Chapters and finished quests have no button.
    if (action == MemoAction::none) return;
    // The button asks for taps only while the card stands still and no question, payment or
    // journey is under way.
    const bool mission = quest >= first_mission,
               rests = game.menu_pos_add_x == 0 && memo(game).state == MemoPage::browses;
    const std::u16string_view label = action == MemoAction::accept ? u"受注する"
                                      : action == MemoAction::report ? mission ? u"報酬を受け取る" : u"依頼主の下へ移動"
                                      : mission                      ? u"ミッション未達成"
                                                                     : u"クエスト未達成";
    // Reporting a side quest means a journey, so its button is dim where warping is impossible. It
    // still takes the key, and ask_for_journey then lets refuses_travel answer. Missions are
    // accepted and paid on the spot and do not depend on warping.
    const bool works = action != MemoAction::unfinished, dim = !works || (!mission && !CanMapWarp(game));
    const bool cursor = IsKeyPad(game) && memo(game).focus == MemoPage::on_button;
    // The returned amount shifts the label right and down together with the button.
    const int sunk =
        draw_win_cur_area(game, x + box.x, box.y, box.width, box.height, cursor ? window_lit_button : window_button, 1,
                          dim ? 50 : 100, 100, works && rests && !game.dialogFlg ? KEY_DIR_0 + memo_button_key : 0);
    __setColor(game, dim ? grey : cursor ? yellow : white);
    game.font_size = 19;
    drawString_sub(game, label, x + box.x + box.width / 2 + sunk, box.y + 8 + sunk, text_centred | text_outlined);
}

void draw_reward(gameSystem& game, int quest)
{
    std::u16string text = u"クエスト報酬:" + get_pname_chg(game, quest_setumei_tbl[quest][5]);
    // Missions take their reward from mission_rewards, counted from 150, and replace the text
    // built from the quest's row.
    if (quest >= first_mission) {
        const MissionReward& reward = row(mission_rewards, quest - first_mission);
        text = u"ミッション報酬:" + reward_text(reward.item, reward.count);
    }
    __setColor(game, white);
    game.font_size = 17;
    drawString_sub(game, text, 480, 35, text_centred | text_outlined);
}

void draw_card(gameSystem& game, int card, int x)
{
    constexpr int star = 761, no_star = 763;
    const int quest = memo_quest(game, card), state = quest_state(game, quest);
    // Chapters and quests have different end states, so the kind has to be known before the star
    // is chosen.
    const bool story = quest < first_side_quest, done = state == (story ? chapter_done : quest_done);
    window_draw(game, {x + 285, 94, 200, 30}, window_band);
    window_draw(game, {x + 85, 134, 600, 44}, window_inset);
    // The box of a quest ends at 194 + 146 = 340, just above its button at 347. A chapter has no
    // button and uses the room for a taller box.
    window_draw(game, {x + 10, 194, 750, story ? 200 : 146}, window_inset);
    __setColor(game, IsKeyPad(game) && memo(game).focus == MemoPage::on_card ? yellow : white);
    game.font_size = 17;
    drawString_sub(game, number_of(quest), x + 385, 100, text_centred | text_outlined);
    game.font_size = 23;
    drawString_sub(game, get_pname_chg(game, quest_name_tbl[quest]), x + 385, 144, text_centred | text_outlined);
    // draw_mission and the chapter lines set neither colour nor size, so they rely on the white
    // set here and the size 17 set below.
    __setColor(game, white);
    draw_ptn_sub(game, done ? star : no_star, x + 100, 143, 170, 170, 0);
    game.font_size = 17;
    if (quest >= first_mission) {
        draw_mission(game, quest, x);
    } else if (!story) {
        draw_request(game, quest, x);
    } else {
        for (int i = 0; i < 3; ++i)
            drawString_sub(game, get_pname_chg(game, quest_setumei_tbl[quest][i]), x + 385, 248 + 34 * i,
                           text_centred | text_outlined);
    }
    // A mission paid today fills the space with four lines, the last at 226 + 78 = 304, which
    // would run into the count at 313.
    if (!story && !paid_today(game, quest)) draw_left_to_fell(game, quest, x);
    draw_button(game, quest, x);
}

}

void draw_memo_cards(gameSystem& game, int x)
{
    constexpr std::u16string_view none[] = {u"進行中のストーリーがありません。", u"受注しているクエストがありません。",
                                            u"ストーリー１７を進行すると解放されます。"};
    // The length of the list that open_tab filled for the present tab.
    const int cards = game.have_item_list_max;
    if (memo(game).tab != story_quests) window_draw(game, {x, 20, 770, 46}, window_band);
    if (cards == 0) {
        __setColor(game, brown);
        game.font_size = 19;
        // Leaves before itemIdx is used, as an empty list has no quest to look up. The lines in
        // `none` follow the order of the tabs.
        return drawString_sub(game, none[memo(game).tab], 480, 229, text_centred);
    }
    // A slide to the right uncovers the card before, a slide to the left the one after. With slid
    // = 200 the present card is at x + 200 and its neighbour at x + 200 - 960 = x - 760.
    const int slid = game.menu_pos_add_x, side = slid > 0 ? 1 : -1;
    // The reward line has a fixed place and does not move with the card, so it is left out during
    // a slide.
    if (const int quest = memo_quest(game, game.itemIdx); quest >= first_side_quest && slid == 0)
        draw_reward(game, quest);
    setClipPush(game);
    // Sliding cards are cut off at x 56 and 904; the pop below lifts this again for what is drawn
    // later.
    setClip(game, 56, 0, 848, 640);
    draw_card(game, game.itemIdx, x + slid);
    // A jump names its own target, which need not be a neighbour: from the last card round to the
    // first, or to the card of a tapped dot.
    const int next = game.menu_flick_jump_idx != -1 ? game.menu_flick_jump_idx : game.itemIdx - side;
    // Dragging past either end finds no card there and leaves the space empty.
    if (slid != 0 && next >= 0 && next < cards) draw_card(game, next, x + slid - side * page_width);
    setClipPop(game);
}
