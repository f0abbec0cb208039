/*
 * Holds one constant row per ailment and finds a row by the ailment's number. Frostbite and frozen
 * share one counter slot and one monster trait, though each has its own row and its own resistance
 * bit.
 */
#include "data/ailments.h"

#include "data/enemies.h"
#include "state/battle/marks.h"

#include <algorithm>

using skill_effect::cure_cold, skill_effect::cure_poison;

// clang-format off
constexpr std::array<Ailment, 6> ailments{{
    {ailment::poison,    slot::poison,    5, mark3::never_poisoned,    monster_trait::never_poisoned,  1080, 10, 28, cure_poison},
    {ailment::paralysis, slot::paralysis, 3, mark3::never_paralysed,   monster_trait::never_paralysed, 1081, 11, 28, cure_poison},
    {ailment::seal,      slot::seal,      3, mark3::never_sealed,      monster_trait::never_sealed,    1083, 14, 25, cure_cold},
    {ailment::curse,     slot::curse,     5, mark3::never_cursed,      monster_trait::never_cursed,    1090, 15, 28, cure_poison},
    {ailment::frostbite, slot::frost,     5, mark3::never_frostbitten, monster_trait::never_cold,      1088, 12, 26, cure_cold},
    {ailment::frozen,    slot::frost,     0, mark3::never_frozen,      monster_trait::never_cold,      1089, 13, 26, cure_cold},
}};
// clang-format on

const Ailment* ailment_of(int number)
{
    // Searches by number because the numbers have gaps and are no index: 9 finds the first row, 12
    // finds none. The pointer leads into the constant table, so it stays valid and nobody has to
    // free it.
    const auto found = std::ranges::find(ailments, number, &Ailment::number);
    return found == ailments.end() ? nullptr : &*found;
}
