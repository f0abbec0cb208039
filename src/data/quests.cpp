/*
 * Sets the order of the quest lists and the numbers that steer side quests and missions: what
 * completes them, what must be defeated, where one lands and what is paid. The tables are tied
 * together by quest number, by state flag (the quest number plus 400) and by shared counters. A
 * change to one quest can therefore touch several of them.
 */
#include "data/quests.h"

// Four runs fill the array exactly: 121 + 23 + 9 + 16 = 169, each number once. Writing past the
// end would stop the build, but a run too short would leave zeros, which read as quest 0.
constexpr std::array<short, 169> quest_narabi_tbl = [] {
    std::array<short, 169> order{};
    int place = 0;
    const auto add = [&](int first, int last) {
        for (int quest = first; quest <= last; ++quest) order[place++] = static_cast<short>(quest);
    };
    // The order of these calls is the order of the list: quest 130 lands at place 121, right after
    // the story, and number 121 only at place 144.
    add(0, 120);   // the story
    add(130, 152); // quests and missions
    add(121, 129); // numbers without a quest
    add(153, 168);
    return order;
}();

using namespace quest_value;

// From quest 130 on.
constexpr std::array<QuestTerms, 23> sub_quest_clear_tbl{{
    {{word, 60, 20}},                                                                 // その味を知りたくて
    {{word, 61, 10}, {item, 457, 2}},                                                 // キューちゃんのごはん
    {{word, 62, 20}},                                                                 // 友の形見
    {{word, 63, 10}, {flag, 102, 4}},                                                 // 早過ぎた挑戦
    {{word, 64, 40}},                                                                 // ウホウホウッホ
    {{word, 65, 10}, {item, 458, 3}},                                                 // 壺の対価
    {{word, 66, 10}, {flag, 103, 1}},                                                 // 巨大魔物の研究
    {{word, 67, 20}},                                                                 // 雪中の釣り対決
    {{word, 68, 20}},                                                                 // 世界最高のアイドル
    {{word, 69, 10}, {flag, 104, 7}},                                                 // 秘密の魔物退治
    {{word, 70, 10}, {word, 83, 10}},                                                 // 密やかなる取引
    {{word, 71, 10}, {item, 441, 1}, {item, 445, 1}, {item, 446, 1}, {item, 467, 1}}, // せめて世界が終わる前に
    {{word, 72, 20}, {item, 459, 5}}, // 密やかなる取引セカンド
    {{word, 73, 10}, {word, 84, 10}}, // 終わらない悪夢
    {{word, 74, 20}},                 // 終末の陰でうごめくもの
    {{word, 75, 20}},
    {{word, 76, 20}},
    {{word, 77, 20}},
    {{word, 78, 20}},
    {{word, 79, 20}},
    {{flag, 550, 1}, {flag, 80, 15}}, // 受付嬢のオシオキ１
    {{flag, 551, 1}, {flag, 81, 15}}, // 受付嬢のオシオキ２
    {{flag, 552, 1}, {flag, 82, 15}}, // 受付嬢のオシオキ３
}};

// Counter flag and count repeat a term of sub_quest_clear_tbl: quest 133 has flag 102 and 4 in
// both. Change them together, or counting and completion disagree.
constexpr std::array<QuestTarget, 6> sub_quest_mon_cnt{{
    {133, 533, 4, 102, 46},  // 早過ぎた挑戦
    {136, 536, 1, 103, 141}, // 巨大魔物の研究
    {139, 539, 7, 104, 104}, // 秘密の魔物退治
    {150, 550, 15, 80, 95},  // 受付嬢のオシオキ１
    {151, 551, 15, 81, 96},  // 受付嬢のオシオキ２
    {152, 552, 15, 82, 97},  // 受付嬢のオシオキ３
}};

// Ten stones for each mission; separate bytes keep their daily states apart.
constexpr std::array<MissionReward, 3> mission_rewards{{{530, 10, 148}, {530, 10, 149}, {530, 10, 150}}};

// The table below stores these values, so the order matters: right 0, up 1, left 2, down 3.
enum Facing : short { right, up, left, down };
// The row is the quest minus 130, so the list ends with quest 144; missions have no place here.
constexpr std::array<QuestPlace, 15> sub_quest_rura_tbl{{
    {1, 50, 29, left},   // その味を知りたくて
    {2, 25, 28, up},     // キューちゃんのごはん
    {3, 54, 44, up},     // 友の形見
    {4, 98, 26, up},     // 早過ぎた挑戦
    {6, 29, 17, down},   // ウホウホウッホ
    {2, 36, 29, up},     // 壺の対価
    {8, 12, 39, up},     // 巨大魔物の研究
    {7, 49, 33, up},     // 雪中の釣り対決
    {3, 20, 41, up},     // 世界最高のアイドル
    {9, 7, 13, up},      // 秘密の魔物退治
    {5, 39, 21, up},     // 密やかなる取引
    {10, 20, 64, right}, // せめて世界が終わる前に
    {5, 39, 21, up},     // 密やかなる取引セカンド
    {10, 18, 37, up},    // 終わらない悪夢
    {8, 34, 29, right},  // 終末の陰でうごめくもの
}};

// The upper bound is excluded: {2, 95, 96} holds back only while word 2 is 95, {140, 10, 19} from
// 10 to 18. An empty list sets no limit. The ten rows reach just as far as the highest field in
// sub_quest_rura_tbl.
constexpr std::array<WarpLimits, 10> sub_quest_rura_seigen_tbl{{
    {{1, 55, 56}},                               // フリュー村
    {{1, 140, 141}},                             // リンク港
    {{2, 95, 96}, {140, 10, 19}, {190, 90, 91}}, // 王都プリマヴェーラ
    {{3, 65, 66}},                               // オアシス・ヴィラ
    {},                                          // 王都エルヴスト
    {},                                          // 湾岸倉庫
    {},                                          // シータ港
    {},                                          // 王都イェルノン
    {},                                          // 古い小屋
    {},                                          // 王都サウルタート
}};

// The flags are those of quests 131 and 135, which both ask for several pieces of an item.
constexpr std::array<QuestArea, 2> sub_quest_encount_up{{{531, 1}, {535, 8}}};
