// Effects over the picture of the map, and its fogs: texts start them, and they go to their aim step by step.
#include "core/table.h"
#include "data/text_colours.h"
#include "effects/map_picture.h"
#include "field/maps.h"

#include <algorithm>

using Kind = engine::PostEffect::Kind;

namespace {

// The strength of these two is taken as it comes, not in hundredths, and run_picture_effect sets
// a.y and a.z to 0.5 for them.
bool turns(Kind kind) { return kind == Kind::twirl || kind == Kind::vortex; }

// A new aim replaces the old one: two of a kind would fight over the same picture.
void change(MapPicture& picture, Kind kind, float target, int steps)
{
    std::erase_if(picture.changes, [=](const MapPicture::Change& running) { return running.kind == kind; });
    // Starts from the strength shown now, so a change that replaces a running one goes on without
    // a jump.
    const float from = picture.effect(kind).a.x;
    const int left = std::max(steps, 0);
    // From 0 to 1 in 4 steps gives a step of 0.25. With no steps left the step is 0, which also
    // avoids a division by zero, and the next go_on puts the target in.
    picture.changes.push_back({kind, left ? (target - from) / static_cast<float>(left) : 0, target, left});
}

// True when it has arrived.
bool go_on(MapPicture& picture, MapPicture::Change& running)
{
    engine::PostEffect& effect = picture.effect(running.kind);
    // With 4 left, four calls add the step and the fifth sets the target itself, so rounding in
    // the sums doesn't stay.
    if (running.left-- > 0) {
        effect.a.x += running.step;
        return false;
    }
    effect.a.x = running.target;
    // A strength of zero shows nothing, so an effect that has faded out is switched off as well.
    if (running.target == 0) effect.enabled = false;
    return true;
}

void cover(MapPicture& picture, bool covers, int steps)
{
    engine::PostEffect& fade = picture.effect(Kind::fade);
    fade.enabled = true;
    // Starts from the opposite end, whatever was shown before. This must come before change, which
    // reads a.x as its starting point.
    fade.a.x = covers ? 0 : 1;
    fade.b = {0.36f, 0.3f, 0.52f, 1}; // dusk at the edge, night behind it
    fade.c = {0.03f, 0.03f, 0.08f, 1};
    change(picture, Kind::fade, covers ? 1 : 0, steps);
}

}

// Takes red from the highest of the three bytes: 0xFF8000 gives 1, about 0.5 and 0, with the
// fourth part fixed at 1.
engine::Vec4 colour_of(int rgb)
{
    return {(rgb >> 16 & 255) / 255.0f, (rgb >> 8 & 255) / 255.0f, (rgb & 255) / 255.0f, 1};
}

// Null when there is no engine or the camera isn't in the scene. Otherwise the camera's MapPicture
// is found by its type, or added on the first call, so all callers share one.
MapPicture* map_picture(gameSystem& game)
{
    engine::Object* const eye = game.engine ? game.engine->scene.get(game.gcam_tbl[1]) : nullptr;
    if (!eye) return nullptr;
    for (const auto& behaviour : eye->behaviours)
        if (auto* const picture = dynamic_cast<MapPicture*>(behaviour.get())) return picture;
    return &eye->add<MapPicture>();
}

// Without a picture this says true, so a caller that got false may use map_picture without asking
// for null.
bool is_repeated(gameSystem& game, const std::array<int, 6>& words)
{
    constexpr int pause = 3; // steps without it: another page asks anew
    MapPicture* const picture = map_picture(game);
    if (!picture) return true;
    const int now = game.sysTim;
    // A request last seen at step 10 still counts as known at 13 and is forgotten at 14. One seen
    // later than now means that sysTim has gone back, so it is dropped too.
    std::erase_if(picture->requests,
                  [=](const MapPicture::Request& old) { return now - old.seen > pause || now < old.seen; });
    const auto known = std::ranges::find(picture->requests, words, &MapPicture::Request::words);
    if (known == picture->requests.end()) {
        picture->requests.push_back({words, now});
        return false;
    }
    // Each repeat renews the time, so a request made at every step starts its effect once, however
    // long it goes on.
    known->seen = now;
    return true;
}

void run_picture_effect(gameSystem& game, PictureEffect wanted, int mode, int target, int steps)
{
    // PictureEffect is used as an index here, so the order must be that of its values.
    constexpr Kind kinds[]{Kind::fade,  Kind::twirl,  Kind::vortex, Kind::vignette,
                           Kind::sepia, Kind::invert, Kind::bloom};
    if (is_repeated(game, {static_cast<int>(wanted), mode, target, steps})) return;
    MapPicture& picture = *map_picture(game);
    const Kind kind = kinds[static_cast<int>(wanted)];
    // A fade takes its number of steps from target; the parameter steps only helps to tell repeats
    // apart.
    if (kind == Kind::fade) return cover(picture, mode != 0, target);
    engine::PostEffect& effect = picture.effect(kind);
    effect.enabled = mode != 0;
    // These two are only on or off and have no strength to change.
    if (kind == Kind::sepia || kind == Kind::invert) return;
    if (turns(kind)) effect.a.y = effect.a.z = 0.5f;
    // A target of 50 means 0.5 for most kinds, but stays 50 for twirl and vortex.
    change(picture, kind, turns(kind) ? target : static_cast<float>(target) / 100, steps);
}

