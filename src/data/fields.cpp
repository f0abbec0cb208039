/*
 * A constant table gives the maps their names, pictures, music, weather, battles and travel
 * points, and two lookups turn a field number into its row or its title. The number is simply the
 * position of the row, so a row put in the middle would shift the fields after it, along with
 * whatever is stored or linked by number. Rows name only what differs from the defaults in Field,
 * in the order Field declares its members, as the language demands. A check during the build
 * compares the table with the room in the saves. Two short tables at the end hold exceptions for
 * music and for counting boxes.
 */
#include "data/fields.h"

#include "core/store_words.h"
#include "core/table.h"

#include <algorithm>

namespace {

using enum MapKind;
using enum Season;
using enum Weather;

// clang-format off
constexpr Field rows[] = {
    // 0
    {.name = u"フィールド", .files = {"w_map", world}, .music = 0, .weather = by_place,
     .bloom = {19, 19}, .encounters = {50, 40}},
    {.name = u"フリュー村", .files = {"m_map00", town}, .music = 4, .weather = flour,
     .bloom = {0, 18}, .encounters = {65, 55},
     .travel = {.point = 0, .icon = 2467, .sign = {225, 34}, .arrival = {1, {22, 16}}, .ship = {242, 27}, .airship = {224, 36}}},
    {.name = u"リンク港", .files = {"m_map01", town}, .music = 4, .weather = flour,
     .bloom = {0, 18}, .encounters = {65, 55}, .first_entry = EMapInEveTyp::HidePlayer,
     .travel = {.point = 1, .icon = 2463, .sign = {183, 45}, .arrival = {2, {42, 12}}, .ship = {180, 46}, .airship = {185, 44}}},
    {.name = u"王都プリマヴェーラ", .files = {"m_map02", town}, .music = 4, .weather = flour,
     .bloom = {0, 18}, .encounters = {50, 40}, .first_entry = EMapInEveTyp::HidePlayer,
     .travel = {.point = 2, .icon = 2471, .sign = {248, 97}, .arrival = {3, {34, 48}}, .ship = {232, 100}, .airship = {247, 96}}},
    {.name = u"オアシス・ヴィラ", .files = {"m2_map00", town}, .music = 4, .season = summer, .weather = heat_haze,
     .bloom = {0, 18}, .encounters = {50, 40},
     .travel = {.point = 3, .icon = 2468, .sign = {76, 80}, .arrival = {4, {100, 17}}, .ship = {101, 86}, .airship = {75, 77}}},
    {.name = u"王都エルヴスト", .files = {"m3_map00", town}, .music = 5, .season = autumn, .weather = leaves,
     .bloom = {13, 13}, .encounters = {55, 45}, .first_entry = EMapInEveTyp::HidePlayer,
     .travel = {.point = 4, .icon = 2473, .sign = {264, 131}, .arrival = {5, {4, 17}}, .ship = {238, 130}, .airship = {263, 130}}},
    {.name = u"湾岸倉庫", .files = {"m3_map01", town}, .music = 5, .season = autumn, .weather = leaves,
     .bloom = {13, 13}, .encounters = {55, 45},
     .travel = {.point = 5, .icon = 2465, .sign = {182, 181}, .arrival = {6, {49, 16}}, .ship = {182, 184}, .airship = {183, 180}}},
    {.name = u"シータ港", .files = {"m4_map00", town}, .music = 5, .season = winter, .weather = snow,
     .bloom = {17, 18}, .encounters = {55, 45}, .first_entry = EMapInEveTyp::HidePlayer,
     .travel = {.point = 6, .icon = 2466, .sign = {120, 134}, .arrival = {7, {13, 20}}, .ship = {123, 136}, .airship = {119, 133}}},
    {.name = u"王都イェルノン", .files = {"m4_map01", town}, .music = 5, .season = winter, .weather = snow,
     .bloom = {17, 18},
     .travel = {.point = 7, .icon = 2474, .sign = {86, 195}, .arrival = {8, {34, 4}}, .ship = {123, 136}, .airship = {85, 194}}},
    {.name = u"古い小屋", .files = {"m_map03", town}, .music = 4, .weather = flour,
     .bloom = {0, 18}, .encounters = {55, 45},
     .travel = {.point = 8, .icon = 2467, .sign = {269, 87}, .arrival = {9, {12, 19}}, .ship = {276, 85}, .airship = {268, 86}}},
    // 10
    {.name = u"王都サウルタート", .files = {"m2_map01", town}, .music = 4, .season = summer, .weather = heat_haze,
     .bloom = {0, 18}, .first_entry = EMapInEveTyp::HidePlayer,
     .travel = {.point = 9, .icon = 2472, .sign = {68, 42}, .arrival = {10, {24, 46}}, .ship = {90, 28}, .airship = {66, 44}}},
    {.name = u"スフリ城", .files = {"s_map00", town}, .music = 7,
     .bloom = {12, 12}, .first_entry = EMapInEveTyp::HidePlayer,
     .travel = {.point = 10, .sign = {248, 97}, .arrival = {3, {34, 48}}, .ship = {232, 100}, .airship = {247, 96}}},
    {.name = u"セイズーン教団本部", .files = {"s_map01", town}, .music = 7, .banner = banner_of_order,
     .bloom = {12, 12}, .battles = {16, 16},
     .travel = {.point = 11, .icon = 2471, .sign = {141, 114}, .arrival = {12, {22, 59}}, .ship = {140, 119}, .airship = {140, 116}}},
    {.name = u"スフリ四祖神聖殿", .files = {"s_map02", town}, .music = 7,
     .bloom = {12, 12}, .battles = {16, 16}, .encounters = {50, 40},
     .travel = {.point = 12, .icon = 2471, .sign = {248, 97}, .arrival = {13, {29, 55}}, .ship = {232, 100}, .airship = {247, 96}}},
    {.name = u"オタム城", .files = {"s_map03", town, "sb"}, .music = 7, .season = autumn,
     .bloom = {12, 12}, .battles = {16, 16}, .first_entry = EMapInEveTyp::HidePlayer,
     .travel = {.point = 13, .sign = {264, 131}, .arrival = {5, {4, 17}}, .ship = {240, 131}, .airship = {263, 130}}},
    {.name = u"オタム四祖神聖殿", .files = {"s_map04", town, "sb"}, .music = 7, .season = autumn,
     .bloom = {12, 12}, .battles = {16, 16},
     .travel = {.point = 14, .icon = 2473, .sign = {230, 200}, .arrival = {15, {4, 18}}, .ship = {228, 206}, .airship = {229, 202}}},
    {.name = u"ウィント城", .files = {"s_map05", town, "sb"}, .music = 7, .season = winter,
     .bloom = {12, 12}, .battles = {14, 14}, .first_entry = EMapInEveTyp::HidePlayer,
     .travel = {.point = 15, .sign = {86, 195}, .arrival = {8, {34, 4}}, .ship = {123, 136}, .airship = {85, 194}}},
    {.name = u"サマ四祖神聖殿", .files = {"s_map06", town, "sc"}, .music = 7, .season = summer,
     .bloom = {12, 12}, .battles = {16, 16},
     .travel = {.point = 16, .icon = 2472, .sign = {105, 29}, .arrival = {17, {18, 30}}, .ship = {90, 28}, .airship = {104, 31}}},
    {.name = u"サマ城", .files = {"s_map07", town, "sc"}, .music = 7, .season = summer,
     .bloom = {12, 12}, .battles = {16, 16},
     .travel = {.point = 17, .sign = {68, 42}, .arrival = {10, {24, 46}}, .ship = {90, 28}, .airship = {102, 36}}},
    {.name = u"ふたつ丘", .files = {"d_map00", deep}, .music = 8, .weather = flour,
     .bloom = {0, 4}, .vignette = {0, 3}, .battles = {9, 12}, .encounters = {50, 40},
     .travel = {.point = 18, .icon = 2475, .sign = {261, 31}, .arrival = {19, {4, 39}}, .ship = {253, 26}, .airship = {260, 30}}},
    // 20
    {.name = u"ランタ山路", .files = {"j_map00", deep}, .music = 8,
     .bloom = {18, 18}, .battles = {15, 15},
     .travel = {.point = 19, .icon = 2481, .sign = {212, 62}, .arrival = {20, {30, 73}}, .ship = {203, 64}, .airship = {212, 60}}},
    {.name = u"ゾンマー砂漠", .files = {"d2_map00", wild}, .music = 9, .season = summer, .weather = heat_haze,
     .bloom = {0, 4}, .vignette = {0, 3}, .battles = {5, 13},
     .travel = {.point = 21, .icon = 2475, .sign = {60, 60}, .arrival = {21, {4, 26}}, .ship = {28, 61}, .airship = {60, 58}}},
    {.name = u"カイツの穴倉", .files = {"d2_map01", deep}, .music = 9, .season = summer,
     .bloom = {7, 7}, .vignette = {1, 1}, .battles = {13, 13}, .first_entry = EMapInEveTyp::HidePlayer,
     .travel = {.point = 23, .icon = 2481, .sign = {115, 65}, .arrival = {22, {21, 42}}, .ship = {116, 53}, .airship = {117, 67}}},
    {.name = u"まゆの森", .files = {"d3_map00", wild}, .music = 8, .season = autumn, .weather = leaves,
     .bloom = {4, 4}, .vignette = {4, 4}, .battles = {7, 7},
     .travel = {.point = 24, .icon = 2479, .sign = {252, 163}, .arrival = {23, {52, 16}}, .ship = {268, 193}, .airship = {255, 164}}},
    {.name = u"湾岸倉庫地下", .files = {"t_map00", deep}, .music = 9, .season = autumn,
     .bloom = {6, 6}, .vignette = {3, 3}, .battles = {16, 16}, .encounters = {50, 40},
     .travel = {.sign = {182, 181}, .arrival = {24, {18, 6}}, .ship = {180, 182}, .airship = {184, 183}}},
    {.name = u"ケブル雪原", .files = {"d4_map00", deep}, .music = 8, .season = winter, .weather = snow,
     .bloom = {17, 4}, .vignette = {0, 3}, .battles = {11, 14},
     .travel = {.point = 27, .icon = 2480, .sign = {68, 144}, .arrival = {25, {95, 18}}, .ship = {123, 136}, .airship = {71, 144}}},
    {.name = u"ウィント四祖神聖殿", .files = {"t_map01", wild}, .music = 9, .season = winter,
     .bloom = {6, 6}, .vignette = {1, 1}, .battles = {16, 16}, .encounters = {50, 40},
     .travel = {.point = 29, .icon = 2474, .sign = {51, 192}, .arrival = {26, {27, 4}}, .ship = {58, 205}, .airship = {53, 191}}},
    {.name = u"シングレット本拠点", .files = {"j_map01", deep}, .music = 9, .banner = banner_of_order,
     .bloom = {18, 18}, .battles = {15, 15},
     .travel = {.point = 30, .icon = 2481, .sign = {149, 61}, .arrival = {27, {27, 22}}, .ship = {150, 27}, .airship = {148, 60}}},
    {.name = u"緊急脱出路", .files = {"t_map02", wild}, .music = 9,
     .bloom = {6, 6}, .vignette = {2, 2}, .battles = {16, 16}, .encounters = {50, 40},
     .travel = {.point = 31, .icon = 2482, .sign = {269, 87}, .arrival = {28, {52, 61}}, .ship = {276, 85}, .airship = {268, 86}}},
    {.name = u"テスロ渓谷", .files = {"d_map02", deep, "", "d2_map02_mini"}, .music = 8, .season = summer, .weather = heat_haze,
     .bloom = {0, 4}, .vignette = {0, 3}, .battles = {9, 12},
     .travel = {.point = 32, .icon = 2475, .sign = {48, 86}, .arrival = {29, {35, 63}}, .ship = {48, 101}, .airship = {49, 89}}},
    // 30
    {.name = u"海の道", .files = {"d2_map03", deep}, .music = 9, .season = summer, .weather = heat_haze,
     .bloom = {18, 18}, .battles = {5, 5},
     .travel = {.point = 33, .icon = 2475, .sign = {54, 33}, .arrival = {30, {67, 126}}, .ship = {90, 28}, .airship = {54, 31}}},
    {.name = u"ベノ神道", .files = {"j_map02", deep}, .music = 8, .season = summer,
     .bloom = {6, 6}, .vignette = {3, 3}, .battles = {15, 15}, .encounters = {50, 40},
     .travel = {.point = 35, .icon = 2481, .sign = {105, 29}, .arrival = {31, {49, 91}}, .ship = {90, 28}, .airship = {104, 31}}},
    {.name = u"教団本部地下", .files = {"t_map03", wild}, .music = 9, .banner = banner_of_order,
     .bloom = {6, 6}, .vignette = {3, 3}, .battles = {16, 16},
     .travel = {.point = 36, .icon = 2482, .sign = {141, 114}, .arrival = {32, {16, 17}}, .ship = {140, 119}, .airship = {140, 116}}},
    {.name = u"いにしえの大地", .files = {"d4_map01", wild}, .music = 8, .season = winter, .weather = snow,
     .bloom = {17, 4}, .vignette = {0, 1}, .battles = {3, 16},
     .travel = {.point = 37, .icon = 2477, .arrival = {33, {11, 12}}, .ship = {180, 46}, .airship = {185, 44}}},
    {.name = u"アイヴの丘", .files = {"d_map01", deep}, .music = 8, .weather = flour,
     .bloom = {11, 9}, .vignette = {0, 1}, .battles = {9, 12},
     .travel = {.point = 38, .icon = 2475, .sign = {258, 40}, .arrival = {34, {25, 14}}, .ship = {267, 46}, .airship = {257, 42}}},
    {.name = u"アヴニールゼロ", .files = {"l_map00", deep}, .music = 10, .banner = banner_of_gods,
     .bloom = {17, 17}, .battles = {18, 18},
     .travel = {.point = 39, .icon = 2475, .sign = {171, 143}, .arrival = {35, {33, 52}}, .ship = {183, 144}, .airship = {170, 145}}},
    {.name = u"ゾーンオブディオス", .files = {"j_map03", wild}, .music = 10, .banner = banner_of_gods,
     .bloom = {6, 6}, .battles = {15, 15},
     .travel = {.point = 40, .sign = {171, 143}, .arrival = {0, {38, 164}}, .ship = {38, 168}, .airship = {38, 164}}},
    {.name = u"メトホロン山", .files = {"d3_map01", wild}, .music = 8, .season = autumn, .weather = leaves,
     .bloom = {13, 4}, .vignette = {0, 3}, .battles = {10, 12},
     .travel = {.point = 41, .icon = 2479, .sign = {206, 148}, .arrival = {37, {26, 15}}, .ship = {240, 131}, .airship = {208, 147}}},
    {.name = u"ライフィ神殿", .files = {"t_map04", wild}, .music = 9, .banner = banner_of_gods,
     .bloom = {14, 14}, .vignette = {3, 3}, .battles = {16, 16},
     .travel = {.point = 42, .icon = 2482, .arrival = {38, {14, 11}}, .ship = {240, 131}, .airship = {208, 147}}},
    {.name = u"ゾイタナトス", .files = {"l2_map00", deep}, .music = 10, .banner = banner_of_gods,
     .bloom = {4, 4}, .battles = {20, 20},
     .travel = {.point = 43, .icon = 2475, .sign = {149, 108}, .arrival = {39, {20, 62}}, .ship = {232, 100}, .airship = {151, 131}}},
    // 40
    {.name = u"ゾイタナトス・スフリ", .files = {"d_map03", wild, "db"}, .music = 8, .weather = flour,
     .bloom = {0, 0}, .battles = {9, 9},
     .travel = {.point = 44, .sign = {149, 108}, .arrival = {0, {104, 157}}, .ship = {104, 157}, .airship = {104, 157}}},
    {.name = u"ゾイタナトス・サマ", .files = {"d2_map02", wild, "d2b", "d2_map04_mini"}, .music = 9, .weather = heat_haze, .banner = 1,
     .bloom = {0, 0}, .battles = {5, 5},
     .travel = {.point = 45, .sign = {149, 108}, .arrival = {0, {104, 157}}, .ship = {104, 157}, .airship = {104, 157}}},
    {.name = u"ゾイタナトス・オタム", .files = {"d3_map02", wild, "d3b"}, .music = 8, .weather = leaves, .banner = 2,
     .bloom = {13, 13}, .battles = {10, 10},
     .travel = {.point = 46, .sign = {149, 108}, .arrival = {0, {104, 157}}, .ship = {104, 157}, .airship = {104, 157}}},
    {.name = u"ゾイタナトス・ウィント", .files = {"d4_map02", wild, "d4b"}, .music = 9, .weather = snow, .banner = 3,
     .bloom = {4, 4}, .vignette = {3, 3}, .battles = {14, 14},
     .travel = {.point = 47, .sign = {149, 108}, .arrival = {0, {104, 157}}, .ship = {104, 157}, .airship = {104, 157}}},
    {.name = u"春のうららかグルス", .files = {"d_map04", deep, "db"}, .music = 8, .weather = flour,
     .bloom = {0, 4}, .vignette = {0, 3}, .battles = {9, 12},
     .travel = {.point = 48, .icon = 2478, .sign = {196, 90}, .arrival = {44, {35, 61}}, .ship = {232, 100}, .airship = {199, 85}}},
    {.name = u"夏のタワートゥルス", .files = {"t_map05", wild, "tb"}, .music = 9, .season = summer,
     .bloom = {5, 5}, .vignette = {3, 3}, .battles = {16, 16},
     .travel = {.point = 49, .icon = 2482, .sign = {108, 79}, .arrival = {45, {14, 25}}, .ship = {103, 83}, .airship = {102, 78}}},
    {.name = u"秋の祭典ルハウト", .files = {"j_map04", deep, "jb"}, .music = 8, .season = autumn, .weather = leaves,
     .bloom = {13, 13}, .battles = {15, 15},
     .travel = {.point = 50, .icon = 2481, .sign = {218, 135}, .arrival = {46, {32, 62}}, .ship = {211, 135}, .airship = {216, 135}}},
    {.name = u"冬の寒空ノープス", .files = {"d4_map03", wild, "d4b"}, .music = 9, .season = winter, .weather = snow,
     .bloom = {17, 4}, .vignette = {0, 3}, .battles = {8, 8},
     .travel = {.point = 51, .icon = 2477, .sign = {44, 170}, .arrival = {47, {20, 54}}, .ship = {123, 136}, .airship = {37, 158}}},
    {.name = u"ぎゃふんランド", .files = {"l2_map01", deep, "l2b"}, .music = 10, .banner = banner_of_order,
     .bloom = {0, 0}, .battles = {20, 20},
     .travel = {.point = 52, .icon = 2481, .sign = {243, 105}, .arrival = {48, {41, 80}}, .ship = {232, 100}, .airship = {238, 104}}},
    {.name = u"忘れられた別荘", .files = {"t_map06", wild, "tc"}, .music = 9, .season = summer,
     .bloom = {4, 4}, .vignette = {3, 3}, .battles = {16, 16},
     .travel = {.point = 53, .icon = 2482, .sign = {117, 55}, .arrival = {49, {21, 27}}, .ship = {116, 53}, .airship = {115, 55}}},
};
// clang-format on

constexpr bool fits_into_saves(const Field& field) { return field.travel.point < 16 * word.points_seen.length - 1; }
// The build stops here when the table outgrows the saves, before a number can run past a saved
// array at play time. The fifty rows need at least fifty places in both map_entry and place_seen.
// Travel points are counted apart from fields, with gaps, so they are tested row by row: the last
// row, field 49, has point 53. Four words in points_seen allow points up to 16 * 4 - 2 = 62, while
// three would stop at 46 and refuse that row. A row without a point is tested with the default of
// Travel.
static_assert(std::size(rows) <= flag.map_entry.length && std::size(rows) <= word.place_seen.length &&
              std::ranges::all_of(rows, fits_into_saves));

}

