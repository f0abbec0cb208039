/*
 * Rebuilds a mesh from the living particles, with four corners and two triangles for each, in
 * world space. Size, colour and opacity follow the share of life that has passed; `right` and `up`
 * span the plane of the squares.
 */
#include "engine/particle_mesh.h"

#include <algorithm>
#include <cmath>

namespace engine {

void build_particle_mesh(const Particles& particles, const Mat4& world, Vec3 right, Vec3 up, Mesh& mesh)
{
    mesh.clear();
    const Emitter& emitter = particles.emitter;
    // Taken from the y axis alone, so the squares keep their shape.
    const float scale = glm::length(Vec3(world[1]));
    if (emitter.flat) right = {-1, 0, 0}, up = {0, 0, -1};
    for (const Particles::Particle& particle : particles.all()) {
        const float share = std::min(particle.age / particle.life, 1.0f);
        const float half = 0.5f * scale * particle.size * glm::mix(1.0f, emitter.grow, share);
        // With a hold of 0.5 and a share of 0.75, half of the change is done.
        const float changed = emitter.hold < 1 ? std::max(0.0f, (share - emitter.hold) / (1 - emitter.hold)) : 0;
        Vec4 paint = glm::mix(emitter.colour_from, emitter.colour_to, changed);
        if (emitter.fade_in > 0) paint.a *= std::min(1.0f, share / emitter.fade_in);
        const std::uint32_t colour = pack_colour(paint);
        const Vec3 middle = emitter.stays ? particle.position : Vec3(world * Vec4(particle.position, 1));
        float turn = glm::radians(particle.turn), longer = 1;
        if (emitter.stretch > 0) { // its top goes first
            const Vec3 way = emitter.stays ? particle.velocity : Vec3(world * Vec4(particle.velocity, 0));
            const float across = glm::dot(way, right), upwards = glm::dot(way, up);
            // Chosen so that `top` below points along the motion: a particle going right gets -90
            // degrees, which turns `up` into `right`.
            turn = std::atan2(-across, upwards);
            longer += emitter.stretch * std::hypot(across, upwards);
        }
        const Vec3 side = half * (std::cos(turn) * right + std::sin(turn) * up);
        const Vec3 top = half * longer * (std::cos(turn) * up - std::sin(turn) * right);
        const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
        for (const auto& [u, v] : {std::pair{0.0f, 1.0f}, {1.0f, 1.0f}, {1.0f, 0.0f}, {0.0f, 0.0f}}) {
            const Vec3 corner = middle + (2 * u - 1) * side + (2 * v - 1) * top;
            mesh.vertices.push_back({corner.x, corner.y, corner.z, u, v, colour});
        }
        for (const std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) mesh.indices.push_back(first + corner);
    }
    // Without particles the run has a count of 0, which paint_mesh skips.
    mesh.runs.push_back({emitter.material, 0, static_cast<int>(mesh.indices.size())});
}

}
