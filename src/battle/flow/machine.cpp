// The battle's main phase: a table of states, each with the step that it takes, and what runs after every step.
#include "battle/battle.h"
#include "battle/flow/states.h"
#include "battle/rules/act_over.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/enemies.h"
#include "battle/rules/items.h"
#include "battle/rules/requests.h"
#include "battle/rules/rewards.h"
#include "battle/rules/skill_action.h"
#include "battle/rules/turn_order.h"
#include "battle/rules/turn_start.h"
#include "battle/rules/who.h"
#include "battle/screens/screens.h"
#include "battle/stage/stage.h"
#include "core/phases.h"
#include "core/table.h"
#include "core/text.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "field/field.h"
#include "input/input.h"
#include "party/party.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// --- The states of a turn. A step answers whether the next state runs at once. ---

enum Then { waits, goes_on };
using Step = Then (*)(gameSystem&);

// Changes the state and lets it run within the same step. Steps that set btl_pha themselves and
// answer waits leave the new state for the next step.
Then enter(gameSystem& game, int state)
{
    game.btl_pha = state;
    return goes_on;
}

Then open(gameSystem& game)
{
    const bool again = game.btl_retry_flg || game.mayose_btl_retry_flg;
    // The words of a first strike or an ambush hold up the opening while they are shown.
    if (!again && game.btl_moji_flg & (words::first_strike | words::ambush)) return waits;
    if (game.btl_start_mov && game.btl_start_mov_wait > 0) {
        // steps_of may take off more than 1 at once. If it gives 3, a wait of 28 is used up in the
        // tenth step, where max turns 1 - 3 into 0.
        game.btl_start_mov_wait = static_cast<short>(std::max(game.btl_start_mov_wait - steps_of(game), 0));
        return waits;
    }
    game.btl_start_mov = false;
    if (game.normalBtlMode)
        for (sbyte& program : game.btl_emy_skl_tbl_no) program = static_cast<sbyte>(srnd(game) % 3);
    game.btl_pha = btl::waits_for_a_turn;
    return waits;
}

Then wait_for_a_turn(gameSystem& game)
{
    // A turn begins when somebody is ready, no message is up and nobody is moving.
    if (!game.act_chr_flg || game.moji_time != 0 || game.chr_move_flg) return waits;
    BtlInitEveryTurn(game);
    // check_status works through its stages from here up to 8, so the count must start anew each
    // turn.
    game.btlStatusChkPha = 0;
    return enter(game, btl::checks_events);
}

Then check_events(gameSystem& game)
{
    enum { variants = 5, treasure = 8 };
    // BtlChartSet has then already changed the state. When the picture is closed this state runs
    // again, finds the lesson's flag set and goes on below.
    if (game.emy_heni_flg && BtlChartSet(game, variants)) return waits;
    if (game.emy_taru_iwa_flg && BtlChartSet(game, treasure)) return waits;
    // The answer comes back in btl_pha: checks_status and ends_action are taken as they stand, and
    // anything else means that an event has to run.
    BtlEmyEventChk(game);
    if (game.btl_pha != btl::checks_status && game.btl_pha != btl::ends_action) return enter(game, btl::runs_event);
    // An act over passes by the status check and goes straight to the choice.
    if (game.btl_pha == btl::checks_status && game.isActOver) game.btl_pha = btl::chooses;
    return waits;
}

Then run_event(gameSystem& game)
{
    // A press that cut a speech short is used up, so the event below doesn't take it for an answer
    // of its own.
    if (game.joyTrg & confirm_keys && cut_speech_short(game)) {
        snd_req_sub(game, confirm_sound, 1);
        game.joyTrg &= ~confirm_keys;
    }
    BtlEmyEventSet(game);
    // The event says that it has ended by setting checks_status. That state then runs at once,
    // except in an act over being played, which goes on to the choice in the next step.
    if (game.btl_pha != btl::checks_status) return waits;
    if (!game.isActOverPlay) return goes_on;
    game.btl_pha = btl::chooses;
    return waits;
}

Then check_status(gameSystem& game)
{
    constexpr int done = 8;
    BtlStatusChk(game);
    return game.btlStatusChkPha == done ? enter(game, btl::chooses) : waits;
}

Then choose(gameSystem& game)
{
    if (game.command_ini_wait_time > 0) {
        --game.command_ini_wait_time;
        return waits;
    }
    // This may change the state itself, and then nobody is asked for a command in this step.
    BtlHitogataSkillSet(game);
    if (game.btl_pha != btl::chooses) return waits;
    const int actor = actor_of(game);
    // A command that has already been given is carried out; otherwise the actor, enemy or member,
    // has to find one first.
    if (game.btl_chr_flg[actor] & mark::has_command)
        BtlSkillActionDataSet(game);
    else
        is_enemy(game, actor) ? BtlEmyCommandCtrl(game) : BtlPlyCommandCtrl(game);
    return waits;
}

