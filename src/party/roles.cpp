// Roles, and the skills that come with them.
#include "data/roles.h"

#include "battle/battle.h"
#include "core/table.h"
#include "data/damage_bonuses.h"
#include "data/fields.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>

namespace {

constexpr int heroes = 4, roles_a_hero = 10, roles = 40;
constexpr int skills_a_role = 6, sublimations_a_hero = 26, first_beast = 344;
constexpr int unlearned = 351; // on top of a skill's number in lists
constexpr std::array<int, 3> missions_of_new_role{20, 33, 43};

enum Tab { sublimation_tab = 40, beast_tab = 41, empty_tab = 99 };

bool is_role(int role) { return role >= 0 && role < roles; }

// Which of a hero's 26 sublimation skills belong to a role.
struct Range {
    int first, count;
};
Range sublimation_skills(int role)
{
    // The 26 skills split into 6 roles with 2, 3 roles with 3 and 1 role with 5. Role 17 is the
    // second of its class for hero 1, so its three skills start at 26 + 12 + 3 * 1 = 41 past
    // first_sublimation.
    const int k = role % roles_a_hero, base = first_sublimation + sublimations_a_hero * (role / roles_a_hero);
    constexpr std::array<int, 3> first_of_class{0, 12, 21}, count{2, 3, 5};
    const int c = role_class(role);
    return {base + first_of_class[c] + count[c] * RoleNoInClassGet(k), count[c]};
}

void add_tab(Rules& game, int type, std::u16string_view name)
{
    // Type and name share an index, so the count goes up only after both are stored.
    game.useSkillTypeTbl[game.useSkillTypeMax] = static_cast<ubyte>(type);
    game.useSkillTabName[game.useSkillTypeMax++] = name;
}

bool in_a_role_slot(const Rules& game, int character, int role)
{
    for (int i = 0; i < 3; ++i)
        if (game.scr_hensu[word.role_slot[character + 4 * i]] == role) return true;
    return false;
}

}

bool IsRoleUnLock(const Rules& game, int role)
{
    return sint_bit_get(game.scr_hensu, word.roles_unlocked, 3, role + 1);
}

void RoleUnLock(Rules& game, int role)
{
    // Leaving early for a role already unlocked keeps the missions below from counting it twice.
    if (!is_role(role) || IsRoleUnLock(game, role)) return;
    auto& words = game.scr_hensu;
    sint_bit_set(words, word.roles_unlocked, 3, role + 1, true);
    // Teaches the first of the role's six skills, whatever its level; magic_master_chk adds others
    // as the level rises. Role 13 belongs to hero 1 and starts at skill 78.
    SetCharaSkill(game, role / roles_a_hero, skills_a_role * role, true);
    for (const int mission : missions_of_new_role) PanelMissionCounterAdd(game, mission, 1);
    constexpr int winter_castle = 16;
    switch (role) { // the story waits for these
    case 2: words[word.role_2_story] = 1; break;
    case 4:
        words[word.role_4_story] = 1;
        game.scr_flg[flag.map_entry[winter_castle]] = static_cast<sbyte>(EMapInEveTyp::HidePlayer); // as at first
        break;
    case 8: words[word.side_quest[24]] = 10; break;
    case 12: words[word.side_quest[23]] = 10; break;
    }
}

void UnlockRoleDataSet(Rules& game, int role)
{
    auto& roles_told = game.unlockRoleData;
    // The newest role goes to the front, and once the list is full the oldest falls off the end.
    std::shift_right(roles_told.begin(), roles_told.end(), 1);
    roles_told[0] = role;
    game.unlockRoleMax = std::min<int>(game.unlockRoleMax + 1, roles_told.size());
}

// The stored level counts from 0, so a valid role starts at 1 and a result of 0 means no role.
int RoleLvGet(const Rules& game, int role) { return is_role(role) ? game.scr_hensu[word.role_level[role]] + 1 : 0; }

int RoleExpGet(const Rules& game, int role)
{
    return is_role(role) ? sint_get(game.scr_hensu, word.role_exp[2 * role]) : 0;
}

int RoleNextExpGet(const Rules& game, int role)
{
    const int level = RoleLvGet(game, role);
    // The class offset picks where the role's class begins in the shared table: with offset 0,
    // level 1 reads row 0. The result is what is still missing, not the total.
    return row_or(ply_next_skill_lv, level + roleClassLvOfsTbl[RoleClassGet(role)] - 1) - RoleExpGet(game, role);
}

