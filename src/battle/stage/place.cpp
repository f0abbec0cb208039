// Where a battle takes place: ground, sky and light.
#include "battle/battle.h"
#include "battle/stage/work.h"
#include "core/store_words.h"
#include "core/table.h"
#include "data/battle_places.h"
#include "data/map_light.h"
#include "effects/effects.h"
#include "render/render.h"

#include <algorithm>
#include <cstdio>

namespace {

engine::Vec3 colour_of(int rgb) { return engine::Vec3(rgb >> 16 & 0xFF, rgb >> 8 & 0xFF, rgb & 0xFF) / 255.0f; }

engine::Object* sun(const gameSystem& game)
{
    return game.engine ? game.engine->scene.find("Directional light") : nullptr;
}

bool sun_shines(const gameSystem& game)
{
    const auto& sunny = btbgLightTypeException;
    return row_or(btbgLightType, game.keep_btl_field) == 0 ||
           std::ranges::find(sunny, game.scr_hensu[word.field]) != sunny.end();
}

engine::PostEffect* effect_on_figures(const gameSystem& game, engine::PostEffect::Kind kind)
{
    engine::Object* const eye = game.engine ? game.engine->scene.get(game.gcam_tbl[1]) : nullptr;
    return eye ? &eye->camera->effect(kind) : nullptr;
}

// As on the field where the battle began.
void darken_corners(gameSystem& game)
{
    engine::PostEffect* const vignette = effect_on_figures(game, engine::PostEffect::Kind::vignette);
    if (!vignette) return;
    constexpr float least = 0.2f;
    const int chosen = vignette_here(game);
    const VignettePreset preset = row_or(vignetteDataTbl, chosen);
    vignette->enabled = quality(game) == Quality::best && chosen > 0;
    vignette->a = {std::max(preset.Vignetting, least), preset.BlurredCorners, 0, 0};
}

// While a skill or an item shows what it can do the place grows dark, within 20 steps, and light again afterwards.
float BtlAmbientLightControl(gameSystem& game)
{
    constexpr int steps = 20;
    const float dark = quality(game) == Quality::fast ? 0.3f : 0.65f;
    const int left = game.ambient_light_chg_tim;
    const float changed = static_cast<float>(steps - left) / steps;
    if (left > 0) --game.ambient_light_chg_tim;
    if (game.skl_effect_on) return 1 - (1 - dark) * changed;
    return left == 0 ? 1 : dark + (1 - dark) * changed;
}

}

namespace {

// One group of its decoration stays away, another one each time.
void vary_decoration(gameSystem& game, engine::Object& place)
{
    engine::Object* const decoration = place.find("option");
    if (!decoration || decoration->children().empty()) return;
    const int groups = static_cast<int>(decoration->children().size());
    if (game.keepRandTblIdx < 0) game.keepRandTblIdx = std::uniform_int_distribution(0, groups - 1)(stage(game).chance);
    for (int i = 0; const auto& group : decoration->children()) group->active = i++ != game.keepRandTblIdx % groups;
}

}

void load_place(gameSystem& game, int number)
{
    char name[40];
    std::snprintf(name, sizeof name, "bg_map/btbg%02d%s", number, quality(game) == Quality::best ? "" : "_low");
    read_figure(game, map_slot, name);
    stage(game).place_quality = quality(game);
    game.keep_btl_field = static_cast<short>(number);
}

void show_place(gameSystem& game)
{
    engine::Object* const place = figure(game, map_slot);
    if (!place) return;
    place->active = true;
    place->position = {0, quality(game) == Quality::best ? -0.01f : -0.07f, 0};
    for (const char* extra : {"effect", "option"})
        if (engine::Object* const part = place->find(extra)) part->active = quality(game) == Quality::best;
    vary_decoration(game, *place);
}

void EndDialogBtlMapChk(gameSystem& game, bool show)
{
    const bool shown = show && game.battle_flg;
    show_figure(game, map_slot, shown);
    if (shown) BtlBloomOn(game, game.keep_btl_field); // the quit dialog took the glow away
}

void draw_place(gameSystem& game)
{
    const float darker = game.btl_pha == btl::wiped_out ? 1.6f * stage(game).closer.z : 0,
                light = BtlAmbientLightControl(game) * (1 - darker);
    if (quality(game) != Quality::fast) set_colour(game, map_slot, {light, light, light, 1});
    req_flush(game);
    g3d_req_init(game, 0, 0, 960, 640, 0.3f, 1000, false);
    look(game);
    if (engine::Object* const object = sun(game)) object->light->mask = 1u << game.cam_layer;
    g3d_req(game, game.cobj3d_tbl[map_slot]);
}

// Where lamps light a place their shadows fall more steeply than the sun's.
void light_battle(gameSystem& game)
{
    engine::Object* const object = sun(game);
    if (!object) return;
    constexpr float of_lamps = 70;
    const SunLight& wanted = row(btl_d_light_tbl, game.keep_btl_field);
    const float height = quality(game) == Quality::best && !sun_shines(game) ? of_lamps : wanted.rotation.x;
    object->rotation = engine::from_euler({height, wanted.rotation.y, wanted.rotation.z});
    engine::Light& light = *object->light;
    light.enabled = quality(game) != Quality::fast;
    light.intensity = wanted.intensity;
    light.colour = colour_of(wanted.colour);
    light.shadows = IsRealShadowDraw(game);
    if (quality(game) != Quality::fast) BtlBloomOn(game, game.keep_btl_field);
    darken_corners(game);
}

// Deserts glare. Presets that darken are left out: these places are painted as dark as they should be. The glow lies on
// the layer of the figures alone, letters and numbers stay as they are.
void BtlBloomOn(gameSystem& game, int place)
{
    engine::PostEffect* const bloom = effect_on_figures(game, engine::PostEffect::Kind::bloom);
    if (!bloom) return;
    const BloomPreset& preset = row(bloomDataTbl, row_or(btbgBloomTbl, place));
    bloom->enabled = quality(game) == Quality::best && preset.Intensity > 0;
    constexpr float softly = 0.45f; // more would wash the sand out
    bloom->a = {softly * preset.Intensity, preset.Threshold, preset.sampleDistance, preset.blend};
    bloom->b = engine::Vec4(colour_of(preset.colour), 1);
}

void end_glow(gameSystem& game)
{
    for (const auto kind : {engine::PostEffect::Kind::bloom, engine::PostEffect::Kind::vignette})
        if (engine::PostEffect* const effect = effect_on_figures(game, kind)) effect->enabled = false;
}
