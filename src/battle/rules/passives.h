// What is worn or known works by itself: as a battle begins, and after each action.
#pragma once

#include "state/game.h"

void PhaBtlInitKoukaChk(Rules& game);
bool BtlPhaActEndSkillKoukaChk(Rules& game); // true: there is something to wait for
