// What a cell of the map is to whoever wants to walk there, and whether a figure may stand somewhere.
#include "field/floors.h"
#include "field/view.h"
#include "figures/walkers.h"
#include "script/script.h"

#include <algorithm>

namespace {

// Judges cells by their walk codes, numbers in which each kind of ground holds a range and those
// below atrWlk[terrain::blocked] are free. map_data_get merges the ground with the parts on top of
// it, map_hit_get changes the result for a player on a ship or below a crossing, and land_hit_chk
// applies it, with heights, to the leading corners of a figure. map_data_get also leaves
// map_hit_base and map_hit_umi behind for the checks that follow, and the next reading replaces
// them.
bool is_kind(const gameSystem& game, int hit, int kind)
{
    return hit >= game.atrWlkSta[kind] && hit < game.atrWlkSta[kind] + game.atrWlkCnt[kind];
}

// It leaves a part of the cell free.
bool is_partly_free(const gameSystem& game, int hit)
{
    for (int kind = terrain::fence; kind <= terrain::last_post; ++kind)
        if (is_kind(game, hit, kind)) return true;
    return false;
}

bool is_seen_through(const gameSystem& game, int hit)
{
    // atrWlk holds the last code of a kind: with 40 there and a count of 3, the codes 38 to 40
    // match.
    return game.atrWlkCnt[terrain::seen_through] >= 1 &&
           hit > game.atrWlk[terrain::seen_through] - game.atrWlkCnt[terrain::seen_through] &&
           hit <= game.atrWlk[terrain::seen_through];
}

bool is_sea(const gameSystem& game, int hit)
{
    // Takes in the codes of every kind between blocked and sea, as long as there is a sea kind at
    // all.
    return game.atrWlkCnt[terrain::sea] >= 1 && hit > game.atrWlk[terrain::blocked] && hit <= game.atrWlk[terrain::sea];
}

bool on_map(const gameSystem& game, int mx, int my)
{
    return mx >= 0 && my >= 0 && mx < game.map_size_x && my < game.map_size_y;
}

// A ship keeps off the land on coasts: what is free for a walker blocks it, and the other way round.
int seen_from_sea(const gameSystem& game, int hit)
{
    struct Opposite {
        int kind, other;
    };
    // The order matters: a pair is tested by its upper limit alone, so the first filled kind that
    // reaches up to the code wins. The answer is the last code of the other kind, not the matching
    // one within it.
    constexpr Opposite opposites[] = {{22, 1},  {8, 9},   {9, 8},   {10, 11}, {11, 10}, {12, 19}, {13, 18},
                                      {14, 17}, {15, 16}, {16, 15}, {17, 14}, {18, 13}, {19, 12}};
    for (const auto& [kind, other] : opposites)
        if (hit <= game.atrWlk[kind] && game.atrWlkCnt[kind] >= 1) return game.atrWlk[other];
    return hit;
}

// Who passes below a bridge walks on what lies there, not on its planks.
bool is_below_crossing(const gameSystem& game, int mx, int my)
{
    // The walker's height must be lower than the crossing: at 3 one passes below a crossing of 5,
    // at 5 one walks on it.
    return game.m_IsMultiLevelCrossing && std::ranges::any_of(game.MLCDataTbl, [&](const MLCData& one) {
               return one.IsOn(mx, my) && game.m_HeiMultiLevelCrossing < one.height;
           });
}

// The highest code that still counts as free.
int move_ok_hit_get(const gameSystem& game) { return std::max(game.atrWlk[terrain::blocked] - 1, 0); }

// Relies on map_hit_umi from the reading that gave this hit. Water is free, coasts are swapped by
// seen_from_sea, other obstacles at sea keep their code, and the rest, land included, blocks.
int seen_from_ship(const gameSystem& game, int hit)
{
    const int blocked = game.atrWlk[terrain::blocked], sea = game.atrWlk[terrain::sea];
    if (game.atrWlk[terrain::drop] <= hit && hit <= sea) return move_ok_hit_get(game);
    if (game.map_hit_umi && hit > sea && hit <= game.atrWlk[terrain::last_post]) return seen_from_sea(game, hit);
    return hit >= blocked && game.map_hit_umi ? hit : blocked;
}

// How one can walk on the part that lies on top, -1 without one.
int getMapExDataHit(const gameSystem& game, int mx, int my)
{
    // The second layer lies on top and goes first; if it is of the ignored kind, the first layer
    // is asked. The low 12 bits are the walk code.
    if (cell_or(game.map_ex_data2, mx, my, -1) != -1) {
        const int hit = game.map_ex_data2_hit[mx][my] & 0xFFF;
        if (!is_kind(game, hit, terrain::ignored)) return hit;
    }
    if (cell_or(game.map_ex_data, mx, my, -1) == -1) return -1;
    const int hit = game.map_ex_data_hit[mx][my] & 0xFFF;
    return is_kind(game, hit, terrain::ignored) ? -1 : hit;
}

}

