#include "field/field.h"

bool coroutine_map_res_read(gameSystem& game)
{
    game.coroutine_pha = 0;
    return true;
}
void run_scr(gameSystem&) {}
void paint_scr(gameSystem&) {}
void game_end_chk(gameSystem&) {}
void gctrl_game_init(gameSystem&) {}
void gctrl_map_png_set(gameSystem&, int, int) {}
void KisetuNpcImgLoad(gameSystem&, int) {}
void gchr_cnt_ctrl(gameSystem&, int) {}
void mov_yuka_chk_init(gameSystem&) {}
void chara_worp(gameSystem&, int, int, int) {}
void ply_next_pos_init(gameSystem&) {}
void route_ctrl_init(gameSystem&, int) {}
void route_ctrl_exec(gameSystem&) {}
void sp_chr_save(gameSystem&) {}
void fairy_narabi_reset(gameSystem&) {}
