/*
 * Holds the table of skills and the smaller tables that go with it, and answers two questions
 * about a skill: what its row is and under which battle command it falls. The big table is written
 * out once, and the names and motion types are worked out from it or from a short list of ranges
 * while compiling, so nothing has to be set up at run time. A skill's number is its index, and it
 * ties these tables to each other and to the description texts. Lookups go through skill_data,
 * which puts one fixed row in place of a number outside the table.
 */
#include "data/skills.h"

#include "core/table.h"

#include <algorithm>

namespace {

// clang-format off
consteval std::array<Skill, 557> skills()
{
    using namespace skill_element;
    using namespace skill_type;
    using namespace skill_range;
    using namespace skill_effect;
    // The comment after a row is its number; inserting or removing one shifts those after it, and
    // stat_skills, motions, bskillTypeTbl and the descriptions' own lines would then point at the
    // wrong skills. What power and the values mean depends on the effect: spd_up reads power in
    // steps of 15, critical reads the first value as per cent, summon reads it as the kind of
    // doll, so 0 is a real entry there, and more_hits adds the third value to the hits. Unused
    // values are mostly -1. The four namespaces are open together, so a name used here must be in
    // only one.
    return {{
    // level, cool time, element, type, range, hits, recoil, power, two effects, their three values, name
    // イビルハンター
    { 1,  2, slash,  physical,        two_wide,          1,  50,  160, critical,          none,            20,  -1,    0, u"退魔斬り"}, // 0
    { 1,  3, slash,  physical_hits,   one,               6,  50,   30, user_spd_up,       none,            -1,  15,    0, u"疾風六連"}, // 1
    { 1,  3, slash,  physical,        one,               1,  50,  185, slays_beasts,      none,            30,  -1,    0, u"魔獣断ち"}, // 2
    { 8,  5, slash,  physical,        cross,             1,  50,  175, def_down,          none,            15,  -1,    0, u"十字聖斬"}, // 3
    {12,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"魔狩りの心得"}, // 4
    {20,  8, slash,  physical,        lane,              1,  80,  280, slays_beasts,      critical,        50,  -1,    0, u"破邪の一閃"}, // 5
    // 火守り師
    { 1,  2, fire,   magic,           one,               1,  50,  180, none,              none,            -1,  -1,    0, u"ともし火"}, // 6
    { 4,  3, fire,   support,         square,            1,  50,   15, def_up,            mnd_up,           0,  -1,    0, u"火守りの輪"}, // 7
    { 8,  0, fire,   passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"火よけの心得"}, // 8
    {12,  5, fire,   magic,           square,            1,  50,  185, str_down,          none,            15,  -1,    0, u"かがり火"}, // 9
    {16,  0, fire,   passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"ぬくもりの守り"}, // 10
    {20,  8, fire,   magic,           all,               1,  80,  210, none,              none,            -1,  -1,    0, u"大灯台の炎"}, // 11
    // フィッシャーマン
    { 1,  2, shoot,  physical,        lane,              1,  50,  130, hits_aimed,        none,            25,  -1,    0, u"モリ投げ"}, // 12
    { 4,  3, plain,  support,         one,               1,  50,    0, summon,            is_magic,         0,  -1,    0, u"疑似餌投げ"}, // 13
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"朝まずめ"}, // 14
    {12,  5, water,  physical,        two_wide,          1,  50,  220, spd_down,          none,            15,  -1,    0, u"寄せ波の網"}, // 15
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"大物ねらい"}, // 16
    {20,  8, water,  physical,        one,               1,  80,  360, critical,          none,            40,  -1,    0, u"一本釣り"}, // 17
    // グロウソルジャー
    { 1,  2, slash,  physical,        one,               1,  50,  160, slays_spirits,     none,            30,  -1,    0, u"残光剣"}, // 18
    { 4,  3, slash,  physical,        rank,              1,  50,  160, none,              none,            -1,  -1,    0, u"月明かりの太刀"}, // 19
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"光の足さばき"}, // 20
    {12,  5, plain,  support,         user,              1,  50,   30, spd_up,            none,            -1,  -1,    0, u"光走り"}, // 21
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"ホタルの構え"}, // 22
    {20,  8, slash,  physical,        square,            1,  80,  250, slays_spirits,     none,            50,  -1,    0, u"夜明けの大剣"}, // 23
    // 夜継ぎ師
    { 1,  2, plain,  magic,           two_wide,          1,  50,  150, none,              none,            -1,  -1,    0, u"夜のとばり"}, // 24
    { 4,  3, plain,  magic,           one,               1,  50,  195, seal,              none,            30,  -1,    0, u"宵闇の針"}, // 25
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"長い夜"}, // 26
    {12,  5, plain,  hindrance,       square,            1,  50,    0, str_down,          def_down,        15,  15,    0, u"夜ふかしの呪文"}, // 27
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"夜なべ仕事"}, // 28
    {20,  8, plain,  magic,           all,               1,  80,  195, mnd_down,          none,            15,  -1,    0, u"極夜"}, // 29
    // ドリームガイド
    { 1,  2, plain,  magic_random,    all,               3,  50,   45, more_hits,         none,            -1,  -1,    4, u"ひつじの行進"}, // 30
    { 4,  3, plain,  magic_random,    all,               2,  50,   50, more_hits,         none,            -1,  -1,    6, u"寝返りの嵐"}, // 31
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"二度寝"}, // 32
    {12,  5, plain,  support,         one,               1,  50,    0, summon,            is_magic,         1,  -1,    0, u"バクを呼ぶ夢"}, // 33
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             8,  -1,    0, u"寝ぼけ回避"}, // 34
    {20,  8, plain,  support,         square,            1,  80,    0, barrier,           is_magic,        -1,  -1,    0, u"夢のかけぶとん"}, // 35
    // エクソシスナイト
    { 1,  3, slash,  physical,        one,               1,  50,  240, strip_ups,         none,            -1,  -1,    0, u"魔祓い斬り"}, // 36
    { 4,  4, slash,  physical,        two_wide,          1,  50,  240, slays_spirits,     none,            30,  -1,    0, u"聖水の刃"}, // 37
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"悪霊退散"}, // 38
    {12,  8, slash,  physical_hits,   rank,              4,  50,  105, none,              none,            -1,  -1,    0, u"連祷剣"}, // 39
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"騎士団の号令"}, // 40
    {20, 12, slash,  physical,        square,            1,  80,  380, knock_out,         none,            15,  -1,    0, u"終わりの祈り斬り"}, // 41
    // スターライティスト
    { 1,  3, plain,  magic,           one,               1,  50,  270, none,              none,            -1,  -1,    0, u"一番星"}, // 42
    { 4,  4, plain,  support,         user,              1,  50,   15, all_up,            none,            -1,  -1,    0, u"星の加護"}, // 43
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"流れ星のひと突き"}, // 44
    {12,  8, rock,   magic_random,    all,               5,  50,   80, more_hits,         none,            -1,  -1,    3, u"流星群"}, // 45
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"こだま星"}, // 46
    {20, 12, fire,   magic,           two_ranks,         1,  80,  360, delay,             none,            -1,  -1,   99, u"真夏の大三角"}, // 47
    // ナイトメアダイバー
    { 1,  3, water,  magic,           two_lanes,         1,  50,  160, frostbite,         none,            30,  -1,    0, u"深海の冷気"}, // 48
    { 4,  4, plain,  support,         one,               1,  50,    0, summon,            is_magic,         2,  -1,    0, u"シャチを呼ぶ夢"}, // 49
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"潜水の心得"}, // 50
    {12,  8, plain,  support,         one,               1,  50,   30, revive,            none,            -1,  -1,    0, u"夢からの救出"}, // 51
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  20,    0, u"水圧になれる"}, // 52
    {20, 12, water,  magic,           all,               1,  80,  290, spd_down,          none,            15,  -1,    0, u"底なしのうず"}, // 53
    // クインディバイダー
    { 1,  4, wood,   magic,           square,            1,  50,  270, none,              none,            -1,  -1,    0, u"春神の芽吹き"}, // 54
    { 4,  7, fire,   magic,           square,            1,  50,  290, str_down,          none,            15,  -1,    0, u"夏神の日ざし"}, // 55
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"神降ろしの余韻"}, // 56
    {12, 11, water,  magic,           all,               1,  50,  290, frostbite,         none,            30,  -1,    0, u"冬神の吐息"}, // 57
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            50,  -1,    0, u"神々との縁"}, // 58
    {20, 18, plain,  magic_hits,      all,               5,  80,  115, none,              none,            -1,  -1,    0, u"五神輪舞"}, // 59
    // 忠犬
    { 1,  2, strike, physical,        one,               1,  50,  180, none,              none,            -1,  -1,    0, u"体当たり"}, // 60
    { 1,  3, plain,  support,         user,              1,  50,    0, cover_allies,      none,            -1,  -1,    0, u"おまもりの構え"}, // 61
    { 1,  3, plain,  heal,            one,               1,  50,  500, none,              none,            -1,  -1,    0, u"なめて治す"}, // 62
    { 8,  5, strike, physical_random, all,               4,  50,   60, more_hits,         none,            -1,  -1,    3, u"大はしゃぎ"}, // 63
    {12,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"となりは任せろ"}, // 64
    {20,  8, strike, physical,        two_wide,          1,  80,  300, first_turn,        none,            50,  -1,    0, u"待ての反動"}, // 65
    // ドックター
    { 1,  2, plain,  heal,            neighbours,        1,  30,  750, none,              none,            -1,  -1,    0, u"手当て"}, // 66
    { 4,  3, plain,  support,         one,               1,  50,    0, cure_ailments,     none,            -1,  -1,    0, u"虫下しの丸薬"}, // 67
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"予防注射"}, // 68
    {12,  5, plain,  support,         neighbours,        1,  50,   50, revive,            none,            -1,  -6,    0, u"人工呼吸"}, // 69
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            50,  -1,    0, u"薬の飲ませ方"}, // 70
    {20,  8, plain,  support,         neighbours,        1,  80,    0, regeneration,      none,            -1,  -1,    0, u"安静のすすめ"}, // 71
    // 猫の手
    { 1,  2, strike, physical,        one,               1,  50,  160, def_down,          none,            15,  -1,    0, u"肉球スタンプ"}, // 72
    { 4,  3, strike, physical,        two_wide,          1,  50,  160, flinch,            none,            30,  -1,    0, u"猫だまし"}, // 73
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,             5,  -1,    0, u"ゴロゴロのどを鳴らす"}, // 74
    {12,  5, slash,  physical_hits,   one,               8,  50,   45, none,              none,            -1,  -1,    0, u"ひっかき乱舞"}, // 75
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             5,  -1,    0, u"日なたぼっこ"}, // 76
    {20,  8, plain,  hindrance,       square,            1,  80,    0, flinch,            none,            45,  -1,    0, u"じっと見つめる"}, // 77
    // タル
    { 1,  2, plain,  support,         one,               1,  50,    0, summon,            is_magic,         3,  -1,    0, u"子タル出産"}, // 78
    { 4,  3, strike, physical,        lane,              1,  50,  170, none,              none,            -1,  -1,    0, u"ころがりタル"}, // 79
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"タルの直感"}, // 80
    {12,  5, plain,  support,         user,              1,  50,   30, def_up,            none,            -1,  -1,    0, u"中にこもる"}, // 81
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"熟成"}, // 82
    {20,  8, fire,   physical,        square,            1,  80,  250, recoil,            none,            -1,  -1,   10, u"火薬ダル"}, // 83
    // 料理犬究家
    { 1,  2, plain,  support,         square,            1,  50,   15, str_up,            mnd_up,          -1,  -1,    0, u"力のつくまかない"}, // 84
    { 4,  3, plain,  support,         square,            1,  50,   15, spd_up,            def_up,          -1,  -1,    0, u"体にいいスープ"}, // 85
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"早弁"}, // 86
    {12,  5, plain,  heal,            all,               1,  50,  450, none,              none,            -1,  -1,    0, u"まんぷく定食"}, // 87
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"つまみ食い"}, // 88
    {20,  8, fire,   magic,           square,            1,  80,  250, mnd_down,          none,            15,  -1,    0, u"フランベ"}, // 89
    // 岩番犬
    { 1,  2, rock,   magic,           one,               1,  50,  180, none,              none,            -1,  -1,    0, u"落石"}, // 90
    { 4,  3, rock,   support,         all,               1,  50,    0, physical_barrier,  none,            -1,  -1,    0, u"岩かべの陣"}, // 91
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"仁王立ち"}, // 92
    {12,  5, plain,  support,         one,               1,  50,    0, summon,            is_magic,         4,  -1,    0, u"ペンギンの巣箱"}, // 93
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"不動"}, // 94
    {20,  8, rock,   magic,           all,               1,  80,  195, delay,             none,            -1,  -1,    0, u"大地のほえ声"}, // 95
    // ヘブンハウンド
    { 1,  3, plain,  heal,            one,               1,  50,  900, none,              none,            -1,  -1,    0, u"天のしずく"}, // 96
    { 4,  4, plain,  magic,           lane,              1,  50,  260, none,              none,            -1,  -1,    0, u"光のはしご"}, // 97
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"天使の寝床"}, // 98
    {12,  8, plain,  support,         all,               1,  50,    0, cure_everything,   is_magic,        -1,  -1,    0, u"清めの風"}, // 99
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"門前ばらい"}, // 100
    {20, 12, plain,  magic,           all,               1,  80,  290, strip_ups,         none,            -1,  -1,    0, u"天の裁き"}, // 101
    // 獣の王
    { 1,  3, plain,  support,         user,              1,  50,   30, all_up,            prepare_claws,   -1,  -1,    0, u"獣王のほえ声"}, // 102
    { 4,  5, slash,  physical_hits,   rank,             20,  50,   16, prepared_claws,    more_hits,       30,  -1,    5, u"百獣の爪"}, // 103
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"弱肉強食"}, // 104
    {12,  8, plain,  support,         one,               1,  50,    0, summon,            is_magic,         5,  -1,    0, u"マーモット隊集合"}, // 105
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"群れの力"}, // 106
    {20, 12, strike, physical,        cross,             1,  80,  360, hits_from_front,   none,            50,  -1,    0, u"王者の一撃"}, // 107
    // 飛行犬
    { 1,  3, strike, physical,        one,               1,  50,  240, critical,          none,            30,  -1,    0, u"急降下"}, // 108
    { 4,  4, plain,  support,         all,               1,  50,   15, spd_up,            none,            -1,  -1,    0, u"追い風"}, // 109
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"後ろにも耳"}, // 110
    {12,  8, shoot,  physical_random, all,               5,  50,   75, more_hits,         none,            -1,  -1,    4, u"木の実の空爆"}, // 111
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"連鎖破壊"}, // 112
    {20, 12, strike, physical,        square,            1,  80,  380, user_spd_up,       none,            -1,  15,    0, u"宙返りキック"}, // 113
    // 闘犬ヘラクレス
    { 1,  4, strike, physical,        one,               1,  50,  340, spd_down,          none,            30,  -1,    0, u"獅子しばり"}, // 114
    { 4,  7, strike, physical,        two_lanes,         1,  50,  300, none,              none,            -1,  -1,    0, u"ヒドラたたき"}, // 115
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"力こぶ"}, // 116
    {12, 11, strike, physical_hits,   one,              12,  50,   65, none,              none,            -1,  -1,    0, u"十二の試練"}, // 117
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"筋肉の証明"}, // 118
    {20, 18, rock,   physical,        all,               1,  80,  410, first_turn,        none,            60,  -1,    0, u"天を支えた腕"}, // 119
    // 春の王女
    { 1,  2, wood,   magic,           one,               1,  50,  180, none,              none,            -1,  -1,    0, u"つぼみの歌"}, // 120
    { 1,  3, wood,   magic,           two_wide,          1,  50,  180, none,              none,            -1,  -1,    0, u"花ふぶき"}, // 121
    { 1,  3, wood,   hindrance,       square,            1,  50,    0, spd_down,          none,            15,  -1,    0, u"つる草のいたずら"}, // 122
    { 8,  5, wood,   heal,            neighbours,        1,  50,  650, none,              none,            -1,  -1,    0, u"若葉の祈り"}, // 123
    {12,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"春のめざめ"}, // 124
    {20,  8, wood,   magic,           all,               1,  80,  195, drain,             none,             0,  10,    0, u"千年桜"}, // 125
    // チンチラプリンセス
    { 1,  2, plain,  magic,           one,               1,  50,  180, none,              none,            -1,  -1,    0, u"どんぐり投げ"}, // 126
    { 4,  3, plain,  support,         square,            1,  50,   15, def_up,            none,            -1,  -1,    0, u"もこもこの守り"}, // 127
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ふかふかの毛"}, // 128
    {12,  5, plain,  support,         square,            1,  50,    0, regeneration,      none,            -1,  -1,    0, u"あったか毛布"}, // 129
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"仲間のぬいぐるみ"}, // 130
    {20,  8, plain,  hindrance,       square,            1,  80,    0, str_down,          mnd_down,        15,  15,    0, u"つぶらなひとみ"}, // 131
    // キューピット
    { 1,  2, shoot,  magic,           one,               1,  50,  160, seal,              none,            30,  -1,    0, u"恋の矢"}, // 132
    { 4,  3, shoot,  physical,        one,               1,  50,  195, critical,          none,            50,  -1,    0, u"急所ねらい"}, // 133
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"遠距離恋愛"}, // 134
    {12,  5, shoot,  physical,        lane,              1,  50,  210, user_spd_up,       none,            -1,  15,    0, u"両想いの矢"}, // 135
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"恋人達の守り"}, // 136
    {20,  8, shoot,  magic,           all,               1,  80,  210, none,              none,            -1,  -1,    0, u"ハートの雨"}, // 137
    // ライブアイドル
    { 1,  2, plain,  support,         all,               1,  50,   15, all_up,            none,            -1,  -1,    0, u"オープニング曲"}, // 138
    { 4,  3, plain,  support,         neighbours,        1,  50,    0, hurry,             none,            25,  -6,    0, u"コールをどうぞ"}, // 139
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"ステージ根性"}, // 140
    {12,  5, plain,  hindrance,       square,            1,  50,    0, spd_down,          none,            15,  -1,    0, u"ファンサービス"}, // 141
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"差し入れ"}, // 142
    {20,  8, plain,  hindrance,       all,               1,  80,    0, ailments_or_downs, none,            15,   1,    0, u"%P2ちゃんだよ！"}, // 143
    // したっぱでびる
    { 1,  2, fire,   magic,           one,               1,  50,  160, def_down,          none,            15,  -1,    0, u"火遊び"}, // 144
    { 4,  3, plain,  hindrance,       two_wide,          1,  50,    0, delay,             none,            -1,  -1,    0, u"落とし穴"}, // 145
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"魔力自慢"}, // 146
    {12,  5, plain,  hindrance,       square,            1,  50,    0, curse,             none,            50,  -1,    0, u"つまらない呪い"}, // 147
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"盾のうしろ"}, // 148
    {20,  8, plain,  magic_random,    all,               6,  80,   60, more_hits,         none,            -1,  -1,    4, u"百本のフォーク"}, // 149
    // すけばん
    { 1,  2, strike, physical,        one,               1,  50,  160, flinch,            none,            25,  -1,    0, u"頭つき"}, // 150
    { 4,  3, plain,  support,         user,              1,  50,   30, str_up,            none,            -1,  -1,    0, u"気合い入れ"}, // 151
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"にらみつけ"}, // 152
    {12,  5, strike, physical_random, all,               6,  50,   55, none,              none,            -1,  -1,    0, u"袋だたき"}, // 153
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"拳で語る"}, // 154
    {20,  8, slash,  physical,        rank,              1,  80,  270, def_down,          none,            15,  -1,    0, u"木刀一文字"}, // 155
    // 堕天使
    { 1,  3, plain,  magic,           two_wide,          1,  50,  220, none,              none,            -1,  -1,    0, u"黒い羽根"}, // 156
    { 4,  4, plain,  magic,           one,               1,  50,  290, strip_ups,         none,            -1,  -1,    0, u"白い羽根"}, // 157
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"弱り目にたたり目"}, // 158
    {12,  8, plain,  heal,            one,               1,  50, 1100, none,              none,            -1,  -1,    0, u"半分だけの慈悲"}, // 159
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"なまけ者の特権"}, // 160
    {20, 12, plain,  magic,           all,               1,  80,  290, all_down,          none,           -15,  -1,    0, u"空からの追放"}, // 161
    // 眠り姫
    { 1,  3, strike, physical,        one,               1,  50,  270, none,              none,            -1,  -1,    0, u"寝返りパンチ"}, // 162
    { 4,  4, plain,  support,         one,               1,  50,    0, summon,            is_magic,         7,  -1,    0, u"枕を並べる"}, // 163
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"気まぐれな目覚め"}, // 164
    {12,  8, water,  hindrance,       square,            1,  50,    0, paralysis,         none,            35,  -1,    0, u"眠り薬の露"}, // 165
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             8,  -1,    0, u"熟睡"}, // 166
    {20, 12, strike, physical,        two_wide,          1,  80,  450, drain,             none,             0,  25,    0, u"寝言の正拳"}, // 167
    // ろっくんろーらー
    { 1,  3, plain,  magic_random,    all,               4,  50,   45, more_hits,         none,            -1,  -1,    6, u"でたらめリフ"}, // 168
    { 4,  4, fire,   magic,           lane,              1,  50,  230, user_spd_up,       none,            -1,  15,    0, u"炎のソロ"}, // 169
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"合いの手"}, // 170
    {12,  8, plain,  support,         one,               1,  50,    0, summon,            is_magic,         6,  -1,    0, u"おーい、べいびーさん"}, // 171
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"やり直しの一曲"}, // 172
    {20, 12, plain,  support,         all,               1,  80,   30, all_up,            none,            -1,  -1,    0, u"世界ツアー初日"}, // 173
    // アルターシビュレー
    { 1,  4, slash,  physical,        square,            1,  50,  240, user_spd_str_up,   none,            15,  -1,    0, u"神楽舞"}, // 174
    { 4,  7, plain,  support,         one,               1,  50,    0, wait_revive,       none,            50,  -1,    0, u"よみがえりの神託"}, // 175
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"冷たいお告げ"}, // 176
    {12, 11, plain,  support,         one,               1,  50,    0, next_turn_now,     none,            -1,  -1,    0, u"神の早耳"}, // 177
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"不吉なお告げ"}, // 178
    {20, 18, plain,  magic_hits,      all,               4,  80,  145, none,              none,            -1,  -1,    0, u"神々の大合唱"}, // 179
    // メイド
    { 1,  2, slash,  physical,        one,               1,  50,  180, none,              none,            -1,  -1,    0, u"銀のナイフ"}, // 180
    { 1,  3, shoot,  physical,        two_wide,          1,  50,  180, none,              none,            -1,  -1,    0, u"おぼん投げ"}, // 181
    { 1,  3, plain,  support,         one,               1,  50,    0, cut_cool_time,     none,             2,  -1,    0, u"お茶のしたく"}, // 182
    { 8,  5, plain,  heal,            neighbours,        1,  50,  600, none,              none,            -1,  -1,    0, u"手作りクッキー"}, // 183
    {12,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"姫様のおそば"}, // 184
    {20,  8, shoot,  physical_random, all,               6,  80,   60, more_hits,         none,            -1,  -1,    4, u"食器の雨"}, // 185
    // 王女専属画家
    { 1,  2, plain,  support,         one,               1,  50,    0, summon,            is_magic,         8,  -1,    0, u"姫様の肖像"}, // 186
    { 4,  3, water,  magic,           rank,              1,  50,  160, none,              none,            -1,  -1,    0, u"水彩の虹"}, // 187
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"姫様にいい所を"}, // 188
    {12,  5, plain,  support,         one,               1,  50,   15, some_up,           none,            -1,  -1,    0, u"ひらめき"}, // 189
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             5,  -1,  100, u"描きこみ"}, // 190
    {20,  8, plain,  magic,           all,               1,  80,  195, some_down,         none,            15,  -1,    0, u"無題の大作"}, // 191
    // ファントムヘルパー
    { 1,  2, plain,  magic,           one,               1,  50,  160, drain,             none,             0,  20,    0, u"ひとだま"}, // 192
    { 4,  3, slash,  physical,        one,               1,  50,  195, steal,             none,            -1,  -1,    0, u"お片づけ"}, // 193
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ついでのお片づけ"}, // 194
    {12,  5, plain,  magic_random,    all,               5,  50,   45, more_hits,         none,            -1,  -1,    5, u"さわがしい食器だな"}, // 195
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            35,  -1,    0, u"掘り出し物の目利き"}, // 196
    {20,  8, plain,  hindrance,       two_wide,          1,  80,    0, paralysis,         none,            50,  -1,    0, u"金しばり"}, // 197
    // 氷の造形師
    { 1,  2, water,  magic,           one,               1,  50,  160, frostbite,         none,            30,  -1,    0, u"つらら落とし"}, // 198
    { 4,  3, plain,  support,         one,               1,  50,    0, summon,            is_magic,         9,  -1,    0, u"アイスマン制作"}, // 199
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"冷え性"}, // 200
    {12,  5, water,  support,         one,               1,  50,    0, reflect_magic,     none,            -1,  -1,    0, u"氷の鏡"}, // 201
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,   1,    0, u"仕上げの冷気"}, // 202
    {20,  8, water,  magic,           all,               1,  80,  195, frostbite,         none,            50,  -1,    0, u"氷の大聖堂"}, // 203
    // 鷹の目
    { 1,  2, shoot,  physical,        one,               1,  50,  160, hits_back_rank,    none,            30,  -1,    0, u"遠矢"}, // 204
    { 4,  3, plain,  support,         one,               1,  50,    0, summon,            none,            13,  -1,    0, u"鷹匠の口笛"}, // 205
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"高見やぐら"}, // 206
    {12,  5, plain,  hindrance,       rank,              1,  50,    0, flinch,            none,            50,  -1,    0, u"威嚇射撃"}, // 207
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"身軽な足場"}, // 208
    {20,  8, plain,  support,         user,              1,  80,    0, dodge,             none,            -1,  -1,    0, u"風読み"}, // 209
    // 埋葬師
    { 1,  2, rock,   magic,           one,               1,  50,  180, none,              none,            -1,  -1,    0, u"土に還す"}, // 210
    { 4,  3, rock,   magic,           lane,              1,  50,  170, none,              none,            -1,  -1,    0, u"墓標"}, // 211
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,             2,  -1,    0, u"形見分け"}, // 212
    {12,  5, wood,   hindrance,       square,            1,  50,    0, curse,             none,            35,  -1,    0, u"手向けの花"}, // 213
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             5,  -1,    0, u"弔いの鐘"}, // 214
    {20,  8, rock,   magic,           all,               1,  80,  210, none,              none,            -1,  -1,    0, u"大地のゆりかご"}, // 215
    // 影法師
    { 1,  3, slash,  physical,        one,               1,  50,  240, spd_down,          none,            15,  -1,    0, u"影ぬい"}, // 216
    { 4,  4, plain,  support,         one,               1,  50,    0, summon,            is_magic,        10,  -1,    0, u"影分身"}, // 217
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"忍び足"}, // 218
    {12,  8, shoot,  physical,        rank,              1,  50,  320, none,              none,            -1,  -1,    0, u"影手裏剣"}, // 219
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            50,  -1,    0, u"退路を断つ"}, // 220
    {20, 12, slash,  physical,        two_wide,          1,  80,  450, after_many_hits,   none,            50,  -1,   30, u"二重の影"}, // 221
    // アビスバトラー
    { 1,  3, fire,   magic,           two_wide,          1,  50,  220, none,              none,            -1,  -1,    0, u"黒い火のもてなし"}, // 222
    { 4,  4, plain,  hindrance,       square,            1,  50,    0, spd_down,          paralysis,       30,  -1,    0, u"足元のご注意"}, // 223
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,             5,  -1,    0, u"お引き取りください"}, // 224
    {12,  8, plain,  support,         one,               1,  50,    0, summon,            none,            11,  -1,    0, u"同僚のカピバラ"}, // 225
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"ディナータイム"}, // 226
    {20, 12, plain,  magic_hits,      all,               6,  80,   70, none,              none,            -1,  -1,    0, u"奈落の晩さん会"}, // 227
    // フロストスナイパー
    { 1,  3, shoot,  physical,        one,               1,  50,  240, critical,          none,            50,  -1,    0, u"凍った引き金"}, // 228
    { 4,  4, shoot,  physical,        lane,              1,  50,  260, none,              none,            -1,  -1,    0, u"貫通弾"}, // 229
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"スキップスナイプ"}, // 230
    {12,  8, plain,  support,         one,               1,  50,    0, summon,            none,            12,  -1,    0, u"支援機要請"}, // 231
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"同じ的"}, // 232
    {20, 12, shoot,  physical,        one,               1,  80,  530, first_turn,        none,            80,  -1,    0, u"雪原の一発"}, // 233
    // ヘレグメイデゥーサ
    { 1,  4, water,  magic,           two_wide,          1,  50,  280, frostbite,         none,            30,  -1,    0, u"氷の牙"}, // 234
    { 4,  7, water,  hindrance,       square,            1,  50,    0, paralysis,         def_down,        60,  30,    0, u"石の視線"}, // 235
    { 8,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"凍えた獲物"}, // 236
    {12, 11, plain,  support,         one,               1,  50,    0, summon,            is_magic,        14,  -1,    0, u"氷蛇のかんざし"}, // 237
    {16,  0, plain,  passive,         one,               1,   0,    0, none,              none,             1,  -1,    0, u"とけない呪い"}, // 238
    {20, 18, water,  magic,           all,               1,  80,  410, frostbite,         none,            60,  -1,    0, u"千匹の氷蛇"}, // 239
    // 昇華: 神官の少年
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＳＴＲ＋１０"}, // 240
    { 2,  8, slash,  physical,        square,            1,  50,  280, slays_beasts,      none,            60,  -1,    0, u"退魔の大太刀"}, // 241
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＩＮＴ＋１０"}, // 242
    { 2,  8, plain,  support,         all,               1,  50,   15, def_up,            mnd_up,          -1,  -1,    0, u"火守りの大輪"}, // 243
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＳＰＤ＋１０"}, // 244
    { 2,  8, water,  physical,        rank,              1,  50,  290, spd_down,          none,            15,  -1,    0, u"大波の投網"}, // 245
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＳＴＲ＋１０"}, // 246
    { 2,  8, slash,  physical,        two_ranks,         1,  50,  260, slays_spirits,     none,            50,  -1,    0, u"満月の大剣"}, // 247
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＩＮＴ＋１０"}, // 248
    { 2,  8, fire,   magic,           square,            1,  50,  280, str_down,          none,            15,  -1,    0, u"夜明かしの火"}, // 249
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,           200,  -1,    0, u"ＨＰ＋２００"}, // 250
    { 2,  8, plain,  support,         all,               1,  50,    0, barrier,           none,            -1,  -1,    0, u"夢の天幕"}, // 251
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＳＴＲ＋１５"}, // 252
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ＶＩＴ＋２０"}, // 253
    { 3, 12, slash,  physical,        one,               1,  80,  600, strip_ups,         none,            -1,  -1,    0, u"聖別の連刃"}, // 254
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＩＮＴ＋１５"}, // 255
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ＩＮＴ＋２０"}, // 256
    { 3, 12, plain,  support,         one,               1,  80,    0, next_turn_now,     none,            -1,  -1,    0, u"星の導き"}, // 257
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,           300,  -1,    0, u"ＨＰ＋３００"}, // 258
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ＳＰＤ＋２０"}, // 259
    { 3, 12, plain,  support,         user,              1,  80,    0, orb_break,         none,             1, 100,   99, u"オーブ割りの誓い"}, // 260
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"ＳＰＤ＋２５"}, // 261
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"ＶＩＴ＋３０"}, // 262
    { 3, 18, water,  magic,           all,               1, 100,  530, frostbite,         none,            50,  -1,    0, u"冬至の静けさ"}, // 263
    { 4,  0, plain,  passive,         one,               1,   0,    0, none,              none,            40,  -1,    0, u"ＳＴＲ＋４０"}, // 264
    { 4, 18, fire,   magic_hits,      all,               6, 100,  125, none,              none,            -1,  -1,    0, u"夏至の祭り火"}, // 265
    // 昇華: 大きな犬
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＳＴＲ＋１０"}, // 266
    { 2,  8, plain,  hindrance,       all,               1,  50,    0, str_down,          none,            15,  -1,    0, u"主人じまん"}, // 267
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＩＮＴ＋１０"}, // 268
    { 2,  8, plain,  heal,            one,               1,  50, 1200, none,              none,            -1,  -1,    0, u"往診"}, // 269
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＶＩＴ＋１０"}, // 270
    { 2,  8, plain,  heal,            neighbours,        1,  50,  900, none,              none,            -1,  -1,    0, u"猫のまじない"}, // 271
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＶＩＴ＋１０"}, // 272
    { 2,  8, plain,  support,         all,               1,  50,   30, def_up,            none,            -1,  -1,    0, u"タルの中の宴"}, // 273
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,           200,  -1,    0, u"ＨＰ＋２００"}, // 274
    { 2,  8, plain,  support,         all,               1,  50,   15, spd_up,            def_up,          -1,  -1,    0, u"三つ星のまかない"}, // 275
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＶＩＴ＋１０"}, // 276
    { 2,  8, rock,   magic,           square,            1,  50,  280, delay,             none,            -1,  -1,    0, u"岩戸がくれ"}, // 277
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＩＮＴ＋１５"}, // 278
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ＳＴＲ＋２０"}, // 279
    { 3, 12, plain,  heal,            all,               1,  50,  800, none,              none,            -1,  -1,    0, u"天の泉"}, // 280
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＳＴＲ＋１５"}, // 281
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,           400,  -1,    0, u"ＨＰ＋４００"}, // 282
    { 3, 12, strike, physical,        two_wide,          1,  80,  500, drain,             none,             0,  30,    0, u"牙の王冠"}, // 283
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＳＰＤ＋１５"}, // 284
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ＶＩＴ＋２０"}, // 285
    { 3, 12, plain,  support,         all,               1,  80,    0, hurry,             none,            15,  -1,    0, u"上昇気流"}, // 286
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"ＶＩＴ＋２５"}, // 287
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,           600,  -1,    0, u"ＨＰ＋６００"}, // 288
    { 3, 18, plain,  support,         user,              1, 100,   30, all_up,            none,            -1,  -1,    0, u"神話の肉体"}, // 289
    { 4,  0, plain,  passive,         one,               1,   0,    0, none,              none,            40,  -1,    0, u"ＳＴＲ＋４０"}, // 290
    { 4, 18, strike, physical,        all,               1, 100,  530, delay,             none,            -1,  -1,    0, u"天地がえし"}, // 291
    // 昇華: 春の王女
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＩＮＴ＋１０"}, // 292
    { 2,  8, wood,   magic,           all,               1,  50,  210, drain,             none,             0,  10,    0, u"満開の庭"}, // 293
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＶＩＴ＋１０"}, // 294
    { 2,  8, plain,  support,         all,               1,  50,    0, regeneration,      none,            -1,  -1,    0, u"着ぐるみ配布会"}, // 295
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＩＮＴ＋１０"}, // 296
    { 2,  8, wood,   magic,           cross,             1,  50,  260, seal,              none,            40,  -1,    0, u"花束の矢"}, // 297
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,           200,  -1,    0, u"ＨＰ＋２００"}, // 298
    { 2,  8, plain,  support,         neighbours,        1,  50,    0, next_turn_now,     none,            -1,  -6,    0, u"アンコール"}, // 299
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＩＮＴ＋１０"}, // 300
    { 2,  8, fire,   hindrance,       square,            1,  50,    0, poison,            curse,           60,  -1,    0, u"悪魔の契約書"}, // 301
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＳＴＲ＋１０"}, // 302
    { 2,  8, plain,  support,         all,               1,  50,   50, revive,            none,            -1,  -1,    0, u"全員集合"}, // 303
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＩＮＴ＋１５"}, // 304
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ＩＮＴ＋２０"}, // 305
    { 3, 12, plain,  magic,           all,               1,  80,  330, strip_ups_quietly, none,            -1,  -1,    0, u"灰色の翼"}, // 306
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＶＩＴ＋１５"}, // 307
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,           400,  -1,    0, u"ＨＰ＋４００"}, // 308
    { 3, 12, plain,  heal,            one,               1,  50, 1500, none,              none,            -1,  -1,    0, u"添い寝"}, // 309
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＳＴＲ＋１５"}, // 310
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ＳＰＤ＋２０"}, // 311
    { 3, 12, plain,  support,         neighbours,        1,  80,    0, sure_critical,     none,            -1,  -6,    0, u"最高の一音"}, // 312
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"ＶＩＴ＋２５"}, // 313
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"ＳＴＲ＋３０"}, // 314
    { 3, 18, plain,  heal,            all,               1,  50, 1000, none,              none,            -1,  -1,    0, u"恵みの神楽"}, // 315
    { 4,  0, plain,  passive,         one,               1,   0,    0, none,              none,            40,  -1,    0, u"ＩＮＴ＋４０"}, // 316
    { 4, 18, wood,   magic,           all,               1, 100,  530, spd_down,          none,            15,  -1,    0, u"神木の根"}, // 317
    // 昇華: よろいのメイド
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,           200,  -1,    0, u"ＨＰ＋２００"}, // 318
    { 2,  8, plain,  support,         all,               1,  50,    0, cut_cool_time,     none,             2,  -1,    0, u"先回りのしたく"}, // 319
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＩＮＴ＋１０"}, // 320
    { 2,  8, plain,  support,         one,               1,  50,    0, copy_doll,         none,             8,  -1,    0, u"姫様の模写"}, // 321
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＳＰＤ＋１０"}, // 322
    { 2,  8, water,  magic,           square,            1,  50,  280, seal,              none,            35,  -1,    0, u"屋敷の霧"}, // 323
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＩＮＴ＋１０"}, // 324
    { 2,  8, water,  magic,           lane,              1,  50,  310, frostbite,         none,            50,  -1,    0, u"氷の騎馬像"}, // 325
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＳＰＤ＋１０"}, // 326
    { 2,  8, shoot,  physical_hits,   lane,              6,  50,   75, none,              none,            -1,  -1,    0, u"千里の矢"}, // 327
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            10,  -1,    0, u"ＳＴＲ＋１０"}, // 328
    { 2,  8, rock,   magic,           square,            1,  50,  280, curse,             none,            35,  -1,    0, u"古い墓の目覚め"}, // 329
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＩＮＴ＋１５"}, // 330
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ＳＰＤ＋２０"}, // 331
    { 3, 12, plain,  support,         one,               1,  80,    0, doll_turn_now,     none,            -1,  -1,    0, u"影の入れかわり"}, // 332
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＳＴＲ＋１５"}, // 333
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,           400,  -1,    0, u"ＨＰ＋４００"}, // 334
    { 3, 12, fire,   hindrance,       square,            1,  80,    0, poison,            def_down,        60,  30,    0, u"最後のご注文"}, // 335
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            15,  -1,    0, u"ＳＰＤ＋１５"}, // 336
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            20,  -1,    0, u"ＳＴＲ＋２０"}, // 337
    { 3, 12, shoot,  physical_hits,   one,               3,  80,  290, none,              none,            -1,  -1,    0, u"三点射"}, // 338
    { 1,  0, plain,  passive,         one,               1,   0,    0, none,              none,            25,  -1,    0, u"ＩＮＴ＋２５"}, // 339
    { 2,  0, plain,  passive,         one,               1,   0,    0, none,              none,            30,  -1,    0, u"ＳＴＲ＋３０"}, // 340
    { 3, 18, water,  magic,           lane,              1, 100,  770, frostbite,         none,            60,  -1,    0, u"白へびの道"}, // 341
    { 4,  0, plain,  passive,         one,               1,   0,    0, none,              none,            40,  -1,    0, u"ＳＰＤ＋４０"}, // 342
    { 4, 18, water,  magic_hits,      all,               7, 100,  110, none,              none,            -1,  -1,    0, u"氷蛇のロンド"}, // 343
    // 神獣
    { 1,  0, wood,   magic,           all,               1,  80, 1000, by_level,          none,             7,  -1, 5000, u"春神の大樹"}, // 344
    { 1,  0, plain,  heal,            all,               1,  50,  100, heal_or_revive,    none,            -1,  -1,    0, u"夏神の入道雲"}, // 345
    { 1,  0, shoot,  physical,        all,               1,  80, 1200, by_level,          none,             8,  -1, 5000, u"秋神の実り矢"}, // 346
    { 1,  0, plain,  support,         all,               1,  80,   15, barrier,           all_up,          -1,  -1,    0, u"冬神の雪あかり"}, // 347
    { 1,  0, plain,  hindrance,       all,               1,  80,    0, all_down,          none,           -30,  -1,    0, u"始まりと終わり"}, // 348
    { 1,  0, plain,  hindrance,       all,               1,  80,    0, flinch,            none,            80,  -1,    0, u"本日の受付終了"}, // 349
    // 敵と、呼び出された者
    { 1,  1, plain,  physical,        one,               1,  30,  120, when_hurt,         none,            -1,  -1,    0, u"仕返し"}, // 350
    { 1,  1, plain,  physical,        one,               1,  30,  130, critical,          none,            30,  -1,    0, u"追い打ち"}, // 351
    { 1,  1, plain,  physical,        one,               1,  50,  200, delay,             none,            -1,  -1,    0, u"どつく"}, // 352
    { 1,  1, plain,  physical,        one,               1,  50,  140, critical,          none,            20,  -1,    0, u"かみつく"}, // 353
    { 1,  1, plain,  physical,        rank,              1,  50,  110, none,              none,            -1,  -1,    0, u"しっぽ打ち"}, // 354
    { 1,  1, plain,  physical_hits,   lane,              4,  50,   34, none,              none,            -1,  -1,    0, u"つつき回し"}, // 355
    { 1,  1, plain,  physical_hits,   one,               3,  30,   45, poison,            none,            20,  -1,    0, u"ひっかき傷"}, // 356
    { 1,  1, plain,  physical,        two_wide,          1, 100,  170, delay,             none,            -1,  -1,    0, u"のしかかり"}, // 357
    { 1,  1, plain,  physical_random, all,               4,  50,   50, none,              none,            -1,  -1,    0, u"とげ飛ばし"}, // 358
    { 1,  1, plain,  physical,        square,            1,  80,  130, none,              none,            -1,  -1,    0, u"ぶんまわし"}, // 359
    { 1,  1, plain,  physical,        one,               1,  50,  160, drain,             none,             0,  30,    0, u"丸のみ未遂"}, // 360
    { 1,  1, plain,  physical,        lane,              1,  60,  170, critical,          none,            30,  -1,    0, u"角の一突き"}, // 361
    { 1,  1, plain,  physical_hits,   one,               5,  40,   34, none,              none,            -1,  -1,    0, u"連続パンチ"}, // 362
    { 1,  1, plain,  physical,        square,            1,  80,  100, spd_down,          none,            15,  -1,    0, u"地ならし"}, // 363
    { 1,  1, plain,  physical_hits,   middle_cross,      3,  30,   30, none,              none,            -1,  -1,    0, u"羽ばたき打ち"}, // 364
    { 1,  1, plain,  physical,        one,               1,  60,  110, paralysis,         none,            25,  -1,    0, u"巻きつき"}, // 365
    { 1,  1, plain,  physical,        one,               1,  60,  200, str_down,          none,            15,  -1,    0, u"大口開け"}, // 366
    { 1,  1, plain,  physical_random, all,               4,  50,   36, more_hits,         none,            -1,  -1,    2, u"飛び石"}, // 367
    { 1,  1, plain,  physical_random, middle_diagonals,  5,  20,   24, more_hits,         none,            -1,  -1,    2, u"じたばた"}, // 368
    { 1,  1, plain,  physical,        rank,              1,  40,  110, critical,          none,            25,  -1,    0, u"かまいたち"}, // 369
    { 1,  1, plain,  physical,        two_deep,          1,  80,  180, flinch,            none,            35,  -1,    0, u"ハンマー投げ"}, // 370
    { 1,  1, plain,  physical,        one,               1, 100,  240, delay,             none,            -1,  -1,    0, u"石頭"}, // 371
    { 1,  1, plain,  physical,        lane,              1,  50,  130, def_down,          none,            15,  -1,    0, u"よろい通し"}, // 372
    { 1,  1, plain,  physical,        lane,              1,  80,  170, def_down,          none,            15,  -1,    0, u"転がる岩"}, // 373
    { 1,  1, plain,  physical_hits,   one,               2,  50,   95, none,              none,            -1,  -1,    0, u"はさみ打ち"}, // 374
    { 1,  1, plain,  physical,        rank,              1,  50,  120, none,              none,            -1,  -1,    0, u"尾びれの一撃"}, // 375
    { 1,  1, plain,  physical_hits,   middle_cross,      6,  60,   26, none,              none,            -1,  -1,    0, u"乱れ突き"}, // 376
    { 1,  1, plain,  physical,        lane,              1, 100,  200, delay,             none,            -1,  -1,    0, u"突進"}, // 377
    { 1,  1, plain,  physical,        cross,             1, 100,  160, def_down,          none,            15,  -1,    0, u"踏みつけ"}, // 378
    { 1,  1, plain,  physical,        lane,              1,  50,  100, poison,            none,            40,  -1,    0, u"毒針"}, // 379
    { 1,  1, plain,  physical,        rank,              1,  40,   90, spd_down,          none,            15,  -1,    0, u"足ばらい"}, // 380
    { 1,  1, plain,  physical,        two_deep,          1,  60,  140, critical,          none,            60,  -1,    0, u"急所突き"}, // 381
    { 1,  1, plain,  physical_random, all,               6,  50,   26, more_hits,         none,            -1,  -1,    2, u"群れの突撃"}, // 382
    { 1,  1, plain,  physical,        one,               1,  60,  190, str_down,          none,            15,  -1,    0, u"荒くれの拳"}, // 383
    { 1,  1, plain,  support,         all,               1,  50,   15, str_up,            is_magic,        -1,  -1,    0, u"うなり声"}, // 384
    { 1,  1, plain,  physical,        two_deep,          1,  50,  140, none,              none,            -1,  -1,    0, u"古びた剣"}, // 385
    { 1,  1, plain,  physical,        middle_cross,      1, 100,  190, critical,          none,            25,  -1,    0, u"大斧"}, // 386
    { 1,  1, plain,  physical_random, all,               5,  50,   42, none,              none,            -1,  -1,    0, u"弓の一斉射"}, // 387
    { 1,  1, plain,  physical,        lane,              1,  50,  120, flinch,            none,            40,  -1,    0, u"峰打ち"}, // 388
    { 1,  1, plain,  physical,        own_lane,          1,  60,  130, delay,             none,            -1,  -1,    0, u"盾ごと体当たり"}, // 389
    { 1,  1, plain,  physical_hits,   lane,              4,  60,   11, for_each_ally,     none,            -1,  -1,    0, u"槍ぶすま"}, // 390
    { 1,  1, plain,  physical_hits,   two_deep,          3,  50,   50, none,              none,            -1,  -1,    0, u"ならず者の蹴り"}, // 391
    { 1,  1, plain,  physical,        two_wide,          1,   0,   90, user_spd_up,       none,            -1,  15,    0, u"ぬすっと走り"}, // 392
    { 1,  1, plain,  physical,        diagonals,         1,  50,  130, strip_ups,         none,            -1,  -1,    0, u"聖騎士の一閃"}, // 393
    { 1,  1, plain,  physical_hits,   one,               2,  40,   90, critical,          none,            25,  -1,    0, u"二刀流"}, // 394
    { 1,  1, plain,  physical_hits,   two_lanes,         8,  30,   18, none,              none,            -1,  -1,    0, u"音速の突き"}, // 395
    { 1,  1, plain,  physical_hits,   front_rank,        3,   0,   45, none,              none,            -1,  -1,    0, u"スタッカート斬り"}, // 396
    { 1,  1, plain,  physical,        square,            1, 120,  190, flinch,            none,            30,  -1,    0, u"フォルテの鉄つい"}, // 397
    { 1,  1, fire,   magic,           two_deep,          1,  50,  120, none,              none,            -1,  -1,    0, u"火の玉"}, // 398
    { 1,  1, water,  magic,           one,               1,  50,  110, spd_down,          none,            15,  -1,    0, u"水でっぽう"}, // 399
    { 1,  1, wood,   magic,           rank,              1,  50,  100, none,              none,            -1,  -1,    0, u"木の葉つぶて"}, // 400
    { 1,  1, rock,   magic,           rank,              1,  60,  110, def_down,          none,            15,  -1,    0, u"土くれ"}, // 401
    { 1,  1, plain,  physical,        rank,              1,  60,  130, def_down,          none,            15,  -1,    0, u"なぎはらい"}, // 402
    { 1,  1, plain,  hindrance,       front_two_ranks,   1,  50,    0, str_down,          none,            15,  -1,    0, u"おどかす"}, // 403
    { 1,  1, fire,   magic,           square,            1,  80,  120, str_down,          none,            15,  -1,    0, u"焼けつく息"}, // 404
    { 1,  1, water,  magic,           square,            1,  80,  110, frostbite,         none,            40,  -1,    0, u"凍える息"}, // 405
    { 1,  1, wood,   magic,           diagonals,         1,  60,   70, paralysis,         none,            25,  -1,    0, u"花粉まき"}, // 406
    { 1,  1, rock,   magic,           all,               1,  80,   80, mnd_down,          none,            15,  -1,    0, u"砂あらし"}, // 407
    { 1,  1, fire,   magic_hits,      front_rank,        2,  50,   55, none,              none,            -1,  -1,    0, u"熱風"}, // 408
    { 1,  1, water,  magic_hits,      all,               2,  80,   50, none,              none,            -1,  -1,    0, u"高波"}, // 409
    { 1,  1, wood,   magic_hits,      middle_cross,      4,  50,   30, none,              none,            -1,  -1,    0, u"種マシンガン"}, // 410
    { 1,  1, rock,   magic_hits,      all,               3, 100,   40, none,              none,            -1,  -1,    0, u"岩なだれ"}, // 411
    { 1,  1, wood,   hindrance,       all,               1,  50,    0, poison,            none,            18,  -1,    0, u"毒キノコの夢"}, // 412
    { 1,  1, plain,  hindrance,       front_two_ranks,   1,  50,    0, paralysis,         none,            25,  -1,    0, u"まどろみの声"}, // 413
    { 1,  1, plain,  hindrance,       own_lane,          1,  40,    0, seal,              none,            60,  -1,    0, u"口封じ"}, // 414
    { 1,  1, plain,  hindrance,       square,            1,  50,    0, curse,             none,            45,  -1,    0, u"ひそひそ呪文"}, // 415
    { 1,  1, plain,  hindrance,       square,            1,  50,    0, spd_down,          none,            30,  -1,    0, u"ねばつく糸"}, // 416
    { 1,  1, plain,  hindrance,       diagonals,         1,  50,    0, def_down,          none,            30,  -1,    0, u"よろい溶かし"}, // 417
    { 1,  1, plain,  hindrance,       all,               1,  30,    0, mnd_down,          none,            15,  -1,    0, u"集中みだし"}, // 418
    { 1,  1, plain,  support,         one,               1,  40,    0, heal_share,        is_magic,        10,  -1,    0, u"傷なめ"}, // 419
    { 1,  1, plain,  support,         user,              1,  50,   30, def_up,            is_magic,        -1,  -1,    0, u"かたまる"}, // 420
    { 1,  1, plain,  support,         user,              1,  50,   30, mnd_up,            is_magic,        -1,  -1,    0, u"目を光らせる"}, // 421
    { 1,  1, plain,  support,         user,              1,  50,   30, spd_up,            is_magic,        -1,  -1,    0, u"足ならし"}, // 422
    { 1,  1, plain,  support,         all,               1,  50,   15, all_up,            is_magic,        -1,  -1,    0, u"仲間をはげます"}, // 423
    { 1,  1, plain,  support,         user,              1,  50,    0, magic_barrier,     is_magic,        -1,  -1,    0, u"霧をまとう"}, // 424
    { 1,  1, plain,  support,         user,              1,  50,    0, physical_barrier,  is_magic,        -1,  -1,    0, u"丸くなる"}, // 425
    { 1,  1, plain,  support,         all,               1,  50,   30, str_up,            is_magic,        -1,  -1,    0, u"遠ぼえ"}, // 426
    { 1,  1, plain,  support,         all,               1,  50,   30, all_up,            is_magic,        -1,  -1,    0, u"王の号令"}, // 427
    { 1,  1, plain,  magic,           all,               1, 120,  200, all_down,          none,           -15,  -1,    0, u"王の怒り"}, // 428
    { 1,  1, plain,  magic,           two_deep,          1,  40,  130, none,              none,            -1,  -1,    0, u"影の矢"}, // 429
    { 1,  1, plain,  magic,           middle_cross,      1,  60,  100, mnd_down,          none,            15,  -1,    0, u"暗い波"}, // 430
    { 1,  1, plain,  magic_hits,      front_rank,        2,  60,   45, seal,              none,            30,  -1,    0, u"無音の叫び"}, // 431
    { 1,  1, plain,  magic,           one,               1,  50,  170, critical,          none,            25,  -1,    0, u"魔力球"}, // 432
    { 1,  1, plain,  magic_hits,      front_two_ranks,   3,  60,   38, none,              none,            -1,  -1,    0, u"魔力の雨"}, // 433
    { 1,  1, plain,  magic,           rank,              1,  60,  110, drain,             none,             0,  50,    0, u"吸いこむ闇"}, // 434
    { 1,  1, plain,  magic,           all,               1, 120,  100, share_of_hp,       none,            50,  -1,    0, u"重い空気"}, // 435
    { 1,  1, plain,  magic,           rank,              1,  50,   90, flinch,            none,            30,  -1,    0, u"白い閃光"}, // 436
    { 1,  1, plain,  magic,           lane,              1,  60,  150, none,              none,            -1,  -1,    0, u"空間のひび"}, // 437
    { 1,  1, plain,  magic_hits,      one,               3,  50,   20, for_each_ally,     none,            -1,  -1,    0, u"こだま"}, // 438
    { 1,  1, plain,  hindrance,       all,               1,  50,    0, spd_down,          none,            30,  -1,    0, u"逆さ時計"}, // 439
    { 1,  1, plain,  magic,           middle_cross,      1,  60,   90, curse,             none,            35,  -1,    0, u"わかれの歌"}, // 440
    { 1,  1, plain,  magic_hits,      all,               3, 100,   45, def_down,          none,            15,  -1,    0, u"ひび割れた鐘"}, // 441
    { 1,  1, rock,   magic_hits,      cross,             3,  60,   50, none,              none,            -1,  -1,    0, u"月のかけら"}, // 442
    { 1,  1, plain,  physical,        cross,             1, 150,  320, counts_anew,       small_again,     -1,  -1,    0, u"大ジャンプ"}, // 443
    { 1,  1, fire,   magic,           two_deep,          1,  40,  130, none,              none,            -1,  -1,    0, u"たき火返し"}, // 444
    { 1,  1, plain,  support,         master,            1,  50,   15, all_up,            is_magic,        -1,  -1,    0, u"プリンふるわせ"}, // 445
    { 1,  1, fire,   magic,           middle_cross,      1,  60,  100, str_down,          none,            15,  -1,    0, u"カラメル焼き"}, // 446
    { 1,  1, water,  magic,           square,            1,  50,   80, spd_down,          none,            15,  -1,    0, u"泥水"}, // 447
    { 1,  1, wood,   magic,           middle_cross,      1,  60,   70, poison,            none,            25,  -1,    0, u"毒キノコの胞子"}, // 448
    { 1,  1, rock,   magic,           lane,              1,  60,  140, def_down,          none,            15,  -1,    0, u"結晶のとげ"}, // 449
    { 1,  1, fire,   magic_hits,      rank,              3,  60,   45, none,              none,            -1,  -1,    0, u"炎の輪くぐり"}, // 450
    { 1,  1, water,  magic_hits,      cross,             4,  60,   30, frostbite,         none,            25,  -1,    0, u"氷のつぶて"}, // 451
    { 1,  1, wood,   magic_hits,      rank,              3,  50,   40, none,              none,            -1,  -1,    0, u"緑のむち"}, // 452
    { 1,  1, rock,   magic,           two_ranks,         1, 120,  190, delay,             none,            -1,  -1,    0, u"地われ"}, // 453
    { 1,  1, rock,   magic,           square,            1, 100,  150, spd_down,          none,            30,  -1,    0, u"溶岩だまり"}, // 454
    { 1,  1, water,  magic_random,    both_sides,        8,  80,   45, none,              none,            -1,  -1,    0, u"ひょうの嵐"}, // 455
    { 1,  1, fire,   magic,           all,               1, 100,  130, def_down,          none,            15,  -1,    0, u"日照り"}, // 456
    { 1,  1, wood,   magic,           lane,              1, 150,  260, delay,             none,            -1,  -1,    0, u"大木倒し"}, // 457
    { 1,  1, rock,   magic,           lane,              1,  50,  140, none,              none,            -1,  -1,    0, u"いしつぶて返し"}, // 458
    { 1,  1, plain,  support,         user,              1,  50,   15, spd_up,            is_magic,        -1,  -1,    0, u"ぷるぷる体操"}, // 459
    { 1,  1, plain,  support,         one,               1,  50,    0, cure_ailments,     is_magic,        -1,  -1,    0, u"毛づくろい"}, // 460
    { 1,  1, plain,  support,         one,               1,  50,    0, heal_share,        is_magic,        15,  -1,    0, u"満腹の眠り"}, // 461
    { 1,  1, plain,  support,         user,              1,  50,    0, reflect_magic,     is_magic,        -1,  -1,    0, u"はねかえす殻"}, // 462
    { 1,  1, plain,  support,         user,              1,  50,    0, reflect_physical,  is_magic,        -1,  -1,    0, u"つるつるの皮"}, // 463
    { 1,  1, plain,  support,         user,              1,  50,    0, counter,           is_magic,         3,  -1,    0, u"にらみ返し"}, // 464
    { 1,  1, plain,  support,         all,               1,  50,   15, str_up,            is_magic,        -1,  -1,    0, u"おたけび"}, // 465
    { 1,  1, plain,  support,         all,               1,  50,   15, mnd_up,            is_magic,        -1,  -1,    0, u"みんなの歌"}, // 466
    { 1,  1, plain,  support,         one,               1,  50,   30, str_up,            is_magic,        -1,  -1,    0, u"力をくれる石"}, // 467
    { 1,  1, plain,  support,         one,               1,  50,   30, def_up,            is_magic,        -1,  -1,    0, u"守りの石"}, // 468
    { 1,  1, plain,  support,         one,               1,  50,    0, hurry,             is_magic,        30,  -1,    0, u"急がせる笛"}, // 469
    { 1,  1, plain,  support,         one,               1,  50,   12, cure_and_heal,     is_magic,        -1,  -1,    0, u"傷ぐすり"}, // 470
    { 1,  1, plain,  support,         user,              1,   0,    1, grow,              counts_up,       -1,  -9,    0, u"大きくなる"}, // 471
    { 1,  1, plain,  magic_hits,      diagonals,         2,  40,   50, none,              none,            -1,  -1,    0, u"ゆらめく火"}, // 472
    { 1,  1, plain,  magic,           own_lane,          1,  40,  120, delay,             none,            -1,  -1,    0, u"見えない手"}, // 473
    { 1,  1, plain,  hindrance,       all,               1,  50,    0, mnd_down,          none,            15,  -1,    0, u"すすり泣き"}, // 474
    { 1,  1, plain,  physical,        all,               1,   0,  120, dies,              none,            -1,  -1,    0, u"自爆"}, // 475
    { 1,  1, plain,  magic,           square,            1,  50,   80, none,              none,            -1,  -1,    0, u"せきばらい"}, // 476
    { 1,  1, plain,  physical,        lane,              1, 120,  260, critical,          none,            20,  -1,    0, u"力まかせ"}, // 477
    { 1,  1, plain,  support,         user,              1,   0,    0, message_only,      names_the_user,  -1,  -1,    0, u"様子を見ている"}, // 478
    { 1,  1, plain,  support,         user,              1,   0,    0, message_only,      names_the_user,  -1,  -1,    0, u"力をためている"}, // 479
    { 1,  1, plain,  support,         user,              1,   0,    0, message_only,      names_the_user,  -1,  -1,    0, u"セリフ予備枠"}, // 480
    { 1,  1, plain,  support,         user,              1,   0,    0, message_only,      names_the_user,  -1,  -1,    0, u"セリフ予備枠２"}, // 481
    { 1,  1, plain,  magic,           lane,              1,  60,  150, none,              none,            -1,  -1,    0, u"歯車の光線"}, // 482
    { 1,  1, plain,  magic,           wide_middle,       1,  50,   80, str_down,          none,            15,  -1,    0, u"蒸気もれ"}, // 483
    { 1,  1, plain,  magic_hits,      all,               4,  80,   32, none,              none,            -1,  -1,    0, u"ねじの雨"}, // 484
    { 1,  1, plain,  magic,           two_deep,          1,  60,  120, paralysis,         none,            35,  -1,    0, u"電気うなぎ"}, // 485
    { 1,  1, water,  hindrance,       lane,              1,  50,    0, flinch,            none,            35,  -1,    0, u"あわの牢屋"}, // 486
    { 1,  1, water,  hindrance,       all,               1,  40,    0, orb_break,         none,             1,  70,    0, u"ぬれた譜面"}, // 487
    { 1,  1, plain,  hindrance,       all,               1,  50,    0, random_ailments,   none,            50,   1,    0, u"にせの神託"}, // 488
    { 1,  1, plain,  hindrance,       outer_lanes,       1,  30,    0, flinch,            none,            40,  -1,    0, u"休符"}, // 489
    { 1,  1, plain,  magic_hits,      two_ranks,         4,  80,   45, none,              none,            -1,  -1,    0, u"楽譜の嵐"}, // 490
    { 1,  1, plain,  magic_hits,      both_sides,        2,  60,   50, mnd_down,          none,            15,  -1,    0, u"不協和音"}, // 491
    { 1,  1, plain,  magic_hits,      middle_diagonals,  5, 100,   36, none,              none,            -1,  -1,    0, u"グリッサの長い歌"}, // 492
    { 1,  1, plain,  magic_hits,      front_rank,        6,   0,   22, mnd_down,          none,            15,  -1,    0, u"トレモロの身ぶるい"}, // 493
    { 1,  1, plain,  support,         all,               1,  50,    0, cure_ailments,     is_magic,        -1,  -1,    0, u"教団の聖歌"}, // 494
    { 1,  1, plain,  magic,           own_lane,          1,  60,  120, paralysis,         none,            35,  -1,    0, u"光のくさり"}, // 495
    { 1,  1, plain,  magic,           diagonals,         1,  80,  150, strip_ups,         none,            -1,  -1,    0, u"裁きの光"}, // 496
    { 1,  1, plain,  hindrance,       all,               1,  50,    0, delay,             none,            -1,  -1,    0, u"止まった時計"}, // 497
    { 1,  1, rock,   magic_hits,      front_rank,        3,  60,   40, spd_down,          none,            15,  -1,    0, u"銀砂の渦"}, // 498
    { 1,  1, rock,   magic,           all,               1, 150,  280, spares,            none,            -1,  -1,    0, u"銀砂の雨"}, // 499
    { 1,  1, plain,  magic,           two_lanes,         1,  60,  120, drain,             none,             0,  40,    0, u"銀砂喰いの舌"}, // 500
    { 1,  1, wood,   magic_hits,      middle_diagonals,  3,  60,   55, none,              none,            -1,  -1,    0, u"春のあらし"}, // 501
    { 1,  1, plain,  magic_hits,      all,               3, 100,   52, critical,          none,            30,  -1,    0, u"夏のいかずち"}, // 502
    { 1,  1, plain,  magic_hits,      rank,              4,  60,   42, none,              none,            -1,  -1,    0, u"秋のいなびかり"}, // 503
    { 1,  1, water,  magic_hits,      front_two_ranks,   4,  60,   40, frostbite,         none,            25,  -1,    0, u"冬のながれぼし"}, // 504
    { 1,  1, plain,  magic_hits,      two_ranks,         4, 120,   55, some_down,         none,            15,  -1,    0, u"四季めぐり"}, // 505
    { 1,  1, plain,  magic,           middle_diagonals,  1, 150,  280, all_down,          none,           -15,  -1,    0, u"最後の拍手"}, // 506
    { 1,  1, plain,  magic,           rank,              1,  50,  180, drain,             none,             0, 100,    0, u"夢食い"}, // 507
    { 1,  1, plain,  physical,        diagonals,         1,  50,  140, none,              none,            -1,  -1,    0, u"大海のひれ打ち"}, // 508
    { 1,  1, plain,  physical,        two_lanes,         1,  50,  180, flinch,            none,            30,  -1,    0, u"子タルの特攻"}, // 509
    { 1,  1, plain,  physical_hits,   one_marked,        4,  50,   60, none,              none,            -1,  -1,    0, u"前歯でガリガリ"}, // 510
    { 1,  1, strike, physical,        rank,              1,  50,  180, none,              none,            -1,  -1,    0, u"尻もち"}, // 511
    { 1,  1, water,  magic,           middle_cross,      1,  50,  180, frostbite,         none,            50,  -1,    0, u"冷たい抱擁"}, // 512
    { 1,  1, plain,  hindrance,       all,               1,  50,    0, all_down,          none,           -15,  -1,    0, u"ウィークの鳴き声"}, // 513
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        15,  -1,    0, u"アンチヒールカエル"}, // 514
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        16,  -1,    0, u"スペクトルカエル"}, // 515
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        17,  -1,    0, u"エールカエル"}, // 516
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        18,  -1,    0, u"ガードカエル"}, // 517
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        19,  -1,    0, u"アクセルカエル"}, // 518
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        20,  -1,    0, u"ボムカエル"}, // 519
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        21,  -1,    0, u"ウィークカエル"}, // 520
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        22,  -1,    0, u"スキップカエル"}, // 521
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        23,  -1,    0, u"ロックアイテムカエル"}, // 522
    { 1,  1, plain,  support,         one,               1,  50,    0, summon,            is_magic,        17,  -1,    0, u"カエルの大合唱"}, // 523
    { 1,  1, plain,  magic,           all,               1,  80,  130, none,              none,            -1,  -1,    0, u"悟りの一声"}, // 524
    { 1,  1, plain,  magic,           middle_diagonals,  1,  60,   70, paralysis,         none,            30,  -1,    0, u"眠気の波"}, // 525
    { 1,  1, plain,  magic,           one,               1,  30,  120, delay,             none,            -1,  -1,    0, u"受付番号札"}, // 526
    { 1,  1, plain,  physical,        middle_cross,      1,  60,  180, flinch,            none,            50,  -1,    0, u"受付嬢のほほえみ"}, // 527
    { 1,  1, plain,  physical,        square,            1, 150,  300, critical,          none,            25,  -1,    0, u"王の一太刀"}, // 528
    { 1,  1, plain,  support,         all,               1,  50,    0, hurry,             is_magic,        25,  -1,    0, u"アクセルの鳴き声"}, // 529
    { 1,  1, plain,  physical_hits,   two_lanes,         6,  80,   34, none,              none,            -1,  -1,    0, u"王の連撃"}, // 530
    { 1,  1, plain,  physical,        cross,             1,  60,  170, none,              none,            -1,  -1,    0, u"古代の拳"}, // 531
    { 1,  1, plain,  physical,        all,               1, 150,  220, delay,             none,            -1,  -1,    0, u"古代の踏みしめ"}, // 532
    { 1,  1, plain,  physical_random, two_ranks,         8, 100,   55, more_hits,         none,            -1,  -1,    2, u"古代の連打"}, // 533
    { 1,  1, plain,  magic,           rank,              1,  40,  130, none,              none,            -1,  -1,    0, u"五線の光"}, // 534
    { 1,  1, plain,  magic,           all,               1, 120,  160, def_down,          none,            15,  -1,    0, u"神々のため息"}, // 535
    { 1,  1, plain,  magic_hits,      front_two_ranks,   3, 150,  100, none,              none,            -1,  -1,    0, u"終わりの鐘"}, // 536
    { 1,  1, plain,  support,         all,               1,  50,   30, revive,            is_magic,        -1,  -1,    0, u"倒れた者への命令"}, // 537
    { 1,  1, plain,  magic,           all,               1, 100,  150, strip_ups_quietly, none,            -1,  -1,    0, u"終わりの始まり"}, // 538
    { 1,  1, plain,  physical_hits,   own_lane,          7,  60,   26, none,              none,            -1,  -1,    0, u"双子の手遊び"}, // 539
    { 1,  1, plain,  physical,        front_two_ranks,   1,   0,  120, user_spd_up,       none,            -1,  15,    0, u"始まりの一歩"}, // 540
    { 1,  1, plain,  physical,        front_rank,        1, 100,  180, spd_down,          none,            15,  -1,    0, u"終わりの一歩"}, // 541
    { 1,  1, plain,  physical_random, all,              10, 120,   50, more_hits,         none,            -1,  -1,    2, u"神の足ぶみ"}, // 542
    { 1,  1, plain,  support,         user,              1,   0,    0, message_only,      names_the_user,  -1,  -1,    0, u"道具を隠している"}, // 543
    { 1,  1, plain,  physical,        two_lanes,         1,  80,  170, def_down,          none,            15,  -1,    0, u"貝のふた閉じ"}, // 544
    { 1,  1, plain,  physical_random, all,               3,  50,   50, more_hits,         none,            -1,  -1,    2, u"木の実落とし"}, // 545
    { 1,  1, plain,  physical,        two_lanes,         1,  50,  160, delay,             none,            -1,  -1,    0, u"金属の突撃"}, // 546
    { 1,  1, plain,  physical_hits,   square,            3,  50,   45, none,              none,            -1,  -1,    0, u"銀のきらめき"}, // 547
    { 1,  1, plain,  support,         user,              1,  50,    0, call_once,         names_the_user,  -1,  -1,    0, u"仲間を呼ぶ声"}, // 548
    { 1,  1, plain,  support,         user,              1,  50,    2, call_ally,         names_the_user,  -1,  -1,    0, u"助けを呼んだ"}, // 549
    { 1,  1, plain,  magic,           outer_lanes,       1,  60,  100, curse,             none,            30,  -1,    0, u"昔話の続き"}, // 550
    { 1,  1, plain,  magic,           long_cross,        1, 120,  200, delay,             none,            -1,  -1,    0, u"だるまさんがころんだ"}, // 551
    { 1,  1, plain,  support,         all,               1,  50,   15, all_up,            is_magic,        -1,  -1,    0, u"大団円の前ぶれ"}, // 552
    { 1,  1, fire,   magic,           all,               1,  80,  170, none,              none,            -1,  -1,    0, u"幕あいの炎"}, // 553
    { 1,  1, plain,  physical_hits,   zigzag,            5, 150,   90, none,              none,            -1,  -1,    0, u"最終楽章の剣"}, // 554
    { 1,  1, plain,  physical,        middle_cross,      1,  80,  150, critical,          none,           100,  -1,    0, u"指揮棒の一振り"}, // 555
    { 1,  1, plain,  magic_hits,      front_two_ranks,  12, 200,   33, none,              none,            -1,  -1,    0, u"銀砂のロンド"}, // 556
    }};
}
// clang-format on

