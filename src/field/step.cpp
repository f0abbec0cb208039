// The field's step and its drawing.
#include "core/phases.h"
#include "core/table.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "field/control.h"
#include "field/floors.h"
#include "field/view.h"
#include "figures/figures.h"
#include "menu/menu.h"
#include "party/party.h"
#include "render/render.h"
#include "render/wipes.h"
#include "script/script.h"

namespace {

bool has_message(const gameSystem& game) { return game.scr_msg_idx != -1 || game.scr_msg_wait != 0; }

// The wipe that opens a map begins when the scripts have chosen its light.
bool stays_closed(gameSystem& game)
{
    // opens_in is 0 for a map that is open, counts down from above 0 while the cover stays on, and
    // is below 0 when a scene does the opening.
    if (game.opens_in == 0) return false;
    if (game.opens_in < 0) { // a scene has led here and shows the map itself, from a step after the scripts' end on
        // While a message is up, the count rises by one a step: -5, -4 and so on to 0. Without one
        // it goes straight to -1 and in the next step to 0, so paint_scr keeps its cover for that
        // one step more.
        game.opens_in = has_message(game) ? game.opens_in + 1 : game.opens_in < -1 ? -1 : 0;
        return false;
    }
    game.sftKeyChg2 = label_none; // no words have been said that one could read again
    // The count is a limit for waiting on a message: from 3, two steps stay closed and the third
    // opens. Without a message the map opens in the first step, whatever the count.
    if (--game.opens_in != 0 && has_message(game)) return true;
    game.opens_in = 0;
    // A wipe that a script has under way is left alone; starting another would replace it.
    if (game.efe_wait_pha == 0) efe_set(game, wipe_iris_open, 8, 480, 320, 0);
    return false;
}

// While a script's wipe runs, run_scr does nothing after this call, so floors, player and figures
// wait until efe_wait_pha is back at 0.
void step_script_wipe(gameSystem& game)
{
    constexpr int closed = 2, opens = 3;
    if (game.efe_wait_pha == closed) efe_wait_set(game, opens);
    disp_efe_ctrl(game);
    if (game.efe_wait_pha == opens && game.efe_draw_flg == 0) game.efe_wait_pha = 0; // a message has stepped it, too
    game.map_rewrite_flg = 1;
}

void step_floors(gameSystem& game)
{
    if (has_message(game) || game.mnuFlg) return;
    jidou_yuka_mov_chk(game);
    ice_yuka_mov_chk(game);
    step_brittle_floors(game);
    constexpr int rate_menu_closed = 3;
    if (game.scr_flg[flag.side_screen] == rate_menu_closed) game.scr_flg[flag.side_screen] = 0;
}

// A scripted walk has ended whose figure has something to do there.
void start_event_after_move(gameSystem& game)
{
    // npc_eve_req names the character whose event waits for the player to arrive. It stays pending
    // while another event is set, and is cleared below so that it starts just once.
    if (game.npc_eve_req == -1 || game.scr_hensu[word.event_go] != 0 || game.player_walk_end_flg == 7) return;
    if (!at_target(game, game.plyIdx)) return;
    game.scr_hensu[word.event] = 0;
    game.scr_hensu[word.event_other] = 200;
    game.scr_hensu[word.event_character] = static_cast<short>(game.npc_eve_req);
    game.scr_hensu[word.event_go] = 4;
    game.scr_flg[flag.event_runs] = 1;
    game.npc_eve_req = -1;
}

// Figures are animated here because step_player then returns false and run_scr never reaches
// step_figures. They move their legs under the menu but neither think nor walk.
void step_menu(gameSystem& game)
{
    for (int i = 0; i < game.eveChrCnt; ++i)
        if (game.gchr_flg[i] != 0 && !(game.gchr_flg[i] & (figure_removed | figure_hidden))) gchr_cnt_ctrl(game, i);
    if (game.mnuFlg == top_menu_shown) game.map_rewrite_flg = 1;
    menu_ctrl(game);
}

void step_wipe(gameSystem& game)
{
    disp_efe_ctrl(game);
    game.cptDrw &= ~ask_message_frame;
    game.map_rewrite_flg = 1;
    // disp_efe_ctrl sets the end mark within this call, and it has to be dealt with at once:
    // step_player does not come here again for a wipe that has ended.
    if (!(game.efe_draw_flg & wipe_ended)) return;
    if (game.map_effect_mode == 1) {
        game.gamPha = phase_battle_setup;
        ImageEffectOff(game);
        SnowObjClear(game);
    }
    game.map_effect_mode = 0;
    game.efe_draw_flg = 0;
}

void step_shop(gameSystem& game)
{
    game.sftKeyChg = label_back;
    menu_shop_ctrl(game);
}

// What the player does while no script holds the field. False ends the step.
bool step_player(gameSystem& game)
{
    // The order decides who gets the step: the menu, then a running wipe, then a shop, and the
    // player last. A waiting message holds the wipe back but not the player's own control.
    if (game.encounter_init_flg) {
        if (game.map_emy_flg) encounter_init(game);
        game.encounter_init_flg = 0;
    }
    if (game.mnuFlg) return step_menu(game), false;
    const bool wipes = game.efe_draw_flg != 0 && !(game.efe_draw_flg & wipe_ended);
    if (game.scr_msg_wait == 0 && wipes) return step_wipe(game), false;
    if (game.scr_hensu[word.shop_open_mode] != 0) return step_shop(game), false;
    gctrl_player_main(game);
    // A message that is up after the player's step drops the tapped target, so the walk does not
    // resume when the words are gone.
    if (game.scr_msg_wait != 0) ply_next_pos_init(game);
    return true;
}

// The player thinks like the others only while scripts hold the field or move_play_chk says so;
// otherwise steering has already moved them.
bool thinks(gameSystem& game, int character, bool locked)
{
    return character != game.plyIdx || locked || move_play_chk(game, character);
}

void walk_as_scripted(gameSystem& game, int character)
{
    if (!chr_mov_code_get(game, character)) return;
    // With both coordinates given, the figure gets a place to walk to. If either is -1, the script
    // means a direction and a distance instead.
    if (game.chr_mov_x == -1 || game.chr_mov_y == -1)
        return gchr_move(game, character, game.chr_mov_cod, game.chr_mov_dis, game.chr_mov_spd, 1);
    game.gchr_object_x[character] = game.chr_mov_x;
    game.gchr_object_y[character] = game.chr_mov_y;
    game.gchr_spd[character] = game.chr_mov_spd;
}

// A scripted walk is fetched only for a figure that rests, that is, whose gchr_think gave 0 or
// which did not have to think. During a message, figures that move_char_chk does not let through
// do neither, yet go on being animated.
void step_figure(gameSystem& game, int character, bool locked)
{
    bool rests = true;
    if (thinks(game, character, locked)) {
        if (move_char_chk(game, character) || !has_message(game)) {
            rests = gchr_think(game, character) == 0;
            if (character == game.plyIdx) game.map_rewrite_flg = 1;
        } else {
            rests = false;
        }
    }
    if (rests) walk_as_scripted(game, character);
    if (!(game.gchr_flg[character] & (figure_removed | figure_hidden))) gchr_cnt_ctrl(game, character);
}

void step_figures(gameSystem& game)
{
    game.map_rewrite_flg = 1;
    const bool locked = Scr_lock_chk(game);
    view_scrl_ctrl(game);
    for (int i = 0; i < game.eveChrCnt; ++i)
        if (game.gchr_flg[i] != 0) step_figure(game, i, locked);
}

}

