// Between an action and its end: the stage shows it, then the damage counts.
#include "battle/flow/states.h"
#include "battle/rules/act_over.h"
#include "battle/rules/damage.h"
#include "battle/rules/falling.h"
#include "battle/rules/passives.h"
#include "battle/rules/requests.h"
#include "battle/rules/skills.h"
#include "battle/rules/who.h"
#include "core/table.h"
#include "data/skills.h"
#include "extras/extras.h"
#include "party/party.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Holds the battle back until effects, numbers and movement have finished, and then lets the
// damage count. wait_for_stage is asked again and again and answers true once nothing is left to
// see; commit_damage writes the damage and then either sends the battle back to waiting or closes
// the action. strike_late does both jobs for a delayed blow and remembers its step in a bit of
// other_flg. All of them share efe_chk_cnt and mov_chk_cnt, which grow by one with each waiting
// call, so that a stuck effect cannot block the battle.
constexpr int longest_effect = 301, longest_numbers = 320;

// An effect that never tells its end gives up after five seconds.
bool effect_runs(Rules& game)
{
    // While efe_req_wait_chk is set the effect counts as running, even if the drawing has ended.
    const bool ended = IsBtlEffectDrawEnd(game) && !game.efe_req_wait_chk;
    if (ended && game.efe_chk_cnt < longest_effect) return false;
    if (!ended && game.efe_chk_cnt < longest_effect) {
        ++game.efe_chk_cnt;
        return true;
    }
    // Reached only with the counter at its limit. The request is dropped here, so the next
    // question does not find the same effect still pending.
    game.battle_efe_idx = -1;
    game.efe_req_wait_chk = 0;
    return false;
}

bool something_moves(Rules& game)
{
    const bool shown = game.draw_dam_num_chk || game.chr_move_flg || game.moji_time > 0;
    // From 0 the counter allows 321 waiting calls, then the answer is false whatever still moves.
    // While an Act Over is carried out nothing is waited for here.
    if (!shown || game.mov_chk_cnt > longest_numbers || game.isActOverPlay) return false;
    ++game.mov_chk_cnt;
    return true;
}

// Divine beasts take the party's place while they strike.
void show_party_again(Rules& game)
{
    constexpr std::array hides_party{344, 346, 348, 349};
    if (!is_one_of(game.selectSkillIdx, hides_party)) return;
    for (int i = 0; i < game.btl_ply_max; ++i)
        if (game.btl_chr_hp_write[i] >= 1) BtlObjAlphaChangeReq(game, i, 100, 20, 0);
}

// Takes one off the extra actions and ends them at zero: with a count of 2 the first call leaves 1
// and keeps the mark, the second clears it. Battlers marked actions_counted are left to
// pay_for_many_acts.
void count_consecutive_action(Rules& game)
{
    const int battler = game.atc_end_idx;
    int& marks = game.btl_chr_flg2[battler];
    if (!(marks & mark2::acts_again) || marks & mark2::actions_counted || game.renzoku_koudou_cnt == 0) return;
    if (--game.renzoku_koudou_cnt > 0) return;
    marks &= ~mark2::acts_again;
    game.action_two_flg[battler] = false;
}

// True when there is more to be seen.
bool apply_end_of_action(Rules& game)
{
    // Set before the work, because wait_for_stage reads it to apply the end of an action only
    // once.
    game.btl_act_end_kouka_chk = true;
    show_party_again(game);
    count_consecutive_action(game);
    const bool more = BtlPhaActEndSkillKoukaChk(game);
    if (!game.isActOverPlay) fall_who_waited(game);
    return more && !game.isActOverPlay;
}

void take_over_combo(Rules& game)
{
    if (game.isActOverPlay) return;
    // The fade starts only if the number on the screen is about to change, so this comparison must
    // come before the assignment below.
    if (game.skl_combo_draw_num != game.skl_combo_num) game.hitFadeTime = 3;
    game.skl_combo_draw_num = game.skl_combo_draw_num_sub = game.skl_combo_num;
    if (is_enemy(game, actor_of(game)) || game.skl_combo_num <= game.skl_combo_draw_num_max) return;
    game.skl_combo_draw_num_max = game.skl_combo_num;
    Update_Counter(game, word.longest_combo, game.skl_combo_num);
}

