#include "data/digits.h"

constexpr std::array<DigitFont, 5> num_size_tbl{{
    {100, 10, 100, 569, 580, 581},
    {100, 8, 100, 504, 514, 515},
    {100, 28, 100, 608, 514, 515},
    {100, 14, 100, 608, 514, 515},
    {100, 10, 100, 1258, 1269, 1269},
}};

constexpr std::array<DigitSet, 4> num_col_chg_tbl{{
    {533, 543, 544},
    {521, 531, 532},
    {545, 555, 556},
    {557, 567, 567},
}};

constexpr Array<sbyte, 5, 10> miniNumOfsX{{
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 0},
    {0, 0, 0, 0, -1, 0, 0, 0, 0, 0},
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 0},
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 0},
    {0, 0, 0, 0, 0, 0, 0, 0, 0, 0},
}};

constexpr std::array<std::u16string_view, 10> num_str_small{u"0", u"1", u"2", u"3", u"4", u"5", u"6", u"7", u"8", u"9"};

constexpr std::array<std::u16string_view, 10> num_str_large{u"０", u"１", u"２", u"３", u"４",
                                                            u"５", u"６", u"７", u"８", u"９"};

constexpr std::array<std::u16string_view, 2> minus_str{u"-", u"－"};

constexpr std::array<std::u16string_view, 2> plus_str{u"+", u"＋"};
