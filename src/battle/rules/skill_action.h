// A skill from its command to its effect.
#pragma once

#include "state/game.h"

void BtlSkillActionDataSet(Rules& game); // each step while it is prepared
void BtlSkillActionInit(Rules& game);
void BtlActionSkill(Rules& game);             // each step while it is applied
void let_queen_order(Rules& game, int actor); // her shadows strike as she points
bool IsTargetCheckFromBehind(const Rules& game);
bool IsSkillHatudouMiss(Rules& game);
void SkillCoolTimeSet(Rules& game, int battler, int skill);
void BtlSkillUseCountAdd(Rules& game);
bool IsLockSkill(int skill);
bool IsNonEffectSkill(int skill);
bool IsBtlEffectWaitNonSkill(const Rules& game);
void BtlSkillMukoukaChk(Rules& game);
void BtlMultiAttackSkillCtrl(Rules& game);
void BtlMultiAttackSkillWorkInit(Rules& game);
int SklKougekiKaisuuGet(Rules& game, int skill, int mode, int battler); // hits: 0 rolled, 1 at least, 2 at most
void BtlSkillCriticalChk(Rules& game, int battler, int target, int vibrates);
long BtlSkillDamageGet(Rules& game, int target);
int BtlSkillIryokuGet(Rules& game);
bool IsBtlRandomSkill(int skill);

// The effect on one target. support_effects and offence_effects hold a row for each kind of effect.
void BtlSkillKoukaSet(Rules& game, int battler);
