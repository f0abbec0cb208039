// A party as it may stand at some point of the game, for whoever tries out a battle.
#pragma once

#include "state/game.h"

void make_trial_party(Rules& game, int members, int level); // heroes in their order, dressed as they may be by then
// Its hero learns what the role teaches up to this level, and takes it in the first free place.
bool take_role(Rules& game, int role, int level = 20);
