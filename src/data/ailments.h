// Raised and lowered stats and ailments: bits of the battler's states, the counters that end them, pictures.
#pragma once

#include "core/types.h"

// By stat: SPD, STR, DEF, MND.
extern const std::array<int, 4> stat_up_flg_list, stat_down_flg_list; // bits of btl_chr_stat
extern const std::array<sbyte, 4> sta_dowm_tim_flg_tbl;               // counter of the change, up or down
extern const std::array<int, 4> stat_icon_list;

struct StatChange {
    int bit, counter;
};
extern const std::array<StatChange, 4> chk_stup_list, chk_stdown_list; // STR, DEF, SPD, MND

// By ailment, in the order of their pictures.
namespace ailment_row {
enum Kind { poison, paralysis, seal, curse, frostbite, frozen };
}
extern const std::array<int, 6> stat_darw_list; // bits of btl_chr_stat
extern const std::array<short, 6> stat_darw_icon_tbl;
extern const std::array<sbyte, 6> sta_ijyou_tim_flg_tbl; // counter
extern const std::array<int, 6> stat_taisei_darw_list;   // bits of btl_chr_flg3: resists it
extern const std::array<int, 6> mon_taisei_set;          // bits of a monster's traits: resists it

extern const std::array<sbyte, 8> stat_chk_tbl_idx; // ailment of the skill effects 9 to 16
