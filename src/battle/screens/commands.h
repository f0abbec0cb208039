#pragma once

#include "state/game.h"

void BtlSelectChrCtrlRet(gameSystem& game); // back from a target cursor
