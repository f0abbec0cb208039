// Plates that crack below whoever steps on them and are gone behind them. When all of a view have been walked, plates
// of light wake there, which bear for good: a save may lie behind them. Nobody is lost: whoever has no way on falls,
// and begins again on firm ground, where all plates are whole.
#include "core/table.h"
#include "data/map_parts.h"
#include "field/field.h"
#include "field/floors.h"
#include "field/maps.h"
#include "figures/figures.h"
#include "sound/sound.h"

#include <algorithm>
#include <cstdlib>
#include <utility>
#include <vector>

// Runs the brittle floors of the area in which the player stands, one step per call of
// step_brittle_floors. A whole plate below the player cracks, let_fall counts down those left
// behind, and mend restores them when the player reaches other ground. Once has_way_on has failed
// for long enough, step_fall takes over the calls until the player stands on firm ground again.
// The plates themselves lie in the overlay of the map; this record adds what the map cannot tell,
// and forget_plates drops it.
struct FloorsWork {
    struct Plate {
        Pos2Int cell;
        int left; // steps until it is gone; it waits for whoever still touches it
    };
    // Holds the plates broken since the last mending, those already gone included, since mend
    // needs their cells to put them back.
    std::vector<Plate> broken;
    int stuck = 0, falling = 0; // for so many steps
    bool alone = false;         // the others wait on firm ground
    // Tells whether the light is awake on the map of this visit; the lasting record is the flag of
    // the area.
    bool lit = false;
};

namespace {

// The order is that of the parts in the sheets, counted from first: with a first part of 120,
// falls is 122.
enum Part { whole, cracked, falls, asleep, awake };
constexpr int steps_to_fall = 14, patience = 30, fall_steps = 44, arrival_steps = 14;
constexpr int crack_sound = 55, fall_sound = 51, light_sound = 61;

// Lives for a single step and owns nothing; it refers to the game, the record and the row of the
// area.
struct Plates {
    gameSystem& game;
    FloorsWork& work;
    const FallArea& area;
    const int first; // part of the sheets

