// Tables that point at each other: what one names, the other has.
#include "core/text.h"
#include "data/battle_effects.h"
#include "data/battle_places.h"
#include "data/bestiary.h"
#include "data/buttons.h"
#include "data/characters.h"
#include "data/dialogs.h"
#include "data/downloads.h"
#include "data/extras_texts.h"
#include "data/field_menu.h"
#include "data/fields.h"
#include "data/figures.h"
#include "data/help.h"
#include "data/map_light.h"
#include "data/options.h"
#include "data/pictures.h"
#include "data/portraits.h"
#include "data/travel.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <set>
#include <sstream>

TEST(Pictures, patterns_stay_apart_unless_one_picture_replaces_the_other)
{
    // Patterns are numbered from 0, so 2501 is the last one that a picture may use.
    constexpr int pattern_count = 2502;
    const auto shares = [](const SystemPicture& a, const SystemPicture& b) {
        // Each range includes its first pattern and stops before its end, so neighbours do not
        // share. Ten patterns from 504 reach 513; a picture that starts at 514 fails the second
        // comparison and counts as apart.
        return a.first_pattern < b.first_pattern + b.patterns && b.first_pattern < a.first_pattern + a.patterns;
    };
    for (const SystemPicture& a : system_pictures) {
        EXPECT_GE(a.first_pattern, 504);
        EXPECT_LE(a.first_pattern + a.patterns, pattern_count);
        for (const SystemPicture& b : system_pictures) {
            // Pictures that start at 1290 may overlap others, so a pair is let off when either
            // side starts there.
            const bool pot_and_ranks = a.first_pattern == 1290 || b.first_pattern == 1290;
            // Two entries with the same slot may overlap, since one takes the place of the other.
            // The address check keeps an entry from being compared with itself.
            if (&a != &b && a.slot != b.slot && !pot_and_ranks) {
                EXPECT_FALSE(shares(a, b)) << a.first_pattern;
            }
        }
    }
}

TEST(Figures, every_look_shows_frames_that_exist)
{
    for (const FigureImage& kind : chr_ptn_idx_tbl) {
        // A negative look stands for one fixed frame, which frame_of works out. There is no row
        // for it in chr_ptn_tbl, so the rest of the loop must be skipped.
        if (kind.look < 0) {
            EXPECT_LT(frame_of(kind.look), figure_frames);
            continue;
        }
        // This has to stop the test instead of merely noting a failure, because the look is the
        // row index in the loop below.
        ASSERT_LT(kind.look, std::size(chr_ptn_tbl));
        for (int i = 0; i < 16; ++i) {
            const int frame = chr_ptn_tbl[kind.look][i];
            // dimmer_frame itself is allowed here, and a negative entry passes too. Just the
            // entries 0, 4, 8 and 12 are held to real figure frames, since a cycle of four starts
            // at each of them.
            EXPECT_LE(frame, dimmer_frame);
            if (i % 4 == 0) {
                EXPECT_TRUE(frame >= 0 && frame < figure_frames) << kind.look; // the cycle begins
            }
        }
    }
}

TEST(Figures, each_thing_has_one_line_on_one_sheet)
{
    std::set<std::pair<bool, int>> lines;
    for (int frame = first_thing; frame < first_story_thing; ++frame) {
        // thing_line answers with a negative number for the sheet on which the thing does not lie.
        const int on_field = thing_line(frame, false), on_world = thing_line(frame, true);
        EXPECT_NE(on_field < 0, on_world < 0) << frame;
        // The key is the sheet and the line on it; max picks the one of the two answers that is
        // not negative. Equal line numbers on different sheets are fine, but a second thing on the
        // same line of the same sheet makes insert report false.
        EXPECT_TRUE(lines.insert({on_field < 0, std::max(on_field, on_world)}).second) << frame;
    }
    EXPECT_EQ(thing_line(324, true), 23); // the vehicles are signs of the world map, too
    EXPECT_EQ(thing_line(337, true), 36);
}

