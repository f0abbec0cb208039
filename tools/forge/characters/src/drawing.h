#pragma once
#include "colour.h"
#include "image.h"

#include <functional>
#include <memory>
#include <vector>

struct _cairo;

// A point of an outline; the curve turns sharply at a corner and flows smoothly through all others.
struct Knot {
    Knot(float x, float y, bool corner = false) : at(x, y), corner(corner) {}
    Knot(glm::vec2 at, bool corner = false) : at(at), corner(corner) {}

    glm::vec2 at;
    bool corner;
};
inline Knot corner(float x, float y) { return {x, y, true}; }

// A path of cubic curves: the start, then two handles and an end for each curve.
class Shape {
public:
    explicit Shape(glm::vec2 start) : points_{start} {}
    static Shape line(const std::vector<Knot>& knots); // open
    static Shape area(const std::vector<Knot>& knots); // closed
    static Shape ellipse(glm::vec2 centre, float radius_x, float radius_y);

    Shape& curve_to(glm::vec2 handle1, glm::vec2 handle2, glm::vec2 end);
    Shape mapped(const std::function<glm::vec2(glm::vec2)>& map) const;
    Shape moved(glm::vec2 by) const;

    const std::vector<glm::vec2>& points() const { return points_; }
    std::vector<glm::vec2> sampled(int per_curve) const;

private:
    std::vector<glm::vec2> points_;
};

// A picture painted with filled shapes and brush lines; y points down.
class Drawing {
public:
    // `scale` picture pixels make one drawing unit.
    Drawing(int width, int height, float scale);

    void move_origin(float x, float y);
    void fill(const Shape& shape, Colour colour, float opacity = 1);
    // A soft change of colour from one point to another.
    void blend(const Shape& shape, glm::vec2 from, glm::vec4 from_colour, glm::vec2 to, glm::vec4 to_colour);
    // A soft spot that fades towards its edge.
    void glow(glm::vec2 centre, float radius_x, float radius_y, Colour colour, float opacity);
    void stroke(const Shape& shape, Colour colour, float width, float opacity = 1);
    // A line like a brush's: thin at both ends, widest at the part `peak` of its way.
    void brush(const Shape& shape, Colour colour, float width, float peak = 0.5f, float ends = 0.15f);
    // Tints whatever is already painted under the shapes, evenly where they overlap.
    void tint(const std::vector<Shape>& shapes, Colour colour, float opacity);
    void erase(const std::vector<Shape>& shapes);
    // Tints everything painted so far, more and more from one point to the other.
    void wash(glm::vec2 from, glm::vec2 to, Colour colour, float opacity);
    // Whatever `paint` draws stays inside the shape.
    void inside(const Shape& shape, const std::function<void()>& paint);
    // `paint` draws in turned and scaled coordinates whose origin lies at the pivot.
    void placed(glm::vec2 pivot, float degrees, float scale, const std::function<void()>& paint);

    Image image() const;

private:
    void trace(const Shape& shape);
    void add_to_path(const Shape& shape);

    int width_, height_;
    std::shared_ptr<_cairo> context_;
};
