// Where the on-screen pad lies, and how much shows through it and the other buttons.
#include "core/text.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/options.h"
#include "render/render.h"
#include "resources/images.h"
#include "save/save.h"
#include "sound/sound.h"

#include <algorithm>

namespace {

// Lets the player move the on-screen pad within a fixed area and set how opaque the pad and the
// other buttons are. open_pad_layout loads the current offset into the shared options screen; then
// menu_setting_ctrl changes it by drag or by keys, and menu_setting_draw shows the result. The
// position is stored only when menu_setting_ret closes the screen, while an opacity is saved at
// each change. selAsk picks the box, 0 for the pad and 1 for the buttons, and moves_pad hands the
// arrow keys to the pad.
constexpr int pad_picture = 2;
constexpr int area_width = 426, area_top = -170, area_bottom = 270;

// Who walks by tap sees the pad as it was last.
int shown_percent(const gameSystem& game)
{
    const int mode = game.sys_save[option.control_mode];
    return pad_percent(mode < control_pad ? control_pad + game.sys_save[option.pad_size] : mode);
}

int pad_size(const gameSystem& game) { return get_sys_image_size(pad_picture) * shown_percent(game) / 100; }

void place_pad(gameSystem& game, int x, int y)
{
    OptionsScreen& screen = options_screen(game);
    // The pad's size comes off the upper bounds, so the whole picture stays inside: a pad of 200
    // may have x from 0 to 226 and y from -170 to 70. It must not be larger than the area, since
    // std::clamp needs its bounds in order.
    screen.pad_x = std::clamp(x, 0, area_width - pad_size(game));
    screen.pad_y = std::clamp(y, area_top, area_bottom - pad_size(game));
}

sbyte& shown_box(gameSystem& game) { return game.sys_save[game.selAsk == 0 ? option.pad_alpha : option.button_alpha]; }

void make_denser(gameSystem& game)
{
    sbyte& alpha = shown_box(game);
    // Goes up in tens and starts again at 10 after 100, so 90 gives 100 and 100 gives 10. The
    // reference writes straight into sys_save, which is why the record can be saved right after.
    alpha = static_cast<sbyte>(alpha >= 100 ? 10 : alpha + 10);
    setRecord(game, system_record, game.sys_save);
    snd_req_sub(game, confirm_sound, 1);
}

void move_by_keys(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    if (!(game.joy & DEF_KEY_MOVE)) {
        screen.pad_speed = 0;
        return;
    }
    // The first step is 10, and each further call with a key held adds 1, up to 20. Letting go
    // starts again at 10, and opposite keys cancel out.
    const int speed = 10 + screen.pad_speed;
    screen.pad_speed = std::min(screen.pad_speed + 1, 10);
    const auto direction = [&](long less, long more) { return !!(game.joy & more) - !!(game.joy & less); };
    place_pad(game, screen.pad_x + speed * direction(_KEY_DIR_LEFT, _KEY_DIR_RIGHT),
              screen.pad_y + speed * direction(_KEY_DIR_UP, _KEY_DIR_DOWN));
}

void menu_setting_ret(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    // The first return only ends moving by keys; the next one stores the position and leaves.
    if (screen.moves_pad) {
        screen.moves_pad = false;
        return;
    }
    key_pos_chg(game, screen.pad_x, screen.pad_y);
    key_pos_save(game, screen.pad_x, screen.pad_y);
    if (from_title(game))
        game.sub_menu_flg = 0;
    else
        kill_menu(game);
}

void draw_box(gameSystem& game, int box, int alpha, int y)
{
    const bool lit = game.selAsk == box && IsKeyPad(game) && !options_screen(game).moves_pad;
    const int sunk = draw_win_cur_area(game, 638, y, 150, 36, lit ? window_lit_button : window_button, 1, 100, 100,
                                       KEY_DIR_0 + box, 0, -8, 0, 16);
    __setColor(game, lit ? yellow : white);
    drawString_sub(game, get_str_large_numL(alpha, 1) + u"%", 713 + sunk, y + 8 + sunk, text_centred | text_outlined);
}

}

