// Whoever and whatever stands on a map: 190 figures.
#pragma once

#include "core/types.h"

// Keeps the figures of a map as parallel arrays: one number, 0 to 189, picks the same figure in
// each gchr_ array, so code that fills, copies or clears a figure has to treat them together. Some
// fields of the field state use 190 for no figure; that is one past the last entry and must be
// tested before it serves as an index. Two smaller groups are indexed differently, by mover and by
// place in the top drawing.
struct FiguresState {
    Array<int, 190> gchr_atr_size_x, gchr_atr_size_y, gchr_flg, gchr_flg2, gchr_z, gchr_old_z, gchr_object_z,
        gchr_bef_z, gchr_pyon_wait, gchr_pyon_wait_add, gchr_curve_count, gchr_curve_time, gchr_curve_mode,
        gchr_muki_cnt, gchr_muki_add, gchr_make_z, gchr_add_z, gchr_add_zspd, gchr_para1, gchr_scale_wait_cnt,
        gchr_scaleW_cnt, gchr_scaleH_cnt, gchr_spd_y;
    Array<short, 190> gchr_x, gchr_y, gchr_ofy, gchr_object_x, gchr_object_y, gchr_bef_x, gchr_bef_y, gchr_add_pru,
        gchr_kubifuri_cnt, gchr_kubifuri_wait, gchr_kubifuri_ptn, gchr_start_x, gchr_start_y, gchr_image_num,
        gchr_object_muki, gchr_object_muki_add, gchr_make_x, gchr_make_y, gchr_spd, gchr_bas_spd, gchr_hp,
        gchr_think_val;
    // Signed bytes hold -128 to 127; a count that runs further needs one of the wider groups
    // above.
    Array<sbyte, 190> gchr_ofy_tim, gchr_add_pru_cnt, gchr_rot_add, gchr_rot_muki, gchr_char_type, gchr_muki,
        gchr_object_muki_cnt, gchr_object_muki_wait, gchr_move_muki, gchr_move_type, gchr_ofs_x, gchr_ofs_y,
        gchr_ptn_cnt, gchr_make_muki, gchr_old_move, gchr_think_cnt, gchr_act_cnt, gchr_muki_chg, gchr_eve, gchr_fuk,
        gchr_fuk_mode, gchr_fuk_move_cnt, gchr_ang_cnt, gchr_ang_idx, gchr_ang, gchr_make_ang, gchr_rot_add_frame,
        gchr_rot_add_frame_add, gchr_stp_cnt, gchr_spc_type, gchr_blend_add_cnt, gchr_blend_add_num, gchr_talk_flg,
        gchr_spc, gchr_alpha;
    Array<float, 190> gchr_scaleW, gchr_scaleW_add, gchr_scaleH, gchr_scaleH_add, gchr_make_scaleW, gchr_make_scaleH;
    Array<sbyte, 190, 4> gchr_height;
    sbyte gchr_idling_chg, gchr_idling_chg_cnt; // the hero's second pose at rest, and when it may change

    // How far a scripted move has faded and tinted its figure, one entry a mover.
    Array<int, 32> move_alpha_obj, move_alpha_now, move_alpha_spd, move_blend_add_cnt_max, move_blend_add_cnt_now,
        move_blend_add_spd;
    // Shares the mover's index with the arrays above; a figure's number can exceed its 32 entries.
    Array<sbyte, 32> move_blend_add_base;

    // Figures over everything, see top_draw_chr_req.
    Array<int, 2> top_draw_idx, top_draw_x, top_draw_y, top_draw_alpha, top_draw_rgb_alpha, top_draw_kage;
    Array<short, 2> top_draw_pat, top_draw_mode, top_draw_img_mode;
    short top_draw_cnt;
};
