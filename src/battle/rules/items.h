// Things used in battle.
#pragma once

#include "state/game.h"

struct BattleItem;
const BattleItem& battle_item_data(int item); // its marker is -1 where it is of no use in battle

void BtlItemUseDataSet(Rules& game, int entry, int mode, int area); // mode 1: it heals, charges or cools down
void BtlActionItem(Rules& game);
void BtlItemKoukaCtrl(Rules& game, int target);
bool IsBtlExpUpItemUseOK(const Rules& game, int item);
void BtlItemKoukaMesageSet(Rules& game, int item, int mode);
