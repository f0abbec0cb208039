/*
 * Brings key, soft key and drag input to its starting state.
 */
#include "input/devices.h"
#include "input/soft_keys.h"

void sys_key_init(gameSystem& game)
{
    icade_init(game);
    sys_key_work_init(game);
    for (auto& area : game.drag) forget_drag_area(area);
}
