// The points of a scripted move, and what a figure does at each.
#pragma once

#include "field/field.h"

constexpr int movers = 32, points_of_mover = 25;

void take_next_point(gameSystem& game, int character, int mover);
void turn_figure(gameSystem& game, int character, int direction); // also what it returns to after a talk
