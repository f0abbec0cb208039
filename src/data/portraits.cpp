/*
 * Finds the portrait that goes with a speaker and holds the patterns and offsets for drawing it.
 * portrait_of turns a speaker into a number: 1 to 10 for main characters, 62 to 89 for guests, 0
 * for none. The tables give the picture's first pattern, the eyes and mouth that lie over it, and
 * its place. The last two serve the balloons on the map.
 */
#include "data/portraits.h"
#include "core/table.h"
#include "data/characters.h"

#include <algorithm>

// First patterns lie 54 apart. The guests' row has 0 because their pattern depends on the place
// and stands in guest_patterns.
constexpr std::array<Portrait, 12> portraits{{
    {1580, 225, 157, 276, 285},
    {1634, 233, 103, 280, 261},
    {1688, 227, 255, 268, 355},
    {1742, 221, 158, 272, 285},
    {1796, 231, 194, 279, 309},
    {1850, 238, 170, 289, 297},
    {1904, 309, 157, 355, 285},
    {1958, 229, 157, 280, 285},
    {2012, 229, 158, 284, 285},
    {2066, 221, 225, 269, 334},
    {2120, 245, 138, 298, 211},
    {0, 207, 159, 262, 287}, // guests
}};

constexpr std::array<short, 3> guest_patterns{2398, 2120, 2174};

// Compares names rather than speaker numbers, so speakers who share a name share a portrait.
int portrait_of(int speaker)
{
    // The order fixes the numbers: the first name is 62, the fifth 66, the last 89. A name must
    // equal the one in chr_name_tbl, title and space included, or the result is 0.
    constexpr std::array<std::u16string_view, guests> names{u"メツ",
                                                            u"大神官 フェルマ",
                                                            u"ニーヴェ",
                                                            u"聖騎士長 マルカート",
                                                            u"グリッサ",
                                                            u"スタッカ",
                                                            u"トレモロ",
                                                            u"春神",
                                                            u"夏神",
                                                            u"秋神",
                                                            u"冬神",
                                                            u"ミモザ",
                                                            u"スフリ国王",
                                                            u"シュナーフ",
                                                            u"春の巫女 サクラ",
                                                            u"夏の巫女 ヒマワリ",
                                                            u"秋の巫女 キキョウ",
                                                            u"冬の巫女 ツバキ",
                                                            u"将軍 カンナ",
                                                            u"船長 ハマゴウ",
                                                            u"商船長 ヒイラギ",
                                                            u"村長 ヤナギ",
                                                            u"門番 ワラビ",
                                                            u"隠居 フキ",
                                                            u"ナズナ",
                                                            u"ゴギョウ",
                                                            u"ハコベ",
                                                            u"夜継ぎの老人"};
    std::u16string_view name = row_or(chr_name_tbl, speaker, {});
    // Each prefix is tried once, in this order, and includes its space; the rest must be the bare
    // name for the searches below.
    for (const std::u16string_view before : {u"回想 ", u"給仕神 "}) // the same person
        if (name.starts_with(before)) name.remove_prefix(before.size());
    // Only the first ten rows count as heroes, since the row plus 1 becomes the portrait number.
    const auto last = chr_name_tbl.begin() + main_portraits;
    if (const auto hero = std::find(chr_name_tbl.begin(), last, name); hero != last)
        return static_cast<int>(hero - chr_name_tbl.begin()) + 1;
    const auto guest = std::ranges::find(names, name);
    return guest == names.end() ? 0 : first_guest + static_cast<int>(guest - names.begin());
}

// There are 15 drawn eyes (1 to 15) and 15 mouths (16 to 30), so faces 16 to 18 reuse parts. Face
// 18 has the eyes of face 5 and the mouth of face 11: on the portrait that starts at 1580,
// patterns 1585 and 1606.
constexpr std::array<sbyte, 36> face_ptn_ofs_tbl{1,  2,  3,  4,  5,  6,  7,  8,  9,  10, 11, 12,
                                                 13, 14, 15, 1,  3,  5,  16, 17, 18, 19, 20, 21,
                                                 22, 23, 24, 25, 26, 27, 28, 29, 30, 16, 18, 26};

// Middle, left, right: the index does not run across the screen.
constexpr std::array<short, 3> bup_pos_tbl{480, 176, 735};

// These are the last four patterns of st_bup_p_ptn; characters after the fourth get the first
// one's bust.
constexpr std::array<short, 8> menu_bup_start_tbl{1543, 1544, 1545, 1546, 1543, 1543, 1543, 1543};

constexpr std::array<sbyte, 5> chara_offset{45, 45, 105, 70, 45};

constexpr std::array<FacePlaces, 4> btlHyoujyouOfsTbl{{
    {19, 24, 42, 63},
    {0, 2, 9, 40},
    {22, 18, 44, 60},
    {34, 29, 58, 65},
}};

// Kind 3 alternates between 707 and 708; kinds 8 to 19 show 707 alone.
constexpr std::array<BalloonIcon, 19> hukidasi_ptn_tbl{{
    {706, -1}, {705, -1}, {707, 708}, {709, -1}, {700, -1}, {701, -1}, {702, -1}, {707, -1}, {707, -1}, {707, -1},
    {707, -1}, {707, -1}, {707, -1},  {707, -1}, {707, -1}, {707, -1}, {707, -1}, {707, -1}, {707, -1},
}};

// Only the third frame is shifted, by 4 in y.
constexpr std::array<Pos2Int, 5> fuki_ptn_ofs_tbl{{
    {0, 0},
    {0, 0},
    {0, 4},
    {0, 0},
    {0, 0},
}};
