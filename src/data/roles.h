// Roles: ten for each hero, numbered hero x 10 + k. k 0-5 are lower roles (class 0), 6-8 upper ones (1), 9 the highest
// (2).
#pragma once

#include "data/list.h"

#include <array>
#include <string_view>

// Role points to the next level. All classes share one list; each starts at its own place.
extern const std::array<int, 3> roleClassLvOfsTbl;
extern const std::array<int, 188> ply_next_skill_lv;

constexpr int role_class(int role) { return role % 10 < 6 ? 0 : role % 10 < 9 ? 1 : 2; }

// What each level adds to the hero for good. Stats are numbered as in growth.h.
struct StatGain {
    short stat, amount;
};
using RoleGain = List<StatGain, 2>;
extern const std::array<RoleGain, 40> role_add_stat_tbl;

// What a role in the first slot does for its hero: the number is the role, the comment tells what the size means.
namespace role_ability {
enum Ability : short {
    hunts_beasts = 0,        // per cent more damage
    fire_recoil = 1,         // per cent less
    critical_by_enemies = 2, // chance for each enemy
    cuts_spirits = 3,
    never_ambushed = 4,
    more_random_hits = 5,
    hurries_followers = 6, // hundredths of a turn
    starts_with_orb = 7,
    rescues = 8, // chance to revive a fallen ally
    shares_orbs = 9,
    more_hp = 10,         // per cent
    healing = 11,         // per cent
    softens_enemies = 12, // per cent of their DEF
    firm_stats = 13,      // chance
    hunts_rare = 14,      // per cent more damage to stronger variants
    rock_recoil = 15,     // per cent less
    falls_for_orb = 16,
    frightens_beasts = 17, // chance, when a battle begins
    fewer_ailments = 18,
    damage = 19,         // per cent
    wood_recoil = 20,    // per cent less
    guard = 21,          // per cent
    weak_spots = 22,     // per cent more damage
    more_followers = 23, // chance
    more_ailments = 24,  // per cent
    skipping_cools_down = 25,
    plain_skills = 26,    // per cent more damage without an element
    sleepy_enemies = 27,  // chance that one loses its turn
    act_over_damage = 28, // per cent
    orbs_for_beast = 29,
    skipping_hurries = 30, // neighbours, by hundredths of a turn
    doll_stats = 31,       // per cent
    finds_rare = 32,       // chance
    water_recoil = 33,     // per cent less
    far_reach = 34,        // full damage from the back, too
    kills_hurry = 35,      // allies, by hundredths of a turn
    dodges_attacks = 36,   // chance
    first_strike = 37,     // chance
    critical = 38,         // chance
    slows_enemies = 39,    // hundredths of a turn, when a battle begins
};
}
extern const std::array<short, 40> farst_role_kouka_tbl; // the sizes

extern const std::array<int, 3> roleShoukaExpense; // first price of a sublimation, by class

// Crystals are the items from 496 on: the role each one teaches, and the roles that must have reached LV 20 before.
extern const std::array<short, 34> sinshouUnLockRole;
using RolesNeeded = List<short, 3>;
extern const std::array<RolesNeeded, 40> sinshouUseJyoukenTbl;

// Role 9 shows itself in five steps: each needs a story word to reach its value, in this order.
struct LockStep {
    short word, minimum;
};
extern const std::array<LockStep, 5> divLockData;
extern const std::array<std::u16string_view, 5> divLockNameTbl;
extern const std::array<std::u16string_view, 10> divLockSetumeiTbl; // two lines for each step

extern const std::array<std::u16string_view, 44> roleNameTbl;
extern const std::array<std::u16string_view, 40> roleTabNameTbl;          // the role's family of skills
extern const std::array<std::u16string_view, 40> roleFastKoukaStrTbl;     // its ability in the first slot
extern const std::array<std::u16string_view, 40> roleFastKoukaSetumeiTbl; // ... explained
extern const std::array<std::u16string_view, 80> roleSetumeiTbl;          // two lines for each role

extern const std::array<std::u16string_view, 3> roleSetKoukaTbl; // what each slot does
extern const std::array<std::u16string_view, 5> skillTabStr;     // three slots, sublimation, divine beasts
extern const std::array<std::u16string_view, 2> roleSkillTabStr;
