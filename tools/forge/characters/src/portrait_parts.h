#pragma once
#include "portrait.h"

// Shared by the painters of portraits. The head has its own coordinates: the origin lies between the eyes, the chin
// about 100 below it. It is turned a little to the viewer's left.

// A round form along a few points, with its width at each of them: an arm, a lock of hair, a strap.
class Limb {
public:
    Limb(const std::vector<glm::vec2>& spine, const std::vector<float>& widths);

    Shape shape() const;
    Shape edge(float side) const;                        // -1 or 1
    Shape part(float from, float to, float wider) const; // a band across it, such as a cuff

private:
    std::vector<Knot> knots(float side, float from, float to, float wider) const;

    std::vector<glm::vec2> line_;
    std::vector<float> widths_;
};

struct Lock {
    std::vector<glm::vec2> spine;
    float width;

    Limb limb(float thickness = 1) const;
};

class Brush : public Drawing {
public:
    using Drawing::Drawing;

    // A rounded form: lit from the upper left, darker along the other side, with a line around it.
    void form(const Shape& shape, const Tones& tones, glm::vec2 shade_from = {-7, -6}, float line = 2.6f);
    // A pointed lock of hair; its lines fade towards the root, and the shine runs across it.
    void lock(const Lock& lock, const Tones& tones, const Shape& shine);
    // A fold or seam.
    void crease(const std::vector<Knot>& knots, const Tones& tones, float width = 3);
};

// Girls and grown men differ from the boyish rest.
bool is_woman(const Recipe& recipe);
bool is_man(const Recipe& recipe);

constexpr Colour shadow_tint{0.32f, 0.10f, 0.30f};

void paint_eyes(Brush& brush, const Recipe& recipe, const std::string& look);
void paint_brows(Brush& brush, const Recipe& recipe, const std::string& look);
void paint_mouth(Brush& brush, const Recipe& recipe, const std::string& name);
void paint_blush(Brush& brush, const std::string& name);
void paint_hair_behind(Brush& brush, const Recipe& recipe);
std::vector<Shape> hair_shapes(const Recipe& recipe); // of the hair in front of the face
void paint_hair_in_front(Brush& brush, const Recipe& recipe);
void paint_beard(Brush& brush, const Recipe& recipe);
void paint_body(Brush& brush, const Recipe& recipe);
void paint_lifted_hand(Brush& brush, const Recipe& recipe); // last: before hair and chin
void paint_headwear(Brush& brush, const Recipe& recipe);
bool covers_crown(const std::string& headwear);
bool is_tall(const std::string& headwear);
