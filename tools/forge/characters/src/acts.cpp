/*
 * Builds the battle acts of the heroes: named rows of beats, each a time, a stance and a way to
 * get there. battle_acts makes an Actor, whose constructor sets a ready stance, fills the map with
 * the acts all heroes share and then lets the hero's own method change the stance, build the
 * shared acts anew and replace some of them. The attacks are added last, when the acts are
 * collected. Stances are copied into the beats, so a change of ready_ or lying_ reaches only acts
 * that are built after it.
 */
#include "acts.h"

#include "blows.h"

#include <functional>
#include <map>
#include <stdexcept>

using glm::vec3;

namespace {

using B = Bone;
using Beats = std::vector<Beat>;

// Heads are large and arms short: what an act wants to say is told by the whole body, by arms that leave it sideways
// and by the thing in the hand.
class Actor {
public:
    // A hero whose name is not among the four keeps this general stance and the shared acts. For
    // the four, the set made by common() here is replaced, since each of their methods calls it
    // again.
    Actor(const std::string& hero, bool shield) : shield_(shield)
    {
        ready_[B::Chest] = {5, -12, 0};
        ready_[B::Head] = {-5, 16, 0};
        ready_.foot_l = {1.4f, 0, 3.5f}, ready_.foot_r = {-1.4f, 0, -3};
        ready_.shift.y = -0.6f;
        ready_[B::ArmL] = {-24, 0, 24}, ready_[B::ForearmL] = {-42, 0, 0};
        ready_[B::ArmR] = {-40, 0, -34}, ready_[B::ForearmR] = {-30, 0, 0};
        common();
        if (hero == "arlo") arlo();
        if (hero == "liora") liora();
        if (hero == "brenna") brenna();
        if (hero == "pip") pip();
    }

    // The first weapon gives "attack"; another gets an act of its own only if it strikes
    // differently from the first. With slash, thrust, slash the result is "attack" and "attack
    // weapon1", and nothing for role 2. Without any weapon the hero slashes.
    std::vector<Act> acts(const std::vector<Held>& arms)
    {
        for (size_t role = 0; role < arms.size(); ++role)
            if (role == 0 || arms[role].strike != arms[0].strike)
                once(role ? "attack weapon" + std::to_string(role) : "attack", strike(ready_, arms[role].strike));
        if (arms.empty()) once("attack", strike(ready_, "slash"));
        // The map hands them over sorted by name, not in the order in which they were made.
        std::vector<Act> all;
        for (const auto& [name, act] : acts_) all.push_back(act);
        return all;
    }

private:
    // From the ready stance.
    Stance as(const std::function<void(Stance&)>& change) const { return changed(ready_, change); }
    // Replaces an act of the same name, which is how the heroes' methods put their own in place of
    // the shared ones.
    void once(const std::string& name, Beats beats) { acts_[name] = {name, std::move(beats), false}; }
    // For acts that repeat. Each one made here ends with the stance it began with, so there is no
    // jump where it starts over; keep that when changing the first or the last beat.
    void again(const std::string& name, Beats beats) { acts_[name] = {name, std::move(beats), true}; }
    // Gives access to an act that exists already and throws if there is none. Assigning to it
    // changes the beats but leaves the name and the mark for repeating as they were.
    Beats& beats(const std::string& name) { return acts_.at(name).beats; }
    // A copy of one stance, counted from 0. Whoever asks by number depends on the order of beats
    // in that act; a number past the end throws.
    Stance beat(const std::string& name, size_t number) { return beats(name).at(number).stance; }

    void common(); // what all heroes do:
    void wait();
    void be_hit();
    void fall_and_rise();
    void be_weak();
    void cast();
    void use_things();
    void guard();
    void jump();
    void run();
    void be_glad();
    void go_over();
    Stance thrown_back() const;
    Stance crouched() const;
    Stance in_air(float height, float legs) const;
    void arlo();
    void liora();
    void brenna();
    void pip();

