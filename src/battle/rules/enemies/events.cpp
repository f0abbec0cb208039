// What enemies say and do between turns: rules of their think programs that name an event. Several may come one after
// another before the turn goes on.
#include "battle/flow/flow.h"
#include "battle/rules/enemies/thinking.h"
#include "battle/rules/requests.h"
#include "battle/rules/targets.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/battle_texts.h"
#include "data/skills.h"
#include "party/party.h"
#include "script/script.h"

#include <algorithm>

namespace {

// Lets enemies speak, flee, act again or use a skill between turns. BtlEmyEventChk goes through
// the enemies, and due_event gives the first rule of a think program that names an event, is not
// yet marked and whose conditions hold; the pair goes into emyThinkChr and emyThinkNo.
// BtlEmyEventSet then carries that rule out, so it relies on the pair being set. Most events end
// through end_event, which marks the rule and sets the phase back to checks_events; a skill takes
// its own way out. When nothing is due, the check itself moves the phase on.
bool is_said(int event)
{
    return event == ThinkRule::speak || event == ThinkRule::be_quiet || event == ThinkRule::speak_too;
}

// With `all` the fallen must equal the members, so one fallen of three is enough only without it.
// Only the first members_of entries count, not the enemies behind them.
bool someone_fell(const Rules& game, bool all)
{
    const int members = members_of(game);
    const auto fallen =
        std::count_if(game.btl_chr_hp.begin(), game.btl_chr_hp.begin() + members, [](int hp) { return hp <= 0; });
    return all ? fallen == members : fallen > 0;
}

bool fights(const Rules& game, int character)
{
    const auto formation = game.scr_hensu.begin() + word.formation;
    const auto end = formation + members_of(game);
    return std::find(formation, end, character) != end;
}

int count_mirrors(const Rules& game)
{
    int count = 0;
    // The comparison yields 0 or 1, so a living member with both mirrors still counts once, and a
    // fallen one with a mirror doesn't count.
    for (int i = 0; i < game.btl_ply_max; ++i)
        count += game.btl_chr_hp[i] > 0 && game.btl_chr_flg[i] & (mark::magic_mirror | mark::blow_mirror);
    return count;
}

// Some conditions are met at any time, others only as the enemy's own turn begins.
bool holds_now(Rules& game, int battler, const ThinkRule& rule)
{
    // A parameter of 4 asks for the whole party to have fallen; any other value asks for at least
    // one.
    constexpr int all_members = 4;
    const bool own_turn = battler == actor_of(game);
    switch (rule.condition) {
    case ThinkRule::members_fell: return someone_fell(game, rule.parameter == all_members);
    case ThinkRule::hero_fights: return fights(game, rule.parameter);
    case ThinkRule::ally_able: return ally_is_able(game, rule.parameter, status::cannot_use_skills);
    case ThinkRule::turn_of_battle: return game.btl_all_trun == rule.parameter;
    case ThinkRule::mirrors_at_least: return own_turn && count_mirrors(game) >= rule.parameter;
    case ThinkRule::hp_at_most:
    case ThinkRule::in_act_over:
    case ThinkRule::perhaps_in_act_over: return condition_holds(game, battler, rule);
    default: return own_turn && condition_holds(game, battler, rule);
    }
}

bool IsBtlEmyEventErr(const Rules& game, int battler, int event)
{
    // An enemy that can't use skills passes over its skill rule without marking it, so the rule
    // can still come due later. Other events are not held back.
    return event == ThinkRule::skill_at_once && game.btl_chr_stat[battler] & status::cannot_use_skills;
}

int due_event(Rules& game, int enemy)
{
    const int battler = game.btl_ply_max + enemy;
    int number = 0;
    for (const ThinkRule& rule : think_program(game, enemy)) {
        // Marked rules and rules without an event drop out first, so their conditions are never
        // evaluated.
        if (!game.btl_emy_ev_chk[enemy][number] && rule.action >= first_event && holds_now(game, battler, rule) &&
            BtlEmyAdditionalConditionCheck(game, rule.check) && !IsBtlEmyEventErr(game, battler, rule.action))
            return number;
        // The number has to grow for rules that are passed over too: it is the index into both the
        // program and the marks of btl_emy_ev_chk.
        ++number;
    }
    return -1;
}

bool listens(const Rules& game, int battler)
{
    return game.btl_chr_hp[battler] > 0 && !(game.btl_chr_flg[battler] & mark::has_command) && !is_doll(game, battler);
}

// --- Carrying out ---

void begin_speech(Rules& game, int line)
{
    constexpr short steps = 240, steps_in_usual_battles = 180;
    // BtlEmyEventSet may run again while a speech is under way. The start time is then no longer
    // 0, and this return keeps the speech from starting anew.
    if (game.startBtlCountTime != 0) return;
    const short time = game.normalBtlMode ? steps_in_usual_battles : steps;
    game.kaiwa_flg = true;
    game.btl_moji_flg |= words::speech;
    game.startBtlCountTime = steps;
    game.Attack_Target = -1;
    BtlEmyMessageSet(game, line, time);
    game.btlCountTime = game.moji_time = time;
}

int area_of_skill(Rules& game, int actor, int skill_number)
{
    const Skill& skill = skill_data(skill_number);
    // Gives the area of the first enemy that passes the test, or the actor's own area if none
    // does.
    const auto area_of = [&](auto&& test) {
        for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i)
            if (test(i)) return game.btl_chr_area[i];
        return game.btl_chr_area[actor];
    };
    if (IsBtlSkillTargetMeType(skill.range, true)) return game.btl_chr_area[actor];
    if (skill.effect == skill_effect::revive) return area_of([&](int i) { return game.btl_chr_hp[i] <= 0; });
    if (IsSupportTypeSkill(skill_number))
        return area_of([&](int i) { return IsNonMeSkill(skill_number) && i != actor && game.btl_chr_hp[i] > 0; });
    // From here on the skill is aimed at the party. The command and the skill are stored before
    // BtlEmySkillTargetSet is called, and its result is picked up from btl_chr_skill_tag.
    game.btl_com_dat = command::magic;
    game.selectSkillIdx = static_cast<short>(skill_number);
    // Attack_Target may be -1, as begin_speech leaves it, and that can't be an index.
    const int target = std::max<int>(game.Attack_Target, 0);
    BtlEmySkillTargetSet(game, actor, game.btl_chr_area[target]);
    return game.btl_chr_skill_tag[actor];
}

