/*
 * Gives the battle its fixed wording, read by position: a monster's, a choice's or a tactic's
 * number picks the row, so rows can be reworded but not reordered.
 */
#include "data/battle_texts.h"

// The index is the monster's id less 197: 199 finds the third name.
constexpr std::array<std::u16string_view, 5> hako_name_tbl{u"オットリシェル", u"ヒカエメシェル", u"ヤンチャシェル",
                                                           u"ワンパクシェル", u"ユウカンシェル"};
constexpr std::array<std::u16string_view, 1> btl_msg_tbl{u""};

// The price of 120 stones is part of the text and does not follow a change of the rules.
constexpr std::array<std::u16string_view, 4> retry_str{u"四季石１２０個で全員復活させる！", u"この戦闘の始めから再挑戦",
                                                       u"タイトルへ戻る", u"全快復活の神宝で全員復活させる！"};
// Differs from retry_str only in the third choice, which leads back to the map instead of the
// title.
constexpr std::array<std::u16string_view, 4> retry_str2{u"四季石１２０個で全員復活させる！",
                                                        u"この戦闘の始めから再挑戦", u"このままマップへ戻る",
                                                        u"全快復活の神宝で全員復活させる！"};

// The leanings name normal attack, skills and items in this order, parted by full-width spaces.
constexpr std::array<TacticTexts, 6> tactics_str_tbl{{
    {u"全力で戦え", u"スキルを多用し戦う。", u"通常攻撃:普通　スキル:高い　アイテム:無し"},
    {u"バランス良く", u"攻守を程よく行う。", u"通常攻撃:普通　スキル:普通　アイテム:普通"},
    {u"とにかく通常攻撃だ！", u"通常攻撃だけを行う。", u"通常攻撃:高い　スキル:無し　アイテム:無し"},
    {u"安全第一", u"ＨＰをよくみて戦う。", u"通常攻撃:低い　スキル:普通　アイテム:普通"},
    {u"守りを固めろ", u"サポート・回復に徹する。", u"通常攻撃:回復不要の際　スキル:普通　アイテム:普通"},
    {u"節約は大事", u"アイテムを使わず戦う。", u"通常攻撃:普通　スキル:普通　アイテム:無し"},
}};

constexpr std::array<std::u16string_view, 24> layerNameTbl{
    u"Layer1",  u"Layer2",  u"Layer3",  u"Layer4",  u"Layer5",  u"Layer6",  u"Layer7",  u"Layer8",
    u"Layer9",  u"Layer10", u"Layer11", u"Layer12", u"Layer13", u"Layer14", u"Layer15", u"Layer16",
    u"Layer17", u"Layer18", u"Layer19", u"Layer20", u"Layer21", u"Layer22", u"Layer23", u"Layer24"};
