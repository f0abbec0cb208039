// Tickets of the lottery belong to all games of a player.
#include "core/store_words.h"
#include "extras/extras.h"

void InitTicket(Rules& game) { game.sys_save[option.tickets] = 0; }
int GetTicket(const Rules& game) { return game.sys_save[option.tickets]; }
