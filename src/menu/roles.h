// The roles of the shown member. Only their screens use it.
#pragma once

#include "state/game.h"

#include <string_view>

constexpr int role_slots = 3;

bool isRoleLockSlot(const gameSystem& game, int slot);
short& role_in(gameSystem& game, int slot);  // of the shown member, -1 none
void menu_soubi_role_init(gameSystem& game); // the roles that fit the chosen slot
void menu_role_skill_init(gameSystem& game, int role, Delegate on_return);
// In a cell of 370 x 84, without its frame; by its own name when none is given.
void draw_role(gameSystem& game, int role, int x, int y, int shade, int colour, std::u16string_view name = {});
