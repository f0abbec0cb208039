#pragma once
#include "colour.h"
#include "image.h"
#include "skeleton.h"

#include <functional>
#include <vector>

// Figures are built in sprite pixels: x to the figure's left, y up from the ground, z to its front.

struct Material {
    Colour colour;
    Finish finish = Finish::Cloth;
};

struct Vertex {
    glm::vec3 position, normal;
};

// One smooth surface of one material that follows one bone.
struct Part {
    Bone bone;
    Material material;
    std::vector<Vertex> vertices;
    std::vector<glm::uvec3> triangles;
    bool shows_face = false; // the painted face is projected on it from the front
    bool drapes = false;     // hangs over the legs and follows them
};

struct Figure {
    // Where a vertex of a part lies in a pose.
    glm::vec3 place(const Part& part, glm::vec3 position, const std::array<glm::mat4, bone_count>& movements) const;

    Skeleton skeleton;
    std::vector<Part> parts;
    Image face{1, 1};        // painted face, seen from the front
    glm::vec4 face_frame{0}; // its left, bottom, width and height on the figure
};

// A cross section of a loft. `out` is the direction in which `depth` is measured.
struct Ring {
    glm::vec3 centre;
    float width, depth;
    glm::vec3 out{0, 0, 1};
};

enum class End { Round, Open };

struct LoftStyle {
    float squareness = 0; // 0 = ellipse, 1 = nearly a rectangle
    End start = End::Round, end = End::Round;
};

// How finely surfaces are cut into triangles: fine for pictures, coarse for the battle figure.
struct Detail {
    int sides, steps;
};

// Builds surfaces of one level of detail.
class Sculptor {
public:
    explicit Sculptor(Detail detail) : detail_(detail) {}

    // A tube through the rings, smoothly interpolated.
    Part loft(Bone bone, Material material, const std::vector<Ring>& rings, LoftStyle style = {}) const;
    // A closed surface around a centre; `surface` gives the point for each direction.
    Part blob(Bone bone, Material material, const std::function<glm::vec3(glm::vec3)>& surface) const;
    Part ball(Bone bone, Material material, glm::vec3 centre, glm::vec3 radii) const;

private:
    Part grid(Bone bone, Material material, const std::vector<glm::vec3>& points, int columns) const;

    Detail detail_;
};
