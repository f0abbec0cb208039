#pragma once

#include "people.h"

// Things of the story: the "mast" and the "wheel" of the great ship, a "black-light", the "great-rock" on the sea road.
Image prop(const Palette& palette, const std::string& name);
