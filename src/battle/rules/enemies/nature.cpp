// What an enemy resists, mirrors and repeats by nature; a large one resists two ailments more.
#include "battle/rules/ailments.h"
#include "battle/rules/dolls.h"
#include "battle/rules/enemies/making.h"
#include "battle/rules/skills.h"
#include "core/random.h"
#include "party/party.h"

#include <utility>

namespace {

// Gives an enemy the lasting marks of its nature: a second action, mirrors for the whole battle,
// and resistances by its traits. BtlJyouchuuKoukaChk reads the traits by enemy number, so the
// record must be in place, and the mark for big ones must be set before the call. Only a big one
// rolls for more resistances.
void resist_two_ailments(Rules& game, int battler)
{
    constexpr std::array resistances{mark3::never_paralysed, mark3::never_poisoned, mark3::never_sealed,
                                     mark3::never_cursed, mark3::never_frostbitten};
    for (int i = 0; i < 2; ++i) {
        // A roll of 5 gives nothing and the same one may come twice, so the two rolls add none,
        // one or two resistances.
        const std::size_t roll = srnd(game) % 6;
        if (roll == resistances.size()) continue;
        if (resistances[roll] == mark3::never_frostbitten &&
            PassiveParamGet(game, battler_of_hero(game, brenna), passive::frost_gets_through))
            continue;
        game.btl_chr_flg3[battler] |= resistances[roll];
    }
}

}

void BtlJyouchuuKoukaChk(Rules& game, int battler)
{
    if (!is_enemy(game, battler)) return;
    const int traits = game.monster_dat_tbl[battler - game.btl_ply_max][monster_column::traits];
    if (traits & monster_trait::acts_again) game.btl_chr_flg2[battler] |= mark2::acts_again;
    for (const auto& [trait, mirror] : {std::pair{monster_trait::mirrors_magic, mark::magic_mirror},
                                        {monster_trait::mirrors_blows, mark::blow_mirror}}) {
        if (!(traits & trait)) continue;
        game.btl_chr_flg[battler] |= mirror;
        BtlStatusCounterSet(game, battler, slot::barrier, for_the_whole_battle, for_the_whole_battle);
    }
    if (game.btl_chr_flg2[battler] & mark2::big) {
        int& kept = game.kp_btl_chr_flg3[battler][battle_of_chain(game)];
        // A replay takes the kept flags over whole and rolls nothing. They are kept before the
        // traits add theirs, which the loop below does again each time.
        if (is_fought_again(game))
            game.btl_chr_flg3[battler] = kept;
        else
            resist_two_ailments(game, battler);
        kept = game.btl_chr_flg3[battler];
    }
    for (const Ailment& ailment : ailments)
        if (traits & ailment.trait) game.btl_chr_flg3[battler] |= ailment.resistance;
}
