// What falls on the field falls on its battles, too.
#include "data/weather.h"
#include "battle/battle.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "core/table.h"
#include "effects/effects.h"
#include "render/render.h"

#include <algorithm>

namespace {

// What sets one kind of weather apart; draw_weather copies it into an emitter. `spin` is used as a
// range from -spin to spin, and `aside` is the sideways part of a direction whose downward part is
// 1.
struct Falling {
    const char* picture;
    float rate, slowest, fastest, smallest, largest, spin, aside;
    engine::Vec4 colour;
};
// The value of weather_here is the index into this table, so the order of the rows matters.
constexpr std::array<Falling, 3> kinds{{
    {"efe/flake", 30, 0.9f, 1.6f, 0.07f, 0.16f, 60, 0.1f, {1, 1, 1, 0.95f}},
    {"efe/petal", 8, 0.5f, 0.9f, 0.07f, 0.12f, 120, 0.7f, {1, 0.98f, 0.92f, 0.9f}},
    {"efe/leaf", 7, 0.7f, 1.3f, 0.16f, 0.26f, 150, 0.5f, {0.95f, 0.62f, 0.25f, 1}},
}};

}

void btl_snow_set(gameSystem& game)
{
    const int falls = static_cast<int>(weather_here(game));
    // With three rows, 0 to 2 are kept and 3 becomes -1, on which draw_weather returns before it
    // builds or requests anything.
    game.btlSnowType = falls < static_cast<int>(kinds.size()) ? falls : -1;
    game.btlSnowWait = 0;
}

void draw_weather(gameSystem& game)
{
    ObjectId& sky = stage(game).sky;
    if (game.btlSnowType < 0 || quality(game) == Quality::fast) return;
    // The emitter is built only while the scene has no object under the kept id; otherwise the
    // object is just requested again.
    if (!game.engine->scene.get(sky)) {
        const Falling& kind = row(kinds, game.btlSnowType);
        engine::Emitter emitter{.seconds = 0, .rate = kind.rate};
        const auto range = [](float(&pair)[2], float from, float to) { pair[0] = from, pair[1] = to; };
        range(emitter.life, 7, 9);
        range(emitter.speed, kind.slowest, kind.fastest);
        range(emitter.size, kind.smallest, kind.largest);
        range(emitter.spin, -kind.spin, kind.spin);
        emitter.box = {22, 1, 28};
        emitter.direction = {kind.aside, -1, 0};
        emitter.spread = 12;
        emitter.colour_from = kind.colour;
        // The same colour with alpha 0, so that a particle fades out without changing its hue.
        emitter.colour_to = engine::Vec4(engine::Vec3(kind.colour), 0);
        emitter.hold = 0.8f;
        emitter.fade_in = 0.1f;
        emitter.material = std::make_shared<engine::Material>();
        emitter.material->program = engine::Program::particle;
        if (auto png = game.engine->assets.read(kind.picture, engine::AssetKind::picture))
            emitter.material->texture = game.engine->renderer->read(std::move(*png));
        engine::Object& object = game.engine->scene.create("weather");
        object.position = {-2, 7, 6};
        object.particles = std::make_unique<engine::Particles>(emitter);
        object.particles->play();
        // 80 steps of 0.1 make 8, the middle of the life range of 7 to 9, so the first picture is
        // already about as full as later ones.
        for (int i = 0; i < 80; ++i) object.particles->advance(0.1f, object.world()); // it has been falling for a while
        sky = object.id;
    }
    g3d_req(game, sky);
}