// The header declares this extern, and that declaration is what lets other sources link to it,
// since a constexpr variable would otherwise stay private to this source. The span owns nothing:
// it points at rows, which live as long as the program, so copies of it and references into it
// stay valid. Its size follows the rows by itself. Being a constant, it is ready before any
// start-up code runs. Indexing it directly does no range check; field_data does.
constexpr std::span<const Field> fields{rows};

// Takes any int and has no way to fail: a number with a row gives that row, and any other gives
// the empty field. The result is a reference to constant data that outlives every caller, so it
// may be kept. A caller who must tell a real map from none has to test the number itself, or look
// for the empty name, because nothing else reports the miss.
const Field& field_data(int field)
{
    // Static because a reference to it leaves the function; an ordinary local would be gone by
    // then. It holds the defaults of Field: no name, no parts, music -1, Season::spring,
    // Weather::none and encounters of 60 and 50. Changing a default in the header therefore
    // changes what callers see for a missing field, as well as the rows that leave that member
    // out.
    static constexpr Field nowhere;
    // Both ends are tested while the number is still signed. The size is cast to int so that the
    // comparison is not done in unsigned numbers, and the index is cast only once it is known not
    // to be negative; -1 as a size_t would be an enormous index. With fifty rows, 49 gives the
    // last row, while 50 and -1 both give nowhere.
    return field >= 0 && field < static_cast<int>(fields.size()) ? fields[static_cast<std::size_t>(field)] : nowhere;
}

