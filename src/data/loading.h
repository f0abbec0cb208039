// What the loading screens do step by step; 4 ends the list.
#pragma once

#include "data/list.h"

extern const std::array<List<signed char, 6>, 2> get_res_mode_tbl; // by loading mode - 1