int RoleMaxLvGet(const Rules& game, int role) { return is_role(role) ? game.scr_hensu[word.role_level_max[role]] : 0; }
// A maximum of 20 gives 0, 40 gives 1 and 60 gives 2. An invalid role has maximum 0 and gives -1.
int GetShoukaCount(const Rules& game, int role) { return (RoleMaxLvGet(game, role) - 20) / 20; }
int RoleClassGet(int role) { return role_class(role); }

int RoleNoInClassGet(int role)
{
    // Roles 0 to 5, 6 to 8 and 9 of a hero each count from 0 again, so role 17 gives 1.
    const int k = role % roles_a_hero;
    return k < 6 ? k : k < 9 ? k - 6 : 0;
}

bool IsSkillMaster(const Rules& game, int character, int skill)
{
    if (character < 0 || character >= heroes || skill < 0) return false;
    // In battle a role's skill counts only while that role sits in one of the hero's slots.
    // Sublimation skills are exempt, as they lie at or past first_sublimation.
    if (game.battle_flg && skill < first_sublimation && !in_a_role_slot(game, character, skill / skills_a_role))
        return false;
    return sint_bit_get(game.scr_hensu, word.skills[27 * character], 27, skill + 1);
}

void SetCharaSkill(Rules& game, int character, int skill, bool mastered)
{
    sint_bit_set(game.scr_hensu, word.skills[27 * character], 27, skill + 1, mastered);
}

void magic_master_chk(Rules& game, int who, int role, int mode)
{
    // In mode 0 who is a place in the formation, otherwise it is the character itself. An empty
    // place gives a negative character and ends the call.
    const int character = mode == 0 ? row_or(std::span(game.scr_hensu).subspan(word.formation, 6), who, -1) : who;
    if (character < 0 || character >= heroes || !is_role(role)) return;
    for (int skill = skills_a_role * role; skill < skills_a_role * (role + 1); ++skill) {
        const int needed = skill_data(skill).level;
        // A negative level marks a skill that is not learned by levelling.
        if (needed < 0 || RoleLvGet(game, role) < needed || IsSkillMaster(game, character, skill)) continue;
        SetCharaSkill(game, character, skill, true);
        if (mode != 0 || who >= game.btl_ply_max) continue;
        const int place = BtlGetSkillValue(game, who);
        // With 60 skills noted the list is full; a further one is still mastered above, just not
        // noted.
        if (place < 60) game.btl_get_skill[who][place] = static_cast<short>(skill);
    }
}

void UseSkillTypeSet(Rules& game, int character)
{
    game.useSkillTypeMax = 0;
    for (int i = 0; i < 3; ++i) {
        const int role = game.scr_hensu[word.role_slot[character + 4 * i]];
        // Empty slots are skipped, so a tab's index need not match its role slot.
        // UseSkillTypeSetAll puts an empty tab there instead, which keeps the first three tabs in
        // line with the slots.
        if (is_role(role)) add_tab(game, role, roleTabNameTbl[role]);
    }
    if (ChrShoukaSkillValueGet(game, character) > 0) add_tab(game, sublimation_tab, skillTabStr[3]);
    if (IsSinjyuuUnLock(game)) add_tab(game, beast_tab, skillTabStr[4]);
}

void UseSkillTypeSetAll(Rules& game, int character)
{
    game.useSkillTypeMax = 0;
    for (int i = 0; i < 3; ++i) {
        const int role = game.scr_hensu[word.role_slot[character + 4 * i]];
        is_role(role) ? add_tab(game, role, roleTabNameTbl[role]) : add_tab(game, empty_tab, skillTabStr[i]);
    }
    if (ChrShoukaSkillValueGet(game, character) > 0) add_tab(game, sublimation_tab, skillTabStr[3]);
}

int ChrShoukaSkillValueGet(const Rules& game, int character)
{
    int count = 0;
    const int first = first_sublimation + sublimations_a_hero * character;
    for (int skill = first; skill < first + sublimations_a_hero; ++skill)
        count += IsSkillMaster(game, character, skill) &&
                 !(game.battle_flg && skill_data(skill).type >= skill_type::passive);
    return count;
}

bool IsSinjyuuUnLock(const Rules& game) { return game.scr_hensu[word.story] > 134; }