void draw_image_effects(gameSystem& game)
{
    MapPicture* const picture = map_picture(game);
    if (!picture) return;
    // One call is one step for each running change, and those that have arrived leave the list.
    std::erase_if(picture->changes, [&](MapPicture::Change& running) { return go_on(*picture, running); });
    constexpr float of_scroll = 1 / 60.0f / 16;
    engine::PostEffect& fog = picture->effect(Kind::white_fog);
    // Ties the fog to the scrolled map: scr_x of 480 gives 0.5, and 960 gives 1.
    fog.a.z = static_cast<float>(game.scr_x) * of_scroll;
    fog.a.w = static_cast<float>(-game.scr_y) * of_scroll;
    // Decided anew at each call from the strength, so this overrules what go_on or
    // white_fog_fade_in left in enabled.
    fog.enabled = fog.a.x > 0 && (game.scr_stop_cnt == 0 || is_outdoors(game)); // houses stay clear
}

void ResetImageEfeList(gameSystem& game)
{
    // Effects keep the strength they have reached; they don't jump to their targets.
    if (MapPicture* const picture = map_picture(game)) picture->changes.clear();
}

void ResetVortex(gameSystem& game)
{
    MapPicture* const picture = map_picture(game);
    if (!picture) return;
    // Switches off all effects of the camera, not only the vortex.
    for (engine::PostEffect& effect : picture->object->camera->effects) effect.enabled = false;
    // The next vortex reads this as its start and so grows from nothing.
    picture->effect(Kind::vortex).a.x = 0;
    picture->bloom = picture->vignette = -1;
}

// Fogs.

float GetWhiteFogAlpha(const gameSystem& game)
{
    constexpr int foggy_field = 23;
    constexpr std::array<float, 3> strengths{0, 0.4f, 0.7f};
    return game.scr_hensu[word.field] == foggy_field ? row_or(strengths, game.scr_flg[flag.fog_strength], 0) : 0;
}

int GetHeatFog(const gameSystem& game)
{
    constexpr int hot_field = 21;
    return quality(game) == Quality::best && game.scr_hensu[word.field] == hot_field;
}

void white_fog_fade_in(gameSystem& game, int steps, float alpha)
{
    // Strength is compared in whole hundredths, so 0.401 and 0.409 count as the same request.
    if (is_repeated(game, {white_fog, steps, static_cast<int>(alpha * 100)})) return;
    MapPicture& picture = *map_picture(game);
    engine::PostEffect& effect = picture.effect(Kind::white_fog);
    // A fog that was off may still hold an old strength, and change would start from it.
    if (!effect.enabled) effect.a.x = 0;
    effect.enabled = effect.enabled || alpha > 0;
    effect.a.y = 0.02f;
    change(picture, Kind::white_fog, alpha, steps);
    if (steps <= 0) effect.a.x = alpha; // battles have no step of the map that would bring it there
}

void white_fog_off(gameSystem& game)
{
    MapPicture* const picture = map_picture(game);
    if (!picture) return;
    // A change left running would raise a.x again, and draw_image_effects would then switch the
    // fog back on.
    std::erase_if(picture->changes, [](const MapPicture::Change& running) { return running.kind == Kind::white_fog; });
    picture->effect(Kind::white_fog).a.x = 0;
    picture->effect(Kind::white_fog).enabled = false;
}

void map_fog(gameSystem& game, int steps, float alpha)
{
    // Kept apart from the strength shown, so that show_fog can bring the fog back after
    // white_fog_off.
    if (MapPicture* const picture = map_picture(game)) picture->fog = alpha;
    white_fog_fade_in(game, steps, alpha);
}

void forget_map_fog(gameSystem& game)
{
    if (MapPicture* const picture = map_picture(game)) picture->fog = 0;
}

float fog_here(gameSystem& game)
{
    const MapPicture* const picture = map_picture(game);
    // The stronger one wins: 0.4 from the field and 0.7 kept by map_fog give 0.7, not their sum.
    return std::max(GetWhiteFogAlpha(game), picture ? picture->fog : 0);
}

void show_fog(gameSystem& game, int steps)
{
    // Without fog here it goes off at once; steps only count for fading in.
    if (const float alpha = fog_here(game); alpha > 0)
        white_fog_fade_in(game, steps, alpha);
    else
        white_fog_off(game);
    heat_fog_set(game, GetHeatFog(game) != 0);
}

void wave_fog_on(gameSystem& game, int colour, float blend, float speed, float width)
{
    MapPicture* const picture = map_picture(game);
    if (!picture) return;
    const int rgb = row_or(col_tbl, colour, 0xFFFFFF);
    engine::PostEffect& fog = picture->effect(Kind::wave_fog);
    fog.enabled = true;
    // Black is marked by the sign of blend: 0.5 is passed on as -0.5.
    fog.a = {rgb == 0 ? -blend : blend, speed, width, 0};
    fog.b = colour_of(rgb);
}

void wave_fog_off(gameSystem& game)
{
    if (MapPicture* const picture = map_picture(game)) picture->effect(Kind::wave_fog).enabled = false;
}

void heat_fog_set(gameSystem& game, bool on)
{
    MapPicture* const picture = map_picture(game);
    if (!picture) return;
    engine::PostEffect& haze = picture->effect(Kind::heat_haze);
    haze.enabled = on;
    haze.a = {0.2f, 0.1f, 1, 0};
}
