// Party, items and equipment.
#pragma once

#include "core/types.h"

#include <string>

struct PartyState {
    Array<std::u16string, 8> ply_name_tbl;
    Array<short, 580> shop_item_list, shop_buy_num_list, have_item_list;
    Array<int, 580> shop_price_list;
    Array<short, 5> keep_wep_tbl, keep_amr_tbl, keep_helm_tbl, keep_ace_tbl, keep_ace2_tbl, keep_ace3_tbl;
    Array<int, 5, 2> eat_keep_data, que_keep_data;
    Array<int, 40> unlockRoleData;
    Array<sbyte, 4, 3> role_lvup_cnt;

    Array<ubyte, 12> useSkillTypeTbl; // the tabs of a character's skills
    Array<std::u16string, 5> useSkillTabName;

    int item_chk_cnt;                   // of the next item_chk
    short tbox_wep_idx, tbox_amr_idx;   // list index + 1 of the piece made last, 0 none
    short nowSoubiIdx;                  // what the slot holds whose pieces are listed, -1 nothing
    short kouka_hatudou_soubi;          // the worn item that answered the last question for an effect
    int eat_keep_max, que_keep_max;     // notices that wait
    int unlockRoleMax, useSkillTypeMax; // entries of unlockRoleData; tabs of the skill lists

    // The open shop. Its goods stand in shop_item_list and its kin, have_item_list_max of them.
    sbyte shop_mode, shop_type, shop_sell_type;
    int shop_all_price;
    Array<short, 20> kakin_hensu; // premium stones, as record 6 keeps them
};
