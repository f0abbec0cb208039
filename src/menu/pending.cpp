// Screens that are not built yet return to their caller at once.
#include "menu/menu.h"

void menu_ckpt_item_draw(gameSystem&, int, int, int, int, int, int, int) {}
void cock_waku_draw(gameSystem&) {}
void cock_half_wait_init(gameSystem&) {}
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
void cock_disp(gameSystem&) {}
void menu_ctrl(gameSystem& game) { game.mnuFlg = 0; }
void TopMenuDraw(gameSystem&, int, int) {}
int TopMenuIconAlphaGet(gameSystem&) { return 100; }
int get_top_field_menu_icon_alpha(const gameSystem&) { return 100; }
void sys_dialog_ctrl_init(gameSystem&) {}
