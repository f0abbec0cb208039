// The program: it makes the game, steps it once a frame, and sends it away and back.
#pragma once

#include "state/game.h"

// Builds the scene and the game and runs the start-up. `services` must outlive it.
std::unique_ptr<gameSystem> start_game(engine::Services& services);

void frame(gameSystem& game); // an engine frame: one logic step, and hidden ones that were asked for
void pause_game(gameSystem& game, bool paused);
void focus_game(gameSystem& game, bool focused);

// Its parts, in the order in which they call each other.
void game_exec(gameSystem& game);       // a logic step
void paint(gameSystem& game);           // the quit dialog, or the phase
void paint_sub(gameSystem& game);       // timers, dialog, phase, tail
void run_phase(gameSystem& game);       // what stands behind `gamPha`
void draw_end_dialog(gameSystem& game); // "quit?"
void set_on_screen_controls(gameSystem& game);

void apply_resolution(gameSystem& game); // after the graphics quality changed
