// How each model of an enemy is shown. Index: model number, the low byte of a monster's picture.
#pragma once

#include "core/types.h"
#include "data/list.h"

#include <string_view>

constexpr int enemy_models = 59;
constexpr std::string_view hero_shadow_bone = "body";

struct EnemyModel {
    Vec3f offset;       // from its place on the grid
    ubyte attack_frame; // of the normal attack, when it hits
    ubyte hit;          // 1 shows effect 704 on the target, 2 effect 707
    short icon;         // in the order of actions
    short attack_effect = 250;
    std::string_view shadow_bone = "center"; // above which the shadow lies
    bool mirrored = false;
};
extern const std::array<EnemyModel, enemy_models> enemy_model_data;

// Tints of the rare kinds, by model: the large one, the quick one, both.
extern const std::array<std::array<ubyte, 3>, enemy_models> btlEmyHeniIdxTbl;
constexpr int plain_tint = 5;
struct Tint {
    std::array<float, 4> colour; // 0 to 255
    float line_weight, line_speed, line_alpha;
};
extern const std::array<Tint, 6> emyColerTbl;

// Bones that grow or shrink a little, so that no two enemies look alike.
struct BoneChange {
    short bone, kind; // kind 0 alone, 1 opens a link that 2 to 4 follow and 5 closes, 98 and 99 only width or height
    float shrink, grow;
};
extern const std::array<List<BoneChange, 5>, enemy_models> mon_bone_idx_tbl;
struct BoneException {
    int model, colour; // of this colour the first row skips what follows an entry of kind 100, the second of kind 200
};
extern const std::array<BoneException, 2> mon_bone_exc_tbl;

extern const std::array<short, 2> hanten_otomo_model_tbl; // dolls that are drawn mirrored

// Pictures of races 0 to 4 and of weak elements.
extern const std::array<short, 5> emySyuzokuIconTbl, emySyuzokuIconTbl_Big, emySyuzokuIconTbl24;
extern const std::array<short, 8> emyZokuIconTbl;
extern const std::array<short, 7> emyZokuIconTbl24; // by bit of skill_element
