// Which monsters fight together, and what is special about a few battles. A battle's number is its group's id.
#pragma once

#include "core/types.h"

// Groups 0 to 149 are drawn anew each time: monsters come until their sizes add up to a number between `least` and
// `most`. The first is drawn with 40 per cent, the others with 26, 24 and 10.
struct RandomGroup {
    std::array<short, 4> monsters; // -1 none
    short least, most;
    short limited, limit; // this monster comes so often at most; -1 none
};
constexpr int random_groups = 150;
extern const std::array<RandomGroup, random_groups> monster_group_tbl;

// Groups 150 to 319 stand as they are: a monster for each cell, -1 none.
using Formation = std::array<short, 9>;
constexpr int group_count = 320;
extern const std::array<Formation, group_count - random_groups> formation_tbl; // from group 150
constexpr int shell_and_nut_groups = 310, metal_groups = 315;                  // and the rank of the area

// Battles with rules of their own.
namespace special_battle {
enum Number : short {
    queen = 176, // of the eclipse, with two shadows that strike as she orders
    zetsu = 183,
    lured = 199,        // stands for the first one of a chain
    most_damage = 224,  // its enemy never falls
    first_lesson = 999, // how to fight
};
}
// They come without shadows, and leave nothing behind.
inline constexpr std::array without_prize{special_battle::queen, special_battle::zetsu, special_battle::first_lesson};

constexpr int usual_battle_music = 1;
struct BattleMusic {
    short battle, music;
};
extern const std::array<BattleMusic, 72> btl_bgm_bos_tbl;

struct BattleMonster {
    short battle, monster;
};
extern const std::array<BattleMonster, 4> kabau_idx_tbl; // others take the blows for this monster

struct CalledMonster {
    short caller, called;
};
extern const std::array<CalledMonster, 1> y_mon_idx_tbl;

extern const std::array<short, 1> revivalSkillUseEmyGroup; // battles in which the fallen keep their place
extern const std::array<ubyte, 2> mon_no_tbl;              // monsters whose turns count how long others have fallen
constexpr short first_arena_monster = 307, last_arena_monster = 335;
