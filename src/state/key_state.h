// Keys, touches, soft keys and the key cursor.
#pragma once

#include "core/types.h"

#include <string>

// A touch rectangle that a screen registered for this step.
struct SoftKey {
    int x, y, w, h;           // where it reacts; x is -1 while the row is free
    RectInt registered;       // the same before the key cursor let it grow
    int cut_x, cut_y;         // what the screen's edge cut off
    int request;              // the row that was asked for, -1 and below for groups
    int number, tag;          // its place for the key cursor (-1 none); 1 marks a choice
    int state;                // -1 idle, 256 pressed, 768 pressed and moved
    int proc;                 // 2 gauge, 3 pad
    bool enabled, leaves;     // leaves at the end of the step unless registered again
    Array<Pos2Int, 3> points; // pressed, let go, latest
};

// The words under the two soft keys, rows of `sftKeyTbl`.
enum SoftLabel {
    label_as_is = -1, // wants no other
    label_none,
    label_menu,
    label_back,
    label_cancel,
    label_map,
    label_title = 6,
    label_skip = 9,
    label_next,
    label_history = 12,
};

struct TouchEvent {
    int kind, x, y; // 0 down, 1 move, 2 up
};

struct KeyState {
    // 64-bit masks, bit k for soft key k: held, let go in this step, let go one step earlier, pressed in this step.
    long joy, joyTrg, joyOldOffTrg, joyNowTrg;
    long joyOld, joyOffTrg, joyAdd, joyAddTrg, joyAddOld;
    long joyCnt, joy_mem; // pressed, or held long enough to repeat
    sbyte joyCnt_cnt;
    long joyCntPad, joyPad; // the confirm button's own
    int joyCntPadCnt;
    int joy_wait;     // steps in which every mask reads 0
    ubyte touch_mode; // 0 when the last input came from keys or a pad

    // The cursor over a row, a column or a grid of choices.
    int selNum, selMax, selVec, selXlen, selLoopMode;

    // Touches: one slot a finger. Positions are -1 unless something happened there in this step.
    Array<int, 3> key_newx, key_newy, key_newidx; // this step's touches and their slots
    Array<int, 3> old_mv_x, old_mv_y;             // where a slot that is down was last seen, -1 while up
    Array<int, 3> touch_pos_x, touch_pos_y, first_touch_pos_x, first_touch_pos_y, last_touch_pos_x, last_touch_pos_y;
    long sys_key_old_cnt; // slots believed to be down
    Array<TouchEvent, 150> sys_touch_on_buff;
    int sys_touch_on_cnt;
    int pinch_flg; // 0 none, 1 still, 2 closing, 3 opening
    float pinch_dist, pinch_old_dist;
    bool double_touch_chk_flg;
    Array<ubyte, 3> double_touch_stat; // 0 idle, 1 tapped once, 2 double tap in this step
    Array<double, 3> double_touch_chk_time;

    // The back and menu keys of the device, waiting for the next key build.
    long backKeyTrg, menuKeyTrg;
    ubyte backKeyPadFlg, backKeyOnFlg;

    // Soft keys.
    Array<SoftKey, 120> sys_button_key;
    long sys_on_key_buff, sys_off_key_buff, up_sys_key_buff, end_off_key;
    Array<int, 2> held_row; // the key that each of them holds, -1 none
    Array<long, 2> last_sys_key_buff;
    int sys_key_req_num, sys_key_req_tag; // for the next registration
    int dim_key_flg;
    ubyte sys_key_req_hosei_flg; // small keys grow to 40 pixels
    long old_key;                // the pad's last direction
    int down_slots_before;
    Array<std::u16string, 2> soft_label;
    Array<sbyte, 2> menu_return, c_menu_return;
    int sftKeyChg, sftKeyNum;   // the `SoftLabel` that the first key wants, and the one it shows
    int sftKeyChg2, sftKeyNum2; // the same of the second
    long next_key_trg;

    // Directions of stick and cross.
    long real_ana_key, real_ana_key_old, chk_real_ana_key, chk_real_ana_key_trg, chk_real_ana_key_old;
    int sys_key_clr_time; // steps during which pad buttons are not read

    // The twelve logical buttons: four directions, eight actions.
    Array<bool, 12> icade_button_selected;
    Array<short, 12> icade_button_type;
    short icade_button_type_now;
    bool icade_active;
    Array<sbyte, 12> icade_joy_data_idx, icade_joy_act_chk, icade_joy_act;
    int icade_btn_num, icade_btn_on_cnt, icade_not_flip_flg;
    long icade_joy_mem;
    int code_escape_on, code_menu_on, menu_ok_wait;
    Array<int, 12> m_SysKeyFlg; // 0 idle, 1 fresh, 2 handled, 3 let go
    int sys_key_flg, sys_move_key_timer;
    int sys_menu_csr_add_x, sys_menu_csr_add_y, sys_menu_csr_add_x_old, sys_menu_csr_add_y_old;
    int sys_menu_csr_select;
    int battle_auto_cancel;

    // The key cursor over the numbered keys of the last step.
    Array<int, 10, 10> check_key_dim_tbl; // [line][column], -1 empty
    int check_key_dim_y_max;
    int check_dim_key_csr_x, check_dim_key_csr_y;
    int check_dim_key_csr_num, check_dim_key_csr_num_chg_wait; // a number that it shall go to

    // Drag areas.
    struct DragArea {
        int drag_set_flg, drag_reset_flg;
        RectInt start, keep; // a touch begins in the first and stays tracked in the second
        int drag_start_x, drag_start_y, drag_end_x, drag_end_y, drag_idx;
        int drag_mode, drag_time, drag_wait, drag_sub_dist_x, drag_sub_dist_y;
        int key_max, key_xlen;
        RectInt key; // the first cell, from the area's corner
        int key_addx, key_addy;
    };
    Array<DragArea, 3> drag;

    // Lists that are dragged: they come to rest on a whole row.
    struct DragList {
        int width, height, item_count, columns, rows;
        int drag_btn_idx, drag_btn_add_idx; // first item at rest, and rows more while moving
        int drag_btn_add_posx, drag_btn_add_posy;
        int drag_btn_stat;
        int drag_btn_spdy, drag_btn_addy;         // coasting: speed in 65,535ths of a pixel, and the way so far
        int drag_btn_hoseiy, drag_btn_hosei_addy; // snapping to the next row: what is left, and its step
    };
    Array<DragList, 3> drag_list;

    // The cursor over a free layout of buttons.
    int hard_key_idx, hard_key_x, hard_key_y, hard_max_x, hard_max_y;
    short hard_key_now; // the button under it

    short pad_chg_wait; // the button that changes between tapping and pad
    bool nowTapMoveCancelArea;
};
