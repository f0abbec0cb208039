// What scripts cannot do to the saved stores, and how they begin.
#pragma once

#include <array>

extern const std::array<short, 2> flg_eve_sys_set_cancel_tbl; // events that never count as done

// Words that stay within bounds when a message adds to them.
struct WordBounds {
    short word, minimum, maximum;
};
extern const std::array<WordBounds, 4> hensu_min_max_chk_tbl;

extern const std::array<short, 4> default_sinraido; // trust of the heroes in a new game
