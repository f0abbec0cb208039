// A whole battle without a screen: both sides fight by themselves, and nobody waits for pictures.
#pragma once

#include "state/game.h"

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
FoughtBattle fight_battle(gameSystem& game, int battle); // against a group of enemies; needs no engine
