// Whose turn it is, what they do, and at whom.
#pragma once

#include "core/object_id.h"
#include "core/types.h"
#include "state/kept_effect.h"

#include <string>

struct TurnState {
    int btl_pha, kepp_btl_pha, btlPhaEndChk, btlStatusChkPha; // btl::State, the one under a chart, and two sub-states
    Array<int, 8> ret_btl_pha;
    int ret_btl_pha_idx;
    float ply_speed;             // 1 to 3
    bool normalBtlMode;          // no script called it
    Array<int, 3> watched_state; // btl_pha and its sub-states, and how many steps they have lasted
    int watched_steps;
    short mem_scr_btl_field; // the place that a retry restores
    bool btl_retry_flg, btlWinFlg, zenmetu_flg, btl_result_flg, result_start_flg, battle_kyousei_end_flg;
    int btl_short_cut_num, btl_short_cut_num_keep; // above 14 the enemies are beaten at once

    // Clocks, in steps.
    short btlCountTime, startBtlCountTime, btldeathTime, commandWait, command_ini_wait_time, btl_start_mov_wait,
        btl_menu_move_time, sensei_msg_wait;
    bool btl_start_mov;
    int keep_bgm_no;

    // The order of turns: who acts now comes first; whose time is used up is ready.
    Array<short, 18> btl_act_que_tbl;
    Array<int, 18> btl_act_que_time_cnt;
    short btlChrAverageSpd, btl_all_trun, atc_end_idx, act_chr_idx, keep_act_chr_idx;
    sbyte skill_kasoku_num;
    bool act_chr_flg, sensei_flg, fuiuchi_flg; // one is ready; first strike, ambush

    sbyte q_active, q_active2, q_selAsk; // the page after a defeat: open, its question and the answer

    // The command: what, with what, at whom.
    int btl_com_dat, btlAction, selBtl, selBtlBk;
    short selectSkillIdx, itemIdxKeep;
    int com_set_selUse, com_set_area_check, area_check;
    short btlTagRange, Attack_Target, tag_set_idx_max, tag_set_idx_max_kp, old_btl_tag_max;
    Array<short, 2000> btl_tag_set_tbl, btl_tag_set_tbl_keep, old_btl_tag_tbl, btl_hitogataPrincess_tag_tbl;
    Array<short, 18> btl_random_tag_tbl;
    Array<bool, 18> isTargetCursorDraw;
    Array<sbyte, 9> btlTargetFirst; // of the last turn, for the skill that asks who was aimed at twice

    // What outlasts an action.
    int other_flg; // namespace action
    bool BtlSkillActionDataSetFlg, hensinFlg,
        countDownDeathFlg;                                     // a skill has begun; a role is changed; the actor falls
    Array<short, 18> over_kill_num;                            // hits on one who had lost all HP already
    Array<long, 18> dam_keep_tbl;                              // damage since the last commit
    Array<sbyte, 18> renkei_atk_chr_idx;                       // whom a follower strikes
    Array<bool, 18> btlCriticalFlgKeep, btlCriticalDrawReqFlg; // of a skill of several hits, by target

    // What lasts for the battle.
    long btl_total_dam;
    bool btl_tw_flg_set; // a total worth sharing was reached
    bool skl_effect_on, nonItemUseDamUpFlg;
    bool Ply2TaeruFlg, Ply2TaeruDrawFlg; // once a battle Liora holds out: not yet done, and not yet shown
    bool ply3KaihiFlg;                   // Brenna dodges
    int pasteCount;
    Array<int, 4> AvengeParUp;
    Array<bool, 18> hajaUseFlg;                    // the skill of once a battle has been used
    Array<sbyte, 18> skl_count, active_taiki;      // uses that a skill counts; turns of rest that are left
    Array<short, 18> count_atk_chr, count_atk_skl; // whose meteor falls on it, and by which skill

    // The start of a turn, and what lets one act twice.
    bool statMsgClearFlg, turnInitMsgFlg, eventSkillSetFlg, daishouFastTurnFlg, pskl_dinner_use_chk, repeat_flg,
        two_active_flg, two_active_end_flg, two_active_flg_renzoku, doubleMagicFlg, btl_ranaway_flg;
    sbyte renzoku_koudou_cnt;
    short doubleMagicIdx, btl_emy_death_cnt;
    Array<bool, 18> action_two_flg;

    // Hits in a row.
    int skl_combo_num, skl_combo_draw_num, skl_combo_draw_num_sub, skl_combo_draw_num_max, hitFadeTime;
    bool skl_combo_num_flg;

    // Act Over: orbs buy several commands at once.
    sbyte chrActOrb, emyActOrb, chrActOrbKeep, emyActOrbKeep, chrActOrbAddCounter, emyActOrbAddCounter,
        emyActOrbTurnStartValue, actOverOrbHeal, actOverSetIdx, actOverPlayIdx, actOverPlayIdxKeep, orbUseActOver,
        orbUseActSkill;
    bool isActOver, isActOverPlay, isActOverEndRequest;
    Array<short, 4, 4> main_koudou_data; // planned commands: area, type, what, entry
    Array<bool, 2, 3> isActOrbCharge;
    Array<KeptEffect, 4> actOverSetEfeObj;
    KeptEffect actOverEfeObj, actOverWaitEfe;

    // Automatic battle: on, and as it will be from the next chance on.
    bool btl_auto_flg, btl_auto_flg_keep;
    Array<short, 557> bh_item_list;
    int bh_item_list_max;

    // Enemies' events.
    sbyte emyThinkChr;
    short emyThinkNo;

    // A chain of lured battles: it runs, its length, the battle of it, that of a retry, and that the next one begins.
    bool mayose_btl_flg, mayose_btl_retry_flg, btl_mayose_next_btl_flg;
    int mayose_btl_num, mayose_btl_chk, mayose_btl_chk_keep;
};
