#pragma once

#include "engine/mesh.h"
#include "render/render.h"

constexpr Colour colour_of(int rgb, float alpha = 1)
{
    return {((rgb >> 16) & 255) / 255.0f, ((rgb >> 8) & 255) / 255.0f, (rgb & 255) / 255.0f, alpha};
}

// Callers ask for more than 100 % when they mean opaque, so each part is cut to 0..1.
inline std::uint32_t packed(Colour colour) { return engine::pack_colour({colour.r, colour.g, colour.b, colour.a}); }

// Request flags of the drawing calls.
constexpr bool adds_light(int flg) { return ((flg >> 4) & 15) == 1; }
constexpr int light_flag = 0x10;
