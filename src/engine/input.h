// Touches, keys, gamepads and text as the game reads them once a step. Window events and tests feed the same record.
#pragma once

#include "engine/math.h"

#include <array>
#include <bitset>
#include <string>
#include <vector>

namespace engine {

enum class TouchPhase { began, moved, stationary, ended, cancelled };

struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::began;
    float x = 0, y = 0; // pixels of the window, from its lower left corner
};

enum class Key { escape, menu, enter, f1, f2, f3, f4, f5, f6, up, down, left, right, a, b, x, r, l, p, m, h, count };

// Gamepads answer under these names; the left stick and the cross each have two axes, -1 to 1, up is positive.
enum class PadButton { a, b, x, y, l, r, start, back, l3, r3, count };
enum class PadAxis { left_x, left_y, dpad_x, dpad_y, count };

template <class E> constexpr std::size_t index(E e) { return static_cast<std::size_t>(e); }

class Input {
public:
    // What the game asks.
    const std::vector<Touch>& touches() const { return touches_; } // at most three
    bool held(Key key) const { return held_[index(key)]; }
    bool went_down(Key key) const { return down_[index(key)]; }
    bool went_up(Key key) const { return up_[index(key)]; }
    bool held(PadButton button) const { return pad_held_[index(button)]; }
    bool went_down(PadButton button) const { return pad_down_[index(button)]; }
    bool went_up(PadButton button) const { return pad_up_[index(button)]; }
    float axis(PadAxis axis) const { return axes_[index(axis)]; }

    // What windows and tests say. A key that goes down and up between two frames is seen as both.
    void key(Key key, bool is_down);
    void button(PadButton button, bool is_down);
    void axis(PadAxis axis, float value); // what moves and comes to rest between two frames rests after the next one
    // A finger's start, its moves and its end are seen in this order, at least a frame each for start and end.
    void touch(int finger, TouchPhase phase, float x, float y);
    void release_all(); // the window lost the focus
    void end_frame();   // forgets what went down and up; ended touches leave

private:
    std::vector<Touch> touches_, later_; // later_: for the next frames, in order
    std::bitset<index(Key::count)> held_, down_, up_;
    std::bitset<index(PadButton::count)> pad_held_, pad_down_, pad_up_;
    std::array<float, index(PadAxis::count)> axes_{};
    std::bitset<index(PadAxis::count)> moved_, rests_; // since the last frame
};

// The one line in which the player types a name.
struct TextField {
    bool shown = false, editable = false;
    std::u16string text;
    std::u16string unfinished;           // what an input method still converts: it is seen behind the text
    bool changed = false, ended = false; // since the game last cleared them
};

}
