// How figures walk: what blocks them, how they slide past it, where they reach, and the warps they step on. Directions:
// 0 right, 1 up, 2 left, 3 down, then the diagonals up-right, up-left, down-left, down-right. Corners of a box: 0 top
// left, 1 top right, 2 bottom left, 3 bottom right. Cells are 60 pixels wide; a figure stands at its box's top left.
#pragma once

#include "field/field.h"

// Ground. A cell's walk code is free below atrWlk[1]; fences and posts lie above atrWlk[22] and leave a part free.
// Those that take a whole `gameSystem&` also note the ground they saw last in map_hit_base and map_hit_umi.
int map_data_get(gameSystem& game, int mx, int my); // blocked outside the map
int map_hit_get(gameSystem& game, int character, int mx, int my,
                int mode);                                                // as the figure sees it; mode 0 with vehicles
int getMapExData(const gameSystem& game, int mx, int my);                 // the part that lies on top, -1 none
bool toti_kaidan_chk(const gameSystem& game, int hit);                    // stairs, there or below what was read last
bool map_over_chk(const gameSystem& game, int character, int mx, int my); // outside what the figure may use
int land_hit_chk(gameSystem& game, int character, int x, int y); // 0 it may not stand there, 2 it would on height 15
bool map_fal_chk(gameSystem& game, int character);               // it stands where one falls
int hit_chk(gameSystem& game, int x, int y, int direction, int distance);  // 256 when that cell is outside the map
int hit_chk2(gameSystem& game, int x, int y, int direction, int distance); // its ground, 255 outside

// Figures in the way: who it is, -1 nobody.
int chr_hit_chk_sub(gameSystem& game, int character, int x, int y, int mode, int not_chk, bool same_height); // a point
int squ_hit_chk(gameSystem& game, int character, int x, int y, int mode); // boxes; mode 2 counts them in squ_hit_cnt
int chr_hit_chk2(const gameSystem& game, int character, int x, int y);
int chr_hit_chk3(const gameSystem& game, int character, int x, int y);    // cells
int chr_box_hit_chk(const gameSystem& game, int character, int x, int y); // cells of treasure boxes
bool chr_wid_range_chk(const gameSystem& game, int character, int other, int direction, int size);
bool char_atr_chk(const gameSystem& game, int character, int direction, int other); // within reach, on one height

// Moves. Bit 0x2000 of a walk code: a figure or a warp blocks.
int gctrl_gchr_move(gameSystem& game, int character, int movement, int distance, int mode, int speed);
int gctrl_gchr_move_add_sub(gameSystem& game, int character, int mode, int mover); // 255 on the way, 2 arrived
int mov_hit_chk(gameSystem& game, int character, int x, int y, int movement, int mode);
int chr_nuru_move_chk(gameSystem& game, int character, int movement, int speed); // 1 slides aside, 2 may push
int key_vect_get(const gameSystem& game, long keys);                             // -1 none

// Slides on slippery ground.
void spc_key_set(gameSystem& game, long keys, int steps, int mode); // 1 starts or lengthens, 2 empties, 4 shortens
bool spc_key_info(const gameSystem& game);                          // one is queued
long spc_key_chk(gameSystem& game);                                 // uses up a step of it
void spc_key_init(gameSystem& game);

// Everybody's thinking, and moves by scripts.
int gchr_think(gameSystem& game, int character); // 0 when it was at rest
void gchr_move(gameSystem& game, int character, int movement, int distance, int mode, int speed, int size);
int gchr_move_add(gameSystem& game, int character);     // 255 on the way, 2 arrived
bool chr_mov_code_get(gameSystem& game, int character); // where a script lets it walk, in chr_mov_*
bool move_play_chk(const gameSystem& game, int character);
bool move_char_chk(const gameSystem& game, int character);
int move_chr_chk(const gameSystem& game, int character); // its mover, -1 none
constexpr int mover_strolls = 2;                         // in move_lop_flg: again and again, and nothing waits for it
bool strolls(const gameSystem& game, int character);
void move_chr_kill(gameSystem& game, int character);
bool tnk_act_chk(gameSystem& game, int character);
bool muki_chg_chk(gameSystem& game, int character);
int chr_idx_search(gameSystem& game, int character, int x, int y, int mode); // who holds its box there

// Reach.
int talk_chk_sub(gameSystem& game, int character, int x, int y, int movement, int mode, int not_chk, int dist);
int talk_dir_chk(const gameSystem& game, int talker, int player); // where the talker turns, -1 not at all

// Warps. A hit dresses up the one warp figure, whose event then leads away.
constexpr int met_warp = 256; // what a townsman meets there
int gctrl_chr_idx_search_sub(gameSystem& game, int character, int x, int y, int mode, int sub); // -1 none
int gctrl_worp_idx_search(const gameSystem& game, int character, int x, int y);                 // -1 none
int gctrl_ex_worp_hit_chk(const gameSystem& game, int character, int x, int y); // 0 a walk-in warp blocks, -1 not
int map_worp_chk(const gameSystem& game, int x, int y);                         // the warp under a cell, -1 none
void worp_chr_clr(gameSystem& game);
void gctrl_chara_worp(gameSystem& game, int character, int x, int y, int direction);
int MapEscapeChgChk(const gameSystem& game, int map); // row of map_escape_change_tbl, -1 none

// Heights. A crossing is a bridge with a way below it; `up` asks for who walks on it.
void gchr_hig_get(gameSystem& game, int character, int x, int y);
void gchr_hig_set(gameSystem& game, int character, int height);
void chr_height_set(gameSystem& game, int character);
void resetCharMoveHeight(gameSystem& game, int character, int mover);
void UpdateMultiLevelCrossing(gameSystem& game);
bool IsOnMLCData(const gameSystem& game, int mx, int my);
bool IsCharMultiLevelCrossing(const gameSystem& game, int x, int y, bool with_head, int height, bool up);
bool IsDrawMLCData(const gameSystem& game, bool up);
bool IsUpCharMultiLevelCrossing(const gameSystem& game, int character);
bool IsGchrHeightStep(const gameSystem& game, int character); // its corners stand on several heights
int GetGchrHeightLow(const gameSystem& game, int character);
