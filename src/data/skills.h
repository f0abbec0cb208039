// Every skill by its id: 0-239 of the roles (six each), 240-343 of sublimations (26 for each hero), 344-349 of the
// divine beasts, from 350 on of enemies and dolls.
#pragma once

#include "core/types.h"

#include <array>
#include <string>
#include <string_view>

// Bit e - 1 stands for the element e of zokuNameTbl.
namespace skill_element {
enum Bit : short { plain = 0, fire = 1, water = 2, wood = 4, rock = 8, slash = 16, strike = 32, shoot = 64 };
}

namespace skill_type {
enum Type : short {
    magic = 0,
    magic_hits = 1,      // several strikes on each target
    magic_random = 2,    // each strike on one of the targets
    physical_hits = 3,   // as magic_hits
    physical_random = 4, // as magic_random
    physical = 6,
    last_damage = 10,
    hindrance = 11, // of enemies, without damage
    heal = 12,
    support = 13,
    passive = 14,
};
}

// Whom a skill reaches. A rank lies across the way to the foe, a lane along it; fixed areas do not follow the cursor.
namespace skill_range {
enum Range : short {
    one = 0,
    master = 1, // the user, or whoever called the doll
    user = 2,
    front_rank = 3,      // fixed
    front_two_ranks = 4, // fixed
    back_rank = 5,       // fixed
    lane = 6,
    own_lane = 7,     // fixed: the user's
    outer_lanes = 8,  // fixed
    four_corners = 9, // fixed
    two_lanes = 10,
    rank = 12,
    outer_ranks = 13, // fixed
    two_ranks = 14,
    cross = 15,
    middle_cross = 16, // fixed
    long_cross = 17,
    user_cross = 18,
    neighbours = 19, // allies beside the user
    diagonals = 20,
    middle_diagonals = 21, // fixed
    ranks_around = 22,
    wide_middle = 23, // fixed
    two_wide = 25,
    two_deep = 26,
    square = 27,
    all = 28,
    both_sides = 29,
    both_front_ranks = 30,
    zigzag = 31, // fixed
    one_marked = 32,
};
}

