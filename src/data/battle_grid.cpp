#include "data/battle_grid.h"

constexpr std::array<List<ubyte, 4>, 9> areaRinsetuChkTbl{
    {{1, 3}, {0, 2, 4}, {1, 5}, {0, 4, 6}, {1, 3, 5, 7}, {2, 4, 8}, {3, 7}, {4, 6, 8}, {5, 7}}};

// clang-format off
constexpr std::array<CellShape, 16> skillTargetCheckAreaTbl{{
    {{0, 0}, {1, 0}, {2, 0}}, // 0 the aimed cell and the cells behind it in its lane
    {{0, 0}, {1, 0}, {2, 0}, {0, 1}, {1, 1}, {2, 1}}, // 1 two lanes from the aimed cell
    {{0, 0}, {0, 1}, {0, 2}}, // 2 the aimed cell and the cells to its right in its rank
    {{0, 0}, {0, 1}, {0, 2}, {1, 0}, {1, 1}, {1, 2}}, // 3 two ranks from the aimed cell
    {{0, 0}, {0, -1}, {0, 1}, {-1, 0}, {1, 0}}, // 4 cross of five
    {{0, 0}, {1, -1}, {1, 1}, {-1, -1}, {-1, 1}}, // 5 the cell and its four diagonals
    {{0, 0}, {0, 1}}, // 6 the cell and the one to its right
    {{0, 0}, {1, 0}}, // 7 the cell and the one behind it
    {{0, 0}, {1, 0}, {0, 1}, {1, 1}}, // 8 2 x 2 square
    {{0, 0}, {1, 0}, {2, 0}, {0, 2}, {1, 2}, {2, 2}}, // 9 two lanes two apart
    {{0, 0}, {-1, -1}, {-1, 0}, {-1, 1}, {1, -1}, {1, 0}, {1, 1}}, // 10 the cell and the ranks in front of and behind it
    {{0, 0}, {-1, 0}, {1, 0}, {0, 1}, {0, 2}}, // 11 the cell, its front and back neighbours and two cells to the right
    {{0, 0}, {0, 1}, {0, 2}, {2, 0}, {2, 1}, {2, 2}}, // 12 two ranks two apart
    {{0, 0}, {0, -1}, {0, -2}, {0, 1}, {0, 2}, {-1, 0}, {-2, 0}, {1, 0}, {2, 0}}, // 13 the whole rank and lane through the cell
    {{0, 0}, {2, 0}, {0, 2}, {2, 2}}, // 14 four corners of a 3 x 3 block
    {{0, 0}, {-1, -1}, {-1, 0}, {0, 1}, {1, -1}, {1, 0}}, // 15 a six-cell pattern around the cell
}};
// clang-format on

constexpr std::array<ubyte, 33> skill_range_shapes{0,  0, 0, 2, 3, 2,  0,  0,  9, 14, 1, 0, 2, 12, 3,  4, 4,
                                                   13, 4, 4, 5, 5, 10, 10, 11, 6, 7,  8, 0, 0, 0,  15, 0};
constexpr std::array<ubyte, 33> targetRangeKijyunAreaIdxTbl{4, 4, 4, 0, 0, 6, 1, 99, 0, 0, 0, 1, 3, 0, 0, 4, 4,
                                                            0, 4, 4, 4, 4, 4, 4, 3,  3, 1, 0, 0, 0, 0, 4, 4};

// clang-format off
constexpr std::array<EnemyPlaces, 6> btl_emy_pos_dat{{
    // one cell
    {{{1.78f, 0.0f, 6.5f}, {1.98f, 0.0f, 10.3f}, {2.18f, 0.0f, 14.1f},
      {3.48f, 0.0f, 6.5f}, {3.68f, 0.0f, 10.3f}, {3.88f, 0.0f, 14.1f},
      {5.18f, 0.0f, 6.5f}, {5.38f, 0.0f, 10.3f}, {5.58f, 0.0f, 14.1f}}},
    // two cells deep
    {{{2.53f, 0.0f, 6.5f}, {2.73f, 0.0f, 10.3f}, {2.93f, 0.0f, 14.1f},
      {4.23f, 0.0f, 6.5f}, {4.43f, 0.0f, 10.3f}, {4.63f, 0.0f, 14.1f},
      {4.23f, 0.0f, 6.5f}, {4.43f, 0.0f, 10.3f}, {4.63f, 0.0f, 14.1f}}},
    // a lane
    {{{1.78f, 0.0f, 6.5f}, {1.98f, 0.0f, 10.3f}, {2.18f, 0.0f, 14.1f},
      {1.78f, 0.0f, 6.5f}, {1.98f, 0.0f, 10.3f}, {2.18f, 0.0f, 14.1f},
      {1.78f, 0.0f, 6.5f}, {1.98f, 0.0f, 10.3f}, {2.18f, 0.0f, 14.1f}}},
    // a rank
    {{{1.78f, 0.0f, 13.5f}, {1.78f, 0.0f, 13.5f}, {1.78f, 0.0f, 13.5f},
      {3.48f, 0.0f, 13.5f}, {3.48f, 0.0f, 13.5f}, {3.48f, 0.0f, 13.5f},
      {5.18f, 0.0f, 13.5f}, {5.18f, 0.0f, 13.5f}, {5.18f, 0.0f, 13.5f}}},
    // the whole grid
    {{{3.68f, 0.0f, 13.5f}, {3.68f, 0.0f, 13.5f}, {3.68f, 0.0f, 13.5f},
      {3.68f, 0.0f, 13.5f}, {3.68f, 0.0f, 13.5f}, {3.68f, 0.0f, 13.5f},
      {3.68f, 0.0f, 13.5f}, {3.68f, 0.0f, 13.5f}, {3.68f, 0.0f, 13.5f}}},
    // one cell, size 8
    {{{2.43f, 0.0f, 13.5f}, {2.43f, 0.0f, 13.5f}, {2.43f, 0.0f, 13.5f},
      {2.43f, 0.0f, 13.5f}, {2.43f, 0.0f, 13.5f}, {2.43f, 0.0f, 13.5f},
      {2.43f, 0.0f, 13.5f}, {2.43f, 0.0f, 13.5f}, {2.43f, 0.0f, 13.5f}}},
}};
// clang-format on

constexpr std::array<PartyPlace, 9> btl_chr_pos_dat_sub{{
    {{-0.82f, 0.0f, 6.5f}, {-14.0f, 5.0f, 0.0f}},
    {{-1.27f, 0.0f, 10.3f}, {-14.0f, 5.0f, 0.0f}},
    {{-1.72f, 0.0f, 14.1f}, {-14.0f, 5.0f, 0.0f}},
    {{-2.2f, 0.0f, 6.5f}, {-14.0f, 5.0f, 0.0f}},
    {{-2.65f, 0.0f, 10.3f}, {-14.0f, 5.0f, 0.0f}},
    {{-3.1f, 0.0f, 14.1f}, {-14.0f, 5.0f, 0.0f}},
    {{-3.62f, 0.0f, 6.5f}, {-14.0f, 5.0f, 0.0f}},
    {{-4.07f, 0.0f, 10.3f}, {-14.0f, 5.0f, 0.0f}},
    {{-4.52f, 0.0f, 14.1f}, {-14.0f, 5.0f, 0.0f}},
}};

int enemy_place_block(int size)
{
    switch (size) {
    case enemy_size::two_deep: return 1;
    case enemy_size::lane: return 2;
    case enemy_size::rank: return 3;
    case enemy_size::whole_grid: return 4;
    case enemy_size::raised_cell: return 5;
    }
    return 0;
}
