#include "party/party.h"

int player_num_get(const gameSystem&) { return 1; }
int tairetu_num_get(const gameSystem&) { return 1; }
int chr_para_get(const gameSystem&, int, int) { return 1; }
int get_have_item_num(const gameSystem&, int, int) { return 0; }
bool item_chk(gameSystem&, int, int) { return false; }
void kakin_dat_write(gameSystem&) {}
void item_set(gameSystem&, int, int, int) {}
void item_soubi_sub(gameSystem&, int, int, int, int, int, int) {}
void have_item_list_init(gameSystem&) {}
void wep_work_init(gameSystem&) {}
void amr_work_init(gameSystem&) {}
void wep_work_err_chk(gameSystem&) {}
void shop_random_wep_reset(gameSystem&) {}
void shop_random_amr_reset(gameSystem&) {}
void chr_soubi_keep(gameSystem&) {}
void ijyou_soubi_chk(gameSystem&) {}
void lvup_dat_set(gameSystem&, int, int) {}
void RoleUnLock(gameSystem&, int) {}
void kakin_dat_init(gameSystem&) {}
void kakin_dat_read(gameSystem&) {}
void kakin_dat_set(gameSystem&, int, bool) {}
void kakin_dat_add(gameSystem&, int, bool) {}
void takara_init(gameSystem&) {}
void takara_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void takara_draw(gameSystem&) {}
