// Walking where a tap points.
#pragma once

#include "field/field.h"

void touch_pos_chg_key(gameSystem& game, long& keys); // a tap's target becomes direction keys
long ply_next_pos_key_get(gameSystem& game);
int get_ROUTE_CEL_SIZE(const gameSystem& game);
bool route_search_runs(const gameSystem& game);
void walk_on_below(gameSystem& game);             // after a hop down a ledge: to what was tapped, if one gets there
void shift_route(gameSystem& game, int x, int y); // the player has gone round the world
