// Quests, roulette, forging and other side content.
#pragma once

#include "core/types.h"

struct ExtrasState {
    Array<short, 20> roulette_hensu;
    Array<short, 11> renzoku_wep_rare_save;
    Array<int, 11> renzoku_wep_idx_save;
    Array<short, 11, 20> renzoku_item_no_save, renzoku_item_num_save;
    Array<sbyte, 20> ticket_hensu, ticket_hensuD1, ticket_hensuD2;
    Array<bool, 11> gatya_icon_show_flg;
    Array<short, 4> gatya_box_list_max;
    Array<short, 4, 50> gatya_box_list;
    Array<float, 5> gatya_box_per_tbl;
    Array<int, 3> dayQuestOrders;

    sbyte daily_bonus_flg; // the date is being asked for
};
