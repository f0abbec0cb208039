// What the rules ask of the stage, as rows of numbers: the only way from the one to the other. Two facts come back:
// effects live, and figures move.
#pragma once

#include "core/object_id.h"
#include "core/types.h"

#include <string>

struct BattleRequests {
    // Numbers over the battlers. A row: target, actor, kind, time, longest time, wait, position, motion done, free.
    Array<long, 2000> req_dam_tbl_num;
    Array<short, 2000, 9> req_dam_tbl;
    Array<sbyte, 2000, 9, 3> btl_dam_moji;
    int dam_req_idx_max, dam_req_idx_max_kp, dam_draw_position;
    bool draw_dam_num_chk; // some are still to be seen
    Array<bool, 18> dam_bar_write_flg;
    Array<sbyte, 9> kabau_dam_draw_wait;
    Array<short, 18> kabau_wait_st, kabau_wait_add, btl_req_wait_time, btl_req_reflect_wait;
    Array<sbyte, 18> btl_req_reflect_pos;
    Array<bool, 18> btl_req_wait_time_chk;

    // Figures: fade, vanish, move, turn, grow, act.
    bool chr_move_flg; // one of them moves
    Array<short, 30, 5> btl_chr_alpha_req;
    Array<short, 30, 4> btl_chr_destroy_req, btl_chr_rotate_req, btl_chr_scale_req;
    Array<short, 30, 7> btl_chr_color_req;
    Array<short, 60, 7> btl_chr_trans_req;
    Array<Vec3f, 60, 2> btl_chr_trans_reqf, btl_chr_scale_reqf;
    Array<Quatf, 30, 2> btl_chr_rotate_reqf;
    Array<sbyte, 28, 3> chr_ani_end_req, ObjAniReq;
    Array<ObjectId, 4> shortTimeDrawObject;
    Array<bool, 4> isSTDrawObjLoad;
    Array<sbyte, 4> shortTimeDrawObjectValue;

    // Effects.
    int battle_efe_idx; // the one that the action waits for, -1 none
    int efe_chk_cnt, mov_chk_cnt, efe_req_wait_chk;
    int req_efe_idx2, requestEfectCounter, requestEfectCounter2D, req_efe_delay;
    float req_efe_size;
    int ambient_light_chg_tim, EmyDeathKasokuWait;
    bool kasokuEfeReqFlg, hirumiEfeReqFlg, poisonEfeReqFlg, mahiEfeReqFlg, toushouEfeReqFlg, rockEfeReqFlg,
        fuuinEfeReqFlg, noroiEfeReqFlg, req_star3_efe_delete;

    // Words: two lines and their time left; what runs, in btl_moji_flg; notices of passive skills.
    std::u16string btl_msg_log_tbl, btl_msg_log_tbl2;
    short btl_msg_log_time, btl_msg_log_time2, moji_time;
    int btl_moji_flg;
    bool btl_skl_msg_flg;
    Array<short, 20, 3> reqPassiveMsg;
    Array<std::u16string, 2> sys_msg;
    Array<std::u16string, 3> selBuf;

    // A picture that explains something, once.
    short btl_chart_draw_cnt;

    bool shadowOffBtlFlg, cameraClearSetFlg;
    sbyte def_chr_obj_num;
    int btlSnowType, btlSnowWait;
};
