// The layers of a map and its cells.
#pragma once

#include "field/field.h"

int gctrl_map_png_idx_get(const gameSystem& game); // the map's sheet, -1 none
