// Battles of the arena: three ranks a cup, each with a rule of its own.
#include "extras/extras.h"

bool IsThisTougijyouRank(const Rules& game, int rank)
{
    return game.scr_flg[flag.arena] != 0 &&
           game.scr_hensu[word.arena_cup] * 3 + game.scr_hensu[word.arena_rank] == rank;
}
