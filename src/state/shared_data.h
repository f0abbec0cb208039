// Signals between drawing, input and effects that outlive a step.
#pragma once

#include "core/types.h"

#include <string>

struct KeyOfs {
    short ofsX, ofsY;
};

// `sys_window_flg`: who has the screen in this step.
enum ScreenOwner { message_waits = 0x1, field_control = 0x10, closed_screen = 0x20, script_holds = 0x100 };

struct SHARED_DATA {
    long menuKeyChk; // key bits that the menu key makes at its next press
    long analog_key_dir_flg;
    float sound_main_vol;
    Array<int, 256> all_img; // image slot to texture, -1 when empty
    int bgm_no;              // the music last asked for
    int offwidth, offheight;
    int sys_key_req_wait;
    int analog_gage_y;
    Array<int, 4> analog_gage_x_w, analog_gage_y_w;
    int sys_window_flg, syswindow_key_on_wait;
    int key_spr_not_draw;
    int sys_2d_ofs_x, sys_2d_ofs_y;
    int now_col, now_alpha;
    int _selNum; // the shared menu cursor, -1 when unset
    int not_sel_cnt;
    int key_deg; // the on-screen pad in 4,096 steps a turn, -1 when not pressed
    Array<KeyOfs, 11> key_disp_ofs;
    sbyte alpha_mode;
    bool gamIniFlg; // first start: there was no system record
    sbyte sprite_hanten_flg;
};

struct GameWork {
    int gameMode; // start-up steps of the logic: 0, 1, 3, then 4 for good
    long key;
    std::u16string msg;
};
