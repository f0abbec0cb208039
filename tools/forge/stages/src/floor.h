// The paints of the floor, and of the land behind it.
#pragma once

#include "ground.h"

#include <map>
#include <string>

struct Floor {
    Colours colours;
    float shift; // moves the pattern, so that no two stages have the same
    glm::vec3 operator[](size_t i) const { return colours[i]; }
};

struct Paint {
    Surface (*at)(const Floor&, glm::vec3 at, glm::vec3 normal);
    size_t colours; // how many it needs
};
extern const std::map<std::string, Paint> paints;
