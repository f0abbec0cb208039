/*
 * Keeps the fixed facts about the items and answers questions about them by id. An id is a plain
 * row number: it picks the row of item_dat_tbl and, for the 75 ids below the first weapon, the row
 * of btlItemDataTbl with the same number, so the order of the rows is part of the data. A caller
 * takes an id to item_data for its Item and may hand that on to stat_gain, which turns the effect
 * and amount of a seed or flower into a gain. item_category and the icon tables work from ranges
 * of ids instead and don't look at the row. The tables here are constant, so the functions may be
 * called in any order.
 */
#include "data/items.h"

#include "core/table.h"

// The first id of each category; a category ends where the next begins, so category 2 holds 120 to
// 166. The numbers must match item_dat_tbl: 75 is the first weapon there, 120 the first body
// armour, 167 the first head armour, 210 the first ring and 438 the first keepsake after the
// rings. A row put in or taken out before 438 shifts the ids behind it, and then these borders,
// the borders in both icon tables and, below 75, the rows of btlItemDataTbl have to move with it.
// The last number lies beyond the 534 rows, so it is no count of items.
constexpr std::array<short, 7> item_base_tbl{0, 75, 120, 167, 210, 438, 580};

namespace {

using namespace item_kind;
using namespace item_use;

// Who may wear a piece: one bit for each character.
constexpr short boy = 1, dog = 2, ladies = 4 | 8, everybody = 63;

}

