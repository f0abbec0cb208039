// What the effects of hostile skills do beside their damage. `wait` moves on with every sign that shows.
#include "battle/rules/skill_effects.h"

#include "battle/rules/damage.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/who.h"
#include "data/battle_motions.h"
#include "data/enemies.h"
#include "data/equipment.h"
#include "party/party.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

using namespace stat_mode;

// Each handler here takes one `SkillRun`, changes the battle state of its target or its user in
// `Rules`, and asks for the messages and signs that go with it. The table `rows` joins an effect
// kind to its handler, and `offence_effect` at the end finds the row for a kind. Signs are timed
// by `run.wait`, which some handlers move on and others only read, so effects that follow each
// other on one run depend on what the earlier ones did to it. The flag `oneChkKoukaFlg` is shared
// by two handlers that must act on the user only once.
constexpr int certain = 100;
// Two bits together: a test with `&` is true when either is set. Such targets are harder to delay
// and to fell.
constexpr int rare_variant = mark2::fast | mark2::big;

// False for the party in any battle, so handlers that stop here still work on heroes in a battle
// outside the normal mode.
bool is_enemy_of_event(const SkillRun& run) { return !run.on_party() && !run.game.normalBtlMode; }
bool is_first_turn(const SkillRun& run) { return run.game.btl_chr_turn[run.actor] == 1; }

// ---- ailments

void afflict(SkillRun& run, std::initializer_list<int> ailments, int chance)
{
    // A local copy, so the signs of several ailments follow 8 apart while `run.wait` stays where
    // it was for the next effect.
    int wait = run.wait;
    bool any = false;
    for (const int what : ailments) {
        // Every ailment makes its own attempt with the same chance, and the result is read from
        // `attack_hit_flg` after each call.
        BtlBadStatusSet(run.game, run.target, what, 0, chance, wait, 0);
        any |= run.game.attack_hit_flg;
        wait += 8;
    }
    // One ailment that took is enough. Without this line the flag would tell only of the last one
    // tried.
    run.game.attack_hit_flg = any;
}

// ---- stats

int boosted(const SkillRun& run, int amount)
{
    // Only an amount of exactly one rank is doubled, whatever its sign; the worn effect leaves
    // bigger and smaller amounts as they are.
    return std::abs(amount) == a_rank && run.worn(worn::lowers_more) ? 2 * amount : amount;
}

// The amount comes in above 0 and is turned negative here. This form leaves `run.wait` alone and
// doesn't call `takes`, so the caller does both where needed.
void lower(SkillRun& run, int down, int amount, int wait)
{
    BtlBadStatusSet(run.game, run.target, down, -amount, 0, wait, 0);
}
void lower(SkillRun& run, int down, int amount)
{
    lower(run, down, amount, run.wait);
    run.wait += 16;
    run.takes();
}

// With `one_way` in `value3` an even chance doubles the amount; otherwise the worn effect may. The
// two never multiply: one rank becomes two ranks at most, not four.
void lower_by_luck(SkillRun& run, int down, int amount)
{
    const bool twice = run.skill.value3 == one_way && run.rolls(50);
    lower(run, down, twice ? 2 * amount : boosted(run, amount));
}

// Unlike `lower`, this takes the amount with its sign, and its signs count from `run.start`
// instead of `run.wait`.
void lower_all(SkillRun& run, int amount) // below 0
{
    BtlAllParameterDownSet(run.game, run.target, amount, certain, run.start, 0, 0);
    run.takes();
}

void lower_or_raise_all(SkillRun& run)
{
    // The sign in the data is dropped, since the side of the target decides the direction: a power
    // of 2 or of -2 lowers an opponent by 2 and raises one's own side by 2.
    const int amount = std::abs(run.skill.power);
    if (run.on_other_side())
        lower_all(run, -amount);
    else
        BtlAllParameterUpSet(run.game, run.target, amount, run.start);
    run.takes();
}

void lower_or_raise_body(SkillRun& run)
{
    const int amount = run.skill.value;
    // STR shows at once and DEF 12 later. The fall of a stat lies four modes after its raise,
    // hence `mode + 4`.
    for (const auto& [mode, wait] : {std::pair(str_up, run.wait), std::pair(def_up, run.wait + 12)})
        if (run.on_other_side())
            lower(run, mode + 4, amount, wait);
        else
            change_stat(run.game, run.target, mode, amount, wait);
    run.takes();
}

void trade_mind(SkillRun& run)
{
    lower(run, mnd_down, run.skill.value, run.wait);
    // The target's fall comes with every call, but the user's raise only while the flag is unset.
    // With several targets the user would otherwise gain once for each.
    if (std::exchange(run.game.oneChkKoukaFlg, true)) return;
    change_stat(run.game, run.actor, mnd_up, run.skill.value, run.wait);
    run.wait += 16;
}

