/*
 * Holds the offsets that tests for walls, ledges and corners use for each direction, and the
 * speeds of hops. The two tables for sliding come from one function, so they differ only in the
 * length of a step.
 */
#include "data/walking.h"

constexpr std::array<List<sbyte, 3>, 8> move_point_tbl{{
    {1, 3},
    {0, 1},
    {2, 0},
    {3, 2},
    {1, 0, 3},
    {0, 2, 1},
    {2, 3, 0},
    {3, 1, 2},
}};

constexpr Array<sbyte, 4, 4> move_point_tbl2{{
    {1, 3, 0, 2},
    {0, 1, 2, 3},
    {2, 0, 3, 1},
    {3, 2, 1, 0},
}};

// Along the leading side of a box of 60 pixels: to the right from its top to its bottom, 59 below.
constexpr std::array<Pos2Int, 4> jmp_chk_hosei_tbl{{
    {0, 59},
    {59, 0},
    {0, 59},
    {59, 0},
}};

namespace {

// With a step of 6, walking right tests 6 ahead, then 6 and 12 below, then 6 and 12 above.
// Diagonals test one point for each side. A step of 1 would not do, as its -1 would read as an end
// mark.
constexpr std::array<List<SlideTest, 8>, 8> slides(short step)
{
    const short s = step, back = static_cast<short>(-s), two = static_cast<short>(2 * s),
                two_back = static_cast<short>(-two);
    return {
        {{{s, 0, 0}, {-1, -2, 0}, {0, s, 3}, {0, two, 3}, {-1, 0, 0}, {0, back, 1}, {0, two_back, 1}, {-1, -1, 0}},
         {{0, back, 1}, {-1, -2, 0}, {s, 0, 0}, {two, 0, 0}, {-1, 0, 0}, {back, 0, 2}, {two_back, 0, 2}, {-1, -1, 0}},
         {{back, 0, 2}, {-1, -2, 0}, {0, s, 3}, {0, two, 3}, {-1, 0, 0}, {0, back, 1}, {0, two_back, 1}, {-1, -1, 0}},
         {{0, s, 3}, {-1, -2, 0}, {s, 0, 0}, {two, 0, 0}, {-1, 0, 0}, {back, 0, 2}, {two_back, 0, 2}, {-1, -1, 0}},
         {{s, back, 4}, {-1, -2, 0}, {s, 0, 0}, {-1, 0, 0}, {0, back, 1}, {-1, -1, 0}},
         {{back, back, 5}, {-1, -2, 0}, {back, 0, 2}, {-1, 0, 0}, {0, back, 1}, {-1, -1, 0}},
         {{back, s, 6}, {-1, -2, 0}, {back, 0, 2}, {-1, 0, 0}, {0, s, 3}, {-1, -1, 0}},
         {{s, s, 7}, {-1, -2, 0}, {s, 0, 0}, {-1, 0, 0}, {0, s, 3}, {-1, -1, 0}}}};
}

}

constexpr std::array<List<SlideTest, 8>, 8> nuru_chk_tbl_base = slides(6);
constexpr std::array<List<SlideTest, 8>, 8> nuru_chk_tbl_world = slides(5);

constexpr std::array<Hop, 6> pyon_spd_tbl{{
    {16384, 4096},
    {32768, 8192},
    {51200, 14336},
    {67584, 18432},
    {116736, 28672},
    {49152, 16384},
}};
