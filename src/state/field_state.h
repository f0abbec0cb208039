// The field map and its 190 characters.
#pragma once

#include "core/object_id.h"
#include "core/types.h"

#include <vector>

// Cells where a way leads below higher ground, such as a bridge.
struct MLCData {
    int mapX, mapY, sizX, sizY, height;
    bool IsOn(int mx, int my) const { return mx >= mapX && mx < mapX + sizX && my >= mapY && my < mapY + sizY; }
};

struct FieldState {
    int map_cel_size;         // pixels of a cell
    int map_rewrite_flg;      // the map is drawn again in this step
    int v2_scr_chr;           // the character that the view follows
    int scr_now_x, scr_now_y; // where it scrolls to

    // Map layers, scrolling, warps, followers, floors.
    Array<sbyte, 300, 230> map_emy_data, map_dat_height;
    Array<short, 300, 230> map_ex_data, map_ex2_data, map_ex_data_hit, map_ex_data2, map_ex_data2_hit, mapMoveData;
    Array<int, 300, 230> map_data, map_data_put;
    Array<short, 300> mapMoveChkData;
    Array<bool, 300> isMapMoveDataUpdateSkip;
    Array<int, 2> v2_scr_x, v2_scr_y, v2_scr_min_x, v2_scr_min_y, v2_scr_max_x, v2_scr_max_y, v2_scr_put_size_x,
        v2_scr_put_size_y, v2_scr_ofs_x, v2_scr_ofs_y, v2_scr_put_dot_size_x, v2_scr_put_dot_size_y, ply_fmov_x,
        ply_fmov_y;
    Array<short, 50, 4> scr_stop;
    Array<bool, 50> scr_stop_indoors; // a room or a cave
    Array<short, 2> mov_yuka_x, mov_yuka_y, mov_yuka_chk_chr, ply_spd_chg;
    Array<sbyte, 102, 11> map_worp;
    Array<sbyte, 4, 2> map_item_max_keep_tbl;
    Array<sbyte, 32> tbox_map_idx_tbl;
    Array<short, 15> tbox_wep_param, tbox_amr_param;
    Array<sbyte, 120> worp_flg;
    Array<short, 6> fairy_x, fairy_y, fairy_narabi;
    Array<sbyte, 6> fairy_disp_muki, train_idling_chg_cnt;
    Array<sbyte, 80> fairy_vec_muki;
    Array<short, 80> fairy_log_x, fairy_log_y;
    Array<short, 16> kotei_flo_num, kotei_flo_x, kotei_flo_y, kotei_flo_sx, kotei_flo_sy;
    Array<short, 6> ply_act_mov_pos, ply_act_mov_sub;
    Array<sbyte, 2> ply_fmov_muki;
    Array<bool, 6> train_idling_chg;
    Array<short, 1500> atrWlk, atrWlkCnt, atrWlkSta, chgWlk;
    short atrWlkStiStart; // the first walk code of stairs
    std::vector<MLCData> MLCDataTbl;
    bool m_IsMultiLevelCrossing; // the player walks below a crossing
    int m_HeiMultiLevelCrossing; // on this height
    bool m_IsDrawMapMLC;         // the crossing lies over the figures drawn so far

    short cel_move_cnt;                 // steps that a figure takes for a cell
    int ply_next_pos_x, ply_next_pos_y; // where a tap sent the player, -1 nowhere
    int zoom_tx, zoom_ty;
    int plyIdx, eveChrCnt;
    int fldNum, plaNum;
    sbyte worpWalk, worpFlg, encounter_init_flg;
    int ship_btn_ctrl_typ; // what the action button does on a vehicle
    int air_ship_addy, air_ship_obj_x, air_ship_obj_y;
    bool menu_open_flg;                               // the quick menu's buttons show
    sbyte menu_open_anime;                            // or are coming out
    short yuka_dam_ptn, yuka_dam_posx, yuka_dam_posy; // the mark on a floor that hurts, -1 none

    // The player's control.
    int ply_sub_num;                                 // the partner on the map, 189 none
    int player_walk_end_flg, player_walk_end_flg_bk; // 1 stepped; bit 2: a step has arrived
    int mov_vec, mov_joy_old;                        // the direction last chosen, -1 none, and its keys
    int joy_back;                                    // keys held since a door, of which one would lead back
    sbyte jidou_muki;                                // where the automatic walk goes, -1 nowhere
    sbyte movKey;                                    // 1: slides on straight ahead
    sbyte magTrg;                                    // a check was pressed while the player was busy
    short top_chg_flg;                               // the hop that changes who walks in front
    int top_chg_x, top_chg_y;                        // where the player stood when a touch began on it, -1 none
    short ply_next_pos_set_wait, ply_next_pos_wait, ply_next_talk_id;
    int ply_next_pos_disp_x, ply_next_pos_disp_y; // what was tapped, for its marker; -1 none
    std::vector<Pos2Int> route;                   // where the way there turns
    int route_key_wait, route_stuck, route_last_x, route_last_y;
    long ply_next_pos_key; // keys that lead to where a tap sent the player
    sbyte ply_next_move_not_cnt;
    int chg_not_cnt, last_sepa_cnt; // steps without changes of the leader
    int now_mov_flg, pshChr, ply_hit_mst, ply_hit_mv_cnt, cntPlayMoveStop, player_old_mov;
    int pshCnt, old_speed; // -1 none
    int move_act_flg;      // a scripted move holds the whole field