Then begin_act_over(gameSystem& game)
{
    if (game.commandWait >= 1) game.commandWait = static_cast<short>(game.commandWait - steps_of(game));
    // The wait can fall below 0 when steps_of takes more than is left, so the test is for more
    // than 0 rather than for 0 itself.
    if (game.commandWait > 0) return waits;
    game.btl_pha = btl::chooses;
    if (!game.isActOver) return waits;
    if (IsBtlChrActionTurn(game)) {
        BtlActionActOverInit(game);
        return waits;
    }
    // The act over passes through the events as a turn of its own. check_events and run_event look
    // at isActOver and isActOverPlay to leave out the status check.
    game.isActOverPlay = true;
    ++game.actOverPlayIdx;
    ++game.btl_chr_turn[actor_of(game)];
    game.btl_pha = btl::checks_events;
    return waits;
}

// Fits a function without an answer into the table. It gives waits, so a state that the function
// sets begins in the next step.
template <void (*step)(gameSystem&)> Then run(gameSystem& game) { return step(game), waits; }
template <void (*step)(Rules&)> Then run_rules(gameSystem& game) { return step(game), waits; }
Then commit(gameSystem& game) { return commit_damage(game), waits; }

Then count_rewards(gameSystem& game)
{
    if (const int stones = BtlResultInit(game); stones > 0) kakin_dat_add(game, stones, true);
    draw_2d_req_init(game);
    white_fog_off(game);
    return enter(game, btl::shows_results);
}

constexpr auto states = [] {
    // Entries that aren't set are null, and btl_main_ctrl stops at them. The table is built at
    // compile time, so a state numbered 54 or more would not compile here.
    std::array<Step, 54> steps{}; // the states that are missing here rest
    steps[btl::opens] = open;
    steps[btl::waits_for_a_turn] = wait_for_a_turn;
    steps[btl::checks_events] = check_events;
    steps[btl::runs_event] = run_event;
    steps[btl::checks_status] = check_status;
    steps[btl::chooses] = choose;
    steps[btl::acts] = run<BtlActionCtrl>;
    steps[btl::ends_action] = run<BtlPhaEnd>;
    steps[btl::aims_at_party] = run<BtlChrSelectCtrl>;
    steps[btl::aims_at_enemies] = run<BtlEmySelectCtrl>;
    steps[btl::lists_items] = steps[btl::lists_skills] = run<BtlSelectItemAndSkillCtrl>;
    steps[btl::escapes] = run<BtlPlyEscapeCtrl>;
    steps[btl::asks_to_escape] = run<BtlPlyEscapeAskCtrl>;
    steps[btl::begins_act_over] = begin_act_over;
    steps[btl::waits_for_stage] = [](gameSystem& game) {
        return wait_for_stage(game) ? enter(game, btl::commits_damage) : waits;
    };
    steps[btl::commits_damage] = commit;
    steps[btl::delayed_blow] = run_rules<strike_late>;
    // From here the states can hand on to one another within one step, through over, hands_over
    // and counts_rewards to the results, unless the victory or the handing over needs longer.
    steps[btl::won] = [](gameSystem& game) { return show_victory(game) ? enter(game, btl::over) : waits; };
    steps[btl::over] = [](gameSystem& game) { return end_fight(game), enter(game, btl::hands_over); };
    steps[btl::hands_over] = [](gameSystem& game) {
        return hand_over(game) ? enter(game, btl::counts_rewards) : waits;
    };
    steps[btl::counts_rewards] = count_rewards;
    steps[btl::shows_results] = [](gameSystem& game) {
        game.sftKeyChg = game.sftKeyChg2 = label_none;
        return BtlResultCtrl(game), waits;
    };
    steps[btl::wiped_out] = run<show_defeat>;
    steps[btl::shows_chart] = run<BtlChartCtrl>;
    return steps;
}();

// --- Around the states ---

// A key, a touch or the screen's own wish ends the automatic battle, but not the press that began it; a treasure that
// is being told is read first.
void end_auto_battle(gameSystem& game)
{
    if (game.btl_moji_flg & words::waits_for_tap || !game.battle_flg || game.battle_end_flg) return;
    const bool asked = game.joyOldOffTrg & (_KEY_DIR_SELECT | _KEY_DIR_25) || game.battle_auto_cancel;
    // btl_auto_flg says that the automatic battle runs, btl_auto_flg_keep that it is wished for.
    // Just the wish is withdrawn below; BtlAutoChangeChk is what switches.
    if (!asked || !game.btl_auto_flg || !game.btl_auto_flg_keep) return;
    const bool tells_of_things = game.steal_msg_draw_idx != game.steal_msg_idx || game.takara_num > 0;
    // Returning here leaves battle_auto_cancel set, so the screen's wish is met in a later step; a
    // key has to be pressed again.
    if (game.btl_pha == btl::ends_action && game.moji_time > 0 && tells_of_things) return;
    snd_req_sub(game, confirm_sound, 1);
    game.battle_auto_cancel = game.btl_auto_flg_keep = false;
}

