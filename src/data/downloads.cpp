/*
 * Finds the archive that holds a picture by searching a table whose rows follow the order of the
 * archives.
 */
#include "data/downloads.h"

#include <algorithm>

// Row position is the archive number less first_picture_archive, so a row inserted midway
// renumbers every later archive.
constexpr std::array<List<std::string_view, 5>, 20> data_in_bundle_tbl{{
    {"l2_mapk_png", "d_mapk_png"},
    {"s_mapk_png", "d2_mapk_png"},
    {"set_036"},
    {"set1_002"},
    {"set1_006", "set_015"},
    {"j_mapk_png", "set1_036"},
    {"set_006", "t_mapk_png"},
    {"set1_004", "m3_mapk2_png"},
    {"set1_033", "set1_005"},
    {"set1_007", "w_mapk_png"},
    {"set1_009"},
    {"set1_000", "set1_035"},
    {"l_mapk_png", "set1_003"},
    {"set_014", "set_013"},
    {"set1_008", "s_map_png", "m_mapk2_png"},
    {"set_001"},
    {"set_021", "m2_mapk2_png"},
    {"m3_mapk_png", "m_map_png", "set1_039", "m3_map_png"},
    {"set_012", "m2_mapk_png"},
    {"m_mapk_png", "w_map_png", "d_map_png", "set1_030", "m2_map_png"},
}};

int picture_archive(std::string_view name)
{
    // The first matching row wins: "set_036" in row 2 gives archive 4.
    for (int i = 0; i < static_cast<int>(data_in_bundle_tbl.size()); ++i)
        if (std::ranges::find(data_in_bundle_tbl[i], name) != data_in_bundle_tbl[i].end())
            return first_picture_archive + i;
    return -1;
}
