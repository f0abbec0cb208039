// The two fields of a battle: 3 x 3 cells each, cell = rank * 3 + lane, rank 0 in front. Places are in units of the
// battle map; the heroes stand at negative x.
#pragma once

#include "core/types.h"
#include "data/list.h"

extern const std::array<List<ubyte, 4>, 9> areaRinsetuChkTbl; // cells beside each cell

struct CellOffset {
    short rank, lane;
};
using CellShape = List<CellOffset, 9>;
extern const std::array<CellShape, 16> skillTargetCheckAreaTbl; // what lies around the cell aimed at
extern const std::array<ubyte, 33> skill_range_shapes;          // by skill_range; 0 also for those without a shape

constexpr int lane_of_user = 99;
extern const std::array<ubyte, 33> targetRangeKijyunAreaIdxTbl; // by skill_range: the cell that previews aim at

// Footprints of enemies.
namespace enemy_size {
enum Size : short { cell = 0, two_deep = 1, whole_grid = 2, rank = 3, lane = 4, raised_cell = 8 };
}
using EnemyPlaces = std::array<Vec3f, 9>;                // by cell
extern const std::array<EnemyPlaces, 6> btl_emy_pos_dat; // by enemy_place_block
int enemy_place_block(int size);

struct PartyPlace {
    Vec3f place, rotation; // degrees
};
extern const std::array<PartyPlace, 9> btl_chr_pos_dat_sub;
