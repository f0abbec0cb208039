/*
 * Keeps the wording of questions and clerks. A screen asks question() for an id and gets prompt
 * and answers together, while the short answer pairs and the clerks' lines are read by index. The
 * place of an answer carries its meaning, so answers must not change places within a row.
 */
#include "data/dialogs.h"

#include <algorithm>

namespace {

// Ids have gaps and are searched for, so the order of rows is free, but each id may stand only
// once: the first match wins. Where two answers stand, the first one backs out. Lures count on
// from question_first_lure = 25, so lure 2 asks question 27.
constexpr auto questions = std::to_array<Question>({
    {0, {u"使用する対象を選択してください。"}, {u"%P"}},
    {1, {u"使用しますか？", u"(全品使用に設定すると残り全てを使用します)"}, {u"%P"}},
    {2, {u"使用しますか？"}, {u"%P"}},
    {question_to_title,
     {u"タイトルへ戻りますか？",
      u"タイトル画面の『自動セーブから』を押すと直前のオートセーブポイントから再開できます。"},
     {u"キャンセル", u"タイトルへ戻る"}},
    {6, {}, {u"キャンセル", u"セーブ"}},
    {7, {}, {u"キャンセル", u"ロード"}},
    {question_usual_volumes, {u"ＢＧＭ・ＳＥのボリューム設定を", u"初期化しますか？"}, {u"戻る", u"初期化する"}},
    {9, {u"設定の１～４ページの設定を", u"初期化しますか？"}, {u"戻る", u"初期化する"}},
    {question_whom, {u"使用する対象を選択してください。", u"(全品使用に設定すると残り全てを使用します)"}, {u"%P"}},
    {question_use, {u"使用しますか？"}, {u"戻る", u"使用する"}},
    {12, {u"使用しますか？"}, {u"戻る", u"使用する"}},
    {question_best_equipment, {u"装備を最強にしますか？"}, {u"戻る", u"最強にする"}},
    {question_best_for_all, {u"全員の装備を最強にしますか？"}, {u"戻る", u"最強にする"}},
    {15, {u"入口近くへ転送魔法で転移しますか？"}, {u"キャンセル", u"移動する"}},
    {question_travel, {u"転送魔法で{0}に転移しますか？"}, {u"キャンセル", u"移動する"}},
    {question_buy, {u"購入しますか？"}, {u"キャンセル", u"購入する"}},
    {question_sell, {u"売却しますか？"}, {u"キャンセル", u"売却する"}},
    {question_exchange, {u"交換しますか？"}, {u"キャンセル", u"交換する"}},
    {question_discard_armour, {u"選択した防具を捨てますか？"}, {u"戻る", u"捨てる"}},
    {question_discard_weapon, {u"選択した武器を捨てますか？"}, {u"戻る", u"捨てる"}},
    {question_first_lure, {u"貝・木の実敵だらけの敵集団を引き寄せますか？"}, {u"キャンセル", u"引き寄せる"}},
    {26, {u"周辺の敵を引き寄せますか？(３連続戦闘になります) "}, {u"キャンセル", u"引き寄せる"}},
    {27, {u"メタル敵だらけの敵集団を引き寄せますか？"}, {u"キャンセル", u"引き寄せる"}},
    {38, {u"このエリアの外へ転送魔法で転移しますか？"}, {u"キャンセル", u"移動する"}},
    {question_swap_roles,
     {u"選択したロールは別の位置にセットされています。", u"選択したロールとセット位置を入れ替えますか？"},
     {u"キャンセル", u"入れ替える"}},
    {42, {}, {u"キャンセル", u"挑戦する"}},
    {question_leave_shop, {u"選択中の商品がありますが{0}を終了しますか？"}, {u"キャンセル", u"終了する"}},
    {question_exchange_list, {u"こちらの内容で交換します。"}, {u"キャンセル", u"交換する"}},
    {71, {}, {u"キャンセル", u"ここにセーブ"}},
});

}

// Returns a reference into static data, which stays valid for the whole run. An unknown id yields
// the entry with id -1, which no row uses, so callers needn't test for null.
const Question& question(int id)
{
    static constexpr Question none{-1, {}, {}};
    const auto* found = std::ranges::find(questions, id, &Question::id);
    return found == std::end(questions) ? none : *found;
}

// Index 1 means yes here.
constexpr std::array<std::u16string_view, 2> ask_str{u"いいえ", u"は　い"};

// Here index 0 means yes, so the choice must be read with the table that was shown.
constexpr std::array<std::u16string_view, 2> ask_str2{u"は　い", u"いいえ"};

constexpr std::array<std::u16string_view, 2> esc_ask_str{u"離脱しない", u"離脱する"};

// Clerk 3 in a shop of kind 2 uses column 3, u"どうするくまー？". Silent entries hold a full-width space,
// not an empty text.
constexpr std::array<std::array<std::u16string_view, 4>, 12> shop_sel_msg_tbl{{
    {u"　", u"ゆっくり見て行って。", u"どうするんだい？", u"どうしますか？"},
    {u"　", u"どれにするんだい？", u"何が必要だ？", u"どうしますか？"},
    {u"　", u"さぁ、見ていけ！", u"たくさん買っていって！", u"どうするの？"},
    {u"　", u"何が欲しいの？", u"ゆっくり見て行ってください。", u"どうするくまー？"},
    {u"　", u"どうするんだい？", u"何をお探しかしら？", u"どうしますか？"},
    {u"　", u"　", u"　", u"　"},
    {u"　", u"いい物がそろってるよ。", u"どうするんじゃ？", u"どうしますか？"},
    {u"　", u"在庫は十分にあるぞ。", u"どれにするんだ？", u"どうしますギャ？"},
    {u"　", u"　", u"　", u"　"},
    {u"　", u"何にするんだい？", u"さぁ、どうする。", u"どうしますか？"},
    {u"　", u"どうするンフェ～？", u"どうするンフェ～？", u"どうするンフェ～？"},
    {u"　", u"どうしますか？", u"どうしますか？", u"どうするＹＯ！？"},
}};
