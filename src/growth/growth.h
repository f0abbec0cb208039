// What others may ask of the screens by which heroes grow.
#pragma once

#include "state/game.h"

// A message opens the raising of roles and waits until it closes.
void shouka_init(gameSystem& game);
void shouka_ctrl(gameSystem& game);
void shouka_draw(gameSystem& game);

void menu_shinjuu_soubi_init(gameSystem& game); // divine beasts, a page of the menu

void takara_init(gameSystem& game); // the pot and its rings
void takara_ctrl(gameSystem& game);
void takara_draw(gameSystem& game);
