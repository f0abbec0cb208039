#include "party/party.h"

void takara_init(gameSystem&) {}
void takara_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void takara_draw(gameSystem&) {}
void menu_shop_ctrl(gameSystem& game) { game.scr_hensu[word.shop_open_mode] = 0; }
void menu_shop_draw(gameSystem&) {}
void shouka_draw(gameSystem&) {}
