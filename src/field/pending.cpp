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

void mov_yuka_chk_init(gameSystem&) {}
void chara_worp(gameSystem&, int, int, int) {}


int map_ptn_no_get(const gameSystem&, int, int, int) { return -1; }
int mov_yuka_chk(gameSystem&, int) { return 0; }
void jidou_yuka_mov_chk(gameSystem&) {}
void ice_yuka_mov_chk(gameSystem&) {}
int ice_yuka_mov_chk(gameSystem&, int movement) { return movement; }
int ice_yuka_chk(gameSystem&) { return 0; }
int mov_flo_dis_chk(gameSystem&, int, int, int) { return -1; }
int kotei_flo_chk(const gameSystem&, int, int) { return 0; }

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

int map_data_get(gameSystem&, int, int) { return 0; }
int map_hit_get(gameSystem&, int, int, int, int) { return 0; }
int getMapExDataHit(const gameSystem&, int, int) { return -1; }
int getMapExData(const gameSystem&, int, int) { return -1; }
int move_ok_hit_get(const gameSystem&) { return 0; }
int map_hit_grp_chk(const gameSystem&, int) { return -1; }
bool toti_kaidan_chk(const gameSystem&, int) { return false; }
bool map_over_chk(const gameSystem&, int, int, int) { return false; }
int land_hit_chk(gameSystem&, int, int, int) { return 1; }
bool map_fal_chk(gameSystem&, int) { return false; }
int hit_chk(gameSystem&, int, int, int, int) { return 0; }
int hit_chk2(gameSystem&, int, int, int, int) { return 0; }

int chr_hit_chk_sub(gameSystem&, int, int, int, int, int, bool) { return -1; }
int squ_hit_chk(gameSystem&, int, int, int, int) { return -1; }
int chr_hit_chk2(const gameSystem&, int, int, int) { return -1; }
int chr_hit_chk3(const gameSystem&, int, int, int) { return -1; }
int chr_box_hit_chk(const gameSystem&, int, int, int) { return -1; }
bool chr_wid_range_chk(const gameSystem&, int, int, int, int) { return false; }
bool char_atr_chk(const gameSystem&, int, int, int) { return false; }

int gctrl_gchr_move(gameSystem&, int, int, int, int, int) { return 0; }
int gctrl_gchr_move_add_sub(gameSystem&, int, int, int) { return 2; }
int mov_hit_chk(gameSystem&, int, int, int, int, int) { return 0; }
int chr_nuru_move_chk(gameSystem&, int, int, int) { return 0; }
int key_vect_get(const gameSystem&, long) { return -1; }
void spc_key_set(gameSystem&, long, int, int) {}
bool spc_key_info(const gameSystem&) { return false; }
long spc_key_chk(gameSystem&) { return 0; }
void spc_key_init(gameSystem&) {}

int gchr_think(gameSystem&, int) { return 0; }
void gchr_move(gameSystem&, int, int, int, int, int, int) {}
int gchr_move_add(gameSystem&, int) { return 2; }
bool chr_mov_code_get(gameSystem&, int) { return false; }
bool move_play_chk(const gameSystem&, int) { return false; }
bool move_char_chk(const gameSystem&, int) { return false; }
int move_chr_chk(const gameSystem&, int) { return -1; }
void move_char_exec(gameSystem&, int, int) {}
bool move_char_exec_chk(const gameSystem&, int, int, bool) { return false; }
void move_chr_kill(gameSystem&, int) {}
bool tnk_act_chk(gameSystem&, int) { return true; }
bool muki_chg_chk(gameSystem&, int) { return true; }
void clearEffectMoveChar(gameSystem&, int) {}
int chr_idx_search(gameSystem&, int, int, int, int) { return -1; }

int talk_chk_sub(gameSystem&, int, int, int, int, int, int, int) { return -1; }
int talk_dir_chk(const gameSystem&, int, int) { return -1; }
int gctrl_chr_idx_search_sub(gameSystem&, int, int, int, int, int) { return -1; }
int gctrl_worp_idx_search(const gameSystem&, int, int, int) { return -1; }
int gctrl_ex_worp_hit_chk(const gameSystem&, int, int, int) { return -1; }
int map_worp_chk(const gameSystem&, int, int) { return -1; }
void worp_chr_clr(gameSystem&) {}
void gctrl_chara_worp(gameSystem&, int, int, int, int) {}
int MapEscapeChgChk(const gameSystem&, int) { return -1; }
void map_savplace2_chk(gameSystem&) {}

void gchr_hig_get(gameSystem&, int, int, int) {}
void gchr_hig_set(gameSystem&, int, int) {}
void chr_height_set(gameSystem&, int) {}
void resetCharMoveHeight(gameSystem&, int, int) {}
void UpdateMultiLevelCrossing(gameSystem&) {}
bool IsOnMLCData(const gameSystem&, int, int) { return false; }
bool IsCharMultiLevelCrossing(const gameSystem&, int, int, bool, int, bool) { return false; }
bool IsDrawMLCData(const gameSystem&, bool) { return false; }
bool IsUpCharMultiLevelCrossing(const gameSystem&, int) { return false; }
bool IsGchrHeightStep(const gameSystem&, int) { return false; }
int GetGchrHeightLow(const gameSystem&, int) { return 1; }

void kotei_flo_init(gameSystem&) {}
void mov_flor_init(gameSystem&, int) {}
void route_search_loop(gameSystem&, int, int) {}
