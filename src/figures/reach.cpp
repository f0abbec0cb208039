// What a figure reaches: whom it touches or can talk to, and where the ground ahead ends or is slippery. Corners of its
// box are probed; the nearest find counts.
#include "field/floors.h"
#include "field/view.h"
#include "figures/walkers.h"

#include <algorithm>
#include <cstdlib>

namespace {

// The two high values are flags that talk_chk_sub strips off to get the test. edge_only is 0x63
// and so shares no bit with them.
enum ReachMode { touches = 0, talks = 1, edge = 3, edge_only = 99, in_front = 0x100, boxes_too = 0x200 };

struct Find {
    int what = -1; // a walk code, or a figure
    bool is_cell = false, is_warp = false;
    FigureBox box{};
};

// State of one search, run as probe, choose and then ground_ahead or figure_ahead, with reach_out
// first for talks alone. talk_chk_sub fills the fields by position, so the order of the first
// eight must stay.
struct Look {
    gameSystem& game;
    int c, x, y, movement, mode, test, not_chk;
    bool all_around = false;
    int floor = -1; // below the figure

    std::array<Find, 4> finds{};
    int slips = 0;
    bool falls = false, anything = false, centred = false;

    bool sees_ground() const { return test == edge || test == edge_only; }
    int width() const { return game.gchr_atr_size_x[c]; }
    int height() const { return game.gchr_atr_size_y[c]; }

    void reach_out();
    void probe();
    bool probe_ground(int i, Pos2Int at);
    bool find_fall(int i, const Find& find, int across, int along);
    void probe_figures(int i, Pos2Int at);
    Find choose(int dist, int& distance) const;
    int ground_ahead(const Find& chosen) const;
    int figure_ahead(const Find& chosen, int distance);
};

void Look::reach_out()
{
    const Pos2Int way = way_of(movement);
    x += way.x * game.gchr_spd[c];
    y += way.y * game.gchr_spd[c];
}

void Look::probe()
{
    all_around = test > 2 || game.gchr_flg[c] & figure_looks_around;
    if (all_around) {
        movement = game.gchr_muki[c] & 3;
        floor = mov_flo_dis_chk(game, c, 0, 0);
    }
    // Diagonal ways start at 4: movement 5 probes three corners when talking but two when
    // touching.
    const int probes = all_around ? 4 : test != touches && movement >= 4 ? 3 : 2;
    for (int i = 0; i < probes; ++i) {
        const int corner = all_around ? move_point_tbl2[movement][i] : row(move_point_tbl, movement & 7)[i];
        const Pos2Int at = corner_of(game, c, corner, x, y);
        // Division rounds towards zero, so with a cell_size of 60 corners down to -59 still fall
        // in cell 0. A skipped corner leaves its slot empty.
        if (at.x < -59 || at.y < -59 || at.x / cell_size >= game.map_size_x || at.y / cell_size >= game.map_size_y)
            continue;
        if (!sees_ground())
            probe_figures(i, at);
        else if (!probe_ground(i, at))
            return;
    }
}

// False ends the search.
bool Look::probe_ground(int i, Pos2Int at)
{
    if (c == game.plyIdx && game.scr_flg[flag.ride]) return true;
    const int mx = at.x / cell_size, my = at.y / cell_size;
    const int hit = map_hit_get(game, c, mx, my, 0);
    const int fall = game.atrWlk[terrain::sea], slip = game.atrWlk[terrain::slippery],
              centre = game.atrWlk[terrain::hole];
    // The codes are used in rising order: drop to sea falls, up to slippery slips, up to hole must
    // be centred. A hole code of 0 ends the range at the higher of the other two.
    const int last = centre != 0 ? centre : std::max(fall, slip);
    if (hit < 1 || hit < game.atrWlk[terrain::drop] || hit > last) return true;

    const bool from_box = test == edge_only;
    const int px = from_box ? x : game.gchr_x[c], py = from_box ? y : game.gchr_y[c];
    const int across = std::abs(px + width() / 2 - mx * cell_size - 30);
    // Down the screen the figure is measured at three quarters of its height: with height 60 and
    // top 105 the point is 150, the centre of a cell starting at 120.
    const int along = std::abs(my * cell_size + 30 - (py + height() / 2 + height() / 4));
    const Find find{hit, true, false, {mx * cell_size, my * cell_size, cell_size, cell_size}};
    if (hit <= fall) return find_fall(i, find, across, along);
    if (hit <= slip) {
        // Only ground that is slippery from the first corner on counts.
        if (slips == 0 && i != 0) return true;
        finds[i] = find;
        ++slips;
        anything = true;
        return true;
    }
    if (across > 16 || along > 16) return true;
    finds[i] = find;
    centred = true;
    return false;
}

bool Look::find_fall(int i, const Find& find, int across, int along)
{
    if (slips >= 1 && i == 1) finds[0] = {};
    // A floor below the figure rules out the fall and ends the search.
    if (floor > 0) return false;
    // Figures 0 and 1 on the move must be closer by one step: 22 instead of 30 with a step of 8.
    // After the first fall, further corners skip this test.
    const int reach = 30 - (c <= 1 && game.now_mov_flg >= 1 ? step_size(game) : 0);
    if (!falls && (across > reach || along > reach)) return true;
    finds[i] = find;
    falls = anything = true;
    return true;
}

void Look::probe_figures(int i, Pos2Int at)
{
    // Cleared for each corner, since the warp test below would otherwise see an earlier corner's
    // result.
    game.worp_ret = -1;
    int met = -1;
    if (test != touches) {
        met = chr_hit_chk_sub(game, c, at.x, at.y, 0, not_chk, mode == talks);
        if (met < 1) return;
    } else {
        met = gctrl_chr_idx_search_sub(game, c, at.x, at.y, (mode & ~boxes_too) | 0x80, 0);
        if (met < 0 || met >= figures) return;
        const int kind = game.gchr_char_type[met];
        if (!is_walked_on(kind) && !(mode & boxes_too && kind == kind_box)) return;
        if (!chk_scr_area(game, met, game.gchr_x[met], game.gchr_y[met], 0, 0)) return;
    }
    const bool warp = game.worp_ret != -1 && met == game.worp_chr_idx;
    // The box stands where the figure is heading, not where it is at this moment.
    finds[i] = {met, false, warp, box_at(game, met, game.gchr_object_x[met], game.gchr_object_y[met])};
    anything = true;
}

Find Look::choose(int dist, int& distance) const
{
    const int cx = game.gchr_x[c] + width() / 2, cy = game.gchr_y[c] + height() / 2;
    Find chosen;
    distance = dist;
    for (const Find& find : finds) {
        if (find.what == -1) continue;
        const FigureBox& box = find.box;
        // A dist of -1 takes the limit from the first find: two boxes of 60 by 60 give (30 + 30 +
        // 30 + 30) / 2 = 60. Finds must come in below the limit, and of equally near ones the
        // earlier corner stays.
        if (distance == -1) distance = (width() / 2 + box.width / 2 + height() / 2 + box.height / 2) / 2;
        const int away = (std::abs(box.left + box.width / 2 - cx) + std::abs(box.top + box.height / 2 - cy)) / 2;
        if (away >= distance) continue;
        chosen = find;
        distance = away;
    }
    return chosen;
}

int Look::ground_ahead(const Find& chosen) const
{
    if (chosen.what <= game.atrWlk[terrain::sea] || chosen.what > game.atrWlk[terrain::slippery]) return chosen.what;
    const bool sideways = !(movement & 1);
    // Facing sideways needs all four corners on slippery ground, facing up or down needs two.
    return slips >= (sideways ? 4 : 2) ? chosen.what : -1;
}

int Look::figure_ahead(const Find& chosen, int distance)
{
    const int met = chosen.what;
    if (met == -1) return -1;
    const int kind = game.gchr_char_type[met];
    const int wide = game.gchr_atr_size_x[met], high = game.gchr_atr_size_y[met];
    if (is_walked_on(kind)) {
        if (game.gchr_move_type[met] == gait::floor) {
            // The flag makes the player's next probe try all four corners.
            if (c == game.plyIdx) game.gchr_flg[c] |= figure_looks_around;
            return met;
        }
        if (!chosen.is_warp) return met;
        // A warp takes hold only when the figure's centre is within half the warp's size: 30
        // either way for a size of 60.
        const int dx = game.gchr_x[c] + width() / 2 - (game.gchr_x[met] + wide / 2);
        const int dy = game.gchr_y[c] + height() / 2 - (game.gchr_y[met] + high / 2);
        return std::abs(dx) <= wide / 2 && std::abs(dy) <= high / 2 ? met : -1;
    }
    const int half_step = step_size(game) / 2;
    // Both sizes must be exceeded: for a figure of 60 by 120 and a half step of 4, distance 70 is
    // still near enough. Townsmen are met at any distance that choose let through.
    const bool too_far = distance > wide + half_step && distance > high + half_step;
    return kind != kind_townsman && too_far ? -1 : met;
}

}

