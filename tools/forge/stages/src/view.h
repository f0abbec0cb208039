// The one place from which a stage is seen. Files are ordinary right-handed glTF: x grows to the right of the picture.
#pragma once

#include "tracer.h"

#include <cmath>

namespace view {

constexpr float radians = 0.017453293f;
const glm::vec3 eye{0, 8, 40};
const glm::vec3 forward{0, -std::sin(12 * radians), -std::cos(12 * radians)}, right{1, 0, 0};
const glm::vec3 up = glm::cross(right, forward);

// Pictures are painted a little finer than the game shows them at 960 x 640, and wider: for wide windows and a camera
// that sways.
constexpr float focal_length = 1.25f * 320 / 0.15391f; // in pixels; half of 17.5 degrees lie above the middle
constexpr int width = 30 * 62, height = 17 * 62;

inline Ray ray_through(glm::vec2 pixel)
{
    const glm::vec2 from_middle = (pixel - 0.5f * glm::vec2(width, height)) / focal_length;
    return {eye, forward + from_middle.x * right - from_middle.y * up};
}

// How far a point lies along the view; points on a ray_through ray lie at the same distance as along the ray.
inline float depth_of(glm::vec3 point) { return glm::dot(point - eye, forward); }

} // namespace view
