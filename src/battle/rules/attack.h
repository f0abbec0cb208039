// The plain attack, with its hits, follow-ups and counters.
#pragma once

#include "state/game.h"

void BtlNormalAttackDataSet(Rules& game, int actor, int area);
void BtlActionNorAttack(Rules& game);
void BtlNormalAttackCtrl(Rules& game, int target);
int BtlNormalAttackKaisuuGet(Rules& game, int actor);
bool BtlNormalAttackHitChk(Rules& game, int actor, int target);
bool BtlNormalAttackCriticalChk(Rules& game, int actor, int target);
int BtlCommonCriticalCheck(Rules& game, int actor, int target); // per cent
// Actor comes first here, but BtlTuigekiDamageSet takes the target first. Both are plain ints, so
// swapped arguments still compile.
void BtlTuigekiChk(Rules& game, int actor, int target);
void BtlTuigekiDamageSet(Rules& game, int target, int actor);
int BtlTuigekiKaisuuGet(const Rules& game, int battler);
// Takes a Rules it may change, unlike the IsBtl questions below that take it const, so code
// holding a const Rules can't ask it.
bool IsBtlCounter(Rules& game, int battler);
void BtlCounterAttackChk(Rules& game, int battler);
void BtlNormalAttackKoukaChk(Rules& game, int actor, int target);
// The target leads and the actor stands second to last, among ints for wait, parts and kind; check
// the order at each call, since the compiler can't.
void BtlNormalAttackMultiDamageSet(Rules& game, int target, long damage, int wait, int parts, int actor, int kind);

int BtlAttackChrIdxGet(const Rules& game); // who strikes now
bool IsBtlActiveChr(const Rules& game, int battler);
bool IsBtlChrHanten(const Rules& game, int battler); // turned around
bool IsBtlBerserkerMode(const Rules& game, int battler);
bool BtlCanActChk(const Rules& game, int battler);
void BtlNormalAttackFlgClear(Rules& game);
void BtlDamagePositionAdd(Rules& game);
void BtlComboNumForDrawCtrlAdd(Rules& game, int value, int also_counts);
void BtlSkillHatudouMissEnd(Rules& game);
bool IsBtlButuriKougeki(const Rules& game);
bool IsBtlEmySkillKoukaOk(Rules& game, int enemy);
