// Everybody's time runs down by their speed; whose time is used up acts, and gets new time.
#pragma once

#include "state/game.h"

int BtlChrAverageSpdGet(const Rules& game);
void BtlActQueInit(Rules& game);              // with the roll for a first strike or an ambush
void BtlActQueDataSet(Rules& game, int mode); // 0 as usual, 1 first strike, 2 ambush
void BtlActQueTblInit(Rules& game);
void BtlActQueTimeCntInit(Rules& game, int mode);
void BtlActQueCtrl(Rules& game);
bool BtlActiveTurnChrChk(Rules& game);
void BtlActQueTblSort(Rules& game);
int BtlActQueTimeWaitGet(Rules& game);
bool IsBtlRepeat(Rules& game, int battler);
void BtlNextTernInit(Rules& game);
int BtlActQueTblIdxGet(const Rules& game, int battler);
void BtlActQueTblIdxDelete(Rules& game, int battler);
void rebuild_queue(Rules& game); // after revivals: those who stand, by their time
void BtlTimeCtrl(Rules& game);
bool IsBtlChrActionTurn(const Rules& game);
bool IsBtlEmyActionTurn(const Rules& game);
