/*
 * Runs the effects: begin puts a root object into the scene and an entry into running_, and each
 * step takes the entry along its family's line of time. EffectsStepper keeps the order: frame
 * takes back the last nudges, and late_frame calls step, which gathers new ones and applies them
 * together. Release marks an entry as over and lowers req_efe_idx if it was awaited. The entry
 * stays listed until a later pass finds its root gone, or its steps done and its sparks out.
 */
#include "effects/playing.h"

#include "battle/rules/requests.h"
#include "core/text.h"
#include "effects/effects.h"
#include "effects/spots.h"
#include "effects/words.h"
#include "engine/services.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <limits>
#include <utility>

using engine::Object, engine::Vec3;

// Before the game makes a step it finds all figures where it left them; after it, effects go on and show.
struct EffectsStepper final : engine::Behaviour {
    explicit EffectsStepper(EffectsPlaying& playing) : playing(playing) {}
    void frame(double) override { playing.nudges.take_back(playing.game_.engine->scene); }
    // A still scene gets a step of zero seconds, not none: the nudges were taken back in frame and
    // have to be added again for the figures to keep their look.
    void late_frame(double seconds) override { playing.step(playing.game_.engine->scene.still ? 0 : seconds); }
    EffectsPlaying& playing;
};

namespace {

std::string name_of(int number) { return "ef" + zero_fill(number, 3) + "(Clone)"; }

// On pictures y grows downwards; effects look a little from above there, too.
void lay_on_picture(Object& root, const EffectStart& start)
{
    constexpr float from_above = 18;
    root.position = start.place;
    root.scale = Vec3(pixels_a_unit * start.size);
    // The tilt comes first and then the half turn, which makes up point towards smaller y.
    root.rotation =
        glm::angleAxis(glm::radians(180.0f), Vec3(0, 0, 1)) * glm::angleAxis(glm::radians(from_above), Vec3(1, 0, 0));
}

// What stays until somebody ends it ends by itself when nobody keeps it.
float longest_life(const RunningEffect& effect)
{
    constexpr float when_let_go = 1.1f;
    // This is compared with at, which starts below zero for a delayed effect, so waiting doesn't
    // use up its life.
    if (effect.family->seconds > 0) return effect.family->seconds;
    return effect.start.slot >= 0 ? std::numeric_limits<float>::max() : when_let_go;
}

void stop_endless_sparks(Object& root)
{
    root.each([](Object& part) {
        // Only emitters without a length of their own are stopped; the others come to their end by
        // themselves.
        if (part.particles && part.particles->emitter.seconds <= 0) part.particles->stop();
    });
}

// Such as the flames around somebody who runs, or the gleam of what they hold.
bool follows_its_figure(const RunningEffect& effect)
{
    // Steps must not be empty, because begin and step read the first one to find the spot to
    // follow.
    return effect.family->seconds <= 0 && !effect.family->steps.empty() && !effect.start.at_place &&
           !effect.start.on_picture && effect.start.target >= 0;
}

bool still_sparks(Object& root)
{
    bool any = false;
    root.each([&](Object& part) { any |= part.particles && part.particles->alive(); });
    return any;
}

}

EffectsPlaying::EffectsPlaying(gameSystem& game)
    : families(game.engine->assets), sprays(*game.engine), game_(game)
{
    engine::Scene& scene = game.engine->scene;
    // The stepper keeps a reference to this object, so it must stay at the same address for as
    // long as the stepper is called.
    Object* const first = scene.find("Particle2"); // stands before the game in the scene, and so steps before it
    (first ? *first : scene.create("Particle2")).add<EffectsStepper>(*this);
}

ObjectId EffectsPlaying::begin(const EffectStart& start)
{
    const EffectFamily* const family = families.of(start.number);
    return family ? begin(*family, start) : ObjectId();
}

