// Buttons that shrink or sink under the finger, the corner soft keys, and the controls that lie over the field.
#include "core/phases.h"
#include "core/store.h"
#include "data/text_colours.h"
#include "field/field.h"
#include "input/input.h"
#include "menu/menu.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "script/script.h"
#include "sound/sound.h"

#include <utility>

namespace {

// Names like KEY_DIR_SOFT1 are key numbers, which the buttons are drawn and requested with. Those
// with a leading underscore are bit masks, tested against joy and its kin. The two cannot be
// exchanged.
constexpr int corner_frame = 748, back_key = KEY_DIR_SOFT1;

// The corner button that the first soft key stands for.
void draw_left_soft_key(gameSystem& game)
{
    const int code = game.c_menu_return[0];
    if (code == 1) {
        if (!scripts_rest(game)) return; // no menu while people speak
        const int x = 801 + game.screen_ofx + (game.kadomaruFlg ? 0 : 54);
        menu_ckpt_item_draw(game, 1, x, 354, 0, 0, 100);
    } else if (code == 3 || code == 6 || (code == 2 && MenuActTimeEndChk(game))) {
        menu_ckpt_item_draw(game, code == 6 ? 3 : 0, 880, 536, 0, back_key, 100);
    } else if (code == 9) {
        // This runs at each drawing, so the flag keeps the wait for a double tap from being
        // started anew while it is on.
        if (!game.double_touch_chk_flg) double_touch_init(game, 1);
        __setColor(game, white);
        // The outline colour is shared by all text, so the old one is kept and put back after this
        // line.
        const int outline = std::exchange(game.huti_col, 0x1B1032); // it lies over snow, too
        drawString_sub(game, u"ダブルタップでスキップ", 625, 6 - game.fonty, 4);
        game.huti_col = outline;
    }
}

bool IsSoftKeyDraw(gameSystem& game)
{
    if (game.air_ship_addy != 0 || game.air_ship_obj_x != 0 || game.air_ship_obj_y != 0) return false; // taking off
    const int event = game.scr_hensu[word.event];
    // A running script hides the keys only for boarding or leaving a ship; during other events
    // they stay.
    return scripts_rest(game) || (event != event_board_ship && event != event_leave_ship);
}

}

int draw_menu_icon_buttonF(gameSystem& game, int ptn, float x, float y, int scale, int key_req, int alpha,
                           int rgb_alpha, int key_x, int key_y, int key_wh, int key_ht)
{
    // The shadow lies 3 right and below. A pressed button moves by the same 3 and so covers its
    // shadow. The shift is returned so that the caller can move whatever it draws on top.
    const int d = IsKeyOshikomi(game, key_req) ? 3 : 0;
    draw_ptn_sub2F(game, ptn, x + 3, y + 3, scale, scale, 0, alpha / 2, 0);
    draw_ptn_sub2F(game, ptn, x + static_cast<float>(d), y + static_cast<float>(d), scale, scale, 0, alpha, rgb_alpha);
    // Key 0 makes a mere picture that hears no touch. The touch area does not move with the
    // button.
    if (key_req != 0) sys_key_req(game, key_req, key_x, key_y, key_wh, key_ht, 2);
    return d;
}

// A pressed button shrinks to 80 percent, 60 becoming 48. The offset set here goes with this one
// picture and scale, so draw_zoom_type_button uses game.zoom_ofs at once, before another button
// can change it.
int get_tap_icon_scale(gameSystem& game, int ptn, int scale, int key_req)
{
    const int shown = IsKeyOshikomi(game, key_req) ? scale * 80 / 100 : scale;
    set_ptn_zoom_ofs(game, ptn, scale, shown);
    return shown;
}

void draw_zoom_type_button(gameSystem& game, int ptn, int x, int y, int scale, int key_req, int alpha, int rgb_alpha)
{
    const int shown = get_tap_icon_scale(game, ptn, scale, key_req);
    draw_ptn_sub2(game, ptn, x + game.zoom_ofs[0], y + game.zoom_ofs[1], shown, shown, 0, alpha, rgb_alpha);
}

