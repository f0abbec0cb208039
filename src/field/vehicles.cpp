// Ships and the airship of the world map: where they are left, where one may get off, and how the
// airship flies there.
#include "field/vehicles.h"

#include "core/table.h"
#include "data/travel.h"
#include "field/player.h"
#include "figures/figures.h"
#include "script/script.h"
#include "sound/sound.h"

#include <cstdlib>
#include <utility>

namespace {

// Keeps where each vehicle lies in script words and flags, tests the ground for getting off, and
// flies the airship one step per call. Positions and facings count vehicles from 0, the parked
// flags count from 1, and a vehicle's figure is its number plus 1. In step_airship the glide comes
// first: while air_ship_obj_x or air_ship_obj_y is not 0 the height stays as it is. After that
// air_ship_addy changes air_ship_ofy until the airship is at the top or land_airship decides
// whether it may stay down.
const Vehicle* vehicle_of(int vehicle)
{
    return vehicle >= 0 && vehicle < static_cast<int>(vehicles.size()) ? &vehicles[static_cast<std::size_t>(vehicle)]
                                                                       : nullptr;
}

// Rounds the middle of the player's box down to the corner of its cell. With cells of 60 pixels, a
// figure 60 wide at x 130 has its middle at 160 and so belongs to the cell at 120.
Pos2Int middle_cell(const gameSystem& game)
{
    const int p = game.plyIdx;
    return {(game.gchr_x[p] + game.gchr_atr_size_x[p] / 2) / cell_size * cell_size,
            (game.gchr_y[p] + game.gchr_atr_size_y[p] / 2) / cell_size * cell_size};
}

// A target of 0 means no glide on this axis, and arrival sets it back to 0, which is how
// step_airship learns that the way is done.
void glide(gameSystem& game, int& target, short& at, short& object, sbyte back, sbyte forth)
{
    if (target == 0) return;
    const int left = target - at, step = step_size(game);
    if (left != 0) game.gchr_muki[game.plyIdx] = left < 0 ? back : forth;
    // The last stretch is cut to what is left, so the target is met exactly: from 100 to 120 in
    // steps of 8 the positions are 108, 116 and 120.
    if (std::abs(left) > step) {
        at = static_cast<short>(at + (left < 0 ? -step : step));
    } else {
        at = static_cast<short>(target);
        target = 0;
    }
    object = at;
}

void land_airship(gameSystem& game)
{
    constexpr int rises = 6;
    game.air_ship_ofy = 0;
    // The ground is tested again at the moment of touching down. Where it is refused the airship
    // climbs by 6 a step, from 0 to 96 in 16 steps.
    if (!airship_oriru_chk(game, 0)) {
        game.air_ship_addy = rises;
        return;
    }
    // With no speed and no target left, step_airship has nothing more to do and returns false.
    game.air_ship_addy = 0;
    start_event(game, event_leave_airship);
    leave_vehicle_here(game, vehicle_airship);
    map_bgm_req_set(game);
    encounter_init(game);
}

}

// An unknown vehicle reads as 0, which is also a valid coordinate and facing, so the caller can't
// tell them apart. Parts other than 0 and 2 read y.
int world_ride_pos_get(const gameSystem& game, int vehicle, int part)
{
    const Vehicle* place = vehicle_of(vehicle);
    if (!place) return 0;
    if (part == 2) return game.scr_flg[place->facing_flag] & 3;
    return game.scr_hensu[part == 0 ? place->x_word : place->y_word];
}

// An unknown vehicle is ignored. A facing is cut to its two low bits, so 5 is stored as 1.
void world_ride_pos_set(gameSystem& game, int vehicle, int part, int value)
{
    const Vehicle* place = vehicle_of(vehicle);
    if (!place) return;
    if (part == 2)
        game.scr_flg[place->facing_flag] = static_cast<sbyte>(value & 3);
    else
        game.scr_hensu[part == 0 ? place->x_word : place->y_word] = static_cast<short>(value);
}

void turn_vehicle(gameSystem& game, int vehicle, int facing)
{
    constexpr int facings[] = {flag.facing_ship, flag.facing_airship, flag.facing_airship2};
    // The index is not checked here, so the vehicle must be 0 to 2.
    game.scr_flg[facings[vehicle]] = static_cast<sbyte>(facing);
    world_ride_pos_set(game, vehicle, 2, facing);
}

