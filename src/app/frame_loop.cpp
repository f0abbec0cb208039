// An engine frame: one logic step that is shown, after as many hidden ones as the last asked for.
#include "app/app.h"
#include "app/away.h"
#include "engine/services.h"
#include "field/field.h"
#include "render/render.h"
#include "resources/images.h"
#include "script/script.h"

namespace {

// A request for n hidden steps gives n + 1, so that the last one is complete.
void not_flip_cnt_ctrl(gameSystem& game)
{
    if (game.not_flip_cnt > 0) {
        game.not_flip_cnt_w = static_cast<short>(game.not_flip_cnt + 1);
        game.not_flip_cnt = 0;
    }
    game.not_render_flg = game.not_flip_cnt_w > 0;
    if (game.not_render_flg) --game.not_flip_cnt_w;
}

void logic_step(gameSystem& game)
{
    deleteModelObject(game, 0, -1);
    req_init(game);
    g2d_req_init(game, game.layer_zoom[1]);
    if (game.GameMode == 0)
        game.GameMode = 2;
    else
        game_exec(game);
    not_flip_cnt_ctrl(game);
    req_flush(game);
    req_end(game);
}

// Loading a map goes on between the frames.
void run_task(gameSystem& game)
{
    if (game.coroutine_make_flg != 0) {
        game.coroutine_make_flg = 0;
        game.coroutine_pha = 1;
    } else if (game.coroutine_pha != 0 && coroutine_map_res_read(game)) {
        game.coroutine_pha = 0;
    }
}

}

void frame(gameSystem& game)
{
    game.engine->scene.still = away(game);
    if (game.engine->scene.still) return;
    if (game.msg_not_clr_cnt > 0) --game.msg_not_clr_cnt;
    // A step that asks again and again must still let the window live.
    constexpr int most_steps = 600;
    const auto is_hidden = [&] { return game.not_render_flg || skips_scene(game); };
    for (int steps = 0; steps == 0 || (is_hidden() && steps < most_steps); ++steps) logic_step(game);
    run_task(game);
    if (game.engine->device.debug) tell_what_waits(game);
}
