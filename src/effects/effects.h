// What others may ask of weather, lights and picture effects.
#pragma once

#include "state/game.h"

void ImageEffectInit(gameSystem& game);
void ImageEffectOff(gameSystem& game);
void ImageEffectRset(gameSystem& game);
void ResetImageEfeList(gameSystem& game);
void ResetVortex(gameSystem& game);
void MapBloomOn(gameSystem& game);
void MapBloomOff(gameSystem& game);
void InitMapLightCtrl(gameSystem& game);
void MapLightCtrl(gameSystem& game);
void MapLightClear(gameSystem& game);
void DestroyMapLightCtrl(gameSystem& game);
void MapEffectAllDelete(gameSystem& game);
void MapParticleAllDelete(gameSystem& game);
void MapNameEffectClear(gameSystem& game);
void MapBitSet(gameSystem& game, int point);

float GetWhiteFogAlpha(const gameSystem& game); // 0: none on this field
int GetHeatFog(const gameSystem& game);
void white_fog_fade_in(gameSystem& game, int steps, float alpha);
void white_fog_off(gameSystem& game);
void heat_fog_set(gameSystem& game, bool on);
void make_touch_particle(gameSystem& game, int x, int y);

void menu_world_map_init(gameSystem& game, int mode);
void menu_world_map_ctrl(gameSystem& game, int mode);
void menu_world_map_draw(gameSystem& game, int mode);

// Numbered effects over the picture.
void efe_control(gameSystem& game);
void draw_req_effect(gameSystem& game);
void draw_2d_req_init(gameSystem& game);
void SetWorldSnowWeight(gameSystem& game, int weight);

// The name of a place as it is entered, and the map in the corner.
void map_name_ctrl(gameSystem& game);
void map_name_idx2_reset(gameSystem& game);
void MapNameReset(gameSystem& game);
void mini_map_draw(gameSystem& game);
void map_top_obj_chk(gameSystem& game); // what drifts over the map where the player stands
void map_top_obj_init(gameSystem& game);
void map_top_obj_draw(gameSystem& game);
void map_top_obj_draw2(gameSystem& game); // its tint over the whole screen
void map_top_obj_ofs_add(gameSystem& game, int x, int y);
void map_top_obj_wind_set(gameSystem& game, int direction);
void top_half_draw(gameSystem& game); // the tint of the player's area
void snow_draw(gameSystem& game);
void SnowObjClear(gameSystem& game);
void draw_image_effects(gameSystem& game);

// Lights follow what the map shows; figures may carry one.
void set_light_view(gameSystem& game, Pos2Int scroll);
void flash_map_lights(gameSystem& game);
void CreateCharMapLightCtrl(gameSystem& game, int character);

// An effect that goes with a figure.
ObjectId make_map_effect(gameSystem& game, int kind, Pos2Int at, float alpha);
void move_map_effect(gameSystem& game, ObjectId effect, Pos2Int at);

// What texts ask for. Effects of the whole picture go from mode 0 (off) to their target in so many steps.
enum class PictureEffect { fade, twirl, vortex, vignette, sepia, invert, bloom };
void run_picture_effect(gameSystem& game, PictureEffect kind, int mode, int target, int steps);
void make_particle(gameSystem& game, int kind, Pos2Int from, Pos2Int to, int delay, int steps); // logical pixels
