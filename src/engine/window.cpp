#include "engine/window.h"

#include "engine/card.h"
#include "engine/events.h"
#include "engine/files.h"

#include <SDL_syswm.h>
#include <epoxy/egl.h>
#include <epoxy/glx.h>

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
    bool keeps_picture() const override { return copies_parts_; }
    int width() const override { return size().first; }
    int height() const override { return size().second; }

private:
    std::pair<int, int> size() const;
    bool can_copy_parts() const;
    void window_event(const SDL_WindowEvent& event, WindowEvents& answer, Input& input);

    SDL_Window* window_ = nullptr;
    SDL_GLContext context_ = nullptr;
    std::optional<Events> events_;
    bool writing_ = false, minimised_ = false, copies_parts_ = false;

    // Its size while it is neither maximised nor fills the screen.
    struct Shape {
        int width, height, maximised;
        bool operator==(const Shape&) const = default;
    } shape_{};
    std::filesystem::path remembered_;
    void note_shape();
    void remember() const;
};

constexpr int smallest_width = 480, smallest_height = 320, largest_side = 16384;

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
    remembered_ = options.remembered;
    shape_ = {options.width, options.height, 0};
    std::ifstream last(remembered_);
    if (Shape was{}; last >> was.width >> was.height >> was.maximised && was.width >= smallest_width &&
                     was.height >= smallest_height && std::max(was.width, was.height) <= largest_side)
        shape_ = was;
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) return false;
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER); // the game is playable without one
    events_.emplace();
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                         (options.fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP
                          : shape_.maximised ? SDL_WINDOW_MAXIMIZED
                                             : 0);
    window_ = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, shape_.width,
                               shape_.height, flags);
    if (!window_) return false;
    SDL_SetWindowMinimumSize(window_, smallest_width, smallest_height);
    context_ = SDL_GL_CreateContext(window_);
    if (!context_) return false;
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();
    copies_parts_ = can_copy_parts();
    // A window that shrinks in the middle of a frame refuses parts outside it; a whole picture follows.
    if (copies_parts_) XSetErrorHandler([](Display*, XErrorEvent*) { return 0; });
    return true;
}

// Without a graphics card each picture is copied to X.
bool SdlWindow::can_copy_parts() const
{
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window_, &info) || info.subsystem != SDL_SYSWM_X11) return false;
    Display* const display = info.info.x11.display;
    return epoxy_has_glx(display) && glXGetCurrentContext() &&
           epoxy_has_glx_extension(display, DefaultScreen(display), "GLX_MESA_copy_sub_buffer") &&
           !is_card(reinterpret_cast<const char*>(glGetString(GL_RENDERER)));
}

void SdlWindow::present(std::span<const Box> parts)
{
    if (!copies_parts_) return SDL_GL_SwapWindow(window_);
    for (const auto& [left, low, right, high] : parts)
        glXCopySubBufferMESA(glXGetCurrentDisplay(), glXGetCurrentDrawable(), left, low, right - left, high - low);
}

SdlWindow::~SdlWindow()
{
    remember();
    events_.reset(); // closes the gamepads while SDL still runs
    if (context_) SDL_GL_DeleteContext(context_);
    if (window_) SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

std::pair<int, int> SdlWindow::size() const
{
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
        events_->release_all(input);
        break;
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        answer.resized = answer.exposed = true;
        if (copies_parts_) SDL_GL_SwapWindow(window_); // from then on it is painted in its new size
        note_shape();
        break;
    case SDL_WINDOWEVENT_EXPOSED: answer.exposed = true; break;
    default: break;
    }
}

// A context without any window, for machines where even SDL's driver without a display is missing.
class NoWindow final : public Window {
public:
    explicit NoWindow(const WindowOptions& options) : width_(options.width), height_(options.height) {}
    ~NoWindow() override;
    bool open();
    WindowEvents poll(Input&, TextField&) override { return {}; }
    void present(std::span<const Box>) override {}
    int width() const override { return width_; }
    int height() const override { return height_; }

private:
    int width_, height_;
    EGLDisplay display_ = EGL_NO_DISPLAY;
    EGLContext context_ = EGL_NO_CONTEXT;
};

bool NoWindow::open()
{
    if (!epoxy_has_egl() || !epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless")) return false;
    display_ = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (display_ == EGL_NO_DISPLAY || !eglInitialize(display_, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API))
        return false;
    const EGLint version[]{EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    context_ = eglCreateContext(display_, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version);
    return context_ != EGL_NO_CONTEXT && eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, context_);
}

NoWindow::~NoWindow()
{
    if (display_ == EGL_NO_DISPLAY) return;
    eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    if (context_ != EGL_NO_CONTEXT) eglDestroyContext(display_, context_);
    eglTerminate(display_);
}

}

std::unique_ptr<Window> open_window(const WindowOptions& options, std::string& why_not)
{
    if (auto window = std::make_unique<SdlWindow>(); window->open(options)) return window;
    why_not = SDL_GetError();
    const char* driver = SDL_getenv("SDL_VIDEODRIVER");
    if (!driver || std::string_view(driver) != "offscreen") return nullptr;
    auto window = std::make_unique<NoWindow>(options);
    return window->open() ? std::move(window) : nullptr;
}

}
