// The table of figures: emptied for each map, and small questions about its rows.
#include "core/table.h"
#include "core/fixed_math.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "field/floors.h"
#include "figures/inside.h"
#include "script/script.h"

#include <cstdlib>
#include <utility>

namespace {

void forget_moves(gameSystem& game)
{
    game.pshCnt = game.pshChr = -1;
    game.mov_vec = game.mov_joy_old = 0;
    game.movKey = game.magTrg = 0;
    game.jidou_muki = -1;
    game.move_masu_flg = 0;
    game.cntPlayMoveStop = 0;
    game.ply_jmp_cnt = 0;
    game.ply_srp_cnt = game.ply_hit_mst = 0;
    // The value set aside for the next map is used once: taking it also sets it back to 0.
    game.player_walk_end_flg = std::exchange(game.player_walk_end_flg_bk, 0);
}

void forget_actions(gameSystem& game)
{
    game.ply_sub_num = 0;
    game.ply_act_flg = game.ply_act_num = -1;
    game.top_chg_flg = 0;
    game.top_chg_x = game.top_chg_y = -1;
    game.flo_idx_max = 0;
}

void forget_warps(gameSystem& game)
{
    game.worp_flg.fill(0);
    game.worp_chr_idx = -1;
    game.worp_name_bk = game.worp_bit_bk = -1;
    game.bk_talk_id = -1;
    game.now_hit_worp_idx = game.now_hit_chr_num = -1;
}

// The floor that hurt last, unless a saved game tells of one.
void restore_floor_mark(gameSystem& game)
{
    game.yuka_dam_posx = game.yuka_dam_posy = game.yuka_dam_ptn = -1;
    short& part = game.scr_hensu[word.floor_mark_saved[0]];
    // Below 1 there is no mark to restore, and the three fields stay at -1.
    if (part < 1) return;
    // Taking the part clears it, so a second call would not restore the same mark again.
    game.yuka_dam_ptn = std::exchange(part, short{0});
    game.yuka_dam_posx = game.scr_hensu[word.floor_mark_saved[1]];
    game.yuka_dam_posy = game.scr_hensu[word.floor_mark_saved[2]];
}

void UnlockRoleDataInit(gameSystem& game)
{
    game.unlockRoleData.fill(-1);
    game.unlockRoleMax = 0;
}

void eat_data_init(gameSystem& game)
{
    for (auto& notice : game.eat_keep_data) notice.fill(-1);
    game.eat_keep_max = 0;
}

// -1 in MoveChr marks a free row, which move_chr_kill() skips. The speeds of the alpha fades go to
// 0 so that no old fade runs on under a new mover; the rest of a row's points may stay, since its
// count is 0.
void move_chr_init(gameSystem& game)
{
    game.MoveChr.fill(-1);
    for (auto* table :
         {&game.move_pos_idx, &game.move_pos_cnt, &game.move_lop_flg, &game.move_wait_time, &game.move_alpha_spd})
        table->fill(0);
    game.move_chr_cnt = game.move_act_flg = 0;
    game.move_lop_chr = game.move_aft_eve = game.npc_eve_req = -1;
}

void que_data_init(gameSystem& game)
{
    for (auto& notice : game.que_keep_data) notice.fill(-1);
    game.que_keep_max = 0;
}

}

// Resets what concerns the player and the map, but leaves the rows of the figures alone except for
// the one spoken to. Emptying the rows is the work of gchr_init().
void gctrl_gchr_init(gameSystem& game)
{
    forget_moves(game);
    forget_actions(game);
    forget_warps(game);
    restore_floor_mark(game);
    game.item_chk_cnt = 1;
    game.next_sroll_init = 2;
    game.scr_x = game.scr_y = -9999;
    ply_next_pos_init(game);
    // Has to come before the number itself is cleared, and -1 must not be used as an index.
    if (game.gchr_talk_id != -1) game.gchr_talk_flg[game.gchr_talk_id] = -1;
    game.gchr_talk_id = -1;
}

