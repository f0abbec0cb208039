// Weather of the fields: snow, flour and leaves, heat haze, drifting things, clouds. An area is a scroll-stop area.
#pragma once

#include "core/types.h"
#include "data/list.h"

// 0 to 2 are the falling effects.
enum class Weather : sbyte { none = -1, snow, flour, leaves, heat_haze, by_place = 99 }; // by_place: the world map

// On the world map. Cells, both ends inclusive.
struct CellRect {
    short left, top, right, bottom;
};
extern const std::array<CellRect, 3> world_map_snow_tbl; // by falling effect
constexpr CellRect world_heat_tbl{23, 19, 136, 106};
constexpr CellRect world_snow_area_tbl{1680, 0, 4880, 10100}; // pixels: nothing drifts here

// Clouds that drift over a map.
struct DriftStart {
    short x, pattern;
    float speed_x, speed_y;
};
extern const std::array<DriftStart, 8> top_obj_make_tbl;

// Over some fields the clouds themselves are seen, tinted and ever changing: per cent, from one value to the other and
// back within so many steps.
struct Pulse {
    short from, to, steps;
};
struct CloudShape {
    Pulse alpha, height, width;
};
extern const std::array<CloudShape, 8> kumo2_ctrl_tbl;

// A colour over the whole view while the player is in one of these areas.
struct AreaTint {
    short field;
    List<short, 8> areas;
    int rgb;
    short alpha;     // per cent
    short flag = -1; // which has to be set, -1 none
    bool adds_light = false;
};
extern const std::array<AreaTint, 0> top_half_area_tbl;
