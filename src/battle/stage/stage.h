// The stage of a battle: the place with its light and camera, and a figure for every battler. Rules ask for changes
// through rules/requests.h; the flow, the screens and effects call what stands here. A missing figure changes nothing.
#pragma once

#include "core/object_id.h"
#include "state/game.h"

#include <string_view>

namespace engine {
class Object;
}

// Each step of a battle: figures do what the rules have asked for, then everything is drawn.
void btl_main_draw(gameSystem& game);

// Slots of figures: a hero stands in that of the character's number, also while others fight. Dolls have their own.
constexpr int party_slots = 9, first_enemy_slot = 9, first_parked_slot = 18, first_parked_shadow = 27,
              first_shadow_slot = 36, map_slot = 54, first_doll_slot = 55, figure_slots = 100;
int BtlChrObjIdxGet(const Rules& rules, int battler);
int BtlChrObjIdxGetKage(const Rules& rules, int battler); // of the spot below it
engine::Object* figure(const gameSystem& game, int slot); // none while the slot is free

void load_figures(gameSystem& game);                                   // those that the rules have asked for
void BtlEmyObjLoad(gameSystem& game, int look, int colour, int enemy); // alone, to be looked at
void drop_enemies(gameSystem& game);
void drop_dolls(gameSystem& game);                            // of the party
void end_effects_of_fight(Rules& game);                       // things on the ground, signs of orbs
void fade_fallen(gameSystem& game, int battler, float alpha); // an enemy dissolves

void M_postTranslate2(gameSystem& game, int slot, float x, float y, float z);
void M_postRotate(gameSystem& game, int slot, float x, float y, float z);  // degrees
void M_postRotate2(gameSystem& game, int slot, float x, float y, float z); // further, about its own axes
void M_postScale(gameSystem& game, int slot, float x, float y, float z);
void BtlObjTransformReset(gameSystem& game, int battler, float ofsx, float sx, float sy, float sz);
void g3d_col_set_chr_sub(gameSystem& game, int battler, float r, float g, float b, float alpha);
void g3d_del_req(gameSystem& game, int slot); // no camera sees it any more
void BtlPlyObjLayerAllOff(gameSystem& game);

void BtlObjAnimationSet(gameSystem& game, int slot, std::string_view name);
void BtlObjAnimationStop(gameSystem& game, int slot, std::string_view name);
void BtlObjAnimationStopAll(gameSystem& game, int slot);

void BtlCameraSet(gameSystem& game, int type);
engine::Object* battle_camera(const gameSystem& game); // may be moved; its `camera` holds the field of view
void light_battle(gameSystem& game);                   // by place and graphics quality, with glow and dark corners
