// What a skill is and costs; what roles, passive skills and worn things add.
#include "battle/rules/skills.h"

#include "battle/battle.h"
#include "battle/rules/grid.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/dolls.h"
#include "data/equipment.h"
#include "data/roles.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>
#include <span>
#include <utility>

namespace {

constexpr int most_cost = 9999;

int character_in(const Rules& game, int slot)
{
    return row_or(std::span(game.scr_hensu).subspan(word.formation, 6), slot, -1);
}

int worn_by(Rules& game, int slot, worn::Effect effect) { return soubi_kouka_chk(game, slot, effect); }

bool fills_role_slot(const Rules& game, int battler, int skill, int role_slot)
{
    if (skill >= first_divine_skill || !is_member(game, battler)) return false;
    const int character = character_in(game, battler);
    return character >= 0 && game.scr_hensu[word.role_slot[character + 4 * role_slot]] == SkillRoleGet(skill);
}

// What shortens the wait after a skill by itself, per cent.
int recoil_cut(Rules& game, int battler, int skill)
{
    struct Swift {
        short element;
        role_ability::Ability ability;
    };
    constexpr std::array<Swift, 4> swift_roles{{{skill_element::fire, role_ability::fire_recoil},
                                                {skill_element::rock, role_ability::rock_recoil},
                                                {skill_element::wood, role_ability::wood_recoil},
                                                {skill_element::water, role_ability::water_recoil}}};
    if (!is_member(game, battler)) return 0;
    int cut = worn_by(game, battler, IsSkillTypeMagic(skill) ? worn::magic_recoil : worn::physical_recoil) +
              worn_by(game, battler, worn::skill_recoil) + PassiveParamGet(game, battler, passive::quick_mind);
    for (const auto& [element, ability] : swift_roles)
        if (skill_data(skill).element == element) cut += FarstRoleKoukaGet(game, battler, ability);
    return cut;
}

// What the running action has earned, and what the place asks.
int recoil_cut_in_battle(Rules& game, int battler, int skill)
{
    constexpr int slow_arena = 10;
    const std::pair<bool*, int> earned[] = {
        {&game.MaeAtkChk, 25}, {&game.ZeroHitChk, 50}, {&game.StatUpAglChk, 25}, {&game.EmySizeChk, 20}};
    int cut = 0;
    for (const auto& [is_earned, percent] : earned)
        if (std::exchange(*is_earned, false)) cut += percent;
    if (skill_data(skill).effect == skill_effect::quick_from_behind && rank_of(game.btl_chr_area[battler]) == 2)
        cut += 50;
    if (game.btl_chr_flg3[battler] & mark3::slow_after_skill) cut += worn_by(game, battler, worn::chained_skills);
    if (IsThisTougijyouRank(game, slow_arena)) cut -= 500;
    for (int ally = 0; ally < game.btl_ply_max; ++ally)
        if (is_doll(game, ally, doll::capybara) && game.btl_chr_hp[ally] > 0) cut += 50;
    return cut;
}

// Old roles lend their speed to skills that belong to none.
int crystal_cut(const Rules& game, int skill)
{
    constexpr int crystal = 485, roles = 40;
    if (SkillRoleGet(skill) != -1 || item_get(game, crystal, 0) == 0) return 0;
    int highest = 0;
    for (int role = 0; role < roles; ++role) highest = std::max(highest, RoleMaxLvGet(game, role));
    return std::max(0, (highest - 20) / 20) * 3;
}

}

bool IsDamageTypeSkill(int skill)
{
    const int type = skill_data(skill).type;
    return type >= skill_type::magic && type <= skill_type::last_damage;
}

bool IsBtlSkillMultiAttackType(int skill)
{
    const int type = skill_data(skill).type;
    return type >= skill_type::magic_hits && type <= skill_type::physical_random;
}

bool IsNonDamageTypeSkill(int skill)
{
    const int type = skill_data(skill).type;
    return type == skill_type::hindrance || type == skill_type::support;
}

bool IsPassiveSkill(int skill) { return skill_data(skill).type == skill_type::passive; }
bool IsSkillTypeMagic(int skill) { return BtlSkillModeGet(skill) == magic_skill_command; }

bool IsSkillFlgSame(int skill, skill_effect::Kind kind) { return skill_data(skill).has(kind); }

int ace_shouhi_sp_get(Rules& game, int slot, int base, int skill)
{
    if (!is_member(game, slot)) return 0;
    const int character = character_in(game, slot);
    if (base == -1)
        base = game.battle_flg ? game.btl_chr_sp_write[slot] : character < 0 ? 0 : game.scr_hensu[word.sp[character]];
    const int change = IsSkillTypeMagic(skill)
                           ? worn_by(game, slot, worn::dear_magic) - worn_by(game, slot, worn::cheap_magic)
                           : -worn_by(game, slot, worn::cheap_physical);
    return std::clamp(base + base * change / 100, 0, most_cost);
}

