/*
 * Holds the step sequences of the two loading modes, in order.
 */
#include "data/loading.h"

constexpr std::array<List<signed char, 6>, 2> get_res_mode_tbl{{
    {1, 2, 3, 7, 9, 4},
    {11, 8, 4},
}};
