// What the processor paints on.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

// Rows from the lowest, as boxes count them. A pixel is 0xAARRGGBB, as windows take it.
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
