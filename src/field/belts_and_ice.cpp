// Belts carry whoever stands on them from cell to cell; on ice one slides until something is in the way. Two figures
// may ride at once: the player always, and one whom a scene asks to.
#include "core/table.h"
#include "data/equipment.h"
#include "data/map_parts.h"
#include "data/walking.h"
#include "field/field.h"
#include "field/floors.h"
#include "field/maps.h"
#include "figures/walkers.h"
#include "menu/menu.h"
#include "party/party.h"

#include <algorithm>

namespace {

// Moves riders by shifting their targets, up to a cell at a time, whenever they have reached the
// last one. A rider has a slot in mov_yuka_chk_chr, and mov_yuka_x and mov_yuka_y hold the push of
// the same slot; a push other than zero means that a ride is under way. step_riders takes the
// slots through the belt or the ice step, and the figure flags tell each step which riders the
// other one has. mov_yuka_chk_init has to fill the slots first; an empty one holds this number.
constexpr int nobody = 200;

Pos2Int next_cell(int way)
{
    const auto [x, y] = way_of(way);
    return {x * cell_size, y * cell_size};
}
// Rounds to the closer cell, a half upwards: with cells of 16, 23 gives 16 and 24 gives 32.
short nearest_cell(int pixel) { return static_cast<short>((pixel + cell_size / 2) / cell_size * cell_size); }
bool is_free_of(gameSystem& game, int character, worn::Effect worn)
{
    // Equipment counts for the player alone; another rider is not freed by it.
    return character == game.plyIdx && soubi_kouka_chk(game, -1, worn, 0) != 0;
}
bool is_free_of_ice(gameSystem& game, int character)
{
    return is_free_of(game, character, worn::free_of_ice) ||
           (character == game.plyIdx && game.scr_hensu[word.no_floor_damage] != 0);
}
bool has_push(const Rules& game, int slot) { return game.mov_yuka_x[slot] != 0 || game.mov_yuka_y[slot] != 0; }
void set_push(Rules& game, int slot, Pos2Int push)
{
    game.mov_yuka_x[slot] = static_cast<short>(push.x);
    game.mov_yuka_y[slot] = static_cast<short>(push.y);
}
bool on_a_cell(const Rules& game, int c) { return game.gchr_x[c] % cell_size == 0 && game.gchr_y[c] % cell_size == 0; }

FloorParts parts_here(const gameSystem& game, const std::array<FloorParts, sheet_groups>& table)
{
    // Sheets without a row get -1 as first part, which belt_at and ice_at take as having no such
    // floor.
    return row_or(table, gctrl_map_png_idx_get(game), {-1, -1, PartLayer::ground});
}
// Where the belt below a point leads, -1 when there is none.
int belt_at(const gameSystem& game, int x, int y)
{
    const FloorParts belts = parts_here(game, MyukaTbl);
    if (belts.first < 0) return -1;
    const int part = map_ptn_no_get(game, x, y, static_cast<int>(belts.layer));
    // The belt parts lie in the order of the ways, so the distance from the first one is the way:
    // with a first part of 40, part 42 leads way 2.
    return part >= belts.first && part <= belts.last ? part - belts.first : -1;
}
bool ice_at(const gameSystem& game, int x, int y)
{
    const FloorParts ice = parts_here(game, KyukaTbl);
    if (ice.first < 0) return false;
    const int part = map_ptn_no_get(game, x, y, static_cast<int>(ice.layer));
    return part >= ice.first && part <= ice.last;
}

int slot_of(const Rules& game, int character)
{
    const auto& riders = game.mov_yuka_chk_chr;
    // Searching for nobody finds the first empty slot in the same manner.
    const auto found = std::ranges::find(riders, character);
    return found == riders.end() ? -1 : static_cast<int>(found - riders.begin());
}

void forget_route(gameSystem& game)
{
    route_ctrl_init(game, 1);
    ply_next_pos_init(game);
}

// On the target of a rider.
void push_on(gameSystem& game, int c, int slot)
{
    // The target moves, not the figure; at_target stays false until the figure has walked there,
    // and the next push waits for that.
    game.gchr_object_x[c] = static_cast<short>(game.gchr_object_x[c] + game.mov_yuka_x[slot]);
    game.gchr_object_y[c] = static_cast<short>(game.gchr_object_y[c] + game.mov_yuka_y[slot]);
}

// --- Belts ---

void step_off(gameSystem& game, int c, int slot)
{
    // The push goes even if the figure was not marked as riding; the party is shown again just for
    // one that was.
    set_push(game, slot, {});
    if (!(game.gchr_flg[c] & figure_on_belt)) return;
    game.gchr_flg[c] &= ~(figure_on_belt | figure_slides);
    show_party(game);
}

// A ride and a slide begin on the middle line of their cells: nobody passes between two obstacles by half a cell.
bool stands_on_line(gameSystem& game, int c, int way)
{
    // Even ways run sideways, so the line to keep is then the y of the cell, and for the others
    // the x.
    const bool across = way % 2 == 0;
    short &at = across ? game.gchr_y[c] : game.gchr_x[c],
          &target = across ? game.gchr_object_y[c] : game.gchr_object_x[c];
    // Whoever stands off the line gets it as a target first. The ride begins in a later step, once
    // the figure has arrived there and this returns true.
    target = nearest_cell(target);
    return at % cell_size == 0;
}

void jidou_yuka_mov_chk_sub(gameSystem& game, int c, int slot)
{
    // The middle of the figure decides, not its corner, so a belt takes hold when half of the
    // figure is over it.
    const int way = belt_at(game, game.gchr_x[c] + cell_size / 2, game.gchr_y[c] + cell_size / 2);
    if (way < 0 && !has_push(game, slot)) return;
    if (way < 0 && game.gchr_flg[c] & figure_on_ice) return; // the ice has it
    forget_route(game);
    if (way < 0) return step_off(game, c, slot);
    // The line matters at the start alone; a rider with a push goes on without this test.
    if (!has_push(game, slot) && !stands_on_line(game, c, way)) return;
    set_push(game, slot, next_cell(way));
    game.gchr_move_muki[c] = static_cast<sbyte>(way);
    push_on(game, c, slot);
    // Both axes are rounded after the push, so an odd start does not add up from cell to cell:
    // with cells of 16, a target of 35 becomes 51 and then 48.
    game.gchr_object_x[c] = nearest_cell(game.gchr_object_x[c]);
    game.gchr_object_y[c] = nearest_cell(game.gchr_object_y[c]);
    game.gchr_spd[c] = static_cast<short>(2 * step_size(game));
    // Has to come before the flag is set below, which makes it happen once for each ride and not
    // on each cell.
    if (!(game.gchr_flg[c] & figure_on_belt) && c == game.plyIdx) gather_party(game);
    game.gchr_flg[c] |= figure_on_belt | figure_slides;
    if (c != game.plyIdx) return;
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.jidou_muki = -1;
}

// --- Ice ---

bool is_open(gameSystem& game, int c, Pos2Int by, int way)
{
    return !is_blocked(game, mov_hit_chk(game, c, game.gchr_x[c] + by.x, game.gchr_y[c] + by.y, way, 0));
}

// As far as there is room that way, a cell at most. Feet may stand a little below a wall or before it: that is no room,
// since whoever slides stops in the middle of a cell.
Pos2Int room(gameSystem& game, int c, int way)
{
    const int step = step_size(game);
    // Brings a part of the push one step closer to 0 from either side. The loop ends at exactly 0,
    // so step_size has to divide cell_size.
    const auto nearer = [&](int part) { return part > 0 ? part - step : part < 0 ? part + step : 0; };
    for (Pos2Int push = next_cell(way); push.x != 0 || push.y != 0; push = {nearer(push.x), nearer(push.y)}) {
        if (!is_open(game, c, push, way)) continue;
        // A short push that rounds back to the same cell is no move. With cells of 16 and a figure
        // at 32, a push of 6 gives 38 and stays in cell 32, while 8 gives 40 and reaches 48.
        const bool moves = nearest_cell(game.gchr_x[c] + push.x) != game.gchr_x[c] ||
                           nearest_cell(game.gchr_y[c] + push.y) != game.gchr_y[c];
        return moves ? push : Pos2Int{};
    }
    return {};
}

int up_or_down(int diagonal) { return way_of(diagonal).y < 0 ? way::up : way::down; }

// Nobody slides at an angle: to the side if there is room, or else up or down.
int straight(gameSystem& game, int c, int way)
{
    // The four straight ways come first in the numbering; what follows is diagonal.
    if (way <= way::down) return way;
    const Pos2Int side = room(game, c, facing_of(way));
    // Up or down is not tested here. If that is blocked as well, the caller finds no room and ends
    // the slide.
    return side.x != 0 ? facing_of(way) : up_or_down(way);
}

void stop_slide(gameSystem& game, int c, int slot)
{
    set_push(game, slot, {});
    game.gchr_flg[c] &= ~(figure_on_ice | figure_slides);
}

void ice_yuka_mov_chk_sub(gameSystem& game, int c, int slot)
{
    constexpr int pause = 5;
    // A belt goes before ice: a figure marked as riding is left to the belt step.
    if (game.mnuFlg & top_menu_shown || game.gchr_flg[c] & figure_on_belt) return;
    if (!ice_at(game, game.gchr_x[c] + cell_size / 2, game.gchr_y[c] + cell_size / 2)) {
        // Without the mark there was no slide to end, and the figure walks on normal ground.
        if (!(game.gchr_flg[c] & figure_on_ice)) return;
        stop_slide(game, c, slot);
        game.ply_old_x = game.gchr_object_x[c];
        game.ply_old_y = game.gchr_object_y[c];
        return;
    }
    // The stored way may lie outside the eight ways, so it is brought into range before it is
    // looked up: -1 becomes 0.
    const int way = straight(game, c, std::clamp<int>(game.gchr_move_muki[c], 0, 7));
    const Pos2Int push = room(game, c, way);
    if (push.x == 0 && push.y == 0) {
        game.route_key_wait = 0; // whoever stands may tap what has stopped the slide
        return stop_slide(game, c, slot);
    }
    // Comes after the test for room, so that whoever stands against an obstacle on ice keeps the
    // route.
    forget_route(game);
    if (!has_push(game, slot) && !stands_on_line(game, c, way)) return;
    // The straightened way is stored, so a slide begun at an angle goes on straight in the next
    // cell.
    game.gchr_move_muki[c] = static_cast<sbyte>(way);
    set_push(game, slot, push);
    push_on(game, c, slot);
    // A push may be shorter than a cell; rounding the target along the way still ends it on a
    // whole cell. With cells of 16, 32 and a push of 10 give 42, then 48.
    short& along = way % 2 == 0 ? game.gchr_object_x[c] : game.gchr_object_y[c];
    along = nearest_cell(along);
    game.gchr_flg[c] |= figure_on_ice | figure_slides;
    game.sftKeyChg = game.sftKeyChg2 = label_none;
    game.joy_wait = pause;
}

template <class Free, class Step> void step_riders(gameSystem& game, Free is_free, Step step)
{
    if (IsWorldMap(game) || gctrl_map_png_idx_get(game) < 0) return;
    for (int slot = 0; slot < static_cast<int>(game.mov_yuka_chk_chr.size()); ++slot) {
        const int c = game.mov_yuka_chk_chr[slot];
        // Waiting for the target gives one push per cell; otherwise the target would run ahead of
        // the figure with every call.
        if (c >= 0 && c < figures && !is_free(game, c) && at_target(game, c)) step(game, c, slot);
    }
}

}

