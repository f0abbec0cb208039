#include "effects/effects.h"

void ImageEffectInit(gameSystem&) {}
void ImageEffectOff(gameSystem&) {}
void ImageEffectRset(gameSystem&) {}
void ResetImageEfeList(gameSystem&) {}
void ResetVortex(gameSystem&) {}
void MapBloomOn(gameSystem&) {}
void MapBloomOff(gameSystem&) {}
void InitMapLightCtrl(gameSystem&) {}
void MapLightCtrl(gameSystem&) {}
void MapLightClear(gameSystem&) {}
void DestroyMapLightCtrl(gameSystem&) {}
void MapEffectAllDelete(gameSystem&) {}
float GetWhiteFogAlpha(const gameSystem&) { return 0; }
int GetHeatFog(const gameSystem&) { return 0; }
void white_fog_fade_in(gameSystem&, int, float) {}
void white_fog_off(gameSystem&) {}
void heat_fog_set(gameSystem&, bool) {}
void SetWorldSnowWeight(gameSystem&, int) {}
void map_top_obj_chk(gameSystem&) {}
void map_top_obj_draw(gameSystem&) {}
void map_top_obj_draw2(gameSystem&) {}
void map_top_obj_ofs_add(gameSystem&, int, int) {}
void map_top_obj_wind_set(gameSystem&, int) {}
void top_half_draw(gameSystem&) {}
void snow_draw(gameSystem&) {}
void SnowObjClear(gameSystem&) {}
void draw_image_effects(gameSystem&) {}
void set_light_view(gameSystem&, Pos2Int) {}
void flash_map_lights(gameSystem&) {}
void CreateCharMapLightCtrl(gameSystem&, int) {}
ObjectId make_map_effect(gameSystem&, int, Pos2Int, float) { return {}; }
void move_map_effect(gameSystem&, ObjectId, Pos2Int) {}
void run_picture_effect(gameSystem&, PictureEffect, int, int, int) {}
