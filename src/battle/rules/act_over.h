// Orbs, the several commands that they buy at once, and skipping a turn.
#pragma once

#include "state/game.h"

void BtlActOrbAdd(Rules& game, int add, int mode, int is_spent);
void BtlActOrbCounterAdd(Rules& game, int side);
void BtlSetActOver(Rules& game);
void BtlActionActOver(Rules& game);
void BtlActionActOverInit(Rules& game);
void BtlActOverSetEffectInit(Rules& game, int row);
void BtlActOverEffectSet(Rules& game);
void BtlActOverEnd(Rules& game);
void BtlRevivalTargetMarkReset(Rules& game, int withdrawn_row);
void BtlRevivalTargetMarkDelete(Rules& game);
void BtlActOverRevivalTargetMark(Rules& game, int type, int what, int area);
void BtlActionSkip(Rules& game);
void BtlChrCommandKeep(Rules& game, int battler, int type, int what, int area);
