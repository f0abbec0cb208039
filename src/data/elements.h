// The elements of attacks and weaknesses.
#pragma once

#include <array>
#include <string_view>

enum class Element { none, fire, water, wood, rock, slash, strike, shoot };

extern const std::array<std::u16string_view, 8> zokuNameTbl;
