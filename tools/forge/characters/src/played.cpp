/*
 * Turns an act, a list of stances at given times, into frames for a figure. For each frame
 * played() blends a stance from the beats around that moment and takes the ends of limbs from
 * slightly earlier. Body then turns the stance into joint turns and sets the figure on the ground,
 * and Swinging lets tail and cape follow as weights on springs. These weights carry their place
 * and speed from one frame to the next, so frames must be computed in order of time.
 */
#define GLM_ENABLE_EXPERIMENTAL
#include "acts.h"

#include <algorithm>
#include <bit>
#include <glm/gtx/quaternion.hpp>

using glm::quat;
using glm::vec3;

namespace {

// A stance is treated as a flat row of floats, so that one loop can blend all its values. Stance
// may therefore hold nothing but floats.
constexpr size_t value_count = sizeof(Stance) / sizeof(float);
using Values = std::array<float, value_count>;

// Takes t from 0 to 1 and returns the share of the way done: at t = 0.5 it is 0.875 for Burst,
// 0.125 for Gather and 0.5 otherwise.
float eased(Way way, float t)
{
    switch (way) {
    case Way::Burst: return 1 - (1 - t) * (1 - t) * (1 - t);
    case Way::Gather: return t * t * t;
    default: return t * t * (3 - 2 * t);
    }
}

// Needs at least one beat, and the beats in order of time. Moments outside the act give its first
// or last stance, but wrap around if it repeats: with a length of 2, -0.5 becomes 1.5.
Stance stance_at(const Act& act, float seconds)
{
    const std::vector<Beat>& beats = act.beats;
    const float length = beats.back().seconds;
    if (act.repeats && length > 0) seconds -= length * std::floor(seconds / length);
    if (seconds <= 0 || beats.size() == 1) return beats.front().stance;
    if (seconds >= length) return beats.back().stance;
    // The search ends at the last beat at the latest, as its time is greater than seconds here.
    size_t next = 1;
    while (beats[next].seconds < seconds) ++next;
    // Neighbours beyond the ends: with five beats in a repeating act, -1 means beat 3 and 5 means
    // beat 1. Otherwise the end beat stands in for them.
    const auto values = [&](long beat) {
        const long last = long(beats.size()) - 1;
        if (act.repeats) beat = beat < 0 ? last - 1 : beat > last ? 1 : beat; // the first is also the last
        return std::bit_cast<Values>(beats[size_t(std::clamp(beat, 0L, last))].stance);
    };
    const long to = long(next);
    const Values a = values(to - 2), b = values(to - 1), c = values(to), d = values(to + 1);
    const float t = (seconds - beats[next - 1].seconds) / (beats[next].seconds - beats[next - 1].seconds);
    Values result;
    for (size_t i = 0; i < value_count; ++i) {
        if (beats[next].way != Way::Flow) {
            result[i] = glm::mix(b[i], c[i], eased(beats[next].way, t));
            continue;
        }
        // A cubic curve from b to c whose slope at each beat is half the step between that beat's
        // neighbours, so movement flows through the beats without a stop.
        const float in = (c[i] - a[i]) / 2, out = (d[i] - b[i]) / 2, t2 = t * t, t3 = t2 * t;
        result[i] = (2 * t3 - 3 * t2 + 1) * b[i] + (t3 - 2 * t2 + t) * in + (3 * t2 - 2 * t3) * c[i] + (t3 - t2) * out;
    }
    return std::bit_cast<Stance>(result);
}

// The ends of limbs come a little late.
float lag(Bone bone)
{
    // In seconds. Bones not named here keep to the stance's own time.
    switch (bone) {
    case Bone::Head: return 0.035f;
    case Bone::ForearmL:
    case Bone::ForearmR: return 0.045f;
    case Bone::ArmL:
    case Bone::ArmR: return 0.015f;
    default: return 0;
    }
}

// A turn that brings a limb hanging down into a direction, its front as far to `front` as it can be.
quat pointing(vec3 down, vec3 front)
{
    // Limbs hang along -y, so y points back up the limb. `front` must not be parallel to `down`,
    // or x has no direction.
    const vec3 y = -down, x = glm::normalize(glm::cross(y, front));
    return glm::quat_cast(glm::mat3(x, y, glm::cross(x, y)));
}

// Hair or cape: a weight on a string behind a joint.
struct Swinging {
    Bone bone;
    vec3 rest; // direction from the joint
    float length, stiffness, drag;
    bool behind; // never falls before the body
    // Both in the space of the figure, not of the parent, so the weight stays behind when the body
    // moves.
    vec3 at{0}, speed{0};
    bool started = false;

