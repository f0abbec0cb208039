// What the processor does with finished pictures looks as a card does it.
#include "engine/gl_effects.h"
#include "engine/pixel_effects.h"
#include "engine/stretch.h"
#include "card_fixture.h"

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
            // Halving all three colours in one shift lets the lowest bit of a byte slip into the
            // next, and the mask removes it: 0x010200 >> 1 is 0x008100, and 0x000100 after the
            // mask.
            picture.row(y)[x] = 0xFF000000 | (line ? 0xFFE080 : inside ? soft : soft >> 1 & 0x7F7F7F);
        }
    return picture;
}

// Cards take red first.
Pixels turned(Pixels picture)
{
    // Swaps the lowest and the third byte, 0xFF112233 to 0xFF332211. Doing it twice gives the old
    // value back, so the same function serves on the way to the card and on the way home.
    for (std::uint32_t& pixel : picture.all) pixel = (pixel & 0xFF00FF00) | (pixel & 0xFF) << 16 | (pixel >> 16 & 0xFF);
    return picture;
}

// What becomes of a picture when the card paints over it.
template <class Paint> Pixels on_card(const Pixels& picture, Paint paint)
{
    Canvas canvas;
    canvas.fit(picture.width, picture.height);
    // Writes to whichever texture is bound, so it relies on fit leaving the canvas's own one
    // bound. Rows go up and come back in the same order, and none need turning over.
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE,
                    turned(picture).all.data());
    paint(canvas);
    Pixels painted = picture;
    // Bound anew because paint may have left another buffer here, as the stretching test does with
    // its inner canvas.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas.buffer);
    glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, painted.all.data());
    canvas.drop();
    return turned(std::move(painted));
}

struct Difference {
    double mean = 0, plain = 0; // of a byte; how many of all pixels anybody could tell apart
};

// Both pictures must have the same size, as one index runs over both. A pixel that is 12 off in a
// single byte adds 12 / 4 = 3, shared among all pixels, to the mean, and counts as plain because
// 12 is more than 8.
Difference difference(const Pixels& a, const Pixels& b)
{
    Difference found;
    for (std::size_t i = 0; i < a.all.size(); ++i) {
        int greatest = 0;
        for (int shift = 0; shift < 32; shift += 8) {
            const auto byte = [=](std::uint32_t pixel) { return static_cast<int>(pixel >> shift & 255); };
            const int one = std::abs(byte(a.all[i]) - byte(b.all[i]));
            found.mean += one / 4.0 / static_cast<double>(a.all.size());
            greatest = std::max(greatest, one);
        }
        found.plain += (greatest > 8) / static_cast<double>(a.all.size());
    }
    return found;
}

TEST_F(OnCard, StretchesAsACardDoes)
{
    const Pixels picture = any_picture(853, 480);
    // Larger, equal, smaller and odd sizes, so that the places read from fall between pixels in
    // different ways.
    for (const auto& [width, height] : {std::pair{1280, 720}, {853, 480}, {701, 399}, {2561, 1441}}) {
        // The first 101 columns of the second half belong to no part, and there both ways must
        // leave the window as it was.
        const std::vector<Box> parts{{0, 0, width, height / 2}, {101, height / 2, width, height}};
        Pixels painted;
        painted.fit(width, height);
        const Pixels expected = on_card(painted, [&](const Canvas& window) {
            // The inner canvas is just the source. What it returns is dropped; the result is read
            // from the outer one.
            on_card(picture, [&](const Canvas& from) {
                glBindFramebuffer(GL_READ_FRAMEBUFFER, from.buffer);
                glBindFramebuffer(GL_DRAW_FRAMEBUFFER, window.buffer);
                glEnable(GL_SCISSOR_TEST);
                for (const auto& [left, low, right, high] : parts) {
                    glScissor(left, low, right - left, high - low);
                    glBlitFramebuffer(0, 0, 853, 480, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_LINEAR);
                }
                glDisable(GL_SCISSOR_TEST);
            });
        });
        // Rows in the window are three words longer than the picture is wide, which shows whether
        // stretch steps by the row length it is given.
        const int words = width + 3;
        std::vector<std::uint32_t> window(static_cast<std::size_t>(words * height));
        stretch(picture, window.data(), width, height, words, parts);
        // The window has its top row first, while row 0 of Pixels is the lowest as on the card, so
        // the rows are copied in reverse.
        for (int y = 0; y < height; ++y) std::copy_n(&window[(height - 1 - y) * words], width, painted.row(y));
        const auto [mean, plain] = difference(painted, expected);
        EXPECT_LT(mean, 0.1) << width;
        EXPECT_EQ(plain, 0) << width;
    }
}

