// A whole battle without a screen, in which nobody waits for pictures. The party fights by itself, unless the player
// who looks on in each step switches that off and commands it.
#pragma once

#include "state/game.h"

#include <functional>

struct FoughtBattle {
    enum Winner {
        party,
        enemies,
        nobody,
        hangs
    }; // nobody within a thousand turns; or it stands still, which is a fault
    Winner winner;
    int turns, steps;
    int hp_left;                // of the party, per cent
    std::array<bool, 4> fallen; // members, by their place
};
// Against a group of enemies; needs no engine.
FoughtBattle fight_battle(gameSystem& game, int battle, const std::function<void(Rules&)>& player = {});
