/*
 * Gathers events between two looks of the game, so that short ones are not lost. What went down or
 * up stays marked until end_frame clears it. Touch events that would hide an earlier phase wait in
 * later_, and end_frame plays them back through touch.
 */
#include "engine/input.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

constexpr std::size_t most_touches = 3;

bool is_over(const Touch& touch) { return touch.phase == TouchPhase::ended || touch.phase == TouchPhase::cancelled; }

}

void Input::key(Key key, bool is_down)
{
    const std::size_t i = index(key);
    if (held_[i] == is_down) return;
    held_[i] = is_down;
    (is_down ? down_ : up_)[i] = true;
}

void Input::button(PadButton button, bool is_down)
{
    const std::size_t i = index(button);
    if (pad_held_[i] == is_down) return;
    pad_held_[i] = is_down;
    (is_down ? pad_down_ : pad_up_)[i] = true;
}

void Input::axis(PadAxis axis, float value)
{
    const std::size_t i = index(axis);
    // A stick pushed to 1 and back to 0 in one frame still reads 1; end_frame then sets it to 0.
    rests_[i] = value == 0 && moved_[i];
    if (rests_[i]) return;
    moved_[i] = value != 0;
    axes_[i] = value;
}

void Input::touch(int finger, TouchPhase phase, float x, float y)
{
    const Touch next{finger, phase, x, y};
    const bool waits = std::ranges::find(later_, finger, &Touch::finger) != later_.end();
    const auto now = std::ranges::find(touches_, finger, &Touch::finger);
    if (now == touches_.end()) {
        if (waits)
            later_.push_back(next);
        else if (phase == TouchPhase::began && touches_.size() < most_touches)
            touches_.push_back(next);
        return;
    }
    // The game looks once a step: it must see a quick tap begin before it sees it end.
    if (waits || now->phase == TouchPhase::began || is_over(*now))
        later_.push_back(next);
    else
        *now = {finger, phase == TouchPhase::began ? TouchPhase::moved : phase, x, y};
}

void Input::release_all()
{
    up_ |= held_;
    pad_up_ |= pad_held_;
    held_.reset();
    pad_held_.reset();
    axes_.fill(0);
    moved_.reset();
    rests_.reset();
    later_.clear();
    for (Touch& touch : touches_)
        if (!is_over(touch)) touch.phase = TouchPhase::cancelled;
}

void Input::end_frame()
{
    down_.reset();
    up_.reset();
    pad_down_.reset();
    pad_up_.reset();
    for (std::size_t i = 0; i < axes_.size(); ++i)
        if (rests_[i]) axes_[i] = 0;
    moved_.reset();
    rests_.reset();
    std::erase_if(touches_, is_over);
    // Must precede the replay, or a finger still at began would put its events off again.
    for (Touch& touch : touches_) touch.phase = TouchPhase::stationary;
    // later_ is emptied first, as touch may queue events again. A tap within one frame reads
    // began, then ended after this call, and leaves at the next.
    for (const Touch& touch : std::exchange(later_, {})) this->touch(touch.finger, touch.phase, touch.x, touch.y);
}

}
