// Warps: areas of the map that lead elsewhere. One figure without a picture stands in for whichever of them was met;
// its event then takes the player there.

#include "effects/effects.h"
#include "field/vehicles.h"
#include "figures/walkers.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int from_map = 8; // worp_flg of the map's own warps, which stay on it

FigureBox area_of(const gameSystem& game, int warp)
{
    return {game.worp_x[warp], game.worp_y[warp], game.worp_atr_size_x[warp], game.worp_atr_size_y[warp]};
}

// The count is held between 0 and the length of worp_flg, so loops that run up to it stay inside
// that table.
int warps_of_map(const gameSystem& game)
{
    return std::clamp(game.worp_chr_cnt, 0, static_cast<int>(game.worp_flg.size()));
}

// Runs from the highest index down, so where areas overlap the later entry wins. Entries whose
// worp_flg is 0 are passed over before the test sees them; -1 means that none fits.
template <class Test> int last_warp(const gameSystem& game, const Test& test)
{
    for (int warp = warps_of_map(game) - 1; warp >= 0; --warp)
        if (game.worp_flg[warp] != 0 && test(warp)) return warp;
    return -1;
}

bool has_warp_figure(const gameSystem& game) { return game.worp_chr_idx >= 0 && game.worp_chr_idx < figures; }

// Replaces all flags of the figure instead of adding one. stand_on_warp later sets figure_used
// alone, which takes the removal back.
void hide_warp_figure(gameSystem& game)
{
    if (has_warp_figure(game)) game.gchr_flg[game.worp_chr_idx] = figure_used | figure_removed;
}

// Compares middles, from where the figure stands now and not from a point asked about. The
// distance must stay below half the area on both axes: in an area 60 wide at 120, the middle is
// 150, so a figure whose middle is at 130 is in and one at 120 is not.
bool worp_area_in_chk(const gameSystem& game, int c, int warp)
{
    const FigureBox box = box_of(game, c), area = area_of(game, warp);
    const int dx = box.left + box.width / 2 - (area.left + area.width / 2);
    const int dy = box.top + box.height / 2 - (area.top + area.height / 2);
    return std::abs(dx) < area.width / 2 && std::abs(dy) < area.height / 2;
}

// A vehicle does not board another one against the way that it faces.
bool boards_backwards(const gameSystem& game, int c, int x, int y)
{
    constexpr int vehicle = 2;
    if (c != game.plyIdx || game.scr_flg[flag.ride] == 0 || game.scr_hensu[word.hurries] < 1) return false;
    // The first vehicle from the end whose box holds the point decides, whatever the answer; those
    // before it are not asked. Entries 0 and 1 are left out.
    for (int other = game.eveChrCnt - 1; other >= 2; --other) {
        if (game.gchr_spc[other] != vehicle || !is_seen(game, other) || !box_of(game, other).holds(x, y)) continue;
        // One row for each facing of the waiting vehicle, with the movements it refuses. Facing 0
        // refuses 2, 5 and 6, the movements that facing_of turns to the left.
        constexpr int against[4][3] = {{2, 5, 6}, {3, 6, 7}, {0, 4, 7}, {1, 4, 5}};
        for (const int movement : against[game.gchr_muki[other] & 3])
            if (game.gchr_move_muki[c] == movement) return true;
        return false;
    }
    return false;
}

// Gives the warp figure the place, size, facing and parameters of this warp. worp_chr_idx must
// name a real figure; gctrl_worp_hit_chk makes sure of that before it comes here through
// meet_warp.
void stand_on_warp(gameSystem& game, int warp)
{
    const int p = game.worp_chr_idx;
    game.gchr_flg[p] = figure_used;
    game.gchr_x[p] = game.gchr_object_x[p] = game.gchr_make_x[p] = game.worp_x[warp];
    game.gchr_y[p] = game.gchr_object_y[p] = game.gchr_make_y[p] = game.worp_y[warp];
    game.gchr_muki[p] = game.worp_muki[warp];
    game.gchr_atr_size_x[p] = game.worp_atr_size_x[warp];
    game.gchr_atr_size_y[p] = game.worp_atr_size_y[warp];
    game.makParCnt = game.worp_para_cnt[warp];
    // At most four parameters are copied, though makParCnt keeps the full count.
    for (int i = 0; i < std::min(game.makParCnt, 4); ++i) game.makParDat[i] = game.worp_para[warp][i];
}

