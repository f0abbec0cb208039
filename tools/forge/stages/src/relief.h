// The shapes of the land. All are level where figures stand.
#pragma once

#include <glm/glm.hpp>

#include <map>
#include <string>

using Relief = float (*)(glm::vec2 at); // height at x, z
extern const std::map<std::string, Relief> reliefs;

// How far from the place where figures stand, 1 on its edge
float outside(glm::vec2 at);

// The camera looks down so steeply that it never sees a true horizon. So the land bends down behind the figures, by
// this much, and the sky starts in the upper sixth of the picture.
float bend(glm::vec2 at);
