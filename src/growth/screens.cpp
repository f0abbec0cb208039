/*
 * Creates the state shared by this folder's screens on first use, and plays an effect over the
 * dimmed screen: begin_moment() requests it and raises req_efe_idx, and moment_is_over() answers
 * true once that count is 0.
 */
#include "growth/screens.h"

#include "battle/rules/requests.h"
#include "effects/effects.h"
#include "input/input.h"
#include "menu/menu.h"
#include "render/render.h"
#include "sound/sound.h"

#include <utility>

namespace {

constexpr int dimmed = 127;

}

GrowthScreens& growth_screens(gameSystem& game)
{
    if (!game.growth_screens) game.growth_screens = std::make_shared<GrowthScreens>();
    return *game.growth_screens;
}

void begin_moment(gameSystem& game, int effect, Pos2Int at)
{
    constexpr int before_all = 2000;
    // Kept so that moment_is_over() can end this same effect when the back key cuts it short.
    growth_screens(game).effect = effect;
    draw_2d_req_init(game);
    draw_2d_req(game, effect, at.x + game.screen_ofx, at.y + game.screen_ofy, before_all, 0, true);
    ++game.req_efe_idx;
}

bool moment_is_over(gameSystem& game)
{
    if (game.joyOldOffTrg & _KEY_DIR_SOFT1) {
        snd_req_sub(game, confirm_sound, 1);
        end_picture_effect(game, growth_screens(game).effect);
        draw_2d_req_init(game);
    }
    return game.req_efe_idx == 0;
}

void draw_moment(gameSystem& game)
{
    back_mesh_draw(game, dimmed);
    draw_2d_req_draw_sub(game, game.cam_layer);
}
