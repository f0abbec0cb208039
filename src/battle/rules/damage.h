// How hard a blow lands, and what becomes of it: barriers, covers and reflections, until it is committed.
#pragma once

#include "state/game.h"

constexpr long most_damage = 999'999'999;
constexpr int most_hits = 999; // in a row

long BtlBaceDamageGet(Rules& game, int actor, int target, int magic); // 0 a miss
long BtlDamageChangeKoukaChk(Rules& game, int actor, int target, long damage, int magic);
int BtlComboDamageUpGet(const Rules& game, int hits); // per cent
int BtlNormalAttackDamageUpChk(Rules& game, int actor, int target);
int BtlEmySkillZokuGet(const Rules& game, int battler, int skill);
int BtlZokuseiDamageChangeChk(Rules& game, int actor, int target, int elements);
int BtlTargetCountGet(const Rules& game);
int BtlEmyAreaPlacedCount(const Rules& game, int battler);
bool IsIllegalButuriSkillType(int skill);
bool IsIllegalMagicSkillType(int skill);
bool IsBtlSkillRepeatOk(int skill);
long BtlDamageOverflowChk(long damage, int mode);
long BtlDamageOverflowChk2(long damage, int mode);

// Negative amounts hurt, positive ones heal, 0 is a miss. They answer what is left of the amount.
long BtlDamageReqCtrl(Rules& game, int target, long amount, int kind, int time, int wait, int is_cost, int actor);
long BtlDamageReqCtrl_O(Rules& game, int target, long amount, int wait, int kind, int is_cost, int actor);
void MissDrawRequest(Rules& game, int target, int wait);
void BtlDamageCommit(Rules& game, int turn_ends);
bool BtlNonDeathChk(Rules& game, int battler, int while_drawn);
bool IsBtlKoukaMukou(Rules& game, int battler); // the running action does nothing to it
bool IsBtlMagicMukou(const Rules& game, int battler);
bool IsBtlButuriMukou(const Rules& game, int battler);
bool BtlChrChk(const Rules& game, int battler, int character);
bool IsReflect(const Rules& game, int target);
bool IsNotReflectSkill(const Rules& game);
bool IsNotMukouSkill(const Rules& game);
void BtlActionDrain(Rules& game);
void DrainCtrl(Rules& game, int target, long damage, int wait);
bool IsHpDamageType(int kind);
bool counts_damage_only(const Rules& game); // a battle for the most damage: its enemies lose no HP
