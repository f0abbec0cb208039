// The land of a stage: its shape, the paint on it, and water in its hollows.
#pragma once

#include "mesh.h"
#include "recipe.h"

#include <functional>

struct Surface {
    glm::vec3 colour;
    float gloss = 0, glow = 0;
    glm::vec2 tilt{0}; // of the normal, for ripples
};

struct Ground {
    std::function<float(glm::vec2)> height; // at x, z
    std::function<Surface(glm::vec3 position, glm::vec3 normal)> paint;
    bool solid = true; // false: only air, and things that carry the paint
};

// `land` names the relief, `floor` the paint, `water` (or nullptr) two colours and a level.
Ground make_ground(const Rule& land, const Rule& floor, const Rule* water);

// The land as far as the eye reaches, finer where it is near
Mesh mesh_of(const Ground& ground);
