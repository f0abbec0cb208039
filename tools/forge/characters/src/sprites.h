#pragma once
#include "image.h"
#include "recipe.h"

#include <vector>

// The sheet of 192 cells with the map figures. Heroes, who have a gesture, take 16 cells each and come first; all
// others take 12 cells.
Image paint_sprite_sheet(const std::vector<Recipe>& cast);
