// The spell that carries the party to a place where it has been.
#pragma once

#include "data/travel.h"
#include "state/game.h"

int list_travel_points(gameSystem& game); // the fields one can travel to, into shop_item_list; how many
bool CanMapWarp(const gameSystem& game);
void travel_to(gameSystem& game, int field);
MapCell landing(const gameSystem& game, const Landing& arrival); // as far as the story has come
void travel_to_client(gameSystem& game, int quest);              // of a side quest, 0 to 14