void leave_vehicle_here(gameSystem& game, int vehicle)
{
    const int figure = vehicle + 1;
    // A ship lies in its cell, or a gap would part it from whoever comes back to the shore.
    const auto [x, y] = vehicle == vehicle_ship ? middle_cell(game) : player_position(game);
    game.gchr_x[figure] = static_cast<short>(x);
    game.gchr_y[figure] = static_cast<short>(y);
    // The script words take the same place as the figure, so that both agree on where the vehicle
    // waits.
    world_ride_pos_set(game, vehicle, 0, x);
    world_ride_pos_set(game, vehicle, 1, y);
}

int world_flg_ride_map_get(const gameSystem& game, int vehicle)
{
    // Callers count from 1, the table from 0. Number 0 becomes -1, finds no vehicle and reads as
    // not parked.
    const Vehicle* place = vehicle_of(vehicle - 1);
    return place ? game.scr_flg[place->parked_flag] : 0;
}

void world_flg_ride_map_set(gameSystem& game, int vehicle, int value)
{
    if (const Vehicle* place = vehicle_of(vehicle - 1)) game.scr_flg[place->parked_flag] = static_cast<sbyte>(value);
}

// Looks at the place one cell ahead in the direction the player faces: it must be ground to stand
// on, and nobody may be there except a vehicle.
bool ship_oriru_chk(gameSystem& game)
{
    const int p = game.plyIdx;
    const Pos2Int ahead = way_of(game.gchr_muki[p] & 3);
    const int x = game.gchr_x[p] + cell_size * ahead.x, y = game.gchr_y[p] + cell_size * ahead.y;
    // Set for both the ground test and the search for figures, and taken back before any return,
    // so that later tests don't run with it.
    game.ship_chk_cancel = 1; // a walker's ground, not a ship's
    const bool can_stand = land_hit_chk(game, p, x, y) != 0;
    const int met = can_stand ? chr_idx_search(game, p, x, y, 1) : -1;
    game.ship_chk_cancel = 0;
    // Has to come before the next line, which uses the number as an index into the figure tables.
    if (!can_stand || met >= figures) return false;
    return met < 0 || game.gchr_char_type[met] == kind_vehicle || game.gchr_image_num[met] == image::airship;
}

// It sets down on open ground and on roads: not on roofs, trees or bridges, which are parts of their own, too.
bool airship_oriru_chk(gameSystem& game, int mode)
{
    constexpr int below_middle = 2, first_road = 162, last_road = 174; // parts of the world map
    const int p = game.plyIdx;
    // Mode 2 tests the cell under the figure's middle; other modes test the position as it is,
    // which need not lie on the cell grid.
    const Pos2Int at = mode == below_middle ? middle_cell(game) : Pos2Int{game.gchr_x[p], game.gchr_y[p]};
    // The ground is judged as for somebody on foot, since that is how the party will stand there.
    // The ride is put back right after the test, before the first return.
    const sbyte ride = std::exchange(game.scr_flg[flag.ride], on_foot);
    const bool can_stand = land_hit_chk(game, p, at.x, at.y) != 0;
    game.scr_flg[flag.ride] = ride;
    if (!can_stand || chr_hit_chk2(game, p, at.x, at.y) >= 0) return false;
    if (talk_chk(game, p, at.x, at.y, game.gchr_move_muki[p], 0) >= 0) return false;
    const int above = getMapExData(game, at.x / cell_size, at.y / cell_size);
    // -1 is a cell without an upper part. Of the others only 162 to 174 are accepted, both ends
    // included.
    return above == -1 || (above >= first_road && above <= last_road);
}

