// Which cells of the battle's grid a skill reaches, for the little maps on its button.
#pragma once

#include "state/game.h"

void KanniSklTargetAreaDraw(gameSystem& game, int skill, int character, int x, int y, int shade);
