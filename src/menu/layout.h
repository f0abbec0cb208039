// Where the menus put their windows: read once from the data set, and asked for by name, "main" or
// "saveMenuLayoutData.save_main".
#pragma once

#include "state/game.h"

#include <string_view>

RectInt layout_rect(gameSystem& game, std::string_view name);
Pos2Int layout_point(gameSystem& game, std::string_view name);
int layout_number(gameSystem& game, std::string_view name);
