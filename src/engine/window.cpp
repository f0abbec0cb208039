/*
 * Opens an SDL window that is painted either through an OpenGL ES context or by writing pixels
 * into SDL's window surface. A null context_ means the surface way, and pixels(), present() and
 * size() all branch on it. In that way the caller paints into the rows from pixels() and then
 * names the changed boxes to present(). poll() empties SDL's queue, handles quitting and window
 * events here and hands the rest to Events. The window's shape is read from a file before the
 * window is made, followed while it runs and written back by the destructor.
 */
#include "engine/window.h"

#include "engine/events.h"
#include "engine/files.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <fstream>
#include <utility>

namespace engine {

namespace {

class SdlWindow final : public Window {
public:
    ~SdlWindow() override;
    bool open(const WindowOptions& options);
    WindowEvents poll(Input& input, TextField& text) override;
    void present(std::span<const Box> parts) override;
    PixelRows pixels() override;
    int width() const override { return size().first; }
    int height() const override { return size().second; }

private:
    std::pair<int, int> size() const;
    bool create(const WindowOptions& options, Uint32 painter);
    bool open_for_card(const WindowOptions& options);
    void window_event(const SDL_WindowEvent& event, WindowEvents& answer, Input& input);

    SDL_Window* window_ = nullptr;
    SDL_GLContext context_ = nullptr;
    std::optional<Events> events_;
    // Made anew by each pixels() that needs it; null means that the surface itself is painted and
    // present() has nothing to copy.
    SDL_Surface* frame_ = nullptr; // for windows whose pixels are made otherwise than ours
    // writing_ is the last wish about text input that SDL was told. minimised_ tells a return from
    // the task bar from other restores.
    bool writing_ = false, minimised_ = false;

