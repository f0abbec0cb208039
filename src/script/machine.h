// The machine that runs the scripts of a map, one stretch a step.
#pragma once

#include "script/image.h"

enum class Flow { next, yield };
using Opcode = Flow (*)(gameSystem& game);

// Operands stand behind the opcode's byte, where `scr_idx` points while it runs.
inline int value_operand(const gameSystem& game, int offset)
{
    return get_scr_code(game, game.scr_idx + offset, Operand::value);
}
inline int place_operand(const gameSystem& game, int offset)
{
    return get_scr_code(game, game.scr_idx + offset, Operand::position);
}
inline int raw_operand(const gameSystem& game, int offset)
{
    return get_scr_code(game, game.scr_idx + offset, Operand::raw);
}
inline void store_operand(gameSystem& game, int offset, int value)
{
    set_scr_work(game, place_operand(game, offset), value);
}
inline Flow go_on(gameSystem& game, int operand_bytes)
{
    game.scr_idx += operand_bytes;
    return Flow::next;
}
inline Flow run_again(gameSystem& game)
{
    --game.scr_idx;
    return Flow::yield;
}

// What reaches out of the script into the game.
Flow warp_opcode(gameSystem& game);
Flow walk_opcode(gameSystem& game);
Flow item_opcode(gameSystem& game);
Flow place_code_opcode(gameSystem& game);
Flow treasure_opcode(gameSystem& game);
Flow table_entry_opcode(gameSystem& game);
Flow parameter_opcode(gameSystem& game);
Flow wipe_opcode(gameSystem& game);
Flow music_opcode(gameSystem& game);
Flow sound_opcode(gameSystem& game);
Flow event_table_opcode(gameSystem& game);
Flow set_flag_opcode(gameSystem& game);
Flow set_word_opcode(gameSystem& game);
