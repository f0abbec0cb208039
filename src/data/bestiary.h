// The order of the bestiary: areas, each with its monsters.
#pragma once

#include "core/types.h"
#include "data/travel.h"

#include <array>

constexpr int bestiary_areas = 57;
constexpr int bestiary_area(int heading) { return -heading - 2; }    // headings stand as -2, -3 ... in the lists
extern const std::array<short, 402> mon_zukan_narabi_tbl2;           // headings and monster ids
extern const std::array<short, bestiary_areas> mon_zukan_atama_tbl2; // where the headings stand
extern const std::array<short, 12> dailyQuestExclusionTbl;           // headings that daily quests skip

// Areas that keep their name and their missions to themselves until a word or a flag has come so far, or a point of the
// world has been seen, even when somebody from there has been met.
struct ClosedArea {
    enum Asks : sbyte { word, flag, point };
    short area;
    Asks asks;
    short number, at_least = 1;
};
extern const std::array<ClosedArea, 0> mon_zukan_kaihou_tbl;

// Where the monsters of an area live on the map of the world; off_the_map for the sea, the arena and hidden places.
MapCell habitat_cell(int area);
