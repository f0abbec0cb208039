#include "data/side_games.h"

constexpr std::array<ArenaMatch, 12> tougijyou_info_tbl{{
    {20, 1000},   // bronze easy
    {30, 1500},   // bronze normal
    {40, 2000},   // bronze hard
    {60, 5000},   // silver easy
    {70, 6500},   // silver normal
    {80, 8000},   // silver hard
    {100, 10000}, // gold easy
    {110, 15000}, // gold normal
    {120, 20000}, // gold hard
    {140, 30000}, // chinchilla easy
    {150, 40000}, // chinchilla normal
    {160, 50000}, // chinchilla hard
}};
constexpr std::array<short, 12> tougijyou_syouhin_coin_num{1, 2, 3, 4, 5, 6, 7, 8, 9, 12, 15, 20};

constexpr std::array<WheelStop, 8> rlt_stop_arrow_tbl{{
    {0, -14, 15},    // 0
    {27, 16, 37},    // 1
    {90, 38, 138},   // 2
    {152, 142, 163}, // 3
    {180, 164, 194}, // 4
    {205, 195, 216}, // 5
    {270, 217, 324}, // 6
    {335, 325, 345}, // 7
}};
constexpr std::array<WheelPlace, 8> rlt_panel_pos_tbl{
    {{54, 204}, {54, 76}, {308, 76}, {562, 76}, {562, 204}, {562, 332}, {308, 332}, {54, 332}}};

constexpr std::array<WheelPrize, 8> rouletteItemTbl{{
    {43, 1},    // アルティメットの種
    {72, 1},    // 神聖水
    {530, 100}, // 四季石
    {44, 1},    // エクセレントの種
    {530, 10},  // 四季石
    {41, 1},    // アビリティの種
    {533, 1},   // ギルドコイン
    {69, 1},    // 金鉱石･小
}};
constexpr std::array<short, 8> rlt_item_tbl{5, 7, 3, 12, 14, 17, 19, 23};
