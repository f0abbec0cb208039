// Solid shapes from which all things on a stage are made.
#pragma once

#include "chance.h"
#include "light.h"

#include <glm/glm.hpp>

#include <array>
#include <cstdint>
#include <functional>
#include <vector>

enum class Finish : std::uint8_t {
    matte,
    leaf,   // thin and soft: light passes between its neighbours
    glow,   // bright by itself
    ground, // painted by the ground of the stage
};

struct Vertex {
    glm::vec3 position, normal, colour;
};

struct Triangle {
    std::array<std::uint32_t, 3> corners;
    Finish finish;
};

struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<Triangle> triangles;
};

// One ring of a turned shape, as on a lathe
struct Ring {
    float radius, height;
};

class Clay {
public:
    explicit Clay(std::uint32_t seed) : dice(seed) {}

    // A box with chamfered edges, so that they catch the light
    void box(glm::vec3 centre, glm::vec3 size, glm::vec3 colour, float bevel = 0.04f);
    void turned(glm::vec3 foot, const std::vector<Ring>& rings, glm::vec3 colour, int sides = 20);
    void tube(const std::vector<glm::vec3>& path, float first_radius, float last_radius, glm::vec3 colour,
              int sides = 8);
    void ball(glm::vec3 centre, glm::vec3 radii, glm::vec3 colour);
    void boulder(glm::vec3 centre, glm::vec3 radii, glm::vec3 colour, int facets = 18);
    // A heap of single leaves around a dark core
    void foliage(glm::vec3 centre, glm::vec3 radii, glm::vec3 colour, float leaf, int count);
    // A pointed leaf, needle or blade of grass. The normal decides its light; one for many leaves keeps a plant calm.
    void leaf(glm::vec3 root, glm::vec3 tip, float width, glm::vec3 normal, glm::vec3 colour);
    // A flat convex face; corners run anticlockwise, seen from its front
    void face(const std::vector<glm::vec3>& corners, glm::vec3 colour);
    // A bent cloth or skin: at(u, v) for u and v from 0 to 1, and slightly beyond
    void sheet(int columns, int rows, const std::function<glm::vec3(float u, float v)>& at, glm::vec3 colour);
    // An outline in x and y cut out of a board; every corner must be in sight of the middle.
    void board(const std::vector<glm::vec2>& outline, float thickness, glm::vec3 colour);
    // A bar between two points, square in section
    void beam(glm::vec3 from, glm::vec3 to, float thickness, glm::vec3 colour);

    Mesh mesh;
    Dice dice;
    Finish finish = Finish::matte;
    glm::mat4 frame{1}; // where the next shapes go
    std::vector<Lamp> lamps;

private:
    std::uint32_t vertex(glm::vec3 position, glm::vec3 normal, glm::vec3 colour);
    void triangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);
    void quad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d);
    // A closed surface around the centre; shape(direction) gives a point, its normal and its colour.
    template <class Shape> void around(int detail, Shape&& shape);
};
