// Fetching the game's data on the first start, and checking it later: a screen that leads from the boot to the splash.
#pragma once

#include "state/game.h"

void data_download_init(gameSystem& game);
void data_download_ctrl(gameSystem& game);
bool data_download_task(gameSystem& game); // one piece a frame; true when it has ended
bool digest_check_task(gameSystem& game);
