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

extern const std::array<short, 40> farst_role_kouka_tbl; // size of the ability that the role has in the first slot
extern const std::array<int, 3> roleShoukaExpense;       // first price of a sublimation, by class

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