// kind, menu scope, effect, then the gain of a seed or flower, or who may wear the piece
constexpr std::array<Item, 534> item_dat_tbl{{
    {battle_use, 0, 1},                      // 0 ライフボトルＳ
    {battle_use, 0, 2},                      // 1 ライフボトルＭ
    {battle_use, 0, 3},                      // 2 ライフボトルＬ
    {battle_use, 0, 4},                      // 3 ライフボトルＬＬ
    {battle_use, 0, 5},                      // 4 ライフボトル３Ｌ
    {battle_use, 0, 6},                      // 5 ライフボトルＸＬ
    {battle_use, 1, 1},                      // 6 オールライフボトルＳ
    {battle_use, 1, 2},                      // 7 オールライフボトルＭ
    {battle_use, 1, 3},                      // 8 オールライフボトルＬ
    {battle_use, 1, 4},                      // 9 オールライフボトルＬＬ
    {battle_use, 1, 5},                      // 10 オールライフボトルＸＬ
    {battle_use, 0, 11},                     // 11 クールボトルＳ
    {battle_use, 0, 12},                     // 12 クールボトルＭ
    {battle_use, 0, 14},                     // 13 クールボトルＬ
    {battle_use, 0, 16},                     // 14 クールボトルＬＬ
    {battle_use, 0, 15},                     // 15 マルチクールボトルＳ
    {battle_use, 0, 13},                     // 16 マルチクールボトルＭ
    {battle_use, 1, 11},                     // 17 オールクールボトルＳＳ
    {battle_use, 1, 12},                     // 18 オールクールボトルＳ
    {battle_use, 1, 13},                     // 19 オールクールボトルＭ
    {battle_use, 1, 14},                     // 20 オールクールボトルＬ
    {battle_use, 1, 15},                     // 21 オールクールボトルＬＬ
    {battle_use, -1, revive},                // 22 リバイブストーンＳ
    {battle_use, -1, revive},                // 23 リバイブストーンＭ
    {battle_use, -1, revive},                // 24 リバイブクリスタル
    {battle_use, -1, cure},                  // 25 解印パウダー
    {battle_use, -1, cure},                  // 26 解氷スプレー
    {battle_use, -1, cure},                  // 27 氷印の解除石
    {battle_use, -1, cure},                  // 28 にがい良薬
    {battle_use, -1, cure},                  // 29 にがい良薬袋
    {battle_use, 0, medicine},               // 30 四祖神の秘薬
    {battle_use, 0, medicine},               // 31 四祖神の霊薬
    {battle_use, 1, medicine},               // 32 四祖神の霊薬袋
    {menu_use | battle_use, 1, sure_drops},  // 33 ドロップの真珠
    {battle_use, -1, on_enemy},              // 34 貝開けジャッキ
    {battle_use, -1, on_enemy},              // 35 木の実割り人形
    {menu_use, 0, raise_str, 0},             // 36 ＳＴＲの種
    {menu_use, 0, raise_vit, 0},             // 37 ＶＩＴの種
    {menu_use, 0, raise_int, 0},             // 38 ＩＮＴの種
    {menu_use, 0, raise_spd, 0},             // 39 ＳＰＤの種
    {menu_use, 0, raise_hp, 0},              // 40 ＨＰの種
    {menu_use, 0, raise_four, 0},            // 41 アビリティの種
    {menu_use, 0, raise_hp, 30},             // 42 ライフの種
    {menu_use, 0, raise_two, 0},             // 43 アルティメットの種
    {menu_use, 0, raise_hp, 100},            // 44 エクセレントの種
    {menu_use, 0, raise_str, 1},             // 45 ＳＴＲの花
    {menu_use, 0, raise_vit, 1},             // 46 ＶＩＴの花
    {menu_use, 0, raise_int, 1},             // 47 ＩＮＴの花
    {menu_use, 0, raise_spd, 1},             // 48 ＳＰＤの花
    {menu_use, 0, raise_hp, 1},              // 49 ＨＰの花
    {menu_use, 0, raise_four, 1},            // 50 アビリティの花
    {menu_use, 0, raise_hp, 75},             // 51 ライフの花
    {menu_use, 0, raise_two, 1},             // 52 アルティメットの花
    {menu_use, 0, raise_hp, 250},            // 53 エクセレントの花
    {menu_use, 1, see_passages},             // 54 カクシ寒汁
    {menu_use, 1, count_boxes},              // 55 タカラワカリー
    {battle_use, -1, 0},                     // 56 慈悲のカケラ
    {battle_use, -1, 0},                     // 57 慈悲の結晶
    {battle_use, -1, 0},                     // 58 悟らなかった猫団子
    {battle_use, -1, 0},                     // 59 悟った猫団子
    {battle_use, -1, 0},                     // 60 アタックタブレット
    {battle_use, -1, 0},                     // 61 ガードタブレット
    {battle_use, -1, 0},                     // 62 パーフェクトタブレット
    {battle_use, -1, 0},                     // 63 パーフェクトパフューム
    {battle_use, -1, on_enemy},              // 64 ブラストホイッスル
    {battle_use, -1, 0},                     // 65 アクトキューブ
    {battle_use, -1, 0},                     // 66 アクトクリスタル
    {battle_use, -1, on_enemy},              // 67 アクトブレイカー
    {battle_use, -1, on_enemy},              // 68 アクトデストロイヤー
    {keepsake, -1, 0},                       // 69 金鉱石･小
    {keepsake, -1, 0},                       // 70 金鉱石･中
    {keepsake, -1, 0},                       // 71 金鉱石･大
    {menu_use | battle_use, 1, fill_divine}, // 72 神聖水
    {keepsake, -1, 0},                       // 73 予備2
    {keepsake, -1, 0},                       // 74 予備3
    {weapon, 0, -1, everybody},              // 75 ノーマルラピス
    {weapon, 0, -1, everybody},              // 76 ハードラピス
    {weapon, 0, -1, everybody},              // 77 クォーツラピス
    {weapon, 0, -1, everybody},              // 78 オパールラピス
    {weapon, 0, -1, everybody},              // 79 シルバーラピス
    {weapon, 0, -1, everybody},              // 80 プリズムラピス
    {weapon, 0, -1, everybody},              // 81 エターナルラピス
    {weapon, 0, -1, everybody},              // 82 ピアースラピス
    {weapon, 0, -1, everybody},              // 83 スイープラピス
    {weapon, 0, -1, everybody},              // 84 ポイズンラピス
    {weapon, 0, -1, everybody},              // 85 フルスイングラピス
    {weapon, 0, -1, everybody},              // 86 パペットラピス
    {weapon, 0, -1, everybody},              // 87 マギクールラピス
    {weapon, 0, -1, everybody},              // 88 フィジクールラピス
    {weapon, 0, -1, everybody},              // 89 カウンターラピス
    {weapon, 0, -1, everybody},              // 90 リフレッシュラピス
    {weapon, 0, -1, everybody},              // 91 マギアラピス
    {weapon, 0, -1, everybody},              // 92 フォルテラピス
    {weapon, 0, -1, everybody},              // 93 ピンチヒッターラピス
    {weapon, 0, -1, everybody},              // 94 トレジャーラピス
    {weapon, 0, -1, everybody},              // 95 アレグロラピス
    {weapon, 0, -1, everybody},              // 96 ホスピタルラピス
    {weapon, 0, -1, everybody},              // 97 フルブルームラピス
    {weapon, 0, -1, everybody},              // 98 タイラントラピス
    {weapon, 0, -1, everybody},              // 99 ディバインラピス
    {weapon, 0, -1, everybody},              // 100 オラクルラピス
    {weapon, 0, -1, everybody},              // 101 アヴェンジラピス
    {weapon, 0, -1, everybody},              // 102 フェニックスラピス
    {weapon, 0, -1, everybody},              // 103 ポケットラピス
    {weapon, 0, -1, everybody},              // 104 ガッツラピス
    {weapon, 0, -1, everybody},              // 105 マルチプルラピス
    {weapon, 0, -1, everybody},              // 106 スペリオールラピス
    {weapon, 0, -1, everybody},              // 107 バトンラピス
    {weapon, 0, -1, everybody},              // 108 予備4
    {weapon, 0, -1, everybody},              // 109 オフェンシブラピス
    {weapon, 0, -1, everybody},              // 110 ファーステットラピス
    {weapon, 0, -1, everybody},              // 111 シーフラピス
    {weapon, 0, -1, everybody},              // 112 レギオンラピス
    {weapon, 0, -1, everybody},              // 113 エンタイアラピス
    {weapon, 0, -1, everybody},              // 114 ドラゴンラピス
    {weapon, 0, -1, everybody},              // 115 フォーチュンラピス
    {weapon, 0, -1, everybody},              // 116 リインフォースラピス
    {weapon, 0, -1, everybody},              // 117 ウィークネスラピス
    {weapon, 0, -1, everybody},              // 118 アルバテルラピス
    {weapon, 0, -1, everybody},              // 119 ゾディアックラピス
    {body_armour, -1, 0, boy},               // 120 ノーマルアーマー
    {body_armour, -1, 0, ladies},            // 121 ノーマルドレス
    {body_armour, -1, 0, dog},               // 122 ノーマルプレート
    {body_armour, -1, 0, everybody},         // 123 ドレインマント
    {body_armour, -1, 0, boy},               // 124 ハードアーマー
    {body_armour, -1, 0, ladies},            // 125 ハードドレス
    {body_armour, -1, 0, dog},               // 126 ハードプレート
    {body_armour, -1, 0, everybody},         // 127 チェイサーコート
    {body_armour, -1, 0, boy},               // 128 クォーツアーマー
    {body_armour, -1, 0, ladies},            // 129 クォーツドレス
    {body_armour, -1, 0, dog},               // 130 クォーツプレート
    {body_armour, -1, 0, everybody},         // 131 ハリネズミベスト
    {body_armour, -1, 0, boy},               // 132 オパールアーマー
    {body_armour, -1, 0, ladies},            // 133 オパールドレス
    {body_armour, -1, 0, dog},               // 134 オパールプレート
    {body_armour, -1, 0, everybody},         // 135 マスタータキシード
    {body_armour, -1, 0, boy},               // 136 シルバーアーマー
    {body_armour, -1, 0, ladies},            // 137 シルバードレス
    {body_armour, -1, 0, dog},               // 138 シルバープレート
    {body_armour, -1, 0, everybody},         // 139 アクトローブ
    {body_armour, -1, 0, boy},               // 140 プリズムアーマー
    {body_armour, -1, 0, ladies},            // 141 プリズムドレス
    {body_armour, -1, 0, dog},               // 142 プリズムプレート
    {body_armour, -1, 0, everybody},         // 143 アンコールジャケット
    {body_armour, -1, 0, boy},               // 144 エターナルアーマー
    {body_armour, -1, 0, ladies},            // 145 エターナルドレス
    {body_armour, -1, 0, dog},               // 146 エターナルプレート
    {body_armour, -1, 0, everybody},         // 147 ファンファーレコート
    {body_armour, -1, 0, everybody},         // 148 ホカホカハラマキ
    {body_armour, -1, 0, everybody},         // 149 チャリンポンチョ
    {body_armour, -1, 0, everybody},         // 150 フィルムコート
    {body_armour, -1, 0, everybody},         // 151 レントローブ
    {body_armour, -1, 0, everybody},         // 152 チアフルベスト
    {body_armour, -1, 0, everybody},         // 153 スタックジャケット
    {body_armour, -1, 0, everybody},         // 154 フルクールガウン
    {body_armour, -1, 0, everybody},         // 155 レインコート
    {body_armour, -1, 0, everybody},         // 156 サタンクローク
    {body_armour, -1, 0, boy},               // 157 ヘルシーアーマー
    {body_armour, -1, 0, ladies},            // 158 ヘルシードレス
    {body_armour, -1, 0, dog},               // 159 ヘルシープレート
    {body_armour, -1, 0, everybody},         // 160 ロングテイルエプロン
    {body_armour, -1, 0, everybody},         // 161 メイヘムジャケット
    {body_armour, -1, 0, everybody},         // 162 マエストロコート
    {body_armour, -1, 0, everybody},         // 163 チンチランジェリー
    {body_armour, -1, 0, everybody},         // 164 １歩１歩ブーツ
    {body_armour, -1, 0, everybody},         // 165 プレリュードコート
    {body_armour, -1, 0, everybody},         // 166 予備5
    {head_armour, -1, 0, boy},               // 167 ノーマルキャップ
    {head_armour, -1, 0, ladies},            // 168 ノーマルハット
    {head_armour, -1, 0, dog},               // 169 ノーマルバンダナ
    {head_armour, -1, 0, everybody},         // 170 マッスルバンド
    {head_armour, -1, 0, boy},               // 171 ハードキャップ
    {head_armour, -1, 0, ladies},            // 172 ハードハット
    {head_armour, -1, 0, dog},               // 173 ハードバンダナ
    {head_armour, -1, 0, everybody},         // 174 トレーナーキャップ
    {head_armour, -1, 0, boy},               // 175 クォーツキャップ
    {head_armour, -1, 0, ladies},            // 176 クォーツハット
    {head_armour, -1, 0, dog},               // 177 クォーツバンダナ
    {head_armour, -1, 0, everybody},         // 178 タフガイキャップ
    {head_armour, -1, 0, boy},               // 179 オパールキャップ
    {head_armour, -1, 0, ladies},            // 180 オパールハット
    {head_armour, -1, 0, dog},               // 181 オパールバンダナ
    {head_armour, -1, 0, everybody},         // 182 ワクチンキャップ
    {head_armour, -1, 0, boy},               // 183 シルバーキャップ
    {head_armour, -1, 0, ladies},            // 184 シルバーハット
    {head_armour, -1, 0, dog},               // 185 シルバーバンダナ
    {head_armour, -1, 0, everybody},         // 186 シンバルハット
    {head_armour, -1, 0, boy},               // 187 プリズムキャップ
    {head_armour, -1, 0, ladies},            // 188 プリズムハット
    {head_armour, -1, 0, dog},               // 189 プリズムバンダナ
    {head_armour, -1, 0, everybody},         // 190 ライジングハット
    {head_armour, -1, 0, boy},               // 191 エターナルキャップ
    {head_armour, -1, 0, ladies},            // 192 エターナルハット
    {head_armour, -1, 0, dog},               // 193 エターナルバンダナ
    {head_armour, -1, 0, everybody},         // 194 エンジェルティアラ
    {head_armour, -1, 0, everybody},         // 195 スプリントバンド
    {head_armour, -1, 0, everybody},         // 196 ブレインハット
    {head_armour, -1, 0, everybody},         // 197 ドールボンネット
    {head_armour, -1, 0, everybody},         // 198 スタミナバンド
    {head_armour, -1, 0, everybody},         // 199 レッスンキャップ
    {head_armour, -1, 0, everybody},         // 200 スクスクハット
    {head_armour, -1, 0, everybody},         // 201 ネッケツハチマキ
    {head_armour, -1, 0, everybody},         // 202 ガリベンメガネ
    {head_armour, -1, 0, everybody},         // 203 ダッシュキャップ
    {head_armour, -1, 0, everybody},         // 204 クライマックスハット
    {head_armour, -1, 0, everybody},         // 205 ミラーハット
    {head_armour, -1, 0, everybody},         // 206 レガートハット
    {head_armour, -1, 0, everybody},         // 207 ラニゲラクロッシュ
    {head_armour, -1, 0, everybody},         // 208 イノセントティアラ
    {head_armour, -1, 0, everybody},         // 209 予備6
    {ring, -1, 1, everybody},                // 210 マグマリングγ
    {ring, -1, 1, everybody},                // 211 マグマリングβ
    {ring, -1, 1, everybody},                // 212 マグマリングα
    {ring, -1, 1, everybody},                // 213 オアシスリングγ
    {ring, -1, 1, everybody},                // 214 オアシスリングβ
    {ring, -1, 1, everybody},                // 215 オアシスリングα
    {ring, -1, 1, everybody},                // 216 スラッシュリングγ
    {ring, -1, 1, everybody},                // 217 スラッシュリングβ
    {ring, -1, 1, everybody},                // 218 スラッシュリングα
    {ring, -1, 1, everybody},                // 219 ストライクリングγ
    {ring, -1, 1, everybody},                // 220 ストライクリングβ
    {ring, -1, 1, everybody},                // 221 ストライクリングα
    {ring, -1, 1, everybody},                // 222 シューティングリングγ
    {ring, -1, 1, everybody},                // 223 シューティングリングβ
    {ring, -1, 1, everybody},                // 224 シューティングリングα
    {ring, -1, 0, everybody},                // 225 ピアースリング
    {ring, -1, 0, everybody},                // 226 スイープリング
    {ring, -1, 1, everybody},                // 227 ポイズンリングγ
    {ring, -1, 1, everybody},                // 228 ポイズンリングβ
    {ring, -1, 1, everybody},                // 229 ポイズンリングα
    {ring, -1, 1, everybody},                // 230 フルスイングリングγ
    {ring, -1, 1, everybody},                // 231 フルスイングリングβ
    {ring, -1, 1, everybody},                // 232 フルスイングリングα
    {ring, -1, 1, everybody},                // 233 パペットリングγ
    {ring, -1, 1, everybody},                // 234 パペットリングβ
    {ring, -1, 1, everybody},                // 235 パペットリングα
    {ring, -1, 1, everybody},                // 236 マギクールリング
    {ring, -1, 1, everybody},                // 237 フィジクールリング
    {ring, -1, 1, everybody},                // 238 カウンターリングγ
    {ring, -1, 1, everybody},                // 239 カウンターリングβ
    {ring, -1, 1, everybody},                // 240 カウンターリングα
    {ring, -1, 1, everybody},                // 241 リフレッシュリングγ
    {ring, -1, 1, everybody},                // 242 リフレッシュリングβ
    {ring, -1, 1, everybody},                // 243 リフレッシュリングα
    {ring, -1, 1, everybody},                // 244 マギアリングγ
    {ring, -1, 1, everybody},                // 245 マギアリングβ
    {ring, -1, 1, everybody},                // 246 マギアリングα
    {ring, -1, 1, everybody},                // 247 フォルテリングγ
    {ring, -1, 1, everybody},                // 248 フォルテリングβ
    {ring, -1, 1, everybody},                // 249 フォルテリングα
    {ring, -1, 1, everybody},                // 250 ピンチヒッターリングγ
    {ring, -1, 1, everybody},                // 251 ピンチヒッターリングβ
    {ring, -1, 1, everybody},                // 252 ピンチヒッターリングα
    {ring, -1, 1, everybody},                // 253 トレジャーリングγ
    {ring, -1, 1, everybody},                // 254 トレジャーリングβ
    {ring, -1, 1, everybody},                // 255 トレジャーリングα
    {ring, -1, 1, everybody},                // 256 アレグロリングγ
    {ring, -1, 1, everybody},                // 257 アレグロリングβ
    {ring, -1, 1, everybody},                // 258 アレグロリングα
    {ring, -1, 1, everybody},                // 259 ホスピタルリングγ
    {ring, -1, 1, everybody},                // 260 ホスピタルリングβ
    {ring, -1, 1, everybody},                // 261 ホスピタルリングα
    {ring, -1, 1, everybody},                // 262 フルブルームリングγ
    {ring, -1, 1, everybody},                // 263 フルブルームリングβ
    {ring, -1, 1, everybody},                // 264 フルブルームリングα
    {ring, -1, 1, everybody},                // 265 タイラントリングγ
    {ring, -1, 1, everybody},                // 266 タイラントリングβ
    {ring, -1, 1, everybody},                // 267 タイラントリングα
    {ring, -1, 1, everybody},                // 268 ディバインリングγ
    {ring, -1, 1, everybody},                // 269 ディバインリングβ
    {ring, -1, 1, everybody},                // 270 ディバインリングα
    {ring, -1, 1, everybody},                // 271 オラクルリングγ
    {ring, -1, 1, everybody},                // 272 オラクルリングβ
    {ring, -1, 1, everybody},                // 273 オラクルリングα
    {ring, -1, 1, everybody},                // 274 アヴェンジリングγ
    {ring, -1, 1, everybody},                // 275 アヴェンジリングβ
    {ring, -1, 1, everybody},                // 276 アヴェンジリングα
    {ring, -1, 1, everybody},                // 277 フェニックスリングγ
    {ring, -1, 1, everybody},                // 278 フェニックスリングβ
    {ring, -1, 1, everybody},                // 279 フェニックスリングα
    {ring, -1, 1, everybody},                // 280 ポケットリングγ
    {ring, -1, 1, everybody},                // 281 ポケットリングβ
    {ring, -1, 1, everybody},                // 282 ポケットリングα
    {ring, -1, 1, everybody},                // 283 ガッツリングγ
    {ring, -1, 1, everybody},                // 284 ガッツリングβ
    {ring, -1, 1, everybody},                // 285 ガッツリングα
    {ring, -1, 1, everybody},                // 286 マルチプルリングγ
    {ring, -1, 1, everybody},                // 287 マルチプルリングβ
    {ring, -1, 1, everybody},                // 288 マルチプルリングα
    {ring, -1, 1, everybody},                // 289 スペリオールリングγ
    {ring, -1, 1, everybody},                // 290 スペリオールリングβ
    {ring, -1, 1, everybody},                // 291 スペリオールリングα
    {ring, -1, 0, everybody},                // 292 バトンリング
    {ring, -1, 1, everybody},                // 293 オフェンシブリングγ
    {ring, -1, 1, everybody},                // 294 オフェンシブリングβ
    {ring, -1, 1, everybody},                // 295 オフェンシブリングα
    {ring, -1, 1, everybody},                // 296 ファーステットリングγ
    {ring, -1, 1, everybody},                // 297 ファーステットリングβ
    {ring, -1, 1, everybody},                // 298 ファーステットリングα
    {ring, -1, 1, everybody},                // 299 シーフリングγ
    {ring, -1, 1, everybody},                // 300 シーフリングβ
    {ring, -1, 1, everybody},                // 301 シーフリングα
    {ring, -1, 1, everybody},                // 302 レギオンリングγ
    {ring, -1, 1, everybody},                // 303 レギオンリングβ
    {ring, -1, 1, everybody},                // 304 レギオンリングα
    {ring, -1, 1, everybody},                // 305 エンタイアリングγ
    {ring, -1, 1, everybody},                // 306 エンタイアリングβ
    {ring, -1, 1, everybody},                // 307 エンタイアリングα
    {ring, -1, 1, everybody},                // 308 ドラゴンリングγ
    {ring, -1, 1, everybody},                // 309 ドラゴンリングβ
    {ring, -1, 1, everybody},                // 310 ドラゴンリングα
    {ring, -1, 1, everybody},                // 311 フォーチュンリングγ
    {ring, -1, 1, everybody},                // 312 フォーチュンリングβ
    {ring, -1, 1, everybody},                // 313 フォーチュンリングα
    {ring, -1, 1, everybody},                // 314 リインフォースリングγ
    {ring, -1, 1, everybody},                // 315 リインフォースリングβ
    {ring, -1, 1, everybody},                // 316 リインフォースリングα
    {ring, -1, 1, everybody},                // 317 ウィークネスリングγ
    {ring, -1, 1, everybody},                // 318 ウィークネスリングβ
    {ring, -1, 1, everybody},                // 319 ウィークネスリングα
    {ring, -1, 1, everybody},                // 320 アルバテルリングγ
    {ring, -1, 1, everybody},                // 321 アルバテルリングβ
    {ring, -1, 1, everybody},                // 322 アルバテルリングα
    {ring, -1, 1, everybody},                // 323 ゾディアックリングγ
    {ring, -1, 1, everybody},                // 324 ゾディアックリングβ
    {ring, -1, 1, everybody},                // 325 ゾディアックリングα
    {ring, -1, 1, everybody},                // 326 ドレインリングγ
    {ring, -1, 1, everybody},                // 327 ドレインリングβ
    {ring, -1, 1, everybody},                // 328 ドレインリングα
    {ring, -1, 1, everybody},                // 329 チェイサーリングγ
    {ring, -1, 1, everybody},                // 330 チェイサーリングβ
    {ring, -1, 1, everybody},                // 331 チェイサーリングα
    {ring, -1, 1, everybody},                // 332 ハリネズミリングγ
    {ring, -1, 1, everybody},                // 333 ハリネズミリングβ
    {ring, -1, 1, everybody},                // 334 ハリネズミリングα
    {ring, -1, 1, everybody},                // 335 マスターリングγ
    {ring, -1, 1, everybody},                // 336 マスターリングβ
    {ring, -1, 1, everybody},                // 337 マスターリングα
    {ring, -1, 1, everybody},                // 338 アクトリングγ
    {ring, -1, 1, everybody},                // 339 アクトリングβ
    {ring, -1, 1, everybody},                // 340 アクトリングα
    {ring, -1, 1, everybody},                // 341 アンコールリングγ
    {ring, -1, 1, everybody},                // 342 アンコールリングβ
    {ring, -1, 1, everybody},                // 343 アンコールリングα
    {ring, -1, 1, everybody},                // 344 ファンファーレリングγ
    {ring, -1, 1, everybody},                // 345 ファンファーレリングβ
    {ring, -1, 1, everybody},                // 346 ファンファーレリングα
    {ring, -1, 0, everybody},                // 347 ホカホカリング
    {ring, -1, 1, everybody},                // 348 チャリンリングγ
    {ring, -1, 1, everybody},                // 349 チャリンリングβ
    {ring, -1, 1, everybody},                // 350 チャリンリングα
    {ring, -1, 1, everybody},                // 351 フィルムリングγ
    {ring, -1, 1, everybody},                // 352 フィルムリングβ
    {ring, -1, 1, everybody},                // 353 フィルムリングα
    {ring, -1, 1, everybody},                // 354 レントリングγ
    {ring, -1, 1, everybody},                // 355 レントリングβ
    {ring, -1, 1, everybody},                // 356 レントリングα
    {ring, -1, 1, everybody},                // 357 チアフルリングγ
    {ring, -1, 1, everybody},                // 358 チアフルリングβ
    {ring, -1, 1, everybody},                // 359 チアフルリングα
    {ring, -1, 1, everybody},                // 360 スタックリングγ
    {ring, -1, 1, everybody},                // 361 スタックリングβ
    {ring, -1, 1, everybody},                // 362 スタックリングα
    {ring, -1, 1, everybody},                // 363 フルクールリング
    {ring, -1, 1, everybody},                // 364 レインリング
    {ring, -1, 1, everybody},                // 365 サタンリングγ
    {ring, -1, 1, everybody},                // 366 サタンリングβ
    {ring, -1, 1, everybody},                // 367 サタンリングα
    {ring, -1, 1, everybody},                // 368 ヘルシーリングγ
    {ring, -1, 1, everybody},                // 369 ヘルシーリングβ
    {ring, -1, 1, everybody},                // 370 ヘルシーリングα
    {ring, -1, 1, everybody},                // 371 ロングテイルリングγ
    {ring, -1, 1, everybody},                // 372 ロングテイルリングβ
    {ring, -1, 1, everybody},                // 373 ロングテイルリングα
    {ring, -1, 1, everybody},                // 374 メイヘムリングγ
    {ring, -1, 1, everybody},                // 375 メイヘムリングβ
    {ring, -1, 1, everybody},                // 376 メイヘムリングα
    {ring, -1, 1, everybody},                // 377 マエストロリングγ
    {ring, -1, 1, everybody},                // 378 マエストロリングβ
    {ring, -1, 1, everybody},                // 379 マエストロリングα
    {ring, -1, 0, everybody},                // 380 チンチラリング
    {ring, -1, 0, everybody},                // 381 １歩１歩リング
    {ring, -1, 0, everybody},                // 382 プレリュードリング
    {ring, -1, 1, everybody},                // 383 マッスルリングγ
    {ring, -1, 1, everybody},                // 384 マッスルリングβ
    {ring, -1, 1, everybody},                // 385 マッスルリングα
    {ring, -1, 1, everybody},                // 386 トレーナーリングγ
    {ring, -1, 1, everybody},                // 387 トレーナーリングβ
    {ring, -1, 1, everybody},                // 388 トレーナーリングα
    {ring, -1, 1, everybody},                // 389 タフガイリングγ
    {ring, -1, 1, everybody},                // 390 タフガイリングβ
    {ring, -1, 1, everybody},                // 391 タフガイリングα
    {ring, -1, 0, everybody},                // 392 ワクチンリング
    {ring, -1, 1, everybody},                // 393 シンバルリングγ
    {ring, -1, 1, everybody},                // 394 シンバルリングβ
    {ring, -1, 1, everybody},                // 395 シンバルリングα
    {ring, -1, 1, everybody},                // 396 ライジングリングγ
    {ring, -1, 1, everybody},                // 397 ライジングリングβ
    {ring, -1, 1, everybody},                // 398 ライジングリングα
    {ring, -1, 1, everybody},                // 399 エンジェルリングγ
    {ring, -1, 1, everybody},                // 400 エンジェルリングβ
    {ring, -1, 1, everybody},                // 401 エンジェルリングα
    {ring, -1, 1, everybody},                // 402 スプリントリングγ
    {ring, -1, 1, everybody},                // 403 スプリントリングβ
    {ring, -1, 1, everybody},                // 404 スプリントリングα
    {ring, -1, 1, everybody},                // 405 ブレインリングγ
    {ring, -1, 1, everybody},                // 406 ブレインリングβ
    {ring, -1, 1, everybody},                // 407 ブレインリングα
    {ring, -1, 1, everybody},                // 408 ドールリングγ
    {ring, -1, 1, everybody},                // 409 ドールリングβ
    {ring, -1, 1, everybody},                // 410 ドールリングα
    {ring, -1, 1, everybody},                // 411 スタミナリングγ
    {ring, -1, 1, everybody},                // 412 スタミナリングβ
    {ring, -1, 1, everybody},                // 413 スタミナリングα
    {ring, -1, 1, everybody},                // 414 レッスンリングγ
    {ring, -1, 1, everybody},                // 415 レッスンリングβ
    {ring, -1, 1, everybody},                // 416 レッスンリングα
    {ring, -1, 1, everybody},                // 417 スクスクリングγ
    {ring, -1, 1, everybody},                // 418 スクスクリングβ
    {ring, -1, 1, everybody},                // 419 スクスクリングα
    {ring, -1, 1, everybody},                // 420 ネッケツリングγ
    {ring, -1, 1, everybody},                // 421 ネッケツリングβ
    {ring, -1, 1, everybody},                // 422 ネッケツリングα
    {ring, -1, 1, everybody},                // 423 ガリベンリングγ
    {ring, -1, 1, everybody},                // 424 ガリベンリングβ
    {ring, -1, 1, everybody},                // 425 ガリベンリングα
    {ring, -1, 0, everybody},                // 426 ダッシュリング
    {ring, -1, 1, everybody},                // 427 クライマックスリングγ
    {ring, -1, 1, everybody},                // 428 クライマックスリングβ
    {ring, -1, 1, everybody},                // 429 クライマックスリングα
    {ring, -1, 0, everybody},                // 430 ミラーリング
    {ring, -1, 1, everybody},                // 431 レガートリングγ
    {ring, -1, 1, everybody},                // 432 レガートリングβ
    {ring, -1, 1, everybody},                // 433 レガートリングα
    {ring, -1, 1, everybody},                // 434 ラニゲラリングγ
    {ring, -1, 1, everybody},                // 435 ラニゲラリングβ
    {ring, -1, 1, everybody},                // 436 ラニゲラリングα
    {ring, -1, 0, everybody},                // 437 イノセントリング
    {keepsake, -1, 0},                       // 438 サマ行きの乗船チケット
    {keepsake, -1, 0},                       // 439 村長の手紙
    {keepsake, -1, 0},                       // 440 銀砂の小ビン
    {keepsake, -1, 0},                       // 441 ヴィラギョッギョ
    {keepsake, -1, 0},                       // 442 おさがりの釣りざお
    {keepsake, -1, 0},                       // 443 砂よけマント
    {keepsake, -1, 0},                       // 444 風見の羅針盤
    {keepsake, -1, 0},                       // 445 ワンガンカレイド
    {keepsake, -1, 0},                       // 446 ウィントアンコー
    {keepsake, -1, 0},                       // 447 音符の暗号文
    {keepsake, -1, 0},                       // 448 聖殿の通行証
    {keepsake, -1, 0},                       // 449 土塊の鍵
    {keepsake, -1, 0},                       // 450 ウッホの絵画･朝
    {keepsake, -1, 0},                       // 451 ウッホの絵画･昼
    {keepsake, -1, 0},                       // 452 ウッホの絵画･夜
    {keepsake, -1, 0},                       // 453 野草
    {keepsake, -1, 0},                       // 454 草団子
    {keepsake, -1, 0},                       // 455 友の形見
    {keepsake, -1, 0},                       // 456 商船の乗船証
    {keepsake, -1, 0},                       // 457 乾燥した果実
    {keepsake, -1, 0},                       // 458 キレイな爪
    {keepsake, -1, 0},                       // 459 ふわふわの塊
    {keepsake, -1, 0},                       // 460 霧晴らしの鈴
    {keepsake, -1, 0},                       // 461 夜継ぎの火ダネ
    {keepsake, -1, 0},                       // 462 船の舵輪
    {keepsake, -1, 0},                       // 463 ホライの心臓
    {keepsake, -1, 0},                       // 464 サルヴァードの手帳
    {keepsake, -1, 0},                       // 465 片方だけの長靴
    {keepsake, -1, 0},                       // 466 片方だけの長靴
    {keepsake, -1, 0},                       // 467 サウルマンボー
    {keepsake, -1, 0},                       // 468 岩起こしの笛
    {keepsake, -1, 0},                       // 469 抜け道の見取り図
    {keepsake, -1, 0},                       // 470 海の道の潮見表
    {keepsake, -1, 0},                       // 471 シュナーフの日記
    {keepsake, -1, 0},                       // 472 地下聖堂の鍵
    {keepsake, -1, 0},                       // 473 ゼツの鈴
    {keepsake, -1, 0},                       // 474 メツの鈴
    {keepsake, -1, 0},                       // 475 五つめの砂時計
    {keepsake, -1, 0},                       // 476 宝物庫の鍵
    {keepsake, -1, 0},                       // 477 別荘の鍵
    {keepsake, -1, 0},                       // 478 ＥＸＰの神宝
    {keepsake, -1, 0},                       // 479 ＲＰの神宝
    {keepsake, -1, 0},                       // 480 ＧＯＬＤの神宝
    {keepsake, -1, 0},                       // 481 ギルドコインの神宝
    {keepsake, -1, 0},                       // 482 武器庫の神宝
    {keepsake, -1, 0},                       // 483 防具庫の神宝
    {keepsake, -1, 0},                       // 484 全快復活の神宝
    {keepsake, -1, 0},                       // 485 早足者の青銅メダル
    {keepsake, -1, 0},                       // 486 熟練者の白銀メダル
    {keepsake, -1, 0},                       // 487 先駆者の黄金メダル
    {keepsake, -1, 0},                       // 488 給仕者の白金メダル
    {keepsake, -1, 0},                       // 489 フォルテジルコン
    {keepsake, -1, 0},                       // 490 マギアジルコン
    {keepsake, -1, 0},                       // 491 タフジルコン
    {keepsake, -1, 0},                       // 492 フィルムジルコン
    {keepsake, -1, 0},                       // 493 クリティカルジルコン
    {keepsake, -1, 0},                       // 494 チームジルコン
    {keepsake, -1, 0},                       // 495 カウンタージルコン
    {keepsake, -1, 0},                       // 496 灯し火の神晶
    {keepsake, -1, 0},                       // 497 釣り針の神晶
    {keepsake, -1, 0},                       // 498 光の剣帯の神晶
    {keepsake, -1, 0},                       // 499 夜闇の神晶
    {keepsake, -1, 0},                       // 500 夢雲の旗の神晶
    {keepsake, -1, 0},                       // 501 払魔の盾の神晶
    {keepsake, -1, 0},                       // 502 星図の神晶
    {keepsake, -1, 0},                       // 503 悪夢の錨の神晶
    {keepsake, -1, 0},                       // 504 聴診器の神晶
    {keepsake, -1, 0},                       // 505 肉球の神晶
    {keepsake, -1, 0},                       // 506 空きダルの神晶
    {keepsake, -1, 0},                       // 507 ドックフードの神晶
    {keepsake, -1, 0},                       // 508 岩の首輪の神晶
    {keepsake, -1, 0},                       // 509 天使犬の神晶
    {keepsake, -1, 0},                       // 510 たてがみの神晶
    {keepsake, -1, 0},                       // 511 飛び犬樽の神晶
    {keepsake, -1, 0},                       // 512 力こぶの神晶
    {keepsake, -1, 0},                       // 513 きぐるみの神晶
    {keepsake, -1, 0},                       // 514 恋の矢の神晶
    {keepsake, -1, 0},                       // 515 歌姫のリボンの神晶
    {keepsake, -1, 0},                       // 516 黒いしっぽの神晶
    {keepsake, -1, 0},                       // 517 ロングスカートの神晶
    {keepsake, -1, 0},                       // 518 黒い羽根の神晶
    {keepsake, -1, 0},                       // 519 ロイヤルまくらの神晶
    {keepsake, -1, 0},                       // 520 いなずま弦の神晶
    {keepsake, -1, 0},                       // 521 絵筆の神晶
    {keepsake, -1, 0},                       // 522 霧の銀盆の神晶
    {keepsake, -1, 0},                       // 523 氷のノミの神晶
    {keepsake, -1, 0},                       // 524 鷹目の神晶
    {keepsake, -1, 0},                       // 525 白いスコップの神晶
    {keepsake, -1, 0},                       // 526 影ぬい針の神晶
    {keepsake, -1, 0},                       // 527 奈落の呼び鈴の神晶
    {keepsake, -1, 0},                       // 528 氷の照準の神晶
    {keepsake, -1, 0},                       // 529 氷蛇の髪の神晶
    {keepsake, -1, 0},                       // 530 四季石
    {keepsake, -1, 0},                       // 531 四季石
    {keepsake, -1, 0},                       // 532 四季石１０個
    {keepsake, -1, 0},                       // 533 ギルドコイン
}};

