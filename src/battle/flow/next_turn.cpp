// Who acts next: the same battler once more, or whoever's time runs out first.
#include "battle/flow/states.h"
#include "battle/rules/enemies.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_order.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/enemy_thinking.h"
#include "data/equipment.h"
#include "data/skills.h"
#include "party/party.h"

#include <algorithm>
#include <utility>

namespace {

// Without this mark BtlInitEveryTurn takes the battler's next pass for one of choosing, not of
// carrying out.
void drop_command(Rules& game, int battler) { game.btl_chr_flg[battler] &= ~mark::has_command; }

// Passed to the battler once more, at no cost of time.
void act_again(Rules& game, int battler)
{
    BtlNextTernInit(game);
    effect_request2(game, sparks::next_action, battler, 0);
}

// Spends game.two_active_flg_renzoku, so one setting of the flag gives one further action. The
// command goes too, and the battler chooses afresh.
bool goes_on_at_once(Rules& game, int battler)
{
    if (!game.two_active_flg_renzoku) return false;
    act_again(game, battler);
    drop_command(game, battler);
    game.two_active_flg_renzoku = false;
    game.daishouFastTurnFlg = true;
    // With the command dropped, the next pass normally runs begin_new_turn, which adds one to this
    // count. Taking one off first keeps the extra action from counting as a turn: 5 becomes 4 here
    // and 5 again there.
    --game.btl_chr_turn[battler];
    game.other_flg &= ~action::recoil;
    return true;
}

bool acts_twice(Rules& game, int battler)
{
    const bool twice = game.btl_chr_flg2[battler] & mark2::acts_again || game.two_active_flg;
    // A set action_two_flg means that the extra action was already had. end_turn clears it for the
    // next turn.
    if (!twice || game.action_two_flg[battler]) return false;
    act_again(game, battler);
    // After a skill that only shows a message the battler may choose anew. Any other command mark
    // is left as it stands.
    if (game.btl_chr_flg[battler] & mark::has_command &&
        skill_data(game.btl_chr_skill[battler]).effect == skill_effect::message_only)
        drop_command(game, battler);
    // Notes where the extra action came from before the flag itself is cleared. end_second_action
    // reads the note later.
    game.two_active_end_flg = game.two_active_flg;
    game.two_active_flg = false;
    return true;
}

// The same skill at the same place, if anybody is left there.
bool repeats(Rules& game, int battler)
{
    const bool free = !(game.btl_chr_flg[battler] & mark::has_command) || game.skill_act_flg;
    const bool wanted = free && (IsBtlRepeat(game, battler) || game.doubleMagicFlg);
    // The flag is spent here even if no repeat follows, so wanted has to be worked out first. -1
    // stands for no doubled magic, and then the skill chosen last is aimed again.
    const int magic = std::exchange(game.doubleMagicFlg, false) ? game.doubleMagicIdx : -1;
    if (!wanted) return false;
    const int skill = magic >= 0 ? magic : game.selectSkillIdx;
    BtlTargetReset(game);
    BtlTargetSetRange(game, game.area_check, skillTargetGet(skill), 0);
    // With no target left the repeat is dropped, and choose_next_turn goes on to end_turn.
    if (game.tag_set_idx_max == 0 || game.btl_tag_set_tbl[0] < 0) return false;
    game.repeat_flg = true;
    act_again(game, battler);
    // Doubled magic is fixed as a ready command with its skill and area, so the next pass carries
    // it out without a choice.
    if (magic >= 0) {
        game.btl_chr_flg[battler] |= mark::has_command;
        game.btl_chr_skill[battler] = static_cast<short>(magic);
        game.btl_chr_skill_tag[battler] = static_cast<sbyte>(game.area_check);
    }
    return true;
}

// Neighbours of whoever wears it get their turn sooner.
void hurry_neighbours(Rules& game, int battler)
{
    const int percent = soubi_kouka_chk(game, battler, worn::hurries_neighbours);
    if (percent == 0) return;
    for (int i = 0; i < game.btl_ply_max; ++i) {
        if (i == battler || game.btl_chr_hp[i] <= 0 || !beside(game, battler, i)) continue;
        int& time = game.btl_act_que_time_cnt[i];
        // Less time means an earlier turn, but never below twenty times the average speed under
        // zero. With an average of 10 the floor is -200: a time of -190 shortened by 30 stops at
        // -200, not -220.
        time = std::max(time - part_of_turn(game, percent), -game.btlChrAverageSpd * 20);
        effect_request2(game, sparks::hurry, i, 0);
    }
}

void may_wait_for_revival(Rules& game, int battler)
{
    constexpr int share_of_hp = 25, message_time = 60;
    const int chance = soubi_kouka_chk(game, battler, worn::may_wait_revive);
    const bool granted =
        game.btl_chr_flg[battler] & mark::revives || game.btl_chr_flg3[battler] & mark3::granted_revival;
    // The random number is drawn last, after the cheap refusals. A chance of 30 succeeds on
    // remainders 0 to 29. A revival value of 25 or more is not replaced by this smaller one.
    if (chance == 0 || granted || srnd(game) % 100 >= chance || game.btl_chr_rerays_value[battler] >= share_of_hp)
        return;
    promise_revival(game, battler, share_of_hp);
    BtlMessageReq(game, u"気絶時に復活する効果が付与された", u"", message_time);
}

void end_turn(Rules& game, int battler)
{
    game.repeat_flg = game.daishouFastTurnFlg = false;
    game.action_two_flg[battler] = false; // its next turn has two actions again
    BtlNextTernInit(game);
    int& time = game.btl_act_que_time_cnt[battler];
    // The wait is added to the time still standing, not put in its place: -50 and a wait of 120
    // give 70.
    time = std::max(time + BtlActQueTimeWaitGet(game), -game.btlChrAverageSpd * 20);
    if (!game.chr_hanten_reset_flg) drop_command(game, battler);
    game.other_flg &= ~action::recoil;
    if (is_enemy(game, battler)) return;
    hurry_neighbours(game, battler);
    may_wait_for_revival(game, battler);
}

// While renzoku_koudou_cnt is not zero, action_two_flg stays untouched and acts_twice can grant
// again. A count of 2 falls to 1, then to 0, and the extra action after that flips the flag.
void count_extra_action(Rules& game, int battler)
{
    if (game.renzoku_koudou_cnt == 0)
        game.action_two_flg[battler] = !game.action_two_flg[battler];
    else if (game.btl_chr_flg2[battler] & mark2::actions_counted)
        --game.renzoku_koudou_cnt;
}

void end_second_action(Rules& game, int battler)
{
    if (std::exchange(game.two_active_end_flg, false)) game.action_two_flg[battler] = false;
}

// What an enemy's program does only so many times may be done again while it has uses left.
void release_events(Rules& game)
{
    for (int enemy = 0; enemy < game.btl_emy_all_max && enemy < 9; ++enemy) {
        const ThinkProgram& program = row(btl_emy_thk_tbl, game.btl_emy_thk[enemy]);
        // Stops at the shorter of the check table and the program. An event with a limit of 3 is
        // released after two uses and stays checked after the third.
        for (std::size_t i = 0; i < game.btl_emy_ev_chk[enemy].size() && i < program.size(); ++i)
            if (game.btl_emy_ev_cnt[enemy][i] < program[i].limit) game.btl_emy_ev_chk[enemy][i] = false;
    }
}

}

