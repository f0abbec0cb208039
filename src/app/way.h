// Ways over a whole map: around people, and through the doors that stay on it. Roads walk them.
#pragma once

#include "state/game.h"

#include <optional>
#include <set>
#include <vector>

struct Goal {
    Pos2Int cell{-1, -1};
    int field = -1; // instead of a cell: the way out that leads there
};

// A straight piece of a way, ending at a cell, or in a door that takes one elsewhere.
struct Leg {
    Pos2Int to;
    int direction; // 0 right, 1 up, 2 left, 3 down
    bool door;
};

struct Obstacle { // a step that somebody tried in vain
    int x, y, direction;
    auto operator<=>(const Obstacle&) const = default;
};

Pos2Int player_cell(const gameSystem& game);

// Empty when the player is there, nothing when there is no way.
std::optional<std::vector<Leg>> find_way(gameSystem& game, const Goal& goal, const std::set<Obstacle>& obstacles);
