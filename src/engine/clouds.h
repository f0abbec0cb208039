// The soft noise of fogs as cards make it, for a processor that paints: row by row.
#pragma once

#include <climits>
#include <vector>

namespace engine {

class Clouds {
public:
    Clouds(float left, float step, int columns);
    const std::vector<float>& row(float y); // from 0 to 1; quick where the last one was near

private:
    // Points on a grid, of any brightness; what lies between them changes softly.
    struct Layer {
        Layer(float scale, float shift, float weight) : scale(scale), shift(shift), weight(weight) {}
        void add_row(float y, std::vector<float>& sum);

        float scale, shift, weight;
        std::vector<int> columns;            // the points before them
        std::vector<float> ways;             // from there to the next points
        int first = 0, y = INT_MIN;          // of the points
        std::vector<float> lower, upper, at; // the points below and above the row, and on it
    };

    Layer layers_[3]{{1, 0, 0.6f}, {2.1f, 7, 0.3f}, {4.3f, 0, 0.1f}};
    std::vector<float> row_;
};

}
