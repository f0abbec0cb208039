// Map layers, damaged ones too; walk codes; treasure boxes.
#include "core/phases.h"
#include "data/fields.h"
#include "data/quests.h"
#include "data/treasure.h"
#include "drawing_fixture.h"
#include "field/maps.h"
#include "field/view.h"
#include "figures/figures.h"
#include "party/party.h"

#include <fstream>
#include <random>

namespace {

using Bytes = std::vector<unsigned char>;

// Builds a layer file: width and height as two bytes each, low byte first, then width * height
// cells that all hold value. A width of 301 becomes 0x2D, 0x01.
Bytes grid(int width, int height, int cell_bytes, int value)
{
    Bytes bytes{static_cast<unsigned char>(width), static_cast<unsigned char>(width >> 8),
                static_cast<unsigned char>(height), static_cast<unsigned char>(height >> 8)};
    // In two-byte cells even offsets take the low byte and odd ones the high byte, so 300 is
    // written as 0x2C, 0x01. One-byte cells take the low byte alone.
    for (int i = 0; i < width * height * cell_bytes; ++i)
        bytes.push_back(static_cast<unsigned char>(i % cell_bytes ? value >> 8 : value));
    return bytes;
}

class FieldMaps : public Drawing {
protected:
    FieldMaps()
    {
        std::filesystem::create_directories(test.folder.path() / "assets");
        // tbox_chr_make takes no field number, so this word decides whose boxes it makes.
        game.scr_hensu[word.field] = village;
        game.cel_move_cnt = 10;
        game.layer_zoom[1] = 1;
        game.MoveChr.fill(-1);
        // Each part is its own walk code here, so map_data can be compared with the part numbers
        // written to the file. set_walk_codes replaces this table.
        for (int part = 0; part < known_parts; ++part) game.chgWlk[part] = static_cast<short>(part);
    }
    // The layer is the file name's ending: "_mp" gives m_map00_mp.bytes, which is read for field
    // 1. Opening truncates, so an empty list leaves a file of zero length, and the stream closes
    // on return, before the map is read.
    void write(const std::string& layer, const Bytes& bytes)
    {
        std::ofstream file(test.folder.path() / "assets" / ("m_map00" + layer + ".bytes"), std::ios::binary);
        file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    }
    // 20 x 12 cells, part 7 on the ground and nothing above.
    void write_village()
    {
        write("_mp", grid(20, 12, 2, 7));
        for (const char* layer : {"_1_mp", "_2_mp", "_4_mp"}) write(layer, grid(20, 12, 2, no_part));
        write("_3_mp", grid(20, 12, 1, 1));
        // One area, then four two-byte numbers counted in cells: it covers 10 of the 20 columns
        // and all 12 rows.
        write("_st_mp", {1, 0, 0, 0, 0, 10, 0, 12, 0});
        // One warp of eleven bytes after the count. Its byte 7 is the 9 that ReadsEveryLayer looks
        // for.
        write("_wp_mp", {1, 2, 3, 1, 1, 1, 1, 8, 9, 0, 1, 1});
    }
    static constexpr int village = 1;
};

TEST_F(FieldMaps, ReadsEveryLayer)
{
    write_village();
    Bytes ground = grid(20, 12, 2, 7);
    // Cells lie row by row in the file but are indexed [column][row] in memory: 4 + 2 * 65 = 134
    // is the low byte of this cell, and its high byte is already 0.
    ground[4 + 2 * (20 * 3 + 5)] = 9; // column 5, row 3
    write("_mp", ground);
    Bytes upper = grid(20, 12, 2, no_part);
    upper[4] = 12, upper[5] = 0;
    write("_1_mp", upper);
    Bytes heights = grid(20, 12, 1, 1);
    heights[4] = 0, heights[5] = 12, heights[6] = 13, heights[7] = 255;
    write("_3_mp", heights);

    ASSERT_TRUE(read_map_layers(game, village));
    EXPECT_EQ(game.map_size_x, 20);
    EXPECT_EQ(game.map_size_y, 12);
    EXPECT_EQ(game.map_data_put[5][3], 9);
    EXPECT_EQ(game.map_data[5][3], 9);
    // Column 20 is the first one beyond the width, and cells out there must read as no_part.
    EXPECT_EQ(game.map_data_put[20][0], no_part);
    EXPECT_EQ(game.map_ex_data[0][0], 12);
    // The hit layer holds an upper part 289 further on, so 12 becomes 301 there while map_ex_data
    // keeps the 12.
    EXPECT_EQ(game.map_ex_data_hit[0][0], 289 + 12);
    EXPECT_EQ(game.map_ex_data[1][0], -1);
    // Heights are not stored as they stand in the file: 0 is read as 14, 12 as 2, 13 as 3 and 255
    // as 15. The fifth cell is the untouched 1 of the grid.
    for (int x = 0; const int height : {14, 2, 3, 15, 1}) EXPECT_EQ(game.map_dat_height[x++][0], height);
    EXPECT_EQ(game.map_worp_cnt, 1);
    EXPECT_EQ(game.map_worp[0][7], 9);

    // A cell is 60 units wide, so the area of 10 columns ends before 600: 599 is its last position
    // and 600 lies outside, where the limit is 20 * 60 = 1200.
    gctrl_map_stop_set(game, 599, 0);
    EXPECT_EQ(game.scr_max_x, 600);
    gctrl_map_stop_set(game, 600, 0);
    EXPECT_EQ(game.scr_max_x, 1200); // outside of every area: the whole map
    EXPECT_EQ(map_stop_area_chk2(game, 600, 0), -1);
}

// Nothing of the last map remains, and nothing is read from beyond a file's end.
TEST_F(FieldMaps, RefusesDamagedGround)
{
    Bytes cut_off = grid(20, 12, 2, 7);
    cut_off.pop_back();
    // The grids that are too wide or too high have all their cells, so their size alone must
    // refuse them. In the last case 65535 * 65535 exceeds a 32-bit number, so a length check on a
    // wrapped product could let three bytes pass as a whole map.
    const std::pair<const char*, Bytes> damaged[] = {
        {"missing", {}},
        {"without a header", {20, 0, 12}},
        {"one byte short", cut_off},
        {"too wide", grid(301, 2, 2, 7)},
        {"too high", grid(2, 231, 2, 7)},
        {"without cells", {0, 0, 0, 0}},
        {"a size that wraps", {0xFF, 0xFF, 0xFF, 0xFF, 1, 2, 3}},
    };
    for (const auto& [name, bytes] : damaged) {
        // A good map is read before each damaged one, so the zero size and the empty cell below
        // show that the refusal cleared it, not that nothing had been there.
        write_village();
        ASSERT_TRUE(read_map_layers(game, village)) << name;
        write("_mp", bytes);
        EXPECT_FALSE(read_map_layers(game, village)) << name;
        EXPECT_EQ(game.map_size_x, 0) << name;
        EXPECT_EQ(game.map_data_put[0][0], no_part) << name;
    }
}

TEST_F(FieldMaps, TakesDamagedOtherLayersAsEmpty)
{
    write_village();
    // This leaves one area and one warp in memory, so the zero counts below prove that the second
    // read reset them.
    ASSERT_TRUE(read_map_layers(game, village));
    write("_1_mp", {});
    // 0x8001 is negative as a signed 16-bit number.
    write("_2_mp", grid(20, 12, 2, 0x8001)); // no such part
    // A layer whose size differs from the ground's is dropped as a whole, even though all its
    // cells are there.
    write("_4_mp", grid(400, 1, 2, 3));
    // The header is right but only one of 240 heights follows. That 9 is not used either: the cell
    // reads as 1.
    write("_3_mp", {20, 0, 12, 0, 9});
    // 51 areas are announced and one is present; not even that one is kept.
    write("_st_mp", {51, 0, 0, 0, 0, 10, 0, 12, 0});
    write("_wp_mp", {103, 1, 2});
    EXPECT_TRUE(read_map_layers(game, village));
    EXPECT_EQ(game.map_ex_data[0][0], -1);
    EXPECT_EQ(game.map_ex2_data[0][0], -1);
    EXPECT_EQ(game.map_ex_data2[0][0], -1);
    EXPECT_EQ(game.map_dat_height[0][0], 1);
    EXPECT_EQ(game.scr_stop_cnt, 0);
    EXPECT_EQ(game.map_worp_cnt, 0);
}

TEST_F(FieldMaps, MapThatCannotBeShownLeadsToTheTitle)
{
    game.gamPha = phase_field;
    game.coroutine_pha = 1;
    // No layer files exist in this test. The read still reports that it is done, and the phase is
    // checked only after a painted frame and game_end_chk.
    EXPECT_TRUE(coroutine_map_res_read(game));
    paint_scr(game);
    game_end_chk(game);
    EXPECT_EQ(game.gamPha, phase_title_reset);
}

// Any bytes: the map is refused or can be drawn.
TEST_F(FieldMaps, SurvivesAnyBytes)
{
    // The fixed seed makes a failing round repeatable. Apart from the drawing running through,
    // nothing is expected here.
    std::mt19937 random(7);
    // Gives 0 to end - 1. The end must not be 0, since end - 1 would wrap to the largest size.
    const auto below = [&](std::size_t end) { return std::uniform_int_distribution<std::size_t>(0, end - 1)(random); };
    write_village();
    game.eveChrCnt = 1;
    game.gchr_flg[0] = figure_used;
    const std::pair<const char*, Bytes> layers[] = {
        {"_mp", grid(20, 12, 2, 7)},     {"_1_mp", grid(20, 12, 2, 40)},
        {"_2_mp", grid(20, 12, 2, 300)}, {"_4_mp", grid(20, 12, 2, 3)},
        {"_3_mp", grid(20, 12, 1, 1)},   {"_st_mp", {2, 0, 0, 0, 0, 9, 0, 9, 0, 1, 1, 1, 1, 1, 1, 1, 1}},
        {"_wp_mp", Bytes(23, 2)},
    };
    for (int round = 0; round < 600; ++round) {
        const auto& [layer, whole] = layers[below(std::size(layers))];
        Bytes bytes = whole;
        // Up to five bytes change. The last two changes of a round hit the first four bytes, where
        // sizes and counts stand, and earlier ones fall anywhere.
        for (std::size_t i = below(6); i > 0; --i)
            bytes[i < 3 ? below(4) : below(bytes.size())] = static_cast<unsigned char>(random());
        if (below(4) == 0) bytes.resize(below(bytes.size()));
        // A damaged layer stays on disk until its turn comes again, so the damage of several
        // layers adds up over the rounds.
        write(layer, bytes);
        // The result is ignored because a refused map must survive the drawing below as well.
        read_map_layers(game, village);
        game.gchr_x[0] = static_cast<short>(random());
        game.gchr_y[0] = static_cast<short>(random());
        begin();
        set_up_views(game);
        gctrl_map_stop_set(game, game.gchr_x[0], game.gchr_y[0]);
        gctrl_v2_ctrl_draw(game);
    }
}

// Parts of one kind get neighbouring codes, so that one comparison tells whether a cell bars the way.
TEST_F(FieldMaps, DealsWalkCodesByKind)
{
    // The kinds start after 123 bytes, one byte for each part.
    Bytes file(123, 0);
    // A kind raised by 34 counts as the same kind again: the last part, 34, is ground like parts
    // 0, 3 and 5.
    constexpr int ground = 0, wall = 20, stairs = 23, again = 34;
    for (const int kind : {ground, wall, stairs, ground, stairs, ground, ground + again})
        file.push_back(static_cast<unsigned char>(kind));
    set_walk_codes(game, file);
    EXPECT_EQ(game.atrWlkStiStart, 0);
    // atrWlk holds the end of a kind's codes: two stairs end at 2, and ground follows up to 2 + 4
    // + 1 = 7.
    EXPECT_EQ(game.atrWlk[stairs], 2);
    EXPECT_EQ(game.atrWlk[ground], 7); // four and one to spare
    const int bound = game.atrWlk[1];
    const bool open[] = {true, false, true, true, true, true, true};
    // The code sits in the low twelve bits, so the rest is masked off before the comparison.
    for (int part = 0; part < 7; ++part) EXPECT_EQ((game.chgWlk[part] & 0xFFF) < bound, open[part]) << part;
    EXPECT_EQ(game.chgWlk[7], -1); // beyond the file
    set_walk_codes(game, {});
    EXPECT_EQ(game.chgWlk[0], -1);
}

TEST_F(FieldMaps, OpenedBoxesStayOpen)
{
    constexpr int port = 2;
    ASSERT_GT(get_map_item_cnt(village), 1);
    tbox_open(game, village, 1);
    tbox_open(game, port, 0);
    // The index equals the count, one past the last box, and must not raise the number of opened
    // boxes.
    tbox_open(game, village, get_map_item_cnt(village)); // there is no such box
    EXPECT_EQ(tbx_open_num_get(game, village), 1);
    EXPECT_EQ(tbx_open_num_get(game, port), 1);
    // Box 1 is bit 1, hence 2. Box 0 of the port must not show up in this byte.
    EXPECT_EQ(game.scr_hensu[word.box_opened + 1] & 0xFF, 2); // where saved games have it

    constexpr int first = 2; // behind the people
    game.tboxIdx = -1;
    game.eveChrCnt = first;
    tbox_chr_make(game);
    EXPECT_EQ(game.eveChrCnt, first + get_map_item_cnt(village));
    EXPECT_FALSE(game.gchr_flg[first] & figure_open);
    EXPECT_TRUE(game.gchr_flg[first + 1] & figure_open);
    EXPECT_EQ(game.gchr_image_num[first + 1], game.gchr_image_num[first] + 1); // both hold medicine

    game.scr_hensu[word.box_opened] = 1; // a script closes them all
    EXPECT_FALSE(tbox_open_chk(game, port, 0));
    EXPECT_EQ(tbx_open_num_get(game, village), 0);
}

TEST_F(FieldMaps, WhoHasOpenedEveryBoxHasOpenedAsManyAsThereAre)
{
    constexpr int villa = 49, villa_key = 477;
    // The villa's boxes are left out of the total until its key is held.
    const int all = static_cast<int>(tbox_data.size());
    EXPECT_EQ(get_box_data_cnt(game), all - get_map_item_cnt(villa));
    item_add(game, villa_key, 1, 0);
    EXPECT_EQ(get_box_data_cnt(game), all);
}

TEST_F(FieldMaps, AreasLookAsTheirFieldSays)
{
    constexpr OutAndIn looks{.outdoors = 1, .indoors = 2, .elsewhere = {{2, 9}}};
    game.scr_stop_cnt = 3;
    for (short area = 0; area < 3; ++area) {
        const auto left = static_cast<short>(area * 600);
        game.scr_stop[area] = {left, 0, static_cast<short>(left + 600), 600};
        game.scr_stop_indoors[area] = area > 0;
    }
    // Areas are 600 wide and side by side: 300 is outdoors, 900 indoors, and 1500 lies in area 2,
    // whose own look 9 goes before the indoor one. 2100 is in no area and gets the indoor look.
    for (const auto& [x, look] : {std::pair{300, 1}, {900, 2}, {1500, 9}, {2100, 2}}) {
        game.gchr_x[game.plyIdx] = x;
        EXPECT_EQ(look_here(game, looks), look) << x;
    }
}

// The built data set: every map can be entered, its treasure can be reached, and who travels there finds room.
TEST_F(FieldMaps, EveryMapIsWhole)
{
    const auto data = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "data";
    if (!std::filesystem::exists(data / "assets")) GTEST_SKIP() << "no data set has been built";
    test.services.assets = engine::Assets(data);
    const int late_world = static_cast<int>(fields.size()); // the first field once more, as it is then
    // Runs one past the last field: that pass loads field 0 with the later story word. Boxes and
    // arrivals are matched with the unreduced number, so it checks only entries filed under
    // fields.size().
    for (int field = 0; field <= late_world; ++field) {
        game.scr_hensu[3] = field == late_world ? 235 : 0;
        game.scr_hensu[word.field] = static_cast<short>(field % late_world);
        gctrl_map_png_set(game, field % late_world);
        map_emy_tbl_get(game, field % late_world);
        ASSERT_TRUE(read_map_layers(game, field % late_world)) << field;
        for (const int slot : {50, 51}) EXPECT_NE(game.shared_data.all_img[slot], -1) << field << " sheet " << slot;
        EXPECT_EQ(game.map_emy_flg != 0, field_data(field % late_world).files.kind != MapKind::town) << field;
        for (const TreasureBox& box : tbox_data) {
            if (box.field != field) continue;
            const int ground = game.map_data[box.x][box.y] & 0xFFF; // or a bridge over it
            // The smaller code decides, so a box passes if either the ground or what map_data_get
            // returns can be walked on.
            EXPECT_LT(std::min(ground, map_data_get(game, box.x, box.y)), game.atrWlk[1])
                << "field " << field << ", box at " << box.x << ", " << box.y;
        }
        const auto expect_room = [&](const MapCell& cell) {
            EXPECT_LT(map_data_get(game, cell.x, cell.y), game.atrWlk[1])
                << "field " << field << ", arrival at " << cell.x << ", " << cell.y;
        };
        for (const Field& place : fields)
            if (place.travel.icon && place.travel.arrival.field == field) expect_room(place.travel.arrival.cell);
        for (const QuestPlace& client : sub_quest_rura_tbl)
            if (client.field == field) expect_room({client.x, client.y});
    }
}

}
