// A part of a row on its way to the canvas.
#pragma once

#include "engine/pixel_sheet.h"
#include "engine/pixels.h"

namespace engine {

inline std::uint32_t mixed(std::uint32_t a, std::uint32_t b, float share)
{
    return a == b ? a : between(four(a), four(b), shares(floats(share)))[0];
}

struct Strip {
    int x = 0, y = 0, count = 0;
    std::uint32_t left = white, right = white; // colours of the corners, at its ends
    bool bright = false;                       // they are twice as bright
    // Of its first pixel, and from one to the next: texel / w, 1 / w and depth.
    Vec4 values{0}, step{0};
    std::uint32_t *texels = nullptr, *relief = nullptr; // one for each pixel, if there are pictures
};

// What the brush makes of it, in a row, which may be that of its texels. Behind its end the row is clear.
void colour(std::uint32_t* row, const Strip& strip, const Brush& brush, float time);

}
