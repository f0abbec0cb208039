/*
 * Answers questions about floors with fixed values and leaves the game state untouched.
 * ice_yuka_mov_chk hands the movement back unchanged, and mov_flo_dis_chk gives -1, so
 * stands_on_moving_floor, which asks for at least 1, comes out false whatever flo_idx_max holds.
 */
#include "field/actions.h"
#include "field/control.h"
#include "field/floors.h"
#include "field/maps.h"
#include "field/routes.h"
#include "field/vehicles.h"
#include "field/view.h"
#include "figures/figures.h"

void mov_yuka_chk_init(gameSystem&) {}

int map_ptn_no_get(const gameSystem&, int, int, int) { return -1; }
int mov_yuka_chk(gameSystem&, int) { return 0; }
void jidou_yuka_mov_chk(gameSystem&) {}
void ice_yuka_mov_chk(gameSystem&) {}
int ice_yuka_mov_chk(gameSystem&, int movement) { return movement; }
int ice_yuka_chk(gameSystem&) { return 0; }
int mov_flo_dis_chk(gameSystem&, int, int, int) { return -1; }
bool mov_flor_hit_chk(gameSystem&, int, int, int, int) { return false; }
void mov_flor_think(gameSystem&, int, int, int) {}
int kotei_flo_chk(const gameSystem&, int, int) { return 0; }

void kotei_flo_init(gameSystem&) {}
void mov_flor_init(gameSystem&, int) {}
void mov_yuka_ctrl_chr_set(gameSystem&, int) {}
void mov_yuka_ctrl_chr_clr(gameSystem&, int) {}
