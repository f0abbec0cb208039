#pragma once

#include "engine/material.h"

namespace engine {

// What a particle effect template says; sizes and speeds in units of the scene, times in seconds.
struct Emitter {
    float seconds = 1; // it emits for this long; 0: for ever
    float rate = 10;   // particles a second
    int burst = 0;     // at once when it starts
    float life[2] = {1, 1}, speed[2] = {1, 1}, size[2] = {1, 1}, spin[2] = {0, 0};
    Vec3 box{0}, direction{0, 1, 0}, gravity{0};
    float spread = 0; // degrees around the direction
    Vec4 colour_from{1}, colour_to{1, 1, 1, 0};
    float grow = 1;            // its size at the end of its life
    float turn[2] = {0, 0};    // degrees at its birth
    Vec3 ring{0};              // half the size of an ellipse on which it is born, instead of the box
    float outward[2] = {0, 0}; // speed away from the middle of box or ring; below 0 inwards
    float swirl = 0;           // degrees a second around the upright axis
    float drag = 0;            // how much of its speed it loses, at first, in a second
    float fade_in = 0;         // share of its life until it can be seen in full
    float hold = 0;            // share of its life before it begins to take its last colour
    float stretch = 0;         // how much longer it gets along its way, for each unit a second
    bool flat = false;         // lies on the ground instead of facing the camera
    MaterialPtr material;
    bool stays = false; // what has been emitted stays where it is when the emitter moves on
};

class Particles {
public:
    struct Particle {
        Vec3 position, velocity;
        float age, life, size, turn, spin;
    };
    explicit Particles(Emitter emitter, unsigned seed = 1);
    void play();
    void stop(); // those alive finish
    void pause(bool on) { paused_ = on; }
    void advance(float seconds, const Mat4& world = Mat4(1)); // where the emitter is now
    float time() const { return at_; }                        // since it began to play
    bool alive() const;
    const std::vector<Particle>& all() const { return particles_; }
    Emitter emitter;
    float speed = 1;

private:
    void emit();
    Mat4 world_{1};
    std::vector<Particle> particles_;
    std::uint32_t random_;
    float at_ = 0, owed_ = 0;
    bool playing_ = false, paused_ = false;
};

}