void gather_party(gameSystem& game)
{
    const bool follows = game.scr_flg[flag.followers] != 0;
    // Without followers there is nobody to gather, so the wait is switched off and not just left
    // as it was.
    game.mov_yuka_wait = follows;
    if (follows) game.fairy_end_flg = 1;
}

void show_party(gameSystem& game)
{
    if (game.fairy_narabi[0] < 0 || game.scr_flg[flag.ride] != 0) return;
    game.scr_flg[flag.followers] = 1;
    fairy_init(game);
}

void mov_yuka_chk_init(gameSystem& game)
{
    game.mov_yuka_chk_chr.fill(nobody);
    game.mov_yuka_x.fill(0);
    game.mov_yuka_y.fill(0);
    // Slot 0 belongs to the player, and mov_yuka_chk relies on that. It keeps the number of this
    // moment, so this has to run again when plyIdx changes.
    game.mov_yuka_chk_chr[0] = static_cast<short>(game.plyIdx);
}

void mov_yuka_ctrl_chr_set(gameSystem& game, int character)
{
    // A figure has one slot at most, and when none is empty the request is dropped without a sign.
    if (slot_of(game, character) >= 0) return;
    if (const int slot = slot_of(game, nobody); slot >= 0) game.mov_yuka_chk_chr[slot] = static_cast<short>(character);
}

