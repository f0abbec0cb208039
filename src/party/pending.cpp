// Screens that are not built yet: their buttons do nothing.
#include "party/party.h"

void takara_init(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void takara_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void takara_draw(gameSystem&) {}
void shouka_draw(gameSystem&) {}
