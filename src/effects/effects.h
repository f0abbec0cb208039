// What others may ask of weather, lights and picture effects.
#pragma once

#include "state/game.h"

void ImageEffectInit(gameSystem& game);
void ImageEffectSet(gameSystem& game); // the look of the player's area
void ImageEffectOff(gameSystem& game);
void ImageEffectRset(gameSystem& game);
void ResetImageEfeList(gameSystem& game);
void ResetVortex(gameSystem& game);
int plain_evening(const gameSystem& game); // its colour where the quality shows no glow, -1 none
void MapBloomOn(gameSystem& game);
void MapBloomOff(gameSystem& game);
void ClearMapLightCtrl(gameSystem& game);
void CreateMapLightCtrl(gameSystem& game); // the lamps of the map that the player has entered
void MapParticleAllDelete(gameSystem& game);
void MapNameEffectClear(gameSystem& game);
void name_foe(gameSystem& game, int monster); // as a place's name is shown, before a great fight
void MapBitSet(gameSystem& game, int point);

float GetWhiteFogAlpha(const gameSystem& game); // 0: none on this field
int GetHeatFog(const gameSystem& game);
void white_fog_fade_in(gameSystem& game, int steps, float alpha);
void white_fog_off(gameSystem& game);
void heat_fog_set(gameSystem& game, bool on);
void show_fog(gameSystem& game, int steps);             // as the field has it
void map_fog(gameSystem& game, int steps, float alpha); // until the map is left
void forget_map_fog(gameSystem& game);
float fog_here(gameSystem& game);                                                      // 0 none
void wave_fog_on(gameSystem& game, int colour, float blend, float speed, float width); // a colour of texts
void wave_fog_off(gameSystem& game);
void make_touch_particle(gameSystem& game, int x, int y);

// Numbered effects over the picture.
void efe_control(Rules& game); // frees the requests once all have ended
void draw_req_effect(gameSystem& game);
void end_effects_on_stage(gameSystem& game); // at once, with what they do to camera and light
float enlarged_by_effects(gameSystem& game); // 1 unless they lead the battle's camera nearer or away
Vec3f seen_on_stage(gameSystem& game, float aspect, Vec3f place); // as a share of the picture, from below
void draw_2d_req_init(gameSystem& game);                          // nobody waits any more, and nothing is asked for
void draw_2d_req_draw_sub(gameSystem& game, int layer);           // starts those whose turn has come; draw_2d_req asks
ObjectId EffectRequest2D(gameSystem& game, int effect, int x, int y, int layer, bool with_sound); // at once
bool end_picture_effect(gameSystem& game, int effect); // true: it was playing

// Where battlers stand, in units of the stage. Cells count from 0 on each side.
Vec3f BtlEmyPositionDataGet(const Rules& game, int battler, int cell); // by the size of its kind
Vec3f BtlEmyPositionDataGet(const Rules& game, int battler, int cell, int size);
Vec3f tag_pos_vec_get(Rules& game, int battler);
Vec3f BtlKijyunAreaGet(const Rules& game, int battler);                  // by the area that is aimed at
Vec3f btl_chr_ippo_temae_get(Rules& game, int battler, Vec3f its_place); // one step in front of it

// The name of a place as it is entered, and the map in the corner.
void map_name_ctrl(gameSystem& game);
void map_name_idx2_reset(gameSystem& game);
void MapNameReset(gameSystem& game);
void mini_map_draw(gameSystem& game);
void map_top_obj_chk(gameSystem& game); // what drifts over the map where the player stands
void map_top_obj_init(gameSystem& game);
void map_top_obj_draw(gameSystem& game);
void top_half_draw(gameSystem& game); // the colour of the player's area
void map_top_obj_ofs_add(gameSystem& game, int x, int y);
enum class Weather : sbyte;
Weather weather_here(const gameSystem& game); // where the player stands
int vignette_here(const gameSystem& game);    // how dark the corners are there: a preset
void snow_draw(gameSystem& game);
void SnowObjClear(gameSystem& game);
void draw_image_effects(gameSystem& game);

// Lamps shine on what the map shows, at night over its darkness.
void set_light_view(gameSystem& game, Pos2Int scroll);
void draw_map_lights(gameSystem& game, bool over_tint);

// Some figures glow.
constexpr int plain_glow = 0; // white; 1 yellow, 2 cyan, 3 black, others leave its colour
void glow_figure(gameSystem& game, int figure, int colour, float strength, int steps);
void draw_figure_glow(gameSystem& game, int figure, Pos2Int at);
void MapEffectAllDelete(gameSystem& game);

// What texts ask for. Effects of the whole picture go from mode 0 (off) to their target in so many steps.
enum class PictureEffect { fade, twirl, vortex, vignette, sepia, invert, bloom };
void run_picture_effect(gameSystem& game, PictureEffect kind, int mode, int target, int steps);
// In logical pixels. It appears after `delay` steps, rests for some, and flies for others.
void make_particle(gameSystem& game, int kind, Pos2Int from, Pos2Int to, int delay = 0, int rests = 0, int flies = 0);
