// What part of the map shows.
#pragma once

#include "field/field.h"

void view_scrl_ctrl(gameSystem& game);
void gctrl_v2_ctrl_draw(gameSystem& game); // every view of the field
void gctrl_char_view_change(gameSystem& game, int character);
int v2_chr_view_chk(const gameSystem& game, int character);                // the view that follows it, -1 none
int gctrl_v2_chr_view_idx_area_get(const gameSystem& game, int character); // the first view that shows it, -1 none
bool chk_scr_area(const gameSystem& game, int character, int x, int y, int ofs);           // is it drawn
bool chk_scr_area(const gameSystem& game, int character, int x, int y, int ofs, int mode); // does it think
bool speed_max_chk(const gameSystem& game);

// Where the map scrolls to when this point is in the middle; bit 0 of the mode: the player's own view.
Pos2Int GetPlayerScrollPointer(gameSystem& game, int x, int y, int width, int height, int mode);
