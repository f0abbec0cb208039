#include "engine/particles.h"

#include "engine/math.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

float between(std::uint32_t& random, float low, float high)
{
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

void Particles::stop() { playing_ = false; }

bool Particles::alive() const { return playing_ || !particles_.empty(); }

void Particles::emit()
{
    const auto pick = [this](const float(&range)[2]) { return between(random_, range[0], range[1]); };
    const Vec3 place(between(random_, -1, 1), between(random_, -1, 1), between(random_, -1, 1));
    // A direction within the cone, even over its cap.
    const float turn = between(random_, 0, 6.2831853f);
    const float height = between(random_, std::cos(glm::radians(emitter.spread)), 1);
    const float side = std::sqrt(std::max(0.0f, 1 - height * height));
    const Vec3 way = look_along(emitter.direction) * Vec3(side * std::cos(turn), side * std::sin(turn), height);
    const float speed = pick(emitter.speed), life = pick(emitter.life), size = pick(emitter.size);
    Vec3 from = place * emitter.box * 0.5f, velocity = way * speed;
    if (emitter.stays) from = Vec3(world_ * Vec4(from, 1)), velocity = Vec3(world_ * Vec4(velocity, 0));
    particles_.push_back({from, velocity, 0, life, size, 0, pick(emitter.spin)});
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
        for (Particle& particle : particles_) {
            particle.age += step;
            particle.velocity += emitter.gravity * step;
            particle.position += particle.velocity * step;
            particle.turn += particle.spin * step;
        }
        std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
        if (!playing_) continue;
        at_ += step;
        for (owed_ += emitter.rate * step; owed_ >= 1; --owed_) emit();
        if (emitter.seconds > 0 && at_ >= emitter.seconds) playing_ = false;
    }
}

}
