// Moving parts: swarms of small pictures that fall, rise or drift for ever.
#pragma once

#include "diorama.h"
#include "recipe.h"

struct Swarm {
    Sheet sheet;
    std::vector<glm::vec3> path; // where it is at equal steps of the loop; it ends looking as it began
};

std::vector<Swarm> make_effect(const Rule& rule, Diorama& diorama);
