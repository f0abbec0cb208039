/*
 * Keeps the fixed data of the monsters and the stats that go with enemy levels, and looks a
 * monster up by its number. That number is nothing but the position of a row in monster_dat_tbl2;
 * the row tells look, size, scale, level, weakness and race, but no stats. Those stand apart in
 * emy_stat_tbl, one row for each level from 0 to 99. monster_data is the checked way from a number
 * to a row. All the tables are constexpr, so nothing here changes while the game runs and no call
 * has to come before another.
 */
#include "data/enemies.h"

#include "data/battle_grid.h"

namespace {

// Packs a model and its colour variant into the one short that a row keeps as its look: the
// remainder by 256 is the model, the quotient the colour. image(23, 14) is 23 + 3584 = 3607, and a
// bare 23 is the same model in colour 0. The model must stay below 256, or it spills into the
// colour: image(256, 0) would equal image(0, 1). The colour must stay below 128, since 128 * 256 =
// 32768 no longer fits a short. Looks are not unique, monsters 216 and 222 share one, so tell
// monsters apart by number. It is constexpr because the constexpr table below calls it.
constexpr short image(int model, int colour) { return static_cast<short>(model + 256 * colour); }

using namespace enemy_size;
using namespace race;
// As Element. The body decides, and winter: who lives in the snow fears fire. The thinly dressed fear water.
enum Weakness : short { none, fire, water, wood, rock, slash, strike, shoot };
// Fills the numbers 381 to 399, so that the rows after them keep their positions from 400 on. To
// give one of these numbers to a monster, replace one empty by its row; adding a row without
// taking an empty away shifts all that follow. Its values are the same as those written out in row
// 10: look 0, level 1, no weakness. The bare none works because Weakness is an unscoped enum and
// turns into its number by itself, which the enum class Element would not do. Both enums must keep
// the same order: slash is 5 in each.
constexpr Monster empty{0, cell, 100, 1, none, unknown};

}

