/*
 * Starts screen effects with efe_set, steps them with disp_efe_ctrl until it returns true, and
 * looks at the quads that efe_draw leaves. An effect of time t takes 2 * t steps. The running one
 * is kept in efe_draw_flg, while a fade started over another effect runs beside it in
 * efe_fade_draw_flg. When a covering fade ends, the phase waiting in efe_end_next_pha takes over.
 */
#include "core/store_words.h"
#include "drawing_fixture.h"
#include "render/wipes.h"

namespace {

class Wipes : public Drawing {
protected:
    // Counts the step that ends the effect as well; -1 means that 999 steps were not enough.
    int steps_until_end()
    {
        for (int step = 1; step < 1000; ++step)
            if (disp_efe_ctrl(game)) return step;
        return -1;
    }
};

}

TEST_F(Wipes, EveryKindEndsAfterTwiceItsTime)
{
    for (int kind = 1; kind <= 22; ++kind)
        for (const int time : {0, 1, 10, 300}) {
            efe_set(game, kind, time, 0, 0, 0);
            // Time 10 takes 20 steps, and time 0 still takes one. All but the last must return
            // false.
            for (int i = 0; i < std::max(2 * time, 1); ++i) {
                begin();
                efe_draw(game);
                EXPECT_EQ(disp_efe_ctrl(game), i == std::max(2 * time, 1) - 1) << kind << " at " << i;
            }
            // The kind stays readable after the end, with the top bit set: 5 becomes 0x85.
            EXPECT_EQ(game.efe_draw_flg, kind | 0x80);
        }
}

TEST_F(Wipes, AFadeCoversTheScreenAndNamesTheNextPhase)
{
    game.efe_end_next_pha = 13;
    efe_set(game, wipe_to_black, 10, 0, 0, 0);
    for (int i = 0; i < 10; ++i) disp_efe_ctrl(game);
    efe_draw(game);
    EXPECT_EQ(quads().at(0).colour[0], 120u << 24) << "twelve a step";
    // 10 of the 20 steps are already done.
    EXPECT_EQ(steps_until_end(), 10);
    EXPECT_EQ(game.scr_flg[flag.screen_covered], 1);
    EXPECT_EQ(game.not_flip_cnt, 1);
    EXPECT_EQ(game.gamPha, 13);
    EXPECT_EQ(game.efe_end_next_pha, -1);
    EXPECT_EQ(game.efe_draw_flg, wipe_from_black) << "and the next screen fades in";
    disp_efe_ctrl(game);
    EXPECT_EQ(game.scr_flg[flag.screen_covered], 0);
}

TEST_F(Wipes, AFadeWaitsNoLongerThanItMust)
{
    efe_set(game, wipe_bands_close, 10, 0, 0, 0);
    efe_set(game, wipe_to_black, 15, 0, 0, 0);
    EXPECT_EQ(game.efe_draw_flg, wipe_bands_close);
    EXPECT_EQ(game.efe_fade_draw_flg, wipe_to_black) << "it runs over the bands";
    // The bands need 20 steps and the fade 30. Run together they end after 20 and then 10 more,
    // not after 50.
    EXPECT_EQ(steps_until_end(), 20);
    EXPECT_EQ(steps_until_end(), 10) << "both ran at once";
    EXPECT_EQ(game.efe_fade_draw_flg, wipe_none);

    efe_set(game, wipe_to_white, 10, 0, 0, 0);
    efe_set(game, wipe_bands_close, 10, 0, 0, 0);
    EXPECT_EQ(game.efe_draw_flg, wipe_bands_close) << "a fade is replaced";
    EXPECT_EQ(game.efe_fade_draw_flg, wipe_none);
}

TEST_F(Wipes, NothingFollowsWhileThePlayerIsAskedWhetherToQuit)
{
    game.game_end_flg = 2;
    game.efe_end_next_pha = 13;
    efe_set(game, wipe_to_black, 1, 0, 0, 0);
    EXPECT_EQ(steps_until_end(), 2);
    // The wipe itself ends as usual, but phase 13 is not entered.
    EXPECT_EQ(game.gamPha, 0);
}

TEST_F(Wipes, AnIrisClosesOnTheMiddleOfAWideScreen)
{
    open(1386, 640);
    efe_set(game, wipe_iris_close, 8, 9999, 9999, 0);
    // One step short of the 16, the hole is almost shut and the quads around it meet within a
    // pixel of the middle, 693 and 320.
    for (int i = 0; i < 15; ++i) disp_efe_ctrl(game);
    efe_draw(game);
    ASSERT_EQ(quads().size(), 4u);
    EXPECT_NEAR(quads()[0].corner[2].y, 320, 1);
    EXPECT_NEAR(quads()[2].corner[2].x, 693, 1);
    EXPECT_NEAR(quads()[3].corner[0].x, 693, 1);
}

TEST_F(Wipes, TheFieldZoomsToExactlyItsTarget)
{
    game.layer_zoom[1] = 1.37f;
    efe_set(game, wipe_zoom, 6, 100, 0, 0);
    for (int i = 0; i < 6; ++i) disp_efe_ctrl(game);
    efe_draw(game);
    // The target 100 means a zoom of 1. Half of the 12 steps cover half the way: 1.37 - 0.37 / 2 =
    // 1.185.
    EXPECT_NEAR(game.layer_zoom[1], 1.185f, 1e-3);
    EXPECT_EQ(steps_until_end(), 6);
    // Compared exactly: no rounding from the steps may be left over.
    EXPECT_EQ(game.layer_zoom[1], 1);
    EXPECT_TRUE(game.zoom_normal_flg);
}
