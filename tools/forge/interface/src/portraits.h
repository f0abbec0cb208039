#pragma once

#include "pictures_of_others.h"

// The large portraits beside messages: the figure, then its expressions in the order that the game counts them in. Each
// line of the list names the sheet, the person, and where in the figure the game lays eyes and mouths: four numbers.
void write_portraits(const std::filesystem::path& list, const PicturesOfOthers& others,
                     const std::filesystem::path& output);
