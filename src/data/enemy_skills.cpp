/*
 * Builds, at compile time, the table that tells which skills each monster has: the monster's id
 * picks the row, and a row has five places. The skills are written down once for each run of
 * neighbouring ids, by names that stand for row numbers of the skill table. sets() first marks
 * every place as empty and then lays these rows over it, so a monster that no row covers, such as
 * 10 or the shells 192 to 196, keeps five times no_skill. The order within a row counts, because
 * the thinking programs ask for skills by position, skill_1 to skill_5.
 */
#include "data/enemy_skills.h"

#include "data/enemies.h"
#include "data/list.h"

#include <algorithm>

namespace {

using namespace enemy_skill;

// Monsters from `first` to `last` know the same. The first skill is their mark; large ones and leaders gather strength
// with the fourth and strike with the fifth.
struct Known {
    // Both ends belong to the range: {4, 7, ...} gives the same set to monsters 4, 5, 6 and 7, and
    // a single monster has its id twice, as in {9, 9, ...}. With `first` above `last` the loop in
    // sets() would not run, and the row would vanish without an error. `last` may be 400 at most,
    // the last row of the table. The rows of `known` stand in ascending order and no id is in two
    // of them; keep it so, since the gaps are then easy to see and the order of copying doesn't
    // matter.
    short first, last;
    // Position is meaning here. In btl_emy_act_tbl an entry names skill_3 or skills_4_and_5, not a
    // skill, so swapping two names changes when a monster uses them. For 141 to 143 the fourth is
    // gather_strength, 479, and the fifth brute_force, 477; the turn `four_then_five` relies on
    // that order. Before giving a monster a program that asks for the third, fourth or fifth
    // skill, see that its list is long enough, as what is left out becomes no_skill. More than
    // five don't fit into a row of the table. The names turn into short without a cast because
    // their enum is unscoped.
    List<short, 5> skills;
};

// clang-format off
constexpr Known known[] = {
    // プリン: どついて順番を遅らせ、ふるえて強くなる
    {0, 0, {shove}}, {1, 1, {shove, wobble}}, {2, 2, {shove, wobble}}, {3, 3, {shove, wobble, clods}},
    {4, 7, {shove, jelly_quiver, caramel}}, {8, 8, {shove, jelly_quiver, caramel}},
    {9, 9, {shove, jelly_quiver, caramel, burning_breath}},
    // バット: 気を散らし、のちに血を吸う
    {11, 11, {bite}}, {12, 12, {bite, distract}}, {13, 14, {bite, distract, wing_beats}},
    {15, 16, {bite, distract, sucking_dark}}, {17, 19, {bite, distract, sucking_dark, wing_beats}},
    // ゴースト: 泣いて力をうばう。打っても半分しか効かない
    {21, 23, {sucking_dark, sobbing, scare}}, {24, 26, {sucking_dark, sobbing, hush, unseen_hand}},
    // チンチラ: 仲間の毛づくろいをする
    {28, 28, {flail, groom}}, {29, 31, {flail, groom, cutting_wind}},
    {32, 35, {flail, groom, cutting_wind, encourage}},
    // キャット: にらんで待ち、打たれたら返す
    {37, 40, {scratch, stare_back, charge}}, {41, 44, {scratch, stare_back, charge, full_sleep}},
    // フィッシュ: 水で足を止め、群れで高波を起こす
    {46, 46, {squirt}}, {47, 51, {squirt, fin_blow, tall_wave}}, {52, 54, {squirt, fin_blow, tall_wave, bubble_jail}},
    // リザード: うろこを固めて息を吐く
    {56, 57, {tail_blow, harden, burning_breath}}, {58, 58, {tail_blow, harden, freezing_breath}},
    {59, 60, {tail_blow, harden, burning_breath, horn_stab}},
    // スネーク: 毒と巻きつき
    {62, 65, {coil, poison_sting, glare}},
    // ボーン: 古い武器と呪い
    {67, 68, {old_sword, whispered_curse, volley}}, {69, 70, {old_sword, whispered_curse, volley, great_axe}},
    // トード: 泥で足を取る。大きな池のものは、仲間の人形を呼ぶ
    {72, 72, {squirt}}, {73, 73, {mud, press_down}}, {74, 80, {mud, press_down, squirt}},
    // バード: 足をならしてから、つつき回す
    {82, 82, {peck}}, {83, 87, {peck, warm_up, cutting_wind}}, {88, 90, {peck, warm_up, cutting_wind, wing_beats}},
    // スパイダー: 糸でしばってから刺す
    {92, 95, {poison_sting, sticky_thread, coil}}, {96, 99, {poison_sting, sticky_thread, coil, melt_armour}},
    // バタフライ: しびれる花粉
    {101, 101, {leaf_shower, pollen}}, {102, 104, {leaf_shower, pollen, mist_veil}},
    {105, 106, {leaf_shower, pollen, mist_veil, lullaby}},
    // ビー: 数が多いほど強い
    {108, 110, {poison_sting, swarm, whistle_hurry}}, {111, 112, {poison_sting, swarm, whistle_hurry, melt_armour}},
    // フラワー: 根を張って治る
    {114, 114, {seed_shower, full_sleep, green_whip}}, {115, 116, {seed_shower, full_sleep, green_whip, pollen}},
    // マッシュ: 毒と眠り
    {118, 121, {toadstool_spores, lullaby, toadstool_dream}},
    {122, 124, {toadstool_spores, lullaby, toadstool_dream, groom}},
    // ツリー: 長く黙って、倒れてくる
    {126, 127, {drop_nuts, green_whip, fell_tree}}, {128, 132, {drop_nuts, green_whip, fell_tree, fling_thorns}},
    // ヤドカリ: 丸まった間は、武器が通らない
    {134, 135, {pincers, curl_up, shut_lid}}, {136, 139, {pincers, curl_up, shut_lid, tall_wave}},
    // ベヒモス、オーガ、ヒュドラ: 力をためた次の一撃に注意
    {141, 143, {horn_stab, trample, war_cry, gather_strength, brute_force}},
    {144, 146, {horn_stab, trample, war_cry, gather_strength, split_ground}},
    {148, 154, {rough_fist, swing_round, growl, gather_strength, brute_force}},
    {156, 161, {burning_breath, freezing_breath, heavy_air, gather_strength, split_ground}},
    // ナイト: 盾を先に、剣を後に
    {163, 165, {two_swords, stone_of_defence, shield_rush, forte_hammer}},
    {166, 168, {two_swords, stone_of_defence, holy_flash, forte_hammer}},
    // ゴブリン: 仲間を呼び、石を投げる
    {170, 172, {hop_stones, war_cry}}, {173, 174, {hop_stones, war_cry, great_axe}},
    // バンディット: 動くたびに速くなり、荷が重くなる前に逃げる
    {176, 178, {sneak, sweep_legs, rogue_kick}}, {179, 179, {sneak, sweep_legs, rogue_kick, hush}},
    // ゴーレム: かたくて遅い
    {181, 183, {rolling_rock, curl_up, hard_head}}, {184, 185, {rolling_rock, curl_up, hard_head, split_ground}},
    // ボイラー: 追いつめると爆発する
    {187, 190, {leaking_steam, bonfire, ring_of_fire}},
    // 箱とメタル
    {197, 201, {shut_lid, gape, wild_stabs}}, {208, 212, {metal_charge, glare}},

    // ここから、ひとりずつ
    {214, 214, {sand_tongue, sand_whirl, grow, gather_strength, sand_rain}}, // 銀砂喰い
    {215, 215, {press_down, caramel, grow, jelly_quiver, great_leap}}, // プリン大王
    {216, 216, {sneak, sweep_legs}}, // シングレットＡ
    {217, 217, {peck, cutting_wind, horn_stab, wing_beats, flail}}, // ランタグリフォン
    {218, 218, {peck}}, // コグリフォン
    {219, 219, {sandstorm, cutting_wind, curl_up, gather_strength, rockslide}}, // 大砂嵐
    {220, 220, {cutting_wind}}, // 小砂嵐
    {221, 221, {staccato, sweep_legs, sneak, gather_strength, two_swords}}, // スタッカ
    {222, 223, {sneak, rogue_kick, sweep_legs}}, // シングレットＢ、Ｃ
    {224, 224, {leaf_shower, mist_veil, salve, chorus, spring_storm}}, // まゆの姫
    {225, 225, {sticky_thread, flail, press_down}}, // まゆ守りＡ
    {226, 226, {melt_armour, flail, press_down}}, // まゆ守りＢ
    {227, 227, {poison_sting, flail, press_down}}, // まゆ守りＣ
    {228, 228, {staccato, two_swords, sneak, gather_strength, swift_stabs}}, // スタッカ
    {229, 229, {long_song, discord, chorus, hush, wet_score}}, // グリッサ
    {230, 230, {rolling_rock, curl_up, clods, gather_strength, hard_head}}, // 土塊のゴーレム
    {231, 231, {rough_fist, swing_round, stare_back, gather_strength, throw_hammer}}, // 番人 ウッホ
    {232, 232, {green_whip, leaf_shower, full_sleep, gather_strength, fell_tree}}, // 森のヌシ
    {233, 233, {charge, freezing_breath, warm_up, gather_strength, trample}}, // 雪わたりの獣
    {234, 234, {hailstones, freezing_breath, harden}}, // 氷塊の精
    {235, 235, {parting_song, silent_scream, mist_veil, salve, long_song}}, // 霧の歌姫
    {236, 236, {echo, discord, scare}}, {237, 237, {echo, sobbing, scare}}, // 霧の奏者
    {238, 238, {echo, hush, scare}},
    {239, 239, {echo, parting_song, clock_backwards}}, // ソプラノ人形
    {240, 240, {storm_of_scores, discord, whistle_hurry, chorus, cracked_bell}}, // 指揮者人形
    {241, 241, {echo, long_song, distract}}, // テノール人形
    {242, 242, {echo, salve, chorus}}, // アルト人形
    {243, 243, {echo, forte_hammer, pierce_armour}}, // バス人形
    {244, 244, {spear_wall, freezing_breath, shield_rush, gather_strength, winter_stars}}, // 冬神の門番
    {245, 245, {magic_ball, dark_wave, encourage, gather_strength, judgement}}, // 首領 サルヴァード
    {246, 246, {sneak, rogue_kick, hush}}, {247, 247, {sneak, sweep_legs, salve}}, // シングレットＤ、Ｅ
    {248, 248, {rolling_rock, curl_up, clods, gather_strength, split_ground}}, // 土塊のゴーレム
    {249, 249, {staccato, swift_stabs, sneak, war_cry, two_swords}}, // スタッカ
    {250, 250, {bite, rolling_rock, howl, return_pebbles}}, // 岩番犬
    {251, 251, {holy_flash, shield_rush, stone_of_defence, gather_strength, forte_hammer}}, // 聖騎士長 マルカート
    {252, 252, {holy_flash, shield_rush, lick_wounds}}, // 教団の聖騎士
    {253, 253, {holy_flash, wild_stabs, stone_of_strength}},
    {254, 254, {holy_flash, forte_hammer, war_cry, gather_strength, swift_stabs}}, // 聖騎士長 マルカート
    {255, 255, {spear_wall, pierce_armour, growl}}, // 教団の槍兵
    {256, 256, {magic_ball, magic_rain, church_hymn, salve}}, // 教団の術兵
    {257, 257, {pincers, tall_wave, slippery_skin, mirror_shell, shut_lid}}, // サマイワヤドカリ
    {258, 258, {fireball, ring_of_fire, drought, hot_wind}}, // 試し火の精
    {259, 259, {coil, poison_sting, glare, gather_strength, half_swallow}}, // ベノの大蛇
    {260, 260, {judgement, chains_of_light, church_hymn, gather_strength, royal_wrath}}, // 大神官 フェルマ
    {261, 261, {swift_stabs, two_swords, back_of_blade}}, // 聖剣
    {262, 262, {swift_stabs, clock_backwards, back_of_blade}},
    {263, 263, {staccato, church_hymn, chorus}}, {264, 264, {staccato, heavy_air, forte_hammer}},
    {265, 265, {tall_wave, electric_eel, heavy_air, gather_strength, fin_blow}}, // 黒潮のヌシ
    {266, 266, {coil, flail, press_down}}, {267, 267, {coil, flail, squirt}}, // 黒潮の腕
    {268, 268, {burning_breath, hush, melt_armour, gather_strength, ring_of_fire}}, // 忘却の竜
    {269, 269, {spring_storm, full_sleep, salve}}, // 墓守
    {270, 270, {summer_thunder, war_cry, ring_of_fire}},
    {271, 271, {autumn_lightning, melt_armour, rockslide}},
    {272, 272, {winter_stars, clock_backwards, freezing_breath}},
    {273, 273, {gear_beam, clock_backwards, rain_of_screws, gather_strength, stopped_clock}}, // 止まった時計番
    {274, 274, {king_blows, king_sword, royal_order, royal_wrath, order_to_fallen}}, // 蝕の女王フェルマ
    {275, 275, {burning_breath, trample, howl, gather_strength, lava_pool}}, // ホロンの母竜
    {276, 276, {tail_blow, burning_breath}}, // ホロンの子竜
    {277, 277, {white_flash, moon_shards, enlightened_word, gather_strength, chains_of_light}}, // 試練の使い
    {278, 278, {shadow_arrow, sucking_dark, dark_wave, gather_strength, crack_in_space}}, // 試練の影
    {279, 279, {spring_storm, seed_shower, full_sleep, call_for_help, round_of_seasons}}, // 春の残響
    {280, 280, {leaf_shower, salve, pollen}}, // 春のこだま
    {281, 281, {summer_thunder, hot_wind, war_cry, gather_strength, drought}}, // 夏の残響
    {282, 282, {autumn_lightning, rockslide, melt_armour, gather_strength, split_ground}}, // 秋の残響
    {283, 283, {winter_stars, hailstones, clock_backwards, gather_strength, hailstorm}}, // 冬の残響
    {284, 284, {last_movement, dance_of_god, beginning_of_end, pause, rondo_of_sand}}, // 第５の神ゼツメツ
    {286, 286, {electric_eel, mud, bubble_jail, gather_strength, tall_wave}}, // オオイカサマ
    {287, 287, {echo, parting_song, salve}}, {288, 288, {echo, wet_score, chorus}}, // 人魚の合唱
    {289, 289, {echo, silent_scream, bubble_jail}},
    {291, 291, {peck, stab_vitals, warm_up, gather_strength, wing_beats}}, // 形見集めの怪鳥
    {292, 292, {silent_scream, discord, peck, tremolo, long_song}}, // 音痴な怪鳥
    {293, 293, {dark_wave, sucking_dark, whispered_curse, gather_strength, last_applause}}, // 終末の影
    {295, 295, {old_tale, clock_backwards, salve, pause}}, // きのうとあした
    {296, 296, {statues, cracked_bell, whistle_hurry, false_oracle}},
    {298, 298, {staccato, two_swords, sneak}}, // スタッカ
    {299, 299, {back_of_blade, salve, stone_of_defence}}, // メイド人形
    {300, 300, {green_whip, crystal_spikes, fell_tree}}, // 庭木の番人
    {301, 301, {half_swallow, lullaby, unseen_hand}}, // つまみ食い幽霊
    {302, 302, {magic_rain, whispered_curse, mirror_shell}}, // 額縁の貴婦人
    {303, 303, {shut_lid, silver_gleam, gape}}, // 置き去りの宝箱
    {304, 304, {bite, howl, scratch}}, // 眠らない番犬
    {305, 305, {old_sword, great_axe, slippery_skin, hard_head}}, // さびた甲冑
    {306, 306, {unseen_hand, crack_in_space, clock_backwards, mist_veil, judgement}}, // 別荘のあるじ
    {307, 307, {old_sword, back_of_blade}}, {308, 308, {magic_ball, salve}}, {309, 309, {sneak, rogue_kick}}, // 新米
    {310, 310, {full_sleep, swing_round, trample}}, // 寝起き、二度寝
    {311, 311, {wave_of_sleep, lullaby, full_sleep}},
    {312, 312, {baton, storm_of_scores, royal_order, chorus, cracked_bell}}, // 夜ふかし指揮者
    {313, 313, {echo}}, // 夜ふかし合唱団
    {314, 314, {press_down, unseen_hand, lullaby, gather_strength, clear_throat}}, // フトンガフットンダ
    {315, 315, {return_pebbles, clods, glare}}, {316, 316, {hard_head}}, // アルミカンミカン、カチカチ頭
    {317, 317, {pincers, curl_up, mirror_shell}}, // コチコチ甲羅
    {318, 318, {metal_charge, great_axe, whistle_hurry, gather_strength, volley}}, // 船長 ドンブラコ
    {319, 319, {peck, distract, whistle_hurry}}, {320, 320, {scratch, sneak, hush}}, // 航海士オウム、密航者ニャー
    {321, 321, {swing_round, glare, brute_force}}, {322, 322, {punches, growl, throw_hammer}}, // 筋肉
    {323, 323, {flail}},
    {324, 324, {toadstool_spores, flickering_fire, lullaby}}, // ゆらゆら、ふわふわ
    {325, 325, {flickering_fire, mist_veil, white_flash}},
    {326, 326, {fireball, caramel, mud}}, {327, 327, {drop_nuts, fling_thorns, shut_lid}}, // 秋の味
    {328, 328, {half_swallow, press_down, grow, war_cry, great_leap}}, // 大盛りの精
    {329, 329, {burning_breath, freezing_breath, sobbing, salve, heavy_air}}, // さみしがりヒュドラ
    {330, 330, {echo, long_song, chorus, encourage, baton}}, {331, 331, {echo, two_swords, warm_up}}, // 歌い手たち
    {332, 332, {echo, white_flash, salve}}, {333, 333, {clear_throat, whistle_hurry, royal_order}},
    {334, 334, {enlightened_word, false_oracle, hush, gather_strength, smile}}, // いもうと
    {335, 335, {twins_game, first_step, white_flash}},
    {337, 337, {shove, jelly_quiver, caramel}}, {338, 338, {bite, distract, sucking_dark}}, // 星の魔物
    {339, 339, {two_swords, stone_of_defence, holy_flash, forte_hammer}},
    {340, 340, {squirt, fin_blow, tall_wave}}, {341, 341, {mud, press_down, toadstool_spores}},
    {342, 342, {burning_breath, freezing_breath, hailstorm, gather_strength, split_ground}},
    {343, 343, {scratch, stare_back, charge}}, {344, 344, {poison_sting, swarm, moon_shards, melt_armour}},
    {345, 345, {sneak, staccato, hush}},
    {347, 347, {clear_throat, scare, flail}}, {348, 348, {fell_tree, war_cry, royal_order}}, // 花見
    {349, 349, {spear_wall, holy_flash, encourage, gather_strength, king_sword}}, // ミツボシ将軍
    {350, 350, {pincers, tall_wave, slippery_skin, drought}}, // 海の家のヌシ
    {351, 351, {hailstones, freezing_breath, salve}}, {352, 352, {fireball, ring_of_fire, war_cry}},
    {353, 353, {electric_eel, tall_wave, wet_score, gather_strength, king_sword}}, // イツツボシ将軍
    {354, 354, {half_swallow, press_down, grow, full_sleep, great_leap}}, // 食欲の化身
    {355, 355, {echo, false_oracle, hush}}, {356, 356, {flickering_fire, storm_of_scores, glare}},
    {357, 357, {tail_blow, stamp_ground, war_cry, gather_strength, king_sword}}, // ナナツボシ将軍
    {358, 358, {scratch, stare_back, wave_of_sleep, full_sleep, press_down}}, // こたつ
    {359, 359, {hop_stones, drop_nuts, salve}},
    {360, 360, {staccato, swift_stabs, sneak, war_cry, two_swords}}, // スタッカ
    {361, 361, {queue_number, smile, false_oracle, gather_strength, sigh_of_gods}}, // ウ＝ケーツケ
    {362, 362, {spring_storm, white_flash, pollen}}, {363, 363, {summer_thunder, hot_wind, drought}}, // 忘れた一日
    {364, 364, {autumn_lightning, melt_armour, dark_wave}},
    {365, 365, {winter_stars, wave_of_sleep, freezing_breath}},
    {366, 366, {wing_beats, stab_vitals, volley, war_cry}}, // 陸死
    {367, 367, {horn_stab, charge, king_blows, gather_strength}},
    {368, 368, {tail_blow, two_swords, ancient_fist, stamp_ground}},
    {369, 369, {ancient_fist, burning_breath, ancient_blows, gather_strength, ancient_stamp}},
    {370, 370, {squirt, fin_blow, tall_wave, stone_of_defence}}, // 海死
    {371, 371, {electric_eel, bubble_jail, flail, crystal_spikes}},
    {372, 372, {parting_song, long_song, silent_scream, bell_of_end}},
    {373, 373, {burning_breath, freezing_breath, hailstorm, gather_strength, ancient_blows}},
    {374, 374, {watch}}, // 給仕神 受付嬢
    {376, 376, {fireball, summer_thunder, stone_of_strength}}, // 残り火
    {377, 377, {shadow_arrow, sucking_dark, mist_veil}},
    {379, 379, {twins_game, first_step, beam_of_staves, pause, order_to_fallen}}, // ゼツの影
    {380, 380, {twins_game, last_step, bell_of_end, false_oracle, beginning_of_end}}, // メツの影
    {400, 400, {watch}}, // お試し：火
};
// clang-format on

consteval std::array<std::array<short, 5>, 401> sets()
{
    // The local array hides the function's own name from here on. It starts without values, which
    // constant evaluation allows only as long as nothing reads a place before it is written, and
    // the finished result may not contain an unwritten one. Its 401 rows are for ids 0 to 400,
    // fewer than monster_count, which is 407; so ids 401 to 406 have no row at all, which is
    // different from an empty one. The size stands here, in the return type, in the definition
    // below and in the declaration in enemies.h, and has to change in all of them together.
    std::array<std::array<short, 5>, 401> sets;
    // This must come before the copying, which writes only as many places as a row of `known` has
    // skills. Monster 11 knows bite alone, so its row ends up as 353, 999, 999, 999, 999, and the
    // four marks come from here. Without this step those places would stay unwritten and the table
    // would no longer compile as a constant. Starting from zeros instead would compile, but 0 is
    // not the mark for an empty place, and whoever looks for no_skill would take it for a skill.
    for (auto& set : sets) set.fill(no_skill);
    // Each list is copied from the front of the row, for every id of its range, so the empty
    // places gather at the end. Monster 9 gets shove, jelly_quiver, caramel, burning_breath, which
    // is 352, 445, 446, 404, and keeps one 999. Should two ranges ever overlap, the later one
    // would win only for as many places as it has: a row with one skill laid over one with three
    // would leave the second and third of the older in place. An id above 400 would index past the
    // array, which stops the compiler, as this runs in constant evaluation.
    for (const Known& row : known)
        for (int monster = row.first; monster <= row.last; ++monster)
            std::copy(row.skills.begin(), row.skills.end(), sets[monster].begin());
    // By now all 401 times 5 places, 2005 in number, have a value: a skill from `known` or
    // no_skill. That completeness is what lets the result initialise a constexpr variable. It is
    // returned by value, and since the function is consteval, the loops above cost nothing while
    // the game runs and the function can't be called with anything known only then. A change of a
    // monster's skills therefore needs this file compiled again.
    return sets;
}

}

// A constexpr variable at namespace scope is const and would be visible in this file alone, if
// enemies.h had not declared it extern before; so that include must stay, even if nothing else
// here seemed to need it. The value is fixed at compile time, so other tables and start-up code
// can read it without waiting for its turn to be initialised. Index it by monster id, 0 to 400,
// and check the range first where an id can be as high as monster_count allows. A place may hold
// no_skill, so test for it before using the number as a row of the skill table.
constexpr std::array<std::array<short, 5>, 401> monster_skill_tbl = sets();