    // Moves the weight on by one frame and returns the bone's turn against its parent. `turns`
    // only moves the home to which the spring pulls.
    quat step(const quat& parent, vec3 joint, vec3 turns)
    {
        const quat wanted = parent * rotation_of(turns);
        const vec3 home = joint + wanted * rest * length;
        // Without this the weight would fly in from the origin.
        if (!started) at = home, speed = vec3(0), started = true;
        // Short steps, with speed changed before place, keep the stiff spring from building up
        // ever wider swings.
        constexpr int steps = 6;
        for (int i = 0; i < steps; ++i) {
            speed += (stiffness * (home - at) - drag * speed) / (frames_a_second * steps);
            at += speed / (frames_a_second * steps);
        }
        vec3 way = glm::inverse(parent) * glm::normalize(at - joint);
        // z points forwards, so this limits how far the weight can come to the front of its rest.
        if (behind) way.z = std::min(way.z, rest.z + 0.02f);
        return glm::rotation(rest, glm::normalize(way));
    }
};

// Keeps a reference to the figure's skeleton, so the figure must outlive it.
class Body {
public:
    explicit Body(const Figure& figure) : skeleton_(figure.skeleton)
    {
        for (const Part& part : figure.parts) {
            // These parts do not count as touching the ground; otherwise a low hand or a trailing
            // cape would lift the whole body.
            const bool hangs = part.bone == Bone::Tail || part.bone == Bone::Cape || part.bone == Bone::ForearmL ||
                               part.bone == Bone::ForearmR;
            for (size_t i = 0; i < part.vertices.size() && !hangs; i += 3)
                solid_.emplace_back(part.bone, part.vertices[i].position);
        }
    }

    // A hold of 1 keeps the feet at their given places, 0 rests the figure on its lowest solid
    // point, and values between blend the two.
    Frame pose(Stance stance)
    {
        Frame frame;
        for (size_t i = 0; i < bone_count; ++i) frame.turns[i] = rotation_of(stance.turns[i]);
        frame.breath = stance.breath;
        // Keeps the volume: a stretch of 1.21 makes the figure 1 / 1.1 as wide and as deep.
        frame.size = {1 / std::sqrt(stance.stretch), stance.stretch, 1 / std::sqrt(stance.stretch)};
        frame.shift = stance.shift;
        if (stance.hold > 0) stand(frame, stance);
        if (stance.hold < 1) {
            float low = 1e9f;
            const auto [turns, places] = placed(frame);
            for (const auto& [bone, at] : solid_)
                low = std::min(low, (places[size_t(bone)] + turns[size_t(bone)] * (at - skeleton_[bone])).y);
            // `low` already contains the shift, so with a hold of 0 the lowest point ends exactly
            // at the height shift.y above the ground.
            frame.shift.y += (stance.shift.y - low) * (1 - stance.hold);
        }
        return frame;
    }

