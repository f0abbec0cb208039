// Texts of the side activities: arena, forging, encounters, roulette, panel missions, bestiary.
#pragma once

#include "core/types.h"

#include <string_view>

// By cup: bronze, silver, gold, chinchilla.
extern const Array<std::u16string_view, 4, 3> tougijyou_emy_grp_name; // the team of each bout
extern const Array<std::u16string_view, 4, 3> tougijyou_jyouken_list; // the rule of each rank

extern const std::array<std::u16string_view, 5> gatya_rare_str_tbl;
extern const std::array<std::u16string_view, 5> gatya_help_str; // a heading and its lines

extern const std::array<std::u16string_view, 5> mayose_bairitu_str; // encounter rates
struct TwoLines {
    std::u16string_view first, second;
};
extern const std::array<TwoLines, 3> mayose_str;        // buttons of the lures; the gap is for the stone
extern const std::array<TwoLines, 8> roulette_odai_tbl; // rank and name of each prize

// Mission 10 x tab + position; position 9 is for the whole tab and has no panel text.
struct PanelMissionText {
    TwoLines panel, hint;
};
extern const std::array<PanelMissionText, 50> panelMissionStr;

extern const std::array<std::u16string_view, 58> seisoku_point_name; // habitats
