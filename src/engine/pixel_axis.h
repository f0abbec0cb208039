// Which texels a row or a column of pixels shows.
#pragma once

#include "engine/material.h"

namespace engine {

struct Axis {
    // The first pixel shows the picture at `start`, counted in texels, and each further one a step on.
    void set(float start, float step, int count, int texels, Texels look);
    int first = 0;
    bool plain = false;                // each pixel shows one texel, from the first on without a gap
    std::vector<int> at;               // else it lies between this one and the next,
    std::vector<std::uint32_t> shares; // of which it shows so much
};

}
