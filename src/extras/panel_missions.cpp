// Fifty small goals on five pages. A counter stops at its goal; the last goal of a page counts the others.
#include "core/store.h"
#include "data/missions.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>

namespace {

// One word for each mission, 1332 to 1381, with the pages one after another.
constexpr int first_counter = 1332, pages = 5, on_page = 10, missions = pages * on_page; // words of scr_hensu

short& counter(Rules& game, int mission) { return game.scr_hensu[first_counter + mission]; }

void recount_page(Rules& game, int mission)
{
    // For mission 23 the page is 20 to 29: missions 20 to 28 are counted and the sum goes to 29.
    // It is written directly, so it does not set off another recount.
    const int first = mission / on_page * on_page, last = first + on_page - 1;
    int done = 0;
    for (int m = first; m < last; ++m) done += PanelMissionClearChk(game, m);
    counter(game, last) = static_cast<short>(done);
}

int roles_set(const Rules& game, int character)
{
    int set = 0;
    // Each slot has four words, one per character, and -1 marks an empty one. The result is capped
    // at 2 even with three roles set.
    for (int slot = 0; slot < 3; ++slot) set += game.scr_hensu[word.role_slot[character + 4 * slot]] != -1;
    return std::min(set, 2);
}

int zircons(const Rules& game)
{
    int held = 0;
    for (int item = 489; item <= 495; ++item) held += get_have_item_num(game, item, 1);
    return held;
}

}

bool PanelMissionClearChk(const Rules& game, int mission)
{
    return game.scr_hensu[first_counter + mission] >= panelMissionData[mission].goal;
}

int panel_mission_counter(const Rules& game, int mission) { return game.scr_hensu[first_counter + mission]; }

void PanelMissionCounterSet(Rules& game, int mission, int value)
{
    // A counter only rises here, and once its goal is met it stays. The range test comes first
    // because the others use mission as an index.
    if (mission < 0 || mission >= missions || value <= counter(game, mission) || PanelMissionClearChk(game, mission))
        return;
    counter(game, mission) = static_cast<short>(std::min<int>(value, panelMissionData[mission].goal));
    // Cleared missions have returned above, so a page is recounted only at the moment a goal is
    // reached.
    if (PanelMissionClearChk(game, mission)) recount_page(game, mission);
}

void PanelMissionCounterAdd(Rules& game, int mission, int add)
{
    // The range is tested here as well, because the counter is read before PanelMissionCounterSet
    // can refuse the mission.
    if (mission >= 0 && mission < missions) PanelMissionCounterSet(game, mission, counter(game, mission) + add);
}

// The meaning of value depends on the mission: a character for 10, a role for 41, and unused for 8
// and 35.
void PanelMissionChk(Rules& game, int mission, int value)
{
    constexpr int highest_role = 9;
    switch (mission) {
    case 8: return PanelMissionCounterSet(game, mission, player_num_get(game));
    case 10: return PanelMissionCounterSet(game, mission, roles_set(game, value));
    case 35: return PanelMissionCounterSet(game, mission, zircons(game));
    case 41:
        // Only roles whose number ends in 9 count, with one point per 20 levels: level 59 gives 2.
        if (value % 10 == highest_role) PanelMissionCounterSet(game, mission, RoleMaxLvGet(game, value) / 20);
    }
}

int PanelMissionTabMax(const Rules& game)
{
    // A page opens when the last goal of the page before it is met: mission 9 opens the second.
    // The first is open from the start.
    int open = 1;
    while (open < pages && PanelMissionClearChk(game, open * on_page - 1)) ++open;
    return open;
}

bool panel_mission_paid(const Rules& game, int mission)
{
    // The reward bits are numbered from 1, hence mission + 1 here and in pay_panel_mission.
    return sint_bit_get(game.scr_hensu, word.mission_reward, word.mission_reward.length, mission + 1);
}

// A whole page is paid once for all games.
void pay_panel_mission(Rules& game, int mission)
{
    sint_bit_set(game.scr_hensu, word.mission_reward, word.mission_reward.length, mission + 1, true);
    if (mission % on_page == on_page - 1) game.sys_save[option.mission_reward[mission / on_page]] = 1;
}

bool PanelMissionAllChk(const Rules& game)
{
    for (int m = 0; m < PanelMissionTabMax(game) * on_page; ++m)
        if (m % on_page != on_page - 1 && PanelMissionClearChk(game, m) && !panel_mission_paid(game, m)) return true;
    return false;
}
