// What befalls the battler whose turn begins.
#pragma once

#include "state/game.h"

void BtlStatusChk(Rules& game); // a step of it; done when btlStatusChkPha is 8
bool IsBtlStatusChk(const Rules& game);
int PoisonRateGet(const Rules& game);
int CanActGet(const Rules& game, int mode); // able to act: 0 members, 1 enemies
int BtlSkillCoolTimeSub(Rules& game, int battler, int sub);
