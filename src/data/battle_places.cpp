#include "data/battle_places.h"

constexpr std::array<BackgroundParts, 16> world_ptn_btl_btbg_tbl{{{1, 72, 1},
                                                                  {199, 199, 1},
                                                                  {242, 242, 1},
                                                                  {73, 109, 4},
                                                                  {238, 242, 4},
                                                                  {255, 257, 4},
                                                                  {272, 274, 4},
                                                                  {110, 127, 5},
                                                                  {214, 215, 6},
                                                                  {238, 241, 2},
                                                                  {243, 243, 2},
                                                                  {255, 257, 2},
                                                                  {272, 274, 2},
                                                                  {220, 220, 7},
                                                                  {128, 148, 3},
                                                                  {218, 218, 8}}};
constexpr std::array<BackgroundParts, 21> world_ptn_btl_btbg_tbl2{
    {{1, 4, 1},     {5, 5, 7},     {17, 17, 6},   {18, 21, 1},   {22, 23, 4},   {24, 29, 1},   {90, 91, 1},
     {92, 93, 4},   {102, 115, 6}, {119, 132, 6}, {136, 152, 7}, {153, 169, 8}, {175, 180, 2}, {192, 192, 2},
     {194, 195, 2}, {197, 198, 2}, {209, 214, 2}, {183, 186, 7}, {200, 203, 8}, {217, 220, 6}, {234, 237, 6}}};

constexpr std::array<sbyte, 49> btl_btbg_tbl{0,  0,  0,  0,  0,  0, 0,  0,  0,  0,  0,  16, 16, 16, 16, 14, 16,
                                             16, 9,  15, 5,  13, 7, 16, 11, 16, 15, 16, 9,  5,  15, 16, 3,  9,
                                             18, 15, 10, 16, 20, 9, 5,  10, 14, 9,  16, 15, 14, 20, 16};
constexpr std::array<BackgroundChange, 49> btl_btbg_chg_tbl =
    sparse<BackgroundChange, 49>({{18, {12, {2, 3, 4, 5, 9, 10, 11, 12}}},
                                  {20, {13, {2, 3}}},
                                  {24, {14, {4}}},
                                  {28, {12, {4, 5, 7, 8}}},
                                  {32, {14, {4, 5, 6, 7}}},
                                  {33, {12, {3}}},
                                  {36, {12, {3, 4, 7, 9}}},
                                  {43, {12, {2, 5, 6, 7, 9, 10}}},
                                  {46, {8, {5}}}});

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
