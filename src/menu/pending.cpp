// Screens that are not built yet return to their caller at once.
#include "menu/menu.h"

void title_menu_back(gameSystem&) {}
void menu_help_init(gameSystem&) {}
void menu_help_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void menu_help_draw(gameSystem&) {}
void menu_option_init(gameSystem&) {}
void menu_option_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void menu_option_draw(gameSystem&) {}
void menu_setting_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void menu_setting_draw(gameSystem&) {}
void menu_review_ctrl(gameSystem& game) { game.gamPha = game.bk_gamPha; }
void menu_review_draw(gameSystem&) {}
void menu_ctrl(gameSystem& game)
{
    game.mnuFlg = 0;
    game.scr_hensu[word.screen_open] = 0;
    game.shared_data.key_spr_not_draw = 0;
}
void TopMenuDraw(gameSystem&, int, int) {}
void sys_dialog_ctrl_init(gameSystem&) {}
void ply_stat_one_draw(gameSystem&, int, int, int, int, bool, bool) {}