// A conversation can be skipped once it has been up for a while.
void skip_conversation(gameSystem& game)
{
    constexpr int at_least = 20;
    // btlCountTime runs down from startBtlCountTime, so the difference is how long the words have
    // been up: begun at 120 and now at 100 makes 20, just enough.
    if (game.kaiwa_flg && game.btl_pha == btl::runs_event && game.joyOldOffTrg & _KEY_DIR_SELECT &&
        game.startBtlCountTime - game.btlCountTime >= at_least)
        game.btlCountTime = 0;
}

void vibrate(gameSystem& game)
{
    // The phone shakes once, in the step that brings the count to 0; afterwards this line returns.
    if (game.btlCritiaclVibrationWait <= 0) return;
    constexpr int strength = 12;
    game.btlCritiaclVibrationWait = static_cast<short>(std::max(game.btlCritiaclVibrationWait - steps_of(game), 0));
    if (game.btlCritiaclVibrationWait == 0) vib_time_set(game, strength);
}

void pass_time(gameSystem& game)
{
    run_shown_damage(game);
    BtlMessageCtrl(game);
    skip_conversation(game);
    BtlTimeCtrl(game);
    vibrate(game);
    BtlComboDrawControl(game);
    efe_control(game);
    // The queue of turns stands still in a quick battle, once the fight is decided, and while the
    // state is chooses.
    const bool over =
        game.gamPha == phase_after_last_blow || game.result_start_flg || game.btlWinFlg || is_quick_battle(game);
    if (!over && game.btl_pha != btl::chooses) BtlActQueCtrl(game);
}

bool waits_for_player(const Rules& game)
{
    switch (game.btl_pha) {
    // An enemy or the automatic battle choosing doesn't count as waiting, so a choice that never
    // comes is noticed.
    case btl::chooses: return !is_enemy(game, actor_of(game)) && !game.btl_auto_flg;
    case btl::aims_at_party:
    case btl::aims_at_enemies:
    case btl::lists_items:
    case btl::lists_skills:
    case btl::asks_to_escape:
    case btl::shows_results:
    case btl::shows_chart:
    case btl::wiped_out: return true;
    default: return false;
    }
}

}

// A battle must never hang: whatever lasts for ten seconds without waiting for a key is told with all that may hold it.
void watch_for_standstill(Rules& game)
{
    constexpr int patience = 600;
    const std::array<int, 3> now{game.btl_pha, game.btlPhaEndChk, game.btlStatusChkPha};
    // A change in any of the three numbers, or a state that waits for the player, starts the count
    // anew.
    if (now != game.watched_state || waits_for_player(game)) {
        game.watched_state = now;
        game.watched_steps = 0;
        return;
    }
    // Equal rather than at least, so the line is put together once for each standstill, in the
    // 600th step. It is just logged; the battle's state isn't touched.
    if (++game.watched_steps != patience) return;
    const int actor = actor_of(game);
    std::string line = "battle " + std::to_string(battle_of(game)) + " stands still:";
    const auto tell = [&](const char* name, long value) {
        line += std::string(" ") + name + " " + std::to_string(value);
    };
    tell("state", game.btl_pha);
    tell("end", game.btlPhaEndChk);
    tell("turn start", game.btlStatusChkPha);
    tell("actor", actor);
    tell("marks", game.btl_chr_flg[actor]);
    tell("marks2", game.btl_chr_flg2[actor]);
    tell("marks3", game.btl_chr_flg3[actor]);
    tell("status", game.btl_chr_stat[actor]);
    tell("other", game.other_flg);
    tell("words", game.btl_moji_flg);
    tell("word time", game.moji_time);
    tell("count", game.btlCountTime);
    tell("numbers", game.draw_dam_num_chk);
    tell("moves", game.chr_move_flg);
    tell("effect", game.battle_efe_idx);
    tell("skill", game.selectSkillIdx);
    tell("command", game.btl_com_dat);
    tell("ready", game.act_chr_flg);
    engine::log_once(line);
}

void BtlActionCtrl(gameSystem& game)
{
    switch (game.btlAction) {
    case btl_action::attack:
    case btl_action::enemy_attack: return BtlActionNorAttack(game);
    case btl_action::item: return BtlActionItem(game);
    case btl_action::flee: return BtlActionEscapeEmy(game);
    case btl_action::drain: return BtlActionDrain(game);
    default: return BtlActionSkill(game);
    }
}

void btl_main_ctrl(gameSystem& game)
{
    // Keeps states that hand on to each other in a circle from locking up the program. A turn's
    // start needs five: waits_for_a_turn, checks_events, runs_event, checks_status and chooses.
    constexpr int most_at_once = 8; // states in one step
    end_auto_battle(game);
    for (int i = 0; i < most_at_once; ++i) {
        // A number without a step, or outside the table, gives null: the state rests, but time
        // passes below all the same.
        const Step step = row_or(states, game.btl_pha, nullptr);
        if (!step || step(game) == waits) break;
    }
    // Time passes once a step, however many states have run above, and after them, so messages and
    // numbers that they asked for are already known to it.
    pass_time(game);
    watch_for_standstill(game);
}

void PhaBtlMain(gameSystem& game)
{
    btl_main_ctrl(game);
    btl_main_draw(game);
    game_end_chk(game);
    srnd(game); // the dice never stand still while the player thinks
}
