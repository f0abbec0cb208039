/*
 * Holds the constant tables that the battle's models, attack effects and small offsets are driven
 * by. A motion number from the header leads to a parameter's name and kind, and that name in turn
 * leads to the clips to play, so the spelling must agree between the two lists. The other tables
 * are read by role, by row or by material name. The header has to be included first: its extern
 * declarations give these constexpr arrays external linkage, and without them other sources could
 * not link to them.
 */
#include "data/battle_motions.h"

// Stands in the order of hero_motion::Number, which is the index: wait is 17 and finds "Wait01". A
// motion put in the middle has to go into the enum at the same place, or all later numbers name
// the wrong parameter.
constexpr std::array<Motion, 25> hero_motions{{
    {"Reset", Motion::trigger},         {"Auto", Motion::lasting},      {"Damage", Motion::trigger},
    {"Damage_ON_OFF", Motion::lasting}, {"Death", Motion::lasting},     {"Dying", Motion::lasting},
    {"Attack", Motion::trigger},        {"Magic", Motion::trigger},     {"TakeOver", Motion::trigger},
    {"Win", Motion::trigger},           {"Skill", Motion::value},       {"weapon", Motion::value},
    {"Jump_Low", Motion::trigger},      {"Jump_High", Motion::trigger}, {"Up", Motion::trigger},
    {"Speed", Motion::value},           {"time", Motion::value},        {"Wait01", Motion::trigger},
    {"Magic_on", Motion::trigger},      {"Magic_End", Motion::trigger}, {"item_on", Motion::trigger},
    {"item_End", Motion::trigger},      {"Skip", Motion::trigger},      {"Start", Motion::trigger},
    {"Run_On", Motion::trigger},
}};

// Follows enemy_motion::Number in the same way: box is 8 and finds "Tbox". The numbers differ from
// the heroes', for attack is 6 there and 3 here, so they can't be exchanged.
constexpr std::array<Motion, 11> enemy_motions{{
    {"Reset", Motion::trigger},
    {"Damage", Motion::trigger},
    {"Death", Motion::lasting},
    {"Attack", Motion::trigger},
    {"Magic", Motion::trigger},
    {"Auto", Motion::lasting},
    {"Speed", Motion::value},
    {"time", Motion::value},
    {"Tbox", Motion::trigger},
    {"Tbox_Open", Motion::lasting},
    {"Sp", Motion::trigger},
}};

// Has a row for each trigger and lasting motion; the four values have none. The order of the last
// four rows is their rank: with Auto and Death both on, "fall" shows, and "rise" plays once when
// Death ends. Sorting them like hero_motions would let Dying cover Death.
constexpr std::array<MotionClip, 21> hero_clips{{
    {"Reset", ""},
    {"Damage", "hit"},
    {"Attack", "attack"},
    {"Magic", "cast"},
    {"TakeOver", "over"},
    {"Win", "win", "cheer"},
    {"Jump_Low", "hop"},
    {"Jump_High", "leap"},
    {"Up", "rise"},
    {"Wait01", "fidget"},
    {"Magic_on", "gather", "chant"},
    {"Magic_End", "release"},
    {"item_on", "reach", "offer"},
    {"item_End", "use"},
    {"Skip", "guard"},
    {"Start", "enter"},
    {"Run_On", "run", "run"},
    {"Auto", "auto"},
    {"Dying", "weak"},
    {"Damage_ON_OFF", "pressed"},
    {"Death", "fall", "rise"},
}};

// Here too the lasting rows stand last, with Death above the others. Tbox is the one row that
// stays, so an opened box idles in "opened" instead of going back to its former pose.
constexpr std::array<MotionClip, 9> enemy_clips{{
    {"Reset", ""},
    {"Damage", "hit"},
    {"Attack", "attack"},
    {"Magic", "cast"},
    {"Tbox", "open", "opened", true},
    {"Sp", "warn"},
    {"Auto", "auto"},
    {"Tbox_Open", "opened"},
    {"Death", "fall", "rise"},
}};

