// An action ends: things found are told, the felled strike back, boxes open, the fallen fade or rise again. Then it
// shows whether the fight is over, and else whose turn comes. Each step lasts until the stage has shown it.
#include "battle/battle.h"
#include "battle/flow/states.h"
#include "battle/rules/act_over.h"
#include "battle/rules/attack.h"
#include "battle/rules/damage.h"
#include "battle/rules/dolls.h"
#include "battle/rules/enemies.h"
#include "battle/rules/falling.h"
#include "battle/rules/requests.h"
#include "battle/rules/skill_action.h"
#include "battle/rules/skills.h"
#include "battle/rules/targets.h"
#include "battle/rules/turn_order.h"
#include "battle/rules/who.h"
#include "battle/stage/stage.h"
#include "core/table.h"
#include "data/battle_motions.h"
#include "data/enemy_groups.h"
#include "data/skills.h"
#include "party/party.h"
#include "sound/sound.h"

#include <algorithm>
#include <cstdlib>

namespace {

// Empty places are counted among the dead from the start, so this holds for parties of fewer than
// four too.
bool party_has_fallen(const Rules& game) { return game.btl_ply_death >= game.btl_ply_max; }

// Uses up the key press, so that a later step in the same call of BtlPhaEnd does not take it for
// its own.
bool pressed(gameSystem& game)
{
    if (!(game.joyTrg & confirm_keys)) return false;
    game.joyTrg &= ~confirm_keys;
    snd_req_sub(game, confirm_sound, 1);
    return true;
}

// Hands over to the stage. The step that calls this returns false, so btlPhaEndChk stays where it
// is and the same step is asked again when this phase comes back.
void show_and_commit(Rules& game) { game.btl_pha = btl::waits_for_stage; }

// --- The steps. Each answers whether the next one follows at once. ---

bool begin(gameSystem& game)
{
    game.btlAction = 0;
    BtlTargetReset(game);
    if (IsBtlEffectDrawEnd(game)) BtlEffectWaitClear(game);
    return true;
}

bool tell_of_things(gameSystem& game)
{
    // steal_msg_draw_idx is the next message to show, steal_msg_idx the end of the list. After the
    // last one the mark is still set, so the step runs on until that message is gone as well.
    const bool all_told = game.steal_msg_draw_idx >= game.steal_msg_idx;
    if (all_told && !(game.btl_moji_flg & words::tells_of_thing)) return true;
    // A message is asked for 120 counts and can be skipped below 100, so it stands for at least 20
    // of them; in auto battle the figures are 60 and 40.
    const int can_be_skipped = game.btl_auto_flg ? 40 : 100;
    if (game.moji_time > 0 && !(game.moji_time < can_be_skipped && pressed(game))) return false;
    BtlMessageClear(game);
    if (all_told) {
        game.moji_time = 0;
        game.btl_moji_flg &= ~words::tells_of_thing;
        return true;
    }
    BtlMessageReq2(game, row_or(game.steal_msg, game.steal_msg_draw_idx), game.btl_auto_flg ? 60 : 120);
    ++game.steal_msg_draw_idx;
    game.btl_moji_flg |= words::tells_of_thing;
    return false;
}

void lie_down(Rules& game)
{
    for (int i = 0; i < members_of(game); ++i) {
        const int slot = BtlChrObjIdxGet(game, i);
        // The slot is checked before it serves as an index. A motion that already runs is left
        // alone, as a new request would be made at each call.
        if (game.btl_chr_hp[i] <= 0 && slot >= 0 && game.cobj_ani_type[slot] != hero_motion::death)
            BtlPlyAnimationSet(game, i, hero_motion::death, 0);
    }
}

// The next of the planned commands, or the end of the Act Over.
void go_on_with_act_over(Rules& game)
{
    // Asked before the turn is touched, as it decides below whose orbs are spent and how the next
    // command starts.
    const bool party = IsBtlChrActionTurn(game);
    if (game.actOverPlayIdx > 1) BtlActOrbAdd(game, -1, party ? orbs::party : orbs::enemies, 1);
    // The caller has seen this flag set, so if it is clear now, paying the orb has ended the Act
    // Over. Whoever waited to fall does so then.
    if (!game.isActOverPlay) {
        show_and_commit(game);
        return fall_who_waited(game);
    }
    // Compares the old value: 2 becomes 1 and another command follows, 1 becomes 0 and the Act
    // Over ends.
    if (game.actOverSetIdx-- <= 1) {
        BtlActOverEnd(game);
        return show_and_commit(game);
    }
    const int actor = actor_of(game);
    game.skl_combo_num_flg = true;
    game.btl_chr_flg[actor] &= ~mark::has_command;
    for (int i = 0; i < game.btl_chr_max; ++i) game.btl_chr_flg[i] &= ~mark::just_frozen;
    BtlInitEveryTurn(game);
    // The party's next command is set up by BtlActionActOverInit; for enemies the counters and the
    // phase are moved on here.
    if (party) {
        BtlActionActOverInit(game);
    } else {
        ++game.actOverPlayIdx;
        ++game.btl_chr_turn[actor];
        game.btl_pha = btl::checks_events;
    }
    effect_request2(game, sparks::next_action, actor_of(game), 0);
}

bool wait_for_words(gameSystem& game)
{
    // While the words of a lost turn stand, the phase clock runs down with them, but not below 0.
    if (game.btl_moji_flg & words::loses_turn && game.moji_time > 0) {
        game.btlCountTime = static_cast<short>(std::max(game.btlCountTime - steps_of(game), 0));
        game.non_act_flg = true;
        return false;
    }
    if (game.moji_time != 0) return false;
    game.btl_moji_flg &= ~words::loses_turn;
    // During an Act Over the fallen are not laid down yet, since further commands are still to be
    // played.
    if (!game.isActOverPlay) {
        lie_down(game);
        return true;
    }
    go_on_with_act_over(game);
    return false;
}

// --- Strikes of the felled ---

void strike_back(Rules& game, int felled)
{
    constexpr int counter_skill = 350, wait = 160, counter_effect = 321, message_time = 120;
    const int target = game.keep_act_chr_idx;
    // Whoever acted last may be gone by now. The message is shown even so, and the caller uses up
    // the mark, so this is not tried again.
    if (target < 0 || game.btl_chr_hp[target] <= 0)
        return BtlMessageReq(game, u"反撃対象が見つからなかった", u"", message_time);
    game.skl_combo_num = 0;
    // The damage rules are given no skill as an argument, so command and skill are set in the
    // shared state before they are asked.
    game.btl_com_dat = command::physical;
    game.selectSkillIdx = counter_skill;
    // Must come before atk_critical_flg is read further down.
    BtlSkillCriticalChk(game, felled, target, 0);
    long damage = BtlBaceDamageGet(game, felled, target, 0);
    // The skill's power is a percentage: 300 at a power of 150 becomes 450. Damage of 0 or 1 is
    // left as it is.
    if (damage >= 2) damage = BtlDamageOverflowChk(damage * skill_data(counter_skill).power / 100, 0);
    if (game.atk_critical_flg) game.btlCritiaclVibrationWait = wait;
    // Losses are passed as negative numbers. The shake of a critical hit gets the same wait, so
    // that both come together.
    BtlDamageReqCtrl_O(game, target, -damage, wait, damage::returned, 0, felled);
    if (IsBtlEffectDrawOk(game))
        for (const int battler : {felled, target}) effect_request2(game, counter_effect, battler, 0);
    BtlMessageReq(game, skill_data(counter_skill).name, u"", message_time);
}

void strike_everybody(Rules& game, int felled)
{
    constexpr int last_strike = 475, first_wait = 45, next_wait = 5, halves_damage = 0x1;
    game.btl_com_dat = command::magic;
    game.selectSkillIdx = last_strike;
    int wait = first_wait;
    // The blow is worth the felled one's full HP, before what changes damage for each member. The
    // fallen are passed over and take no wait, so the hits come at 45, 50, 55 and so on without a
    // gap.
    for (int i = 0; i < members_of(game); ++i) {
        if (game.btl_chr_hp[i] <= 0) continue;
        long damage = BtlDamageChangeKoukaChk(game, felled, i, game.btl_chr_hp_max[felled], 0);
        // Halved before the overflow check, so the limit applies to what is really dealt.
        if (game.btl_chr_flg[i] & halves_damage) damage /= 2;
        BtlDamageReqCtrl_O(game, i, -BtlDamageOverflowChk(damage, 0), wait, damage::returned, 0, felled);
        wait += next_wait;
    }
}

bool strikes_of_felled(gameSystem& game)
{
    constexpr int strikes = mark2::strikes_back | mark2::strikes_all;
    // With the party down there is nobody to strike back for, and the marks are left as they are.
    if (party_has_fallen(game)) return true;
    for (int i = 0; i < game.btl_chr_max; ++i) {
        int& marks = game.btl_chr_flg2[i];
        if (game.btl_chr_hp[i] > 0 || !(marks & strikes)) continue;
        // An enemy with either mark strikes everybody; one target is struck by the party's side
        // alone.
        const bool at_one = marks & mark2::strikes_back && !is_enemy(game, i);
        at_one ? strike_back(game, i) : strike_everybody(game, i);
        // Used up before the stage takes over. When this step is asked again, it passes this
        // battler and finds the next, one strike at a time.
        marks &= ~strikes;
        show_and_commit(game);
        return false;
    }
    return true;
}

// --- Treasure ---

void close_box_message(Rules& game)
{
    const int box = game.kibako_idx;
    // The box counts as dead from here, after its message, and not when the lid opens.
    if (game.btl_chr_flg[box] & mark::box_opened) BtlDeathSet(game, box);
    BtlMessageClear(game);
    game.kaiwa_flg = false;
    game.kibako_set_flg = 0;
    // These flags count enemies from 0, whereas `box` is a battler's index.
    if (is_enemy(game, box)) game.kibako_open_chr_flg[box - game.btl_ply_max] = 0;
    // Flags of mimics are dropped too, since open_boxes does not open them and they would keep the
    // count below from reaching nine.
    for (int enemy = 0; enemy < 9; ++enemy)
        if (is_mimic(game.btl_emy_no[enemy])) game.kibako_open_chr_flg[enemy] = 0;
    if (std::ranges::count(game.kibako_open_chr_flg, 0) == 9) game.kibako_open_flg = 0;
}

bool open_boxes(gameSystem& game)
{
    constexpr int can_be_skipped = 20;
    // A message about an opened box is still up. From 20 counts on it must be waited for, below
    // that a key ends it, and at 0 it closes by itself.
    if (game.kibako_set_flg) {
        if (game.moji_time >= can_be_skipped) return false;
        if (game.moji_time > 0) {
            if (!(game.joyTrg & _KEY_DIR_SELECT)) return false;
            snd_req_sub(game, confirm_sound, 1);
            game.moji_time = 0;
        }
        close_box_message(game);
        // Stays in this step, so that the next call looks for another box.
        return false;
    }
    if (!game.kibako_open_flg) return true;
    int opened = -1;
    // Does not stop at the first hit: of several flagged boxes the last is opened first.
    for (int enemy = 0; enemy < 9; ++enemy)
        if (game.kibako_open_chr_flg[enemy] && !IsBtlEmyMimikku(game, enemy + game.btl_ply_max))
            opened = enemy + game.btl_ply_max;
    // Just mimics were flagged, so there is nothing to open and the step is done.
    if (opened < 0) {
        game.kibako_open_flg = 0;
        return true;
    }
    game.kibako_idx = static_cast<sbyte>(opened);
    BtlEmyHakoOpen(game, opened, 1);
    game.kibako_set_flg = 1;
    game.turuhasi_flg = false;
    return false;
}

bool wait_for_lid(gameSystem& game)
{
    // A wait of 3 holds the step for two calls, and the third lets it go on. Without a wait it
    // passes at once.
    if (game.takara_op_end == 0 && game.takara_op_ani_wait > 0) {
        if (--game.takara_op_ani_wait > 0) return false;
        game.takara_op_end = 1;
    }
    return true;
}

// --- The fallen ---

bool fade_enemies(gameSystem& game)
{
    const int steps = steps_of(game);
    // One clock serves all that fade, and auto battle runs it four times as fast.
    game.btldeathTime = static_cast<short>(game.btldeathTime - (game.btl_auto_flg ? 4 * steps : steps));
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i) {
        if (!(game.btl_chr_flg[i] & mark::fallen) || is_doll(game, i)) continue;
        // The clock is turned into a share of visibility: 35 left means 0.5 for a common enemy,
        // while one that ends the battle divides by 90 and so fades from an earlier moment.
        const bool great = ends_the_battle(monster_of(game, i));
        fade_fallen(game, i, std::max(static_cast<float>(game.btldeathTime) / (great ? 90.0f : 70.0f), 0.0f));
    }
    if (game.btldeathTime >= 1) return false;
    // Figures are removed after the clock has run out for all, figure and shadow together. The
    // mark is cleared so that neither is asked for twice.
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i) {
        if (!(game.btl_chr_flg[i] & mark::fallen)) continue;
        game.btl_chr_flg[i] &= ~mark::fallen;
        g3d_del_req(game, BtlChrObjIdxGet(game, i));
        g3d_del_req(game, BtlChrObjIdxGetKage(game, i));
    }
    game.btldeathTime = 0;
    return true;
}