int draw_menu_icon_button(gameSystem& game, int ptn, int x, int y, int scale, int key_req, int alpha, int rgb_alpha,
                          int key_x, int key_y, int key_wh, int key_ht)
{
    draw_zoom_type_button(game, ptn, x, y, scale, key_req, alpha, rgb_alpha);
    if (key_req != 0) sys_key_req(game, key_req, key_x, key_y, key_wh, key_ht, 2);
    // The scale as drawn, for callers that put something of their own on the button.
    return IsKeyOshikomi(game, key_req) ? scale * 80 / 100 : scale;
}

void menuSoftButtonDraw(gameSystem& game, int iconIdx, int mjIdx, int buttonMode, int key, int rgb)
{
    const int left = buttonMode ? 882 : 7;
    const int d = PushPtnDraw(game, corner_frame, left, 542, 72, 72, 100, rgb, key, 0);
    draw_ptn_sub2(game, iconIdx, left + d + 14, 547 + d, 64, 64, 0, 100, rgb); // above its caption, both in the frame
    // Centres the caption on the 72 wide frame: one that is 40 wide starts at 36 - 20 = 16. Icon
    // and caption both add d, so they sink together with the frame.
    draw_ptn_sub2(game, mjIdx, left + d + 36 - get_ptn_width(game, mjIdx) / 2, 588 + d, 100, 100, 0, 100, rgb);
}

void SoftKeyDraw(gameSystem& game)
{
    if (!IsSoftKeyDraw(game)) return;
    const int code = game.c_menu_return[0];
    // In battle without a menu the back button has its own place in the upper corner, and codes
    // other than 2 and 3 show nothing there. The second soft key below is judged apart from the
    // first.
    if (game.gamPha != phase_battle || game.mnuFlg)
        draw_left_soft_key(game);
    else if (code == 2 || code == 3)
        menu_ckpt_item_draw(game, 0, 14 - game.disp_size_ofs, 6, 0, back_key, 100);
    if (game.c_menu_return[1] == 12 && game.scr_hensu[word.shop_open_mode] == 0)
        menu_ckpt_item_draw(game, 5, 15 - game.screen_ofx, 15, 0, KEY_DIR_SOFT2, 100);
}

// True only when both labels ask for a change and both differ from what is shown. One changed
// label alone does not count.
bool soft_all_chg_chk(const gameSystem& game)
{
    return game.sftKeyChg != label_as_is && game.sftKeyChg != game.sftKeyNum && game.sftKeyChg2 != label_as_is &&
           game.sftKeyChg2 != game.sftKeyNum2;
}

// 1 the plain button; the others carry a sign for what it does on a vehicle.
int select_btn_typ_get(const gameSystem& game)
{
    // As a button type this is 1 or 0, and select_btn_draw draws nothing for 0. So without the pad
    // on screen there is no plain button, while the types with a sign are still returned.
    const int plain = game.sys_save[option.control_mode] >= control_pad && !IsKeyPad(game);
    const int ship = game.ship_btn_ctrl_typ;
    switch (game.scr_flg[flag.ride]) {
    case by_airship:
    case by_airship_2: return ship == 1 ? 5 : plain;
    case by_ship: return ship == 1 ? 7 : plain;
    case by_ship_2: return ship == 1 ? 3 : 4;
    default: return ship == 2 ? 2 : ship == 3 ? 6 : plain;
    }
}

