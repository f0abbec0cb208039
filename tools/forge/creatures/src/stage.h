#pragma once
#include "glb_reader.h"

// A picture on which figures are drawn as the game should draw them: plain texturing without lights, and around each
// figure an outline in a dark tone of the colour beside it.
class Stage {
public:
    // `scale` picture pixels make one unit of the models; `origin` is where their origin lies in the picture; the
    // camera looks down by `pitch` degrees; outlines are `line` pixels wide.
    Stage(int width, int height, float scale, glm::vec2 origin, float pitch, float line);

    // Stands the figure at a point of the ground, given in units to the right and towards us, turned by degrees.
    void draw(const GlbFigure& figure, const std::string& clip, float seconds, glm::vec3 at, float turn);
    // Everything drawn so far; transparent where nothing is.
    Image picture() const;

private:
    struct Sample {
        float depth = -1e9f;
        glm::vec3 colour{0};
    };
    template <class Paint> void raster(const glm::vec3 (&corners)[3], const Paint& colour_at);

    int width_, height_;
    float line_; // in units
    glm::mat4 view_;
    std::vector<Sample> samples_;
};
