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

struct AreaPreset {
    sbyte area, preset;
};
extern const std::array<sbyte, 50> bloomUseMapTbl, vignetteUseMapTbl; // by field
using AreaPresets = List<AreaPreset, 8>;
extern const std::array<AreaPresets, 50> bloomUseScrollStopTbl, vignetteUseScrollStopTbl;

// Areas in which a script chooses the bloom (word.bloom); none listed: all of the field.
using AreaList = List<sbyte, 4>;
extern const std::array<AreaList, 50> bloomHensuuUseScrollStopTbl;

struct SunPreset {
    Vec3f rotation;
    float intensity;
    int colour;
};
constexpr int dim_sun_sheets = 8; // sheets of map_png_tbl that take the second one
extern const std::array<SunPreset, 2> map_d_light_tbl;

// Lamps: kind k of a map's light file is row k - 1; kind 0 is a wall that stops light.
struct MapLightData {
    int col, alp; // percent
    int radius;   // for each cell of the lamp's width
    int ofX, ofY;
};
extern const std::array<MapLightData, 5> MapLightDataTbl;
