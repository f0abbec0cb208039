// Where the game leads outside itself. Whoever publishes it fills these in; what is empty opens nothing.
#pragma once

#include <string_view>

inline constexpr std::string_view inquiry_code = "RS00000001"; // names the game in letters to its support
inline constexpr std::string_view support_address = "";
inline constexpr std::string_view social_page = "";
inline constexpr std::string_view review_page = "";
inline constexpr std::string_view game_page = ""; // a short one, for those who share
