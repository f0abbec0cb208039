// Pages that explain a screen when it is opened for the first time in a game.
#pragma once

#include "state/game.h"

enum Chart {
    chart_roles = 0,
    chart_role_choice = 1,
    chart_role_skills = 2,
    chart_pot = 3,
    chart_new_rings = 4,
    chart_better_rings = 5,
    chart_missions = 6,
    chart_travel = 7,
    chart_roulette = 8,
    chart_memo = 9,
    chart_sublimation = 10,
    chart_new_role_slot = 11
};

// A screen asks first thing in its step, and reads no keys while the answer is true.
bool explains(gameSystem& game, Chart chart);
bool chart_is_open(gameSystem& game); // what lies below it takes no touches
void draw_chart(gameSystem& game);    // last, over the screen; nothing when none is open

struct ChartPages {
    int chart = -1, page = 0, wait = 0;
};
