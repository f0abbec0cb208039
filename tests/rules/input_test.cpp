/*
 * Checks how device events become what the game sees in one frame. The first tests feed Input
 * directly, with end_frame as the border between two frames; the later ones send SDL events
 * through Events, which shares them out between Input and a text field. What happens between two
 * frames must not get lost, however quick it was.
 */
#include "engine/events.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;

TEST(Input, AKeyDownAndUpBetweenTwoFramesIsSeenAsBoth)
{
    Input input;
    // Both edges stay until end_frame, although the key is already up again and no longer held.
    input.key(Key::enter, true), input.key(Key::enter, false);
    input.button(PadButton::a, true), input.button(PadButton::a, false);
    EXPECT_TRUE(input.went_down(Key::enter) && input.went_up(Key::enter) && !input.held(Key::enter));
    EXPECT_TRUE(input.went_down(PadButton::a) && input.went_up(PadButton::a));
    input.end_frame();
    EXPECT_FALSE(input.went_down(Key::enter) || input.went_up(Key::enter));
}

// Reads before it ends each frame, so the list starts with the frame that is current at the call.
// Frames without touches leave no trace in it.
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
    // One phase is shown per frame, so the four take four frames and the last two are empty. The
    // moves are swallowed by the phases around them.
    EXPECT_EQ(phases(input, 6), (std::vector{began, ended, began, ended}));
}

TEST(Input, AHeldTouchRestsAndAnEndedOneLeaves)
{
    using enum TouchPhase;
    Input input;
    input.touch(0, began, 1, 1);
    EXPECT_EQ(phases(input, 2), (std::vector{began, stationary}));
    // Move and end fall into one frame: only the end is seen, but at the latest place, x = 3.
    input.touch(0, moved, 2, 2), input.touch(0, ended, 3, 2);
    EXPECT_EQ(input.touches().front().x, 3);
    EXPECT_EQ(phases(input, 2), (std::vector{ended}));
}

TEST(Input, AtMostThreeTouches)
{
    Input input;
    for (int finger = 0; finger < 5; ++finger) input.touch(finger, TouchPhase::began, 0, 0);
    input.end_frame();
    // Fingers 3 and 4 found no room, and a later move does not let one in.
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
    // The touch was already cancelled by release_all; the late end must not add a second phase.
    input.touch(1, TouchPhase::ended, 0, 0); // the window tells it late
    EXPECT_EQ(phases(input, 3), (std::vector{TouchPhase::cancelled}));
}

// A window of 480 x 320 units on a screen with two pixels to each.
struct Fed {
    void operator()(const SDL_Event& event) { events.feed(event, input, text, {960, 640, 2}); }
    void type(SDL_Keycode key)
    {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.keysym.sym = key;
        (*this)(event);
    }
    // Letters that an input method is still converting, as opposed to the finished ones of
    // SDL_TEXTINPUT.
    void convert(const char* letters)
    {
        SDL_Event event{.type = SDL_TEXTEDITING};
        SDL_strlcpy(event.edit.text, letters, sizeof event.edit.text);
        (*this)(event);
    }
    void type(const char* letters)
    {
        SDL_Event event{.type = SDL_TEXTINPUT};
        SDL_strlcpy(event.text.text, letters, sizeof event.text.text);
        (*this)(event);
    }
    Events events;
    Input input;
    TextField text;
};

TEST(Events, MouseAndFingersMeetInTheSamePixelsCountedUpwards)
{
    SDL_Event mouse{.type = SDL_MOUSEBUTTONDOWN}, finger{.type = SDL_FINGERDOWN};
    // The mouse counts in window units: 120 and 80 are 240 and 160 pixels, and 640 - 160 = 480
    // from below. A finger comes as a fraction: 0.25 of 960 is 240, 0.25 of 640 is 160, which
    // gives the same place.
    mouse.button.button = SDL_BUTTON_LEFT, mouse.button.x = 120, mouse.button.y = 80;
    finger.tfinger.fingerId = 77, finger.tfinger.x = 0.25f, finger.tfinger.y = 0.25f;
    for (const SDL_Event& event : {mouse, finger}) {
        Fed feed;
        feed(event);
        ASSERT_EQ(feed.input.touches().size(), 1u);
        EXPECT_EQ(feed.input.touches()[0].finger, 0);
        EXPECT_NEAR(feed.input.touches()[0].x, 240, 1);
        EXPECT_NEAR(feed.input.touches()[0].y, 480, 1);
    }
}

TEST(Events, AUsedStickThatIsLetGoMovesNobody)
{
    Fed feed;
    SDL_Event stick{.type = SDL_CONTROLLERAXISMOTION};
    stick.caxis.axis = SDL_CONTROLLER_AXIS_LEFTX;
    // A stick at rest rarely tells exactly zero, so 5000 to either side counts as none, while both
    // ends reach a full 1 although their numbers differ by one.
    for (const auto& [told, x] : {std::pair{-32768, -1.0f}, {-5000, 0.0f}, {32767, 1.0f}, {5000, 0.0f}}) {
        stick.caxis.value = static_cast<Sint16>(told);
        feed(stick);
        EXPECT_EQ(feed.input.axis(PadAxis::left_x), x);
        feed.input.end_frame();
    }
}

TEST(Events, TypingANameDoesNotMoveTheGame)
{
    Fed feed;
    feed.text.shown = feed.text.editable = true;
    // Each letter comes twice, as a key and as text, and only the text may count. Backspace has to
    // remove both UTF-16 halves of the last character.
    feed.type(SDLK_a), feed.type("a"), feed.type("銀𠮷"), feed.type(SDLK_BACKSPACE), feed.type(SDLK_RETURN);
    EXPECT_EQ(feed.text.text, u"a銀") << "a character of two halves goes whole";
    EXPECT_TRUE(feed.text.changed && feed.text.ended);
    EXPECT_FALSE(feed.input.went_down(Key::a) || feed.input.went_down(Key::enter));
    feed.convert("かえで");
    EXPECT_TRUE(feed.text.text == u"a銀" && feed.text.unfinished == u"かえで");
    // An empty conversion clears the unfinished letters; with none left open, Escape gets through
    // to the game.
    feed.convert("");
    feed.type(SDLK_ESCAPE);
    EXPECT_TRUE(feed.input.went_down(Key::escape));
    feed.text.shown = false;
    feed.type(SDLK_a);
    EXPECT_TRUE(feed.input.held(Key::a));
    EXPECT_EQ(feed.text.text, u"a銀");
}

}
