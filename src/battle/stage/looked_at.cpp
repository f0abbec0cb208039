// A monster that is only looked at: alone in a window of the bestiary, turning a little from side to side.
#include "battle/battle.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "data/battle_places.h"
#include "data/enemies.h"
#include "data/enemy_models.h"
#include "engine/services.h"
#include "render/render.h"
#include "resources/images.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// One figure in the first enemy slot is loaded, posed and measured once, then drawn with a new
// turn for each step. zukan_mon_img_get stores the figure's middle and reach on the stage, and
// draw_looked_at aims and sizes the camera by them, so loading must come first. The light is the
// scene's shared one: it is set up on loading, and zukan_mon_img_del switches it off when it drops
// the figure.
constexpr int its_texture = 116;
constexpr float tilt = -10, window_shape = 1.2f;

engine::Object* sun(const gameSystem& game)
{
    return game.engine ? game.engine->scene.find("Directional light") : nullptr;
}

void shine(gameSystem& game, bool on)
{
    engine::Object* const object = sun(game);
    if (!object) return;
    const SunLight& wanted = btl_d_light_tbl[0];
    object->rotation = engine::from_euler({wanted.rotation.x, wanted.rotation.y, wanted.rotation.z});
    object->light->intensity = wanted.intensity;
    object->light->colour = engine::Vec3(1);
    object->light->shadows = false;
    object->light->enabled = on && quality(game) != Quality::fast;
}

}

bool zukan_mon_img_get(gameSystem& game, int monster)
{
    const Monster& kind = monster_data(monster);
    BtlEmyObjLoad(game, kind.model(), kind.colour(), 0);
    engine::Object* const object = figure(game, first_enemy_slot);
    if (!object) return false;
    object->animator->speed = 1;
    if (monster_facts(game, monster).opens) {
        constexpr double opened = 2; // seconds: it has its full height then
        BtlObjAnimationSet(game, first_enemy_slot, "Tbox");
        object->animator->frame(opened);
    }
    const float scale = 2 * kind.scale / 100.0f;
    object->scale = {scale, scale, scale / 4}; // bodies are flat
    object->rotation = engine::from_euler({tilt, 0, 0});
    // Measured only now, because pose, scale and tilt all change the outline. The later turning
    // doesn't alter these numbers.
    const auto [low, high] = object->bounds();
    stage(game).looked_at = (low + high) / 2.0f;
    // Half the height that the picture must have. A figure 6 wide and 4 high needs 6 / 1.2 = 5, so
    // here the width decides and the reach is 2.5.
    stage(game).looked_at_reach = std::max(high.y - low.y, (high.x - low.x) / window_shape) / 2;
    shine(game, true);
    return true;
}

void zukan_mon_img_del(gameSystem& game)
{
    drop_figure(game, first_enemy_slot);
    deleteTexRec(game, its_texture);
    keep_read_tex_name_reset(game);
    shine(game, false);
}

// However large it is, it fills the window and stands in its middle.
void draw_looked_at(gameSystem& game, RectInt window, int step)
{
    engine::Object* const object = figure(game, first_enemy_slot);
    if (!object) return;
    constexpr float swing = 24, steps_of_a_swing = 360, margin = 1.2f;
    // Step 90 gives a sine of 1 and a turn of 24 degrees, step 270 gives -24, and step 360 begins
    // anew.
    const float turn = swing * std::sin(static_cast<float>(step) / steps_of_a_swing * 2 * std::numbers::pi_v<float>);
    object->rotation = engine::from_euler({tilt, turn, 0});

    req_flush(game);
    g3d_req_init(game, static_cast<float>(window.x), static_cast<float>(window.y), static_cast<float>(window.width),
                 static_cast<float>(window.height), 0.3f, 1000, true);
    const engine::Vec3 middle = stage(game).looked_at;
    engine::Object& eye = *game.engine->scene.get(game.gcam);
    // A reach of 2.5 becomes a half height of 3, which leaves some air around the figure.
    eye.camera->half_height = margin * stage(game).looked_at_reach;
    eye.position = {middle.x, middle.y, middle.z + 12};
    eye.rotation = engine::from_euler({0, 180, 0});
    // Each layer has one bit: cam_layer 3 gives the mask 8, so the light falls on that layer
    // alone.
    if (engine::Object* const light = sun(game)) light->light->mask = 1u << game.cam_layer;
    g3d_req(game, game.cobj3d_tbl[first_enemy_slot]);
    req_flush(game);
    g2d_req_init(game, 1);
}
