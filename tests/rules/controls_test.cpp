/*
 * Feeds touches, keys, pad buttons and sticks to the engine's input service and checks what the
 * game makes of them. The fixture runs the control functions in a fixed order against a small
 * screen: touches are read, then keys, then the cursor moves, and after that the screen registers
 * its keys for the step to come. Input only reaches the game when a step runs, so tests first
 * queue it and then call step or steps. The counts of fired keys add up over a whole test. Tests
 * that need other keys replace the screen function.
 */
#include "game_fixture.h"
#include "input/input.h"
#include "render/render.h"

#include <functional>
#include <gtest/gtest.h>

namespace {

using engine::Key;
using engine::PadButton;
using engine::TouchPhase;

constexpr int upper = 0, lower = 1, beside = 2; // the numbered keys of the screen below

// A screen with three choices, stepped as the game steps every screen.
struct ControlsTest : testing::Test {
    ControlsTest()
    {
        game.sys_save[option.agreed] = 1;
        icade_btn_data_init(game);
        set_screen_size(game);
        g2d_init(game, game.screen_width, game.screen_height);
        game.view_scale = 1;
        key_old_posi_work_init(game);
        sys_key_init(game);
        icade_joy_data_work_set(game);
        game.shared_data._selNum = -1;
        screen = [this] {
            choice(upper, 100, 100);
            choice(lower, 100, 200);
            choice(beside, 400, 200);
        };
        // Keys answer only after the step that registers them, so the screen must have run before
        // a test sends its first input.
        steps(3);
    }
    void choice(int number, int x, int y)
    {
        sys_key_req_num_tag(game, number, 1);
        // x and y are the upper left corner. The upper key covers 100 to 300 across and 100 to 150
        // down; the gestures below are laid out around that.
        sys_key_req(game, KEY_DIR_0 + number, x, y, 200, 50, 2);
    }

    void step(bool shown = true)
    {
        // A hidden step runs the game without a new frame: it collects no touches, leaves the
        // input as it is and does not advance the clock.
        if (shown) {
            onTouchEvent(game);
            double_touch_ctrl(game);
        }
        sys_touch_ctrl(game);
        key_ctrl(game);
        // During a wait neither the directions nor the cursor are handled, but the screen still
        // registers its keys.
        if (game.joy_wait == 0) {
            check_dim_key_get(game);
            dim_key_move_ctrl(game);
        }
        // What the screen asks for has to fall between begin and end. key_proc runs before the
        // screen does, so it works with keys from earlier steps.
        begin_key_registration(game);
        key_proc(game);
        screen();
        end_key_registration(game);
        xplay_ctrl(game);
        for (int i = 0; i < 3; ++i) {
            // Adds one for each step in which the key is reported, so a signal that lasted two
            // steps would show up as 2.
            fired[i] += (game.joyTrg & list_key(i)) != 0;
            fired_later[i] += (game.joyOldOffTrg & list_key(i)) != 0;
        }
        if (!shown) return;
        // Closes the input of this frame. It comes after the game has looked, or presses would be
        // gone before they were seen.
        services.input.end_frame();
        clock.advance(frame_time);
    }
    void steps(int count)
    {
        for (int i = 0; i < count; ++i) step();
    }
    void touch(TouchPhase phase, int x, int y, int finger = 0)
    {
        // Tests count y from the top and the input service from the bottom of a screen 640 high,
        // so 120 is sent as 520.
        services.input.touch(finger, phase, float(x), float(640 - y));
    }
    void press(Key key)
    {
        services.input.key(key, true);
        // Several steps down and several up give the press time to pass through and leave nothing
        // held for the next one.
        steps(3);
        services.input.key(key, false);
        steps(3);
    }

    // Must stay the first of these members: the references below point into it, and members are
    // set up in the order in which they are declared.
    TestGame test;
    gameSystem& game = test.game;
    engine::Services& services = test.services;
    engine::SteppedClock& clock = test.clock();
    std::function<void()> screen;
    double frame_time = 1.0 / 60;
    int fired[3] = {}, fired_later[3] = {};
};

struct Gesture {
    const char* name;
    std::vector<Pos2Int> way; // a place a step; the finger goes down at the first and up at the last
    // How often the upper key must fire; the other two must stay silent in every gesture.
    int upper_fires;
};

}

