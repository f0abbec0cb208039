// The spell that carries the party to a place where it has been.
#pragma once

#include "state/game.h"

int list_travel_points(gameSystem& game); // into shop_item_list, in the travel list's order; how many
bool CanMapWarp(const gameSystem& game);
void travel_to(gameSystem& game, int point);
void travel_to_client(gameSystem& game, int quest); // of a side quest, 0 to 14
