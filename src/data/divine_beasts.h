// The gods and others that the party may call.
#pragma once

#include <array>
#include <string_view>

struct DivineBeast {
    std::u16string_view name;
    short word, at_least; // offered once the story has come so far
    short picture;        // its portrait, set1_NNN
};
constexpr int first_beast_skill = 344;
extern const std::array<DivineBeast, 6> divine_beasts;
