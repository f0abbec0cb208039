// What each value of `gamPha` runs in a step. A phase leaves by naming another.
#pragma once

#include "app/app.h"

enum Phase {
    phase_boot = 0,
    phase_version = 2,
    phase_title_reset = 5,
    phase_title_list = 6,
    phase_title = 7,
    phase_splash = 9,
    phase_leave_for_map = 11,
    phase_wait_for_map = 12,
    phase_field = 13,
    phase_help = 14,
    phase_help_runs = 18,
    phase_options = 17,
    phase_options_run = 19,
    phase_load = 20,
    phase_load_runs = 21,
    phase_save = 24,
    phase_save_runs = 25,
    phase_battle = 34,
    phase_travel = 40,
    phase_travel_runs = 41,
    phase_ending = 43,
    phase_after_clear = 44,
    phase_quality = 55,
    phase_difficulty = 57,
    phase_download = 60,
    phase_download_runs = 61,
    phase_after_battle = 71,
    phase_review = 80,
    phase_review_runs = 81,
    phase_social_page = 100,
    phase_social_page_opens = 102,
    phase_support = 106,
    phase_support_opens = 107,
    phase_agreement = 112,
    phase_agreement_asks = 113,
};

constexpr int confirm_sound = 27, cursor_sound = 26;

void run_boot(gameSystem& game);
void run_splash(gameSystem& game);
void run_version(gameSystem& game);
void run_title_reset(gameSystem& game);
void run_title_list(gameSystem& game);
void run_title(gameSystem& game);
void run_social_page(gameSystem& game);
void run_support(gameSystem& game);
void run_difficulty(gameSystem& game);
void run_quality(gameSystem& game);
void start_agreement(gameSystem& game);
void run_agreement(gameSystem& game);
void run_leave_for_map(gameSystem& game);
void run_wait_for_map(gameSystem& game);
void run_field(gameSystem& game);
void run_battle_setup(gameSystem& game);  // 32
void run_battle_models(gameSystem& game); // 75
void run_after_battle(gameSystem& game);
void run_ending(gameSystem& game);
void run_after_clear(gameSystem& game);

void fill_black(gameSystem& game);
void clear_key_masks(gameSystem& game);
