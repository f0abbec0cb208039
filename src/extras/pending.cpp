/*
 * Empty drawing functions for two menus: calling either draws nothing.
 */
#include "extras/extras.h"

void menu_arena_draw(gameSystem&) {}
void mayose_draw(gameSystem&) {}
