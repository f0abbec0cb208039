// How enemies choose what they do. A monster's program is named in its line of content/monsters/parameters.
#pragma once

#include "core/types.h"
#include "data/list.h"

#include <string_view>

// What a turn may become.
namespace enemy_act {
enum Kind : sbyte {
    attack,
    escape,
    charge_orb,
    start_act_over,
    end_act_over,
    any_skill, // of its five, the first most often
    skill_1,
    skill_2,
    skill_3,
    skill_4,
    skill_5,
    next_of_5, // one after another
    next_of_4,
    skills_4_and_5, // the fourth, in the next turn the fifth
};
}
struct EnemyChance {
    sbyte chance; // per cent, asked in order; the last one is 100
    enemy_act::Kind act;
};
using EnemyChances = List<EnemyChance, 4>;
extern const std::array<EnemyChances, 72> btl_emy_act_tbl;

// The first rule that holds decides, so the last one always does.
struct ThinkRule {
    enum Condition : short {
        always = 0,
        hp_at_most = 1, // per cent
        every_turns = 2,
        enemies_at_most = 4, // alive
        kin_at_least = 5,    // able ones of the same monster
        members_fell = 6,    // 4 all of them, else one
        hero_fights = 7,
        hp_at_most_now = 8, // hp_at_most, in its own turn only
        turn = 9,
        fallen_for = 10, // turns, some enemy
        mirrors_at_least = 11,
        enemies_at_least = 13,
        ally_able = 14, // a monster
        counted = 15, // as often as skill_effect::counts_up
        turn_of_battle = 16,
        odd_turn = 17,
        orbs_at_least = 18,
        orbs_at_most = 19,
        in_act_over = 20,
        perhaps_in_act_over = 21, // half of the time
        orbs_ready = 22,          // as many as set_orbs asked for
    };
    enum Action : short {
        // 0 to 100: a row of btl_emy_act_tbl
        speak = 101, // 101 to 108 are events before the turn: line `value` of btl_msg_tbl
        order_escape = 102,
        skill_at_once = 103, // skill `value`
        be_quiet = 104, // the others of its kind don't say it either
        speak_too = 105,
        act_again = 106,
        second_action = 107,
        set_orbs = 108,  // orbs at which it starts an Act Over: `value`
        use_skill = 109, // `value`
    };
    enum Check : short {
        no_check = 0,
        weakened = 1, // a lowered stat, poison, paralysis or curse
        less_than_3_orbs = 2,
        has_3_orbs = 3,
        party_has_orb = 4,
        act_over = 5,
        no_act_over = 6,
        no_orb = 7,
        party_has_2_orbs = 8,
    };
    short condition = always, parameter = 0, action = 0, check = no_check, value = 0;
    short limit = 0; // times in one battle, 0 always
};
using ThinkProgram = List<ThinkRule, 9>;
extern const std::array<ThinkProgram, 99> btl_emy_thk_tbl;
extern const std::array<std::string_view, 99> mind_names; // by program

// How an enemy chooses whom it attacks; every program uses row 0.
namespace enemy_aim {
enum Way : sbyte { anyone = 0, first_in_row = 1, first_in_row_too = 2, next_to_act = 3, front_rank = 5 };
}
struct AimChance {
    sbyte chance;
    enemy_aim::Way way;
};
extern const std::array<List<AimChance, 5>, 4> btl_emy_tag_thk_tbl;