void open_pad_layout(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    const KeyOfs pad = game.shared_data.key_disp_ofs[0];
    screen.moves_pad = false;
    screen.pad_speed = 0;
    // Goes through place_pad because the stored offset need not fit the pad at its present size.
    place_pad(game, pad.ofsX, pad.ofsY);
    game.selAsk = 0;
    if (from_title(game))
        game.sub_menu_flg = 1;
    else
        add_menu(game, menu_setting_ctrl, menu_setting_draw, menu_setting_ret);
}

void menu_setting_ctrl(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    // From the title no menu entry was added to carry menu_setting_ret, so the soft key calls it
    // here.
    if (from_title(game) && game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        return menu_setting_ret(game);
    }
    if (game.joy & 1L << (KEY_DIR_ANA_ALL + 1)) {
        // Centres the pad on the touch and takes off the 44 and 340 that menu_setting_draw adds.
        // With a pad of 200 and no screen offsets, a touch at 300, 500 gives 156, 60, drawn from
        // 200, 400.
        const int half = pad_size(game) / 2;
        return place_pad(game, game.shared_data.analog_gage_x_w[1] - half - 44,
                         game.shared_data.analog_gage_y_w[1] - half - 340);
    }
    if (screen.moves_pad) return move_by_keys(game);
    for (int box : {0, 1}) {
        if (!(game.joyOldOffTrg & list_key(box))) continue;
        const bool chosen = game.selAsk == box;
        game.selAsk = box;
        // The first press on the other box only chooses it and the second changes it; with
        // touch_mode set, the first press already does both.
        if (chosen || game.touch_mode != 0) return make_denser(game);
        return snd_req_sub(game, cursor_sound, 1);
    }
    if (game.joyTrg & _KEY_DIR_SELECT) return make_denser(game);
    if (game.joyTrg & (_KEY_DIR_LEFT | _KEY_DIR_UP | _KEY_DIR_DOWN)) {
        if (game.joyTrg & _KEY_DIR_LEFT)
            screen.moves_pad = true;
        else
            game.selAsk = !game.selAsk;
        snd_req_sub(game, cursor_sound, 1);
    }
}

void menu_setting_draw(gameSystem& game)
{
    const OptionsScreen& screen = options_screen(game);
    const int left = (game.kadomaruFlg ? 71 : 44) - game.disp_size_ofs, percent = shown_percent(game);
    window_draw(game, {0, 16, 960, 96}, window_box);
    window_draw(game, {476, 126, 474, 378}, window_box);
    window_draw(game, left, game.screen_ofy + 170, 424, 440, window_inset, 1, 100, 50); // where the pad may lie
    if (screen.moves_pad) window_draw(game, {left - 2, game.screen_ofy + 168, 428, 444}, window_highlight_alone);
    sys_key_req(game, KEY_DIR_ANA_ALL + 1, left, game.screen_ofy + 170, 440, 440, 2);
    // pad_y counts from 340 down the screen, so the range from -170 to 270 fills the window from
    // 170 to 610. The scale is the percentage pad_size uses, which keeps the picture and its
    // limits in step.
    SprReqSub(game, system_texture(game, pad_picture), left + screen.pad_x, screen.pad_y + game.screen_ofy + 340, -1, 0,
              0, 0, percent, percent, 0, 0, game.sys_save[option.pad_alpha], 100);
    draw_ptn_sub2(game, 809, 44 - game.screen_ofx, 104, 100, 100, 0, game.sys_save[option.button_alpha], 100);
    __setColor(game, brown);
    _drawStringWidthCenter(game, u"左下の操作パッドをドラッグ、またはエリア内を選択すると配置場所が変更できます。", 480,
                           35);
    _drawStringWidthCenter(game, u"左上のコントローラーアイコンは｢その他ボタンの透明度設定｣の確認用サンプルです。", 480,
                           62);
    _drawStringWidthCenter(game, u"操作パッド、ボタンの透明度設定", 710, 186);
    _drawStringWidthCenter(game, u"その他のボタンの透明度設定", 710, 332);
    draw_box(game, 0, game.sys_save[option.pad_alpha], 222);
    draw_box(game, 1, game.sys_save[option.button_alpha], 368);
}