// Puts together the name of a field and, when the part exists, a space and the name of that part.
// Parts count from 1, as word.place_name_below does, which leaves 0 free to mean the field as a
// whole. The result is a new string that the caller owns. A number without a field gives an empty
// string, because the empty field has neither a name nor parts.
std::u16string place_title(int field, int part)
{
    // Going through field_data instead of indexing fields is what makes a wrong field number
    // harmless here. Holding a reference is enough, as the row is constant and outlives the call.
    const Field& place = field_data(field);
    // The row holds only a view of the name, so the text is copied into a string that can grow and
    // be handed out without touching the table.
    std::u16string title(place.name);
    // A part out of range is not an error: the title is then the name of the field alone. With two
    // parts, part 2 reads parts[1], while 0, -1 and 3 add nothing. With an empty list no part
    // number passes, since the size is 0. The lower test must stay, because part 0 would otherwise
    // reach for index -1.
    if (part >= 1 && part <= static_cast<int>(place.parts.size()))
        title.append(u" ").append(place.parts[static_cast<std::size_t>(part - 1)].name);
    return title;
}

// The length is part of the type and is repeated in the header, so a first row means changing the
// 0 in both places. While the table is empty, a loop over it runs zero times, but asking for its
// first element is undefined; code that reads it should loop and not index. A row holds the field,
// the flag and the music, in that order.
constexpr std::array<MusicChange, 0> map_bgm_chg_tbl{};

namespace {

// Used as an index into flag.event_item_low just below, so it is a position among those flags and
// not the number of a flag. It must move along if the key items are ever put in another order, or
// the boxes would depend on a different item.
constexpr int villa_key = 39; // among the key items

}

// While the flag of the key is 0, 22 boxes are left out of the count; a total of 100 would stand
// at 78 until then. The true at the end matters: it makes the first number a flag, where the
// default false would have the same number taken for a word. The cast is there because word is a
// short, and braces refuse a narrowing conversion of a value that is not a constant known to fit.
constexpr std::array<UnopenedBoxes, 1> takara_sousuu_minus_chk{{
    {static_cast<short>(flag.event_item_low[villa_key]), 22, true},
}};
