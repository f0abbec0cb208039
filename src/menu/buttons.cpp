// Labelled push buttons, and the bobbing of cursors.
#include "data/text_colours.h"
#include "engine/services.h"
#include "input/input.h"
#include "menu/menu.h"
#include "render/render.h"

#include <cmath>

// Up along a curve for half a second, down for half a second, then a short rest.
float BezieCursorMoveGet(const gameSystem& game, int max)
{
    // One round lasts 1.1 seconds: half a second up, half a second down, a tenth at rest.
    const auto t = static_cast<float>(std::fmod(game.engine->clock->seconds(), 1.1));
    const float u = 2 * t, amplitude = static_cast<float>(max);
    // With a max of 4, t = 0.25 gives u = 0.5 and 4 * (0.25 + 0.05) = 1.2; at t = 0.5 the full 4
    // is reached.
    if (t <= 0.5f) return amplitude * (u * u + 0.2f * u * (1 - u));
    // Without the cap at 1 the value would turn negative in the last tenth of a second.
    return amplitude * (1 - std::min(1.0f, 2 * (t - 0.5f)));
}

void draw_ptn_key_sub(gameSystem& game, std::u16string_view text, int x, int y, int w, int h, int key, int idx, int csr,
                      int sel, int win_mode, int act_sel_draw, int sys_btn_tag)
{
    const bool cursor = idx == csr && (act_sel_draw || IsKeyPad(game));
    // A pressed button moves 3 pixels, exactly onto its shadow. Greyed buttons and keypad play
    // leave it where it is.
    const int sunk = !sel && !IsKeyPad(game) && IsKeyOshikomi(game, key) ? 3 : 0;
    window_draw(game, x + 3, y + 3, w, h, window_button, 1, 0, 50);
    window_draw(game, x + sunk, y + sunk, w, h, cursor ? window_lit_button : window_button, 1, 100,
                win_mode ? 50 : 100);
    __setColor(game, sel ? dark_grey : cursor ? yellow : white);
    game.font_size = 19;
    const int outline = sel ? text_plain : text_outlined; // a dark outline would swallow the grey
    drawString_sub(game, text, x + w / 2 + sunk, y + h / 2 - 19 / 2 - 2 + sunk, text_centred | outline);
    // Key 0 makes a button that is drawn but can't be touched.
    if (key == 0) return;
    if (sys_btn_tag != 0) sys_key_req_num_tag(game, idx, sys_btn_tag);
    // The touch area ignores the sinking and reaches 8 pixels beyond the button above and below:
    // 52 for a height of 36.
    sys_key_req(game, key, x, y - 8, w, h + 16, 2);
}

void draw_ptn_key2(gameSystem& game, std::u16string_view text, int x, int y, int key, int idx, int csr, int sel)
{
    draw_ptn_key_sub(game, text, x, y, 180, 36, key, idx, csr, sel, 0, 0, 1);
}
