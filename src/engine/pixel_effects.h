// Effects over a finished picture for machines without a graphics card. They look as those of GlEffects do.
#pragma once

#include "engine/math.h"
#include "engine/pixel_math.h"
#include "engine/pixels.h"
#include "engine/post.h"

#include <span>

namespace engine {

class PixelEffects {
public:
    void paint(const PostEffect& effect, Pixels& canvas, float time);
    // Softens the steps along edges within these parts.
    void smooth(Pixels& canvas, std::span<const Box> parts);

private:
    // What lies beside a pixel, and how much of it counts, in 256ths.
    struct Tap {
        int away = 0; // in a copy
        Lanes share{};
    };
    // A copy that can be read while the canvas is painted. Its edges go on, so that nobody needs to ask where they are.
    struct Copy {
        void take(const Pixels& from, const Box& part, int more);
        std::uint32_t* at(int x, int y) { return pixels.row(y + border) + x + border; }
        Four between(Ints x, Ints y);
        Tap tap(int x, int y, std::uint16_t share) const { return {y * pixels.width + x, Lanes{} + share}; }
        Four sum(std::span<const Tap> taps, int x, int y);
        Pixels pixels;
        int border = 0;
    };

    template <class Work> void lay_small_over(Pixels& canvas, Work work);
    void lay_fog(Pixels& canvas, Vec2 from, Vec2 size, float strength, const Vec4& colour);
    void shimmer(Pixels& canvas, float risen, float strength);
    void fade(const PostEffect& effect, Pixels& canvas);
    template <class Source> void bend(Pixels& canvas, Source source);
    void soften(std::uint32_t* row, int y, int left, int right);
    void soften_corners(Pixels& canvas, float strength);
    void glow(const PostEffect& effect, Pixels& canvas);
    void spread(Pixels& picture, float step, bool up);

    Copy copy_, small_copy_;
    Pixels small_;
    std::vector<std::uint32_t> row_;
    std::vector<float> lights_[3]; // of the rows around the one that is painted
};

}
