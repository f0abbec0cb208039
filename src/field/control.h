// The field's step, the player's control and random encounters.
#pragma once

#include "field/field.h"

// The player.
int gctrl_player_main(gameSystem& game);            // 10 in the step that changed the leader
int gctrl_gchr_think(gameSystem& game, int player); // between two steps of its own; 0 idle: keys may be read
void ply_main_chg(gameSystem& game);                // the other of the two leaders takes over
bool isEnableChangeFrontCharacter(const gameSystem& game);
int chr_dis_get(const gameSystem& game, int one, int other);
int party_dmg(gameSystem& game, int member, int percent); // -1 all; answers how many were hurt

// The party's state on the field.
enum PartyStatus : short {
    partner_stays = 1,
    partner_apart = 2,
    carries = 4,
    carried = 8,
    jumps = 0x10,
    acts = 0x20,
    leader_stays = 0x40,
    moves_partner = 0x80,
    fell = 0x100,
    leaders_kept = 0x800, // each goes back to where it was left, and so do the views
};
bool moves_both(const gameSystem& game);        // the leader takes a partner along that stands apart
void keep_leader(gameSystem& game, int leader); // where it is, for when its turn comes again
// Mode 0 carries or carried, 1 carries, 2 carried, 3 apart, 4 moves the partner.
bool ply_status_chk(const gameSystem& game, int mode);
void ply_status_init(gameSystem& game);

// How it moves.
int chr_mov_spd_get(gameSystem& game);                                   // pixels a step
bool touch_mov_cel_chk(const gameSystem& game, int character, int mode); // a tap's target steers it

// Buttons.
void ship_btn_ctrl(gameSystem& game, int vehicle);

// Where what is met. Areas are rows of the encounter tables, negative: none.
int monster_group_get(const Rules& game, int cell_x, int cell_y, int mode); // mode 1: the player's area alone
int sea_monster_group_get(const Rules& game, int cell_x, int cell_y);
void encounter_init(gameSystem& game);
void encounter_chk(gameSystem& game);
int haichi_kibako_idx(Rules& game, bool fixed); // boxes, rocks and metal enemies in a battle here
int haichi_iwa_idx(Rules& game, bool fixed);
int haichi_metal_idx(Rules& game, bool fixed);

// Values of `ply_atr_now_eve_set_flg`. Whether a scene begins in the dark is known one step after the first.
constexpr int map_is_new = 1, map_stays_dark = 2;
void fill_cover(gameSystem& game); // black or white, as the script chose
