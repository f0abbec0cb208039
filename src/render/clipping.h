// How rectangles and pictures are cut at the clip rectangle.
#pragma once

#include "core/types.h"

struct Box {
    float x, y, w, h;
};

bool clip_box(Box& box, const RectInt& clip); // false when nothing is left

// A cut of a texture and where it lands. Mirrored pictures lose the other end of their cut.
struct PlacedCut {
    float x, y, u, v, w, h, scale_x, scale_y;
};
bool clip_picture(PlacedCut& picture, const RectInt& clip, int flip);

// The clip rectangle that setClip makes of a wish: it never leaves the widened screen.
RectInt clip_on_screen(RectInt wish, RectInt screen);
