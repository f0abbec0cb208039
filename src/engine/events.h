// Turns what SDL reports into touches, keys, gamepads and typed text.
#pragma once

#include "engine/input.h"

#include <SDL.h>

#include <optional>

namespace engine {

struct Surface {
    int width = 0, height = 0; // in pixels
    float density = 1;         // pixels in each unit in which SDL counts the mouse
};

class Events {
public:
    Events() = default;
    ~Events();
    Events(const Events&) = delete;
    Events& operator=(const Events&) = delete;

    void feed(const SDL_Event& event, Input& input, TextField& text, Surface surface);
    void release_all(Input& input); // the window lost the focus

private:
    void mouse_event(const SDL_Event& event, Input& input, Surface surface);
    void finger_event(const SDL_TouchFingerEvent& event, Input& input, Surface surface);
    void pad_event(const SDL_Event& event, Input& input);
    bool write(const SDL_Event& event, TextField& text); // true if the event was meant for the text field

    std::vector<SDL_GameController*> pads_;
    std::array<std::optional<SDL_FingerID>, 3> fingers_; // 0 is the mouse as well
};

}
