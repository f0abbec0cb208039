// What the player does in an open shop. Only its screen uses it.
#pragma once

#include "state/game.h"

struct ShopScreen {
    enum State { chooses, counts, confirms, leaves };
    enum Focus { goods, deal_button, all_button }; // where the cursor is while the player chooses
    State state;
    Focus focus;
    int count_before; // of the thing whose number is being chosen
    bool left;
};

// Soft keys besides the eight cells.
namespace shop_key {
enum { deal = 8, all, less, more, done, first_answer };
}

bool sells_pieces(const gameSystem& game); // each thing on sale is a piece of its own: it goes, or it stays
