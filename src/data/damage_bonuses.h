// What raises damage, in per cent, by foe and by hits.
#pragma once

#include "data/equipment.h"
#include "data/skills.h"

struct ElementBonus {
    int element;
    worn::Effect worn; // raises the damage to enemies weak to the element
};
extern const std::array<ElementBonus, 4> soubiMonZokuDamUpTbl;

struct RaceBonus {
    int race;
    skill_effect::Kind slays;
};
extern const std::array<RaceBonus, 4> skillSyuzokuDamUpTbl;
extern const std::array<int, 3> skillSyuzokuDamUpTbl2; // races of slays_all_but_humans

extern const std::array<ubyte, 9> hitDamageBonus; // by each 25 hits
