/*
 * Turns a row of texels into finished paint by running it through a chain of effects, each working
 * in place on what the last one left. colour picks the effects from the strip and the brush; dye
 * must come first, since it replaces whatever the row held. The row needs room for four pixels
 * behind its end.
 */
#include "engine/pixel_strip.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr std::uint32_t colours = ~black;

template <class Change> void each(std::uint32_t* row, const Strip& strip, Change change)
{
    for (int x = 0; x < strip.count; x += 4) store(row + x, change(load<Four>(row + x), x));
}

void dye(std::uint32_t* row, const Strip& strip)
{
    if (row == strip.texels && strip.left == white && strip.right == white) return;
    const Four left = four(strip.left), right = four(strip.right);
    // The last pixel gets exactly the right colour: 5 pixels step by 0.25. The max avoids dividing
    // by zero for a single one.
    const float step = 1 / static_cast<float>(std::max(strip.count - 1, 1));
    each(row, strip, [&](Four, int x) {
        const Four colour = strip.left == strip.right
                                ? left
                                : between(left, right, shares((static_cast<float>(x) + Floats{0, 1, 2, 3}) * step));
        return strip.texels ? product(load<Four>(strip.texels + x), colour) : colour;
    });
}

// Lit from the upper left; a flat surface keeps its colour.
void shade(std::uint32_t* row, const Strip& strip)
{
    each(row, strip, [&](Four paint, int x) {
        const Four normal = load<Four>(strip.relief + x), right = normal >> 16 & 255, up = normal >> 8 & 255;
        // Red 100 and green 160 lighten by 30, while equal values change nothing. Multiplying by
        // 0x10101 spreads the amount over the three colours and leaves alpha at 0, so the paint
        // keeps its own.
        const Four lighter = (up > right ? up - right : Four{}) / 2, darker = (right > up ? right - up : Four{}) / 2;
        return plus(minus(paint, product(paint, darker * 0x10101)), product(paint, lighter * 0x10101));
    });
}

// First as light, then as itself.
void appear(std::uint32_t* row, const Strip& strip, Vec4 light)
{
    // At light.a = 0.25 the paint keeps its colours but a quarter of its alpha, and three quarters
    // of the light are added.
    const Four colour = four(packed(Vec4(Vec3(light) * (1 - light.a), 0))), there = four(packed({1, 1, 1, light.a}));
    each(row, strip, [=](Four paint, int) { return plus(product(paint, there), colour); });
}

void draw_outline(std::uint32_t* row, const Strip& strip)
{
    constexpr float ink = 0.45f, dark = 0.85f;
    const Four line = four(packed(Vec4(Vec3(0.227f, 0.165f, 0.204f) * ink * dark, 0))),
               body = four(packed(Vec4(Vec3((1 - ink) * dark), 1)));
    each(row, strip, [=](Four paint, int) {
        // The squaring hits alpha as well, so the paint's own is put back.
        return (plus(product(product(paint, paint), body), line) & colours) | (paint & black);
    });
}

void dissolve(std::uint32_t* row, const Strip& strip, const Brush& brush)
{
    const Vec2 texels = brush.picture ? Vec2(brush.picture->width, brush.picture->height) : Vec2(1);
    for (int x = 0; x < strip.count; ++x) {
        const Vec4 values = strip.values + strip.step * static_cast<float>(x);
        const Vec2 grain = glm::floor(Vec2(values) / values.z / texels * 256.0f);
        // The noise hangs on the place in the picture, not on the canvas, so the holes move with
        // the figure. It stays below 1, so line.w = 1 clears every pixel.
        if (glm::fract(std::sin(glm::dot(grain, Vec2(12.9898f, 78.233f))) * 43758.5453f) < brush.line.w) row[x] = 0;
    }
}

// Stripes of light that wander over rare creatures.
void shine(std::uint32_t* row, const Strip& strip, const Brush& brush, float time)
{
    const float wave = std::sin(static_cast<float>(strip.y) * 0.045f + time * brush.line.y * 3) * 0.5f + 0.5f;
    // A smooth step from 1 + line.x up to 1: with line.x = -0.25, a wave of 0.875 gives a share of
    // 0.5.
    const float share = std::clamp((wave - 1 - brush.line.x) / std::max(-brush.line.x, 1e-4f), 0.0f, 1.0f);
    const Four light = four(packed(Vec4(Vec3(brush.over) * brush.line.z * share * share * (3 - 2 * share), 0)));
    each(row, strip, [=](Four paint, int) { return plus(paint, light); });
}

}

void colour(std::uint32_t* row, const Strip& strip, const Brush& brush, float time)
{
    dye(row, strip);
    // Must precede appear, which may lower alpha again.
    if (brush.blend == Blend::opaque) each(row, strip, [](Four paint, int) { return paint | black; });
    if (strip.bright) each(row, strip, [](Four paint, int) { return plus(paint, paint & colours); });
    if (strip.relief) shade(row, strip);
    if (brush.program == Program::textured && brush.over.a < 1) appear(row, strip, brush.over);
    if (brush.program == Program::figure) {
        if (brush.line.w > 0) dissolve(row, strip, brush);
        if (brush.pass == Brush::Pass::outline) draw_outline(row, strip);
        if (brush.pass == Brush::Pass::fill && brush.line.z > 0) shine(row, strip, brush, time);
    }
    // Wipes what the steps of four wrote behind the end.
    store(row + strip.count, Four{});
}

}
