#include "engine/stretch.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace engine {

namespace {

// Where a pixel of the window lies: between two neighbours of the picture.
struct Place {
    int first = 0;
    std::uint16_t share = 0; // of the second, in 256ths
};

Place place(int at, int size, int picture_size)
{
    const float middle = (static_cast<float>(at) + 0.5f) * static_cast<float>(picture_size) / static_cast<float>(size);
    const float exact = std::clamp(middle - 0.5f, 0.0f, static_cast<float>(picture_size - 1));
    const int first = std::min(static_cast<int>(exact), picture_size - 2);
    return {first, static_cast<std::uint16_t>((exact - static_cast<float>(first)) * 256)};
}

// The channels of two pixels: as they are, and with room for products.
using Bytes = std::uint8_t __attribute__((vector_size(8)));
using Words = std::uint16_t __attribute__((vector_size(16)));

struct Column {
    int first = 0;
    Words shares{}; // of both neighbours
};

Words weighed(const std::uint32_t* row, const Column& column)
{
    Bytes neighbours;
    std::memcpy(&neighbours, row + column.first, sizeof neighbours);
    return __builtin_convertvector(neighbours, Words) * column.shares;
}

// Two pixels at a time.
void stretch_row(const std::uint32_t* row, const std::vector<Column>& columns, std::uint32_t* to)
{
    for (std::size_t i = 0; i < columns.size(); i += 2) {
        const Words a = weighed(row, columns[i]), b = weighed(row, columns[i + 1]);
        const Words sum = __builtin_shufflevector(a, b, 0, 1, 2, 3, 8, 9, 10, 11) +
                          __builtin_shufflevector(a, b, 4, 5, 6, 7, 12, 13, 14, 15) + 128;
        const Bytes both = __builtin_convertvector(sum >> 8, Bytes);
        std::memcpy(to + i, &both, sizeof both);
    }
}

// The compiler makes it sixteen bytes at a time.
void mix(const std::uint32_t* first, const std::uint32_t* second, std::uint16_t share, std::uint32_t* to, int pixels)
{
    const auto *a = reinterpret_cast<const std::uint8_t*>(first), *b = reinterpret_cast<const std::uint8_t*>(second);
    auto* const mixed = reinterpret_cast<std::uint8_t*>(to);
    for (int i = 0; i < pixels * 4; ++i)
        mixed[i] = static_cast<std::uint16_t>(a[i] * (256 - share) + b[i] * share + 128) >> 8;
}

// Rows of the picture as wide as a part of the window. Each serves several rows there, so two are kept.
class WideRows {
public:
    WideRows(const Pixels& from, int left, int right, int width) : from_(from)
    {
        for (int x = left; x < right + (right - left) % 2; ++x) {
            const auto [first, b] = place(x, width, from.width);
            const std::uint16_t a = 256 - b;
            columns_.push_back({first, Words{a, a, a, a, b, b, b, b}});
        }
        for (auto& row : rows_) row.resize(columns_.size());
    }
    const std::uint32_t* row(int y)
    {
        std::uint32_t* const row = rows_[y % 2].data();
        if (std::exchange(kept_[y % 2], y) != y) stretch_row(from_.row(y), columns_, row);
        return row;
    }

private:
    const Pixels& from_;
    std::vector<Column> columns_;
    std::vector<std::uint32_t> rows_[2];
    int kept_[2]{-1, -1};
};

}

void stretch(const Pixels& from, std::uint32_t* window, int width, int height, int words_in_a_row,
             std::span<const Box> parts)
{
    const auto row_of_window = [=](int y) { return window + std::ptrdiff_t{height - 1 - y} * words_in_a_row; };
    if (from.width == width && from.height == height) {
        for (const auto& [left, low, right, high] : parts)
            for (int y = low; y < high; ++y)
                std::copy(from.row(y) + left, from.row(y) + right, row_of_window(y) + left);
        return;
    }
    if (from.width < 2 || from.height < 2) return; // nothing to see, and no neighbours
    for (const auto& [left, low, right, high] : parts) {
        WideRows rows(from, left, right, width);
        for (int y = low; y < high; ++y) {
            const auto [first, share] = place(y, height, from.height);
            mix(rows.row(first), rows.row(first + 1), share, row_of_window(y) + left, right - left);
        }
    }
}

}
