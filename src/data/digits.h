// Numbers made of digit pictures or digit characters.
#pragma once

#include "core/types.h"

#include <string_view>

struct DigitFont {
    short zoom, advance; // percent, pixels
    short tinted_zoom;
    short first_digit, plus, minus; // patterns
};
extern const std::array<DigitFont, 5> num_size_tbl;

// Digits that are drawn in a colour, for colours 1 to 4.
struct DigitSet {
    short first_digit, plus, minus;
};
extern const std::array<DigitSet, 4> num_col_chg_tbl;

extern const Array<sbyte, 5, 10> miniNumOfsX; // moves a digit, by font

// As text: style 0 half width, 1 full width.
extern const std::array<std::u16string_view, 10> num_str_small, num_str_large;
extern const std::array<std::u16string_view, 2> minus_str, plus_str;
