// How a stage is lit, and what the weather does to it.
#pragma once

#include <glm/glm.hpp>

#include <vector>

struct Lamp {
    glm::vec3 position, colour;
    float reach;
};

struct Light {
    glm::vec3 sun{1}, shade{0.5f}; // multiply the colours of things
    float shadow_reach = 200;
    glm::vec3 haze{1};
    float haze_start = 1e6f, haze_depth = 1;
    glm::vec3 snow{1};
    float snow_cover = 0; // lies on whatever faces up
    std::vector<Lamp> lamps;
};

// Towards the sun: upper left, before the stage
const glm::vec3 sun_direction = glm::normalize(glm::vec3(-0.52f, 0.72f, 0.46f));
