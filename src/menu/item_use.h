// Using a thing from the menu: on whom, and how many of it at once.
#pragma once

#include "data/items.h"
#include "state/game.h"

struct ItemUse {
    bool takes_all, all; // whether all of them can be used at once, and whether they will be
};

constexpr int using_item = 0x80; // bit of `mnuFlg`

std::u16string_view why_not_used(gameSystem& game, const Item& item); // empty when there is no reason
void start_item_use(gameSystem& game, int item);
void step_item_use(gameSystem& game);
void cancel_item_use(gameSystem& game);
