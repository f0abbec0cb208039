// What the parts of the player's control share: player.cpp runs a step, news.cpp stops it for what has to be told,
// buttons.cpp reads the buttons, steering.cpp the directions.
#pragma once

#include "field/control.h"

// Buttons of the gamepad with a meaning of their own on the field; the keys B, X and L do the same.
enum FieldPad { pad_map = 5, pad_front = 6, pad_menu = 7, pad_mini_map = 9 };

constexpr int front_hop = 5; // row of pyon_spd_tbl

enum Reach { reach_step = 0, reach_talk = 1, reach_ground = 3, reach_vehicle = 0x300 };
int reach(gameSystem& game, Reach mode); // whom, in the direction of the player's movement; -1 none

Pos2Int player_position(const gameSystem& game);

bool tell_news(gameSystem& game);                // true when an event tells it
int press_buttons(gameSystem& game, int talker); // sets genFlg when the player may step
bool steer_player(gameSystem& game);             // true when the player slid on by itself

void start_event(gameSystem& game, int kind);
void hide_banner(gameSystem& game); // the map in the corner shows at once
void undo_zoom(gameSystem& game);
bool stands_on_moving_floor(gameSystem& game);
