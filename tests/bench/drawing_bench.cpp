#include "game_fixture.h"
#include "render/requests.h"
#include "resources/images.h"

#include <benchmark/benchmark.h>

namespace {

// A page full of outlined text and windows, up to the limit of a layer. Run it in a folder that has the data set.
void full_layer(benchmark::State& state)
{
    TestGame test;
    gameSystem& game = test.game;
    test.services.assets = engine::Assets("data");
    game.shared_data.all_img.fill(-1);
    set_screen_size(game);
    g2d_init(game, game.screen_width, game.screen_height);
    load_system_picture(game, nsys00_ptn);
    game.huti_alpha = 255;
    for (auto _ : state) {
        req_init(game);
        g2d_req_init(game, 1);
        __setColor(game, 0xFFFFFF);
        for (int line = 0; line < 24; ++line) drawString_sub(game, u"しろがねの砂が歌う夜に鐘は鳴る", 20, 20 * line, 4);
        for (int i = 0; i < 250; ++i) window_draw(game, 20, 20, 300, 200, window_box, 1, 100, 100);
        req_flush(game);
    }
}
BENCHMARK(full_layer)->Unit(benchmark::kMicrosecond);

}
