// Event scripts, messages and scripted moves.
#pragma once

#include "core/types.h"

#include <string>
#include <vector>

// A figure of an event whose patterns follow a table; 0 none.
struct FigureAnimation {
    int character, table, step, speed, left;
};

enum class EMapInEveTyp : signed char; // data/fields.h

// What lies over the field's picture, as bits of `cptDrw`; a bit stays set until it has been served.
enum Overlay {
    ask_portraits_mark = 0x1,
    ask_menu_mark = 0x2,
    ask_message_frame = 0x8,
    ask_menu = 0x10,
    ask_top_menu = 0x20,
    ask_quest = 0x40,
    ask_item_use = 0x80 | 0x2000 | 0x10000000,
    ask_portraits = 0x200,
    ask_message = 0x400,
    ask_shop = 0x1000,
    ask_name_entry = 0x10000,
    ask_arena = 0x40000,
    ask_question = 0x80000, // of a page of the menu, which draws it itself
    ask_mark = 0x200000,
    ask_encounter_rate = 0x400000,
    ask_travel = 0x1000000,
    ask_higher_roles = 0x20000000,
};

struct ScriptState {
    short bup_read_idx; // the portrait set that is loaded, -1 none
    short cur_msg_len;  // width of the line that is being drawn

    // Script, messages, portraits and the character makers.
    Array<int, 200> scr_label;
    Array<std::u16string, 11> now_scr_msg, save_now_scr_msg;
    Array<std::u16string, 150> scr_keep_msg;
    Array<int, 150> scr_keep_msg_code_flg;
    Array<short, 150> scr_keep_name_idx;
    Array<int, 11> scr_keep_msg_line;
    Array<std::u16string, 10> scr_msg, bk_scr_msg, bk_a_msg, code_put_work_str;
    Array<int, 10> scr_msg_cnt, code_put_work, wk_scr_gosub;
    Array<int, 8> ret_idx;
    Array<short, 4, 4> uin_posi;
    Array<std::u16string, 4> rnd_msg_tmp;
    Array<short, 200> tefe_lock_tbl;
    Array<short, 30, 9> top_msg_tbl;
    Array<std::u16string, 30> top_msg;
    Array<int, 2> msg_if_jmp_map, msg_if_jmp_lavel, msg_if_jmp_x, msg_if_jmp_y, msg_if_jmp_muki;
    Array<short, 2> msg_if_jmp_lavel_adr;
    Array<short, 3> bupNum, bupPosX, bupPosY, bupChr;
    Array<sbyte, 3> bupOldNum, bupImg, face_type, mouth_type, tere_type;
    Array<int, 190> makFlgIdx;
    Array<int, 120> makWorpIdx;
    Array<int, 64> makParDat;

    // 32 movers of up to 25 steps.
    Array<int, 32> MoveChr, move_pos_idx, move_pos_cnt, move_lop_flg, move_wait_time;
    Array<short, 32> move_chr_spd_mem;
    Array<short, 32, 25> move_pos_x, move_pos_y, move_spd, move_wait, move_alpha_time, move_blend_add_time,
        move_kubifuri_cnt, move_kubifuri_wait, move_kubifuri_img, move_ptn_num, move_ptn_spd;
    Array<sbyte, 32, 25> move_muki, move_jmp, move_muki_cnt, move_pyon_cnt, move_pyon_rot, move_pru_cnt, move_ang,
        move_ang_cnt, move_alpha, move_pyon_rot_frame, move_draw_ofx, move_draw_ofy, move_blend_add, move_blend_add_cnt,
        move_height;
    Array<int, 32, 25> move_pyon_wait, move_flg_set, move_flg_clr, move_pos_z, move_zspd, move_scale_time;
    Array<float, 32, 25> move_scaleW, move_scaleH;
    Array<sbyte, 32, 25, 7> move_efe_para;
    Array<sbyte, 32, 25, 2> move_snd_para;
    Array<short, 32, 25, 1, 2> move_fset_para, move_hset_para, move_cmd_para;

    int scr_msg_wait; // what the message waits for: 0 none, 2 a choice
    int scr_move_set;
    int cptDrw, msgFlg; // which parts of a message are drawn
    Array<int, 2> msgDrw;
    short uin_cnt, uin_cnt_copy; // choices on the page
    bool mov_next_flg, bup_not_clr;
    int tefe_lock_cnt;
    int rireki_draw_on; // the backlog is drawn
    ubyte rireki_disp_flg;
    int msg_show_flg, msg_bust_clr_flg, msg_skip_wait;

    sbyte show_chr;
    bool chrMakChk;

    int scr_msg_idx;                         // the open message, -1 none
    short bup_active_pos;                    // whose portrait speaks
    short chr_mov_dis, chr_mov_x, chr_mov_y; // the step that a figure chose
    sbyte chr_mov_cod, chr_mov_spd;
    short scr_move_flg;
    int eve_chr_num;
    int move_aft_eve, move_chr_cnt, move_lop_chr; // -1 none
    sbyte mes_quest_data_draw, scr_tbox_msg_flg, top_msg_tbl_cnt;
    int scr_msg_win_put_flg;

    int chr_mov_idx, itemNumTbxTblMax, m_ViewIdx, m_ViewMoveX, m_ViewMoveY, makWorpCnt, map_msg_eve, mes_worp_flg,
        msg_jmp_flg, msg_null_flg, old_scr_msg_wait, ret_cnt, scr_idx, scr_idxw, scr_msg_cnt_max, scr_msg_draw_chk,
        scr_msg_draw_cnt, scr_msg_idx_mem, scr_msg_put_cnt, scr_msg_wait_mode, scr_msg_wait_time, scr_now_chk_msg,
        scr_work32, set_par_flg;
    sbyte chr_mov_ply, scr_msg_shop_msg_flg, scr_unprotect_flg;
    ubyte chr_mov_num;
    bool mov_next_chk;
    float m_ViewSpeed;               // pixels a step
    int scr_move_wait, scr_snd_memo; // steps after the last move; music to come back to

