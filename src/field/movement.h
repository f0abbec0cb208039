// How figures walk: what blocks them, how they slide past it, where they reach, and the warps they step on. Directions:
// 0 right, 1 up, 2 left, 3 down, then the diagonals up-right, up-left, down-left, down-right.
#pragma once

#include "field/field.h"

// The leaders' box moves.
int gctrl_gchr_move(gameSystem& game, int character, int movement, int distance, int mode, int speed);
int gctrl_gchr_move_add_sub(gameSystem& game, int character, int mode, int mover); // 255 on the way, 2 arrived
int key_vect_get(const gameSystem& game, long keys);                               // -1 none
bool map_fal_chk(gameSystem& game, int character);                                 // it stands where one falls

// Slides on slippery ground.
void spc_key_set(gameSystem& game, long keys, int steps, int mode); // 1 starts or lengthens, 2 empties, 4 shortens
bool spc_key_info(const gameSystem& game);                          // one is queued
long spc_key_chk(gameSystem& game);                                 // uses up a step of it

// Everybody's thinking, and moves by scripts.
int gchr_think(gameSystem& game, int character); // 0 when it was at rest
void gchr_move(gameSystem& game, int character, int movement, int distance, int mode, int speed, int size);
bool chr_mov_code_get(gameSystem& game, int character); // where a script lets it walk, in chr_mov_*
bool move_play_chk(const gameSystem& game, int character);
bool move_char_chk(const gameSystem& game, int character);
int move_chr_chk(const gameSystem& game, int character); // its mover, -1 none
void move_chr_kill(gameSystem& game, int character);
bool tnk_act_chk(gameSystem& game, int character);
bool muki_chg_chk(gameSystem& game, int character);

// Reach.
int talk_chk_sub(gameSystem& game, int character, int x, int y, int movement, int mode, int not_chk, int dist);
int talk_dir_chk(const gameSystem& game, int talker, int player);           // where the talker turns, -1 not at all
int chr_idx_search(gameSystem& game, int searcher, int x, int y, int mode); // -1 none, 256 a warp
int gctrl_chr_idx_search_sub(gameSystem& game, int character, int x, int y, int mode, int sub); // -1 none
void worp_chr_clr(gameSystem& game); // takes the warp marker off the map

// Heights.
void chr_height_set(gameSystem& game, int character);
void UpdateMultiLevelCrossing(gameSystem& game);
