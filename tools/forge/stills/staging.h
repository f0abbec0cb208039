// What several pictures have in common.
#pragma once
#include "stills.h"

// Puts a figure on its feet, with a soft shadow below it.
inline void stand(Painting& painting, const Image& figure, vec2 foot, vec3 light = {1, 1, 1}, float shadow = 0.4f,
                  bool mirrored = false)
{
    // The point at half the width and 8/10 of the width down is taken for the feet, as People
    // paints them. A picture with another layout will stand off its place.
    const float size = float(figure.width);
    // The shadow comes first, so that the feet cover it. For a picture 200 wide it reaches 34 to
    // each side and 7 up and down.
    if (shadow > 0)
        painting.spot(foot + vec2(0, size * 0.005f), {size * 0.17f, size * 0.035f}, {0.12f, 0.13f, 0.26f}, shadow,
                      0.7f);
    Image shown = figure;
    // Reads from `figure` and writes to the copy; within one image the second half would read
    // pixels already changed.
    if (mirrored)
        for (int y = 0; y < figure.height; ++y)
            for (int x = 0; x < figure.width; ++x) shown.at(x, y) = figure.at(figure.width - 1 - x, y);
    painting.lay(shown, foot - vec2(size * 0.5f, size * 0.8f), [&](vec3 colour, vec2) { return colour * light; });
}

// A picture turned about its middle and made larger or smaller; it keeps room for its corners.
inline Image turned(const Image& image, float degrees, float scale)
{
    const float c = std::cos(glm::radians(degrees)), s = std::sin(glm::radians(degrees));
    const vec2 half = vec2(image.width, image.height) * 0.5f;
    // Half the size of the box that holds the turned picture. A square of 100 turned by 45 degrees
    // reaches 70.7 each way and gets a result 142 wide.
    const vec2 reach{scale * (std::abs(c) * half.x + std::abs(s) * half.y),
                     scale * (std::abs(s) * half.x + std::abs(c) * half.y)};
    Image result(int(2 * reach.x) + 1, int(2 * reach.y) + 1);
    // Each row writes only its own pixels, so the rows can run side by side.
    in_parallel(size_t(result.height), [&](size_t y) {
        for (int x = 0; x < result.width; ++x) {
            glm::vec4 sum(0);
            for (int i = 0; i < 4; ++i) {
                // Four samples per pixel, at a quarter and three quarters of it each way. Each is
                // carried back from the result into the source, so no pixel of the result is
                // skipped.
                const vec2 from = (vec2(x, y) + 0.25f + 0.5f * vec2(i % 2, i / 2) - reach) / scale;
                // floor comes before the whole numbers: -0.3 becomes -1 and is left out below,
                // while plain cutting would make it 0 and smear the border.
                const glm::ivec2 source = glm::floor(vec2(c * from.x + s * from.y, c * from.y - s * from.x) + half);
                if (source.x < 0 || source.y < 0 || source.x >= image.width || source.y >= image.height) continue;
                const Image::Pixel& pixel = image.at(source.x, source.y);
                // Colours count by their alpha, so clear pixels don't darken the edge.
                sum += glm::vec4(vec3(pixel.r, pixel.g, pixel.b) * (pixel.a / 255.0f), pixel.a);
            }
            if (sum.w < 1) continue;
            // Undoes the weights. Two full samples of red 200 and two empty ones give 400 / 510 *
            // 255 = 200 again, with an alpha of 127.
            const vec3 colour = vec3(sum) / sum.w * 255.0f;
            result.at(x, int(y)) = {uint8_t(colour.x), uint8_t(colour.y), uint8_t(colour.z), uint8_t(sum.w / 4)};
        }
    });
    return result;
}

// Its middle comes to `middle`.
inline void hang(Painting& painting, const Image& image, vec2 middle, vec3 light = {1, 1, 1}, float opacity = 1)
{
    // Unlike stand, this uses the true height as well, so pictures of any shape can hang.
    painting.lay(
        image, middle - vec2(image.width, image.height) * 0.5f, [&](vec3 colour, vec2) { return colour * light; },
        opacity);
}

