#pragma once
#include "figure.h"
#include "held.h"
#include "recipe.h"

// How a body stands at one moment. Feet keep to the ground where they are put, as far as `hold` says; whoever lets go
// of the ground hangs or lies `shift.y` above it. All members are floats: they are blended one by one.
struct Stance : Pose {
    glm::vec3 foot_l{0}, foot_r{0}; // from where they stand at rest, in sprite pixels
    float hold = 1;
    float stretch = 1;        // tall and thin above 1, low and wide below
    glm::vec3 aim{45, 0, 20}; // how the thing in hand leans, seen from the whole body: 0 points up, x 90 ahead
};

// How it gets there from the beat before.
enum class Way {
    Soft,   // slow at both ends
    Burst,  // at once, then settling
    Gather, // hesitant, then fast
    Flow    // without a stop at any beat
};

struct Beat {
    float seconds;
    Stance stance;
    Way way = Way::Soft;
};

struct Act {
    std::string name;
    std::vector<Beat> beats;
    bool repeats = false;
};

// Everything a hero does in battle, each in their own manner; strikes differ with what they hold in each role.
std::vector<Act> battle_acts(const std::string& hero, const std::vector<Held>& arms, bool shield);

// An act as it is played: the bones by frame. Hair and cape lag behind.
struct Frame {
    std::array<glm::quat, bone_count> turns;
    glm::quat grip; // of the thing in hand, against the forearm
    glm::vec3 shift, size;
    float breath;
};
constexpr float frames_a_second = 30;
std::vector<Frame> played(const Act& act, const Figure& figure);
