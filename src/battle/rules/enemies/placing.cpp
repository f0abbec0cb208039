// Where enemies stand on their grid of 3 x 3 cells, and how much of it each of them takes. Whoever reaches far back
// needs room beside it: a small one on the left would stand in front of its body.
#include "battle/rules/enemies/making.h"
#include "core/random.h"
#include "core/table.h"

#include <algorithm>

namespace {

using namespace enemy_size;
constexpr int first_area = 9, lanes = 3;
constexpr int any_size = -1;

// The cells it takes, counted from the one that it is placed by.
struct Footprint {
    List<sbyte, 9> cells;
    int choices, step; // it may be placed by so many cells, so far apart
};
constexpr std::array<Footprint, 5> footprints{{
    {{0}, 9, 1},
    {{0, 3}, 6, 1},
    {{0, 1, 2, 3, 4, 5, 6, 7, 8}, 1, 1},
    {{0, 1, 2}, 3, 3},
    {{0, 3, 6}, 3, 1},
}};
const Footprint& footprint(int size) { return footprints[size > lane || size < cell ? cell : size]; }

bool reaches_back(int size) { return size == two_deep || size == lane; }

bool all_free(const Rules& game, int size, int cell, int only_living)
{
    return std::ranges::all_of(footprint(size).cells, [&](int offset) {
        return IsBtlEmyAreaFree(game, first_area + cell + offset, any_size, only_living);
    });
}

bool nobody_small_on_the_left(const Rules& game, int size, int cell)
{
    return cell % lanes == 0 || std::ranges::all_of(footprint(size).cells, [&](int offset) {
               return IsBtlEmyAreaFree(game, first_area + cell + offset - 1, enemy_size::cell, 0);
           });
}

bool fits(const Rules& game, int size, int cell, int only_living)
{
    if (footprint(size).cells.size() > 1) return all_free(game, size, cell, only_living);
    return all_free(game, size, cell, 0) && is_clear_on_the_right(game, first_area + cell, only_living);
}

}

int place_of_only_one(int size)
{
    switch (size) {
    case whole_grid: return first_area;
    case rank: return first_area + 3;
    case lane: return first_area + 1;
    }
    return first_area + 4;
}

bool IsBtlEmyAreaFree(const Rules& game, int area, int size, int only_living)
{
    if (area < first_area) return false;
    const int holder = row_or(game.area_emy_idx_tbl, area - first_area, -1);
    if (!is_enemy(game, holder) || (only_living && game.btl_chr_hp[holder] < 1)) return true;
    if (size == any_size) return false;
    const bool doll = is_doll(game, holder);
    return doll || game.monster_dat_tbl[holder - game.btl_ply_max][monster_column::size] != size;
}

bool is_clear_on_the_right(const Rules& game, int area, int only_living)
{
    if (area % lanes == lanes - 1) return true;
    return IsBtlEmyAreaFree(game, area + 1, two_deep, only_living) &&
           IsBtlEmyAreaFree(game, area + 1, lane, only_living);
}

bool IsBtlEmyCanPlaced(const Rules& game, int size, int enemy, int only_living)
{
    if (size == whole_grid) return enemy == 0;
    const auto& [cells, choices, step] = footprint(size);
    for (int choice = 0; choice < choices; ++choice)
        if (fits(game, size, choice * step, only_living)) return true;
    return false;
}

int BtlEmySetAreaGet(Rules& game, int size, int enemy, int count)
{
    constexpr int most_tries = 49, no_room = -1;
    if (!IsBtlEmyCanPlaced(game, size, enemy, 0)) return no_room;
    if (enemy == 0 && count <= 1) return place_of_only_one(size);
    if (size == whole_grid) return first_area;
    for (int tries = 0; tries < most_tries; ++tries) {
        const int cell = srnd(game) % footprint(size).choices * footprint(size).step;
        if (fits(game, size, cell, 0) && (!reaches_back(size) || nobody_small_on_the_left(game, size, cell)))
            return first_area + cell;
    }
    return no_room;
}

// What would reach out of the grid or over others is left away: an enemy may have grown since it got its place.
void BtlEmyAreaDataSet(Rules& game, int area, int battler, int size)
{
    const int anchor = size == whole_grid ? 0 : area - first_area;
    if (anchor < 0) return;
    for (const int offset : footprint(size).cells) {
        const int cell = anchor + offset;
        if (cell >= static_cast<int>(game.area_emy_idx_tbl.size())) return;
        if (size == rank && cell / lanes != anchor / lanes) return;
        if (IsBtlEmyAreaFree(game, first_area + cell, any_size, 1))
            game.area_emy_idx_tbl[cell] = static_cast<sbyte>(battler);
    }
}

void BtlEmyAreaDataDelete(Rules& game, int battler)
{
    std::ranges::replace(game.area_emy_idx_tbl, static_cast<sbyte>(battler), sbyte{-1});
}

void BtlEmyAreaDataDeleteAll(Rules& game) { game.area_emy_idx_tbl.fill(-1); }
