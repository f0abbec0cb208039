// How touches reach the registered keys. Only this folder uses it.
#pragma once

#include "input/input.h"

enum KeyEvent { key_idle = -1, key_pressed = 256, key_released = 512, key_moved = 768 };

bool registered(const SoftKey& key);
long pad_direction(int steps); // 4,096 steps a turn, from the middle of the sector to the right
long mask_of(int row);         // the bits that a row sets; none above the named rows
void sys_key_button_on(gameSystem& game, int x, int y);
void sys_key_button_move(gameSystem& game, int x, int y);
void sys_key_button_off(gameSystem& game, int x, int y);
void stuck_pad_guard(gameSystem& game);
long sys_key_ctrl(gameSystem& game, long& up); // the held keys, -1 while they wait
void read_soft_labels(gameSystem& game);       // which of the two soft keys lead back

void forget_drag_area(KeyState::DragArea& area); // nobody wanted it in this step
