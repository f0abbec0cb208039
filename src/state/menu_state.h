// Menus and dialogs.
#pragma once

#include "core/types.h"

#include <string>

struct gameSystem;
using Delegate = void (*)(gameSystem&);
struct MenuLevel {
    Delegate control, draw, back;
};

// What the cursor of a list does at the edge of the page. The last two turn pages with left and right.
enum ListEdge { edge_reads_on, edge_wraps, edge_stops, edge_goes_round };

struct MenuState {
    int mnuFlg;    // a menu is open
    int dialogFlg; // a dialog is up; the phase waits

    // The list that a screen shows: its cursor, the first row on screen, and a page sliding in.
    int itemIdx, itemIdxSta, itemIdxStaKeep, have_item_list_max;
    int menu_pos_add_x, menu_pos_spd_x, menu_pos_count, menu_flick_jump_idx;

    bool titleDataLoadErr; // the title says that there is no save
    int returnIcadeCursor; // where the title's cursor goes when a screen returns, -1 none
    Array<std::u16string, 5> dia_sub_str;

    Array<short, 4> menuActTime, menuActTimeWait, menuActTimeEnd;

    int selGrp;         // the open tab of the bag
    int selMnu, selSys; // the cursors of the menu's two pages
    int selAsk;         // that of a question: 0 no, 1 yes
    int selPha, selTab; // what is shown after a battle; the open tab of skills
    sbyte sub_menu_flg, clr_save_flg;
    bool title_menu_end_flg;
    sbyte cock_half_wait; // steps that the player has stood still, up to 40: the overlay fades
    int dialog_draw_out;  // the dialog is drawn at the end of the step, and the phase goes on
    sbyte keep_data_chk_start;
    int bk_bgm;

    // The open menus, the top one last.
    Array<MenuLevel, 10> menu_func_tbl;
    int delegate_idx, menu_func_exec_idx;
    // Return now; the back key is the menu's own; return without a sound.
    int menu_ret_req_flg, menu_ret_cancel_flg, menu_ret_snd_cancel_flg;
    short menuActTimeAdd, menuActTimeForceEndCount, menuBackFadeTime, menuFadeTime, menuFadeTime2;
    sbyte scut_save_flg; // the menu was opened from the field, and leads back there
    sbyte item_csr_mode; // a `ListEdge`
    int menu_flick_jump_csr;
    int page_window_touch_id, page_window_touch_idx;

    // The notice that is up.
    std::u16string diaStr, diaSubStr, diaTtlStr;
    int dia_str_col_num, diaTim, msgIcon, dialogSelectWait;

    int clrDrw;            // requests of the overlay that a screen takes back while it draws
    sbyte cock_draw_alpha; // of the field's buttons, per cent
    bool systemMenuDrawFlg, soft_key_ret_hide;
    int pageChgAnimetion, sub_cock_draw_cancel_flg;
    int selUse; // who is aimed at
    int selEqu; // the slot that a list of weapons, armour or rings is for
    int item_use_mode, use_item_num;
    int player_max;
    // The colour that a script lays over the field: how strong it becomes, and how.
    int data_FlgHalfDrawAlphaObj, data_FlgHalfDrawAlphaWork, data_FlgHalfDrawAlphaAdd, data_FlgHalfDrawAlphaWait;

    ObjectId titleLogoObj;
    int menu_memo_jump;
};