int falls_next(SkillRun& run) // a stat that can still fall, -1 none
{
    // The draw answers a place among the stats, counted from 0, or a negative number. Adding
    // `agl_down` makes it a mode that `lower` accepts.
    const int drawn = BtlRandomChgStatsGet(run.game, run.target, 1);
    return drawn < 0 ? -1 : drawn + agl_down;
}

void lower_one_to_four(SkillRun& run)
{
    const int amount = boosted(run, run.skill.value);
    const bool just_one = run.skill.power == 1 || run.skill.value3 == one_way;
    // A drawn 0 leads to a single fall, so skills for just one stat go through the same loop
    // without using up a random number.
    const int drawn = just_one ? 0 : srnd(run.game) % 100;
    // The chances are 35, 30, 25 and 10 per cent for one to four falls. A drawn 70, for example,
    // is past 65 but below 90 and gives three.
    for (int count = drawn < 35 ? 1 : drawn < 65 ? 2 : drawn < 90 ? 3 : 4; count > 0; --count) {
        // The draw is repeated after each fall because that fall may have taken a stat to its
        // limit. When none is left the remaining count is dropped.
        const int stat = falls_next(run);
        if (stat < 0) break;
        lower(run, stat, amount, run.wait);
        run.wait += 8;
    }
    run.takes();
}

void random_ailments(SkillRun& run)
{
    constexpr int there_are = 5;
    // `value2` is how many are asked for, cut to the five there are: 8 asks for 5.
    BtlRandomStatusIjyouSet(run.game, run.target, std::min<int>(run.skill.value2, there_are), run.now());
}

void ailments_or_falls(SkillRun& run)
{
    const int amount = boosted(run, run.skill.value);
    // Half the time ailments come, otherwise falls. `value2` is the count for both.
    if (!run.rolls(50)) {
        random_ailments(run);
        return run.takes();
    }
    for (int count = run.skill.value2; count > 0; --count) {
        const int stat = falls_next(run);
        // With no stat left to lower, ailments take the place of the remaining falls, and with the
        // full `value2`: of three, one may fall and up to three ailments still be asked for.
        if (stat < 0) {
            random_ailments(run);
            break;
        }
        BtlStatusChangeCtrl(run.game, run.target, -amount, run.wait, stat, 5, 8, damage::stat_change + stat,
                            -most_raised, 0);
        run.wait += 8;
    }
    run.takes();
}

void turn_raises_around(SkillRun& run)
{
    Rules& game = run.game;
    constexpr std::array order{0, 2, 1, 3}; // of moving_stats: STR, AGL, DEF, MND
    for (const int i : order) {
        const MovingStat& stat = moving_stats[i];
        // Worn protection keeps only the STR raise; the others are still turned.
        const bool firm = stat.slot == slot::str && soubi_kouka_chk(game, run.target, worn::firm_attack);
        if (firm || !(game.btl_chr_stat[run.target] & stat.up)) continue;
        // The level keeps its size and changes its sign, so a raise of 2 becomes a fall of 2.
        // Stats without the raised mark are skipped, or a fall would turn into a raise.
        set_level(game, run.target, stat, -(game.*stat.level)[run.target]);
        shows_stat_change(run, stat.mode + 4, run.wait);
        run.wait += 12;
        run.takes();
    }
}

void deepen_falls(SkillRun& run)
{
    // Only stats that are already down go to the lowest level; this never starts a new fall.
    for (const MovingStat& stat : moving_stats)
        if (run.game.btl_chr_stat[run.target] & stat.down) set_level(run.game, run.target, stat, -most_raised);
    run.takes();
}

void remove_raise(SkillRun& run, const MovingStat& stat)
{
    // Level and turn counter are cleared together, so that no turns go on running for a raise that
    // is gone.
    set_level(run.game, run.target, stat, 0);
    BtlStatusCounterSet(run.game, run.target, stat.slot, 0, 0);
}

void strip_raises(SkillRun& run)
{
    Rules& game = run.game;
    for (const MovingStat& stat : moving_stats)
        if (game.btl_chr_stat[run.target] & stat.up) remove_raise(run, stat);
    short& magic_defence = game.btl_chr_add_mdef[run.target];
    // Only a bonus is taken away: 30 becomes 0, while -20 stays -20.
    magic_defence = std::min(magic_defence, short{0});
    run.say(u"ステータスアップ効果解除！", 90);
    run.takes();
}

