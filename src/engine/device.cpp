/*
 * Fills a Device with functions that reach the desktop through SDL: language, links, clipboard,
 * rumble and quitting. Apart from the language, which is read once in make_device(), the work is
 * done when the game calls one of them. Failures to open something or to copy a text are logged
 * and do not stop the game.
 */
#include "engine/services.h"

#include <SDL.h>

#include <string_view>

namespace engine {

namespace {

bool system_speaks_japanese()
{
    SDL_Locale* locales = SDL_GetPreferredLocales();
    // Only the first preferred language counts, and an unknown or empty list means Japanese. The
    // comparison comes before SDL_free because the string belongs to the list.
    const bool japanese = !locales || !locales->language || std::string_view(locales->language) == "ja";
    SDL_free(locales);
    return japanese;
}

// SDL starts the desktop's opener without a shell. Anything but a page or a letter could start a program.
void open_url(const std::string& url)
{
    for (const std::string_view start : {"https://", "http://", "mailto:"})
        if (url.starts_with(start)) {
            if (SDL_OpenURL(url.c_str())) log_once("cannot open " + url + ": " + SDL_GetError());
            return;
        }
    log_once("address refused: " + url);
}

void open_page(const std::filesystem::path& page)
{
    if (SDL_OpenURL(file_url(page).c_str())) log_once("cannot show " + page.string() + ": " + SDL_GetError());
}

bool copy_text(const std::string& text)
{
    if (!SDL_WasInit(SDL_INIT_VIDEO)) SDL_InitSubSystem(SDL_INIT_VIDEO); // there is no window, but a clipboard
    if (SDL_SetClipboardText(text.c_str()) == 0) return true;
    log_once(std::string("cannot copy a text: ") + SDL_GetError());
    return false;
}

void vibrate(int milliseconds)
{
    for (int i = 0; i < SDL_NumJoysticks(); ++i)
        if (SDL_GameController* pad = SDL_GameControllerFromInstanceID(SDL_JoystickGetDeviceInstanceID(i)))
            SDL_GameControllerRumble(pad, 0x4000, 0x8000, static_cast<Uint32>(milliseconds));
}

void quit()
{
    // Only queues the event, so the caller runs on until the event loop reads it.
    SDL_Event event{.type = SDL_QUIT};
    SDL_PushEvent(&event);
}

}

Device make_device()
{
    Device device;
    device.japanese = system_speaks_japanese();
    device.open_url = open_url;
    device.open_page = open_page;
    device.copy_text = copy_text;
    device.vibrate = vibrate;
    device.quit = quit;
    return device;
}

}
