// Records come from outside: what they hold is tried before the game uses it. Only this folder uses it.
#pragma once

#include "core/store.h"
#include "state/game.h"

using SystemRecord = Array<sbyte, 356>;

bool options_look_sound(const SystemRecord& record);

// False when the record cannot be a game. What is merely out of its range is brought back into it.
bool check_and_repair(std::span<sbyte, 7000> flags, std::span<short, 9000> words);
