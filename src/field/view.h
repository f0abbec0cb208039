// What part of the map shows: one view, or two side by side. Positions are pixels of the map.
#pragma once

#include "field/field.h"

constexpr int most_views = 2;

// The view that is being drawn has its state in the scr_ fields; between steps it lies in v2_scr_.
void v2_scr_push(gameSystem& game, int view);
void v2_scr_pop(gameSystem& game, int view);
void gctrl_scroll_map(gameSystem& game, int x, int y, int width, int height); // where it goes to follow this position
void ease_scroll(gameSystem& game);                                           // one step on the way there

// How the views lie on the screen, and whom they follow.
void set_up_views(gameSystem& game); // of a map that is entered
void v2_scr_cnt_set(gameSystem& game, int more_views);
void v2_scr_data_set(gameSystem& game, int view, int character, int x, int y, int columns, int rows); // x, y: screen
void v2_scr_stop_set(gameSystem& game, int view, int min_x, int min_y, int max_x, int max_y);
void gctrl_char_view_change(gameSystem& game, int character);   // its view looks at it now
void scroll_base_pos_get(gameSystem& game, int x, int y);       // the drawn view moves, once this leaves its middle
int scroll_base_x_get(const gameSystem& game, int x, int size); // the view with something in its middle
int scroll_base_y_get(const gameSystem& game, int y, int size);

// Where the map scrolls to when this point is in the middle; bit 0 of the mode: the player's own view.
Pos2Int GetPlayerScrollPointer(gameSystem& game, int x, int y, int width, int height, int mode);

void view_scrl_ctrl(gameSystem& game); // views that scripts move
bool speed_max_chk(const gameSystem& game);

// Who can be seen.
int v2_chr_view_chk(const gameSystem& game, int character);                // the view that follows it, -1 none
int gctrl_v2_chr_view_idx_area_get(const gameSystem& game, int character); // the first view that shows it, -1 none
bool chk_scr_area(const gameSystem& game, int character, int x, int y, int ofs);           // is it drawn
bool chk_scr_area(const gameSystem& game, int character, int x, int y, int ofs, int mode); // does it think

// Drawing.
bool field_is_zoomed(const gameSystem& game);
void gctrl_v2_ctrl_draw(gameSystem& game); // every view of the field
enum class MapPass { ground, below_figures, above_figures, canopy };
void gctrl_scr_map_write(gameSystem& game, MapPass pass);
