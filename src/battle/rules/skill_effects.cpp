/*
 * Applies a skill to one target. BtlSkillKoukaSet builds a SkillRun, settles whether the skill
 * misses and passes the run to help or harm, which do the healing or the blow and then look up a
 * row for the first and the second effect through run_effect. The rows answer through
 * attack_hit_flg in the game, while the run carries the delays that keep signs from covering each
 * other. The functions after BtlSkillKoukaSet are shared pieces that other files can call too.
 */
#include "battle/rules/skill_effects.h"

#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/enemies.h"
#include "battle/rules/falling.h"
#include "battle/rules/minds.h"
#include "battle/rules/requests.h"
#include "battle/rules/rewards.h"
#include "battle/rules/skills.h"
#include "battle/rules/stealing.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "data/battle_motions.h"
#include "party/party.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int sign_time = 28; // steps
// How far the next sign lags behind a number: a critical blow starts this much later, and after
// healing or a sign of failure the run waits this long.
constexpr int after_number = 16;

// Multiplies before it divides, so only the final fraction is lost: 7 per cent of 150 is 10.
long share_of(long whole, long percent) { return whole * percent / 100; }

// -1: it heals nobody.
long healing(SkillRun& run)
{
    Rules& game = run.game;
    const Skill& skill = run.skill;
    const long most = game.btl_chr_hp_max[run.target];
    // The first effect that matches decides, so the order of these lines matters for a skill with
    // two of them. None matching leads to the formula on the healer's mind at the end.
    if (run.has(skill_effect::heal_points)) return skill.power;
    if (run.has(skill_effect::heal_share_of_target)) return share_of(most, skill.value3);
    // The share is of the user's own maximum and not of the target's, unlike the other shares
    // here.
    if (run.has(skill_effect::heal_share)) return share_of(game.btl_chr_hp_max[run.actor], skill.power);
    // Between 1 and value per cent: with 30, a roll of 29 becomes 30 per cent. The floor of 1
    // avoids a remainder by zero, so a value of 0 heals 1 per cent.
    if (run.has(skill_effect::heal_by_luck)) return share_of(most, srnd(game) % std::max<int>(skill.value, 1) + 1);
    if (run.has(skill_effect::heal_fully)) return most;
    if (run.has(skill_effect::cure_and_heal_fully)) {
        BtlStatusFlgOff(game, run.target, status::any_ailment);
        // With any power set, the skill cures the ailments and heals nothing.
        if (skill.power != 0) return -1;
        BtlBadStatusClear(game, run.target);
        return most;
    }
    if (run.has(skill_effect::heal_or_revive)) {
        // Someone fallen gets no healing number: a member is revived with the skill's power,
        // anyone else on the ground stays there.
        if (game.btl_chr_hp[run.target] < 1) {
            if (is_member(game, run.target)) BtlRevivalSet(game, run.target, skill.power);
            BtlMessageClear(game);
            return -1;
        }
        // Frostbite is left out of the flags taken off here, while helplessness is added to them.
        constexpr int all_but_frostbite = (status::any_ailment & ~status::frostbite) | status::helpless;
        BtlBadStatusClear(game, run.target);
        BtlStatusFlgOff(game, run.target, all_but_frostbite);
        return most;
    }
    return heal_hp_damage_get(game, game.btl_chr_mnd[run.actor] + game.btl_chr_mnd2[run.actor], run.number, run.actor);
}

void heal(SkillRun& run)
{
    Rules& game = run.game;
    const long amount = healing(run);
    // The bonus is a percentage on top: 200 with a bonus of 15 gives 230. An amount of 0 still
    // asks for a number; only -1 asks for none.
    if (amount >= 0)
        BtlDamageReqCtrl_O(game, run.target, amount + share_of(amount, BtlHealPowUpValue(game, run.actor, run.number)),
                           run.start, damage::by_amount, 0, -1);
    game.btl_damage_point = 0;
    run.takes();
    run.wait = after_number;
}

// Draining skill points comes first and has no critical form. A skill that spares its target keeps
// doing so when critical, through a kind of its own.
int kind_of_hit(const SkillRun& run, bool critical)
{
    constexpr int drains_sp = 1;
    if (run.has(skill_effect::drain) && run.skill.value == drains_sp) return damage::sp_only;
    if (run.has(skill_effect::spares)) return critical ? damage::leaves_one_critical : damage::leaves_one;
    return critical ? damage::critical_hit : damage::by_amount;
}

