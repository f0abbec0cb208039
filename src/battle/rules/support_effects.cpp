// What the effects of helping skills do. `wait` moves on with every sign that shows, so that none hides another.
#include "battle/rules/skill_effects.h"

#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/turn_start.h"
#include "data/equipment.h"
#include "party/party.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <span>

namespace {

using namespace stat_mode;

constexpr int by_amount = 0; // kind of damage: HP lost or won
constexpr std::array in_order{agl_up, str_up, def_up, mnd_up};

// Some effects mean something else with these in `value3`.
constexpr int one_way = 99, other_way = 98;

int half_more(int value) { return std::min(value + value / 2, +std::numeric_limits<short>::max()); }

// ---- stats

int boosted(const SkillRun& run, int amount)
{
    return amount == a_rank && run.worn(worn::raises_more) ? 2 * a_rank : amount;
}

void raise(SkillRun& run, std::span<const decltype(agl_up)> modes, int amount, int apart, int turns = 5)
{
    for (const int mode : modes) {
        change_stat(run, run.target, mode, amount, run.now(), turns);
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
    run.wait += 4;
}

void raise_some(SkillRun& run, int count, int amount)
{
    for (; count > 0; --count) {
        const int mode = BtlRandomChgStatsGet(run.game, run.target, 0);
        if (mode < 0) break;
        change_stat(run, run.target, mode, amount, run.now());
        run.wait += 16;
    }
    run.takes();
}

int one_to_four(const SkillRun& run)
{
    const int drawn = srnd(run.game) % 100;
    return drawn < 65 ? 1 : drawn < 85 ? 2 : drawn < 95 ? 3 : 4;
}

void share_own_raises(SkillRun& run)
{
    Rules& game = run.game;
    for (const MovingStat& stat : moving_stats) {
        if (!(game.btl_chr_stat[run.actor] & stat.up) || takes_no_change(game, run.target)) continue;
        copy_turns(game, run.actor, run.target, stat.slot);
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
    run.takes();
    if (!(game.btl_chr_flg2[doll] & mark2::doll)) return;
    if (run.skill.power != 0) {
        const int faster = game.btl_chr_agl[doll] * run.skill.value;
        game.btl_chr_agl[doll] = static_cast<short>(std::min(faster, +std::numeric_limits<short>::max()));
        BtlCountDownSet(game, doll, run.skill.value2, run.now(), 0);
    } else {
        for (auto* const stat :
             {&game.btl_chr_atk, &game.btl_chr_def, &game.btl_chr_mnd, &game.btl_chr_mdef, &game.btl_chr_agl})
            (*stat)[doll] = static_cast<short>(half_more((*stat)[doll]));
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
        speed = static_cast<short>(std::min(speed + 4 * speed / 10, +std::numeric_limits<short>::max()));
    }
    run.takes();
}

// ---- marks

using SetMarks = void (*)(Rules&, int, int);

void put_mark(SkillRun& run, int battler, SetMarks set, int marks, int slot = 0, int turns = 0)
{
    set(run.game, battler, marks);
    if (slot != 0) BtlStatusCounterSet(run.game, battler, slot, turns, turns);
    run.takes();
}

// One barrier takes the place of another.
void put_barrier(SkillRun& run, SetMarks set, int marks, int slot = slot::barrier, int turns = for_the_whole_battle)
{
    BtlReflectAndMukouFlgReset(run.game, run.target);
    put_mark(run, run.target, set, marks, slot, turns);
}

void put_mirror(SkillRun& run, int marks, int turns, std::u16string_view what)
{
    put_barrier(run, BtlChrFlgSet2, marks, 17, turns);
    run.say(what);
    run.say_below(u"しばらく反射するようになった！");
}

void put_twofold_barrier(SkillRun& run)
{
    constexpr int both = mark3::magic_barrier | mark3::blow_barrier;
    if (run.skill.power == 0) return put_barrier(run, BtlChrFlgSet3, both);
    if (run.skill.power == 1) return put_barrier(run, BtlChrFlgSet3, mark3::magic_wall, slot::barrier, 1);
    BtlReflectAndMukouFlgReset(run.game, run.target);
    run.takes();
}

// Softens magic or blows, by luck; rather what the target does not soften yet.
void soften(SkillRun& run)
{
    constexpr int lasts = 0x20; // until the battle ends
    Rules& game = run.game;
    int& marks = game.btl_chr_flg2[run.target];
    const int way = run.skill.value3;
    bool magic = run.rolls(50);
    if (way == 0 && run.rolls(50)) {
        if (!magic && marks & mark2::softens_blows)
            magic = true;
        else if (magic && marks & mark2::softens_magic)
            magic = false;
    }
    magic = way == other_way || (magic && way != one_way);
    marks &= magic ? ~(mark2::softens_blows | lasts) : ~mark2::softens_magic;
    put_mark(run, run.target, BtlChrFlgSet2, magic ? mark2::softens_magic : mark2::softens_blows, 19,
             for_the_whole_battle);
    if (way == (magic ? other_way : one_way)) marks |= lasts;
    run.say(magic ? u"魔法攻撃ダメージを無力化するようになった" : u"物理攻撃ダメージを無力化するようになった", 90);
    game.moji_time = 60;
}

void grant_revival(SkillRun& run)
{
    Rules& game = run.game;
    if (takes_no_change(game, run.target)) return;
    run.takes();
    if (game.btl_chr_rerays_value[run.target] >= run.skill.value) return;
    game.btl_chr_flg3[run.target] &= ~mark3::granted_revival;
    game.btl_chr_flg[run.target] |= mark::revives;
    game.btl_chr_rerays_value[run.target] = run.skill.value;
}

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
    const long amount = run.game.btl_chr_hp_max[run.target] * percent / 100;
    BtlDamageReqCtrl_O(run.game, run.target, amount + amount * bonus / 100, run.now(), kind, 0, -1);
    run.wait += apart;
    run.takes();
}

void cure(SkillRun& run, int ailments, std::u16string_view text, bool lowered_stats = false)
{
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
    if (run.skill.power == 0) heal_share(run, 100, 0, by_amount, 0);
    cure(run, status::any_ailment, u"状態異常、弱体化効果の治癒を行った", true);
    run.wait = 16;
}

void cure_lowered_stats(SkillRun& run)
{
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
    if (game.btl_chr_hp[target] > 0) return;
    if (!run.on_party() || target == run.actor) {
        BtlRevivalSet(game, target, percent);
        BtlEmyDropEfectMoveChk(game, target);
    } else {
        BtlRevivalSet(game, target, std::min(percent + percent * run.worn(worn::healing) / 100, 100));
        if (run.skill.value3 == one_way) {
            game.btl_chr_sp[target] = game.btl_chr_sp_write[target] = game.btl_chr_sp_max[target];
            if (is_member(game, target))
                game.scr_hensu[word.sp[game.scr_hensu[word.formation[target]]]] =
                    static_cast<short>(game.btl_chr_sp_max[target]);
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
    constexpr int only_those_close = 1, half_a_turn = 20;
    const Rules& game = run.game;
    if (run.target == run.actor) return;
    const bool far = game.btl_act_que_time_cnt[run.target] > game.btlChrAverageSpd * half_a_turn;
    if (run.skill.power == only_those_close && far) return run.takes();
    hurry(run, 0);
}

void act_sooner(SkillRun& run)
{
    const int sooner = run.game.btlChrAverageSpd * run.skill.value * 40 / 100;
    hurry(run, run.game.btl_act_que_time_cnt[run.target] - sooner);
    if (run.skill.value3 == other_way) change_stat(run, run.target, agl_up, 2 * a_rank, run.now());
    run.takes();
}

void wake_doll(SkillRun& run)
{
    constexpr int that_waits = 10;
    const Rules& game = run.game;
    const bool waits = (game.btl_chr_flg2[run.target] & mark2::doll) && game.btl_hitogata_idx[run.target] == that_waits;
    waits ? hurry(run, 0) : run.takes();
}

void cut_cool_times(SkillRun& run)
{
    constexpr int doll_that_stops_time = 15, shared_calm = 170;
    Rules& game = run.game;
    const int turns = run.skill.value3 == one_way ? srnd_i(game, 5) + 1 : run.skill.value;
    run.takes();
    // The skill itself starts its cool time in full.
    if (BtlHitogataHaichiChk(game, doll_that_stops_time) == -1 && run.target == run.actor &&
        run.number < first_divine_skill)
        SkillCoolTimeAdd(game, run.number, turns);
    if (BtlSkillCoolTimeSub(game, run.target, turns)) {
        if (run.actor != run.target && PassiveParamGet(game, run.actor, shared_calm))
            BtlSkillCoolTimeSub(game, run.actor, 1);
        run.say(u"残りＣｏｏｌＴｉｍｅを減らした", 80);
    } else if (is_member(game, run.target)) {
        run.say(u"ＣｏｏｌＴｉｍｅが回復できなかった。", 80);
    }
}

void end_call(SkillRun& run)
{
    constexpr int ally_arrives = 0x3;
    Rules& game = run.game;
    game.btl_moji_flg &= ~ally_arrives;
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
    BtlBadStatusSet(run.game, run.target, what, 0, chance, run.wait, 0);
}

void enrich(SkillRun& run)
{
    hen_gold_add(run.game, sint_get(run.game.scr_hensu, word.gold) / 5);
    run.say(u"所持金が１.２倍になった！");
    run.takes();
}

constexpr EffectRow rows[] = {
    // stats
    {0, [](SkillRun& r) { raise(r, agl_up, boosted(r, r.skill.value3 == one_way ? r.skill.value2 : r.skill.power)); }},
    {1, raise_str},
    {2,
     [](SkillRun& r) {
         raise(r, def_up, boosted(r, r.skill.value3 == other_way ? r.skill.value2 : r.skill.power),
               r.skill.value3 == one_way ? 3 : 5);
     }},
    {3, [](SkillRun& r) { raise(r, mnd_up, boosted(r, r.skill.power)); }},
    {21,
     [](SkillRun& r) {
         raise(r, std::array{mnd_up, def_up}, r.skill.value, 16);
     }},
    {27, raise_most},
    {86, [](SkillRun& r) { raise(r, in_order[srnd(r.game) % 100 / 25], r.skill.power); }},
    {96, [](SkillRun& r) { raise_some(r, one_to_four(r), r.skill.power + r.worn(201)); }},
    {361, raise_by_rank},
    {429,
     [](SkillRun& r) {
         const bool first_turn = r.game.btl_chr_turn[r.target] == 1;
         raise(r, std::array{str_up, agl_up}, first_turn ? 2 * r.skill.value : r.skill.value, 16);
     }},
    {433,
     [](SkillRun& r) {
         raise(r, std::array{def_up, agl_up}, boosted(r, r.skill.value), 16);
     }},
    {438, [](SkillRun& r) { raise_all(r, r.game.chrActOrb > 2); }},
    {450, [](SkillRun& r) { raise_all(r, r.game.isActOver); }},
    {466, [](SkillRun& r) { raise_some(r, 2, boosted(r, r.skill.power)); }},
    {325, share_own_raises},
    {448, [](SkillRun& r) { r.target == r.actor ? r.takes() : share_own_raises(r); }},
    {57, strengthen_doll},
    {149, burn_life},
    {239,
     [](SkillRun& r) {
         sbyte& count = r.game.skl_count[r.target];
         count = static_cast<sbyte>(std::min(count + static_cast<sbyte>(r.skill.power), 127));
         r.takes();
     }},

    // barriers and guards
    {31,
     [](SkillRun& r) {
         put_barrier(r, BtlChrFlgSet, mark::magic_mirror | (r.skill.power != 0 ? +mark::blow_mirror : 0));
     }},
    {32, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet, mark::no_magic, 14, 5); }},
    {33, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet, mark::no_damage, 18, r.skill.power != 0 ? 2 : 1); }},
    {64, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet, mark::blow_mirror); }},
    {139, [](SkillRun& r) { put_mirror(r, mark2::magic_mirror, 3, u"魔法攻撃ダメージを"); }},
    {227, [](SkillRun& r) { put_mirror(r, mark2::blow_mirror, r.skill.power != 0 ? 5 : 3, u"物理攻撃ダメージを"); }},
    {262, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::magic_barrier); }},
    {263, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::blow_barrier); }},
    {266, put_twofold_barrier},
    {305, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::absorbs_fire); }},
    {306, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::absorbs_water); }},
    {307, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::absorbs_wood); }},
    {486, [](SkillRun& r) { put_barrier(r, BtlChrFlgSet3, mark3::magic_barrier | mark3::blow_barrier); }},
    {150, soften},
    {30,
     [](SkillRun& r) {
         put_mark(r, r.target, BtlChrFlgSet3, mark3::regenerates, slot::regeneration, for_the_whole_battle);
     }},
    {60, grant_revival},
    {83, [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet, mark::strikes_back, 24, r.skill.value); }},
    {113, [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet3, mark3::charged, 38, 2); }},
    {207,
     [](SkillRun& r) {
         r.skill.power != 0 ? put_mark(r, r.target, BtlChrFlgSet2, mark2::sure_criticals, 22, 2)
                            : put_mark(r, r.target, BtlChrFlgSet2, mark2::critical_attacks);
     }},
    {312, [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet, mark::exposed); }},
    {418, [](SkillRun& r) { put_mark(r, r.target, BtlChrFlgSet2, mark2::one_sure_critical); }},

    // what the user gains
    {36, [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet, mark::endures); }},
    {503, [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet, mark::endures); }},
    {451, [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet2, mark2::after_451, 41, 2); }},
    {468, [](SkillRun& r) { put_mark(r, r.actor, BtlChrFlgSet2, mark2::after_468, 33, 2); }},
    {469,
     [](SkillRun& r) {
         if (r.game.btl_chr_flg2[r.actor] & mark2::after_468)
             put_mark(r, r.actor, BtlChrFlgSet2, mark2::after_469, 43, 2);
         r.takes();
     }},
    {108,
     [](SkillRun& r) {
         r.game.hajaUseFlg[r.actor] = true;
         r.takes();
     }},
    {71,
     [](SkillRun& r) {
         r.say(u"アイテムの使用を封印し力を得た", 90);
         set_for_battle<&Rules::nonItemUseDamUpFlg>(r);
     }},

    // what all gain
    {141, set_for_battle<&Rules::two_active_flg>},
    {245, take_limits_off},
    {282, set_for_battle<&Rules::btl_gold_up_flg>},
    {283, set_for_battle<&Rules::btl_sp_up_flg>},
    {284, set_for_battle<&Rules::btl_exp_up_flg>},
    {338, enrich},
    {479, set_for_battle<&Rules::ply3KaihiFlg>},
    {319, tell_summoning},
    {175,
     [](SkillRun& r) {
         if (IsBtlEmyMimikku(r.game, r.target)) BtlEmyMimikkuOpen(r.game, r.target);
         r.takes();
     }},

    // healing
    {22, revive},
    {59,
     [](SkillRun& r) {
         if (r.skill.type == skill_type::support)
             heal_share(r, r.skill.value3, BtlHealPowUpValue(r.game, r.actor, r.number), by_amount, 20);
     }},
    {76, cure_and_heal},
    {202, make_whole},
    {221, [](SkillRun& r) { heal_share(r, r.skill.value, 0, by_amount, 0); }},
    {328,
     [](SkillRun& r) {
         if (!takes_no_change(r.game, r.target)) gain_sp(r);
         r.takes();
     }},
    {17, [](SkillRun& r) { cure(r, status::frostbite, u"凍傷の治癒を行った"); }},
    {18, [](SkillRun& r) { cure(r, status::seal, u"封印の治癒を行った"); }},
    {19,
     [](SkillRun& r) {
         cure(r, status::poison | status::paralysis | status::curse, u"猛毒・マヒ・呪いの治癒を行った");
     }},
    {20,
     [](SkillRun& r) {
         cure(r, status::frostbite | status::frozen | status::seal, u"凍傷・氷結・封印の治癒を行った");
     }},
    {285, cure_lowered_stats},
    {323, [](SkillRun& r) { cure(r, status::any_ailment, u"状態異常とステータスダウンを回復させた", true); }},
    {437, [](SkillRun& r) { cure(r, status::any_ailment, u"状態異常を回復させた"); }},
    {460, cure_one},
    {493, [](SkillRun& r) { cure(r, status::curse, u"呪いの治癒を行った"); }},

    // turns
    {84, act_next},
    {359, act_sooner},
    {501, wake_doll},
    {25, [](SkillRun& r) { r.game.isActOverPlay ? cut_cool_times(r) : r.takes(); }},
    {279, cut_cool_times},
    {45, end_call},
    {47, end_call},

    // what it costs
    {9, [](SkillRun& r) { afflict(r, ailment::poison, r.own_value()); }},
    {11, [](SkillRun& r) { afflict(r, ailment::seal, r.skill.value); }},
    {16,
     [](SkillRun& r) {
         afflict(r, ailment::curse, r.skill.value);
         r.takes();
     }},
    {241, grow},
};

}

const EffectRow* support_effect(int kind)
{
    const auto row = std::ranges::find(rows, kind, &EffectRow::kind);
    return row == std::end(rows) ? nullptr : row;
}