TEST_F(ControlsTest, a_finger_fires_the_key_on_which_it_goes_down_and_up)
{
    // The key ends at y 150, so 160 to 180 lies below it and 20 or 90 above. Leaving it once is
    // enough to cancel the tap, even if the finger returns.
    const Gesture gestures[] = {{"tap", {{150, 120}, {150, 120}}, 1},
                                {"long tap that slides inside", {{150, 120}, {160, 130}, {250, 140}, {290, 110}}, 1},
                                {"slides off", {{150, 120}, {150, 160}, {150, 180}}, 0},
                                {"slides off and back", {{150, 120}, {150, 170}, {150, 120}}, 0},
                                {"slides on", {{150, 20}, {150, 90}, {150, 120}, {150, 125}}, 0},
                                {"misses", {{90, 90}, {90, 90}}, 0}};
    for (const Gesture& gesture : gestures)
        for (const int steps_between : {0, 1, 5}) { // 0: between two frames, as at 20 frames a second
            if (steps_between == 0 && gesture.way.size() > 2) continue; // only the ends are seen
            // One fixture serves all gestures, so the counts of the one before must go.
            std::fill_n(fired, 3, 0);
            std::fill_n(fired_later, 3, 0);
            for (std::size_t i = 0; i < gesture.way.size(); ++i) {
                const TouchPhase phase = i == 0                        ? TouchPhase::began
                                         : i + 1 == gesture.way.size() ? TouchPhase::ended
                                                                       : TouchPhase::moved;
                touch(phase, gesture.way[i].x, gesture.way[i].y);
                // With 0 steps the finger goes down and up before the game looks even once, and
                // the tap must still count.
                steps(steps_between);
            }
            // Leaves time for the later signal, which is checked as well.
            steps(6);
            EXPECT_EQ(fired[upper], gesture.upper_fires) << gesture.name << ", steps between: " << steps_between;
            EXPECT_EQ(fired_later[upper], gesture.upper_fires) << gesture.name;
            EXPECT_EQ(fired[lower] + fired[beside], 0) << gesture.name;
        }
}

TEST_F(ControlsTest, a_key_answers_one_step_after_its_registration_and_leaves_with_its_screen)
{
    const auto choices = screen;
    screen = [] {};
    // Runs the empty screen once, so that the old keys are gone before the finger goes down.
    step();
    screen = choices;
    touch(TouchPhase::began, 150, 120);
    step(); // the finger was there before the key
    EXPECT_EQ(game.joy & list_key(upper), 0);
    touch(TouchPhase::ended, 150, 120);
    steps(3);
    touch(TouchPhase::began, 150, 120);
    step();
    EXPECT_NE(game.joy & list_key(upper), 0);
    screen = [] {};
    steps(2);
    // The finger is still down here; the key must fall silent because the screen no longer asks
    // for it.
    EXPECT_EQ(game.joy & list_key(upper), 0);
}

TEST_F(ControlsTest, hidden_steps_neither_lose_nor_repeat_a_tap)
{
    touch(TouchPhase::began, 150, 120);
    step();
    touch(TouchPhase::ended, 150, 120);
    step();
    // The tap has just ended. Hidden steps see the same input again and must not fire it a second
    // time.
    step(false);
    step(false);
    EXPECT_EQ(fired[upper], 1);
    // What is pressed while the game asks for hidden steps does nothing.
    game.not_flip_cnt = 2;
    press(Key::enter);
    EXPECT_EQ(fired[upper], 1);
}

TEST_F(ControlsTest, keys_and_pads_move_a_cursor_and_press_what_it_is_on)
{
    press(Key::enter); // wakes the cursor
    EXPECT_TRUE(IsKeyPad(game));
    // The first press only shows the cursor and must not set off the key on which it appears.
    EXPECT_EQ(fired[upper], 0);
    press(Key::down);
    EXPECT_EQ(game.selNum, lower);
    press(Key::right);
    EXPECT_EQ(game.selNum, beside);
    press(Key::right);
    EXPECT_EQ(game.selNum, lower) << "a line closes on itself";
    press(Key::enter);
    EXPECT_EQ(fired[lower], 1);
    services.input.axis(engine::PadAxis::left_x, 1);
    steps(3);
    services.input.axis(engine::PadAxis::left_x, 0);
    steps(3);
    EXPECT_EQ(game.selNum, beside);
    services.input.button(PadButton::a, true);
    // Held for thirty steps, the button still fires only once.
    steps(30);
    services.input.button(PadButton::a, false);
    steps(3);
    EXPECT_EQ(fired[beside], 1);
    // This point lies outside the three keys, so the touch does nothing but switch away from the
    // cursor.
    touch(TouchPhase::began, 700, 500);
    steps(4);
    EXPECT_FALSE(IsKeyPad(game)) << "a finger takes over";
}

