#pragma once
#include "figure.h"
#include "recipe.h"

// The measures from which a whole body follows, in sprite pixels.
struct Measures {
    float legs, torso, shoulders, girth, head;

    float neck() const { return legs + torso; }
    glm::vec3 head_centre() const { return {0, neck() + head * 0.84f, 0.6f}; }
};

Measures measures_of(const std::string& build);

// The big round head on which face and hair lie.
struct HeadShape {
    glm::vec3 centre;
    float radius;

    // The point in a direction, lifted off the skin by a part of the radius.
    glm::vec3 point(glm::vec3 direction, float lift = 0) const;
    // Degrees: azimuth 0 is the front and 90 the figure's left, elevation 90 is the crown.
    glm::vec3 point(float azimuth, float elevation, float lift) const;
};

enum class Carry { Sheathed, Drawn, Apart }; // matters for blades only; apart: made elsewhere

Skeleton skeleton_of(const Measures& measures);
Figure build_figure(const Recipe& recipe, Detail detail, Carry carry);

// The steps of build_figure.
// How far up the hair shows: above this height of a direction, headwear hides it.
float hair_limit(const std::string& headwear, glm::vec3 direction);
void add_hair(Figure& figure, const Sculptor& sculptor, const Recipe& recipe, const HeadShape& head);
void add_clothes(Figure& figure, const Sculptor& sculptor, const Recipe& recipe, const Measures& measures);
void add_gear(Figure& figure, const Sculptor& sculptor, const Recipe& recipe, const Measures& measures,
              const HeadShape& head, Carry carry);
enum class Face { Calm, Asleep, Hurt, Glad };
Image paint_small_face(const Recipe& recipe, Face mood = Face::Calm);
