/*
 * Gives birth to particles, moves them and removes them when their life is over. play() sends the
 * burst, and advance() then moves what lives and adds newcomers at the emitter's rate. Random
 * numbers come from a state of its own, so equal seeds and calls repeat the same picture.
 */
#include "engine/particles.h"

#include "engine/math.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

float between(std::uint32_t& random, float low, float high)
{
    // The state must not be 0, or it would stay 0; the constructor sets its lowest bit for that.
    // The upper 24 bits fit a float exactly.
    random ^= random << 13, random ^= random >> 17, random ^= random << 5;
    return low + (high - low) * static_cast<float>(random >> 8) / 16777216.0f;
}

}

Particles::Particles(Emitter emitter, unsigned seed) : emitter(std::move(emitter)), random_(seed * 2654435761u | 1) {}

void Particles::play()
{
    playing_ = true;
    at_ = owed_ = 0;
    for (int i = 0; i < emitter.burst; ++i) emit();
}

// Those in the air live out their time, and alive() stays true until then.
void Particles::stop() { playing_ = false; }

bool Particles::alive() const { return playing_ || !particles_.empty(); }

void Particles::emit()
{
    const auto pick = [this](const float(&range)[2]) { return between(random_, range[0], range[1]); };
    const Vec3 place(between(random_, -1, 1), between(random_, -1, 1), between(random_, -1, 1));
    // A direction within the cone, even over its cap.
    const float turn = between(random_, 0, 6.2831853f);
    // Equal steps in height cover equal areas of a sphere, while equal steps in angle would crowd
    // the middle.
    const float height = between(random_, std::cos(glm::radians(emitter.spread)), 1);
    const float side = std::sqrt(std::max(0.0f, 1 - height * height));
    const Vec3 way = look_along(emitter.direction) * Vec3(side * std::cos(turn), side * std::sin(turn), height);
    const float speed = pick(emitter.speed), life = pick(emitter.life), size = pick(emitter.size);
    Vec3 from = place * emitter.box * 0.5f, velocity = way * speed;
    if (emitter.ring != Vec3(0)) {
        const float around = between(random_, 0, 6.2831853f);
        // The ring replaces the box. It lies level if its y is 0 and stands upright otherwise.
        from = emitter.ring * Vec3(std::cos(around), std::sin(around), emitter.ring.y == 0 ? std::sin(around) : 0);
    }
    if (emitter.outward[0] != 0 || emitter.outward[1] != 0)
        if (const float far = glm::length(from); far > 1e-4f) velocity += from / far * pick(emitter.outward);
    const float turn_at_birth = emitter.turn[0] == emitter.turn[1] ? emitter.turn[0] : pick(emitter.turn);
    // Moved into the world at birth, so they no longer follow the emitter.
    if (emitter.stays) from = Vec3(world_ * Vec4(from, 1)), velocity = Vec3(world_ * Vec4(velocity, 0));
    particles_.push_back({from, velocity, 0, life, size, turn_at_birth, pick(emitter.spin)});
}

void Particles::advance(float seconds, const Mat4& world)
{
    world_ = world;
    if (paused_) return;
    seconds *= speed;
    // Long steps, such as a start in the middle of a snowfall, go in short ones.
    while (seconds > 0) {
        const float step = std::min(seconds, 1 / 30.0f);
        seconds -= step;
        // The exponential makes the loss independent of the length of the steps.
        const float kept = std::exp(-emitter.drag * step), turned = glm::radians(emitter.swirl) * step;
        const float cosine = std::cos(turned), sine = std::sin(turned);
        const auto swirled = [=](Vec3 v) { return Vec3(cosine * v.x + sine * v.z, v.y, cosine * v.z - sine * v.x); };
        for (Particle& particle : particles_) {
            particle.age += step;
            if (emitter.drag != 0) particle.velocity *= kept;
            if (emitter.swirl != 0)
                particle.position = swirled(particle.position), particle.velocity = swirled(particle.velocity);
            particle.velocity += emitter.gravity * step;
            particle.position += particle.velocity * step;
            particle.turn += particle.spin * step;
        }
        // Removed before the births below, so newcomers start at age 0.
        std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
        if (!playing_) continue;
        at_ += step;
        // Fractions are carried over: at a rate of 10, about every third full step brings a
        // particle.
        for (owed_ += emitter.rate * step; owed_ >= 1; --owed_) emit();
        if (emitter.seconds > 0 && at_ >= emitter.seconds) playing_ = false;
    }
}

}
