#pragma once
#include "recipe.h"
#include "skeleton.h"

// The arm that holds a staff, spear or big tool beside the body.
constexpr glm::vec3 pole_arm{-14, 0, -34};
bool holds_pole(const Recipe& recipe);

Pose standing(const Recipe& recipe, bool breathed_out);
Pose walking(const Recipe& recipe, bool left_foot_first);
// The small thing this character does while waiting, in two pictures.
Pose gesture(const Recipe& recipe, bool second);
