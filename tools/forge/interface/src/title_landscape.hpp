/*
 * Declares the painter of the title landscape, which needs only a palette.
 */
#pragma once

#include "palette.hpp"
#include "picture.hpp"

Picture paint_title_landscape(const Palette& palette);
