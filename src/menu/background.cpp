// The picture behind full-screen menus, in two halves.
#include "data/pictures.h"
#include "menu/menu.h"
#include "render/render.h"

#include <algorithm>

// The two halves meet at x 480 whatever the zoom, and alpha is passed on as a percentage. Clipping
// is off while they are drawn and is switched on afterwards, whatever it was before.
void draw_menu_back_alpha(gameSystem& game, int alpha)
{
    using image_slot::menu_left, image_slot::menu_right;
    constexpr int middle = 480, top = -50;
    // From an offset of 214 the zoom follows the width: 214 gives 1418 * 100 / 1386 = 102, and 300
    // gives 114.
    const int zoom = game.screen_ofx < 214 ? 100 : (2 * game.screen_ofx + 990) * 100 / 1386;
    const auto half = [&](int slot, int x) {
        SprReqSub(game, game.shared_data.all_img[slot], x, top, -1, 0, 0, 0, zoom, 100, 0, 0, alpha, 100);
    };
    game.clip_enable_flg = false;
    // The left half starts its own zoomed width before the middle, so no gap opens when the zoom
    // grows.
    half(menu_left, middle - tex_getWidth(game, game.shared_data.all_img[menu_left]) * zoom / 100);
    half(menu_right, middle);
    game.clip_enable_flg = true;
    game.menuBackDrawFlg = true;
}

// Above 0 it comes, below 0 it goes, in eight steps.
void draw_menu_back(gameSystem& game, int steps)
{
    constexpr int fade_steps = 8;
    // -1 stands for the running fade time, so it can't be passed to mean one step of going.
    if (steps == -1) steps = game.menuBackFadeTime;
    // Coming, 8 steps left show 0 and 1 shows 7; going, -3 shows 3; at 0 the picture is full.
    const int shown = steps > 0 ? fade_steps - steps : steps < 0 ? -steps : fade_steps;
    // The scale runs to 127 but is cut at 100: 6 steps shown give 95, and 7 already give the full
    // 100.
    draw_menu_back_alpha(game, std::min(shown * 127 / fade_steps, 100));
}

// The picture is drawn until the menu's time has run out and title_menu_end_flg is set; one of the
// two alone does not end it.
void title_menu_back(gameSystem& game)
{
    if (!MenuActTimeEndChk(game) || !game.title_menu_end_flg) draw_menu_back(game, -1);
}
