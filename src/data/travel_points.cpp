#include "data/travel_points.h"

constexpr std::array<int, 33> map_warp_hosei_tbl{20, 0,  21, 22, 0,  0,  24, 0,  25, 26, 27, 28, 29, 0,  30, 31, 32,
                                                 33, 34, 35, 36, 37, 38, 39, 40, 41, 42, 43, 44, 45, 46, 47, 48};
