// What decides over the weapons and armour that are won, found or stocked by shops: each is a piece of its own, with a
// plus value and up to three slots.
#pragma once

#include "core/types.h"

#include <array>

// By difficulty.
struct DropChance {
    ubyte rare, very_rare; // per cent
};
extern const std::array<DropChance, 4> btl_drop_rnd_tbl;
extern const std::array<short, 4> lv_rate_tbl;   // per cent of the enemy's level that its drop remembers
extern const std::array<float, 4> lv_nanido_bai; // levels that an enemy gains for each point of its size

// By grade: 0 drop, 1 rare drop and early shops, 2 very rare drop, 3 late shops.
extern const std::array<ubyte, 4> lv_hiritu_tbl;   // levels that widen the chance of the plus value by 1
extern const std::array<ubyte, 4> lv_hoshou_tbl;   // plus value on top, always
extern const std::array<short, 4> ooatari_rnd_tbl; // one in so many is a great find

// Per cent more for found pieces, by the rank that scripts set.
extern const std::array<int, 4> tbox_nanido_bai;

// Effects of slots are numbered from 1; 0 is an empty slot and 38 a locked one.
struct SlotRange {
    int minimum, maximum;
};
extern const std::array<SlotRange, 37> slot_param_min_max_tbl;
extern const std::array<ubyte, 37> slot_rank_tbl;

extern const std::array<ubyte, 4> col_idx_tbl; // text colour by filled slots
