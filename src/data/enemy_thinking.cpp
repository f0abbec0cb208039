#include "data/enemy_thinking.h"

#include "data/enemy_skills.h"

#include <algorithm>

using namespace enemy_act;
using namespace enemy_aim;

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

namespace {

using namespace enemy_skill;
using enum ThinkRule::Condition;
using enum ThinkRule::Action;
using enum ThinkRule::Check;

// Rows of btl_emy_act_tbl. "Three" is the third skill; where several are named, chance decides.
// clang-format off
enum Turn : short {
    hits = 0, one, two, three, four, five,
    hits_often = 7, hits_or_one = 9, one_mostly = 10, one_two_hits = 18, one_rather_two = 23, one_or_two = 25,
    hits_or_three = 26, two_or_three = 32, three_or_four = 33,
    four_then_five = 34, // five is sure to follow in its next turn
    one_two_three = 36, all_in_turn = 38, four_in_turn = 39, one_or_flees = 40, flees_or_one = 41,
    hits_one_five = 44, may_flee = 51, flees_or_hits = 52, four_or_five = 57, charges = 64, bursts = 65,
    five_or_four = 67,
};
// clang-format on

// An Act Over as soon as so many orbs are charged: these two stand first.
constexpr ThinkRule saves(short orbs) { return {hp_at_most_now, 100, set_orbs, no_check, orbs, 1}; }
constexpr ThinkRule spends(short orbs) { return {orbs_at_least, orbs, bursts, no_act_over}; }

constexpr ThinkRule every(short turns, Turn does) { return {every_turns, turns, does}; }
constexpr ThinkRule otherwise(Turn does) { return {always, 0, does}; }

// Once in a battle: below so many per cent of HP, or in this turn.
constexpr ThinkRule below(short hp, Turn turn) { return {hp_at_most_now, hp, turn, no_check, 0, 1}; }
constexpr ThinkRule below(short hp, Id skill) { return {hp_at_most_now, hp, skill_at_once, no_check, skill, 1}; }
constexpr ThinkRule once(short number, Turn does) { return {turn, number, does, no_check, 0, 1}; }
constexpr ThinkRule once(short number, Id skill) { return {turn, number, skill_at_once, no_check, skill, 1}; }

// Tells a line of `btl_msg_tbl`, once, in its first turn below so many per cent of HP.
constexpr ThinkRule says(short line, short hp = 100) { return {hp_at_most_now, hp, speak, no_check, line, 1}; }

struct Mind {
    std::string_view name; // in content/monsters/parameters
    ThinkProgram rules;
};

// clang-format off
constexpr std::array<Mind, 99> minds{{
    {"plain", {{}}}, // 0
    {"simple", {otherwise(hits_often)}}, // 1
    {"wobbles", {once(1, two), otherwise(hits_or_one)}}, // 2: raises itself first
    {"swarms", {{kin_at_least, 3, two}, otherwise(hits_or_one)}}, // 3: strong in numbers
    // cares for its kin, runs when alone
    {"timid", {{enemies_at_most, 1, flees_or_hits}, every(3, two), otherwise(hits_or_one)}}, // 4
    {"slippery", {once(1, may_flee), every(5, flees_or_one), {hp_at_most_now, 40, flees_or_one},
        otherwise(one_or_flees)}}, // 5: metal ones
    {"drains", {{hp_at_most_now, 50, three}, every(3, two), otherwise(hits_or_one)}}, // 6: drinks when it is hurt
    {"hinders", {once(1, two), every(4, two), otherwise(one_or_two)}}, // 7: weakens before it strikes
    {"heavy", {every(3, three), otherwise(hits_often)}}, // 8: each third blow is the one to fear
    {"waits", {{odd_turn, 0, two}, otherwise(hits_or_one)}}, // 9: strikes back when struck
    // sleeps every other turn
    {"wakes", {every(3, three), {odd_turn, 0, use_skill, no_check, watch}, otherwise(one)}}, // 10
    {"cunning", {saves(1), spends(1), below(50, two), every(3, one), otherwise(hits_or_one)}}, // 11
    {"hunts", {once(1, two), every(3, three), otherwise(hits_or_one)}}, // 12
    // whoever takes long meets more of them
    {"calls", {once(3, call_friend), once(2, two), otherwise(hits_or_one)}}, // 13
    {"thief", {every(5, flees_or_one), otherwise(one_rather_two)}}, // 14: faster each turn, gone at the fifth
    {"boils", {{hp_at_most_now, 30, use_skill, no_check, explode}, {odd_turn, 0, one},
        otherwise(two_or_three)}}, // 15: explodes when nearly beaten
    // gathers strength in the third turn: be ready in the fourth
    {"gathers", {every(3, four_then_five), once(1, three), otherwise(one_two_hits)}}, // 16
    {"curls", {once(1, two), every(3, two), otherwise(hits_or_one)}}, // 17: closed to weapons every third turn
    {"roots", {below(70, two), every(3, three), otherwise(hits_or_one)}}, // 18: heals once
    {"mother", {saves(2), spends(2), {enemies_at_most, 3, use_skill, no_check, howl, 2},
        {enemies_at_most, 2, use_skill, no_check, howl, 2}, {enemies_at_most, 1, use_skill, no_check, howl, 2},
        {odd_turn, 0, one_or_two}, {enemies_at_most, 1, three, no_check, 0, 999},
        {enemies_at_least, 2, five_or_four}, otherwise(hits_or_three)}}, // 19: the fewer young ones, the angrier
    {"casts", {otherwise(one_two_three)}}, // 20
    {"duels", {once(1, two), every(3, three), every(4, four), otherwise(hits_or_one)}}, // 21
    {"serves", {every(3, three), every(2, two), otherwise(one)}}, // 22: a helper: blow, trick, help
    {"spores", {once(1, three), every(3, two), otherwise(hits_or_one)}}, // 23: poison for all first
    {"grudge", {{hp_at_most_now, 40, use_skill, no_check, strike_back}, every(3, two),
        otherwise(hits_or_one)}}, // 24: the weaker, the harder
    {"frog_guard", {once(2, frog_of_guard), every(3, two), otherwise(hits_or_one)}}, // 25
    {"frog_cheer", {once(2, frog_of_cheer), every(3, two), otherwise(hits_or_one)}}, // 26
    {"frog_weakness", {once(2, frog_of_weakness), every(3, two), otherwise(hits_or_one)}}, // 27
    {"frog_bombs", {once(2, frog_of_bombs), every(3, two), otherwise(hits_or_one)}}, // 28
    {"sings", {{enemies_at_least, 2, one}, otherwise(two_or_three)}}, // 29: one of a choir: strong together
    // grows, then lets it rain
    {"sand_eater", {saves(3), spends(3), every(3, four_then_five), every(2, three), otherwise(one_or_two)}}, // 30
    {"jelly_king", {saves(3), spends(3), says(1), {counted, 2, five}, every(2, three), below(50, four),
        otherwise(one_or_two)}}, // 31: leaps after it grew twice
    // hides from weapons, then from nobody
    {"storm", {saves(3), spends(3), every(4, four_then_five), every(3, three), otherwise(one_or_two)}}, // 32
    {"staccato", {saves(1), spends(1), says(2), says(3, 50), every(3, charges), below(50, three), every(5, four_then_five),
        otherwise(one_or_two)}}, // 33: short and fast, an orb at a time
    {"princess", {saves(2), spends(2), says(5), {enemies_at_most, 2, hits_one_five}, every(3, three), every(4, four),
        otherwise(one_or_two)}}, // 34: behind her guards she only heals
    {"duet_sword", {saves(1), spends(1), {enemies_at_most, 1, skill_at_once, no_check, war_cry, 1},
        every(3, charges), every(4, four_then_five), otherwise(one_or_two)}}, // 35
    // a frog sits on the bags
    {"duet_song", {saves(2), spends(2), says(4), {enemies_at_most, 1, skill_at_once, no_check, tremolo, 2},
        once(1, frog_of_locks), every(4, five), every(3, three), otherwise(one_or_two)}}, // 36
    {"clay", {saves(3), spends(3), once(1, two), every(3, four_then_five), every(5, two),
        otherwise(hits_or_one)}}, // 37: slow: there is time after each blow
    {"gorilla", {saves(2), spends(2), says(6), every(5, three), every(3, four_then_five), below(50, royal_order),
        otherwise(one_or_two)}}, // 38: his stare answers weapons: use magic
    {"old_tree", {saves(3), spends(3), below(70, three), below(40, three), every(4, four_then_five),
        otherwise(one_or_two)}}, // 39
    {"snow_runner", {saves(2), spends(2), once(1, three), every(3, four_then_five),
        {enemies_at_most, 1, charges, less_than_3_orbs}, otherwise(one_or_two)}}, // 40
    {"stage", {{hp_at_most_now, 75, skill_at_once, less_than_3_orbs, fire_between_acts, 1},
        {hp_at_most_now, 50, skill_at_once, party_has_orb, happy_ending, 1},
        {hp_at_most_now, 25, skill_at_once, less_than_3_orbs, fire_between_acts, 1}, every(2, three_or_four),
        {odd_turn, 0, one_or_two}, otherwise(one_mostly)}}, // 41: an act each quarter
    {"songstress", {saves(2), spends(2), says(7), {enemies_at_most, 1, hits_one_five}, every(4, three), every(3, four),
        otherwise(one_or_two)}}, // 42: mist against magic, musicians against the rest
    {"winter_guard", {saves(2), spends(2), every(4, four_then_five), below(50, strike_back), every(3, two),
        otherwise(hits_or_one)}}, // 43: frostbite twice is ice
    {"chief", {saves(2), spends(2), says(8), says(9, 50), every(4, charges), below(50, three), every(5, four_then_five),
        below(25, royal_order), otherwise(one_or_two)}}, // 44: takes back what one raised
    {"last_bite", {{enemies_at_most, 1, use_skill, no_check, call_friend}, once(1, two),
        otherwise(hits_or_one)}}, // 45: nobody wants to be the last: fell two at once
    {"staccato_again", {saves(2), spends(2), {every_turns, 2, charges, less_than_3_orbs}, below(60, four),
        otherwise(one_or_two)}}, // 46: every other turn an orb: break them
    {"watchdog", {saves(2), spends(2), below(60, three), every(3, charges), every(4, four),
        otherwise(hits_or_one)}}, // 47
    {"paladin", {saves(2), spends(2), says(10), once(1, three), every(4, four_then_five), below(40, three),
        otherwise(one_or_two)}}, // 48
    {"healer_knight", {saves(3), spends(3), every(3, three), otherwise(one_or_two)}}, // 49
    {"commander", {saves(2), spends(2), says(11, 50), once(1, encourage), every(4, four_then_five), below(50, three),
        otherwise(one_or_two)}}, // 50: leads; his lancers count
    {"mirror_shell", {saves(3), spends(3), below(75, four), below(45, three), below(20, five),
        otherwise(one_or_two)}}, // 51: one shell for weapons, one for magic
    {"trial_fire", {saves(2), spends(2), every(3, charges), every(4, three), otherwise(one_or_two)}}, // 52
    {"great_snake", {saves(3), spends(3), every(3, four_then_five), every(4, two), otherwise(hits_or_one)}}, // 53
    {"high_priest", {saves(2), spends(2), says(12), {enemies_at_least, 3, one_or_two}, every(4, four_then_five),
        below(60, three), below(30, royal_order), otherwise(one_or_two)}}, // 54: four swords first, then his wrath
    // takes half of what one has left
    {"black_tide", {saves(2), spends(2), every(5, three), every(4, four_then_five),
        {enemies_at_most, 1, charges, less_than_3_orbs}, otherwise(one_or_two)}}, // 55
    {"forgetful", {saves(2), spends(2), every(5, two), every(3, four_then_five), below(50, three),
        otherwise(hits_or_one)}}, // 56: seals skills, then breathes
    {"grave_keeper", {saves(1), spends(1), {enemies_at_most, 2, three, no_check, 0, 2}, every(4, charges),
        every(3, two), otherwise(hits_or_one)}}, // 57: the last two fight with their whole season
    {"clock_keeper", {saves(2), spends(2), once(1, frog_of_no_healing), every(4, four_then_five), every(3, two),
        otherwise(one_or_two)}}, // 58: no healing while the frog sits there
    {"queen", {saves(3), spends(3), says(13), {hp_at_most_now, 70, skill_at_once, no_check, royal_order, 1},
        {enemies_at_most, 1, five, no_check, 0, 2}, every(4, charges), every(5, four),
        otherwise(one_or_two)}}, // 59: calls the twins back twice
    {"dragon_mother", {saves(2), spends(2), below(50, three), every(3, four_then_five),
        otherwise(one_or_two)}}, // 60
    {"messenger", {saves(3), spends(3), says(18), {every_turns, 2, charges, less_than_3_orbs}, every(5, four_then_five),
        otherwise(one_two_three)}}, // 61: four lights at once, unless one breaks the orbs
    {"shadow", {saves(2), spends(2), once(1, frog_of_shared_pain), every(4, four_then_five),
        {hp_at_most_now, 50, two}, otherwise(one_or_two)}}, // 62: a frog that hurts its neighbours
    {"spring", {saves(2), spends(2), {enemies_at_most, 1, four, no_check, 0, 2}, below(60, three), every(4, five),
        otherwise(one_or_two)}}, // 63: an echo answers her
    {"only_one", {otherwise(one)}}, // 64
    {"summer", {saves(2), spends(2), once(1, three), every(3, charges), every(4, four_then_five),
        otherwise(one_or_two)}}, // 65: hot from the first turn
    {"autumn", {saves(2), spends(2), every(4, three), every(3, four_then_five), otherwise(one_or_two)}}, // 66
    {"winter", {saves(2), spends(2), once(1, three), every(4, four_then_five), below(50, harden),
        otherwise(one_or_two)}}, // 67
    {"fifth_god", {saves(3), spends(3), says(14), says(15, 33), {hp_at_most_now, 66, skill_at_once, no_check, beginning_of_end, 1},
        {hp_at_most_now, 33, skill_at_once, no_check, last_applause, 1}, every(4, four_then_five),
        every(3, charges), otherwise(one_two_three)}}, // 68: three movements; the pause announces the rondo
    {"squid", {saves(2), spends(2), below(30, four_then_five), every(4, four), every(3, two),
        otherwise(hits_or_one)}}, // 69: gathers strength and does nothing with it, but once
    {"nest_robber", {saves(2), spends(2), once(1, three), every(4, four_then_five), every(3, two),
        otherwise(hits_or_one)}}, // 70
    {"prologue", {{hp_at_most_now, 100, five, no_check, 0, 1}, otherwise(four_in_turn)}}, // 71
    // each song is worse
    {"off_key", {saves(2), spends(2), every(4, five), every(3, four), otherwise(one_or_two)}}, // 72
    {"last_shadow", {saves(2), spends(2), every(5, three), every(4, four_then_five), below(50, two),
        otherwise(one_or_two)}}, // 73
    {"yesterday", {saves(2), spends(2), every(3, three), every(4, four), every(5, two),
        otherwise(hits_or_one)}}, // 74: undoes what one did to tomorrow
    {"tomorrow", {saves(2), spends(2), {every_turns, 2, charges, less_than_3_orbs}, every(5, four),
        {enemies_at_most, 1, three}, otherwise(one_or_two)}}, // 75: hurries; fell it first
    {"villa_master", {saves(2), spends(2), once(1, four), every(4, charges), every(5, five), below(50, three),
        otherwise(one_or_two)}}, // 76: mist against magic until one strikes it
    {"night_conductor", {saves(2), spends(2), {enemies_at_least, 3, four_or_five}, below(50, three),
        every(3, charges), otherwise(one_or_two)}}, // 77
    {"captain", {saves(2), spends(2), says(16), every(4, three), every(3, four_then_five), otherwise(one_or_two)}}, // 78
    {"muscle", {saves(1), spends(1), once(1, two), every(3, three), every(4, charges),
        otherwise(hits_or_one)}}, // 79
    {"glutton", {saves(2), spends(2), {counted, 3, five}, below(50, four), every(2, three),
        otherwise(one_or_two)}}, // 80: grows three times, then leaps
    {"lonely", {saves(2), spends(2), {hp_at_most_now, 60, five, no_check, 0, 3}, every(4, four), every(3, three),
        otherwise(one_or_two)}}, // 81
    {"centre", {saves(1), spends(1), says(19), {enemies_at_most, 2, hits_one_five}, every(3, charges), every(4, three),
        otherwise(one_or_two)}}, // 82
    {"false_sister", {saves(2), spends(2), every(4, four_then_five), every(3, two_or_three),
        otherwise(hits_or_one)}}, // 83
    {"star_hydra", {saves(3), spends(3), {every_turns, 2, charges, less_than_3_orbs}, every(5, four_then_five),
        otherwise(one_two_three)}}, // 84
    {"picnic", {saves(2), spends(2), {enemies_at_least, 5, three}, every(3, one), every(4, two),
        otherwise(hits)}}, // 85: orders his guests about
    {"general", {saves(2), spends(2), once(1, three), every(3, four_then_five), every(4, charges),
        below(50, royal_order), otherwise(one_or_two)}}, // 86
    // too slippery for weapons, for a while
    {"beach_crab", {saves(3), spends(3), below(60, three), every(5, four), otherwise(one_or_two)}}, // 87
    {"warm_table", {saves(2), spends(2), says(20), every(4, three), every(3, two), below(60, four), every(5, five),
        otherwise(hits_or_one)}}, // 88: it is so warm that one falls asleep
    {"receptionist", {saves(3), spends(3), says(17), {every_turns, 2, charges, less_than_3_orbs}, every(3, three),
        every(5, four_then_five), otherwise(one_or_two)}}, // 89
    {"twin_beginning", {saves(2), spends(2), {enemies_at_most, 2, five, no_check, 0, 1}, every(3, charges),
        every(4, four), otherwise(one_two_three)}}, // 90
    {"twin_end", {saves(2), spends(2), below(50, five), every(4, four), every(3, three),
        otherwise(one_or_two)}}, // 91
    {"land_king", {saves(3), spends(3), {every_turns, 2, charges, less_than_3_orbs}, every(3, four_then_five),
        otherwise(one_two_three)}}, // 92
    {"frog_speed", {saves(1), spends(1), once(2, frog_of_speed), every(3, two), otherwise(hits_or_one)}}, // 93
    {"frog_orbs", {saves(2), spends(2), once(2, frog_of_orbs), every(3, two), otherwise(one_or_two)}}, // 94
    {"frog_choir", {saves(1), spends(1), once(2, frog_chorus), every(3, three), otherwise(one_or_two)}}, // 95
    {"dragon_child", {saves(1), spends(1), {enemies_at_most, 1, skill_at_once, no_check, howl, 1},
        every(3, charges), otherwise(one_or_two)}}, // 96: plays in pairs, sulks alone
    {"rotates", {otherwise(all_in_turn)}}, // 97
    {"watches", {otherwise(one)}}, // 98
}};
// clang-format on

consteval std::array<ThinkProgram, 99> programs()
{
    std::array<ThinkProgram, 99> programs;
    std::transform(minds.begin(), minds.end(), programs.begin(), [](const Mind& mind) { return mind.rules; });
    return programs;
}

consteval std::array<std::string_view, 99> names()
{
    std::array<std::string_view, 99> names;
    std::transform(minds.begin(), minds.end(), names.begin(), [](const Mind& mind) { return mind.name; });
    return names;
}

}

constexpr std::array<ThinkProgram, 99> btl_emy_thk_tbl = programs();
constexpr std::array<std::string_view, 99> mind_names = names();

constexpr std::array<List<AimChance, 5>, 4> btl_emy_tag_thk_tbl{
    {{{100, anyone}},
     {{100, anyone}},
     {{70, anyone}, {50, front_rank}, {100, next_to_act}},
     {{70, anyone}, {50, front_rank}, {50, next_to_act}, {50, first_in_row}, {100, first_in_row_too}}}};
