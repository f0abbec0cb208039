// What the processor paints on.
#pragma once

#include "engine/mesh.h"

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

// A pixel is 0xAARRGGBB, as windows take it.
constexpr std::uint32_t white = 0xFFFFFFFF, black = 0xFF000000;
inline std::uint32_t packed(Vec4 colour) { return pack_colour({colour.b, colour.g, colour.r, colour.a}); }
inline Vec4 unpacked(std::uint32_t pixel)
{
    return Vec4(pixel >> 16 & 255, pixel >> 8 & 255, pixel & 255, pixel >> 24) / 255.0f;
}

// Rows from the lowest, as boxes count them.
struct Pixels {
    int width = 0, height = 0;
    std::vector<std::uint32_t> all;

    std::uint32_t* row(int y) { return all.data() + static_cast<std::ptrdiff_t>(y) * width; }
    const std::uint32_t* row(int y) const { return all.data() + static_cast<std::ptrdiff_t>(y) * width; }
    void fit(int new_width, int new_height)
    {
        width = new_width, height = new_height;
        constexpr std::size_t more = 4; // who takes several pixels at once may reach a little further
        all.resize(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) + more);
    }
};

}
