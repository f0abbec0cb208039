// Who stands where on the two grids, and which cells lie around a cell.
#include "battle/rules/grid.h"

#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/enemies.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>

// Answers questions of place on the two grids: which cells a skill reaches, who holds an area and
// whether it is free. Party areas are looked up through btl_chr_area, enemy areas through
// area_emy_idx_tbl, which is indexed from 0, so grid_cells is taken off first. A large enemy fills
// several entries there, and the functions on top areas count only the first. Cells beyond the
// edge are dropped, never wrapped into the next rank.
Cells cells_around(int range, int cell)
{
    Cells cells;
    for (const CellOffset& offset : skillTargetCheckAreaTbl[row_or(skill_range_shapes, range)]) {
        const int rank = cell / grid_side + offset.rank, lane = cell % grid_side + offset.lane;
        if (rank >= 0 && rank < grid_side && lane >= 0 && lane < grid_side) cells.add(rank * grid_side + lane);
    }
    return cells;
}

PartyPlace party_place(const Rules& game, int cell)
{
    // Indexed by the rank difference plus 2, so it runs from 0 to 4. A figure one rank behind him
    // gives index 3 and moves by -0.65, one beside him gives 2 and moves by 0.85.
    constexpr std::array<float, 5> aside{0, 0.4f, 0.85f, -0.65f, 0}; // from two ranks before him to two behind
    PartyPlace at = row(btl_chr_pos_dat_sub, cell);
    const int his = home_of(game, bongo);
    if (hen_tairetu_idx_get(game, bongo, -1) >= 0 && lane_of(cell) + 1 == lane_of(his))
        at.place.x += row(aside, rank_of(cell) - rank_of(his) + 2);
    return at;
}

int SkillTargetKijyunAreaGet(const Rules& game, int range, int character)
{
    const int cell = row_or(targetRangeKijyunAreaIdxTbl, range);
    // lane_of_user is a mark in the table, not a cell: it is swapped for the character's own grid
    // column.
    return cell == lane_of_user ? game.scr_hensu[word.grid_column[character]] : cell;
}

// The cell indexes the result directly, so it must be 0 to 8, not an area of the enemy grid.
std::array<bool, 9> SkillTargetAreaWhetherSet(int range, int cell)
{
    std::array<bool, 9> reached{};
    if (range == skill_range::all || range == skill_range::both_sides) {
        reached.fill(true);
    } else if (range == skill_range::both_front_ranks) {
        // The front rank is cells 0 to 2, so the lane number is the cell number.
        for (int lane = 0; lane < grid_side; ++lane) reached[lane] = true;
    } else if (range <= skill_range::user || range == skill_range::one_marked) {
        reached[cell] = true;
    } else {
        for (const int c : cells_around(range, cell)) reached[c] = true;
    }
    return reached;
}

int BtlEmyAreaIdxGet(const Rules& game, int area)
{
    if (area < grid_cells) return area;
    return row_or(game.area_emy_idx_tbl, area - grid_cells, static_cast<sbyte>(game.btl_ply_max));
}

int BtlAreaChrGet(const Rules& game, int area)
{
    // Keeps a battler whose own area is negative from being found as the holder of area -1.
    if (area < 0) return -1;
    for (int battler = 0; battler < game.btl_chr_max; ++battler)
        if (game.btl_chr_area[battler] == area) return battler;
    return -1;
}

bool IsBtlAreaRinsetu(int area, int other)
{
    const auto beside = row_or(areaRinsetuChkTbl, area);
    return std::find(beside.begin(), beside.end(), other) != beside.end();
}

int BtlTargetGroupStartGet(const Rules& game, int battler) { return is_enemy(game, battler) ? game.btl_ply_max : 0; }

// One past the last battler: with BtlTargetGroupStartGet it bounds a loop that runs while the
// number is below the end.
int BtlTargetGroupEndGet(const Rules& game, int battler)
{
    return is_enemy(game, battler) ? game.btl_chr_max : game.btl_ply_max;
}

bool IsBtlChrGroupSame(const Rules& game, int battler, int other)
{
    return is_enemy(game, battler) == is_enemy(game, other);
}

int BtlChrAreaGet(const Rules& game, int character)
{
    const int slot = hen_tairetu_idx_get(game, character, -1);
    return slot < 0 ? -1 : game.btl_chr_area[slot];
}

// The first cell that it holds: allies who are called and enemies who are pushed back count where they stand now.
int BtlTopAreaEmyIdxGet(const Rules& game, int area)
{
    const auto& holders = game.area_emy_idx_tbl;
    const int enemy = row_or(holders, area - grid_cells, -1);
    if (!is_enemy(game, enemy)) return -1;
    // An enemy in entries 1 and 4 is returned for area 10 but not for area 13, so a walk over all
    // areas meets it once.
    return std::find(holders.begin(), holders.end(), enemy) - holders.begin() == area - grid_cells ? enemy : -1;
}

bool IsBtlEmyTopAreaFree(const Rules& game, int area, int, int size, int only_living)
{
    constexpr int first_area = grid_cells, middle_rank = first_area + grid_side, back_rank = middle_rank + grid_side;
    if (area < first_area) return false;
    // A lane-sized enemy is judged by the front area of its lane: 13 becomes 10. Areas of the back
    // rank are left as they are.
    if (size == enemy_size::lane && area >= middle_rank && area < back_rank) area -= grid_side;
    const int holder = BtlTopAreaEmyIdxGet(game, area);
    if (holder < 0 || (only_living && game.btl_chr_hp[holder] < 1)) return true;
    if (size == -1) return false;
    // A holder blocks only an enemy of its own size. The doll test comes first, so the monster
    // table is not read for a doll.
    return is_doll(game, holder) || game.monster_dat_tbl[holder - game.btl_ply_max][1] != size;
}
