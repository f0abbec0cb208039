// What a skill is, costs and asks for; what roles and passive skills add.
#pragma once

#include "data/passive_skills.h"
#include "data/roles.h"
#include "data/skills.h"
#include "state/game.h"

constexpr int full_divine_gauge = 100;
constexpr bool is_divine_skill(int skill) { return skill >= first_divine_skill && skill <= last_divine_skill; }

bool IsDamageTypeSkill(int skill);
bool IsBtlSkillMultiAttackType(int skill);
bool IsNonDamageTypeSkill(int skill);
bool IsPassiveSkill(int skill);
bool IsSkillTypeMagic(int skill);
bool IsSkillFlgSame(int skill, skill_effect::Kind kind); // one of its two effects
int SkillCoolTimeGet(Rules& game, int battler, int skill);
void SkillCoolTimeAdd(Rules& game, int skill, int add);
int SkillHandouGet(Rules& game, int battler, int skill, int mode); // how much longer the next turn takes, per cent
void chr_bskill_gauge_add(Rules& game, int character, int add);
int PassiveParamGet(const Rules& game, int slot, passive::Skill skill);
int PassiveParamGet3(Rules& game, int slot, passive::Skill skill, int also_for_others);
int FarstRoleKoukaGet(Rules& game, int battler, role_ability::Ability ability, int while_setting_up = 0);
int SecondRoleKoukaGet(Rules& game, int battler, int skill);
int ThirdRoleKoukaGet(Rules& game, int battler, int skill);
bool IsThisCharacter(const Rules& game, int battler, int character);
int battler_of_hero(const Rules& game, int character); // -1 when away
bool is_member(const Rules& game, int battler);        // of the party, not a doll; outside battles everybody

bool IsBtlActOverSkillFlg(const Rules& game, skill_effect::Kind kind);
bool IsBtlActOverSkillTypeSinjyuu(const Rules& game);

// Whom BtlLivingCountGet counts.
namespace living {
enum : int { party, members, party_without_dolls, dolls, enemies, free_enemies };
}
int BtlLivingCountGet(const Rules& game, int mode);

// May it be used now?
bool IsSkillUseOK(Rules& game, int battler, int skill, int sp, int mode);
bool IsBtlSkillUseOK(Rules& game, int battler, int skill, int sp, int mode);
bool IsBtlSelectSkillUse(Rules& game, int skill);
bool IsBtlSelectableWithActOver(Rules& game, int battler, int skill);
bool IsBtlItemUseOK(Rules& game, int item);
bool IsBtlSkillLock(const Rules& game);
bool IsBtlItemLock(const Rules& game);
