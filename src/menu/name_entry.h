// The player types a new name for a member of the party.
#pragma once

#include "state/game.h"

struct NameEntry {
    enum State { closed, chooses, writes, confirms, refuses }; // the last two cover the screen
    State state;
    int character;
    bool picks; // the player chooses whom to name, until going back
};

void open_name_entry(gameSystem& game, int character);
void step_name_entry(gameSystem& game); // `closed` when the name is given
void close_name_entry(gameSystem& game);
void draw_name_entry(gameSystem& game); // on a sheet of 440 pixels from x 90 on
