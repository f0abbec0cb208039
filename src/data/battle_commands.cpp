#include "data/battle_commands.h"

constexpr std::array<CommandButton, 8> command_buttons{{
    {1060, 1029, 833, 440, 0}, // 攻撃
    {1061, 1031, 833, 360, 0}, // スキル
    {1062, 1032, 833, 280, 0}, // アイテム
    {1064, 1036, 833, 200, 0}, // アクトオーバー
    {1063, 1030, 833, 120, 0}, // アクトスキップ
    {1065, 1033, 0, 70, 833},  // 速さ; these three stay above the enemies
    {1066, 1034, 0, 126, 833}, // 逃げる
    {1067, 1035, 0, 182, 833}, // オート終了
}};
constexpr std::array<short, 8> btl_pha_tbl{7, 9, 8, 52, 32, 2, 49, 2};

constexpr std::array<BattleLesson, 11> chart_chk_tbl{{
    {113, 120}, // the first command input of a battle
    {114, 130}, // command input once the act orbs count
    {115, 122}, // the skill list opens
    {117, 121}, // command input during Act Over
    {148, 123}, // command input of a plain fight, after some victories
    {119, 124}, // the turn check while its signal is set
    {180, 139}, // command input while a summon is possible
    {181, 137}, // the first enemy-target choice
    {141, 142}, // the turn check while its second signal is set
    {228, 136}, // command input while the divine gauge is 100
    {116, 141}, // command input once the act orbs count (after check 1)
}};
