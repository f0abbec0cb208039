// What the screens of this folder keep for themselves, and what they draw alike.
#pragma once

#include "growth/pot_screen.h"

#include <string>
#include <string_view>
#include <vector>

struct SublimationScreen {
    enum State { lists, asks, raises, tells };
    State state = lists;
};

struct BeastsPage {
    enum class View { top, others, skill };
    View view = View::top;
    int button = 0;
};

struct GrowthScreens {
    BeastsPage beasts;
    SublimationScreen sublimation;
    PotScreen pot;
    int effect = 0;                   // that plays while something changes
    std::vector<std::u16string> told; // the message that is up
};
GrowthScreens& growth_screens(gameSystem& game);

constexpr int white = 0xFFFFFF, yellow = 0xFFFF00, grey = 0xA0A0A0, brown = 0x450E09, inset = 0x100000;

// A question; the first answer gives up. `dialog_ctrl` reads it, from the same soft key on.
void open_question(gameSystem& game); // as it opens
void draw_question(gameSystem& game, std::u16string_view question, std::u16string_view agreed, int first_key);

// A message of one to three lines, until it is confirmed.
void open_message(gameSystem& game, std::vector<std::u16string> lines);
bool message_is_read(gameSystem& game, int key);
void draw_message(gameSystem& game, int key);

// The moment in which something changes: an effect over the darkened screen. The back key cuts it short.
void begin_moment(gameSystem& game, int effect, Pos2Int at);
bool moment_is_over(gameSystem& game);
void draw_moment(gameSystem& game);
