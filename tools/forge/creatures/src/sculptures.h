#pragma once
#include "creature.h"

// Builds the creature of that name.
Creature sculpt(const std::string& name);
