/*
 * Gives each falling effect its rectangle on the world map, and the clouds eight starts that drift
 * left and down.
 */
#include "data/weather.h"

constexpr std::array<CellRect, 3> world_map_snow_tbl{{
    {23, 120, 136, 210},
    {169, 19, 280, 106},
    {164, 120, 280, 210},
}};

constexpr std::array<DriftStart, 8> top_obj_make_tbl{{
    {100, 1487, -0.25f, 0.25f},
    {200, 1487, -0.25f, 0.5f},
    {300, 1487, -0.25f, 0.5f},
    {400, 1487, -0.25f, 0.25f},
    {500, 1487, -0.25f, 0.25f},
    {600, 1487, -0.25f, 0.5f},
    {700, 1487, -0.25f, 0.5f},
    {800, 1487, -0.25f, 0.25f},
}};
