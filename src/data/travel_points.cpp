/*
 * Turns a travel point into the row of its destination and, the other way round, finds the point
 * that leads to a field.
 */
#include "data/travel_points.h"

#include "core/table.h"
#include "data/places.h"

constexpr std::array<int, 33> map_warp_hosei_tbl{20, 0,  21, 22, 0,  0,  24, 0,  25, 26, 27, 28, 29, 0,  30, 31, 32,
                                                 33, 34, 35, 36, 37, 38, 39, 40, 41, 42, 43, 44, 45, 46, 47, 48};

int GetMapID(int point)
{
    constexpr int own_destination = 21;
    return point < own_destination ? point : row_or(map_warp_hosei_tbl, point - own_destination);
}

int point_of_field(int field)
{
    // Points 20 and 21 both give row 20, so for field 21 the lower one wins if it has a name.
    for (int point = 0; point < static_cast<int>(mini_map_str.size()); ++point)
        if (!mini_map_str[point].empty() && GetMapID(point) == field - 1) return point;
    return -1;
}
