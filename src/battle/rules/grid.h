// The two grids of 3 x 3 cells: areas 0 to 8 are the party's, 9 to 17 the enemies'.
#pragma once

#include "battle/battle.h"
#include "data/battle_grid.h"

constexpr int grid_side = 3, grid_cells = 9;
constexpr int cell_of(int area) { return area % grid_cells; }
constexpr int rank_of(int area) { return cell_of(area) / grid_side; } // 0 the front
constexpr int lane_of(int area) { return area % grid_side; }
constexpr int grid_of(int area) { return area / grid_cells * grid_cells; } // its first area

struct Cells {
    std::array<sbyte, grid_cells> cells{};
    int count = 0;
    void add(int cell) { cells[count++] = static_cast<sbyte>(cell); }
    const sbyte* begin() const { return cells.data(); }
    const sbyte* end() const { return cells.data() + count; }
};
Cells cells_around(int range, int cell); // what a skill's pattern covers, in its order

// Where the party's figures stand. Bongo is so large that he would hide those in the lane behind his: they step aside.
PartyPlace party_place(const Rules& game, int cell);

int BtlEmyAreaIdxGet(const Rules& game, int area);
int BtlAreaChrGet(const Rules& game, int area); // who stands there, -1 nobody
bool IsBtlAreaRinsetu(int area, int other);     // neighbours, on the party's grid
int BtlTargetGroupStartGet(const Rules& game, int battler);
int BtlTargetGroupEndGet(const Rules& game, int battler);
bool IsBtlChrGroupSame(const Rules& game, int battler, int other);
int BtlChrAreaGet(const Rules& game, int character);
int BtlTopAreaEmyIdxGet(const Rules& game, int area); // whose first cell it is
bool IsBtlEmyTopAreaFree(const Rules& game, int area, int mode, int size, int only_living);