    // What the last test of a move found.
    short hitX, hitY;
    int map_hit_base, map_hit_umi; // walk code of the ground layer, and whether it is sea
    int squ_hit_cnt, worp_ret;     // figures in the way; 1 a warp was met
    int now_worp_hit;              // the player began its move inside a warp that one walks into
    bool m_IsOnStairs, m_IsLockNuruMoveCheck;
    short nuru_xw, nuru_yw; // where the figure slides aside, -1 nowhere
    int nuru_vec;
    int ship_chk_cancel; // 1 while a vehicle asks for the real ground

    // The slide on slippery ground: keys, steps left, repetitions, keys last asked for.
    Array<long, 8, 4> spc_key_buff;
    int spc_key_st, spc_key_ed;
    short ply_old_x, ply_old_y; // where the current move began
    int chr_ind_spd, move_masu_flg, not_srip_cnt, ply_srp_cnt;
    sbyte chr_ind_muki, ply_srp_flg, first_suberi_flg, ply_jmp_cnt;
    int bk_talk_id, gchr_talk_id, gchr_rinsetu_idx; // -1 none: touched last, talked to, standing beside
    short now_hit_chr_num, now_hit_worp_idx;        // what the player stands on, so that it does not start again
    int ply_act_time_out, ply_act_flg, ply_act_num, ply_atr_now_eve_set_flg;
    int ply_up_cnt;
    int npc_eve_req;
    sbyte dmg_yuka_chk;
    long game_q_save_wait;
    int tapCancelAreaX, tapCancelAreaY, tapCancelAreaW, tapCancelAreaH; // taps in it do not steer
    int itemEatKeep, hensuEatKeep, numEatKeep;                          // an item's effect that ran out; -1 none

    // Encounters.
    sbyte enco_chk_flg, chr_mov_flg;
    short map_emy_flg, map_effect_mode; // 1: the wipe before a battle
    int map_emy_data_x_st, map_emy_data_x_ed, map_emy_data_y_st, map_emy_data_y_ed;

    // Warps, and what leads from one map to the next.
    int worpMap, worpPosX, worpPosY, worpMuki;
    int worp_chr_idx, worp_hit_idx, makParCnt;
    sbyte worpWalkOld, worp_bit_bk, worp_name_bk;
    short chr_make_pos_typ; // 1: the player is made where the warp leads
    bool visits_client;     // by spell, to the one who has a quest
    bool hitAirShipWorp2Char, statAirShipWorp2Char;

    int mapNum;   // the map's field x 4 + place
    int opens_in; // steps until the wipe that shows it begins; below 0 it is shown without one
    short map_size_x, map_size_y;
    int scr_x, scr_y, scr_min_x, scr_min_y, scr_max_x, scr_max_y, next_sroll_init;

    // Vehicles, followers and floors.
    short air_ship_ofy; // how high the airship is lifted, up to 96
    int fairy_end_flg, flo_idx_max;
    sbyte mov_yuka_wait;

    short kotei_flo_cnt;     // fixed floors among the figures
    sbyte map_worp_make_flg; // the map's own warps have been added
    sbyte map_worp_cnt;
    int gchr_tbox_flg; // its treasure boxes have been made

    int view_now_x, view_now_y, view_object_x, view_object_y; // where an event's view is, and where it goes
    int view_start_x, view_start_y, view_spd, view_time, view_count;
    int tboxIdx, kakoi_cnt; // the first treasure box among the figures; how many figures enclose others

    // The view that is being drawn: its size in cells and pixels, and where it lies on the screen.
    int scr_put_size_x, scr_put_size_y, scr_put_dot_size_x, scr_put_dot_size_y, scr_ofs_x, scr_ofs_y;
    bool scr_loop_flg;      // the map goes round, as the world does
    short map_stop_err_ofx; // figures of a narrow area stand this much further right
    int movTim;             // steps of what bobs on the map

    sbyte scr_stop_cnt;
    int scr_stop_idx; // the part of the map in which the view stays
    Array<short, 300, 230> map_data_MLC1, map_data_MLC2;

    int obj_chr_idx, mst_chr_idx; // the first figures that scripts may fill, 190 none

    // Where the player stands when the wipe of a warp has ended.
    int efe_wait_worp_x, efe_wait_worp_y;
    sbyte efe_wait_worp_muki;

    bool save_failure_told;
};
