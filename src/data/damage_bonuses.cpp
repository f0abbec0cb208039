/*
 * Pairs elements and races with the effects that raise damage against them, and grades the bonus
 * for hits.
 */
#include "data/damage_bonuses.h"

constexpr std::array<ElementBonus, 4> soubiMonZokuDamUpTbl{
    {{1, worn::damage_to_fire}, {2, worn::damage_to_water}, {3, worn::damage_to_wood}, {4, worn::damage_to_rock}}};
constexpr std::array<RaceBonus, 4> skillSyuzokuDamUpTbl{{{2, skill_effect::slays_animals},
                                                         {3, skill_effect::slays_beasts},
                                                         {1, skill_effect::slays_humans},
                                                         {4, skill_effect::slays_spirits}}};
constexpr std::array<int, 3> skillSyuzokuDamUpTbl2{2, 3, 4};
// 60 hits give row 60 / 25 = 2, so 35 per cent; from 225 hits on the row must be held at 8.
constexpr std::array<ubyte, 9> hitDamageBonus{0, 10, 35, 45, 80, 90, 115, 125, 170};
