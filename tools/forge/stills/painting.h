// A wide picture in the manner of the title's landscape: soft air, brush strokes, firm figures.
#pragma once
#include "image.h"
#include "noise.h"
#include "parallel.h"

#include <functional>
#include <vector>

using glm::mix;
using glm::smoothstep;
using glm::vec2;
using glm::vec3;

// What colours a sky and all that lies under it.
struct Air {
    vec2 sun;                      // where it stands in the picture
    std::vector<vec3> sky;         // from the horizon up
    vec3 glow, cloud, cloud_shade; // around the sun; clouds towards it and away from it
    float cover = 0.5f;            // how much of the sky is clouded
    vec3 light, shade;             // multiply the colours of things
    vec3 haze;                     // the colour of far things
    float clear = 6000;            // how far one sees
};

// A land seen from a hill: x to the right, y into the picture.
struct Land {
    std::function<float(vec2)> height;
    std::function<vec3(vec2 at, float height, vec3 normal)> colour;
    float horizon = 390, eye = 78, focus = 1050, near = 230, far = 6500;
};

class Painting {
public:
    static constexpr int width = 1138, height = 711, fine = 2;

    Painting() : colours_(size_t(width) * height * fine * fine) {}

    // All places are pixels of the finished picture. `colour(place, before)` gives the new one.
    template <class Paint> void each(Paint colour)
    {
        in_parallel(height * fine, [&](size_t y) {
            for (int x = 0; x < width * fine; ++x) {
                vec3& sample = colours_[y * width * fine + x];
                sample = colour((vec2(x, y) + 0.5f) / float(fine), sample);
            }
        });
    }

    void sky(const Air& air, float horizon);
    void land(const Land& land, const Air& air);
    void strokes(int size);                                     // flat strokes with firm edges
    void keep_behind_land(bool keeps) { behind_land_ = keeps; } // what comes next hangs in the sky

    void area(const std::vector<vec2>& corners, vec3 colour, float opacity = 1);
    void line(const std::vector<vec2>& points, float wide, vec3 colour, float opacity = 1); // thin at both ends
    void spot(vec2 middle, vec2 radii, vec3 colour, float opacity = 1, float soft = 1);     // soft: 0 is a disc
    void star(vec2 middle, float size, vec3 colour, float opacity = 1);
    void shine(vec2 middle, float reach, vec3 colour, float strength); // light that spills over everything
    // The left upper corner comes to `at`; `light(colour, place)` is how the picture's light changes its colours.
    void lay(const Image& image, vec2 at, const std::function<vec3(vec3, vec2)>& light = {}, float opacity = 1);

    void grass(const std::function<float(float x)>& edge, vec3 dark, vec3 lit, vec3 petals, int seed = 5);

    void save(const std::string& path) const;

private:
    vec3& at(int x, int y) { return colours_[size_t(y) * width * fine + x]; }
    bool covered(int x, int y) const { return behind_land_ && y >= skyline_[size_t(x)]; }
    std::vector<vec3> colours_;
    std::vector<int> skyline_ = std::vector<int>(width * fine, height* fine);
    bool behind_land_ = false;
};

vec3 sky_at(const Air& air, vec2 place, float horizon);

// A smooth line through the points.
std::vector<vec2> curve(const std::vector<vec2>& points, int steps = 24);

// A river of silver sand through the sky along a line, as wide as `wide` tells for each part of its way.
void paint_sand(Painting& painting, const std::vector<vec2>& way, const std::function<float(float)>& wide, bool flows,
                int grains = 52000);