// clang-format off
constexpr std::array<Monster, monster_count> monster_dat_tbl2{{
    // look, size, scale, level, weakness, race
    {0, cell, 100, 5, slash, beast}, // 0 フリュープリン
    {image(0, 1), cell, 100, 10, slash, beast}, // 1 テッラプリン
    {image(0, 2), cell, 100, 21, slash, beast}, // 2 カリスプリン
    {image(0, 3), cell, 100, 32, water, beast}, // 3 サンドプリン
    {image(0, 4), cell, 100, 45, slash, beast}, // 4 コクーンプリン
    {image(0, 5), cell, 100, 69, fire, beast}, // 5 イェルプリン
    {image(0, 6), cell, 100, 84, slash, beast}, // 6 モノプリン
    {image(0, 7), cell, 100, 107, slash, beast}, // 7 バレープリン
    {image(0, 8), cell, 100, 125, slash, beast}, // 8 ベノプリン
    {image(0, 9), cell, 100, 159, slash, beast}, // 9 ゼロプリン
    {0, cell, 100, 1, none, unknown}, // 10
    {1, cell, 100, 11, shoot, animal}, // 11 コリナバット
    {image(1, 1), cell, 100, 21, shoot, animal}, // 12 プリマバット
    {image(1, 2), cell, 100, 31, shoot, animal}, // 13 ロックバット
    {image(1, 3), cell, 100, 40, shoot, animal}, // 14 カイツバット
    {image(1, 4), cell, 100, 59, fire, animal}, // 15 ウィントバット
    {image(1, 5), cell, 100, 78, fire, animal}, // 16 アイスバット
    {image(1, 6), cell, 100, 101, shoot, animal}, // 17 テスロバット
    {image(1, 7), cell, 100, 116, shoot, animal}, // 18 コーラルバット
    {image(1, 8), cell, 100, 167, shoot, animal}, // 19 ライフィバット
    {1, cell, 100, 1, none, unknown}, // 20
    {2, cell, 100, 144, fire, spirit}, // 21 リーフゴースト
    {image(2, 1), cell, 100, 154, fire, spirit}, // 22 ゼロゴースト
    {image(2, 2), cell, 100, 167, fire, spirit}, // 23 ライフィゴースト
    {image(2, 3), cell, 100, 467, fire, spirit}, // 24 トゥルスゴースト
    {image(2, 4), cell, 100, 654, fire, spirit}, // 25 ルハウトゴースト
    {image(2, 5), cell, 100, 934, fire, spirit}, // 26 ギャフンゴースト
    {2, cell, 100, 1, none, unknown}, // 27
    {48, cell, 100, 19, slash, animal}, // 28 モンテチンチラ
    {image(48, 1), cell, 100, 40, slash, animal}, // 29 カイツチンチラ
    {image(48, 2), cell, 100, 59, fire, animal}, // 30 ウィントチンチラ
    {image(48, 3), cell, 100, 71, fire, animal}, // 31 フロストチンチラ
    {image(48, 4), cell, 100, 100, slash, animal}, // 32 ウェールチンチラ
    {image(48, 5), cell, 100, 110, slash, animal}, // 33 ショアチンチラ
    {image(48, 6), cell, 100, 160, slash, animal}, // 34 ホロンチンチラ
    {image(48, 7), cell, 100, 934, slash, animal}, // 35 ギャフンチンチラ
    {3, cell, 100, 1, none, unknown}, // 36
    {4, cell, 100, 116, water, animal}, // 37 コーラルキャット
    {image(4, 1), cell, 100, 125, water, animal}, // 38 ベノキャット
    {image(4, 2), cell, 100, 138, water, animal}, // 39 アルカキャット
    {image(4, 3), cell, 100, 154, water, animal}, // 40 ゼロキャット
    {image(4, 4), cell, 100, 176, water, animal}, // 41 タナトキャット
    {image(4, 5), cell, 100, 280, water, animal}, // 42 グルスキャット
    {image(4, 6), cell, 100, 654, water, animal}, // 43 ルハウトキャット
    {image(4, 7), cell, 100, 934, water, animal}, // 44 ギャフンキャット
    {4, cell, 100, 1, none, unknown}, // 45
    {5, cell, 100, 31, wood, animal}, // 46 ロックフィッシュ
    {image(5, 1), cell, 100, 40, wood, animal}, // 47 カイツフィッシュ
    {image(5, 2), cell, 100, 57, wood, animal}, // 48 ベイフィッシュ
    {image(5, 3), cell, 100, 74, wood, animal}, // 49 マリンフィッシュ
    {image(5, 4), cell, 100, 80, fire, animal}, // 50 ソロフィッシュ
    {image(5, 5), cell, 100, 100, wood, animal}, // 51 ウェールフィッシュ
    {image(5, 6), cell, 100, 118, wood, animal}, // 52 サウルフィッシュ
    {image(5, 7), cell, 100, 154, wood, animal}, // 53 ゼロフィッシュ
    {image(5, 8), cell, 100, 176, wood, animal}, // 54 タナトフィッシュ
    {5, cell, 100, 1, none, unknown}, // 55
    {6, two_deep, 100, 57, water, beast}, // 56 ベイリザード
    {image(6, 1), two_deep, 100, 58, water, beast}, // 57 ドックリザード
    {image(6, 2), two_deep, 100, 71, fire, beast}, // 58 フロストリザード
    {image(6, 3), two_deep, 100, 86, water, beast}, // 59 モノリザード
    {image(6, 4), two_deep, 100, 110, water, beast}, // 60 ショアリザード
    {6, two_deep, 100, 1, none, unknown}, // 61
    {7, two_deep, 100, 131, slash, animal}, // 62 クリプトスネーク
    {image(7, 1), two_deep, 100, 132, slash, animal}, // 63 カタコンベスネーク
    {image(7, 2), two_deep, 100, 138, slash, animal}, // 64 アルカスネーク
    {image(7, 3), two_deep, 100, 139, slash, animal}, // 65 フォシルスネーク
    {7, two_deep, 100, 1, none, unknown}, // 66
    {8, cell, 100, 131, strike, spirit}, // 67 クリプトボーン
    {image(8, 1), cell, 100, 132, strike, spirit}, // 68 カタコンベボーン
    {image(8, 2), cell, 100, 138, strike, spirit}, // 69 アルカボーン
    {image(8, 3), cell, 100, 139, strike, spirit}, // 70 フォシルボーン
    {8, cell, 100, 1, none, unknown}, // 71
    {9, cell, 100, 11, slash, animal}, // 72 コリナトード
    {image(9, 1), cell, 100, 13, slash, animal}, // 73 テッラトード
    {image(9, 2), cell, 100, 25, slash, animal}, // 74 ヴィラトード
    {image(9, 3), cell, 100, 48, slash, animal}, // 75 コクーントード
    {image(9, 4), cell, 100, 68, fire, animal}, // 76 イェルトード
    {image(9, 5), cell, 100, 101, slash, animal}, // 77 テスロトード
    {image(9, 6), cell, 100, 154, slash, animal}, // 78 ゼロトード
    {image(9, 7), cell, 100, 176, slash, animal}, // 79 タナトトード
    {image(9, 8), cell, 100, 934, slash, animal}, // 80 ギャフントード
    {9, cell, 100, 1, none, unknown}, // 81
    {10, cell, 100, 19, shoot, animal}, // 82 モンテバード
    {image(10, 1), cell, 100, 25, shoot, animal}, // 83 ヴィラバード
    {image(10, 2), cell, 100, 42, shoot, animal}, // 84 メープルバード
    {image(10, 3), cell, 100, 51, shoot, animal}, // 85 オタムバード
    {image(10, 4), cell, 100, 66, fire, animal}, // 86 コールドバード
    {image(10, 5), cell, 100, 74, shoot, animal}, // 87 マリンバード
    {image(10, 6), cell, 100, 93, shoot, animal}, // 88 デュオバード
    {image(10, 7), cell, 100, 108, shoot, animal}, // 89 バレーバード
    {image(10, 8), cell, 100, 154, shoot, animal}, // 90 ゼロバード
    {10, cell, 100, 1, none, unknown}, // 91
    {11, cell, 100, 78, fire, beast}, // 92 アイススパイダー
    {image(11, 1), cell, 100, 93, fire, beast}, // 93 デュオスパイダー
    {image(11, 2), cell, 100, 100, fire, beast}, // 94 ウェールスパイダー
    {image(11, 3), cell, 100, 118, fire, beast}, // 95 サウルスパイダー
    {image(11, 4), cell, 100, 144, fire, beast}, // 96 リーフスパイダー
    {image(11, 5), cell, 100, 154, fire, beast}, // 97 ゼロスパイダー
    {image(11, 6), cell, 100, 176, fire, beast}, // 98 タナトスパイダー
    {image(11, 7), cell, 100, 467, fire, beast}, // 99 トゥルススパイダー
    {11, cell, 100, 1, none, unknown}, // 100
    {12, cell, 100, 19, water, beast}, // 101 モンテバタフライ
    {image(12, 1), cell, 100, 48, water, beast}, // 102 コクーンバタフライ
    {image(12, 2), cell, 100, 78, fire, beast}, // 103 アイスバタフライ
    {image(12, 3), cell, 100, 100, water, beast}, // 104 ウェールバタフライ
    {image(12, 4), cell, 100, 154, water, beast}, // 105 ゼロバタフライ
    {image(12, 5), cell, 100, 176, water, beast}, // 106 タナトバタフライ
    {12, cell, 100, 1, none, unknown}, // 107
    {13, cell, 100, 125, fire, beast}, // 108 ベノビー
    {image(13, 1), cell, 100, 154, fire, beast}, // 109 ゼロビー
    {image(13, 2), cell, 100, 167, fire, beast}, // 110 ライフィビー
    {image(13, 3), cell, 100, 280, fire, beast}, // 111 グルスビー
    {image(13, 4), cell, 100, 934, fire, beast}, // 112 ギャフンビー
    {13, cell, 100, 1, none, unknown}, // 113
    {14, cell, 100, 86, slash, beast}, // 114 モノフラワー
    {image(14, 1), cell, 100, 160, slash, beast}, // 115 ホロンフラワー
    {image(14, 2), cell, 100, 841, fire, beast}, // 116 ノープスフラワー
    {14, cell, 100, 1, none, unknown}, // 117
    {15, cell, 100, 40, fire, beast}, // 118 カイツマッシュ
    {image(15, 1), cell, 100, 57, fire, beast}, // 119 ベイマッシュ
    {image(15, 2), cell, 100, 74, fire, beast}, // 120 マリンマッシュ
    {image(15, 3), cell, 100, 131, fire, beast}, // 121 クリプトマッシュ
    {image(15, 4), cell, 100, 144, fire, beast}, // 122 リーフマッシュ
    {image(15, 5), cell, 100, 176, fire, beast}, // 123 タナトマッシュ
    {image(15, 6), cell, 100, 841, fire, beast}, // 124 ノープスマッシュ
    {15, cell, 100, 1, none, unknown}, // 125
    {16, two_deep, 100, 31, fire, beast}, // 126 ロックツリー
    {image(16, 1), two_deep, 100, 66, fire, beast}, // 127 コールドツリー
    {image(16, 2), two_deep, 100, 93, fire, beast}, // 128 デュオツリー
    {image(16, 3), two_deep, 100, 108, fire, beast}, // 129 バレーツリー
    {image(16, 4), two_deep, 100, 138, fire, beast}, // 130 アルカツリー
    {image(16, 5), two_deep, 100, 154, fire, beast}, // 131 ゼロツリー
    {image(16, 6), two_deep, 100, 934, fire, beast}, // 132 ギャフンツリー
    {16, two_deep, 100, 1, none, unknown}, // 133
    {17, lane, 100, 131, strike, animal}, // 134 クリプトヤドカリ
    {image(17, 1), lane, 100, 154, strike, animal}, // 135 ゼロヤドカリ
    {image(17, 2), lane, 100, 167, strike, animal}, // 136 ライフィヤドカリ
    {image(17, 3), lane, 100, 176, strike, animal}, // 137 タナトヤドカリ
    {image(17, 4), lane, 100, 467, strike, animal}, // 138 トゥルスヤドカリ
    {image(17, 5), lane, 100, 934, strike, animal}, // 139 ギャフンヤドカリ
    {17, lane, 100, 1, none, unknown}, // 140
    {18, lane, 125, 67, fire, beast}, // 141 コールドベヒモス
    {image(18, 1), lane, 125, 86, wood, beast}, // 142 モノベヒモス
    {image(18, 2), lane, 125, 144, wood, beast}, // 143 リーフベヒモス
    {image(18, 3), lane, 125, 160, wood, beast}, // 144 ホロンベヒモス
    {image(18, 4), lane, 125, 841, fire, beast}, // 145 ノープスベヒモス
    {image(18, 5), lane, 125, 934, wood, beast}, // 146 ギャフンベヒモス
    {18, lane, 125, 1, none, unknown}, // 147
    {19, lane, 100, 108, shoot, beast}, // 148 バレーオーガ
    {image(19, 1), lane, 100, 116, shoot, beast}, // 149 コーラルオーガ
    {image(19, 2), lane, 100, 125, shoot, beast}, // 150 ベノオーガ
    {image(19, 3), lane, 100, 154, shoot, beast}, // 151 ゼロオーガ
    {image(19, 4), lane, 100, 176, shoot, beast}, // 152 タナトオーガ
    {image(19, 5), lane, 100, 280, shoot, beast}, // 153 グルスオーガ
    {image(19, 6), lane, 100, 654, shoot, beast}, // 154 ルハウトオーガ
    {19, lane, 100, 1, none, unknown}, // 155
    {20, whole_grid, 100, 72, rock, beast}, // 156 マリンヒュドラ
    {image(20, 1), whole_grid, 100, 154, rock, beast}, // 157 ゼロヒュドラ
    {image(20, 2), whole_grid, 100, 176, rock, beast}, // 158 タナトヒュドラ
    {image(20, 3), whole_grid, 100, 467, rock, beast}, // 159 トゥルスヒュドラ
    {image(20, 4), whole_grid, 100, 841, rock, beast}, // 160 ノープスヒュドラ
    {image(20, 5), whole_grid, 100, 934, rock, beast}, // 161 ギャフンヒュドラ
    {20, whole_grid, 100, 1, none, unknown}, // 162
    {21, two_deep, 100, 154, strike, human}, // 163 ゼロナイト
    {image(21, 1), two_deep, 100, 167, strike, human}, // 164 ライフィナイト
    {image(21, 2), two_deep, 100, 176, strike, human}, // 165 タナトナイト
    {image(21, 3), two_deep, 100, 280, strike, human}, // 166 グルスナイト
    {image(21, 4), two_deep, 100, 654, strike, human}, // 167 ルハウトナイト
    {image(21, 5), two_deep, 100, 934, strike, human}, // 168 ギャフンナイト
    {21, two_deep, 100, 1, none, unknown}, // 169
    {22, cell, 100, 19, strike, beast}, // 170 モンテゴブリン
    {image(22, 1), cell, 100, 21, strike, beast}, // 171 プリマゴブリン
    {image(22, 2), cell, 100, 24, strike, beast}, // 172 カリスゴブリン
    {image(22, 3), cell, 100, 93, strike, beast}, // 173 デュオゴブリン
    {image(22, 4), cell, 100, 280, strike, beast}, // 174 グルスゴブリン
    {22, cell, 100, 1, none, unknown}, // 175
    {23, cell, 100, 31, strike, human}, // 176 ロックバンディット
    {image(23, 1), cell, 100, 33, strike, human}, // 177 サンドバンディット
    {image(23, 2), cell, 100, 116, strike, human}, // 178 コーラルバンディット
    {image(23, 3), cell, 100, 467, strike, human}, // 179 トゥルスバンディット
    {23, cell, 100, 1, none, unknown}, // 180
    {24, two_deep, 100, 42, water, spirit}, // 181 メープルゴーレム
    {image(24, 1), two_deep, 100, 48, water, spirit}, // 182 コクーンゴーレム
    {image(24, 2), two_deep, 100, 51, water, spirit}, // 183 オタムゴーレム
    {image(24, 3), two_deep, 100, 160, water, spirit}, // 184 ホロンゴーレム
    {image(24, 4), two_deep, 100, 654, water, spirit}, // 185 ルハウトゴーレム
    {24, two_deep, 100, 1, none, unknown}, // 186
    {25, two_deep, 100, 66, water, spirit}, // 187 コールドボイラー
    {image(25, 1), two_deep, 100, 78, water, spirit}, // 188 アイスボイラー
    {image(25, 2), two_deep, 100, 80, water, spirit}, // 189 ソロボイラー
    {image(25, 3), two_deep, 100, 841, water, spirit}, // 190 ノープスボイラー
    {25, two_deep, 100, 1, none, unknown}, // 191
    {49, cell, 100, 10, strike, unknown}, // 192 オットリシェル
    {image(49, 1), cell, 100, 40, strike, unknown}, // 193 ヒカエメシェル
    {image(49, 2), cell, 100, 70, strike, unknown}, // 194 ヤンチャシェル
    {image(49, 3), cell, 100, 110, strike, unknown}, // 195 ワンパクシェル
    {image(49, 4), cell, 100, 150, strike, unknown}, // 196 ユウカンシェル
    {49, cell, 100, 10, strike, unknown}, // 197 セッカチシェル
    {image(49, 1), cell, 100, 40, strike, unknown}, // 198 デシャバリシェル
    {image(49, 2), cell, 100, 70, strike, unknown}, // 199 ランボウシェル
    {image(49, 3), cell, 100, 110, strike, unknown}, // 200 コワモテシェル
    {image(49, 4), cell, 100, 150, strike, unknown}, // 201 ムテッポウシェル
    {50, cell, 100, 10, fire, unknown}, // 202 スナオナッツ
    {image(50, 1), cell, 100, 40, fire, unknown}, // 203 テレヤナッツ
    {image(50, 2), cell, 100, 70, fire, unknown}, // 204 イジッパリナッツ
    {image(50, 3), cell, 100, 110, fire, unknown}, // 205 ガンコナッツ
    {image(50, 4), cell, 100, 150, fire, unknown}, // 206 イシアタマナッツ
    {0, cell, 100, 1, none, unknown}, // 207
    {image(0, 10), cell, 100, 5, none, beast}, // 208 メタルプリン
    {image(2, 6), cell, 100, 25, none, spirit}, // 209 メタルゴースト
    {image(5, 9), cell, 100, 60, none, animal}, // 210 メタルフィッシュ
    {image(4, 8), cell, 100, 110, none, animal}, // 211 メタルキャット
    {image(1, 9), cell, 100, 160, none, animal}, // 212 メタルバット
    {0, cell, 100, 1, none, unknown}, // 213
    {43, cell, 100, 10, slash, beast}, // 214 銀砂喰い
    {44, whole_grid, 100, 13, slash, beast}, // 215 プリン大王
    {image(23, 14), cell, 100, 12, water, human}, // 216 シングレットＡ
    {30, two_deep, 100, 23, shoot, beast}, // 217 ランタグリフォン
    {image(30, 3), two_deep, 100, 23, wood, beast}, // 218 コグリフォン
    {image(38, 17), two_deep, 140, 36, rock, spirit}, // 219 大砂嵐
    {image(38, 3), two_deep, 100, 36, shoot, spirit}, // 220 小砂嵐
    {image(23, 13), cell, 100, 45, water, human}, // 221 スタッカ
    {image(23, 14), cell, 100, 45, water, human}, // 222 シングレットＢ
    {image(23, 5), cell, 100, 45, water, human}, // 223 シングレットＣ
    {image(12, 9), cell, 100, 54, fire, beast}, // 224 まゆの姫
    {image(43, 9), cell, 100, 54, slash, beast}, // 225 まゆ守りＡ
    {image(43, 3), cell, 100, 54, slash, beast}, // 226 まゆ守りＢ
    {image(43, 18), cell, 100, 54, slash, beast}, // 227 まゆ守りＣ
    {image(23, 13), cell, 100, 64, water, human}, // 228 スタッカ
    {52, cell, 100, 64, water, human}, // 229 グリッサ
    {image(24, 14), two_deep, 100, 64, water, spirit}, // 230 土塊のゴーレム
    {image(19, 10), whole_grid, 100, 64, fire, beast}, // 231 番人 ウッホ
    {image(16, 10), two_deep, 125, 54, fire, beast}, // 232 森のヌシ
    {image(30, 9), two_deep, 100, 73, fire, beast}, // 233 雪わたりの獣
    {37, two_deep, 100, 73, fire, spirit}, // 234 氷塊の精
    {image(28, 9), two_deep, 100, 73, shoot, animal}, // 235 霧の歌姫
    {image(2, 9), cell, 100, 73, fire, spirit}, // 236 霧の奏者Ａ
    {image(2, 13), cell, 100, 73, fire, spirit}, // 237 霧の奏者Ｂ
    {image(2, 18), cell, 100, 73, fire, spirit}, // 238 霧の奏者Ｃ
    {image(41, 11), cell, 100, 75, fire, unknown}, // 239 ソプラノ人形
    {image(41, 8), cell, 100, 75, fire, unknown}, // 240 指揮者人形
    {image(41, 13), cell, 100, 75, fire, unknown}, // 241 テノール人形
    {image(41, 12), cell, 100, 75, fire, unknown}, // 242 アルト人形
    {image(41, 14), cell, 100, 75, fire, unknown}, // 243 バス人形
    {image(21, 9), two_deep, 100, 86, strike, human}, // 244 冬神の門番
    {51, cell, 100, 95, water, human}, // 245 首領 サルヴァード
    {image(23, 14), cell, 100, 95, water, human}, // 246 シングレットＤ
    {image(23, 5), cell, 100, 95, water, human}, // 247 シングレットＥ
    {image(24, 14), two_deep, 100, 95, water, spirit}, // 248 土塊のゴーレム
    {image(23, 13), cell, 100, 95, water, human}, // 249 スタッカ
    {image(3, 19), two_deep, 100, 102, strike, animal}, // 250 岩番犬
    {54, two_deep, 100, 102, strike, human}, // 251 聖騎士長 マルカート
    {image(21, 13), cell, 100, 109, strike, human}, // 252 教団の聖騎士Ａ
    {image(21, 8), cell, 100, 109, strike, human}, // 253 教団の聖騎士Ｂ
    {54, two_deep, 100, 118, strike, human}, // 254 聖騎士長 マルカート
    {image(29, 13), cell, 100, 118, strike, human}, // 255 教団の槍兵
    {image(40, 13), cell, 100, 118, slash, human}, // 256 教団の術兵
    {image(17, 6), lane, 170, 123, fire, animal}, // 257 サマイワヤドカリ
    {42, cell, 100, 136, water, spirit}, // 258 試し火の精
    {image(7, 10), two_deep, 100, 136, slash, animal}, // 259 ベノの大蛇
    {53, cell, 100, 143, slash, human}, // 260 大神官 フェルマ
    {39, cell, 100, 143, strike, unknown}, // 261 聖剣ラルゴ
    {image(39, 7), cell, 100, 143, strike, unknown}, // 262 聖剣レント
    {image(39, 13), cell, 100, 143, strike, unknown}, // 263 聖剣アダージョ
    {image(39, 2), cell, 100, 143, strike, unknown}, // 264 聖剣グラーヴェ
    {image(36, 8), lane, 100, 145, wood, animal}, // 265 黒潮のヌシ
    {image(43, 8), cell, 100, 145, wood, beast}, // 266 黒潮の腕Ａ
    {image(43, 13), cell, 100, 145, wood, beast}, // 267 黒潮の腕Ｂ
    {image(32, 5), whole_grid, 100, 150, rock, beast}, // 268 忘却の竜
    {image(29, 1), cell, 100, 157, slash, human}, // 269 春の墓守
    {image(29, 6), cell, 100, 157, water, human}, // 270 夏の墓守
    {image(29, 10), cell, 100, 157, wood, human}, // 271 秋の墓守
    {image(29, 9), cell, 100, 157, fire, human}, // 272 冬の墓守
    {image(25, 8), two_deep, 150, 167, strike, spirit}, // 273 止まった時計番
    {46, lane, 100, 167, shoot, human}, // 274 蝕の女王フェルマ
    {32, whole_grid, 120, 174, rock, beast}, // 275 ホロンの母竜
    {35, two_deep, 100, 174, rock, beast}, // 276 ホロンの子竜
    {image(31, 1), whole_grid, 100, 181, strike, unknown}, // 277 試練の使い
    {58, whole_grid, 100, 181, fire, spirit}, // 278 試練の影
    {image(38, 1), two_deep, 150, 197, slash, spirit}, // 279 春の残響
    {image(38, 12), two_deep, 100, 197, rock, spirit}, // 280 春のこだま
    {image(42, 2), cell, 170, 199, water, spirit}, // 281 夏の残響
    {image(24, 10), two_deep, 100, 201, wood, spirit}, // 282 秋の残響
    {image(37, 8), two_deep, 170, 203, fire, spirit}, // 283 冬の残響
    {47, whole_grid, 100, 205, strike, unknown}, // 284 第５の神ゼツメツ
    {0, cell, 100, 1, none, unknown}, // 285
    {36, whole_grid, 100, 147, wood, animal}, // 286 オオイカサマ
    {33, lane, 100, 147, wood, spirit}, // 287 人魚の合唱Ａ
    {image(33, 6), lane, 100, 147, wood, spirit}, // 288 人魚の合唱Ｂ
    {image(33, 11), lane, 100, 147, wood, spirit}, // 289 人魚の合唱Ｃ
    {0, cell, 100, 1, none, unknown}, // 290
    {28, two_deep, 125, 23, shoot, animal}, // 291 形見集めの怪鳥
    {image(28, 11), two_deep, 100, 102, shoot, animal}, // 292 音痴な怪鳥
    {image(34, 8), whole_grid, 100, 73, fire, spirit}, // 293 終末の影
    {0, cell, 100, 1, none, unknown}, // 294
    {image(45, 5), two_deep, 100, 167, water, unknown}, // 295 きのうの番人
    {45, two_deep, 100, 167, water, unknown}, // 296 あしたの番人
    {0, cell, 100, 1, none, unknown}, // 297
    {image(23, 13), cell, 100, 65, water, human}, // 298 スタッカ
    {image(41, 9), cell, 100, 65, fire, unknown}, // 299 メイド人形
    {image(16, 12), cell, 100, 65, fire, beast}, // 300 庭木の番人
    {image(2, 10), cell, 100, 65, water, spirit}, // 301 つまみ食い幽霊
    {image(12, 16), cell, 100, 130, fire, beast}, // 302 額縁の貴婦人
    {image(26, 9), cell, 100, 130, strike, unknown}, // 303 置き去りの宝箱
    {image(3, 8), two_deep, 100, 130, strike, animal}, // 304 眠らない番犬
    {image(21, 18), cell, 100, 130, strike, human}, // 305 さびた甲冑
    {57, two_deep, 100, 185, fire, unknown}, // 306 別荘のあるじ
    {image(21, 11), cell, 100, 25, strike, human}, // 307 新米剣士
    {image(40, 11), cell, 100, 25, slash, human}, // 308 新米術師
    {image(23, 11), cell, 100, 25, strike, human}, // 309 新米盗っ人
    {image(18, 12), lane, 100, 25, fire, beast}, // 310 寝起きの獣
    {image(2, 11), cell, 100, 25, fire, spirit}, // 311 二度寝の精
    {image(41, 4), cell, 100, 45, water, unknown}, // 312 夜ふかし指揮者
    {image(1, 10), cell, 100, 45, fire, animal}, // 313 夜ふかし合唱団
    {image(38, 11), two_deep, 100, 45, rock, spirit}, // 314 フトンガフットンダ
    {image(25, 10), two_deep, 100, 45, wood, spirit}, // 315 アルミカンミカン
    {image(24, 19), two_deep, 100, 45, wood, spirit}, // 316 カチカチ頭
    {image(17, 19), lane, 100, 65, shoot, animal}, // 317 コチコチ甲羅
    {image(29, 14), cell, 100, 65, strike, human}, // 318 船長 ドンブラコ
    {image(10, 10), cell, 100, 65, fire, animal}, // 319 航海士オウム
    {image(4, 9), cell, 100, 65, strike, animal}, // 320 密航者ニャー
    {image(19, 11), lane, 100, 65, shoot, beast}, // 321 大胸筋
    {image(19, 12), lane, 100, 90, shoot, beast}, // 322 上腕二頭筋
    {image(19, 13), lane, 100, 90, rock, beast}, // 323 腹直筋
    {image(15, 13), cell, 100, 90, slash, beast}, // 324 ゆらゆら
    {image(38, 9), two_deep, 100, 90, rock, spirit}, // 325 ふわふわ
    {image(43, 14), cell, 100, 90, slash, beast}, // 326 焼き芋の精
    {image(27, 10), cell, 100, 115, water, unknown}, // 327 栗ごはんの精
    {image(44, 15), lane, 100, 115, strike, beast}, // 328 大盛りの精
    {image(20, 11), whole_grid, 100, 115, rock, beast}, // 329 さみしがりヒュドラ
    {image(33, 12), lane, 100, 115, wood, spirit}, // 330 センター
    {image(12, 11), cell, 100, 115, shoot, beast}, // 331 ダンス担当
    {image(12, 15), cell, 100, 150, shoot, beast}, // 332 笑顔担当
    {image(34, 16), two_deep, 100, 150, water, spirit}, // 333 プロデューサー
    {image(41, 6), cell, 100, 150, fire, unknown}, // 334 自称いもうと
    {image(41, 2), cell, 100, 150, fire, unknown}, // 335 真のいもうと
    {0, cell, 100, 1, none, unknown}, // 336
    {image(0, 15), cell, 100, 400, slash, beast}, // 337 ミツボシプリン
    {image(1, 15), cell, 100, 400, shoot, animal}, // 338 ミツボシバット
    {image(21, 16), two_deep, 100, 400, shoot, human}, // 339 ミツボシナイト
    {image(5, 15), cell, 100, 600, wood, animal}, // 340 イツツボシフィッシュ
    {image(9, 15), cell, 100, 600, slash, animal}, // 341 イツツボシトード
    {image(20, 15), whole_grid, 100, 600, rock, beast}, // 342 イツツボシヒュドラ
    {image(4, 16), cell, 100, 800, shoot, animal}, // 343 ナナツボシキャット
    {image(13, 15), cell, 100, 800, fire, beast}, // 344 ナナツボシビー
    {image(23, 15), cell, 100, 800, strike, human}, // 345 ナナツボシバンディット
    {0, cell, 100, 1, none, unknown}, // 346
    {image(15, 11), cell, 100, 300, fire, beast}, // 347 花見客
    {image(16, 11), cell, 100, 300, fire, beast}, // 348 花見奉行
    {image(29, 15), cell, 130, 400, strike, human}, // 349 ミツボシ将軍
    {image(17, 10), lane, 100, 500, shoot, animal}, // 350 海の家のヌシ
    {image(37, 11), two_deep, 100, 500, fire, spirit}, // 351 かき氷の精
    {image(42, 14), cell, 100, 500, water, spirit}, // 352 焼きそば番長
    {image(36, 15), lane, 100, 600, wood, animal}, // 353 イツツボシ将軍
    {image(18, 10), lane, 100, 700, water, beast}, // 354 食欲の化身
    {image(45, 14), two_deep, 100, 700, water, unknown}, // 355 読書の化身
    {image(41, 10), cell, 100, 700, water, unknown}, // 356 芸術の化身
    {image(35, 15), two_deep, 160, 800, rock, beast}, // 357 ナナツボシ将軍
    {image(4, 15), cell, 100, 900, fire, animal}, // 358 こたつのヌシ
    {image(15, 10), cell, 100, 900, fire, beast}, // 359 みかん番
    {image(23, 13), cell, 100, 999, water, human}, // 360 スタッカ
    {55, two_deep, 100, 999, slash, unknown}, // 361 ウ＝ケーツケ
    {image(42, 18), cell, 100, 185, slash, spirit}, // 362 忘れた朝
    {image(42, 4), cell, 100, 185, water, spirit}, // 363 忘れた昼
    {image(42, 10), cell, 100, 185, wood, spirit}, // 364 忘れた夕
    {image(38, 8), two_deep, 100, 185, fire, spirit}, // 365 忘れた夜
    {image(30, 8), two_deep, 100, 1000, wood, beast}, // 366 陸死の翼
    {image(18, 8), lane, 100, 1000, rock, beast}, // 367 陸死の角
    {image(35, 8), two_deep, 100, 1000, shoot, beast}, // 368 陸死の爪
    {image(32, 8), whole_grid, 100, 1200, shoot, beast}, // 369 陸死の王
    {image(5, 13), cell, 100, 1000, shoot, animal}, // 370 海死のヒレ
    {image(36, 16), lane, 100, 1000, rock, animal}, // 371 海死の足
    {image(33, 8), lane, 100, 1000, strike, spirit}, // 372 海死の歌
    {image(20, 8), whole_grid, 100, 1200, shoot, beast}, // 373 海死の王
    {55, two_deep, 100, 100, slash, unknown}, // 374 給仕神 受付嬢
    {0, cell, 100, 1, none, unknown}, // 375
    {image(42, 15), cell, 100, 157, water, spirit}, // 376 光の残り火
    {image(42, 8), cell, 100, 157, slash, spirit}, // 377 影の残り火
    {0, cell, 100, 1, none, unknown}, // 378
    {56, cell, 100, 167, fire, unknown}, // 379 ゼツの影
    {image(56, 1), cell, 100, 167, rock, unknown}, // 380 メツの影
    empty, empty, empty, empty, empty, empty, empty, empty, empty, empty, // 381 to 390
    empty, empty, empty, empty, empty, empty, empty, empty, empty, // 391 to 399
    {0, cell, 100, 100, fire, unknown}, // 400 お試し：火
    {1, cell, 100, 100, water, unknown}, // 401 お試し：水
    {2, cell, 100, 100, wood, unknown}, // 402 お試し：木
    {3, cell, 100, 100, rock, unknown}, // 403 お試し：岩
    {4, cell, 100, 100, slash, unknown}, // 404 お試し：斬
    {5, cell, 100, 100, strike, unknown}, // 405 お試し：打
    {6, cell, 100, 100, shoot, unknown}, // 406 お試し：射
}};

