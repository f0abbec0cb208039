// The names that the player gave: kept in the flag store, decoded for drawing.
#pragma once

#include "state/game.h"

#include <string_view>

constexpr int name_bytes = 19; // UTF-8; longer names are cut between characters

void name_data_set(GameLib& game, int character, std::u16string_view name);
void name_str_set(GameLib& game, int character); // after a load: a damaged slot is no name
bool is_name(std::u16string_view text);          // texts would read some characters as codes
