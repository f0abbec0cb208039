// Where a battle is fought: the background, its light and the camera. content/stages numbers and names the backgrounds.
#pragma once

#include "core/types.h"
#include "data/list.h"

constexpr int backgrounds = 26;
constexpr int background_by_season = 1, background_at_sea = 17;

// On the world map the first row that holds the part under the heroes decides. Parts are those of the world's sheet,
// as content/terrain/sheets/w.parts numbers them.
struct BackgroundParts {
    short first, last, background;
};
extern const std::array<BackgroundParts, 26> world_ptn_btl_btbg_tbl; // the ground
extern const std::array<BackgroundParts, 7> world_ptn_btl_btbg_tbl2; // the two layers above, asked first

struct SunLight {
    Vec3f rotation; // degrees
    float intensity;
    int colour; // 0xRRGGBB
};
extern const std::array<SunLight, backgrounds> btl_d_light_tbl;
extern const std::array<ubyte, backgrounds> btbgLightType; // 0 the sun, 1 a lamp, 2 a sun of its own
extern const std::array<ubyte, 4> btbgLightTypeException;  // fields on which the sun shines all the same
extern const std::array<ubyte, backgrounds> btbgBloomTbl;  // row of bloomDataTbl

struct BattleCamera {
    Vec3f position, rotation; // degrees
    float field_of_view;
};
extern const std::array<BattleCamera, 2> btl_cam_dat; // windows wider than 3:2, others
