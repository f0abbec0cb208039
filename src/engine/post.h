#pragma once

#include "engine/math.h"

namespace engine {

// Effects over a camera's finished picture. Each keeps its parameters while it is switched off.
struct PostEffect {
    enum class Kind { bloom, vignette, twirl, vortex, sepia, invert, white_fog, wave_fog, heat_haze, fade };
    Kind kind = Kind::bloom;
    bool enabled = false;
    // bloom      a: intensity (below 0 it darkens), threshold, spread in pixels, 1 = as a second exposure; b: colour of
    //            the threshold
    // vignette   a: intensity, blurred corners
    // twirl      a: degrees, then as fractions of the picture: middle x, y, radius (0: the whole picture)
    // vortex     as twirl; it turns the ring around the middle instead of the middle itself
    // white_fog  a: alpha, wave speed, place x, y
    // wave_fog   a: blend (below 0 it darkens), wave speed, wave width; b: colour
    // heat_haze  a: power, speed, value
    // fade       a: threshold, 0 nothing to 1 all covered; b, c: colours from the edge inwards
    Vec4 a{0}, b{0}, c{0};
};

}
