// Plays the game as a text file says: the tests' player, and the tour for machines without a display.
#pragma once

#include "engine/services.h"

#include <filesystem>

// False, with a line on stderr that names file and line, when something was not as the road expects.
bool run_road(engine::Services& services, const std::filesystem::path& road, const std::filesystem::path& pictures);
