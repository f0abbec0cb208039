// Walking where a tap points. The target becomes the direction keys that lead to it, so that nothing else need know.
#include "field/routes.h"

#include "field/floors.h"
#include "field/route_search.h"
#include "figures/walkers.h"
#include "input/input.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace {

constexpr int half_cell = 30, reach = 50; // how far ways lead, in half cells
constexpr int nothing_tapped = -1, first_warp = 1000, blocked_ground = 9999;

bool walks_straight(const gameSystem& game) { return game.sys_save[option.control_mode] == control_straight_tap; }
Pos2Int player(const gameSystem& game) { return {game.gchr_x[game.plyIdx], game.gchr_y[game.plyIdx]}; }

int floor_to_cell(int pixels) { return (pixels < 0 ? pixels - 59 : pixels) / cell_size * cell_size; }

// The cell under the finger, in pixels; a zoomed view grows around the middle of the screen.
bool read_tap(gameSystem& game, Pos2Int& cell)
{
    const float zoom = walks_straight(game) || game.layer_zoom[1] <= 0 ? 1 : game.layer_zoom[1];
    if (game.touch_pos_x[0] != -1) {
        const auto on_map = [&](int touch, int middle, int scroll) {
            return floor_to_cell(scroll + middle + static_cast<int>(static_cast<float>(touch - middle) / zoom));
        };
        cell = {on_map(game.touch_pos_x[0], 480, game.scr_x), on_map(game.touch_pos_y[0], 320, game.scr_y)};
        constexpr int head = 17; // of somebody in the cell below
        if (const int below = on_map(game.touch_pos_y[0] + head, 320, game.scr_y);
            !game.scr_flg[flag.ride] && below != cell.y && squ_hit_chk(game, game.plyIdx, cell.x, below, 0) >= 0)
            cell.y = below;
        game.zoom_tx = zoom == 1 ? -1 : cell.x; // asked for again when the zoom has ended
        game.zoom_ty = zoom == 1 ? -1 : cell.y;
        return true;
    }
    if (game.zoom_tx == -1 || zoom != 1) return false;
    cell = {game.zoom_tx, game.zoom_ty};
    game.zoom_tx = game.zoom_ty = -1;
    game.ply_next_pos_set_wait = 0;
    game.route_key_wait = 0;
    return true;
}

bool is_walkable(gameSystem& game, Pos2Int cell)
{
    return map_hit_get(game, game.plyIdx, cell.x / cell_size, cell.y / cell_size, 0) < game.atrWlk[terrain::blocked];
}

// A figure, first_warp + a warp, nothing_tapped, or blocked_ground.
int tapped_thing(gameSystem& game, Pos2Int cell)
{
    const bool walkable = is_walkable(game, cell);
    if (game.scr_flg[flag.ride]) return walkable ? nothing_tapped : blocked_ground;
    if (const int box = chr_box_hit_chk(game, game.plyIdx, cell.x, cell.y); box >= 0) return box;
    const int figure = chr_hit_chk_sub(game, game.plyIdx, cell.x + half_cell, cell.y + half_cell, 0, -1, false);
    const bool parked_ship = figure == 1 && IsWorldMap(game);
    if (figure >= 0 && !parked_ship) return figure;
    if (!walkable) return blocked_ground;
    const int warp = gctrl_worp_idx_search(game, game.plyIdx, cell.x, cell.y);
    return warp >= 0 ? first_warp + warp : nothing_tapped;
}

// The one that comes nearer to the target, and then the shorter one.
bool is_better(Pos2Int from, Pos2Int to, const std::vector<Pos2Int>& way, const std::vector<Pos2Int>& other)
{
    const auto distance = [](Pos2Int a, Pos2Int b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y); };
    const auto cost = [&](const std::vector<Pos2Int>& turns) {
        int length = 0;
        Pos2Int at = from;
        for (const Pos2Int& turn : turns) {
            length += distance(at, turn);
            at = turn;
        }
        return std::pair(distance(at, to), length);
    };
    return cost(way) < cost(other);
}

// Fences and heights let whoever stands at `from` pass, wherever the player is now.
bool leads(gameSystem& game, Pos2Int from, Pos2Int to)
{
    const int p = game.plyIdx;
    const Pos2Int drawn{game.gchr_object_x[p], game.gchr_object_y[p]}, at = player(game);
    const auto heights = game.gchr_height[p];
    const auto stand = [&](Pos2Int place, Pos2Int picture) {
        game.gchr_x[p] = static_cast<short>(place.x);
        game.gchr_y[p] = static_cast<short>(place.y);
        game.gchr_object_x[p] = static_cast<short>(picture.x);
        game.gchr_object_y[p] = static_cast<short>(picture.y);
    };
    stand(from, from);
    chr_height_set(game, p);
    const bool passes = land_hit_chk(game, p, to.x, to.y) == 1;
    stand(at, drawn);
    game.gchr_height[p] = heights;
    return passes;
}

