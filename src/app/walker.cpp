/*
 * Steers the player by pressing and releasing keys while frames_ lets the game run on. A walk
 * waits until the player is free, asks find_way for legs and holds an arrow for each; after a leg
 * that fails it searches again from where the player then stands. Talking, boarding and landing
 * walk to a cell first and then press enter. An empty answer means no trouble, and that includes a
 * walk cut short by speech or a new map.
 */
#include "app/walker.h"

#include "core/phases.h"
#include "field/vehicles.h"
#include "script/script.h"

#include <cstdlib>
#include <utility>

namespace {

constexpr Pos2Int beside(Pos2Int cell, int direction) // where one stands who looks that way at the cell
{
    // Right, up, left, down, with y growing downwards; arrows must keep the same order. To look up
    // (1) at cell 5 5 one stands at 5 6, below it.
    constexpr Pos2Int ways[]{{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
    return {cell.x - ways[direction].x, cell.y - ways[direction].y};
}

constexpr int most_tries = 3;                 // a fight may come between
constexpr int stay = -1, sides[]{1, 3, 0, 2}; // from below first
constexpr engine::Key arrows[]{engine::Key::right, engine::Key::up, engine::Key::left, engine::Key::down};

}

bool Walker::is_held() const
{
    return game_.scr_msg_wait != 0 || Scr_lock_chk(game_) || game_.gamPha != phase_field;
}

std::string Walker::where() const
{
    const Pos2Int at = player_cell(game_);
    return "field " + std::to_string(game_.scr_hensu[word.field]) + ", " + std::to_string(at.x) + " " +
           std::to_string(at.y);
}

bool Walker::speaks() const
{
    constexpr int waits_for_key = 1, waits_for_choice = 2;
    return game_.scr_msg_wait == waits_for_key || game_.scr_msg_wait == waits_for_choice;
}

// Until the player can move, and stays free to; false when somebody speaks instead, or nothing ever ends.
bool Walker::settle()
{
    constexpr int quiet = 10, longest_wait = 3600;
    for (int steps = 0, free = 0; steps < longest_wait && !speaks(); ++steps) {
        // The free frames must follow one another: a script that lets go for a moment and takes
        // hold again starts the count anew.
        if (!is_held() && ++free == quiet) return true;
        if (is_held()) free = 0;
        frames_(1);
    }
    return false;
}

// Holds a direction until one is there; false when nothing moves any more, or something else begins.
bool Walker::push(int direction, const std::function<bool()>& there)
{
    constexpr int patience = 30;
    const auto place = [&] { return std::pair(game_.gchr_x[game_.plyIdx], game_.gchr_y[game_.plyIdx]); };
    input_.key(arrows[direction], true);
    auto last = place();
    for (int still = 0; still < patience && !there() && !is_held();) {
        frames_(1);
        // Any movement resets the count, so a long leg does not run out of patience; 30 frames on
        // the same pixel do.
        still = place() == last ? still + 1 : 0;
        last = place();
    }
    // Released however the loop ended, or the player would walk on during later waits.
    input_.key(arrows[direction], false);
    frames_(2);
    return there();
}

bool Walker::follow(const Leg& leg)
{
    const int p = game_.plyIdx, target[]{leg.to.x * 60, leg.to.y * 60};
    const short* at[]{&game_.gchr_x[p], &game_.gchr_y[p]};
    // Directions 0 and 2 move along x, 1 and 3 along y. The player is first lined up on the other
    // axis: for a leg right to cell 5 3 from pixel 120, 174, it goes down until y is at least 180,
    // then right until x is at least 300.
    const int along = leg.direction & 1, across = 1 - along;
    const auto reach = [&](int axis, bool forwards) {
        constexpr int ways[2][2]{{2, 0}, {1, 3}};
        return push(ways[axis][forwards],
                    [&, forwards] { return forwards ? *at[axis] >= target[axis] : *at[axis] <= target[axis]; });
    };
    if (*at[across] != target[across]) reach(across, *at[across] < target[across]);
    if (!leg.door) return reach(along, leg.direction == 0 || leg.direction == 3);
    const Pos2Int before = player_cell(game_);
    // A door leg is a single step, so a jump of more than 4 cells shows that the warp has
    // happened.
    return push(leg.direction, [&] {
        const Pos2Int now = player_cell(game_);
        return std::abs(now.x - before.x) + std::abs(now.y - before.y) > 4;
    });
}

std::string Walker::walk(const Goal& goal)
{
    constexpr int most_ways = 200;
    const int field = game_.scr_hensu[word.field];
    std::set<Obstacle> obstacles;
    for (int tries = 0; tries < most_ways; ++tries) {
        if (!settle()) return speaks() ? "" : "nobody can move on " + where();
        if (game_.scr_hensu[word.field] != field) return {};
        const auto way = find_way(game_, goal, obstacles);
        if (!way && obstacles.empty()) return "no way there from " + where();
        if (!way) { // somebody was in the way
            obstacles.clear();
            frames_(60);
            continue;
        }
        if (way->empty()) return {};
        for (const Leg& leg : *way) {
            if (follow(leg)) continue;
            const Pos2Int here = player_cell(game_);
            // What is noted is this direction out of this cell, not the cell as a whole. When a
            // scene or a fight stopped the player, the way was not at fault and nothing is noted.
            if (!is_held()) obstacles.insert({here.x, here.y, leg.direction});
            break;
        }
    }
    return "does not get there; stands on " + where();
}

// To the first side of a cell that one can get to; the direction is the one in which the cell then lies.
bool Walker::step_beside(Pos2Int cell, int& direction, std::string& trouble)
{
    for (const int way : sides)
        if (find_way(game_, {beside(cell, way)}, {})) {
            direction = way;
            trouble = walk({beside(cell, way)});
            return trouble.empty();
        }
    trouble = "no way from " + where() + " to " + std::to_string(cell.x) + " " + std::to_string(cell.y);
    return false;
}

void Walker::turn_and_press(int direction)
{
    if (direction != stay) {
        input_.key(arrows[direction], true);
        frames_(4);
        input_.key(arrows[direction], false);
        frames_(10);
    }
    input_.key(engine::Key::enter, true);
    frames_(4);
    input_.key(engine::Key::enter, false);
    frames_(4);
}

std::string Walker::talk(Pos2Int cell)
{
    constexpr int longest_wait = 120;
    int direction = 0;
    std::string trouble;
    for (int tries = 0; tries < most_tries; ++tries) {
        // Speech that began on the way counts as an answer: trouble is then empty.
        if (!step_beside(cell, direction, trouble) || speaks()) return trouble;
        turn_and_press(direction);
        for (int steps = 0; steps < longest_wait; ++steps, frames_(1))
            if (is_held()) return {};
    }
    return "nobody answers at " + where();
}

std::string Walker::change_ride(int direction, bool rides)
{
    constexpr int longest_wait = 300;
    for (int tries = 0; tries < most_tries; ++tries) {
        turn_and_press(direction);
        for (int steps = 0; steps < longest_wait; ++steps, frames_(1))
            if ((game_.scr_flg[flag.ride] != 0) == rides && !is_held()) return {};
    }
    return std::string("cannot ") + (rides ? "board" : "land") + " at " + where();
}

std::string Walker::board(int vehicle)
{
    constexpr int airship = 1;
    if (!world_flg_ride_map_get(game_, vehicle + 1)) return "it is not on the map";
    const auto cell = [&](int part) { return (world_ride_pos_get(game_, vehicle, part) + 30) / 60; };
    int direction = stay;
    std::string trouble;
    if (vehicle == airship)
        trouble = walk({{cell(0), cell(1)}});
    else
        step_beside({cell(0), cell(1)}, direction, trouble);
    return trouble.empty() ? change_ride(direction, true) : trouble;
}

std::string Walker::land(Pos2Int cell)
{
    // The flag is 0 on foot and otherwise one more than the vehicle's number, so the airship is 2
    // here but 1 in board.
    constexpr int airship = 2;
    if (game_.scr_flg[flag.ride] >= airship) {
        const std::string trouble = walk({cell});
        return trouble.empty() ? change_ride(stay, false) : trouble;
    }
    std::string trouble = "no way by sea from " + where();
    // Unlike step_beside, this goes on to the next side after a failure, since a side that can be
    // reached may still refuse the landing.
    for (const int way : sides) {
        if (!find_way(game_, {beside(cell, way)}, {})) continue;
        trouble = walk({beside(cell, way)});
        if (trouble.empty()) trouble = change_ride(way, false);
        if (trouble.empty()) return {};
    }
    return trouble;
}