// Picks the place to glide to before landing and leaves it in air_ship_obj_x and air_ship_obj_y.
// If no place is found they stay as they were.
void airship_ori_pos_hosei(gameSystem& game)
{
    constexpr int somebody_there = 256;
    const int p = game.plyIdx;
    const short x = game.gchr_x[p], y = game.gchr_y[p];
    // When this talk test finds a figure other than number 0, the airship is aimed at the cell
    // under its middle, without a test of the ground.
    if (talk_chk(game, p, x, y, game.gchr_move_muki[p], somebody_there) >= 1) {
        game.air_ship_obj_x = middle_cell(game).x;
        game.air_ship_obj_y = middle_cell(game).y;
        return;
    }
    // No glide is needed if the airship is already in line with the cells, or if the place can be
    // landed on as it is.
    if ((x % cell_size == 0 && y % cell_size == 0) || airship_oriru_chk(game, 1)) return;
    // Adding 59 before the division rounds up to the next cell, adding 0 rounds down. With cells
    // of 60, x 130 gives 120 or 180. The four pairs are the cells that the figure overlaps, and
    // the first that can be landed on wins.
    for (const Pos2Int corner : {Pos2Int{0, 0}, Pos2Int{59, 0}, Pos2Int{0, 59}, Pos2Int{59, 59}}) {
        // airship_oriru_chk reads the player's own position, so the figure is moved to each
        // candidate for the test and put back after the loop.
        game.gchr_x[p] = static_cast<short>((x + corner.x) / cell_size * cell_size);
        game.gchr_y[p] = static_cast<short>((y + corner.y) / cell_size * cell_size);
        if (!airship_oriru_chk(game, 1)) continue;
        game.air_ship_obj_x = game.gchr_x[p];
        game.air_ship_obj_y = game.gchr_y[p];
        break;
    }
    game.gchr_x[p] = x;
    game.gchr_y[p] = y;
}

bool isAirShipWorpType(const gameSystem& game)
{
    // The index is checked against the number of warps before the type is looked up, so a leftover
    // or unset index answers false.
    return game.worp_chr_idx != -1 && game.worp_hit_idx >= 0 && game.worp_hit_idx < game.worp_chr_cnt &&
           row_or(game.worp_type, game.worp_hit_idx) == 1;
}

// The party walks on from here; the airship waits on the world map.
void changeCharAirShipWorp2Char(gameSystem& game)
{
    game.air_ship_addy = game.air_ship_ofy = 0;
    const int field = game.scr_hensu[word.field];
    // The table holds cells, the script words pixels. A field that isn't in the table leaves the
    // stored position alone; if it were there twice, the later row would win.
    for (const AirshipCall& call : air_ship_worp_pos_tbl)
        if (call.field == field) {
            world_ride_pos_set(game, vehicle_airship, 0, call.cell.x * cell_size);
            world_ride_pos_set(game, vehicle_airship, 1, call.cell.y * cell_size);
        }
    world_ride_pos_set(game, vehicle_airship, 2, way::down);
    world_flg_ride_map_set(game, vehicle_airship + 1, 1);
    // Must be asked before the ride is set to on_foot below, or the followers would never be
    // called.
    if (game.scr_flg[flag.ride] >= by_airship) call_followers(game);
    game.scr_flg[flag.ride] = on_foot;
}

bool step_airship(gameSystem& game)
{
    // A height above 0 alone is not enough to act: without speed or target the airship hovers and
    // the caller keeps control.
    if (!game.air_ship_addy && !game.air_ship_obj_x && !game.air_ship_obj_y) return false;
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    const int p = game.plyIdx;
    // Both axes move in the same step, so the way can be diagonal. The call for y comes second, so
    // its facing wins while both have distance left.
    glide(game, game.air_ship_obj_x, game.gchr_x[p], game.gchr_object_x[p], 2, 0);
    glide(game, game.air_ship_obj_y, game.gchr_y[p], game.gchr_object_y[p], 1, 3);
    settle(game, p);
    if (game.air_ship_obj_x || game.air_ship_obj_y) return true;
    constexpr int highest = 96;
    game.air_ship_ofy = static_cast<short>(game.air_ship_ofy + game.air_ship_addy);
    // Reached by sinking, but also when a glide ends at height 0 without any speed: then too
    // land_airship decides at once.
    if (game.air_ship_ofy <= 0) {
        land_airship(game);
    } else if (game.air_ship_ofy >= highest) {
        // Cuts off what goes beyond the top: 94 and a speed of 6 give 96, not 100.
        game.air_ship_ofy = highest;
        game.air_ship_addy = 0;
    }
    return true;
}
