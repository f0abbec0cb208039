// Colours by number, 0xRRGGBB.
#pragma once

#include <array>

constexpr int white = 0xFFFFFF, yellow = 0xFFFF00, brown = 0x450E09, grey = 0xA0A0A0, dark_grey = 0x383838;

extern const std::array<int, 16> col_tbl;         // texts: 0 is plain message text
extern const std::array<int, 6> top_msg_col_tbl;  // messages at the top of the screen
extern const std::array<int, 14> chr_name_col;    // speakers; 12 for all who have none of their own
extern const std::array<int, 10> ptn_col_tbl;     // digits and item lists
extern const std::array<int, 10> btl_ptn_col_tbl; // damage
extern const std::array<int, 4> efe_color_tbl;    // effects that a message starts
extern const std::array<int, 6> help_colours;
