// Texts of the battle that stand on no other list.
#pragma once

#include <array>
#include <string_view>

extern const std::array<std::u16string_view, 5> hako_name_tbl; // what monsters 197 to 201 call themselves while still
extern const std::array<std::u16string_view, 21> btl_msg_tbl;  // what enemies say

// After a defeat: revive all, fight again, give up, revive all with the treasure that does it.
extern const std::array<std::u16string_view, 4> retry_str, retry_str2; // in ordinary battles, in all others

struct TacticTexts {
    std::u16string_view name, description, leanings;
};
extern const std::array<TacticTexts, 6> tactics_str_tbl;
