// Menus and dialogs.
#pragma once

#include "core/types.h"

#include <string>

struct MenuState {
    int mnuFlg;    // a menu is open
    int dialogFlg; // a dialog is up; the phase waits
    int selView;

    // The list that a screen shows: its cursor, the first row on screen, and a page sliding in.
    int itemIdx, itemIdxSta, itemIdxStaKeep, have_item_list_max;
    int menu_pos_add_x, menu_pos_spd_x, menu_pos_count, menu_flick_jump_idx;

    bool titleDataLoadErr; // the title says that there is no save
    int returnIcadeCursor; // where the title's cursor goes when a screen returns, -1 none
    Array<std::u16string, 5> dia_sub_str;
    bool kakin_img_read; // the pictures of the save point or the roulette are loaded
    bool menuBupLoadFlg; // the pictures of the top menu are loaded

    Array<short, 4> menuActTime, menuActTimeWait, menuActTimeEnd;
    Array<ubyte, 2> topChaWepTexNo, topChaBodyTexNo;
    Array<sbyte, 3> opt_sound_chg_flg;

    int selGrp, selSys, selAsk, selMnu, selOptSta, selPha, selTab; // cursors of screens
    int menu_ret_snd_cancel_flg;                                   // the next return makes no sound
    sbyte sub_menu_flg, clr_save_flg;
    bool title_menu_end_flg;
    sbyte cock_half_wait; // steps that the player has stood still, up to 40: the overlay fades
    int dialog_draw_out;  // the dialog is drawn at the end of the step, and the phase goes on
    long dialog_trg;      // the keys that it reads
    sbyte keep_data_chk_start;
    int bk_bgm;
    int menu_sel; // the slot that the save and load screens point at
};
