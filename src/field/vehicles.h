// Ships and the airship of the world map.
#pragma once

#include "field/field.h"

enum { vehicle_ship, vehicle_airship, vehicle_airship_2 }; // on the map of the world they are the figures 1 to 3

int world_ride_pos_get(const gameSystem& game, int vehicle, int part); // 0 x, 1 y, 2 facing
void world_ride_pos_set(gameSystem& game, int vehicle, int part, int value);
void turn_vehicle(gameSystem& game, int vehicle, int facing);
void leave_vehicle_here(gameSystem& game, int vehicle); // where the player stands

// Is it parked on the map? These two count the vehicles from 1.
int world_flg_ride_map_get(const gameSystem& game, int vehicle);
void world_flg_ride_map_set(gameSystem& game, int vehicle, int value);

bool ship_oriru_chk(gameSystem& game);
bool airship_oriru_chk(gameSystem& game, int mode); // 2: below the figure's middle
void airship_ori_pos_hosei(gameSystem& game);
bool isAirShipWorpType(const gameSystem& game);
void changeCharAirShipWorp2Char(gameSystem& game);
bool step_airship(gameSystem& game); // rises, glides to where it can land, or sinks; false when it does nothing
