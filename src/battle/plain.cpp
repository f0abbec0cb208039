// The party fights by itself in the plainest way: it strikes whom it sees. Whoever builds minds.h takes this away.
#include "battle/flow/flow.h"
#include "battle/rules/attack.h"
#include "battle/rules/minds.h"

#include <array>

namespace {

int random_living(Rules& game, int first, int end)
{
    std::array<int, 18> living;
    int count = 0;
    for (int i = first; i < end; ++i)
        if (game.btl_chr_hp[i] > 0) living[count++] = i;
    return count ? living[srnd(game) % count] : -1;
}

}

void auto_brain_set(Rules& game, int battler)
{
    const int target = random_living(game, game.btl_ply_max, game.btl_chr_max);
    if (target >= 0) return BtlNormalAttackDataSet(game, battler, game.btl_chr_area[target]);
    game.btl_pha = btl::ends_action;
    game.btlPhaEndChk = 0;
}
