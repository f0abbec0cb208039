// Weather of the fields: snow, flour and leaves, heat haze, drifting things, clouds. An area is a scroll-stop area.
#pragma once

#include "core/types.h"
#include "data/list.h"

// By field. 0 to 2 are the falling effects.
enum class Weather : sbyte { none = -1, snow, flour, leaves, heat_haze, by_place = 99 }; // by_place: the world map
extern const std::array<Weather, 50> snowTypeIdxTbl;

struct WeatherAreas {
    bool everywhere;
    List<sbyte, 9> areas;
};
extern const std::array<WeatherAreas, 49> snow_map_tbl; // by field - 1

// On the world map. Cells, both ends inclusive.
struct CellRect {
    short left, top, right, bottom;
};
extern const std::array<CellRect, 3> world_map_snow_tbl; // by falling effect
constexpr CellRect world_heat_tbl{23, 19, 136, 106};
constexpr CellRect world_snow_area_tbl{1680, 0, 4880, 10100}; // pixels: nothing drifts here

// Each effect has five emitters.
extern const std::array<const char*, 3> snow_efe_name;
extern const std::array<Vec3f, 5> snow_efe_default_pos;
constexpr Vec3f btl_snow_efe_default_pos{-0.22f, 7.6f, -30.67f};

// Things that drift over a field.
enum class Drifting : sbyte { none = -1, things = 0, clouds = 2 };
struct DriftAreas {
    Drifting kind = Drifting::none;
    List<sbyte, 14> areas;
};
extern const std::array<DriftAreas, 49> top_obj_make_area_tbl; // by field - 1

struct DriftStart {
    short x, pattern;
    float speed_x, speed_y;
};
extern const std::array<DriftStart, 16> top_obj_make_tbl; // eight for things, eight for clouds

extern const std::array<int, 49> kumo2_col_tbl; // colour of clouds, by field - 1

// Goes from one value to the other and back.
struct Wave {
    short from, to, steps;
};
struct CloudShape {
    Wave alpha, height, width; // percent
};
extern const std::array<CloudShape, 8> kumo2_ctrl_tbl;