TEST_F(ControlsTest, a_direction_counts_when_it_is_let_go_within_the_step)
{
    press(Key::enter); // wakes the cursor
    // Both events arrive before the next step. The cursor must move all the same, and no direction
    // may stay held.
    services.input.key(Key::down, true), services.input.key(Key::down, false);
    steps(4);
    EXPECT_EQ(game.selNum, lower);
    EXPECT_EQ(game.joy, 0);
}

TEST_F(ControlsTest, two_directions_in_the_same_step_both_count)
{
    constexpr long both = _KEY_DIR_DOWN | _KEY_DIR_RIGHT;
    services.input.key(Key::down, true), services.input.key(Key::right, true);
    steps(4);
    EXPECT_EQ(game.joy, both);
    services.input.key(Key::down, false), services.input.key(Key::right, false);
    steps(4);
    EXPECT_EQ(game.joy, 0);
    // A negative y on the stick means down. At 0.7 both ways neither direction outweighs the
    // other, so both count.
    services.input.axis(engine::PadAxis::left_x, 0.7f), services.input.axis(engine::PadAxis::left_y, -0.7f);
    steps(4);
    EXPECT_EQ(game.joy, both);
}

TEST_F(ControlsTest, a_direction_let_go_before_the_game_looks_counts_once)
{
    const auto pressed = [&] {
        int times = 0;
        // The step runs first and the sum is made after it; the comma keeps both in the loop.
        for (int i = 0; i < 6; ++i) step(), times += (game.joyNowTrg & _KEY_DIR_DOWN) != 0;
        return times;
    };
    services.input.key(Key::down, true), services.input.key(Key::down, false);
    EXPECT_EQ(pressed(), 1);
    services.input.axis(engine::PadAxis::dpad_y, -1), services.input.axis(engine::PadAxis::dpad_y, 0);
    EXPECT_EQ(pressed(), 1);
    EXPECT_EQ(game.joy, 0);
}

TEST_F(ControlsTest, a_stick_leads_straight_also_when_it_is_held_a_little_askew)
{
    const auto held = [&](float x, float y) {
        services.input.axis(engine::PadAxis::left_x, x), services.input.axis(engine::PadAxis::left_y, y);
        steps(4);
        return game.joy & DEF_KEY_MOVE;
    };
    // Half a push to the side is dropped when the other way is pushed fully, unlike the even slant
    // of 0.7 and 0.7, which gives two directions.
    for (const float aside : {-0.5f, 0.5f}) {
        EXPECT_EQ(held(1, aside), _KEY_DIR_RIGHT);
        EXPECT_EQ(held(aside, 1), _KEY_DIR_UP);
        EXPECT_EQ(held(-1, aside), _KEY_DIR_LEFT);
        EXPECT_EQ(held(aside, -1), _KEY_DIR_DOWN);
    }
}

TEST_F(ControlsTest, held_keys_repeat)
{
    const auto repeats = [&](long mask) {
        std::vector<int> at;
        int pressed_at = -1;
        for (int i = 0; i < 42; ++i) {
            step();
            if (!(game.joyCnt & mask)) continue;
            if (pressed_at < 0) pressed_at = i;
            // Notes the distance from the first step in which the key was seen, so the delay
            // before that does not matter.
            at.push_back(i - pressed_at);
        }
        return at;
    };
    services.input.key(Key::up, true);
    // An arrow key repeats after 12 steps and then every 8. The next one would come at 44, beyond
    // the 42 steps watched.
    EXPECT_EQ(repeats(_KEY_DIR_UP), (std::vector{0, 12, 20, 28, 36}));
    services.input.key(Key::up, false);
    // One key over the whole screen, so any touch holds it.
    screen = [this] { sys_key_req(game, KEY_DIR_SELECT, 0, 0, 960, 640, 2); };
    steps(3);
    touch(TouchPhase::began, 150, 120);
    // A touched key waits longer, 33 steps, and then repeats every 3.
    EXPECT_EQ(repeats(_KEY_DIR_SELECT), (std::vector{0, 33, 36, 39}));
}

