#include "field/actions.h"
#include "field/control.h"
#include "field/figures.h"
#include "field/floors.h"
#include "field/followers.h"
#include "field/maps.h"
#include "field/movement.h"
#include "field/routes.h"
#include "field/vehicles.h"
#include "field/view.h"

bool coroutine_map_res_read(gameSystem& game)
{
    game.coroutine_pha = 0;
    return true;
}
void gctrl_map_png_set(gameSystem&, int, int) {}
void KisetuNpcImgLoad(gameSystem&, int) {}
void mov_yuka_chk_init(gameSystem&) {}
void chara_worp(gameSystem&, int, int, int) {}
void ply_next_pos_init(gameSystem&) {}
void route_ctrl_init(gameSystem&, int) {}
void route_ctrl_exec(gameSystem&) {}
void sp_chr_save(gameSystem&) {}
void fairy_narabi_reset(gameSystem&) {}

void ply_act_init(gameSystem&, int, int) {}
int ply_act_go(gameSystem&, int) { return 0; }
void ply_act_end(gameSystem&, int) {}
int ply_jump_chk_sub(gameSystem&, int, int, int, int) { return -1; }
bool map_floor_chk(gameSystem&, int, int, int, int, int) { return false; }
bool swt_on_off_chr_chk(const gameSystem&, int, int) { return false; }

int map_ptn_no_get(const gameSystem&, int, int, int) { return -1; }
int mov_yuka_chk(gameSystem&, int) { return 0; }
void jidou_yuka_mov_chk(gameSystem&) {}
void ice_yuka_mov_chk(gameSystem&) {}
int ice_yuka_mov_chk(gameSystem&, int movement) { return movement; }
int ice_yuka_chk(gameSystem&) { return 0; }
int mov_flo_dis_chk(gameSystem&, int, int, int) { return -1; }
int kotei_flo_chk(const gameSystem&, int, int) { return 0; }

void fairy_init(gameSystem&) {}
void fairy_move_chk(gameSystem&) {}
void fairy_end_ctrl(gameSystem& game) { game.fairy_end_flg = 0; }
void fairy_draw(gameSystem&, int) {}

int world_ride_pos_get(const gameSystem&, int, int) { return 0; }
void world_ride_pos_set(gameSystem&, int, int, int) {}
int world_flg_ride_map_get(const gameSystem&, int) { return 0; }
void world_flg_ride_map_set(gameSystem&, int, int) {}
bool ship_oriru_chk(gameSystem&) { return false; }
bool airship_oriru_chk(gameSystem&, int) { return false; }
void airship_ori_pos_hosei(gameSystem&) {}
bool isAirShipWorpType(const gameSystem&) { return false; }
void changeCharAirShipWorp2Char(gameSystem&) {}

void touch_pos_chg_key(gameSystem&, long&, int) {}
long ply_next_pos_key_get(gameSystem&) { return 0; }
int get_ROUTE_CEL_SIZE(const gameSystem&) { return 60; }
bool route_search_runs(const gameSystem&) { return false; }

int gctrl_gchr_move(gameSystem&, int, int, int, int, int) { return 0; }
int gctrl_gchr_move_add_sub(gameSystem&, int, int, int) { return 2; }
int key_vect_get(const gameSystem&, long) { return -1; }
bool map_fal_chk(gameSystem&, int) { return false; }
void spc_key_set(gameSystem&, long, int, int) {}
bool spc_key_info(const gameSystem&) { return false; }
long spc_key_chk(gameSystem&) { return 0; }
int gchr_think(gameSystem&, int) { return 0; }
void gchr_move(gameSystem&, int, int, int, int, int, int) {}
bool chr_mov_code_get(gameSystem&, int) { return false; }
bool move_play_chk(const gameSystem&, int) { return false; }
bool move_char_chk(const gameSystem&, int) { return false; }
int move_chr_chk(const gameSystem&, int) { return -1; }
void move_chr_kill(gameSystem&, int) {}
bool tnk_act_chk(gameSystem&, int) { return true; }
bool muki_chg_chk(gameSystem&, int) { return true; }
int talk_chk_sub(gameSystem&, int, int, int, int, int, int, int) { return -1; }
int talk_dir_chk(const gameSystem&, int, int) { return -1; }
int gctrl_chr_idx_search_sub(gameSystem&, int, int, int, int, int) { return -1; }
void map_savplace2_chk(gameSystem&) {}
void chr_height_set(gameSystem&, int) {}
void UpdateMultiLevelCrossing(gameSystem&) {}

bool gchr_chk_life(const gameSystem& game, int character) { return (game.gchr_flg[character] & 0x11) == 1; }
void gchr_ptn_add(gameSystem&, int, int) {}
int move_muki_get(const gameSystem&, int, int, int, int) { return 3; }
void set_eat_data(gameSystem&, int, int) {}

void view_scrl_ctrl(gameSystem&) {}
void gctrl_v2_ctrl_draw(gameSystem&) {}
void gctrl_char_view_change(gameSystem&, int) {}
int v2_chr_view_chk(const gameSystem&, int) { return -1; }
bool chk_scr_area(const gameSystem&, int, int, int, int) { return true; }
bool chk_scr_area(const gameSystem&, int, int, int, int, int) { return true; }
bool speed_max_chk(const gameSystem&) { return false; }
int gctrl_map_png_idx_get(const gameSystem&) { return -1; }

void gchr_Chara(gameSystem&, int, const NewFigure&) {}
void gchr_Reset(gameSystem&, int) {}
void kotei_flo_init(gameSystem&) {}
int chr_idx_search(gameSystem&, int, int, int, int) { return -1; }
void worp_chr_clr(gameSystem&) {}
int get_map_item_cnt(const gameSystem&, int) { return 0; }
void tbox_open(gameSystem&, int, int) {}
void tbx_open_set(gameSystem&, int) {}
void tbox_chr_make(gameSystem&) {}
Pos2Int GetPlayerScrollPointer(gameSystem&, int x, int y, int width, int height, int)
{
    return {x - width / 2 + 30, y - height / 2 + 30};
}
