// The digit pictures: five styles, and ready-coloured sets for some of them.
#pragma once

#include "core/types.h"

#include <array>

struct DigitStyle {
    int advance; // pixels from one digit to the next
    int first;   // pattern of digit 0
    int plus, minus;
};
constexpr std::array<DigitStyle, 5> digit_styles = {
    {{10, 569, 580, 581}, {8, 504, 514, 515}, {28, 608, 514, 515}, {14, 608, 514, 515}, {10, 1258, 1269, 1269}}};

struct DigitSet {
    int first, plus, minus;
};
constexpr std::array<DigitSet, 4> coloured_digits = {
    {{533, 543, 544}, {521, 531, 532}, {545, 555, 556}, {557, 567, 567}}}; // colours 1 to 4
constexpr bool has_own_colour(int ptn) { return ptn >= 521 && ptn <= 567; }

enum DigitColour { plain_digits = 0, dimmed_digits = 5 };
constexpr std::array<int, 10> digit_tints = {0xFFFFFF, 0xFF7D7D, 0x4BD0FF, 0x4BFF4B, 0xFFFF00,
                                             0x808080, 0x00FFFF, 0xFF0000, 0x00FF00, 0x808000};

// A number as its digits, the last one first.
struct Digits {
    std::array<sbyte, 64> digit;
    int count = 0;
    Digits(long value, int at_least);
};
