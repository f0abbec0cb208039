// The options screen: 23 rows, each showing one of 37 options.
#pragma once

#include "data/list.h"

#include <string_view>

struct Option {
    signed char values; // volumes go from 0 to 100
    short byte;         // of the option record; -1: an action, nothing stored
    std::u16string_view name;
    List<std::u16string_view, 5> labels; // by value
    std::array<std::u16string_view, 3> help;
};
extern const std::array<Option, 37> options;
extern const std::array<signed char, 23> opt_dat_idx; // the option of each row
