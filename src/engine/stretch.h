// Pictures at another size.
#pragma once

#include "engine/math.h"
#include "engine/pixel_axis.h"
#include "engine/pixels.h"

#include <span>

namespace engine {

// A part of a picture as if it were of this size, row by row.
class Stretched {
public:
    Stretched(const Pixels& from, int width, int height, const Box& part);
    void paint(int y, std::uint32_t* row);

private:
    const std::uint32_t* wide_row(int y);

    const Pixels& from_;
    int low_, wide_;
    Axis across_, up_;
    std::vector<std::uint32_t> rows_[2]; // of the picture, stretched across: each serves several rows here
    int kept_[2]{-1, -1};
};

// Paints these parts of the window, whose rows run from the top; boxes count from its lower left corner, as always.
void stretch(const Pixels& from, std::uint32_t* window, int width, int height, int words_in_a_row,
             std::span<const Box> parts);

}
