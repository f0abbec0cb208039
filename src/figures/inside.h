// What the files of this folder ask of each other.
#pragma once

#include "figures/figures.h"

// A leader's exact position follows, and its height.
void gctrl_play_pos_set(gameSystem& game, int character);
void gctrl_play_muki_set(gameSystem& game, int character);

void sp_chr_req(gameSystem& game, int character);       // back where it was left, or remembered from now on
void sp_chr_hensu_set(gameSystem& game, int character); // a lasting figure stands elsewhere now

// Drawing.
int chr_pat_get_sub(int look, int facing, int count);
bool isPlayerHoseiY(const gameSystem& game, int character); // the player walks on a field
bool stands(const gameSystem& game, int character);         // shows the picture of somebody at rest
void fairy_draw(gameSystem& game, int follower);
int disguised(const gameSystem& game, int image); // the image of a person, or what a costume of the party makes of it

// Water: what it mirrors, and how deep one stands in it.
bool has_water(const gameSystem& game);                    // the field's sheets have parts that mirror
bool CheckWaterChip(const gameSystem& game, int x, int y); // the cell mirrors what stands beside it,
int GetWaterClip(const gameSystem& game, int x, int y);    // from this pixel of it on
int GetSink(const gameSystem& game, int x, int y);         // pixels, for a figure at this place of the screen

// The points of a scripted move, and what a figure does at each.
constexpr int movers = 32, points_of_mover = 25;
void take_next_point(gameSystem& game, int character, int mover);
void turn_figure(gameSystem& game, int character, int direction); // also what it returns to after a talk

// Ground and figures in the way.
bool toti_kaidan_chk(const gameSystem& game, int hit);                    // stairs, there or below what was read last
int hit_chk(gameSystem& game, int x, int y, int direction, int distance); // 256 when that cell is outside the map
bool chr_wid_range_chk(const gameSystem& game, int character, int other, int direction, int size);
bool char_atr_chk(const gameSystem& game, int character, int direction, int other); // within reach, on one height

// Moves.
int chr_nuru_move_chk(gameSystem& game, int character, int movement, int speed); // 1 slides aside, 2 may push
int gchr_move_add(gameSystem& game, int character);                              // 255 on the way, 2 arrived

// Warps; scripted moves meet only those that hold the whole figure.
constexpr int met_warp = 256;                                                   // what a townsman meets there
int gctrl_ex_worp_hit_chk(const gameSystem& game, int character, int x, int y); // 0 a walk-in warp blocks, -1 not
int worp_hit_chk(gameSystem& game, int character, int x, int y); // the warp figure, or a townsman's warp; -1 none
void worp_hit_para_set(gameSystem& game);

// Heights. Corners of a box: 0 top left, 1 top right, 2 bottom left, 3 bottom right.
void gchr_hig_get(gameSystem& game, int character, int x, int y);
void resetCharMoveHeight(gameSystem& game, int character, int mover);
bool IsUpCharMultiLevelCrossing(const gameSystem& game, int character);
bool IsGchrHeightStep(const gameSystem& game, int character); // its corners stand on several heights
int GetGchrHeightLow(const gameSystem& game, int character);
