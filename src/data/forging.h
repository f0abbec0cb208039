// Weapon forging: a box of 40 weapons, drawn without putting back.
#pragma once

#include <array>

struct ForgingPrize {
    short slot, rank, item, count, plus; // slot: word 5200 + slot counts what was drawn
};
extern const std::array<ForgingPrize, 11> gatya_box_table;

constexpr short gatya_efe_num = 245;                // plus the rank: the effect of a result
extern const std::array<int, 11> gatya_offset_X_11; // eleven results, from the middle outwards
extern const std::array<short, 22> gatya_effects;   // what may be left on the screen afterwards
