#pragma once

#include "state/game.h"

void game_data_init(gameSystem& game); // the stores as every new game finds them
