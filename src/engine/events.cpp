/*
 * Sorts SDL events into touches, keys, pad buttons and axes for Input, or into text for a
 * TextField. A field that is shown and editable is asked first, and what it declines goes on to
 * the game. Mouse and fingers share one set of touch numbers and are converted to pixels counted
 * from the lower left. Events owns the game controllers it opens and closes them on removal or in
 * its destructor.
 */
#include "engine/events.h"

#include <algorithm>
#include <cstdlib>

namespace engine {

namespace {

// Several keys may stand for the same one: Return, keypad Enter and Space are all Key::enter. Keys
// that are not listed do not reach the game.
constexpr std::pair<SDL_Keycode, Key> keys[]{{SDLK_ESCAPE, Key::escape},
                                             {SDLK_MENU, Key::menu},
                                             {SDLK_APPLICATION, Key::menu},
                                             {SDLK_RETURN, Key::enter},
                                             {SDLK_KP_ENTER, Key::enter},
                                             {SDLK_SPACE, Key::enter},
                                             {SDLK_F1, Key::f1},
                                             {SDLK_F2, Key::f2},
                                             {SDLK_F3, Key::f3},
                                             {SDLK_F4, Key::f4},
                                             {SDLK_F5, Key::f5},
                                             {SDLK_F6, Key::f6},
                                             {SDLK_UP, Key::up},
                                             {SDLK_DOWN, Key::down},
                                             {SDLK_LEFT, Key::left},
                                             {SDLK_RIGHT, Key::right},
                                             {SDLK_a, Key::a},
                                             {SDLK_b, Key::b},
                                             {SDLK_x, Key::x},
                                             {SDLK_r, Key::r},
                                             {SDLK_l, Key::l},
                                             {SDLK_p, Key::p},
                                             {SDLK_m, Key::m},
                                             {SDLK_h, Key::h}};

constexpr std::pair<SDL_GameControllerButton, PadButton> buttons[]{{SDL_CONTROLLER_BUTTON_A, PadButton::a},
                                                                   {SDL_CONTROLLER_BUTTON_B, PadButton::b},
                                                                   {SDL_CONTROLLER_BUTTON_X, PadButton::x},
                                                                   {SDL_CONTROLLER_BUTTON_Y, PadButton::y},
                                                                   {SDL_CONTROLLER_BUTTON_LEFTSHOULDER, PadButton::l},
                                                                   {SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, PadButton::r},
                                                                   {SDL_CONTROLLER_BUTTON_START, PadButton::start},
                                                                   {SDL_CONTROLLER_BUTTON_BACK, PadButton::back},
                                                                   {SDL_CONTROLLER_BUTTON_LEFTSTICK, PadButton::l3},
                                                                   {SDL_CONTROLLER_BUTTON_RIGHTSTICK, PadButton::r3}};

// The cross is an axis pair to the game: which one a button moves, and where to.
struct CrossButton {
    SDL_GameControllerButton button;
    PadAxis axis;
    // The axis value while the button is held; up and right are positive.
    float to;
};
constexpr CrossButton cross[]{{SDL_CONTROLLER_BUTTON_DPAD_UP, PadAxis::dpad_y, 1},
                              {SDL_CONTROLLER_BUTTON_DPAD_DOWN, PadAxis::dpad_y, -1},
                              {SDL_CONTROLLER_BUTTON_DPAD_LEFT, PadAxis::dpad_x, -1},
                              {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, PadAxis::dpad_x, 1}};

std::u16string to_utf16(const char* utf8)
{
    std::u16string text;
    // The + 1 converts the closing zero too, so the assignment below finds the end of the text.
    // Naming the byte order keeps a byte order mark out of the result. If the conversion fails,
    // the text stays empty.
    char* converted = SDL_iconv_string("UTF-16LE", "UTF-8", utf8, SDL_strlen(utf8) + 1);
    if (converted) text = reinterpret_cast<const char16_t*>(converted);
    SDL_free(converted);
    return text;
}

std::u16string copied_line()
{
    char* const copied = SDL_GetClipboardText();
    const std::u16string text = to_utf16(copied);
    SDL_free(copied);
    // Without a line break find_first_of gives npos, and substr keeps the whole text; "ab\ncd"
    // gives "ab".
    return text.substr(0, text.find_first_of(u"\r\n"));
}

}

Events::~Events()
{
    for (SDL_GameController* pad : pads_) SDL_GameControllerClose(pad);
}

void Events::feed(const SDL_Event& event, Input& input, TextField& text, Surface surface)
{
    // Key releases are declined by write(), so a key held down when the field appeared is still
    // released in the game.
    if (text.shown && text.editable && write(event, text)) return;
    switch (event.type) {
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        for (const auto& [code, key] : keys)
            if (code == event.key.keysym.sym && !event.key.repeat) input.key(key, event.type == SDL_KEYDOWN);
        break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
    case SDL_MOUSEMOTION: mouse_event(event, input, surface); break;
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION: finger_event(event.tfinger, input, surface); break;
    default: pad_event(event, input);
    }
}

void Events::release_all(Input& input)
{
    // Slots must be emptied along with the input's own state, or they would stay taken by fingers
    // whose release never arrives. A finger still on the glass is ignored until it is put down
    // anew.
    fingers_ = {};
    input.release_all();
}

void Events::mouse_event(const SDL_Event& event, Input& input, Surface surface)
{
    const auto touch = [&](TouchPhase phase, int x, int y) {
        // The half aims at the middle of the mouse unit, and y is turned to count from the bottom.
        // With density 2 and height 1000, the mouse at 10, 10 becomes 21, 979.
        input.touch(0, phase, (static_cast<float>(x) + 0.5f) * surface.density,
                    static_cast<float>(surface.height) - (static_cast<float>(y) + 0.5f) * surface.density);
    };
    if (event.type == SDL_MOUSEMOTION) {
        // Movement counts as a touch only while the left button is held.
        if (event.motion.state & SDL_BUTTON_LMASK) touch(TouchPhase::moved, event.motion.x, event.motion.y);
    } else if (event.button.button == SDL_BUTTON_LEFT) {
        touch(event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::began : TouchPhase::ended, event.button.x,
              event.button.y);
    }
}

void Events::finger_event(const SDL_TouchFingerEvent& event, Input& input, Surface surface)
{
    auto slot = std::ranges::find(fingers_, std::optional(event.fingerId));
    // A new finger takes the first free slot, and that index stays its touch number until it
    // lifts. Only a press may claim a slot; moves and releases of unknown fingers end at the next
    // test.
    if (slot == fingers_.end() && event.type == SDL_FINGERDOWN)
        slot = std::ranges::find_if_not(fingers_, &std::optional<SDL_FingerID>::has_value);
    if (slot == fingers_.end()) return; // a fourth finger
    *slot = event.fingerId;
    const TouchPhase phase = event.type == SDL_FINGERDOWN ? TouchPhase::began
                             : event.type == SDL_FINGERUP ? TouchPhase::ended
                                                          : TouchPhase::moved;
    // From fractions of the window, down from its top.
    input.touch(static_cast<int>(slot - fingers_.begin()), phase, event.x * static_cast<float>(surface.width),
                (1 - event.y) * static_cast<float>(surface.height));
    // Frees the number for the next finger.
    if (phase == TouchPhase::ended) slot->reset();
}

void Events::pad_event(const SDL_Event& event, Input& input)
{
    if (event.type == SDL_CONTROLLERDEVICEADDED)
        if (SDL_GameController* pad = SDL_GameControllerOpen(event.cdevice.which)) pads_.push_back(pad);
    if (event.type == SDL_CONTROLLERDEVICEREMOVED)
        std::erase_if(pads_, [&](SDL_GameController* pad) {
            if (SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(pad)) != event.cdevice.which) return false;
            // Closed here, just before its pointer leaves the list, so the destructor does not
            // close it again.
            SDL_GameControllerClose(pad);
            return true;
        });
    if (event.type == SDL_CONTROLLERAXISMOTION) {
        constexpr int at_rest = 8000; // a used stick doesn't come back to its exact middle
        const int moved = std::abs(event.caxis.value) < at_rest ? 0 : event.caxis.value;
        // The range is lopsided: -32768 / 32767 falls slightly below -1 and is clamped. The
        // smallest value that passes the rest zone, 8000, gives about 0.24.
        const float value = std::max(static_cast<float>(moved) / 32767, -1.0f);
        if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTX) input.axis(PadAxis::left_x, value);
        // SDL counts the stick's y downward; the sign is turned so that up is positive, as on the
        // cross.
        if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTY) input.axis(PadAxis::left_y, -value);
    }
    if (event.type != SDL_CONTROLLERBUTTONDOWN && event.type != SDL_CONTROLLERBUTTONUP) return;
    const bool down = event.type == SDL_CONTROLLERBUTTONDOWN;
    for (const auto& [button, named] : buttons)
        if (button == event.cbutton.button) input.button(named, down);
    // A release resets the axis only if it still points this button's way. Press left, then right,
    // then let go of left: the axis stays at 1.
    for (const CrossButton& side : cross)
        if (side.button == event.cbutton.button && (down || input.axis(side.axis) == side.to))
            input.axis(side.axis, down ? side.to : 0);
}

