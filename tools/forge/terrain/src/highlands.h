// Hills and mountains as fields of heights, seen at the slant of all things and lit like them.
#pragma once
#include "things.h"
#include <functional>

struct Spot {
    glm::vec2 at; // on the ground, in pixels
    float height;
    glm::vec3 normal; // of the slope
};
using Heights = std::function<float(glm::vec2 at)>;                // nothing stands where they are below half a pixel
using Skin = std::function<Colour(const Spot& spot, float steps)>; // with the light in steps

// A picture of `size` pixels; the ground begins `above` pixels below its upper edge.
Picture picture_of(glm::ivec2 size, int above, const Heights& heights, const Skin& skin);

// One summit with ridges running down from it.
float summit_at(glm::vec2 at, glm::vec2 middle, glm::vec2 radii, float height, uint32_t seed);
