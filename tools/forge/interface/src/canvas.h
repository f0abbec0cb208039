#pragma once

#include "parallel.h"
#include "picture.h"

#include <glm/glm.hpp>

#include <vector>

// A picture in floating-point colours with the distance of every pixel from the viewer.
class Canvas {
public:
    Canvas(int width, int height)
        : width(width), height(height), colours_(std::size_t(width) * height), distances_(colours_.size(), 1e9f)
    {
    }

    glm::vec3& colour(int x, int y) { return colours_[std::size_t(y) * width + x]; }
    float& distance(int x, int y) { return distances_[std::size_t(y) * width + x]; }

    // Fills a polygon wherever nothing lies clearly before it.
    void fill(const std::vector<glm::vec2>& corners, float distance, glm::vec3 colour);

    // Gives every pixel the mean colour of its calmest neighbouring square: flat strokes, firm edges.
    void brush_strokes(int size);

    // Averages squares of scale x scale pixels.
    Picture shrunk(int scale) const;

    const int width, height;

private:
    std::vector<glm::vec3> colours_;
    std::vector<float> distances_;
};
