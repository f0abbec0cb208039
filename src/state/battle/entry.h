// The way into a battle and back. It outlives the record of the battle, which begins empty.
#pragma once

#include "core/types.h"

struct BattleEntry {
    Array<sbyte, 7000> mem_flg_btl; // both stores as they were before
    Array<short, 9000> mem_hensu_btl;
    bool map_op_del_flg; // the field's pictures have left for a battle
    bool cam_shake_flg;
    ubyte ply_fbx_load_idx;
    int selView;
};
