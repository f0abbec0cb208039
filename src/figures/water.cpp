/*
 * Answers questions about water on the current map: whether it has mirroring parts, whether a cell
 * shows one uncovered, where a reflection starts and how deep something sinks. Each answer comes
 * from the table row of the current map picture. Where nothing matches, it is false or 0.
 */
#include "figures/inside.h"

#include "core/table.h"
#include "data/map_parts.h"
#include "field/maps.h"

#include <algorithm>

bool has_water(const gameSystem& game) { return !row_or(map_ref_tbl, gctrl_map_png_idx_get(game)).empty(); }

bool CheckWaterChip(const gameSystem& game, int x, int y)
{
    if (x < 0 || y < 0 || x >= game.map_size_x || y >= game.map_size_y) return false;
    const auto mirrors = row_or(map_ref_tbl, gctrl_map_png_idx_get(game));
    return std::ranges::find(mirrors, game.map_data_put[x][y]) != mirrors.end() && game.map_ex_data[x][y] == -1 &&
           game.map_ex_data2[x][y] == -1;
}

int GetWaterClip(const gameSystem& game, int x, int y)
{
    const int part = row_or(row_or(game.map_data_put, x), y, -1);
    for (const ReflectionStart& water : row_or(map_ref_clip_tbl, gctrl_map_png_idx_get(game)))
        if (water.part == part) return water.start;
    return 0;
}

int GetSink(const gameSystem& game, int x, int y)
{
    const auto sinks = row_or(map_sink_tbl, gctrl_map_png_idx_get(game));
    if (sinks.empty()) return 0;
    const int map_x = x + game.scr_x + game.screen_ofx, map_y = y + game.scr_y;
    if (map_x < 0 || map_y < 0) return 0;
    const int part = row_or(row_or(game.map_ex2_data, map_x / cell_size), map_y / cell_size, -1);
    const auto* sink = std::ranges::find(sinks, part, &SinkingPart::part);
    // The depth runs from top to bottom across the cell: halfway down, 4 and 10 give 7.
    return sink == sinks.end() ? 0 : sink->top + map_y % cell_size * (sink->bottom - sink->top) / cell_size;
}
