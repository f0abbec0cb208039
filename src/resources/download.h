// The screens between boot and splash: they check the game's data, and fetch what is missing.
#pragma once

#include "state/game.h"

void data_download_init(gameSystem& game);
void data_download_ctrl(gameSystem& game);
