// Names of the places.
#pragma once

#include <array>
#include <string_view>

// By word.place_name: the fields, then an empty save, then a game not begun.
constexpr int no_save_place = 50;
extern const std::array<std::u16string_view, 52> map_str;

extern const std::array<std::u16string_view, 54> mini_map_str; // by point of the world map; some have none
