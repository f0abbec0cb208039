// The window of the desktop, or none: SDL_VIDEODRIVER=offscreen paints without a display.
#pragma once

#include "engine/input.h"
#include "engine/renderer.h"

#include <filesystem>
#include <span>

namespace engine {

struct WindowEvents {
    bool quit = false;
    std::optional<bool> paused; // minimised, or back
    std::optional<bool> focused;
    bool resized = false, exposed = false; // exposed: what it showed is lost
};

class Window {
public:
    virtual ~Window() = default;
    virtual WindowEvents poll(Input& input, TextField& text) = 0;
    // Waits for the screen where there is one. These parts are new; the window keeps the others if it says so.
    virtual void present(std::span<const Box> parts) = 0;
    virtual bool keeps_picture() const { return false; }
    virtual int width() const = 0;
    virtual int height() const = 0;
};

struct WindowOptions {
    std::string title;
    int width = 960, height = 640;
    bool fullscreen = false;
    std::filesystem::path remembered; // a file that keeps the size from one game to the next
};

std::unique_ptr<Window> open_window(const WindowOptions& options, std::string& why_not);

}
