// A turn begins: what is worn or known heals and strengthens, poison and curses bite, every change lasts one turn less.
// Then it shows whether the battler may act at all.
#include "battle/rules/turn_start.h"

#include "battle/flow/flow.h"
#include "battle/rules/act_over.h"
#include "battle/rules/ailments.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_grid.h"
#include "data/dolls.h"
#include "data/equipment.h"
#include "data/items.h"
#include "data/skills.h"
#include "party/party.h"
#include "script/script.h"

#include <algorithm>

namespace {

// btlStatusChkPha
enum Phase { begins, tells_of_skill, carries_out, counts_down, heals = 5, hurts, decides, done };

constexpr int number_time = 28, sp_number_time = 40;
constexpr int message_time = 60;

bool has_command(const Rules& game) { return game.btl_chr_flg[actor_of(game)] & mark::has_command; }
// Means something only while the battler has `mark::has_command`; only_speaks therefore asks for
// the mark first.
const Skill& fixed_skill(const Rules& game) { return skill_data(game.btl_chr_skill[actor_of(game)]); }
bool only_speaks(const Rules& game)
{
    return has_command(game) && fixed_skill(game).effect == skill_effect::message_only;
}
bool shown(const Rules& game) { return IsBtlEffectDrawEnd(game) && !game.draw_dam_num_chk; }

// Words that must outlive this call are kept by `statMsgClearFlg` false or `turnInitMsgFlg` true.
// Both flags are used up here, so the protection holds for one call.
void clear_words(Rules& game)
{
    if (game.statMsgClearFlg && !game.turnInitMsgFlg) BtlMessageClear(game);
    game.statMsgClearFlg = game.turnInitMsgFlg = false;
}

// `unableActFlg` also makes IsBtlRepeat refuse another turn.
void end_turn_unused(Rules& game, int state)
{
    game.unableActFlg = true;
    game.btl_pha = state;
    if (state == btl::ends_action) game.btlPhaEndChk = 0;
}

// --- The first step ---

void begin(Rules& game)
{
    game.statMsgClearFlg = true;
    // A battler whose command is fixed and who is free to act skips healing, harm and the counting
    // of turns, and goes straight to carry_out. A skill that is only a message comes before both.
    const bool in_full = IsBtlStatusChk(game);
    game.btlStatusChkPha = only_speaks(game) ? tells_of_skill : in_full ? counts_down : carries_out;
}

void tell_of_skill(Rules& game)
{
    constexpr int time = 50;
    const int actor = actor_of(game);
    game.selectSkillIdx = game.btl_chr_skill[actor];
    const Skill& skill = fixed_skill(game);
    const std::u16string name = get_pname_chg(game, skill.name);
    BtlMessageReq(game, skill.power != 0 ? name : BtlChrNameGet(game, actor) + u"は" + name, u"", time);
    // The turn ends here without passing through decide, so the marks that last one turn have to
    // be dropped here as well.
    game.btl_chr_flg[actor] &= mark::outlast_a_turn | mark::has_command;
    game.btlCountTime = time;
    end_turn_unused(game, btl::ends_action);
    BtlChrStatusMotionChk(game, actor);
    // With this mark BtlActQueTimeWaitGet adds the recoil of the skill stored in `selectSkillIdx`
    // above.
    if (!(traits_of(game, actor) & monster_trait::never_slowed)) game.other_flg |= action::recoil;
}

void finish(Rules& game)
{
    constexpr int time = 30;
    const int actor = actor_of(game);
    game.btlStatusChkPha = done;
    game.btl_pha = btl::chooses;
    game.BtlSkillActionDataSetFlg = false;
    game.btlCountTime = game.moji_time = time;
    // For the party these two marks last until the battler's own next turn; for enemies they are
    // left alone here.
    if (!is_enemy(game, actor)) game.btl_chr_flg[actor] &= ~(mark::sturdy | mark::endures);
    BtlChrStatusMotionChk(game, actor);
    clear_words(game);
}

// Serves two ways: as the phase for a command that was fixed before, and as the good end of
// decide.
void carry_out(Rules& game)
{
    BtlComboResetChk(game);
    game.act_chr_idx = static_cast<short>(actor_of(game));
    finish(game);
}

// --- Who may fall before acting ---

bool sudden_death(Rules& game)
{
    constexpr int chance = 25, effect = 6, time = 56;
    const int actor = actor_of(game);
    // Nothing is rolled unless the piece is worn. Rolls of 0 to 24 out of 100 strike.
    if (!soubi_kouka_chk(game, actor, worn::deathless) || srnd(game) % 100 >= chance) return false;
    game.battle_efe_idx = effect_request2(game, effect, actor, 0);
    game.btl_pha = btl::waits_for_stage;
    // Keeps countdown_ends from counting as well while this death is pending.
    game.countDownDeathFlg = true;
    BtlMessageReq(game, GetItemName(game.kouka_hatudou_soubi), u"の効果発動・・・", time);
    return true;
}

bool countdown_ends(Rules& game)
{
    constexpr int meteor_effect = 372;
    const int actor = actor_of(game);
    // BtlStatusChk can come back to this phase after the blow, as `btlStatusChkPha` has not moved
    // on. `dcounter_chk_flg` keeps the end of the countdown from being handled twice.
    if (game.countDownDeathFlg || game.dcounter_chk_flg || !(game.btl_chr_flg[actor] & mark::countdown)) return false;
    // BtlStatusCounterCtrl returns true when the turns have run out; until then the battle goes on
    // as usual.
    if (!BtlStatusCounterCtrl(game, actor, slot::countdown, mark::countdown, 1)) return false;
    game.dcounter_chk_flg = true;
    // At 0 either the meteor comes down as a delayed blow, or the battler's own strength is at an
    // end.
    if (game.btl_chr_flg2[actor] & mark2::meteor_falls) {
        game.btl_chr_flg2[actor] &= ~mark2::meteor_falls;
        game.btl_pha = btl::delayed_blow;
        game.battle_efe_idx = effect_request2(game, meteor_effect, actor, 0);
        BtlMessageReq(game, u"カウント０・・・隕石落下！！", u"", 90);
    } else {
        game.btl_pha = btl::waits_for_stage;
        game.countDownDeathFlg = true;
        BtlMessageReq(game, u"エネルギーを使い切った", u"", message_time);
    }
    return true;
}

void count_down(Rules& game)
{
    // If one of them strikes, the phase stays and `btl_pha` has changed, which makes BtlStatusChk
    // return.
    if (!sudden_death(game) && !countdown_ends(game)) game.btlStatusChkPha = heals;
}

// --- What heals and strengthens ---

class Gifts {
public:
    explicit Gifts(Rules& rules) : game(rules), actor(actor_of(rules)) {}

