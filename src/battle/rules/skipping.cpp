// Whoever skips the turn charges an orb; roles, skills and equipment make more of it.
#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/ailments.h"
#include "battle/rules/damage.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_start.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "core/text.h"
#include "data/battle_motions.h"
#include "data/equipment.h"
#include "extras/extras.h"
#include "party/party.h"

#include <algorithm>
#include <bit>

namespace {

constexpr int between = 16; // steps from one number to the next

struct Skip {
    Rules& game;
    int actor, wait = between;

    int passive(passive::Skill skill) const { return PassiveParamGet(game, actor, skill); }
    int worn(worn::Effect effect) const { return soubi_kouka_chk(game, actor, effect); }
    int role(role_ability::Ability ability) const { return FarstRoleKoukaGet(game, actor, ability); }

    int charge_orbs() const
    {
        const int count = by_chance(game, passive(passive::skipping_charges_two)) ? 2 : 1;
        BtlActOrbAdd(game, count, orbs::party, 0);
        return count;
    }

    void rest()
    {
        constexpr int number_steps = 28;
        const int percent = passive(passive::skipping_heals);
        if (percent == 0) return;
        game.btl_damage_point = static_cast<long>(game.btl_chr_hp_max[actor]) * percent / 100;
        BtlDamageReqCtrl(game, actor, game.btl_damage_point, damage::heal, number_steps, between, 0, -1);
        wait = 2 * between;
    }

    void gather_strength()
    {
        const int amount = passive(passive::skipping_strengthens);
        if (amount == 0) return;
        change_stat(game, actor, stat_mode::str_up, amount, wait);
        wait += between;
    }

    void snipe(int count) const
    {
        if (game.emyActOrb <= 0 || !by_chance(game, passive(passive::skipping_snipes))) return;
        BtlActOrbAdd(game, count, orbs::actor_breaks, 0);
        BtlMessageReq(game, u"スキップスナイプの効果発動！", u"", 60);
    }

    void hurry_neighbours()
    {
        constexpr int between_neighbours = 12;
        const int hundredths = role(role_ability::skipping_hurries);
        game.kasokuEfeReqFlg = false; // the first one sounds
        for (int i = 0; hundredths != 0 && i < members_of(game); ++i) {
            if (game.btl_chr_hp[i] <= 0 || !beside(game, actor, i)) continue;
            bring_forward(game, i, hundredths);
            effect_request2(game, sparks::hurry, i, wait);
            wait += between_neighbours;
        }
        game.kasokuEfeReqFlg = true;
    }

    void recover() const
    {
        const int most = worn(worn::skip_cures);
        const int had = std::popcount(static_cast<unsigned>(game.btl_chr_stat[actor] & status::any_ailment));
        if (most <= 0 || had == 0) return;
        const int cured = std::min(srnd(game) % most + 1, had);
        for (int left = cured; left > 0; --left) BtlStatusFlgOff(game, actor, some_ailment(game, actor));
        BtlMessageReq(game, u"状態異常が" + get_str_large_numL(cured, 1) + u"つ回復した", u"", 60);
    }
};

}

void BtlActionSkip(Rules& game)
{
    constexpr int never_poses = 27, skips = 469, mission = 13;
    Skip skip{game, actor_of(game)};
    game.main_koudou_data[0][1] = planned::skip;
    game.btl_pha = btl::waits_for_stage;
    const int charged = skip.charge_orbs();
    if (row(game.btl_chr_role_idx, skip.actor) != never_poses)
        BtlPlyAnimationSet(game, skip.actor, hero_motion::skip, 0);
    effect_request2(game, skips, skip.actor, 0);
    skip.rest();
    skip.gather_strength();
    skip.snipe(charged);
    if (skip.role(role_ability::skipping_cools_down) != 0) BtlSkillCoolTimeSub(game, skip.actor, 1);
    if (by_chance(game, skip.worn(worn::may_act_again))) game.two_active_flg_renzoku = true;
    skip.hurry_neighbours();
    skip.recover();
    PanelMissionCounterAdd(game, mission, 1);
}