void use_skill_at_once(Rules& game, int skill)
{
    const int actor = actor_of(game);
    game.btl_chr_skill[actor] = static_cast<short>(skill);
    // The target has to be drawn before area_of_skill, which reads Attack_Target.
    game.Attack_Target = static_cast<short>(BtlRandomTargetGet(game));
    game.btl_chr_skill_tag[actor] = static_cast<sbyte>(area_of_skill(game, actor, skill));
    game.btl_pha = btl::checks_status;
    game.btlStatusChkPha = 0;
    // With a command set, listens turns this battler down, so it starts no further event while the
    // mark stands.
    game.btl_chr_flg[actor] |= mark::has_command;
    game.btlCountTime = 0;
    game.eventSkillSetFlg = true;
    BtlComboResetChk(game);
    game.act_chr_idx = static_cast<short>(actor);
    // BtlEmyEventSet returns right after this function and never gets to end_event, so the rule is
    // marked here.
    BtlEmyEventEndSet(game, game.emyThinkChr);
}

void carry_out(Rules& game, const ThinkRule& rule)
{
    const int actor = actor_of(game);
    switch (rule.action) {
    case ThinkRule::speak:
    case ThinkRule::speak_too: return begin_speech(game, rule.value);
    case ThinkRule::order_escape:
        game.btl_ranaway_flg = true;
        game.btlCountTime = 0;
        return;
    case ThinkRule::act_again:
        game.btl_chr_flg2[actor] |= mark2::acts_again;
        game.btl_chr_turn[actor] = 0;
        return;
    case ThinkRule::second_action: game.two_active_flg = true; return;
    case ThinkRule::set_orbs:
        // useActOrbValue is counted from the first enemy, so a party member as actor would give a
        // negative index.
        if (is_enemy(game, actor)) game.useActOrbValue[actor - game.btl_ply_max] = rule.value;
        return;
    }
}

void end_event(Rules& game, int event)
{
    const int speaker = game.emyThinkChr;
    game.btl_pha = btl::checks_events;
    if (!is_said(event)) return BtlEmyEventEndSet(game, speaker);
    game.kaiwa_flg = false;
    BtlMessageClear(game);
    // What is said is marked for all enemies of the speaker's kind, the speaker included, so that
    // twins don't repeat the line. Their programs are indexed with the same rule number.
    for (int enemy = 0; enemy < game.btl_emy_all_max; ++enemy)
        if (game.btl_emy_no[enemy] == game.btl_emy_no[speaker]) BtlEmyEventEndSet(game, enemy);
}

}

void BtlEmyEventChk(Rules& game)
{
    // A start time of 0 is what lets begin_speech start the next speech.
    game.startBtlCountTime = 0;
    game.btlAction = 0;
    for (int enemy = 0; enemy < game.btl_emy_all_max; ++enemy) {
        const int number = listens(game, game.btl_ply_max + enemy) ? due_event(game, enemy) : -1;
        if (number < 0) continue;
        game.emyThinkChr = static_cast<sbyte>(enemy);
        game.emyThinkNo = static_cast<short>(number);
        return;
    }
    // Nothing is due any more. A party that has fallen altogether goes to ends_action, any other
    // to checks_status, and the step counter of the chosen phase starts at 0.
    const bool party_lies = game.btl_ply_death == game.btl_ply_max;
    game.btl_pha = party_lies ? btl::ends_action : btl::checks_status;
    (party_lies ? game.btlPhaEndChk : game.btlStatusChkPha) = 0;
}

void BtlEmyEventSet(Rules& game)
{
    const ThinkRule& rule = think_program(game, game.emyThinkChr)[game.emyThinkNo];
    if (rule.action == ThinkRule::skill_at_once) return use_skill_at_once(game, rule.value);
    carry_out(game, rule);
    // A speech has set btlCountTime and stays open until a later call finds it at 0. An order to
    // escape sets it to 0 itself and so ends within the same call.
    if (game.btlCountTime == 0) end_event(game, rule.action);
}

bool cut_speech_short(Rules& game)
{
    constexpr int moment = 45;
    // startBtlCountTime is 240 for every speech, so the limit is 195. A speech of 240 steps has to
    // run a while first; one of 180 is below the limit from the start.
    const bool can_be_cut = game.btl_moji_flg & words::speech && game.moji_time < game.startBtlCountTime - moment;
    if (can_be_cut) game.moji_time = game.btlCountTime = 1;
    return can_be_cut;
}

void BtlEmyEventEndSet(Rules& game, int enemy)
{
    constexpr sbyte most = 127;
    game.btl_emy_ev_chk[enemy][game.emyThinkNo] = true;
    sbyte& used = game.btl_emy_ev_cnt[enemy][game.emyThinkNo];
    // The count stops at 127, the most an sbyte holds, instead of wrapping to a negative number.
    if (used < most) ++used;
}

void BtlEmyMessageSet(Rules& game, int line, int steps)
{
    BtlMessageReq(game, get_pname_chg(game, row_or(btl_msg_tbl, line)), u"", steps);
}