// Where a way begins: on the nearest half cell, or beside it when somebody stands too close. Nobody steps back out of
// what has just been set off, which would set it off again.
template <class Test> Pos2Int first_half_cell(const gameSystem& game, const Test& is_free)
{
    const int touched = std::max(game.bk_talk_id, 0);
    const bool stands_on = game.bk_talk_id >= 0 && is_walked_on(game.gchr_char_type[touched]);
    const auto nearest = [&](int pixels, int thing) {
        return (pixels + (!stands_on ? half_cell / 2 : thing < pixels ? 0 : half_cell - 1)) / half_cell;
    };
    const auto other = [](int half, int pixels) {
        return half + (half * half_cell < pixels) - (half * half_cell > pixels);
    };
    const auto [x, y] = player(game);
    const Pos2Int near{nearest(x, game.gchr_x[touched]), nearest(y, game.gchr_y[touched])};
    const Pos2Int far{other(near.x, x), other(near.y, y)};
    for (const Pos2Int half : {near, Pos2Int{near.x, far.y}, Pos2Int{far.x, near.y}, far})
        if (is_free(half)) return half;
    return near;
}

void plan_route(gameSystem& game, Pos2Int cell, int tapped)
{
    const int p = game.plyIdx;
    const auto is_free = [&](Pos2Int at) {
        const int x = at.x * half_cell, y = at.y * half_cell;
        if (chr_hit_chk2(game, p, x, y) >= 0) return false; // also out of sight: ways lead far
        const int warp = gctrl_worp_idx_search(game, p, x, y); // others than the one tapped are walked around
        return warp < 0 || tapped == first_warp + warp ||
               gctrl_worp_idx_search(game, p, player(game).x, player(game).y) == warp;
    };
    const Pos2Int from = first_half_cell(game, is_free), to{cell.x / half_cell, cell.y / half_cell};
    game.route.clear();
    if (!game.scr_flg[flag.ride]) {
        game.route.push_back(from);
        const auto joined = [&](Pos2Int one, Pos2Int next) {
            const int belt = belt_below(game, one.x * half_cell, one.y * half_cell);
            if (belt >= 0 && (next.x - one.x != way_of(belt).x || next.y - one.y != way_of(belt).y)) return false;
            return leads(game, {one.x * half_cell, one.y * half_cell}, {next.x * half_cell, next.y * half_cell});
        };
        std::vector<Pos2Int> way = find_route(from, to, reach, is_free, joined);
        const auto has_bridge = [&](Pos2Int at) { return IsOnMLCData(game, at.x / cell_size, at.y / cell_size); };
        if (!game.MLCDataTbl.empty() && !game.m_IsMultiLevelCrossing && !has_bridge(cell) && !has_bridge(player(game))) {
            game.m_IsMultiLevelCrossing = true; // below bridges, too
            game.m_HeiMultiLevelCrossing = game.gchr_height[p][0];
            const std::vector<Pos2Int> below = find_route(from, to, reach, is_free, joined);
            game.m_IsMultiLevelCrossing = false;
            if (is_better(from, to, below, way)) way = below;
        }
        game.route.insert(game.route.end(), way.begin(), way.end());
    }
    const bool faces_it = tapped >= 0 && tapped < figures; // the last step turns towards whom one wants to talk to
    if (game.route.empty() || faces_it) game.route.push_back(to);
    for (Pos2Int& turn : game.route) turn = {turn.x * half_cell, turn.y * half_cell};
}

void next_waypoint(gameSystem& game)
{
    if (game.route.empty()) return ply_next_pos_init(game);
    game.ply_next_pos_x = game.route.front().x;
    game.ply_next_pos_y = game.route.front().y;
    game.route.erase(game.route.begin());
    game.route_stuck = 0;
}

// A bridge's upper railing stands before the cells above it, whose ground may lie far below.
bool is_railing(const gameSystem& game, Pos2Int cell)
{
    const int mx = cell.x / cell_size, my = cell.y / cell_size, height = game.gchr_height[game.plyIdx][0];
    return IsOnMLCData(game, mx, my + 1) && !game.m_IsMultiLevelCrossing && height_at(game, mx, my + 1) == height &&
           height_at(game, mx, my) < height;
}

