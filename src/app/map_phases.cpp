// Leaving for a map, waiting until it is loaded, and the field itself.
#include "app/phases.h"
#include "battle/battle.h"
#include "core/phases.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "field/field.h"
#include "figures/figures.h"
#include "input/input.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "resources/images.h"
#include "script/script.h"
#include "sound/sound.h"

#include <malloc.h>

namespace {

constexpr int player_model = 2, player_shadow = 38;

void fill_loading_cover(gameSystem& game)
{
    __setColor(game, game.scr_flg[flag.loading_cover] == 2 ? white : 0);
    _fillRect(game, 0, 0, 960, 640);
}

void apply_quality(gameSystem& game)
{
    game.qualityLevelSetFlg = false;
    const int quality = game.sys_save[option.quality];
    game.engine->renderer->quality = quality;
    game.qualityLevel = quality == 0 ? 1 : quality == 1 ? 0 : 2; // as the file codes it
    apply_resolution(game);
    ImageEffectRset(game);
}

void enter_field(gameSystem& game)
{
    malloc_trim(0); // the last map's pictures leave gaps in the heap, which would grow for hours
    forget_taps(game);
    game.gamPha = phase_field;
    game.scr_flg[28] = 16;
    game.scr_flg[63] = 0;
    game.now_loading_type = 0;
    const bool strolls = game.scr_hensu[word.field] == 0 && !game.sys_save[option.always_fast] && !flies(game);
    game.cel_move_cnt = strolls ? 12 : 10; // steps for a cell: slower on the world map on foot
    map_bgm_req_set(game);
    wep_work_err_chk(game);
    forget_map_fog(game);
    show_fog(game, 20);
    clearKeyData(game);
    game.shared_data.sys_window_flg = field_control;
}

// The player's figure in battles is loaded before the first map shows. If it cannot be, the game goes on without it.
bool player_model_settled(gameSystem& game)
{
    constexpr int most_tries = 3;
    if (isCobj3dLoad(game, player_model) || game.player_model_tries > most_tries) return true;
    if (game.player_model_tries++ > 0) {
        BtlPlyObjLoad(game, 2, 3);
        for (int slot : {player_model, player_shadow})
            if (auto* object = game.engine->scene.get(game.cobj3d_tbl[slot])) object->active = false;
    }
    return false;
}

}

void run_leave_for_map(gameSystem& game)
{
    ctl_img_free(game);
    BtlImageAndObjectInit(game);
    using namespace image_slot;
    for (const int slot : {ground, overlay, canopy, mini_map, things}) image_delete(game, slot);
    free_system_picture(game, kumo00_ptn);
    if (game.qualityLevelSetFlg) apply_quality(game);
    if (game.continue_flg && game.scr_flg[60] == 0) {
        game.worpWalk = 0;
        game.efe_wait_pha = 2;
    }
    game.get_res_mode = 2;
    game.get_res_mode_idx = 0;
    game.gamPha = phase_wait_for_map;
    game.sftKeyChg = label_none;
    game.shared_data.key_spr_not_draw = 0;
    game.game_load_flg = 0;
    game.player_model_tries = 0;
    game.layer_zoom[1] = 1;
    clearKeyData(game);
    fill_loading_cover(game);
    game.coroutine_make_flg = 1;
}

void run_wait_for_map(gameSystem& game)
{
    game.layer_zoom[1] = 1;
    fill_loading_cover(game);
    if (game.scr_flg[flag.loading_cover] == 0) draw_now_loading(game, game.sysTim, icade_col_par_get(game));
    if (!player_model_settled(game)) return;
    if (game.coroutine_pha != 0 || game.coroutine_make_flg != 0)
        game.shared_data.sys_window_flg = field_control;
    else
        enter_field(game);
}

namespace {

// While the backlog is open the field stands still, but its message stays on the screen.
void hold_message(gameSystem& game)
{
    game.cptDrw |= game.menu_memo_jump ? game.msgDrw[1] : game.msgFlg;
    const int wipe = game.efe_draw_flg & 0x7F;
    const bool effects_wait = game.effect_req_cnt > game.tefe_lock_cnt;
    if (((wipe >= 1 && wipe <= 3) || effects_wait) && !game.mov_next_flg)
        game.cptDrw &= ~(ask_portraits | ask_message_frame);
    if (game.scr_msg_wait == waits_for_moves || game.scr_msg_wait == runs_codes) cptDraw_clr(game, game.bup_not_clr);
    if (game.scr_msg_wait == offers_choice && game.uin_cnt > 0) {
        game.uin_cnt_copy = game.uin_cnt;
        game.uin_cnt = 0;
    }
}

void forget_route(gameSystem& game)
{
    route_ctrl_init(game, 1);
    ply_next_pos_init(game);
}

void step_route(gameSystem& game)
{
    const bool wipes = game.efe_draw_flg != 0 && !(game.efe_draw_flg & wipe_ended);
    if (Scr_lock_chk(game) || game.scr_msg_wait != 0 || wipes || game.mnuFlg) return forget_route(game);
    route_ctrl_exec(game);
    if (!IsKeyPad(game)) game.key_pad_chg_draw = 1;
}

// The overlay fades while the player stands still.
void step_overlay_fade(gameSystem& game)
{
    const bool directed = game.shared_data.key_deg != -1 || icade_move_key_on(game);
    if (!game.player_move_flg && !directed) {
        if (game.cock_half_wait < 40) ++game.cock_half_wait;
    } else if (directed || has_target(game)) {
        game.cock_half_wait = 0;
    }
}

// What the page of a message does: gifts, warps, flags.
void act_on_page(gameSystem& game)
{
    if (game.cptDrw & ask_message) scr_msg_code_set(game);
}

// The colour that a script lays over the field grows stronger or weaker.
void step_tint(gameSystem& game)
{
    if (!game.scr_flg[flag.map_tint] || game.data_FlgHalfDrawAlphaWait < 1) return;
    sbyte& strength = game.scr_flg[flag.tint_strength];
    if (game.data_FlgHalfDrawAlphaWait == 1) {
        strength = static_cast<sbyte>(game.data_FlgHalfDrawAlphaObj);
        if (strength == 0) game.scr_flg[flag.map_tint] = 0;
    } else {
        game.data_FlgHalfDrawAlphaWork += game.data_FlgHalfDrawAlphaAdd;
        strength = static_cast<sbyte>(game.data_FlgHalfDrawAlphaWork / 4096);
    }
    if (--game.data_FlgHalfDrawAlphaWait > 0) return;
    const bool grew = game.data_FlgHalfDrawAlphaAdd > 0;
    sint_set(game.scr_hensu, word.tint_before, grew ? sint_get(game.scr_hensu, word.tint) : 0);
}

}

void run_field(gameSystem& game)
{
    if (game.qualityLevelSetFlg && game.mnuFlg == 0) apply_quality(game); // the options have closed
    if (!game.mnuFlg && flies(game) && game.sys_save[option.control_mode] == control_tap) {
        game.back_sys_key_mode = 0; // ships know no routes: a tap steers straight, for this step
        game.sys_save[option.control_mode] = control_straight_tap;
    }
    game.player_move_flg = 0;
    game.shared_data.sys_window_flg |= field_control;
    fit_views_to_screen(game);
    if (game.rireki_disp_flg) {
        hold_message(game);
    } else {
        step_route(game);
        run_scr(game);
        if (game.game_load_flg) {
            game.game_load_flg = 0;
            return;
        }
    }
    act_on_page(game);
    paint_scr(game);
    step_tint(game);
    game_end_chk(game);
    step_overlay_fade(game);
}