TEST_F(ControlsTest, a_wait_hides_keys_and_swallows_what_was_held)
{
    touch(TouchPhase::began, 150, 120);
    step();
    // The finger is already down when the wait begins.
    game.joy_wait = 3;
    std::vector<bool> seen, pressed;
    for (int i = 0; i < 4; ++i) {
        step();
        seen.push_back(game.joy != 0);
        pressed.push_back(game.joyNowTrg != 0);
    }
    EXPECT_EQ(seen, (std::vector{false, false, true, true}));
    // When the key shows again from the third step on, it counts as held and not as newly pressed,
    // so nothing on the next screen is set off by it.
    EXPECT_EQ(pressed, std::vector(4, false));
}

TEST_F(ControlsTest, back_follows_the_labels_of_a_screen_that_has_just_opened)
{
    struct Labels {
        const char16_t *first, *second;
        long key;
    };
    game.back_enable_flg = 1; // otherwise it would ask whether to quit
    // The key for going back is found by its label: "キャンセル" on the first place gives the first
    // soft key, "戻る" on the second gives the second, although the first then has a label, too.
    for (const Labels& labels : {Labels{u"キャンセル", u"", _KEY_DIR_SOFT1}, {u"ﾒﾆｭｰ", u"戻る", _KEY_DIR_SOFT2}}) {
        _setSoftLabel(game, 0, labels.first, 1);
        _setSoftLabel(game, 1, labels.second, 1);
        services.input.key(Key::escape, true);
        // A single step after the labels were set must be enough.
        step();
        EXPECT_EQ(game.joyTrg, labels.key);
        EXPECT_EQ(game.game_end_flg, 0);
        services.input.key(Key::escape, false);
        // Takes both labels away, so the next round starts as a screen that has just opened.
        for (const int mode : {0, 1}) _setSoftLabel(game, mode, u"", 0);
        steps(3);
    }
}

TEST_F(ControlsTest, a_dragged_list_rests_on_whole_rows_and_its_rows_can_be_tapped)
{
    constexpr int row_height = 50, rows = 4, items = 10;
    int first = 0, cursor = 0, tapped = -1;
    drag_button_init(game, 0, 200, row_height, items, rows, 1, 0);
    // The locals are captured by reference: the list changes first while it is dragged, and each
    // later step must see the new value.
    screen = [&] {
        drag_area_set_sub(game, 0, {100, 100, 200, rows * row_height},
                          {.max = rows, .width = 200, .height = row_height, .addx = 200, .addy = row_height});
        // The answer is a row on the screen, or -1 for none; adding first turns it into the item.
        if (const int row = drag_button_ctrl(game, 0, first, cursor, true, 10); row != -1) tapped = first + row;
    };
    steps(10);
    const auto drag = [&](int from, int to, int moves) {
        touch(TouchPhase::began, 200, from);
        step();
        for (int i = 1; i <= moves; ++i) {
            // Spreads the way evenly over the moves: 70 in 20 moves is slow, 70 in 3 is a flick.
            // With no moves at all it is a tap.
            touch(TouchPhase::moved, 200, from + (to - from) * i / moves);
            step();
        }
        touch(TouchPhase::ended, 200, to);
        // A full second, long enough for the list to coast and come to rest.
        steps(60);
    };
    drag(250, 180, 20); // a row and a bit: it goes on to the next
    EXPECT_EQ(first, 2);
    EXPECT_FALSE(drag_button_stat_chk(game, 0));
    drag(250, 180, 3); // a flick coasts
    EXPECT_GT(first, 2);
    // Two long drags would carry the list past its end; with 10 items and 4 rows it must stop at
    // 6.
    drag(280, 110, 20);
    drag(280, 110, 20);
    EXPECT_EQ(first, items - rows) << "the end holds";
    // 175 is 75 below the top of the list, which is row 1 at a height of 50, so the item is 6 + 1
    // = 7.
    drag(175, 175, 0);
    EXPECT_EQ(tapped, items - rows + 1);
}
