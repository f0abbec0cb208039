// Screens that are not built yet return to their caller at once.
#include "save/save.h"

void ctrlNotifySaveNow(gameSystem&) {}
void requestSaveKakinShop(gameSystem&, int) {}
void menu_load_init(gameSystem&) {}
void menu_load_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void menu_load_draw(gameSystem&) {}
void menu_save_init(gameSystem&) {}
void menu_save_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void menu_save_draw(gameSystem&) {}
void menu_kakin_init(gameSystem&) {}
