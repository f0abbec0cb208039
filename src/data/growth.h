// How the four heroes start and grow. Levels are kept from 0: level 0 is shown as LV 1.
// Stats: 0 maximum HP, 1 maximum MP, 2 STR, 3 VIT, 4 INT, 5 SPD.
#pragma once

#include <array>
#include <string_view>

using Stats = std::array<short, 6>;

struct StartData {
    static constexpr short new_piece = 0x1000; // plus a weapon's or armour's id: a new piece of it
    short level;
    std::array<short, 6> worn;   // by slot; -1 none. Test for -1 first: it has the bit of new_piece, too
    std::array<short, 9> skills; // -1 none
};
extern const std::array<StartData, 4> init_ply_data;

extern const std::array<Stats, 4> lvup_par_tbl;        // per cent of the common curve
extern const std::array<Stats, 4> chr_stat_hosei;      // added to it
extern const std::array<Stats, 99> stat_tbl;           // the common curve by level
extern const std::array<short, 3> chr_lv100_parameter; // for each level after the curve: HP, MP, each of the others

extern const std::array<int, 99> ply_next_lv; // experience from each level to the next
extern const std::array<int, 9> ply_next_lv2; // the same for each hundred levels after the 99th

extern const std::array<std::u16string_view, 6> add_stat_str; // names of the stats
extern const std::array<std::u16string_view, 7> statStr;      // HP, ATK, DEF, STR, VIT, INT, SPD
