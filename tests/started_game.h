// The whole game, started as the program starts it, without a window; keys and touches go the same way as a player's.
#pragma once

#include "app/app.h"
#include "game_fixture.h"

struct StartedGame {
    // `players_folder`: of an earlier start; a fresh one without it.
    explicit StartedGame(const std::filesystem::path& players_folder = {}, int width = 960, int height = 640)
        : services{.clock = std::make_unique<engine::SteppedClock>(),
                   .renderer = engine::make_recording_renderer(width, height),
                   .audio = engine::make_silent_audio(),
                   .http = engine::make_http(),
                   .assets = engine::Assets(folder.path()),
                   .data_folder = engine::Folder(players_folder.empty() ? folder.path() : players_folder),
                   .scene = {},
                   .input = {},
                   .text_field = {},
                   .device = {}},
          owned(start_game(services)), game(*owned)
    {
        services.device.quit = [this] { has_quit = true; };
    }

    void frames(int count, double step = 1.0 / 60)
    {
        for (int i = 0; i < count; ++i) {
            static_cast<engine::SteppedClock&>(*services.clock).advance(step);
            services.scene.frame(step);
            services.input.end_frame();
        }
    }
    void touch(engine::TouchPhase phase, int x, int y, int finger = 0) // of the design area
    {
        const float px = game.view_x + static_cast<float>(x + game.screen_ofx) * game.view_scale;
        const float py = game.view_y + static_cast<float>(y) * game.view_scale;
        services.input.touch(finger, phase, px, static_cast<float>(services.renderer->height) - py);
    }
    void tap(int x, int y)
    {
        touch(engine::TouchPhase::began, x, y);
        frames(3);
        touch(engine::TouchPhase::ended, x, y);
        frames(3);
    }

    TemporaryFolder folder;
    engine::Services services;
    bool has_quit = false;
    std::unique_ptr<gameSystem> owned;
    gameSystem& game;
};