    // Its size while it is neither maximised nor fills the screen.
    struct Shape {
        // A number rather than a bool, as it is written to the file and read from it as one.
        int width, height, maximised;
        bool operator==(const Shape&) const = default;
    } shape_{};
    std::filesystem::path remembered_;
    void note_shape();
    void remember() const;
};

// Limits for a remembered size. One outside them is dropped as a whole, and the size from the
// options stands.
constexpr int smallest_width = 480, smallest_height = 320, largest_side = 16384;

// A maximised window changes the mark but not the size: 960 by 640, then maximised, is kept as
// "960 640 1", so it can shrink back to 960 by 640 in the next game.
void SdlWindow::note_shape()
{
    const Uint32 flags = SDL_GetWindowFlags(window_);
    if (flags & (SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MINIMIZED)) return;
    shape_.maximised = (flags & SDL_WINDOW_MAXIMIZED) != 0;
    if (!shape_.maximised) SDL_GetWindowSize(window_, &shape_.width, &shape_.height);
}

void SdlWindow::remember() const
{
    if (remembered_.empty() || shape_.width == 0) return;
    const std::string text = std::to_string(shape_.width) + ' ' + std::to_string(shape_.height) + ' ' +
                             std::to_string(shape_.maximised) + '\n';
    write_file(remembered_, {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
}

bool SdlWindow::open(const WindowOptions& options)
{
    // The shape must be settled before a window is made, since create() takes its size and state
    // from it.
    remembered_ = options.remembered;
    shape_ = {options.width, options.height, 0};
    std::ifstream last(remembered_);
    // A file that is absent or broken fails at one of the reads, and one with "300 700 0" fails at
    // the smallest width; either way the options stay.
    if (Shape was{}; last >> was.width >> was.height >> was.maximised && was.width >= smallest_width &&
                     was.height >= smallest_height && std::max(was.width, was.height) <= largest_side)
        shape_ = was;
    // Otherwise SDL makes mouse events out of touches and touches out of the mouse, and one tap
    // would arrive twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) return false;
    // Without a display SDL paints where nobody sees it.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    // Someone who names the driver in the environment wants it, so only SDL's own choice of it
    // counts as a failure. The error set here is what open_window() reports.
    if (driver == "offscreen" && !SDL_getenv("SDL_VIDEODRIVER")) {
        SDL_SetError("there is no display");
        return false;
    }
    // X takes pixels as they are. Elsewhere SDL must go through a driver.
    if (driver == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    // A size kept from a larger screen is cut to this one: 1900 wide becomes 1366 on a screen with
    // 1366 usable. Without a file the size from the options is left alone.
    if (SDL_Rect screen; !remembered_.empty() && SDL_GetDisplayUsableBounds(0, &screen) == 0) {
        shape_.width = std::min(shape_.width, screen.w);
        shape_.height = std::min(shape_.height, screen.h);
    }
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER); // the game is playable without one
    events_.emplace();
    // If the card way fails it leaves no window behind, so create() can make a plain one. That one
    // is of use only if SDL gives it a surface.
    if (!open_for_card(options) && (!create(options, 0) || !SDL_GetWindowSurface(window_))) return false;
    SDL_SetWindowMinimumSize(window_, smallest_width, smallest_height);
    // Brings SDL in line with writing_, which starts as false; poll() calls SDL only when the wish
    // changes.
    SDL_StopTextInput();
    return true;
}

bool SdlWindow::create(const WindowOptions& options, Uint32 painter)
{
    // Full screen goes before maximised, whatever the file says.
    const Uint32 flags = painter | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                         (options.fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP
                          : shape_.maximised ? SDL_WINDOW_MAXIMIZED
                                             : 0);
    window_ = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, shape_.width,
                               shape_.height, flags);
    return window_;
}

// Drivers that paint with the processor do it more slowly than we.
bool SdlWindow::open_for_card(const WindowOptions& options)
{
    constexpr const char* cards[]{"/dev/dri", "/dev/nvidiactl", "/dev/dxg"};
    const auto exists = [](const char* card) { return std::filesystem::exists(card); };
    // Without any of these devices no GL window is tried at all. The card option skips the test.
    if (!options.card && std::ranges::none_of(cards, exists)) return false;
    // SDL reads these when it makes the window and the context, so they must come before create().
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    if (!create(options, SDL_WINDOW_OPENGL)) return false;
    context_ = SDL_GL_CreateContext(window_);
    const std::string_view painter = context_ ? reinterpret_cast<const char*>(glGetString(GL_RENDERER)) : "none";
    // These two are Mesa's painters on the processor. They are refused unless the card option
    // insists.
    const bool card = painter.find("llvmpipe") == painter.npos && painter.find("softpipe") == painter.npos;
    if (context_ && (card || options.card)) {
        SDL_GL_SetSwapInterval(1);
        return true;
    }
    // The context goes before its window. Both fields become null, so that the surface way starts
    // afresh and the destructor frees nothing twice.
    if (context_) SDL_GL_DeleteContext(std::exchange(context_, nullptr));
    SDL_DestroyWindow(std::exchange(window_, nullptr));
    return false;
}

PixelRows SdlWindow::pixels()
{
    // Asked for anew each time, as SDL drops the old surface when the window changes its size.
    // Rows from an earlier call must not be used after this one.
    SDL_Surface* const surface = context_ ? nullptr : SDL_GetWindowSurface(window_);
    if (!surface) return {};
    SDL_FreeSurface(std::exchange(frame_, nullptr));
    if (surface->format->format != SDL_PIXELFORMAT_RGB888)
        frame_ = SDL_CreateRGBSurfaceWithFormat(0, surface->w, surface->h, 32, SDL_PIXELFORMAT_RGB888);
    const SDL_Surface* const ours = frame_ ? frame_ : surface;
    // SDL gives the pitch in bytes, the caller wants pixels: 3840 bytes are 960 pixels.
    return {static_cast<std::uint32_t*>(ours->pixels), ours->pitch / static_cast<int>(sizeof(std::uint32_t))};
}

void SdlWindow::present(std::span<const Box> parts)
{
    if (context_) return SDL_GL_SwapWindow(window_);
    std::vector<SDL_Rect> rows_from_the_top;
    const int tall = height();
    // Boxes count from the bottom, SDL from the top. In a window 640 tall, the box 10, 20, 110, 70
    // becomes x 10, y 570, 100 wide and 50 high.
    for (const auto& [left, low, right, high] : parts)
        rows_from_the_top.push_back({left, tall - high, right - left, high - low});
    // Each part is a copy, because SDL_BlitSurface writes the clipped rectangle back into it.
    for (SDL_Rect part : rows_from_the_top)
        if (frame_) SDL_BlitSurface(frame_, &part, SDL_GetWindowSurface(window_), &part);
    SDL_UpdateWindowSurfaceRects(window_, rows_from_the_top.data(), static_cast<int>(rows_from_the_top.size()));
}

SdlWindow::~SdlWindow()
{
    // Also runs after an open() that failed half way, so each piece may still be null here.
    remember();
    events_.reset(); // closes the gamepads while SDL still runs
    if (context_) SDL_GL_DeleteContext(context_);
    SDL_FreeSurface(frame_);
    if (window_) SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

std::pair<int, int> SdlWindow::size() const
{
    // In real pixels, which on dense screens are more than the units of SDL_GetWindowSize.
    if (!context_)
        if (const SDL_Surface* const surface = SDL_GetWindowSurface(window_)) return {surface->w, surface->h};
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    return {width, height};
}

WindowEvents SdlWindow::poll(Input& input, TextField& text)
{
    const bool wanted = text.shown && text.editable;
    if (wanted != writing_) wanted ? SDL_StartTextInput() : SDL_StopTextInput();
    writing_ = wanted;

    int units = 1;
    SDL_GetWindowSize(window_, &units, nullptr);
    const auto [pixels, height] = size();
    // Pixels for each window unit: 1920 pixels over 960 units give 2. The lower bound of 1 keeps
    // the division from zero.
    const Surface surface{pixels, height, static_cast<float>(pixels) / static_cast<float>(std::max(units, 1))};

    WindowEvents answer;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT)
            answer.quit = true;
        else if (event.type == SDL_WINDOWEVENT)
            window_event(event.window, answer, input);
        else
            events_->feed(event, input, text, surface);
    }
    return answer;
}

void SdlWindow::window_event(const SDL_WindowEvent& event, WindowEvents& answer, Input& input)
{
    switch (event.event) {
    case SDL_WINDOWEVENT_MINIMIZED: answer.paused = minimised_ = true; break;
    case SDL_WINDOWEVENT_RESTORED: // a maximised one that becomes smaller was there all the time
        if (std::exchange(minimised_, false)) answer.paused = false;
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: answer.focused = true; break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        answer.focused = false;
        // Keys let go while another window has the focus are not reported here and would otherwise
        // stay held.
        events_->release_all(input);
        break;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        // A new size also loses the picture, so it counts as exposed too.
        answer.resized = answer.exposed = true;
        note_shape();
        break;
    case SDL_WINDOWEVENT_EXPOSED: answer.exposed = true; break;
    default: break;
    }
}

}

std::unique_ptr<Window> open_window(const WindowOptions& options, std::string& why_not)
{
    if (auto window = std::make_unique<SdlWindow>(); window->open(options)) return window;
    why_not = SDL_GetError();
    return nullptr;
}

}