ObjectId EffectsPlaying::begin(const EffectRequest& request)
{
    const EffectFamily* const family = families.of(request.number);
    if (!family) return {};
    // The family says which spot of the area is meant; the request's own place is used when it
    // asks for no correction.
    Vec3f place = pos_mov_efe_set(family->place, request.area, request.place);
    if (request.on_picture) place.x += static_cast<float>(game_.screen_ofx); // rules don't know how wide the window is
    constexpr int layer_of_signs = 2;
    // The slot is worked out from the address, so a kept request must be the entry in
    // effect_requests itself, not a copy. Waits are negative hundredths: -50 gives a delay of half
    // a second.
    return begin(*family, {.number = request.number,
                           .place = {place.x, place.y, place.z},
                           .target = request.target,
                           .actor = request.actor,
                           .follower = request.follower,
                           .delay = static_cast<float>(-request.wait) / 100,
                           .size = request.size,
                           .leads = request.leads,
                           .at_place = family->at_place,
                           .on_picture = request.on_picture,
                           .layer = request.on_picture ? layer_of_signs : game_.cam_layer,
                           .awaited = request.awaited,
                           .slot = request.kept ? static_cast<int>(&request - game_.effect_requests.data()) : -1,
                           .serial = request.serial});
}

ObjectId EffectsPlaying::begin(const EffectFamily& family, const EffectStart& start)
{
    Object& root = game_.engine->scene.create(name_of(start.number));
    root.layer = start.layer;
    if (start.on_picture) lay_on_picture(root, start);
    // Time starts below zero by the delay, so a step at 0 is due only when the delay is over.
    RunningEffect effect{.family = &family, .start = start, .root = root.id, .at = -start.delay};
    effect.actor = figure_of(game_, start.actor);
    effect.target = figure_of(game_, start.target);
    if (Object* const target = game_.engine->scene.get(effect.target)) {
        const auto [low, high] = target->bounds();
        effect.height = high.y - low.y;
    }
    for (const RunningEffect& other : running_)
        if (effect.target && other.family == &family && other.target == effect.target) effect.blow = other.blow + 1;
    // Where the followed spot was at the start; step moves the root by the way it has gone since.
    if (follows_its_figure(effect)) effect.born = spot_of(game_, effect, family.steps.front().on).place;
    running_.push_back(std::move(effect));
    return root.id;
}

void EffectsPlaying::release(RunningEffect& effect)
{
    // Several paths can end the same effect, and the exchange lets only the first of them lower
    // the count.
    if (std::exchange(effect.over, true)) return;
    if (effect.start.awaited && game_.req_efe_idx > 0) --game_.req_efe_idx;
}

void EffectsPlaying::step(double seconds)
{
    engine::Scene& scene = game_.engine->scene;
    const float moves = static_cast<float>(seconds) * battle_speed(game_);
    // Reset before the loop, so that what effects ask for holds for this step only.
    pace = 1;
    led = {};
    covered = {};
    sounds_.clear();
    // Comes before the loop, so that the entries ended here are dropped in the same step.
    if (game_.menuEfeAllDestroyFlg) end_those_on_pictures();
    for (auto effect = running_.begin(); effect != running_.end();) {
        Object* const root = scene.get(effect->root);
        if (root) {
            step(*effect, moves);
            if (follows_its_figure(*effect))
                root->position = spot_of(game_, *effect, effect->family->steps.front().on).place - effect->born;
            if (effect->start.slot >= 0 && !effect->over) follow_request(*effect, *root, moves);
        }
        if (!root || effect->at >= longest_life(*effect)) {
            // Life is over, but the root stays: sparks already in the air may still fade.
            if (root && !effect->over) stop_endless_sparks(*root);
            release(*effect);
        }
        // Steps that aren't due yet keep an effect listed even when it is over, unless its root is
        // gone.
        const bool all_begun = effect->begun == effect->family->steps.size() && effect->lasting.empty();
        const bool done = effect->over && (!root || (all_begun && !still_sparks(*root)));
        if (done) scene.destroy(effect->root);
        effect = done ? running_.erase(effect) : std::next(effect);
    }
    sway(moves * scene.pace);
    // Must follow the loop and sway, since both add nudges.
    nudges.apply(scene);
    // Writes the pace while it is held and once more to set it back. With 0.2 and then 1, both are
    // written; after that the scene's pace is left to others.
    if (held_ || pace != 1) scene.pace = pace;
    held_ = pace != 1;
}

