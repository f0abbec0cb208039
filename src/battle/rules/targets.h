// The two grids of 3 x 3 cells, 0 to 8 the party's and 9 to 17 the enemies', and who is hit from where. Rank is
// area / 3 (0 the front), lane is area % 3.
#pragma once

#include "state/game.h"

void BtlTargetReset(Rules& game);
short BtlTargetSet(Rules& game, int battler, int draw_reflection);
void BtlTargetSetRange(Rules& game, int area, int range, int draw_reflection); // adds to the set
int BtlEmyAreaIdxGet(const Rules& game, int area);
int BtlAreaChrGet(const Rules& game, int area); // who stands there, -1 nobody
bool IsBtlAreaRinsetu(int area, int other);     // neighbours, on the party's grid
int BtlTargetGroupStartGet(const Rules& game, int battler);
int BtlTargetGroupEndGet(const Rules& game, int battler);
bool IsBtlChrGroupSame(const Rules& game, int battler, int other);
int BtlChrAreaGet(const Rules& game, int character);
int BtlTopAreaEmyIdxGet(const Rules& game, int area);
bool IsBtlEmyTopAreaFree(const Rules& game, int area, int mode, int size, int only_living);
int BtlSkillTargetChk(const Rules& game, int area);
short BtlChangeDeathTarget(Rules& game, int target, int mode);
int BtlRandomChrGet(Rules& game, int mode); // 0 of the party's side; -1 when nobody lives
int BtlNormalAttackRangeGet(Rules& game, int battler);
int BtlAttackRangeChangeCheck(Rules& game, int actor, int range);
int BtlNormalAttackAreaChk(const Rules& game, int area);
int BtlAtkRangeTyepGet(Rules& game);
bool IsBtlAtkRangeTypeZen(Rules& game);
bool IsBtlSkillTargetMeType(int range, bool neighbours);
bool IsTargetSetChr(const Rules& game, int battler);
bool IsBtlSkillUse(const Rules& game);

// May it be aimed at?
bool IsBtlTargetSetOk(Rules& game, int battler);
bool IsNonMeSkill(int skill);
bool IsRevivalUseOk(Rules& game);
bool IsBtlAliveChr(const Rules& game, int battler);
bool IsRevivalExpected(const Rules& game, int battler);
bool IsBtlOneTargetKoukaEffective(Rules& game, int what, int battler);
bool IsBtlSkillNotTarget(Rules& game, int target);
bool IsKyouseiKeyOn(Rules& game, int battler);
