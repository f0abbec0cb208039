// How the map looks as a whole: glow, dark corners and the sun, by the player's area.
#include "core/table.h"
#include "data/fields.h"
#include "data/map_light.h"
#include "effects/map_picture.h"
#include "field/maps.h"

#include <algorithm>

using Kind = engine::PostEffect::Kind;

namespace {

// Gives the row of bloomDataTbl for this place. The stored choice counts from 1, so 3 means row 2
// and 0 leaves it to the field. In the fields listed in bloom_chosen_outdoors a choice holds
// outdoors only; indoors the field's own row applies.
int MapBloomTblIdxGet(const gameSystem& game)
{
    const int chosen = game.scr_hensu[word.bloom];
    const bool everywhere =
        std::ranges::find(bloom_chosen_outdoors, game.scr_hensu[word.field]) == bloom_chosen_outdoors.end();
    return chosen > 0 && (everywhere || is_outdoors(game))
               ? chosen - 1
               : look_here(game, field_data(game.scr_hensu[word.field]).bloom);
}

void MapBloomSet(gameSystem& game, MapPicture& picture)
{
    if (quality(game) == Quality::fast) {
        picture.effect(Kind::bloom).enabled = false;
        return;
    }
    const int wanted = MapBloomTblIdxGet(game);
    // The same row is not applied twice. This also keeps a bloom that MapBloomOff switched off
    // from coming back before MapBloomOn.
    if (wanted == picture.bloom) return;
    picture.bloom = wanted;
    const BloomPreset preset = row_or(bloomDataTbl, wanted);
    engine::PostEffect& bloom = picture.effect(Kind::bloom);
    bloom.enabled = preset.Intensity != 0;
    // Our maps are bright: only their brightest parts glow. What takes light away colours all of them: evenings do.
    const bool glows = preset.Intensity > 0;
    // An intensity of 0.8 with a threshold of 0.3 becomes 0.4 and 0.55; one of -0.5 becomes -0.65
    // and keeps its threshold unless that is below 0. The sign survives in a.x, where MapBloomOff
    // and MapBloomOn look for it.
    const float intensity = preset.Intensity * (glows ? 0.5f : 1.3f),
                threshold = std::max(preset.Threshold, glows ? 0.55f : 0);
    bloom.a = {intensity, threshold, preset.sampleDistance * 4, 1};
    bloom.b = colour_of(preset.colour);
}

void MapVignetteSet(gameSystem& game, MapPicture& picture)
{
    engine::PostEffect& vignette = picture.effect(Kind::vignette);
    // Below the best quality row 0 is asked for, whatever the area wants.
    const int wanted = quality(game) == Quality::best ? vignette_here(game) : 0;
    if (wanted == picture.vignette) return;
    picture.vignette = wanted;
    const VignettePreset preset = row_or(vignetteDataTbl, wanted);
    vignette.enabled = preset.Vignetting != 0;
    vignette.a = {preset.Vignetting, preset.BlurredCorners, 0, 0};
}

// Null without an engine, without the object or without a light on it, so callers have to check.
engine::Light* sun(gameSystem& game)
{
    engine::Object* const object = game.engine ? game.engine->scene.find("Directional light") : nullptr;
    return object ? object->light.get() : nullptr;
}

void MapDLightOn(gameSystem& game)
{
    engine::Light* const light = sun(game);
    if (!light || quality(game) != Quality::best) return;
    // The comparison is the index: row 1 for sheets_d4, row 0 for all others.
    const SunPreset& preset = map_d_light_tbl[gctrl_map_png_idx_get(game) == sheets_d4];
    light->enabled = true;
    light->shadows = false;
    light->intensity = preset.intensity;
    light->colour = engine::Vec3(colour_of(preset.colour));
    game.engine->scene.find("Directional light")->rotation =
        engine::from_euler({preset.rotation.x, preset.rotation.y, preset.rotation.z});
}

void forget(MapPicture& picture)
{
    picture.effect(Kind::bloom).enabled = picture.effect(Kind::vignette).enabled = false;
    // -1 marks that no preset is applied, so the next ImageEffectSet writes its values again, and
    // MapBloomOn leaves the bloom alone until then.
    picture.bloom = picture.vignette = -1;
}

}

int vignette_here(const gameSystem& game) { return look_here(game, field_data(game.scr_hensu[word.field]).vignette); }

void ImageEffectInit(gameSystem& game)
{
    if (MapPicture* const picture = map_picture(game)) forget(*picture);
}

void ImageEffectSet(gameSystem& game)
{
    MapPicture* const picture = map_picture(game);
    if (!picture) return;
    MapBloomSet(game, *picture);
    MapVignetteSet(game, *picture);
    MapDLightOn(game);
}

// Battles have a look of their own: what the map had is applied anew when it comes back.
void ImageEffectOff(gameSystem& game)
{
    MapPicture* const picture = map_picture(game);
    if (!picture) return;
    forget(*picture);
    // MapDLightOn switches it on again, through the next ImageEffectSet at the best quality.
    if (engine::Light* const light = sun(game)) light->enabled = false;
}

void ImageEffectRset(gameSystem& game) { ImageEffectInit(game); }

// At the fast quality MapBloomSet keeps the bloom off, so this hands out the chosen row's colour
// instead; -1 at other qualities or when the choice does not hold here.
int plain_evening(const gameSystem& game)
{
    const int chosen = game.scr_hensu[word.bloom];
    const bool shown = chosen > 0 && MapBloomTblIdxGet(game) == chosen - 1;
    return quality(game) == Quality::fast && shown ? row_or(bloomDataTbl, chosen - 1).colour : -1;
}

// Nothing glows behind a screen that opens. An evening stays one: it takes light away.
void MapBloomOff(gameSystem& game)
{
    MapPicture* const picture = map_picture(game);
    if (picture && picture->effect(Kind::bloom).a.x > 0) picture->effect(Kind::bloom).enabled = false;
}

void MapBloomOn(gameSystem& game)
{
    MapPicture* const picture = map_picture(game);
    // Decides as MapBloomSet did, from the intensity still kept in a.x, so a preset of 0 stays
    // off.
    if (picture && picture->bloom >= 0 && quality(game) != Quality::fast)
        picture->effect(Kind::bloom).enabled = picture->effect(Kind::bloom).a.x != 0;
}
