// The map of the world on a page of the menus, with a pin for each place where the party has been.
#pragma once

#include "state/game.h"

struct WorldPicture {
    int x, y, scale; // per cent

    Pos2Int at(int cell_x, int cell_y) const;
};

void load_world_picture(gameSystem& game);                                        // into image_slot::screen
void draw_world_picture(gameSystem& game, const WorldPicture& world, int places); // as list_travel_points lists them
void draw_pin(gameSystem& game, int picture, Pos2Int at);
