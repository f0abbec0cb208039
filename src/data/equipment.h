// What characters wear: the six slots, the strength of each piece, and what else it does.
#pragma once

#include "core/types.h"

#include <array>

// Slots 0 weapon, 1 body armour, 2 head armour, 3 and 4 rings, 5 a spare weapon.
extern const std::array<sbyte, 6> soubi_type_tbl; // kind of the slot
extern const std::array<short, 6> item_type_tbl;  // by kind of slot: the bit of item_kind that fits
extern const std::array<short, 6> soubi_icon_tbl; // picture of the empty slot

// Until the word reaches its value, what this character wears is not the player's. Word 0: no condition.
struct JoinCondition {
    short word, minimum;
};
extern const std::array<JoinCondition, 4> soubi_wep_chk_tbl, soubi_amr_chk_tbl, soubi_helm_chk_tbl;

// Tabs of the field's item menu: 0 things, 1 weapons, 2 armour (with 3, head armour), 4 rings, 5 key items.
extern const std::array<ubyte, 5> item_grp_tbl;

extern const std::array<short, 45> wep_str_tbl; // attack, from item 75
extern const std::array<short, 90> amr_def_tbl; // defence, from item 120

// What a new piece of each shop rank should at least reach.
extern const std::array<short, 7> wepLowestAtkTbl, amrLowestDefTbl, helmLowestDefTbl;

// What weapons, armour and rings do besides. Values of one character add up.
namespace worn {
enum Effect : short {
    nothing = 0,
    drain = 3,             // per cent of the damage of a normal attack heals the wearer
    follow_up_chance = 6,  // per cent more
    follow_up_damage = 7,  // per cent more
    hits_all = 11,         // a normal attack hits all enemies
    hits_row = 12,         // ... one line across the enemy grid
    hits_column = 13,      // ... one line into its depth; both together hit all
    more_strikes = 15,     // normal attacks strike so many times more
    random_strikes = 16,   // ... 1 to value times more
    more_gold = 24,        // per cent of a battle's gold; the whole formation counts
    more_role_points = 26, // the whole formation counts
    more_hits = 27,        // each hit counts 1 + value on the hit counter
    no_frostbite = 31,
    fewer_ailments = 45,    // per cent of the chance of any ailment
    double_start = 47,      // acts twice in its first turn
    more_damage_taken = 49, // per cent
    battle_each_step = 50,
    beast_waiting_revive = 54, // after a divine-beast skill: a revival in wait at so many per cent of HP
    extra_drop = 58,           // chance of one more drop
    less_damage_taken = 67,    // per cent
    holds_out = 68,            // a blow that would fell the wearer leaves 1 HP
    normal_damage = 73,        // per cent, normal attacks
    party_damage = 80,         // per cent for all; the whole formation counts
    pinch_damage = 82,         // per cent at the lowest HP, less with more HP
    poisons = 86,              // chance of a normal attack
    frightens = 88,            // chance of a normal attack
    critical = 89,             // chance
    weapon_attack = 96,        // per cent of the worn weapon in battle
    magic_damage = 97,         // per cent
    damage = 99,               // per cent
    damage_to_weakened = 107,  // per cent against a lowered stat
    doll_hp = 114,             // per cent, for those whom the wearer summons
    doll_stats = 115,          // per cent, all but HP
    doll_damage = 118,         // per cent
    thorns = 125,              // per cent of the damage taken goes back
    water_guard = 146,         // per cent less from enemies of water
    magic_guard = 148,         // per cent
    physical_damage = 152,     // per cent
    counter = 161,             // chance after a normal attack
    fells_outright = 171,      // chance of a normal attack
    hit_bonus = 174,           // per cent more bonus from the hit counter
    sooner_after_act = 182,    // hundredths of a turn
    may_wait_revive = 184,     // chance after each act
    may_charge_orb = 185,      // chance at the start of a turn
    damage_to_animals = 214,   // per cent
    sooner_at_start = 215,     // hundredths of a turn
    armour_defence = 221,      // per cent of body and head armour in battle
    better_finds = 226,        // plus value of pieces won from enemies
    magic_cool_time = 230,     // turns less
    physical_cool_time = 231,  // turns less
    cool_time = 232,           // turns less, all skills
    skip_cures = 233,          // ailments cured at most when the wearer skips its act
    healing = 234,             // per cent more from items and skills
    damage_at_full_hp = 235,   // per cent
    firm_attack = 236,         // attack rises by so many points at the start and cannot be lowered
    divine_gauge = 237,        // gained at the start of each turn instead of 1
    beast_damage = 238,        // per cent, divine-beast skills
    avenges = 239,             // each fallen ally raises attack and defence, up to so many per cent
    sooner_after_item = 240,   // hundredths of a turn
    follows_doll = 241,        // acts at once when its summoned doll falls
    cool_time_damage = 242,    // per cent for each 10 turns of a skill's cool time
    may_act_again = 243,       // chance after a skipped act
    raises_more = 244,         // skills that raise stats raise one rank more
    lowers_more = 245,         // skills that lower stats lower one rank more
    act_over_cool_time = 246,  // turns less during Act Over
    beast_hurries_all = 247,   // hundredths of a turn after a divine-beast skill
    slows_enemies = 248,       // hundredths of a turn after each of their acts; the whole formation counts
    cheers = 249,              // stat points for each neighbour at the start of a turn
    cheers_by_chance = 250,    // the same, 15 or 30 points
    draws_attacks = 252,       // chance that enemies choose the wearer
    sublimation_damage = 253,  // per cent
    immune_once_cured = 254,
    level_hp = 255,      // more for each level gained
    level_str_vit = 256, // more
    level_int_spd = 257, // more
    level_str_less = 258,
    level_int_less = 259,
    free_first_turn = 260, // skills of the first turn have no cool time
    chained_skills = 261,  // per cent shorter recovery of a second skill in a row
    no_ailments = 262,
    fire_rock_damage = 263, // per cent, skills
    water_wood_damage = 264,
    slash_damage = 265,
    strike_damage = 266,
    shoot_damage = 267,
    reflects_first_hit = 268,
    act_over_damage = 269, // per cent
};
}

struct WornEffect {
    worn::Effect code;
    short value;
};
struct WornEffects {
    WornEffect first, second;
};
extern const std::array<WornEffects, 363> soubi_kouka_tbl; // from item 75

// Per cent of maximum HP, maximum MP, STR, VIT, INT, SPD, attack, defence; from item 75.
extern const std::array<std::array<short, 8>, 363> equ_up_stat_tbl;

extern const std::array<short, 45> wepEfeTbl;       // particles around the wearer when a battle starts, from item 75
extern const std::array<sbyte, 47> amr_tex_chg_tbl; // other clothes of the wearer's model, from item 120

const WornEffects& worn_effects(long long item);
int worn_effect(long long item, int code); // 0 when the piece does not have it
int piece_strength(long long item);        // attack of a weapon, defence of armour, 0 for all else
