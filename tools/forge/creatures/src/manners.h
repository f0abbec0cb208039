#pragma once
#include "creature.h"

// Ways to move that many creatures share. They speak of joints such as `head`, `arm` or `wing`; a creature without one
// of them simply does not move it.
void act_on_four_legs(Creature& c);
void act_in_the_air(Creature& c);
void act_floating(Creature& c); // collapses when it falls
void act_rooted(Creature& c);
void act_crawling(Creature& c);
void act_as_giant(Creature& c);