TEST(Figures, things_stand_on_their_cell)
{
    const FigureFrame wide = thing_frame(207, {1, 397, 120, 62}), tall = thing_frame(209, {1, 1, 60, 120});
    // The last two numbers of a frame are its size. Both results agree with a cell of 60: (120 -
    // 60) / 2 = 30 across and 62 - 60 = 2 down for the wide one, (60 - 60) / 2 = 0 and 120 - 60 =
    // 60 for the tall one.
    EXPECT_EQ(std::pair(wide.anchor_x, wide.anchor_y), std::pair(short{30}, short{2}));
    EXPECT_EQ(std::pair(tall.anchor_x, tall.anchor_y), std::pair(short{0}, short{60}));
    // Thing 301 is an exception: by the same sum its height of 120 would give 60, yet it must stay
    // at 0.
    EXPECT_EQ(thing_frame(301, {2, 2, 120, 120}).anchor_y, 0);
}

TEST(MapFiles, names_follow_the_map)
{
    // The town leaves its kind at the default, the castle names another set of sheets with "sb",
    // and the last one has no name at all, which must lead to empty file names and no group.
    const MapFiles world{"w2_map", MapKind::world}, town{"m_map00"}, castle{"s_map03", MapKind::town, "sb"}, none;
    EXPECT_EQ(map_layer_file(world, MapLayer::ground), "w2_map_mp");
    EXPECT_EQ(map_layer_file(world, MapLayer::warps), "");
    EXPECT_EQ(map_layer_file(town, MapLayer::encounters), "");
    EXPECT_EQ(map_layer_file({"d_map00", MapKind::deep}, MapLayer::crossings), "d_map00_MLC_mp");
    EXPECT_EQ(map_layer_file(none, MapLayer::ground), "");
    // The sheet is "w_map", not "w2_map": the number belongs to the layers of this world, while
    // the sheet goes without it.
    EXPECT_EQ(map_sheet_file(world, MapSheet::ground), "w_map_png");
    EXPECT_EQ(map_sheet_file(town, MapSheet::mini_map), "m_map00_mini");
    EXPECT_EQ(map_sheet_file(castle, MapSheet::canopy), "sb_mapk2_png");
    EXPECT_EQ(sheet_group(world), sheets_w);
    // The "sb" of the castle changes the file name of its sheets, but not the group they count to.
    EXPECT_EQ(sheet_group(castle), sheets_s);
    EXPECT_EQ(sheet_group(none), -1);
    for (const Field& field : fields) EXPECT_NE(sheet_group(field.files), -1);
}

TEST(Options, each_row_has_a_name_and_a_label_for_every_value)
{
    for (const int index : opt_dat_idx) {
        const Option& shown = options.at(index);
        EXPECT_FALSE(shown.name.empty());
        EXPECT_LT(shown.byte, 356);
        // Options with more than 100 values are let off, so they may come without a label for each
        // value.
        if (shown.values <= 100) {
            EXPECT_EQ(shown.labels.size(), std::size_t(shown.values)) << index;
        }
    }
}

TEST(FieldMenu, choices_belong_to_entries_and_fit_their_row_of_buttons)
{
    for (const MenuChoice& choice : menu_choices) {
        EXPECT_GT(field_menu.at(choice.entry).icon, 0);
        // The narrow rows are ordered by how many buttons they hold, starting with one. A choice
        // with two buttons therefore uses narrow_buttons + 1, and a choice must have at least one
        // button, or it would name the row before.
        const ButtonRow& row = sel_btn_pos_tbl.at(narrow_buttons + choice.buttons.size() - 1);
        // The row is centred on a screen 960 wide when the space left of the first button equals
        // the space right of the last. With two buttons, a step of 200 and a width of 180, x must
        // be 290: 580 + 200 + 180 = 960.
        EXPECT_EQ(2 * row.x + (int(choice.buttons.size()) - 1) * row.step + row.width, 960);
    }
}

TEST(Questions, ids_that_nobody_asks_are_empty)
{
    EXPECT_EQ(question(16).prompt[0], u"転送魔法で{0}に転移しますか？");
    EXPECT_EQ(question(38).answers.size(), 2u);
    for (const int id : {-1, 3, 72}) EXPECT_TRUE(question(id).answers.empty());
}

TEST(Downloads, archives_hold_what_the_maps_ask_for)
{
    // The sheets that the fields draw with. Mini maps are not among them, so an archive that held
    // one would fail below.
    std::set<std::string> sheets;
    for (const Field& field : fields)
        for (const MapSheet sheet : {MapSheet::ground, MapSheet::overlay, MapSheet::canopy})
            sheets.insert(map_sheet_file(field.files, sheet));
    std::set<std::string_view> seen;
    for (const auto& archive : data_in_bundle_tbl) {
        EXPECT_FALSE(archive.empty());
        for (const std::string_view name : archive) {
            EXPECT_TRUE(seen.insert(name).second) << name << " lies in two archives";
            // Names that begin with "set" are pictures of another sort and need no field that uses
            // them.
            EXPECT_TRUE(name.starts_with("set") || sheets.contains(std::string(name))) << name;
        }
    }
    EXPECT_EQ(picture_archive("set1_036"), 7);
    // A name that lies in no archive gives -1, not the index of some default archive.
    EXPECT_EQ(picture_archive("set_999"), -1);
}