// Of several marks one is used up.
bool take_revival_mark(Rules& game, int battler)
{
    int &marks = game.btl_chr_flg[battler], &marks2 = game.btl_chr_flg2[battler], &marks3 = game.btl_chr_flg3[battler];
    // Trades one mark for another and tells whether it was there. `from` and `into` may be the
    // same field, as in the last case below, because the old bit goes before the new one is set.
    const auto turn = [](int& from, int mark, int& into, int becomes) {
        if (!(from & mark)) return false;
        from &= ~mark;
        into |= becomes;
        return true;
    };
    // The order is the priority: a bought revival goes first, then the battler's own, then a
    // granted one. The chain stops at the first that was there, so the others are kept for later.
    return turn(marks3, mark3::bought_revival, marks2, mark2::revives_fully) ||
           turn(marks, mark::revives, marks2, mark2::revives_by_itself) ||
           turn(marks3, mark3::granted_revival, marks3, mark3::revives_fully);
}

bool mark_revivals(gameSystem& game)
{
    constexpr int revival_effect = 787, wait = 30;
    short delay = 0;
    for (int i = 0; i < game.btl_chr_max; ++i) {
        // Whoever is already due to rise must not spend a second mark.
        const bool marked = game.btl_chr_flg2[i] & (mark2::revives_fully | mark2::revives_by_itself) ||
                            game.btl_chr_flg3[i] & mark3::revives_fully;
        if (marked) continue;
        game.btl_chr_hp_write[i] = game.btl_chr_hp[i];
        // A bought revival is taken up by the living as well; revive then uses it for those who
        // cannot move.
        const bool needs_it = game.btl_chr_hp[i] <= 0 || game.btl_chr_flg3[i] & mark3::bought_revival;
        if (!needs_it || !take_revival_mark(game, i)) continue;
        // Several who rise do so one after the other, at 0, 5, 10 and so on.
        game.btl_req_wait_time[i] = delay;
        delay = static_cast<short>(delay + 5);
        // Keeps the last effect asked for and restarts the count with which wait_for_revivals
        // limits its wait.
        game.battle_efe_idx = effect_request2(game, revival_effect, i, wait);
        game.efe_chk_cnt = 0;
    }
    return true;
}

