/*
 * Joins the stored play time from its words and adds the milliseconds since the session began,
 * capped at the maximum.
 */
#include "state/play_time.h"

#include "core/store.h"
#include "core/store_words.h"

#include <algorithm>

long get_game_time(const Rules& game)
{
    const long low = slong_get(game.scr_hensu, word.play_time);
    return low | static_cast<long>(game.scr_hensu[word.play_time[3]]) << 48;
}

long now_get_game_time(const Rules& game, long now)
{
    return std::min(get_game_time(game) + now - game.startGameTime, play_time_max);
}
