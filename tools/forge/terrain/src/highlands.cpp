/*
 * Turns a field of heights into a picture, drawn four times finer than needed and averaged at the
 * end. Each fine column is walked from the nearest ground to the farthest, so what is already
 * filled hides whatever lies behind it. A second pass compares the stored distances of
 * neighbouring dots to find outlines and ridges, and therefore needs the first one complete. The
 * function for a single summit yields heights from which such a field can be built.
 */
#include "highlands.h"
#include "chance.h"

namespace {

constexpr int fineness = 4;
const glm::vec3 sun = glm::normalize(glm::vec3(-0.62f, 0.30f, 0.72f));

// Level ground faces straight up and gets about 0.72 from this sun, which gives step 0. Slopes
// turned towards the sun go up from there, the others down.
float stepped(float light)
{
    if (light > 0.90f) return 1.0f;
    if (light > 0.74f) return 0.5f;
    if (light > 0.52f) return 0;
    if (light > 0.30f) return -0.7f;
    return light > 0.05f ? -1.3f : -1.9f;
}

} // namespace

Picture picture_of(glm::ivec2 size, int above, const Heights& heights, const Skin& skin)
{
    const glm::ivec2 fine = size * fineness;
    std::vector<Colour> colours(size_t(fine.x) * fine.y);
    std::vector<float> distance(colours.size(), -1); // of what one sees there from the upper edge; -1: nothing
    const float deepest = float(size.y - above) / foreshortening;
    for (int column = 0; column < fine.x; ++column) {
        const float x = (float(column) + 0.5f) / fineness;
        int filled = fine.y; // the rows from here on show something nearer
        for (float y = deepest; y > 0; y -= 0.4f) {
            const float ground = float(above) + y * foreshortening, height = heights({x, y});
            // Bare ground lifts the limit to its own row. Otherwise a hill farther back would be
            // painted down over it, past its own foot.
            if (height < 0.5f) {
                filled = glm::min(filled, int(ground * fineness));
                continue;
            }
            const int from = glm::max(0, int((ground - height) * fineness));
            if (from >= filled) continue;
            const float step = 1.5f;
            const glm::vec3 normal =
                glm::normalize(glm::vec3(heights({x - step, y}) - heights({x + step, y}),
                                         heights({x, y - step}) - heights({x, y + step}), 2 * step));
            const Colour colour = skin({{x, y}, height, normal}, stepped(glm::dot(normal, sun)));
            for (int row = from; row < filled; ++row) {
                colours[size_t(row) * fine.x + column] = colour;
                distance[size_t(row) * fine.x + column] = y;
            }
            filled = from;
        }
    }
    const auto at = [&](int x, int y) {
        return x < 0 || y < 0 || x >= fine.x || y >= fine.y ? -1.0f : distance[size_t(y) * fine.x + x];
    };
    Picture picture(size.x, size.y);
    for (int y = 0; y < fine.y; ++y)
        for (int x = 0; x < fine.x; ++x) {
            const float here = at(x, y);
            if (here < 0) continue;
            bool outline = false, ridge = false;
            for (int i = 1; i <= 5; ++i)
                for (const glm::ivec2 way : {glm::ivec2(0, -1), {-1, 0}, {1, 0}, {0, 1}}) {
                    const float there = at(x + way.x * i, y + way.y * i);
                    // Dots beyond the lower edge do not count as empty, so land cut off there gets
                    // no line along it.
                    outline = outline || (there < 0 && y + way.y * i < fine.y);
                    ridge = ridge || (i < 4 && way.y == -1 && there >= 0 && here - there > 16);
                }
            Colour colour = colours[size_t(y) * fine.x + x];
            if (outline)
                colour = outline_of(colour);
            else if (ridge)
                colour = toned(colour, -1.4f);
            picture.at(x / fineness, y / fineness) += opaque(colour) / float(fineness * fineness);
        }
    return picture;
}

float summit_at(glm::vec2 at, glm::vec2 middle, glm::vec2 radii, float height, uint32_t seed)
{
    const glm::vec2 bent = at + 5.0f * glm::vec2(noise(at / 17.0f, 64, seed), noise(at / 17.0f, 64, seed + 9));
    const glm::vec2 from = (bent - middle) / radii;
    const float out = glm::length(from), angle = std::atan2(from.y, from.x);
    // The waves lower the ground, and their zeros leave ridges: five large ones and eleven small.
    // With both at zero the foot lies at out = 1, with both at 1 already at about 0.79.
    const float spur = glm::abs(std::sin(angle * 2.5f + float(seed % 17))),
                small = glm::abs(std::sin(angle * 5.5f + float(seed % 11)));
    const float up = 1 - out * (1.0f + 0.20f * spur + 0.07f * small);
    // This also keeps a negative base away from pow, which would give NaN.
    if (up <= 0) return 0;
    const float rough = 0.05f * noise(at / 9.0f, 64, seed + 3) * glm::min(1.0f, 4 * up);
    return height * (std::pow(up, 1.12f) + rough);
}
