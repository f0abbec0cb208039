// Menus and dialogs.
#pragma once

#include "core/types.h"

#include <string>

struct MenuState
{
    int mnuFlg;    // a menu is open
    int dialogFlg; // a dialog is up; the phase waits
    Array<std::u16string, 5> dia_sub_str;
    bool menuBupLoadFlg; // the pictures of the top menu are loaded

    Array<short, 4> menuActTime, menuActTimeWait, menuActTimeEnd;
    Array<ubyte, 2> topChaWepTexNo, topChaBodyTexNo;
    Array<sbyte, 3> opt_sound_chg_flg;
};
