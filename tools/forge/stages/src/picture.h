/*
 * Keeps an image as one row-major array of float colours; `at` checks nothing, so x must stay
 * within 0 to width - 1 and y within 0 to height - 1.
 */
#pragma once

#include <glm/glm.hpp>

#include <cstdint>
#include <vector>

struct Picture {
    Picture(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height)) {}
    glm::vec4& at(int x, int y) { return pixels[size_t(y) * size_t(width) + size_t(x)]; }
    const glm::vec4& at(int x, int y) const { return pixels[size_t(y) * size_t(width) + size_t(x)]; }

    int width, height;
    std::vector<glm::vec4> pixels; // colour, multiplied by alpha
};

// Half as wide and high
Picture halved(const Picture& picture);

std::vector<std::uint8_t> encode_png(const Picture& picture);
