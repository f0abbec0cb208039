#pragma once
#include "picture.h"

// The bumps of a sheet, as the game lights them at high quality: red leans right, green up, blue towards us. Every part
// stands for itself, since its neighbours on the sheet are not those on the map.
Picture bumps_of(const Picture& sheet, int part_size);
