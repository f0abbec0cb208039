// Node animation driven by named parameters, and short curves.
#pragma once

#include "engine/math.h"

#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct AnimationClip {
    struct Channel {
        enum class Path { position, rotation, scale };
        int node = 0;
        Path path = Path::position;
        std::vector<float> times;
        std::vector<Vec4> values;
    };
    std::string name;
    float seconds = 0;
    std::vector<Channel> channels;
};

using ClipsPtr = std::shared_ptr<const std::vector<AnimationClip>>;

// Plays the clips that its parameters ask for: a trigger plays one once, a bool for as long as it is true (again and
// again, or it rests at the end if that is another pose than the start). Otherwise the clip "idle" or "loop" goes on.
// Parameters have the names of clips, or those in `motions`. Unknown names have no effect.
//
// An integer chooses between variants: with "weapon" at 3 the clip "strike weapon3" plays for "strike" where there is
// one, and of the nodes "weapon0", "weapon1" ... only "weapon3" shows.
class Animator {
public:
    struct Motion {
        std::string_view parameter, clip; // no clip: what `then` started ends
        std::string_view then = {};       // goes on after a trigger's clip; plays once when a bool becomes false
        bool stays = false;               // `then` takes the place of "idle"
    };
    Animator(std::vector<class Object*> nodes, ClipsPtr clips);
    void set_bool(std::string_view name, bool value);
    void set_trigger(std::string_view name);
    void set_int(std::string_view name, int value);
    float number(std::string_view name) const;                         // what was last set; 0 before
    void restart(float at = 0);                                        // the current clip, from a point 0 to 1
    void rebind();                                                     // forgets all parameters and idles
    float time() const;                                                // 0 to 1, above 1 after repeats
    std::string_view clip() const;                                     // empty when nothing plays
    const std::vector<class Object*>& nodes() const { return nodes_; } // in the order of the model's file
    void frame(double seconds);
    float speed = 1;
    std::span<const Motion> motions; // the game's own names for clips; of several bools the last one here counts

private:
    struct Pose {
        Vec3 position, scale;
        Quat rotation;
    };
    const Motion* find_motion(std::string_view parameter) const;
    int find_clip(std::string_view parameter) const;
    int named(std::string_view clip) const; // its variant, where there is one
    void play(int clip);
    int resting() const { return lasting_.empty() ? idle_ : lasting_.back().clip; }
    void rest(); // the lasting clip, or "idle"
    std::vector<class Object*> nodes_;
    ClipsPtr clips_;
    std::vector<unsigned> moved_;   // by node: bits of the paths that any clip moves
    std::vector<Pose> rest_, from_; // as the model was made; as it stood when the clip changed
    std::map<std::string, float, std::less<>> numbers_;
    struct Lasting {
        std::string parameter;
        int clip;
    };
    std::vector<Lasting> lasting_; // the bools that are true, the one that counts last
    int current_ = -1, then_ = -1, idle_ = -1, first_idle_ = -1;
    double at_ = 0;
    float blend_ = 1; // from the old clip (0) to the new one (1)
};

enum class Ease { linear, in_out_sine, out_expo, out_circ, in_quad, out_quad };
Ease find_ease(std::string_view name); // "easeOutExpo" ...; linear for unknown ones
float ease(Ease curve, float at);      // 0 to 1

// One value on its way. Time 0 arrives at once.
struct Tween {
    Vec4 from{0}, to{0};
    float seconds = 0, at = 0;
    Ease curve = Ease::linear;
    bool ping_pong = false;

    void step(float dt) { at += dt; }
    bool arrived() const { return !ping_pong && at >= seconds; }
    Vec4 value() const;
};

}
