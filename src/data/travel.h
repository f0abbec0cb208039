// Travelling by spell: where one lands, where the ships go, and the points of the world map. Positions are cells of 60
// pixels.
#pragma once

#include "data/list.h"

struct MapCell {
    short x, y;
};
constexpr short off_the_map = 999;

// By destination: 0 to 48 are fields 1 to 49, the others lie on the world map.
struct Destination {
    short field;
    MapCell cell;
    MapCell ship, airship; // these two on the world map
};
extern const std::array<Destination, 54> map_escape_tbl;

// Another cell on the same field, once a word has come so far.
struct LaterCell {
    short field;
    MapCell cell;
    short word, at_least;
};
extern const std::array<LaterCell, 0> map_escape_change_tbl;

// Another destination, while one of the words lies from `at_least` to below `below`.
struct WordRange {
    short word, at_least, below;
};
struct Detour {
    short destination, instead;
    List<WordRange, 3> while_any;
};
extern const std::array<Detour, 1> rura_seigen_tbl;

// Parts of a map that have a way out of their own.
struct EscapeArea {
    short place; // word.place_name
    short left, top, right, bottom;
    short field;
    MapCell cell;
};
extern const std::array<EscapeArea, 0> map_escape_chg_ex_tbl;

// Where each field lies on the world map, by field - 1.
extern const std::array<MapCell, 49> map_pos_tbl;

// Where the airship comes when it is called; on other fields it stays where it is.
struct AirshipCall {
    short field;
    MapCell cell;
};
extern const std::array<AirshipCall, 1> air_ship_worp_pos_tbl;

// Ship, airship, and a third vehicle.
struct Vehicle {
    short parked_flag; // it stands on the world map
    short x_word, y_word, facing_flag;
};
extern const std::array<Vehicle, 3> vehicles;

struct WorldPoint {
    short x, y;
    bool dungeon;
    bool shares_marker; // with another point in the same place
};
extern const std::array<WorldPoint, 59> world_point_table;
extern const std::array<signed char, 39> mini_map_draw_narabi_tbl; // the travel list, in its order
extern const std::array<short, 49> world_map_btn_icon_tbl;         // patterns, by destination

// Marks of what to do next: the word that holds a row of world_point_tbl, and the first of three patterns.
struct Objective {
    short word, pattern;
};
extern const std::array<Objective, 2> objectives;
extern const std::array<MapCell, 54> world_point_tbl;
