// Everything the game may ask of the machine, in one record: the program fills it, and so do tests.
#pragma once

#include "engine/assets.h"
#include "engine/audio.h"
#include "engine/clock.h"
#include "engine/font.h"
#include "engine/http.h"
#include "engine/input.h"
#include "engine/renderer.h"
#include "engine/scene.h"

namespace engine {

struct Device {
    std::string name = "desktop";
    bool japanese = true;      // the language of the system
    std::string download_host; // where the game fetches its data: https://..., or a folder as file://...
    bool debug = false;        // tells what events wait for
    std::string date_host;     // who tells the date in Japan; empty: this machine's clock
    std::function<void(const std::string& url)> open_url = [](const std::string&) {};
    std::function<void(const std::filesystem::path& page)> open_page = [](const std::filesystem::path&) {}; // our own
    std::function<bool(const std::string& text)> copy_text = [](const std::string&) {
        return true;
    }; // to the clipboard
    std::function<void(int milliseconds)> vibrate = [](int) {};
    std::function<void()> quit = [] {};
};

struct Services {
    std::unique_ptr<Clock> clock;
    std::unique_ptr<Renderer> renderer;
    std::unique_ptr<Audio> audio;
    std::unique_ptr<Http> http;
    Assets assets;
    Folder data_folder;
    Scene scene;
    Input input;
    TextField text_field;
    Device device;
};

Device make_device(); // the desktop's; needs a running SDL

// Writes one line to the log; the same line only once.
void log_once(const std::string& line);

}
