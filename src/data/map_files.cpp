/*
 * Builds the file names of a map's layers and sheets from its stem, kind and overrides. A layer
 * name is the stem plus an ending, given only if the kind has that layer. A sheet name mostly
 * starts with the map's family, unless own sheets replace it; the family also picks the sheet
 * group.
 */
#include "data/map_files.h"

#include <algorithm>

namespace {

// In the order of MapLayer, whose values index it.
constexpr std::array<std::string_view, static_cast<int>(MapLayer::count)> layer_endings{
    "_mp", "_1_mp", "_2_mp", "_st_mp", "_wp_mp", "_ms_mp", "_3_mp", "_light_mp", "_4_mp", "_MLC_mp", "_5_mp", "_6_mp"};

constexpr int layers(std::initializer_list<MapLayer> missing)
{
    // Starts with all 12 bits set, 0xFFF; a town clears bits 5, 9, 10 and 11, which leaves 0x1DF.
    int bits = (1 << static_cast<int>(MapLayer::count)) - 1;
    for (const MapLayer layer : missing) bits &= ~(1 << static_cast<int>(layer));
    return bits;
}

int layers_of(MapKind kind)
{
    using enum MapLayer;
    switch (kind) {
    case MapKind::town: return layers({encounters, crossings, crossing_1, crossing_2});
    case MapKind::wild: return layers({crossings, crossing_1, crossing_2});
    case MapKind::deep: return layers({});
    case MapKind::world: return layers({warps, lights, crossings, crossing_1, crossing_2});
    }
    return 0;
}

// w2_map is another map of the world: its sheets are the same.
std::string_view family(const MapFiles& map)
{
    // A stem such as m2_map01 gives m2; without _map, find returns npos and the whole stem is the
    // family.
    return map.kind == MapKind::world ? "w" : map.stem.substr(0, map.stem.find("_map"));
}

}

constexpr std::array<std::string_view, sheet_groups> sheet_group_prefixes{"m",  "m2", "m3", "m4", "d", "d2", "d3",
                                                                          "d4", "j",  "s",  "t",  "l", "l2", "w"};

constexpr std::array<MapFileSwap, 1> mapLoadFileChgTbl{{{0, 3, 235, {"w2_map", MapKind::world}}}};

std::string map_layer_file(const MapFiles& map, MapLayer layer)
{
    const int type = static_cast<int>(layer);
    if (map.stem.empty() || !(layers_of(map.kind) >> type & 1)) return {};
    return std::string(map.stem) + std::string(layer_endings[type]);
}

std::string map_sheet_file(const MapFiles& map, MapSheet sheet)
{
    if (map.stem.empty()) return {};
    const std::string prefix{map.own_sheets.empty() ? family(map) : map.own_sheets};
    switch (sheet) {
    case MapSheet::attributes: return prefix + "_map_cel_mp";
    case MapSheet::ground: return prefix + "_map_png";
    case MapSheet::overlay: return prefix + "_mapk_png";
    case MapSheet::canopy: return prefix + "_mapk2_png";
    case MapSheet::mini_map:
        if (map.kind == MapKind::world) return {};
        return map.mini_map.empty() ? std::string(map.stem) + "_mini" : std::string(map.mini_map);
    }
    return {};
}

int sheet_group(const MapFiles& map)
{
    // The position found doubles as the SheetGroup value, so the prefixes must keep that enum's
    // order; d2 gives 5.
    const auto group = std::ranges::find(sheet_group_prefixes, family(map));
    return group == sheet_group_prefixes.end() ? -1 : static_cast<int>(group - sheet_group_prefixes.begin());
}
