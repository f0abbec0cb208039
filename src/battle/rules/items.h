// Things used in battle.
#pragma once

#include "state/game.h"

void BtlItemUseDataSet(Rules& game, int entry, int mode, int area);
void BtlActionItem(Rules& game);
void BtlItemKoukaCtrl(Rules& game, int target);
bool IsBtlExpUpItemUseOK(const Rules& game, int item);
void BtlItemKoukaMesageSet(Rules& game, int item, int mode);
