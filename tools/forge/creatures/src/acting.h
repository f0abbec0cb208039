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

// One moment of an act: postures and how much of each.
struct Moment {
    enum Way { soft, burst, gather }; // slow at both ends; at once, then settling; hesitant, then fast
    float seconds;
    std::vector<std::pair<float, Posture>> shape = {};
    Way way = soft;
};

struct CreatureAct {
    std::vector<Moment> moments;
    float sways = 0;    // how much of the idle movement goes on meanwhile
    int quicker = 1;    // times its idle pace
    bool rests = false; // on the ground, at its end
};

struct CreatureClip {
    std::string name;
    std::vector<float> times;
    std::vector<std::vector<Move>> moves; // for each joint, one per time
    bool rests = false, rises = false;    // ends or begins on the ground
};

// Closed eyes wait inside the head, so small, until a posture makes them as large as the open ones.
constexpr float hidden_lids = 0.05f;
inline const Posture eyes_shut{{"lids", {{}, {}, glm::vec3(1 / hidden_lids)}}},
    wincing{{"wince", {{}, {}, glm::vec3(1 / hidden_lids)}}};

enum class Gait { Walks, Stands, Flies, Floats, Crawls, Rooted, Giant };

// What a creature does in battle.
struct Acting {
    Posture stance; // how it stands; all others start from here
    float loop = 2; // seconds of the idle loop
    std::vector<Sway> sways;
    Posture wind_up, strike; // of the attack
    Posture recoil;          // when hit
    Posture stagger, down;   // when it falls
    Posture closed;          // chests and shells: how it waits until somebody opens it
    Gait gait = Gait::Walks;
    float blow = 0.55f;                     // seconds until its attack lands
    bool great = false;                     // warns before its great blow
    bool partner = false;                   // fights beside the heroes and can do what they can
    std::map<std::string, CreatureAct> own; // acts in place of the usual ones

    // `depths` tells how many joints lie between each joint and the root: the outer ones lag behind.
    std::vector<CreatureClip> clips(const std::vector<std::string>& joints, const std::vector<int>& depths) const;
};
