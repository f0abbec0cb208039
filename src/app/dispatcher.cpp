// The one place where screens run: every step serves timers and dialogs, then the phase `gamPha`, then a common tail.
#include "app/app.h"
#include "core/phases.h"
#include "data/buttons.h"
#include "data/text_colours.h"
#include "effects/effects.h"
#include "field/field.h"
#include "input/input.h"
#include "menu/menu.h"
#include "party/party.h"
#include "platform/platform.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "script/script.h"

namespace {

void fill_black(gameSystem& game)
{
    __setColor(game, 0);
    _fillRect(game, 0, 0, 960, 640);
}

void step_messages(gameSystem& game)
{
    if (game.scr_move_set > 0) --game.scr_move_set;
    // This counts the steps in a row in which rireki_draw_on was set. The flag is cleared below,
    // so it has to be set again in each step.
    game.rireki_draw_cnt = game.rireki_draw_on ? game.rireki_draw_cnt + 1 : 0;
    game.rireki_draw_on = 0;
    if (game.msg_show_flg > 0) {
        --game.msg_show_flg;
        return;
    }
    if (game.msg_bust_clr_flg && !game.bup_not_clr) { // a page without words may still show a picture
        clearUpdateBustupPosition(game);
        bup_set(game, 0, 3);
    }
    game.msg_skip_wait = 5;
}

// A dialog freezes the phase below it, unless the phase wants to go on and have it drawn at the end.
bool dialog_freezes(gameSystem& game)
{
    if (game.dialog_draw_out) {
        // The phase goes on, but the dialog still gets the presses; tail draws it later.
        if (game.dialogFlg) game.dialog_trg = game.joyTrg;
        return false;
    }
    game.dialog_trg = game.joyTrg;
    return drawDialog(game);
}

// Loading: 1 the system pictures at the start, 2 a map. While it lasts nothing else runs.
void loading_step(gameSystem& game)
{
    enum { boot = 1, map = 2 };
    game.shared_data.sys_window_flg = closed_screen;
    // curTim serves as the clock while loading, starting from sysTim, which stands still
    // meanwhile.
    if (game.get_res_mode_idx == 0) {
        game.curTim = game.sysTim;
        if (game.get_res_mode == boot) char_font_set(game, 1);
        game.get_res_mode_idx = 1;
    }
    // The first load is done as soon as the font is set. A map is done when run_task, which works
    // between frames, has no reading left and none requested.
    const bool done = game.get_res_mode == boot || (game.coroutine_pha == 0 && game.coroutine_make_flg == 0);
    if (game.get_res_mode == map) {
        const int cover = game.scr_flg[flag.loading_cover];
        __setColor(game, cover == 2 ? white : 0);
        _fillRect(game, 0, 0, 960, 640);
        if (cover == 0) draw_now_loading(game, game.curTim, b_icade_col_par_get_sub(1, game.curTim));
    }
    // From sysTim 100 a map load can end at curTim 108 or 116, since these leave the same
    // remainder, 4. sysTim then jumps to that value.
    if (done && game.sysTim % 8 == game.curTim % 8) { // blinking things keep their beat
        game.get_res_mode = game.get_res_mode_idx = 0;
        game.shared_data.sys_window_flg &= ~closed_screen;
        game.sysTim = game.curTim;
    }
    ++game.curTim;
}

void step_timers(gameSystem& game)
{
    ++game.sysTim;
    if (!game.menuBackDrawFlg) ++game.mapTim;
    // Gives 0, 1 and 2 in turn, four steps each: sysTim 9 gives 2 and 12 gives 0.
    game.curTim = game.sysTim / 4 % 3;
    game.curMov = BezieCursorMoveGet(game, 4);
    game.key_pad_chg_draw = 0;
}

void hold_back_taps(gameSystem& game)
{
    if (game.pad_chg_wait == 0 && !game.nowTapMoveCancelArea) return;
    if (game.pad_chg_wait != 0)
        --game.pad_chg_wait;
    else if (game.touch_pos_x[0] == -1)
        game.nowTapMoveCancelArea = false;
    touch_pos_clr(game);
    ply_next_pos_init(game);
}

// A player who has just dealt huge damage for the first time is asked whether to tell others.
void offer_to_share(gameSystem& game)
{
    // A request under way is served first, and no new offer is made beside it.
    if (game.twitter_req_stat != 0) return twitter_ctrl(game);
    if (Scr_lock_chk(game) || game.scr_msg_wait != 0 || game.scr_flg[flag.share_offer] != 1) return;
    // The offer is used up even if no level below qualifies. Otherwise the lowest level reached
    // and not yet shared is taken: k = 2 asks for number 6.
    game.scr_flg[flag.share_offer] = 0;
    for (int k = 0; k < 4; ++k)
        if (game.sys_save[option.damage_shared[k]] == 0 && game.scr_flg[flag.damage_reached[k]] == 1)
            return twitter_req(game, 4 + k);
}

void show_soft_labels(gameSystem& game)
{
    if (soft_all_chg_chk(game))
        for (int mode : {1, 0}) _setSoftLabel(game, mode, sftKeyTbl[0], 0);
    const auto show = [&](int mode, int& wanted, int& shown) {
        // A request lasts for one step, because it is put back to label_as_is below. The label is
        // set only when it differs from the one shown.
        if (wanted != label_as_is && wanted != shown) {
            _setSoftLabel(game, mode, sftKeyTbl[wanted], wanted);
            shown = wanted;
        }
        wanted = label_as_is;
    };
    show(0, game.sftKeyChg, game.sftKeyNum);
    show(1, game.sftKeyChg2, game.sftKeyNum2);
}

void tail(gameSystem& game)
{
    ctrlNotifySaveNow(game);
    pad_chg_chk(game);
    // paint_sub returns early while the count runs, so here it is set only if something in this
    // very step asked for black; the picture just drawn is covered at once.
    if (game.back_draw_cnt != 0) fill_black(game);
    if (game.efe_end_next_pha == -1) game.efe_end_next_pha = 0;
    show_soft_labels(game);
    if (game.keep_data_chk_start) ijyou_soubi_chk(game);
    if (game.gamPha != phase_battle) {
        execImgCtrl(game);
        EvePtnCtrl(game);
    }
    // Drawn last, so that the dialog lies above everything the phase has drawn.
    if (game.dialog_draw_out && game.dialogFlg) drawDialog(game);
    if (!game.dialogFlg) game.dialog_draw_out = 0;
}

}

void paint_sub(gameSystem& game)
{
    step_messages(game);
    if (!game.init_flg) {
        game.init_flg = 1;
        return;
    }
    // While the count runs, neither keys nor timers nor the phase are served.
    if (game.back_draw_cnt != 0) {
        fill_black(game);
        --game.back_draw_cnt;
        return;
    }
    game.font_size = game.old_font_size = 19;
    key_proc(game);
    if (game.keep_data_chk_start) chr_soubi_keep(game);
    game.zoom_normal_flg = false;
    if (game.dialogAniTime < 5) ++game.dialogAniTime;
    if (game.dialogAniTimeBtl <= 5) ++game.dialogAniTimeBtl;
    // Dialog and loading both return before step_timers, so sysTim stands still for as long as
    // they last. loading_step relies on that.
    if (dialog_freezes(game)) return;
    if (game.get_res_mode != 0) return loading_step(game);

    step_timers(game);
    hold_back_taps(game);
    offer_to_share(game);
    run_phase(game);
    tail(game);
}