bool wait_for_revivals(gameSystem& game)
{
    // A limit, so that an effect which does not end cannot hold up the battle: 200 calls wait, the
    // next goes on regardless.
    constexpr int longest = 201;
    if (IsBtlEffectDrawEnd(game) && game.moji_time == 0) return true;
    if (++game.efe_chk_cnt < longest) return false;
    game.battle_efe_idx = -1;
    game.moji_time = 0;
    return true;
}

void restore_member(Rules& game, int battler)
{
    const int member = character_of(game, battler);
    BtlObjAnimationReqReset(game, BtlChrObjIdxGet(game, battler));
    // Copies the battle's SP to the record, so revive_fully has to fill them before it calls this.
    game.scr_hensu[word.sp[member]] = static_cast<short>(game.btl_chr_sp[battler]);
    game.scr_hensu[word.skill_gauge[member]] = full_skill_gauge;
    game.btl_chr_bp_write[battler] = full_skill_gauge;
}

void revive_fully(Rules& game, int battler)
{
    BtlRevivalSet(game, battler, 100);
    game.btl_chr_sp[battler] = game.btl_chr_sp_write[battler] = game.btl_chr_sp_max[battler];
    // Dolls and enemies have no record to restore.
    if (battler < members_of(game)) restore_member(game, battler);
    DivineGaugeAdd(game, full_divine_gauge);
    // Cool-down times are cleared as a whole, not just for the one who rises.
    game.btlSkillCoolTime.fill(0);
    game.btl_act_que_time_cnt[battler] = 0;
}

