#pragma once

#include <span>
#include <string_view>

// Reads pairs of hexadecimal numbers, Shift-JIS code and UTF-16 unit, apart by tabs and line ends. False when a pair is
// damaged; the sound ones are taken.
bool read_code_table(std::string_view text, std::span<char16_t> table);
