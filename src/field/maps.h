// The layers of a map and its cells.
#pragma once

#include "field/field.h"

int gctrl_map_png_idx_get(const gameSystem& game); // the map's sheet, -1 none

// Treasure boxes of a field, by their order.
int get_map_item_cnt(const gameSystem& game, int field);
void tbox_open(gameSystem& game, int field, int box); // for good
void tbx_open_set(gameSystem& game, int character);   // the figure looks open
void tbox_chr_make(gameSystem& game);
