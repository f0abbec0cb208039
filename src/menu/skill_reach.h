// Which cells of the battle's grid a skill reaches, for the little maps on its button.
#pragma once

#include "state/game.h"

int SkillTargetKijyunAreaGet(const gameSystem& game, int range, int character); // the cell that the preview aims at
std::array<bool, 9> SkillTargetAreaWhetherSet(int range, int cell);

void KanniSklTargetAreaDraw(gameSystem& game, int skill, int character, int x, int y, int shade);