// The map's own warps lead into an area; the player arrives beside it.
void arrive_beside(gameSystem& game, int warp)
{
    // Parameters 0 and 1 are the position and 2 is the direction. meet_warp has already taken 4
    // off a direction of 4 or more; one that is still 4 or more moves the player nowhere.
    const int direction = game.makParDat[2];
    const Pos2Int way = direction < 4 ? way_of(direction) : Pos2Int{};
    const int size = way.x ? game.worp_target_atr_size_x[warp] : game.worp_target_atr_size_y[warp];
    // Half the target plus half a cell, and at least one cell: a target three cells long puts the
    // player two cells from its middle.
    const int distance = size > cell_size ? (size + cell_size) / 2 : cell_size;
    game.makParDat[0] = static_cast<short>(game.makParDat[0] + way.x * distance);
    game.makParDat[1] = static_cast<short>(game.makParDat[1] + way.y * distance);
}

// stand_on_warp has to come first, because the steps after it correct the facing and the
// parameters that it copied.
void meet_warp(gameSystem& game, int warp)
{
    const int p = game.worp_chr_idx;
    game.worp_hit_idx = warp;
    stand_on_warp(game, warp);
    if (game.gchr_muki[p] >= 4) game.gchr_muki[p] -= 4;
    if (is_leader(p)) {
        settle(game, p);
        game.ply_fmov_muki[p] = game.gchr_muki[p];
    }
    gchr_hig_set(game, p, game.worp_height[warp]);
    // The test reads the table but the change goes to the copy, so the table stays as it was and
    // the warp can be met again. arrive_beside needs the corrected direction.
    if (game.worp_para[warp][2] >= 4) game.makParDat[2] -= 4;
    if (game.worp_flg[warp] == from_map) arrive_beside(game, warp);
    // Names are stored one higher so that 0 can mean none: 5 in the table becomes 4 here. Without
    // a name or a point the values kept from before stay.
    if (game.worp_map_name[warp] > 0) game.worp_name_bk = static_cast<sbyte>(game.worp_map_name[warp] - 1);
    if (game.worp_bit_num[warp] > 0) game.worp_bit_bk = game.worp_bit_num[warp];
}

// The warp figure once a warp is met, or the warp itself for townspeople.
int gctrl_worp_hit_chk(gameSystem& game, int c, int x, int y)
{
    constexpr int margin = 15, on_same_map = 3;
    const bool person_of_town = game.gchr_char_type[c] == kind_townsman;
    // For figures other than the player and townspeople the search ends here, and the warp figure
    // is put away.
    if (c != game.plyIdx && !person_of_town) {
        hide_warp_figure(game);
        return -1;
    }
    const bool hands_full = game.scr_hensu[word.party_status] & carried;
    const int warp = last_warp(game, [&](int i) {
        FigureBox area = area_of(game, i);
        // The area grows by the margin on each side: one 60 wide at 100 now takes points from 85
        // to 174.
        area = {area.left - margin, area.top - margin, area.width + 2 * margin, area.height + 2 * margin};
        return area.holds(static_cast<short>(x), static_cast<short>(y)) &&
               (game.worp_para_cnt[i] == on_same_map || !hands_full || person_of_town);
    });
    // Townspeople get the index of the warp itself and leave the warp figure alone, so the caller
    // must not take this number for a figure.
    if (warp == -1 || person_of_town) return warp;
    // The wide area only picks the candidate; the middle of the player must also be well inside.
    // If the picked warp fails here, no other one is tried.
    if (!worp_area_in_chk(game, c, warp) || boards_backwards(game, c, x, y) || !has_warp_figure(game)) return -1;
    meet_warp(game, warp);
    return game.worp_chr_idx;
}

