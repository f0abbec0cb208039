// Battles: 18 battlers, 0 to 8 the party side, 9 to 17 the enemies.
#pragma once

#include "core/object_id.h"
#include "core/types.h"

#include <string>

// Keeps the state of a fight as plain tables, with no methods of its own, so the code that writes
// an entry has to keep the related ones in step. The first index tells what a table is about: 18
// for a battler, 9 for a slot of one side, other sizes for lists and rows of requests. An enemy
// thus has two numbers: battler 12 is entry 12 - 9 = 3 in a table of the nine enemies. Some
// members are strings, so the record must be emptied by assignment and not by overwriting its
// bytes.
struct BattleState {
    // One entry a battler.
    Array<int, 18> btl_chr_hp_keep, btl_chr_hp, btl_chr_hp_write, btl_chr_hp_max, btl_chr_sp, btl_chr_sp_max,
        btl_chr_sp_write, btl_chr_bp_write, btl_chr_flg, btl_chr_flg2, btl_chr_flg3, btl_chr_rerays_value, btl_chr_stat,
        tag_idx, btl_act_que_time_cnt;
    Array<long, 18> dam_keep_tbl, btl_chr_drain_damage;
    // btl_act_que_tbl is the exception among these: its index is a place in the queue and its
    // value a battler, so entry 0 tells who acts now.
    Array<short, 18> btl_act_que_tbl, btl_chr_pos, btl_chr_area, btl_chr_death_area, btl_chr_down_x, btl_chr_down_y,
        btl_chr_cen_x, btl_chr_cen_y, btl_chr_cen_xd, count_atk_chr, count_atk_skl, btl_chr_atk, btl_chr_atk2,
        btl_chr_def, btl_chr_def2, btl_chr_mnd, btl_chr_mnd2, btl_chr_mdef, btl_chr_mdef2, btl_chr_agl, btl_chr_agl2,
        btl_chr_size, btl_hitogata_idx, btl_chr_turn, btl_chr_skill, btl_chr_img_no, btl_chr_col_no, btl_chr_add_str,
        btl_chr_add_def, btl_chr_add_agl, btl_chr_add_mnd, btl_chr_add_mdef, btl_chr_add_str2, btl_chr_add_def2,
        btl_chr_add_agl2, btl_chr_add_mnd2, btl_chr_add_mdef2, btl_chr_atk_keep, btl_chr_def_keep, btl_chr_mnd_keep,
        btl_chr_mdef_keep, btl_chr_agl_keep, btl_chr_width, btl_chr_height, btl_chr_pos_ofs_x, btl_chr_alpha,
        btl_chr_lv, over_kill_num, kabau_wait_st, kabau_wait_add, zSortIdx, btl_master_idx, btl_random_tag_tbl,
        tuigeki_tag_keep, btl_act_que_tbl_back, breakActChrTbl, breakSkillKeepTbl, breakSkillKeepTarget,
        btl_req_wait_time, btl_req_reflect_wait;
    // renkei_atk_chr_idx holds the number of a battler, and 0 is one too: a zeroed entry points at
    // the first of the party, not at nobody.
    Array<sbyte, 18> active_taiki, btl_chr_skill_tag, btl_chr_vector, renkei_atk_chr_idx, skl_count,
        btl_req_reflect_pos;
    Array<bool, 18> hajaUseFlg, tuigeki_chk_flg, action_two_flg, buki_kouka_chk_flg, dam_bar_write_flg,
        isTargetCursorDraw, nor_atk_hit_flg, nor_atk_cri_flg, renkei_atk_hit_flg, renkei_atk_clr_flg,
        btlCriticalFlgKeep, btlCriticalDrawReqFlg, btl_kaihi_flg, btl_bkaihi_flg, btlSkillKoukaChk,
        btl_req_wait_time_chk;
    Array<float, 18> btl_chr_alpha_now;
    Array<float, 18, 3> btl_chr_col, btl_chr_scale, btl_nakama_scale, btl_chr_scale_kp;
    Array<int, 18, 3> kp_btl_chr_flg3;
    Array<short, 18, 2> keep_act_que_tbl;
    Array<Vec3f, 18> btl_chr_keep_pos;
    // The second index is one of the 49 slots of namespace slot. The poison of enemy 3 is at
    // [12][1]. A count of 99 stands for the whole battle, which still fits an sbyte.
    Array<sbyte, 18, 49> btl_chr_stat_counter, btl_stat_chk_start_cnt, btl_stat_chk_max_cnt;
    // One entry more than there are battlers, so its size must not serve as the bound for the
    // tables of 18.
    Array<short, 19> btlChrObjCenterBoneTransformIdx;