void RoleSkillListSet(Rules& game, int character, int tab)
{
    game.have_item_list_max = 0;
    const auto role_of = [](int type) { return type >= 100 ? type % 100 : type; }; // a screen may mark a role
    // A marked role such as 105 is read as 5. The empty type 99 is below 100 and stays as it is.
    const int type = role_of(row_or(game.useSkillTypeTbl, tab, empty_tab));
    // Stays empty for the beast tab and the empty tab, which leaves the list without entries.
    Range skills{};
    if (is_role(type)) skills = {skills_a_role * type, skills_a_role};
    if (type == sublimation_tab)
        skills = sublimation_skills(roles_a_hero * character + role_of(game.useSkillTypeTbl[0]) % roles_a_hero);
    for (int skill = skills.first; skill < skills.first + skills.count; ++skill) {
        if (game.battle_flg && skill_data(skill).type == skill_type::passive) continue;
        // Skill 10 not yet mastered is listed as 361. Real numbers here stay below 351, so one
        // comparison tells whether an entry is learned.
        const int shown = IsSkillMaster(game, character, skill) ? skill : skill + unlearned;
        game.have_item_list[game.have_item_list_max++] = static_cast<short>(shown);
    }
}

int SkillRoleGet(int skill)
{
    if (skill < 0 || skill >= first_beast) return -1;
    if (skill < first_sublimation) return skill / skills_a_role;
    const int hero = (skill - first_sublimation) / sublimations_a_hero;
    const int place = (skill - first_sublimation) % sublimations_a_hero;
    // Reverses sublimation_skills: place 15 is past the first twelve, so 6 + (15 - 12) / 3 = 7,
    // which for hero 1 is role 17.
    return roles_a_hero * hero + (place < 12 ? place / 2 : place < 21 ? 6 + (place - 12) / 3 : 9);
}

int GetShoukaSkill(int role, int nth)
{
    const Range skills = sublimation_skills(role);
    return nth >= 0 && nth < skills.count ? skills.first + nth : -1;
}

bool IsRoleItemUse(const Rules& game, int row)
{
    const RolesNeeded needed = row_or(sinshouUseJyoukenTbl, row);
    // Every role named must have reached level 20; -1 is a blank that asks for nothing.
    return std::all_of(needed.begin(), needed.end(),
                       [&](short role) { return role == -1 || RoleLvGet(game, role) >= 20; });
}

int HaveSkillListFlgChk(const Rules& game, skill_effect::Kind effect)
{
    // Entries for unlearned skills are passed over before the lookup, since their numbers are
    // raised by 351. The result is a list index, not a skill.
    for (int i = 0; i < game.have_item_list_max; ++i)
        if (game.have_item_list[i] < unlearned && skill_data(game.have_item_list[i]).has(effect)) return i;
    return -1;
}

int skillTargetGet(int skill) { return skill_data(skill).range; }

bool IsSupportTypeSkill(int skill)
{
    const int type = skill_data(skill).type;
    return type == skill_type::heal || type == skill_type::support;
}

int GetSkillMP(Rules& game, int character, int skill)
{
    return ace_shouhi_sp_get(game, tairetu_idx_get(game, character), skill_data(skill).cool_time, skill);
}

int get_skill_icon(const Rules& game, int skill)
{
    constexpr int passive_of_hero = 1376, sublimation = 833, beast = 817, other = 788;
    // Comes first because a passive skill of any range takes the icon of the hero shown.
    if (skill_data(skill).type == skill_type::passive) return passive_of_hero + game.show_chr;
    if (skill >= 0 && skill < first_sublimation) return skill_icon_idx_tbl[skill / skills_a_role][0];
    // Numbers from 344 to 349 are beasts, lower ones sublimations, and 350 or more or below 0 get
    // the general icon.
    return skill >= 350 || skill < 0 ? other : skill >= first_beast ? beast : sublimation;
}

int SkillTuikaJakutenZokuGet(int number)
{
    using namespace skill_effect;
    const Skill& skill = skill_data(number);
    // The order decides when a skill fits several tests: the first match wins, and 0 means none.
    if (skill.effect == suits_water || skill.effect == suits_water_too) return skill_element::water;
    if (skill.effect == suits_wood) return skill_element::wood;
    if (skill.has(suits_rock)) return skill_element::rock;
    if (skill.effect == suits_strike) return skill_element::strike;
    return skill.has(suits_shoot) ? skill_element::shoot : 0;
}

int SkillJakutenSyuzokuGet(int skill)
{
    const auto slays = [&](const RaceBonus& bonus) { return skill_data(skill).has(bonus.slays); };
    const auto found = std::ranges::find_if(skillSyuzokuDamUpTbl, slays);
    // The first row whose effect the skill has decides, so the order of the table matters.
    return found == skillSyuzokuDamUpTbl.end() ? 0 : found->race;
}
