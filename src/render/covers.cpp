// What lies over a whole picture: the dimming under dialogs, the edges of a zoomed view, the loading banner.
#include "effects/effects.h"
#include "input/input.h"
#include "render/requests.h"

void back_mesh_draw(gameSystem& game, int alpha)
{
    // While the lock lasts, each call counts it down by one and the caller's alpha gives way to
    // 127.
    if (game.backMeshAlphaLockTime) {
        --game.backMeshAlphaLockTime;
        alpha = 127;
    }
    req_flush(game);
    // Layers above last_layer have no entry in layer_zoom, so they count as unzoomed.
    g2d_req_init(game, game.cam_layer <= last_layer ? game.layer_zoom[game.cam_layer] : 1);
    // The alpha moves into the top byte over black: 127 gives 0x7F000000, about half dark. Only
    // its low eight bits count, so 256 would be fully clear.
    fillRectRGB(game, -game.screen_ofx, 0, 960 + 2 * game.screen_ofx, 640, (alpha & 255) << 24);
}

void OutAreaFillRect(gameSystem& game)
{
    constexpr int thick = 15;
    const int w = 960 + 2 * game.screen_ofx, h = 640;
    const bool zoomed = game.cam_layer <= last_layer && game.layer_zoom[game.cam_layer] != 1 && game.mapZoomValue > 0;
    // At zoom 2 only 480 of 960 units are in view, which leaves a margin of 240 on either side. A
    // zoom of 0 never reaches the division.
    const int margin_x = zoomed ? (w - static_cast<int>(w / game.mapZoomValue)) / 2 : 0;
    const int margin_y = zoomed ? (h - static_cast<int>(h / game.mapZoomValue)) / 2 : 0;
    const int left = margin_x - game.screen_ofx, top = margin_y;
    const int wide = w - 2 * margin_x, high = h - 2 * margin_y;

    // The strips lie just outside the view and would be clipped away. Clipping is on afterwards,
    // whatever it was before.
    game.clip_enable_flg = false;
    setColor(game, 0);
    fillRect(game, left - thick, top - thick, wide + 2 * thick, thick);
    fillRect(game, left - thick, top + high, wide + 2 * thick, thick);
    fillRect(game, left - thick, top, thick, high);
    fillRect(game, left + wide, top, thick, high);
    game.clip_enable_flg = true;
}

void draw_now_loading(gameSystem& game, int time, int alpha)
{
    constexpr int banner = 915, figure = 916;
    enum { shakes = 1, hops = 2, spins = 3 };
    white_fog_off(game);
    // Type 0 means that none is chosen yet. The local seconds pick one: 47 gives 47 / 10 % 3 + 1 =
    // 2, the hops. It is stored, so the figure does not change its manner while it is shown.
    if (game.now_loading_type == 0) {
        const int seconds = game.engine ? game.engine->clock->local().second : 0;
        game.now_loading_type = static_cast<ubyte>(seconds / 10 % 3 + 1);
    }
    const int top = IsIPhoneXMode(game) ? -25 : 0;
    draw_ptn_sub2(game, banner, 685, top + 598, 100, 100, 0, alpha, 100);
    // Shaking changes sides every two counts of time and hopping every count; spinning adds 30
    // degrees a count, a full turn in 12.
    if (game.now_loading_type == shakes)
        draw_ptn_sub2(game, figure, 600 - 5 * (time / 2 % 2), top + 566, 100, 100, 0, 100, 100);
    else if (game.now_loading_type == hops)
        draw_ptn_sub2(game, figure, 585, top + 566 - 5 * (time % 2), 100, 100, 0, 100, 100);
    else
        draw_ptn_sub2(game, figure, 585, top + 556, 100, 100, 0, 100, 100, 0, 0, 0, 0, time % 12 * 30);
}
