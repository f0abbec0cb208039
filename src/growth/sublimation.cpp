/*
 * Lists a character's open roles and raises the highest level a role can reach, for gold, teaching
 * skills along the way. why_not_raised() holds all the conditions; CanShouka() and through it
 * ShoukaOk() rest on it, so the reason shown and the actual refusal can't differ.
 */
#include "growth/sublimation.h"

#include "data/roles.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Roles are numbered through, ten to a character: character 2 has 20 to 29. The hidden one is
// therefore the last role of character 0.
constexpr int roles_a_hero = 10, hidden_role = 9;
constexpr int missions_of_raises[] = {21, 23, 31}, mission_of_highest_role = 41;

}

bool DividerUnLockChk(const Rules& game, int role)
{
    return role != hidden_role || std::ranges::all_of(divLockData, [&](const LockStep& step) {
               return game.scr_hensu[step.word] >= step.minimum;
           });
}

void ShoukaListSet(Rules& game, int character)
{
    game.have_item_list_max = 0;
    const int first = roles_a_hero * character;
    for (int role = first; role < first + roles_a_hero; ++role)
        if (IsRoleUnLock(game, role) && DividerUnLockChk(game, role))
            game.have_item_list[game.have_item_list_max++] = static_cast<short>(role);
}

// 1, 3, 5 and 7 times the first price.
int GetShoukaGold(const Rules& game, int role)
{
    // The -1 means that the role is at its highest, and callers test for a cost below 0.
    if (RoleMaxLvGet(game, role) >= highest_role_level) return -1;
    return roleShoukaExpense[RoleClassGet(role)] * (1 + 2 * GetShoukaCount(game, role));
}

std::u16string_view why_not_raised(const Rules& game, int role)
{
    const int cost = GetShoukaGold(game, role);
    // Has to come before the gold is compared, since a cost of -1 would pass as affordable.
    if (cost < 0) return u"これ以上は昇華できません。";
    if (RoleLvGet(game, role) < RoleMaxLvGet(game, role)) return u"ロールのレベルが最大でないため昇華できません。";
    if (sint_get(game.scr_hensu, word.gold) < cost) return u"所持金が足りないため、昇華できません。";
    return {};
}

bool CanShouka(const Rules& game, int role) { return why_not_raised(game, role).empty(); }

// The last raise of a highest role teaches two at once.
std::array<int, 2> skills_of_next_raise(const Rules& game, int role)
{
    if (GetShoukaGold(game, role) < 0) return {-1, -1};
    const int nth = GetShoukaCount(game, role);
    // True when this raise brings the maximum exactly to the highest level.
    const bool last = RoleMaxLvGet(game, role) + role_levels_a_raise == highest_role_level;
    return {GetShoukaSkill(role, nth), last ? GetShoukaSkill(role, nth + 1) : -1};
}

bool ShoukaOk(Rules& game, int role)
{
    if (!CanShouka(game, role)) return false;
    const int cost = GetShoukaGold(game, role), character = role / roles_a_hero;
    for (const int mission : missions_of_raises) PanelMissionCounterAdd(game, mission, 1);
    PanelMissionChk(game, mission_of_highest_role, role); // counts by the maximum before this raise
    // Has to be asked before the maximum goes up, because at the highest level the answer is no
    // skills at all. The cost is taken early for the same reason.
    const std::array<int, 2> learned = skills_of_next_raise(game, role);
    for (const int skill : learned)
        if (skill >= 0) SetCharaSkill(game, character, skill, true);
    if (learned[0] >= 0) all_stat_add(game, character, 0); // a new skill may raise stats
    game.scr_hensu[word.role_level_max[role]] += role_levels_a_raise;
    hen_gold_add(game, -cost);
    return true;
}
