/*
 * Packs a colour into the 32 bits that a vertex carries, red lowest.
 */
#include "engine/mesh.h"

#include <algorithm>

namespace engine {

std::uint32_t pack_colour(Vec4 colour)
{
    std::uint32_t packed = 0;
    // Adding 0.5 rounds: 0.5 becomes 128.
    for (int i = 0; i < 4; ++i)
        packed |= static_cast<std::uint32_t>(std::clamp(colour[i], 0.0f, 1.0f) * 255 + 0.5f) << (8 * i);
    return packed;
}

}
