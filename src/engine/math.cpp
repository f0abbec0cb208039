/*
 * Overlaps boxes and converts rotations: from_euler turns about z, then x, then y, and to_euler
 * undoes just that order, so the two must change together.
 */
#include "engine/math.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

namespace engine {

Box common(const Box& a, const Box& b)
{
    // Boxes that do not meet give left > right or low > high.
    return {std::max(a.left, b.left), std::max(a.low, b.low), std::min(a.right, b.right), std::min(a.high, b.high)};
}

Quat from_euler(Vec3 degrees)
{
    const Vec3 angle = glm::radians(degrees);
    return glm::angleAxis(angle.y, Vec3(0, 1, 0)) * glm::angleAxis(angle.x, Vec3(1, 0, 0)) *
           glm::angleAxis(angle.z, Vec3(0, 0, 1));
}

Vec3 to_euler(Quat rotation)
{
    const glm::mat3 m = glm::mat3_cast(rotation);
    // The clamp keeps a rounding error such as 1.0000001 from making asin return NaN.
    const float sine = std::clamp(-m[2][1], -1.0f, 1.0f);
    // Straight up or down, y and z turn about the same axis: all of it goes to y.
    const bool upright = std::abs(sine) > 0.99999f;
    const float y = upright ? std::atan2(-m[0][2], m[0][0]) : std::atan2(m[2][0], m[2][2]);
    const float z = upright ? 0 : std::atan2(m[0][1], m[1][1]);
    return glm::degrees(Vec3(std::asin(sine), y, z));
}

Quat look_along(Vec3 forward, Vec3 up)
{
    const float length = glm::length(forward);
    if (length < 1e-6f) return Quat(1, 0, 0, 0);
    const Vec3 z = forward / length;
    Vec3 x = glm::cross(up, z);
    // With up along forward the cross product vanishes, so another axis takes its place.
    if (glm::length(x) < 1e-6f) x = glm::cross(std::abs(z.x) < 0.9f ? Vec3(1, 0, 0) : Vec3(0, 0, 1), z);
    x = glm::normalize(x);
    return glm::quat_cast(glm::mat3(x, glm::cross(z, x), z));
}

}