void strike(SkillRun& run)
{
    Rules& game = run.game;
    const bool may_be_critical = run.skill.effect != skill_effect::to_the_brink;
    // The roll leaves its result in atk_critical_flg. A skill that brings to the brink does not
    // roll, so below the flag must not be trusted for it: it may come from an earlier blow.
    if (may_be_critical) BtlSkillCriticalChk(game, run.actor, run.target, 1);
    const long amount = BtlSkillDamageGet(game, run.target);
    const bool critical = may_be_critical && game.atk_critical_flg;
    // Losses are negative and healing positive in these requests. What comes back is the loss that
    // counts for the combo and the drain; 0 adds no hit.
    const long lost = BtlDamageReqCtrl_O(game, run.target, -amount, run.start + (critical ? after_number : 0),
                                         kind_of_hit(run, critical), 0, -1);
    if (lost != 0) BtlComboNumAdd(game, run.actor);
    if (run.has(skill_effect::drain)) {
        game.btl_chr_drain_damage[run.target] = lost;
        // BtlSkillKoukaSet has already set the phase to waits_for_stage. It is put back so that
        // the drain action gets its turn with the loss stored for this target.
        game.btl_pha = btl::acts;
        game.btlAction = btl_action::drain;
    }
    game.btl_damage_point = 0;
}

void add_hits(SkillRun& run)
{
    Rules& game = run.game;
    // The effect is checked before the flag, so other skills do not use the flag up. It lets the
    // hits be added once for an action, not once for each target.
    if (!run.has(skill_effect::adds_hits) || std::exchange(game.oneChkKoukaFlg, true)) return;
    BtlComboNumForDrawCtrlAdd(game, run.skill.value, 1);
    const std::string number = std::to_string(run.skill.value);
    // to_string gives plain digits here, which can be widened character by character.
    run.say_below(std::u16string(number.begin(), number.end()) + u"回ヒット数が増加！！", 90);
    game.skl_combo_num_flg = true;
}

// Once an action its user may win the right to use the skill again.
void roll_for_repeat(SkillRun& run)
{
    // by_skill looks at the effect now being run, so this is asked for the first and the second
    // effect in turn. The passive alone is enough to go on.
    Rules& game = run.game;
    const int echo = PassiveParamGet(game, run.actor, passive::echoing_mind);
    const bool by_skill = run.kind == skill_effect::may_strike_twice;
    if (!by_skill && echo == 0) return;
    // For the skill's own second strike the dice fell in BtlSkillActionDataSet, so a win there
    // becomes 100 here. Otherwise the passive gives the chance.
    int chance = by_skill && game.isRandSkillAtari ? 100 : echo;
    // A user from the party must be able to use the skill once more, or the chance is nothing,
    // even after a win.
    if (!is_enemy(game, run.actor) && !IsSkillUseOK(game, run.actor, run.number, -1, 1)) chance = 0;
    // The flag is taken even when the chance is 0, so further targets bring no further rolls.
    // add_hits uses the same flag and runs earlier, so a skill that adds hits rolls for no repeat.
    if (std::exchange(game.oneChkKoukaFlg, true)) return;
    if (!run.rolls(chance) || BtlLivingCountGet(game, living::enemies) == 0) return;
    game.doubleMagicFlg = true;
    game.doubleMagicIdx = static_cast<short>(run.number);
}

void show_result(SkillRun& run)
{
    Rules& game = run.game;
    if (game.attack_hit_flg) {
        if (run.skill.type == skill_type::hindrance && run.kind != skill_effect::body_up_or_down && run.on_party())
            BtlPlyAnimationSet(game, run.target, hero_motion::damage, 0);
    } else if (run.tells_miss && run.kind != skill_effect::none && !run.has(skill_effect::steal)) {
        tell_nothing_happened(run);
    }
}

// Must leave for the party before the table is read, because its row is the target's number less
// btl_ply_max.
void pay_gold(SkillRun& run)
{
    if (run.kind != skill_effect::pays_gold || run.on_party()) return;
    Rules& game = run.game;
    const int percent = game.monster_dat_tbl[run.target - game.btl_ply_max][monster_column::gold];
    const int won = BtlEmyDataGet(percent, game.btl_chr_lv[run.target], enemy_stat::gold);
    // The rate is a bonus on top of the gold: 80 with a rate of 25 adds 100.
    game.btl_get_gold_bonus += won + static_cast<int>(share_of(won, BtlEmyExpRateGet(game, run.target)));
}

