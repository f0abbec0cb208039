// What the effects of helping skills do. `wait` moves on with every sign that shows, so that none hides another.
#include "battle/rules/skill_effects.h"

#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/turn_start.h"
#include "battle/rules/who.h"
#include "data/dolls.h"
#include "data/equipment.h"
#include "party/party.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <span>

namespace {

using namespace stat_mode;

// The raises that touch four stats walk this order, and the one_up row indexes it with srnd % 100
// / 25, which gives 0 to 3; a draw of 60 picks def_up. A different length would need another
// divisor.
constexpr std::array in_order{agl_up, str_up, def_up, mnd_up};

// Half as much again, held at 32767 because callers cast the result to short: 30000 would become
// 45000 and no longer fit. The plus turns the limit into an int, as std::min wants two equal
// types.
int half_more(int value) { return std::min(value + value / 2, +std::numeric_limits<short>::max()); }

// ---- stats

int boosted(const SkillRun& run, int amount)
{
    // Just an amount of exactly a_rank is doubled by worn::raises_more; others pass unchanged, so
    // a raise already doubled does not double again.
    return amount == a_rank && run.worn(worn::raises_more) ? 2 * a_rank : amount;
}

// Raises the stats one after another and moves wait on by apart after each, so four stats at 12
// take 48. run.takes() follows once, whatever change_stat made of them.
void raise(SkillRun& run, std::span<const decltype(agl_up)> modes, int amount, int apart, int turns = 5)
{
    for (const int mode : modes) {
        change_stat(run.game, run.target, mode, amount, run.now(), turns);
        run.wait += apart;
    }
    run.takes();
}
void raise(SkillRun& run, decltype(agl_up) mode, int amount, int turns = 5)
{
    raise(run, std::span(&mode, 1), amount, 16, turns);
}

void raise_str(SkillRun& run)
{
    const Skill& skill = run.skill;
    // With other_way the amount is skill.value, and a roll of 50 doubles it in place of what
    // boosted would do; when the roll fails, boosted has its say. one_way uses value without the
    // roll, and the rest use power.
    const bool by_luck = skill.value3 == other_way;
    const int amount = by_luck || skill.value3 == one_way ? skill.value : skill.power;
    raise(run, str_up, by_luck && run.rolls(50) ? 2 * amount : boosted(run, amount));
}

void raise_most(SkillRun& run)
{
    constexpr std::array without_mnd{agl_up, str_up, def_up}, without_def{agl_up, str_up, mnd_up};
    const int amount = boosted(run, run.skill.power);
    switch (run.skill.value3) {
    case one_way: return raise(run, without_mnd, amount, 12);
    case other_way: return raise(run, without_def, amount, 12);
    }
    raise(run, in_order, amount, 12);
}

void raise_all(SkillRun& run, bool twice) { raise(run, in_order, twice ? 2 * a_rank : boosted(run, a_rank), 12); }

void raise_by_rank(SkillRun& run)
{
    constexpr int first_behind = 3;
    constexpr std::array in_front{str_up, def_up}, behind{mnd_up, agl_up};
    raise(run, run.game.btl_chr_area[run.target] >= first_behind ? behind : in_front, run.skill.power, 12);
    // Two stats at 12 plus these 4 add 28 to wait.
    run.wait += 4;
}

void raise_some(SkillRun& run, int count, int amount)
{
    for (; count > 0; --count) {
        // Drawn anew after each raise; a negative answer means no stat can be drawn and ends the
        // loop early, with run.takes() still called.
        const int mode = BtlRandomChgStatsGet(run.game, run.target, 0);
        if (mode < 0) break;
        change_stat(run.game, run.target, mode, amount, run.now());
        run.wait += 16;
    }
    run.takes();
}

int one_to_four(const SkillRun& run)
{
    // Out of 100 values, 65 give one, 20 two, 10 three and 5 four: 64 is still one, 65 already
    // two.
    const int drawn = srnd(run.game) % 100;
    return drawn < 65 ? 1 : drawn < 85 ? 2 : drawn < 95 ? 3 : 4;
}

void share_own_raises(SkillRun& run)
{
    Rules& game = run.game;
    for (const MovingStat& stat : moving_stats) {
        // Takes over the user's raised stats alone; the rest of the target's stats stay as they
        // are. A target that takes no change is passed over, yet the message and run.takes() below
        // still come.
        if (!(game.btl_chr_stat[run.actor] & stat.up) || takes_no_change(game, run.target)) continue;
        copy_turns(game, run.actor, run.target, stat.slot);
        // The user's level replaces the target's instead of adding to it, and the turns left are
        // copied along with it.
        set_level(game, run.target, stat, (game.*stat.level)[run.actor]);
        shows_stat_change(run, stat.mode, run.wait);
        run.wait += 16;
    }
    run.say(u"ステータスアップを拡散させた");
    run.takes();
}

void strengthen_doll(SkillRun& run)
{
    Rules& game = run.game;
    const int doll = run.target;
    run.tells_miss = true;
    // Comes before the check, so a target that is no doll gets this call too but neither raise nor
    // message.
    run.takes();
    if (!is_doll(game, doll)) return;
    if (run.skill.power != 0) {
        const int faster = game.btl_chr_agl[doll] * run.skill.value;
        game.btl_chr_agl[doll] = static_cast<short>(std::min(faster, +std::numeric_limits<short>::max()));
        BtlCountDownSet(game, doll, run.skill.value2, run.now(), 0);
    } else {
        for (auto* const stat :
             {&game.btl_chr_atk, &game.btl_chr_def, &game.btl_chr_mnd, &game.btl_chr_mdef, &game.btl_chr_agl})
            (*stat)[doll] = static_cast<short>(half_more((*stat)[doll]));
        // Rounding down leaves at least half: from 101 HP 50 go and 51 stay. At 1 HP nothing is
        // asked for, as the half would be 0. The amount is negative where heal_share passes a
        // positive one.
        if (const int hp = game.btl_chr_hp_write[doll]; hp > 1)
            BtlDamageReqCtrl_O(game, doll, -(hp / 2), 0, damage::plain, 0, -1);
    }
    run.takes();
    run.say(u"対象のパラメータがアップした", 90);
}

void burn_life(SkillRun& run)
{
    Rules& game = run.game;
    short& speed = game.btl_chr_agl[run.target];
    if (run.skill.power != 0) {
        short& attack = game.btl_chr_atk[run.target];
        attack = static_cast<short>(half_more(attack));
        speed = static_cast<short>(half_more(speed));
        run.say(u"寿命を削りＡＴＫとＳＰＤをアップさせた。");
    } else {
        BtlChrFlgSet2(game, run.target, mark2::berserk);
        BtlStatusCounterSet(game, run.target, slot::berserk, for_the_whole_battle, for_the_whole_battle);
        run.say(BtlChrNameGet(game, run.target) + u"は理性を失った");
        // Multiplying before dividing keeps the fraction: speed 15 gains 60 / 10 = 6 and ends at
        // 21, while 15 / 10 first would give just 4 more.
        speed = static_cast<short>(std::min(speed + 4 * speed / 10, +std::numeric_limits<short>::max()));
    }
    run.takes();
}

// ---- marks

// One barrier takes the place of another.
void put_barrier(SkillRun& run, SetMarks set, int marks, int slot = slot::barrier, int turns = for_the_whole_battle)
{
    // Has to come before put_mark, or it could wipe out the mark just set.
    BtlReflectAndMukouFlgReset(run.game, run.target);
    put_mark(run, run.target, set, marks, slot, turns);
}

// The text in what is the first half of a sentence that the line below finishes, so it must name
// the damage together with its particle.
void put_mirror(SkillRun& run, int marks, int turns, std::u16string_view what)
{
    put_barrier(run, BtlChrFlgSet2, marks, slot::mirror, turns);
    run.say(what);
    run.say_below(u"しばらく反射するようになった！");
}

void put_twofold_barrier(SkillRun& run)
{
    constexpr int both = mark3::magic_barrier | mark3::blow_barrier;
    // Power 0 gives both barriers for the whole battle, power 1 a magic_wall for one turn. Other
    // powers clear the barriers the target has and put nothing in their place.
    if (run.skill.power == 0) return put_barrier(run, BtlChrFlgSet3, both);
    if (run.skill.power == 1) return put_barrier(run, BtlChrFlgSet3, mark3::magic_wall, slot::barrier, 1);
    BtlReflectAndMukouFlgReset(run.game, run.target);
    run.takes();
}

// Softens magic or blows, by luck; rather what the target does not soften yet.
void soften(SkillRun& run)
{
    Rules& game = run.game;
    int& marks = game.btl_chr_flg2[run.target];
    const int way = run.skill.value3;
    bool magic = run.rolls(50);
    // With value3 at 0 a second roll may turn the choice to what is missing. A target that softens
    // just blows gets blows again at 25 percent (half of a half) and magic at 75.
    if (way == 0 && run.rolls(50)) {
        if (!magic && marks & mark2::softens_blows)
            magic = true;
        else if (magic && marks & mark2::softens_magic)
            magic = false;
    }
    magic = way == other_way || (magic && way != one_way);
    // The opposite mark goes first, so that the two kinds of softening do not stand side by side.
    marks &= magic ? ~(mark2::softens_blows | mark2::softens_by_choice) : ~mark2::softens_magic;
    put_mark(run, run.target, BtlChrFlgSet2, magic ? mark2::softens_magic : mark2::softens_blows, slot::softening,
             for_the_whole_battle);
    // Holds just where value3 named the kind; one that came by luck does not get this mark here.
    if (way == (magic ? other_way : one_way)) marks |= mark2::softens_by_choice;
    run.say(magic ? u"魔法攻撃ダメージを無力化するようになった" : u"物理攻撃ダメージを無力化するようになった", 90);
    game.moji_time = 60;
}

void grant_revival(SkillRun& run)
{
    Rules& game = run.game;
    if (takes_no_change(game, run.target)) return;
    run.takes();
    // A promise of equal or higher worth stays: with 50 waiting, one of 30 changes nothing.
    // run.takes() has been called by then all the same.
    if (game.btl_chr_rerays_value[run.target] >= run.skill.value) return;
    game.btl_chr_flg3[run.target] &= ~mark3::granted_revival;
    promise_revival(game, run.target, run.skill.value);
}

// Makes one function for each flag named in the table, so that a row can hold it like any other
// effect. The flag is a member of Rules and not kept for each battler, so the target plays no
// part.
template <auto flag> void set_for_battle(SkillRun& run)
{
    run.game.*flag = true;
    run.takes();
}

void take_limits_off(SkillRun& run)
{
    Rules& game = run.game;
    game.btl_chr_flg2[run.target] |= mark2::acts_again | mark2::actions_counted;
    game.renzoku_koudou_cnt = static_cast<sbyte>(run.skill.power);
    game.action_two_flg[run.target] = false;
    run.say(u"リミッターを解除した！");
    if (run.on_party()) gain_sp(run);
    run.takes();
}

// ---- healing

void heal_share(SkillRun& run, long percent, int bonus, int kind, int apart)
{
    // The bonus is a percentage of the share and not of the full HP: 30 percent of 850 is 255, and
    // a bonus of 20 adds 51 for 306. Both divisions round down.
    const long amount = run.game.btl_chr_hp_max[run.target] * percent / 100;
    BtlDamageReqCtrl_O(run.game, run.target, amount + amount * bonus / 100, run.now(), kind, 0, -1);
    run.wait += apart;
    run.takes();
}

void cure(SkillRun& run, int ailments, std::u16string_view text, bool lowered_stats = false)
{
    // Ailments and lowered stats are separate: the mask clears the first and lowered_stats the
    // second. Message and run.takes() come even when there was nothing to cure.
    if (lowered_stats) BtlBadStatusClear(run.game, run.target);
    BtlStatusFlgOff(run.game, run.target, ailments);
    run.say(text);
    run.takes();
}

void cure_and_heal(SkillRun& run)
{
    if (run.skill.value3 < 1) BtlBadStatusClear(run.game, run.target);
    BtlStatusFlgOff(run.game, run.target, status::any_ailment);
    heal_share(run, run.skill.power, 0, damage::never_kills, 28);
}

void make_whole(SkillRun& run)
{
    if (run.skill.power == 0) heal_share(run, 100, 0, damage::by_amount, 0);
    cure(run, status::any_ailment, u"状態異常、弱体化効果の治癒を行った", true);
    // Set instead of added to, so whatever wait had gathered before counts no more.
    run.wait = 16;
}

void cure_lowered_stats(SkillRun& run)
{
    // A mask of 0 names no ailment, so power 0 touches the lowered stats alone.
    run.skill.power != 0 ? cure(run, status::any_ailment, u"状態異常とステータスダウンを回復させた", true)
                         : cure(run, 0, u"ステータスダウンを回復させた", true);
}

void cure_one(SkillRun& run)
{
    run.takes();
    if (const int ailment = some_ailment(run.game, run.target)) cure(run, ailment, u"状態異常を１つ回復させた");
}

void revive(SkillRun& run)
{
    Rules& game = run.game;
    const int target = run.target, percent = run.skill.power;
    // A living target is left untouched and without run.takes().
    if (game.btl_chr_hp[target] > 0) return;
    if (!run.on_party() || target == run.actor) {
        BtlRevivalSet(game, target, percent);
        BtlEmyDropEfectMoveChk(game, target);
    } else {
        // The worn healing bonus adds a share of the percentage itself: 50 with a bonus of 30
        // gives 65. The cap holds the sum at 100.
        BtlRevivalSet(game, target, std::min(percent + percent * run.worn(worn::healing) / 100, 100));
        if (run.skill.value3 == one_way) {
            // SP is held in the live value, in the one to be written and, for party members, in
            // the script variables; filling one alone would leave them apart.
            game.btl_chr_sp[target] = game.btl_chr_sp_write[target] = game.btl_chr_sp_max[target];
            if (is_member(game, target))
                game.scr_hensu[word.sp[character_of(game, target)]] = static_cast<short>(game.btl_chr_sp_max[target]);
        }
    }
    if (IsBtlEffectDrawOk(game)) BtlMessageClear(game);
    run.takes();
}

// ---- turns and cool times

void hurry(SkillRun& run, int time)
{
    run.game.btl_act_que_time_cnt[run.target] = time;
    run.say(u"行動順番が早くなった！", 45);
    show_hurry(run.game, run.target);
    run.takes();
}

void act_next(SkillRun& run)
{
    constexpr int only_those_close = 1;
    const Rules& game = run.game;
    if (run.target == run.actor) return;
    // With power 1 a target more than half a turn away is not moved, but run.takes() is still
    // called. For the user itself nothing happens at all.
    const bool far = game.btl_act_que_time_cnt[run.target] > part_of_turn(game, 50);
    if (run.skill.power == only_those_close && far) return run.takes();
    hurry(run, 0);
}

void act_sooner(SkillRun& run)
{
    const int sooner = part_of_turn(run.game, run.skill.value);
    hurry(run, run.game.btl_act_que_time_cnt[run.target] - sooner);
    if (run.skill.value3 == other_way) change_stat(run.game, run.target, agl_up, 2 * a_rank, run.now());
    run.takes();
}

void wake_doll(SkillRun& run) { is_doll(run.game, run.target, doll::shadow) ? hurry(run, 0) : run.takes(); }

void cut_cool_times(SkillRun& run)
{
    Rules& game = run.game;
    // Worked out once, because the same number is added to the skill's own cool time below and
    // then subtracted from the target's; two different draws would not cancel out.
    const int turns = run.skill.value3 == one_way ? srnd_i(game, 5) + 1 : run.skill.value;
    run.takes();
    // The skill itself starts its cool time in full.
    if (BtlHitogataHaichiChk(game, doll::thirsty_frog) == -1 && run.target == run.actor &&
        run.number < first_divine_skill)
        SkillCoolTimeAdd(game, run.number, turns);
    if (BtlSkillCoolTimeSub(game, run.target, turns)) {
        // One turn for the user too, and just when the target is someone else whose cool time was
        // really cut; for the user itself the cut above has already counted.
        if (run.actor != run.target && PassiveParamGet(game, run.actor, passive::shared_calm))
            BtlSkillCoolTimeSub(game, run.actor, 1);
        run.say(u"残りＣｏｏｌＴｉｍｅを減らした", 80);
    } else if (is_member(game, run.target)) {
        run.say(u"ＣｏｏｌＴｉｍｅが回復できなかった。", 80);
    }
}

void end_call(SkillRun& run)
{
    Rules& game = run.game;
    // Cleared in any case. After that call_once goes on just when ally_called is set, while
    // call_ally goes on without asking.
    game.btl_moji_flg &= ~words::answers_call;
    if (run.kind == skill_effect::call_once && !(game.other_flg & action::ally_called)) return;
    game.btlPhaEndChk = 0;
    game.other_flg &= ~action::ally_called;
    BtlMessageClear(game);
    run.takes();
}

void grow(SkillRun& run)
{
    if (run.on_party()) return;
    const auto larger = [](float size) { return std::floor((size + 0.2f) * 100) / 100; };
    const auto& size = run.game.btl_chr_scale[run.target];
    BtlObjScaleChgReq(run.game, run.target, larger(size[0]), larger(size[1]), size[2], 40, 0);
    run.say(u"体が少し大きくなった", 40);
    run.takes();
}

void afflict(SkillRun& run, int what, int chance)
{
    // Leaves run.takes() to the caller: of the rows that use this, curse makes that call itself.
    BtlBadStatusSet(run.game, run.target, what, 0, chance, run.wait, 0);
}

void enrich(SkillRun& run)
{
    // A fifth on top makes 1.2 times: 1000 becomes 1200. Less than 5 rounds down to nothing.
    hen_gold_add(run.game, sint_get(run.game.scr_hensu, word.gold) / 5);
    run.say(u"所持金が１.２倍になった！");
    run.takes();
}

// support_effect takes the first row whose kind fits, so a second row for the same kind would not
// be found. Otherwise the order is free. The lambdas capture nothing; whatever they need comes in
// through SkillRun.
constexpr EffectRow rows[] = {
    // stats
    {skill_effect::spd_up,
     [](SkillRun& r) { raise(r, agl_up, boosted(r, r.skill.value3 == one_way ? r.skill.value2 : r.skill.power)); }},
    {skill_effect::str_up, raise_str},
    {skill_effect::def_up,
     [](SkillRun& r) {
         // value3 settles two things here: other_way takes the amount from value2, and one_way
         // shortens the raise from 5 turns to 3.
         raise(r, def_up, boosted(r, r.skill.value3 == other_way ? r.skill.value2 : r.skill.power),
               r.skill.value3 == one_way ? 3 : 5);
     }},
    {skill_effect::mnd_up, [](SkillRun& r) { raise(r, mnd_up, boosted(r, r.skill.power)); }},
    {skill_effect::mnd_def_up,
     [](SkillRun& r) {
         raise(r, std::array{mnd_up, def_up}, r.skill.value, 16);
     }},
    {skill_effect::all_up, raise_most},
    {skill_effect::one_up, [](SkillRun& r) { raise(r, in_order[srnd(r.game) % 100 / 25], r.skill.power); }},
    {skill_effect::some_up, [](SkillRun& r) { raise_some(r, one_to_four(r), r.skill.power + r.worn(worn::some_ups)); }},
    {skill_effect::ups_by_rank, raise_by_rank},
    {skill_effect::str_spd_up,
     [](SkillRun& r) {
         // The target's first turn doubles the raise, so a value of 1 becomes 2. boosted plays no
         // part here.
         const bool first_turn = r.game.btl_chr_turn[r.target] == 1;
         raise(r, std::array{str_up, agl_up}, first_turn ? 2 * r.skill.value : r.skill.value, 16);
     }},
    {skill_effect::def_spd_up,
     [](SkillRun& r) {
         raise(r, std::array{def_up, agl_up}, boosted(r, r.skill.value), 16);
     }},
    {skill_effect::all_up_by_orbs, [](SkillRun& r) { raise_all(r, r.game.chrActOrb > 2); }},
    {skill_effect::all_up_in_act_over, [](SkillRun& r) { raise_all(r, r.game.isActOver); }},
    {skill_effect::two_up, [](SkillRun& r) { raise_some(r, 2, boosted(r, r.skill.power)); }},
    {skill_effect::share_ups, share_own_raises},
    {skill_effect::hand_out_ups, [](SkillRun& r) { r.target == r.actor ? r.takes() : share_own_raises(r); }},
    {skill_effect::strengthen_doll, strengthen_doll},
    {skill_effect::burn_life, burn_life},
    {skill_effect::counts_up,
     [](SkillRun& r) {
         sbyte& count = r.game.skl_count[r.target];
         // Added as int and held at 127, the most an sbyte can hold, before it is cast back: 120 +
         // 10 ends at 127.
         count = static_cast<sbyte>(std::min(count + static_cast<sbyte>(r.skill.power), 127));
         r.takes();
     }},

    // barriers and guards
    {skill_effect::mirror,
     [](SkillRun& r) {
         put_barrier(r, BtlChrFlgSet, mark::magic_mirror | (r.skill.power != 0 ? +mark::blow_mirror : 0));
     }},
    {skill_effect::no_magic, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet, mark::no_magic, slot::no_magic, 5); }},
    {skill_effect::no_damage,
     [](SkillRun& r) { put_barrier(r, BtlChrFlgSet, mark::no_damage, slot::no_damage, r.skill.power != 0 ? 2 : 1); }},
    {skill_effect::physical_mirror, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet, mark::blow_mirror); }},
    {skill_effect::reflect_magic, [](SkillRun& r) { put_mirror(r, mark2::magic_mirror, 3, u"魔法攻撃ダメージを"); }},
    {skill_effect::reflect_physical,
     [](SkillRun& r) { put_mirror(r, mark2::blow_mirror, r.skill.power != 0 ? 5 : 3, u"物理攻撃ダメージを"); }},
    {skill_effect::magic_barrier, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::magic_barrier); }},
    {skill_effect::physical_barrier, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::blow_barrier); }},
    {skill_effect::both_barriers, put_twofold_barrier},
    {skill_effect::absorb_fire, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::absorbs_fire); }},
    {skill_effect::absorb_water, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::absorbs_water); }},
    {skill_effect::absorb_wood, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::absorbs_wood); }},
    {skill_effect::barrier,
     [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::magic_barrier | mark3::blow_barrier); }},
    {skill_effect::soften, soften},
    {skill_effect::regeneration,
     [](SkillRun& r) {
         put_mark(r, r.target, BtlChrFlgSet3, mark3::regenerates, slot::regeneration, for_the_whole_battle);
     }},
    {skill_effect::wait_revive, grant_revival},
    {skill_effect::counter,
     [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet, mark::strikes_back, slot::strikes_back, r.skill.value); }},
    {skill_effect::charge, [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet3, mark3::charged, slot::charge, 2); }},
    {skill_effect::sure_criticals,
     [](SkillRun& r) {
         r.skill.power != 0 ? put_mark(r, r.target, BtlChrFlgSet2, mark2::sure_criticals, slot::sure_criticals, 2)
                            : put_mark(r, r.target, BtlChrFlgSet2, mark2::critical_attacks);
     }},
    {skill_effect::expose, [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet, mark::exposed); }},
    {skill_effect::sure_critical, [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet2, mark2::one_sure_critical); }},

    // what the user gains
    {skill_effect::cover_allies, [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet, mark::endures); }},
    {skill_effect::cover_allies_too, [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet, mark::endures); }},
    {skill_effect::prepare_claws,
     [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet2, mark2::claws_prepared, slot::prepared_claws, 2); }},
    {skill_effect::first_step,
     [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet2, mark2::after_first_step, slot::first_step, 2); }},
    {skill_effect::second_step,
     [](SkillRun& r) {
         // The second step needs the mark of the first; without it the skill passes with
         // run.takes() and leaves no mark.
         if (r.game.btl_chr_flg2[r.actor] & mark2::after_first_step)
             put_mark(r, r.actor, BtlChrFlgSet2, mark2::after_second_step, slot::second_step, 2);
         r.takes();
     }},
    {skill_effect::once_a_battle,
     [](SkillRun& r) {
         r.game.hajaUseFlg[r.actor] = true;
         r.takes();
     }},
    {skill_effect::forswear_items,
     [](SkillRun& r) {
         r.say(u"アイテムの使用を封印し力を得た", 90);
         set_for_battle<&Rules::nonItemUseDamUpFlg>(r);
     }},

    // what all gain
    {skill_effect::act_again, set_for_battle<&Rules::two_active_flg>},
    {skill_effect::break_limiter, take_limits_off},
    {skill_effect::more_gold, set_for_battle<&Rules::btl_gold_up_flg>},
    {skill_effect::more_role_points, set_for_battle<&Rules::btl_sp_up_flg>},
    {skill_effect::more_exp, set_for_battle<&Rules::btl_exp_up_flg>},
    {skill_effect::enrich, enrich},
    {skill_effect::dodge, set_for_battle<&Rules::ply3KaihiFlg>},
    {skill_effect::summon, tell_summoning},
    {skill_effect::open_mimic,
     [](SkillRun& r) {
         if (IsBtlEmyMimikku(r.game, r.target)) BtlEmyMimikkuOpen(r.game, r.target);
         r.takes();
     }},

    // healing
    {skill_effect::revive, revive},
    {skill_effect::heal_share_of_target,
     [](SkillRun& r) {
         // value3 is the percentage, and the bonus comes from BtlHealPowUpValue for the user.
         // Skills of another type pass through without healing or run.takes().
         if (r.skill.type == skill_type::support)
             heal_share(r, r.skill.value3, BtlHealPowUpValue(r.game, r.actor, r.number), damage::by_amount, 20);
     }},
    {skill_effect::cure_and_heal, cure_and_heal},
    {skill_effect::make_whole, make_whole},
    {skill_effect::heal_share, [](SkillRun& r) { heal_share(r, r.skill.value, 0, damage::by_amount, 0); }},
    {skill_effect::gain_sp,
     [](SkillRun& r) {
         if (!takes_no_change(r.game, r.target)) gain_sp(r);
         r.takes();
     }},
    {skill_effect::cure_frostbite, [](SkillRun& r) { cure(r, status::frostbite, u"凍傷の治癒を行った"); }},
    {skill_effect::cure_seal, [](SkillRun& r) { cure(r, status::seal, u"封印の治癒を行った"); }},
    {skill_effect::cure_poison,
     [](SkillRun& r) {
         cure(r, status::poison | status::paralysis | status::curse, u"猛毒・マヒ・呪いの治癒を行った");
     }},
    {skill_effect::cure_cold,
     [](SkillRun& r) {
         cure(r, status::frostbite | status::frozen | status::seal, u"凍傷・氷結・封印の治癒を行った");
     }},
    {skill_effect::cure_downs, cure_lowered_stats},
    {skill_effect::cure_everything,
     [](SkillRun& r) { cure(r, status::any_ailment, u"状態異常とステータスダウンを回復させた", true); }},
    {skill_effect::cure_ailments, [](SkillRun& r) { cure(r, status::any_ailment, u"状態異常を回復させた"); }},
    {skill_effect::cure_one, cure_one},
    {skill_effect::cure_curse, [](SkillRun& r) { cure(r, status::curse, u"呪いの治癒を行った"); }},

    // turns
    {skill_effect::next_turn_now, act_next},
    {skill_effect::hurry, act_sooner},
    {skill_effect::doll_turn_now, wake_doll},
    {skill_effect::cut_cool_time_later, [](SkillRun& r) { r.game.isActOverPlay ? cut_cool_times(r) : r.takes(); }},
    {skill_effect::cut_cool_time, cut_cool_times},
    {skill_effect::call_once, end_call},
    {skill_effect::call_ally, end_call},

    // what it costs
    {skill_effect::poison, [](SkillRun& r) { afflict(r, ailment::poison, r.own_value()); }},
    {skill_effect::seal, [](SkillRun& r) { afflict(r, ailment::seal, r.skill.value); }},
    {skill_effect::curse,
     [](SkillRun& r) {
         afflict(r, ailment::curse, r.skill.value);
         r.takes();
     }},
    {skill_effect::grow, grow},
};

}

// Gives nullptr for a kind without a row, so callers must test it. The pointer leads into the
// constant table and stays good for the whole run.
const EffectRow* support_effect(skill_effect::Kind kind)
{
    const auto row = std::ranges::find(rows, kind, &EffectRow::kind);
    return row == std::end(rows) ? nullptr : row;
}
