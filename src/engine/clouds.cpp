/*
 * Makes smooth noise one row at a time by adding three layers of different scale and weight. The
 * constructor works out, for each layer and column, which grid points the column lies between and
 * how far along; this holds for every row. A row then blends grid values upward first and sideways
 * second.
 */
#include "engine/clouds.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

float brightness(int x, int y)
{
    // The fraction of a large multiple of a sine looks random, yet the same grid point gives the
    // same value again.
    const float any = std::sin(static_cast<float>(x) * 127.1f + static_cast<float>(y) * 311.7f) * 43758.5453f;
    return any - std::floor(any);
}

// Flat at both ends, so no creases show at grid points: 0.25 becomes 0.156, and 0.5 stays 0.5.
float soft(float way) { return way * way * (3 - 2 * way); }

float between(float a, float b, float way) { return a + (b - a) * way; }

}

Clouds::Clouds(float left, float step, int columns) : row_(static_cast<std::size_t>(columns))
{
    for (Layer& layer : layers_) {
        layer.first = static_cast<int>(std::floor(left * layer.scale + layer.shift));
        for (int i = 0; i < columns; ++i) {
            const float x = (left + static_cast<float>(i) * step) * layer.scale + layer.shift, point = std::floor(x);
            layer.columns.push_back(static_cast<int>(point) - layer.first);
            layer.ways.push_back(soft(x - point));
        }
        // The last column needs its own point and the next: index 5 calls for 7 points. This
        // relies on at least one column and a step that is not negative.
        const std::size_t points = static_cast<std::size_t>(layer.columns.back()) + 2;
        for (auto* const row : {&layer.lower, &layer.upper, &layer.at}) row->resize(points);
    }
}

void Clouds::Layer::add_row(float at_y, std::vector<float>& sum)
{
    at_y = at_y * scale + shift;
    const int row = static_cast<int>(std::floor(at_y));
    const float up = soft(at_y - std::floor(at_y));
    for (std::size_t i = 0; i < at.size(); ++i) {
        // Grid values are recomputed only when the row enters another grid cell. y must therefore
        // change after the loop, not within it.
        if (row != y) {
            const int x = first + static_cast<int>(i);
            lower[i] = brightness(x, row), upper[i] = brightness(x, row + 1);
        }
        at[i] = between(lower[i], upper[i], up) * weight;
    }
    y = row;
    for (std::size_t i = 0; i < sum.size(); ++i) {
        const float* const points = &at[static_cast<std::size_t>(columns[i])];
        sum[i] += between(points[0], points[1], ways[i]);
    }
}

const std::vector<float>& Clouds::row(float y)
{
    std::ranges::fill(row_, 0.0f);
    for (Layer& layer : layers_) layer.add_row(y, row_);
    // The next call overwrites the row behind this reference.
    return row_;
}

}
