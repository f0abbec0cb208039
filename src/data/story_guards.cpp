/*
 * Limits and starting values for script data, shared through the header's extern declarations
 * despite constexpr.
 */
#include "data/story_guards.h"

constexpr std::array<short, 2> flg_eve_sys_set_cancel_tbl{13, 123};
constexpr std::array<WordBounds, 4> hensu_min_max_chk_tbl{{{20, 0, 100}, {21, 0, 100}, {22, 0, 100}, {23, 0, 100}}};
constexpr std::array<short, 4> default_sinraido{20, 20, 20, 20};