    // Read by guard() alone.
    bool shield_;
    // lying_ is set in fall_and_rise(), so it can be used only after common(). It joins "fall",
    // which ends with it, to "rise", which begins with it.
    Stance ready_, lying_;
    std::map<std::string, Act> acts_;
};

// May be called repeatedly: each call makes all shared acts and lying_ from the ready_ of that
// moment. A hero's method must therefore set ready_ before it and its own acts after it, or they
// would be overwritten.
void Actor::common()
{
    wait();
    be_hit();
    fall_and_rise();
    be_weak();
    cast();
    use_things();
    guard();
    jump();
    run();
    be_glad();
    go_over();
}

// The body goes 8 back but the feet only 4 and 6, so he hangs behind his own legs. It starts "hit"
// and "fall" and is the ground for "pressed".
Stance Actor::thrown_back() const
{
    return as([](Stance& s) {
        // Here and in the other stances, += and -= build on the hero's own ready stance, while a
        // plain = gives every hero the same value.
        s.shift.z -= 8, s.foot_l.z -= 4, s.foot_r.z -= 6, s.foot_l.y = 2;
        s[B::Chest] = {-30, 14, 6}, s[B::Head] = {-20, 4, 10};
        s[B::ArmL] = {-50, 0, 84}, s[B::ArmR] = {-40, 0, -96}, s[B::ForearmL].x = s[B::ForearmR].x = -20;
        s.aim = {-10, 0, 70}, s.stretch = 0.95f;
    });
}

// Serves before a jump to gather strength and after it to soften the landing.
Stance Actor::crouched() const
{
    return as([](Stance& s) {
        s.stretch = 0.80f, s[B::Chest].x = 22, s[B::ArmL] = {34, 0, 40}, s[B::ArmR] = {34, 0, -50}, s[B::Head].x = -8;
        s.aim = {100, 0, 40};
    });
}

// The height replaces the ready one, so 0 is the moment of touching the ground with the body still
// stretched. The second number bends the legs unevenly: 30 gives the left one -30 and 42, the
// right one 6 and 30.
Stance Actor::in_air(float height, float legs) const
{
    return as([=](Stance& s) {
        // Each stance here that turns the legs by their own angles also sets hold to 0; the others
        // place the feet and leave it alone.
        s.hold = 0, s.shift.y = height, s.stretch = 1.07f, s[B::Chest].x = -4;
        s[B::LegL] = {-legs, 0, 4}, s[B::ShinL] = {legs * 1.4f, 0, 0}, s[B::LegR] = {legs * 0.2f, 0, -4};
        s[B::ShinR] = {legs, 0, 0}, s[B::ArmL] = {-30, 0, 96}, s[B::ArmR] = {-30, 0, -96}, s.aim = {0, 0, 40};
    });
}

// Three ways to pass the time: "idle" with a slow breath, "auto" with a quick bounce, and
// "fidget", which is played once.
void Actor::wait()
{
    const Stance& r = ready_;
    again("idle", {{0, r},
                   {0.9f, as([](Stance& s) { s.breath = 0.7f, s.shift.y -= 0.3f, s[B::Chest].x += 2; }), Way::Flow},
                   {1.8f, r, Way::Flow}});
    // Waits for its turn without a pause: on the balls of the feet
    const Stance low = as([](Stance&s) { s.stretch = 0.93f, s.shift.y -= 0.6f, s[B::Chest].x += 8, s.aim.x += 8; }),
                 high = as([](Stance&s) { s.stretch = 1.03f, s.shift.y += 0.6f, s[B::Chest].x -= 2, s.aim.x -= 6; });
    // One bounce takes 0.44, about a quarter of the 1.8 that an idle breath lasts.
    again("auto", {{0, low}, {0.22f, high, Way::Flow}, {0.44f, low, Way::Flow}});
    // Only the head leaves the ready stance: 26 to one side, 34 to the other, and back.
    once("fidget", {{0, r},
                    {0.4f, as([](Stance& s) {
                         s[B::Head] = {-4, -26, 0};
                     })},
                    {0.8f, as([](Stance& s) {
                         s[B::Head] = {-4, 34, 0};
                     })},
                    {1.2f, r}});
}

// A single hit and a row of hits share the same recoil. In "hit" he is thrown back within 0.07,
// then doubles over forwards at 0.30 before he stands again, so the blow is seen in both
// directions.
void Actor::be_hit()
{
    const Stance& r = ready_;
    const Stance recoil = thrown_back();
    const Stance caught = as([](Stance& s) {
        s.shift.z -= 4, s.foot_r.z -= 4, s[B::Chest] = {18, -6, -3}, s[B::Head] = {14, 10, -4}, s.aim = {80, 0, 20};
        s.stretch = 0.92f;
    });
    once("hit", {{0, r}, {0.07f, recoil, Way::Burst}, {0.30f, caught}, {0.58f, r}});
    // The side is 1 or -1 and turns the sideways parts over, while the rest stays. The chest, -30,
    // 14, 6 in the recoil, becomes -20, 32, 16 on one side and -20, -4, -4 on the other.
    const auto shaken = [&](float side) {
        return changed(recoil, [=](Stance& s) {
            s.shift.z += 3, s.shift.x += 2.5f * side;
            s[B::Chest] += vec3(10, 18 * side, 10 * side), s[B::Head] += vec3(10, -14 * side, 12 * side);
        });
    };
    again("pressed", {{0, shaken(1)}, {0.11f, shaken(-1), Way::Flow}, {0.22f, shaken(1), Way::Flow}});
}

// Makes "fall" and "rise" and keeps the stance on the ground for the heroes who tell either in
// their own way.
void Actor::fall_and_rise()
{
    const Stance& r = ready_;
    // The way down and the way up both lead over the knees, so the body does not tip over from
    // standing in one piece.
    const Stance knees = as([](Stance& s) {
        s.hold = 0;
        s[B::LegL] = {-12, 0, 5}, s[B::LegR] = {-4, 0, -5}, s[B::ShinL] = {98, 0, 0}, s[B::ShinR] = {92, 0, 0};
        s[B::Chest] = {20, 4, 5}, s[B::Head] = {18, 14, 8};
        s[B::ArmL] = {-6, 0, 22}, s[B::ArmR] = {-8, 0, -26}, s[B::ForearmL].x = s[B::ForearmR].x = -8;
        s.aim = {100, 0, 30};
    });
    // Stored in the member and not in a local, because the heroes' methods end their own falls
    // with it, and one of them changes it first.
    lying_ = as([](Stance& s) {
        s.hold = 0, s[B::Body] = {84, 0, 0}, s.shift.z = -6;
        s[B::Chest] = {2, 4, 0}, s[B::Head] = {-14, 48, 0};
        s[B::LegL] = {4, 0, 12}, s[B::LegR] = {2, 0, -8}, s[B::ShinL] = {14, 0, 0};
        s[B::ArmL] = {-150, 0, 40}, s[B::ArmR] = {-20, 0, -60}, s[B::ForearmL].x = -20, s[B::ForearmR].x = -10;
        s.aim = {0, 0, 70};
    });
    // A small rebound: the body lifts a little and turns back from 84 to 80, then lies flat again
    // 0.1 later. Without it the fall would end without weight.
    const Stance thud = changed(lying_, [](Stance& s) { s.shift.y = 1.8f, s[B::Body].x = 80; });
    // Beat 2 is the stance on the knees, and a hero's own fall fetches it by that number.
    once("fall", {{0, r},
                  {0.10f, thrown_back(), Way::Burst},
                  {0.42f, knees, Way::Gather},
                  {0.62f, knees},
                  {0.86f, lying_, Way::Gather},
                  {0.95f, thud, Way::Burst},
                  {1.05f, lying_, Way::Gather}});
    // Both arms press against the ground while the head is still low; it stands between lying and
    // kneeling, so the arms seem to lift the body.
    const Stance propped = changed(knees, [](Stance& s) {
        s[B::Body].x = 24, s[B::Chest].x = 22, s[B::Head].x = -20, s[B::ArmL] = {-58, 0, 20};
        s[B::ArmR] = {-58, 0, -24};
    });
    once("rise",
         {{0, lying_},
          {0.35f, propped},
          {0.60f, knees},
          {0.92f, as([](Stance& s) { s.stretch = 1.05f, s[B::Chest].x = -6, s[B::Head].x = -10, s.aim.x = 10; }),
           Way::Gather},
          {1.15f, r}});
}

// Hardly able to stand: bent, a hand on the knee, breathing with the whole back
void Actor::be_weak()
{
    // The breath runs from 0 to 1 and moves the whole back with it: the chest goes from 26 to 33,
    // the head from -2 to 10, and the body sinks from -1.5 to -2.5.
    const auto tired = [&](float breath) {
        return as([=](Stance& s) {
            s.shift.y = -1.5f - breath, s.shift.z = -1, s.stretch = 0.96f - 0.02f * breath;
            s[B::Chest] = {26 + 7 * breath, 6, 0}, s[B::Head] = {-2 + 12 * breath, 14, 7};
            s[B::ArmL] = {-44, 0, 16}, s[B::ForearmL] = {-14, 0, 0}, s[B::ArmR] = {-30, 0, -22};
            s[B::ForearmR] = {-6, 0, 0};
            s.breath = breath, s.aim = {128, 0, 16};
        });
    };
    // Breathing in takes 0.5 and out 0.6, which makes it heavy and a little uneven.
    again("weak", {{0, tired(0)}, {0.5f, tired(1), Way::Flow}, {1.1f, tired(0), Way::Flow}});
}

// Draws it together, holds it high, throws it
void Actor::cast()
{
    const Stance& r = ready_;
    // Arms, chest and head close around the middle and the body gets shorter; the spread that
    // follows looks larger for it.
    const Stance inwards = as([](Stance& s) {
        s[B::Chest] = {18, 10, 0}, s[B::Head] = {16, 10, 0}, s.stretch = 0.9f, s.shift.y -= 0.8f, s.aim = {10, 0, -14};
        s[B::ArmL] = {-46, 0, -10}, s[B::ForearmL] = {-70, 0, -20}, s[B::ArmR] = {-46, 0, 10};
        s[B::ForearmR] = {-70, 0, 20};
    });
    const Stance upwards = as([](Stance& s) {
        s.foot_l = {3.5f, 0, 0.5f}, s.foot_r = {-3.5f, 0, -0.5f};
        s[B::Chest] = {-12, 6, 0}, s[B::Head] = {-16, 8, 0}, s.stretch = 1.07f, s.shift.y += 1;
        s[B::ArmL] = {-30, 0, 128}, s[B::ForearmL] = {0, 0, 16}, s[B::ArmR] = {-30, 0, -128};
        s[B::ForearmR] = {0, 0, -16};
        s.aim = {-6, 0, 12};
    });
    const Stance outwards = as([](Stance& s) {
        s.shift.z += 6, s.foot_l.z += 2, s.foot_r.z -= 2, s.foot_r.x -= 1;
        s[B::Chest] = {16, 34, 0}, s[B::Head] = {-10, -8, 0}, s.stretch = 0.96f;
        s[B::ArmR] = {-94, 0, -4}, s[B::ForearmR] = {0, 0, 0}, s[B::ArmL] = {40, 0, 60}, s[B::ForearmL] = {0, 0, 0};
        s.aim = {84, 0, 6};
    });
    // Goes on a little in the same direction. The stance after the throw thus creeps forward until
    // 1.08 instead of freezing.
    const Stance outwards_more =
        changed(outwards, [](Stance& s) { s[B::Chest].x += 3, s.aim.x += 5, s.shift.z += 0.6f; });
    // Beat 4 is the throw, and a hero's own cast takes its stance by that number. A beat put in
    // before it would silently give her another one.
    once("cast", {{0, r},
                  {0.24f, inwards},
                  {0.46f, upwards, Way::Burst},
                  {0.66f, upwards},
                  {0.76f, outwards, Way::Gather},
                  {1.08f, outwards_more, Way::Burst},
                  {1.38f, r}});
    // The same spell in three pieces for a cast of any length: "gather" ends with the arms raised,
    // "chant" begins and ends so, and "release" starts from there. Whoever changes the raised
    // stance changes all three joints at once, and they should go on sharing it.
    once("gather", {{0, r}, {0.24f, inwards}, {0.55f, upwards, Way::Burst}});
    again("chant", {{0, upwards},
                    {0.45f,
                     changed(upwards,
                             [](Stance& s) {
                                 s[B::ArmL].z += 14, s[B::ArmR].z -= 14, s.stretch = 1.02f, s[B::Chest].z = 5;
                                 s.aim.z = -6;
                             }),
                     Way::Flow},
                    {0.9f, upwards, Way::Flow}});
    once("release", {{0, upwards}, {0.12f, outwards, Way::Gather}, {0.45f, outwards_more, Way::Burst}, {0.8f, r}});
}

// Something out of the bag
void Actor::use_things()
{
    // Everything is done by the left arm; the right one stays as the ready stance has it. Like the
    // spell, it comes in three acts that meet in one stance, the thing held up: "reach" ends with
    // it, "offer" repeats around it and "use" begins with it.
    const Stance& r = ready_;
    const Stance into_bag = as([](Stance& s) {
        s[B::Chest] = {20, 26, 6}, s[B::Head] = {18, 20, 0}, s.stretch = 0.95f, s[B::ArmL] = {20, 0, 20};
        s[B::ForearmL] = {-50, 0, -20};
    });
    const Stance held_up = as([](Stance& s) {
        s[B::Chest] = {-8, 10, -6}, s[B::Head] = {-12, 20, 4}, s.stretch = 1.05f, s[B::ArmL] = {-24, 0, 142};
        s[B::ForearmL] = {0, 0, 10};
        s.aim.x = 80;
    });
    const Stance thrown = as([](Stance& s) {
        s.shift.z += 5, s.foot_l.z += 2, s[B::Chest] = {22, -22, 0}, s[B::ArmL] = {-80, 0, 10};
        s[B::ForearmL] = {0, 0, 0};
    });
    // The hand stays in the bag from 0.24 to 0.38, so that it seems to look for something.
    once("reach", {{0, r}, {0.24f, into_bag}, {0.38f, into_bag}, {0.58f, held_up, Way::Burst}});
    again("offer", {{0, held_up},
                    {0.4f, changed(held_up, [](Stance& s) { s[B::ArmL].z += 10, s.stretch = 1.01f; }), Way::Flow},
                    {0.8f, held_up, Way::Flow}});
    once("use", {{0, held_up}, {0.16f, thrown, Way::Gather}, {0.4f, thrown}, {0.7f, r}});
}

// With a shield the chest turns by -34, the left arm goes in front and the right one stays back.
// Without one both arms come before the body, and the weapon lies across it.
void Actor::guard()
{
    const Stance& r = ready_;
    const Stance guarded = as([&](Stance& s) {
        s.shift.y -= 1.6f, s.shift.z -= 2.5f, s.stretch = 0.88f, s.foot_r.z -= 4;
        s[B::Chest] = {12, shield_ ? -34.0f : 14.0f, 0}, s[B::Head] = {8, shield_ ? 40.0f : 8.0f, 0};
        s[B::ArmL] = {shield_ ? -84.0f : -74.0f, 0, -8}, s[B::ForearmL] = {shield_ ? -26.0f : -80.0f, 0, -20};
        s[B::ArmR] = shield_ ? vec3(24, 0, -50) : vec3(-84, 0, -10), s[B::ForearmR] = {-30, 0, 18};
        s.aim = shield_ ? vec3(-30, 0, 40) : vec3(10, 0, -78); // the weapon across the body
    });
    // He is behind his cover after 0.14 and then sinks by a mere 0.4 until 0.75, so the stance is
    // held but not stiff.
    once("guard", {{0, r},
                   {0.14f, guarded, Way::Burst},
                   {0.75f, changed(guarded, [](Stance& s) { s.shift.y -= 0.4f; })},
                   {1.0f, r}});
}

// Down, up, and soft knees at the end
void Actor::jump()
{
    const Stance& r = ready_;
    // Up to 9 and down again within 0.30. The knees give way only after the body has reached 0, so
    // the landing has its own beat.
    once("hop", {{0, r},
                 {0.12f, crouched()},
                 {0.28f, in_air(9, 34), Way::Burst},
                 {0.42f, in_air(0, 8), Way::Gather},
                 {0.48f, crouched(), Way::Burst},
                 {0.66f, r}});
    // The same build as the hop, but up to 30. Between 0.46 and 0.56 it rises by only 1 more,
    // which lets him hang at the top for a moment.
    once("leap", {{0, r},
                  {0.18f, crouched()},
                  {0.46f, in_air(30, 50), Way::Burst},
                  {0.56f, in_air(31, 60)},
                  {0.80f, in_air(0, 10), Way::Gather},
                  {0.87f, crouched(), Way::Burst},
                  {1.12f, r}});
}

// Four moments, again and again
void Actor::run()
{
    const Stance& r = ready_;
    // The side tells which leg is in front, 1 for the left; flying tells whether both feet are off
    // the ground. Chest and hips turn against each other, and each arm swings against the leg on
    // its side. The arms are not mirrored: the left swings from 50 to -56, the right only from 30
    // to -40.
    const auto stride = [this](float side, bool flying) {
        return as([=](Stance& s) {
            s.hold = 0, s.shift.y = flying ? 3.2f : 0.2f, s.stretch = flying ? 1.03f : 0.94f;
            s[B::Body].x = 14, s[B::Hips].y = -10 * side, s[B::Chest] = {6, 18 * side, 0};
            s[B::Head] = {-12, -8 * side, 0};
            const vec3 fore{flying ? -62.0f : -16.0f, 0, 0}, aft{flying ? 48.0f : -6.0f, 0, 0},
                bent{flying ? 18.0f : 10.0f, 0, 0}, folded{flying ? 40.0f : 96.0f, 0, 0};
            s[B::LegL] = side > 0 ? fore : aft, s[B::LegR] = side > 0 ? aft : fore;
            s[B::ShinL] = side > 0 ? bent : folded, s[B::ShinR] = side > 0 ? folded : bent;
            s[B::ArmL] = {side > 0 ? 50.0f : -56.0f, 0, 24}, s[B::ForearmL] = {-72, 0, 0};
            s[B::ArmR] = {side > 0 ? -40.0f : 30.0f, 0, -34}, s[B::ForearmR] = {-50, 0, 0}, s.aim = {-58, 0, 20};
        });
    };
    // Flying and stepping for one leg, then for the other. The last beat is the first again and
    // closes the circle after 0.40.
    again("run", {{0, stride(1, true)},
                  {0.10f, stride(1, false), Way::Flow},
                  {0.20f, stride(-1, true), Way::Flow},
                  {0.30f, stride(-1, false), Way::Flow},
                  {0.40f, stride(1, true), Way::Flow}});
    // The feet run ahead of the body, and the chest leans back by 20 against the speed.
    const Stance braked = as([](Stance& s) {
        s.shift.z -= 4, s.foot_l.z += 6, s.foot_r.z -= 1, s.stretch = 0.9f;
        s[B::Chest] = {-20, -10, 0}, s[B::Head].x = 4, s[B::ArmL] = {-50, 0, 70}, s.aim = {10, 0, 50};
    });
    // The steps of "run", with 0.08 between them instead of 0.10, then a stop that is held from
    // 0.42 to 0.60. A hero's own entrance reuses the first three beats, so their order matters.
    once("enter", {{0, stride(1, true)},
                   {0.08f, stride(1, false), Way::Flow},
                   {0.16f, stride(-1, true), Way::Flow},
                   {0.24f, stride(-1, false), Way::Flow},
                   {0.32f, stride(1, true), Way::Flow},
                   {0.42f, braked, Way::Burst},
                   {0.60f, braked},
                   {0.85f, r}});
}

void Actor::be_glad()
{
    const Stance& r = ready_;
    // "win" ends in this stance and "cheer" begins with it, so the second can follow the first
    // without a break.
    const Stance glad = as([](Stance& s) {
        s[B::ArmL] = {-30, 0, 130}, s[B::ArmR] = {-30, 0, -130}, s[B::Chest] = {-6, 8, 0}, s[B::Head] = {-8, 14, 6};
        s.foot_l.z = s.foot_r.z = 0, s.aim = {0, 0, 14};
    });
    // The jump uses the glad stance itself, lifted to 9, with hold at 0 until he has landed; only
    // the last beat puts the feet back.
    once("win", {{0, r},
                 {0.2f, crouched()},
                 {0.4f, changed(glad, [](Stance& s) { s.hold = 0, s.shift.y = 9; }), Way::Burst},
                 {0.56f, changed(glad, [](Stance& s) { s.hold = 0; }), Way::Gather},
                 {0.7f, glad}});
    again("cheer", {{0, glad},
                    {0.3f, changed(glad, [](Stance& s) { s.stretch = 0.93f, s[B::Head].z = -6; }), Way::Flow},
                    {0.6f, glad, Way::Flow}});
}

// Steps beyond what one can do: a turn in the air, then everything open
void Actor::go_over()
{
    const Stance& r = ready_;
    const Stance open = as([](Stance& s) {
        s.stretch = 1.06f, s[B::Chest] = {-14, 6, 0}, s[B::Head] = {-18, 8, 0}, s.foot_l = {4.5f, 0, 1};
        s.foot_r = {-4.5f, 0, -1};
        s[B::ArmL] = {-20, 0, 118}, s[B::ArmR] = {-20, 0, -118}, s[B::ForearmL] = s[B::ForearmR] = vec3(0);
        s.aim = {0, 0, 20};
    });
    // Takes the stance in the air and draws the arms in, as one does to spin. The turn is given in
    // degrees: 190 at the top, 360 when he lands.
    const auto turning = [&](float turn, float height) {
        return changed(in_air(height, 30), [=](Stance& s) {
            s[B::Body].y = turn, s[B::ArmL] = {-60, 0, -20}, s[B::ArmR] = {-60, 0, 0}, s.aim = {0, 0, 0};
        });
    };
    // After the spin every stance has to keep 360. It looks the same as 0, but on the way from 360
    // back to 0 the body would whirl round once more in the other direction.
    const auto turned = [](const Stance& s) { return changed(s, [](Stance& t) { t[B::Body].y = 360; }); };
    once("over", {{0, r},
                  {0.24f, crouched()},
                  {0.46f, turning(190, 18), Way::Burst},
                  {0.66f, turning(360, 0), Way::Gather},
                  {0.74f, turned(crouched()), Way::Burst},
                  {0.92f, turned(open), Way::Burst},
                  {1.5f, turned(open)},
                  {1.8f, turned(r)}});
}

// Earnest and clumsy: he holds the sword too tightly, swings too far and has to catch himself.
void Actor::arlo()
{
    // Builds on the stance from the constructor and changes what differs. common() right after it
    // carries the grip with both hands into all shared acts.
    ready_ = as([](Stance& s) {
        s[B::Chest] = {10, 4, 0}, s[B::Head] = {-8, 8, 3};
        s.foot_l = {2.6f, 0, 2.5f}, s.foot_r = {-2.6f, 0, -2}, s.shift.y = -1.2f, s.aim = {34, 0, 8};
        s[B::ArmL] = {-56, 0, -16};
        s[B::ForearmL] = {-40, 0, -30}; // the left hand comes to the hilt
        s[B::ForearmR] = {-36, 0, 14};
    });
    common();
    const Stance& r = ready_;
    // The first number is the depth of the breath, the second how far he looks aside: with 30 the
    // head turns by 30 and tilts by 3.
    const auto breath = [&](float deep, float look) {
        return as([=](Stance& s) {
            s.breath = deep, s.shift.y -= 0.5f * deep, s[B::Chest].x += 3 * deep, s.aim.x += 6 * deep;
            s[B::Head] += vec3(2 * deep, look, look * 0.1f), s[B::ArmL].x -= 3 * deep, s[B::ArmR].x -= 3 * deep;
        });
    };
    // Two even breaths, then at 1.75 a sudden look to the side, as if he had heard something, held
    // until 2.05.
    again("idle", {{0, r},
                   {0.5f, breath(1, 0), Way::Flow},
                   {1.0f, breath(0, 0), Way::Flow},
                   {1.5f, breath(1, 0), Way::Flow},
                   {1.75f, breath(0.4f, 30), Way::Burst},
                   {2.05f, breath(0.2f, 30)},
                   {2.3f, r}});
    // The scarf! He looks down, pulls it straight and hopes that nobody saw it.
    const Stance scarf = as([](Stance& s) {
        s[B::Head] = {20, 10, 0}, s[B::ArmL] = {-40, 0, 14}, s[B::ForearmL] = {-112, 0, -34}, s[B::Chest].x = 14;
        s.aim = {110, 0, 30};
    });
    // The pull is made by the left arm alone: the forearm opens from -112 to -82 while the arm
    // goes outwards by 20.
    const Stance pulled = changed(scarf, [](Stance& s) { s[B::ForearmL].x += 30, s[B::ArmL].z += 20; });
    // Two tugs, each slow to begin and sudden to end, and then a look to either side, 44 and -30,
    // for witnesses.
    once("fidget", {{0, r},
                    {0.25f, scarf},
                    {0.4f, pulled, Way::Burst},
                    {0.55f, scarf},
                    {0.68f, pulled, Way::Burst},
                    {0.95f, as([](Stance& s) {
                         s[B::Head] = {-6, 44, 6};
                     }),
                     Way::Burst},
                    {1.25f, as([](Stance& s) {
                         s[B::Head] = {-6, -30, 4};
                     })},
                    {1.5f, r}});
    // The sign chooses the side, the size how far he leans. 0.6 moves him by 2.4 and bends the
    // chest by 14.4, but the arms and the lifted foot look only at the sign and go all the way.
    // Calls with shrinking numbers therefore make him steady himself bit by bit.
    const auto rowing = [&](float side) {
        return as([=](Stance& s) {
            s.shift.x = 4 * side, s[B::Chest] = {-8, 10, 24 * side}, s[B::Head] = {4, 10, -14 * side};
            s[B::ArmL] = {-20, 0, side > 0 ? 150.0f : 70.0f}, s[B::ArmR] = {-20, 0, side > 0 ? -70.0f : -150.0f};
            s[B::ForearmL].x = s[B::ForearmR].x = -10, s.foot_l = {3, side < 0 ? 5.0f : 0, 0};
            s.foot_r = {-3, side > 0 ? 5.0f : 0, 0};
            s.aim = {0, 0, 60 - 40 * side};
        });
    };
    // Jumps for joy, lands badly, rows with his arms, stands, and laughs about it.
    const Stance up = as([](Stance& s) {
        s.hold = 0, s.shift.y = 14, s.stretch = 1.08f, s[B::Chest] = {-12, 10, 0}, s[B::Head] = {-12, 14, 0};
        s.aim = {0, 0, 30};
        s[B::ArmL] = {-30, 0, 138}, s[B::ArmR] = {-30, 0, -138}, s[B::LegL] = {-30, 0, 20}, s[B::LegR] = {20, 0, -20};
        s[B::ShinL].x = 60, s[B::ShinR].x = 70;
    });
    const Stance fist = as([](Stance& s) {
        s.foot_l = {3, 0, 0}, s.foot_r = {-3, 0, 0}, s[B::Chest] = {-4, 14, 0}, s[B::Head] = {-8, 18, 6};
        s.aim = {0, 0, 36};
        s[B::ArmL] = {-30, 0, 60}, s[B::ForearmL] = {-120, 0, 0}, s[B::ArmR] = {-30, 0, -140};
        s[B::ForearmR] = {0, 0, 20};
    });
    // The landing at 0.60 is the leap's own stance set down to 0, with stretched body and open
    // legs, which is why he loses his balance. The rows of 1, -1 and 0.6 die away into the fist.
    once("win", {{0, r},
                 {0.16f, as([](Stance& s) { s.stretch = 0.78f, s[B::Chest].x = 26; })},
                 {0.40f, up, Way::Burst},
                 {0.60f, changed(up, [](Stance& s) { s.shift.y = 0; }), Way::Gather},
                 {0.72f, rowing(1), Way::Burst},
                 {0.94f, rowing(-1)},
                 {1.12f, rowing(0.6f)},
                 {1.36f, fist, Way::Burst}});
    // Pumps the right fist: the arm goes from -140 to -104 and up again, and the body sinks with
    // it. It starts from the last stance of his "win".
    again("cheer", {{0, fist},
                    {0.22f,
                     changed(fist,
                             [](Stance& s) {
                                 s.stretch = 0.92f, s[B::ArmR].z = -104, s[B::Head].z = -4, s.aim.z = 34;
                                 s[B::ArmL].z = 76;
                             }),
                     Way::Flow},
                    {0.44f, fist, Way::Flow}});
    // Stumbles into the battle
    const Stance trips = as([](Stance& s) {
        s.hold = 0, s[B::Body].x = 36, s[B::Head].x = -40, s[B::LegL].x = -60, s[B::ShinL].x = 50, s[B::LegR].x = 30;
        s[B::ArmL] = {-90, 0, 80}, s[B::ArmR] = {-70, 0, -100}, s.shift.y = 1, s.aim = {0, 0, 70};
    });
    // A copy of the shared entrance, whose first three steps are kept before he trips at 0.30. He
    // then rows with falling strength, 1 and -0.7, until he stands.
    const Beats run = beats("enter");
    beats("enter") = {run[0],    run[1], run[2], {0.30f, trips, Way::Burst}, {0.46f, rowing(1)}, {0.66f, rowing(-0.7f)},
                      {0.95f, r}};
    // Falls on his seat first
    const Stance seat = as([](Stance& s) {
        s.hold = 0, s[B::Body].x = -18, s[B::LegL] = {-62, 0, 22}, s[B::LegR] = {-66, 0, -22}, s[B::ShinL].x = 12;
        s[B::Chest] = {10, 0, 0}, s[B::Head] = {-10, 14, 16}, s[B::ArmL] = {30, 0, 50}, s[B::ArmR] = {30, 0, -50};
        s.aim = {70, 0, 60};
    });
    // Turned over: he falls backwards, so the body lies at -86 instead of 84 and forward of his
    // place instead of behind it. This has to stand before "fall" and "rise", which copy it.
    lying_ = changed(lying_, [](Stance& s) {
        s[B::Body] = {-86, 0, 0}, s.shift.z = 8, s[B::Head] = {18, 24, 0}, s.aim = {0, 0, 100};
    });
    // Tries to keep his balance twice, sits down hard, bounces by 2.4 and stays seated until 0.84
    // before he tips over.
    once("fall", {{0, r},
                  {0.10f, rowing(-1), Way::Burst},
                  {0.28f, rowing(0.8f)},
                  {0.48f, seat, Way::Gather},
                  {0.54f, changed(seat, [](Stance& s) { s.shift.y = 2.4f; }), Way::Burst},
                  {0.62f, seat, Way::Gather},
                  {0.84f, seat},
                  {1.08f, lying_, Way::Gather}});
    // Goes back through the same seat, with a tilt of the head at 0.55, so getting up takes as
    // many stations as falling.
    once("rise", {{0, lying_},
                  {0.3f, seat},
                  {0.55f, changed(seat,
                                  [](Stance& s) {
                                      s[B::Head] = {6, 26, -16};
                                  })},
                  {0.85f, as([](Stance& s) { s.stretch = 0.82f, s[B::Chest].x = 34; })},
                  {1.15f, r}});
}

// Elegant in every finger; but when she wins, she is the announcer at the ring.
void Actor::liora()
{
    // The weight rests on one side: the hips tilt by 4, the chest by -6 against them and the head
    // by 5 back again. swaying() below plays with just these three.
    ready_ = as([](Stance& s) {
        s.shift.x = 0.9f, s.shift.y = 0, s[B::Hips].z = 4, s[B::Chest] = {-2, 6, -6}, s[B::Head] = {-3, 8, 5};
        s.foot_l = {0.4f, 0, 2.5f}, s.foot_r = {-0.6f, 0, -1.5f}, s.aim = {4, 0, 8};
        s[B::ArmL] = {-8, 0, 44}, s[B::ForearmL] = {-24, 0, 30}, s[B::ArmR] = {-30, 0, -44};
        s[B::ForearmR] = {-30, 0, 0};
    });
    common();
    const Stance& r = ready_;
    // Hips, chest and head always move in turn against each other; at 1.2 the hips go by -6, the
    // chest by 7.2 and the head by -8.4. Changing one sign alone would bend her like a reed.
    const auto swaying = [&](float by) {
        return as([=](Stance& s) {
            s.shift.x -= 1.2f * by, s[B::Hips].z -= 5 * by, s[B::Chest].z += 6 * by, s[B::Head].z -= 7 * by;
            s.breath = 0.5f * by;
            s[B::ArmL].z += 12 * by, s[B::ForearmL].z += 10 * by, s.aim.z -= 8 * by;
        });
    };
    // One slow shift of the weight and back in 3.0; the values 0.6, 1.2, 0.6 keep it even.
    again("idle", {{0, r},
                   {0.75f, swaying(0.6f), Way::Flow},
                   {1.5f, swaying(1.2f), Way::Flow},
                   {2.25f, swaying(0.6f), Way::Flow},
                   {3.0f, r, Way::Flow}});
    // A curtsey to nobody in particular
    const Stance curtsey = as([](Stance& s) {
        // The right foot goes behind and across the left one. The same stance is the beginning of
        // her cast, where it gathers strength for the turn.
        s.stretch = 0.88f, s.shift.y = -2.4f, s.foot_r = {2, 0, -6}, s[B::Chest] = {16, 6, 0}, s[B::Head] = {10, 8, -8};
        s[B::ArmL] = {6, 0, 84}, s[B::ForearmL] = {0, 0, 12}, s[B::ArmR] = {6, 0, -84}, s.aim = {0, 0, 30};
    });
    once("fidget", {{0, r}, {0.5f, curtsey}, {0.9f, curtsey}, {1.4f, r}});
    // Magic is a dance: one turn on the toes with the staff high, then it is told where to go.
    const auto turning = [&](float turn, float rise) {
        // Straightens the hips and sets the shift anew, so that her leaning stance does not make
        // the turn wobble. The right arm holds the staff up, and the right leg is drawn in.
        return as([=](Stance& s) {
            s.hold = 0, s.shift = {0, rise, 0}, s.stretch = 1.08f, s[B::Body].y = turn, s[B::Hips].z = 0;
            s[B::Chest] = {-8, 0, 0};
            s[B::Head] = {-10, 0, 0}, s[B::ArmR] = {-20, 0, -136}, s[B::ArmL] = {-20, 0, 106};
            s[B::ForearmL] = {0, 0, 10};
            s[B::LegR] = {-22, 0, 10}, s[B::ShinR].x = 64, s.aim = {0, 0, 0};
        });
    };
    // Takes the throw out of the shared cast, which common() has just built from her own stance.
    // It must be read before the act of that name is replaced below. The 360 continues the turn
    // that comes before it.
    const Stance pointing = changed(beat("cast", 4), [](Stance& s) {
        s[B::Body].y = 360, s[B::Hips].z = 0, s[B::ArmL] = {30, 0, 90};
    });
    // Needed for the last beat as well: the ready stance with 0 would make her spin back at the
    // end.
    const auto around = [](const Stance& s) { return changed(s, [](Stance& t) { t[B::Body].y = 360; }); };
    // Half round at 0.42, all round at 0.64, and from there the turn stays at 360 while the arm
    // points and comes down.
    once("cast", {{0, r},
                  {0.18f, curtsey},
                  {0.42f, turning(170, 3), Way::Gather},
                  {0.64f, turning(360, 3.4f), Way::Burst},
                  {0.76f, pointing, Way::Gather},
                  {1.10f, changed(pointing, [](Stance& s) { s.aim.x += 6, s.shift.z += 0.6f; })},
                  {1.45f, around(r)}});
    // "In the right corner ...!": the staff is her microphone, the other hand calls the winner down from the sky.
    const Stance speaks = as([](Stance& s) {
        // The stance from which calls and sweeps are made; whatever they do not set, such as the
        // feet, stays the same, so she keeps her place on the stage.
        s.foot_l = {4, 0, 2}, s.foot_r = {-4, 0, -1}, s.shift = {0, -0.5f, 0}, s[B::Hips].z = 0;
        s[B::Chest] = {14, 8, 6}, s[B::Head] = {-2, 8, -8}, s[B::ArmR] = {-62, 0, 0}, s[B::ForearmR] = {-70, 0, 24};
        s.aim = {-24, 0, -16};
        s[B::ArmL] = {-20, 0, 60}, s[B::ForearmL] = {-70, 0, 0};
    });
    // Leans back by 16 where she bent forward by 14 before, and the free arm opens upwards; the
    // difference makes the call.
    const Stance calls = changed(speaks, [](Stance& s) {
        s.stretch = 1.08f, s[B::Chest] = {-16, 14, -8}, s[B::Head] = {-16, 8, -4}, s[B::ArmL] = {-14, 0, 108};
        s[B::ForearmL] = {0, 0, 24};
        s.aim = {-40, 0, -10};
    });
    const Stance sweeps = changed(speaks, [](Stance& s) {
        s.shift.x = 3, s[B::Chest] = {8, 30, 8}, s[B::Head] = {-8, -2, 6}, s[B::ArmL] = {-50, 0, 92};
        s[B::ForearmL] = {0, 0, 0};
    });
    // Speaks, calls and sweeps her arm across, with a pause at each. The end is the speaking
    // stance again, where "cheer" takes over.
    once("win", {{0, r},
                 {0.22f, speaks, Way::Burst},
                 {0.55f, changed(speaks, [](Stance& s) { s[B::Chest].x += 6, s[B::Head].z = 8; })},
                 {0.80f, calls, Way::Burst},
                 {1.45f, changed(calls, [](Stance& s) { s[B::ArmL].z -= 12; })},
                 {1.70f, sweeps, Way::Burst},
                 {2.2f, sweeps},
                 {2.45f, speaks}});
    again("cheer", {{0, speaks},
                    {0.35f, changed(speaks, [](Stance& s) { s[B::Chest].z = -6, s[B::Head].z = 8, s.shift.x = 1.5f; }),
                     Way::Flow},
                    {0.7f, speaks, Way::Flow},
                    {0.95f, calls, Way::Burst},
                    {1.5f, calls},
                    {1.8f, speaks}});
    // Takes the announcer's stances instead of the shared turn in the air. As the beats alone are
    // assigned, the act still plays once.
    beats("over") = {{0, r},   {0.2f, speaks, Way::Burst}, {0.5f, speaks}, {0.72f, calls, Way::Burst}, {1.45f, calls},
                     {1.8f, r}};
    // Sinks down as on a stage
    const Stance faint = as([](Stance& s) {
        s[B::Chest] = {-20, 10, 8}, s[B::Head] = {-20, 10, 12}, s[B::ArmL] = {-90, 0, 30};
        s[B::ForearmL] = {-112, 0, -20}, s.shift.z -= 3;
        s[B::ArmR] = {-10, 0, -100}, s.aim = {0, 0, 70};
    });
    // A copy, since the beats are replaced in the next statement while parts of the old ones are
    // used. Beat 2 is the shared stance on the knees.
    const Beats fall = beats("fall");
    // The faint is held until 0.46 and the knees until 0.88, so she sinks in two stages and lies
    // at 1.18, a little later than the shared fall.
    beats("fall") = {fall[0],
                     {0.22f, faint, Way::Burst},
                     {0.46f, faint},
                     {0.76f, fall[2].stance, Way::Gather},
                     {0.88f, fall[2].stance},
                     {1.18f, lying_}};
}

// Exact: few movements, each of them at once, and then she stands like a statue.
void Actor::brenna()
{
    // Feet one behind the other, hips and chest turned slightly, the head at 20 towards the enemy.
    // The shared acts take this over through common().
    ready_ = as([](Stance& s) {
        s[B::Hips].y = -6, s[B::Chest] = {2, -4, 0}, s[B::Head] = {-2, 20, 0};
        s.foot_l = {0.5f, 0, 4}, s.foot_r = {-1.5f, 0, -3.5f}, s.shift.y = -0.4f, s.aim = {6, 0, 14};
        s[B::ArmL] = {-40, 0, 14}, s[B::ForearmL] = {-40, 0, 0}, s[B::ArmR] = {-44, 0, -56};
        s[B::ForearmR] = {-30, 0, 0};
    });
    common();
    const Stance& r = ready_;
    // She herself only breathes; cape and tail do the moving. They swing to one side at 1.3 and to
    // the other at 2.0, and the long way back to 3.2 is her stillness.
    again("idle", {{0, r},
                   {1.3f, as([](Stance& s) {
                        s.breath = 0.45f, s[B::Cape] = {14, 0, 6}, s[B::Tail] = {6, 0, 6};
                    }),
                    Way::Flow},
                   {2.0f, as([](Stance& s) {
                        s.breath = 0.3f, s[B::Cape] = {4, 0, -5}, s[B::Tail] = {0, 0, -5};
                    }),
                    Way::Flow},
                   {3.2f, r, Way::Flow}});
    // Looks along what she holds, as along a blade
    const Stance along = as([](Stance& s) {
        s[B::ArmR] = {-70, 0, -30}, s[B::ForearmR] = {-40, 0, 24}, s[B::Head] = {4, 14, 0}, s[B::Chest].y = 10;
        s.aim = {84, 0, 0};
    });
    // Two short movements of 0.16 with a long look between them. The other heroes' fidgets flow;
    // the sudden ways in and out are what sets hers apart.
    once("fidget", {{0, r}, {0.16f, along, Way::Burst}, {0.8f, along}, {0.96f, r, Way::Burst}});
    // Feet and shift are all set to 0, so she stands upright with closed heels whatever her ready
    // stance was.
    const Stance salute = as([](Stance& s) {
        s.foot_l = s.foot_r = s.shift = vec3(0), s[B::Hips].y = 0, s[B::Chest] = {-4, 8, 0}, s[B::Head] = {2, 10, 0};
        s.aim = {0, 0, 0};
        s[B::ArmL] = {-4, 0, 14}, s[B::ForearmL] = {-10, 0, 0}, s[B::ArmR] = {-64, 0, -14};
        s[B::ForearmR] = {-70, 0, 18};
    });
    const Stance lowered = changed(salute, [](Stance& s) {
        s[B::ArmR] = {-8, 0, -50}, s[B::ForearmR] = vec3(0), s[B::Head].x = 8, s.aim = {140, 0, 40};
    });
    // One cut through the air, the salute, and the blade goes down. She allows herself a nod.
    const Stance cut = as([](Stance& s) {
        s[B::Chest] = {10, 40, 0}, s[B::Head] = {-8, -10, 0}, s[B::ArmR] = {-84, 0, 10}, s[B::ForearmR] = vec3(0);
        s.foot_l.z += 5, s.shift.z += 4;
        s.aim = {96, 0, 0};
    });
    // The arm is raised and the chest turned to -40 by 0.14; the cut takes it to 40 within the
    // next 0.10, and this wide turn in so short a time gives it its force. She ends with the blade
    // lowered, where "cheer" goes on.
    once("win", {{0, r},
                 {0.14f, as([](Stance& s) {
                      s[B::ArmR] = {-40, 0, -130}, s[B::Chest].y = -40, s.aim = {-40, 0, 40};
                  }),
                  Way::Burst},
                 {0.24f, cut, Way::Gather},
                 {0.55f, cut},
                 {0.72f, salute, Way::Burst},
                 {1.3f, salute},
                 {1.45f, lowered, Way::Burst}});
    // A breath that moves the cape, at 1.2 the nod, with the head from 8 to 18, and then nothing
    // at all for a full 1.0 before it begins again.
    again("cheer", {{0, lowered},
                    {1.0f,
                     changed(lowered,
                             [](Stance& s) {
                                 s.breath = 0.5f, s[B::Cape] = {12, 0, 6};
                             }),
                     Way::Flow},
                    {1.2f, changed(lowered, [](Stance& s) { s[B::Head].x = 18; })},
                    {1.4f, lowered},
                    {2.4f, lowered}});
    // The salute comes first here and the cut last, the reverse of "win". The chest drifts by 3
    // while she holds the cut, so that she does not look frozen.
    beats("over") = {{0, r},
                     {0.16f, salute, Way::Burst},
                     {0.7f, salute},
                     {0.84f, cut, Way::Gather},
                     {1.5f, changed(cut, [](Stance& s) { s[B::Chest].y += 3; })},
                     {1.75f, r, Way::Burst}};
    // Even beaten she goes down on one knee first, and stays there as long as she can.
    const Stance knee = as([](Stance& s) {
        // One leg bent in front, the other knee on the ground. Three acts use it: she waits like
        // this when weak, rests here as she falls and comes back through it when she rises.
        s.hold = 0, s[B::LegL] = {-82, 0, 4}, s[B::ShinL].x = 84, s[B::LegR] = {2, 0, -4}, s[B::ShinR].x = 88;
        s[B::Chest] = {18, 8, 0}, s[B::Head] = {12, 20, 0}, s[B::ArmR] = {-60, 0, -20}, s[B::ForearmR] = {-10, 0, 0};
        s[B::ArmL] = {-20, 0, 14};
        s.aim = {176, 0, 0}; // leans on it
    });
    // Takes the place of the shared "weak", in which a hero would stand bent.
    again("weak", {{0, knee},
                   {0.7f, changed(knee, [](Stance& s) { s[B::Chest].x += 7, s[B::Head].x -= 10; }), Way::Flow},
                   {1.5f, knee, Way::Flow}});
    // Beat 1 of "hit" is the recoil, so the blow that beats her begins like any other. She holds
    // the knee from 0.32 to 0.78, nearly half of the act.
    once("fall", {{0, r},
                  {0.12f, beat("hit", 1), Way::Burst},
                  {0.32f, knee, Way::Gather},
                  {0.78f, knee},
                  {1.08f, lying_, Way::Gather}});
    // Pauses on the knee until 0.7 and then stands up in one movement.
    once("rise", {{0, lying_}, {0.4f, knee}, {0.7f, knee}, {0.95f, r, Way::Burst}});
}

// Never still; whatever the small inventor does gives sparks.
void Actor::pip()
{
    // Changes little: feet close together, head tilted, the free arm away from the body. All other
    // angles are those from the constructor.
    ready_ = as([](Stance& s) {
        s.foot_l = {1.6f, 0, 1}, s.foot_r = {-1.6f, 0, -1}, s[B::Head].z = 5, s[B::ArmL] = {-30, 0, 50};
        s.aim = {-20, 0, 30};
    });
    common();
    const Stance& r = ready_;
    // With 1 the weight goes to one side and the right foot leaves the ground by 2.4, with -1 the
    // left one. Hips and head tilt against each other, which keeps the hop from looking like a
    // fall.
    const auto bounce = [&](float side) {
        return as([=](Stance& s) {
            s.stretch = 1.05f, s.shift.x = 1.4f * side, s[B::Hips].z = 5 * side, s[B::Head].z = -9 * side;
            s[B::ArmL].z += 16 * side;
            s.foot_l.y = side < 0 ? 2.4f : 0, s.foot_r.y = side > 0 ? 2.4f : 0, s.aim.z -= 12 * side;
        });
    };
    const Stance low = as([](Stance& s) { s.stretch = 0.92f; });
    // Passes through the low stance between the two sides, so each hop pushes off anew. A round
    // takes 0.8, far less than the idle of the others.
    again("idle", {{0, low},
                   {0.2f, bounce(1), Way::Flow},
                   {0.4f, low, Way::Flow},
                   {0.6f, bounce(-1), Way::Flow},
                   {0.8f, low, Way::Flow}});
    // Turns a screw until it bangs
    const auto tinkering = [&](float side) {
        // The side tilts the head by 10 and swings the tool by 40 to either hand, while chest and
        // arms stay bent over the work.
        return as([=](Stance& s) {
            s[B::Chest].x = 26, s[B::Head] = {14, 10, 10 * side}, s[B::ArmL] = {-70, 0, 0};
            s[B::ForearmL] = {-40, 0, 0};
            s[B::ArmR] = {-70, 0, 0}, s.aim = {80, 0, 40 * side};
        });
    };
    // Four turns of the screw, 0.12 apart, and then the bang: the recoil out of "hit", which
    // common() must have built by now. It throws him back after 0.10 and lets him recover slowly
    // until 1.1.
    once("fidget", {{0, r},
                    {0.2f, tinkering(1)},
                    {0.32f, tinkering(-1)},
                    {0.44f, tinkering(1)},
                    {0.56f, tinkering(-1)},
                    {0.66f, beat("hit", 1), Way::Burst},
                    {1.1f, r}});
}

} // namespace

// The actor lives just for this call, and the acts are returned as copies. The name has to be
// written exactly as the constructor compares it, in small letters, or the hero gets the general
// acts alone.
std::vector<Act> battle_acts(const std::string& hero, const std::vector<Held>& arms, bool shield)
{
    return Actor(hero, shield).acts(arms);
}
