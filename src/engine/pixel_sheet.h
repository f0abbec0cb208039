// A picture as the processor paints with it.
#pragma once

#include "engine/painter.h"
#include "engine/pixel_axis.h"
#include "engine/pixel_math.h"

namespace engine {

struct PixelSheet final : Sheet {
    PixelSheet(int w, int h, bool is_mask);
    void fill(Picture picture) override;
    void update(int x, int y, const Picture& part);
    // A part of a row, counted from the top: where it lies, or in `place` if it must be made.
    const std::uint32_t* texels(int row, int first, int count, std::vector<std::uint32_t>& place) const;
    // From the upper left corner on, row by row. A mask has no words.
    const std::uint32_t* words() const
    {
        return mask_ ? nullptr : reinterpret_cast<const std::uint32_t*>(bytes_.data());
    }
    std::uint32_t of_mask(int at) const { return 0xFFFFFF | std::uint32_t{bytes_[static_cast<std::size_t>(at)]} << 24; }
    Vec2 size() const { return {columns, rows}; }

    int columns = 0, rows = 0; // at least two, so that each texel has a neighbour

private:
    bool mask_;                       // keeps only the alpha, of white
    std::vector<std::uint8_t> bytes_; // and room behind them for who reads four at once
};

// Makes rows of pixels from pictures, to paint on. Each lasts until the next.
class PixelReader {
public:
    std::uint32_t* row(const PixelSheet& sheet, const Axis& across, const Axis& down, int y, int count);
    // Any way through the picture: x / z and y / z are texels.
    std::uint32_t* line(const PixelSheet& sheet, Vec3 from, Vec3 step, int count);

private:
    std::vector<std::uint32_t> upper_, lower_, row_;
};

}
