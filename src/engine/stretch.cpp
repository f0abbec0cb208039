/*
 * Paints a picture at another size by mixing neighbouring pixels, or copies it where the size is
 * the same. Mixing goes first across a row of the picture, then between two such rows. The rows
 * already stretched across are kept, so going up row by row does little work twice.
 */
#include "engine/stretch.h"

#include "engine/pixel_math.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace engine {

Stretched::Stretched(const Pixels& from, int width, int height, const Box& part)
    : from_(from), low_(part.low), wide_(part.right - part.left)
{
    const auto set = [](Axis& axis, int first, int end, int size, int texels) {
        // Samples at the middle of each pixel: 480 texels on 960 pixels make a step of 0.5, and
        // pixel 0 reads at 0.25.
        const float step = static_cast<float>(texels) / static_cast<float>(size);
        axis.set((static_cast<float>(first) + 0.5f) * step, step, end - first, texels, Texels::smooth);
    };
    set(across_, part.left, part.right, width, from.width);
    set(up_, part.low, part.high, height, from.height);
    for (auto& row : rows_) row.resize(across_.at.size());
}

const std::uint32_t* Stretched::wide_row(int y)
{
    // Two neighbouring rows differ in y % 2, so fetching the second leaves the first intact.
    std::uint32_t* const wide = rows_[y % 2].data();
    if (std::exchange(kept_[y % 2], y) == y) return wide;
    const std::uint32_t* const row = from_.row(y);
    // Works in fours: a width of 5 writes 8 pixels, so the buffer and the axis must reach that
    // far.
    for (std::size_t i = 0; i < static_cast<std::size_t>(wide_); i += 4) {
        const int* const at = &across_.at[i];
        const Four four =
            between_neighbours({row + at[0], row + at[1], row + at[2], row + at[3]}, load<Four>(&across_.shares[i]));
        std::memcpy(wide + i, &four, sizeof four);
    }
    return wide;
}

void Stretched::paint(int y, std::uint32_t* row)
{
    const auto line = static_cast<std::size_t>(y - low_);
    const int first = up_.at[line];
    const std::uint32_t *a = wide_row(first), *b = wide_row(first + 1);
    each_four(row, wide_, [=, shares = four(up_.shares[line])](Four, int x) {
        return between(load<Four>(a + x), load<Four>(b + x), shares);
    });
}

void stretch(const Pixels& from, std::uint32_t* window, int width, int height, int words_in_a_row,
             std::span<const Box> parts)
{
    const bool same_size = from.width == width && from.height == height;
    if (from.width < 2 || from.height < 2) return; // nothing to see, and no neighbours
    for (const Box& part : parts) {
        const auto& [left, low, right, high] = part;
        Stretched stretched(from, width, height, part);
        for (int y = low; y < high; ++y) {
            // Turns the rows over: at a height of 640, row 0 is the window's row 639. Parts are
            // not clipped, so they must lie inside the window.
            std::uint32_t* const row = window + std::ptrdiff_t{height - 1 - y} * words_in_a_row + left;
            if (same_size)
                std::copy(from.row(y) + left, from.row(y) + right, row);
            else
                stretched.paint(y, row);
        }
    }
}

}