consteval std::array<std::u16string_view, 557> names()
{
    // The views start out empty, and the transform below then sets each of the 557. The length is
    // repeated from the skill table; were it shorter, the copy would run past the end and the
    // compiler would reject it.
    std::array<std::u16string_view, 557> names;
    // This reads skill_data_tbl during compilation, so names() can only be evaluated after that
    // table has its value. The copied views point at the string literals of the rows, which last
    // as long as the program, so no text is copied and nothing can dangle.
    std::transform(skill_data_tbl.begin(), skill_data_tbl.end(), names.begin(), [](const Skill& s) { return s.name; });
    // The result keeps the order of the skill table: entry n is the name of skill n.
    return names;
}

// The start of a run of skills that share one motion type. A run has no stored end; it lasts until
// the next entry begins, or to the end of the table.
struct MotionsFrom {
    // The first skill of the run, as an index into the skill table.
    short skill;
    // The number that each skill of the run receives in skl_hatudou_motion_type.
    ubyte motion;
};
// Must stay sorted by skill and begin at 0, because a later entry overwrites what an earlier one
// has filled. For example 384 gets 1, 385 to 397 get 2, 398 to 401 get 1 and 402 gets 2. The
// motion cannot be worked out from the type column: rows 352, 508 and 544 are all physical, yet
// they get 2, 0 and 1. To change a single skill in the middle of a run, add one entry for it and
// another for the skill after it that restores the old number.
constexpr MotionsFrom motions[] = {{0, 0},   {350, 2}, {384, 1}, {385, 2}, {398, 1}, {402, 2}, {403, 1},
                                   {443, 2}, {444, 1}, {475, 2}, {476, 1}, {477, 2}, {478, 0}, {482, 1},
                                   {507, 0}, {513, 1}, {527, 2}, {529, 1}, {530, 2}, {534, 1}, {539, 2},
                                   {543, 0}, {544, 1}, {554, 2}, {556, 1}};
