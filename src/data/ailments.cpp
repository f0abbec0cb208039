#include "data/ailments.h"

constexpr std::array<int, 4> stat_up_flg_list{0x1, 0x2, 0x4, 0x8};
constexpr std::array<int, 4> stat_down_flg_list{0x10, 0x20, 0x40, 0x80};
constexpr std::array<sbyte, 4> sta_dowm_tim_flg_tbl{10, 8, 9, 11};
constexpr std::array<int, 4> stat_icon_list{1019, 1017, 1018, 1020};

constexpr std::array<StatChange, 4> chk_stup_list{{{0x2, 8}, {0x4, 9}, {0x1, 10}, {0x8, 11}}};
constexpr std::array<StatChange, 4> chk_stdown_list{{{0x20, 8}, {0x40, 9}, {0x10, 10}, {0x80, 11}}};

constexpr std::array<int, 6> stat_darw_list{0x200, 0x400, 0x800, 0x10000, 0x8000, 0x2000};
constexpr std::array<short, 6> stat_darw_icon_tbl{1080, 1081, 1083, 1090, 1088, 1089};
constexpr std::array<sbyte, 6> sta_ijyou_tim_flg_tbl{1, 2, 4, 5, 6, 6};
constexpr std::array<int, 6> stat_taisei_darw_list{0x1000, 0x2000, 0x80000, 0x2000000, 0x10000000, 0x2};
constexpr std::array<int, 6> mon_taisei_set{0x8000, 0x10000, 0x20000, 0x40000, 0x1000, 0x1000};

constexpr std::array<sbyte, 8> stat_chk_tbl_idx{0, 1, 2, 0, 0, 0, 4, 3};
