#include "data/enemy_thinking.h"

namespace {

using namespace enemy_act;
using namespace enemy_aim;

}

// clang-format off
constexpr std::array<EnemyChances, 72> btl_emy_act_tbl{{
    {{100, attack}}, // 0
    {{100, skill_1}}, // 1
    {{100, skill_2}}, // 2
    {{100, skill_3}}, // 3
    {{100, skill_4}}, // 4
    {{100, skill_5}}, // 5
    {{90, attack}, {100, skill_1}}, // 6
    {{75, attack}, {100, skill_1}}, // 7
    {{65, attack}, {100, skill_1}}, // 8
    {{50, attack}, {100, skill_1}}, // 9
    {{35, attack}, {100, skill_1}}, // 10
    {{25, attack}, {100, skill_1}}, // 11
    {{10, attack}, {100, skill_1}}, // 12
    {{80, attack}, {50, skill_1}, {100, skill_2}}, // 13
    {{60, attack}, {50, skill_1}, {100, skill_2}}, // 14
    {{60, attack}, {75, skill_1}, {100, skill_2}}, // 15
    {{50, attack}, {50, skill_1}, {100, skill_2}}, // 16
    {{40, attack}, {66, skill_1}, {100, skill_2}}, // 17
    {{30, attack}, {50, skill_1}, {100, skill_2}}, // 18
    {{20, attack}, {75, skill_1}, {100, skill_2}}, // 19
    {{10, attack}, {60, skill_1}, {100, skill_2}}, // 20
    {{10, attack}, {75, skill_1}, {100, skill_2}}, // 21
    {{90, skill_1}, {100, skill_2}}, // 22
    {{75, skill_1}, {100, skill_2}}, // 23
    {{65, skill_1}, {100, skill_2}}, // 24
    {{50, skill_1}, {100, skill_2}}, // 25
    {{50, attack}, {100, skill_3}}, // 26
    {{50, attack}, {100, skill_4}}, // 27
    {{50, attack}, {100, skill_5}}, // 28
    {{30, attack}, {50, skill_3}, {100, skill_4}}, // 29
    {{20, skill_1}, {100, skill_3}}, // 30
    {{65, skill_2}, {100, skill_3}}, // 31
    {{50, skill_2}, {100, skill_3}}, // 32
    {{50, skill_3}, {100, skill_4}}, // 33
    {{100, skills_4_and_5}}, // 34
    {{30, skill_1}, {50, skill_2}, {100, skills_4_and_5}}, // 35
    {{34, skill_1}, {50, skill_2}, {100, skill_3}}, // 36
    {{34, skill_3}, {50, skill_4}, {100, skill_5}}, // 37
    {{100, next_of_5}}, // 38
    {{100, next_of_4}}, // 39
    {{60, skill_1}, {100, escape}}, // 40
    {{80, escape}, {100, skill_1}}, // 41
    {{20, skill_1}, {50, skill_2}, {100, escape}}, // 42
    {{50, skill_3}, {100, skills_4_and_5}}, // 43
    {{30, attack}, {40, skill_1}, {100, skill_5}}, // 44
    {{30, attack}, {50, skill_1}, {100, skill_4}}, // 45
    {{30, attack}, {50, skill_3}, {100, skill_3}}, // 46
    {{30, attack}, {50, skill_1}, {100, skills_4_and_5}}, // 47
    {{60, attack}, {88, skill_1}, {100, escape}}, // 48
    {{30, skill_1}, {50, attack}, {85, skill_2}, {100, escape}}, // 49
    {{50, attack}, {60, skill_1}, {75, skill_2}, {100, escape}}, // 50
    {{25, attack}, {33, skill_1}, {50, skill_2}, {100, escape}}, // 51
    {{80, escape}, {100, attack}}, // 52
    {{50, attack}, {100, skill_2}}, // 53
    {{50, skill_1}, {70, skill_2}, {100, skill_3}}, // 54
    {{40, skill_1}, {60, skill_2}, {100, skill_3}}, // 55
    {{20, attack}, {50, skill_1}, {60, skill_2}, {100, escape}}, // 56
    {{50, skill_4}, {100, skill_5}}, // 57
    {{30, attack}, {50, skill_1}, {70, skill_2}, {100, escape}}, // 58
    {{50, skill_3}, {70, skill_4}, {100, skill_5}}, // 59
    {{90, skill_2}, {100, skill_3}}, // 60
    {{10, attack}, {75, skill_2}, {100, skill_1}}, // 61
    {{20, attack}, {65, skill_2}, {100, skill_1}}, // 62
    {{30, skill_1}, {100, skill_2}}, // 63
    {{100, charge_orb}}, // 64
    {{100, start_act_over}}, // 65
    {{100, end_act_over}}, // 66
    {{50, skill_4}, {100, skill_5}}, // 67
    {{50, skill_1}, {100, skill_3}}, // 68
    {{30, attack}, {100, skill_3}}, // 69
    {{70, skill_1}, {100, charge_orb}}, // 70
    {{20, charge_orb}, {50, skill_3}, {100, skill_4}}, // 71
}};

