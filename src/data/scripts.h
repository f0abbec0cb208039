// Fixed numbers of the event scripts.
#pragma once

#include "core/types.h"

#include <string_view>

// The three kinds of conditional blocks.
enum class BlockScan : sbyte { first_that_holds, all, from_the_last };
struct BlockKind {
    sbyte header; // bytes before its actions
    BlockScan scan;
};
extern const std::array<BlockKind, 3> block_kinds;

extern const Array<sbyte, 8, 4> rnd_sel_tbl; // orders of shuffled lines; a pair of lines uses the first two

extern const std::array<std::u16string_view, 6> checkName; // what a name may not hold

constexpr std::array<short, 2> msgDrw{0x608, 0x430}; // how the message window is drawn; the second for its history
