#include "engine/window.h"

#include <SDL.h>
#include <epoxy/egl.h>

#include <algorithm>

namespace engine {

namespace {

constexpr std::pair<SDL_Keycode, Key> keys[]{{SDLK_ESCAPE, Key::escape},
                                             {SDLK_MENU, Key::menu},
                                             {SDLK_APPLICATION, Key::menu},
                                             {SDLK_RETURN, Key::enter},
                                             {SDLK_KP_ENTER, Key::enter},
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
struct CrossButton
{
    SDL_GameControllerButton button;
    PadAxis axis;
    float to;
};
constexpr CrossButton cross[]{{SDL_CONTROLLER_BUTTON_DPAD_UP, PadAxis::dpad_y, 1},
                              {SDL_CONTROLLER_BUTTON_DPAD_DOWN, PadAxis::dpad_y, -1},
                              {SDL_CONTROLLER_BUTTON_DPAD_LEFT, PadAxis::dpad_x, -1},
                              {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, PadAxis::dpad_x, 1}};

std::u16string to_utf16(const char* utf8)
{
    std::u16string text;
    char* converted = SDL_iconv_string("UTF-16LE", "UTF-8", utf8, SDL_strlen(utf8) + 1);
    if (converted) text = reinterpret_cast<const char16_t*>(converted);
    SDL_free(converted);
    return text;
}

class SdlWindow final : public Window
{
public:
    ~SdlWindow() override;
    bool open(const WindowOptions& options);
    WindowEvents poll(Input& input, TextField& text) override;
    void present() override { SDL_GL_SwapWindow(window_); }
    int width() const override { return size().first; }
    int height() const override { return size().second; }

private:
    std::pair<int, int> size() const;
    void window_event(const SDL_WindowEvent& event, WindowEvents& answer, Input& input);
    void pointer_event(const SDL_Event& event, Input& input);
    void pad_event(const SDL_Event& event, Input& input);
    bool write(const SDL_Event& event, TextField& text); // true if the event was meant for the text field
    void touch(int finger, TouchPhase phase, float x, float y, Input& input);

    SDL_Window* window_ = nullptr;
    SDL_GLContext context_ = nullptr;
    std::vector<SDL_GameController*> pads_;
    std::array<std::optional<SDL_FingerID>, 3> fingers_; // 0 is the mouse as well
    bool writing_ = false;
};

bool SdlWindow::open(const WindowOptions& options)
{
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_HIGHDPI_DISABLED, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) return false;
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER); // the game is playable without one
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    const Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI |
                         (options.fullscreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    window_ = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                               options.height, flags);
    if (!window_) return false;
    SDL_SetWindowMinimumSize(window_, 480, 320);
    context_ = SDL_GL_CreateContext(window_);
    if (!context_) return false;
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();
    return true;
}

SdlWindow::~SdlWindow()
{
    for (SDL_GameController* pad : pads_) SDL_GameControllerClose(pad);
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

    WindowEvents answer;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (writing_ && write(event, text)) continue;
        switch (event.type) {
        case SDL_QUIT: answer.quit = true; break;
        case SDL_WINDOWEVENT: window_event(event.window, answer, input); break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            for (const auto& [code, key] : keys)
                if (code == event.key.keysym.sym && !event.key.repeat) input.key(key, event.type == SDL_KEYDOWN);
            break;
        default: pointer_event(event, input), pad_event(event, input);
        }
    }
    return answer;
}

void SdlWindow::window_event(const SDL_WindowEvent& event, WindowEvents& answer, Input& input)
{
    switch (event.event) {
    case SDL_WINDOWEVENT_MINIMIZED: answer.paused = true; break;
    case SDL_WINDOWEVENT_RESTORED: answer.paused = false; break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: answer.focused = true; break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        answer.focused = false;
        fingers_ = {};
        input.release_all();
        break;
    case SDL_WINDOWEVENT_SIZE_CHANGED: answer.resized = true; break;
    default: break;
    }
}

// From fractions of the window, down from its top.
void SdlWindow::touch(int finger, TouchPhase phase, float x, float y, Input& input)
{
    const auto [width, height] = size();
    input.touch(finger, phase, x * static_cast<float>(width), (1 - y) * static_cast<float>(height));
}