    // Turn and place of all joints, without size.
    std::pair<std::array<quat, bone_count>, std::array<vec3, bone_count>> placed(const Frame& frame) const
    {
        std::array<quat, bone_count> turns;
        std::array<vec3, bone_count> places;
        // Parents must come before their children in Bone, because their results are read here.
        for (size_t i = 0; i < bone_count; ++i) {
            const size_t parent = size_t(bone_infos[i].parent);
            turns[i] = i ? turns[parent] * frame.turns[i] : frame.turns[i];
            places[i] = i ? places[parent] + turns[parent] * (skeleton_.joints[i] - skeleton_.joints[parent])
                          : skeleton_.joints[i] + frame.shift;
        }
        return {turns, places};
    }

private:
    // Bends the legs so that the feet stay, and lowers the body if they are too far away.
    void stand(Frame& frame, const Stance& stance) const
    {
        struct Leg {
            Bone thigh, shin;
            vec3 foot;
        };
        // The feet's places on the ground, y = 0, straight below the shin joints at rest.
        const vec3 ankle_l = skeleton_[Bone::ShinL] * vec3(1, 0, 1), ankle_r = skeleton_[Bone::ShinR] * vec3(1, 0, 1);
        const Leg legs[]{{Bone::LegL, Bone::ShinL, ankle_l + stance.foot_l},
                         {Bone::LegR, Bone::ShinR, ankle_r + stance.foot_r}};
        // A little less than the straight leg, so that the knee keeps a slight bend.
        const float thigh = skeleton_[Bone::LegL].y - skeleton_[Bone::ShinL].y, shin = skeleton_[Bone::ShinL].y,
                    reach = 0.998f * (thigh + shin);
        float lower = 0;
        auto [turns, places] = placed(frame);
        for (const Leg& leg : legs) {
            const vec3 way = places[size_t(leg.thigh)] - leg.foot;
            // The limit keeps the root below real when a foot is very far aside. With a reach of
            // 20 and a hip 18 above and 12 beside the foot, the root is 16 and the body sinks by
            // 2.
            const float aside = std::min(way.x * way.x + way.z * way.z, reach * reach * 0.8f);
            lower = std::max(lower, way.y - std::sqrt(reach * reach - aside));
        }
        frame.shift.y -= lower * stance.hold;
        // The hips have moved, so the joints must be placed again.
        std::tie(turns, places) = placed(frame);
        const quat hips = turns[size_t(Bone::Hips)];
        for (const Leg& leg : legs) {
            const vec3 hip = places[size_t(leg.thigh)];
            // Within these limits thigh, shin and distance always form a triangle.
            const float far = std::clamp(glm::length(leg.foot - hip), std::abs(thigh - shin) + 0.1f, reach);
            const vec3 way = glm::normalize(leg.foot - hip), front = glm::normalize(hips * vec3(0, 0.15f, 1));
            const vec3 knee_side = glm::normalize(front - way * glm::dot(front, way));
            // The law of cosines: with thigh and shin 10 and the foot 16 away, the knee lies 8
            // along the way and 6 to the front.
            const float along = (thigh * thigh + far * far - shin * shin) / (2 * far);
            const vec3 knee = way * along + knee_side * std::sqrt(std::max(0.0f, thigh * thigh - along * along));
            const quat upper = pointing(glm::normalize(knee), front),
                       under = pointing(glm::normalize(way * far - knee), front);
            const auto blend = [&](Bone bone, const quat& turn) {
                quat& own = frame.turns[size_t(bone)];
                own = glm::slerp(own, turn, stance.hold);
            };
            // Both turns were found in the figure's space, but a frame wants them against the
            // parent.
            blend(leg.thigh, glm::inverse(hips) * upper);
            blend(leg.shin, glm::inverse(upper) * under);
        }
    }

    const Skeleton& skeleton_;
    std::vector<std::pair<Bone, vec3>> solid_;
};

} // namespace

// Returns the frames from the start to the end, both included, so even an act of length 0 gives
// two.
std::vector<Frame> played(const Act& act, const Figure& figure)
{
    static_assert(sizeof(Stance) == value_count * sizeof(float));
    Body body(figure);
    Swinging swinging[]{{Bone::Tail, glm::normalize(vec3(0, -1, -0.35f)), 12, 150, 11, true},
                        {Bone::Cape, glm::normalize(vec3(0, -1, -0.12f)), 16, 110, 10, true}};
    const float length = act.beats.back().seconds;
    const int count = std::max(1, int(std::lround(length * frames_a_second)));
    std::vector<Frame> frames;
    // A repeating act runs three times and keeps the last round; the weights go on swinging from
    // round to round.
    for (int round = act.repeats ? 0 : 2; round < 3; ++round) { // what swings finds its rhythm first
        frames.clear();
        for (int i = 0; i <= count; ++i) {
            const float seconds = length * float(i) / float(count);
            Stance stance = stance_at(act, seconds);
            // The lag fades out over the last 0.1 seconds, so that an act that does not repeat
            // ends exactly in its last stance.
            const float late = act.repeats ? 1 : std::min(1.0f, (length - seconds) / 0.1f);
            for (size_t bone = 0; bone < bone_count; ++bone)
                if (const float by = lag(Bone(bone)) * late; by > 0)
                    stance.turns[bone] = stance_at(act, seconds - by).turns[bone];
            Frame frame = body.pose(stance);
            const auto [turns, places] = body.placed(frame);
            for (Swinging& one : swinging) {
                // A step here would move the weights twice for the same moment, as the next round
                // starts with it.
                if (act.repeats && i == count) break; // the first frame again
                const size_t parent = size_t(bone_infos[size_t(one.bone)].parent);
                frame.turns[size_t(one.bone)] =
                    one.step(turns[parent], places[size_t(one.bone)], stance.turns[size_t(one.bone)]);
            }
            const vec3 aim = stance_at(act, seconds - 0.03f * late).aim;
            // The aim is given against the body; taking out the forearm's turn keeps the held
            // thing's direction whatever the arm does.
            frame.grip = glm::inverse(turns[size_t(Bone::ForearmR)]) * turns[size_t(Bone::Body)] * rotation_of(aim);
            frames.push_back(frame);
        }
        // Closes the loop without a jump in tail and cape.
        if (act.repeats) frames.back() = frames.front();
    }
    return frames;
}
