// Where which enemies are met, and after how many steps.
#pragma once

#include "core/types.h"
#include "data/list.h"

// By encounter area, as the maps mark it.
struct EncounterArea {
    List<short, 7> groups; // one of them is drawn
    short level;
    sbyte gauge;               // of the encounter rate, -1 none
    List<sbyte, 2> lure_areas; // whose groups come when lured
    sbyte bestiary_area;
    sbyte shell_rank;                       // highest rank of treasure shells and of nuts that may join, -1 none
    sbyte metal_rank;                       // of metal enemies
    sbyte shell_tries = 1, metal_tries = 1; // how many of a kind may join one battle
};
constexpr int encounter_areas = 77;
extern const std::array<EncounterArea, encounter_areas> encounter_area_data;
constexpr int first_sea_area = 50, later_sea_area = 51, far_sea_area = 52;

constexpr std::array<short, 5> mayose_gauge_kijyun{100, 50, 0, 50, 100}; // gauge that each encounter rate needs

struct EncounterSteps {
    sbyte window, earliest;
};

// What shells and nuts hold, by rank: items with their weights.
struct Loot {
    short item, weight;
};
extern const std::array<std::array<Loot, 9>, 5> takara_tbl; // weights of a row: 1000
extern const std::array<std::array<Loot, 7>, 5> iwa_tbl;    // 500
extern const std::array<sbyte, 5> non_kara_percent;         // chance that they hold anything
