// Save records.
#pragma once

#include "core/types.h"

#include <string>

struct SaveState {
    Array<short, 5, 136> sav_tmp_dat;
    Array<std::u16string, 5, 8> sav_tmp_dat_name;
    Array<sbyte, 4> savVer;

    int game_q_save_data; // is there an automatic save: -1 not looked yet
    long game_q_save_flg; // directions pressed since the automatic save
    bool save_failure_told;
    float timerNotifySaveNow; // seconds until the sign that the game was saved is gone
};
