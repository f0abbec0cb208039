#include "data/weather.h"

constexpr std::array<Weather, 50> snowTypeIdxTbl = [] {
    using enum Weather;
    return std::array{by_place,  flour,     flour,  flour,  heat_haze, leaves, leaves, snow,   snow, flour,
                      heat_haze, none,      none,   none,   none,      none,   none,   none,   none, flour,
                      none,      heat_haze, none,   leaves, none,      snow,   none,   none,   none, heat_haze,
                      heat_haze, none,      none,   snow,   flour,     none,   none,   leaves, none, none,
                      flour,     heat_haze, leaves, snow,   flour,     none,   leaves, snow,   none, none};
}();

// Views under the open sky, as content/terrain/maps lists them. Rooms and caves have no weather.
constexpr std::array<WeatherAreas, 49> snow_map_tbl = sparse<WeatherAreas, 49>({
    {0, {false, {0, 7}}},
    {1, {false, {0}}},
    {2, {false, {0}}},
    {3, {false, {0, 1, 2, 3, 4, 8, 9, 10}}},
    {4, {false, {0, 8, 9}}},
    {5, {false, {0}}},
    {6, {false, {0}}},
    {7, {false, {0, 6, 7}}},
    {8, {false, {0}}},
    {9, {false, {0, 1, 2}}},
    {18, {false, {0}}},
    {20, {false, {0, 1, 4}}},
    {22, {true, {}}},
    {24, {false, {0, 1, 2, 3}}},
    {28, {false, {0}}},
    {29, {true, {}}},
    {32, {false, {0, 1, 2, 3, 8, 9, 10, 11}}},
    {33, {false, {0, 1, 2, 4}}},
    {36, {false, {0, 1, 2, 5, 6, 8}}},
    {39, {true, {}}},
    {40, {true, {}}},
    {41, {true, {}}},
    {42, {true, {}}},
    {43, {false, {0}}},
    {45, {true, {}}},
    {46, {true, {}}},
});

constexpr std::array<CellRect, 3> world_map_snow_tbl{{
    {23, 120, 136, 210},
    {169, 19, 280, 106},
    {164, 120, 280, 210},
}};

constexpr std::array<const char*, 3> snow_efe_name{"SnowEffect", "FlourEffect", "LeafEffect"};

constexpr std::array<Vec3f, 5> snow_efe_default_pos{{
    {-4.63f, 8.4f, 0.0f},
    {-4.63f, 2.0f, 0.0f},
    {-4.63f, -4.4f, 0.0f},
    {-4.63f, -10.8f, 0.0f},
    {-4.63f, 14.8f, 0.0f},
}};

constexpr std::array<DriftAreas, 49> top_obj_make_area_tbl = sparse<DriftAreas, 49>({
    {0, {Drifting::things, {0, 1}}},
    {1, {Drifting::things, {0, 7}}},
    {2, {Drifting::things, {0, 7, 8, 11}}},
    {4, {Drifting::things, {0, 8, 9}}},
    {5, {Drifting::things, {0}}},
    {18, {Drifting::things, {0, 1, 6, 7}}},
    {22, {Drifting::things, {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13}}},
    {28, {Drifting::things, {0, 1, 2, 3, 6}}},
    {33, {Drifting::things, {0, 1, 2, 4}}},
    {36, {Drifting::things, {0, 1, 2, 5, 6, 8}}},
});

constexpr std::array<DriftStart, 16> top_obj_make_tbl{{
    {100, 1487, -0.25f, 0.25f},
    {200, 1487, -0.25f, 0.5f},
    {300, 1487, -0.25f, 0.5f},
    {400, 1487, -0.25f, 0.25f},
    {500, 1487, -0.25f, 0.25f},
    {600, 1487, -0.25f, 0.5f},
    {700, 1487, -0.25f, 0.5f},
    {800, 1487, -0.25f, 0.25f},
    {100, 1490, -0.25f, 0.25f},
    {200, 1490, -0.25f, 0.5f},
    {300, 1490, -0.25f, 0.5f},
    {400, 1490, -0.25f, 0.25f},
    {500, 1490, -0.25f, 0.25f},
    {600, 1490, -0.25f, 0.5f},
    {700, 1490, -0.25f, 0.5f},
    {800, 1490, -0.25f, 0.25f},
}};

constexpr std::array<int, 49> kumo2_col_tbl{
    0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0x115588, 0xFFFFFF,
    0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF,
    0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0xFFFFFF, 0x663366, 0xD3D3D3, 0xFFFFFF, 0xD3D3D3, 0xFFFFFF,
    0xFFFFFF, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3,
    0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3, 0xD3D3D3};

constexpr std::array<CloudShape, 8> kumo2_ctrl_tbl{{
    {{40, 15, 250}, {150, 200, 400}, {200, 250, 350}},
    {{30, 20, 300}, {210, 250, 350}, {150, 180, 420}},
    {{20, 35, 330}, {160, 180, 510}, {120, 130, 320}},
    {{45, 25, 410}, {180, 200, 420}, {200, 220, 340}},
    {{30, 40, 370}, {200, 170, 435}, {180, 190, 515}},
    {{10, 40, 330}, {170, 210, 440}, {160, 190, 320}},
    {{20, 35, 350}, {180, 200, 750}, {120, 150, 400}},
    {{5, 30, 750}, {175, 200, 315}, {220, 180, 650}},
}};