int talk_chk_sub(gameSystem& game, int character, int x, int y, int movement, int mode, int not_chk, int dist)
{
    const int test = mode & ~(in_front | boxes_too);
    Look look{game, character, static_cast<short>(x), static_cast<short>(y), movement, mode, test, not_chk};
    if (test == talks) look.reach_out();
    look.probe();
    if (!look.anything && !look.centred) return -1;
    int distance = dist;
    const Find chosen = look.choose(dist, distance);
    return look.sees_ground() ? look.ground_ahead(chosen) : look.figure_ahead(chosen, distance);
}

int talk_dir_chk(const gameSystem& game, int talker, int player)
{
    if (game.gchr_flg[talker] & figure_keeps_facing || !is_person(game.gchr_image_num[talker]) ||
        game.gchr_flg2[talker] & figure_ignores_talkers)
        return -1;
    if (game.gchr_atr_size_x[talker] != cell_size || game.gchr_atr_size_y[talker] != cell_size)
        return game.gchr_muki[talker];
    const int dx = game.gchr_x[talker] - game.gchr_x[player], dy = game.gchr_y[talker] - game.gchr_y[player];
    // Equal distances go to up or down: dx 40 and dy -40 give down. On the same spot the answer is
    // -1.
    if (std::abs(dx) > std::abs(dy)) return dx > 0 ? way::left : way::right;
    return dy > 0 ? way::up : dy < 0 ? way::down : -1;
}
