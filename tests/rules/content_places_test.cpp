// Tables that point at each other: what one names, the other has.
#include "data/buttons.h"
#include "data/dialogs.h"
#include "data/field_menu.h"
#include "data/figures.h"
#include "data/map_files.h"
#include "data/options.h"
#include "data/pictures.h"

#include <gtest/gtest.h>

TEST(Pictures, patterns_stay_apart_unless_one_picture_replaces_the_other)
{
    constexpr int pattern_count = 2502;
    const auto shares = [](const SystemPicture& a, const SystemPicture& b) {
        return a.first_pattern < b.first_pattern + b.patterns && b.first_pattern < a.first_pattern + a.patterns;
    };
    for (const SystemPicture& a : system_pictures) {
        EXPECT_GE(a.first_pattern, 504);
        EXPECT_LE(a.first_pattern + a.patterns, pattern_count);
        for (const SystemPicture& b : system_pictures) {
            const bool pot_and_ranks = a.first_pattern == 1290 || b.first_pattern == 1290;
            if (&a != &b && a.slot != b.slot && !pot_and_ranks) {
                EXPECT_FALSE(shares(a, b)) << a.first_pattern;
            }
        }
    }
}

TEST(Figures, every_look_shows_frames_that_exist)
{
    for (const FigureKind& kind : chr_ptn_idx_tbl) {
        if (kind.look < 0) {
            EXPECT_LT(frame_of(kind.look), figure_frames);
            continue;
        }
        ASSERT_LT(kind.look, std::size(chr_ptn_tbl));
        for (int i = 0; i < 16; ++i) {
            const int frame = chr_ptn_tbl[kind.look][i];
            EXPECT_LE(frame, dimmer_frame);
            if (i % 4 == 0) {
                EXPECT_TRUE(frame >= 0 && frame < figure_frames) << kind.look; // the cycle begins
            }
        }
    }
}

TEST(MapFiles, names_follow_the_map)
{
    EXPECT_EQ(map_layer_file(0, MapLayer::ground), "w_map_mp");
    EXPECT_EQ(map_layer_file(50, MapLayer::ground), "w2_map_mp");
    EXPECT_EQ(map_layer_file(19, MapLayer::crossings), "d_map00_MLC_mp");
    EXPECT_EQ(map_layer_file(0, MapLayer::warps), "");
    EXPECT_EQ(map_layer_file(1, MapLayer::encounters), "");
    EXPECT_EQ(map_layer_file(51, MapLayer::ground), "");
    EXPECT_EQ(map_sheet_file(35, MapSheet::canopy), "l_mapk2_png");
    EXPECT_EQ(map_sheet_file(24, MapSheet::canopy), "");
    EXPECT_EQ(map_sheet_file(50, MapSheet::ground), "w_map_png");
    EXPECT_EQ(sheet_group(50), sheets_w);
    EXPECT_EQ(sheet_group(51), -1);
    for (int row = 0; row < 51; ++row) EXPECT_NE(sheet_group(row), -1);
    EXPECT_EQ(overlay_start(24), 187);
}

TEST(Options, each_row_has_a_name_and_a_label_for_every_value)
{
    for (const int index : opt_dat_idx) {
        const Option& shown = options.at(index);
        EXPECT_FALSE(shown.name.empty());
        EXPECT_LT(shown.byte, 356);
        if (shown.values <= 100) {
            EXPECT_EQ(shown.labels.size(), std::size_t(shown.values)) << index;
        }
    }
}

TEST(FieldMenu, choices_belong_to_entries_and_fit_their_row_of_buttons)
{
    for (const MenuChoice& choice : menu_choices) {
        EXPECT_GT(field_menu.at(choice.entry).icon, 0);
        const ButtonRow& row = sel_btn_pos_tbl.at(narrow_buttons + choice.buttons.size() - 1);
        EXPECT_EQ(2 * row.x + (int(choice.buttons.size()) - 1) * row.step + row.width, 960);
    }
}

TEST(Questions, ids_that_nobody_asks_are_empty)
{
    EXPECT_EQ(question(16).prompt[0], u"転送魔法で{0}に転移しますか？");
    EXPECT_EQ(question(38).answers.size(), 2u);
    for (const int id : {-1, 3, 72}) EXPECT_TRUE(question(id).answers.empty());
}
