// What each phase runs in a step.
#pragma once

#include "app/app.h"
#include "core/phases.h"

// None of these returns anything, so what a phase achieves, including the change to the next
// phase, has to be left in the gameSystem it is given, as the quit dialog does when it sets
// gamPha.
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
void run_ending(gameSystem& game);
void run_after_clear(gameSystem& game);

void fill_black(gameSystem& game);
