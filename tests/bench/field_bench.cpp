// Entering a map, and a step of the field. Run it in a folder that has the data set.
#include "core/phases.h"
#include "core/store.h"
#include "effects/effects.h"
#include "engine/particle_mesh.h"
#include "field/floors.h"
#include "field/maps.h"
#include "field/view.h"
#include "figures/figures.h"
#include "game_fixture.h"
#include "render/render.h"
#include "resources/images.h"

#include <benchmark/benchmark.h>

namespace {

// A game with a screen, system pictures and font, set up once outside the timed loop. The
// constructor only chooses the map; enter() loads it, and has to run before a step of the field is
// drawn.
struct Field {
    explicit Field(short number = 1)
    {
        test.services.assets = engine::Assets("data");
        // -1 marks an image slot as empty, while 0 would name a texture.
        game.shared_data.all_img.fill(-1);
        set_screen_size(game);
        g2d_init(game, game.screen_width, game.screen_height);
        game.layer_zoom.fill(1);
        game.cel_move_cnt = 10;
        game.scr_msg_idx = -1;
        game.scr_hensu[word.field] = number;
        char_font_set(game, 0x2 | 0x40);
        map_chr_img_set(game, 1);
    }
    void enter()
    {
        // Both values are put back before each read, so that every round of the loop starts from
        // the same state as the first.
        game.fldNum = -1;
        game.coroutine_pha = 1;
        coroutine_map_res_read(game);
    }
    TestGame test;
    // Declared after `test`, whose game it refers to.
    gameSystem& game = test.game;
};

void map_load(benchmark::State& state)
{
    Field field;
    // Only entering is timed; the set-up above is not.
    for (auto _ : state) field.enter();
}
BENCHMARK(map_load)->Unit(benchmark::kMillisecond);

void step_with_30_people(benchmark::State& state)
{
    Field field;
    gameSystem& game = field.game;
    field.enter();
    // Ten columns and six rows of places, with 16 pictures in turn: figure 17 stands at x 27, y 18
    // and has picture 17. The count of figures grows with the index, so it ends 30 higher.
    for (int i = 0; i < 30; ++i, ++game.eveChrCnt)
        gchr_Chara(
            game, i,
            {.x = 20 + i % 10, .y = 15 + i / 5, .image = 16 + i % 16, .facing = 3, .kind = 9, .str = 1, .def1 = 1});
    gctrl_char_view_change(game, 0);
    for (auto _ : state) {
        // The clock moves on with each round, as the steps are to follow each other in time.
        ++game.sysTim;
        req_init(game);
        g2d_req_init(game, 1);
        run_scr(game);
        paint_scr(game);
        req_flush(game);
    }
}
BENCHMARK(step_with_30_people)->Unit(benchmark::kMicrosecond);

// What lights, weather, fogs and floors add to a picture, all at once: the square of the old town on a foggy night,
// with its lanterns and in falling snow. It has to stay below 0.5 ms. What the graphics driver does with it is not in
// it.
void sights_of_a_picture(benchmark::State& state)
{
    constexpr short old_town = 33;
    Field field(old_town);
    gameSystem& game = field.game;
    engine::Services& engine = field.test.services;
    field.enter();
    CreateMapLightCtrl(game);
    game.gamPha = phase_field;
    game.sys_save[option.quality] = 2;
    game.scr_flg[flag.map_tint] = 1;
    sint_set(game.scr_hensu, word.tint, 0x202040);
    gchr_Chara(game, 0, {.x = 87, .y = 45, .image = 16, .facing = 3, .kind = 9, .str = 1, .def1 = 1});
    game.eveChrCnt = 1;
    gctrl_char_view_change(game, 0);
    // Set by hand after the view change, so the picture starts from this place: 4680 across and
    // 1200 down.
    game.scr_x = 78 * 60, game.scr_y = 20 * 60;
    map_fog(game, 0, 0.7f);
    // Lives outside the loop because the counter below reads it after the last round.
    engine::Mesh flakes;
    for (auto _ : state) {
        ++game.sysTim;
        req_init(game);
        g2d_req_init(game, 1);
        jidou_yuka_mov_chk(game);
        ice_yuka_mov_chk(game);
        step_brittle_floors(game);
        set_light_view(game, {game.scr_x, game.scr_y});
        // Lights are drawn in two passes, this one before the image effects and the map's top
        // objects, the other after them.
        draw_map_lights(game, false);
        draw_image_effects(game);
        map_top_obj_chk(game);
        map_top_obj_draw(game);
        draw_map_lights(game, true);
        snow_draw(game);
        req_flush(game);
        engine.scene.frame(1 / 60.0);
        // The flakes' corners are built here, after the scene has moved on by a frame, so that
        // their cost is part of the measured time.
        engine.scene.root().each([&](const engine::Object& object) {
            if (object.particles) build_particle_mesh(*object.particles, object.world(), {1, 0, 0}, {0, 1, 0}, flakes);
        });
        engine.renderer->render(engine.scene, 1 / 60.0);
    }
    // Four vertices make one flake.
    state.counters["flakes"] = static_cast<double>(flakes.vertices.size()) / 4;
    // Taken from the last picture alone, not summed over the rounds.
    state.counters["triangles"] = engine.renderer->last_frame.triangles;
}
BENCHMARK(sights_of_a_picture)->Unit(benchmark::kMicrosecond);

}