// A doorway rises above its threshold: whoever taps its upper half wants to walk in, from below.
bool is_above_threshold(gameSystem& game, Pos2Int cell, int tapped)
{
    if ((tapped != nothing_tapped && tapped != blocked_ground) || game.scr_flg[flag.ride]) return false;
    const Pos2Int threshold{cell.x, cell.y + cell_size}, before{cell.x, cell.y + 2 * cell_size};
    const Pos2Int end = game.route.back();
    const bool arrives = end.x == cell.x && end.y == cell.y;
    return !arrives && is_walkable(game, threshold) && is_walkable(game, before) &&
           gctrl_worp_idx_search(game, game.plyIdx, threshold.x, threshold.y) >= 0;
}

void set_target(gameSystem& game, Pos2Int cell)
{
    int tapped = tapped_thing(game, cell);
    if ((tapped == nothing_tapped || tapped == blocked_ground) && is_railing(game, cell)) {
        cell.y += cell_size;
        tapped = tapped_thing(game, cell);
    }
    if (tapped == blocked_ground) { // pictures rise above the cell in which somebody stands or something is examined
        const Pos2Int below{cell.x, cell.y + cell_size};
        if (const int figure = tapped_thing(game, below); figure >= 0 && figure < figures) {
            cell = below;
            tapped = figure;
        }
    }
    const bool walks_out = !is_walkable(game, player(game)); // of what an older saved game did not have there
    if (walks_straight(game) || walks_out)
        game.route = {cell};
    else
        plan_route(game, cell, tapped);
    if (is_above_threshold(game, cell, tapped)) {
        cell.y += cell_size;
        tapped = tapped_thing(game, cell);
        plan_route(game, cell, tapped);
    }
    next_waypoint(game);
    game.ply_next_talk_id = static_cast<short>(tapped);
    game.ply_next_pos_disp_x = cell.x;
    game.ply_next_pos_disp_y = cell.y;
    game.ply_next_pos_set_wait = 8;
}

// Whoever was tapped may walk on before the player is there: the way follows.
void follow_tapped(gameSystem& game)
{
    const int tapped = game.ply_next_talk_id;
    if (!has_target(game) || tapped < 0 || tapped >= figures || !gchr_chk_life(game, tapped)) return;
    if (walks_straight(game) || game.scr_loop_flg) return; // beyond the edge of the world people stand elsewhere
    const int width = game.gchr_atr_size_x[tapped], height = game.gchr_atr_size_y[tapped];
    Pos2Int at{game.gchr_object_x[tapped], game.gchr_object_y[tapped]};
    if (std::abs(at.x - player(game).x) < cell_size && std::abs(at.y - player(game).y) < cell_size)
        at = {game.gchr_x[tapped], game.gchr_y[tapped]}; // the player stands in the way
    const Pos2Int middle{at.x + width / 2, at.y + height / 2};
    if (std::abs(middle.x - game.ply_next_pos_disp_x - half_cell) <= width / 2 &&
        std::abs(middle.y - game.ply_next_pos_disp_y - half_cell) <= height / 2)
        return;
    const Pos2Int cell{floor_to_cell(middle.x), floor_to_cell(middle.y)};
    plan_route(game, cell, tapped);
    next_waypoint(game);
    game.ply_next_pos_disp_x = cell.x;
    game.ply_next_pos_disp_y = cell.y;
}

void take_tap(gameSystem& game)
{
    Pos2Int cell{};
    if (!read_tap(game, cell)) return;
    if (game.ply_next_pos_wait != 0) return touch_pos_clr(game);
    if (game.ply_next_pos_set_wait > 0 || game.route_key_wait > 0) return;
    const bool inside = game.scr_loop_flg || (cell.x >= 0 && cell.y >= 0 && cell.x < game.map_size_x * cell_size &&
                                              cell.y < game.map_size_y * cell_size);
    const bool already_there = cell.x == player(game).x && cell.y == player(game).y;
    const bool same = has_target(game) && cell.x == game.ply_next_pos_disp_x && cell.y == game.ply_next_pos_disp_y;
    if (inside && !already_there && !same) set_target(game, cell);
}

long horizontal(int distance, int speed)
{
    return distance <= -speed ? _KEY_DIR_LEFT : distance >= speed ? _KEY_DIR_RIGHT : 0L;
}

long vertical(int distance, int speed)
{
    return distance <= -speed ? _KEY_DIR_UP : distance >= speed ? _KEY_DIR_DOWN : 0L;
}

