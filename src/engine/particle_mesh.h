// Particles as squares that face the camera.
#pragma once

#include "engine/mesh.h"
#include "engine/particles.h"

namespace engine {

void build_particle_mesh(const Particles& particles, const Mat4& world, Vec3 right, Vec3 up, Mesh& mesh);

}
