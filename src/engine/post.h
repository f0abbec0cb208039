#pragma once

#include "engine/math.h"

namespace engine {

// Effects over a camera's finished picture. Each keeps its parameters while it is switched off.
struct PostEffect {
    enum class Kind { bloom, vignette, twirl, vortex, sepia, invert, white_fog, wave_fog, heat_haze, fade };
    Kind kind = Kind::bloom;
    bool enabled = false;
    Vec4 a{0}, b{0}, c{0}; // named where they are set
};

}
