// How events are found and started: by figures, treasure boxes, the conditions of a map, and messages that lead away.
#pragma once

#include "script/script.h"

constexpr int no_event = 9999;
constexpr int same_map = 207; // worpMap of warps that do not leave it; otherwise 4 times the field

int chk_event(gameSystem& game, int map);               // the map's first event that is due, or no_event
void make_eve_field_map_tbl(gameSystem& game, int pos); // once a visit
bool eve_msg_go_chk_sub(gameSystem& game, int event);   // its message exists and waits

bool flg_eve_sys_set_chk(int event); // may it be marked as done
void flg_eve_sys_set(gameSystem& game, int event);

void makeItemNumTbxTbl(gameSystem& game); // what the map's treasure events hold
void clearTbxPicChange(gameSystem& game);
void TboxMsgModeSet(gameSystem& game, int item);
void clearMapInEveTyp(gameSystem& game); // a message has ended: the player can be seen again

void mes_worp_chk(gameSystem& game);                      // the warp that a message asked for
int kakoi_hit_chk(const gameSystem& game, int character); // the figure that encloses it, -1 none