// The row index is the level, so the order of the rows matters and the LV notes must agree with
// it: level 5 is {170, 47, 44, 42, 14, 31, 72, 123}. Only 0 to 99 may be used as an index, yet
// monster_dat_tbl2 has levels up to 1200, and monster 9 already stands at 159; operator[] does not
// check, so compare the level first. From level 1 on, DEF is 39 + level and MDEF is 9 + level,
// which at level 50 makes 89 and 59; level 0 repeats the two values of level 1. The largest entry,
// 17679, fits a short, which ends at 32767.
constexpr std::array<std::array<short, 8>, 100> emy_stat_tbl{{
    // HP, STR, DEF, MND, MDEF, SPD, EXP, GOLD
    {   11,   11,  40,   10,  10,  15,     5,   20}, // LV 0
    {   80,   25,  40,   22,  10,  15,     6,   21}, // LV 1
    {  100,   31,  41,   27,  11,  19,     9,   43}, // LV 2
    {  122,   36,  42,   33,  12,  23,    18,   65}, // LV 3
    {  145,   42,  43,   38,  13,  27,    40,   98}, // LV 4
    {  170,   47,  44,   42,  14,  31,    72,  123}, // LV 5
    {  204,   52,  45,   46,  15,  35,   114,  145}, // LV 6
    {  245,   57,  46,   51,  16,  39,   106,  165}, // LV 7
    {  291,   63,  47,   56,  17,  43,   145,  185}, // LV 8
    {  341,   69,  48,   61,  18,  47,   167,  203}, // LV 9
    {  392,   75,  49,   67,  19,  51,   191,  221}, // LV 10
    {  445,   82,  50,   73,  20,  55,   215,  238}, // LV 11
    {  500,   89,  51,   80,  21,  59,   237,  253}, // LV 12
    {  559,   97,  52,   87,  22,  63,   259,  268}, // LV 13
    {  619,  106,  53,   95,  23,  67,   281,  281}, // LV 14
    {  683,  114,  54,  103,  24,  71,   304,  295}, // LV 15
    {  749,  123,  55,  111,  25,  75,   328,  309}, // LV 16
    {  818,  133,  56,  119,  26,  79,   353,  324}, // LV 17
    {  889,  142,  57,  128,  27,  83,   381,  341}, // LV 18
    {  963,  151,  58,  136,  28,  87,   413,  359}, // LV 19
    { 1040,  161,  59,  145,  29,  91,   448,  380}, // LV 20
    { 1123,  171,  60,  154,  30,  95,   490,  406}, // LV 21
    { 1214,  181,  61,  163,  31,  99,   540,  439}, // LV 22
    { 1310,  192,  62,  173,  32, 103,   599,  474}, // LV 23
    { 1409,  203,  63,  183,  33, 108,   665,  508}, // LV 24
    { 1507,  213,  64,  192,  34, 112,   739,  539}, // LV 25
    { 1604,  223,  65,  201,  35, 116,   825,  565}, // LV 26
    { 1702,  232,  66,  210,  36, 121,   928,  590}, // LV 27
    { 1802,  242,  67,  219,  37, 125,  1045,  613}, // LV 28
    { 1906,  251,  68,  228,  38, 130,  1173,  637}, // LV 29
    { 2016,  262,  69,  238,  39, 134,  1310,  661}, // LV 30
    { 2132,  273,  70,  249,  40, 138,  1461,  686}, // LV 31
    { 2254,  285,  71,  259,  41, 143,  1632,  710}, // LV 32
    { 2380,  297,  72,  271,  42, 147,  1818,  734}, // LV 33
    { 2509,  310,  73,  283,  43, 152,  2016,  758}, // LV 34
    { 2643,  323,  74,  295,  44, 156,  2224,  782}, // LV 35
    { 2779,  337,  75,  307,  45, 160,  2437,  807}, // LV 36
    { 2918,  351,  76,  320,  46, 165,  2653,  833}, // LV 37
    { 3059,  365,  77,  333,  47, 169,  2867,  861}, // LV 38
    { 3202,  379,  78,  346,  48, 174,  3077,  891}, // LV 39
    { 3345,  394,  79,  360,  49, 178,  3279,  923}, // LV 40
    { 3490,  409,  80,  374,  50, 183,  3473,  960}, // LV 41
    { 3638,  425,  81,  389,  51, 187,  3663, 1002}, // LV 42
    { 3788,  442,  82,  405,  52, 192,  3851, 1048}, // LV 43
    { 3941,  459,  83,  421,  53, 196,  4037, 1097}, // LV 44
    { 4096,  477,  84,  437,  54, 201,  4225, 1148}, // LV 45
    { 4254,  494,  85,  454,  55, 205,  4417, 1199}, // LV 46
    { 4414,  512,  86,  470,  56, 210,  4612, 1249}, // LV 47
    { 4577,  530,  87,  487,  57, 215,  4815, 1296}, // LV 48
    { 4742,  547,  88,  503,  58, 219,  5025, 1339}, // LV 49
    { 4910,  564,  89,  519,  59, 224,  5246, 1376}, // LV 50
    { 5081,  581,  90,  535,  60, 229,  5487, 1409}, // LV 51
    { 5256,  597,  91,  550,  61, 233,  5753, 1440}, // LV 52
    { 5434,  614,  92,  566,  62, 238,  6036, 1470}, // LV 53
    { 5616,  630,  93,  581,  63, 243,  6330, 1498}, // LV 54
    { 5800,  647,  94,  596,  64, 247,  6627, 1526}, // LV 55
    { 5986,  663,  95,  612,  65, 252,  6920, 1552}, // LV 56
    { 6174,  680,  96,  627,  66, 257,  7202, 1706}, // LV 57
    { 6365,  696,  97,  642,  67, 261,  7467, 1618}, // LV 58
    { 6556,  713,  98,  658,  68, 266,  7706, 1626}, // LV 59
    { 6748,  729,  99,  673,  69, 271,  7913, 1650}, // LV 60
    { 6941,  746, 100,  689,  70, 276,  8090, 1673}, // LV 61
    { 7136,  762, 101,  705,  71, 281,  8245, 1696}, // LV 62
    { 7332,  779, 102,  721,  72, 286,  8386, 1717}, // LV 63
    { 7530,  796, 103,  737,  73, 291,  8516, 1737}, // LV 64
    { 7730,  813, 104,  753,  74, 296,  8641, 1758}, // LV 65
    { 7932,  830, 105,  769,  75, 301,  8766, 1778}, // LV 66
    { 8137,  846, 106,  784,  76, 306,  8897, 1799}, // LV 67
    { 8345,  861, 107,  799,  77, 311,  9038, 1820}, // LV 68
    { 8555,  877, 108,  814,  78, 315,  9194, 1842}, // LV 69
    { 8769,  891, 109,  827,  79, 320,  9371, 1865}, // LV 70
    { 8986,  905, 110,  840,  80, 325,  9573, 1890}, // LV 71
    { 9205,  918, 111,  852,  81, 329,  9800, 1915}, // LV 72
    { 9427,  931, 112,  864,  82, 334, 10048, 1941}, // LV 73
    { 9653,  943, 113,  875,  83, 338, 10313, 1969}, // LV 74
    { 9881,  956, 114,  887,  84, 342, 10591, 1996}, // LV 75
    {10112,  968, 115,  898,  85, 347, 10879, 2024}, // LV 76
    {10348,  979, 116,  908,  86, 351, 11174, 2052}, // LV 77
    {10586,  991, 117,  919,  87, 355, 11472, 2080}, // LV 78
    {10829, 1003, 118,  930,  88, 360, 11769, 2108}, // LV 79
    {11075, 1014, 119,  940,  89, 364, 12062, 2135}, // LV 80
    {11329, 1025, 120,  950,  90, 368, 12358, 2162}, // LV 81
    {11591, 1036, 121,  960,  91, 373, 12665, 2188}, // LV 82
    {11860, 1047, 122,  970,  92, 377, 12980, 2214}, // LV 83
    {12135, 1058, 123,  980,  93, 382, 13301, 2240}, // LV 84
    {12412, 1068, 124,  990,  94, 386, 13625, 2266}, // LV 85
    {12689, 1079, 125,  999,  95, 390, 13949, 2293}, // LV 86
    {12965, 1089, 126, 1009,  96, 395, 14271, 2320}, // LV 87
    {13238, 1100, 127, 1018,  97, 399, 14588, 2347}, // LV 88
    {13505, 1110, 128, 1028,  98, 404, 14897, 2376}, // LV 89
    {13765, 1121, 129, 1038,  99, 408, 15196, 2405}, // LV 90
    {14017, 1132, 130, 1048, 100, 412, 15486, 2436}, // LV 91
    {14265, 1143, 131, 1058, 101, 417, 15769, 2467}, // LV 92
    {14510, 1153, 132, 1068, 102, 421, 16047, 2500}, // LV 93
    {14752, 1164, 133, 1078, 103, 426, 16321, 2534}, // LV 94
    {14991, 1175, 134, 1088, 104, 430, 16592, 2568}, // LV 95
    {15230, 1186, 135, 1098, 105, 435, 16863, 2602}, // LV 96
    {15469, 1196, 136, 1108, 106, 439, 17133, 2636}, // LV 97
    {15709, 1207, 137, 1118, 107, 444, 17405, 2670}, // LV 98
    {15951, 1218, 138, 1128, 108, 448, 17679, 2704}, // LV 99
}};
// clang-format on
constexpr std::array<float, 8> emy_lv100_parameter{180.0f, 12.0f, 0.5f, 4.0f, 0.4f, 3.15f, 25.0f, 36.0f};

