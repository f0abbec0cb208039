/*
 * Turns digits into pictures or characters by counting on from a first one.
 */
#include "data/digits.h"

// Digit 7 of font 0 is pattern 569 + 7 = 576.
constexpr std::array<DigitFont, 5> num_size_tbl{{
    {10, {569, 580, 581}, 0},
    {8, {504, 514, 515}, -1},
    {28, {608, 514, 515}, 0},
    {14, {608, 514, 515}, 0},
    {10, {1258, 1269, 1269}, 0},
}};

// Colour 2 is row 1, so its digit 5 is 526.
constexpr std::array<DigitSet, 4> num_col_chg_tbl{{
    {533, 543, 544},
    {521, 531, 532},
    {545, 555, 556},
    {557, 567, 567},
}};

constexpr std::array<std::u16string_view, 2> num_str{u"0123456789", u"０１２３４５６７８９"};

constexpr std::array<std::u16string_view, 2> minus_str{u"-", u"－"};

constexpr std::array<std::u16string_view, 2> plus_str{u"+", u"＋"};
