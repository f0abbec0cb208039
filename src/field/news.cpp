// What the player has to be told between two steps: quests that can be reported, roles that can be taken, effects that
// have ended.
#include "core/table.h"
#include "data/items.h"
#include "data/quests.h"
#include "data/roles.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "field/player.h"
#include "figures/figures.h"
#include "party/party.h"
#include "script/script.h"

namespace {

enum Notice { effect_ended, quest_due, daily_quest_due };
// Quest 5 has name row 135; quests 20 to 22 land on rows 150 to 152, which makes tell_quest report
// them as daily.
constexpr int first_quest_name = 130, first_daily_name = 150, side_quests = 23;

void tell(gameSystem& game, int event)
{
    game.eve_chr_num = 0;
    start_event(game, event);
}

void queue_quests(gameSystem& game)
{
    for (int quest = 0; quest < side_quests; ++quest) {
        short& told = game.scr_hensu[quest < 20 ? word.quest_told[quest] : word.late_quest_told[quest - 20]];
        if (told != 0 || !SubQuestClearCheck(game, quest)) continue;
        if (game.que_keep_max >= static_cast<int>(game.que_keep_data.size())) return; // the others wait for their turn
        // The mark is set only once a place in the queue is certain, so a quest that finds it full
        // is asked about again on a later call.
        told = 1;
        game.que_keep_data[static_cast<std::size_t>(game.que_keep_max++)][1] = quest;
    }
}

void queue_ended_effect(gameSystem& game)
{
    if (game.itemEatKeep == -1) return;
    const auto [x, y] = player_position(game);
    // When something is in the way, the variable numbered hensuEatKeep gets numEatKeep instead.
    // Both ways the request is then cleared, so it is not tried again.
    if (gctrl_chr_idx_search_sub(game, game.plyIdx, x, y, 0x80, 0) == -1)
        set_eat_data(game, 0, game.itemEatKeep);
    else if (game.hensuEatKeep != -1)
        game.scr_hensu[game.hensuEatKeep] = static_cast<short>(game.numEatKeep); // ends when nobody is in the way
    game.itemEatKeep = game.hensuEatKeep = -1;
    game.numEatKeep = 0;
}

bool tell_quest(gameSystem& game)
{
    if (game.que_keep_max <= 0) return false;
    // Taken from the end: quests 3 and 7 queued in one call are told as 7, then 3.
    const int name = game.que_keep_data[static_cast<std::size_t>(--game.que_keep_max)][1] + first_quest_name;
    game.code_put_work_str[0] = get_pname_chg(game, row_or(quest_name_tbl, name));
    game.scr_hensu[word.notice_kind] = name >= first_daily_name ? daily_quest_due : quest_due;
    tell(game, event_notice);
    return true;
}

bool tell_role(gameSystem& game)
{
    if (game.unlockRoleMax <= 0) return false;
    const int role = game.unlockRoleData[static_cast<std::size_t>(--game.unlockRoleMax)];
    // Role 23 belongs to character 2, and its name is row 23.
    game.code_put_work_str[0] = get_chr_name(game, role / 10);
    game.code_put_work_str[1] = row_or(roleNameTbl, role);
    tell(game, event_role);
    return true;
}

bool tell_ended_effect(gameSystem& game)
{
    if (game.eat_keep_max <= 0) return false;
    const auto [of_skill, number] = game.eat_keep_data[static_cast<std::size_t>(--game.eat_keep_max)];
    game.code_put_work_str[0] =
        of_skill ? get_pname_chg(game, row_or(skill_name_tbl, number)) : std::u16string(row_or(item_nam_tbl, number));
    game.scr_hensu[word.notice_kind] = effect_ended;
    tell(game, event_notice);
    return true;
}

}

// Starts at most one event a call, because the notices share code_put_work_str and the event
// variables, and a second would overwrite the first. An ended effect is looked at only when no
// quest or role was told.
bool tell_news(gameSystem& game)
{
    if (!scripts_rest(game)) return false;
    queue_quests(game);
    if (tell_quest(game) || tell_role(game)) return true;
    queue_ended_effect(game);
    return tell_ended_effect(game);
}
