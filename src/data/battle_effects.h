// Effect numbers and places of the battle screen.
#pragma once

#include "core/types.h"

int drop_effect(int item, int slot); // of an item that an enemy drops from its slot 0 to 2

extern const std::array<Vec3f, 3> dropPosOfs;                // y is 0: the first item, then the second to its sides
extern const std::array<sbyte, 9> btlEmyStatusDrawAreaOrder; // cells of the enemies' grid, as their panels are drawn
extern const std::array<short, 25> efe_use_tbl;              // effects that may be left over and are taken away
extern const std::array<short, 8> efe_non_hanten_tbl;        // effects that are never mirrored
