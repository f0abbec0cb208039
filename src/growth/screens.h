// What the screens of this folder keep for themselves, and what they draw alike.
#pragma once

#include "growth/pot_screen.h"
#include "menu/questions.h"

struct SublimationScreen {
    enum State { lists, asks, raises, tells };
    State state = lists;
};

struct BeastsPage {
    enum class View { top, others, skill };
    View view = View::top;
    int button = 0;
};

struct GrowthScreens {
    BeastsPage beasts;
    SublimationScreen sublimation;
    PotScreen pot;
    int effect = 0; // that plays while something changes
};
GrowthScreens& growth_screens(gameSystem& game);

// The moment in which something changes: an effect over the darkened screen. The back key cuts it short.
void begin_moment(gameSystem& game, int effect, Pos2Int at);
bool moment_is_over(gameSystem& game);
void draw_moment(gameSystem& game);
