// Keys, touches and soft keys.
#pragma once

#include "core/types.h"

#include <string>

struct KeyState
{
    // 64-bit masks, bit k for soft key k: held, let go in this step, let go one step earlier, pressed in this step.
    long joy, joyTrg, joyOldOffTrg, joyNowTrg;
    long joyOld, joyOffTrg, joyJustTrg, joyAdd, joyAddTrg, joyAddOld, joyKeyOld;
    long joyCnt; // let go, or held long enough to repeat
    long joyCnt_cnt, joyCntPad, joyCntPadCnt, joyPad, joy_mem;
    long joy_wait;    // steps in which every mask reads 0
    ubyte touch_mode; // 0 when the last input came from keys or a pad

    // The cursor over a row, a column or a grid of choices.
    int selNum, selMax, selVec, selXlen, selLoopMode, selOpt;

    long next_key_trg;
    int sys_key_req_hosei_flg; // small touch areas grow to 40 pixels
    int sftKeyChg, sftKeyNum, sftKeyChg2, sftKeyNum2;
    Array<std::u16string, 2> soft_label;
    Array<sbyte, 2> menu_return, c_menu_return;
};
