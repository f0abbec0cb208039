// The pot: it turns a weapon or armour with a power into a ring that keeps the power, and lets rings grow by eating
// weapons and armour.
#pragma once

#include "state/game.h"

enum class PotKind { weapon, armour };

// What the pot takes, in the list on screen: places in the bag. Favourites and what is worn stay out.
void list_material(Rules& game, PotKind kind);
int ring_of_material(const Rules& game, PotKind kind, int place); // -1 none
bool has_room_for_ring(const Rules& game, int ring);
// The piece is gone, the ring is there; false, and nothing changed, when that cannot be.
bool tubo_conversion_item(Rules& game, PotKind kind, int place);
void close_pot(Rules& game); // the bag has no gaps any more
