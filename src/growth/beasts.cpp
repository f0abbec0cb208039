/*
 * Lists the divine beasts that the story words allow, without the one already present, as indices
 * into divine_beasts. call_beast takes such an index, makes that beast the present one and counts
 * a mission.
 */
#include "growth/beasts.h"

#include "data/divine_beasts.h"
#include "extras/extras.h"

void set_sinzyu_soubi_list(Rules& game)
{
    game.have_item_list_max = 0;
    for (int beast = 0; beast < static_cast<int>(divine_beasts.size()); ++beast) {
        const DivineBeast& data = divine_beasts[beast];
        if (beast != game.scr_hensu[word.beast_set] && game.scr_hensu[data.word] >= data.at_least)
            game.have_item_list[game.have_item_list_max++] = static_cast<short>(beast);
    }
}

void call_beast(Rules& game, int beast)
{
    constexpr int mission = 18;
    game.scr_hensu[word.beast_set] = static_cast<short>(beast);
    PanelMissionCounterAdd(game, mission, 1);
}
