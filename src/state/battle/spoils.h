// What a battle gives.
#pragma once

#include "core/object_id.h"
#include "core/types.h"
#include "state/kept_effect.h"

#include <string>

struct SpoilsState {
    int btl_get_exp, btl_get_exp_bonus, btl_get_gold, btl_get_gold_bonus, btl_get_skill_point,
        btl_get_skill_point_bonus;
    bool btl_exp_up_flg, btl_sp_up_flg, btl_gold_up_flg, btl_drop_kakutei_flg;

    // Things won, and their sparkle on the ground.
    sbyte get_item_cnt;
    Array<short, 60> getItem, getItemEmyLv, getItemRareLv, getItemKillChrIdx, getWepSetIdx, getAmrSetIdx;
    Array<bool, 60> getSlotKyoukaFlg;
    Array<KeptEffect, 60> getItemEfeObj;
    Array<int, 60, 2> getItemEfeArea;

    // Things stolen, and the words for them.
    Array<std::u16string, 36> steal_msg;
    sbyte steal_msg_idx, steal_msg_draw_idx;
    bool item_drop_efe_req_flg;

    // Levels and skills that members gained.
    Array<sbyte, 4, 4> lvup_cnt;
    Array<short, 9, 60> btl_get_skill;
    short result_wait, ResultSkillWinMove; // steps before a page can be left; how far a notice has to slide
};
