/*
 * Finds a way by an A* search within `reach` steps of the start on either axis. find_route builds
 * a Search and runs it once: run takes the most promising state from the queue, walk tries its
 * neighbours, reach_state records and queues each improvement, and turns_to follows the recorded
 * predecessors back. If the target stays out of reach, the way ends at the nearest state found.
 */
#include "field/route_search.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <queue>

namespace {

constexpr std::array<Pos2Int, 4> directions{{{1, 0}, {0, -1}, {-1, 0}, {0, 1}}};
constexpr int step_cost = 4, turn_cost = 1, unseen = -1;

int distance(Pos2Int a, Pos2Int b) { return std::abs(a.x - b.x) + std::abs(a.y - b.y); }

struct Open {
    int estimate, state;
    // std::priority_queue brings out the greatest, so the comparison is reversed: the smallest
    // estimate comes first.
    bool operator<(const Open& other) const { return estimate > other.estimate; }
};

// A state is a place and the direction in which it was entered, so that turns can be counted.
class Search {
public:
    Search(Pos2Int from, Pos2Int to, int reach, const std::function<bool(Pos2Int)>& is_free,
           const std::function<bool(Pos2Int, Pos2Int)>& leads)
        : from_(from), to_(to), reach_(reach), width_(2 * reach + 1), is_free_(is_free), leads_(leads),
          free_(static_cast<std::size_t>(width_ * width_), unseen), cost_(4 * free_.size(), unseen),
          before_(4 * free_.size(), unseen)
    {
    }

    std::vector<Pos2Int> run()
    {
        // The middle of the square, reach_ * width_ + reach_. A reach of 50 gives place 5100,
        // state 20400.
        const int start = 4 * ((2 * reach_ + 2) * reach_);
        int nearest = start;
        // All four directions start at cost 0, so the first step never counts as a turn.
        for (int d = 0; d < 4; ++d) reach_state(start + d, unseen, 0);
        while (!open_.empty()) {
            const int state = open_.top().state;
            open_.pop();
            if (distance(point_of(state), to_) < distance(point_of(nearest), to_)) nearest = state;
            if (distance(point_of(state), to_) == 0) break;
            for (int d = 0; d < 4; ++d) walk(state, d);
        }
        return turns_to(nearest);
    }

private:
    Pos2Int point_of(int state) const
    {
        return {state / 4 % width_ + from_.x - reach_, state / 4 / width_ + from_.y - reach_};
    }

    bool is_nearer(int state, int cost) const
    {
        const int known = cost_[static_cast<std::size_t>(state)];
        return known == unseen || cost < known;
    }

    void reach_state(int state, int before, int cost)
    {
        cost_[static_cast<std::size_t>(state)] = cost;
        before_[static_cast<std::size_t>(state)] = before;
        // Turns are left out of the estimate, so it never exceeds the true cost. An improved state
        // is queued again; its older entry then finds nothing cheaper.
        open_.push({cost + step_cost * distance(point_of(state), to_), state});
    }

    void walk(int state, int direction)
    {
        const Pos2Int at = point_of(state), step = directions[static_cast<std::size_t>(direction)];
        const Pos2Int next{at.x + step.x, at.y + step.y};
        if (std::abs(next.x - from_.x) > reach_ || std::abs(next.y - from_.y) > reach_) return;
        const int place = state / 4 + step.y * width_ + step.x;
        int& free = free_[static_cast<std::size_t>(place)];
        if (free == unseen) free = is_free_(next);
        const int turns = state % 4 != direction, there = 4 * place + direction;
        const int cost = cost_[static_cast<std::size_t>(state)] + step_cost + turns * turn_cost;
        // leads_ is asked last, only for steps that would improve something.
        if (free && is_nearer(there, cost) && leads_(at, next)) reach_state(there, state, cost);
    }

    std::vector<Pos2Int> turns_to(int state) const
    {
        std::vector<Pos2Int> turns;
        int direction = unseen;
        // From (0,0) over (1,0) and (2,0) to (2,1), only (2,1) and (2,0) are noted, as the
        // direction changes there. The start has no predecessor and is left out.
        for (int before; (before = before_[static_cast<std::size_t>(state)]) != unseen; state = before) {
            if (state % 4 != direction) turns.push_back(point_of(state));
            direction = state % 4;
        }
        std::ranges::reverse(turns);
        return turns;
    }

    Pos2Int from_, to_;
    int reach_, width_;
    const std::function<bool(Pos2Int)>& is_free_;
    const std::function<bool(Pos2Int, Pos2Int)>& leads_;
    // The constructor sizes these from width_ and free_, so the order of declaration matters.
    std::vector<int> free_, cost_, before_;
    std::priority_queue<Open> open_;
};

}

std::vector<Pos2Int> find_route(Pos2Int from, Pos2Int to, int reach, const std::function<bool(Pos2Int)>& is_free,
                                const std::function<bool(Pos2Int, Pos2Int)>& leads)
{
    return Search(from, to, reach, is_free, leads).run();
}