// Unlike getMapExDataHit this gives the part itself, and one of the ignored kind counts as well.
int getMapExData(const gameSystem& game, int mx, int my)
{
    const int top = cell_or(game.map_ex_data2, mx, my, -1);
    return top != -1 ? top : cell_or(game.map_ex_data, mx, my, -1);
}

int map_data_get(gameSystem& game, int mx, int my)
{
    const int blocked = game.atrWlk[terrain::blocked];
    // Returns before the shared values are set, so outside the map they still belong to an earlier
    // cell.
    if (!on_map(game, mx, my)) return blocked;
    const int base = cell_or(game.map_data, mx, my, blocked) & 0xFFF;
    int top = getMapExDataHit(game, mx, my);
    if (top != -1 && is_seen_through(game, top)) top = -1;

    game.map_hit_base = base;
    game.map_hit_umi = is_sea(game, base) || (top != -1 && is_sea(game, top));
    if (top == -1) return base;
    // The ground wins only where both are blocked, no sea is involved and the top leaves no part
    // free. With blocked at 100, a top of 50 opens ground of 120, while a top of 130 that is no
    // fence leaves 120.
    const bool top_decides = base < blocked || game.map_hit_umi || top < blocked || is_partly_free(game, top);
    return top_decides ? top : base;
}

int map_hit_get(gameSystem& game, int character, int mx, int my, int mode)
{
    int hit = map_data_get(game, mx, my);
    // The rules below are for the player alone; other figures get the plain code.
    if (character != game.plyIdx) return hit;
    // Comes before the floor and ship rules, so neither applies below a crossing.
    if (is_below_crossing(game, mx, my)) return game.map_hit_base;
    if (kotei_flo_chk(game, mx, my)) hit = move_ok_hit_get(game);
    // A mode other than 0 asks for the walker's view even on a ship.
    if (mode != 0 || game.scr_flg[flag.ride] == on_foot || game.ship_chk_cancel) return hit;
    return flies(game) ? move_ok_hit_get(game) : seen_from_ship(game, hit);
}

bool toti_kaidan_chk(const gameSystem& game, int hit)
{
    const auto is_stairs = [&](int code) { return code >= game.atrWlkStiStart && code < game.atrWlk[terrain::stairs]; };
    return is_stairs(hit) || (hit != game.map_hit_base && is_stairs(game.map_hit_base));
}

bool map_over_chk(const gameSystem& game, int character, int mx, int my)
{
    const int view = gctrl_v2_chr_view_idx_area_get(game, character);
    if (view < 0) return !on_map(game, mx, my);
    // A view has its limits in pixels, and its maximum is already outside.
    return mx < game.v2_scr_min_x[view] / cell_size || mx >= game.v2_scr_max_x[view] / cell_size ||
           my < game.v2_scr_min_y[view] / cell_size || my >= game.v2_scr_max_y[view] / cell_size;
}

