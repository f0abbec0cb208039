// How heroes and enemies move in battle: the motions of their models, the effects of their attacks, small offsets.
#pragma once

#include "core/types.h"

#include <string_view>

struct Motion {
    enum Kind { trigger, lasting, value }; // lasting ones are switched on and off, values are set elsewhere
    std::string_view name;
    Kind kind;
};

namespace hero_motion {
enum Number {
    reset,
    automatic,
    damage,
    damage_on_off,
    death,
    dying,
    attack,
    magic,
    take_over,
    win,
    skill,
    weapon,
    jump_low,
    jump_high,
    up,
    speed,
    time,
    wait,
    magic_on,
    magic_end,
    item_on,
    item_end,
    skip,
    start,
    run
};
}
extern const std::array<Motion, 25> hero_motions;

namespace enemy_motion {
enum Number { reset, damage, death, attack, magic, automatic, speed, time, box, box_open, special };
}
extern const std::array<Motion, 11> enemy_motions;

// Which clips of the models they play. Of several lasting ones the last in the list shows.
struct MotionClip {
    std::string_view parameter, clip; // no clip: ends what goes on
    std::string_view then = {};       // goes on after a trigger's clip; plays once when a lasting one ends
    bool stays = false;               // `then` is how it idles from now on
};
extern const std::array<MotionClip, 21> hero_clips;
extern const std::array<MotionClip, 9> enemy_clips;

constexpr int battle_roles = 44; // the 40 roles and 4 more
struct RoleAttack {
    short effect;   // of the normal attack
    short approach; // effect of closing in, -1 none
    sbyte delay;    // frames before the effect
    ubyte costume;  // cell of the model's texture
};
extern const std::array<RoleAttack, battle_roles> role_attacks;
constexpr int attack_wait = 10; // frames of a normal attack

// Effect 5100 + row stands for two others.
struct LinkedEffects {
    short first, second;
};
constexpr int first_linked_effect = 5100, second_effect_delay = 270;
extern const std::array<LinkedEffects, 10> anime_link_tbl;
extern const std::array<int, 5> liteParticleTbl; // effects whose template stays loaded

struct ScreenPlace {
    float x, y; // shares of the window, y up
};
extern const std::array<ScreenPlace, 9> cpos_tbl; // battlers without a model, by number or cell

struct GroundOffset {
    float x, z;
};
extern const std::array<GroundOffset, 4> renkeiHoseiPos; // one who follows an attack after another; x leads back

struct PixelOffset {
    short x, y;
};
extern const std::array<PixelOffset, 9> multi_dam_pos; // damage numbers of the first, second ... hit
extern const std::array<PixelOffset, 6> shake_pos_tbl; // of the map while it shakes

// Textures that models name.
struct MaterialTexture {
    std::string_view material;
    short texture;
};
extern const std::array<MaterialTexture, 4> matNameTbl;
