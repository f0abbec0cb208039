// The files of each map. Row = field (0 the world map); row 50 is the world map late in the story.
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

struct MapFiles {
    std::string_view stem;     // of the layer files
    std::string_view sheets;   // prefix of the sheets
    std::string_view mini_map; // none on the world map
    short layers;              // bit n: there is a file of layer n
    bool has_canopy_sheet;     // otherwise the canopy is drawn from the overlay sheet
};
extern const std::array<MapFiles, 51> map_files;

// File names without folder and ending; empty when the map has no such file.
std::string map_layer_file(int row, MapLayer layer);
std::string map_sheet_file(int row, MapSheet sheet);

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
int sheet_group(int row); // -1 for a row that does not exist

// Another order of the groups, by which the tables of water and light go.
extern const std::array<signed char, 50> map_png_tbl;

// Files of another row, once a word of the story has come so far.
struct MapFileSwap {
    short row, word, at_least, other_row;
};
extern const std::array<MapFileSwap, 1> mapLoadFileChgTbl;

// Overlay parts from this one on are drawn over the characters.
constexpr int sheet_columns = 17;
extern const std::array<signed char, 50> map_kabuse_start_tbl; // in rows of the sheet
constexpr int overlay_start(int field)
{
    return field < 0 || field >= 50 ? 289 : map_kabuse_start_tbl[field] * sheet_columns;
}
constexpr int overlay_attributes = 289; // where their walk attributes begin
