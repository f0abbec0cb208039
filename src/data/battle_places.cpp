#include "data/battle_places.h"

constexpr std::array<BackgroundParts, 26> world_ptn_btl_btbg_tbl{{
    {28, 28, 5},   {112, 112, 5}, {125, 127, 5}, // high dunes, whose parts
    {208, 210, 5}, {253, 255, 5}, {281, 282, 5}, // lie between those of other land
    {1, 16, 2},                                  // autumn woods
    {17, 34, 1},                                 // meadows in bloom
    {35, 36, 10},                                // brown peaks; the sea's parts lie between those of the mountains
    {45, 54, 10},  {63, 63, 10},  {64, 91, 5},   // crags and desert
    {100, 103, 5}, {104, 118, 1},                // farmland
    {119, 127, 2},                               // autumn fields
    {128, 143, 6},                               // forest
    {144, 154, 8},                               // icy peaks
    {163, 164, 8}, {165, 169, 9},                // mountains
    {182, 186, 9}, {199, 201, 9}, {202, 210, 1}, // plain
    {211, 222, 5},                               // shores: of the desert,
    {223, 235, 3},                               // of the snow,
    {236, 248, 2},                               // of the autumn country
    {249, 270, 3},                               // snow and its woods
}};
constexpr std::array<BackgroundParts, 7> world_ptn_btl_btbg_tbl2{{
    {41, 46, 9},    // gorge
    {97, 104, 9},   // twin hills
    {158, 161, 15}, // pass
    {223, 224, 6},  // copses: of the spring country,
    {225, 226, 3},  // of firs,
    {227, 228, 5},  // of palms,
    {229, 230, 2},  // red ones
}};

namespace {

consteval std::array<SunLight, backgrounds> lights()
{
    std::array<SunLight, backgrounds> lights;
    lights.fill({{45.0f, 225.0f, 0.0f}, 1.0f, 0xfffdeb});
    lights[8].intensity = 0.8f;
    return lights;
}

}

constexpr std::array<SunLight, backgrounds> btl_d_light_tbl = lights();
constexpr std::array<ubyte, backgrounds> btbgLightType{0, 0, 0, 0, 0, 0, 1, 1, 0, 0, 0, 0, 1,
                                                       1, 1, 1, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0};
constexpr std::array<ubyte, 4> btbgLightTypeException{20, 27, 45, 46};
constexpr std::array<ubyte, backgrounds> btbgBloomTbl{15, 15, 15, 16, 15, 20, 15, 15, 16, 15, 15, 16, 15,
                                                      15, 15, 15, 15, 15, 15, 15, 15, 15, 15, 15, 15, 15};

constexpr std::array<BattleCamera, 2> btl_cam_dat{{
    {{0.0f, 8.0f, 40.0f}, {12.0f, -180.0f, 0.0f}, 17.5f},
    {{0.0f, 8.0f, 40.0f}, {12.0f, -180.0f, 0.0f}, 19.0f},
}};
