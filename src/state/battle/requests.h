// What the rules ask of the stage, as rows of numbers: the only way from the one to the other. Two facts come back:
// effects live, and figures move.
#pragma once

#include "core/object_id.h"
#include "core/types.h"

#include <string>

// A figure on its way to another place, size or look.
struct FigureChange {
    bool taken;
    sbyte easing;
    short battler; // 30 and above: who made room for a doll of battler - 30
    short steps, wait, done;
    short alpha; // per cent
    Vec3f from, to;
};
struct MotionChange {
    bool taken, ends;
    sbyte motion; // in the table of heroes or enemies
    short slot, wait;
};

// A row of the queue of damage.
namespace request {
enum Column {
    target, // -1 free
    actor,
    kind,   // namespace damage
    left,   // steps to be seen yet, -1 it has ended
    wait,   // steps before it begins
    place,  // beside the numbers of other hits
    length, // all its steps
    shown,  // steps so far
    lift,   // pixels above its place, where another number lies; -1 not chosen yet
};
}

struct BattleRequests {
    // Numbers over the battlers, in rows of namespace request.
    Array<long, 2000> req_dam_tbl_num;
    Array<short, 2000, 9> req_dam_tbl;
    Array<sbyte, 2000, 9, 3> btl_dam_moji;
    int dam_req_idx_max;
    bool draw_dam_num_chk; // some are still to be seen
    Array<bool, 18> dam_bar_write_flg;
    Array<sbyte, 9> kabau_dam_draw_wait;

    // Figures: fade, vanish, move, turn, grow, act.
    bool chr_move_flg; // one of them moves
    Array<FigureChange, 30> btl_chr_alpha_req, btl_chr_destroy_req, btl_chr_scale_req;
    Array<FigureChange, 60> btl_chr_trans_req;
    Array<MotionChange, 100> ObjAniReq;
    Array<sbyte, 125> cobj_ani_type;  // the pose that each slot's figure keeps, 0 none
    Array<bool, 18> figure_wanted;    // a new one, by its picture or its kind of doll
    Array<bool, 9> figure_makes_room; // for a doll in the same place
    bool figures_go_home;

    // Effects.
    int requestEfectCounter, requestEfectCounter2D;
    int ambient_light_chg_tim;

    // Words: two lines and their time left; what runs, in btl_moji_flg.
    std::u16string btl_msg_log_tbl, btl_msg_log_tbl2;
    short btl_msg_log_time, btl_msg_log_time2, moji_time;
    int btl_moji_flg;
    bool btl_skl_msg_flg;

    // A picture that explains something, once.
    short btl_chart_draw_cnt;

    bool shadowOffBtlFlg;
    int btlSnowType, btlSnowWait;
};
