// The program: a window, the player's folder, and the game in them.
#include "app/app.h"
#include "app/road/road.h"
#include "engine/gl_context.h"
#include "engine/services.h"
#include "engine/window.h"
#include "render/render.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <malloc.h>
#include <unistd.h>

namespace {

// The rest of the program sees the command line only through this. An empty road means that a
// player plays, and main chooses between play and play_road by it.
struct Options {
    std::filesystem::path data_folder, road, pictures = ".";
    std::string host;      // of the data that the first start fetches
    std::string date_host; // of the date service
    engine::WindowOptions window{.title = "銀砂のロンド"};
    bool quick = false; // a road without pictures
    bool debug = false;
};

constexpr const char* usage =
    R"(usage: rondo [--data DIR] [--host URL] [--date-host URL] [--fullscreen] [--size WIDTHxHEIGHT] [--debug]
       rondo --road FILE [--shots DIR] [--quick] [--card] [--debug]

--data DIR     keep saves and downloaded data there
--host URL     fetch the game's data from there on the first start
--date-host URL  ask there for the date in Japan, not this machine's clock
--road FILE    play what the file says instead of a player (see tests/road/README.md)
--shots DIR    where a road's pictures go
--quick        a road without a picture: as fast as the game can step
--card         paint as with a graphics card even where there is none
--debug        tell what events wait for
)";

std::filesystem::path players_folder()
{
    // A variable that is set but empty counts as not set, or the saves would land in a folder
    // "rondo" under the working directory.
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::filesystem::path(data) / "rondo";
    const char* home = std::getenv("HOME");
    // Without HOME the path becomes relative to the directory the program was started in.
    return std::filesystem::path(home ? home : ".") / ".local/share/rondo";
}

std::filesystem::path data_set()
{
    // The error code keeps a failed read from throwing. The link is then an empty path, and the
    // result is plain "data" in the working directory.
    std::error_code ignored;
    return std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path() / "data";
}

// Gives nothing when an argument is unknown, lacks its value or has an unreadable size. main then
// prints the usage and ends with 2.
std::optional<Options> read_options(int argc, char** argv)
{
    Options options;
    bool sized = false;
    for (int i = 1; i < argc; ++i) {
        const std::string name = argv[i];
        // An option that needs a value but comes last fails its own test below and falls through
        // to the last branch, so it is refused like an unknown one.
        const bool has_value = i + 1 < argc;
        if (name == "--fullscreen")
            options.window.fullscreen = true;
        else if (name == "--card")
            options.window.card = true;
        else if (name == "--quick")
            options.quick = true;
        else if (name == "--debug")
            options.debug = true;
        else if (name == "--data" && has_value)
            options.data_folder = argv[++i];
        else if (name == "--host" && has_value)
            options.host = argv[++i];
        else if (name == "--date-host" && has_value)
            options.date_host = argv[++i];
        else if (name == "--road" && has_value)
            options.road = argv[++i];
        else if (name == "--shots" && has_value)
            options.pictures = argv[++i];
        else if (name == "--size" && has_value)
            sized = std::sscanf(argv[++i], "%dx%d", &options.window.width, &options.window.height) == 2;
        else
            return std::nullopt;
        // Both numbers have to be read: "800x600" gives 2 and passes, while "800" or "800x" gives
        // 1 and is refused.
        if (name == "--size" && !sized) return std::nullopt;
    }
    // This has to wait for the end of the loop, because --data may come anywhere, and has to come
    // before the remembered path is built from the folder.
    if (options.data_folder.empty()) options.data_folder = players_folder();
    // A road keeps the default size unless --size is given, so its pictures do not depend on what
    // a player's window was last like.
    if (options.road.empty() && !sized) {
        options.window.width = 1280, options.window.height = 720; // shows more of every map than the menus need
        options.window.remembered = options.data_folder / "window";
    }
    return options;
}

engine::Device make_device(const Options& options)
{
    engine::Device device = engine::make_device();
    // Without --host the first start fetches from the folder beside the program, through the same
    // download code, by a file URL.
    device.download_host = options.host.empty() ? engine::file_url(data_set() / "download") : options.host;
    device.date_host = options.date_host;
    device.debug = options.debug;
    return device;
}

// Clock, renderer and audio are handed in because play and play_road differ in them. The other
// services are built the same way for both.
engine::Services make_services(const Options& options, std::unique_ptr<engine::Clock> clock,
                               std::unique_ptr<engine::Renderer> renderer, std::unique_ptr<engine::Audio> audio)
{
    return {.clock = std::move(clock),
            .renderer = std::move(renderer),
            .audio = std::move(audio),
            .http = engine::make_http(),
            .assets = engine::Assets(data_set()),
            .data_folder = engine::Folder(options.data_folder),
            .scene = {},
            .input = {},
            .text_field = {},
            .device = make_device(options)};
}

// Runs once after the game has started and again after each resize. The two calls at the end get
// nothing but the game, so the new sizes have to be in the renderer before them.
void follow_window(gameSystem& game, engine::Window& window)
{
    game.engine->renderer->window_width = window.width();
    game.engine->renderer->window_height = window.height();
    game.engine->renderer->window_pixels = window.pixels();
    apply_resolution(game);
    follow_screen_size(game);
}

