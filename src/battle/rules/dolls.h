// Dolls: called into free places of either side, with a trick of their own.
#pragma once

#include "state/game.h"

void BtlHitogataShoukan(Rules& game);
int HitogataSet(Rules& game, int summoner, int kind, int first); // its battler, or -1; the first one is heard
void join_queue(Rules& game, int battler);                       // who has just come waits a whole turn
bool IsBtlRandomHaichiSkill(const Rules& game);
bool IsPlayerAreaShoukanSkill(int skill);
bool BtlChrFreeAreaExists(const Rules& game);
bool IsBtlGolemHpReigai(const Rules& game);
void BtlHitogataSkillSet(Rules& game);
int BtlHitogataCountGet(const Rules& game, int kind);
int BtlHitogataCountGet(const Rules& game);
int BtlHitogataHaichiChk(const Rules& game, int kind);
int BtlHitogataRinsetuCountGet(const Rules& game, int battler, int kind);
bool IsBtlHitogataSkillEffective(int skill, int target);
void BtlJyouchuuKoukaChk(Rules& game, int battler); // what an enemy resists and mirrors by nature
bool IsShoukanChk(const Rules& game);
int BtlPlyLivingHitogataGet(const Rules& game);
