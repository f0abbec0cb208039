// The window of the desktop. A graphics card paints it if there is one, else the processor.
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
    // These parts are new. Waits for the screen if a card paints.
    virtual void present(std::span<const Box> parts) = 0;
    virtual PixelRows pixels() { return {}; } // none if a card paints; others after it was resized
    virtual int width() const = 0;
    virtual int height() const = 0;
};

struct WindowOptions {
    std::string title;
    int width = 960, height = 640;
    bool fullscreen = false;
    bool card = false;                // paints, whether there is one or not
    std::filesystem::path remembered; // a file that keeps the size from one game to the next
};

std::unique_ptr<Window> open_window(const WindowOptions& options, std::string& why_not);

}
