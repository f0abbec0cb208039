#pragma once
#include "creature.h"
#include "glb.h"

constexpr float units_per_pixel = 1 / 40.0f; // as for the heroes

// The finished .glb file with the texture inside. `bones` are the joints that must have a certain number there.
std::vector<uint8_t> build_model(const std::string& name, const Creature& creature,
                                 const std::map<int, std::string>& bones, const Image& texture,
                                 glm::vec2 cell = glm::vec2(1), // the part of the texture that it uses
                                 BattlePlace place = enemy_place);