void strip_one_raise(SkillRun& run)
{
    // Pointers to the raised stats are packed at the front, so the draw below has even chances
    // among them alone.
    std::array<const MovingStat*, moving_stats.size()> raised{};
    int count = 0;
    for (const MovingStat& stat : moving_stats)
        if (run.game.btl_chr_stat[run.target] & stat.up) raised[count++] = &stat;
    run.takes();
    // This must stand before the draw, which would otherwise divide by 0. `takes` has been called
    // by then, so a target without raises still counts as affected.
    if (count == 0) return;
    remove_raise(run, *raised[srnd(run.game) % count]);
    run.say(u"ステータスアップ効果を１つ解除した");
}

void turn_defence_to_attack(SkillRun& run)
{
    Rules& game = run.game;
    const bool prepared = game.btl_chr_flg3[run.actor] & mark3::def_to_atk_prepared;
    // A DEF of 200 with a value of 30 moves 60, or 120 if the user has prepared. The division
    // comes before the doubling, so fractions are lost first: 55 at 30 gives 16 and then 32. The
    // cap keeps the result within a `short`.
    const int moved = std::min(game.btl_chr_def[run.target] * run.skill.value / 100 * (prepared ? 2 : 1), 32'767);
    // Both fields are overwritten, not added to: a second use replaces the first, and whatever
    // else stood in them is lost.
    game.btl_chr_atk2[run.target] = static_cast<short>(moved);
    game.btl_chr_def2[run.target] = static_cast<short>(-moved);
    run.say(u"対象のＤＥＦの一部を削りをＡＴＫに変換した", 90);
    run.takes();
}

// ---- what one has goes to another

// The user's raises become falls of the target.
void pass_on_raises_as_falls(SkillRun& run)
{
    Rules& game = run.game;
    for (const MovingStat& stat : moving_stats) {
        // The target's refusal is asked anew for each stat. The user's own raises are only read
        // and stay in place.
        if (!(game.btl_chr_stat[run.actor] & stat.up) || takes_no_change(game, run.target)) continue;
        copy_turns(game, run.actor, run.target, stat.slot);
        // The user's raise of 2 becomes -2 on the target, replacing the level the target had, with
        // the turns copied just before.
        set_level(game, run.target, stat, -(game.*stat.level)[run.actor]);
        run.say(u"ステータスダウンを付与した");
    }
    run.takes();
}

void spread_falls(SkillRun& run)
{
    Rules& game = run.game;
    for (int enemy = game.btl_ply_max; enemy < game.btl_chr_max; ++enemy) {
        // The target is the source and must not copy onto itself; the fallen are left out.
        if (enemy == run.target || game.btl_chr_hp_write[enemy] < 1) continue;
        for (const MovingStat& stat : moving_stats) {
            if (!(game.btl_chr_stat[run.target] & stat.down)) continue;
            copy_turns(game, run.target, enemy, stat.slot);
            // The level is set and not added, so an enemy that had fallen deeper, or was raised,
            // ends at the target's level.
            set_level(game, enemy, stat, (game.*stat.level)[run.target]);
        }
    }
    run.takes();
}

// Only the marks move; levels stay with the user.
void hand_over_bad_states(SkillRun& run)
{
    // A mark is a bit in `btl_chr_stat` and a slot a place in the turn counters, so each state
    // needs both.
    struct State {
        int mark, slot;
    };
    constexpr std::array<State, 6> states{{{status::poison, slot::poison},
                                           {status::curse, slot::curse},
                                           {status::agl_down, slot::agl},
                                           {status::str_down, slot::str},
                                           {status::def_down, slot::def},
                                           {status::mnd_down, slot::mnd}}};
    Rules& game = run.game;
    // The count lives in the game state and keeps its value between uses. Unless it is reset, an
    // old number would pass the check for 0 below.
    game.pasteCount = 0;
    for (const auto& [mark, slot] : states) {
        if (!(game.btl_chr_stat[run.actor] & mark)) continue;
        ++game.pasteCount;
        game.btl_chr_stat[run.actor] &= ~mark;
        game.btl_chr_stat[run.target] |= mark;
        // The counter and the turn limits move along with the mark, so the state lasts on the
        // target as long as it would have on the user.
        game.btl_chr_stat_counter[run.target][slot] = game.btl_chr_stat_counter[run.actor][slot];
        copy_turns(game, run.actor, run.target, slot);
    }
    // With nothing to hand over there is neither a message nor a call of `takes`.
    if (game.pasteCount == 0) return;
    run.say(u"バッドステータスを擦り付けた");
    run.takes();
}

void prolong_falls(SkillRun& run)
{
    Rules& game = run.game;
    for (const MovingStat& stat : moving_stats) {
        if (!(game.btl_chr_stat[run.target] & stat.down)) continue;
        // The start and the maximum of the turns are both extended, to keep them in step.
        for (auto* const turns : {&game.btl_stat_chk_start_cnt, &game.btl_stat_chk_max_cnt}) {
            sbyte& left = (*turns)[run.target][stat.slot];
            // The sum is made as an `int` and cut to 127, the most an `sbyte` holds: 120 and 10
            // give 127 instead of wrapping below 0.
            left = static_cast<sbyte>(std::min(left + static_cast<sbyte>(run.skill.value), 127));
        }
        run.say(u"効果時間を延長した");
        run.takes();
    }
}

void break_resistance(SkillRun& run)
{
    struct Resistance {
        int mark;
        std::u16string_view against;
    };
    constexpr std::array<Resistance, 5> all{{{mark3::never_poisoned, u"猛毒"},
                                             {mark3::never_paralysed, u"麻痺"},
                                             {mark3::never_sealed, u"封印"},
                                             {mark3::never_cursed, u"呪い"},
                                             {mark3::never_frostbitten, u"凍傷"}}};
    Rules& game = run.game;
    std::array<const Resistance*, all.size()> present{};
    int count = 0;
    for (const Resistance& one : all)
        if (game.btl_chr_flg3[run.target] & one.mark) present[count++] = &one;
    // Leaves before `takes` when there is nothing to break, and keeps the draw below from dividing
    // by 0.
    if (count == 0) return;
    run.takes();
    // One in ten uses breaks a resistance, and then a single one, drawn evenly from those present.
    // A failed roll still counts as taken.
    if (!run.rolls(10)) return;
    const Resistance& broken = *present[srnd(game) % count];
    game.btl_chr_flg3[run.target] &= ~broken.mark;
    run.say(std::u16string(broken.against) + u"耐性を解除した");
}

void strip_barriers(SkillRun& run)
{
    Rules& game = run.game;
    BtlReflectAndMukouFlgReset(game, run.target);
    game.btl_chr_flg2[run.target] &= ~(mark2::softens_blows | mark2::softens_magic);
    // The enemy tables have no places for heroes: for one of them the index would be below 0.
    if (!run.on_party())
        game.monster_dat_tbl[run.target - game.btl_ply_max][monster_column::traits] &= ~monster_trait::immune_to_blows;
    run.say(u"ダメージ反射と無効化効果を解除した！", 90);
    run.takes();
}

void set_element(SkillRun& run, int element, std::u16string_view text, int steps = 60)
{
    // Elements are kept for enemies only, and a hero's index would be below 0.
    if (run.on_party()) return;
    run.game.btl_emy_zoku[run.target - run.game.btl_ply_max] = static_cast<sbyte>(element);
    run.say(text, steps);
    run.takes();
}

void share_element(SkillRun& run)
{
    if (run.on_party()) return;
    Rules& game = run.game;
    const sbyte element = game.btl_emy_zoku[run.target - game.btl_ply_max];
    // Goes over every enemy place without looking at HP, so the fallen are changed too. Dolls keep
    // their own element.
    for (int enemy = game.btl_ply_max; enemy < game.btl_chr_max; ++enemy)
        if (!is_doll(game, enemy)) game.btl_emy_zoku[enemy - game.btl_ply_max] = element;
    run.say(u"敵の弱点属性を同じにした");
    run.takes();
}

// ---- turns

void delay(SkillRun& run)
{
    Rules& game = run.game;
    const Skill& skill = run.skill;
    run.tells_miss = true;
    run.takes();
    // A steadfast hero keeps the place in the queue, but `takes` has already been called.
    if (run.on_party() && PassiveParamGet(game, run.target, passive::steadfast)) return;
    const bool far = skill.value3 == other_way || skill.value3 == 2050;
    const bool short_step = skill.value3 == one_way || skill.value2 == one_way || skill.effect == skill_effect::push;
    // The time a target can be pushed back to: one turn at average speed, or two for the far kind.
    const int latest = game.btlChrAverageSpd * (far ? 2 * a_turn : a_turn);
    // The step is a whole turn for the far kind, a quarter for the short one and half a turn
    // otherwise.
    int step = game.btlChrAverageSpd * (far ? a_turn : short_step ? a_turn / 4 : a_turn / 2);
    // The two reductions exclude each other: outside normal battles the step is quartered, even
    // for a rare variant.
    if (is_enemy_of_event(run))
        step /= 4;
    else if (game.btl_chr_flg2[run.target] & rare_variant)
        step /= 2;
    int& time = game.btl_act_que_time_cnt[run.target];
    // Someone already at or past the limit is left alone, because `std::min` would bring the turn
    // forward. With a limit of 400 and a step of 200, a time of 300 becomes 400 and a time of 450
    // stays.
    if (time < latest) time = std::min(time + step, latest);
    run.say(run.on_party() ? u"行動順番が遅れてしまった・・・" : u"行動順番を遅らせた", 45);
}

void make_flinch(SkillRun& run, int chance, bool recoils)
{
    Rules& game = run.game;
    if (!run.rolls(chance)) return;
    frighten(game, run.target);
    run.say_below(u"衝撃でひるんだ！");
    // Fills `efe_pos`, which the next line reads, so the order of the two matters.
    efe_pos_set(game, run.target, 0);
    const auto [x, y, z] = game.efe_pos;
    // True only for the first request since the flag was last cleared; it is handed on with the
    // request.
    const bool first = !std::exchange(game.hirumiEfeReqFlg, true);
    effect_request_sub(game, sparks::flinch, x, y, z, run.target + 1, run.wait, 0, 1, run.actor, run.target, 0, first);
    // Heroes and enemies have separate animation calls and numbering. Effects that pass `recoils`
    // as false still frighten the target but don't play the motion.
    if (recoils && run.on_party()) BtlPlyAnimationSet(game, run.target, hero_motion::damage, 0);
    if (recoils && !run.on_party()) BtlEmyAnimationSet(game, run.target - game.btl_ply_max, enemy_motion::damage, 0, 0);
    run.takes();
}

void flinch(SkillRun& run)
{
    // The chances add up: 20 of the skill, 10 worn and 30 for the prepared third step make 60 per
    // cent.
    int chance = run.own_value() + run.worn(worn::flinches);
    const bool prepared = run.game.btl_chr_flg2[run.actor] & mark2::after_third_step;
    if (run.skill.effect2 == skill_effect::surer_after_steps && prepared) chance += run.skill.value2;
    make_flinch(run, chance, true);
}

void turn_away(SkillRun& run)
{
    Rules& game = run.game;
    if (is_enemy_of_event(run) || !run.rolls(run.skill.value2)) return;
    // `act_again_on_turned` reads this same field to decide whether the user has earned another
    // act.
    game.btl_chr_vector[run.target] = 1;
    BtlChrFlgSet(game, run.target, mark::stays_turned);
    run.takes();
}

// ---- HP and falls

void lose_down_to(SkillRun& run, bool sp_too, bool half)
{
    Rules& game = run.game;
    // Halving rounds the loss down, so 7 loses 3 and keeps 4. The other way always leaves 1.
    const auto lost = [&](int has) { return half ? has / 2 : has - 1; };
    if (const int hp = game.btl_chr_hp_write[run.target]; hp > 1)
        BtlDamageReqCtrl_O(game, run.target, -lost(hp), run.start, damage::plain, 0, -1);
    const int sp = game.btl_chr_sp_write[run.target];
    // SP of 0 is a case of its own when setting to 1: the loss comes out as -1, so the request
    // adds 1. Halving 0 asks for nothing.
    if (sp_too && (sp > 1 || (sp == 0 && !half)))
        BtlDamageReqCtrl_O(game, run.target, -lost(sp), run.start, damage::sp_unresolved, 0, -1);
}

void weaken_body(SkillRun& run)
{
    run.tells_miss = true;
    if (is_enemy_of_event(run)) return;
    // A power of 0 halves HP and SP, 1 brings both down to 1, and any other power changes neither.
    if (run.skill.power == 0) {
        lose_down_to(run, true, true);
        run.say(u"ＨＰが半減した・・・");
    } else if (run.skill.power == 1) {
        lose_down_to(run, true, false);
        run.say_below(u"ＨＰが１になった・・・");
    }
    run.takes();
}

void leave_one_hp(SkillRun& run)
{
    run.tells_miss = true;
    if (is_enemy_of_event(run)) return;
    lose_down_to(run, false, false);
    run.say(u"ＨＰが１になった・・・");
    run.takes();
}

void call_meteor(SkillRun& run)
{
    Rules& game = run.game;
    run.takes();
    // Any running countdown blocks this one, so a second use can't restart it or replace its
    // owner.
    if (game.btl_chr_flg[run.target] & mark::countdown) return;
    game.btl_chr_flg[run.target] |= mark::countdown;
    game.btl_chr_flg2[run.target] |= mark2::meteor_falls;
    BtlStatusCounterSet(game, run.target, slot::countdown, run.skill.value, run.skill.value);
    // User and skill are stored under the target, since the countdown outlasts this run.
    game.count_atk_chr[run.target] = static_cast<short>(run.actor);
    game.count_atk_skl[run.target] = static_cast<short>(run.number);
    run.say(u"隕石攻撃のカウントダウンが開始された。");
}

int knock_out_chance(const SkillRun& run)
{
    const Rules& game = run.game;
    // The maximum is kept at 1 or more because it divides below.
    const int most = std::max(game.btl_chr_hp_max[run.target], 1), hp = game.btl_chr_hp_write[run.target];
    int chance = run.skill.value;
    if (run.skill.effect2 == skill_effect::surer_when_hurt)
        chance = static_cast<int>(static_cast<long>(chance) * (most - hp) / most);
    if (run.skill.effect == skill_effect::fell_half_dead && hp <= most / 2) chance = certain;
    // Rare variants halve the chance, 45 becoming 22, but a chance of 100 is left whole. This
    // comes last so that the rule for the half dead can't be weakened.
    return chance != certain && game.btl_chr_flg2[run.target] & rare_variant ? chance / 2 : chance;
}

void fell(SkillRun& run)
{
    run.tells_miss = true;
    if (!is_enemy_of_event(run) && run.rolls(knock_out_chance(run))) knock_out(run);
}

void fell_by_element(SkillRun& run)
{
    run.tells_miss = true;
    // The element is only a condition; the chance and the exception for event battles still come
    // from `fell`.
    if (run.skill.value3 == BtlChrZokuGet(run.game, run.target)) fell(run);
}

void erase_doll(SkillRun& run)
{
    Rules& game = run.game;
    const int doll = run.target;
    if (!is_doll(game, doll)) return;
    run.takes();
    if (!run.rolls(run.skill.value)) return;
    // During `isActOverPlay` the fall is put off instead of carried out at once.
    game.isActOverPlay ? fall_later(game, doll) : BtlDeathSet(game, doll);
    // Clearing must come before the new message, or it would be cleared as well.
    BtlMessageClear(game);
    run.say(u"ゴーレム消去効果が発動した");
    run.over = true;
}

// ---- marks for later

void prepare(SkillRun& run, int marks, int slot) { put_mark(run, run.actor, BtlChrFlgSet2, marks, slot, 2); }

void act_again_if(SkillRun& run, bool earned)
{
    // The flag is only ever set here, so an act earned on one target isn't lost on the next.
    if (earned) run.game.two_active_flg = true;
    run.takes();
}

void return_to_size(SkillRun& run)
{
    Rules& game = run.game;
    run.takes();
    // A hero as user leaves before the flag is touched; an enemy sets it, so the size is asked for
    // only once.
    if (!is_enemy(game, run.actor) || std::exchange(game.oneChkKoukaFlg, true)) return;
    // Cuts to two decimals without rounding up: 1.239 becomes 1.23.
    const auto cut = [](float size) { return std::floor(size * 100) / 100; };
    const auto& size = game.btl_chr_scale_kp[run.actor];
    BtlObjScaleChgReq(game, run.actor, cut(size[0]), cut(size[1]), cut(size[2]), 60, 20);
}

// The order of rows has no effect as long as each kind stands once, since the search stops at the
// first match. Kinds may share a handler: `fell` serves two, and `knock_out_chance` tells them
// apart by the skill's effect.
constexpr EffectRow rows[] = {
    // ailments
    {skill_effect::poison, [](SkillRun& r) { afflict(r, {ailment::poison}, r.own_value()); }},
    {skill_effect::paralysis, [](SkillRun& r) { afflict(r, {ailment::paralysis}, r.skill.value); }},
    {skill_effect::seal, [](SkillRun& r) { afflict(r, {ailment::seal}, r.skill.value); }},
    {skill_effect::frozen, [](SkillRun& r) { afflict(r, {ailment::frozen}, r.own_value()); }},
    {skill_effect::frostbite,
     [](SkillRun& r) {
         // `one_way` moves the chance to `value2`. `takes` is called even if the ailment fails.
         afflict(r, {ailment::frostbite}, r.skill.value3 == one_way ? r.skill.value2 : r.skill.value);
         r.takes();
     }},
    {skill_effect::curse, [](SkillRun& r) { afflict(r, {ailment::curse}, r.skill.value); }},
    {skill_effect::random_ailments,
     [](SkillRun& r) {
         // `value` is the chance that anything happens, `value2` the number of ailments.
         if (r.rolls(r.skill.value)) random_ailments(r);
     }},
    {skill_effect::three_ailments,
     [](SkillRun& r) { BtlAllStatusIjyouSet(r.game, r.target, 0, r.skill.value2, r.now()); }},
    {skill_effect::poison_and_paralysis,
     [](SkillRun& r) {
         afflict(r, {ailment::poison, ailment::paralysis}, r.skill.value);
     }},
    {skill_effect::four_ailments,
     [](SkillRun& r) {
         afflict(r, {ailment::poison, ailment::paralysis, ailment::curse, ailment::seal}, r.skill.value);
     }},
    {skill_effect::ordinary_frostbite,
     [](SkillRun& r) {
         if (!r.game.normalBtlMode) return;
         afflict(r, {ailment::frostbite}, r.skill.value2);
         r.takes();
     }},
    {skill_effect::sure_ailments,
     [](SkillRun& r) {
         afflict(r, {ailment::poison, ailment::paralysis, ailment::frostbite}, r.skill.value2);
     }},

    // stats
    {skill_effect::spd_down,
     [](SkillRun& r) { lower(r, agl_down, boosted(r, r.skill.value3 == one_way ? r.skill.value2 : r.skill.value)); }},
    {skill_effect::str_down, [](SkillRun& r) { lower_by_luck(r, str_down, r.skill.value); }},
    {skill_effect::def_down, [](SkillRun& r) { lower_by_luck(r, def_down, r.own_value()); }},
    {skill_effect::mnd_down, [](SkillRun& r) { lower_by_luck(r, mnd_down, r.own_value()); }},
    {skill_effect::strip_ups, strip_raises},
    {skill_effect::def_to_atk, turn_defence_to_attack},
    {skill_effect::all_down, [](SkillRun& r) { lower_all(r, boosted(r, r.skill.value)); }},
    {skill_effect::some_down, lower_one_to_four},
    {skill_effect::strip_ups_quietly,
     [](SkillRun& r) {
         BtlStatUpDelete(r.game, r.target);
         r.say(u"ステータスアップ効果を解除した");
         r.takes();
     }},
    {skill_effect::all_up_or_down, lower_or_raise_all},
    {skill_effect::trade_mind, trade_mind},
    {skill_effect::turn_ups_around, turn_raises_around},
    {skill_effect::def_down_or_str_up,
     [](SkillRun& r) {
         // The side decides: an enemy loses DEF, a hero gains STR by the same value.
         if (!r.on_party()) return lower(r, def_down, r.skill.value);
         change_stat(r.game, r.target, str_up, r.skill.value, r.wait);
         r.wait += 16;
         r.takes();
     }},
    {skill_effect::deepen_downs, deepen_falls},
    {skill_effect::body_up_or_down, lower_or_raise_body},
    {skill_effect::strip_one_up, strip_one_raise},
    {skill_effect::ailments_or_downs, ailments_or_falls},

    // what one has goes to another, or away
    {skill_effect::set_element, [](SkillRun& r) { set_element(r, r.skill.value3, u"対象の属性が変化した", 90); }},
    {skill_effect::break_resistance, break_resistance},
    {skill_effect::prolong_downs, prolong_falls},
    {skill_effect::spread_downs, spread_falls},
    {skill_effect::hand_over_downs, hand_over_bad_states},
    {skill_effect::strip_barriers, strip_barriers},
    {skill_effect::pass_on_ups_as_downs, pass_on_raises_as_falls},
    {skill_effect::share_element, share_element},
    {skill_effect::make_weak_to_shoot,
     [](SkillRun& r) {
         constexpr int shoot = 7;
         // An enemy that already has the element gets no message, though `takes` is called all the
         // same.
         if (!r.on_party() && r.game.btl_emy_zoku[r.target - r.game.btl_ply_max] != shoot)
             set_element(r, shoot, u"敵の弱点属性が射属性になった");
         r.takes();
     }},

    // turns
    {skill_effect::delay, delay},
    {skill_effect::flinch, flinch},
    {skill_effect::turn_away, turn_away},
    {skill_effect::push, knock_back},
    {skill_effect::flinch_the_last,
     [](SkillRun& r) {
         // Works only while a single enemy is left standing.
         if (BtlLivingCountGet(r.game, living::enemies) == 1) make_flinch(r, r.skill.value2, false);
     }},
    {skill_effect::flinch_humans,
     [](SkillRun& r) {
         // The side is checked first because the race table has no places for heroes.
         if (!r.on_party() && r.game.btl_emy_syuzoku[r.target - r.game.btl_ply_max] == race::human)
             make_flinch(r, r.skill.value2, false);
     }},

    // HP and falls
    {skill_effect::knock_out, fell},
    {skill_effect::weaken, weaken_body},
    {skill_effect::leave_one_hp, leave_one_hp},
    {skill_effect::fell_element, fell_by_element},
    {skill_effect::call_meteor, call_meteor},
    {skill_effect::erase_doll, erase_doll},
    {skill_effect::fell_half_dead, fell},

    // another act
    {skill_effect::act_again,
     [](SkillRun& r) {
         (r.skill.value3 == one_way ? r.game.two_active_flg_renzoku : r.game.two_active_flg) = true;
         r.takes();
     }},
    {skill_effect::act_again_at_first,
     [](SkillRun& r) { act_again_if(r, r.worn(worn::acts_again_at_first) && is_first_turn(r)); }},
    {skill_effect::act_again_on_turned, [](SkillRun& r) { act_again_if(r, r.game.btl_chr_vector[r.target] != 0); }},
    {skill_effect::act_again_once,
     [](SkillRun& r) { act_again_if(r, !std::exchange(r.game.hajaUseFlg[r.actor], true)); }},

    // the next turn comes sooner
    {skill_effect::sooner_after_front,
     [](SkillRun& r) { r.game.MaeAtkChk |= rank_of(r.game.btl_chr_area[r.target]) == 0; }},
    {skill_effect::sooner_after_first_hit,
     [](SkillRun& r) { r.game.ZeroHitChk |= r.game.skl_combo_draw_num_sub == 0; }},
    {skill_effect::sooner_with_spd_up,
     [](SkillRun& r) { r.game.StatUpAglChk |= (r.game.btl_chr_stat[r.actor] & status::agl_up) != 0; }},
    {skill_effect::sooner_after_large, [](SkillRun& r) { r.game.EmySizeChk |= r.game.btl_chr_size[r.target] != 0; }},
    {skill_effect::first_turn_sooner,
     [](SkillRun& r) {
         if (!is_first_turn(r)) return;
         // Flag and value are set together, and only on the user's first turn.
         r.game.FirstTurnChk = true;
         r.game.FirstTurnValue = r.skill.value;
     }},

    // marks for later
    {skill_effect::charge, [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet3, mark3::charged, slot::charge, 2); }},
    {skill_effect::guard, [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet3, mark3::guarded, slot::guard, 2); }},
    {skill_effect::reckless,
     [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet3, mark3::reckless, slot::reckless, 1); }},
    {skill_effect::forget_skills,
     [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet3, mark3::distracted, slot::distraction, 2); }},
    {skill_effect::prepare_def_to_atk,
     [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet3, mark3::def_to_atk_prepared, slot::def_to_atk, 2); }},
    {skill_effect::prepare_strike, [](SkillRun& r) { prepare(r, mark2::strike_prepared, slot::prepared_strike); }},
    {skill_effect::feint,
     [](SkillRun& r) {
         prepare(r, mark2::has_feinted, slot::feint);
         // The user's mark is put on with 2, but the target's is meant to last the whole battle.
         put_mark(r, r.target, BtlChrFlgSet3, mark3::fell_for_feint, slot::fell_for_feint, for_the_whole_battle);
     }},
    {skill_effect::prepare_arrow, [](SkillRun& r) { prepare(r, mark2::arrow_prepared, slot::prepared_arrow); }},
    {skill_effect::third_step,
     [](SkillRun& r) {
         // The third step needs the mark of the second one on the user. `flinch` later reads the
         // mark set here.
         if (r.game.btl_chr_flg2[r.actor] & mark2::after_second_step)
             prepare(r, mark2::after_third_step, slot::third_step);
         r.takes();
     }},
    {skill_effect::after_feint,
     [](SkillRun& r) {
         put_mark(r, r.target, BtlChrFlgSet3, mark3::hit_after_feint, slot::hit_after_feint, for_the_whole_battle);
     }},
    {skill_effect::gather_force, [](SkillRun& r) { prepare(r, mark2::force_gathered, slot::gathered_force); }},
    {skill_effect::always_takes, [](SkillRun& r) { r.takes(); }},
    {skill_effect::counts_anew,
     [](SkillRun& r) {
         r.game.skl_count[r.actor] = 0;
         r.takes();
     }},
    {skill_effect::small_again, return_to_size},
    {skill_effect::rarer_treasure, [](SkillRun& r) { r.game.takara_rare_lv_up_flg = true; }},
    {skill_effect::summon, tell_summoning},
    {skill_effect::copy_doll,
     [](SkillRun& r) {
         r.say(u"デフォルメプリンセスを模写した！");
         r.takes();
     }},
};

}

const EffectRow* offence_effect(skill_effect::Kind kind)
{
    // Compares by the `kind` member. The caller gets a pointer into the constant table, which it
    // doesn't own, or null for a kind without a row.
    const auto row = std::ranges::find(rows, kind, &EffectRow::kind);
    return row == std::end(rows) ? nullptr : row;
}
