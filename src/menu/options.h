// The options screen: 22 rows on six pages, two buttons below them, and what opens over them. Only this folder uses it.
#pragma once

#include "data/options.h"
#include "state/game.h"

namespace option_row {
enum : int { // of the table of options
    reset_volumes = 0,
    music = 1,
    effects = 2,
    voices = 3,
    control_mode = 4,
    pad_layout = 5,
    vibration = 8,
    difficulty = 11,
    minimap = 24,
    quality = 31,
};
}

struct OptionsScreen {
    enum class Over { nothing, volumes_question, title_question, wipe, rights };
    Over over;
    int row, first_row; // the cursor, and the first row of the page
    int button;         // 0 on a row, 1 on the agreement's button, 2 on that of the rights
    int wait;           // steps in which nothing answers
    int held;           // steps that a volume key has repeated
    int scroll;         // of the rights, in pixels
    int scroll_speed;
    bool went_round; // the held key has led from one end of the rights to the other
    int dragged;     // the volume under the finger, -1 none
    bool build_shown;

    // The pad's place while it is chosen.
    int pad_x, pad_y, pad_speed;
    bool moves_pad;
};

OptionsScreen& options_screen(gameSystem& game);

constexpr int rows_on_page = 4, option_rows = std::tuple_size_v<decltype(opt_dat_idx)>;
constexpr int last_options_page = (option_rows - 1) / rows_on_page * rows_on_page;
constexpr int first_name_key = 15, first_value_key = 2; // numbered keys of the first row
constexpr int agreement_key = 13, rights_key = 14, build_key = 11, to_title_key = 19;

const Option& option_at(int row);
bool is_volume(int row);
bool from_title(const gameSystem& game);
bool is_locked(const gameSystem& game, int row); // the difficulty belongs to a game
int rows_shown(int first);

void open_pad_layout(gameSystem& game);
void scroll_rights(gameSystem& game);
void draw_rights(gameSystem& game);
void draw_options_buttons(gameSystem& game);
