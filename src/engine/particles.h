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
    float grow = 1; // its size at the end of its life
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