namespace {

using namespace battle_item;
// Stands in the marker's place and fills the rows of items without a use in battle, so that row
// and id stay equal. The rows that have it are those whose kind in item_dat_tbl lacks battle_use:
// 36 to 55, 69 to 71, 73 and 74. Test the marker, not the other fields: a target range of 0 and an
// amount of 0 occur in real rows, too. The amounts of cure_ailments are sets of bits: row 27 has
// 43008 = 2048 + 40960, and so covers what rows 25 and 26 cure singly. 67072 doesn't fit into 16
// bits.
constexpr int not_in_battle = -1;

}

// marker, target range, effect, amount, HP per cent of the revival in wait
constexpr std::array<BattleItem, 75> btlItemDataTbl{{
    {200, 0, restore_hp, 500},                        // 0 ライフボトルＳ
    {201, 0, restore_hp, 3000},                       // 1 ライフボトルＭ
    {202, 0, restore_hp, 7000},                       // 2 ライフボトルＬ
    {203, 0, restore_hp, 12800},                      // 3 ライフボトルＬＬ
    {204, 0, restore_hp, 34800},                      // 4 ライフボトル３Ｌ
    {204, 0, restore_hp, 68000},                      // 5 ライフボトルＸＬ
    {5110, 28, restore_hp, 2000},                     // 6 オールライフボトルＳ
    {5111, 28, restore_hp, 5000},                     // 7 オールライフボトルＭ
    {5112, 28, restore_hp, 10000},                    // 8 オールライフボトルＬ
    {5113, 28, restore_hp, 24800},                    // 9 オールライフボトルＬＬ
    {5113, 28, restore_hp, 50000},                    // 10 オールライフボトルＸＬ
    {200, 0, cut_cool_time, 2},                       // 11 クールボトルＳ
    {201, 0, cut_cool_time, 3},                       // 12 クールボトルＭ
    {203, 0, cut_cool_time, 4},                       // 13 クールボトルＬ
    {204, 0, cut_cool_time, 5},                       // 14 クールボトルＬＬ
    {202, 25, cut_cool_time, 2},                      // 15 マルチクールボトルＳ
    {204, 25, cut_cool_time, 3},                      // 16 マルチクールボトルＭ
    {5110, 28, cut_cool_time, 1},                     // 17 オールクールボトルＳＳ
    {5111, 28, cut_cool_time, 2},                     // 18 オールクールボトルＳ
    {5112, 28, cut_cool_time, 3},                     // 19 オールクールボトルＭ
    {5112, 28, cut_cool_time, 4},                     // 20 オールクールボトルＬ
    {5112, 28, cut_cool_time, 5},                     // 21 オールクールボトルＬＬ
    {211, 0, revive_at, 30},                          // 22 リバイブストーンＳ
    {212, 0, revive_at, 100},                         // 23 リバイブストーンＭ
    {5114, 28, revive_at, 25},                        // 24 リバイブクリスタル
    {215, 0, cure_ailments, 2048},                    // 25 解印パウダー
    {215, 0, cure_ailments, 40960},                   // 26 解氷スプレー
    {215, 28, cure_ailments, 43008},                  // 27 氷印の解除石
    {217, 0, cure_ailments, 67072},                   // 28 にがい良薬
    {5115, 28, cure_ailments, 67072},                 // 29 にがい良薬袋
    {220, 0, medicine_half, 50},                      // 30 四祖神の秘薬
    {5116, 0, medicine_full, 100},                    // 31 四祖神の霊薬
    {5116, 28, medicine_full, 100},                   // 32 四祖神の霊薬袋
    {5117, 28, drop_boost, 0},                        // 33 ドロップの真珠
    {300, 0, open_shell, 0},                          // 34 貝開けジャッキ
    {300, 0, open_shell, 1},                          // 35 木の実割り人形
    {not_in_battle},                                  // 36 ＳＴＲの種
    {not_in_battle},                                  // 37 ＶＩＴの種
    {not_in_battle},                                  // 38 ＩＮＴの種
    {not_in_battle},                                  // 39 ＳＰＤの種
    {not_in_battle},                                  // 40 ＨＰの種
    {not_in_battle},                                  // 41 アビリティの種
    {not_in_battle},                                  // 42 ライフの種
    {not_in_battle},                                  // 43 アルティメットの種
    {not_in_battle},                                  // 44 エクセレントの種
    {not_in_battle},                                  // 45 ＳＴＲの花
    {not_in_battle},                                  // 46 ＶＩＴの花
    {not_in_battle},                                  // 47 ＩＮＴの花
    {not_in_battle},                                  // 48 ＳＰＤの花
    {not_in_battle},                                  // 49 ＨＰの花
    {not_in_battle},                                  // 50 アビリティの花
    {not_in_battle},                                  // 51 ライフの花
    {not_in_battle},                                  // 52 アルティメットの花
    {not_in_battle},                                  // 53 エクセレントの花
    {not_in_battle},                                  // 54 カクシ寒汁
    {not_in_battle},                                  // 55 タカラワカリー
    {224, 0, special, 60, 25},                        // 56 慈悲のカケラ
    {5118, 28, special, 60, 25},                      // 57 慈悲の結晶
    {227, 0, summon_doll, 24},                        // 58 悟らなかった猫団子
    {227, 0, summon_doll, 25},                        // 59 悟った猫団子
    {215, 27, str_up | mnd_up, 30},                   // 60 アタックタブレット
    {215, 27, def_up | agl_up, 30},                   // 61 ガードタブレット
    {215, 27, str_up | def_up | agl_up | mnd_up, 15}, // 62 パーフェクトタブレット
    {215, 28, str_up | def_up | agl_up | mnd_up, 30}, // 63 パーフェクトパフューム
    {215, 0, special, 124},                           // 64 ブラストホイッスル
    {215, 28, act_orbs, 2},                           // 65 アクトキューブ
    {215, 28, act_orbs, 3},                           // 66 アクトクリスタル
    {215, 28, act_orbs, -2},                          // 67 アクトブレイカー
    {215, 28, act_orbs, -3},                          // 68 アクトデストロイヤー
    {not_in_battle},                                  // 69 金鉱石･小
    {not_in_battle},                                  // 70 金鉱石･中
    {not_in_battle},                                  // 71 金鉱石･大
    {224, 28, charge_divine, 100},                    // 72 神聖水
    {not_in_battle},                                  // 73 予備2
    {not_in_battle},                                  // 74 予備3
}};

