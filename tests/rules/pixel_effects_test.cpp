// What the processor does with finished pictures looks as a card does it.
#include "engine/gl_effects.h"
#include "engine/stretch.h"
#include "window_fixture.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace engine;

namespace {

// Soft colours with hard edges and thin lines.
Pixels any_picture(int width, int height)
{
    Pixels picture;
    picture.fit(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const auto wave = [](float at) { return static_cast<std::uint32_t>(127.5f + 127 * std::sin(at)); };
            const bool inside = std::hypot(x % 60 - 30, y % 50 - 25) < 20, line = (x + 3 * y) % 41 == 0;
            const auto soft = wave(x * 0.03f) << 16 | wave(y * 0.02f) << 8 | wave((x + y) * 0.01f);
            picture.row(y)[x] = 0xFF000000 | (line ? 0xFFE080 : inside ? soft : soft >> 1 & 0x7F7F7F);
        }
    return picture;
}

// Cards take red first.
Pixels turned(Pixels picture)
{
    for (std::uint32_t& pixel : picture.all) pixel = (pixel & 0xFF00FF00) | (pixel & 0xFF) << 16 | (pixel >> 16 & 0xFF);
    return picture;
}

// What becomes of a picture when the card paints over it.
template <class Paint> Pixels on_card(const Pixels& picture, Paint paint)
{
    Canvas canvas;
    canvas.fit(picture.width, picture.height);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE,
                    turned(picture).all.data());
    paint(canvas);
    Pixels painted = picture;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas.buffer);
    glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, painted.all.data());
    canvas.drop();
    return turned(std::move(painted));
}

struct Difference {
    double mean = 0;
    int greatest = 0;
};

Difference difference(const Pixels& a, const Pixels& b)
{
    Difference found;
    for (std::size_t i = 0; i < a.all.size(); ++i)
        for (int shift = 0; shift < 32; shift += 8) {
            const int one =
                std::abs(static_cast<int>(a.all[i] >> shift & 255) - static_cast<int>(b.all[i] >> shift & 255));
            found.mean += one / 4.0 / static_cast<double>(a.all.size());
            found.greatest = std::max(found.greatest, one);
        }
    return found;
}

TEST_F(InWindow, StretchesAsACardDoes)
{
    const Pixels picture = any_picture(853, 480);
    GlEffects effects(GL_RGBA);
    for (const auto& [width, height] : {std::pair{1280, 720}, {853, 480}, {701, 399}, {2561, 1441}}) {
        const std::vector<Box> parts{{0, 0, width, height / 2}, {101, height / 2, width, height}};
        Pixels painted;
        painted.fit(width, height);
        const Pixels expected = on_card(painted, [&](const Canvas& window) {
            on_card(picture,
                    [&](const Canvas& from) { effects.stretch(from.picture, window.buffer, width, height, parts); });
        });
        const int words = width + 3;
        std::vector<std::uint32_t> window(static_cast<std::size_t>(words * height));
        stretch(picture, window.data(), width, height, words, parts);
        for (int y = 0; y < height; ++y) std::copy_n(&window[(height - 1 - y) * words], width, painted.row(y));
        const auto [mean, greatest] = difference(painted, expected);
        EXPECT_LT(mean, 0.1) << width;
        EXPECT_LE(greatest, 3) << width;
    }
}

}
