// Node animation driven by named parameters, and short curves.
#pragma once

#include "engine/math.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct AnimationClip
{
    struct Channel
    {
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

// Plays the clip that its parameters ask for: a trigger or a bool of a clip's name starts it, and when it has ended
// the clip "idle" goes on. Unknown names have no effect. "Speed" scales time, "time" sets it (0 to 1).
class Animator
{
public:
    Animator(std::vector<class Object*> nodes, const std::vector<AnimationClip>* clips);
    void set_bool(std::string_view name, bool value);
    void set_trigger(std::string_view name);
    void reset_trigger(std::string_view name);
    void set_int(std::string_view name, int value);
    void set_float(std::string_view name, float value);
    float number(std::string_view name) const;
    void restart(float at = 0); // the current clip, from a point 0 to 1
    float time() const;         // 0 to 1, above 1 after repeats
    std::string_view clip() const;
    float speed = 1;
    void frame(double seconds);

private:
    void play(int clip);
    std::vector<class Object*> nodes_;
    const std::vector<AnimationClip>* clips_;
    std::map<std::string, float, std::less<>> numbers_;
    int current_ = -1;
    double at_ = 0;
};

enum class Ease { linear, in_out_sine, out_expo, in_quad, out_quad };
Ease find_ease(std::string_view name); // "easeOutExpo" ...; linear for unknown ones
float ease(Ease curve, float at);      // 0 to 1

// One value on its way. Time 0 arrives at once.
struct Tween
{
    Vec4 from{0}, to{0};
    float seconds = 0, at = 0;
    Ease curve = Ease::linear;
    bool ping_pong = false;

    void step(float dt) { at += dt; }
    bool arrived() const { return !ping_pong && at >= seconds; }
    Vec4 value() const;
};

}
