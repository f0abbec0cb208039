/*
 * Walks figures over small maps drawn as text and checks where they end up, what they meet and
 * what their scripted moves do. A test builds a fresh game from rows of characters, adds digits
 * for heights where they matter, places figures and then walks them or calls a rule directly.
 * Places are pixels of a figure's upper left corner, x before y, on cells of 60 pixels, so (60,
 * 120) is column 1 of row 2. Fixtures derived from WalkGame prepare a bridge, a warp and a
 * scripted move, whose fields a test changes before its first step. Within a test, later checks go
 * on from the state that earlier ones left.
 */
#include "data/map_parts.h"
#include "field/floors.h"
#include "field/player.h"
#include "field/routes.h"
#include "field/vehicles.h"
#include "figures/inside.h"
#include "script/script.h"
#include "walk_fixture.h"

#include <gtest/gtest.h>

#include <ostream>
#include <random>

namespace {

using Rows = std::vector<std::string_view>;
using Place = std::pair<int, int>;

// One walk on a map of its own. An empty list of heights leaves them to the fixture; otherwise
// there is one digit for each cell, in the same rows as the map.
struct WayCase {
    const char* what;
    Rows map, heights;
    Place from;
    int direction, steps, speed;
    Place to;
};
// googletest finds this function through the type's namespace and shows the description when a
// case fails; without it the report would hold the raw bytes of the struct.
void PrintTo(const WayCase& one, std::ostream* out) { *out << one.what; }
class Way : public testing::TestWithParam<WayCase> {};

// Six cells by four, so the last places where a figure still fits are x = 300 and y = 180.
const Rows open_field{"......", "......", "......", "......"};

// Without hindrance a walk covers steps times speed: 10 steps at 6 lead from 60 to 120. Speed 8
// gives 12 pixels in two steps, not 16. On a diagonal, 8 steps at 12 give 72 on each axis, 9 a
// step. A slide uses up steps: from y = 114, one step goes down to 120 and 19 go right, which
// makes 60 + 114 = 174; from 108 two are lost and x ends at 168. At 96 the figure is 24 pixels in
// and stays put.
const WayCase ways[] = {
    {"walks a cell in ten steps", open_field, {}, {60, 60}, right, 10, 6, {120, 60}},
    {"runs twice as fast", open_field, {}, {60, 60}, down, 10, 12, {60, 180}},
    {"covers odd speeds in whole steps", open_field, {}, {60, 60}, right, 2, 8, {72, 60}},
    {"stops at the map's edge", open_field, {}, {60, 60}, left, 30, 6, {0, 60}},
    {"stops at a wall", {"....", "..#.", "...."}, {}, {0, 60}, right, 30, 6, {60, 60}},
    {"slides round a corner one step in", {"....", "..#.", "...."}, {}, {60, 114}, right, 20, 6, {174, 120}},
    {"slides round a corner two steps in", {"....", "..#.", "...."}, {}, {60, 108}, right, 20, 6, {168, 120}},
    {"does not slide further", {"....", "..#.", "...."}, {}, {60, 96}, right, 20, 6, {60, 96}},
    {"goes along a wall on a diagonal", {"....", "####"}, {}, {0, 6}, down_right, 10, 6, {60, 6}},
    {"is slower on a diagonal", open_field, {}, {60, 60}, down_right, 8, 12, {132, 132}},
    {"stops at a fence on the near edge", {"...", ".[.", "..."}, {}, {0, 60}, right, 20, 6, {0, 60}},
    {"stops at a fence on the far edge", {"...", ".].", "..."}, {}, {0, 60}, right, 20, 6, {48, 60}},
    {"walks beside a fence", {"...", ".^.", "..."}, {}, {0, 72}, right, 20, 6, {120, 72}},
    {"does not climb a ledge", {"...", "...", "..."}, {"111", "122", "122"}, {0, 60}, right, 20, 6, {0, 60}},
    {"does not drop from a ledge", {"...", "...", "..."}, {"222", "211", "211"}, {0, 60}, right, 20, 6, {0, 60}},
    {"does not climb a ledge's corner",
     open_field,
     {"111111", "111111", "112222", "112222"},
     {60, 60},
     down_right,
     60,
     6,
     {300, 66}},
    {"goes up stairs",
     {"....", "====", "....", "...."},
     {"2222", "1111", "1111", "1111"},
     {60, 120},
     up,
     30,
     6,
     {60, 0}},
    {"goes down stairs",
     {"....", "====", "....", "...."},
     {"2222", "1111", "1111", "1111"},
     {60, 0},
     down,
     30,
     6,
     {60, 180}},
};

// Runs once for each entry of the table. The exact end is compared, so a case with more steps than
// the way needs also proves that the figure stops there.
TEST_P(Way, ends)
{
    const WayCase& one = GetParam();
    // Each case gets a new game, so nothing from an earlier walk can block or help this one.
    WalkGame walk(one.map, one.heights);
    const int player = walk.add_player(one.from.first, one.from.second);
    walk.walk(player, one.direction, one.steps, one.speed);
    EXPECT_EQ(walk.at(player), one.to);
}
INSTANTIATE_TEST_SUITE_P(movement, Way, testing::ValuesIn(ways));

// The other figure's left edge is at 180, so the player, 60 pixels wide, stops at 120 after half
// of the 20 steps.
TEST(Movement, people_stop_each_other)
{
    WalkGame walk(open_field);
    const int player = walk.add_player(60, 60), other = walk.add(180, 60, 1);
    walk.walk(player, right, 20);
    EXPECT_EQ(walk.at(player), Place(120, 60));
    // A hidden figure keeps its place but no longer blocks: 20 steps of 6 lead from 120 straight
    // through it to 240.
    walk.game.gchr_flg[other] |= figure_hidden;
    walk.walk(player, right, 20);
    EXPECT_EQ(walk.at(player), Place(240, 60));
}

// The start matches the case that slides round a corner two steps in, with ice under the player.
// There it reached x = 168, here it must not move at all.
TEST(Movement, nobody_slides_on_slippery_ground)
{
    WalkGame walk({"~~..", "~~#.", "~~.."});
    const int player = walk.add_player(60, 108);
    walk.walk(player, right, 20);
    EXPECT_EQ(walk.at(player), Place(60, 108));
}

// The figure starts 6 pixels from the left edge, so three steps carry it over. It comes back at
// 300, the last column, instead of stopping at 0 as a walker does.
TEST(Movement, what_drifts_over_the_map_comes_back_on_its_far_side)
{
    WalkGame walk(open_field);
    // The player stands in the last row, out of the cloud's way.
    walk.add_player(0, 180);
    const int cloud = walk.add(6, 60, 12, 10);
    walk.walk(cloud, left, 3);
    EXPECT_EQ(walk.at(cloud), Place(300, 60));
}

// A single step is enough to decide the push: pshChr names the stone, and the targets of both
// stone and player already lie a whole cell further on. The object fields hold these targets, so
// the player's 60 is where it is heading.
TEST(Movement, a_stone_is_pushed_by_a_cell)
{
    WalkGame walk({"....#", ".....", "....#"});
    const int player = walk.add_player(0, 60);
    const int stone = walk.add(60, 60, 4);
    walk.game.gchr_muki[stone] = 3;
    walk.walk(player, right, 1);
    EXPECT_EQ(walk.game.pshChr, stone);
    EXPECT_EQ(walk.game.gchr_object_x[stone], 120);
    EXPECT_EQ(walk.game.gchr_object_x[player], 60);
}

// A bridge from left to right over a way from top to bottom.
struct Bridge : WalkGame {
    // The middle cell is as high as the ends on its left and right, while the cells above and
    // below it lie one lower. Walls fill the corners, so there are just two straight ways through
    // the middle.
    Bridge() : WalkGame({"#.#", "...", "#.#"}, {"212", "222", "212"}) { game.MLCDataTbl = {{1, 1, 1, 1, 2}}; }
};

// The ledge lies between rows 1 and 2, at y = 120. Three steps start the hop, and the calls after
// them let it run out without any further walking. The player must land exactly on 120 with the
// jump flag cleared, or the last ten steps would not end at 180.
TEST(Movement, the_player_hops_down_a_ledge_and_walks_on)
{
    WalkGame walk({"...", "...", "...", "...", "..."}, {"222", "222", "111", "111", "111"});
    const int player = walk.add_player(60, 66);
    // The figure has to face the ledge before it walks, as a hop goes in the direction it looks.
    walk.game.gchr_muki[player] = down;
    walk.walk(player, down, 3);
    for (int i = 0; i < 60; ++i) gctrl_gchr_think(walk.game, player);
    EXPECT_EQ(walk.at(player), Place(60, 120));
    EXPECT_EQ(walk.game.scr_hensu[word.party_status] & jumps, 0);
    walk.walk(player, down, 10);
    EXPECT_EQ(walk.at(player), Place(60, 180));
}

// The opening below the ledge is free to walk on, so only the warp lying in it can prevent the
// hop.
TEST(Movement, nobody_hops_into_a_doorway)
{
    WalkGame walk({"...", "...", "#.#", "...", "..."}, {"222", "222", "111", "111", "111"});
    auto& game = walk.game;
    const int player = walk.add_player(60, 66);
    game.gchr_muki[player] = down;
    game.worp_chr_cnt = 1;
    game.worp_flg[0] = 8;
    game.worp_x[0] = 60;
    game.worp_y[0] = 120;
    game.worp_atr_size_x[0] = game.worp_atr_size_y[0] = 60;
    walk.walk(player, down, 10);
    EXPECT_EQ(game.scr_hensu[word.party_status] & jumps, 0);
    // With a count of 0 the warp is gone although its other fields are still filled. The same edge
    // now starts a hop, which shows that nothing else had held the player back.
    game.worp_chr_cnt = 0;
    walk.walk(player, down, 3);
    EXPECT_NE(game.scr_hensu[word.party_status] & jumps, 0);
}

// Below the left half of the figure the cliff is a cell higher than below the right one.
TEST(Movement, nobody_hops_half_into_a_cliff)
{
    // In row 2 the left cell has height 3 and the middle one height 1. At x = 6 the box covers
    // pixels 6 to 65 and so reaches over both; at x = 60 it is over the middle cell alone.
    WalkGame walk({"...", "...", "##.", "...", "..."}, {"222", "222", "311", "111", "111"});
    auto& game = walk.game;
    // The part on top replaces the wall drawn in the map for this one cell, so that walls do not
    // decide the outcome at x = 60.
    game.map_ex_data2[1][2] = 1; // a way leads out of the cliff
    game.map_ex_data2_hit[1][2] = static_cast<short>(walk.code('.'));
    const int player = walk.add_player(6, 66);
    game.gchr_muki[player] = down;
    // The place without a hop comes first, so no earlier hop can have set the flag that is read
    // here.
    for (const auto& [x, hops] : {std::pair{6, false}, {60, true}}) {
        place_figure(game, player, x, 66);
        walk.walk(player, down, 3);
        EXPECT_EQ((game.scr_hensu[word.party_status] & jumps) != 0, hops) << x;
    }
}

// The player glides down left from cell (3, 1). The cell it aims at, (2, 2), is free, but the wall
// at (2, 1) lies beside the way. Only the downward half of the move may remain, so the target is
// (180, 120) and not (120, 120).
TEST(Movement, nobody_slides_into_a_wall_at_an_angle)
{
    constexpr int field_with_ice = 7;
    WalkGame walk({"......", "..#...", "......", "......"});
    auto& game = walk.game;
    // The field has to be set before the index is asked for, because the ice part has to belong to
    // the picture of this field.
    game.scr_hensu[word.field] = field_with_ice;
    const FloorParts ice = KyukaTbl[static_cast<std::size_t>(gctrl_map_png_idx_get(game))];
    for (int x = 0; x < 6; ++x)
        for (int y = 0; y < 4; ++y) {
            // The wall keeps its own code; an ice part with a free code on top would make it
            // passable.
            if (x == 2 && y == 1) continue;
            game.map_ex_data[x][y] = static_cast<short>(ice.first);
            game.map_ex_data_hit[x][y] = static_cast<short>(walk.code('.'));
        }
    game.scr_max_x = game.scr_max_y = 360;
    const int player = walk.add_player(180, 60);
    game.plyIdx = player;
    game.gchr_move_muki[player] = down_left;
    // The check of the floor is prepared first and the slide decided after it; the results are
    // read from the target fields, not from the place the figure is drawn at.
    mov_yuka_chk_init(game);
    ice_yuka_mov_chk(game);
    EXPECT_EQ(game.gchr_object_x[player], 180);
    EXPECT_EQ(game.gchr_object_y[player], 120);
}

// Coming from below, the player is on the lower level while it is under the middle cell. The
// crossing flag remembers this, since the map's height there is that of the bridge. It has to be
// cleared on the far side, or the player would stay on the lower level.
TEST(Movement, the_player_passes_below_a_bridge)
{
    Bridge walk;
    const int player = walk.add_player(60, 120);
    // Five steps lead from 120 to 90, halfway into the middle cell.
    walk.walk(player, up, 5);
    EXPECT_TRUE(walk.game.m_IsMultiLevelCrossing);
    EXPECT_EQ(GetGchrHeightLow(walk.game, player), 1);
    walk.walk(player, right, 10); // the bridge's ends are out of reach
    EXPECT_EQ(walk.at(player).first, 60);
    walk.walk(player, up, 20);
    EXPECT_EQ(walk.at(player), Place(60, 0));
    EXPECT_FALSE(walk.game.m_IsMultiLevelCrossing);
}

// Coming from the side, the player stays on the upper level and the crossing flag is never wanted.
// Walking down gains only 6 pixels before the drop stops it, and that small shift must not keep it
// from going on to the right.
TEST(Movement, the_player_crosses_a_bridge)
{
    Bridge walk;
    const int player = walk.add_player(0, 60);
    walk.walk(player, right, 10);
    walk.walk(player, down, 10); // no way down
    EXPECT_EQ(walk.at(player), Place(60, 66));
    walk.walk(player, right, 10);
    EXPECT_EQ(walk.at(player), Place(120, 66));
    EXPECT_FALSE(walk.game.m_IsMultiLevelCrossing);
}

// Scripts and taps may send figures anywhere; the checks of the standard library stop what would read outside a grid.
TEST(Movement, nothing_reads_outside_the_map)
{
    // Sixteen cells with many kinds of ground, walls, fences and changing heights, so that the
    // random calls run through many branches.
    WalkGame walk({".#=~", "o^_[", "]123", "4..."}, {"1212", "2121", "1111", "2222"});
    auto& game = walk.game;
    game.MLCDataTbl = {{1, 1, 2, 1, 2}, {250, 250, 9, 9, 0}};
    // The generator keeps its default seed, so runs are repeatable and a failure can be looked at
    // again.
    std::minstd_rand dice;
    // Both ends are included: roll(0, 4) takes the remainder by 5 and gives 0 to 4. The upper end
    // must not be below the lower one.
    const auto roll = [&](int from, int to) { return from + static_cast<int>(dice() % (to - from + 1)); };
    // One figure of each kind from 0 to 15, one on each cell: number 6 stands in column 2 of row
    // 1.
    for (int kind = 0; kind < 16; ++kind) walk.add(60 * (kind % 4), 60 * (kind / 4), kind, kind);
    // There is nothing to compare at the end; the test passes when all rounds finish without being
    // stopped.
    for (int i = 0; i < 20000; ++i) {
        const int c = roll(0, 15), movement = roll(0, 7), x = roll(-400, 18200), y = roll(-400, 14000);
        // Every fourth round throws a figure far out, up to 18200 on a map 240 pixels wide. In the
        // rounds between, figures go on from wherever they are.
        if (i % 4 == 0) {
            game.gchr_x[c] = game.gchr_object_x[c] = static_cast<short>(x);
            game.gchr_y[c] = game.gchr_object_y[c] = static_cast<short>(y);
        }
        // Puts the figure back in use, whatever earlier rounds have done to its flags.
        game.gchr_flg[c] |= figure_used;
        // Riding is possible in one round of a hundred only, so that the rules for walking get
        // nearly all of the rounds.
        game.scr_flg[flag.ride] = static_cast<sbyte>(i % 100 ? 0 : roll(0, 4));
        gctrl_gchr_move(game, c, movement, roll(0, 60), roll(0, 4), roll(0, 14));
        gctrl_gchr_move_add_sub(game, c, roll(0, 2), roll(-1, 0));
        gchr_move(game, c, movement, roll(0, 60), roll(0, 14), roll(0, 2));
        talk_chk_sub(game, c, x, y, movement, std::array{0, 1, 3, 99, 0x100, 0x300}[roll(0, 5)], -1, -1);
        gctrl_chr_idx_search_sub(game, c, x, y, roll(0, 4), 0);
        land_hit_chk(game, c, x, y);
        gchr_hig_get(game, c, x, y);
        gchr_think(game, c);
    }
}

// Each step is a walk of its own, as with a key held down, and each must gain ground on the x
// axis. Even at 12 pixels a step, 20 steps make 240, so the edge of the map cannot be what stops
// the player.
TEST(Movement, a_held_diagonal_goes_on_without_a_stop)
{
    WalkGame walk({"........", "........", "........", "........", "........", "........", "........"});
    const int player = walk.add_player(0, 0);
    int last = 0;
    for (int i = 0; i < 20; ++i) {
        walk.walk(player, down_right, 1, 12);
        EXPECT_GT(walk.at(player).first, last) << "step " << i;
        last = walk.at(player).first;
    }
}

TEST(Movement, slides_get_faster_the_longer_they_last)
{
    WalkGame walk(open_field);
    const int player = walk.add_player(60, 60);
    auto& game = walk.game;
    // Reads the entry that is current at the time of the call, as the start index may move on
    // between the checks.
    const auto steps_left = [&] { return game.spc_key_buff[game.spc_key_st][1]; };
    spc_key_set(game, _KEY_DIR_RIGHT, 20, 1);
    EXPECT_EQ(game.ply_spd_chg[player], 0);
    // Five calls of 20 would add up to 100, but no more than 60 steps are kept. The extra speed is
    // 3 by then and 6 after the sixth call; a change of direction takes it back to 3.
    for (int i = 0; i < 4; ++i) spc_key_set(game, _KEY_DIR_RIGHT, 20, 1);
    EXPECT_EQ(steps_left(), 60);
    EXPECT_EQ(game.ply_spd_chg[player], 3);
    spc_key_set(game, _KEY_DIR_RIGHT, 20, 1);
    EXPECT_EQ(game.ply_spd_chg[player], 6);
    spc_key_set(game, _KEY_DIR_UP, 20, 1);
    EXPECT_EQ(game.ply_spd_chg[player], 3);
    for (int i = 0; i < 10; ++i) spc_key_set(game, _KEY_DIR_UP, 20, 1);
    EXPECT_EQ(game.spc_key_buff[0][0], _KEY_DIR_UP);
    EXPECT_EQ(steps_left(), 10);
    // A call without a key cuts the slide down to its last step. The check then answers -2 and
    // nothing is left for spc_key_info, so these calls have to stay in this order.
    spc_key_set(game, 0, 0, 4);
    EXPECT_EQ(steps_left(), 1);
    EXPECT_EQ(spc_key_chk(game), -2);
    EXPECT_FALSE(spc_key_info(game));
}

TEST(Movement, keys_give_directions)
{
    WalkGame walk(open_field);
    constexpr long u = _KEY_DIR_UP, d = _KEY_DIR_DOWN, l = _KEY_DIR_LEFT, r = _KEY_DIR_RIGHT;
    walk.game.jidou_muki = -1;
    // Of opposite keys, up wins over down and left over right: up, left and down together still
    // give 5, up left. Without a key the answer is -1, since 0 already means right.
    const std::pair<long, int> cases[] = {{r, 0},     {u, 1},     {l, 2},         {d, 3},     {u | r, 4}, {u | l, 5},
                                          {l | d, 6}, {d | r, 7}, {u | l | d, 5}, {u | d, 1}, {l | r, 2}, {0, -1}};
    for (const auto& [keys, movement] : cases) EXPECT_EQ(key_vect_get(walk.game, keys), movement) << keys;
}

// The part on top usually hides the code below it, so '.' on '#' opens a wall. With '!' on '#' the
// lower code stays in force.
TEST(Ground, the_part_on_top_decides_unless_it_is_a_wall_on_a_wall)
{
    WalkGame walk({"#"});
    auto& game = walk.game;
    struct Case {
        char below, on_top, seen;
    };
    // Naming the type in the first entry is enough for the compiler to deduce the list; the others
    // can be plain braces.
    for (const auto& [below, on_top, seen] :
         {Case{'.', '#', '#'}, {'#', '.', '.'}, {'#', '^', '^'}, {'#', '!', '#'}, {'~', '.', '.'}}) {
        game.map_data[0][0] = walk.code(below);
        game.map_ex_data2[0][0] = 1;
        game.map_ex_data2_hit[0][0] = static_cast<short>(walk.code(on_top));
        EXPECT_EQ(map_data_get(game, 0, 0), walk.code(seen)) << below << on_top;
    }
    // The map is one cell wide, so column 1 lies outside it and is answered with a fixed code.
    EXPECT_EQ(map_data_get(game, 1, 0), game.atrWlk[1]);
}

TEST(Ground, ships_keep_to_the_sea)
{
    WalkGame walk({"...", "...", "..."});
    auto& game = walk.game;
    // The three kinds of ground stand behind 123 filler entries, at places 123 to 125 of the
    // sheet.
    std::vector<ubyte> sheet(123);
    sheet.insert(sheet.end(), {0, 3, 20}); // ground, sea, wall
    // Has to run before chgWlk is read below, because it works out the codes from the sheet.
    set_walk_codes(game, sheet);
    // Columns 0 and 1 become sea and column 2 becomes land, so a ship can go no further than x =
    // 60.
    for (int x = 0; x < 3; ++x)
        for (int y = 0; y < 3; ++y) game.map_data[x][y] = game.chgWlk[x == 2 ? 0 : 1];
    const int ship = walk.add_player(0, 60);
    walk.walk(ship, right, 30);
    EXPECT_EQ(walk.at(ship), Place(0, 60)); // on foot
    game.scr_flg[flag.ride] = 1;
    walk.walk(ship, right, 30);
    EXPECT_EQ(walk.at(ship), Place(60, 60)); // up to the coast
    game.scr_flg[flag.ride] = 2;
    walk.walk(ship, right, 30);
    EXPECT_EQ(walk.at(ship), Place(120, 60)); // the airship flies over everything
}

// The player stands 15 pixels below the top of its cell. The ship is kept at the cell's corner, y
// = 60, and not at 75.
TEST(Ground, a_ship_is_left_in_its_cell)
{
    WalkGame walk(open_field);
    walk.add_player(120, 75);
    leave_vehicle_here(walk.game, 0);
    EXPECT_EQ(Place(world_ride_pos_get(walk.game, 0, 0), world_ride_pos_get(walk.game, 0, 1)), Place(120, 60));
}

// The walk code is the same free one for all three parts, so the number of the part alone decides
// about the landing. The call only answers: pilot and vehicle must be unchanged afterwards.
TEST(Ground, the_airship_lands_on_meadows_and_roads_but_not_on_trees)
{
    constexpr int none = -1, road = 165, trees = 223;
    for (const int above : {none, road, trees}) {
        WalkGame walk(open_field);
        const int pilot = walk.add_player(60, 60);
        walk.game.scr_flg[flag.ride] = 2;
        walk.game.map_ex_data[1][1] = static_cast<short>(above);
        walk.game.map_ex_data_hit[1][1] = static_cast<short>(walk.code('.'));
        EXPECT_EQ(airship_oriru_chk(walk.game, 0), above != trees) << above;
        EXPECT_EQ(walk.at(pilot), Place(60, 60));
        EXPECT_EQ(walk.game.scr_flg[flag.ride], 2);
    }
}

// Both boxes are 60 pixels wide and the other starts at 120. At x = 60 they lie side by side, at
// 61 they share one column of pixels and at 180 they are side by side again. The narrow check
// needs one pixel more and starts at 62.
TEST(Movement, boxes_touch_when_they_share_a_pixel)
{
    WalkGame walk(open_field);
    const int one = walk.add(60, 60), other = walk.add(120, 60);
    struct Case {
        int x, overlap, narrow;
    };
    for (const auto& [x, overlap, narrow] : {Case{60, -1, -1}, {61, 1, -1}, {62, 1, 1}, {180, -1, -1}}) {
        EXPECT_EQ(chr_hit_chk2(walk.game, one, x, 60) == other, overlap == 1) << x;
        EXPECT_EQ(squ_hit_chk(walk.game, one, x, 60, 0) == other, narrow == 1) << x;
    }
    EXPECT_TRUE(chr_wid_range_chk(walk.game, one, other, right, 8));
    EXPECT_FALSE(chr_wid_range_chk(walk.game, one, other, left, 8));
}

TEST(Reach, finds_whom_the_player_looks_at)
{
    WalkGame walk(open_field);
    const int player = walk.add_player(60, 60), other = walk.add(120, 60, 1);
    walk.game.gchr_spd[player] = 6;
    // Asks from a fixed place, so only the direction and the other figure's state differ between
    // the checks.
    const auto talk = [&](int direction) { return talk_chk_sub(walk.game, player, 60, 60, direction, 1, -1, -1); };
    EXPECT_EQ(talk(right), other);
    EXPECT_EQ(talk(down), -1);
    // The other figure is still next to the player but on another height, and so out of reach. The
    // direction between the two is nevertheless found afterwards.
    walk.game.gchr_height[other].fill(2);
    EXPECT_EQ(talk(right), -1);
    EXPECT_EQ(talk_dir_chk(walk.game, other, player), left);
    walk.game.gchr_flg2[other] = 0x8000;
    EXPECT_EQ(talk_dir_chk(walk.game, other, player), -1);
}

// At x = 60 the middle of the box is at 90, still in front of the cell that starts at 120. At 102
// it is at 132, inside that cell, and the answer is the cell's code instead of a figure.
TEST(Reach, finds_the_edge_below_the_middle_of_the_box)
{
    WalkGame walk({"....", "..o.", "...."});
    const int player = walk.add_player(0, 60);
    const auto ahead = [&](int x) {
        walk.game.gchr_x[player] = static_cast<short>(x);
        return talk_chk_sub(walk.game, player, x, 60, right, 99, -1, -1);
    };
    EXPECT_EQ(ahead(60), -1);
    EXPECT_EQ(ahead(102), walk.code('o'));
    walk.game.gchr_x[player] = 120;
    EXPECT_TRUE(map_fal_chk(walk.game, player));
}

// A warp on cell (2, 1) that leads to (240, 120). The player is added first and is figure 0; a
// second figure stands in for the warp and counts as removed until somebody meets it.
struct Warp : WalkGame {
    Warp() : WalkGame(open_field)
    {
        add_player(0, 60);
        game.worp_chr_idx = add(0, 0, 2);
        game.gchr_flg[game.worp_chr_idx] = figure_used | figure_removed;
        game.worp_chr_cnt = 1;
        game.worp_flg[0] = 8;
        game.worp_x[0] = 120;
        game.worp_y[0] = 60;
        game.worp_atr_size_x[0] = game.worp_atr_size_y[0] = 60;
        game.worp_para_cnt[0] = 3;
        game.worp_para[0] = {240, 120, 0, 0};
        game.worp_target_atr_size_x[0] = 60;
    }
    // Moves place and target together, as a difference between them would mean that the player is
    // still walking.
    int met(int x)
    {
        game.gchr_x[0] = game.gchr_object_x[0] = static_cast<short>(x);
        return gctrl_chr_idx_search_sub(game, 0, x, 60, 4, 0);
    }
};

// The warp covers x from 120 to 179. A box at 102 already overlaps it by 42 pixels and does not
// count yet; 6 pixels further it does.
TEST(Warps, are_met_in_their_middle)
{
    Warp walk;
    EXPECT_EQ(walk.met(102), -1);
    ASSERT_EQ(walk.met(108), walk.game.worp_chr_idx);
    EXPECT_EQ(walk.game.makParCnt, 3);
    // The area's 240 plus its width of 60 gives 300.
    EXPECT_EQ(walk.game.makParDat[0], 300); // a cell beyond the area that it leads to
    EXPECT_EQ(walk.game.makParDat[1], 120);
    // Meeting the warp also takes the removed mark off the figure that stands in for it.
    EXPECT_EQ(walk.game.gchr_flg[walk.game.worp_chr_idx], figure_used);
}

// At x = 66 the box reaches 6 pixels into the warp. The answer 0 stops the player there; -1 lets
// it pass, which happens when it is on its way to a figure or when a direction key is held.
TEST(Warps, block_taps_that_were_not_meant_for_them)
{
    Warp walk;
    walk.game.worp_muki[0] = 4;
    EXPECT_EQ(gctrl_ex_worp_hit_chk(walk.game, 0, 66, 60), 0);
    walk.game.ply_next_talk_id = 1000;
    EXPECT_EQ(gctrl_ex_worp_hit_chk(walk.game, 0, 66, 60), -1);
    // The talk target is taken back first, so that only the key can explain the answer that
    // follows.
    walk.game.ply_next_talk_id = -1;
    walk.game.joy = _KEY_DIR_RIGHT;
    EXPECT_EQ(gctrl_ex_worp_hit_chk(walk.game, 0, 66, 60), -1);
}

// In phase 1 the call moves nobody and just keeps the destination in the efe_wait fields. Repeated
// in phase 2 with these kept values, it sets place and direction at once and leaves no walk
// behind.
TEST(Warps, place_the_player_once_the_picture_is_covered)
{
    Warp walk;
    walk.game.efe_wait_pha = 1;
    chara_worp(walk.game, 240, 120, down);
    EXPECT_EQ(walk.at(0), Place(0, 60));
    walk.game.efe_wait_pha = 2;
    chara_worp(walk.game, walk.game.efe_wait_worp_x, walk.game.efe_wait_worp_y, walk.game.efe_wait_worp_muki);
    EXPECT_EQ(walk.at(0), Place(240, 120));
    EXPECT_EQ(walk.game.gchr_muki[0], down);
    EXPECT_FALSE(walk.moves(0));
}

// Two steps at once would lead to and fro over it for ever.
TEST(Taps, lead_the_airship_to_the_place_itself)
{
    WalkGame walk(open_field);
    auto& game = walk.game;
    // The way is 174 pixels to the right and 48 down. Steps of 12 would reach 168 and then 180 on
    // the x axis but never 174, so the last part has to be covered with 6.
    const int pilot = walk.add_player(66, 72);
    game.scr_flg[flag.ride] = 2;
    game.layer_zoom[1] = 1;
    game.sys_save[option.control_mode] = control_straight_tap;
    // Clears zoom and touches, which leaves the stored destination as the only thing to steer by.
    for (int* none : {&game.zoom_tx, &game.zoom_ty, &game.touch_pos_x[0], &game.first_touch_pos_x[0]}) *none = -1;
    game.ply_next_pos_x = 240;
    game.ply_next_pos_y = 120;
    // The limit of 60 rounds turns an endless to and fro into a failure. New steering is asked for
    // only when the pilot rests or has just finished a step.
    for (int i = 0; i < 60 && has_target(game); ++i)
        if (!walk.moves(pilot) || gctrl_gchr_move_add_sub(game, pilot, 1, -1) != 255) steer_player(game);
    EXPECT_FALSE(has_target(game));
    EXPECT_EQ(walk.at(pilot), Place(240, 120));
}

// The picture starts at x = -120, so a tap at 30 means -90, left of the map, at the height of the
// player's row. It gives a direction only if the world goes round.
TEST(Taps, beyond_the_edge_count_where_the_world_goes_round)
{
    for (const bool round : {false, true}) {
        WalkGame walk(open_field);
        walk.add_player(60, 60);
        walk.game.sys_save[option.control_mode] = control_straight_tap;
        walk.game.zoom_tx = -1;
        walk.game.scr_loop_flg = round;
        walk.game.scr_x = -120;
        walk.game.scr_y = 0;
        walk.game.touch_pos_x[0] = 30;
        walk.game.touch_pos_y[0] = 90;
        long keys = 0;
        touch_pos_chg_key(walk.game, keys);
        EXPECT_EQ(keys, round ? long{_KEY_DIR_LEFT} : 0);
    }
}

// A move of two points for a townsman.
struct ScriptedMove : WalkGame {
    int townsman, passes = 0;
    ScriptedMove() : WalkGame(open_field)
    {
        // The player is added first and stays out of the way in the corner; the townsman is the
        // one who moves.
        add_player(0, 0);
        townsman = add(60, 60, 1);
        game.MoveChr[0] = townsman;
        game.move_chr_cnt = 1;
        game.move_pos_cnt[0] = 2;
        game.move_chr_spd_mem[0] = 4;
        // The points are (120, 60) and (120, 120), each ten steps of 6 from the one before.
        // Direction 127 lets the figure look where it walks. The values of -1 switch off effects,
        // and tests overwrite single ones to switch them on.
        for (int i = 0; i < 2; ++i) {
            game.move_pos_x[0][i] = 120;
            game.move_pos_y[0][i] = static_cast<short>(60 + 60 * i);
            game.move_spd[0][i] = 6;
            game.move_muki[0][i] = 127;
            game.move_height[0][i] = 1;
            game.move_alpha[0][i] = game.move_blend_add[0][i] = -1;
            game.move_ptn_num[0][i] = game.move_fset_para[0][i][0][0] = game.move_hset_para[0][i][0][0] = -1;
            game.move_snd_para[0][i][0] = 99;
        }
    }
    // Advances the clock with each thought, as the game would, so that whatever depends on the
    // time goes on too.
    void think(int count)
    {
        for (int i = 0; i < count; ++i, ++passes, ++game.sysTim) gchr_think(game, townsman);
    }
};

// Ten steps lead to the first point, where the figure waits for 5 thoughts, and ten more to the
// second. One more thought after arriving ends the move: the slot is given back and the speed
// returns to the 4 remembered from before.
TEST(ScriptedMoves, lead_from_point_to_point)
{
    ScriptedMove walk;
    walk.game.move_wait[0][0] = 5;
    walk.think(11);
    EXPECT_EQ(walk.at(walk.townsman), Place(120, 60));
    EXPECT_EQ(walk.game.gchr_muki[walk.townsman], right);
    walk.think(5);
    EXPECT_EQ(walk.at(walk.townsman), Place(120, 60));
    walk.think(12);
    EXPECT_EQ(walk.at(walk.townsman), Place(120, 120));
    EXPECT_EQ(walk.game.gchr_muki[walk.townsman], down);
    walk.think(1);
    EXPECT_EQ(move_chr_chk(walk.game, walk.townsman), -1);
    EXPECT_EQ(walk.game.gchr_spd[walk.townsman], 4);
}

// Two points need little more than 20 thoughts, so after 300 the move would be long over if it did
// not start again. The answer 0 is the slot it still holds.
TEST(ScriptedMoves, loop_for_townspeople_who_walk_about)
{
    ScriptedMove walk;
    walk.game.move_lop_flg[0] = 1;
    walk.think(300);
    EXPECT_EQ(move_chr_chk(walk.game, walk.townsman), 0);
}

// The only point is where the figure already stands, so it just turns. The two digits of 0x12 are
// taken one after the other, first 1 for up and then 2 for left.
TEST(ScriptedMoves, turn_through_the_direction_between)
{
    ScriptedMove walk;
    walk.game.move_pos_cnt[0] = 1;
    walk.game.move_pos_x[0][0] = 60;
    walk.game.move_muki[0][0] = 0x12;
    walk.think(1);
    EXPECT_EQ(walk.game.gchr_muki[walk.townsman], up);
    walk.think(4);
    EXPECT_EQ(walk.game.gchr_muki[walk.townsman], left);
}

TEST(ScriptedMoves, shift_spin_and_shake_the_picture)
{
    ScriptedMove walk;
    walk.game.move_draw_ofx[0][0] = 4;
    walk.game.move_draw_ofy[0][0] = -6;
    walk.game.move_ang_cnt[0][0] = 2;
    walk.game.move_pru_cnt[0][0] = 30;
    walk.think(1);
    const int c = walk.townsman;
    // The second pair stands in parentheses because the macro would otherwise split it at the
    // comma between the template arguments.
    EXPECT_EQ(std::pair(walk.game.gchr_ofs_x[c], walk.game.gchr_ofs_y[c]), (std::pair<sbyte, sbyte>(4, -6)));
    EXPECT_EQ(walk.game.gchr_ang_cnt[c], 2);
    EXPECT_GT(walk.game.gchr_add_pru_cnt[c], 0);
}

TEST(ScriptedMoves, hop_as_often_as_told)
{
    ScriptedMove walk;
    walk.game.move_pos_x[0][0] = 60;
    walk.game.move_pyon_cnt[0][0] = 23;
    int landed = 0, before = 0;
    for (int i = 0; i < 60; ++i) {
        walk.think(1);
        const int height = walk.game.gchr_z[walk.townsman];
        // Counts the moments at which the height falls back to 0, not the time spent on the
        // ground: heights of 0, 4, 7, 0, 0 make one landing.
        landed += before > 0 && height == 0;
        before = height;
    }
    EXPECT_EQ(landed, 3);
}

// A wait of -1 gives the alpha fields another meaning: they now hold the kind of balloon and how
// long it stays. The test runs twice as long as that, so a balloon that does not go away would be
// counted too often.
TEST(ScriptedMoves, show_balloons_as_long_as_told)
{
    constexpr int balloon = -1, kind = 3, steps = 20;
    ScriptedMove walk;
    walk.game.gchr_fuk[walk.townsman] = -1;
    walk.game.move_wait[0][0] = balloon;
    walk.game.move_alpha[0][0] = kind;
    walk.game.move_alpha_time[0][0] = steps;
    int shown = 0;
    for (int i = 0; i < 2 * steps; ++i) {
        walk.think(1);
        fukidasi_ctrl(walk.game, 100);
        shown += walk.game.gchr_fuk[walk.townsman] == kind;
    }
    EXPECT_EQ(shown, steps);
    EXPECT_EQ(walk.at(walk.townsman), Place(120, 120)); // and it walked on meanwhile
}

// With a time of 20 the figure is still held at its first point after 15 thoughts. With 120 it has
// already left, yet it reaches the same value within 25, so the added hundred does not lengthen
// the fade but lets the walk go on.
TEST(ScriptedMoves, fade_in_the_background_when_told)
{
    for (const int time : {20, 120}) {
        ScriptedMove walk;
        walk.game.move_pos_x[0][0] = 60;
        walk.game.move_alpha[0][0] = 50;
        walk.game.move_alpha_time[0][0] = static_cast<short>(time);
        walk.think(15);
        const bool waits = time == 20;
        EXPECT_EQ(walk.at(walk.townsman) == Place(60, 60), waits) << time;
        walk.think(10);
        EXPECT_EQ(walk.game.gchr_alpha[walk.townsman], 50) << time;
    }
}

}
