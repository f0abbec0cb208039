// What others may ask of the party and what it carries.
#pragma once

#include "state/game.h"

int player_num_get(const gameSystem& game);                        // members of the party
int tairetu_num_get(const gameSystem& game);                       // members in the formation
int chr_para_get(const gameSystem& game, int character, int mode); // 8 maximum HP, 9 maximum SP ...

int get_have_item_num(const gameSystem& game, int item, int without_worn);
// `item_chk_cnt` of an item, and 1 next time: 0 takes away, 1 gives, 2 asks whether so many are held, 3 whether they
// fit. False, and nothing changed, when it cannot be.
bool item_chk(gameSystem& game, int item, int flg);
void item_set(gameSystem& game, int item, int count, int mode);
void item_soubi_sub(gameSystem& game, int slot, int list_mode, int character, int item, int a, int b);
void have_item_list_init(gameSystem& game);

void wep_work_init(gameSystem& game);
void amr_work_init(gameSystem& game);
void wep_work_err_chk(gameSystem& game);
void shop_random_wep_reset(gameSystem& game);
void shop_random_amr_reset(gameSystem& game);
void chr_soubi_keep(gameSystem& game);  // copies what is worn ...
void ijyou_soubi_chk(gameSystem& game); // ... and puts back what cannot be worn

void lvup_dat_set(gameSystem& game, int character, int mode);
void RoleUnLock(gameSystem& game, int role);

void kakin_dat_init(gameSystem& game); // premium stones
void kakin_dat_read(gameSystem& game);
void kakin_dat_set(gameSystem& game, int value, bool save);
void kakin_dat_write(gameSystem& game);
void kakin_dat_add(gameSystem& game, int amount, bool save);

void takara_init(gameSystem& game); // the pot
void takara_ctrl(gameSystem& game);
void takara_draw(gameSystem& game);
