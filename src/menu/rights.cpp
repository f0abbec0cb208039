// The notice about rights to fonts and libraries: a long text that scrolls under finger and keys.
#include "data/start_texts.h"
#include "data/text_colours.h"
#include "input/input.h"
#include "menu/menu.h"
#include "menu/options.h"
#include "render/render.h"
#include "sound/sound.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int line_height = 22, seen = 506;

// 100 lines give 2200 - 506 = 1694; 23 lines or fewer fit whole and give 0.
int furthest() { return std::max(line_height * static_cast<int>(NasuFontLicensesStr().size()) - seen, 0); }

}

void scroll_rights(gameSystem& game)
{
    OptionsScreen& screen = options_screen(game);
    if ((game.joyTrg | game.joyOldOffTrg) & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        screen.over = OptionsScreen::Over::nothing;
        screen.wait = 8;
        game.menu_ret_cancel_flg = 0;
        // Clears the keys so that the press that closes the notice is not taken again by the
        // options.
        return clearKeyData(game);
    }
    const long up = game.joy & _KEY_DIR_UP, down = game.joy & _KEY_DIR_DOWN;
    if (up || down) {
        // The end that the pressed direction leads to: 0 for up, the furthest for down.
        const int end = up ? 0 : furthest();
        // Only a new press made at the end jumps to the opposite one; a key held until the end
        // just stops there.
        if (game.joyNowTrg & (_KEY_DIR_UP | _KEY_DIR_DOWN)) screen.went_round = screen.scroll == end;
        if (screen.went_round) { // and rests there until the next press
            screen.scroll = furthest() - end;
            screen.scroll_speed = 0;
            return;
        }
        // Grows by 2 a step up to 28. The absolute value keeps the pace when the direction
        // changes.
        screen.scroll_speed = std::min(std::abs(screen.scroll_speed) + 2, 28) * (up ? -1 : 1);
        screen.scroll += screen.scroll_speed;
    } else {
        const DragResult drag = drag_ctrl(game, 0, true, 15, 6);
        if (drag.code == drag_moving) {
            screen.scroll -= drag.move_y;
            // The text follows the finger, so a move of 10 down scrolls by -10; the same speed
            // carries on after release.
            screen.scroll_speed = -drag.move_y;
            drag_ctrl_start_pos_set(game, 0, 0, 0);
        } else { // it runs on for a while
            screen.scroll += screen.scroll_speed;
            // Whole-number division brings it to rest: 10, 9, 8 and so on down to 0, from either
            // sign.
            screen.scroll_speed = screen.scroll_speed * 9 / 10;
        }
    }
    // Keys, finger and run-on can all overshoot, so the limit comes after them.
    screen.scroll = std::clamp(screen.scroll, 0, furthest());
}

void draw_rights(gameSystem& game)
{
    const int scroll = options_screen(game).scroll;
    const auto lines = NasuFontLicensesStr();
    back_mesh_draw(game, 0xB2);
    window_draw(game, {0, 16, 960, 520}, window_box);
    setClipPush(game);
    setClip(game, 0, 26, 960, 500);
    __setColor(game, brown);
    game.font_size = 15;
    const int first = scroll / line_height, last = std::min(first + seen / line_height + 2, int(lines.size()));
    for (int i = first; i < last; ++i) drawString_sub(game, lines[i], 16, 30 + i * line_height - scroll, text_plain);
    setClipPop(game);
    game.font_size = 19;
    // The arrows show for 16 ticks and are gone for 16, each only while there is more text its
    // way.
    if (game.sysTim / 16 % 2 == 0) {
        if (scroll > 0) drawString_sub(game, u"↑", 930, 30, text_plain);
        if (scroll < furthest()) drawString_sub(game, u"↓", 930, 500, text_plain);
    }
    flick_draw(game);
}
