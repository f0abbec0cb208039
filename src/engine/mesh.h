#pragma once

#include "engine/material.h"

namespace engine {

struct Vertex {
    float x = 0, y = 0, z = 0;
    float u = 0, v = 0;              // fractions of the picture from its lower left corner: its top row lies at v = 1
    std::uint32_t rgba = 0xFFFFFFFF; // red in the low byte
};

// Triangles in the order in which they are painted, in runs of one material each.
struct Mesh {
    struct Run {
        MaterialPtr material;
        int first = 0, count = 0; // indices
        bool exact = false;       // a texel is as large as a unit, and none lies between two
    };
    std::vector<Vertex> vertices;
    std::vector<Vec3> normals; // only models with an outline have them
    std::vector<std::uint32_t> indices;
    std::vector<Run> runs;
    unsigned revision = 0; // raise it after a change, and the GPU gets the new bytes

    void clear() { vertices.clear(), indices.clear(), runs.clear(), ++revision; } // keeps the memory
};
using MeshPtr = std::shared_ptr<Mesh>;

std::uint32_t pack_colour(Vec4 colour); // clamps each part to 0..1

}
