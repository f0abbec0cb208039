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
enum Kind : short {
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
    revive = 22,    // power: per cent of HP
    knock_out = 23, // value: chance
    drain = 24,     // value 0 HP; value2: per cent of the damage
    all_up = 27,    // power
    regeneration = 30,
    cover_allies = 36,
    share_of_hp = 38, // value: per cent of what the target has left, instead of the formula
    strip_ups = 41,
    call_once = 45, // power 0 calls the same kind, 2 the one of y_mon_idx_tbl
    call_ally = 47,
    when_hurt = 49,      // the more HP the user lacks, up to twice the power
    wait_revive = 60,    // value: per cent of HP
    names_the_user = 63, // the message reads "... は" and the skill's name
    steal = 74,          // an item
    cure_and_heal = 76,  // power: per cent of HP
    delay = 78,          // half a turn, a quarter when value3 is 99
    all_down = 80,       // value, below 0
    counter = 83,        // value: turns
    next_turn_now = 84,
    heal_or_revive = 92,   // power: per cent of HP of the fallen; all others are healed fully
    some_up = 96,          // one to four stats, power
    random_ailments = 100, // value: chance, value2: how many
    some_down = 111,       // one to four stats, value
    is_magic = 118,
    is_physical = 119,
    more_hits = 120, // up to value3 strikes more
    flinch = 124,    // own value: chance
    dies = 137,      // the user, afterwards
    reflect_magic = 139,
    strip_ups_quietly = 159,
    recoil = 165,         // value3: per cent of the user's HP
    hits_back_rank = 210, // value: per cent more damage
    heal_share = 221,     // value: per cent of HP
    reflect_physical = 227,
    user_spd_str_up = 230, // value
    counts_up = 239,       // the user's count of ThinkRule::counted, by the power
    counts_anew = 240,
    grow = 241,
    small_again = 242, // after it grew
    message_only = 243,
    critical = 257, // value: per cent
    magic_barrier = 262,
    physical_barrier = 263,
    cut_cool_time = 279, // value: turns
    user_spd_up = 301,   // value2
    summon = 319,        // value: kind of doll
    forget_skills = 322,
    cure_everything = 323,
    spares = 330,          // leaves at least 1 HP
    hits_from_front = 336, // value: per cent more damage
    after_many_hits = 358, // value: per cent more damage from value3 hits on
    hurry = 359,           // value: hundredths of a turn
    hits_aimed = 363,      // value: per cent more damage to the battler aimed at
    for_each_ally = 366,   // times the number of enemies that stand
    slays_humans = 371,    // value: per cent more damage, as the next three
    slays_spirits = 372,
    slays_animals = 373,
    slays_beasts = 374,
    copy_doll = 417, // value: kind of doll
    sure_critical = 418,
    orb_break = 431, // of the other side; value: how many, value2: chance
    cure_ailments = 437,
    break_both_orbs = 446, // value: how many
    prepare_claws = 451,
    prepared_claws = 452,    // value: per cent more power after prepare_claws
    ailments_or_downs = 467, // value, value2: how many
    first_turn = 478,        // value: per cent more damage
    dodge = 479,
    barrier = 486,
    also_physical = 490,
    by_level = 498,      // value for each level, up to value3
    doll_turn_now = 501, // of the doll of kind 10
};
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
    short effect, effect2;
    short value, value2, value3; // by effect; value2 -6: not on the user
    std::u16string_view name;    // may name a hero as "%P2"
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
