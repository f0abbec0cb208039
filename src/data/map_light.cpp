/*
 * Holds the presets for glow, dark corners, sun and lamps as constant tables picked by row number,
 * so inserting or moving a row changes what existing numbers select. The header's extern
 * declarations give these constexpr tables external linkage; without them each would be private to
 * this file.
 */
#include "data/map_light.h"

constexpr std::array<BloomPreset, 21> bloomDataTbl{{
    {1.0f, 0.24f, 1, 2.0f, 0xFFFFFF, 0, 0},   {-0.99f, 0.57f, 1, 0.1f, 0xFF5600, 0, 0},
    {-1.27f, 0.69f, 1, 0.1f, 0x58585B, 0, 0}, {0.98f, 0.6f, 1, 4.0f, 0x13FFB9, 0, 0},
    {-0.2f, 0.26f, 1, 0.1f, 0x000000, 0, 0},  {-0.4f, 0.51f, 1, 0.1f, 0x0007FF, 0, 0},
    {-0.4f, 0.31f, 1, 0.1f, 0x000000, 0, 0},  {-0.3f, 0.2f, 1, 0.1f, 0xD4B695, 0, 0},
    {0.9f, 0.46f, 1, 3.0f, 0xFFFFFF, 0, 0},   {-0.6f, 0.31f, 1, 0.1f, 0x000000, 0, 0},
    {-0.2f, 0.51f, 1, 4.0f, 0xFF1C00, 0, 0},  {1.0f, 0.27f, 1, 4.0f, 0xFFFFFF, 0, 0},
    {0.52f, 0.39f, 1, 4.0f, 0xFFFFFF, 0, 0},  {0.7f, 0.24f, 1, 2.0f, 0xFFFFFF, 0, 0},
    {-0.44f, 0.51f, 1, 0.1f, 0xFF00D9, 0, 0}, {-0.4f, 0.2f, 1, 0.1f, 0xFFFFFF, 0, 0},
    {-0.2f, 0.2f, 1, 0.1f, 0xFFFFFF, 0, 0},   {0.35f, 0.24f, 1, 2.0f, 0xFFFFFF, 0, 0},
    {0.4f, 0.24f, 1, 2.0f, 0xFFFFFF, 0, 0},   {0.2f, 0.24f, 1, 2.0f, 0xFFFFFF, 0, 0},
    {0.5f, 0.2f, 1, 0.1f, 0xFFFFFF, 0, 0},
}};

constexpr std::array<VignettePreset, 5> vignetteDataTbl{{
    {0.0f, 0.0f},
    {0.35f, 0.0f},
    {0.25f, 0.3f},
    {0.3f, 0.0f},
    {0.25f, 0.0f},
}};

constexpr std::array<SunPreset, 2> map_d_light_tbl{{
    {{130.0f, 50.0f, 0.0f}, 1.0f, 0xFFFFFF},
    {{130.0f, 50.0f, 0.0f}, 0.94f, 0xFFFFFF},
}};

// Kind 2 reads row 1; a lamp two cells wide then has radius 2 * 50 = 100.
constexpr std::array<MapLightData, 5> MapLightDataTbl{{
    {0xFF6428, 50, 200, 0, 0},
    {0xFF6428, 50, 50, 0, -5},
    {0xFF6428, 35, 80, 0, 30},
    {0xFF6428, 50, 100, 0, 0},
    {0xFF6428, 50, 200, 0, 30},
}};

// Empty, so a search through it finds no carrier.
constexpr std::array<CarriedLight, 0> MapLightCharTbl{};
