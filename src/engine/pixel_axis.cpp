/*
 * Finds for each pixel of a row or column the texel it begins at and how much of the next one
 * shows, in 256ths.
 */
#include "engine/pixel_axis.h"

#include <algorithm>
#include <cmath>

namespace engine {

// Where between two texels a pixel lies.
static float share_of(float share, float step, Texels look)
{
    if (look == Texels::smooth) return share;
    const float scale = 1 / std::max(step, 1e-4f);
    // A step of 0.5 enlarges by 2 and takes the nearest texel; 0.3 enlarges by 3.33 and may blend.
    const bool fits = scale > 0.9f && std::abs(scale - std::round(scale)) < 0.01f;
    if (fits || look == Texels::nearest) return std::floor(share + 0.5f);
    return look == Texels::whole ? share : std::clamp((share - 0.5f) / std::min(step, 1.0f) + 0.5f, 0.0f, 1.0f);
}

void Axis::set(float start, float step, int count, int texels, Texels look)
{
    at.resize(static_cast<std::size_t>(count + 3));
    shares.resize(at.size());
    plain = true;
    for (int i = 0; i < count; ++i) {
        const float place = start + static_cast<float>(i) * step - 0.5f, below = std::floor(place);
        int texel = static_cast<int>(below);
        int next = static_cast<int>(share_of(place - below, std::abs(step), look) * 256 + 0.5f);
        if (next == 256) ++texel, next = 0;
        if (texel < 0) texel = next = 0;
        if (texel >= texels) texel = texels - 1, next = 0;
        if (i == 0) first = texel;
        plain &= next == 0 && texel == first + i;
        // The next texel can thus be read even at the end: of 8 texels the last is 6 with a share
        // of 256.
        if (texel == texels - 1) --texel, next = 256;
        at[static_cast<std::size_t>(i)] = texel;
        shares[static_cast<std::size_t>(i)] = static_cast<std::uint32_t>(next) * 0x10001;
    }
    // Padding for readers that take four at once; count must be at least 1.
    std::fill(at.begin() + count, at.end(), at[static_cast<std::size_t>(count - 1)]);
}

}
