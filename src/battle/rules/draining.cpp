// Skills that give their user, or all on the user's side, a share of the damage done.
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/who.h"
#include "data/dolls.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "party/party.h"
#include "state/battle/marks.h"

#include <algorithm>
#include <utility>

namespace {

// What a draining skill's `value` asks for; from `hp_for_all` on everybody on the user's side gains.
enum Gain { hp = 0, sp = 1, nothing = 2, hp_and_sp = 3, hp_for_all = 4 };
constexpr int usual_time = 28, sp_time = 40;

void gain_sp(Rules& game, int battler, long amount, int wait)
{
    if (amount == 0) return MissDrawRequest(game, battler, wait);
    BtlDamageReqCtrl(game, battler, amount, damage::sp, sp_time, wait, 0, -1);
}

void gain_hp(Rules& game, int user, long damage, int wait)
{
    // What a tapir drains goes to arlo, or to battler 0 should the search give a negative number.
    const int eater = is_doll(game, user, doll::tapir) ? std::max(battler_of_hero(game, arlo), 0) : user;
    const long base = damage * skill_data(game.selectSkillIdx).value2 / 100;
    // 1000 damage at a value2 of 30 gives 300, and 50 per cent from equipment makes it 450. Even
    // no damage at all gives 1.
    const long gained = std::max(1L, base + base * soubi_kouka_chk(game, user, worn::drains_more) / 100);
    BtlDamageReqCtrl(game, eater, gained, damage::heal, usual_time, wait, 0, -1);
}

void share_out(Rules& game, int user, long damage, int wait)
{
    const Skill& skill = skill_data(game.selectSkillIdx);
    const bool of_party = !is_enemy(game, user);
    const int standing = BtlLivingCountGet(game, of_party ? living::members : living::free_enemies);
    // 900 damage at a value3 of 50 is 450, or 150 for each of 3 standing. The test for nobody
    // standing keeps the division from failing, and a share of 0 shows a miss on each who would
    // have gained.
    const long share = damage == 0 || standing == 0 ? 0 : std::max(1L, damage * skill.value3 / 100 / standing);
    const int kind = skill.value == hp_for_all ? damage::heal : damage::sp;
    bool first = true;
    for (int i = of_party ? 0 : game.btl_ply_max; i < (of_party ? game.btl_ply_max : game.btl_chr_max); ++i) {
        // Those passed over add nothing to wait, so the gains follow one another without gaps.
        if (game.btl_chr_hp_write[i] <= 0 || is_doll(game, i)) continue;
        if (share == 0) {
            MissDrawRequest(game, i, wait);
        } else {
            BtlDamageReqCtrl(game, i, share, kind, kind == damage::sp ? sp_time : usual_time, wait, 0, -1);
            effect_at(game, BtlDrainHealEffectGet(game.selectSkillIdx), i, wait, std::exchange(first, false));
        }
        wait += 10;
    }
}

} // namespace

void BtlActionDrain(Rules& game)
{
    BtlEffectWaitClear(game);
    int wait = 0;
    for (int i = 0; i < game.tag_set_idx_max; ++i) {
        const int target = game.btl_tag_set_tbl[i];
        if (target == -1 || IsBtlKoukaMukou(game, target)) continue;
        // The damage is kept here with its sign reversed, while DrainCtrl reckons with a positive
        // amount.
        DrainCtrl(game, target, -game.btl_chr_drain_damage[target], wait);
        wait += 10;
    }
    game.btlCountTime = 0;
    game.btl_damage_point = 0;
    game.btl_pha = btl::waits_for_stage;
}

void DrainCtrl(Rules& game, int, long damage, int wait)
{
    const int user = actor_of(game), gain = skill_data(game.selectSkillIdx).value;
    // A divisor only for hp_and_sp; share_out reads the same value3 as a percentage. 250 damage
    // with a divisor of 20 gives 12 SP, and a divisor of 0 gives 1.
    const int divisor = skill_data(game.selectSkillIdx).value3;
    game.Attack_Target = static_cast<short>(user);
    wait += 46;
    if (gain >= hp_for_all) return share_out(game, user, damage, wait);
    // Enemies gain nothing from a skill that drains SP alone, but with hp_and_sp they gain both.
    if (gain == sp && !is_enemy(game, user)) gain_sp(game, user, damage, wait);
    if (gain == hp || gain == hp_and_sp) gain_hp(game, user, damage, wait);
    if (gain == hp_and_sp) gain_sp(game, user, std::max(1L, divisor == 0 ? 0 : damage / divisor), wait);
}
