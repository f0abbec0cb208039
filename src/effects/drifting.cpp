// What drifts over a map: leaves, clouds, sand.
#include "effects/effects.h"

void map_top_obj_init(gameSystem& game)
{
    constexpr sbyte unused = -1;
    game.map_top_obj_on = 0;
    game.map_top_obj_make_time = game.map_top_obj_sub_time = 0;
    game.map_top_obj_type = game.map_top_obj_mode = 0;
    game.map_top_obj_use.fill(unused);
    game.map_top_obj_ptn.fill(-1);
    game.map_top_obj_x.fill(0);
    game.map_top_obj_y.fill(0);
    map_top_obj_chk(game);
}