int SkillCoolTimeGet(Rules& game, int battler, int skill)
{
    constexpr int slow_arena = 5, never_again = 99;
    int turns = IsThisTougijyouRank(game, slow_arena) ? never_again : skill_data(skill).cool_time;
    turns -= worn_by(game, battler, worn::cool_time) + ThirdRoleKoukaGet(game, battler, skill);
    if (game.battle_flg && game.isActOver) turns -= worn_by(game, battler, worn::act_over_cool_time);
    turns -= worn_by(game, battler, IsSkillTypeMagic(skill) ? worn::magic_cool_time : worn::physical_cool_time);
    if (game.battle_flg && battler >= 0 && game.btl_chr_turn[battler] == 1 &&
        worn_by(game, battler, worn::free_first_turn))
        return 0;
    return std::max(turns, 0);
}

void SkillCoolTimeAdd(Rules& game, int skill, int add)
{
    if (skill >= 0 && skill < std::ssize(game.btlSkillCoolTime))
        game.btlSkillCoolTime[skill] += static_cast<short>(add);
}

int SkillHandouGet(Rules& game, int battler, int skill, int)
{
    const int base = skill_data(skill).recoil;
    int cut = recoil_cut(game, battler, skill);
    if (game.battle_flg && !is_enemy(game, battler)) cut += recoil_cut_in_battle(game, battler, skill);
    int wait = base - base * cut / 100;
    if (std::exchange(game.FirstTurnChk, false)) wait -= game.FirstTurnValue;
    wait -= crystal_cut(game, skill);
    if ((game.btl_chr_flg2[battler] & mark2::has_feinted) && skill_data(skill).effect == skill_effect::after_feint)
        wait -= 60;
    return wait;
}

void chr_bskill_gauge_add(Rules& game, int character, int add)
{
    const int place = hen_narabi_idx_get(game, character, -1);
    if (place < 0) return;
    if (add > 0) add += add * worn_by(game, place, worn::skill_gauge) / 100;
    short& gauge = game.scr_hensu[word.skill_gauge[character]];
    gauge = static_cast<short>(std::clamp(gauge + add, 0, full_skill_gauge));
}

int PassiveParamGet(const Rules& game, int slot, passive::Skill skill)
{
    return PassiveParamGet2(game, slot, skill, 0);
}

int PassiveParamGet3(Rules& game, int slot, passive::Skill skill, int also_for_others)
{
    if (!also_for_others && !is_member(game, slot)) return 0;
    return IsSkillMaster(game, character_in(game, slot), skill) ? skill_data(skill).value2 : 0;
}

int FarstRoleKoukaGet(Rules& game, int battler, role_ability::Ability ability, int while_setting_up)
{
    if (!game.battle_flg || (!while_setting_up && !is_member(game, battler))) return 0;
    const int character = character_in(game, battler);
    return character >= 0 && game.scr_hensu[word.role_slot[character]] == ability
               ? row_or(farst_role_kouka_tbl, ability)
               : 0;
}

int SecondRoleKoukaGet(Rules& game, int battler, int skill)
{
    constexpr int stronger = 25; // per cent
    return fills_role_slot(game, battler, skill, 1) ? stronger : 0;
}

int ThirdRoleKoukaGet(Rules& game, int battler, int skill) { return fills_role_slot(game, battler, skill, 2); }

bool IsThisCharacter(const Rules& game, int battler, int character)
{
    return is_member(game, actor_of(game)) && character_in(game, battler) == character;
}

int battler_of_hero(const Rules& game, int character) { return hen_tairetu_idx_get(game, character, -1); }

bool is_member(const Rules& game, int battler)
{
    return battler >= 0 && (!game.battle_flg || battler < members_of(game));
}

template <class Test> static bool any_skill_of_act_over(const Rules& game, Test test)
{
    if (!game.isActOverEnd) return false;
    const auto rows = std::span(game.main_koudou_data).first(std::clamp<int>(game.actOverPlayIdxKeep, 0, 4));
    return std::ranges::any_of(rows, [&](const auto& row) { return row[1] == planned::skill && test(row[3]); });
}

bool IsBtlActOverSkillFlg(const Rules& game, skill_effect::Kind kind)
{
    return any_skill_of_act_over(game, [&](int skill) { return IsSkillFlgSame(skill, kind); });
}

bool IsBtlActOverSkillTypeSinjyuu(const Rules& game) { return any_skill_of_act_over(game, is_divine_skill); }