// The battle's camera goes slowly to and fro around the middle of the stage, and rests while a blow holds the scene.
// Where the processor paints it stands, but for the best pictures: a ground that doesn't move is painted once.
void EffectsPlaying::sway(float seconds)
{
    constexpr float there_and_back = 16, aside = 0.8f, to_middle = 29.5f, until_full = 3;
    const Object* const eye = game_.engine->scene.get(game_.gcam_tbl[1]);
    const bool stands = !game_.engine->renderer->card && quality(game_) != Quality::best;
    if (stands || !game_.battle_flg || !eye || eye->camera->orthographic) {
        // The time goes back to zero, so the next sway grows slowly from the middle again.
        swayed_ = 0;
        return;
    }
    swayed_ += seconds;
    // After 4 seconds the sine is 1 and the start is over, so the camera is 0.8 aside; at 12
    // seconds it is as far on the other side.
    const float far =
        aside * std::min(1.0f, swayed_ / until_full) * std::sin(swayed_ * 2 * glm::pi<float>() / there_and_back);
    // The turn makes up for the move: 0.8 aside at a distance of 29.5 is about 1.55 degrees, which
    // keeps the middle of the stage in the middle of the view.
    nudges.add(eye->id, {.move = {far, 0, 0}, .turn = {0, glm::degrees(std::atan(far / to_middle)), 0}});
}

// A kept one lives as long as its request, or until it has flown to the party.
void EffectsPlaying::follow_request(RunningEffect& effect, Object& root, float seconds)
{
    constexpr float on_the_way = 0.5f;
    EffectRequest& request = game_.effect_requests[static_cast<std::size_t>(effect.start.slot)];
    const bool list_lies_over_signs = game_.btl_pha == btl::lists_items || game_.btl_pha == btl::lists_skills;
    root.active = !effect.start.on_picture || !list_lies_over_signs;
    // A slot can be used again, so the serial tells whether it still holds the request that began
    // this effect.
    if (request.serial == effect.start.serial && request.leaves) {
        effect.flown += seconds;
        // With leaves_in of 30 it stays for half a second and flies for another half: 0.75 seconds
        // after it was told to leave, the share is 0.5.
        const float share =
            std::clamp((effect.flown - static_cast<float>(request.leaves_in) / 60) / on_the_way, 0.0f, 1.0f);
        const Object* const taker = game_.engine->scene.get(figure_of(game_, request.taker));
        // The root's position counts from where the effect began, so start.place is taken off; the
        // aim is one unit above the taker's position.
        if (taker) root.position = share * (taker->position + Vec3(0, 1, 0) - effect.start.place);
        // Without a taker it doesn't fly, and ends as soon as the time to leave has come.
        if (share >= 1 || (!taker && share > 0)) efe_kill(game_, effect.start.slot);
    }
    // Looks at the request again after efe_kill, so a serial changed there ends the effect in this
    // same step.
    if (request.serial == effect.start.serial) return;
    stop_endless_sparks(root);
    release(effect);
}

