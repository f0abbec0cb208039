#pragma once

#include <array>

// The colours of texts by number, 0xRRGGBB: 0 is plain message text.
constexpr std::array<int, 16> col_tbl = {0x450E09, 0xFFFFFF, 0xFF0000, 0x00CCFF, 0xFFFFFF, 0x3B1D88,
                                         0xFFA200, 0xFF92D5, 0xF728FF, 0x00FF22, 0x450E09, 0x450E09,
                                         0x450E09, 0x450E09, 0x450E09, 0x450E09};