// What a skill does besides its damage or healing. The comments name the columns that an effect reads; "own value" is
// `value` of the first effect and `value2` of the second.
namespace skill_effect {
enum class Kind : short {
    none = -1,
    spd_up = 0, // power, in stat points (15 are a rank), as the next three
    str_up = 1,
    def_up = 2,
    mnd_up = 3,
    spd_down = 4, // value
    str_down = 5, // value
    def_down = 6, // own value
    mnd_down = 7, // own value
    poison = 9,   // own value: chance
    paralysis = 10,
    seal = 11,
    frozen = 13, // own value: chance
    frostbite = 15,
    curse = 16,
    cure_frostbite = 17,
    cure_seal = 18,
    cure_poison = 19,         // and paralysis and curse
    cure_cold = 20,           // frostbite and ice, and the seal
    mnd_def_up = 21,          // value
    revive = 22,              // power: per cent of HP
    knock_out = 23,           // value: chance
    drain = 24,               // value 0 HP; value2: per cent of the damage
    cut_cool_time_later = 25, // value: turns, once the Act Over runs
    all_up = 27,              // power
    regeneration = 30,
    mirror = 31, // gives one blow back: of magic, with a power any
    no_magic = 32,
    no_damage = 33,
    cover_allies = 36,
    share_of_hp = 38,  // value: per cent of what the target has left, instead of the formula
    when_healthy = 40, // the less HP the user has, the less power
    strip_ups = 41,
    fixed_damage = 44, // value chooses it
    call_once = 45,    // power 0 calls the same kind, 2 the one of y_mon_idx_tbl
    call_ally = 47,
    when_hurt = 49, // the more HP the user lacks, up to twice the power
    own_hp_as_damage = 51,
    def_to_atk = 56, // value: per cent of the target's defence
    strengthen_doll = 57,
    heal_share_of_target = 59, // value3: per cent of HP
    wait_revive = 60,          // value: per cent of HP
    names_the_user = 63,       // the message reads "... は" and the skill's name
    physical_mirror = 64,      // gives one physical blow back
    for_each_item = 68,        // value: per cent more damage for each item of the kind value3
    to_the_brink = 70,         // value: chance to leave 1 HP
    forswear_items = 71,       // for more damage
    heal_points = 72,          // power
    hits_the_ailing = 73,      // 30 per cent more damage
    steal = 74,                // an item
    cure_and_heal_fully = 75,  // power 0: heals, too
    cure_and_heal = 76,        // power: per cent of HP
    delay = 78,                // half a turn, a quarter when value3 is 99
    hurts_the_hard = 79,       // value: the damage to those whose shell keeps all other blows out
    all_down = 80,             // value, below 0
    may_fail = 81,             // value2: chance that it does not
    counter = 83,              // value: turns
    next_turn_now = 84,
    set_element = 85,      // value3
    one_up = 86,           // power; any stat
    at_last_hp = 89,       // times value3 with 1 HP
    heal_or_revive = 92,   // power: per cent of HP of the fallen; all others are healed fully
    some_up = 96,          // one to four stats, power
    random_ailments = 100, // value: chance, value2: how many
    three_ailments = 101,  // value2: chance; paralysis, poison and curse
    user_spd_down = 107,   // value3
    once_a_battle = 108,
    some_down = 111,     // one to four stats, value
    by_luck = 112,       // up to value3 more power
    charge = 113,        // strikes harder in the next turn
    hits_by_level = 114, // up to value2 strikes
    guard = 115,
    weaken = 116,            // power 0 halves HP and SP, 1 leaves 1
    strikes_with_mind = 117, // value: per cent of it, beside the attack
    is_magic = 118,
    is_physical = 119,
    more_hits = 120, // up to value3 strikes more
    power_by_level = 121,
    power_when_full = 122, // value3
    flinch = 124,          // own value: chance
    on_the_field_too = 133,
    poison_and_paralysis = 134,
    fixed_power = 136,
    dies = 137, // the user, afterwards
    reflect_magic = 139,
    act_again = 141,
    may_be_stronger = 143, // value2: chance, value3: per cent of the power
    turn_away = 144,       // value2: chance
    may_miss = 145,        // value2: chance of each strike
    leaves_unmoved = 147,  // the target doesn't flinch
    with_gauge = 148,
    burn_life = 149,
    soften = 150,            // magic or blows
    by_enemies_beaten = 154, // up to value3 per cent of the power
    strip_ups_quietly = 159,
    all_up_or_down = 162, // power; lowers the other side's
    recoil = 165,         // value3: per cent of the user's HP
    paralyses_user = 166,
    by_gauge = 168,
    passes_def_ups = 174,
    open_mimic = 175,
    reckless = 179,
    heal_fully = 184,
    always_takes = 187,
    softer_behind = 189, // 25 per cent less damage to the back row
    leave_one_hp = 195,
    make_whole = 202,
    fell_element = 205, // value3
    sure_criticals = 207,
    hits_front_rank = 209, // value: per cent more damage
    hits_back_rank = 210,  // value: per cent more damage
    breaks_orbs = 211,
    user_mnd_down = 217, // value2
    passes_mnd_ups = 220,
    heal_share = 221, // value: per cent of HP
    adds_hits = 225,  // value, to the hit counter
    reflect_physical = 227,
    user_spd_str_up = 230, // value
    when_hurt_too = 233,
    pierces_the_hard = 235,
    counts_up = 239, // the user's count of ThinkRule::counted, by the power
    counts_anew = 240,
    grow = 241,
    small_again = 242, // after it grew
    message_only = 243,
    break_limiter = 245, // power: actions in a row; then the user cannot act
    on_the_field = 250,
    magic_blow = 255,         // physical, yet struck with the mind against its defence
    critical_on_shells = 256, // value: per cent
    critical = 257,           // value: per cent
    great_critical = 258,
    finds_more = 259, // value3: chance
    magic_barrier = 262,
    physical_barrier = 263,
    both_barriers = 266,
    strong_on_one = 267, // value3 is the power on a single target
    suits_plain = 270,   // value: per cent more damage to those without an element
    cut_cool_time = 279, // value: turns
    break_resistance = 281,
    more_gold = 282,
    more_role_points = 283,
    more_exp = 284,
    cure_downs = 285, // power: ailments, too
    first_hit = 292,  // value: per cent more damage before any hit has been counted
    rarer_treasure = 294,
    counts_its_uses = 297,
    else_when_alone = 298, // an enemy without company uses the skill of value3 on itself
    on_one_monster = 299,  // value3
    user_spd_up = 301,     // value2
    pays_gold = 302,
    absorb_fire = 305,
    absorb_water = 306,
    absorb_wood = 307,
    absorb_magic = 311,
    expose = 312,
    call_meteor = 313, // value: turns
    passes_softening = 314,
    user_str_def_up = 315, // power
    prolong_downs = 318,   // value: turns
    summon = 319,          // value: kind of doll
    useless_to_dolls = 320,
    with_full_sp = 321, // 25 per cent more damage
    forget_skills = 322,
    cure_everything = 323,
    share_ups = 325,    // of the user with all others
    spread_downs = 326, // of the target to its allies
    spread_ailments = 327,
    gain_sp = 328,         // value: per cent
    spares = 330,          // leaves at least 1 HP
    with_full_gauge = 331, // 50 per cent more damage
    erase_doll = 335,      // value: chance
    hits_from_front = 336, // value: per cent more damage
    enrich = 338,
    heal_party = 339,
    halve_own_sp = 341,
    push = 343,            // those behind go first
    hand_over_downs = 344, // and poison and curse
    for_each_paste = 347,  // value: per cent more damage for each, as the next one
    for_each_doll = 348,
    with_def_up = 349, // value: per cent more damage
    trade_mind = 350,  // value goes from the target's MND to the user's
    when_sp_are_low = 351,
    when_full = 352,   // value: per cent more damage with all HP and SP
    with_weapon = 353, // value: per cent of its attack
    for_each_up = 355, // value: per cent more damage for each raised stat of the user
    turn_ups_around = 356,
    on_poisoned = 357,        // value: per cent more damage, twice when paralysed, too
    after_many_hits = 358,    // value: per cent more damage from value3 hits on
    hurry = 359,              // value: hundredths of a turn
    on_large = 360,           // value: per cent more damage for each cell beyond the first
    ups_by_rank = 361,        // power: STR and DEF in front, MND and SPD behind
    def_down_or_str_up = 362, // value
    hits_aimed = 363,         // value: per cent more damage to the battler aimed at
    for_each_ally = 366,      // times the number of enemies that stand
    slays_dolls = 367,        // value: per cent more damage, as the next five
    slays_humans = 371,
    slays_spirits = 372,
    slays_animals = 373,
    slays_beasts = 374,
    at_full_hp = 378,
    strip_barriers = 379,
    deepen_downs = 381,
    on_the_slow = 382, // value: per cent more damage, the later the target acts
    pass_on_ups_as_downs = 384,
    body_up_or_down = 385, // value
    plays_in_the_middle = 386,
    prepare_def_to_atk = 388, // doubles def_to_atk
    act_again_at_first = 391, // in the first turn, with the right equipment
    user_str_up = 400,        // value
    share_of_full_hp = 401,   // value: per cent
    sooner_after_front = 404, // the user's next turn comes sooner after hitting the front row
    sooner_after_first_hit = 405,
    sooner_with_spd_up = 407,
    sooner_after_large = 408,
    on_the_last = 412,        // value: per cent more damage to the last enemy
    flinch_the_last = 413,    // value2: chance
    surer_when_hurt = 414,    // with knock_out
    suits_water = 415,        // value: per cent more damage to those weak to water
    critical_on_beasts = 416, // value: per cent
    copy_doll = 417,          // value: kind of doll
    sure_critical = 418,
    act_again_after_kill = 420,
    may_strike_twice = 421, // value: chance
    act_again_on_turned = 422,
    right_count = 423, // value: per cent more damage when it strikes value2 times
    act_again_once = 424,
    second_turn = 425, // value: per cent more damage
    spd_up_for_good = 427,
    str_spd_up = 429,         // value, twice in the first turn
    may_charge_orb = 430,     // value: how many, value2: chance
    orb_break = 431,          // of the other side; value: how many, value2: chance
    with_highest_str = 432,   // value: per cent more damage
    def_spd_up = 433,         // value
    may_rob_orb = 434,        // value: how many, value2: chance
    first_turn_sooner = 435,  // value: per cent
    for_each_enemy_orb = 436, // value: per cent more damage
    cure_ailments = 437,
    all_up_by_orbs = 438,
    prepare_strike = 439,
    prepared_strike = 440, // value: per cent more damage after prepare_strike
    suits_water_too = 441,
    share_element = 442,   // of the target with all enemies
    with_fewer_orbs = 443, // value: per cent more damage
    surer_with_orbs = 444, // with orb_break
    feint = 445,
    break_both_orbs = 446, // value: how many
    heal_by_luck = 447,    // up to value per cent of HP
    hand_out_ups = 448,    // the user's to all others
    on_unhurt = 449,       // value: per cent more damage
    all_up_in_act_over = 450,
    prepare_claws = 451,
    prepared_claws = 452,       // value: per cent more power after prepare_claws
    critical_in_act_over = 453, // value: per cent
    on_four = 454,              // value: per cent more damage to four targets
    spend_orbs_to_break = 455,  // value: how many
    suits_strike = 456,
    may_win_orb = 457, // by felling an enemy
    in_act_over = 458, // value: per cent more damage
    strip_one_up = 459,
    cure_one = 460,
    for_each_neighbour = 461, // value: per cent more damage for each ally beside the user
    suits_wood = 462,
    prepare_arrow = 463,
    prepared_arrow = 464,     // value: per cent more damage of skill 135 after prepare_arrow
    for_each_companion = 465, // value: per cent more damage for each other ally
    two_up = 466,             // power
    ailments_or_downs = 467,  // value, value2: how many
    first_step = 468,
    second_step = 469,       // after the first
    third_step = 470,        // after the second
    surer_after_steps = 471, // with flinch; value2: more per cent after the third step
    flinch_humans = 472,     // value2: chance
    counts_twice = 473,      // on the hit counter
    break_as_underdog = 474, // value: how many orbs
    quick_from_behind = 475,
    with_first_doll = 476, // value: per cent more damage beside the doll of kind 1
    needs_liora = 477,
    first_turn = 478, // value: per cent more damage
    dodge = 479,
    make_weak_to_shoot = 480,
    fell_half_dead = 481,
    without_orbs = 482, // value: per cent more damage
    likes_combos = 484, // value: per cent more bonus from the hit counter
    rob_orb = 485,      // value: how many
    barrier = 486,
    slays_all_but_humans = 487, // value: per cent more damage
    break_if_exact = 488,       // value: how many orbs, when there are value2
    after_feint = 489,          // the next turn comes sooner after feint
    also_physical = 490,
    gather_force = 491,
    gathered_force = 492, // value: per cent more damage after gather_force
    cure_curse = 493,
    suits_rock = 494,
    four_ailments = 495, // value: chance; poison, paralysis, curse and seal
    heals_dolls = 496,
    ordinary_frostbite = 497, // value2: chance; not in battles of the story
    by_level = 498,           // value for each level, up to value3
    sure_ailments = 499,      // value2: chance of poison, paralysis and frostbite, whatever resists them
    steals_two = 500,
    doll_turn_now = 501,    // of the doll of kind 10
    hurry_neighbours = 502, // value: hundredths of a turn
    cover_allies_too = 503,
    on_one_enemy = 504, // value: per cent more damage
    suits_shoot = 505,
};
using enum Kind;
}