// Pictures go back to the system when they are deleted. Left alone, the heap soon keeps them, once for each thread.
void keep_memory_small()
{
    // Blocks from 1 MiB up get a mapping of their own, which free gives back at once. Setting the
    // value also stops glibc from raising it by itself. A picture of 960 by 640 with four bytes a
    // pixel takes 2,457,600 bytes and so lies above it.
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 32 << 20); // what each frame needs stays
    // All threads share one heap, at the price of waiting for each other when they allocate at the
    // same moment.
    mallopt(M_ARENA_MAX, 1);
}

// The window decides: if the first part of its pixels is not zero, the picture is painted without
// GL, otherwise with it.
std::unique_ptr<engine::Renderer> make_renderer(engine::Window& window)
{
    const auto make = window.pixels().first ? engine::make_pixel_renderer : engine::make_gl_renderer;
    return make(window.width(), window.height());
}

int play(const Options& options)
{
    std::string why_not;
    const auto window = engine::open_window(options.window, why_not);
    if (!window) {
        std::fprintf(stderr, "No window could be opened: %s\n", why_not.c_str());
        return 1;
    }
    // Declared after the window and before the game, so at the end the game goes first, then the
    // renderer with the other services, and the window last.
    engine::Services services =
        make_services(options, std::make_unique<engine::RealClock>(), make_renderer(*window), engine::make_audio());
    services.renderer->waits = false;
    bool running = true;
    // The lambda holds a reference to a local variable, so it must not be called after play has
    // returned. It only lowers the flag; the turn of the loop that is under way still paints.
    services.device.quit = [&] { running = false; };
    const auto game = start_game(services);
    follow_window(*game, *window);
    // The game makes 60 steps a second. A machine that paints slowly leaves out pictures, not steps.
    constexpr double step = 1.0 / 60;
    constexpr int most_steps = 4;
    // due is the time of the next step, and shown is the time of the last turn of the loop. Both
    // are in seconds of the same clock.
    double shown = services.clock->seconds(), due = shown;
    while (running) {
        const engine::WindowEvents events = window->poll(services.input, services.text_field);
        if (events.quit) break;
        if (events.resized) follow_window(*game, *window);
        if (events.exposed) services.renderer->lost = true;
        if (events.paused) services.scene.pause(*events.paused);
        if (events.focused) services.scene.focus(*events.focused);
        const double now = services.clock->seconds();
        // Limits how much is caught up. If now is 10.0 and due is 9.0 after a long stop, due
        // becomes 9.95 and at most four steps follow, at 9.95, 9.967, 9.983 and 10.0. The rest of
        // the lost second is dropped, so the game does not race.
        due = std::max(due, now - (most_steps - 1) * step);
        // At least one step runs in each turn, even if it is a little early. due moves on by a
        // whole step all the same, so the sleep below makes up for it and the average stays at 60.
        do {
            services.scene.frame(step);
            services.input.end_frame();
            due += step;
        } while (due <= now && running);
        // The renderer tells whether there is something to present. It gets the time since the
        // last turn, whether or not that one was presented.
        if (services.renderer->render(services.scene, now - shown)) window->present(services.renderer->shown);
        shown = now;
        // Screens faster than 60 pictures a second, hidden windows and unchanged pictures do not wait by themselves.
        const double left = due - services.clock->seconds();
        // The cast cuts off parts of a millisecond, so 0.0123 seconds become 12 and the wait asked
        // for never passes the due time. Waits of 2 ms or less are left out, and the next step
        // runs early instead.
        if (left > 0.002) services.clock->sleep(static_cast<int>(left * 1000));
    }
    return 0;
}

int play_road(const Options& options)
{
    // SDL reads these when it starts, so they have to be set before a context is made. The 1
    // replaces what the environment said before.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1); // nobody reads SDL's events, so a signal has to end the program
    // Declared before the services, so that it outlives the renderer that may paint with it. If no
    // context comes back, the choice below falls to the pixel renderer, and --quick wins over
    // both.
    const auto context = options.window.card ? engine::make_gl_context() : nullptr;
    const auto make = options.quick ? engine::make_recording_renderer
                      : context     ? engine::make_gl_renderer
                                    : engine::make_pixel_renderer;
    auto renderer = make(options.window.width, options.window.height);
    engine::Services services = make_services(options, std::make_unique<engine::SteppedClock>(), std::move(renderer),
                                              engine::make_silent_audio());
    return run_road(services, options.road, options.pictures) ? 0 : 1;
}

}

int main(int argc, char** argv)
{
    const auto options = read_options(argc, argv);
    if (!options) {
        std::fputs(usage, stderr);
        return 2;
    }
    std::error_code unknown;
    // A folder that does not exist yet passes; what is refused is a path already taken by
    // something else. Links are followed, so a link to a folder is accepted.
    if (const auto what = std::filesystem::status(options->data_folder, unknown);
        std::filesystem::exists(what) && !std::filesystem::is_directory(what)) {
        std::fprintf(stderr, "%s is not a folder, so nothing could be saved there.\n", options->data_folder.c_str());
        return 2;
    }
    // Comes before the window, the audio and the other services, since the limits only govern what
    // is allocated after them.
    keep_memory_small();
    return options->road.empty() ? play(*options) : play_road(*options);
}
