// Vectors of the scene. World space is left-handed with y up; Euler angles apply z, then x, then y.
#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
};

struct Box { // pixels, from the lower left corner; right and high are not included
    int left = 0, low = 0, right = 0, high = 0;
    int area() const { return (right - left) * (high - low); }
    bool empty() const { return left >= right || low >= high; }
};
Box common(const Box& a, const Box& b); // to both of them

Quat from_euler(Vec3 degrees);
Vec3 to_euler(Quat rotation);                           // degrees; the inverse of from_euler
Quat look_along(Vec3 forward, Vec3 up = Vec3(0, 1, 0)); // turns +z to `forward`

}