// Clearing the flags is what empties the table: gchr_chk_life() then finds no figure in use.
// Positions and pictures keep their old values, so a row must not be read before it is filled
// again.
void gchr_init(gameSystem& game)
{
    game.eveChrCnt = 0;
    game.gchr_flg.fill(0);
    game.gchr_flg2.fill(0);
    // A scale of 1 is the normal size. The make_ tables need it too, because clearEffectMoveChar()
    // copies them back.
    for (auto* scale : {&game.gchr_scaleW, &game.gchr_scaleH, &game.gchr_make_scaleW, &game.gchr_make_scaleH})
        scale->fill(1);
    for (auto* steps : {&game.gchr_scale_wait_cnt, &game.gchr_scaleW_cnt, &game.gchr_scaleH_cnt}) steps->fill(0);
    MapEffectAllDelete(game);

    game.gchr_rinsetu_idx = -1;
    // `figures` is one past the last row, so neither index names a figure yet.
    game.obj_chr_idx = game.mst_chr_idx = figures;
    game.tboxIdx = -1;
    game.itemNumTbxTblMax = game.gchr_tbox_flg = 0;
    game.map_item_max_keep_tbl = {};
    game.tbox_map_idx_tbl.fill(0);
    game.tbox_wep_param[0] = game.tbox_amr_param[0] = 0;
    game.tbox_wep_idx = game.tbox_amr_idx = 0;
    move_chr_init(game);
    fukidasi_ctrl(game, -1);
    kotei_flo_init(game);

    game.scr_flg[flag.no_saving] = 0;
    game.selMnu = game.selSys = game.selEqu = game.cptDrw = game.mnuFlg = 0;
    game.ship_btn_ctrl_typ = 0;
    game.ply_next_move_not_cnt = 0;
    game.efe_end_next_pha = 0;
    eat_data_init(game);
    que_data_init(game);
    UnlockRoleDataInit(game);
}

// A figure counts as alive while its used bit is set and its removed bit is not.
bool gchr_chk_life(const gameSystem& game, int character)
{
    return (row_or(game.gchr_flg, character) & (figure_used | figure_removed)) == figure_used;
}

// Takes the figure back to where it was made. The target is set along with the position, so it
// doesn't walk off to an old one. Numbers outside the table are ignored.
void gchr_Reset(gameSystem& game, int i)
{
    if (i < 0 || i >= figures) return;
    game.gchr_x[i] = game.gchr_object_x[i] = game.gchr_make_x[i];
    game.gchr_y[i] = game.gchr_object_y[i] = game.gchr_make_y[i];
    game.gchr_muki[i] = game.gchr_move_muki[i] = game.gchr_make_muki[i];
    game.gchr_ang[i] = game.gchr_make_ang[i];
}

// The longer side decides: 30 across and -40 down gives up. When both are equal the horizontal one
// wins, so 40 and 40 gives right, and so does no distance at all. Callers that may pass the same
// place twice have to check that themselves.
int move_muki_get(int src_x, int src_y, int dst_x, int dst_y)
{
    const int dx = static_cast<short>(dst_x - src_x), dy = static_cast<short>(dst_y - src_y);
    if (std::abs(dx) < std::abs(dy)) return dy > 0 ? way::down : way::up;
    return dx < 0 ? way::left : way::right;
}

bool at_target(const gameSystem& game, int character)
{
    return game.gchr_x[character] == game.gchr_object_x[character] &&
           game.gchr_y[character] == game.gchr_object_y[character];
}

// The target moves along, otherwise the figure would walk back towards the old one.
void place_figure(gameSystem& game, int character, int x, int y)
{
    game.gchr_x[character] = game.gchr_object_x[character] = static_cast<short>(x);
    game.gchr_y[character] = game.gchr_object_y[character] = static_cast<short>(y);
    if (is_leader(character)) settle(game, character);
}

// The leaders also have a finer position in 65536ths, so 100 is stored as 6553600. It has to be
// set again whenever the whole position is written directly, or the two would disagree.
void settle(gameSystem& game, int leader)
{
    game.ply_fmov_x[leader] = game.gchr_x[leader] * 65536;
    game.ply_fmov_y[leader] = game.gchr_y[leader] * 65536;
}

void gctrl_play_pos_set(gameSystem& game, int character)
{
    if (!is_leader(character)) return;
    settle(game, character);
    gchr_hig_get(game, character, game.gchr_x[character], game.gchr_y[character]);
}

// Keeps the leader's own copy of the facing in step; code that turns a figure calls this after
// turn_figure(), which doesn't do it.
void gctrl_play_muki_set(gameSystem& game, int character)
{
    if (is_leader(character)) game.ply_fmov_muki[character] = game.gchr_muki[character];
}

// When the list is full, the notice is dropped without a sign to the caller.
void set_eat_data(gameSystem& game, int mode, int item)
{
    if (game.eat_keep_max < static_cast<int>(game.eat_keep_data.size()))
        game.eat_keep_data[game.eat_keep_max++] = {mode, item};
}
