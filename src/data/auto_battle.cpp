/*
 * Holds the constant tables from which battlers without a command pick an act, and then a skill or
 * an item for it. A hero's brain is found in two steps: chr_brain_idx_tbl turns the character into
 * a variant, and tactic * 3 + variant is the row. Character 1 under tactic 3 has variant 1 and so
 * row 10, while characters 2 to 7 share variant 0. Each brain lists all seven acts once, with the
 * unwanted ones at chance 0. The support and hindering lists then pair a skill with the test that
 * its receiver must pass.
 */
#include "data/auto_battle.h"

using namespace auto_act;

// clang-format off
constexpr std::array<Brain, 18> job_brain_tbl_sub{{
    // 全力で戦え
    {{{43, magic_skill}, {35, physical_skill}, {15, attack}, {7, help_skill}, {0, item}, {0, nothing}, {0, attack_too}}},
    {{{48, physical_skill}, {30, magic_skill}, {15, attack}, {7, help_skill}, {0, item}, {0, nothing}, {0, attack_too}}},
    {{{38, physical_skill}, {38, magic_skill}, {15, attack}, {9, help_skill}, {0, item}, {0, nothing}, {0, attack_too}}},
    // バランス良く
    {{{25, magic_skill}, {20, help_skill}, {20, physical_skill}, {20, attack}, {20, item}, {0, nothing}, {0, attack_too}}},
    {{{25, physical_skill}, {20, help_skill}, {20, magic_skill}, {20, attack}, {20, item}, {0, nothing}, {0, attack_too}}},
    {{{20, physical_skill}, {20, magic_skill}, {20, help_skill}, {20, attack}, {20, item}, {0, nothing}, {0, attack_too}}},
    // とにかく通常攻撃だ！
    {{{100, attack}, {0, help_skill}, {0, magic_skill}, {0, item}, {0, physical_skill}, {0, nothing}, {0, attack_too}}},
    {{{100, attack}, {0, help_skill}, {0, magic_skill}, {0, item}, {0, physical_skill}, {0, nothing}, {0, attack_too}}},
    {{{100, attack}, {0, help_skill}, {0, magic_skill}, {0, item}, {0, physical_skill}, {0, nothing}, {0, attack_too}}},
    // 安全第一
    {{{40, help_skill}, {35, item}, {5, attack}, {10, physical_skill}, {10, magic_skill}, {0, attack_too}, {0, nothing}}},
    {{{40, help_skill}, {35, item}, {5, attack}, {10, physical_skill}, {10, magic_skill}, {0, attack_too}, {0, nothing}}},
    {{{15, help_skill}, {50, item}, {5, attack}, {15, physical_skill}, {15, magic_skill}, {0, attack_too}, {0, nothing}}},
    // 守りを固めろ
    {{{45, help_skill}, {55, item}, {0, attack_too}, {0, attack}, {0, magic_skill}, {0, nothing}, {0, physical_skill}}},
    {{{40, help_skill}, {60, item}, {0, attack_too}, {0, attack}, {0, magic_skill}, {0, nothing}, {0, physical_skill}}},
    {{{40, help_skill}, {60, item}, {0, attack_too}, {0, attack}, {0, magic_skill}, {0, nothing}, {0, physical_skill}}},
    // 節約は大事
    {{{40, magic_skill}, {15, help_skill}, {10, attack}, {35, physical_skill}, {0, item}, {0, nothing}, {0, attack_too}}},
    {{{45, physical_skill}, {20, help_skill}, {10, attack}, {25, magic_skill}, {0, item}, {0, nothing}, {0, attack_too}}},
    {{{30, physical_skill}, {30, help_skill}, {10, attack}, {30, magic_skill}, {0, item}, {0, nothing}, {0, attack_too}}},
}};
// clang-format on
constexpr std::array<sbyte, 8> chr_brain_idx_tbl{2, 1, 0, 0, 0, 0, 0, 0};
// One brain without tactics or variants: the whole chance lies on physical skills, and the other
// acts stand at 0 to fill the seven places.
constexpr Brain sinsi_brain_tbl_sub{
    {{100, physical_skill}, {0, magic_skill}, {0, help_skill}, {0, attack}, {0, item}, {0, nothing}, {0, attack_too}}};