    bool any() const { return given; }
    int worn_by_actor(worn::Effect effect) { return soubi_kouka_chk(game, actor, effect); }
    // Enemies know no passive skills here; every source that asks through this gets 0 for them.
    int known_to_actor(passive::Skill skill) { return is_enemy(game, actor) ? 0 : PassiveParamGet(game, actor, skill); }
    // Takes the -1 of an absent hero too. Never true for the actor, for the fallen or when an
    // enemy acts, so the sources need no tests of their own.
    bool neighbour(int battler) const
    {
        return battler >= 0 && battler != actor && !is_enemy(game, actor) && game.btl_chr_hp[battler] > 0 &&
               beside(game, actor, battler);
    }

    void heal(int battler, int percent)
    {
        if (percent != 0) give(battler, static_cast<long>(game.btl_chr_hp_max[battler]) * percent / 100, damage::heal);
    }
    void give_sp(int battler, int percent)
    {
        if (percent != 0) give(battler, static_cast<long>(game.btl_chr_sp_max[battler]) * percent / 100, damage::sp);
    }
    // A negative stat means that there is none to raise; then nothing counts as given.
    void raise_something(int battler, int amount)
    {
        const int stat = BtlRandomChgStatsGet(game, battler, 0);
        if (stat < 0) return;
        change_stat(game, battler, stat, amount, wait);
        given = true;
    }
    // One source's gifts share a delay and the next source starts 20 later: 12, 32, 52. It moves
    // on even if the source gave nothing.
    void next() { wait += 20; }

