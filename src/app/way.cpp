/*
 * Finds a cheap way over the current map with Dijkstra's search, in which a state is a cell
 * together with the direction of the step into it, so that turns can cost something. The
 * constructor marks warps and scenes by cell; run then takes the cheapest state from the queue,
 * walk tries its neighbours and reach records what got cheaper. From the last state, legs follows
 * the recorded predecessors back and joins them into straight legs, as far as the first door.
 */
#include "app/way.h"

#include "field/maps.h"
#include "figures/figures.h"

#include <algorithm>
#include <queue>

namespace {

constexpr Pos2Int ahead(Pos2Int cell, int direction)
{
    constexpr Pos2Int ways[]{{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
    return {cell.x + ways[direction & 3].x, cell.y + ways[direction & 3].y};
}
constexpr bool same(Pos2Int a, Pos2Int b) { return a.x == b.x && a.y == b.y; }

// A scene costs as much as 100 straight steps, so it is crossed when the way around would be
// longer than that.
constexpr int a_step = 2, a_turn = 1, a_scene = 200; // what it costs; the ground of a scene is walked around
constexpr int stays_on_map = 3;                      // parameters of a warp

struct Visit {
    int cost, state;
    // Turned round because priority_queue puts the largest on top, and the cheapest is wanted.
    bool operator<(const Visit& other) const { return cost > other.cost; }
};

class Search {
public:
    Search(gameSystem& game, const Goal& goal, const std::set<Obstacle>& obstacles)
        : game_(game), goal_(goal), obstacles_(obstacles), width_(game.map_size_x),
          count_(static_cast<std::size_t>(width_ * game.map_size_y)), warp_(count_, -1), scene_(count_),
          known_(4 * count_, -1), before_(4 * count_, -1)
    {
        for (int i = 0; i < game.worp_chr_cnt; ++i)
            if (game.worp_flg[i] != 0)
                mark(game.worp_x[i], game.worp_y[i], game.worp_atr_size_x[i], game.worp_atr_size_y[i], warp_, i);
        for (int i = 2; i < game.eveChrCnt; ++i)
            if (gchr_chk_life(game, i) && is_walked_on(game.gchr_char_type[i]))
                mark(game.gchr_x[i], game.gchr_y[i], game.gchr_atr_size_x[i], game.gchr_atr_size_y[i], scene_, 1);
    }

    std::optional<std::vector<Leg>> run()
    {
        const Pos2Int start = player_cell(game_);
        // An empty list says that the player is there already; no list at all says that there is
        // no way.
        if (same(start, goal_.cell)) return std::vector<Leg>{};
        for (int d = 0; d < 4; ++d) reach(start, d, 0, -1);
        while (!open_.empty()) {
            const auto [cost, state] = open_.top();
            open_.pop();
            // A cheaper way leaves the older, dearer entry in the queue, which is dropped here
            // when it comes up.
            if (cost > known_[static_cast<std::size_t>(state)]) continue;
            if (same(cell_of(state), goal_.cell)) return legs(state);
            for (int d = 0; d < 4; ++d)
                if (walk(state, d, cost)) return legs(4 * index(ahead(cell_of(state), d)) + d);
        }
        return {};
    }

private:
    int index(Pos2Int cell) const { return cell.y * width_ + cell.x; }
    // On a map 20 wide, cell 3 2 has index 43 and, with direction 1, state 173. Back again, 173 /
    // 4 is 43, 43 % 20 is 3 and 43 / 20 is 2.
    Pos2Int cell_of(int state) const { return {state / 4 % width_, state / 4 / width_}; }

    template <class List> void mark(int x, int y, int width, int height, List& list, int value)
    {
        // Grows to whole cells: from pixel 90 with a width of 60, cells 1 and 2 are marked. What
        // lies off the map is cut away.
        for (int my = std::max(0, y / 60); my < std::min<int>(game_.map_size_y, (y + height + 59) / 60); ++my)
            for (int mx = std::max(0, x / 60); mx < std::min(width_, (x + width + 59) / 60); ++mx)
                list[static_cast<std::size_t>(index({mx, my}))] = value;
    }

    void reach(Pos2Int cell, int direction, int cost, int before)
    {
        const auto state = static_cast<std::size_t>(4 * index(cell) + direction);
        if (known_[state] != -1 && known_[state] <= cost) return;
        known_[state] = cost;
        before_[state] = before;
        open_.push({cost, static_cast<int>(state)});
    }

    bool is_open(Pos2Int from, Pos2Int to, int direction)
    {
        const int p = game_.plyIdx;
        const bool rides = game_.scr_flg[flag.ride] != 0;
        const int here = map_hit_get(game_, p, from.x, from.y, 0), there = map_hit_get(game_, p, to.x, to.y, 0);
        const auto height = [&](Pos2Int at) { return game_.map_dat_height[at.x][at.y] & 15; };
        const bool by_stairs = std::min(here, there) < game_.atrWlk[terrain::stairs];
        const bool crosses = IsOnMLCData(game_, from.x, from.y) || IsOnMLCData(game_, to.x, to.y);
        // Both cells must give the same answer about the stop area, so one may move within it but
        // not across its border. An obstacle closes one direction out of a cell and leaves the way
        // back open.
        return there < game_.atrWlk[terrain::blocked] &&
               (rides || by_stairs || crosses || height(from) == height(to)) &&
               map_stop_area_chk2(game_, from.x * 60, from.y * 60) == map_stop_area_chk2(game_, to.x * 60, to.y * 60) &&
               chr_hit_chk2(game_, p, to.x * 60, to.y * 60) < 0 && !obstacles_.contains({from.x, from.y, direction});
    }

    // True when this step leads out to the field that is wanted.
    bool walk(int state, int direction, int cost)
    {
        const Pos2Int from = cell_of(state), to = ahead(from, direction);
        if (to.x < 0 || to.y < 0 || to.x >= width_ || to.y >= game_.map_size_y || !is_open(from, to, direction))
            return false;
        const auto place = static_cast<std::size_t>(index(to));
        cost += a_step + (state % 4 != direction) * a_turn + scene_[place] * a_scene;
        const int warp = warp_[place];
        // Within the warp one already stands on, a step is an ordinary one; otherwise nobody who
        // arrives on a warp could walk off it.
        if (warp == -1 || warp == warp_[static_cast<std::size_t>(index(from))]) {
            reach(to, direction, cost, state);
            return false;
        }
        const auto& target = game_.worp_para[warp];
        const bool stays = game_.worp_para_cnt[warp] == stays_on_map;
        const auto door = static_cast<std::size_t>(4 * index(to) + direction);
        // A warp to another field counts when entered in its own direction and when it leads to
        // the wanted field: a low byte of 37 means field 9. Other such warps close the cell.
        if (!stays && ((game_.worp_muki[warp] & 3) != direction || (target[3] & 0xFF) / 4 != goal_.field)) return false;
        if (known_[door] != -1 && known_[door] <= cost) return false;
        // The door gets a state that legs can find, but it is not queued: the search goes on from
        // the arrival, one cell ahead of the warp's target.
        known_[door] = cost;
        before_[door] = state;
        doors_.insert(static_cast<int>(door));
        if (!stays) return true;
        const Pos2Int arrival = ahead({target[0] / 60, target[1] / 60}, target[2]);
        for (int d = 0; d < 4; ++d) reach(arrival, d, cost, static_cast<int>(door));
        return false;
    }

    // As far as the first door: whoever has gone through it asks again.
    std::vector<Leg> legs(int state) const
    {
        std::vector<int> states;
        for (; before_[static_cast<std::size_t>(state)] != -1; state = before_[static_cast<std::size_t>(state)])
            states.push_back(state);
        std::vector<Leg> result;
        for (auto at = states.rbegin(); at != states.rend(); ++at) {
            const bool door = doors_.contains(*at);
            // Three steps right and one up give two legs. A door stays a leg of its own, because
            // follow recognises it by the jump.
            if (!result.empty() && result.back().direction == *at % 4 && !door)
                result.back().to = cell_of(*at);
            else
                result.push_back({cell_of(*at), *at % 4, door});
            if (door) break;
        }
        return result;
    }

    gameSystem& game_;
    const Goal& goal_;
    const std::set<Obstacle>& obstacles_;
    // width_ and count_ must stay declared above the tables, which the constructor sizes from them
    // in the order of declaration.
    int width_;
    std::size_t count_;
    std::vector<int> warp_, scene_, known_, before_; // by cell, and by cell and direction
    std::set<int> doors_;
    std::priority_queue<Visit> open_;
};

}

Pos2Int player_cell(const gameSystem& game)
{
    // Half a cell is added to round to the nearest one: pixel 269 gives 4, 270 gives 5.
    return {(game.gchr_x[game.plyIdx] + 30) / 60, (game.gchr_y[game.plyIdx] + 30) / 60};
}

std::optional<std::vector<Leg>> find_way(gameSystem& game, const Goal& goal, const std::set<Obstacle>& obstacles)
{
    const Pos2Int at = player_cell(game);
    if (at.x >= game.map_size_x || at.y >= game.map_size_y) return {}; // the title has no map
    return Search(game, goal, obstacles).run();
}
