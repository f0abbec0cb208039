// Menus and dialogs.
#pragma once

#include "core/types.h"

#include <string>

struct MenuState
{
    int mnuFlg;    // a menu is open
    int dialogFlg; // a dialog is up; the phase waits
    int selView;

    // The list that a screen shows: its cursor, the first row on screen, and a page sliding in.
    int itemIdx, itemIdxSta, itemIdxStaKeep, have_item_list_max;
    int menu_pos_add_x, menu_pos_spd_x, menu_pos_count, menu_flick_jump_idx;

    bool titleDataLoadErr; // the title says that there is no save
    int returnIcadeCursor; // where the title's cursor goes when a screen returns, -1 none
    Array<std::u16string, 5> dia_sub_str;
    bool menuBupLoadFlg; // the pictures of the top menu are loaded

    Array<short, 4> menuActTime, menuActTimeWait, menuActTimeEnd;
    Array<ubyte, 2> topChaWepTexNo, topChaBodyTexNo;
    Array<sbyte, 3> opt_sound_chg_flg;
};
