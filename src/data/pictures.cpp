#include "data/pictures.h"

constexpr std::array<SystemPicture, system_picture_count> system_pictures{{
    {"set", 7, 18, 504, 499},   // nsys00_ptn
    {"set", 6, 44, 1003, 287},  // sys01_ptn
    {"set", 18, 45, 1290, 6},   // sys02_ptn: 128 x 128
    {"set", 36, 48, 1295, 11},  // sys03_ptn: 960 x 409, 274 x 317, 306 x 340, 146 x 168, 27 x 27
    {"set", 21, 62, 1350, 20},  // sys05_ptn
    {"set", 22, 63, 1371, 40},  // sys06_ptn
    {"set", 1, 68, 1479, 1},    // sys12_ptn: 770 x 332
    {"set", 0, 1, 1485, 1},     // title_new_ptn: 545 x 211
    {"set", 9, 13, 1486, 1},    // tap_start_ptn: 172 x 60
    {"set1", 24, 49, 1487, 3},  // kumo01_ptn: 301 x 276, 176 x 249, 169 x 201
    {"set1", 27, 49, 1487, 3},  // kumo00_ptn: 302 x 225, 163 x 128, 173 x 185
    {"set1", 11, 35, 1492, 2},  // st_bup00_ptn: 136 x 135, 154 x 76
    {"set1", 12, 36, 1494, 2},  // st_bup01_ptn: 136 x 135, 154 x 76
    {"set1", 13, 46, 1496, 2},  // st_bup02_ptn: 136 x 135, 154 x 76
    {"set1", 14, 47, 1498, 2},  // st_bup03_ptn: 136 x 135, 154 x 76
    {"set", 13, 59, 1507, 40},  // st_bup_p_ptn
    {"set1", 0, 4, 1580, 32},   // bup00_ptn
    {"set1", 1, 4, 1634, 1},    // bup01_ptn
    {"set1", 2, 4, 1688, 32},   // bup02_ptn
    {"set1", 3, 4, 1742, 32},   // bup03_ptn
    {"set1", 4, 4, 1796, 32},   // bup04_ptn
    {"set1", 5, 4, 1850, 32},   // bup05_ptn
    {"set1", 6, 4, 1904, 32},   // bup06_ptn
    {"set1", 7, 4, 1958, 32},   // bup07_ptn
    {"set1", 8, 4, 2012, 32},   // bup08_ptn
    {"set1", 9, 4, 2066, 32},   // bup09_ptn
    {"set1", 10, 7, 1635, 31},  // bup10_ptn
    {"set", -1, 40, 2278, 60},  // help_ptn: 450 x 30
    {"set", -1, 41, 2338, 60},  // help_second_ptn
    {"set1", 22, 19, 2463, 39}, // w_mapt_ptn
}};

constexpr std::array<SystemTexture, 13> texture_tbl{{
    {"sousa_button", 128, 128},
    {"sousa_button_push", 128, 128},
    {"sousa_key", 256, 256},
    {"key_right", 256, 256},
    {"key_up", 256, 256},
    {"key_left", 256, 256},
    {"key_down", 256, 256},
    {"key_right_up", 256, 256},
    {"key_right_down", 256, 256},
    {"key_left_up", 256, 256},
    {"key_left_down", 256, 256},
    {"default_1", 0, 0},
    {"default_2", 0, 0},
}};
