// Keyboard and gamepads as twelve logical buttons. Only this folder uses it.
#pragma once

#include "input/input.h"

void icade_init(gameSystem& game);
void icade_key_event_chk(gameSystem& game);
long icade_joy_data_get(gameSystem& game, int button); // what the held ones do; 12 means all
void icase_joy_act_clr(gameSystem& game);
void InitSysKeyFlg(gameSystem& game);

void read_directions(gameSystem& game);
bool stick_at_rest(const gameSystem& game);
bool Input_GetButton(const gameSystem& game, int no);
