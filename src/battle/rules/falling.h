// Who falls, who gets up, and what a fall is worth.
#pragma once

#include "state/game.h"

void BtlDeathSet(Rules& game, int battler, int mode); // 0 in the fight, 1 removed at the start, 3 entered without HP
void BtlRevivalSet(Rules& game, int battler, int hp_percent);
void BtlTotalDamageSet(Rules& game, int battler, long amount, int kind);
void BtlOverKillChk(Rules& game, int battler, int kind);
void BtlComboNumAdd(Rules& game, int battler);
int BtlHpCalc(int hp, int rate);
bool IsBtlEmyMimikku(const Rules& game, int battler);
void BtlEmyMimikkuOpen(Rules& game, int battler);