bool Events::write(const SDL_Event& event, TextField& text)
{
    if (event.type == SDL_TEXTEDITING) {
        // Text still being composed in an input method. Each report replaces the last, and it is
        // cleared once the finished text arrives.
        text.unfinished = to_utf16(event.edit.text);
        return true;
    }
    if (event.type == SDL_TEXTINPUT) {
        text.unfinished.clear();
        text.text += to_utf16(event.text.text);
        text.changed = true;
        return true;
    }
    // Escape is left to the game even while a field is open.
    if (event.type != SDL_KEYDOWN || event.key.keysym.sym == SDLK_ESCAPE) return false;
    const SDL_Keycode key = event.key.keysym.sym;
    if (key == SDLK_RETURN || key == SDLK_KP_ENTER) text.ended = true;
    if (key == SDLK_BACKSPACE && !text.text.empty()) {
        // A character outside the basic range takes two units, the second from DC00 to DFFF.
        // U+1F600 is stored as D83D DE00, so Backspace must remove both; the size test covers a
        // lone second half.
        const bool pair = (text.text.back() & 0xFC00) == 0xDC00 && text.text.size() > 1;
        text.text.resize(text.text.size() - (pair ? 2 : 1));
        text.changed = true;
    }
    // Either Ctrl key will do. Only the first line of the clipboard is added.
    if (key == SDLK_v && event.key.keysym.mod & KMOD_CTRL) {
        text.text += copied_line();
        text.changed = true;
    }
    // Other key presses are swallowed too, so typing an "a" does not also press Key::a in the
    // game.
    return true;
}

}