// The general icon of each category: icon number, first id, and the id after the last. The ranges
// join without a gap from 0 to 533, so a search here finds exactly one row for any item of the
// table. The borders repeat those of item_base_tbl by hand and have to be changed together with
// them; only the last end differs, as it is the number of rows in item_dat_tbl. With items added
// at the end, that 534 must grow or the new ids have no icon here. Example: 209 is the last id
// with icon 785, and 210 the first with 786.
constexpr std::array<ItemIcon, 6> item_icon_idx_tbl{
    {{793, 0, 75}, {767, 75, 120}, {784, 120, 167}, {785, 167, 210}, {786, 210, 438}, {787, 438, 534}}};

// Icons for narrower groups, in the same form: icon, first id, id after the last. These ranges lie
// inside those of item_icon_idx_tbl, so they only show if this table is searched first and the
// general one is used when nothing fits. No two ranges here overlap, so the order of the rows
// doesn't matter; they are sorted by theme, not by id, and a binary search would fail. Left to the
// general icons are 0 to 10, 73 and 74, all worn pieces from 75 to 437, and the four keys 449,
// 472, 476 and 477. Example: 448 gets 797 here, but 449 falls back to 787.
constexpr std::array<ItemIcon, 46> item_tokubetu_icon_tbl{{
    {819, 530, 533}, {824, 533, 534},                  // currencies
    {789, 11, 22},                                     // what cools skills down
    {790, 22, 25},   {790, 33, 34},   {790, 56, 58},   // stones
    {790, 65, 69},                                     // ... of Act Overs
    {791, 25, 28},   {791, 60, 65},   {791, 72, 73},   // powders, scents and holy water
    {792, 28, 33},                                     // bitter medicine
    {799, 34, 36},                                     // tools
    {806, 36, 45},   {811, 45, 54},                    // seeds, and the flowers that come of them
    {820, 54, 56},   {820, 58, 60},                    // food
    {849, 69, 72},                                     // ore
    {797, 438, 440}, {797, 447, 449}, {797, 456, 457}, // letters and passes
    {798, 464, 465}, {798, 471, 472},                  // diaries
    {911, 444, 445}, {911, 469, 471},                  // maps and compasses
    {951, 441, 443}, {951, 445, 447}, {951, 467, 468}, // fish, and the rod
    {784, 443, 444}, {924, 465, 467},                  // clothes
    {792, 453, 454}, {820, 454, 455}, {820, 457, 458}, // what clients ask for
    {791, 440, 441}, {912, 458, 460}, {797, 450, 453}, {943, 455, 456},
    {943, 460, 464}, {943, 468, 469},                                   // keepsakes, bells and the like
    {943, 473, 476}, {762, 478, 485},                                   // treasures
    {826, 485, 486}, {827, 486, 487}, {828, 487, 488}, {829, 488, 489}, // medals
    {790, 489, 496}, {819, 496, 530},                                   // jewels and the crystals of roles
}};

