// Warps as scripted moves meet them: only where they hold the whole figure.
#pragma once

#include "field/field.h"

int worp_hit_chk(gameSystem& game, int character, int x, int y); // the warp figure, or a townsman's warp; -1 none
void worp_hit_para_set(gameSystem& game);
