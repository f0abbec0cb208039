// Who is hit: a centre and a range become the set of targets.
#pragma once

#include "battle/rules/grid.h"

// How the player aims a command.
namespace aim {
enum : int { any_cell, lane, rank, square, front_corner, own_lane, back_corner, middle, at_liora };
}

void BtlTargetReset(Rules& game);
short BtlTargetSet(Rules& game, int battler, int draw_reflection);
void BtlTargetSetRange(Rules& game, int area, int range, int draw_reflection); // adds to the set
int BtlSkillTargetChk(const Rules& game, int area);
short BtlChangeDeathTarget(Rules& game, int target, int mode);
int BtlRandomChrGet(Rules& game, int mode); // 0 of the party's side; -1 when nobody lives
int BtlNormalAttackRangeGet(Rules& game, int battler);
int BtlAttackRangeChangeCheck(Rules& game, int actor, int range);
int BtlNormalAttackAreaChk(const Rules& game, int area);
int BtlAtkRangeTyepGet(Rules& game); // aim
bool IsBtlAtkRangeTypeZen(Rules& game);
bool IsBtlSkillTargetMeType(int range, bool neighbours);
bool IsTargetSetChr(const Rules& game, int battler);
bool IsBtlSkillUse(const Rules& game);
int chosen_item(const Rules& game); // in the list on screen

// May it be aimed at?
bool IsBtlTargetSetOk(Rules& game, int battler);
bool IsNonMeSkill(int skill);
bool IsRevivalUseOk(Rules& game);
bool IsBtlAliveChr(const Rules& game, int battler);
bool IsRevivalExpected(const Rules& game, int battler);
bool IsBtlOneTargetKoukaEffective(Rules& game, int what, int battler);
bool IsBtlSkillNotTarget(Rules& game, int target);
bool IsKyouseiKeyOn(Rules& game, int battler);
