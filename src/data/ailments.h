// What ailments are: a row holds everything about one but what it does, which stands in battle/rules/ailments.cpp.
#pragma once

#include "data/skills.h"

// Named by the number of their bit in btl_chr_stat. The skill effects that bring them have the same numbers.
namespace ailment {
enum : int { poison = 9, paralysis = 10, seal = 11, frozen = 13, frostbite = 15, curse = 16 };
}

struct Ailment {
    int number;
    int slot, turns;         // slot of the counters
    int resistance;          // bit of btl_chr_flg3
    int trait;               // of a monster that is born with the resistance
    short picture, effect;   // the sign at a battler; what shows when it strikes
    short medicine;          // item
    skill_effect::Kind cure; // of skills; others cure any ailment

    constexpr int bit() const { return 1 << number; }
};
extern const std::array<Ailment, 6> ailments; // in the order of their signs
const Ailment* ailment_of(int number);        // nullptr: there is none
