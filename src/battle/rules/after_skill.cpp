// What a skill does to its own user and to the orbs of both sides, once its action has ended.
#include "battle/rules/act_over.h"
#include "battle/rules/damage.h"
#include "battle/rules/falling.h"
#include "battle/rules/passives.h"
#include "battle/rules/requests.h"
#include "battle/rules/skill_effects.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "data/equipment.h"
#include "party/party.h"

#include <algorithm>

namespace {

using namespace stat_mode;

// Carries what the small functions below need about one ended action: who acted, with which skill,
// and whether something appeared that must be waited for. game has to stay the first member,
// because user and skill are initialised from it. BtlPhaActEndSkillKoukaChk creates one, hands it
// through the steps and returns shown.
struct AfterSkill {
    Rules& game;
    int user = actor_of(game);
    const Skill& skill = skill_data(game.selectSkillIdx);
    bool shown = false; // something that the battle must wait for

    bool rolls(int percent) const { return by_chance(game, percent); }
    // Does not touch shown, so a message alone does not hold up the battle.
    void say(std::u16string_view text, int steps = 60) const { BtlMessageReq(game, text, u"", steps); }
    bool sealed() const { return game.btl_chr_stat[user] & status::seal; }

    // The turns run from 5 to longest. The result says that something was shown, not that the stat
    // moved: a lowering that fails draws a miss and also gives true.
    bool change(int mode, int amount, int wait = 0, int longest = 5)
    {
        const bool up = mode <= mnd_up;
        const bool seen = BtlStatusChangeCtrl(game, user, amount, wait, mode, 5, longest, damage::stat_change + mode,
                                              up ? most_raised : -most_raised, 1);
        shown |= seen;
        return seen;
    }
    // Only the amount a_rank is doubled by the equipment; any other amount passes unchanged.
    int boosted(int amount) const
    {
        return amount == a_rank && soubi_kouka_chk(game, user, worn::raises_more) ? 2 * a_rank : amount;
    }
};

// While ended_early is set, recoil, halve_sp and heal_party do nothing.
bool runs_again(const AfterSkill& a) { return a.game.other_flg & action::ended_early; }

void recoil(AfterSkill& a)
{
    if (runs_again(a)) return;
    // A share of the highest HP, not of what is left, and at least 1: with 350 HP and 25 percent
    // it is 87, with 20 HP and 3 percent the division gives 0 and 1 is taken.
    const long lost = std::max(1L, static_cast<long>(a.game.btl_chr_hp_max[a.user]) * a.skill.value3 / 100);
    BtlDamageReqCtrl_O(a.game, a.user, -lost, 15, damage::never_kills, 0, -1);
    a.say(u"技の反動でダメージを受けた", 90);
    a.shown = true;
}

void halve_sp(AfterSkill& a)
{
    if (runs_again(a)) return;
    // Half of the highest SP, whatever is left of it, and at least 1 even if the maximum is 1 or
    // 0.
    BtlDamageReqCtrl_O(a.game, a.user, -std::max(a.game.btl_chr_sp_max[a.user] / 2, 1), 15, damage::sp_only, 0, -1);
    a.say(u"技の反動でＭＰが半減した", 90);
    a.shown = true;
}

void heal_party(AfterSkill& a)
{
    if (runs_again(a)) return;
    int wait = 0;
    for (int member = 0; is_member(a.game, member); ++member) {
        // The fallen are passed over without adding to the delay, so the numbers of the living
        // follow each other 12 apart with no gap.
        if (a.game.btl_chr_hp_write[member] < 1) continue;
        BtlDamageReqCtrl_O(a.game, member, a.game.btl_chr_hp_max[member], wait, damage::by_amount, 0, -1);
        wait += 12;
        a.shown = true;
    }
}

void lose_own_raises(AfterSkill& a)
{
    for (const MovingStat& stat : moving_stats)
        if (a.game.btl_chr_stat[a.user] & stat.up) set_level(a.game, a.user, stat, 0);
}

// ---- orbs

void move_orbs(AfterSkill& a, int add, orbs::Change mode, std::u16string_view text)
{
    BtlActOrbAdd(a.game, add, mode, 0);
    // The text comes without asking what BtlActOrbAdd did, so an effect that depends on the number
    // of orbs must test it before it calls this.
    a.say(text);
}

// Works only if the enemies hold exactly value2 orbs, neither more nor fewer.
void break_if_exact(AfterSkill& a)
{
    if (a.game.emyActOrb == a.skill.value2)
        move_orbs(a, a.skill.value, orbs::actor_breaks, u"敵のアクトオーブを１つ破壊した");
}

void break_for_own(AfterSkill& a, std::u16string_view text)
{
    move_orbs(a, a.skill.value, orbs::actor_breaks, text);
    // The orbs are also counted as used up by a skill; forget_plan sets this count back to 0.
    a.game.orbUseActSkill += static_cast<sbyte>(a.skill.value);
}

void break_as_underdog(AfterSkill& a)
{
    // With equal numbers of orbs nothing happens; the party must hold fewer.
    if (a.game.chrActOrb < a.game.emyActOrb) move_orbs(a, -a.skill.value, orbs::enemies, u"敵のアクトオーブを破壊した");
}

void rob(AfterSkill& a)
{
    if (a.game.emyActOrb > 0) move_orbs(a, a.skill.value, orbs::enemies_give, u"敵のアクトオーブを１つ奪った");
}

// value3 gives the direction: other_way takes orbs from the enemies, anything else takes them from
// the party. A sealed user cannot rob the party. The hit flag is set only if orbs really were to
// be moved.
void may_rob(AfterSkill& a)
{
    if (!a.rolls(a.skill.value2)) return;
    if (a.skill.value3 == other_way) {
        if (a.game.emyActOrb < 1) return;
        move_orbs(a, a.skill.value, orbs::enemies_give, u"敵のアクトオーブを奪った");
    } else {
        if (a.sealed() || a.game.chrActOrb < 1) return;
        move_orbs(a, a.skill.value, orbs::party_gives, u"敵にアクトオーブを奪われた");
    }
    a.game.attack_hit_flg = true;
}

void may_charge(AfterSkill& a)
{
    if (!a.rolls(a.skill.value2)) return;
    if (a.skill.value3 == one_way) {
        // A side that already holds the most orbs gets neither a charge nor a message.
        if (a.game.emyActOrb >= orbs::most) return;
        move_orbs(a, a.skill.value, orbs::enemies, u"敵のアクトオーブがチャージされた");
        a.game.attack_hit_flg = true;
    } else if (!a.sealed() && a.game.chrActOrb < orbs::most) {
        move_orbs(a, a.skill.value, orbs::party, u"味方のアクトオーブをチャージした");
    }
}

void may_break(AfterSkill& a)
{
    // With surer_with_orbs the chance grows with the party's orbs: 20 percent becomes 60 with
    // three orbs, and 0 with none.
    const int times = a.skill.effect2 == skill_effect::surer_with_orbs ? a.game.chrActOrb : 1;
    if (!a.rolls(a.skill.value2 * times)) return;
    if (a.skill.value3 == one_way) {
        if (a.game.emyActOrb > 0) move_orbs(a, -a.skill.value, orbs::enemies, u"敵のアクトオーブを破壊した");
    } else if (!a.sealed() && a.game.chrActOrb > 0) {
        move_orbs(a, -a.skill.value, orbs::party, u"敵にアクトオーブを破壊された");
        a.game.attack_hit_flg = true;
    }
}

struct Row {
    skill_effect::Kind kind;
    void (*run)(AfterSkill&);
};
// Searched by kind from the top, so a kind needs only one row and a second one would never run. An
// effect without a row does nothing at this point.
constexpr Row rows[] = {
    {skill_effect::user_spd_down, [](AfterSkill& a) { a.change(agl_down, -std::abs(a.skill.value3)); }},
    {skill_effect::user_mnd_down, [](AfterSkill& a) { a.change(mnd_down, -std::abs(a.skill.value2)); }},
    {skill_effect::recoil, recoil},
    {skill_effect::paralyses_user,
     [](AfterSkill& a) { BtlBadStatusSet(a.game, a.user, ailment::paralysis, 0, 100, 0, 1); }},
    {skill_effect::user_spd_str_up,
     [](AfterSkill& a) {
         const bool seen = a.change(agl_up, a.skill.value);
         // The second arrow waits only if the first one was shown. The strength lasts 5 to 8
         // turns, the speed exactly 5.
         a.change(str_up, a.skill.value, seen ? 8 : 0, 8);
     }},
    {skill_effect::user_spd_up, [](AfterSkill& a) { a.change(agl_up, a.boosted(a.skill.value2)); }},
    {skill_effect::user_str_def_up,
     [](AfterSkill& a) {
         a.change(str_up, a.skill.power);
         a.change(def_up, a.skill.power, 16);
     }},
    {skill_effect::heal_party, heal_party},
    {skill_effect::halve_own_sp, halve_sp},
    {skill_effect::user_str_up, [](AfterSkill& a) { a.change(str_up, a.boosted(a.skill.value)); }},
    {skill_effect::may_charge_orb, may_charge},
    {skill_effect::orb_break, may_break},
    {skill_effect::may_rob_orb, may_rob},
    {skill_effect::break_both_orbs, [](AfterSkill& a) { break_for_own(a, u"互いのアクトオーブを１つずつ破壊した"); }},
    {skill_effect::hand_out_ups, lose_own_raises},
    {skill_effect::spend_orbs_to_break,
     [](AfterSkill& a) { break_for_own(a, u"味方のアクトオーブを消費し、敵のアクトオーブを破壊した"); }},
    {skill_effect::break_as_underdog, break_as_underdog},
    {skill_effect::rob_orb, rob},
    {skill_effect::break_if_exact, break_if_exact},
};

// The price of some skills is the user's life.
void die_of_it(AfterSkill& a, skill_effect::Kind kind)
{
    constexpr std::array never_tested{skill_effect::user_mnd_down,   skill_effect::user_spd_down,
                                      skill_effect::user_spd_str_up, skill_effect::paralyses_user,
                                      skill_effect::user_spd_up,     skill_effect::user_str_def_up};
    Rules& game = a.game;
    // For these effects neither reason of death is looked at, and countDownDeathFlg stays as it
    // is. The skill's other effect may still lead to it.
    if (std::ranges::count(never_tested, kind)) return;
    const bool by_skill = kind == skill_effect::dies;
    if (!game.countDownDeathFlg && !by_skill) return;
    BtlDeathSet(game, a.user);
    if (by_skill && a.skill.value3 != one_way) BtlMessageReq2(game, u"スキル発動により力尽きた・・・", 90);
    // Cleared at once, because this function runs for both effects of a skill and the countdown
    // must not kill a second time.
    game.countDownDeathFlg = false;
}

void thank_for_beast(AfterSkill& a)
{
    Rules& game = a.game;
    if (!is_divine_skill(game.selectSkillIdx)) return;
    if (const int sooner = soubi_kouka_chk(game, a.user, worn::beast_hurries_all)) {
        // A smaller time means an earlier turn, so the share is subtracted, and for the whole
        // party, not only for the user.
        for (int ally = 0; ally < game.btl_ply_max; ++ally)
            game.btl_act_que_time_cnt[ally] -= part_of_turn(game, sooner);
        a.say(u"行動順番が早くなった！", 45);
    }
    if (FarstRoleKoukaGet(game, a.user, role_ability::orbs_for_beast)) BtlActOrbAdd(game, 2, orbs::party, 0);
    if (const int percent = soubi_kouka_chk(game, a.user, worn::beast_waiting_revive))
        promise_revival(game, a.user, percent);
}

void pay_for_many_acts(AfterSkill& a)
{
    Rules& game = a.game;
    const int battler = game.atc_end_idx;
    // The negative index must be ruled out first, since the marks are read with it. The price is
    // due only when the counted actions have run down to 0.
    if (battler < 0 || !(game.btl_chr_flg2[battler] & mark2::actions_counted) || game.renzoku_koudou_cnt > 0) return;
    game.btl_chr_flg2[battler] &= ~(mark2::actions_counted | mark2::acts_again);
    game.action_two_flg[battler] = false;
    game.active_taiki[battler] = 2;
    BtlMessageReq2(game, u"リミッター解除の反動により動けなくなった", 90);
    // Only this hero also loses speed and defence, both by the full range, the second arrow 16
    // later.
    if (a.user != battler_of_hero(game, bongo)) return;
    a.change(agl_down, -most_raised);
    a.change(def_down, -most_raised, 16);
}

}

// Looks up both effects of the skill, each with its own row, and tests for death after each row,
// so that an effect still happens before the user dies of it. The result tells apply_end_of_action
// whether there is more to wait for.
bool BtlPhaActEndSkillKoukaChk(Rules& game)
{
    AfterSkill after{game};
    for (const skill_effect::Kind kind : {after.skill.effect, after.skill.effect2}) {
        if (const auto row = std::ranges::find(rows, kind, &Row::kind); row != std::end(rows)) row->run(after);
        die_of_it(after, kind);
    }
    thank_for_beast(after);
    pay_for_many_acts(after);
    return after.shown;
}
