// How views follow the player, go round the world, and lie beside each other.
#include "drawing_fixture.h"
#include "field/maps.h"
#include "field/view.h"
#include "figures/figures.h"

namespace {

class Views : public Drawing {
protected:
    Views()
    {
        // The tests below use 1 for a map with edges; WorldGoesRound sets 0, together with
        // scr_loop_flg.
        game.scr_hensu[word.field] = 1;
        game.cel_move_cnt = 10;
        game.layer_zoom[1] = 1;
        game.sys_save[option.control_mode] = 2;
        game.ply_next_pos_x = game.ply_next_pos_y = -1;
        game.pshChr = game.npc_eve_req = -1;
        game.scr_msg_idx = -1;
        game.MoveChr.fill(-1);
        enter(100, 80);
    }
    void enter(int columns, int rows)
    {
        game.map_size_x = static_cast<short>(columns);
        game.map_size_y = static_cast<short>(rows);
        set_up_views(game);
    }
    // The view's corner once it has followed the player there.
    Pos2Int follow(int x, int y)
    {
        // The player is put there directly, with no walk, and gctrl_scroll_map then works out the
        // corner. What comes back is scr_now_x and scr_now_y, the place the view should have;
        // ease_scroll brings scr_x and scr_y after it.
        game.gchr_x[0] = static_cast<short>(x);
        game.gchr_y[0] = static_cast<short>(y);
        gctrl_scroll_map(game, x, y, game.screen_width, game.screen_height);
        return {game.scr_now_x, game.scr_now_y};
    }
};

void expect_at(Pos2Int view, Pos2Int expected, const char* where)
{
    EXPECT_EQ(view.x, expected.x) << where;
    EXPECT_EQ(view.y, expected.y) << where;
}

TEST_F(Views, PlayerStaysInTheMiddleUntilTheMapEnds)
{
    // The view is 960 by 640 and centres on the middle of a cell of 60: 3000 + 30 - 480 = 2550 and
    // 2400 + 30 - 320 = 2110.
    expect_at(follow(3000, 2400), {2550, 2110}, "in the middle");
    expect_at(follow(60, 60), {0, 0}, "top left");
    expect_at(follow(5940, 4740), {6000 - 960, 4800 - 640}, "bottom right");
    enter(12, 8); // smaller than the view
    // 12 cells are 720 pixels, 240 fewer than the view is wide, so half of that lies on either
    // side: -120. In height it is (480 - 640) / 2 = -80. The player's place no longer matters.
    expect_at(follow(60, 60), {-120, -80}, "a small map");
    expect_at(follow(600, 400), {-120, -80}, "a small map, elsewhere");
}

TEST_F(Views, CatchesUpAtWalkingPace)
{
    game.next_sroll_init = 0;
    // Puts the view a given distance from where it should be, runs one step of easing and tells
    // how far it went.
    const auto moved = [&](int distance) {
        game.scr_x = game.scr_y = 1000;
        game.scr_now_x = 1000 + distance;
        game.scr_now_y = 1000;
        ease_scroll(game);
        return game.scr_x - 1000;
    };
    // Less than a step of 6 is left, so the view arrives and does not overshoot.
    EXPECT_EQ(moved(4), 4);
    EXPECT_EQ(moved(300), 6);
    EXPECT_EQ(moved(-300), -6);
    EXPECT_EQ(moved(301), 301); // a jump of the player, not a walk
    game.sys_save[option.top_speed] = 1;
    EXPECT_EQ(moved(300), 12);
    // top_speed is still on here, yet the pace falls back from 12 to 6.
    game.worpWalk = 4;
    EXPECT_EQ(moved(300), 6);
}

TEST_F(Views, WorldGoesRound)
{
    game.scr_hensu[word.field] = 0;
    game.scr_loop_flg = true;
    enter(300, 226);
    const auto wraps = [&](int x, int y) {
        follow(x, y);
        return game.gchr_x[0] != x || game.gchr_y[0] != y;
    };
    // The world is 300 * 60 = 18000 pixels wide, and the wrap comes 540 pixels from either end:
    // 539 and 17460 wrap, 540 and 17459 do not.
    EXPECT_TRUE(wraps(539, 5000));
    EXPECT_FALSE(wraps(540, 5000));
    EXPECT_FALSE(wraps(18000 - 541, 5000));
    EXPECT_TRUE(wraps(18000 - 540, 5000));
    EXPECT_TRUE(wraps(5000, 539));
    game.ply_next_pos_x = game.ply_next_pos_y = 9000; // back from the edge
    EXPECT_FALSE(wraps(18000 - 540, 5000));

    // The player is 480 right of the picture's corner before the wrap and must be so after it, so
    // both move by the same 18000 - 1080 = 16920. From 539 that leads to 17459, the last place
    // that does not wrap, so the player isn't sent straight back.
    game.scr_x = 539 - 480, game.scr_y = 4700; // the picture does not jump, and the way goes on
    EXPECT_TRUE(wraps(539, 5000));
    EXPECT_EQ(game.gchr_x[0], 539 + 18000 - 1080);
    EXPECT_EQ(game.gchr_x[0] - game.scr_x, 480);
    EXPECT_EQ(game.ply_next_pos_x, 9000 + 18000 - 1080);
}

TEST_F(Views, TwoLieSideBySide)
{
    game.scr_hensu[word.views] = 1;
    game.gchr_x[1] = 4000;
    enter(100, 80);
    EXPECT_EQ(v2_chr_view_chk(game, 1), 1);
    EXPECT_EQ(v2_chr_view_chk(game, 2), -1);
    // The 960 pixels are halved, and the second view starts where the first one ends.
    EXPECT_EQ(game.v2_scr_put_dot_size_x[1], 480);
    EXPECT_EQ(game.v2_scr_ofs_x[1], 480);
    game.gchr_atr_size_x[2] = game.gchr_atr_size_y[2] = 60;
    // Figure 2 stands near player 1 at 4000 and so shows in the second view; at 2000 it is in
    // neither.
    EXPECT_TRUE(chk_scr_area(game, 2, 4100, 100, 0));
    EXPECT_FALSE(chk_scr_area(game, 2, 2000, 100, 0));
    // The views are not set up again: the checks follow this word at once.
    game.scr_hensu[word.views] = 0;
    EXPECT_EQ(v2_chr_view_chk(game, 1), -1);
    EXPECT_FALSE(chk_scr_area(game, 2, 4100, 100, 0));
}

// Drawn with a margin on all sides; thinking stops at the right and lower edge.
TEST_F(Views, FiguresAreSeenFromTheirEdge)
{
    const int i = 5;
    game.gchr_atr_size_x[i] = game.gchr_atr_size_y[i] = 60;
    game.v2_scr_x[0] = game.v2_scr_y[0] = 600;
    // The view reaches from 600 to 1560. A figure 60 wide at 481 ends at 541, within 60 pixels of
    // the left edge; at 480 it ends at 540 and is out. On the right its own left side counts, up
    // to 1560 + 60.
    EXPECT_TRUE(chk_scr_area(game, i, 481, 700, 0));
    EXPECT_FALSE(chk_scr_area(game, i, 480, 700, 0));
    EXPECT_TRUE(chk_scr_area(game, i, 1619, 700, 0));
    EXPECT_FALSE(chk_scr_area(game, i, 1620, 700, 0));
    // The last argument, 0, takes the margin away on the right, so 1559 is the last place inside.
    EXPECT_TRUE(chk_scr_area(game, i, 1559, 700, 0, 0));
    EXPECT_FALSE(chk_scr_area(game, i, 1560, 700, 0, 0));
}

// A script sends the view to two points, the second one centred, and waits there.
TEST_F(Views, ScriptsLeadThemAlongPoints)
{
    enum { goes = 200, centres = 201, waits_for_moves = 3 };
    follow(3000, 2400);
    game.view_now_x = game.view_object_x = game.scr_now_x;
    game.view_now_y = game.view_object_y = game.scr_now_y;
    game.scr_msg_wait = waits_for_moves;
    // Gives mover 0 a path of a single point and steps until view_scrl_ctrl frees it with -1. A
    // path without an end gives 1000 and does not hang the test.
    const auto steps_to = [&](int mover, int x, int y, int pause) {
        game.MoveChr[0] = mover;
        game.move_chr_cnt = 1;
        game.move_pos_idx[0] = 0;
        game.move_pos_cnt[0] = 1;
        game.move_pos_x[0][0] = static_cast<short>(x);
        game.move_pos_y[0][0] = static_cast<short>(y);
        game.move_spd[0][0] = 10;
        game.move_wait[0][0] = static_cast<short>(pause);
        int steps = 0;
        for (; game.MoveChr[0] != -1 && steps < 1000; ++steps) view_scrl_ctrl(game);
        return steps;
    };
    // From 2550 to 2650 at 10 pixels a step takes at least 10 steps.
    const int first = steps_to(goes, 2650, 2110, 0);
    EXPECT_EQ(game.view_now_x, 2650);
    EXPECT_GE(first, 10);
    // Centred on 60 the corner would lie left of the map, so it stops at 0: 2650 pixels at 10 a
    // step, then the pause of 20.
    EXPECT_GE(steps_to(centres, 60, 2400, 20), 265 + 20);
    EXPECT_EQ(game.view_now_x, 0); // as far as the map goes
    EXPECT_LT(steps_to(goes, 500, 2110, 0), 1000);
}

}
