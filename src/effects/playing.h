// The effects that play now. Each ends by itself after the seconds that its family states; its sparks may fly on.
#pragma once

#include "effects/families.h"
#include "effects/nudges.h"
#include "effects/sprays.h"
#include "state/game.h"

#include <list>

struct EffectStart {
    int number = -1;
    engine::Vec3 place{0};       // in units of the battle, or pixels of a layer
    int target = -1, actor = -1; // battlers
    int follower = 0;            // as EffectRequest has it
    float delay = 0;             // seconds
    float size = 1;
    bool leads = true;       // has sound and moves figures and the camera
    bool at_place = false;   // even when the target stands elsewhere
    bool on_picture = false; // lies on a layer of pictures
    bool on_map = false;     // that of the map: it leaves with it
    engine::Vec3 to{0};      // where it ends its flight
    float flight = 0;        // seconds
    float rests = 0;         // so long before it
    int layer = 1;
    bool awaited = false;      // counts in `req_efe_idx`
    int slot = -1, serial = 0; // of the request that keeps it alive
};

struct LastingStep {
    const EffectStep* step;
    float gone = 0; // seconds since it began
    engine::Vec3 from{0}, to{0};
    ObjectId made; // what it shows
    float share() const { return step->lasts > 0 ? std::min(gone / step->lasts, 1.0f) : 1; }
};

struct RunningEffect {
    const EffectFamily* family;
    EffectStart start;
    ObjectId root;          // all that it shows lies below
    ObjectId actor, target; // the figures
    float height = 0;       // of the target
    int blow = 0;           // how many of its kind the target still shows: a flurry must not hide whom it strikes
    float at = 0;           // on its line of time; below 0 it still waits
    std::size_t begun = 0;  // steps
    std::list<LastingStep> lasting;
    engine::Vec3 away{0}; // how far it has sent the actor from its place
    engine::Vec3 born{0}; // where it first showed itself: what lasts goes with its figure from there
    bool over = false;    // nobody waits for it any more
    float flown = 0;      // seconds of its way to the party
};

class EffectsPlaying {
public:
    explicit EffectsPlaying(gameSystem& game);
    ObjectId begin(const EffectStart& start); // none when its number shows nothing
    ObjectId begin(const EffectRequest& request);
    ObjectId begin(const EffectFamily& family, const EffectStart& start);
    void end(int number);         // at once, with all that it shows
    void end_those_on_pictures(); // of menus
    void end_those_on_map();
    void end_those_on_stage(); // of battles
    void forget_counts(); // nobody waits for those that play
    bool plays(int number) const;
    engine::Vec3 away(ObjectId figure) const; // how far effects have sent it from its place
    bool sounds_now(int sound);               // once in a step, however many ask for it

    const EffectFamilies families;
    Sprays sprays;
    Nudges nudges;
    Nudge led; // how they led the battle's camera in the last step: nearer, or farther away
    float pace = 1;                    // the slowest that effects ask for in this step
    std::array<float, 3> covered = {}; // in this step, by the strongest light of each kind

private:
    friend struct EffectsStepper;
    void step(double seconds);
    void step(RunningEffect& effect, float seconds);
    void sway(float seconds);
    void end_at_once(RunningEffect& effect);
    void release(RunningEffect& effect); // whoever waits for it goes on
    void follow_request(RunningEffect& effect, engine::Object& root, float seconds);
    gameSystem& game_;
    std::list<RunningEffect> running_;
    std::vector<int> sounds_; // of this step
    bool held_ = false;       // the scene, by an effect
    float swayed_ = 0;        // seconds of the battle's camera
};

// What this folder keeps of the engine.
struct EffectsWork {
    explicit EffectsWork(gameSystem& game) : playing(game) {}
    EffectsPlaying playing;
};
EffectsPlaying& effects_playing(gameSystem& game); // only with an engine
