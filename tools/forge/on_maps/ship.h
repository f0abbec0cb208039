#pragma once

#include "people.h"

// What stands on the deck of the great ship: "mast" with its sail, "wheel".
Image ship_part(const Palette& palette, const std::string& name);
