#include "engine/stretch.h"

#include "engine/pixel_math.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace engine {

namespace {

// Where a pixel lies: between two neighbours of the picture.
struct Place {
    int first = 0;
    std::uint32_t share = 0; // of the second, as `between` takes it
};

Place place(int at, int size, int picture_size)
{
    const float middle = (static_cast<float>(at) + 0.5f) * static_cast<float>(picture_size) / static_cast<float>(size);
    const float exact = std::clamp(middle - 0.5f, 0.0f, static_cast<float>(picture_size - 1));
    const int first = std::min(static_cast<int>(exact), picture_size - 2);
    return {first, static_cast<std::uint32_t>((exact - static_cast<float>(first)) * 256) * 0x10001};
}

}

Stretched::Stretched(const Pixels& from, int width, int height, int left, int right)
    : from_(from), height_(height), wide_(right - left)
{
    const int painted = (wide_ + 3) / 4 * 4;
    for (int x = left; x < left + painted; ++x) {
        const auto [first, share] = place(x, width, from.width);
        columns_.push_back(first);
        shares_.push_back(share);
    }
    for (auto& row : rows_) row.resize(columns_.size());
}

const std::uint32_t* Stretched::wide_row(int y)
{
    std::uint32_t* const wide = rows_[y % 2].data();
    if (std::exchange(kept_[y % 2], y) == y) return wide;
    const std::uint32_t* const row = from_.row(y);
    for (std::size_t i = 0; i < columns_.size(); i += 4) {
        const int* const at = &columns_[i];
        const Four four =
            between_neighbours({row + at[0], row + at[1], row + at[2], row + at[3]}, load<Four>(&shares_[i]));
        std::memcpy(wide + i, &four, sizeof four);
    }
    return wide;
}

void Stretched::paint(int y, std::uint32_t* row)
{
    const auto [first, share] = place(y, height_, from_.height);
    const std::uint32_t *a = wide_row(first), *b = wide_row(first + 1);
    each_four(row, wide_,
              [=, shares = four(share)](Four, int x) { return between(load<Four>(a + x), load<Four>(b + x), shares); });
}

void stretch(const Pixels& from, std::uint32_t* window, int width, int height, int words_in_a_row,
             std::span<const Box> parts)
{
    const bool same_size = from.width == width && from.height == height;
    if (from.width < 2 || from.height < 2) return; // nothing to see, and no neighbours
    for (const auto& [left, low, right, high] : parts) {
        Stretched stretched(from, width, height, left, right);
        for (int y = low; y < high; ++y) {
            std::uint32_t* const row = window + std::ptrdiff_t{height - 1 - y} * words_in_a_row + left;
            if (same_size)
                std::copy(from.row(y) + left, from.row(y) + right, row);
            else
                stretched.paint(y, row);
        }
    }
}

}
