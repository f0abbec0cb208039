// Where a battle is fought: what the story asks for, else what lies around the party.
#include "battle/flow/flow.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_places.h"
#include "data/enemy_groups.h"
#include "data/fields.h"
#include "field/maps.h"

#include <algorithm>

namespace {

// All four edges belong to the area: with left 3 and right 5 it holds the columns 3, 4 and 5.
bool contains(const CellRect& area, int x, int y)
{
    return x >= area.left && x <= area.right && y >= area.top && y <= area.bottom;
}

int place_by_season(int x, int y)
{
    // Entry i belongs to row i of world_map_snow_tbl, so both must keep the same order, and the
    // table may have no more rows than there are entries here.
    constexpr std::array<int, 3> places{3, 1, 2}; // by what falls there
    constexpr int hot = 4, mild = 1;
    // Where areas overlap, the earlier row wins.
    for (std::size_t i = 0; i < world_map_snow_tbl.size(); ++i)
        if (contains(world_map_snow_tbl[i], x, y)) return places[i];
    return contains(world_heat_tbl, x, y) ? hot : mild;
}

int place_on_world_map(const gameSystem& game, int x, int y)
{
    // The ride is asked first, so at sea neither the cell nor its tiles matter.
    const int ride = game.scr_flg[flag.ride];
    if (ride == 1 || ride == 4) return background_at_sea;
    // x and y index the map arrays below, so a cell outside the map has to leave here.
    if (x < 0 || x >= map_columns || y < 0 || y >= map_rows) return background_by_season;
    // Yields the background of the first row that fits, or -1. The caller's `holds` gets a test
    // for that row's range of parts and chooses which layers to put to it.
    const auto find = [](const auto& table, auto holds) {
        const auto row = std::ranges::find_if(table, [&](const BackgroundParts& parts) {
            return holds([&](int part) { return part >= parts.first && part <= parts.last; });
        });
        return row == table.end() ? -1 : row->background;
    };
    // The two extra layers go before the ground; a part on either of them is enough.
    int place = find(world_ptn_btl_btbg_tbl2,
                     [&](auto is_one) { return is_one(game.map_ex_data[x][y]) || is_one(game.map_ex_data2[x][y]); });
    // The ground is looked up by its low 16 bits alone, so whatever the higher bits hold must be
    // masked off.
    if (place < 0)
        place = find(world_ptn_btl_btbg_tbl, [&](auto is_one) { return is_one(game.map_data_put[x][y] & 0xFFFF); });
    return place < 0 || place == background_by_season ? place_by_season(x, y) : place;
}

}

int BtlMapIdxGet(const gameSystem& game)
{
    // The number is capped at the last background, so one that is too high still names a place.
    if (game.scr_btl_field > 0 && battle_of(game) != special_battle::lured && called_by_script(game))
        return std::min<int>(game.scr_btl_field, backgrounds - 1);
    const int x = row_or(game.gchr_x, game.plyIdx, 0), y = row_or(game.gchr_y, game.plyIdx, 0);
    const int field = game.scr_hensu[word.field];
    return field > 0 ? look_here(game, field_data(field).battles)
                     : place_on_world_map(game, floor_cell(x), floor_cell(y));
}