    Rules& game;
    const int actor;

private:
    void give(int battler, long amount, int kind)
    {
        // Shares are rounded down and may vanish: 15 per cent of 6 is 0 and asks for nothing,
        // while 15 per cent of 250 gives 37.
        if (amount < 1) return;
        BtlDamageReqCtrl(game, battler, amount, kind, kind == damage::sp ? sp_number_time : number_time, wait, 0,
                         actor);
        given = true;
    }
    // `given` tells heal() whether there is anything on screen to wait for.
    int wait = 12;
    bool given = false;
};

void regenerate(Gifts& gifts)
{
    constexpr int percent = 15;
    Rules& game = gifts.game;
    if (!(game.btl_chr_flg3[gifts.actor] & mark3::regenerates)) return;
    // The turn in which the counter runs out heals no more.
    if (BtlStatusCounterCtrl(game, gifts.actor, slot::regeneration, mark3::regenerates, 3)) return;
    gifts.heal(gifts.actor, percent);
    gifts.next();
}

void heal_by_pieces(Gifts& gifts)
{
    if (const int percent = gifts.worn_by_actor(worn::regeneration)) gifts.heal(gifts.actor, percent), gifts.next();
    if (const int percent = gifts.worn_by_actor(worn::restores_mp)) gifts.give_sp(gifts.actor, percent), gifts.next();
    // Goes to the neighbours and not to the wearer, all with the same delay.
    if (const int percent = gifts.worn_by_actor(worn::shares_mp)) {
        for (int i = 0; i < members_of(gifts.game); ++i)
            if (gifts.neighbour(i)) gifts.give_sp(i, percent);
        gifts.next();
    }
}

void heal_by_skills(Gifts& gifts)
{
    constexpr std::array for_oneself{passive::recovers, passive::recovers_too};
    if (const int percent = gifts.known_to_actor(passive::heals_neighbours)) {
        for (int i = 0; i < members_of(gifts.game); ++i)
            if (gifts.neighbour(i)) gifts.heal(i, percent);
        gifts.next();
    }
    if (const int percent = gifts.known_to_actor(passive::heals_liora)) {
        if (const int friendly = battler_of_hero(gifts.game, liora); gifts.neighbour(friendly))
            gifts.heal(friendly, percent);
        gifts.next();
    }
    for (const passive::Skill skill : for_oneself)
        if (const int percent = gifts.known_to_actor(skill)) gifts.heal(gifts.actor, percent), gifts.next();
}

void raise_by_piece(Gifts& gifts)
{
    constexpr int chance = 20;
    const int amount = gifts.worn_by_actor(worn::may_strengthen);
    // The chance is rolled only if the piece is worn; the comma keeps the next delay under the
    // same condition.
    if (amount && by_chance(gifts.game, chance)) gifts.raise_something(gifts.actor, amount), gifts.next();
}

void dinner_time(Gifts& gifts)
{
    constexpr int not_before = 18, cool_time = 2;
    Rules& game = gifts.game;
    const int percent = gifts.known_to_actor(passive::dinner);
    // Works from `btl_all_trun` 19 on, and not again while `pskl_dinner_use_chk` is set.
    if (percent == 0 || game.pskl_dinner_use_chk || game.btl_all_trun <= not_before) return;
    game.pskl_dinner_use_chk = true;
    for (int i = 0; i < members_of(game); ++i) {
        if (game.btl_chr_hp[i] > 0) gifts.heal(i, percent);
        // Cool times get shorter for fallen members too; the healing is for those who stand.
        BtlSkillCoolTimeSub(game, i, cool_time);
    }
    gifts.next();
    BtlMessageReq(game, u"ディナータイムの効果発動！", u"", message_time);
    // Without this the clear_words at the end of the turn's start would wipe the message at once.
    game.statMsgClearFlg = false;
}

void strengthen_by_skills(Gifts& gifts)
{
    constexpr int effect = 969;
    Rules& game = gifts.game;
    // Every second time on average the amount is doubled.
    if (const int amount = gifts.known_to_actor(passive::strengthens))
        gifts.raise_something(gifts.actor, by_chance(game, 50) ? 2 * amount : amount), gifts.next();
    // The chance is rolled before it is known whether any stat is down.
    if (const int chance = gifts.known_to_actor(passive::shakes_off);
        chance && by_chance(game, chance) && game.btl_chr_stat[gifts.actor] & status::any_down) {
        BtlStatusFlgOff(game, gifts.actor, status::any_down);
        effect_request2(game, effect, gifts.actor, 0);
    }
    if (const int amount = gifts.known_to_actor(passive::cheers_arlo))
        if (const int friendly = battler_of_hero(game, arlo); gifts.neighbour(friendly))
            gifts.raise_something(friendly, amount), gifts.next();
}

void cheer(Gifts& gifts)
{
    for (int i = 0; i < members_of(gifts.game); ++i) {
        int amount = gifts.worn_by_actor(worn::cheers);
        // Rolled anew for each member: a steady 10 with this piece gives 25 or 40. Without either
        // piece the amount is 0 for everybody, so the first 0 ends the loop.
        if (gifts.worn_by_actor(worn::cheers_by_chance)) amount += by_chance(gifts.game, 50) ? 30 : 15;
        if (amount == 0) return;
        // Here each neighbour gets a delay of its own, so the raises appear one after another.
        if (gifts.neighbour(i)) gifts.raise_something(i, amount), gifts.next();
    }
}

void charge_orb(Gifts& gifts)
{
    constexpr int effect = 443;
    const int chance = gifts.known_to_actor(passive::charges_orbs);
    // An orb is no gift in the sense of Gifts::any, so heal() does not wait for its effect.
    if (chance == 0 || srnd(gifts.game) % 100 >= chance) return;
    BtlActOrbAdd(gifts.game, 1, orbs::party, 0);
    effect_request2(gifts.game, effect, gifts.actor, 0);
}

// Shows what was asked for and lets it count. True when that is done, or there was nothing.
bool settled(Rules& game, int mark)
{
    // Without the mark the answer is false; heal() and hurt() test it before they call.
    if (!(game.other_flg & mark)) return false;
    if (!shown(game)) return false;
    game.other_flg &= ~mark;
    // The numbers are shown first and take effect now. The mark is already gone, so this happens
    // once, and `btl_pha` returns to the status check so that BtlStatusChk goes on.
    BtlDamageCommit(game, 1);
    game.btl_pha = btl::checks_status;
    return true;
}

// Runs at least twice when something is given: the first call asks for the gifts and sets the
// mark, later ones wait for the display and then move on. With no gifts it passes to what hurts
// within the same step.
void heal(Rules& game)
{
    if (game.other_flg & action::turn_began) {
        if (settled(game, action::turn_began)) game.btlStatusChkPha = hurts;
        return;
    }
    Gifts gifts(game);
    // The order sets the delays and the order of the random rolls.
    for (const auto give : {regenerate, heal_by_pieces, heal_by_skills, raise_by_piece, dinner_time,
                            strengthen_by_skills, cheer, charge_orb})
        give(gifts);
    if (gifts.any())
        game.other_flg |= action::turn_began;
    else
        game.btlStatusChkPha = hurts;
}

// --- What hurts ---

bool poison(Rules& game, int actor, int wait)
{
    constexpr long most = 99'999;
    if (!(game.btl_chr_stat[actor] & status::poison)) return false;
    // When the poison runs out, its strong form goes with it and this turn does no harm.
    if (BtlStatusCounterCtrl(game, actor, slot::poison, status::poison, 0)) {
        game.btl_chr_flg[actor] &= ~mark::strong_poison;
        return false;
    }
    const int left = game.btl_chr_hp_write[actor];
    // Poison never takes the last point. This test also keeps the upper bound of the clamp below
    // at 1 or more.
    if (left < 2) return false;
    const long share = static_cast<long>(game.btl_chr_hp_max[actor]) * PoisonRateGet(game) / 100;
    // With 300 at most and a rate of 20 the harm is 60, or 90 if the poison is strong. With 50
    // left both become 49.
    long amount = std::clamp(share, 1L, std::min(most, left - 1L));
    if (game.btl_chr_flg[actor] & mark::strong_poison) amount = std::min(amount + amount / 2, left - 1L);
    BtlDamageReqCtrl(game, actor, -amount, damage::never_kills, number_time, wait, 0, actor);
    return true;
}

bool curse(Rules& game, int actor, int wait)
{
    if (!(game.btl_chr_stat[actor] & status::curse)) return false;
    // The counter goes first, so the curse gets shorter even when no stat is left to lower.
    if (BtlStatusCounterCtrl(game, actor, slot::curse, status::curse, 0) || IsBtlAllStatusDown(game, actor))
        return false;
    BtlRandParameterDownSet(game, actor, -30, 100, wait, 0, 0);
    return true;
}

bool lose_sp(Rules& game, int actor, int wait)
{
    const int percent = soubi_kouka_chk(game, actor, worn::costs_mp);
    if (percent == 0) return false;
    // Takes at least 1, unlike the gifts, which may round to nothing: 2 per cent of 40 still costs
    // 1.
    const long amount = std::max(static_cast<long>(game.btl_chr_sp_max[actor]) * percent / 100, 1L);
    BtlDamageReqCtrl(game, actor, -amount, damage::sp_only, number_time, wait, 0, actor);
    return true;
}

void hurt(Rules& game)
{
    const int actor = actor_of(game);
    // Second visit: the harm has been asked for and is shown, then settled. Only after that can it
    // be seen whether the battler still stands.
    if (game.other_flg & action::status_hurts) {
        if (!settled(game, action::status_hurts)) return;
        game.btlStatusChkPha = decides;
        if (game.btl_chr_hp[actor] > 0 && !(game.other_flg & action::ended_early)) return;
        game.renzoku_koudou_cnt = 0;
        end_action(game);
        // Makes BtlActQueTimeWaitGet leave out the recoil, and IsBtlRepeat refuse another turn.
        game.other_flg |= action::ended_early;
        return;
    }
    // What strikes is shown 20 apart, at 6, 26 and 46; what does not strike leaves no gap.
    int wait = 6;
    bool any = false;
    for (const auto strike : {poison, curse, lose_sp})
        if (strike(game, actor, wait)) {
            any = true;
            wait += 20;
        }
    if (any)
        game.other_flg |= action::status_hurts;
    else
        game.btlStatusChkPha = decides;
}

// --- One turn less of everything ---

struct Timed {
    // A mask may hold two flags that share one counter, such as a stat raised or lowered.
    int word, mask, slot; // 0 btl_chr_stat, 1 to 3 the words of marks
};
// A mark ends by itself only if it has a row here with the right word and slot. Poison, curse,
// regeneration and countdown are counted in their own phases; a row here would cost them two turns
// at a time.
constexpr std::array timed_marks{Timed{1, mark::no_magic, slot::no_magic},
                                 Timed{1, mark::no_damage, slot::no_damage},
                                 Timed{2, mark2::strike_prepared, slot::prepared_strike},
                                 Timed{2, mark2::has_feinted, slot::feint},
                                 Timed{2, mark2::claws_prepared, slot::prepared_claws},
                                 Timed{2, mark2::force_gathered, slot::gathered_force},
                                 Timed{2, mark2::arrow_prepared, slot::prepared_arrow},
                                 Timed{2, mark2::after_first_step, slot::first_step},
                                 Timed{2, mark2::after_second_step, slot::second_step},
                                 Timed{2, mark2::after_third_step, slot::third_step},
                                 Timed{3, mark3::reckless, slot::reckless},
                                 Timed{3, mark3::guarded, slot::guard},
                                 Timed{2, mark2::berserk, slot::berserk},
                                 Timed{1, mark::strikes_back, slot::strikes_back},
                                 Timed{2, mark2::magic_mirror | mark2::blow_mirror, slot::mirror},
                                 Timed{2, mark2::softens_magic | mark2::softens_blows, slot::softening},
                                 Timed{2, mark2::sure_criticals, slot::sure_criticals},
                                 Timed{3, mark3::no_ailment, slot::no_ailment},
                                 Timed{3, mark3::slow_after_skill, slot::slow_after_skill},
                                 Timed{1, mark::fierce, slot::fierce},
                                 Timed{3, mark3::charged, slot::charge},
                                 Timed{3, mark3::def_to_atk_prepared, slot::def_to_atk},
                                 Timed{3, mark3::distracted, slot::distraction},
                                 Timed{0, status::str_up | status::str_down, slot::str},
                                 Timed{0, status::def_up | status::def_down, slot::def},
                                 Timed{0, status::agl_up | status::agl_down, slot::agl},
                                 Timed{0, status::mnd_up | status::mnd_down, slot::mnd},
                                 Timed{0, status::frostbite, slot::frost},
                                 Timed{0, status::seal, slot::seal}};

int word_of(const Rules& game, int battler, int word)
{
    // The order has to match the numbers in Timed::word.
    const std::array words{&game.btl_chr_stat, &game.btl_chr_flg, &game.btl_chr_flg2, &game.btl_chr_flg3};
    return (*words[word])[battler];
}

// One turn less of it. True while it lasts on; false also for who never had it.
bool count_turn(Rules& game, int battler, const Timed& timed)
{
    // The flag is tested first, so a counter is not touched for a battler without the mark.
    return word_of(game, battler, timed.word) & timed.mask &&
           !BtlStatusCounterCtrl(game, battler, timed.slot, timed.mask, timed.word);
}

void pass_turn(Rules& game, int actor)
{
    constexpr int mirrors = mark::magic_mirror | mark::blow_mirror, // one barrier at a time
        barriers = mark3::magic_barrier | mark3::blow_barrier | mark3::magic_wall | mark3::absorbs_magic;
    // Mirrors and barriers share `slot::barrier`. Just one of the two groups is counted, or the
    // slot would lose two turns at once.
    const bool mirrored = game.btl_chr_flg[actor] & mirrors;
    count_turn(game, actor, mirrored ? Timed{1, mirrors, slot::barrier} : Timed{3, barriers, slot::barrier});
    for (const Timed& timed : timed_marks) count_turn(game, actor, timed);
}

// --- May it act? ---

bool falls_asleep(Rules& game, int actor)
{
    // Needs the singer among the battlers, and affects enemies only. No roll is made when the
    // chance is 0.
    const int singer = battler_of_hero(game, liora);
    if (!is_enemy(game, actor) || singer < 0) return false;
    const int chance = FarstRoleKoukaGet(game, singer, role_ability::sleepy_enemies);
    return chance && by_chance(game, chance);
}

// Every check runs even after one has hit, so that each ailment loses its turn. The last hit wins:
// a battler both paralysed and frozen is reported as frozen.
int what_hinders(Rules& game, int actor)
{
    int why = 0;
    if (count_turn(game, actor, {0, status::paralysis, slot::paralysis})) why = words::paralysed;
    if (falls_asleep(game, actor)) why = words::drowsy;
    if (count_turn(game, actor, {0, status::helpless, slot::helpless})) why = words::helpless;
    if (count_turn(game, actor, {0, status::frozen, slot::frost})) why = words::frozen;
    if (count_turn(game, actor, {3, mark3::flinches, slot::flinch})) why = words::flinches;
    // A flinch costs one turn at most, whatever its counter still says.
    game.btl_chr_flg3[actor] &= ~mark3::flinches;
    return why;
}

void tell_why(Rules& game, int actor, int why)
{
    constexpr int time = 24;
    game.unableActFlg = true;
    game.btl_pha = btl::waits_for_stage;
    game.btlCountTime = game.moji_time = time;
    // Keeps the message through the clear_words that decide calls right after.
    game.statMsgClearFlg = false;
    const std::u16string_view text = why == words::paralysed  ? u"はマヒで動けない"
                                     : why == words::frozen   ? u"は凍って動けない"
                                     : why == words::flinches ? u"はひるんで動けない"
                                     : why == words::drowsy   ? u"は眠気で動けない"
                                                              : u"";
    // The helpless get no sentence, only the flag set below.
    if (!text.empty()) BtlMessageReq(game, BtlChrNameGet(game, actor), text, message_time);
    game.btl_moji_flg |= why;
}

void rest(Rules& game, const std::u16string& words, int state)
{
    BtlMessageReq(game, words, u"", message_time);
    game.btlCountTime = game.moji_time = message_time;
    game.statMsgClearFlg = false;
    end_turn_unused(game, state);
}

bool stays_put(Rules& game, int actor)
{
    // A battler who was turned round spends the whole turn on turning back.
    if (game.btl_chr_vector[actor]) {
        game.btl_chr_vector[actor] = 0;
        const auto& scale = game.btl_chr_scale[actor];
        BtlObjScaleChgReq(game, actor, scale[0], scale[1], scale[2], 0, 0);
        game.chr_hanten_reset_flg = true;
        end_turn_unused(game, btl::waits_for_stage);
        return true;
    }
    // One turn of waiting is used up per visit. As decide asks this only when nothing else
    // hinders, paralysed or frozen turns do not count towards it.
    if (game.active_taiki[actor] >= 1) {
        --game.active_taiki[actor];
        rest(game, u"リミッター解除の反動によりまだ動けない・・・", btl::waits_for_stage);
        return true;
    }
    const int monster = is_enemy(game, actor) ? game.btl_emy_no[actor - game.btl_ply_max] : -1;
    // Applies to shells and mimics only while their agility is 0; with any other value they act
    // like the rest.
    if (!(is_shell(monster) || is_mimic(monster)) || game.btl_chr_agl[actor] != 0) return false;
    rest(game, BtlChrNameGet(game, actor) + u"は微動だにしない・・・", btl::ends_action);
    return true;
}

void decide(Rules& game)
{
    const int actor = actor_of(game);
    // Comes before the question whether the battler can act, so changes get shorter on lost turns
    // too.
    pass_turn(game, actor);
    const int why = what_hinders(game, actor);
    if (why != 0) tell_why(game, actor, why);
    // carry_out clears the words itself through finish. What follows is for a lost turn, where the
    // short-lived marks are dropped but a fixed command is kept for later.
    if (why == 0 && !stays_put(game, actor)) return carry_out(game);
    game.btl_chr_flg[actor] &= mark::outlast_a_turn | mark::has_command;
    BtlChrStatusMotionChk(game, actor);
    clear_words(game);
}

// Indexed by Phase. The gap stands for 4, which has no phase, and `done` lies behind the end, so
// both have no step.
constexpr std::array<void (*)(Rules&), 8> phases{begin,   tell_of_skill, carry_out, count_down,
                                                 nullptr, heal,          hurt,      decide};

}

