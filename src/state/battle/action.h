// The running action, or one command of an Act Over: each begins with a clean record.
#pragma once

#include "core/types.h"

struct ActionState {
    // How it goes.
    bool kaiwa_flg, unableActFlg, non_act_flg; // somebody speaks; the battler cannot act, and words tell why
    bool skill_act_flg, isActOverEnd, chr_hanten_reset_flg, dcounter_chk_flg;
    bool btl_act_end_kouka_chk, phaActEndRetFlg; // its late effects have been applied, and want to be seen
    short btl_act_chr_idx;                       // who strikes back, -1 nobody
    short atk_btl_wait, keep_atk_wait, btl_result_end_cnt, btlCritiaclVibrationWait;
    int btl_keep_sp, btl_keep_bp; // of its user, before the price

    // The blow.
    bool attack_hit_flg, atk_critical_flg, btl_damage_flg; // whether what was tried last took
    bool nor_atk_all_flg, nor_atk_heel_flg;                // an attack hits all; it healed
    Array<bool, 18> nor_atk_hit_flg, nor_atk_cri_flg, renkei_atk_hit_flg, renkei_atk_clr_flg;
    Array<bool, 18> btl_kaihi_flg, btl_bkaihi_flg; // who dodges magic, and blows
    long btl_damage_point, all_damage_point;
    Array<long, 18> btl_chr_drain_damage;

    // The skill.
    bool isRandSkillAtari, oneChkKoukaFlg, hinshi_hit_flg, minnaFlg, hitogataShoukanMissFlg;
    Array<bool, 18> btlSkillKoukaChk; // whom it has befallen
    short SkillHitNum;
    int reflect_cnt, reflect_cnt_keep;
    bool MaeAtkChk, ZeroHitChk, StatUpAglChk, EmySizeChk, FirstTurnChk; // what lets the next turn come sooner
    int FirstTurnValue;

    // What is seen of it.
    int battle_efe_idx;                             // the effect that it waits for, -1 none
    int efe_chk_cnt, mov_chk_cnt, efe_req_wait_chk; // how long it has waited
    int dam_draw_position;                          // of the next number
    Array<short, 18> btl_req_wait_time;
    Array<sbyte, 18> btl_req_reflect_pos;
    int EmyDeathKasokuWait;
    int shown_ailments; // by their bits: only the first of each kind sounds
    bool kasokuEfeReqFlg, hirumiEfeReqFlg;
};
