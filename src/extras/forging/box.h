// The box from which weapons are forged: forty pieces, drawn until none is left. What was drawn is counted in the saved
// game; rows are those of `gatya_box_table`.
#pragma once

#include "state/game.h"

#include <string>
#include <vector>

int GetGatyaBoxItemNum(const Rules& game, int row);                // pieces left
int GetGatyaBoxAmount(const Rules& game);                          // ... of all rows
std::u16string GetGatyaBoxItemRateStr(const Rules& game, int row); // the chance in per cent
void OnGatyaBoxReset(Rules& game);                                 // a full box again

struct ForgedWeapon {
    int row;   // of the box
    int place; // in the bag; -1: the box gave something else than a weapon
};
// Takes pieces out of the box and puts the weapons into the bag; an empty box is full again before the next one.
std::vector<ForgedWeapon> forge_weapons(Rules& game, int count);
