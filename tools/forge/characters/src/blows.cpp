/*
 * Turns a hero's ready stance and the name of a manner into the timed beats of one strike. First a
 * drawn-back and a lunging stance are derived from the ready one; each manner then changes copies
 * of these, so whatever it leaves alone still comes from the hero's own ready stance. Six manners
 * yield just three poses, which share one timing laid down at the end. Swinging and shooting need
 * other timings and return their whole list of beats.
 */
#include "blows.h"

#include <map>
#include <stdexcept>

using glm::vec3;

namespace {

using B = Bone;
using Beats = std::vector<Beat>;

// The blow lands where the game counts it, a little after half a second.
constexpr float ready_at = 0.30f, blow_at = 0.54f;

// What every way to strike begins with: at ease, drawn back, and far in front.
struct Start {
    // Both drawn and lunge are changes of ready, not of each other, so nothing set for drawing
    // back leaks into the lunge.
    Stance ready, drawn, lunge;
};
// In each manner `after` is a change of `blow`, so a new value in `blow` also moves the
// follow-through unless `after` sets it again.
struct Blow {
    Stance back, blow, after;
};

Blow slash(const Start& from)
{
    const Stance back = changed(from.drawn, [](Stance& s) {
        // The head turns against the chest, 46 against -44, so that the face stays on the foe
        // while the body winds up. The other manners pair these two angles in the same way.
        s[B::Chest] = {-12, -44, 0}, s[B::Head] = {0, 46, 0}, s[B::ArmR] = {-50, 0, -128};
        s[B::ForearmR] = {0, 0, -20};
        s[B::ArmL] = {-80, 0, 10}, s.aim = {-50, 0, 46};
    });
    const Stance blow = changed(from.lunge, [](Stance& s) {
        s[B::Chest] = {24, 40, 0}, s[B::ArmR] = {-84, 0, -6}, s[B::ForearmR] = vec3(0), s.aim = {108, 0, -10};
    });
    const Stance after = changed(blow, [](Stance& s) {
        // Relative to the blow: the chest turns on from 40 to 56, so the cut runs through its
        // target instead of stopping there.
        s[B::Chest].y += 16, s[B::ArmR] = {-56, 0, 40}, s.aim = {130, -50, -20};
    });
    return {back, blow, after};
}

Blow thrust(const Start& from)
{
    // The aim is 88 here and 92 in the blow, so the point stays nearly level and the arm does the
    // work: upper arm and forearm fold to 46 and -96, then stretch to -92 and 0.
    const Stance back = changed(from.drawn, [](Stance& s) {
        s[B::Chest] = {4, -50, 0}, s[B::Head] = {-4, 50, 0}, s[B::ArmR] = {46, 0, -40};
        s[B::ForearmR] = {-96, 0, 0};
        s[B::ArmL] = {-88, 0, 0}, s[B::ForearmL] = vec3(0), s.aim = {88, 0, 0};
    });
    const Stance blow = changed(from.lunge, [](Stance& s) {
        // Added to the lunge, which already moved the body 10 and the left foot 12 ahead of ready:
        // 13 and 14 in the end.
        s.shift.z += 3, s.foot_l.z += 2, s[B::Chest] = {16, 46, 0}, s[B::ArmR] = {-92, 0, 0};
        s[B::ForearmR] = vec3(0), s.aim = {92, 0, 0};
    });
    const Stance after = changed(blow, [](Stance& s) { s.shift.z += 1, s[B::Chest].y += 4; });
    return {back, blow, after};
}

Blow smash(const Start& from)
{
    const Stance back = changed(from.drawn, [](Stance& s) {
        // The leap lives in this pose alone. Height and `hold` are set here and not in the blow,
        // which starts from the lunge and so falls back to the values of the ready stance. The
        // forward shift is set outright to 3 and replaces the -5 of the drawn stance.
        s.hold = 0, s.shift.y = 13, s.shift.z = 3, s.stretch = 1.1f, s[B::LegL] = {-40, 0, 6};
        s[B::LegR] = {14, 0, -6};
        s[B::ShinL].x = 80, s[B::ShinR].x = 84, s[B::Chest] = {-24, 0, 0}, s[B::Head] = {4, 12, 0};
        s[B::ArmR] = {-60, 0, -140}, s[B::ArmL] = {-60, 0, 140}, s.aim = {-62, 0, 10};
    });
    const Stance blow = changed(from.lunge, [](Stance& s) {
        s.stretch = 0.8f, s[B::Chest] = {40, 10, 0}, s[B::Head] = {-26, 0, 0}, s[B::ArmR] = {-64, 0, 0};
        s[B::ArmL] = {-64, 0, 0};
        s[B::ForearmR] = s[B::ForearmL] = vec3(0), s.aim = {112, 0, 0};
    });
    const Stance after = changed(blow, [](Stance& s) { s.stretch = 0.9f, s.aim.x = 104; });
    return {back, blow, after};
}

// Once around oneself
Beats turn_round(const Start& from)
{
    const Stance back = changed(from.drawn, [](Stance& s) {
        s[B::Chest] = {0, -60, 0}, s[B::Head] = {0, 50, 0}, s[B::ArmR] = {-20, 0, -86}, s[B::ForearmR] = vec3(0);
        s.aim = {-30, 0, 84};
    });
    const Stance blow = changed(from.lunge, [](Stance& s) {
        // The whole turn happens between 0.34 and 0.54 seconds, as the wind-up is held until then
        // and keeps the body's own angle.
        s[B::Body].y = 360, s[B::Chest] = {8, 50, 0}, s[B::ArmR] = {-88, 0, 0}, s[B::ForearmR] = vec3(0);
        s.aim = {92, 0, 0};
    });
    const Stance after = changed(blow, [](Stance& s) { s[B::Body].y = 384, s.aim = {96, -30, 0}; });
    // Ends at 360, which looks like 0. From the 384 of the follow-through that is 24 degrees back;
    // with a plain ready stance here the angles would run back through the whole turn.
    const Stance home = changed(from.ready, [](Stance& s) { s[B::Body].y = 360; });
    return {{0, from.ready}, {0.24f, back}, {0.34f, back}, {blow_at, blow, Way::Soft}, {0.72f, after, Way::Burst},
            {1.12f, home}};
}

Beats shoot(const Start& from)
{
    // Starts from ready, not from drawn, and sets both feet outright, so the archer stands
    // sideways wherever the feet were before.
    const Stance back = changed(from.ready, [](Stance& s) {
        s.foot_l = {1, 0, -4}, s.foot_r = {-1, 0, 5}, s[B::Chest] = {-4, 52, 0}, s[B::Head] = {0, -46, -4};
        s.stretch = 0.96f;
        s[B::ArmR] = {-90, -50, 0}, s[B::ForearmR] = vec3(0), s[B::ArmL] = {-84, 0, 30};
        s[B::ForearmL] = {-70, 0, -70}, s.aim = {0, 0, 0};
    });
    const Stance blow = changed(back, [](Stance& s) {
        s.shift.z -= 3, s.stretch = 1.03f, s[B::Chest].x = -14, s[B::ArmL] = {20, 0, 96};
        s[B::ForearmL] = vec3(0), s.aim = {-14, 0, 10};
    });
    // The draw tightens a little until 0.44, the left forearm going from -70 to -90, and the
    // release follows within 0.04 seconds. It comes 0.06 before `blow_at`, and its pose is kept
    // until 0.80.
    return {{0, from.ready},
            {0.26f, back, Way::Burst},
            {0.44f, changed(back, [](Stance& s) { s[B::ForearmL].x -= 20, s.shift.z -= 0.8f; })},
            {0.48f, blow, Way::Gather},
            {0.80f, blow},
            {1.1f, from.ready}};
}

Blow sing(const Start& from)
{
    const Stance back = changed(from.ready, [](Stance& s) {
        s[B::Chest] = {-14, 10, 0}, s[B::Head] = {-14, 6, 0}, s.stretch = 1.05f, s[B::ArmR] = {-60, 0, 0};
        s[B::ForearmR] = {-90, 0, 20};
        s[B::ArmL] = {-20, 0, 60}, s.aim = {-30, 0, 0};
    });
    // Built on the wind-up, not on the lunge: the step is just 3 for the body and 4 for the foot,
    // and the right arm stays where the wind-up put it.
    const Stance blow = changed(back, [](Stance& s) {
        s.shift.z += 3, s.foot_l.z += 4, s.stretch = 0.92f, s[B::Chest] = {28, 6, 0}, s[B::Head] = {-12, 8, -8};
        s[B::ArmL] = {-30, 0, 120}, s.aim = {24, 0, -10};
    });
    const Stance after = changed(blow, [](Stance& s) { s[B::Chest].z = 8, s[B::ArmL].z = 136, s[B::Head].z = 8; });
    return {back, blow, after};
}

// The line flies far behind, then far ahead
Blow cast_line(const Start& from)
{
    const Stance back = changed(from.drawn, [](Stance& s) {
        s[B::Chest] = {-22, -20, 0}, s[B::Head] = {4, 30, 0}, s[B::ArmR] = {-60, 0, -130};
        s[B::ArmL] = {-60, 0, 90}, s.aim = {-84, 0, 10};
    });
    const Stance blow = changed(from.lunge, [](Stance& s) {
        s[B::Chest] = {22, 26, 0}, s[B::ArmR] = {-88, 0, -10}, s[B::ForearmR] = vec3(0), s.aim = {78, 0, 0};
    });
    // From the lunge's 10 the body returns to 7, and the chest tips from 22 to -8.
    const Stance after = changed(blow, [](Stance& s) { s[B::Chest].x = -8, s.shift.z -= 3, s.aim.x = 30; }); // pulls
    return {back, blow, after};
}

Blow wave(const Start& from)
{
    const Stance back = changed(from.drawn, [](Stance& s) {
        s[B::Chest] = {-10, -24, 0}, s[B::Head] = {-4, 34, 0}, s[B::ArmR] = {-30, 0, -126};
        s[B::ArmL] = {-30, 0, 80}, s.stretch = 1.05f;
        s.aim = {-16, 0, 34};
    });
    const Stance blow = changed(from.lunge, [](Stance& s) {
        // Takes back part of the lunge: the body ends 7 ahead of ready instead of 10, the left
        // foot 8 instead of 12.
        s.shift.z -= 3, s.foot_l.z -= 4, s[B::Chest] = {16, 32, 0}, s[B::ArmR] = {-92, 0, -8};
        s[B::ForearmR] = vec3(0), s.aim = {76, 0, 0};
    });
    const Stance after = changed(blow, [](Stance& s) { s[B::ArmR].x -= 10, s.aim.x -= 16; });
    return {back, blow, after};
}

// Holds only the manners that fit the common timing. A new one with three poses needs just an
// entry here; one with its own beats must be picked out in `strike` before the search.
const std::map<std::string, Blow (*)(const Start&)> blows{{"slash", slash}, {"thrust", thrust},  {"smash", smash},
                                                          {"sing", sing},   {"cast", cast_line}, {"wave", wave}};

}

