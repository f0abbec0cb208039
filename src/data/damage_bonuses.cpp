#include "data/damage_bonuses.h"

constexpr std::array<ElementBonus, 4> soubiMonZokuDamUpTbl{{{1, 155}, {2, 156}, {3, 157}, {4, 158}}};
constexpr std::array<RaceBonus, 4> skillSyuzokuDamUpTbl{{{2, 373}, {3, 374}, {1, 371}, {4, 372}}};
constexpr std::array<int, 3> skillSyuzokuDamUpTbl2{2, 3, 4};
constexpr std::array<ubyte, 9> hitDamageBonus{0, 10, 35, 45, 80, 90, 115, 125, 170};