void BtlStatusChk(Rules& game)
{
    game.btl_com_dat = command::turn_start;
    // Time to return: the step left the phase as it was and waits for the display, the start is
    // done, or `btl_pha` has gone elsewhere.
    const auto waits = [&](int before) {
        return game.btlStatusChkPha == before || game.btlStatusChkPha == done || game.btl_pha != btl::checks_status;
    };
    for (int phase = game.btlStatusChkPha;; phase = game.btlStatusChkPha) {
        if (const auto step = row_or(phases, phase, nullptr)) step(game);
        // The first phase always ends the call. After that, a battler with nothing to heal, suffer
        // or hinder it runs through 3, 5, 6, 7 and 8 in a single call.
        if (phase == begins || waits(phase)) return;
    }
}

bool IsBtlStatusChk(const Rules& game)
{
    if (game.daishouFastTurnFlg) return false;
    if (game.eventSkillSetFlg) return true;
    const int actor = actor_of(game);
    // A fixed command skips the full check only if the battler can act and is not turned round.
    return !has_command(game) || game.btl_chr_stat[actor] & status::cannot_act || IsBtlChrHanten(game, actor);
}

int PoisonRateGet(const Rules& game)
{
    constexpr int on_party = 20, in_event = 4, usual = 20;
    const int actor = actor_of(game);
    if (!is_enemy(game, actor)) return on_party;
    // In battles that are not normal the rate is 4, whatever the enemy's size, and it is not
    // halved.
    if (!game.normalBtlMode) return in_event;
    const int size = game.btl_chr_size[actor];
    const bool huge = size == enemy_size::whole_grid || size == 7,
               large = size == enemy_size::rank || size == enemy_size::lane;
    const int rate = huge ? 10 : large ? 15 : usual;
    // Halves in whole numbers: 20 becomes 10, 15 becomes 7 and 10 becomes 5.
    return game.btl_chr_flg2[actor] & mark2::big ? rate / 2 : rate;
}

