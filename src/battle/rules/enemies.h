// Enemies: their strength, their group and its places, what they choose, say and call.
#pragma once

#include "state/game.h"

#include <span>

// What makes one of them stands in the data set: read once, for every game of the program. False: no such file.
bool read_enemy_parameters(std::span<const sbyte> file);
bool enemy_parameters_read();

// Strength.
void BtlEmySet(Rules& game); // the records of the present group
void BtlEmyNakamaYobuDataSet(Rules& game, int monster);
int BtlEmyDataGet(int percent, int level, int mode);
int BtlEmyNanidoChangeStatusGet(const Rules& game, int level, int mode, int bonus);
int IsBtlEmyStatusUwanose(const Rules& game, int size, int monster);
int BtlEmyRandomLvGet(Rules& game);
void BtlEmyDataCopy(Rules& game, int enemy, int from, int called);
void BtlEmySkillSet(Rules& game, int enemy, int set);

void BtlEmyBoneScaleChg(Rules& game, int enemy); // parts may grow or shrink: BtlEmySclPar

// The group.
void BtlEmyDatainit(Rules& game);
void BtlEmyGroupSet(Rules& game, int battle);
int BtlEmyNoGet(Rules& game, int battle);
float BtlEmyAreaScoreGet(int monster);
bool IsBtlEmyKeepSet(const Rules& game, int monster);
void make_enemies(Rules& game); // the group, placed, with its figures
void BtlEmyNameSet(Rules& game);
void BtlEmyTakaraItemSet(Rules& game, int enemy);
bool otameshi_group_chk(const Rules& game);

// Their places.
int BtlEmySetAreaGet(Rules& game, int size, int enemy, int count);
bool IsBtlEmyCanPlaced(const Rules& game, int size, int enemy, int only_living);
// Nobody of this size stands there; -1 nobody at all. `only_living`: the fallen don't count.
bool IsBtlEmyAreaFree(const Rules& game, int area, int size, int only_living);
bool is_clear_on_the_right(const Rules& game, int area, int only_living); // a small one may stand here
void BtlEmyAreaDataSet(Rules& game, int area, int battler, int size);
void BtlEmyAreaDataDelete(Rules& game, int battler);
void BtlEmyAreaDataDeleteAll(Rules& game);

// What they do.
void BtlEmyCommandCtrl(Rules& game);
void BtlEmyFastTargetSet(Rules& game);
int BtlEmyKyouseiTargetChk(Rules& game);
int BtlRandomTargetGet(Rules& game);
void BtlEmySkillTargetSet(Rules& game, int actor, int area);
void BtlEmySkillTargetAreaSet(Rules& game);
int BtlEmyFastAreaTargetGet(const Rules& game);
void BtlActionEscapeEmy(Rules& game);
int BtlPlyStatusRockCountGet(const Rules& game);
void BtlEmyHakoOpen(Rules& game, int battler, int mode);
void BtlEmyActonSet(Rules& game, int enemy);
void BtlEmyUseSkillSet(Rules& game, int enemy, int act); // enemy_act
bool BtlEmyAdditionalConditionCheck(const Rules& game, int condition);
bool IsBtlEmyEscapeKinsi(Rules& game); // they must stay

void BtlEmyEventChk(Rules& game);
void BtlEmyEventSet(Rules& game);
bool cut_speech_short(Rules& game); // by the player; false: it has only just begun
void BtlEmyEventEndSet(Rules& game, int enemy);
void BtlEmyMessageSet(Rules& game, int line, int steps);

void BtlNakamaYobuCtrl(Rules& game); // calls an ally