bool revive(gameSystem& game)
{
    bool any = false;
    for (int i = 0; i < game.btl_chr_max; ++i) {
        const int marks2 = game.btl_chr_flg2[i];
        // A full revival also helps somebody who has HP left but is held still by an ailment.
        const bool helpless = marks2 & mark2::revives_fully && game.btl_chr_stat[i] & status::stands_still;
        if (game.btl_chr_hp[i] > 0 && !helpless) continue;
        // With both marks set, the battler's own revival wins, and it brings back the recorded
        // value instead of everything.
        if (marks2 & mark2::revives_by_itself) {
            BtlRevivalSet(game, i, game.btl_chr_rerays_value[i]);
            game.btl_chr_rerays_value[i] = 0;
        } else if (marks2 & mark2::revives_fully) {
            revive_fully(game, i);
        } else if (game.btl_chr_flg3[i] & mark3::revives_fully) {
            BtlRevivalSet(game, i, 100);
            game.btl_act_que_time_cnt[i] = 0;
        } else {
            continue;
        }
        any = true;
    }
    // Once for all who rose, after the last of them, since the turn order depends on who stands.
    if (any) rebuild_queue(game);
    return true;
}

// --- Is it over? ---

void end_combo(Rules& game)
{
    clear_combo(game);
    game.other_flg = 0;
    game.skl_combo_num_flg = false;
}

