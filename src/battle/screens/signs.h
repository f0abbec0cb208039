#pragma once

#include "state/game.h"

int count_ailments(int status);
int count_special_signs(const Rules& game, int battler, int status); // resistances, barriers and the like
int rows_below_first(const Rules& game, int battler, int status); // how much lower the signs of a foe reach, in pixels