int CanActGet(const Rules& game, int mode)
{
    enum { party, enemies };
    const int first = mode == enemies ? game.btl_ply_max : 0;
    // Dolls are left out on the party's side. Any other mode gives an empty range and so 0.
    const int end = mode == party ? members_of(game) : mode == enemies ? game.btl_chr_max : 0;
    int count = 0;
    for (int i = first; i < end; ++i) count += BtlCanActChk(game, i);
    return count;
}

int BtlSkillCoolTimeSub(Rules& game, int battler, int sub)
{
    constexpr int of_roles = 60, first_sublimation = 240, of_sublimations = 26;
    // Enemies and dolls have no cool times here, and a thirsty frog on the field stops the
    // shortening for everybody.
    if (battler >= members_of(game) || BtlHitogataHaichiChk(game, doll::thirsty_frog) >= 0) return 0;
    const int hero = character_of(game, battler);
    if (hero < 0 || hero > 3) return 0;
    // A time of 0 is left alone and none goes below 0: 1 less 2 is 0.
    const auto shorten = [&](int first, int count) {
        for (int i = first; i < first + count; ++i)
            if (short& time = game.btlSkillCoolTime[i]; time >= 1) time = static_cast<short>(std::max(time - sub, 0));
    };
    // The table holds 60 places for each of four heroes, then 26 for each from 240 on. Hero 2 has
    // 120 to 179 and 292 to 317.
    shorten(hero * of_roles, of_roles);
    shorten(first_sublimation + hero * of_sublimations, of_sublimations);
    // Says that the battler was eligible, not that any time was still running.
    return 1;
}