void end_auto_battle(Rules& game)
{
    game.btl_auto_flg_keep = false;
    BtlAutoChangeChk(game);
}

bool is_wiped_out(const Rules& game)
{
    // Defeat does not need everybody at 0 HP. With nine places, six fallen and 3 from the other
    // two counts are enough.
    return game.btl_ply_death + BtlPlyStatusRockCountGet(game) + BtlPlyLivingHitogataGet(game) >= game.btl_ply_max;
}

void lose(gameSystem& game)
{
    constexpr int defeat_music = 12, message_time = 300, may_be_lost = 2;
    bgm_req(game, defeat_music);
    efe_all_reset(game);
    for (int i = members_of(game); i < game.btl_ply_max; ++i) {
        if (!is_doll(game, i) || game.btl_chr_hp[i] <= 0) continue;
        // Cleared before the doll falls, or its death would leave a strike to be carried out after
        // the defeat.
        game.btl_chr_flg2[i] &= ~mark2::strikes_back;
        BtlDeathSet(game, i);
    }
    // Adds those on the party's side not yet counted as dead: with 7 of 9 dead and 10 in all, the
    // total becomes 12. It needs the old btl_ply_death, so it must stand before the next line.
    game.btl_chr_death = static_cast<short>(game.btl_chr_death + game.btl_ply_max - game.btl_ply_death);
    game.btl_ply_death = game.btl_ply_max;
    end_auto_battle(game);
    end_combo(game);
    game.battle_end_flg = true;
    game.btlWinFlg = game.battle_flg = false;
    game.btl_pha = btl::wiped_out;
    game.btlCountTime = 0;
    const bool may_lose = game.scr_hensu[word.facility] != 0 && game.scr_hensu[word.facility_kind] == may_be_lost;
    // In a normal battle both flags are set. Otherwise it is one of them: battle_lost where losing
    // is allowed, zenmetu_flg where it is not.
    if (game.normalBtlMode || may_lose) game.scr_flg[flag.battle_lost] = 1;
    if (game.normalBtlMode || !may_lose) game.zenmetu_flg = true;
    game.btl_moji_flg = 0;
    BtlMessageReq(game, u"全滅した・・・", u"", message_time);
}

// Whoever can, cheers.
void celebrate(Rules& game)
{
    for (int i = 0; i < members_of(game); ++i) {
        BtlObjAnimationReqReset(game, BtlChrObjIdxGet(game, i));
        // The marks go for the fallen as well, so none is carried out of the battle.
        game.btl_chr_flg[i] = game.btl_chr_flg2[i] = game.btl_chr_flg3[i] = 0;
        if (game.btl_chr_hp[i] > 0 && !game.battle_kyousei_end_flg) BtlPlyAnimationSet(game, i, hero_motion::win, 0);
    }
}

