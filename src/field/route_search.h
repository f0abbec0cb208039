// The way around obstacles, on a grid of half cells.
#pragma once

#include "core/types.h"

#include <functional>
#include <vector>

// Where the way turns, ending at `to`, or as near to it as one comes. Empty when one cannot leave `from`, or is there.
std::vector<Pos2Int> find_route(Pos2Int from, Pos2Int to, int reach, const std::function<bool(Pos2Int)>& is_free);
