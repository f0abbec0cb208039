// Repeatable randomness: every value follows from its seed or its place alone.
#pragma once

#include <glm/glm.hpp>

#include <cmath>
#include <cstdint>

inline std::uint32_t scramble(std::uint32_t value)
{
    value = (value ^ value >> 16) * 0x7feb352du;
    value = (value ^ value >> 15) * 0x846ca68bu;
    return value ^ value >> 16;
}

// 0 to 1, always the same for the same cell
inline float random_at(int x, int y, std::uint32_t seed = 0)
{
    return float(scramble(scramble(scramble(seed) + std::uint32_t(x)) + std::uint32_t(y)) >> 8) / float(1 << 24);
}

class Dice {
public:
    explicit Dice(std::uint32_t seed) : state_(scramble(seed + 1)) {}

    float between(float low, float high)
    {
        state_ += 0x9e3779b9u;
        return low + (high - low) * float(scramble(state_) >> 8) / float(1 << 24);
    }
    int below(int count) { return int(between(0, float(count))); }
    glm::vec3 direction()
    {
        const float y = between(-1, 1), turn = between(0, 6.2831853f), r = std::sqrt(1 - y * y);
        return {r * std::cos(turn), y, r * std::sin(turn)};
    }

private:
    std::uint32_t state_;
};

// Smooth, 0 to 1, with features one unit wide
inline float noise(glm::vec2 at, std::uint32_t seed = 0)
{
    const glm::vec2 cell = glm::floor(at), t = at - cell, s = t * t * t * (t * (t * 6.0f - 15.0f) + 10.0f);
    const int x = int(cell.x), y = int(cell.y);
    return glm::mix(glm::mix(random_at(x, y, seed), random_at(x + 1, y, seed), s.x),
                    glm::mix(random_at(x, y + 1, seed), random_at(x + 1, y + 1, seed), s.x), s.y);
}

// Each finer layer is turned, so that the grids of the layers never line up.
inline glm::vec2 finer(glm::vec2 p)
{
    return 2.05f * glm::vec2(0.8f * p.x - 0.6f * p.y + 17.3f, 0.6f * p.x + 0.8f * p.y + 5.1f);
}

// Soft heaps: meadows, clouds, stains
inline float billows(glm::vec2 p, int layers)
{
    float sum = 0;
    for (float weight = 0.5f; layers-- > 0; p = finer(p), weight *= 0.5f) sum += weight * noise(p);
    return sum;
}

// Sharp crests with smaller crests beside them: mountains, dunes
inline float ridges(glm::vec2 p, int layers)
{
    float sum = 0, crest = 1;
    for (float weight = 0.5f; layers-- > 0; p = finer(p), weight *= 0.46f) {
        crest = (1 - std::abs(2 * noise(p) - 1)) * glm::mix(0.3f, 1.0f, crest);
        sum += weight * crest;
    }
    return sum;
}
