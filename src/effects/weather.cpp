// What falls on the fields: snow, blossoms and leaves, and the air that trembles where it is hot.
#include "core/phases.h"
#include "core/table.h"
#include "data/fields.h"
#include "effects/map_picture.h"
#include "field/maps.h"
#include "render/render.h"

#include <algorithm>
#include <utility>

namespace {

// About 106.7 pixels to a unit, so a screen of 960 by 640 covers 9 by 6 units.
constexpr float pixels_to_unit = 640 / 6.0f; // layers of models are six units high

// Pairs hold the lowest and the highest value a particle may get. The spin is taken both ways, 50
// meaning from -50 to 50, and aside is the sideways part of a direction that goes down by 1.
struct Falling {
    const char* picture;
    float rate, speed[2], size[2], spin, aside;
    engine::Vec4 colour;
};
// The place in this list is the number of the Weather value, so its order has to follow the enum.
// snow_draw takes a number beyond the list for a clear sky.
constexpr std::array<Falling, 3> kinds{{
    {"efe/flake", 26, {0.5f, 1.1f}, {0.1f, 0.2f}, 50, -0.25f, {1, 1, 1, 0.9f}},
    {"efe/petal", 5, {0.4f, 0.8f}, {0.1f, 0.17f}, 110, -0.8f, {1, 0.9f, 0.95f, 0.95f}},
    {"efe/leaf", 4, {0.5f, 0.9f}, {0.15f, 0.24f}, 130, -0.7f, {0.95f, 0.6f, 0.25f, 1}},
}};

Weather weather_of_world(const gameSystem& game)
{
    const int column = floor_cell(game.gchr_x[game.plyIdx]), row = floor_cell(game.gchr_y[game.plyIdx]);
    // The place of the area in the table is itself the weather. The borders belong to the area,
    // and where two areas overlap the first one counts.
    const auto found = std::ranges::find_if(world_map_snow_tbl, [=](const CellRect& area) {
        return column >= area.left && column <= area.right && row >= area.top && row <= area.bottom;
    });
    return found == world_map_snow_tbl.end() ? Weather::none : static_cast<Weather>(found - world_map_snow_tbl.begin());
}

engine::MaterialPtr material_of(gameSystem& game, const char* name)
{
    auto material = std::make_shared<engine::Material>();
    material->program = engine::Program::particle;
    if (auto png = game.engine->assets.read(name, engine::AssetKind::picture))
        material->texture = game.engine->renderer->read(std::move(*png));
    return material;
}

float rate_of(const gameSystem& game, int falling)
{
    return row(kinds, falling).rate / (quality(game) == Quality::fast ? 2 : 1);
}

// It is born all over the view, not above it: whoever walks never leaves it behind.
void let_fall(gameSystem& game, MapPicture& picture, int wanted)
{
    const Falling& kind = row(kinds, wanted);
    engine::Emitter emitter{.seconds = 0, .rate = rate_of(game, wanted)};
    const auto range = [](float(&pair)[2], float from, float to) { pair[0] = from, pair[1] = to; };
    // Speed and spin are multiplied by it, while life and rate stay as they are, so what hangs
    // there still comes and goes.
    const float pace = game.scr_flg[flag.map_still] ? 0.0f : 1.0f; // where time stands still it hangs in the air
    range(emitter.life, 5, 8);
    range(emitter.speed, pace * kind.speed[0], pace * kind.speed[1]);
    range(emitter.size, kind.size[0], kind.size[1]);
    range(emitter.spin, -pace * kind.spin, pace * kind.spin);
    range(emitter.turn, 0, 360);
    emitter.box = {16, 10, 0.5f};
    emitter.direction = {kind.aside, -1, 0};
    emitter.spread = 14;
    emitter.colour_from = kind.colour;
    emitter.colour_to = engine::Vec4(engine::Vec3(kind.colour), 0);
    emitter.hold = 0.75f;
    emitter.fade_in = 0.15f;
    emitter.stays = true;
    emitter.material = material_of(game, kind.picture);
    engine::Object& object = game.engine->scene.create("map weather");
    object.particles = std::make_unique<engine::Particles>(emitter);
    object.particles->play();
    picture.sky = object.id;
    picture.falling = wanted;
}

// Whoever comes out of a door finds it falling. When the weather changes on the way, what is in the air still comes
// down, and the next begins with few.
void draw_falling(gameSystem& game, MapPicture& picture, int wanted)
{
    constexpr float jump = 2;
    // Map pixels count downwards and units upwards, hence the minus. With scr_x 960, a width of
    // 960 and scr_y 0 the middle lies at 13.5, -3.
    const engine::Vec3 middle{static_cast<float>(game.scr_x + game.screen_width / 2) / pixels_to_unit,
                              -static_cast<float>(game.scr_y + 320) / pixels_to_unit, 0};
    const engine::Vec3 was_at = std::exchange(picture.middle, middle);
    // This has to be known before SnowObjClear below sets falling to unseen_sky, or a mere change
    // of weather would count as an arrival and fill the air at once.
    const bool arrives = picture.falling == unseen_sky || glm::length(was_at - middle) > jump;
    const engine::Object* const before = game.engine->scene.get(picture.sky);
    const bool all_down = before && picture.falling != wanted && before->particles->all().empty();
    if (all_down) SnowObjClear(game);
    // The object may be gone by now, so its pointer is only compared with null.
    const bool begins = !before || all_down;
    if (begins && wanted == clear_sky) {
        // Kept without an object: weather that sets in later begins with few, because falling is
        // no longer unseen_sky.
        picture.falling = clear_sky;
        return;
    }
    if (begins) let_fall(game, picture, wanted);
    engine::Object& sky = *game.engine->scene.get(picture.sky);
    // While the old kind still comes down, nothing new is born. The comparison also keeps
    // clear_sky from being looked up among the kinds.
    sky.particles->emitter.rate = picture.falling == wanted ? rate_of(game, wanted) : 0;
    sky.position = middle;
    // 80 steps of 0.1 make 8, the longest life given in let_fall, so the air is as full as it will
    // get.
    if (arrives)
        for (int i = 0; i < 80; ++i) sky.particles->advance(0.1f, sky.world()); // it has been falling for a while

    req_flush(game);
    g3d_req_init(game, 0, 0, 960, 640, 0.3f, 1000, true);
    draw3d_camera(game, {middle.x, middle.y, -20}, {0, 0, 0, 1}, 20);
    g3d_req(game, picture.sky);
}

}