// The weights add up to 1, so white stays white. A `share` of 0 keeps the colour, 1 takes all of
// it away.
inline vec3 grey(vec3 colour, float share)
{
    return mix(colour, vec3(glm::dot(colour, vec3(0.3f, 0.55f, 0.15f))), share);
}

inline Pose kneeling(const Recipe& recipe)
{
    Pose pose = standing(recipe, false);
    pose.shift = {0, -5, 0};
    // The left thigh goes forward and its shin folds back to the ground; the right thigh stays
    // almost upright with the shin behind it.
    pose[Bone::LegL].x = -74, pose[Bone::LegR].x = -10;
    pose[Bone::ShinL].x = 86, pose[Bone::ShinR].x = 92;
    return pose;
}

// Light along one edge of a figure, as from a low sun behind it.
inline void rim(Painting& painting, const Image& figure, vec2 foot, vec2 towards, vec3 colour, float strength)
{
    Image edge(figure.width, figure.height);
    // How far to look for the edge, in pixels: 4 for a figure 400 wide, more for larger ones.
    // `towards` must not be zero, since it is normalized.
    const glm::ivec2 step = glm::ivec2(glm::round(glm::normalize(towards) * (1.5f + float(figure.width) / 160)));
    for (int y = 0; y < figure.height; ++y)
        for (int x = 0; x < figure.width; ++x) {
            const int u = x + step.x, v = y + step.y;
            // A pixel is lit if the place one step towards the light is clear. Places outside the
            // picture count as clear, so a cut figure is lit there too.
            const bool open = u < 0 || v < 0 || u >= figure.width || v >= figure.height || figure.at(u, v).a < 90;
            // Colour and strength must lie between 0 and 1 to fit into a byte.
            if (figure.at(x, y).a > 90 && open)
                edge.at(x, y) = {uint8_t(255 * colour.x), uint8_t(255 * colour.y), uint8_t(255 * colour.z),
                                 uint8_t(255 * strength)};
        }
    painting.lay(edge, foot - vec2(float(figure.width) * 0.5f, float(figure.width) * 0.8f));
}

// A floor of slabs that begins at `top` and comes towards the viewer, lit around one place.
inline void paint_slabs(Painting& painting, float top, vec2 light, vec3 dark, vec3 lit)
{
    painting.each([&](vec2 place, vec3 now) {
        const float deep = place.y - top;
        if (deep < 0) return now;
        // The logarithm makes the courses taller towards the viewer: the first is about 5 high,
        // the eleventh about 38. Slabs are 46 wide at the top and twice that 150 further down.
        // Every other course is shifted by half a slab, and joints lie where `across` is whole.
        const float row = 5.2f * std::log(1 + deep / 26), course = std::floor(row), along = row - course,
                    across = (place.x - 569) / (1 + deep / 150) / 46 + 0.5f * std::fmod(course, 2.0f),
                    joint = std::abs(across - std::round(across));
        // The glow reaches 2.6 times as far sideways as up and down. The rounding gives one number
        // for all places between two joints, so a slab has a single tone.
        const float near = std::exp(-glm::length((place - light) / vec2(2.6f, 1)) / 130) *
                           (0.75f + 0.5f * random_at(int(std::round(across + 0.5f)), int(course)));
        // The first match wins: the bright front edge, then joints, then the lit and the dark
        // border of a course.
        return mix(dark, lit, near) * (deep < 3        ? 1.9f
                                       : joint < 0.03f ? 0.62f
                                       : along < 0.14f ? 1.25f
                                       : along > 0.9f  ? 0.6f
                                                       : 1.0f);
    });
}

// Snow that begins at `top`, where it takes the colour of the sky.
inline void paint_snow(Painting& painting, float top, vec3 hollow, vec3 drift, vec3 sky)
{
    painting.each([&](vec2 place, vec3 now) {
        // The noise makes the upper edge uneven. Below it comes a bright rim 9 high, then snow
        // that loses the sky's colour with depth.
        const float deep = place.y - top - 3 * noise({place.x / 34, 3});
        if (deep < 0) return now;
        const vec3 snow = mix(hollow, drift, billows(place / vec2(170, 30), 4));
        return deep < 9 ? mix(drift, vec3(1), 0.6f) : mix(snow, sky, 0.45f * std::exp(-deep / 60));
    });
}

