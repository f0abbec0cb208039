#pragma once

#include "palette.h"
#include "picture.h"

// The world on parchment, 512 x 392, from the text of its map.
Picture paint_world(const std::filesystem::path& map, const Palette& palette);
