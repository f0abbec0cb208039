#include "engine/input.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;

TEST(Input, AKeyDownAndUpBetweenTwoFramesIsSeenAsBoth)
{
    Input input;
    input.key(Key::enter, true), input.key(Key::enter, false);
    input.button(PadButton::a, true), input.button(PadButton::a, false);
    EXPECT_TRUE(input.went_down(Key::enter) && input.went_up(Key::enter) && !input.held(Key::enter));
    EXPECT_TRUE(input.went_down(PadButton::a) && input.went_up(PadButton::a));
    input.end_frame();
    EXPECT_FALSE(input.went_down(Key::enter) || input.went_up(Key::enter));
}

std::vector<TouchPhase> phases(Input& input, int frames)
{
    std::vector<TouchPhase> seen;
    for (int i = 0; i < frames; ++i, input.end_frame())
        for (const Touch& touch : input.touches()) seen.push_back(touch.phase);
    return seen;
}

TEST(Input, TwoQuickTapsBetweenTwoFramesAreSeenWhole)
{
    using enum TouchPhase;
    Input input;
    for (const float x : {10.0f, 20.0f})
        input.touch(0, began, x, 5), input.touch(0, moved, x, 6), input.touch(0, ended, x, 7);
    EXPECT_EQ(phases(input, 6), (std::vector{began, ended, began, ended}));
}

TEST(Input, AHeldTouchRestsAndAnEndedOneLeaves)
{
    using enum TouchPhase;
    Input input;
    input.touch(0, began, 1, 1);
    EXPECT_EQ(phases(input, 2), (std::vector{began, stationary}));
    input.touch(0, moved, 2, 2), input.touch(0, ended, 3, 2);
    EXPECT_EQ(input.touches().front().x, 3);
    EXPECT_EQ(phases(input, 2), (std::vector{ended}));
}

TEST(Input, AtMostThreeTouches)
{
    Input input;
    for (int finger = 0; finger < 5; ++finger) input.touch(finger, TouchPhase::began, 0, 0);
    input.end_frame();
    input.touch(4, TouchPhase::moved, 1, 1);
    EXPECT_EQ(input.touches().size(), 3u);
    EXPECT_EQ(input.touches().back().finger, 2);
}

TEST(Input, LosingTheFocusLetsEverythingGo)
{
    Input input;
    input.key(Key::up, true), input.axis(PadAxis::left_x, 1), input.touch(1, TouchPhase::began, 0, 0);
    input.end_frame();
    input.release_all();
    EXPECT_TRUE(input.went_up(Key::up) && !input.held(Key::up));
    EXPECT_EQ(input.axis(PadAxis::left_x), 0);
    input.touch(1, TouchPhase::ended, 0, 0); // the window tells it late
    EXPECT_EQ(phases(input, 3), (std::vector{TouchPhase::cancelled}));
}

}