void hurry_neighbours(SkillRun& run)
{
    if (run.kind != skill_effect::hurry_neighbours) return;
    Rules& game = run.game;
    bool any = false;
    for (int ally = 0; ally < game.btl_ply_max; ++ally) {
        // The user itself is passed over. A smaller count brings a turn nearer, so a part of a
        // turn is taken off for each neighbour, and the words appear only if there was one.
        if (ally == run.actor || !beside(game, run.actor, ally)) continue;
        game.btl_act_que_time_cnt[ally] -= part_of_turn(game, run.skill.value);
        show_hurry(game, ally);
        any = true;
    }
    if (any) run.say(u"行動順番が早くなった！", 45);
}

template <class Find> bool run_effect(SkillRun& run, int which, Find find)
{
    run.effect = which;
    run.kind = which == 0 ? run.skill.effect : run.skill.effect2;
    // Cleared before the row runs, so afterwards the flag speaks of this effect alone. A kind
    // without a row leaves it false. The answer is false once a row has ended the run, as
    // knock_out does.
    run.game.attack_hit_flg = false;
    const EffectRow* const row = find(run.kind);
    if (row) row->run(run);
    return !run.over;
}

void help(SkillRun& run)
{
    Rules& game = run.game;
    if (!IsSupportTypeSkill(run.number)) return;
    // A defence of -1 marks a battler whom support does not reach; only the two calling effects
    // still work on it.
    if (game.btl_chr_def[run.target] == -1 && !run.has(skill_effect::call_once) && !run.has(skill_effect::call_ally)) {
        game.attack_hit_flg = false;
        return;
    }
    if (run.skill.type == skill_type::heal) heal(run);
    for (const int which : {0, 1}) {
        run_effect(run, which, support_effect);
        if (run.tells_miss && !game.attack_hit_flg && run.kind != skill_effect::none) tell_nothing_happened(run);
    }
}

void harm(SkillRun& run)
{
    Rules& game = run.game;
    if (IsDamageTypeSkill(run.number)) {
        game.attack_hit_flg = true;
        // A skill of several hits does not strike here, though its other effects go on below.
        if (!IsBtlSkillMultiAttackType(run.number)) strike(run);
    }
    add_hits(run);
    if (run.has(skill_effect::steal)) BtlSkillStealSet(game, run.target, 0);
    // Comes after the blow, the added hits and the theft, so those still reach such a target; only
    // the two effects below are withheld.
    if (game.btl_chr_def[run.target] == -1 || game.btl_chr_flg[run.target] & mark::out_of_reach) {
        if (run.skill.type == skill_type::hindrance && !run.has(skill_effect::steal) &&
            !run.has(skill_effect::hurts_the_hard))
            tell_nothing_happened(run);
        return;
    }
    for (const int which : {0, 1}) {
        // Reset for each effect, so that the first one's wish to report a failure does not pass to
        // the second.
        run.tells_miss = false;
        // A target knocked out by the first effect is spared the second, and the rolls and rewards
        // that follow are left out too.
        if (!run_effect(run, which, offence_effect)) return;
        roll_for_repeat(run);
        show_result(run);
        pay_gold(run);
        hurry_neighbours(run);
    }
}

// value2 is the chance to succeed, not to fail. Stripping improvements ignores the target's
// immunity but can still fail by that roll.
bool misses(const SkillRun& run)
{
    if (run.has(skill_effect::may_fail) && !run.rolls(run.skill.value2)) return true;
    return !run.has(skill_effect::strip_ups) && IsBtlKoukaMukou(run.game, run.target);
}

// What comes back to its user shows ten steps apart.
int own_turn_among_reflections(Rules& game, int actor, int target)
{
    // The kept count goes up with each reflection shown: from 1, with three reflected, the starts
    // are 10, 20 and 30, and then 0 once the count has passed three.
    if (target != actor || game.reflect_cnt == 0 || game.reflect_cnt < game.reflect_cnt_keep) return 0;
    return game.reflect_cnt_keep++ * 10;
}

}

