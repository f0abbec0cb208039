// Names of all who speak. The first five are only what the player finds: their names can be changed, and texts name
// them as %P0 to %P4.
#pragma once

#include <array>
#include <string_view>

constexpr int renamed_characters = 5, unknown_speaker = 14;
constexpr int no_speaker = 999;
extern const std::array<std::u16string_view, 164> chr_name_tbl;
