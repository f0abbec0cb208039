// Actions of the two leaders: hops down ledges, calling the partner, putting down what is carried.
#pragma once

#include "field/field.h"

enum PlayerAction { action_wait_here = 8, action_put_down = 9, action_hop = 10 };
void ply_act_init(gameSystem& game, int character, int action);
int ply_act_go(gameSystem& game, int character);       // not 0: no keys are read
bool ply_jump_chk_sub(gameSystem& game, int x, int y); // the player can hop down a ledge, or the wall below it
bool map_floor_chk(const gameSystem& game, int character, int x, int y);       // a corner of it is over a hole
bool swt_on_off_chr_chk(const gameSystem& game, int talk_id, int old_talk_id); // two halves of one switch