void mov_yuka_ctrl_chr_clr(gameSystem& game, int character)
{
    const int slot = slot_of(game, character);
    if (slot < 0) return;
    game.mov_yuka_chk_chr[slot] = nobody;
    // The next figure in this slot has to begin at rest; a push left behind would skip the test
    // for the middle line.
    set_push(game, slot, {});
}

int mov_yuka_chk(gameSystem& game, int character)
{
    const bool player = character == game.plyIdx;
    const int slot = player ? 0 : slot_of(game, character);
    if (slot < 0 || IsWorldMap(game)) return 0;
    if (player && (game.scr_hensu[word.no_floor_damage] != 0 || is_free_of(game, character, worn::free_of_belts)))
        return 0;
    const int x = game.gchr_x[character], y = game.gchr_y[character];
    // On a whole cell the corner lies in the same cell as the middle, so no half cell is added
    // here.
    if (on_a_cell(game, character) && (belt_at(game, x, y) >= 0 || ice_at(game, x, y))) return 1;
    // Between two cells the ride still counts, until the push is gone and the target reached.
    return has_push(game, slot) || !at_target(game, character);
}

int belt_below(gameSystem& game, int x, int y)
{
    // Takes the corner of a figure, as the coordinates of figures are kept, and tests the middle.
    const int way = belt_at(game, x + cell_size / 2, y + cell_size / 2);
    const bool free = way >= 0 && (game.scr_hensu[word.no_floor_damage] != 0 ||
                                   is_free_of(game, game.plyIdx, worn::free_of_belts));
    return free ? -1 : way;
}

