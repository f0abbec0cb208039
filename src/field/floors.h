// Floors that carry, slide or hurt.
#pragma once

#include "field/field.h"

int map_ptn_no_get(const gameSystem& game, int x, int y, int layer); // the map part at a pixel
int mov_yuka_chk(gameSystem& game, int character);                   // 1 while a floor holds it
int belt_below(gameSystem& game, int x, int y); // the way in which a belt carries the player from there, -1 none
void jidou_yuka_mov_chk(gameSystem& game);
void ice_yuka_mov_chk(gameSystem& game);
int ice_yuka_mov_chk(gameSystem& game, int movement); // a diagonal on ice, -1 refused
int ice_yuka_chk(gameSystem& game);
void step_brittle_floors(gameSystem& game);
void forget_plates(gameSystem& game);
void gather_party(gameSystem& game); // on its leader, and out of sight
void show_party(gameSystem& game);
int mov_flo_dis_chk(gameSystem& game, int character, int ofsx, int ofsy); // the moving floor below it, -1 none
void mov_flor_hit_chk(gameSystem& game, int floor);                       // carries who stands on it
void mov_flor_think(gameSystem& game, int floor, int x, int y);           // turns back at its ends
void kotei_flo_init(gameSystem& game);
int kotei_flo_chk(const gameSystem& game, int x, int y);
void mov_flor_init(gameSystem& game, int character);         // the figure is a floor that moves
bool step_moving_floor(gameSystem& game, int floor);         // false for everything else
void keep_moving_floors(gameSystem& game);                   // where they are, for a save
void mov_yuka_ctrl_chr_set(gameSystem& game, int character); // it rides the floor that it stands on
void mov_yuka_ctrl_chr_clr(gameSystem& game, int character);
void hurt_by_floor(gameSystem& game); // the party, where the player stands