// Gives 0 if the step is blocked, 1 if it is free, and 2 if it is free and a leading corner
// touches ground of height 15.
int land_hit_chk(gameSystem& game, int character, int x, int y)
{
    constexpr int open_height = 15;
    bool touches_open = false, stairs_below_open = false;
    for (const int corner : row(move_point_tbl2, game.gchr_move_muki[character] & 3)) {
        const Pos2Int from = corner_of(game, character, corner, game.gchr_x[character], game.gchr_y[character]);
        const Pos2Int to = corner_of(game, character, corner, x, y);
        const int mx = to.x / cell_size, my = to.y / cell_size;
        // Negative pixels are tested by themselves, because division rounds towards zero and would
        // put them in cell 0.
        if (to.x < 0 || to.y < 0 || map_over_chk(game, character, mx, my)) return 0;

        int hit = map_hit_get(game, character, mx, my, 0);
        const bool below = game.m_IsMultiLevelCrossing && IsOnMLCData(game, mx, my);
        const int height = below ? game.m_HeiMultiLevelCrossing : height_at(game, mx, my);
        touches_open |= height == open_height;
        const int here = map_hit_get(game, character, from.x / cell_size, from.y / cell_size, 0);
        // Heights may differ only if the cell left or the cell entered has a stairs code;
        // otherwise the new height must equal the one kept for this corner.
        const bool by_stairs = here < game.atrWlk[terrain::stairs] || hit < game.atrWlk[terrain::stairs];
        if (!by_stairs && height != game.gchr_height[character][corner]) return 0;

        if (height < open_height && hit > game.atrWlk[terrain::solid]) {
            const CornerWay way{corner, from.x, from.y, to.x, to.y};
            // Fences and posts fill part of a cell, so the box decides. A miss makes the code 0,
            // which passes the blocked test below.
            if (!fence_hit_chk(game, hit, way, box_at(game, character, x, y), mx, my)) hit = 0;
        } else if (height >= open_height && toti_kaidan_chk(game, hit)) {
            stairs_below_open = true;
        }
        if (hit >= game.atrWlk[terrain::blocked]) return 0;
    }
    // One corner with stairs at open height stops the step, even if the others are free.
    if (stairs_below_open) return 0;
    return touches_open ? 2 : 1;
}

bool map_fal_chk(gameSystem& game, int character)
{
    if (game.scr_hensu[word.event] == event_floats) return false;
    if (character == game.plyIdx && game.scr_flg[flag.ride]) return false; // no ship falls into the sea
    const FigureBox box = box_of(game, character);
    const auto falls = [&](int y) {
        const int hit = map_hit_get(game, character, (box.left + box.width / 2) / cell_size, y / cell_size, 0);
        return game.atrWlk[terrain::drop] <= hit && hit <= game.atrWlk[terrain::sea];
    };
    // Both points on the middle line must be over a drop or the sea, at 20 and 30 for a box 40
    // high, so a figure with just its edge over it does not fall.
    return falls(box.top + box.height / 2) && falls(box.top + box.height * 3 / 4);
}

namespace {

// Sets hitX and hitY to the cell that lies so far ahead; false outside the map.
bool cell_ahead(gameSystem& game, int x, int y, int direction, int distance)
{
    const Pos2Int way = way_of(direction);
    // Only whole cells count: a distance of one and a half cells looks one ahead, and less than
    // one stays in the same cell.
    const int mx = x / cell_size + way.x * (distance / cell_size), my = y / cell_size + way.y * (distance / cell_size);
    game.hitX = static_cast<short>(mx * cell_size);
    game.hitY = static_cast<short>(my * cell_size);
    return on_map(game, mx, my);
}

}

int hit_chk(gameSystem& game, int x, int y, int direction, int distance)
{
    // Walk codes are not looked at, so a wall gives 0 too; hitX and hitY are set in either case.
    return cell_ahead(game, x, y, direction, distance) ? 0 : 256;
}