TEST(MapLight, presets_exist)
{
    for (const Field& field : fields) {
        // The larger of the two numbers is enough to check both. The size is taken as a signed
        // number, so a preset of -1 would compare as smaller and pass, where an unsigned size
        // would turn it into a huge one.
        EXPECT_LT(std::max(field.bloom.outdoors, field.bloom.indoors), std::ssize(bloomDataTbl));
        EXPECT_LT(std::max(field.vignette.outdoors, field.vignette.indoors), std::ssize(vignetteDataTbl));
    }
}

TEST(Portraits, expressions_lie_on_the_sheet)
{
    for (const int offset : face_ptn_ofs_tbl) EXPECT_TRUE(offset >= 1 && offset < blush_pattern) << offset;
    EXPECT_EQ(portraits[9].first_pattern, system_pictures[bup09_ptn].first_pattern);
}

TEST(Travel, places_have_a_point_of_their_own_and_an_icon)
{
    const SystemPicture& signs = system_pictures[w_mapt_ptn];
    std::set<int> points;
    for (const Field& field : fields) {
        const Travel& travel = field.travel;
        // A negative point means that the field has none, and many fields may say so. It is tested
        // first, so such a number never enters the set; a real point that comes up twice fails.
        EXPECT_TRUE(travel.point < 0 || points.insert(travel.point).second) << travel.point;
        if (travel.icon == 0) continue;
        // An icon needs a point to belong to, but a point may do without an icon.
        EXPECT_GE(travel.point, 0);
        EXPECT_TRUE(travel.icon >= signs.first_pattern && travel.icon < signs.first_pattern + signs.patterns);
    }
}

TEST(Travel, the_airship_comes_down_near_the_sign_of_a_place)
{
    constexpr int far = 25;
    for (const Field& field : fields) {
        const Travel& travel = field.travel;
        // Fields whose arrival leads to another field are left out, as are those without a sign on
        // the map; for them there is no distance to measure.
        if (&field != &fields[travel.arrival.field] || travel.sign.x == off_the_map) continue;
        // The distance is a straight line: 20 across and 14 down make about 24.4 and pass, 20 and
        // 15 make exactly 25 and fail.
        EXPECT_LT(std::hypot(travel.sign.x - travel.airship.x, travel.sign.y - travel.airship.y), far)
            << utf8(field.name);
    }
}

// Most areas are named after the places beside them.
TEST(Travel, monsters_live_near_the_places_that_their_area_is_named_after)
{
    constexpr double far = 40; // some are wide
    for (int area = 0; area < bestiary_areas; ++area) {
        const MapCell home = habitat_cell(area);
        // An area whose name holds no field name keeps this start value and passes, as the check
        // below allows far itself.
        double nearest = far;
        for (const Field& field : fields.subspan(1)) {
            const MapCell sign = field.travel.sign;
            if (sign.x == off_the_map || seisoku_point_name[area].find(field.name) == std::u16string_view::npos)
                continue;
            // The first match swaps the start value for a huge one, so that its true distance
            // counts. For a lone match at 55 this gives 55 and fails; a plain minimum with 40
            // would stay at 40 and hide it.
            nearest = std::min(nearest == far ? 1e9 : nearest, std::hypot(home.x - sign.x, home.y - sign.y));
        }
        EXPECT_LE(nearest, far) << utf8(seisoku_point_name[area]);
    }
}

