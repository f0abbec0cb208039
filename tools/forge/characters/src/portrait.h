#pragma once
#include "drawing.h"
#include "recipe.h"

#include <string>
#include <vector>

// What a face shows, by the names of its parts. An empty name leaves a part out.
constexpr int portrait_width = 600, portrait_height = 640;

struct Expression {
    std::string eyes = "neutral", mouth = "neutral";
};
std::vector<std::string> eye_parts(); // with the brows
std::vector<std::string> mouth_parts();
std::vector<std::string> blush_parts();

// A section of the whole portrait of 600 x 640 pixels.
struct Section {
    int width = portrait_width, height = portrait_height; // of the picture
    glm::vec2 corner{0};                                  // in the whole portrait
    float scale = 1;
};

// A section with the face in its middle.
Section section_around(const Recipe& recipe, int width, int height, float scale);

// The figure from the hips up.
Image paint_portrait(const Recipe& recipe, const Expression& expression, const Section& section = {});
// What a blush or another mood adds to a face, to be drawn over it.
Image paint_blush_alone(const Recipe& recipe, const std::string& name, const Section& section);