// Looks up the row of an id and gives an empty Item for one outside the table, so a caller gets a
// usable reference without testing the id first. The id is taken as a long long so that a large
// number reaches the range test whole, instead of being cut down to one that happens to fit.
// Example: 533 gives the last row, while -1 and 534 both give the empty one. The result refers to
// constant data and may be kept; it doesn't tell whether the id was valid, so a caller who must
// know has to test the range itself.
const Item& item_data(long long item)
{
    // Static, because the function returns a reference: a local object would be gone after the
    // return. It also has to be a const Item like the rows of the table. With the same type on
    // both sides, the conditional expression below yields the object itself; with a temporary such
    // as Item{} on one side, it would make a copy and the reference would be left dangling.
    // std::ssize gives a signed size, so the comparison with the signed id needs no conversion to
    // unsigned.
    static constexpr Item none{};
    return item >= 0 && item < std::ssize(item_dat_tbl) ? item_dat_tbl[item] : none;
}

// Finds the category, 0 to 5, by climbing the borders of item_base_tbl until the next one lies
// above the id. Example: 130 passes 75 and 120 but not 167, so it is in category 2; 210 passes
// four borders and stops before 438, so it is in category 4. The id isn't checked: a negative one
// gives 0, and one past the end of the table gives 5. The category isn't the kind of the Item
// either: the ores 69 to 71 and the spare rows 73 and 74 are keepsakes by kind, yet fall into
// category 0 by their ids.
int item_category(int item)
{
    // Starts at the lowest category, whose own border is not compared; that is why negative ids
    // end up there. In the loop the limit of 5 has to stand before the look into the table. It
    // makes 438 the last border compared and keeps 580 and above in category 5. Without it, an id
    // of 580 would climb to 6, and the next comparison would read behind the end of the array. A
    // further category needs another border in the table and a higher limit here.
    int category = 0;
    while (category < 5 && item >= item_base_tbl[category + 1]) ++category;
    // For an id from 0 on, the border of this category is now at or below the id, and the
    // following one above it, unless the climb ended at the limit. An id equal to a border belongs
    // to the category that begins there: 120 gives 2, 119 gives 1.
    return category;
}

