#pragma once
#include "creature.h"

// Darkens the points that other parts of the creature keep from the light.
void cast_shadows(std::vector<Joint>& joints);
