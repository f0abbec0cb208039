// What others may ask of data files. `images.h` beside this has pictures and models.
#pragma once

#include "state/game.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

// Copies what fits and answers how many bytes; -1 when the file is missing or empty.
int file_read(gameSystem& game, std::string_view name, std::span<sbyte> destination);
std::vector<ubyte> read_data_file(const gameSystem& game, std::string_view name); // whole, or empty

// Paths of the archives that the first start fetches; they need not be there.
std::string get_data_bundle_name(const gameSystem& game, std::string_view name); // empty: the data set has it
std::string get_bgm_bundle_name(const gameSystem& game, int no);
