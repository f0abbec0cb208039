/*
 * Carries out the single words of an effect, which the table at the end binds to a function that
 * begins a step and one that goes on with it. What a beginning makes or measures is left in the
 * last entry of effect.lasting, so that entry must already be there, and the function that goes on
 * reads it back as its own. Gestures and camera moves are not written into the objects but added
 * as nudges to effects_playing, which the running effects share together with the pace and the
 * light already covering the scene.
 */
#include "effects/words.h"

#include "data/divine_beasts.h"
#include "data/portraits.h"
#include "effects/spots.h"
#include "engine/services.h"
#include "party/party.h"
#include "resources/images.h"
#include "sound/sound.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Object, engine::Quat, engine::Vec2, engine::Vec3, engine::Vec4;

namespace {

engine::Scene& scene_of(gameSystem& game) { return game.engine->scene; }

// The camera of the layer on which the effect runs. It can be null, so callers have to test it.
Object* eye_of(gameSystem& game, const RunningEffect& effect)
{
    return scene_of(game).get(game.gcam_tbl[effect.start.layer]);
}

// ---- spray, sound, pace

void spray(gameSystem& game, RunningEffect& effect, const EffectStep& step)
{
    Object* const root = scene_of(game).get(effect.root);
    if (!root) return;
    const Spot spot = spot_of(game, effect, step.on);
    const bool rises = step.on == EffectStep::On::ground || step.on == EffectStep::On::actor;
    // The later blows of a flurry are drawn smaller: a size of 2 becomes 1.3.
    const float of_a_flurry = effect.blow > 0 ? 0.65f : 1;
    Sprays::How how{.at = spot.place,
                    .size = step.size * effect.start.size * spot.size * of_a_flurry,
                    .speed = battle_speed(game),
                    .blow = effect.blow,
                    .mirrored = is_mirrored(game, effect.start),
                    .over_figures = !rises && !effect.start.on_picture};
    // With a start given, the spot from step.on becomes the goal and the other one the place of
    // birth. The size still comes from the spot of step.on.
    if (step.from) how.to = std::exchange(how.at, spot_of(game, effect, *step.from).place);
    effects_playing(game).sprays.play(step.what, *root, how);
}

void sound(gameSystem& game, RunningEffect&, const EffectStep& step)
{
    const int number = static_cast<int>(step.number);
    if (effects_playing(game).sounds_now(number)) snd_req_sub(game, number, 1);
}

void pace(gameSystem& game, RunningEffect& effect, LastingStep& own)
{
    if (effect.blow > 0) return;
    float& slowest = effects_playing(game).pace;
    // The smallest number wins, whatever the order in which effects run. Later blows of a flurry
    // have no say.
    slowest = std::min(slowest, own.step->number);
}

// ---- light: on the figures around, and over the ground and the sky behind them

engine::MeshPtr make_sheet()
{
    auto mesh = std::make_shared<engine::Mesh>();
    // Corners go from -1 to 1, so the scale of a sheet is half its width. The texture runs from 0
    // to 1 over the same corners.
    for (const Vec2 corner : {Vec2(-1, -1), Vec2(1, -1), Vec2(1, 1), Vec2(-1, 1)})
        mesh->vertices.push_back({corner.x, corner.y, 0, corner.x * 0.5f + 0.5f, corner.y * 0.5f + 0.5f});
    mesh->indices = {0, 1, 2, 2, 3, 0};
    return mesh;
}

Object& make_sheet(gameSystem& game, Object& root, engine::MaterialPtr material)
{
    Object& sheet = scene_of(game).create("sheet", &root);
    sheet.layer = root.layer;
    sheet.mesh = make_sheet();
    // The mesh is made anew for each sheet because its runs hold that sheet's own material. The
    // one run covers all six indices.
    sheet.mesh->runs = {{std::move(material), 0, 6}};
    return sheet;
}

// A dark light covers the place with dusk, a white one flashes; others let it take their colour, so that fire glows.
enum class Shine { dusk, colour, flash };
// The order of the tests matters only for dark colours: 0.2, 0.2, 0.3 add up to 0.7 and are dusk.
// 1, 0.9, 0.9 is a flash, while 1, 0.5, 0.1 is a colour because its least part is too small.
Shine shine_of(Vec4 colour)
{
    if (colour.r + colour.g + colour.b < 1) return Shine::dusk;
    return std::min({colour.r, colour.g, colour.b}) > 0.85f ? Shine::flash : Shine::colour;
}

void begin_light(gameSystem& game, RunningEffect& effect, const EffectStep& step)
{
    Object* const root = scene_of(game).get(effect.root);
    // Leaving here keeps made unset, and light() then finds no sheet and does nothing.
    if (!root || effect.start.on_picture || quality(game) == Quality::fast) return;
    const Shine shine = shine_of(step.colour);
    auto material = std::make_shared<engine::Material>();
    material->program = engine::Program::stage;
    material->blend = shine == Shine::flash ? engine::Blend::add : engine::Blend::alpha;
    Object& sheet = make_sheet(game, *root, material);
    effect.lasting.back().made = sheet.id;
    if (shine == Shine::dusk) return;
    // Hung below the sheet, where light() finds it among the children. It starts dark, as light()
    // sets the strength from step to step.
    Object& lamp = scene_of(game).create("lamp", &sheet);
    lamp.light = std::make_unique<engine::Light>();
    lamp.light->directional = false;
    lamp.light->colour = Vec3(step.colour);
    lamp.light->intensity = 0;
    lamp.light->range = 6;
}

void light(gameSystem& game, RunningEffect& effect, LastingStep& own)
{
    constexpr float on_figures = 0.5f, distance = 4;
    Object* const sheet = scene_of(game).get(own.made);
    const Object* const eye = eye_of(game, effect);
    if (!sheet || !eye) return;
    // Rises over the first 12 hundredths of the time and falls over the last 40: a share of 0.06
    // gives half the strength, and so does 0.8.
    const float share = own.share(), rises = std::min(1.0f, share / 0.12f), falls = std::min(1.0f, (1 - share) / 0.4f);
    // The product of the two sines stays between -1 and 1, so a flicker of 0.4 lets the strength
    // vary between 0.6 and 1.
    const float flickers = 1 - own.step->flicker * (0.5f + 0.5f * std::sin(own.gone * 71) * std::sin(own.gone * 43));
    const float strong = own.step->power * rises * falls * flickers;
    sheet->position = eye->position + eye->rotation * Vec3(0, 0, distance);
    sheet->rotation = eye->rotation;
    // The sheet reaches as far to each side as it is away from the eye, which fills a view of up
    // to 90 degrees.
    sheet->scale = Vec3(distance);
    const Shine shine = shine_of(own.step->colour);
    const Vec3 colour = Vec3(own.step->colour) * (shine == Shine::colour ? 0.4f : 1.0f);
    // The shares stand in the order of Shine: dusk, colour, flash.
    constexpr float most = 0.85f, of_each[] = {0.8f, 0.6f, 0.35f}; // a flash is soon too much
    const auto kind = static_cast<std::size_t>(shine);
    const float covers = std::min(most, strong * of_each[kind]);
    // Lights of one kind do not add up. If one has covered 0.4 and the next wants 0.5, the next
    // draws only 0.1 and the mark moves to 0.5.
    float& already = effects_playing(game).covered[kind]; // many fires are no night
    sheet->overrides = {{"_Color", {colour, std::max(0.0f, covers - already)}}};
    already = std::max(already, covers);
    // Everything below the sheet is taken for a lamp and its light is used untested, so hang
    // nothing else there. A dusk sheet has no children.
    for (const auto& lamp : sheet->children()) {
        lamp->light->intensity = on_figures * strong;
        lamp->set_world_position(spot_of(game, effect, EffectStep::On::target).place + Vec3(0, 0, 0.5f));
    }
}

// ---- actor, target: what returns by itself, and where the actor can go

struct Gesture {
    std::string_view name;
    Nudge (*at)(float share, float away); // away: to the side on which the figure stands
};

float there_and_back(float share, float there) // quickly there, slowly back
{
    return share < there ? std::sin(share / there * 1.5708f)
                         : 0.5f + 0.5f * std::cos((share - there) / (1 - there) * 3.1416f);
}

// At a share of 1 each gesture is back at nothing or has made a full turn, so the figure does not
// jump when the nudges end. Keep this for new ones.
constexpr Gesture gestures[] = {
    {"back",
     [](float share, float away) {
         return Nudge{.move = {0.45f * away * there_and_back(share, 0.2f), 0, 0}};
     }},
    {"up",
     [](float share, float) {
         // The top is reached halfway, at 0.8 units.
         return Nudge{.move = {0, 3.2f * share * (1 - share), 0}};
     }},
    {"shake",
     [](float share, float) {
         return Nudge{.move = {0.09f * (1 - share) * std::sin(share * 56), 0, 0}};
     }},
    {"spin",
     [](float share, float) {
         // A smooth curve that starts and ends slowly, with 180 degrees at half the time.
         return Nudge{.turn = {0, 360 * share * share * (3 - 2 * share), 0}};
     }},
    {"squash",
     [](float share, float) {
         const float flat = 0.2f * there_and_back(share, 0.3f);
         return Nudge{.grow = {1 + flat, 1 - flat, 1}};
     }},
    {"swell",
     [](float share, float) { return Nudge{.grow = Vec3(1) + Vec3(0.18f, 0.18f, 0) * there_and_back(share, 0.4f)}; }},
    {"flash", [](float share, float) { return Nudge{.light = 1.0f * (1 - share)}; }},
    {"lean",
     [](float share, float away) {
         return Nudge{.turn = {0, 0, 9 * away * there_and_back(share, 0.5f)}};
     }},
};

void gesture(gameSystem& game, const RunningEffect& effect, ObjectId figure, int battler, const LastingStep& own)
{
    const float away = is_on_party_side(game, battler) ? -1 : 1;
    for (const Gesture& one : gestures) {
        // A word that is not in the table, such as a way of the actor, adds no nudge.
        if (one.name != own.step->what) continue;
        Nudge nudge = one.at(own.share(), away);
        if (effect.blow > 0) nudge.light *= 0.3f;
        effects_playing(game).nudges.add(figure, nudge);
    }
}

void target(gameSystem& game, RunningEffect& effect, LastingStep& own)
{
    gesture(game, effect, effect.target, effect.start.target, own);
}

void begin_actor(gameSystem& game, RunningEffect& effect, const EffectStep& step)
{
    LastingStep& own = effect.lasting.back();
    // A way begins where the one before it left the actor, so that ways can follow each other
    // without a jump.
    own.from = effect.away;
    own.to = way_of_actor(game, effect.start, step.what);
}

void actor(gameSystem& game, RunningEffect& effect, LastingStep& own)
{
    gesture(game, effect, effect.actor, effect.start.actor, own);
    // Unlike a nudge this lasts: when the step is over, effect.away keeps the place it reached.
    if (is_way(own.step->what))
        effect.away = glm::mix(own.from, own.to, engine::ease(engine::Ease::in_out_sine, own.share()));
}

// Heroes and enemies know different motions; an unknown one changes nothing.
void motion(gameSystem& game, RunningEffect& effect, const EffectStep& step)
{
    Object* const figure = scene_of(game).get(effect.actor);
    if (figure && figure->animator) figure->animator->set_trigger(step.what);
}

// ---- camera

void camera(gameSystem& game, RunningEffect& effect, LastingStep& own)
{
    const Object* const eye = eye_of(game, effect);
    if (!eye || eye->camera->orthographic || effect.start.on_picture) return; // the map is there again
    const float share = own.share(), power = own.step->power;
    const Vec3 right = eye->rotation * Vec3(1, 0, 0), up = eye->rotation * Vec3(0, 1, 0);
    const auto towards = [&](float much) { // so that the target comes nearer to the middle
        const Vec3 way = spot_of(game, effect, own.step->on).place - eye->position;
        // Only the parts to the right and upwards are kept, so the camera slides in its own plane
        // and comes no closer. A target 2 units to the right with much at 0.06 gives a move of
        // 0.12.
        return much * (right * glm::dot(way, right) + up * glm::dot(way, up));
    };
    Nudge nudge;
    if (own.step->what == "hit") {
        const float much = power * there_and_back(share, 0.25f);
        nudge.zoom = 1 - 0.06f * much;
        nudge.move = towards(0.06f * much);
    } else if (own.step->what == "near") {
        // Goes in over the first fifth, holds, and goes out over the last quarter. The smooth
        // curve below has its top where much is 1, so power belongs between 0 and 1.
        const float much = power * std::min({1.0f, share / 0.2f, (1 - share) / 0.25f});
        const float soft = much * much * (3 - 2 * much);
        nudge.zoom = 1 - 0.3f * soft;
        nudge.move = towards(0.55f * soft);
    } else if (own.step->what == "far") {
        // Above 1, the opposite of the two before: up to 1.14 at full power.
        nudge.zoom = 1 + 0.14f * power * there_and_back(share, 0.35f);
    } else { // shake
        const float much = 0.16f * power * (1 - share);
        nudge.move = much * (right * std::sin(own.gone * 83) + up * std::sin(own.gone * 67 + 1));
    }
    EffectsPlaying& playing = effects_playing(game);
    playing.nudges.add(eye->id, nudge);
    // Only the slow moves count as led, moves adding up and zooms multiplying. A hit or a shake
    // stays a mere nudge.
    if (own.step->what != "near" && own.step->what != "far") return;
    playing.led.move += nudge.move;
    playing.led.zoom *= nudge.zoom;
}

// ---- sign: a pattern of the interface, such as the word for a critical hit, the thing that is being used, or the god
// who is called

int load_god(gameSystem& game)
{
    const int god = game.selectSkillIdx - first_beast_skill;
    // A skill that calls no god gives -1, which begin_sign takes for no sign at all.
    if (god < 0 || god >= static_cast<int>(divine_beasts.size())) return -1;
    constexpr int place = 1; // among those who speak
    // The picture goes into the slot of a portrait and is then drawn by that portrait's pattern,
    // so it replaces whatever stood there.
    image_ptn_set_name_png(game, "set1", image_slot::portrait + place, guest_patterns[place],
                           divine_beasts[god].picture);
    return guest_patterns[place];
}

void begin_sign(gameSystem& game, RunningEffect& effect, const EffectStep& step)
{
    Object* const root = scene_of(game).get(effect.root);
    const int pattern = step.what == "thing in use" ? get_item_icon(game.itemIdxKeep)
                        : step.what == "god"        ? load_god(game)
                                                    : static_cast<int>(step.number);
    if (pattern < 0) return;
    const int slot = game.all_idx[static_cast<std::size_t>(pattern)];
    const engine::TexturePtr picture =
        slot < 0 ? nullptr : texture(game, game.shared_data.all_img[static_cast<std::size_t>(slot)]);
    if (!root || !picture) return;
    // Four numbers for each pattern: left, top, width and height in pixels of the picture.
    const short* const cut = &game.all_ptn[static_cast<std::size_t>(pattern * 4)];
    const Vec2 whole(picture->width, picture->height), size(cut[2], cut[3]);
    auto material = std::make_shared<engine::Material>();
    material->program = engine::Program::particle;
    material->texture = picture;
    // The cut counts from the top and the texture from the bottom. In a picture of 256 by 256, a
    // cut of 64 by 64 at 64, 32 gives a scale of 0.25 and an offset of 0.25, 0.625.
    material->set("_MainTex_ST", {size / whole, cut[0] / whole.x, 1 - (cut[1] + cut[3]) / whole.y});
    Object& sheet = make_sheet(game, *root, material);
    sheet.sorting_layer = step.on == EffectStep::On::ground ? 0 : 2; // what lies there stands among the figures
    LastingStep& own = effect.lasting.back();
    own.made = sheet.id;
    // Here to holds no goal but the scale, half the size in units because a sheet is 2 wide.
    // sign() multiplies it by the step's size.
    own.to = {size * (0.5f / pixels_a_unit), 1};
    own.from = spot_of(game, effect, step.on).place + Vec3(0, own.to.y * step.size, 0); // it stands on the spot
}

void sign(gameSystem& game, RunningEffect& effect, LastingStep& own)
{
    Object* const sheet = scene_of(game).get(own.made);
    const Object* const eye = eye_of(game, effect);
    if (!sheet || !eye) return;
    constexpr float lands = 0.1f, rests = 0.17f, fades = 0.22f;
    const bool stays = own.step->lasts == 0;
    // A sign that stays is given the full fading time as what is left, so it does not fade out.
    const float at = own.gone, left = stays ? fades : own.step->lasts - at;
    // Falls from 2.2 times its size to 0.9 at 0.1, then settles at 1 at 0.17. At 0.05 it is 1.55.
    const float springs =
        at < lands ? 2.2f - 1.3f * at / lands : 0.9f + 0.1f * std::min(1.0f, (at - lands) / (rests - lands));
    // One that stays sways between 0 and 0.1 above its place, and the others rise by 0.35 over
    // their time.
    sheet->position = own.from + Vec3(0, stays ? 0.05f + 0.05f * std::sin(3 * at) : 0.35f * own.share(), 0);
    sheet->scale = own.to * springs * own.step->size;
    sheet->set_world_rotation(eye->rotation);
    sheet->overrides = {{"_Color", {1, 1, 1, std::clamp(std::min(at / lands, left / fades), 0.0f, 1.0f)}}};
}

// A word without a function for a stage does nothing there. Of these only sign may stay, and it is
// the one that treats a time of 0 as endless.
constexpr EffectWord all_words[] = {
    {.name = "spray", .begin = spray},
    {.name = "light", .begin = begin_light, .go_on = light},
    {.name = "sign", .begin = begin_sign, .go_on = sign, .may_stay = true},
    {.name = "sound", .leads = true, .begin = sound},
    {.name = "target", .go_on = target},
    {.name = "actor", .leads = true, .begin = begin_actor, .go_on = actor},
    {.name = "motion", .leads = true, .begin = motion},
    {.name = "camera", .leads = true, .go_on = camera},
    {.name = "pace", .leads = true, .go_on = pace, .in_real_time = true},
};

}

std::span<const EffectWord> effect_words() { return all_words; }