void choose_next_turn(Rules& game)
{
    const int battler = actor_of(game);
    game.moji_time = 0;
    game.atc_end_idx = static_cast<short>(battler);
    game.btl_pha = btl::waits_for_a_turn;
    // Read before the flag is cleared further down, as both the test for a mere choice and the
    // handling of the turn depend on it.
    const bool fell = game.other_flg & action::ended_early;
    const bool only_chose =
        game.btl_chr_flg[battler] & mark::has_command && !game.unableActFlg && !game.skill_act_flg && !fell;
    if (only_chose) {
        end_second_action(game, battler); // the chosen skill follows in a pass of its own
    } else {
        bool extra = false, at_once = false;
        if (!fell) {
            // The order matters, since each of these changes the state when it says yes. The first
            // yes stops the rest, and end_turn charges time only if all three refuse. After an
            // early end none of them runs.
            at_once = goes_on_at_once(game, battler);
            extra = !at_once && (acts_twice(game, battler) || repeats(game, battler));
            if (!at_once && !extra) end_turn(game, battler);
        }
        for (auto& planned : game.main_koudou_data) planned.fill(0);
        game.other_flg &= ~action::ended_early;
        // An action granted by goes_on_at_once is not counted as an extra one and takes the second
        // branch.
        extra ? count_extra_action(game, battler) : end_second_action(game, battler);
    }
    game.act_chr_flg = false;
    release_events(game);
}
