#include "data/map_files.h"

#include "core/table.h"

namespace {

constexpr std::array<std::string_view, static_cast<int>(MapLayer::count)> layer_endings{
    "_mp", "_1_mp", "_2_mp", "_st_mp", "_wp_mp", "_ms_mp", "_3_mp", "_light_mp", "_4_mp", "_MLC_mp", "_5_mp", "_6_mp"};

constexpr short layers(std::initializer_list<int> types)
{
    int bits = 0;
    for (const int type : types) bits |= 1 << type;
    return static_cast<short>(bits);
}

constexpr short world_layers = layers({0, 1, 2, 3, 5, 6, 8});
constexpr short village_layers = layers({0, 1, 2, 3, 4, 6, 7, 8});
constexpr short field_layers = layers({0, 1, 2, 3, 4, 5, 6, 7, 8});
constexpr short crossing_layers = layers({0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11});

}

constexpr std::array<MapFiles, 51> map_files{{
    {"w_map", "w", "", world_layers, false},
    {"m_map00", "m", "m_map00_mini", village_layers, true},
    {"m_map01", "m", "m_map01_mini", village_layers, true},
    {"m_map02", "m", "m_map02_mini", village_layers, true},
    {"m2_map00", "m2", "m2_map00_mini", village_layers, true},
    {"m3_map00", "m3", "m3_map00_mini", village_layers, true},
    {"m3_map01", "m3", "m3_map01_mini", village_layers, true},
    {"m4_map00", "m4", "m4_map00_mini", village_layers, true},
    {"m4_map01", "m4", "m4_map01_mini", village_layers, true},
    {"m_map03", "m", "m_map03_mini", village_layers, true},
    {"m2_map01", "m2", "m2_map01_mini", village_layers, true},
    {"s_map00", "s", "s_map00_mini", village_layers, true},
    {"s_map01", "s", "s_map01_mini", village_layers, true},
    {"s_map02", "s", "s_map02_mini", village_layers, true},
    {"s_map03", "s", "s_map03_mini", village_layers, true},
    {"s_map04", "s", "s_map04_mini", village_layers, true},
    {"s_map05", "s", "s_map05_mini", village_layers, true},
    {"s_map06", "s", "s_map06_mini", village_layers, true},
    {"s_map07", "s", "s_map07_mini", village_layers, true},
    {"d_map00", "d", "d_map00_mini", crossing_layers, true},
    {"j_map00", "j", "j_map00_mini", crossing_layers, false},
    {"d2_map00", "d2", "d2_map00_mini", field_layers, true},
    {"d2_map01", "d2", "d2_map01_mini", crossing_layers, true},
    {"d3_map00", "d3", "d3_map00_mini", field_layers, true},
    {"t_map00", "t", "t_map00_mini", crossing_layers, false},
    {"d4_map00", "d4", "d4_map00_mini", crossing_layers, true},
    {"t_map01", "t", "t_map01_mini", field_layers, false},
    {"j_map01", "j", "j_map01_mini", crossing_layers, false},
    {"t_map02", "t", "t_map02_mini", field_layers, false},
    {"d_map02", "d", "d2_map02_mini", crossing_layers, true},
    {"d2_map03", "d2", "d2_map03_mini", crossing_layers, true},
    {"j_map02", "j", "j_map02_mini", crossing_layers, false},
    {"t_map03", "t", "t_map03_mini", field_layers, false},
    {"d4_map01", "d4", "d4_map01_mini", field_layers, true},
    {"d_map01", "d", "d_map01_mini", crossing_layers, true},
    {"l_map00", "l", "l_map00_mini", crossing_layers, true},
    {"j_map03", "j", "j_map03_mini", field_layers, false},
    {"d3_map01", "d3", "d3_map01_mini", field_layers, true},
    {"t_map04", "t", "t_map04_mini", field_layers, false},
    {"l2_map00", "l2", "l2_map00_mini", crossing_layers, true},
    {"d_map03", "d", "d_map03_mini", field_layers, true},
    {"d2_map02", "d2", "d2_map04_mini", field_layers, true},
    {"d3_map02", "d3", "d3_map02_mini", field_layers, true},
    {"d4_map02", "d4", "d4_map02_mini", field_layers, true},
    {"d_map04", "d", "d_map04_mini", crossing_layers, true},
    {"t_map05", "t", "t_map05_mini", field_layers, false},
    {"j_map04", "j", "j_map04_mini", crossing_layers, false},
    {"d4_map03", "d4", "d4_map03_mini", field_layers, true},
    {"l2_map01", "l2", "l2_map01_mini", crossing_layers, true},
    {"t_map06", "t", "t_map06_mini", field_layers, false},
    {"w2_map", "w", "", world_layers, false},
}};

constexpr std::array<std::string_view, sheet_groups> sheet_group_prefixes{"m",  "m2", "m3", "m4", "d", "d2", "d3",
                                                                          "d4", "j",  "s",  "t",  "l", "l2", "w"};

constexpr std::array<signed char, 50> map_png_tbl{0,  1,  1, 1, 2,  3,  3, 4,  4, 1,  2, 10, 10, 10, 10, 10, 10,
                                                  10, 10, 5, 9, 6,  6,  7, 11, 8, 11, 9, 11, 5,  6,  9,  11, 8,
                                                  5,  12, 9, 7, 11, 13, 5, 6,  7, 8,  5, 11, 9,  8,  9,  11};

constexpr std::array<MapFileSwap, 1> mapLoadFileChgTbl{{{0, 3, 235, 50}}};

constexpr std::array<signed char, 50> map_kabuse_start_tbl{
    17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 17, 12, 17, 17, 17, 11,
    17, 11, 12, 11, 17, 17, 12, 11, 17, 17, 17, 12, 17, 11, 17, 17, 17, 17, 17, 17, 11, 12, 17, 17, 11};

std::string map_layer_file(int row, MapLayer layer)
{
    const MapFiles files = row_or(map_files, row);
    const int type = static_cast<int>(layer);
    if (!(files.layers >> type & 1)) return {};
    return std::string(files.stem) + std::string(layer_endings[type]);
}

std::string map_sheet_file(int row, MapSheet sheet)
{
    const MapFiles files = row_or(map_files, row);
    const std::string prefix{files.sheets};
    if (prefix.empty()) return {};
    switch (sheet) {
    case MapSheet::attributes: return prefix + "_map_cel_mp";
    case MapSheet::ground: return prefix + "_map_png";
    case MapSheet::overlay: return prefix + "_mapk_png";
    case MapSheet::mini_map: return std::string(files.mini_map);
    case MapSheet::canopy: return files.has_canopy_sheet ? prefix + "_mapk2_png" : "";
    }
    return {};
}

int sheet_group(int row)
{
    const std::string_view prefix = row_or(map_files, row).sheets;
    for (int group = 0; group < sheet_groups; ++group)
        if (sheet_group_prefixes[group] == prefix) return group;
    return -1;
}