consteval std::array<ThinkProgram, 99> programs()
{
    using enum ThinkRule::Condition;
    using enum ThinkRule::Action;
    using enum ThinkRule::Check;
    return {{
    // condition and its number, action, check, value, limit
    {{always, 0, 0, no_check, 0, 0}}, // 0
    {{always, 0, 7, no_check, 0, 0}}, // 1
    {{always, 0, 9, no_check, 0, 0}}, // 2
    {{always, 0, 10, no_check, 0, 0}}, // 3
    {{always, 0, 11, no_check, 0, 0}}, // 4
    {{turn, 1, 51, no_check, 0, 1},
     {every_turns, 5, 41, no_check, 0, 0},
     {hp_at_most_now, 40, 41, no_check, 0, 0},
     {always, 0, 40, no_check, 0, 0}}, // 5
    {{hp_at_most_now, 50, 2, no_check, 0, 1},
     {always, 0, 14, no_check, 0, 0}}, // 6
    {{always, 0, 17, no_check, 0, 0}}, // 7
    {{always, 0, 18, no_check, 0, 0}}, // 8
    {{hp_at_most_now, 50, 2, no_check, 0, 1},
     {odd_turn, 0, 14, no_check, 0, 0},
     {always, 0, 19, no_check, 0, 0}}, // 9
    {{always, 0, 20, no_check, 0, 0}}, // 10
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 2, no_check, 0, 1},
     {every_turns, 3, 1, no_check, 0, 0},
     {always, 0, 9, no_check, 0, 0}}, // 11
    {{turn, 1, 3, no_check, 0, 1},
     {hp_at_most_now, 50, 3, no_check, 0, 1},
     {always, 0, 30, no_check, 0, 0}}, // 12
    {{every_turns, 4, 2, no_check, 0, 0},
     {always, 0, 32, no_check, 0, 0}}, // 13
    {{odd_turn, 0, 60, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 14
    {{hp_at_most_now, 50, 3, no_check, 0, 1},
     {always, 0, 54, no_check, 0, 0}}, // 15
    {{turn, 1, 3, no_check, 0, 1},
     {every_turns, 3, 2, no_check, 0, 0},
     {always, 0, 55, no_check, 0, 0}}, // 16
    {{always, 0, 60, no_check, 0, 0}}, // 17
    {{hp_at_most_now, 50, 3, no_check, 0, 1},
     {always, 0, 68, no_check, 0, 0}}, // 18
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {enemies_at_most, 3, use_skill, no_check, 426, 1},
     {enemies_at_most, 2, use_skill, no_check, 426, 1},
     {enemies_at_most, 1, use_skill, no_check, 426, 1},
     {odd_turn, 0, 25, no_check, 0, 0},
     {enemies_at_most, 1, 3, no_check, 0, 999},
     {enemies_at_least, 2, 67, no_check, 0, 0},
     {always, 0, 26, no_check, 0, 0}}, // 19
    {{turn, 1, 3, no_check, 0, 1},
     {always, 0, 24, no_check, 0, 0}}, // 20
    {{hp_at_most_now, 50, 3, no_check, 0, 1},
     {always, 0, 26, no_check, 0, 0}}, // 21
    {{every_turns, 3, 2, no_check, 0, 0},
     {always, 0, 30, no_check, 0, 0}}, // 22
    {{always, 0, 32, no_check, 0, 0}}, // 23
    {{turn, 1, 3, no_check, 0, 1},
     {hp_at_most_now, 50, 3, no_check, 0, 1},
     {odd_turn, 0, 60, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 24
    {{every_turns, 4, 2, no_check, 0, 0},
     {always, 0, 54, no_check, 0, 0}}, // 25
    {{always, 0, 55, no_check, 0, 0}}, // 26
    {{hp_at_most_now, 50, 3, no_check, 0, 1},
     {always, 0, 60, no_check, 0, 0}}, // 27
    {{turn, 1, 3, no_check, 0, 1},
     {every_turns, 3, 2, no_check, 0, 0},
     {always, 0, 68, no_check, 0, 0}}, // 28
    {{odd_turn, 0, 30, no_check, 0, 0},
     {always, 0, 69, no_check, 0, 0}}, // 29
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 3, no_check, 0, 1},
     {always, 0, 24, no_check, 0, 0}}, // 30
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 4, 2, no_check, 0, 0},
     {always, 0, 26, no_check, 0, 0}}, // 31
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {turn, 1, 3, no_check, 0, 1},
     {always, 0, 30, no_check, 0, 0}}, // 32
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 4, no_check, 0, 1},
     {enemies_at_most, 1, 4, no_check, 0, 2},
     {always, 0, 45, no_check, 0, 0}}, // 33
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 3, 3, no_check, 0, 0},
     {odd_turn, 0, 29, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 34
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 3, no_check, 0, 2},
     {enemies_at_most, 1, 4, no_check, 0, 2},
     {always, 0, 54, no_check, 0, 0}}, // 35
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {turn, 1, 4, no_check, 0, 1},
     {hp_at_most_now, 50, 4, no_check, 0, 1},
     {hp_at_most_now, 25, 3, no_check, 0, 2},
     {always, 0, 27, no_check, 0, 0}}, // 36
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 4, 2, no_check, 0, 0},
     {enemies_at_most, 1, 4, no_check, 0, 2},
     {always, 0, 29, no_check, 0, 0}}, // 37
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {always, 0, 33, no_check, 0, 0}}, // 38
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 4, no_check, 0, 1},
     {odd_turn, 0, 27, no_check, 0, 0},
     {enemies_at_most, 1, 4, no_check, 0, 2},
     {always, 0, 45, no_check, 0, 0}}, // 39
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {turn, 1, 4, no_check, 0, 1},
     {hp_at_most_now, 25, 3, no_check, 0, 2},
     {every_turns, 3, 1, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 40
    {{hp_at_most_now, 75, 103, less_than_3_orbs, 553, 1},
     {hp_at_most_now, 50, 103, party_has_orb, 552, 1},
     {hp_at_most_now, 25, 103, less_than_3_orbs, 553, 1},
     {every_turns, 2, 33, no_check, 0, 0},
     {odd_turn, 0, 25, no_check, 0, 0},
     {always, 0, 10, no_check, 0, 0}}, // 41
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 4, no_check, 0, 1},
     {always, 0, 27, no_check, 0, 0}}, // 42
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 4, 4, no_check, 0, 0},
     {enemies_at_most, 1, 4, no_check, 0, 2},
     {always, 0, 29, no_check, 0, 0}}, // 43
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {turn, 1, 4, no_check, 0, 1},
     {odd_turn, 0, 54, no_check, 0, 0},
     {always, 0, 33, no_check, 0, 0}}, // 44
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 4, no_check, 0, 1},
     {hp_at_most_now, 25, 3, no_check, 0, 2},
     {enemies_at_most, 1, 4, no_check, 0, 2},
     {always, 0, 45, no_check, 0, 0}}, // 45
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 3, no_check, 0, 2},
     {every_turns, 3, 3, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 46
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {enemies_at_most, 1, 4, no_check, 0, 2},
     {always, 0, 54, no_check, 0, 0}}, // 47
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {turn, 1, 4, no_check, 0, 1},
     {hp_at_most_now, 50, 4, no_check, 0, 1},
     {always, 0, 27, no_check, 0, 0}}, // 48
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 4, 5, no_check, 0, 0},
     {in_act_over, 0, 4, no_check, 0, 0},
     {odd_turn, 0, 59, no_check, 0, 0},
     {always, 0, 37, no_check, 0, 0}}, // 49
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {always, 0, 44, no_check, 0, 0}}, // 50
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {in_act_over, 0, 3, no_check, 0, 0},
     {always, 0, 57, no_check, 0, 0}}, // 51
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {every_turns, 3, 3, no_check, 0, 0},
     {always, 0, 59, no_check, 0, 0}}, // 52
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {in_act_over, 0, 5, no_check, 0, 0},
     {always, 0, 38, no_check, 0, 0}}, // 53
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {odd_turn, 0, 37, no_check, 0, 0},
     {always, 0, 29, no_check, 0, 0}}, // 54
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {every_turns, 4, 1, no_check, 0, 0},
     {in_act_over, 0, 4, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 55
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {always, 0, 28, no_check, 0, 0}}, // 56
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {in_act_over, 0, 3, no_check, 0, 0},
     {always, 0, 37, no_check, 0, 0}}, // 57
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 3, 4, no_check, 0, 0},
     {always, 0, 44, no_check, 0, 0}}, // 58
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {in_act_over, 0, 5, no_check, 0, 0},
     {odd_turn, 0, 29, no_check, 0, 0},
     {always, 0, 57, no_check, 0, 0}}, // 59
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {always, 0, 59, no_check, 0, 0}}, // 60
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {every_turns, 4, 2, no_check, 0, 0},
     {in_act_over, 0, 4, no_check, 0, 0},
     {always, 0, 38, no_check, 0, 0}}, // 61
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {always, 0, 29, no_check, 0, 0}}, // 62
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {in_act_over, 0, 3, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 63
    {{always, 0, 1, no_check, 0, 0}}, // 64
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {in_act_over, 0, 5, no_check, 0, 0},
     {always, 0, 37, no_check, 0, 0}}, // 65
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {always, 0, 44, no_check, 0, 0}}, // 66
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 4, 3, no_check, 0, 0},
     {in_act_over, 0, 4, no_check, 0, 0},
     {always, 0, 57, no_check, 0, 0}}, // 67
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {always, 0, 59, no_check, 0, 0}}, // 68
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {in_act_over, 0, 3, no_check, 0, 0},
     {odd_turn, 0, 28, no_check, 0, 0},
     {always, 0, 38, no_check, 0, 0}}, // 69
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {every_turns, 3, 1, no_check, 0, 0},
     {always, 0, 29, no_check, 0, 0}}, // 70
    {{hp_at_most_now, 100, 5, no_check, 0, 1},
     {always, 0, 39, no_check, 0, 0}}, // 71
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {always, 0, 28, no_check, 0, 0}}, // 72
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 4, 4, no_check, 0, 0},
     {in_act_over, 0, 4, no_check, 0, 0},
     {always, 0, 37, no_check, 0, 0}}, // 73
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {odd_turn, 0, 38, no_check, 0, 0},
     {always, 0, 44, no_check, 0, 0}}, // 74
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {in_act_over, 0, 3, no_check, 0, 0},
     {always, 0, 57, no_check, 0, 0}}, // 75
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {every_turns, 3, 2, no_check, 0, 0},
     {always, 0, 59, no_check, 0, 0}}, // 76
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {in_act_over, 0, 5, no_check, 0, 0},
     {always, 0, 38, no_check, 0, 0}}, // 77
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {always, 0, 29, no_check, 0, 0}}, // 78
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 4, 5, no_check, 0, 0},
     {in_act_over, 0, 4, no_check, 0, 0},
     {odd_turn, 0, 44, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 79
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {always, 0, 28, no_check, 0, 0}}, // 80
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {in_act_over, 0, 3, no_check, 0, 0},
     {always, 0, 37, no_check, 0, 0}}, // 81
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 3, 3, no_check, 0, 0},
     {always, 0, 44, no_check, 0, 0}}, // 82
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {in_act_over, 0, 5, no_check, 0, 0},
     {always, 0, 57, no_check, 0, 0}}, // 83
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {odd_turn, 0, 36, no_check, 0, 0},
     {always, 0, 59, no_check, 0, 0}}, // 84
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {every_turns, 4, 1, no_check, 0, 0},
     {in_act_over, 0, 4, no_check, 0, 0},
     {always, 0, 38, no_check, 0, 0}}, // 85
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {always, 0, 29, no_check, 0, 0}}, // 86
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {in_act_over, 0, 3, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 87
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {every_turns, 3, 4, no_check, 0, 0},
     {always, 0, 28, no_check, 0, 0}}, // 88
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {in_act_over, 0, 5, no_check, 0, 0},
     {odd_turn, 0, 59, no_check, 0, 0},
     {always, 0, 37, no_check, 0, 0}}, // 89
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {always, 0, 44, no_check, 0, 0}}, // 90
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {every_turns, 4, 2, no_check, 0, 0},
     {in_act_over, 0, 4, no_check, 0, 0},
     {always, 0, 57, no_check, 0, 0}}, // 91
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {always, 0, 59, no_check, 0, 0}}, // 92
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {in_act_over, 0, 3, no_check, 0, 0},
     {always, 0, 38, no_check, 0, 0}}, // 93
    {{hp_at_most_now, 100, set_orbs, no_check, 2, 1},
     {orbs_at_least, 2, 65, no_act_over, 0, 0},
     {every_turns, 3, 5, no_check, 0, 0},
     {odd_turn, 0, 37, no_check, 0, 0},
     {always, 0, 29, no_check, 0, 0}}, // 94
    {{hp_at_most_now, 100, set_orbs, no_check, 3, 1},
     {orbs_at_least, 3, 65, no_act_over, 0, 0},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {in_act_over, 0, 5, no_check, 0, 0},
     {always, 0, 36, no_check, 0, 0}}, // 95
    {{hp_at_most_now, 100, set_orbs, no_check, 1, 1},
     {orbs_at_least, 1, 65, no_act_over, 0, 0},
     {turn, 1, 5, no_check, 0, 1},
     {hp_at_most_now, 50, 5, no_check, 0, 1},
     {hp_at_most_now, 25, 4, no_check, 0, 2},
     {always, 0, 28, no_check, 0, 0}}, // 96
    {{always, 0, 38, no_check, 0, 0}}, // 97
    {{always, 0, 1, no_check, 0, 0}}, // 98
    }};
}
// clang-format on
constexpr std::array<ThinkProgram, 99> btl_emy_thk_tbl = programs();

constexpr std::array<List<AimChance, 5>, 4> btl_emy_tag_thk_tbl{
    {{{100, anyone}},
     {{100, anyone}},
     {{70, anyone}, {50, front_rank}, {100, next_to_act}},
     {{70, anyone}, {50, front_rank}, {50, next_to_act}, {50, first_in_row}, {100, first_in_row_too}}}};