// The tracks in the snow of somebody who has walked up to `foot`.
inline void add_tracks(Painting& painting, vec2 foot)
{
    for (int step = 0; step < 9; ++step) {
        // The distance grows with the square of the step, from 20 to about 225, and the prints
        // grow with it, so the nearest are the largest.
        const float deep = 20 + 3.2f * std::pow(float(step), 2.0f), wide = 1 + deep / 90;
        const vec2 print{569 + (foot.x - 569) * (1 + deep / 330) + (step % 2 ? 8 : -8) * wide, foot.y + deep};
        painting.spot(print, vec2(7, 3.4f) * wide, {0.20f, 0.26f, 0.50f}, 0.6f, 0.4f);
        painting.spot(print + vec2(0, 3.6f) * wide, vec2(7, 1.4f) * wide, {0.88f, 0.95f, 1.0f}, 0.5f, 0.5f);
    }
}

// Hills behind hills, and mountains at the end.
inline float hills_at(vec2 p)
{
    float height = 3 + 10 * billows(p * 0.008f, 3);
    // smoothstep is 0 where each of these ranges begins, so hills and mountains rise without a
    // break in the ground.
    if (p.y > 600) height += 200 * smoothstep(600.0f, 2600.0f, p.y) * billows(p * 0.0021f, 5);
    if (p.y > 2300) height += 1050 * smoothstep(2300.0f, 5000.0f, p.y) * ridges(p * 0.00068f, 6);
    return height;
}

inline vec3 meadows_at(vec2 p, float height, vec3 normal)
{
    const vec2 warp = 0.5f * vec2(noise(p * 0.01f), noise(p * 0.01f + 40.0f));
    // Slanted fields of 62 by 95; the warp bends their borders.
    const vec2 patch = glm::floor(vec2(0.9f * p.x + 0.3f * p.y, p.y - 0.25f * p.x) / vec2(62, 95) + warp);
    const float crop = random_at(int(patch.x), int(patch.y));
    const vec3 meadow = mix(vec3(0.44f, 0.64f, 0.36f), vec3(0.27f, 0.47f, 0.32f), billows(p * 0.03f, 3));
    const vec3 field = crop < 0.16f ? vec3(0.89f, 0.80f, 0.58f) : crop < 0.34f ? vec3(0.56f, 0.73f, 0.42f) : meadow;
    // Even near fields are almost half meadow, and beyond 1700 nothing but meadow is left.
    vec3 colour = mix(field, meadow, 0.45f + 0.55f * smoothstep(900.0f, 1700.0f, p.y));
    const float wood = smoothstep(0.52f, 0.60f, billows(p * 0.006f, 4)) * (p.y > 420 ? 1.0f : 0.0f);
    colour = mix(colour, vec3(0.20f, 0.38f, 0.28f) * (0.8f + 0.5f * noise(p * 0.12f)), 0.85f * wood);
    colour = mix(colour, vec3(0.55f, 0.58f, 0.64f), smoothstep(260.0f, 480.0f, height));
    // Snow needs height and a slope that isn't too steep: where normal.y is below 0.4 the rock
    // stays bare.
    return mix(colour, vec3(0.97f, 0.97f, 1.0f),
               smoothstep(0.0f, 60.0f, height - 470 - 160 * noise(p * 0.004f)) * smoothstep(0.4f, 0.65f, normal.y));
}

// `cover` and `clear` aren't named here and keep the defaults of Air. Pictures that want another
// morning change a copy.
const Air morning{.sun = {640, 300},
                  .sky = {{1.00f, 0.85f, 0.68f},
                          {0.98f, 0.76f, 0.70f},
                          {0.80f, 0.71f, 0.83f},
                          {0.54f, 0.62f, 0.85f},
                          {0.33f, 0.43f, 0.72f}},
                  .glow = {1.0f, 0.86f, 0.60f},
                  .cloud = {1.0f, 0.88f, 0.78f},
                  .cloud_shade = {0.58f, 0.55f, 0.80f},
                  .light = {1.25f, 1.08f, 0.88f},
                  .shade = {0.48f, 0.52f, 0.76f},
                  .haze = {0.78f, 0.74f, 0.84f}};