    short& part_at(Pos2Int cell) { return game.map_ex_data[cell.x][cell.y]; }
    bool is(Pos2Int cell, Part part) { return part_at(cell) == first + part; }
    void put(Pos2Int cell, Part part)
    {
        part_at(cell) = static_cast<short>(first + part);
        // Picture and walking attribute have to change together, or the figure would walk by the
        // rules of the former part.
        game.map_ex_data_hit[cell.x][cell.y] = game.chgWlk[overlay_start + first + part];
        game.map_rewrite_flg = 1;
    }
    template <class Use> void each(Use use)
    {
        // Both borders belong to the area, as they do in fall_area.
        for (int x = area.left; x <= area.right; ++x)
            for (int y = area.top; y <= area.bottom; ++y) use(Pos2Int{x, y});
    }
};

Pos2Int cell_of_player(const gameSystem& game)
{
    const int p = game.plyIdx;
    return {(game.gchr_x[p] + cell_size / 2) / cell_size, (game.gchr_y[p] + cell_size / 2) / cell_size};
}

auto fall_area(const gameSystem& game)
{
    const Pos2Int at = cell_of_player(game);
    return std::ranges::find_if(fall_area_tbl, [&](const FallArea& area) {
        return area.field == game.scr_hensu[word.field] && at.x >= area.left && at.x <= area.right &&
               at.y >= area.top && at.y <= area.bottom;
    });
}

bool touches(const gameSystem& game, Pos2Int cell)
{
    const int p = game.plyIdx;
    // True for each cell that the figure overlaps: with cells of 16, a player at x 40 touches
    // columns 2 and 3, but not 1.
    return std::abs(game.gchr_x[p] - cell.x * cell_size) < cell_size &&
           std::abs(game.gchr_y[p] - cell.y * cell_size) < cell_size;
}

// Takes the row number from the address, so the area has to be a reference into fall_area_tbl and
// not a copy.
int lit_flag(const FallArea& area) { return flag.plates_lit[static_cast<int>(&area - fall_area_tbl.data())]; }

void wake_light(Plates& plates)
{
    plates.work.lit = true;
    plates.each([&](Pos2Int cell) {
        if (plates.is(cell, asleep)) plates.put(cell, awake);
    });
}

void crack(Plates& plates, Pos2Int cell)
{
    snd_req_sub(plates.game, crack_sound, 1);
    plates.put(cell, cracked);
    plates.work.broken.push_back({cell, steps_to_fall});
    bool all = true;
    // Runs after this plate has been changed, so it no longer counts as whole; neither do plates
    // that are already gone.
    plates.each([&](Pos2Int other) { all = all && !plates.is(other, whole); });
    if (!all) return;
    snd_req_sub(plates.game, light_sound, 1);
    wake_light(plates);
    // Kept outside the record, so the light wakes again on later visits without another walk.
    plates.game.scr_flg[lit_flag(plates.area)] = 1;
}

void let_fall(Plates& plates)
{
    for (FloorsWork::Plate& plate : plates.work.broken) {
        // The count stands still while the player touches the plate, and goes on from there
        // afterwards.
        if (plate.left == 0 || touches(plates.game, plate.cell)) continue;
        // The first step after leaving changes a cracked plate to falls, and the fourteenth takes
        // it away.
        if (--plate.left == 0) {
            plates.part_at(plate.cell) = -1;
            plates.game.map_rewrite_flg = 1;
        } else if (plates.is(plate.cell, cracked)) {
            plates.put(plate.cell, falls);
        }
    }
}

void mend(Plates& plates)
{
    for (const FloorsWork::Plate& plate : plates.work.broken) plates.put(plate.cell, whole);
    plates.work.broken.clear();
    // The exchange shows the party once; mend is called in each step on firm ground and then finds
    // nothing to do.
    if (std::exchange(plates.work.alone, false)) show_party(plates.game);
}

bool has_way_on(gameSystem& game, Pos2Int cell)
{
    constexpr Pos2Int ways[]{{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
    return std::ranges::any_of(ways, [&](Pos2Int way) {
        // Attributes below the one for blocked can be walked on. Diagonal neighbours do not count
        // as a way on.
        return map_data_get(game, cell.x + way.x, cell.y + way.y) < game.atrWlk[terrain::blocked];
    });
}

// It looks back at where it has fallen.
void set_down(gameSystem& game, Pos2Int cell)
{
    const int p = game.plyIdx;
    // Has to be worked out before place_figure, which overwrites the position it compares.
    const sbyte facing = cell_of_player(game).x > cell.x ? way::right : way::left;
    game.gchr_muki[p] = game.gchr_move_muki[p] = game.ply_fmov_muki[p] = facing;
    place_figure(game, p, cell.x * cell_size, cell.y * cell_size);
    game.ply_old_x = game.gchr_x[p];
    game.ply_old_y = game.gchr_y[p];
}

// Smaller and fainter into the deep; then firm ground again.
void step_fall(Plates& plates)
{
    gameSystem& game = plates.game;
    const int p = game.plyIdx, step = ++plates.work.falling;
    constexpr int ignored_for = 5;
    game.joy_wait = std::max(game.joy_wait, ignored_for);
    // Shrinks to nothing in 44 steps and grows back in 14: step 11 gives 0.75, step 44 gives 0 and
    // step 51 gives 0.5.
    const float size = step < fall_steps ? 1 - static_cast<float>(step) / fall_steps
                                         : std::min(1.0f, static_cast<float>(step - fall_steps) / arrival_steps);
    // Multiplies the original scale and not the current one, so the figure ends at exactly its
    // former size.
    game.gchr_scaleW[p] = game.gchr_make_scaleW[p] * size;
    game.gchr_scaleH[p] = game.gchr_make_scaleH[p] * size;
    game.map_rewrite_flg = 1;
    const Pos2Int at = cell_of_player(game);
    if (step == 1 && plates.is(at, cracked)) plates.put(at, falls);
    if (step == steps_to_fall && plates.is(at, falls)) plates.part_at(at) = -1;
    if (step == fall_steps) {
        // Happens at size 0, so the move is not seen. The landing cell has to lie inside a fall
        // area, since step_brittle_floors otherwise returns before the figure has grown back.
        set_down(game, {plates.area.to_x, plates.area.to_y});
        // Comes after the move, so the party is shown again at the new place.
        mend(plates);
    }
    if (step == fall_steps + arrival_steps) plates.work.falling = 0;
}

}

void step_brittle_floors(gameSystem& game)
{
    const int first = row_or(brittle_floor_tbl, gctrl_map_png_idx_get(game), {-1, -1, {}}).first;
    const auto area = fall_area(game);
    if (first < 0 || area == fall_area_tbl.end()) return;
    if (!game.floors_work) game.floors_work = std::make_shared<FloorsWork>();
    Plates plates{game, *game.floors_work, *area, first};
    FloorsWork& work = plates.work;
    // While falling, no plate cracks and no steps without a way are counted.
    if (work.falling) return step_fall(plates);
    if (!work.lit && game.scr_flg[lit_flag(*area)]) wake_light(plates);

    const Pos2Int cell = cell_of_player(game);
    // Taken before the plate cracks and before others go, so it tells what the player stood on
    // when the step began.
    const bool bears = plates.is(cell, cracked) || plates.is(cell, whole);
    if (plates.is(cell, whole)) {
        // The others are gathered at the first plate of a walk, not at each one.
        if (!std::exchange(work.alone, true)) gather_party(game);
        crack(plates, cell);
    }
    let_fall(plates);
    // A sleeping light does not mend the plates, so one can get stuck on it too. Other ground,
    // such as an awake light, ends the walk and makes the plates whole.
    if (!bears && !plates.is(cell, asleep)) {
        work.stuck = 0;
        return mend(plates);
    }
    // A single step with a way on sets the count back; 30 in a row without one begin the fall.
    work.stuck = has_way_on(game, cell) ? 0 : work.stuck + 1;
    if (work.stuck < patience) return;
    work.stuck = 0;
    work.falling = 1;
    snd_req_sub(game, fall_sound, 1);
}

// Each visit of a map begins with whole plates, and nobody stays behind on them.
void forget_plates(gameSystem& game)
{
    // Sets the flag directly, since the record that would have led to show_party is dropped in the
    // next line.
    if (game.floors_work && game.floors_work->alone) game.scr_flg[flag.followers] = 1;
    game.floors_work.reset();
}
