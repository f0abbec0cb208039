// Played milliseconds, in whole seconds.
#pragma once

#include "state/game.h"

constexpr long play_time_max = 3'599'999'000; // 999:59:59

long get_game_time(const Rules& game);               // as stored
long now_get_game_time(const Rules& game, long now); // with what runs since `startGameTime`
