/*
 * Measures the engine's drawing without the game: a crowded 2D layer, a group of models, the
 * stretching of a finished picture to a window, and effects over a whole picture. The layer is
 * timed with two renderers, one that records and one that paints pixels, through the same loop, so
 * their results can be compared. Set-up stays outside the timed loops.
 */
#include "engine/pixel_effects.h"
#include "engine/renderer.h"
#include "engine/scene.h"
#include "engine/stretch.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// A layer as full as it gets: 5,500 small pictures in 100 runs, made anew each frame.
void fill(Mesh& mesh, const std::vector<MaterialPtr>& materials)
{
    mesh.clear();
    for (int i = 0; i < 5500; ++i) {
        // A run covers 55 pictures of 6 indices, hence 330. Picture 110 opens run 2 at index 660
        // with material 2; with four materials, neighbouring runs differ.
        if (i % 55 == 0) mesh.runs.push_back({materials[i / 55 % materials.size()], i * 6, 330});
        // A grid of 100 by 55 pictures, each 8 wide and high with gaps between them. The last one
        // ends at 899, 602, inside the 960 by 640 target.
        const float x = i % 100 * 9, y = i / 100 * 11;
        const std::uint32_t first = i * 4;
        mesh.vertices.insert(mesh.vertices.end(),
                             {{x, y, 0, 0, 1}, {x + 8, y, 0, 1, 1}, {x + 8, y + 8, 0, 1, 0}, {x, y + 8, 0, 0, 0}});
        // Two triangles that share the diagonal from corner 0 to corner 2.
        for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.indices.push_back(first + corner);
    }
}

void paint_layer(benchmark::State& state, Renderer& renderer)
{
    Scene scene;
    Object& eye = scene.create("camera");
    eye.camera = std::make_unique<Camera>();
    eye.camera->far = 5501;
    // The middle of the 960 by 640 target.
    eye.position = {480, 320, 4750};
    eye.rotation = Quat(0, 1, 0, 0);
    Object& layer = scene.create("mesh");
    layer.mesh = std::make_shared<Mesh>();
    std::vector<MaterialPtr> materials;
    for (int i = 0; i < 4; ++i) {
        materials.push_back(std::make_shared<Material>(Material{Program::textured}));
        // 8 by 8 pixels of four bytes need the 256 bytes.
        materials.back()->texture = renderer.upload({8, 8, std::vector<std::uint8_t>(256, 200)});
    }
    for (auto _ : state) {
        // Filling the mesh is part of the measured time, as the layer is made anew for each frame.
        fill(*layer.mesh, materials);
        scene.frame(1 / 60.0);
        renderer.lost = true; // also where it would look the same
        renderer.render(scene, 0);
    }
}

void record_full_layer(benchmark::State& state)
{
    const auto renderer = make_recording_renderer(960, 640);
    paint_layer(state, *renderer);
}
BENCHMARK(record_full_layer)->Unit(benchmark::kMicrosecond);

void paint_full_layer(benchmark::State& state)
{
    const auto renderer = make_pixel_renderer(960, 640);
    paint_layer(state, *renderer);
}
BENCHMARK(paint_full_layer)->Unit(benchmark::kMicrosecond);

// Eight heroes as a battle shows them, at each quality. Run it in a folder that has the data set.
void paint_figures(benchmark::State& state)
{
    const auto renderer = make_pixel_renderer(1280, 720);
    renderer->quality = static_cast<int>(state.range(0));
    const auto bytes = Assets("data").read("chr/cha000", AssetKind::model);
    const auto model = bytes ? load_model(*renderer, *bytes) : nullptr;
    // Without the model the benchmark ends here with a message, before the null pointer would be
    // used.
    if (!model) return state.SkipWithError("no data set here");
    Scene scene;
    Object& eye = scene.create("eye");
    eye.camera = std::make_unique<Camera>();
    eye.camera->orthographic = false;
    eye.position = {0, 1, -8};
    // Two rows of four: hero 6 stands at x 1, z 1, and x runs from -3 to 3.
    for (int i = 0; i < 8; ++i)
        scene.instantiate(*model, "hero").position = {static_cast<float>(i % 4) * 2 - 3, 0, static_cast<float>(i / 4)};
    for (auto _ : state) {
        // Nothing in this scene moves, so a full repaint has to be asked for each time.
        renderer->lost = true;
        renderer->render(scene, 0);
    }
}
BENCHMARK(paint_figures)->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);

// As a window without a card shows its picture: the whole, and what changes around a figure that walks.
void stretch_to_window(benchmark::State& state)
{
    Pixels picture;
    picture.fit(853, 480);
    std::vector<std::uint32_t> window(1280 * 720);
    // Argument 1 takes a part of 100 by 150 pixels, 0 the whole window; the box holds two corners,
    // not a size.
    const Box part = state.range(0) ? Box{600, 300, 700, 450} : Box{0, 0, 1280, 720};
    for (auto _ : state) stretch(picture, window.data(), 1280, 720, 1280, {&part, 1});
}
BENCHMARK(stretch_to_window)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// Effects over a whole picture; 10 smooths the edges of broad stripes.
void paint_effect(benchmark::State& state)
{
    Pixels picture;
    picture.fit(853, 480);
    // Writes all rows through the pointer to the first, which relies on rows that follow each
    // other without a gap. Stripes are 40 pixels wide: column 45 gives 1, the bright colour, and
    // column 85 gives 2, the dark one.
    for (int i = 0; i < 853 * 480; ++i) picture.row(0)[i] = i % 853 / 40 % 2 ? 0xFFC0FF80 : 0xFF203040;
    const Box whole{0, 0, 853, 480};
    const PostEffect effect{static_cast<PostEffect::Kind>(state.range(0)), true, {0.5f, 0, 0.5f, 0}};
    PixelEffects effects;
    // Arguments 0 to 9 are used as the kind of effect; with 10 `effect` is not used.
    for (auto _ : state) state.range(0) < 10 ? effects.paint(effect, picture, 0) : effects.smooth(picture, {&whole, 1});
}
BENCHMARK(paint_effect)->DenseRange(0, 10)->Unit(benchmark::kMicrosecond);

}
