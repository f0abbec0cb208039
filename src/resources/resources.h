// What others may ask of data files. `images.h` beside this has pictures and models.
#pragma once

#include "state/game.h"

#include <span>
#include <string_view>

// Copies what fits and answers how many bytes; -1 when the file is missing or empty.
int file_read(gameSystem& game, std::string_view name, std::span<sbyte> destination);
