// The bestiary remembers whom the party has met: two bits for each monster, met and looked at.
#include "core/store.h"
#include "core/store_words.h"
#include "extras/extras.h"

constexpr Span bits{1449, 118}; // of scr_flg

void mon_zukan_set(Rules& game, int monster)
{
    constexpr int monsters_met = 48; // a mission
    if (byte_bit_get(game.scr_flg, bits, bits.length, 2 * monster)) return;
    byte_bit_set(game.scr_flg, bits, bits.length, 2 * monster, true);
    PanelMissionCounterAdd(game, monsters_met, 1);
}