void BtlSkillKoukaSet(Rules& game, int battler)
{
    SkillRun run{.game = game, .actor = actor_of(game), .target = battler};
    // Someone fallen is left alone before anything changes, the phase included, unless the skill
    // can revive.
    if (game.btl_chr_hp[battler] < 1 && !run.has(skill_effect::revive) && !run.has(skill_effect::heal_or_revive))
        return;
    game.Attack_Target = static_cast<short>(battler);
    game.btl_chr_flg[run.actor] &= ~mark::has_command;
    // Set before the effect runs, because a drain in strike changes the phase back.
    game.btl_pha = btl::waits_for_stage;
    run.start = own_turn_among_reflections(game, run.actor, battler);
    if (misses(run)) {
        game.attack_hit_flg = false;
        if (!IsBtlSkillMultiAttackType(run.number)) tell_nothing_happened(run);
    } else if (run.skill.type > skill_type::hindrance) {
        help(run);
    } else {
        harm(run);
    }
}

int SkillRun::worn(worn::Effect what) const { return soubi_kouka_chk(game, actor, what); }
bool SkillRun::rolls(int percent) const { return by_chance(game, percent); }
void SkillRun::say(std::u16string_view text, int steps) const { BtlMessageReq(game, text, u"", steps); }
void SkillRun::say_below(std::u16string_view text, int steps) const { BtlMessageReq2(game, text, steps); }

// Both counters go together, so the copy has as long to run as the one it was taken from.
void copy_turns(Rules& game, int from, int to, int slot)
{
    game.btl_stat_chk_start_cnt[to][slot] = game.btl_stat_chk_start_cnt[from][slot];
    game.btl_stat_chk_max_cnt[to][slot] = game.btl_stat_chk_max_cnt[from][slot];
}

bool takes_no_change(const Rules& game, int battler) { return game.btl_chr_flg2[battler] & mark2::stand_in; }

// Shown as a damage of 0. The present delay is read before the new one is set, so this sign is not
// itself put off by it.
void tell_nothing_happened(SkillRun& run)
{
    BtlDamageReqCtrl(run.game, run.target, 0, damage::by_amount, sign_time, run.now(), 0, -1);
    run.wait = after_number;
}

void shows_stat_change(const SkillRun& run, int mode, int wait)
{
    // The mode is added to the first kind of change, so the kinds must stay in a row in the order
    // of the modes.
    BtlDamageReqCtrl(run.game, run.target, 0, damage::stat_change + mode, sign_time, wait, 0, -1);
}

void show_hurry(Rules& game, int battler)
{
    efe_pos_set(game, battler, 0);
    const auto [x, y, z] = game.efe_pos;
    // True only for the first request since the flag was cleared, however many battlers are
    // hurried.
    const bool first = !std::exchange(game.kasokuEfeReqFlg, true);
    effect_request_sub(game, sparks::hurry, x, y, z, battler + 1, 0, 0, 1, battler, battler, 0, first);
}

void gain_sp(SkillRun& run)
{
    const long most = run.game.btl_chr_sp_max[run.target];
    BtlDamageReqCtrl(run.game, run.target, share_of(most, run.skill.value), damage::sp, sign_time, run.now(), 0, -1);
    // Added to the wait and not put in its place, so several signs in one run follow each other.
    // With a maximum of 90 and a value of 20 the gain is 18.
    run.wait += 20;
}

void knock_out(SkillRun& run)
{
    Rules& game = run.game;
    run.takes();
    run.over = true;
    // Once the action is over the fall is only marked for later; otherwise it happens at once.
    if (game.isActOver)
        game.btl_chr_flg2[run.target] |= mark2::falls_later;
    else
        BtlDeathSet(game, run.target);
    // Old messages are cleared before the new one is asked for; the other way round it would be
    // lost.
    BtlMessageClear(game);
    run.say(u"気絶効果が発動した", 90);
}

void tell_summoning(SkillRun& run)
{
    // The summoning itself was done before the targets were sought; here its flag only chooses the
    // words, and the run counts as taken in both cases.
    run.say(run.game.hitogataShoukanMissFlg ? u"配置できるエリアが無かった" : u"召喚に成功した！");
    run.takes();
}

void put_mark(SkillRun& run, int battler, SetMarks set, int marks, int slot, int turns)
{
    set(run.game, battler, marks);
    // Slot 0 means a mark without a counter of turns. Otherwise the count and its maximum both
    // start at the same number.
    if (slot != 0) BtlStatusCounterSet(run.game, battler, slot, turns, turns);
    run.takes();
}