Weather weather_here(const gameSystem& game)
{
    const int field = game.scr_hensu[word.field];
    if (field < 1) return weather_of_world(game);
    const Weather usual = field_data(field).weather;
    if (usual == Weather::none || !(is_outdoors(game) || game.scr_flg[flag.weather_everywhere])) return Weather::none;
    // The flag counts from 1, and 0 means no choice: 1 gives the Weather value 0, and 4 gives 3.
    // It cannot bring weather to a field whose usual one is none.
    const int chosen = game.scr_flg[flag.weather_chosen];
    return chosen > 0 && chosen <= 4 ? static_cast<Weather>(chosen - 1) : usual;
}

void snow_draw(gameSystem& game)
{
    MapPicture* const picture = map_picture(game);
    if (!picture) return;
    constexpr int top_menu = 0x20;
    const bool covered = game.gamPha != phase_field || (game.mnuFlg & top_menu) || game.menuBackDrawFlg;
    const Weather weather = covered ? Weather::none : weather_here(game);
    const bool hot = weather == Weather::heat_haze && quality(game) == Quality::best;
    // Set only on a change, and before the return below, so that opening a menu also ends the
    // haze.
    if (picture->effect(engine::PostEffect::Kind::heat_haze).enabled != hot) heat_fog_set(game, hot);
    if (covered) return SnowObjClear(game);
    const int falling = static_cast<int>(weather);
    draw_falling(game, *picture, falling < static_cast<int>(kinds.size()) ? falling : clear_sky);
}

// Forgets what was falling as well as removing it, so that the next draw counts as an arrival, for
// instance when a menu closes.
void SnowObjClear(gameSystem& game)
{
    MapPicture* const picture = map_picture(game);
    if (!picture) return;
    if (game.engine->scene.get(picture->sky)) game.engine->scene.destroy(picture->sky);
    picture->sky = {};
    picture->falling = unseen_sky;
}
