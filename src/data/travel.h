// Travelling by spell, and the vehicles. Where each place lies and where one lands stands in data/fields.cpp. Positions
// are cells of 60 pixels.
#pragma once

#include "data/list.h"

struct MapCell {
    short x = 0, y = 0;
    bool operator==(const MapCell&) const = default;
};
constexpr short off_the_map = 999;

struct Landing {
    short field = 0;
    MapCell cell = {};
};

// Of a field.
struct Travel {
    short point = -1;                          // as which saves and scripts know it, -1 none
    short icon = 0;                            // in the list of places to travel to, 0 it is not there
    MapCell sign = {off_the_map, off_the_map}; // on the map of the world
    Landing arrival = {};                      // by spell, and for whoever flees from there
    MapCell ship = {}, airship = {};           // on the map of the world
};

// Another cell on the same field, once a word has come so far.
struct LaterCell {
    short field;
    MapCell cell;
    short word, at_least;
};
extern const std::array<LaterCell, 0> map_escape_change_tbl;

// Who flees from a place can land elsewhere than usual: by the point through which it was entered, or by where the
// player stands. The first row that fits counts.
struct Refuge {
    short place;                                               // word.place_name
    short entered = 0;                                         // word.point_entered, 0 any
    MapCell first = {0, 0}, last = {off_the_map, off_the_map}; // where the player stands
    Landing landing = {};
    short next = -1; // the place to flee from then on, -1 the same
};
extern const std::array<Refuge, 0> map_escape_ex_tbl;

// Another destination, while one of the words lies from `at_least` to below `below`.
struct WordRange {
    short word, at_least, below;
};
struct Detour {
    short field, instead;
    List<WordRange, 3> while_any;
};
extern const std::array<Detour, 1> rura_seigen_tbl;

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

// Marks of what to do next: the word that holds a field - 1, and the first of three patterns.
struct Objective {
    short word, pattern;
};
extern const std::array<Objective, 2> objectives;
