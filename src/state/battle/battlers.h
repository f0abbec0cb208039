// Who fights: 18 battlers, 0 to 8 the party side (members first, then dolls), 9 to 17 the enemies.
#pragma once

#include "core/object_id.h"
#include "core/types.h"
#include "state/kept_effect.h"

#include <string>

struct BattlersState {
    short btl_chr_max;                  // battlers so far: the next free one
    short btl_ply_max;                  // slots of the party's side: 9 once it is made
    short btl_ply_kara_num;             // of them without a member
    short btl_emy_all_max, btl_emy_max; // enemies made; those that stand
    short btl_ply_death, btl_chr_death; // fallen, empty places included: of the party's side, of all
    short btl_chr_lv_ave, btl_emy_max_lv;

    // One entry a battler. `_write` is what the screen shows; who has some of it left still stands.
    Array<int, 18> btl_chr_hp, btl_chr_hp_write, btl_chr_hp_max, btl_chr_sp, btl_chr_sp_max, btl_chr_sp_write,
        btl_chr_bp_write, btl_chr_flg, btl_chr_flg2, btl_chr_flg3, btl_chr_rerays_value, btl_chr_stat;
    Array<short, 18> btl_chr_pos, btl_chr_area, btl_chr_death_area, btl_chr_atk, btl_chr_atk2, btl_chr_def,
        btl_chr_def2, btl_chr_mnd, btl_chr_mnd2, btl_chr_mdef, btl_chr_mdef2, btl_chr_agl, btl_chr_agl2, btl_chr_size,
        btl_chr_turn, btl_chr_skill, btl_chr_add_str, btl_chr_add_def, btl_chr_add_agl, btl_chr_add_mnd,
        btl_chr_add_mdef, btl_chr_add_str2, btl_chr_add_def2, btl_chr_add_agl2, btl_chr_add_mnd2, btl_chr_add_mdef2,
        btl_chr_atk_keep, btl_chr_def_keep, btl_chr_mnd_keep, btl_chr_mdef_keep, btl_chr_agl_keep, btl_chr_lv;
    Array<sbyte, 18> btl_chr_skill_tag, btl_chr_vector; // the area aimed at; turned around
    Array<sbyte, 18, 49> btl_chr_stat_counter, btl_stat_chk_start_cnt, btl_stat_chk_max_cnt;
    Array<int, 18, 3> kp_btl_chr_flg3;
    Array<short, 18> btl_hitogata_idx, btl_master_idx; // of a doll: its kind and who called it

    // What is seen of them.
    Array<short, 18> btl_chr_img_no, btl_chr_col_no, btl_chr_width, btl_chr_height, btl_chr_pos_ofs_x, btl_chr_alpha,
        btl_chr_down_x, btl_chr_down_y, btl_chr_cen_x, btl_chr_cen_y, btl_chr_cen_xd;
    Array<float, 18> btl_chr_alpha_now;
    Array<float, 18, 3> btl_chr_col, btl_chr_scale, btl_nakama_scale, btl_chr_scale_kp;
    Array<Vec3f, 18> btl_chr_keep_pos;
    Array<float, 9, 6> btl_chr_pos_dat; // where the members' figures stand
    Array<ubyte, 9> btl_chr_role_idx;
    Array<sbyte, 9> btl_ply_tex_col;
    Array<KeptEffect, 9> btl_efe_obj_id; // what shines around them

    // Members of the party.
    Array<sbyte, 9> btl_ply_zoku, btlKillEmyValue, keep_chr_tairetu, auto_brain_hosei_chk;
    Array<short, 9> keep_chr_narabi;
    Array<sbyte, 9, 14> job_brain_tbl;
    Array<short, 350> btlSkillCoolTime;

    // Enemies, by their number from 0.
    Array<short, 9> btl_emy_no, btl_emy_lv, btl_emy_thk, useActOrbValue;
    Array<sbyte, 9> btl_emy_tag_thk, btl_emy_zoku, btl_emy_syuzoku, btl_emy_skl_tbl_no, skill_fore_use_flg,
        btl_chr_death_turn, tag_lock_idx;
    Array<int, 9> BtlEmySclPar;
    Array<std::u16string, 9> btl_emy_name;
    Array<short, 9, 5> btl_emy_skill;
    Array<int, 9, 21> monster_dat_tbl;
    Array<int, 21> monster_dat_tbl_uni; // of an ally that is called
    Array<sbyte, 9, 40> btl_emy_ev_cnt;
    Array<bool, 9, 40> btl_emy_ev_chk;
    Array<bool, 9, 7> steal_end_chk;
    Array<bool, 9, 10, 3> kp_emy_chg_bone_flg; // parts that grew or shrank, in each battle of a lure chain
    Array<Vec3f, 9, 10, 3> kp_emy_chg_bone_addScl;

    // The group of enemies and its places; the last index counts the battles of a lure chain.
    Array<short, 9> now_monster_group_tbl, mon_set_area_tbl;
    Array<short, 9, 3> now_monster_group_keep_tbl, kp_mon_set_area_tbl;
    Array<sbyte, 9> area_emy_idx_tbl; // who holds each cell of their grid, -1 nobody
    Array<short, 4> mst_no_keep_tbl;
    ubyte mst_no_keep_tbl_idx;
    Array<bool, 9> emySelSetChkTbl;
    bool big_emy_flg, emy_heni_flg, emy_taru_iwa_flg; // a big one, a variant, a treasure is among them
    Array<bool, 9, 3> kp_idaten_emy_flg, kp_big_emy_flg;
    int keepRandTblIdx;
    sbyte emy_metal_num, emy_iwa_num, emy_takara_num;

    // Treasure among the enemies: boxes, mimics, shells.
    sbyte takara_num, kibako_idx, kibako_open_flg, kibako_set_flg;
    Array<sbyte, 9> kibako_open_chr_flg;
    bool turuhasi_flg, takara_rare_lv_up_flg;
    Array<short, 9> takara_spd;
    Array<bool, 9> takara_non_kara_flg;
    Array<short, 9, 2> takara_item_idx;
    Array<short, 9, 3> takara_item_idx_kp, takara_item_idx_kp2;
    Array<bool, 9, 3> takara_non_kara_flg_kp;
    short takara_op_ani_wait, takara_op_end;
};
