/*
 * Turns parameters into clips and clips into poses of the nodes. Setting a parameter finds a clip
 * through the motions and the variants, and play() keeps the stance of that moment. frame() then
 * moves the time on, decides what follows an ended clip, samples the channels and blends from the
 * kept stance. The clip to return to is that of the last entry in lasting_, or idle_ when no bool
 * is true. Nodes are held as bare pointers and must live as long as the Animator is used. The
 * curves at the end stand apart from this.
 */
#include "engine/animation.h"

#include "engine/scene.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <glm/gtc/constants.hpp>

namespace engine {

namespace {

using Path = AnimationClip::Channel::Path;
constexpr float blend_seconds = 0.12f;

constexpr unsigned bit(Path path) { return 1u << static_cast<unsigned>(path); }
// The vector keeps w last, while the constructor of the quaternion takes it first.
Quat to_quat(Vec4 v) { return Quat(v.w, v.x, v.y, v.z); }

Vec4 sample(const AnimationClip::Channel& channel, float at)
{
    // The first key later than the time, so the two keys around it never share a time and the
    // division holds. With keys at 0, 0.5 and 1, a time of 0.6 lies a fifth of the way from the
    // second to the third. Times must ascend, and a channel needs at least one key.
    const auto next = std::ranges::upper_bound(channel.times, at);
    if (next == channel.times.begin()) return channel.values.front();
    if (next == channel.times.end()) return channel.values.back();
    const auto key = static_cast<std::size_t>(next - channel.times.begin());
    const float share = (at - channel.times[key - 1]) / (channel.times[key] - channel.times[key - 1]);
    const Vec4 from = channel.values[key - 1], to = channel.values[key];
    if (channel.path != Path::rotation) return glm::mix(from, to, share);
    const Quat turn = glm::slerp(to_quat(from), to_quat(to), share);
    return {turn.x, turn.y, turn.z, turn.w};
}

// Its last pose is its first one, so it can go on and on.
bool closes(const AnimationClip& clip)
{
    return std::ranges::all_of(clip.channels, [](const AnimationClip::Channel& channel) {
        const Vec4 first = channel.values.front(), last = channel.values.back();
        // A rotation and its negative are the same turn, so either one closes.
        return glm::length(first - last) < 1e-3f ||
               (channel.path == Path::rotation && glm::length(first + last) < 1e-3f);
    });
}

}

Animator::Animator(std::vector<Object*> nodes, ClipsPtr clips)
    : nodes_(std::move(nodes)), clips_(clips ? std::move(clips) : std::make_shared<std::vector<AnimationClip>>()),
      moved_(nodes_.size())
{
    // The nodes must stand as the model was made, because frame() falls back to this pose wherever
    // a clip says nothing.
    for (const Object* node : nodes_) rest_.push_back({node->position, node->scale, node->rotation});
    for (const AnimationClip& clip : *clips_)
        for (const AnimationClip::Channel& channel : clip.channels)
            moved_.at(static_cast<std::size_t>(channel.node)) |= bit(channel.path);
    // The motions are not set yet, so this looks for a clip of that very name.
    idle_ = find_clip("idle");
    if (idle_ < 0) idle_ = find_clip("loop");
    current_ = first_idle_ = idle_;
}

const Animator::Motion* Animator::find_motion(std::string_view parameter) const
{
    const auto found = std::ranges::find(motions, parameter, &Motion::parameter);
    return found == motions.end() ? nullptr : &*found;
}

int Animator::find_clip(std::string_view parameter) const
{
    const Motion* const motion = find_motion(parameter);
    return named(motion ? motion->clip : parameter);
}

int Animator::named(std::string_view clip) const
{
    const auto find = [this](std::string_view name) {
        const auto found = std::ranges::find(*clips_, name, &AnimationClip::name);
        return found == clips_->end() ? -1 : static_cast<int>(found - clips_->begin());
    };
    // Goes through the parameters by name and takes the first variant that exists. Bools are kept
    // here too, as 1 or 0, and can choose one as well.
    for (const auto& [number, value] : numbers_)
        if (const int variant = find(std::string(clip) + ' ' + number + std::to_string(static_cast<int>(value)));
            variant >= 0)
            return variant;
    return find(clip);
}

void Animator::play(int clip)
{
    from_.clear();
    // Taken from the nodes as they stand, even in the middle of a blend, so that a quick change
    // does not jump.
    for (const Object* node : nodes_) from_.push_back({node->position, node->scale, node->rotation});
    blend_ = 0;
    current_ = clip;
    at_ = 0;
}

void Animator::rest()
{
    then_ = -1;
    // The comparison keeps a clip that already plays from starting over.
    if (const int next = resting(); next != current_) play(next);
}

void Animator::set_bool(std::string_view name, bool value)
{
    // Kept even when no clip has this name, since number() and the variants read it.
    numbers_[std::string(name)] = value;
    const int clip = find_clip(name), before = resting();
    const auto on = std::ranges::find(lasting_, name, &Lasting::parameter);
    if (clip < 0 || value == (on != lasting_.end())) return;
    const Motion* const motion = find_motion(name);
    if (value) {
        // The order is that of the motions, not of the calls: if walk stands before fall there,
        // fall counts while both are true, whichever came first.
        const auto rank = [this](const Lasting& one) { return find_motion(one.parameter); };
        lasting_.insert(std::ranges::upper_bound(lasting_, motion, std::less<>(), rank), {std::string(name), clip});
        // A pose that goes on and on waits for the end of what plays; a fall does not.
        if (resting() == clip && (current_ == before || !closes((*clips_)[static_cast<std::size_t>(clip)]))) rest();
        return;
    }
    lasting_.erase(on);
    // If something else was showing, for instance a trigger's clip, it plays on undisturbed.
    if (resting() == before || current_ != before) return;
    const int way_out = motion && !motion->then.empty() ? named(motion->then) : -1;
    if (way_out < 0) return rest();
    // With nothing to follow, frame() goes back to resting once the way out has ended.
    then_ = -1;
    play(way_out);
}

void Animator::set_trigger(std::string_view name)
{
    const Motion* const motion = find_motion(name);
    // A motion without a clip only ends what an earlier trigger left going on.
    if (motion && motion->clip.empty()) {
        if (then_ >= 0) rest();
        return;
    }
    const int clip = find_clip(name);
    if (clip < 0) return;
    play(clip);
    then_ = motion && !motion->then.empty() ? named(motion->then) : -1;
    // From now on this is where resting() leads when no bool is true, until rebind().
    if (then_ >= 0 && motion->stays) idle_ = then_;
}

void Animator::set_int(std::string_view name, int value)
{
    numbers_[std::string(name)] = static_cast<float>(value);
    // Only a digit right after the name makes a variant: "weapon" takes in "weapon3" but not
    // "weaponrack".
    const auto is_variant = [name](const Object* node) {
        return node->name.size() > name.size() && node->name.starts_with(name) &&
               std::isdigit(static_cast<unsigned char>(node->name[name.size()]));
    };
    const std::string wanted = std::string(name) + std::to_string(value);
    // Without a node for this value, those that show now stay as they are.
    if (std::ranges::find(nodes_, wanted, &Object::name) == nodes_.end()) return;
    for (Object* node : nodes_)
        if (is_variant(node)) node->scale = Vec3(node->name == wanted ? 1 : 0);
}

float Animator::number(std::string_view name) const
{
    const auto found = numbers_.find(name);
    return found == numbers_.end() ? 0 : found->second;
}

void Animator::restart(float at)
{
    if (current_ >= 0) at_ = at * (*clips_)[static_cast<std::size_t>(current_)].seconds;
}

void Animator::rebind()
{
    numbers_.clear();
    lasting_.clear();
    then_ = -1;
    current_ = idle_ = first_idle_;
    at_ = 0;
    // No blend: from_ may be empty and is read only while blend_ is below 1.
    blend_ = 1;
}

float Animator::time() const
{
    if (current_ < 0) return 0;
    const float seconds = (*clips_)[static_cast<std::size_t>(current_)].seconds;
    // A clip without length stays at 0, so frame() never sees it end.
    return seconds > 0 ? static_cast<float>(at_ / seconds) : 0;
}

std::string_view Animator::clip() const
{
    return current_ < 0 ? std::string_view() : (*clips_)[static_cast<std::size_t>(current_)].name;
}

void Animator::frame(double seconds)
{
    if (current_ < 0) return;
    at_ += seconds * speed;
    // Speed shortens the blend too: at 2 it takes 0.06 seconds.
    blend_ = std::min(1.0f, blend_ + static_cast<float>(seconds) * speed / blend_seconds);
    if (time() >= 1 && current_ != resting()) {
        if (then_ < 0)
            rest();
        else if (current_ != then_)
            play(then_);
    }
    const AnimationClip& clip = (*clips_)[static_cast<std::size_t>(current_)];
    const auto length = static_cast<double>(clip.seconds);
    // The idle clip starts over even if its ends differ, others only if they close. With a length
    // of 2, a time of 2.5 becomes 0.5 when repeating and stays at 2 otherwise.
    const bool again = current_ == idle_ || closes(clip);
    const auto now = static_cast<float>(length <= 0 ? 0 : again ? std::fmod(at_, length) : std::min(at_, length));

    // Starting from rest, a node that an earlier clip moved and this one does not finds its way
    // back.
    std::vector<Pose> pose = rest_;
    for (const AnimationClip::Channel& channel : clip.channels) {
        Pose& node = pose[static_cast<std::size_t>(channel.node)];
        const Vec4 value = sample(channel, now);
        if (channel.path == Path::position) node.position = Vec3(value);
        if (channel.path == Path::rotation) node.rotation = to_quat(value);
        if (channel.path == Path::scale) node.scale = Vec3(value);
    }
    // Paths that no clip moves are left alone, so other code can set them, as set_int does with
    // the scale of variants.
    for (std::size_t i = 0; i < nodes_.size(); ++i) {
        const Pose& from = blend_ < 1 ? from_[i] : pose[i];
        if (moved_[i] & bit(Path::position)) nodes_[i]->position = glm::mix(from.position, pose[i].position, blend_);
        if (moved_[i] & bit(Path::rotation)) nodes_[i]->rotation = glm::slerp(from.rotation, pose[i].rotation, blend_);
        if (moved_[i] & bit(Path::scale)) nodes_[i]->scale = glm::mix(from.scale, pose[i].scale, blend_);
    }
}

Ease find_ease(std::string_view name)
{
    constexpr std::pair<std::string_view, Ease> names[]{{"easeInOutSine", Ease::in_out_sine},
                                                        {"easeOutExpo", Ease::out_expo},
                                                        {"easeOutCirc", Ease::out_circ},
                                                        {"easeInQuad", Ease::in_quad},
                                                        {"easeOutQuad", Ease::out_quad}};
    for (const auto& [known, curve] : names)
        if (known == name) return curve;
    return Ease::linear;
}

float ease(Ease curve, float at)
{
    at = std::clamp(at, 0.0f, 1.0f);
    switch (curve) {
    case Ease::linear: return at;
    case Ease::in_out_sine: return 0.5f - 0.5f * std::cos(glm::pi<float>() * at);
    // Without the test the end would be 0.999 instead of 1.
    case Ease::out_expo: return at >= 1 ? 1 : 1 - std::exp2(-10 * at);
    case Ease::out_circ: return std::sqrt(at * (2 - at));
    case Ease::in_quad: return at * at;
    case Ease::out_quad: return at * (2 - at);
    }
    return at;
}

Vec4 Tween::value() const
{
    // This also keeps the division below from a zero.
    if (seconds <= 0) return to;
    float share = at / seconds;
    if (ping_pong) {
        // There and back takes twice the seconds: a share of 1.25 becomes 0.75 on the way back,
        // and 2.25 is 0.25 on the way out again. Without it, ease() holds the value at the end.
        share = std::fmod(share, 2.0f);
        if (share > 1) share = 2 - share;
    }
    return glm::mix(from, to, ease(curve, share));
}

}
