// What raises damage, in per cent, by foe and by hits.
#pragma once

#include "core/types.h"

struct ElementBonus {
    int element, worn_effect; // worn effects raise the damage to enemies weak to the element
};
extern const std::array<ElementBonus, 4> soubiMonZokuDamUpTbl;

struct RaceBonus {
    int race, skill_effect;
};
extern const std::array<RaceBonus, 4> skillSyuzokuDamUpTbl;
extern const std::array<int, 3> skillSyuzokuDamUpTbl2; // races that one skill effect, 487, counts alike

extern const std::array<ubyte, 9> hitDamageBonus; // by each 25 hits
