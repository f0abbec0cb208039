/*
 * Gives draw_found_piece an empty body, so calling it changes nothing.
 */
#include "script/text_codes.h"

void draw_found_piece(gameSystem&) {}
