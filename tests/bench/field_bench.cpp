// Entering a map, and a step of the field. Run it in a folder that has the data set.
#include "field/maps.h"
#include "field/view.h"
#include "figures/figures.h"
#include "game_fixture.h"
#include "render/render.h"
#include "resources/images.h"

#include <benchmark/benchmark.h>

namespace {

struct Field {
    Field()
    {
        test.services.assets = engine::Assets("data");
        game.shared_data.all_img.fill(-1);
        set_screen_size(game);
        g2d_init(game, game.screen_width, game.screen_height);
        game.layer_zoom.fill(1);
        game.cel_move_cnt = 10;
        game.scr_msg_idx = -1;
        game.scr_hensu[word.field] = 1;
        char_font_set(game, 0x2 | 0x40);
        map_chr_img_set(game, 1);
    }
    void enter()
    {
        game.fldNum = -1;
        game.coroutine_pha = 1;
        coroutine_map_res_read(game);
    }
    TestGame test;
    gameSystem& game = test.game;
};

void map_load(benchmark::State& state)
{
    Field field;
    for (auto _ : state) field.enter();
}
BENCHMARK(map_load)->Unit(benchmark::kMillisecond);

void step_with_30_people(benchmark::State& state)
{
    Field field;
    gameSystem& game = field.game;
    field.enter();
    for (int i = 0; i < 30; ++i, ++game.eveChrCnt)
        gchr_Chara(
            game, i,
            {.x = 20 + i % 10, .y = 15 + i / 5, .image = 16 + i % 16, .facing = 3, .kind = 9, .str = 1, .def1 = 1});
    gctrl_char_view_change(game, 0);
    for (auto _ : state) {
        ++game.sysTim;
        req_init(game);
        g2d_req_init(game, 1);
        run_scr(game);
        paint_scr(game);
        req_flush(game);
    }
}
BENCHMARK(step_with_30_people)->Unit(benchmark::kMicrosecond);

}
