// What single parts of the map sheets do, by sheet group (see map_files.h).
#pragma once

#include "data/list.h"
#include "data/map_files.h"

// Shows the part itself and then each frame, for `interval` ticks each. The upper layers share one list.
struct AnimatedPart {
    short part, interval;
    List<short, 5> frames;
};
constexpr std::size_t most_animated_parts = 29; // of a layer
struct SheetAnimations {
    List<AnimatedPart, 14> ground;
    List<AnimatedPart, most_animated_parts> upper;
};
extern const std::array<SheetAnimations, sheet_groups> map_ani_ofs_tbl;

// Parts of the canopy that bob up and down. The columns under a wide head bob with it; a negative width means the head
// below too. Followers go with their column.
struct BobbingHead {
    short part, width;
};
struct BobbingParts {
    List<BobbingHead, 7> heads;
    List<short, 19> followers;
};
extern const std::array<BobbingParts, sheet_groups> bobbing_parts;
constexpr int bobbing_interval = 10;
extern const std::array<short, 12> bobbing_heights; // pixels down

enum class PartLayer { ground, upper, canopy };

// Seen as `revealed` while hidden passages are; -1 none.
struct HiddenPassage {
    short part, revealed;
    PartLayer layer;
};
extern const std::array<HiddenPassage, sheet_groups> kakusi_yuka_tbl;

// Floors from `first` to `last`, as content/terrain/numbers has them; -1 none. The four conveyors carry right, up, left
// and down.
struct FloorParts {
    short first, last;
    PartLayer layer;
};
extern const std::array<FloorParts, sheet_groups> MyukaTbl;        // conveyors
extern const std::array<FloorParts, sheet_groups> KyukaTbl;        // ice
extern const std::array<FloorParts, sheet_groups> map_dmg_ptn_tbl; // floors that hurt
// Plates: whole, cracked, falling; of light, asleep and awake.
extern const std::array<FloorParts, sheet_groups> brittle_floor_tbl;

// Floors that go to and fro between two cells.
struct MovingFloor {
    short field, number; // the how-manieth of its map
    bool vertical;
    short cell_a, cell_b, pause, half_speed;
    short flag; // starts it; 999 always moves
};
extern const std::array<MovingFloor, 0> flo_thk_tbl;

// Who falls there begins again on firm ground. Cells, both ends inclusive.
struct FallArea {
    short field, left, top, right, bottom;
    short to_x, to_y;
};
extern const std::array<FallArea, 1> fall_area_tbl;

// Outside the scroll limits: a part, or from looping_part on a row of map_over_loop_ptn_tbl.
constexpr int looping_part = 500;
struct OutsidePart {
    short field, area, part;
};
extern const std::array<OutsidePart, 1> map_over_ptn_tbl;
struct PartLoop {
    short interval;
    List<short, 4> parts;
};
extern const std::array<PartLoop, 1> map_over_loop_ptn_tbl;

// Where the map itself goes on outside the limits.
struct ScrollArea {
    short field, area;
};
extern const std::array<ScrollArea, 1> writeMapScrlStopTbl;

// Water: how deep one sinks from the top to the bottom of a cell, parts
// that reflect, and where in the cell a reflection starts. Pixels.
struct SinkingPart {
    short part, top, bottom;
};
struct ReflectionStart {
    short part, start;
};
extern const std::array<List<SinkingPart, 1>, sheet_groups> map_sink_tbl;
extern const std::array<List<short, 1>, sheet_groups> map_ref_tbl;
extern const std::array<List<ReflectionStart, 4>, sheet_groups> map_ref_clip_tbl;
