// A logic step: input, sound, screen, and the touch areas of the field's controls.
#include "app/app.h"
#include "effects/effects.h"
#include "engine/services.h"
#include "input/input.h"
#include "platform/platform.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// These flags last one step: set_on_screen_controls clears them after use, so whoever wants one
// sets it again in each step.
constexpr int cleared_each_step = 0x391; // of `sys_window_flg`

// gameMode goes 0, 1, 3, 4, one change a step, and the controls are served from the step after 4
// is reached. The change to 4 also asks for hidden steps, so the first pictures are not shown.
void start_up_step(gameSystem& game)
{
    if (game.gameWork.gameMode >= 4) return set_on_screen_controls(game);
    if (game.gameWork.gameMode == 0) {
        game.shared_data.sys_window_flg = closed_screen;
        game.shared_data.syswindow_key_on_wait = 0;
        game.gameWork.gameMode = 1;
    } else if (game.gameWork.gameMode < 3) {
        game.gameWork.gameMode = 3;
    } else {
        game.not_flip_cnt = 2;
        game.gameWork.gameMode = 4;
    }
    game.shared_data.key_deg = -1;
}

void register_action_button(gameSystem& game)
{
    if (select_btn_typ_get(game) == 0) return;
    const int size = get_sys_image_size(0) + 40;
    sys_key_req(game, KEY_DIR_SELECT, game.disp_size_ofs + 726, game.screen_ofy + 448, size, size, 2);
}

// The pad answers touches well beyond its picture.
bool register_pad(gameSystem& game)
{
    SHARED_DATA& shared = game.shared_data;
    const int mode = game.sys_save[option.control_mode];
    if (mode < control_pad || IsKeyPad(game)) return false;
    // The wait is topped up while the field has control and loses 1 each step. The controls thus
    // remain for 12 steps after the flag was last set, which bridges short gaps.
    if (shared.sys_window_flg & field_control && shared.syswindow_key_on_wait <= 12) shared.syswindow_key_on_wait = 13;
    if (!(game.joy & DEF_KEY_MOVE)) shared.key_deg = -1;
    // A picture 200 wide at 50 percent gives 100 + 180 = 280.
    const int size = get_sys_image_size(2) * pad_percent(mode) / 100 + 180;
    const KeyOfs place = shared.key_disp_ofs[0];
    const int x = place.ofsX - 19 - game.disp_size_ofs - (game.kadomaruFlg ? 0 : 27);
    game.sys_key_req_num = 0;
    game.sys_key_req_tag = 6;
    sys_key_req(game, KEY_DIR_MOVE, x, place.ofsY + game.screen_ofy + 250, size, size, 3);
    if (game.menu_return[0] == 0) shared.menuKeyChk = _KEY_DIR_SOFT1;
    return true;
}

bool window_has_the_screen(const SHARED_DATA& shared)
{
    const int flags = shared.sys_window_flg;
    // Field control alone does not count as a window, but together with a closed screen it does.
    const bool field_only = (flags & (field_control | closed_screen)) == field_control;
    return shared.syswindow_key_on_wait <= 0 &&
           (flags & (message_waits | script_holds) || (!field_only && flags & 0x2F));
}

}

void set_on_screen_controls(gameSystem& game)
{
    SHARED_DATA& shared = game.shared_data;
    xplay_ctrl(game);
    bool pad = false;
    if (shared.key_spr_not_draw) {
        shared.menuKeyChk = _KEY_DIR_SOFT1;
    } else {
        // These flags end the wait at once, so a window does not have to sit out the 12 steps.
        if (shared.sys_window_flg & 0x221) shared.syswindow_key_on_wait = 0;
        if (!window_has_the_screen(shared)) {
            if (game.scr_hensu[word.shop_open_mode] == 0) { // a shop lies over the field and its controls
                register_action_button(game);
                pad = register_pad(game);
            }
        } else if (shared.sys_window_flg & message_waits) { // a tap anywhere turns the page
            sys_key_req(game, KEY_DIR_SELECT, -game.screen_ofx, 64 - game.screen_ofy, game.screen_width,
                        game.screen_height - 64, 2);
        }
    }
    if (game.menu_return[0] == 1) shared.menuKeyChk = _KEY_DIR_SOFT1;
    // The flags have been read above; clearing them sooner would hide them from
    // window_has_the_screen and register_pad.
    shared.sys_window_flg &= ~cleared_each_step;
    if (shared.syswindow_key_on_wait > 0) --shared.syswindow_key_on_wait;
    if (!pad) shared.key_deg = -1;
}

void game_exec(gameSystem& game)
{
    game.now_time = currentTimeMillis(game);
    // Hidden steps take no new touches, so a single touch is not handled several times within one
    // frame.
    if (!game.not_render_flg) {
        onTouchEvent(game);
        double_touch_ctrl(game);
    }
    snd_drv_ctrl(game);
    sys_touch_ctrl(game);
    key_ctrl(game);
    if (game.joy_wait == 0) {
        check_dim_key_get(game);
        dim_key_move_ctrl(game);
    }
    // Touch areas are registered between this call and end_key_registration, so paint and
    // start_up_step have to stay between them. This step's input has been read by then.
    begin_key_registration(game);
    paint(game);
    vib_ctrl(game);
    jingle_play_chk(game);
    start_up_step(game);
    end_key_registration(game);
    if (game.plyKeepSeTime > 0) --game.plyKeepSeTime;
}

void paint(gameSystem& game)
{
    if (game.startGameTime != 0 && game.suspendTime != 0) { // time away does not count as played
        const long now = currentTimeMillis(game);
        // Start 1000, left at 5000 and back at 8000 moves the start to 4000, so 4000 have been
        // played, as before leaving. If the clock was set back, nothing is added.
        game.startGameTime += std::max(now - game.suspendTime, 0L);
        game.suspendTime = 0;
        clearKeyData(game);
    }
    if (game.game_end_flg >= 2) {
        __setColor(game, 0);
        _fillRect(game, 0, 0, 960, 640);
        req_flush(game);
        g2d_req_init(game, game.layer_zoom[game.cam_layer]);
        draw_end_dialog(game);
        return;
    }
    if (!game._init_flg) return;
    // The flag keeps a paint that is called from within paint_sub from starting the phase again.
    if (!game.paint_sub_flg) {
        game.back_sys_key_mode = -1;
        game.menuBackDrawFlg = false;
        game.paint_sub_flg = true;
        paint_sub(game);
        game.paint_sub_flg = false;
        // A phase may change the control mode for one step by leaving a value here, which is
        // written back once the step is over. -1 means there is nothing to restore.
        if (game.back_sys_key_mode != -1)
            game.sys_save[option.control_mode] = static_cast<sbyte>(game.back_sys_key_mode);
    }
    // The phase is drawn one last time and darkened; from the next step the branch above shows the
    // dialog and the phase stands still.
    if (game.game_end_flg == 1) {
        back_mesh_draw(game, 127);
        MapBloomOff(game);
        game.game_end_flg = 2;
    }
    if (!game.battle_flg) OutAreaFillRect(game);
}
