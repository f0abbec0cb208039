// The way around obstacles, on a grid of half cells.
#pragma once

#include "core/types.h"

#include <functional>
#include <vector>

// Where the way turns, ending at `to`, or as near to it as one comes. Empty when one cannot leave `from`, or is there.
// `leads` tells whether one comes from a free place to a free neighbour.
std::vector<Pos2Int> find_route(
    Pos2Int from, Pos2Int to, int reach, const std::function<bool(Pos2Int)>& is_free,
    const std::function<bool(Pos2Int, Pos2Int)>& leads = [](Pos2Int, Pos2Int) { return true; });
