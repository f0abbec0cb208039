// What scripts test and change: lists of blocks that hold conditions and small actions, and the guarded setters.
#pragma once

#include "data/scripts.h"
#include "script/script.h"

// The header of the block that holds, -1 none. A creation list notes every block that holds, in makFlgIdx and
// makWorpIdx, and answers 0. An event list goes on from `word.event_search`. `only_asks` runs no actions.
enum BlockList { creation_list, event_list, choice_list };
int scr_action_chk_sub(gameSystem& game, int start, BlockList list, bool only_asks);

int hensu_chk_data_get(gameSystem& game, int place, int value);         // what tests see of a word: some are computed
bool chk_hensu(gameSystem& game, int place, int value, int comparison); // comparisons: codes 225 to 251
bool chk_flg(const gameSystem& game, int place, int value, int comparison);

int hensu_min_max_chk(int place, int value);
void flg_hen_rnd_set(gameSystem& game, int type, int place, int range, int excluded); // type 0 a byte, else a word
void hen_calc_chk(gameSystem& game, int place);
