/*
 * Lets battle rules steal from enemies and roll whether a hit breaks something.
 */
#pragma once

#include "state/game.h"

void BtlSkillStealSet(Rules& game, int battler, int mode);
void BtlStealItemSet(Rules& game, int item, int battler, int rare, int given);
int BtlBreakChk(Rules& game);
bool BreakRandChk(Rules& game, int actor, int target, long damage);
