// Light on the maps: glow, dark corners, the sun, lamps. Presets are chosen by field and by scroll-stop area.
#pragma once

#include "core/types.h"
#include "data/list.h"

struct BloomPreset {
    float Intensity, Threshold; // a negative intensity darkens
    int blurIterations;
    float sampleDistance;
    int colour; // 0xRRGGBB
    int Quality, blend;
};
extern const std::array<BloomPreset, 21> bloomDataTbl;

struct VignettePreset {
    float Vignetting, BlurredCorners;
};
extern const std::array<VignettePreset, 5> vignetteDataTbl; // 0: none

inline constexpr std::array bloom_chosen_outdoors{1, 2, 19,
                                                  20}; // elsewhere a script chooses it (word.bloom) indoors, too

struct SunPreset {
    Vec3f rotation;
    float intensity;
    int colour;
};
extern const std::array<SunPreset, 2> map_d_light_tbl; // the second one in the snow

// Lamps: kind k of a map's light file is row k - 1; kind 0 is a wall that stops light.
struct MapLightData {
    int col, alp; // percent
    int radius;   // for each cell of the lamp's width
    int ofX, ofY;
};
extern const std::array<MapLightData, 5> MapLightDataTbl;

// Whoever has one of these looks carries a lamp; its radius is in pixels.
struct CarriedLight {
    short image;
    MapLightData data;
};
extern const std::array<CarriedLight, 0> MapLightCharTbl;