void jidou_yuka_mov_chk(gameSystem& game)
{
    step_riders(
        game, [](gameSystem& g, int c) { return is_free_of(g, c, worn::free_of_belts); }, jidou_yuka_mov_chk_sub);
}

void ice_yuka_mov_chk(gameSystem& game) { step_riders(game, is_free_of_ice, ice_yuka_mov_chk_sub); }

int ice_yuka_chk(gameSystem& game)
{
    if (IsWorldMap(game) || game.mnuFlg & top_menu_shown) return 0;
    // One rider on ice is enough, the player or the other; whoever is free of ice does not count.
    return std::ranges::any_of(game.mov_yuka_chk_chr, [&](int c) {
        return c >= 0 && c < figures && !is_free_of_ice(game, c) &&
               ice_at(game, game.gchr_x[c] + cell_size / 2, game.gchr_y[c] + cell_size / 2);
    });
}

// A diagonal wish on ice: up or down where the side is blocked.
int ice_yuka_mov_chk(gameSystem& game, int movement)
{
    if (movement < way::up_right || movement > way::down_right) return movement;
    const int c = game.plyIdx;
    // Tests a full cell to the side, without the shorter pushes that room would try.
    const bool open = is_open(game, c, {way_of(movement).x * cell_size, 0}, game.gchr_move_muki[c]);
    return open ? movement : up_or_down(movement);
}
