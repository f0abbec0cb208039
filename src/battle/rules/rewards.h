// What the party wins.
#pragma once

#include "state/game.h"

// Everything but experience and role points is the party's from now on. Answers how many premium stones it has won:
// whoever can write their record adds them.
int BtlResultInit(Rules& game);
void credit_rewards(Rules& game); // when the first page is turned
int BtlEmyExpRateGet(const Rules& game, int battler);
int EmyLvHoseiLateGet(const Rules& game, int level);
int BtlEmySpGet(const Rules& game, int battler);
void BtlChrHpHensuuKousin(Rules& game); // HP after the battle

bool nothing_is_won_here(const Rules& game); // the arena and a few fights of the story
void BtlEmyDropItemSet(Rules& game, int battler);
void BtlEmyItemDropSet(Rules& game, int battler, int drop, int place);
void BtlEmyDropEfectAreaSet(Rules& game, int size, int cell);
void BtlEmyKnockOutTypeCounterAdd(Rules& game, int battler);
bool IsBtlEnemyTakarabako(const Rules& game, int battler);
bool IsRrevivalSkillUseBtl(const Rules& game);
int LivingChrGet(const Rules& game);
