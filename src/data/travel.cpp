#include "data/travel.h"

#include "core/store_words.h"

constexpr std::array<LaterCell, 0> map_escape_change_tbl{};
constexpr std::array<Refuge, 0> map_escape_ex_tbl{};

// The shrine cannot be reached while the capital stands still.
constexpr std::array<Detour, 1> rura_seigen_tbl{{{13, 3, {{word.chapter, 85, 89}}}}};

constexpr std::array<AirshipCall, 1> air_ship_worp_pos_tbl{{{26, {129, 111}}}};

constexpr std::array<Vehicle, 3> vehicles{{
    {54, 414, 415, 1567}, // ship
    {58, 405, 406, 40},   // airship
    {146, 28, 30, 1570},
}};

constexpr std::array<Objective, 2> objectives{{
    {420, 738},
    {159, 764},
}};