// Spreads the short list of runs out into one number for each skill, so that a lookup is a plain
// index with no search.
consteval std::array<ubyte, 557> motion_types()
{
    // The braces matter: they set the bytes to 0. Without them the array would start out without
    // values, and reading one that no run had covered would not be allowed in a constant
    // expression.
    std::array<ubyte, 557> types{};
    // Each run is painted from its first skill to the very end, and the next one paints over the
    // rest. With {0, 0} and {350, 2}, all skills become 0 at first, then those from 350 on become
    // 2, and so forth. The repeated work costs nothing at run time. A start beyond the table would
    // step outside the array, which stops the compilation.
    for (const MotionsFrom& from : motions) std::fill(types.begin() + from.skill, types.end(), from.motion);
    return types;
}

}

// Has to stand before skill_name_tbl, whose initializer reads it while compiling. The length is
// fixed by hand: a row too many does not compile, but a row too few is accepted and leaves an
// all-zero skill with an empty name at the end. So when adding a skill, raise the length here, in
// skills(), in names() and in motion_types() together.
constexpr std::array<Skill, 557> skill_data_tbl = skills();
// Runs parallel to skill_data_tbl. Since it is derived, a name is changed in the skill's row only.
constexpr std::array<std::u16string_view, 557> skill_name_tbl = names();