// Passes the id on as it came, without a test or a narrowing cast of its own, so what an id
// without a name gives is settled by row_or. The names lie in a table apart from item_dat_tbl and
// are found by the same id; a row inserted in one needs its counterpart in the other, or the names
// slip against the data. The result is a view that doesn't own its characters, and a view doesn't
// promise a terminating zero, so use its length.
std::u16string_view GetItemName(long long item) { return row_or(item_nam_tbl, item); }

// Works out what a seed or flower adds, from the effect and amount of its row. An amount of 0 or 1
// is a code, not a gain: 0 means the seed and 1 the flower, each with a pair set below for its
// effect. Other amounts count as the gain itself where the effect allows it. So item 40 (amount 0)
// gives {10, 10}, item 49 (amount 1) gives {20, 30}, item 42 (amount 30) gives {30, 30} and item
// 53 gives {250, 250}. A fixed gain of exactly 1 can't be written as an amount of 1, since that
// selects the flower.
Gain stat_gain(const Item& item)
{
    // Chooses among the seed's pair, the flower's pair and a fixed number put into both places of
    // a Gain. The item is captured by reference, which is enough as the lambda is used only within
    // this call. The third argument is given by each case, not read from the item here, because
    // not all effects take their amount as a number. The braces around other refuse a narrowing
    // conversion, so the fields of Gain must be able to hold an int.
    const auto pick = [&](Gain seed, Gain flower, int other) {
        return item.amount == 0 ? seed : item.amount == 1 ? flower : Gain{other, other};
    };
    // Only the effect decides; the kind of the item isn't looked at. That matters because the
    // field read as the amount holds who may wear the piece in the rows of weapons, armour and
    // rings. The result doesn't name the stats it is for, so a caller has to look at the effect as
    // well. The single stats share one rule: the seed 36 gives {1, 1}, the flower 45 gives {2, 5}.
    // For raise_four and raise_two an amount above 1 is not used as a number but gives the
    // flower's gain, 10 or 50. Other effects get a value-initialized Gain.
    switch (item.effect) {
    case raise_hp: return pick({10, 10}, {20, 30}, item.amount);
    case raise_str:
    case raise_vit:
    case raise_int:
    case raise_spd: return pick({1, 1}, {2, 5}, item.amount);
    case raise_four: return pick({4, 4}, {10, 10}, 10);
    case raise_two: return pick({20, 20}, {50, 50}, 50);
    default: return {};
    }
}
