// On a skill's button, below its name: power, wait, what it strikes hardest, and the cells that it reaches.
#pragma once

#include "state/game.h"

void draw_skill_facts(gameSystem& game, int skill, int x, int y, int shade);