// Whoever does not come on for some steps gives up.
bool is_stuck(gameSystem& game)
{
    constexpr int patience = 5;
    const Pos2Int at = player(game);
    const bool moved = at.x != game.route_last_x || at.y != game.route_last_y;
    game.route_last_x = at.x;
    game.route_last_y = at.y;
    game.route_stuck = moved ? 0 : game.route_stuck + 1;
    return game.route_stuck >= patience;
}

// Whoever takes a step bars two cells, so that the way to them may have ended behind something: it goes on when they
// stand again.
void wait_for_tapped(gameSystem& game)
{
    constexpr int waits = 1000, longest_wait = 60;
    int& stuck = game.route_stuck;
    const int tapped = game.ply_next_talk_id;
    const bool steps = tapped >= 0 && tapped < figures && gchr_chk_life(game, tapped) &&
                       (game.gchr_x[tapped] != game.gchr_object_x[tapped] ||
                        game.gchr_y[tapped] != game.gchr_object_y[tapped]);
    if (steps && stuck < waits + longest_wait)
        stuck = std::max(stuck, waits);
    else
        !steps && stuck >= waits ? walk_on_below(game) : ply_next_pos_init(game);
}

}

void touch_pos_chg_key(gameSystem& game, long& keys)
{
    game.ply_next_pos_key = 0;
    if (game.joy & DEF_KEY_MOVE || keys != 0) {
        if (has_target(game)) ply_next_pos_init(game);
        return;
    }
    take_tap(game);
    follow_tapped(game);
    while (has_target(game)) {
        keys = ply_next_pos_key_get(game);
        if (keys != 0) break;
        next_waypoint(game);
    }
    if (has_target(game) && is_stuck(game)) {
        wait_for_tapped(game);
        keys = 0;
    }
    game.ply_next_pos_key = keys;
}

long ply_next_pos_key_get(gameSystem& game)
{
    if (!has_target(game)) return 0;
    const int speed = step_size(game);
    const int dx = game.ply_next_pos_x - player(game).x, dy = game.ply_next_pos_y - player(game).y;
    const long x = horizontal(dx, speed), y = vertical(dy, speed);
    if (walks_straight(game)) return x | y;
    return x != 0 ? x : y; // ways turn at right angles: only the first, which lines up with the cells, has both
}

int get_ROUTE_CEL_SIZE(const gameSystem& game)
{
    return game.scr_flg[flag.ride] == on_foot && !IsWorldMap(game) ? step_size(game) : half_cell;
}

bool has_target(const gameSystem& game) { return game.ply_next_pos_x != -1 || game.ply_next_pos_y != -1; }

bool route_search_runs(const gameSystem& game) { return !game.route.empty() || has_target(game); }

void ply_next_pos_init(gameSystem& game)
{
    game.ply_next_pos_x = game.ply_next_pos_y = game.ply_next_pos_disp_x = game.ply_next_pos_disp_y = -1;
    game.ply_next_talk_id = nothing_tapped;
    game.ply_next_pos_key = 0;
    game.ply_next_move_not_cnt = 0;
    game.route_stuck = 0;
    game.route.clear();
}

// Mode 0 drops the way; others also let no tap through for a moment.
void route_ctrl_init(gameSystem& game, int mode)
{
    game.route.clear();
    if (mode != 0) game.route_key_wait = 8;
}

void walk_on_below(gameSystem& game)
{
    const Pos2Int cell{game.ply_next_pos_disp_x, game.ply_next_pos_disp_y};
    const int tapped = game.ply_next_talk_id;
    if (!has_target(game) || walks_straight(game) || tapped == blocked_ground) return ply_next_pos_init(game);
    plan_route(game, cell, tapped);
    const bool faces_it = tapped >= 0 && tapped < figures;
    const Pos2Int end = game.route[game.route.size() - (faces_it ? 2 : 1)];
    const bool arrives = std::abs(end.x - cell.x) + std::abs(end.y - cell.y) <= (faces_it ? cell_size : 0);
    arrives ? next_waypoint(game) : ply_next_pos_init(game); // or one would climb up and hop down for ever
}

void forget_taps(gameSystem& game)
{
    route_ctrl_init(game, 1);
    ply_next_pos_init(game);
    game.zoom_tx = game.zoom_ty = -1;
}

void route_ctrl_exec(gameSystem& game)
{
    if (game.route_key_wait > 0) --game.route_key_wait;
}

void shift_route(gameSystem& game, int x, int y)
{
    if (!has_target(game)) return;
    game.ply_next_pos_x += x;
    game.ply_next_pos_y += y;
    game.ply_next_pos_disp_x += x;
    game.ply_next_pos_disp_y += y;
    for (Pos2Int& turn : game.route) turn = {turn.x + x, turn.y + y};
}