void SdlWindow::pointer_event(const SDL_Event& event, Input& input)
{
    int width = 1, height = 1;
    SDL_GetWindowSize(window_, &width, &height);
    const auto mouse = [&](TouchPhase phase, int x, int y) {
        touch(0, phase, (static_cast<float>(x) + 0.5f) / static_cast<float>(width),
              (static_cast<float>(y) + 0.5f) / static_cast<float>(height), input);
    };
    const bool left = event.button.button == SDL_BUTTON_LEFT;
    if (event.type == SDL_MOUSEBUTTONDOWN && left) mouse(TouchPhase::began, event.button.x, event.button.y);
    if (event.type == SDL_MOUSEBUTTONUP && left) mouse(TouchPhase::ended, event.button.x, event.button.y);
    if (event.type == SDL_MOUSEMOTION && event.motion.state & SDL_BUTTON_LMASK)
        mouse(TouchPhase::moved, event.motion.x, event.motion.y);
    if (event.type != SDL_FINGERDOWN && event.type != SDL_FINGERUP && event.type != SDL_FINGERMOTION) return;

    const bool down = event.type == SDL_FINGERDOWN, up = event.type == SDL_FINGERUP;
    auto slot = std::ranges::find(fingers_, std::optional(event.tfinger.fingerId));
    if (slot == fingers_.end() && down)
        slot = std::ranges::find_if_not(fingers_, &std::optional<SDL_FingerID>::has_value);
    if (slot == fingers_.end()) return; // a fourth finger
    *slot = event.tfinger.fingerId;
    touch(static_cast<int>(slot - fingers_.begin()),
          down ? TouchPhase::began
          : up ? TouchPhase::ended
               : TouchPhase::moved,
          event.tfinger.x, event.tfinger.y, input);
    if (up) slot->reset();
}

void SdlWindow::pad_event(const SDL_Event& event, Input& input)
{
    if (event.type == SDL_CONTROLLERDEVICEADDED)
        if (SDL_GameController* pad = SDL_GameControllerOpen(event.cdevice.which)) pads_.push_back(pad);
    if (event.type == SDL_CONTROLLERDEVICEREMOVED)
        std::erase_if(pads_, [&](SDL_GameController* pad) {
            if (SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(pad)) != event.cdevice.which) return false;
            SDL_GameControllerClose(pad);
            return true;
        });
    if (event.type == SDL_CONTROLLERAXISMOTION) {
        const float value = std::clamp(static_cast<float>(event.caxis.value) / 32767, -1.0f, 1.0f);
        if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTX) input.axis(PadAxis::left_x, value);
        if (event.caxis.axis == SDL_CONTROLLER_AXIS_LEFTY) input.axis(PadAxis::left_y, -value);
    }
    if (event.type != SDL_CONTROLLERBUTTONDOWN && event.type != SDL_CONTROLLERBUTTONUP) return;
    const bool down = event.type == SDL_CONTROLLERBUTTONDOWN;
    for (const auto& [button, named] : buttons)
        if (button == event.cbutton.button) input.button(named, down);
    for (const CrossButton& side : cross)
        if (side.button == event.cbutton.button && (down || input.axis(side.axis) == side.to))
            input.axis(side.axis, down ? side.to : 0);
}

bool SdlWindow::write(const SDL_Event& event, TextField& text)
{
    if (event.type == SDL_TEXTINPUT) {
        text.text += to_utf16(event.text.text);
        text.changed = true;
        return true;
    }
    if (event.type != SDL_KEYDOWN || event.key.keysym.sym == SDLK_ESCAPE) return false;
    const SDL_Keycode key = event.key.keysym.sym;
    if (key == SDLK_RETURN || key == SDLK_KP_ENTER) text.ended = true;
    if (key == SDLK_BACKSPACE && !text.text.empty()) {
        const bool pair = (text.text.back() & 0xFC00) == 0xDC00 && text.text.size() > 1;
        text.text.resize(text.text.size() - (pair ? 2 : 1));
        text.changed = true;
    }
    return true;
}

// A context without any window, for machines where even SDL's driver without a display is missing.
class NoWindow final : public Window
{
public:
    explicit NoWindow(const WindowOptions& options) : width_(options.width), height_(options.height) {}
    ~NoWindow() override;
    bool open();
    WindowEvents poll(Input&, TextField&) override { return {}; }
    void present() override {}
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
