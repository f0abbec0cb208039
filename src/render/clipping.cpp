/*
 * Cuts boxes and scaled pictures at a rectangle before they are drawn. clip_box and clip_picture
 * change their argument in place and return false when nothing is left; the values are then of no
 * use. clip_on_screen intersects two whole rectangles and gives size 0 instead of a negative one.
 */
#include "render/clipping.h"

#include <algorithm>

bool clip_box(Box& box, const RectInt& clip)
{
    // The far edges are taken before x and y move, or the box would keep its full size after a cut
    // at the left or top.
    const float right = std::min(box.x + box.w, static_cast<float>(clip.x + clip.width));
    const float bottom = std::min(box.y + box.h, static_cast<float>(clip.y + clip.height));
    box.x = std::max(box.x, static_cast<float>(clip.x));
    box.y = std::max(box.y, static_cast<float>(clip.y));
    box.w = right - box.x;
    box.h = bottom - box.y;
    return box.w > 0 && box.h > 0;
}

bool clip_picture(PlacedCut& p, const RectInt& clip, int flip)
{
    if (p.scale_x == 0 || p.scale_y == 0) return false;
    const bool mirrored = flip != 0 && flip != 2;
    if (p.x < clip.x) {
        // Screen pixels become texture pixels: 10 lost at scale 2 take 5 from the cut. A mirrored
        // picture shows the end of its cut here, so u stays.
        const float lost = (clip.x - p.x) / p.scale_x;
        p.w -= lost;
        if (!mirrored) p.u += lost;
        p.x = clip.x;
    }
    if (p.y < clip.y) {
        const float lost = (clip.y - p.y) / p.scale_y;
        p.v += lost;
        p.h -= lost;
        p.y = clip.y;
    }
    if (p.x + p.w * p.scale_x > clip.x + clip.width) {
        const float left = (clip.x + clip.width - p.x) / p.scale_x;
        // With w 20 and room for 12, the mirrored cut starts 8 further on.
        if (mirrored) p.u += p.w - left;
        p.w = left;
    }
    if (p.y + p.h * p.scale_y > clip.y + clip.height) p.h = (clip.y + clip.height - p.y) / p.scale_y;
    return p.w > 0 && p.h > 0;
}

RectInt clip_on_screen(RectInt wish, RectInt screen)
{
    const int x = std::max(wish.x, screen.x), y = std::max(wish.y, screen.y);
    const int right = std::min(wish.x + wish.width, screen.x + screen.width);
    const int bottom = std::min(wish.y + wish.height, screen.y + screen.height);
    return {x, y, std::max(right - x, 0), std::max(bottom - y, 0)};
}
