// Water on the map: what it mirrors, and how deep one stands in it.
#pragma once

#include "state/game.h"

bool has_water(const gameSystem& game);                    // the field's sheets have parts that mirror
bool CheckWaterChip(const gameSystem& game, int x, int y); // the cell mirrors what stands beside it,
int GetWaterClip(const gameSystem& game, int x, int y);    // from this pixel of it on
int GetSink(const gameSystem& game, int x, int y);         // pixels, for a figure at this place of the screen
