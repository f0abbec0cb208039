// The 190 figures of a map.
#pragma once

#include "field/field.h"

constexpr int figures = 190;
enum FigureFlag { // gchr_flg
    figure_used = 0x1,
    figure_removed = 0x10,
    figure_hidden = 0x20,
    figure_slides = 0x40,
    figure_keeps_facing = 0x80,
    figure_gives_way = 0x400,
};

// What a script says about a figure that it wants; cells, and numbers as its image and thinking mean them.
struct NewFigure {
    int x, y, image, facing, kind, movement, hp, str, def1, def2, speed, thinking, damage, alpha, event, angle;
};
void gchr_Chara(gameSystem& game, int character, const NewFigure& figure);
void gchr_Reset(gameSystem& game, int character);          // back to where it was made
bool gchr_chk_life(const gameSystem& game, int character); // it is on the map
void gchr_ptn_add(gameSystem& game, int character, int add);
int move_muki_get(const gameSystem& game, int src_x, int src_y, int dst_x, int dst_y);
void gctrl_play_pos_set(gameSystem& game, int character); // a leader: its exact position follows, and its height
void gctrl_play_muki_set(gameSystem& game, int character);
void set_eat_data(gameSystem& game, int mode, int item); // queues the notice that an item's effect has ended