// Pairs each passive skill that raises a stat, all of them between 240 and 342, with the number of
// that stat: 0 is ＨＰ, 2 ＳＴＲ, 3 ＶＩＴ, 4 ＩＮＴ and 5 ＳＰＤ; 1 does not occur. The amount is not repeated
// here, it is the first value of the skill's row: {250, 0} belongs to "ＨＰ＋２００", whose value is
// 200. The stat is thus kept in two places, in the name and here, and the description takes it
// from the name, so both must be changed together. The list is sorted by skill, with four groups
// of fifteen.
constexpr std::array<StatSkill, 60> stat_skills{
    {{240, 2}, {242, 4}, {244, 5}, {246, 2}, {248, 4}, {250, 0}, {252, 2}, {253, 3}, {255, 4}, {256, 4},
     {258, 0}, {259, 5}, {261, 5}, {262, 3}, {264, 2}, {266, 2}, {268, 4}, {270, 3}, {272, 3}, {274, 0},
     {276, 3}, {278, 4}, {279, 2}, {281, 2}, {282, 0}, {284, 5}, {285, 3}, {287, 3}, {288, 0}, {290, 2},
     {292, 4}, {294, 3}, {296, 4}, {298, 0}, {300, 4}, {302, 2}, {304, 4}, {305, 4}, {307, 3}, {308, 0},
     {310, 2}, {311, 5}, {313, 3}, {314, 2}, {316, 4}, {318, 0}, {320, 4}, {322, 5}, {324, 4}, {326, 5},
     {328, 2}, {330, 4}, {331, 5}, {333, 2}, {334, 0}, {336, 5}, {337, 2}, {339, 4}, {340, 2}, {342, 5}}};

