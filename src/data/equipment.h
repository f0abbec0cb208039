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
    first_strike = 2,          // chance; the whole formation counts
    drain = 3,                 // per cent of the damage of a normal attack heals the wearer
    shares_damage = 4,         // a normal attack heals the members by its damage
    draws_follow_ups = 5,      // per cent more
    follow_up_chance = 6,      // per cent more
    follow_up_damage = 7,      // per cent more
    more_follow_up_damage = 8, // per cent
    may_hit_all = 10,          // chance of a normal attack
    hits_all = 11,             // a normal attack hits all enemies
    hits_lane = 12,            // ... a lane, as skill_range names it
    hits_rank = 13,            // ... a rank; both together hit all
    hits_square = 14,          // 2 x 2 cells
    more_strikes = 15,         // normal attacks strike so many times more
    random_strikes = 16,       // ... 1 to value times more
    drains_mp = 17,            // per cent of the damage of a normal attack
    str_mnd_at_start = 18,     // stat points, as the next two
    def_spd_at_start = 19,
    all_at_start = 20,
    magic_but_items = 21,    // per cent more damage
    damage_to_variants = 22, // per cent
    more_exp = 23,           // per cent; the whole formation counts
    more_gold = 24,          // per cent of a battle's gold; the whole formation counts
    more_role_points = 26,   // the whole formation counts
    more_hits = 27,          // each hit counts 1 + value on the hit counter
    more_ailments = 28,      // per cent more chance
    less_poison = 29,        // per cent of its chance, as the next five
    no_frostbite = 31,
    less_poison_paralysis = 32,
    less_curse_frostbite = 33,
    less_paralysis = 34,
    less_but_frostbite = 35,
    fewer_for_all = 36, // also for members without it
    skill_gauge = 38,   // per cent more
    no_recoil = 39,     // no skill delays the next turn
    no_magic_recoil = 40,
    cheap_magic = 41, // per cent
    cheap_physical = 42,
    misses = 43,                // chance of a normal attack
    physical_skill_damage = 44, // per cent
    fewer_ailments = 45,        // per cent of the chance of any ailment
    acts_again = 46,            // chance
    double_start = 47,          // acts twice in its first turn
    wild = 48,                  // per cent more damage, given and taken
    more_damage_taken = 49,     // per cent
    battle_each_step = 50,
    splits_blows = 52,         // into so many parts
    beast_waiting_revive = 54, // after a divine-beast skill: a revival in wait at so many per cent of HP
    acts_first = 55,
    more_boxes = 56, // chance of one among the enemies
    more_rocks = 57,
    extra_drop = 58, // chance of one more drop
    rare_drops = 59, // chance; the whole formation counts, as for the next two
    rarest_drops = 60,
    rare_or_rarest_drops = 61,
    deathless = 62,    // no blow fells the wearer, but each turn may
    dear_magic = 63,   // per cent
    regeneration = 65, // per cent of HP in each turn
    pierces_shells = 66,
    less_damage_taken = 67, // per cent
    holds_out = 68,         // a blow that would fell the wearer leaves 1 HP
    no_countdown = 70,
    evades_blows = 71,      // chance, physical skills of enemies
    evades_magic = 72,      // chance
    normal_damage = 73,     // per cent, normal attacks
    more_beast_damage = 74, // per cent
    dodges = 75,            // chance, normal attacks
    party_dodges = 76,      // the same for all; the whole formation counts
    fire_damage = 77,       // per cent, skills
    water_damage = 78,
    wood_rock_damage = 79,
    party_damage = 80, // per cent for all; the whole formation counts
    pinch_damage = 82, // per cent at the lowest HP, less with more HP
    spent_damage = 83, // per cent without MP, less with more MP
    free_of_belts = 84,
    free_of_ice = 85,
    poisons = 86,              // chance of a normal attack
    frightens = 88,            // chance of a normal attack
    critical = 89,             // chance
    drains_more = 91,          // per cent
    joint_damage = 92,         // per cent; the whole formation counts
    breaks_more = 93,          // chance
    weapon_attack = 96,        // per cent of the worn weapon in battle
    magic_damage = 97,         // per cent
    skill_damage = 98,         // per cent
    damage = 99,               // per cent
    damage_by_company = 100,   // per cent for each ally who stands
    damage_to_one = 104,       // per cent, skills with a single target
    damage_by_woes = 105,      // per cent for each ailment and lowered stat of the wearer
    damage_when_ailing = 106,  // per cent
    damage_to_weakened = 107,  // per cent against a lowered stat
    heals_by_damage = 110,     // per cent of the damage taken comes back
    doll_hp = 114,             // per cent, for those whom the wearer summons
    doll_stats = 115,          // per cent, all but HP
    damage_to_unhurt = 117,    // per cent
    doll_damage = 118,         // per cent
    costs_mp = 122,            // per cent in each turn
    restores_mp = 123,         // per cent in each turn
    first_turn_damage = 124,   // per cent
    thorns = 125,              // per cent of the damage taken goes back
    critical_damage = 126,     // per cent
    damage_to_ailing = 127,    // per cent
    longer_ailments = 128,     // up to so many turns
    spurs_neighbours = 134,    // stat points of STR and MND at the start
    damage_to_easy_prey = 140, // per cent
    dodges_blow_damage = 142,  // chance
    dodges_magic_damage = 143, // chance
    fire_guard = 145,          // per cent less from enemies of fire, as the next two
    water_guard = 146,         // per cent less from enemies of water
    wood_guard = 147,
    magic_guard = 148,     // per cent
    last_gift = 150,       // fills the gauges of all others when the wearer falls
    firm_stats = 151,      // none can be lowered
    physical_damage = 152, // per cent
    healer_shares = 153,   // what the wearer is given
    damage_to_fire = 155,  // per cent
    damage_to_water = 156,
    damage_to_wood = 157,
    damage_to_rock = 158,
    speed = 159,              // per cent
    drives_others = 160,      // per cent of their speed, from the middle of the grid
    counter = 161,            // chance after a normal attack
    party_sooner = 164,       // hundredths of a turn after a normal act
    attack_by_mind = 170,     // per cent of the mind
    fells_outright = 171,     // chance of a normal attack
    hurries_neighbours = 173, // hundredths of a turn
    hit_bonus = 174,          // per cent more bonus from the hit counter
    strips_ups = 177,         // of whom a normal attack hits
    skill_recoil = 179,       // per cent less, as the next two
    physical_recoil = 180,
    magic_recoil = 181,
    sooner_after_act = 182,    // hundredths of a turn
    may_wait_revive = 184,     // chance after each act
    may_charge_orb = 185,      // chance at the start of a turn
    ignores_rows = 189,        // always as in front of one in front
    flinches = 193,            // per cent more chance that skills frighten
    may_strengthen = 195,      // stat points, in some turns
    acts_again_at_first = 200, // after the skills that allow it
    some_ups = 201,            // stat points more
    damage_by_targets = 206,   // per cent for each target
    lifts_neighbours = 208,    // stat points of any stat at the start
    strong_in_front = 210,     // per cent more damage given and less taken
    damage_by_kills = 211,     // per cent for each
    better_slots = 212,        // of what the wearer wins
    damage_to_animals = 214,   // per cent
    sooner_at_start = 215,     // hundredths of a turn
    strong_behind = 217,       // as strong_in_front
    armour_defence = 221,      // per cent of body and head armour in battle
    strong_poison = 222,
    shares_mp = 223, // per cent for neighbours in each turn
    summons = 224,
    summons_too = 225,
    better_finds = 226,       // plus value of pieces won from enemies
    hurries_when_hit = 229,   // hundredths of a turn
    magic_cool_time = 230,    // turns less
    physical_cool_time = 231, // turns less
    cool_time = 232,          // turns less, all skills
    skip_cures = 233,         // ailments cured at most when the wearer skips its act
    healing = 234,            // per cent more from items and skills
    damage_at_full_hp = 235,  // per cent
    firm_attack = 236,        // attack rises by so many points at the start and cannot be lowered
    divine_gauge = 237,       // gained at the start of each turn instead of 1
    beast_damage = 238,       // per cent, divine-beast skills
    avenges = 239,            // each fallen ally raises attack and defence, up to so many per cent
    sooner_after_item = 240,  // hundredths of a turn
    follows_doll = 241,       // acts at once when its summoned doll falls
    cool_time_damage = 242,   // per cent for each 10 turns of a skill's cool time
    may_act_again = 243,      // chance after a skipped act
    raises_more = 244,        // skills that raise stats raise one rank more
    lowers_more = 245,        // skills that lower stats lower one rank more
    act_over_cool_time = 246, // turns less during Act Over
    beast_hurries_all = 247,  // hundredths of a turn after a divine-beast skill
    slows_enemies = 248,      // hundredths of a turn after each of their acts; the whole formation counts
    cheers = 249,             // stat points for each neighbour at the start of a turn
    cheers_by_chance = 250,   // the same, 15 or 30 points
    draws_attacks = 252,      // chance that enemies choose the wearer
    sublimation_damage = 253, // per cent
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
int worn_effect(long long item, worn::Effect code); // 0 when the piece does not have it
int piece_strength(long long item);                 // attack of a weapon, defence of armour, 0 for all else