// On an exact edge the search is done again with the middle a pixel further off; these bits say where to.
enum Nudge { right = 1, left = 2, down = 4, up = 8 };

// The middle is taken as 30 pixels in from the corner, whatever size the figure has.
Pos2Int middle_of(const gameSystem& game, int c, int nudge)
{
    return {game.gchr_x[c] + 30 + (nudge & right ? 1 : 0) - (nudge & left ? 1 : 0),
            game.gchr_y[c] + 30 + (nudge & down ? 1 : 0) - (nudge & up ? 1 : 0)};
}

// The arguments of one search, held together while its loop puts one figure after another to the
// test.
struct Search {
    gameSystem& game;
    int c, x, y, mode, nudge;

    bool is_in_way(int k) const;
    int test(int k) const;
    int test_as_leader(int k) const;
};

bool Search::is_in_way(int k) const
{
    return k != c && k != game.ply_act_num && k != game.worp_chr_idx && is_seen(game, k) &&
           game.gchr_char_type[k] != kind_untouched;
}

int Search::test_as_leader(int k) const
{
    const FigureBox box = box_of(game, k);
    const Pos2Int middle = middle_of(game, c, nudge);
    const int wide = box.width / 2, high = box.height / 2;
    const int dx = middle.x - (box.left + wide), dy = middle.y - (box.top + high);
    if (std::abs(dx) < wide && std::abs(dy) < high) return k;
    // On an edge the distance equals the half size. With boxes 60 wide at 120 and 180, a middle at
    // 180 lies on the edge of both; nudged right to 181 it is inside the second alone.
    const bool side_edge = std::abs(dx) == wide && std::abs(dy) <= high;
    const bool upper_edge = std::abs(dy) == high && std::abs(dx) <= wide;
    if (nudge != 0 || (!side_edge && !upper_edge)) return -1;
    const int away = (side_edge ? (dx >= 0 ? right : left) : 0) | (upper_edge ? (dy >= 0 ? down : up) : 0);
    // The nudge is not 0, so this inner search leaves warps out and cannot start a further one. If
    // it finds k again, or nothing, the outer loop goes on.
    const int found = gctrl_chr_idx_search_sub(game, c, x, y, mode, away);
    return found == k ? -1 : found;
}

int Search::test(int k) const
{
    constexpr int point_only = 0x80;
    const FigureBox box = box_of(game, k), own = box_of(game, c);
    const bool flat = is_walked_on(game.gchr_char_type[k]);
    // Floor figures and those walked on are judged by where c stands now; x and y count just for
    // the obstacles at the end.
    if (game.gchr_move_type[k] == gait::floor)
        return nudge == 0 && box.holds(own.left + own.width / 2, own.top + own.height / 2) ? k : -1;
    if (flat && is_leader(c)) return test_as_leader(k);
    if (nudge != 0) return -1;
    if (flat) {
        const Pos2Int middle = middle_of(game, c, 0);
        return box.holds(middle.x, middle.y) ? k : -1;
    }
    // Obstacles are tested at the place asked about, either with the whole box of c or with a
    // single pixel.
    const FigureBox tested = mode & point_only ? FigureBox{x, y, 1, 1} : box_at(game, c, x, y);
    return tested.touches(box) ? k : -1;
}

}

// Looks for a warp first and then for figures. A figure in the way wins over a warp, yet by then
// meet_warp may already have moved the warp figure and filled makParDat.
int gctrl_chr_idx_search_sub(gameSystem& game, int c, int x, int y, int mode, int sub)
{
    constexpr int point_only = 0x80, without_warps = 0x100, upwards = 1;
    int result = -1;
    if (sub == 0 && !(mode & without_warps)) {
        const int warp = gctrl_worp_hit_chk(game, c, x, y);
        if (warp >= 0) result = game.gchr_char_type[c] == kind_townsman ? met_warp : warp;
        // With this type of warp the figures are not searched, and worp_ret is left as it was.
        if (warp >= 0 && isAirShipWorpType(game)) return result;
    }
    const Search search{game, c, x, y, mode, sub};
    // The two flag bits are masked off first, so 0x81 still searches from the lowest index up. The
    // direction matters because the first hit is returned.
    const bool forwards = (mode & ~(point_only | without_warps)) == upwards;
    for (int i = 0; i < game.eveChrCnt; ++i) {
        const int k = forwards ? i : game.eveChrCnt - 1 - i;
        if (!search.is_in_way(k)) continue;
        if (const int found = search.test(k); found != -1) return found;
    }
    if (result != -1) game.worp_ret = 1;
    return result;
}