// Hindrance skills that count as physical in BtlSkillModeGet, though their rows carry no mark for
// it. A hindrance skill that is neither here nor marked in its second effect counts as magic. The
// list is only asked at the end of that function, so an entry has no effect on a skill that one of
// the earlier tests has already decided.
constexpr std::array<short, 6> bskillTypeTbl{141, 143, 207, 223, 267, 349};
// The run of summoning skills that call the doll kinds 15 to 23, in the same order: 514 calls 15
// and 522 calls 23. Skill 523 calls kind 17 as well but is not part of this list. The numbers are
// written out one by one, so they have to be corrected by hand if rows before them are added or
// removed.
constexpr std::array<short, 9> nonEffectSkillTbl{514, 515, 516, 517, 518, 519, 520, 521, 522};
// These six skills are also the run that the motions list sets to 0, from 507 up to 512. They mix
// magic and physical rows, so neither the type nor the command can stand in for this list. In
// their rows the recoil is 50 like that of many others, which means the column alone does not set
// them apart.
constexpr std::array<int, 6> nonWaitSkillTbl{507, 508, 509, 510, 511, 512};
// Not in ascending order, so it has to be searched from front to back; a binary search would miss
// entries. No number occurs twice.
constexpr std::array<short, 23> non_rep_skl_tbl{84,  32,  202, 92, 60, 31, 99,  159, 147, 156, 150, 227,
                                                139, 103, 41,  75, 22, 19, 182, 20,  64,  262, 263};
