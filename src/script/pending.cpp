#include "script/text_codes.h"

void name_input_draw(gameSystem&) {}
void named_commands(GameActor&, const TextCode&) {}
void move_program(GameActor&, const TextCode&) {}
void draw_found_piece(gameSystem&) {}
