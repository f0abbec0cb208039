#pragma once
#include "costumes.h"
#include "held.h"
#include "recipe.h"

#include <cstdint>
#include <vector>

// The figure for battles as a binary glTF 2.0 file: named nodes, one texture, one mesh per bone, a node `weaponN` for
// each role, and a clip for each act.
std::vector<uint8_t> build_battle_figure(const Recipe& recipe, const std::vector<Costume>& costumes,
                                         const std::vector<Held>& arms);
