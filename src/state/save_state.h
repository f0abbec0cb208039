// Save records.
#pragma once

#include "core/types.h"

#include <string>

struct SaveState {
    Array<short, 5, 136> sav_tmp_dat;
    Array<std::u16string, 5, 8> sav_tmp_dat_name;

    long game_q_save_flg;     // 1 and above: something has happened since the automatic save
    float timerNotifySaveNow; // seconds until the sign that the game was saved is gone

    int menu_sel; // the slot that the save and load screens point at
    Array<std::u16string, 580> menu_one_page_data;
};
