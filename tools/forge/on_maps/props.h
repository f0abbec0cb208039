#pragma once

#include "people.h"

// Things of the story: the "mast" and the "wheel" of the great ship, a "black-light".
Image prop(const Palette& palette, const std::string& name);
