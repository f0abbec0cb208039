#pragma once

#include <glm/glm.hpp>

#include <cmath>
#include <cstdint>
#include <random>

// 0 to 1, always the same for the same point of the grid
inline float random_at(int x, int y)
{
    std::uint32_t hash = std::uint32_t(x) * 0x8da6b343u ^ std::uint32_t(y) * 0xd8163841u;
    hash = (hash ^ hash >> 15) * 0x2c1b3c6du;
    hash = (hash ^ hash >> 12) * 0x297a2d39u;
    return float((hash ^ hash >> 15) & 0xffffff) / 0xffffff;
}

inline float noise(glm::vec2 p)
{
    const glm::vec2 cell = glm::floor(p), t = p - cell, s = t * t * t * (t * (t * 6.0f - 15.0f) + 10.0f);
    const int x = int(cell.x), y = int(cell.y);
    return glm::mix(glm::mix(random_at(x, y), random_at(x + 1, y), s.x),
                    glm::mix(random_at(x, y + 1), random_at(x + 1, y + 1), s.x), s.y);
}

// The next finer layer of noise is turned, so that the grids of the layers never line up.
inline glm::vec2 finer(glm::vec2 p)
{
    return 2.05f * glm::vec2(0.8f * p.x - 0.6f * p.y + 17.3f, 0.6f * p.x + 0.8f * p.y + 5.1f);
}

// Soft heaps: clouds, meadows, hills
inline float billows(glm::vec2 p, int layers)
{
    float sum = 0;
    for (float weight = 0.5f; layers-- > 0; p = finer(p), weight *= 0.5f) sum += weight * noise(p);
    return sum;
}

// Sharp crests with smaller crests beside them: mountains
inline float ridges(glm::vec2 p, int layers)
{
    float sum = 0, crest = 1;
    for (float weight = 0.5f; layers-- > 0; p = finer(p), weight *= 0.46f) {
        crest = (1 - std::abs(2 * noise(p) - 1)) * glm::mix(0.3f, 1.0f, crest);
        sum += weight * crest;
    }
    return sum;
}

class Dice {
public:
    explicit Dice(unsigned seed) : generator_(seed) {}

    float between(float low, float high) { return glm::mix(low, high, float(generator_() % 65536) / 65536); }

private:
    std::mt19937 generator_;
};
