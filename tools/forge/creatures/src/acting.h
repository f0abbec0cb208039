#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <map>
#include <string>
#include <vector>

// How a joint differs from its sculpted state: turns in degrees as for the heroes (x nods forward, y turns to the left,
// z leans to the right), shifts in sprite pixels.
struct Move {
    glm::vec3 turn{0}, shift{0}, size{1};
};

// Moves by joint. For a pair the name without _l or _r moves both sides alike, as in a mirror.
using Posture = std::map<std::string, Move>;

// A swinging joint of the idle loop: it reaches `by` and its opposite once per beat.
struct Sway {
    std::string joint;
    Move by;
    float phase = 0; // in beats
    int beats = 1;   // per loop
};

struct Keyframe {
    float seconds;
    Posture posture;
};

struct CreatureClip {
    std::string name;
    std::vector<float> times;
    std::vector<std::vector<Move>> moves; // for each joint, one per time
};

// What a creature does in battle.
struct Acting {
    Posture stance; // how it stands; all others start from here
    float loop = 2; // seconds of the idle loop
    std::vector<Sway> sways;
    Posture wind_up, strike; // of the attack
    Posture recoil;          // when hit
    Posture stagger, down;   // when it falls

    std::vector<CreatureClip> clips(const std::vector<std::string>& joints) const;
};
