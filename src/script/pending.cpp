#include "script/text_codes.h"

void name_input_draw(gameSystem&) {}
void draw_found_piece(gameSystem&) {}