void hide_fallen(gameSystem& game)
{
    for (int i = game.btl_ply_max; i < game.btl_chr_max; ++i)
        if (game.btl_chr_hp[i] <= 0) g3d_del_req(game, BtlChrObjIdxGet(game, i));
}

void win(gameSystem& game)
{
    constexpr int message_time = 400, fanfare = 16;
    // Battles after which the music plays on, without a fanfare.
    constexpr std::array quiet{special_battle::queen, special_battle::most_damage, special_battle::first_lesson};
    efe_all_reset(game);
    end_combo(game);
    game.btlWinFlg = game.battle_end_flg = true;
    game.battle_flg = false;
    game.btl_pha = btl::won;
    // An Act Over that was being planned but does not play yet is closed here, as no further turn
    // will do it.
    if (game.isActOver && !game.isActOverPlay) BtlActOverEnd(game);
    if (!is_quick_battle(game)) hide_fallen(game);
    game.btlCountTime = game.moji_time = is_quick_battle(game) ? 0 : message_time;
    // Read before the count goes down: at 2 another fight follows and 1 remains, at 1 this was the
    // last and 0 remains.
    const bool more_to_come = game.mayose_btl_num > 1;
    if (game.mayose_btl_num > 0) --game.mayose_btl_num;
    if (more_to_come) {
        // Between the fights of a chain there is next to no pause, and auto battle stays on, since
        // it is ended in the other branch alone.
        game.btlCountTime = game.moji_time = 1;
    } else {
        end_auto_battle(game);
        celebrate(game);
    }
    game.scr_flg[flag.battle_lost] = 0;
    const bool sounds = !is_one_of(battle_of(game), quiet) && !game.battle_kyousei_end_flg && !more_to_come;
    if (!sounds) return;
    bgm_stop(game);
    snd_req_sub(game, fanfare, 3);
}

bool judge(gameSystem& game)
{
    constexpr int light_returns = 20;
    BtlChrPositionReset(game);
    if (game.sys_save[option.effects_shown] && game.skl_effect_on) {
        game.ambient_light_chg_tim = light_returns;
        game.skl_effect_on = false;
    }
    // Defeat is looked at before victory, so if both sides go down in the same action, the party
    // has lost.
    if (is_wiped_out(game)) return lose(game), false;
    // No victory means that the fight goes on with the next step.
    if (!BtlWinChk(game)) return true;
    // Where BtlWinChk says yes but IsBtlEmyZenmetu does not, nothing is settled yet and the
    // question is put again at the next call.
    if (IsBtlEmyZenmetu(game)) win(game);
    return false;
}

// Its false ends the walk through the steps, so nothing past the last entry is looked up.
bool pass_on(gameSystem& game) { return choose_next_turn(game), false; }

// btlPhaEndChk is an index into this list, so a step's place is its number. Place 9 is empty, and
// BtlPhaEnd leaps from 8 to 10. The last step must return false.
constexpr std::array<bool (*)(gameSystem&), 13> sub_states{
    begin,        tell_of_things, wait_for_words, strikes_of_felled, open_boxes,
    wait_for_lid, fade_enemies,   mark_revivals,  wait_for_revivals, nullptr,
    revive,       judge,          pass_on};

}

// Runs as many steps as can follow at once in one call and leaves at the first that has to wait.
// The next call resumes there, because btlPhaEndChk is moved on after a step is done.
void BtlPhaEnd(gameSystem& game)
{
    while (const auto step = row_or(sub_states, game.btlPhaEndChk, nullptr)) {
        const int at = game.btlPhaEndChk;
        if (!step(game)) return;
        game.btlPhaEndChk = sub_states[at + 1] ? at + 1 : at + 2;
    }
}

void DivineGaugeAdd(Rules& game, int add)
{
    short& gauge = game.scr_hensu[word.divine_gauge];
    // A locked gauge stays as it is. Otherwise `add` may be negative or too large, and the sum is
    // held between 0 and full before it goes back into a short.
    if (IsSinjyuuUnLock(game)) gauge = static_cast<short>(std::clamp(gauge + add, 0, full_divine_gauge));
}
