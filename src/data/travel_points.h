// The travel menu numbers its points up to 53; from 21 on they lead to another row of the destinations.
#pragma once

#include <array>

extern const std::array<int, 33> map_warp_hosei_tbl; // from point 21

int GetMapID(int point);       // its destination
int point_of_field(int field); // the one that leads there; -1 none
