// The party has one divine beast with it; its skill heads the list of the battle.
#pragma once

#include "state/game.h"

void set_sinzyu_soubi_list(Rules& game); // those that would come, but for the one that is there
void call_beast(Rules& game, int beast);
