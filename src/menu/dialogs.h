// What closing a notice gives the keys back to. Only this folder uses it.
#pragma once

#include "state/game.h"

bool return_to_equipment(gameSystem& game); // false when it is not open
void return_to_item_use(gameSystem& game);
