#pragma once
#include "figure.h"

// A parallel view of a figure, from slightly above.
struct View {
    int width, height;     // of the picture
    glm::vec2 ground;      // where the point between the feet lies in the picture
    float scale = 1;       // picture pixels per sprite pixel
    float turn = 0;        // degrees; 0 = the figure faces us, 90 = it faces right
    float pitch = 18;      // degrees from which we look down
    int samples = 6;       // in each direction for every picture pixel
    float outline = 0.95f; // width of the outer line in picture pixels; inner lines are thinner
};

// Paints the figure in flat tones with coloured outlines on a transparent ground.
Image paint_toon(const Figure& figure, const Pose& pose, const View& view);
