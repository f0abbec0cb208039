// What the shown member wears. Only the two screens of the equipment use it.
#pragma once

#include "state/game.h"

#include <optional>

constexpr int worn_slots = 5;

void menu_soubi_sub_init(gameSystem& game); // the pieces that fit the chosen slot
void soubi_param_draw(gameSystem& game, int x, int y, int right_column, std::optional<int> piece); // and how it changes
