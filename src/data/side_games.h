// The arena and the daily roulette.
#pragma once

#include <array>

// By cup x 3 + rank.
struct ArenaMatch {
    int level, fee; // level: advice to the player
};
extern const std::array<ArenaMatch, 12> tougijyou_info_tbl;
extern const std::array<short, 12> tougijyou_syouhin_coin_num; // guild coins won

// The eight panels around the wheel.
struct WheelStop {
    int angle, after, before; // the panel lights up between the two others
};
extern const std::array<WheelStop, 8> rlt_stop_arrow_tbl;
struct WheelPlace {
    int x, y;
};
extern const std::array<WheelPlace, 8> rlt_panel_pos_tbl;
struct WheelPrize {
    short item, count;
};
extern const std::array<WheelPrize, 8> rouletteItemTbl;
extern const std::array<short, 8> rlt_item_tbl; // per cent
