// The geometry of walking. Directions: right, up, left, down, then up-right, up-left, down-left, down-right. Corners of
// a figure's box: top left, top right, bottom left, bottom right.
#pragma once

#include "core/types.h"
#include "data/list.h"

extern const std::array<List<sbyte, 3>, 8> move_point_tbl; // corners to test on the way, the leading one first
extern const Array<sbyte, 4, 4> move_point_tbl2;           // all corners, the two leading ones first

extern const std::array<Pos2Int, 4> jmp_chk_hosei_tbl; // from the first to the second point of the test for a ledge

// Sliding around corners: the step straight on, then points beside it with the direction to slide in. x = -1 marks the
// end of a group; its y is -2 after the straight step, 0 after a group, -1 after the last.
struct SlideTest {
    short x, y, direction;
};
extern const std::array<List<SlideTest, 8>, 8> nuru_chk_tbl_base;  // steps of 6 pixels
extern const std::array<List<SlideTest, 8>, 8> nuru_chk_tbl_world; // steps of 5

// Hops on the spot, in 1/4096 pixel a step.
struct Hop {
    int speed, fall;
};
extern const std::array<Hop, 6> pyon_spd_tbl;
