// The daily roulette: eight prizes around an arrow. Only its screen uses it.
#pragma once

#include "state/game.h"

struct Roulette {
    enum State { rests, turns, blinks, pays };
    State state;
    int step, panel; // of the state; the prize that was drawn
    bool refused;    // there was no room for it
    int lit;         // the panel that the arrow points at, -1 none
};

int roulette_prize(int chance);          // the panel, for 0 to 99
int roulette_angle(int panel, int step); // degrees; the arrow slows down and stops on the panel
int roulette_steps(int panel);           // until it has stopped
int roulette_panel_at(int angle);        // -1 between two panels