// Finds a warp that the box of c overlaps, without margin and without changing anything. For a
// figure 60 wide and an area at 120, x = 60 already counts.
int gctrl_worp_idx_search(const gameSystem& game, int c, int x, int y)
{
    x = static_cast<short>(x);
    y = static_cast<short>(y);
    return last_warp(game, [&](int i) {
        const FigureBox area = area_of(game, i);
        return x + game.gchr_atr_size_x[c] >= area.left && x < area.left + area.width &&
               y + game.gchr_atr_size_y[c] >= area.top && y < area.top + area.height;
    });
}

// Blocks a figure at a warp with a worp_muki of 4 or more, unless a movement key is held or that
// very warp was tapped: warp 3 is then 1003 in ply_next_talk_id.
int gctrl_ex_worp_hit_chk(const gameSystem& game, int c, int x, int y)
{
    constexpr int passes = -1, blocks = 0, tapped_warps = 1000;
    if (game.now_worp_hit) return passes;
    const int warp = gctrl_worp_idx_search(game, c, x, y);
    const bool walked_into = warp != -1 && game.worp_muki[warp] >= 4;
    if (!walked_into || game.joy & DEF_KEY_MOVE || game.ply_next_talk_id == warp + tapped_warps) return passes;
    return blocks;
}

int map_worp_chk(const gameSystem& game, int x, int y)
{
    const int px = static_cast<short>(x + 30), py = static_cast<short>(y + 30);
    return last_warp(game, [&](int i) { return area_of(game, i).holds(px, py); });
}

// Adds the flag and keeps the others, unlike hide_warp_figure, and leaves figure 0 untouched.
void worp_chr_clr(gameSystem& game)
{
    if (game.worp_chr_idx >= 1 && game.worp_chr_idx < figures) game.gchr_flg[game.worp_chr_idx] |= figure_removed;
}

int worp_hit_chk(gameSystem& game, int c, int x, int y)
{
    const bool rides = game.scr_flg[flag.ride] != 0, player = c == game.plyIdx;
    const bool person_of_town = game.gchr_char_type[c] == kind_townsman;
    if (player ? rides : !person_of_town) {
        hide_warp_figure(game);
        return -1;
    }
    // Goes upwards, so here the earliest entry wins where areas overlap. The whole box of c must
    // lie within the area, edges included.
    for (int i = 0; i < warps_of_map(game); ++i) {
        const FigureBox area = area_of(game, i);
        const bool inside = x >= area.left && x + game.gchr_atr_size_x[c] <= area.left + area.width && y >= area.top &&
                            y + game.gchr_atr_size_y[c] <= area.top + area.height;
        if (game.worp_flg[i] == 0 || !inside) continue;
        if (person_of_town) return i;
        game.worp_hit_idx = i;
        return game.worp_chr_idx;
    }
    return -1;
}

// Works on the warp that worp_hit_chk left in worp_hit_idx, so that call has to come first.
void worp_hit_para_set(gameSystem& game)
{
    const int warp = game.worp_hit_idx;
    stand_on_warp(game, warp);
    if (const int name = game.worp_map_name[warp] - 1; name >= 0) {
        game.scr_hensu[word.place_name] = static_cast<short>(name);
        if (name >= 1 && name <= 18) game.scr_hensu[word.place_name_last] = static_cast<short>(name);
    }
    // Points count from 1 and bits from 0: point 1 sets bit 0.
    if (const int point = game.worp_bit_num[warp]; point > 0) {
        game.scr_hensu[word.point_entered] = static_cast<short>(point);
        MapBitSet(game, point - 1);
    }
}
