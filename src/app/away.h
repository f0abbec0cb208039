// Leaving the game and coming back: pictures, models and sound are let go and loaded again behind a covered screen.
#pragma once

#include "state/game.h"

bool away(gameSystem& game); // serves one frame of it; false while the game runs