    // What scripts are made of, and what a map told about its events.
    Array<sbyte, 280000> scr_data;                                // see script/image.h
    int scr_common_size;                                          // bytes of it that serve every map
    Array<std::vector<std::vector<short>>, 50> eve_field_map_tbl; // a map's events and their conditions
    Array<int, 32> itemNumTbxTbl;                                 // what its treasure events hold
    EMapInEveTyp m_MapInEveTyp;                                   // how the map was entered
    short makFlgCnt, name_win_cod, scr_keep_msg_idx2, sel_idx, uin_cnt_max, uin_sindo;
    sbyte yad_plate_flg;

    // Labels and what the machine goes on with at the next step.
    int wk_scr_gosub_cnt, wk_scr_gosub_chr;

    // Keys are blank around the first and the last step of a message: steps left, and what was drawn.
    int scr_msg_draw_cnt_old, spc_key_zero_cnt_time, not_key_zero_cnt_time, not_scr_msg_draw_cnt, key_zero_cnt_time,
        scr_msg_record;

    // The page that is shown, and what its codes have done already.
    int msg_if_jyoken, msg_jmp_muki, msg_jmp_x, msg_jmp_y; // -1 none
    int wk_scr_ofs_x, wk_scr_ofs_y, wk_scr_ofs_chr;
    int mes_flg_cnt, mes_hen_cnt, mes_fuki_cnt, item_set_cnt, item_clr_cnt, top_msg_set_cnt, tefe_set_cnt;
    int mes_flg_bit, mes_hen_bit, mes_fuki_bit, item_set_flg, item_clr_flg, top_msg_set_flg, tefe_set_flg;
    int mes_flg_hen_rnd_cnt, mes_flg_hen_rnd_bit;
    sbyte mes_vib_flg, mes_gold_flg, mes_medal_flg, scr_snd_req_flg, scr_bgm_req_flg, mes_clear_save_flg;
    int item_col_idx, item_col_idx2; // colour and picture of the item that the page names; picture -1 none
    int scr_msg_disp_up_flg;
    int scrViewX, scrViewY; // 9999: the view is where the map scrolls
    bool m_IsBupKeep;

    // The view that an event moves.
    Vec3f m_ViewPosition, m_TargetViewPosition;

    // The page: `scr_msg` has its lines with their codes, `a_msg` without them.
    Array<std::u16string, 10> a_msg;
    int scr_msg_line, scr_msg_cnt_add;        // the line that is being filled; twentieths of a letter shown a step
    int scr_msg_x, scr_msg_y;                 // where its codes believe that it stands
    int scr_msg_user_x, scr_msg_user_y;       // where a text put it, x -1 nowhere
    int bk_scr_msg_user_x, bk_scr_msg_user_y; // the same of the page before
    sbyte scr_msg_up_flg, bk_scr_msg_up_flg;  // it stands higher
    sbyte top_msg_flg;                        // the page is a notice at the top: 1 being read, 2 read
    sbyte scr_yad_flg, bup_all_clr_flg;       // done already by a code of this page
    short cur_ofs_x;                          // moves all texts
    bool quest_gray_flg;                      // the line is grey, since it cannot be chosen

    // Its choices. The question is the page before, kept while they are shown.
    Array<std::u16string, 10> sel_scr_msg, sel_a_msg;
    bool flagDrawSelScrMsg;
    int can_idx, sel_cnt;                    // what the back key chooses, -1 nothing; marks read
    int rnd_line_sta, rnd_line_end, rnd_idx; // lines between the marks, and their order, -1 as written
    short scr_msg_sel_wait;
    sbyte tap_key_select;

    // Where its text goes on.
    int msg_jmp_lavel, msg_jmp_map, msg_if_jmp_cnt;

    // Speakers, and the record of what they said.
    short name_win_idx;
    int keep_scr_name_idx;
    short scr_keep_msg_idx; // lines kept
    ubyte rireki_key_wait;
    sbyte genFlgKeep;
    bool itemIdxKeepFlag; // opened from a message: `genFlg` comes back afterwards

    // On which side each portrait was seen last, -1 unknown; and faces by speaker, number -1 free.
    Array<int, 126> charBusupPosion;
    int updateBustupPosion, firstBustupPosion, defBustupPosion;
    Array<int, 50> def_face_name, def_face_chr, def_face_posi, def_face_type, def_face_mouth, def_face_tere,
        def_face_sub_type, def_face_mouth_sub_type;

    short last_battle_kind; // 0 or 2
    short scr_btl_field;    // the battle map that a script chose, -1 the place decides
    Array<FigureAnimation, 10> figure_animations;
    std::string waiting_told; // what an event waited for when it was last told

    // Warps as a map's script makes them.
    Array<short, 120> worp_x, worp_y;
    Array<sbyte, 120> worp_image_num, worp_muki, worp_height, worp_map_name, worp_bit_num, worp_type;
    Array<int, 120> worp_atr_size_x, worp_atr_size_y, worp_target_atr_size_x, worp_target_atr_size_y;
    Array<sbyte, 120> worp_para_cnt;
    Array<int, 120, 4> worp_para;
    int worp_chr_cnt;
};
