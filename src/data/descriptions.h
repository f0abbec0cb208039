// The two lines that explain each item. Their numbers come from the tables of the rules, so that both always agree.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>

extern const std::array<std::array<std::u16string_view, 2>, 534> item_lines; // with names for the numbers, in braces

std::u16string item_setumei(long long item, int line); // names of heroes are still "%P0" to "%P4"

// Puts what `number` answers in place of each "{name}".
std::u16string fill_numbers(std::u16string_view text, const std::function<std::u16string(std::u16string_view)>& number);
std::u16string full_width(int value);
std::u16string full_width_hundredths(int value); // 50 gives "０.５"
