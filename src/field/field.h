// What others may ask of the field map.
#pragma once

#include "state/game.h"

constexpr int cell_size = 60; // pixels
// Pixels that a figure walks in a step of the game; moves end on a grid of them.
inline int step_size(const gameSystem& game) { return game.cel_move_cnt > 0 ? cell_size / game.cel_move_cnt : 6; }

bool coroutine_map_res_read(gameSystem& game); // one piece of loading a map; true when it has ended
void run_scr(gameSystem& game);                // the logic of a step
void paint_scr(gameSystem& game);              // its drawing
void game_end_chk(gameSystem& game);           // leaves the field when a script asked for it

// `word.exit_request`. The others keep the screen blank until a script writes another one.
enum Exit : short {
    exit_none,
    exit_to_title,
    exit_again,
    exit_hold,
    exit_to_map = 6, // `worpMap`
    exit_cleared,
    exit_hold_soon,
    exit_ending = 10
};

// `flag.ride`
enum Ride { on_foot, by_ship, by_airship, by_airship_2, by_ship_2 };
inline bool sails(const Rules& game)
{
    return game.scr_flg[flag.ride] == by_ship || game.scr_flg[flag.ride] == by_ship_2;
}
inline bool flies(const Rules& game)
{
    return game.scr_flg[flag.ride] == by_airship || game.scr_flg[flag.ride] == by_airship_2;
}

void gctrl_game_init(gameSystem& game);
void gctrl_map_png_set(gameSystem& game, int map);
void KisetuNpcImgLoad(gameSystem& game, int map);
void map_chr_img_free(gameSystem& game); // a battle has no room for the figures' sheets
void gchr_cnt_ctrl(gameSystem& game, int character);
void mov_yuka_chk_init(gameSystem& game);
void chara_worp(gameSystem& game, int chipx, int chipy, int muki);
void gctrl_chara_worp(gameSystem& game, int character, int x, int y, int direction);
void fit_views_to_screen(gameSystem& game);    // when the window has taken another shape
int encounter_area(const Rules& game);         // in which the player stands, -1 none
int nearest_encounter_area(const Rules& game); // the same map's, for who stands in a clearing
void map_savplace2_chk(gameSystem& game);      // word.place_name_below: which part of a place this is

bool IsWorldMap(const Rules& game);
inline short map_code(const Rules& game) // as the store keeps it
{
    return static_cast<short>((game.scr_hensu[word.field] & 0x3F) * 4 + game.scr_hensu[word.place]);
}

// Walking where a tap points.
bool has_target(const gameSystem& game);
void ply_next_pos_init(gameSystem& game); // forgets it
void route_ctrl_init(gameSystem& game, int mode);
void route_ctrl_exec(gameSystem& game);
void forget_taps(gameSystem& game); // and hears none for a moment
