// The monsters by id: how they look and how large and strong they are. What else makes one of them stands in its line
// of content/monsters/parameters. Ids without a name belong to no monster.
#pragma once

#include "core/types.h"

#include <string_view>

namespace race {
enum Kind : short { unknown, human, animal, beast, spirit };
}

constexpr int monster_count = 407;
struct Monster {
    short image; // model; times 256 the colour
    short size;  // enemy_size
    short scale; // per cent of the model
    short level;
    short weakness; // Element
    short race;

    constexpr int model() const { return image & 0xff; }
    constexpr int colour() const { return image >> 8; }
};
extern const std::array<Monster, monster_count> monster_dat_tbl2;
extern const std::array<std::u16string_view, monster_count> monster_name_tbl;

// The record of a monster that fights: what this table and its line of parameters say, in one row.
namespace monster_column {
enum Column : int {
    image,
    size,
    scale,
    level,
    element,
    race,
    hp,
    sp,
    str,
    def,
    mnd,
    mdef,
    spd,
    exp,
    gold,
    drops, // three
    mind = 18,
    skill_set,
    traits,
};
}
namespace monster_trait {
enum Bit : int {
    acts_again = 0x10,
    mirrors_magic = 0x20,
    mirrors_blows = 0x40,
    elements_matter = 0x80, // strikes of any element but its own do half
    treasure = 0x100,
    never_slowed = 0x200, // its skills don't make it wait longer
    easy_prey = 0x400,    // for those who wear the right thing
    never_cold = 0x1000,  // neither frostbitten nor frozen
    immune_to_blows = 0x2000,
    opens_at_once = 0x4000,
    never_poisoned = 0x8000,
    never_paralysed = 0x10000,
    never_sealed = 0x20000,
    never_cursed = 0x40000,
};
}

const Monster& monster_data(long long monster); // monster 0 for a number that no monster has

// Treasure that stands among the enemies until somebody opens it: five ranks of each, as of those of metal.
constexpr int first_shell = 192, first_mimic = 197, first_nut = 202, last_nut = 206, first_of_metal = 208;
constexpr bool is_shell(int monster) { return monster >= first_shell && monster < first_mimic; }
constexpr bool is_mimic(int monster) { return monster >= first_mimic && monster < first_nut; }
constexpr bool is_nut(int monster) { return monster >= first_nut && monster <= last_nut; }

// What 100 per cent of a stat are at each level.
namespace enemy_stat {
enum Mode { hp, str, def, mnd, mdef, spd, exp, gold };
}
extern const std::array<std::array<short, 8>, 100> emy_stat_tbl;
extern const std::array<float, 8> emy_lv100_parameter; // more for each level above 99

// Per cent, by difficulty.
extern const std::array<short, 4> game_lv_late;     // HP and MP
extern const std::array<short, 4> game_lv_spd_late; // DEF, MDEF and SPD
extern const std::array<short, 4> game_lv_def_late; // STR and MND
extern const std::array<short, 4> emy_lv_late;      // level that decides whether a battle is shortened
extern const std::array<short, 4> slv_late;         // levels of encounter areas

constexpr short no_skill = 999;
extern const std::array<std::array<short, 5>, 401> monster_skill_tbl; // skills by monster, empty places at the end