// Throws for an unknown manner. The beats must stay in order of time, and they begin and end at
// ease so that the clip joins the stance around it.
std::vector<Beat> strike(const Stance& ready, const std::string& manner)
{
    const Start from{
        ready, changed(ready, [](Stance& s) { s.shift.z -= 5, s.foot_r.z -= 3, s.foot_l.y = 2, s.stretch = 0.95f; }),
        changed(ready, [](Stance& s) {
            s.shift.z += 10, s.foot_l.z += 12, s.foot_l.x += 1, s.foot_r.z += 2, s[B::Head] = {-14, -6, 0};
            s[B::ArmL] = {46, 0, 56}, s[B::ForearmL] = {-10, 0, 0};
        })};
    if (manner == "swing") return turn_round(from);
    if (manner == "shoot") return shoot(from);
    const auto found = blows.find(manner);
    if (found == blows.end()) throw std::runtime_error("nobody strikes by " + manner);
    const auto [back, blow, after] = found->second(from);
    // A slow second wind-up before the blow: 1 further back and the weapon tilted 10 more, as from
    // -50 to -60 for a slash. A thrust keeps its aim, or its point would leave the level line.
    const Stance deeper = changed(back, [&](Stance& s) { s.shift.z -= 1, s.aim.x -= manner == "thrust" ? 0 : 10; });
    // With the constants put in, the beats lie at 0, 0.26, 0.42, 0.54, 0.74, 0.84 and 1.15. The
    // follow-through stands twice so that it is held for a tenth of a second.
    return {{0, ready},
            {ready_at - 0.04f, back, Way::Burst},
            {blow_at - 0.12f, deeper},
            {blow_at, blow, Way::Gather},
            {0.74f, after, Way::Burst},
            {0.84f, after},
            {1.15f, ready}};
}