// A blow that holds the scene also holds the lines of time; what counts how long it holds goes on. So does whoever still
// waits: numbers, which rules time by steps, would come before their blows.
void EffectsPlaying::step(RunningEffect& effect, float seconds)
{
    const float moves = effect.at < 0 ? seconds : seconds * game_.engine->scene.pace;
    effect.at += moves;
    if (const EffectStart& start = effect.start; start.flight > 0 && effect.at > start.rests) {
        // With rests of 0.5 and a flight of 1, the effect is halfway when at is 1.
        const float share = std::min(1.0f, (effect.at - start.rests) / start.flight);
        if (Object* const root = game_.engine->scene.get(effect.root))
            root->position = glm::mix(start.place, start.to, share);
        if (share >= 1) return end_at_once(effect);
    }
    const auto& steps = effect.family->steps;
    // Stops at the first step that isn't due, so the steps must be in order of time. After a long
    // frame several begin at once.
    for (; effect.begun < steps.size() && steps[effect.begun].at <= effect.at; ++effect.begun) {
        const EffectStep& step = steps[effect.begun];
        // A step left out here still counts as begun; otherwise the effect would never be done.
        if (step.word->leads && !effect.start.leads) continue;
        if (step.word->go_on) effect.lasting.push_back({&step});
        if (step.word->begin) step.word->begin(game_, effect, step);
    }
    for (auto own = effect.lasting.begin(); own != effect.lasting.end();) {
        own->step->word->go_on(game_, effect, *own);
        const bool stays = own->step->word->may_stay && own->step->lasts == 0 && !effect.over;
        // The share is read after go_on and before gone grows, so a lasting step is shown at its
        // full share before it is dropped.
        const bool done = own->share() >= 1 && !stays;
        // Words in real time count on while the scene is held; that is how a hold can come to its
        // end.
        own->gone += own->step->word->in_real_time ? seconds : moves;
        if (done && own->made) game_.engine->scene.destroy(own->made);
        own = done ? effect.lasting.erase(own) : std::next(own);
    }
    // Added at each step, because the nudge of the step before has been taken back.
    if (effect.away != Vec3(0)) nudges.add(effect.actor, {.move = effect.away});
}

void EffectsPlaying::end_at_once(RunningEffect& effect)
{
    // Only the root goes now; the entry stays in running_ until the next step, so the loops that
    // call this can go on through the list.
    game_.engine->scene.destroy(effect.root);
    release(effect);
}

void EffectsPlaying::end(int number)
{
    for (RunningEffect& effect : running_)
        if (effect.start.number == number) end_at_once(effect);
}

void EffectsPlaying::end_those_on_map()
{
    for (RunningEffect& effect : running_)
        if (effect.start.on_map) end_at_once(effect);
}

void EffectsPlaying::end_those_on_stage()
{
    for (RunningEffect& effect : running_)
        if (!effect.start.on_picture) end_at_once(effect);
}

void EffectsPlaying::end_those_on_pictures()
{
    game_.menuEfeAllDestroyFlg = false;
    // Pictures that belong to the map stay; end_those_on_map is for them.
    for (RunningEffect& effect : running_)
        if (effect.start.on_picture && !effect.start.on_map) end_at_once(effect);
}

void EffectsPlaying::forget_counts()
{
    for (RunningEffect& effect : running_) effect.start.awaited = false;
}

bool EffectsPlaying::plays(int number) const
{
    // One that is over no longer counts as playing, even while its last sparks are seen.
    return std::ranges::any_of(
        running_, [=](const RunningEffect& effect) { return effect.start.number == number && !effect.over; });
}

Vec3 EffectsPlaying::away(ObjectId figure) const
{
    Vec3 sum(0);
    // Several effects may move the same actor, and their ways add up, as the nudges do.
    for (const RunningEffect& effect : running_)
        if (effect.actor == figure) sum += effect.away;
    return sum;
}

bool EffectsPlaying::sounds_now(int sound)
{
    // The list is emptied at each step, so three blows asking for one sound in the same step get
    // true only once.
    const bool is_first = std::ranges::find(sounds_, sound) == sounds_.end();
    if (is_first) sounds_.push_back(sound);
    return is_first;
}

EffectsPlaying& effects_playing(gameSystem& game)
{
    // The first call creates the effects, and the constructor uses game.engine without asking, so
    // there must be an engine by then.
    if (!game.effects) game.effects = std::make_shared<EffectsWork>(game);
    return game.effects->playing;
}
