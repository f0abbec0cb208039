// The help: twelve topics, each a long page. Only this folder uses it.
#pragma once

#include "state/game.h"

struct HelpScreen {
    int topic;
    bool reads; // a topic is open
    int scroll; // pixels
    int speed;  // of the page after a flick, pixels a step
    int held;   // steps that a key has scrolled
};

constexpr int help_line = 30, help_seen = 510;

HelpScreen& help_screen(gameSystem& game);
int help_end(const HelpScreen& screen); // the last place to which a page scrolls
void scroll_help(gameSystem& game);
void draw_help_page(gameSystem& game);
