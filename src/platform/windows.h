// What this folder keeps for the windows it puts over the game.
#pragma once

#include "engine/http.h"
#include "state/game.h"

#include <string>
#include <vector>

struct PlatformWindows {
    // Sharing: what is told, how long its window has been opening, and the answer under the cursor.
    int told = 0, opens_for = 0, answer = 0;
    bool copied = false;

    // News: a small page from where the game's data comes from.
    bool news_asked = false;
    std::unique_ptr<engine::Request> news_request;
    std::vector<std::u16string> news;
    long news_since = -1; // steps; -1 it is not shown
};
PlatformWindows& platform_windows(gameSystem& game);