// Read by position, 0 to 3. This table and the four below it have four entries each, so an index
// that is valid for one is valid for all of them, and a fifth entry in one alone would end that.
// operator[] does not check the index, so it has to be in range beforehand. Too many values in the
// braces stop the build, but too few pass, and the rest become 0. Position 1 holds 100 in all five
// tables; here the steps around it grow, from 40 to 50 to 110.
constexpr std::array<short, 4> game_lv_late{60, 100, 150, 260};
// Flatter than game_lv_late at both ends: position 0 has 70 instead of 60, and from position 1 to
// 3 the value grows by 55, where game_lv_late grows by 160. The two agree only at position 1, so
// one cannot stand in for the other.
constexpr std::array<short, 4> game_lv_spd_late{70, 100, 130, 155};
// Equal to game_lv_spd_late at positions 0 and 1, then higher: 140 against 130 at position 2, and
// 160 against 155 at position 3. The tables are separate arrays, so a change to the shared 70 or
// 100 in one of them leaves the other as it was.
constexpr std::array<short, 4> game_lv_def_late{70, 100, 140, 160};
// Positions 0 and 1 both hold 100, so this is the one table of the five that does not start lower
// than its second entry. It follows that a value does not lead back to a single position: a search
// for 100 stops at 0 and never reaches 1. Keep the position itself where it is needed later.
// Compared with game_lv_late it is higher at position 2, 160 against 150, but lower at position 3,
// 230 against 260.
constexpr std::array<short, 4> emy_lv_late{100, 100, 160, 230};
// Starts at 60 as game_lv_late does and has 140 at position 2 as game_lv_def_late does, but
// follows neither throughout: position 3 is 190, between their 260 and 160. Its steps are the most
// even of the five tables, 40, 40 and 50.
constexpr std::array<short, 4> slv_late{60, 100, 140, 190};

// Returns a reference into the table, not a copy. The table lasts as long as the program, so the
// reference may be kept, and nobody has to free it. As the table is a compile-time constant, the
// call works even while other globals are still being constructed. There is no sign of failure: a
// number outside the table gives the row of monster 0, a real monster of level 5, so a caller that
// must notice a bad number has to check it before the call. Unused numbers inside the table are
// not replaced: 385 gives the empty row with level 1.
const Monster& monster_data(long long monster)
{
    // Both bounds are needed, since operator[] checks neither. A negative number would turn into a
    // huge unsigned index, so -1 is sent to row 0 instead, and so is monster_count itself, because
    // the last row is monster_count - 1. The test is made on the full long long, before the value
    // becomes an index, so a very large number cannot be cut down to one that looks valid. A
    // number in range passes unchanged: 9 gives the row with level 159. Row 0 must therefore stay
    // a complete entry, as it also answers for each number that is out of range.
    return monster_dat_tbl2[monster >= 0 && monster < monster_count ? monster : 0];
}