struct Skill {
    short level;     // of the role, or the sublimation, that teaches it
    short cool_time; // turns of the user
    short element;   // skill_element
    short type;      // skill_type
    short range;     // skill_range
    short hits;
    short recoil; // per cent of a turn that the next one comes later
    short power;  // per cent
    skill_effect::Kind effect, effect2;
    short value, value2, value3; // by effect; value2 -6: not on the user
    std::u16string_view name;    // may name a hero as "%P2"

    constexpr bool has(skill_effect::Kind kind) const { return effect == kind || effect2 == kind; }
};
extern const std::array<Skill, 557> skill_data_tbl;
extern const std::array<std::u16string_view, 557> skill_name_tbl;

constexpr int first_sublimation = 240, first_divine_skill = 344, last_divine_skill = 349;
constexpr int described_skills = 350; // those that a hero can own
constexpr int skill_of_empty_slot = 226;

const Skill& skill_data(long long skill); // of a wrong number: the harmless skill of an empty slot

// Commands of the battle; equipment and roles tell them apart.
constexpr int magic_skill_command = 2, physical_skill_command = 9;
int BtlSkillModeGet(int skill);

// The two lines that explain a skill, with its numbers; names of heroes are still "%P0" to "%P4".
std::u16string skill_setumei(long long skill, int line);

// Which stat a passive skill of a sublimation raises by its `value`: 0 maximum HP, 2 STR, 3 VIT, 4 INT, 5 SPD.
struct StatSkill {
    short skill, stat;
};
extern const std::array<StatSkill, 60> stat_skills;

extern const std::array<short, 6> bskillTypeTbl;                    // physical, though nothing else says so
extern const std::array<short, 9> nonEffectSkillTbl;                // shown without an effect
extern const std::array<int, 6> nonWaitSkillTbl;                    // used at once by those who are no heroes
extern const std::array<short, 23> non_rep_skl_tbl;                 // effects that are never repeated
extern const std::array<int, 12> lockSkillTypeTbl;                  // ranges that stay where they are
extern const std::array<ubyte, 557> skl_hatudou_motion_type;        // 0 none, 1 magic, 2 attack
extern const std::array<std::array<int, 1>, 40> skill_icon_idx_tbl; // picture by role