// This table and the next are read side by side, so a position means the same step in both:
// position 3 is item 3 for one battler and item 8 for all. Change their lengths or order only
// together.
constexpr std::array<short, 6> hp_heal_item_tbl{0, 1, 2, 3, 4, 5};
// Item 6 stands twice to keep the six positions in step with the table for one: positions 0 and 1
// both lead to it.
constexpr std::array<short, 6> all_hp_heal_item_tbl{6, 6, 7, 8, 9, 10};
// Four items spread over six positions: 11 serves the first two and 14 the last two. The table for
// all repeats only its last item, 21.
constexpr std::array<short, 6> sp_heal_item_tbl{11, 11, 12, 13, 14, 14};
constexpr std::array<short, 6> all_sp_heal_item_tbl{17, 18, 19, 20, 21, 21};
constexpr std::array<short, 3> revival_item_tbl{22, 23, 24};
// The order is the preference and not the skill number, so 123 rightly comes after 271; sorting
// the list would change which skill is preferred.
constexpr std::array<short, 8> hp_heal_skl_tbl_num{66, 96, 269, 271, 123, 159, 183, 309};
constexpr std::array<short, 3> zen_hp_heal_skl_tbl{87, 280, 315};
constexpr std::array<short, 2> revival_skl_tbl{51, 69};
constexpr std::array<short, 1> zen_revival_skl_tbl{303};

// clang-format off
constexpr std::array<UsefulSkill, 24> support_skills{{
    {7, UsefulSkill::anyone, UsefulSkill::states, 0xc}, // 火守りの輪
    {21, UsefulSkill::oneself, UsefulSkill::states, 0x1}, // 光走り
    {35, UsefulSkill::anyone, UsefulSkill::flags3, 0xc00000}, // 夢のかけぶとん
    {43, UsefulSkill::oneself, UsefulSkill::states, 0xf}, // 星の加護
    {84, UsefulSkill::anyone, UsefulSkill::states, 0xa}, // 力のつくまかない
    {85, UsefulSkill::anyone, UsefulSkill::states, 0x5}, // 体にいいスープ
    {91, UsefulSkill::anyone, UsefulSkill::flags3, 0xc00000}, // 岩かべの陣
    {102, UsefulSkill::oneself, UsefulSkill::states, 0xf}, // 獣王のほえ声
    {138, UsefulSkill::anyone, UsefulSkill::states, 0xf}, // オープニング曲
    {151, UsefulSkill::oneself, UsefulSkill::states, 0x2}, // 気合い入れ
    {173, UsefulSkill::anyone, UsefulSkill::states, 0xf}, // 世界ツアー初日
    {175, UsefulSkill::anyone, UsefulSkill::flags, 0x2000000}, // よみがえりの神託
    {177, UsefulSkill::anyone, UsefulSkill::waits, 0}, // 神の早耳
    {139, UsefulSkill::neighbour, UsefulSkill::waits, 0}, // コールをどうぞ
    {189, UsefulSkill::anyone, UsefulSkill::special, 15}, // ひらめき
    {201, UsefulSkill::anyone, UsefulSkill::flags2, 0x14000}, // 氷の鏡
    {209, UsefulSkill::oneself, UsefulSkill::special, 1}, // 風読み
    {243, UsefulSkill::anyone, UsefulSkill::states, 0xc}, // 火守りの大輪
    {251, UsefulSkill::anyone, UsefulSkill::flags3, 0xc00000}, // 夢の天幕
    {257, UsefulSkill::anyone, UsefulSkill::waits, 0}, // 星の導き
    {275, UsefulSkill::anyone, UsefulSkill::states, 0x5}, // 三つ星のまかない
    {289, UsefulSkill::oneself, UsefulSkill::states, 0xf}, // 神話の肉体
    {299, UsefulSkill::neighbour, UsefulSkill::waits, 0}, // アンコール
    {312, UsefulSkill::neighbour, UsefulSkill::flags2, 0x10000000}, // 最高の一音
}};
// A mask test passes only while all of its bits are clear, so one effect already present rules the
// skill out. 0x1aef0 covers bits 4 to 7 and the bits of all six ailments: an enemy who is merely
// poisoned, bit 9, fails it but still passes 0xf0. 0x410 is bit 4 and paralysis, bit 10.
constexpr std::array<UsefulSkill, 6> hindering_skills{{
    {27, UsefulSkill::anyone, UsefulSkill::states, 0xf0}, // 夜ふかしの呪文
    {77, UsefulSkill::anyone, UsefulSkill::flags3, 0x800}, // じっと見つめる
    {143, UsefulSkill::anyone, UsefulSkill::states, 0x1aef0}, // %P2ちゃんだよ！
    {207, UsefulSkill::anyone, UsefulSkill::flags3, 0x800}, // 威嚇射撃
    {223, UsefulSkill::anyone, UsefulSkill::states, 0x410}, // 足元のご注意
    {235, UsefulSkill::anyone, UsefulSkill::flags3, 0x2f0}, // 石の視線
}};
// clang-format on

constexpr std::array<skill_effect::Kind, 1> jidou_non_use_skill_kouka_list{skill_effect::set_element};
