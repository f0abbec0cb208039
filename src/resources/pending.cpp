/*
 * Passes over the download: one step changes the phase, both tasks answer true.
 */
#include "resources/download.h"

void data_download_init(gameSystem&) {}
void data_download_ctrl(gameSystem& game) { game.gamPha = 9; } // straight to the splash
bool data_download_task(gameSystem&) { return true; }
bool digest_check_task(gameSystem&) { return true; }
