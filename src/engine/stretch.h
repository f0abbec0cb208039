// A finished picture at the size of the window.
#pragma once

#include "engine/math.h"
#include "engine/pixels.h"

#include <span>

namespace engine {

// Paints these parts of the window, whose rows run from the top; boxes count from its lower left corner, as always.
void stretch(const Pixels& from, std::uint32_t* window, int width, int height, int words_in_a_row,
             std::span<const Box> parts);

}
