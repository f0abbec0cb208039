// On a skill's button, below its name: power, wait, what it strikes hardest, and the cells that it reaches.
#pragma once

#include "state/game.h"

// `slot` of the formation: whose roles and equipment count; -1: nobody's.
void draw_skill_facts(gameSystem& game, int skill, int slot, int x, int y, int shade);
