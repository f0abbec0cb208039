// How those act whom nobody commands: by tactic and hero, and with which skills and items.
#pragma once

#include "data/skills.h"

// What a brain may choose.
namespace auto_act {
enum Kind : sbyte {
    attack = 0,
    magic_skill = 1,
    help_skill = 2, // heals, revives, cures or supports, in this order of need
    physical_skill = 3,
    nothing = 4,
    item = 5,
    attack_too = 6,
};
}
struct BrainChoice {
    sbyte chance; // per cent, tried in order
    auto_act::Kind act;
};
using Brain = std::array<BrainChoice, 7>;
constexpr int tactic_count = 6, brain_variants = 3;
extern const std::array<Brain, 18> job_brain_tbl_sub; // [tactic * brain_variants + variant]
extern const std::array<sbyte, 8> chr_brain_idx_tbl;  // variant by character
extern const Brain sinsi_brain_tbl_sub;               // of dolls

// Items, from weak to strong or in order of preference.
extern const std::array<short, 6> hp_heal_item_tbl, all_hp_heal_item_tbl; // for one, for all: side by side
extern const std::array<short, 6> sp_heal_item_tbl, all_sp_heal_item_tbl;
extern const std::array<short, 3> revival_item_tbl;

// Skills, in order of preference.
extern const std::array<short, 8> hp_heal_skl_tbl_num;
extern const std::array<short, 3> zen_hp_heal_skl_tbl; // for all
extern const std::array<short, 2> revival_skl_tbl;
extern const std::array<short, 1> zen_revival_skl_tbl; // for all

// A skill is worth using on a battler who passes its test.
struct UsefulSkill {
    enum Receiver : sbyte { anyone = 4, oneself = 5, neighbour = 6 };
    enum Test : sbyte {
        flags = 0,      // no bit of `parameter` is set in btl_chr_flg,
        flags2 = 1,     // btl_chr_flg2,
        states = 2,     // btl_chr_stat,
        flags3 = 3,     // btl_chr_flg3
        less_mp = 4,    // than the maximum
        less_gauge = 5, // than 900
        special = 6,    // 1: ply3KaihiFlg is clear; 0: character 2; else never
        waits = 7,      // for its turn
    };
    short skill;
    Receiver receiver;
    Test test;
    int parameter;
};
extern const std::array<UsefulSkill, 24> support_skills;
extern const std::array<UsefulSkill, 6> hindering_skills; // on enemies; `special` 15: one with a raised stat

extern const std::array<skill_effect::Kind, 1> jidou_non_use_skill_kouka_list; // are never used
