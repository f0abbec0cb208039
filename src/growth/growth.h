// What others may ask of the screens by which heroes grow: roles that are raised, the pot and its rings. Divine beasts
// are a page of the menu and open through its door.
#pragma once

#include "state/game.h"

// A message opens the raising of roles and waits until it closes.
void shouka_init(gameSystem& game);
void shouka_ctrl(gameSystem& game);
void shouka_draw(gameSystem& game);

void takara_init(gameSystem& game); // the pot
void takara_ctrl(gameSystem& game);
void takara_draw(gameSystem& game);