// One step of the field. Scripts run first because they decide whether the map is still closed,
// whether a wipe runs and whether the field is locked, and each of these can end or shorten the
// rest. The menu is asked about again before the figures, since the player's step may have opened
// it.
void run_scr(gameSystem& game)
{
    run_scr_work_clr(game);
    scr_go(game);
    if (game.eveChrCnt == 0 || stays_closed(game)) return;
    if (game.efe_wait_pha != 0) return step_script_wipe(game);
    step_floors(game);
    start_event_after_move(game);
    fukidasi_ctrl(game, 100);
    const bool locked = Scr_lock_chk(game);
    if (locked || game.mnuFlg) forget_taps(game);
    if (locked) {
        if (IsWorldMap(game)) game.shared_data.key_spr_not_draw = 0;
    } else if (!step_player(game)) {
        return;
    }
    UpdateMultiLevelCrossing(game);
    if (!game.mnuFlg) step_figures(game);
}

namespace {

void draw_effects(gameSystem& game)
{
    efe_control(game);
    draw_req_effect(game);
    draw_req_effect(game);
}

}

void fill_cover(gameSystem& game)
{
    __setColor(game, game.scr_flg[flag.loading_cover] == 2 ? white : 0);
    _fillRect(game, 0, 0, 960, 640);
}

// The order of drawing is the order of layers: cock_disp lies under the effects while the menu is
// open and over them otherwise. The cover for a map not yet open comes last, so that nothing shows
// through.
void paint_scr(gameSystem& game)
{
    if (game.eveChrCnt == 0) return fill_cover(game);
    fairy_move_chk(game);
    gctrl_v2_ctrl_draw(game);
    if (!msg_game_ctrl(game)) return cock_disp(game);
    if (game.mnuFlg) {
        cock_disp(game);
        draw_effects(game);
    } else {
        draw_effects(game);
        if (game.ply_atr_now_eve_set_flg == map_stays_dark) {
            fill_cover(game);
            game.ply_atr_now_eve_set_flg = 0;
        }
        cock_disp(game);
        if (game.opens_in != 0) fill_cover(game);
    }
}

void gchr_cnt_ctrl(gameSystem& game, int character)
{
    // Goes on only at odd values of sysTim, so patterns change at half the pace of the steps.
    if (row(game.gchr_flg, character) & figure_hidden || game.menuBackDrawFlg || game.sysTim % 2) return;
    gchr_ptn_add(game, character, 1);
}

void gctrl_game_init(gameSystem& game)
{
    game.chr_make_pos_typ = 0;
    game.hitAirShipWorp2Char = game.statAirShipWorp2Char = false;
}
