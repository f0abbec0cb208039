#pragma once

#include "state/game.h"

bool IsBtlCommandDraw(const Rules& game);   // the actor is asked what to do
void BtlSelectChrCtrlRet(gameSystem& game); // back from a target cursor