TEST_F(OnCard, EffectsLookAsOnACard)
{
    using enum PostEffect::Kind;
    const std::pair<const char*, PostEffect> effects[]{
        {"bright day", {bloom, true, {0.5f, 0.55f, 4, 1}, Vec4(1)}},
        {"desert", {bloom, true, {0.45f, 0.24f, 2, 0}, Vec4(1)}},
        {"evening", {bloom, true, {-1.3f, 0.57f, 0.4f, 1}, {1, 0.34f, 0, 1}}},
        {"dark corners", {vignette, true, {0.35f, 0, 0, 0}}},
        {"soft corners", {vignette, true, {0.25f, 0.3f, 0, 0}}},
        {"twirl", {twirl, true, {90, 0.5f, 0.5f, 0}}},
        {"vortex", {vortex, true, {180, 0.5f, 0.5f, 0}}},
        {"sepia", {sepia, true}},
        {"negative", {invert, true}},
        {"fog", {white_fog, true, {0.6f, 0.02f, 0.3f, -0.7f}}},
        {"waves", {wave_fog, true, {0.6f, 2, 0.01f, 0}, {0.8f, 0.9f, 1, 1}}},
        {"heat", {heat_haze, true, {0.2f, 0.1f, 1, 0}}},
        {"cover", {fade, true, {0.5f, 0, 0, 0}, {0.4f, 0.3f, 0.5f, 1}, Vec4(0)}},
    };
    const Pixels picture = any_picture(853, 480);
    // One of each paints all the effects in turn, so anything left over from one effect would show
    // in the next.
    GlEffects card;
    PixelEffects processor;
    for (const auto& [name, effect] : effects) {
        const Pixels expected =
            on_card(picture, [&](const Canvas& canvas) { card.paint(effect, canvas.buffer, 853, 480, 12.3f); });
        // The processor paints in place, so it gets a copy and the source stays the same for the
        // next effect.
        Pixels painted = picture;
        processor.paint(effect, painted, 12.3f);
        const auto [mean, plain] = difference(painted, expected);
        // The two need not agree to the bit: half a step of a byte on average is allowed, and
        // plain differences in fewer than one pixel of a hundred.
        EXPECT_LT(mean, 0.5) << name;
        EXPECT_LT(plain, 0.01) << name;
    }
}

// An edge that rises slowly loses its steps; straight ones and thin lines of letters stay.
TEST(Processor, SmoothsEdges)
{
    Pixels picture;
    picture.fit(100, 60);
    // White above row 20 with a straight edge, and white again below a slope that drops one row in
    // five columns: from row 31 at x 0 to row 41 at x 50.
    for (int y = 0; y < 60; ++y)
        for (int x = 0; x < 100; ++x) picture.row(y)[x] = y < 20 || y * 5 > 150 + x ? 0xFFFFFFFF : 0xFF000000;
    const Pixels before = picture;
    const Box part{0, 0, 50, 60};
    PixelEffects().smooth(picture, {&part, 1});
    int soft = 0;
    for (int y = 0; y < 60; ++y)
        for (int x = 0; x < 100; ++x) {
            const bool changed = picture.row(y)[x] != before.row(y)[x];
            soft += changed;
            // Above row 25 there is just the straight edge, and from column 50 on the picture lies
            // outside the part, so neither may change.
            EXPECT_FALSE(changed && (y < 25 || x >= 50)) << x << ' ' << y;
        }
    // Smoothing that did nothing would pass the check above, so some pixels have to change.
    EXPECT_GT(soft, 30);
}

}
