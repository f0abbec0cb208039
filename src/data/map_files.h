// How the files of a map are called.
#pragma once

#include <array>
#include <string>
#include <string_view>

enum class MapLayer {
    ground,
    upper,  // under the characters, from the overlay's start on over them
    canopy, // over the characters
    scroll_stops,
    warps,
    encounters,
    heights,
    lights,
    lower, // under the characters
    crossings,
    crossing_1,
    crossing_2,
    count
};

enum class MapSheet { attributes, ground, overlay, mini_map, canopy };

// Which layers a map has. Towns have no encounters; only deep places have ways above each other.
enum class MapKind : unsigned char { town, wild, deep, world };

struct MapFiles {
    std::string_view stem = {}; // of the layer files
    MapKind kind = MapKind::town;
    std::string_view own_sheets = {}; // otherwise those of the family with which the stem begins
    std::string_view mini_map = {};   // when its name does not follow from the stem
    short bare_ground = 0;            // the part of empty cells
};

// Other files, once a word of the story has come so far.
struct MapFileSwap {
    short field, word, at_least;
    MapFiles files;
};
extern const std::array<MapFileSwap, 1> mapLoadFileChgTbl;

// File names without folder and ending; empty when the map has no such file.
std::string map_layer_file(const MapFiles& map, MapLayer layer);
std::string map_sheet_file(const MapFiles& map, MapSheet sheet);

// The sheets come in 14 groups, by which the tables of map parts are ordered.
enum SheetGroup {
    sheets_m,
    sheets_m2,
    sheets_m3,
    sheets_m4,
    sheets_d,
    sheets_d2,
    sheets_d3,
    sheets_d4,
    sheets_j,
    sheets_s,
    sheets_t,
    sheets_l,
    sheets_l2,
    sheets_w,
    sheet_groups
};
extern const std::array<std::string_view, sheet_groups> sheet_group_prefixes;
int sheet_group(const MapFiles& map); // -1 none

// Overlay parts from this one on are drawn over the characters. The walk attributes of the overlay begin there, too.
constexpr int sheet_columns = 17, overlay_start = 17 * sheet_columns;
