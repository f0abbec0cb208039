#pragma once

#include "palette.h"
#include "picture.h"

// The people stand on the hill in front, drawn twice as large.
Picture paint_title_landscape(const Palette& palette, const Picture& people);
