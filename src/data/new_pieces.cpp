#include "data/new_pieces.h"

constexpr std::array<DropChance, 4> btl_drop_rnd_tbl{{{30, 5}, {30, 5}, {45, 10}, {60, 15}}};
constexpr std::array<short, 4> lv_rate_tbl{100, 100, 125, 150};
constexpr std::array<float, 4> lv_nanido_bai{0, 0.025f, 0.0375f, 0.05f};

constexpr std::array<ubyte, 4> lv_hiritu_tbl{25, 18, 10, 10};
constexpr std::array<ubyte, 4> lv_hoshou_tbl{0, 5, 10, 10};
constexpr std::array<short, 4> ooatari_rnd_tbl{100, 30, 10, 10};

constexpr std::array<int, 4> tbox_nanido_bai{0, 0, 15, 35};

constexpr std::array<SlotRange, 37> slot_param_min_max_tbl{{
    {5, 200},   // 1 STR
    {5, 200},   // 2 VIT
    {5, 200},   // 3 INT
    {5, 200},   // 4 SPD
    {50, 3000}, // 5 HP plus
    {10, 600},  // 6 MP plus
    {5, 50},    // 7 poison on normal attack
    {5, 50},    // 8 paralysis on normal attack
    {5, 50},    // 9 seal on normal attack
    {5, 50},    // 10 cold on normal attack
    {10, 300},  // 11 normal-attack damage
    {10, 100},  // 12 physical-skill damage
    {10, 100},  // 13 magic-skill damage
    {10, 100},  // 14 all attack damage
    {5, 100},   // 15 critical rate
    {5, 15},    // 16 summoned characters stronger
    {5, 50},    // 17 HP drain of normal attacks
    {5, 20},    // 18 MP drain of normal attacks
    {5, 25},    // 19 MP cost down
    {5, 100},   // 20 follow-up chance
    {3, 15},    // 21 stiffness after acting down
    {1, 5},     // 22 passive skill level
    {1, 5},     // 23 magic skill level
    {1, 5},     // 24 physical skill level
    {5, 30},    // 25 physical damage taken down
    {5, 30},    // 26 magic damage taken down
    {5, 30},    // 27 all damage taken down
    {10, 50},   // 28 ailment resistance
    {10, 50},   // 29 stat-down resistance
    {10, 50},   // 30 fire resistance
    {10, 50},   // 31 water resistance
    {10, 50},   // 32 earth resistance
    {10, 50},   // 33 wind resistance
    {5, 15},    // 34 HP recovery each turn
    {2, 6},     // 35 MP recovery each turn
    {10, 100},  // 36 counter to normal attacks
    {1, 10},    // 37 damage evasion
}};

// 0: the value decides.
constexpr std::array<ubyte, 37> slot_rank_tbl{0, 0, 0, 0, 0, 0, 1, 3, 3, 1, 1, 2, 2, 3, 4, 2, 2, 2, 2,
                                              1, 1, 5, 5, 5, 2, 2, 4, 3, 2, 1, 1, 1, 1, 3, 3, 1, 4};

constexpr std::array<ubyte, 4> col_idx_tbl{0, 9, 3, 8};
