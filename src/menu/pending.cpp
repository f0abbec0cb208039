// Screens that are not built yet return to their caller at once.
#include "menu/menu.h"

void menu_ctrl(gameSystem& game)
{
    game.mnuFlg = 0;
    game.scr_hensu[word.screen_open] = 0;
    game.shared_data.key_spr_not_draw = 0;
}
void TopMenuDraw(gameSystem&, int, int) {}
void sys_dialog_ctrl_init(gameSystem&) {}
void ply_stat_one_draw(gameSystem&, int, int, int, int, bool, bool) {}
