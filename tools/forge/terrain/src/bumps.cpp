/*
 * Turns a painted sheet into a picture of surface directions. For each pixel, bumps_of finds the
 * part it lies in, asks height_at for the blurred brightness at four neighbours, and packs the
 * slope into a colour. The sheet's sides must be multiples of part_size, since reads are held
 * inside the part, not the sheet.
 */
#include "bumps.h"
#include <algorithm>

// Light tones lie high: the painters lit everything from above.
static float height_at(const Picture& sheet, glm::ivec2 corner, int part_size, int x, int y)
{
    float sum = 0;
    for (int v = y - 1; v <= y + 1; ++v)
        for (int u = x - 1; u <= x + 1; ++u) {
            const glm::ivec2 at = corner + glm::ivec2(std::clamp(u, 0, part_size - 1), std::clamp(v, 0, part_size - 1));
            sum += glm::dot(glm::vec3(sheet.at(at.x, at.y)), glm::vec3(0.3f, 0.59f, 0.11f));
        }
    return sum / 9;
}

Picture bumps_of(const Picture& sheet, int part_size)
{
    constexpr float steepness = 2.5f;
    Picture bumps(sheet.width(), sheet.height());
    for (int y = 0; y < sheet.height(); ++y)
        for (int x = 0; x < sheet.width(); ++x) {
            const int u = x % part_size, v = y % part_size;
            const glm::ivec2 corner(x - u, y - v);
            const auto height = [&](int dx, int dy) { return height_at(sheet, corner, part_size, u + dx, v + dy); };
            // Level ground gives (0, 0, 1), stored as (0.5, 0.5, 1).
            const glm::vec3 normal = glm::normalize(
                glm::vec3(steepness * (height(-1, 0) - height(1, 0)), steepness * (height(0, 1) - height(0, -1)), 1));
            bumps.at(x, y) = opaque(normal * 0.5f + 0.5f);
        }
    return bumps;
}
