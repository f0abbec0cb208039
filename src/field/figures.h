// The 190 figures of a map.
#pragma once

#include "field/field.h"

constexpr int figures = 190;
enum FigureFlag : unsigned { // gchr_flg
    figure_used = 0x1,
    figure_removed = 0x10,
    figure_hidden = 0x20,
    figure_slides = 0x40, // its walking picture stays as it is
    figure_keeps_facing = 0x80,
    figure_blinks = 0x100,
    figure_gives_way = 0x400,
    figure_steps_in_place = 0x800,
    figure_trembles = 0x1000,
    figure_fades_with_zoom = 0x400000,
    figure_spins = 0x800000,
    figure_steps_fast = 0x1000000,
    figure_spins_back = 0x10000000,
    figure_open = 0x20000000, // a treasure box
    figure_without_shadow = 0x40000000,
    figure_hops = 0x80000000,
};
enum FigureKindCode { // gchr_char_type
    kind_object = 2,
    kind_lasting = 4, // keeps place and look while the player stays on the map
    kind_special = 5,
    kind_box = 8,
    kind_plain = 12,
    kind_placeholder = 13,
    kind_below = 15, // drawn under everybody
};

// The table.
void gctrl_gchr_init(gameSystem& game);                    // what the player and the views remember of the last map
void gchr_init(gameSystem& game);                          // all figures, and the notices that wait
bool gchr_chk_life(const gameSystem& game, int character); // it is on the map
void gchr_Reset(gameSystem& game, int character);          // back to where it was made
int move_muki_get(const gameSystem& game, int src_x, int src_y, int dst_x, int dst_y);
void gctrl_play_pos_set(gameSystem& game, int character); // a leader: its exact position follows, and its height
void gctrl_play_muki_set(gameSystem& game, int character);
void chr_spd_set(gameSystem& game, int character, int degrees, int speed); // 0 to the right, 90 up
void set_eat_data(gameSystem& game, int mode, int item); // queues the notice that an item's effect has ended

// What a script says about a figure that it wants; cells, and numbers as its image and thinking mean them.
struct NewFigure {
    int x, y, image, facing, kind, movement, hp, str, def1, def2, speed, thinking, damage, alpha, event, angle;
};
void gchr_Chara(gameSystem& game, int character, const NewFigure& figure);

// Lasting figures are remembered in the store, 20 at most.
void sp_chr_init(gameSystem& game);
void sp_chr_req(gameSystem& game, int character);       // back where it was left, or remembered from now on
void sp_chr_hensu_set(gameSystem& game, int character); // it stands elsewhere now

// How they look.
void char_disp_sub2(gameSystem& game);                       // those under the map's upper layers,
void char_disp(gameSystem& game);                            // among them,
void char_disp_sub(gameSystem& game);                        // over them,
void top_draw_chr_disp(gameSystem& game);                    // and over everything
void gchr_ptn_add(gameSystem& game, int character, int add); // goes on walking
int chr_pat_get(const gameSystem& game, int image, int facing, int count);
int chr_pat_get_sub(int look, int facing, int count);
bool isPlayerHoseiY(const gameSystem& game, int character); // the player walks on a field
int get_PlayerHoseiY(const gameSystem& game);               // its box is shorter by this: a step

// A frame of a figure's sheet, with its shadow below. Scales are 1 at natural size.
struct FigureLook {
    int x, y, pattern;
    int alpha = 100, brightness = 100; // per cent
    bool shadow = false;
    int lift = 0; // how far above its shadow it is
    float scale_x = 1, scale_y = 1;
};
void gchr_draw_chr(gameSystem& game, int image_slot, const FigureLook& look);
