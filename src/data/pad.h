// The pad on the screen, and the screen that sets up keyboard and gamepad.
#pragma once

#include <array>

struct PadDirection {
    long keys;   // key mask
    int texture; // system texture that shows the pad pushed this way
};
constexpr int pad_at_rest = 2;
extern const std::array<PadDirection, 8> padKeyTbl;

struct PadOptionRow {
    bool assigns_button; // otherwise off and on
    signed char buttons; // on the row
    short option_byte;
};
extern const std::array<PadOptionRow, 3> pad_option_rows;