TEST(BattlePlaces, are_one_for_all_parts_of_a_land)
{
    std::map<std::string, std::set<int>> places;
    // SHEETS is a string literal set by the build and joined to the file name. If the file cannot
    // be opened, the loop does not run and the check for an empty map reports it.
    std::ifstream world(SHEETS "/w.parts");
    for (std::string line; std::getline(world, line);) {
        std::istringstream in(line);
        std::string layer, land;
        // A line holds a layer, the name of a land and then the numbers of its parts. Other layers
        // and lines that are too short are passed over.
        if (!(in >> layer >> land) || layer != "ground") continue;
        for (int part; in >> part;) {
            // Both ends of a row belong to it, and the first row that fits is taken.
            const auto row = std::ranges::find_if(world_ptn_btl_btbg_tbl, [=](const BackgroundParts& parts) {
                return part >= parts.first && part <= parts.last;
            });
            // A part without a row fights before the background of the season. That counts as a
            // place like any other, so a land with some parts listed and others not fails.
            const bool listed = row != world_ptn_btl_btbg_tbl.end();
            // Everything from the first dot on is cut off, which gathers the pieces of one land
            // under one key. A name without a dot is kept whole, because substr takes the missing
            // position as "to the end".
            places[land.substr(0, land.find('.'))].insert(listed ? row->background : background_by_season);
        }
    }
    EXPECT_FALSE(places.empty());
    for (const auto& [land, of_its_parts] : places) EXPECT_EQ(of_its_parts.size(), 1u) << land;
}

TEST(BattleEffects, drops_shine_by_kind_and_slot)
{
    EXPECT_EQ(drop_effect(0, 0), 18);
    EXPECT_EQ(drop_effect(95, 1), 401);
    EXPECT_EQ(drop_effect(119, 2), 402);
    EXPECT_EQ(drop_effect(300, 2), 482);
    EXPECT_EQ(drop_effect(300, 3), -1);
}

TEST(Characters, names_fit_their_plates_and_the_save)
{
    for (std::size_t id = 0; id < chr_name_tbl.size(); ++id) {
        const std::u16string_view name = chr_name_tbl[id];
        EXPECT_TRUE(!name.empty() && name.size() <= 12) << id;
        if (id < renamed_characters) {
            EXPECT_LE(name.size(), 5u);
            // The second limit is in bytes of UTF-8. Five Japanese letters at three bytes each
            // take 15 and fit.
            EXPECT_LE(utf8(name).size(), 19u);
        }
    }
    EXPECT_EQ(chr_name_tbl[unknown_speaker], u"？？？");
}

// What is left of a help line after its codes; each code in its place, or it would be read as text.
std::u16string_view help_text(std::u16string_view line)
{
    // Checks the length first, so a line that ends within a code gives false instead of being read
    // past its end.
    const auto digit = [&](std::size_t i) { return i < line.size() && line[i] >= u'0' && line[i] <= u'9'; };
    while (line.starts_with(u'#')) {
        EXPECT_TRUE(digit(1) && digit(2) && digit(3)) << utf8(line);
        // The strip is the number made of the last two digits, so "#312" means strip 12. The first
        // digit only has to be a digit.
        EXPECT_LT((line[2] - u'0') * 10 + line[3] - u'0', help_strips) << utf8(line);
        line.remove_prefix(4);
    }
    // The codes are taken off in one order: any number of #, then one $...$, one @ and one *. A
    // code out of this order stays in the result, where the caller finds it.
    if (line.starts_with(u'$')) {
        const std::size_t end = line.find(u'$', 1);
        EXPECT_NE(end, line.npos) << utf8(line);
        // Without a closing sign, end is npos and end + 1 wraps to 0. Nothing is removed then, and
        // the line keeps its $.
        line.remove_prefix(end + 1);
    }
    if (line.starts_with(u'@')) {
        EXPECT_TRUE(digit(1) && line[1] <= u'5') << utf8(line);
        line.remove_prefix(2);
    }
    if (line.starts_with(u'*')) line.remove_prefix(1);
    return line;
}

TEST(Help, every_line_can_be_read_and_fits)
{
    constexpr int rows_on_screen = 17;
    for (const HelpTopic& topic : help) {
        // A topic must be longer than the screen, so there is always something to scroll.
        EXPECT_GT(topic.lines.size(), rows_on_screen);
        EXPECT_EQ(topic.lines.front(), u" ");
        EXPECT_EQ(topic.lines.back(), u" ");
        for (const std::u16string_view line : topic.lines) {
            if (line.empty()) continue;
            const std::u16string_view text = help_text(line);
            // A line may be empty, but it may not consist of codes alone.
            EXPECT_FALSE(text.empty()) << utf8(line);
            EXPECT_EQ(text.find_first_of(u"#$@*&%"), text.npos) << utf8(line);
            // Rules drawn with dashes may be longer than the 36 letters that a line of text has.
            EXPECT_TRUE(text.size() <= 36 || text.starts_with(u"---")) << utf8(line);
        }
    }
}
