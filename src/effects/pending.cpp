/*
 * Takes the calls about map lights, map objects and map effects and does nothing with them;
 * make_map_effect gives back an empty id, so a caller gets no object.
 */
#include "effects/effects.h"

void InitMapLightCtrl(gameSystem&) {}
void MapLightCtrl(gameSystem&) {}
void MapLightClear(gameSystem&) {}
void DestroyMapLightCtrl(gameSystem&) {}
void MapEffectAllDelete(gameSystem&) {}
void map_top_obj_draw2(gameSystem&) {}
void map_top_obj_wind_set(gameSystem&, int) {}
void top_half_draw(gameSystem&) {}
void set_light_view(gameSystem&, Pos2Int) {}
void flash_map_lights(gameSystem&) {}
void CreateCharMapLightCtrl(gameSystem&, int) {}
ObjectId make_map_effect(gameSystem&, int, Pos2Int, float) { return {}; }
void move_map_effect(gameSystem&, ObjectId, Pos2Int) {}