// What counts is the position as well as the number: 9 stands at the positions 3 and 4, so a
// position cannot be found again from its number alone. Sorting the list or removing the double
// would shift the entries after it.
constexpr std::array<int, 12> lockSkillTypeTbl{3, 4, 8, 9, 9, 13, 16, 23, 21, 5, 7, 31};
// Each row is an array of one number, so reading an icon takes two indexes, the second of them 0.
// Several rows share an icon, 768 for example stands in the rows 0, 3, 6 and 9, so a row cannot be
// told from its icon. The numbers lie between 768 and 783.
constexpr std::array<std::array<int, 1>, 40> skill_icon_idx_tbl{
    {{768}, {769}, {770}, {768}, {769}, {771}, {768}, {769}, {773}, {768}, {774}, {775}, {774}, {775},
     {774}, {774}, {774}, {774}, {775}, {772}, {776}, {772}, {776}, {775}, {776}, {772}, {782}, {777},
     {778}, {776}, {779}, {780}, {781}, {781}, {782}, {783}, {781}, {779}, {775}, {775}}};
// Entry n belongs to skill n, as in the skill table. To change a number, change the runs in
// motions, not this line.
constexpr std::array<ubyte, 557> skl_hatudou_motion_type = motion_types();

// Gives the row of a skill and accepts any number: one that is negative or past the end gets the
// row of skill_of_empty_slot. Callers therefore need no test of their own, and BtlSkillModeGet and
// the descriptions rely on that. The reference points into the constant table and stays valid for
// the whole run of the program. The parameter is a long long so that a wide number is compared as
// it is and not cut down to a valid one on the way in.
const Skill& skill_data(long long skill)
{
    // ssize gives a signed length, so both comparisons are made between signed numbers. The last
    // valid number is 556; 557 and -1 both lead to the substitute row. That substitute is used as
    // an index without a further test, so skill_of_empty_slot must itself lie inside the table.
    return skill_data_tbl[skill >= 0 && skill < std::ssize(skill_data_tbl) ? skill : skill_of_empty_slot];
}

