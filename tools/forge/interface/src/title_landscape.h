#pragma once

#include "palette.h"
#include "picture.h"

Picture paint_title_landscape(const Palette& palette);
