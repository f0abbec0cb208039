// The pots and the lists behind them. Only this folder uses it.
#pragma once

#include "growth/pot.h"
#include "growth/rings.h"

#include <string>
#include <vector>

enum Pot { weapon_pot, ring_pot, armour_pot }; // as they stand

struct PotScreen {
    enum View { pots, material, rings, food };
    enum State { chooses, asks, changes, tells };
    View view = pots;
    State state = chooses;
    int pot = weapon_pot;
    std::array<int, 3> waiting{}; // for each pot, how much could go in
    GrowingRing eater;            // whose food is chosen
    bool on_buttons = false;      // the cursor, below the food
    int button = 0;
    // What sinks into the pot, what rises from it, and for how many steps they have been doing so.
    std::vector<short> sinks;
    short rises = -1;
    int moved = 0;
};
PotScreen& pot_screen(gameSystem& game);

// Back to the pots: the light, the things that change, and then the news.
void show_change(gameSystem& game, std::vector<short> sinks, short rises, std::u16string news);
void back_to_pots(gameSystem& game);

void open_material(gameSystem& game);
void step_material(gameSystem& game);
void draw_material(gameSystem& game);
void open_rings(gameSystem& game);
void step_rings(gameSystem& game);
void draw_rings(gameSystem& game);
void step_food(gameSystem& game);
void draw_food(gameSystem& game);
Pos2Int draw_sub_window(gameSystem& game, std::u16string_view heading); // below a list; answers its upper middle
void ring_sub_win_draw(gameSystem& game, int ring);                     // in it what a ring can do, -1 none
