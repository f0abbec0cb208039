// Numbers made of digit pictures or digit characters.
#pragma once

#include <array>
#include <string_view>

// Patterns; the digits stand in a row.
struct DigitSet {
    short first_digit, plus, minus;
};
struct DigitFont {
    short advance; // pixels
    DigitSet plain;
    short four_ofs; // moves the digit 4
};
extern const std::array<DigitFont, 5> num_size_tbl;
extern const std::array<DigitSet, 4> num_col_chg_tbl; // for colours 1 to 4

// As text: half width, full width.
extern const std::array<std::u16string_view, 2> num_str, minus_str, plus_str;
