// A whole game without a window, a sound card or anybody's own files.
#pragma once

#include "engine/services.h"
#include "state/game.h"

#include <filesystem>
#include <stdlib.h>
#include <unistd.h>

class TemporaryFolder {
public:
    TemporaryFolder()
    {
        // In memory where that can be had: the game flushes what it writes, and disks take their time for it.
        const bool in_memory = access("/dev/shm", W_OK) == 0;
        const std::filesystem::path top = in_memory ? "/dev/shm" : std::filesystem::temp_directory_path();
        std::string pattern = (top / "rondo-test-XXXXXX").string();
        path_ = mkdtemp(pattern.data());
    }
    ~TemporaryFolder() { std::filesystem::remove_all(path_); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    const std::filesystem::path& path() const { return path_; }

private:
    std::filesystem::path path_;
};

// `game` has its records and all services; nothing has been started.
struct TestGame {
    TestGame()
        : services{.clock = std::make_unique<engine::SteppedClock>(),
                   .renderer = engine::make_recording_renderer(960, 640),
                   .audio = engine::make_silent_audio(),
                   .http = nullptr,
                   .assets = engine::Assets(folder.path()),
                   .data_folder = engine::Folder(folder.path()),
                   .scene = {},
                   .input = {},
                   .text_field = {},
                   .device = {}},
          owned(make_game(&services)), game(*owned)
    {
    }
    engine::SteppedClock& clock() { return static_cast<engine::SteppedClock&>(*services.clock); }

    TemporaryFolder folder;
    engine::Services services;
    std::unique_ptr<gameSystem> owned;
    gameSystem& game;
};