// The row is the role's number. A row left out at the end would be filled with zeros, and its
// approach would then be effect 0 instead of -1 for none. From role 10 to 39 the costume is the
// last digit of the role: 27 wears cell 7.
constexpr std::array<RoleAttack, battle_roles> role_attacks{{
    {0, 704, 24, 0},   // 0 イビルハンター
    {1, 704, 24, 0},   // 1 火守り師
    {1, 704, 24, 0},   // 2 フィッシャーマン
    {0, 704, 24, 0},   // 3 グロウソルジャー
    {1, 704, 24, 0},   // 4 夜継ぎ師
    {1, 704, 24, 0},   // 5 ドリームガイド
    {0, 704, 24, 1},   // 6 エクソシスナイト
    {1, 704, 24, 2},   // 7 スターライティスト
    {2, 704, 24, 3},   // 8 ナイトメアダイバー
    {0, 704, 24, 4},   // 9 クインディバイダー
    {4, 704, 24, 0},   // 10 忠犬
    {980, 704, 24, 1}, // 11 ドックター
    {4, 704, 24, 2},   // 12 猫の手
    {981, -1, 22, 3},  // 13 タル
    {4, 704, 24, 4},   // 14 料理犬究家
    {4, 704, 24, 5},   // 15 岩番犬
    {4, 704, 24, 6},   // 16 ヘブンハウンド
    {4, 704, 24, 7},   // 17 獣の王
    {975, -1, 22, 8},  // 18 飛行犬
    {982, 704, 24, 9}, // 19 闘犬ヘラクレス
    {983, -1, 22, 0},  // 20 春の王女
    {974, 704, 24, 1}, // 21 チンチラプリンセス
    {970, -1, 22, 2},  // 22 キューピット
    {975, -1, 22, 3},  // 23 ライブアイドル
    {971, -1, 22, 4},  // 24 したっぱでびる
    {982, 704, 24, 5}, // 25 すけばん
    {972, -1, 22, 6},  // 26 堕天使
    {984, -1, 22, 7},  // 27 眠り姫
    {985, -1, 22, 8},  // 28 ろっくんろーらー
    {973, -1, 22, 9},  // 29 アルターシビュレー
    {986, -1, 22, 0},  // 30 メイド
    {987, -1, 22, 1},  // 31 王女専属画家
    {988, -1, 22, 2},  // 32 ファントムヘルパー
    {989, -1, 22, 3},  // 33 氷の造形師
    {990, -1, 22, 4},  // 34 鷹の目
    {993, -1, 22, 5},  // 35 埋葬師
    {991, -1, 22, 6},  // 36 影法師
    {992, -1, 22, 7},  // 37 アビスバトラー
    {975, -1, 22, 8},  // 38 フロストスナイパー
    {975, -1, 22, 9},  // 39 ヘレグメイデゥーサ
    {0, 704, 24, 0},   // 40
    {4, 704, 25, 0},   // 41
    {983, -1, 22, 0},  // 42
    {986, -1, 22, 0},  // 43
}};

// Effect 5107 is row 7 and plays 408 and then 422. Rows 5 to 9 repeat the second effects of rows 0
// to 4 with other first ones.
constexpr std::array<LinkedEffects, 10> anime_link_tbl{{{411, 412},
                                                        {413, 417},
                                                        {414, 422},
                                                        {415, 427},
                                                        {416, 432},
                                                        {406, 412},
                                                        {407, 417},
                                                        {408, 422},
                                                        {409, 427},
                                                        {410, 432}}};
constexpr std::array<int, 5> liteParticleTbl{86, 703, 84, 442, 441};

// Rows 6 to 8 share one place, so battlers with these numbers would cover each other.
constexpr std::array<ScreenPlace, 9> cpos_tbl{{{0.8f, 0.3f},
                                               {0.6f, 0.3f},
                                               {0.4f, 0.3f},
                                               {0.2f, 0.3f},
                                               {0.8f, 0.3f},
                                               {0.6f, 0.3f},
                                               {0.4f, 0.3f},
                                               {0.4f, 0.3f},
                                               {0.4f, 0.3f}}};
// The first two followers stand to either side, 0.6 and 1.25 back, the third almost in line at
// 1.9.
constexpr std::array<GroundOffset, 4> renkeiHoseiPos{{{0.6f, 1.25f}, {1.25f, -1.25f}, {1.9f, 0.01f}, {0.0f, 0.01f}}};
// Nine places, so the index must stay below 9 however many hits land.
constexpr std::array<PixelOffset, 9> multi_dam_pos{
    {{0, -20}, {-40, 12}, {46, -48}, {48, 13}, {-18, -57}, {2, -4}, {-2, -40}, {-47, -27}, {47, -17}}};
// No row is {0, 0}: the map is at rest only when no offset is applied.
constexpr std::array<PixelOffset, 6> shake_pos_tbl{{{1, 0}, {2, 1}, {-1, -1}, {-1, -3}, {0, 1}, {0, 2}}};

constexpr std::array<MaterialTexture, 4> matNameTbl{
    {{"cha_00", 100}, {"cha_01", 101}, {"cha_02", 102}, {"cha_03", 103}}};
