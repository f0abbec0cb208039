#pragma once

#include "palette.hpp"
#include "picture.hpp"

// The world on parchment, 512 x 392, from the text of its map.
Picture paint_world(const std::filesystem::path& map, const Palette& palette);
