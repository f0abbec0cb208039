// Actions of the two leaders: hops down ledges, calling the partner, putting down what is carried.
#pragma once

#include "field/field.h"

enum PlayerAction { action_wait_here = 8, action_put_down = 9, action_hop = 10 };
void ply_act_init(gameSystem& game, int character, int action);
int ply_act_go(gameSystem& game, int character);                               // 2 when a landing started an event
int ply_jump_chk_sub(gameSystem& game, int x, int y, int direction, int mode); // 1, 2 a hop is possible; -1 none
bool map_floor_chk(gameSystem& game, int character, int x, int y, int direction, int mode);
bool swt_on_off_chr_chk(const gameSystem& game, int talk_id, int old_talk_id); // two halves of one switch