// Decides whether a skill falls under the magic or the physical command. The order of the tests is
// the rule: marks for magic in the row come first, then the types that settle the matter on their
// own, then the plain heals and supports, and last the marks and the list for physical. What
// nothing has claimed by then is magic. The tag in a skill's description uses the same answer, so
// a change here also changes what the player reads.
int BtlSkillModeGet(int skill)
{
    // A number outside the table is judged by the substitute row, so the function always has a row
    // to look at. The search in bskillTypeTbl further down still uses the number as it was passed
    // in.
    const Skill& data = skill_data(skill);
    // Must stay ahead of the switch, since it overrules the type and the element. Skills 13 and
    // 205 are both plain summons of the type support: the first carries is_magic and becomes magic
    // here, the second does not and ends up physical. Skill 471 has counts_up in its second
    // effect, so the mark has no room there, and the -9 in its second value makes it magic
    // instead.
    if (data.effect2 == skill_effect::is_magic || data.value2 == -9 || data.value == 59) return magic_skill_command;
    // Only the types that need a decision of their own are listed. Single magic attacks,
    // hindrances and passive skills match no case and go on to the tests below the switch, where
    // magic is the outcome unless something says physical.
    switch (data.type) {
    case skill_type::magic_hits:
    case skill_type::magic_random: return magic_skill_command;
    case skill_type::physical_hits:
    case skill_type::physical_random:
    case skill_type::physical: return physical_skill_command;
    case skill_type::heal:
    case skill_type::support:
        // A plain heal or support counts as physical: skill 62, a plain heal without a mark, is
        // one. With any other element it leaves the switch here, this being the last case, and is
        // decided below: skill 7, a fire support, becomes magic. A case added after this one would
        // need a break before it, or those skills would run into it.
        if (data.element == skill_element::plain) return physical_skill_command;
    }
    // The way for a skill to be physical although its type does not say so: a mark in the second
    // effect, or an entry in bskillTypeTbl when that slot is taken or left empty. Skill 223 is
    // such a case, as its second effect is paralysis and leaves no room for a mark.
    const bool physical = data.effect2 == skill_effect::is_physical || data.effect2 == skill_effect::also_physical ||
                          std::find(bskillTypeTbl.begin(), bskillTypeTbl.end(), skill) != bskillTypeTbl.end();
    // Magic is the default. Of two hindrances that both lower ＳＰＤ, skill 122 is not in the list
    // and gives magic, while skill 141 is in it and gives physical.
    return physical ? physical_skill_command : magic_skill_command;
}