void select_btn_draw(gameSystem& game, int btnTyp, int wx, int wy, int alpha)
{
    constexpr int size = 128;
    // Where the signs for types 2 to 7 lie in the texture, in squares of 128. Type 5 takes entry
    // 3, the square at 128, 128, which types 3 and 7 share.
    static constexpr Pos2Int signs[] = {{0, size}, {size, size}, {size, 0}, {size, size}, {0, size}, {size, size}};
    const bool pressed = game.joy & _KEY_DIR_SELECT && game.not_flip_cnt == 0;
    const auto cut = [&](int texture, int x, int y, int d) {
        SprReqSub(game, system_texture(game, texture), wx + d, wy + d, x, y, size, size, 100, 100, 0, 0, alpha, 100);
    };
    if (btnTyp == 1) {
        // Pressed, the plain button comes from the other texture and moves by one pixel. Types
        // with a sign draw the plain button first and the sign over it, and do not react to the
        // press.
        cut(pressed ? 1 : 0, 0, 0, pressed);
    } else if (btnTyp == 8) {
        draw_ptn_sub2(game, 1371, wx, wy, 100, 100, 0, alpha, alpha);
    } else if (btnTyp >= 2 && btnTyp <= 7) {
        cut(0, 0, 0, 0);
        cut(0, signs[btnTyp - 2].x, signs[btnTyp - 2].y, 0);
    }
}

void pad_chg_draw(gameSystem& game, int alpha, int ofsx, int ofsy)
{
    constexpr int frame = 950, icon = 809, scale = 70;
    if (!game.key_pad_chg_draw || !game.menu_open_flg) return;
    const int x = ofsx + game.screen_ofx + 637 + (game.kadomaruFlg ? 0 : 54), y = ofsy + 274;
    // While a change is still waiting or the menu moves, the button is shown but has no key. The
    // 24 must stay the same as in pad_chg_chk, which listens for that list key.
    const int key = game.pad_chg_wait > 0 || game.menu_open_anime ? 0 : KEY_DIR_0 + 24;
    draw_menu_icon_button(game, frame, x, y, 100, 0, alpha, 100, 0, 0, 0, 0);
    if (key != 0 && !game.dialogFlg) sys_key_req(game, key, x, y, 72, 72, 2);
    const int icon_x = x + 37 - get_ptn_width(game, icon) * scale / 200;
    const int icon_y = y + 38 - get_ptn_height(game, icon) * scale / 200;
    draw_zoom_type_button(game, icon, icon_x, icon_y, scale, key, alpha, 100);
}

int pad_percent(int control_mode)
{
    return control_mode == control_large_pad ? 120 : control_mode == control_small_pad ? 80 : 100;
}

// Changes between walking by tap and by the on-screen pad.
void pad_chg_chk(gameSystem& game)
{
    if (!game.key_pad_chg_draw || game.pad_chg_wait != 0 || game.menu_open_anime || has_target(game)) return;
    if (!game.menu_open_flg || IsKeyPad(game) || !(game.joyTrg & list_key(24))) return;
    snd_req_sub(game, confirm_sound, 1);
    forget_taps(game);
    // A reference, so the assignment below changes the option itself. Modes from control_pad
    // upwards are the pad in its sizes: from walking by tap the stored size is added to
    // control_pad, and from any pad mode the stored touch mode returns.
    sbyte& mode = game.sys_save[option.control_mode];
    mode = mode < control_pad ? static_cast<sbyte>(game.sys_save[option.pad_size] + control_pad)
                              : game.sys_save[option.touch_mode];
    if (game.back_sys_key_mode != -1) game.back_sys_key_mode = mode;
}

void key_pos_chg(gameSystem& game, int ofx, int ofy)
{
    // Leaves a coordinate as it is: 9999 and 40 change the y offset alone.
    constexpr int unchanged = 9999;
    KeyOfs& pad = game.shared_data.key_disp_ofs[0];
    if (ofx != unchanged) pad.ofsX = static_cast<short>(ofx);
    if (ofy != unchanged) pad.ofsY = static_cast<short>(ofy);
}

void key_pos_save(gameSystem& game, int x, int y)
{
    // Each coordinate takes two bytes, so y starts at the third. Unlike key_pos_chg this does not
    // move the pad on screen; it stores the place and writes the record at once.
    bdat_set(game.sys_save, option.pad_position, x, 2);
    bdat_set(game.sys_save, option.pad_position[2], y, 2);
    setRecord(game, system_record, game.sys_save);
}