void stop_frozen_figures(Rules& game)
{
    for (int i = 0; i < game.btl_chr_max; ++i) game.btl_chr_stat[i] &= ~status::stop_motion;
}

void fill_gauges(Rules& game)
{
    constexpr int time = 28;
    for (int i = 0; i < members_of(game); ++i)
        if (game.btl_chr_flg3[i] & mark3::gauge_full_later)
            BtlDamageReqCtrl(game, i, game.btl_chr_hp_max[i], damage::gauge_full, time, 0, 0, i);
}

// Who was aimed at: a skill of Brenna's asks it in her next turn.
void remember_targets(Rules& game)
{
    if (actor_of(game) != battler_of_hero(game, brenna)) return;
    // The second condition stops at the end of the table; targets beyond it are not remembered.
    for (int i = 0; i < game.tag_set_idx_max && game.old_btl_tag_max < static_cast<int>(game.old_btl_tag_tbl.size());
         ++i)
        game.old_btl_tag_tbl[game.old_btl_tag_max++] = game.btl_tag_set_tbl[i];
}

}

bool wait_for_stage(Rules& game)
{
    if (effect_runs(game) || something_moves(game)) return false;
    if (IsBtlEffectDrawOk(game) && !game.isActOverPlay) BtlMessageClear(game);
    // If the end of the action brought something new to see, the answer is false once. The next
    // calls wait for that, and then the flag alone gives true.
    return game.btl_act_end_kouka_chk || !apply_end_of_action(game);
}

void commit_damage(gameSystem& game)
{
    BtlDamageCommit(game, 0);
    // Without this the next wait would start with used-up counters and give up too early.
    game.efe_chk_cnt = game.mov_chk_cnt = 0;
    take_over_combo(game);
    stop_frozen_figures(game);
    // The flag is used up here: the action goes back to waiting while the gauges fill, and it is
    // not ended in this call.
    if (game.phaActEndRetFlg) {
        game.phaActEndRetFlg = false;
        game.btl_pha = btl::waits_for_stage;
        return fill_gauges(game);
    }
    remember_targets(game);
    if (game.btl_pha == btl::acts) return;
    end_action(game);
    BtlPhaEnd(game);
}

// --- A blow that was announced some turns ago ---

namespace {

bool is_magic(const Skill& skill)
{
    constexpr int magic_all_the_same = -9;
    return skill.type == skill_type::magic || skill.effect2 == skill_effect::is_magic ||
           skill.value2 == magic_all_the_same;
}

// The battler whose turn it is gets hit; attacker and skill were stored under the target's index.
// A base of 240 with power 150 gives 240 * 150 / 100 = 360. A base of 0 or less does nothing.
void fall_of_meteor(Rules& game, int target)
{
    constexpr int time = 28;
    const Skill& skill = skill_data(game.count_atk_skl[target]);
    const int attacker = game.count_atk_chr[target];
    const long base = BtlBaceDamageGet(game, attacker, target, is_magic(skill));
    if (base <= 0) return;
    const long damage = BtlDamageOverflowChk(base * skill.power / 100, 0);
    BtlDamageReqCtrl(game, target, -damage, damage::hit, time, 0, 0, attacker);
    game.skl_combo_num = game.skl_combo_draw_num = game.skl_combo_draw_num_sub = 0;
}

}

void strike_late(Rules& game)
{
    constexpr int longest_fall = 299, longest_number = 200;
    const int target = actor_of(game);
    if (!IsBtlEffectDrawEnd(game) && game.efe_chk_cnt <= longest_fall) {
        ++game.efe_chk_cnt;
        return;
    }
    // The first pass after the effect requests the damage and sets the bit; later calls find it
    // set, wait for the number and then commit. Without it the blow would be requested again on
    // each call.
    if (!(game.other_flg & action::status_hurts)) {
        fall_of_meteor(game, target);
        game.other_flg |= action::status_hurts;
        return;
    }
    if (game.draw_dam_num_chk && game.mov_chk_cnt < longest_number) {
        ++game.mov_chk_cnt;
        return;
    }
    BtlDamageCommit(game, 1);
    game.other_flg &= ~action::status_hurts;
    const bool fell = game.other_flg & action::ended_early;
    game.btl_pha = fell ? btl::waits_for_stage : btl::checks_status;
    if (!fell) game.btlStatusChkPha = 0;
}