    // One entry a slot of a side.
    Array<sbyte, 9> auto_brain_hosei_chk, brain_action_time, sort_chr_tbl, sort_emy_tbl, get_skill_tbl_idx,
        kabau_dam_draw_wait, btl_emy_atk_tag, keep_chr_tairetu, tag_lock_idx, btl_emy_tag_thk, btl_ply_zoku,
        btlKillEmyValue, btl_emy_zoku, btl_emy_syuzoku, btl_emy_skl_tbl_no, skill_fore_use_flg, btl_ply_tex_col,
        btl_chr_death_turn, area_emy_idx_tbl;
    Array<ubyte, 9> btl_chr_role_idx;
    Array<short, 9> btl_emy_lv, now_monster_group_tbl, btl_emy_no, takara_spd, mon_set_area_tbl, keep_chr_narabi,
        useActOrbValue, btl_emy_thk;
    Array<int, 9> BtlEmyNo, BtlEmySclPar, KabauTargetChr;
    Array<bool, 9> emySelSetChkTbl, takara_non_kara_flg;
    Array<std::u16string, 9> btl_emy_name;
    Array<sbyte, 9, 14> job_brain_tbl;
    // In the tables of groups and places the last index is the battle of a lure chain, which gives
    // room for three.
    Array<short, 9, 3> now_monster_group_keep_tbl, takara_item_idx_kp, takara_item_idx_kp2, kp_mon_set_area_tbl;
    Array<short, 9, 2> takara_item_idx;
    Array<bool, 9, 3> takara_non_kara_flg_kp, kp_kachin_emy_flg, kp_idaten_emy_flg, kp_big_emy_flg;
    Array<float, 9, 6> btl_chr_pos_dat;
    Array<int, 9, 21> monster_dat_tbl;
    Array<int, 21> monster_dat_tbl_uni;
    Array<sbyte, 9, 40> btl_emy_ev_cnt;
    Array<bool, 9, 7> steal_end_chk;
    Array<bool, 9, 40> btl_emy_ev_chk;
    Array<short, 9, 5> btl_emy_skill;
    Array<short, 9, 60> btl_get_skill, btl_get_skill_idx;
    Array<ObjectId, 9> btl_efe_obj_id;
    Array<bool, 9, 10> kp_emy_chg_bone_flg;
    Array<Vec3f, 9, 10> kp_emy_chg_bone_addScl;

    // Requests and results.
    Array<long, 2000> req_dam_tbl_num;
    // The nine columns are those of request::Column, and the same row of req_dam_tbl_num has the
    // amount. A free row has -1 as its target; zeros would instead address battler 0.
    Array<short, 2000, 9> req_dam_tbl;
    Array<short, 2000> btl_tag_set_tbl, old_btl_tag_tbl, btl_hitogataPrincess_tag_tbl;
    Array<sbyte, 2000, 9, 3> btl_dam_moji;
    Array<short, 30, 5> btl_chr_alpha_req;
    Array<short, 30, 4> btl_chr_destroy_req, btl_chr_rotate_req, btl_chr_scale_req;
    Array<short, 30, 7> btl_chr_color_req;
    Array<short, 60, 7> btl_chr_trans_req;
    // Two vectors a row. The scale vectors have 60 rows but btl_chr_scale_req only 30, so neither
    // may borrow the other's bound.
    Array<Vec3f, 60, 2> btl_chr_trans_reqf, btl_chr_scale_reqf;
    Array<Quatf, 30, 2> btl_chr_rotate_reqf;
    Array<sbyte, 28, 3> chr_ani_end_req, ObjAniReq;
    Array<short, 20, 3> reqPassiveMsg;
    // One thing won is spread over these columns under a single index, so moving or dropping it
    // means doing the same in each.
    Array<short, 60> getItem, getItemEmyLv, getItemRareLv, getItemWepOfs, getItemAmrOfs, getItemKillChrIdx,
        getWepSetIdx, getAmrSetIdx;
    Array<bool, 60> getSlotMaxFlg, getSlotKyoukaFlg, getSlotKoukaFlg, isGetItemEfeLoad;
    Array<ObjectId, 60> getItemEfeObj;
    Array<int, 60, 2> getItemEfeArea;
    Array<short, 36> steal_item_no, steal_wep_set_idx, steal_amr_set_idx;
    Array<std::u16string, 36> steal_msg;
    Array<short, 557> bh_item_list;
    Array<short, 350> btlSkillCoolTime;
    // Four planned commands of area, type, what and entry. The type is a planned::Command, where 0
    // means attack, so a zeroed row is not an empty one; skip is 4.
    Array<short, 4, 4> main_koudou_data;
    Array<bool, 2, 3> isActOrbCharge;
    Array<ObjectId, 4> actOverSetEfeObj, shortTimeDrawObject;
    Array<bool, 4> isActOverSetEfeLoad, isSTDrawObjLoad;
    Array<sbyte, 4> shortTimeDrawObjectValue;
    Array<int, 8> ret_btl_pha;
    Array<sbyte, 4, 4> lvup_cnt, lvup_ani;
    Array<bool, 3> exp_up_item_use, sp_up_item_use, gold_up_item_use;
    Array<ubyte, 12> useSkillTypeTbl;
    Array<std::u16string, 5> useSkillTabName;
    Array<std::u16string, 2> sys_msg;
    Array<int, 4> AvengeParUp;
    Array<int, 2> e_pos;
    Array<std::u16string, 3> selBuf;
    Array<short, 4> mst_no_keep_tbl;
    Array<short, 19> generate_data;

    // The second counts the slots without a member, so the difference is the number of members: 9
    // slots with 5 empty leave 4.
    short btl_ply_max, btl_ply_kara_num;
    int GetRoleSkillAllCnt;
    bool act_chr_flg; // the first of the queue acts now
    // Runs on through the battle, whereas dam_keep_tbl only gathers what came since the last
    // commit.
    long btl_total_dam;
};
