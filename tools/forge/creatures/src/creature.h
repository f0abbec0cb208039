#pragma once
#include "acting.h"
#include "drawing.h"
#include "figure.h"
#include "texture.h"

// A cross section of a tube, as seen from the front (or from above, if the tube lies along z); without a depth it is a
// circle.
struct Hoop {
    glm::vec3 at;
    float width, depth = -1;
};

// A round surface on which features are laid by angle, in degrees: azimuth 0 is the front and 90 the left side,
// elevation 90 is the top.
struct Globe {
    glm::vec3 centre, radii;
    glm::vec3 at(float azimuth, float elevation, float lift = 0) const;
    glm::vec3 outward(glm::vec3 point) const;
    // The point of the surface nearest to a point, raised by some layers of paint.
    Vertex lifted(glm::vec3 point, int layer) const;
};

struct CreatureVertex {
    glm::vec3 position, normal;
    TexturePoint colour;
};

struct Joint {
    std::string name;
    int parent; // -1 = none
    glm::vec3 at;
    std::vector<CreatureVertex> vertices;
    std::vector<glm::uvec3> triangles;
};

// A creature while it is being sculpted, in the same measures as the heroes: sprite pixels, x to its left, y up, z to
// its front. Shapes follow the joint started last.
class Creature {
public:
    // `grain` tells how coarse the details of a big creature may be; 1 suits one of a hero's size.
    explicit Creature(float grain = 1) : grain_(grain) {}

    // Starts a joint. The first one is the root; others hang on it unless they name a parent.
    void joint(const std::string& name, glm::vec3 at, const std::string& parent = "");
    void follow(const std::string& joint) { current_ = find(joint); }
    glm::vec3 at(const std::string& joint) const;

    void tube(const Paint& paint, const std::vector<Hoop>& hoops, LoftStyle style = {});
    void ball(const Paint& paint, glm::vec3 centre, glm::vec3 radii);
    void ball(const Paint& paint, const Globe& globe) { ball(paint, globe.centre, globe.radii); }
    // Any closed surface around a centre; `fineness` sets how much detail it needs compared with a ball.
    void blob(const Paint& paint, const std::function<glm::vec3(glm::vec3)>& surface, float fineness = 1);
    // A flat pointed shape of few triangles: feathers, petals, tufts and teeth.
    void leaf(const Paint& paint, glm::vec3 root, glm::vec3 middle, glm::vec3 tip, float width, float depth);
    // A thin slab with the given outline, seen from the front; `bend` may curve it.
    void plate(const Paint& paint, const std::vector<Knot>& outline, float thickness,
               const std::function<glm::vec3(glm::vec3)>& bend = {});
    // A painted disc; `surface` gives the point for each spot of the unit circle.
    void disc(const Picture& picture, const std::function<Vertex(glm::vec2)>& surface);
    // A disc that clings to a globe; higher layers lie over lower ones. Eyes are pressed shut by blows.
    void sticker(const Picture& picture, const Globe& globe, float azimuth, float elevation, glm::vec2 radii,
                 int layer = 1);
    // A brush line on a globe through pairs of azimuth and elevation; it lies over stickers.
    void line(const Paint& paint, const Globe& globe, const std::vector<glm::vec2>& points, float width);
    // Takes over a surface made elsewhere.
    void add(const Paint& paint, const Part& part);

    // Whatever `build` adds is enlarged, turned (degrees) and moved there.
    void placed(glm::vec3 at, glm::vec3 turn, float size, const std::function<void()>& build);
    void placed(glm::vec3 at, glm::vec3 turn, const std::function<void()>& build) { placed(at, turn, 1, build); }
    // `build` makes the left one of a pair, mirrored at the middle of the current place; joints it starts get the
    // endings _l and _r.
    void mirrored(const std::function<void()>& build);

    // Enlarges all that was sculpted so far; its feet stay on the ground.
    void grow(float size);

    // What a small picture shows: its middle and its size. Unless it was set, this is the part around the largest eyes.
    std::pair<glm::vec3, float> face() const;
    void set_face(glm::vec3 middle, float size) { face_ = {middle, size}; }

    const std::vector<Joint>& joints() const { return joints_; }
    const Texture& texture() const { return texture_; }

    Acting acting;

private:
    int find(const std::string& name) const;
    void add_lid(const Globe& globe, float azimuth, float elevation, glm::vec2 radii, int layer);
    void add(const std::vector<Vertex>& vertices, const std::vector<glm::uvec3>& triangles,
             const std::function<TexturePoint(const Vertex& local, glm::vec3 normal)>& colour);
    Sculptor sculptor_for(float radius) const;

    float grain_;
    Texture texture_;
    std::vector<Joint> joints_;
    std::vector<Globe> eyes_;
    std::pair<glm::vec3, float> face_;
    int current_ = -1;
    glm::mat4 place_{1};
    std::string side_; // ending of joint names while mirroring
};
