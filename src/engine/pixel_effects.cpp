/*
 * Changes a finished picture in place on the processor, four pixels at a time. Work that looks at
 * neighbours first copies what it reads, with a border, and then writes the canvas from the copy,
 * because pixels that are already painted would spoil the result. Fog and glow are made at a
 * quarter of the width and height and stretched over the canvas. Copies and buffers are members
 * which the next effect overwrites, so what they hold counts for one call.
 */
#include "engine/pixel_effects.h"

#include "engine/clouds.h"
#include "engine/pixel_math.h"
#include "engine/stretch.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr Floats one_by_one{0, 1, 2, 3};

Four opaque(const Vec4& colour) { return four(packed(colour) | black); }

template <class Work> void each_row(Pixels& canvas, Work work)
{
    // Groups go from left to right, which bend relies on when it carries a place over to the next
    // group.
    for (int y = 0; y < canvas.height; ++y)
        each_four(canvas.row(y), canvas.width, [&](Four pixels, int x) { return work(pixels, x, y); });
}

Box all_of(const Pixels& picture) { return {0, 0, picture.width, picture.height}; }

// How far four pixels are from the middle, squared: 1 at the sides, 2 in the corners.
auto distance_in(const Pixels& picture)
{
    return [pixel = 2.0f / Vec2(picture.width, picture.height)](int x, int y) {
        const Floats across = (static_cast<float>(x) + 0.5f + one_by_one) * pixel.x - 1;
        const float up = (static_cast<float>(y) + 0.5f) * pixel.y - 1;
        return across * across + up * up;
    };
}

}

// Copies the part and `more` pixels around it, and repeats the outermost pixels where that reaches
// past the picture. Coordinates stay those of the picture, as at() adds the border. smooth calls
// this for several parts and reads them afterwards, so fit has to leave the pixels alone while the
// size stays the same.
void PixelEffects::Copy::take(const Pixels& from, const Box& part, int more)
{
    border = more;
    constexpr int too_far = 4; // as each_four may look
    pixels.fit(from.width + 2 * more + too_far, from.height + 2 * more + 1);
    const int left = std::max(part.left - more, 0), right = std::min(part.right + more, from.width);
    for (int y = part.low - more; y < part.high + more; ++y) {
        const std::uint32_t* const row = from.row(std::clamp(y, 0, from.height - 1));
        std::copy(row + left, row + right, at(left, y));
        std::fill(at(-more, y), at(0, y), row[0]);
        std::fill(at(from.width, y), at(from.width + more, y), row[from.width - 1]);
    }
}

// What lies between the pixels at four places, which are given in 256ths.
Four PixelEffects::Copy::between(Ints x, Ints y)
{
    // The shift rounds down for negative places too, and the low eight bits are the share of the
    // next pixel: x = -28 means pixel -1 with 228 256ths of pixel 0. The border of the copy has to
    // cover both.
    const Ints offsets = (y >> 8) * pixels.width + (x >> 8);
    const std::uint32_t *const start = at(0, 0), *const next = start + pixels.width;
    const std::uint32_t* const lower[]{start + offsets[0], start + offsets[1], start + offsets[2], start + offsets[3]};
    const std::uint32_t* const upper[]{next + offsets[0], next + offsets[1], next + offsets[2], next + offsets[3]};
    const Four across = shares(x & 255);
    return engine::between(between_neighbours(lower, across), between_neighbours(upper, across), shares(y & 255));
}

// A weighed sum of what lies around four pixels.
Four PixelEffects::Copy::sum(std::span<const Tap> taps, int x, int y)
{
    // The 128 rounds to the nearest. Lanes hold 16 bits, so the shares of the taps may come to no
    // more than 256: 255 * 256 + 128 = 65408 still fits.
    Lanes even = Lanes{} + 128, odd = even;
    const std::uint32_t* const here = at(x, y);
    for (const Tap& tap : taps) {
        const Lanes pixels = load<Lanes>(here + tap.away);
        even += (pixels & 255) * tap.share;
        odd += (pixels >> 8) * tap.share;
    }
    return (Four)(even >> 8 | (odd & 0xFF00));
}

// Works on each pixel of the canvas with what a quarter as large a picture shows there.
template <class Work> void PixelEffects::lay_small_over(Pixels& canvas, Work work)
{
    Stretched stretched(small_, canvas.width, canvas.height, all_of(canvas));
    row_.resize(static_cast<std::size_t>(canvas.width) + 3);
    for (int y = 0; y < canvas.height; ++y) {
        stretched.paint(y, row_.data());
        each_four(canvas.row(y), canvas.width,
                  [&](Four pixels, int x) { return work(pixels, load<Four>(&row_[static_cast<std::size_t>(x)])); });
    }
}

// Drifting fog has no fine lines, so a sixteenth of its pixels is enough.
void PixelEffects::lay_fog(Pixels& canvas, Vec2 from, Vec2 size, float strength, const Vec4& colour)
{
    // paint turns away canvases below 8 pixels, so this is at least 2 by 2.
    small_.fit(canvas.width / 4, canvas.height / 4);
    const Vec2 step = size / Vec2(small_.width, small_.height);
    from += step * 0.5f;
    Clouds clouds(from.x, step.x, small_.width);
    for (int y = 0; y < small_.height; ++y) {
        const std::vector<float>& thick = clouds.row(from.y + static_cast<float>(y) * step.y);
        // The share goes into both halves of the word, so that it can be stretched like a colour
        // and then used by between as it is. Fog of 0.5 at strength 0.6 becomes 76, or 0x004C004C.
        std::ranges::transform(thick, small_.row(y), [=](float fog) {
            return static_cast<std::uint32_t>(std::clamp(fog * strength, 0.0f, 1.0f) * 255) * 0x10001;
        });
    }
    lay_small_over(canvas,
                   [colour = opaque(colour)](Four pixels, Four thick) { return between(pixels, colour, thick); });
}

// Paints each pixel as the one that `source` names: exactly for every fourth, and those between them follow. What looks
// past an edge sees the picture mirrored.
template <class Source> void PixelEffects::bend(Pixels& canvas, Source source)
{
    copy_.take(canvas, all_of(canvas), 1);
    // Takes a place in 256ths from the edge of the picture and gives it from the middle of the
    // first pixel, hence the 128. A place 100 before the edge is mirrored to 100 and becomes -28,
    // between pixels -1 and 0, which is why the copy has a border of 1.
    const auto mirrored = [](Ints at, int size) {
        at = at < 0 ? -at : at;
        at = at > size ? 2 * size - at : at;
        return (at > 0 ? at : Ints{}) - 128;
    };
    const Vec2 size(canvas.width, canvas.height), pixel = 1.0f / size;
    const auto from = [&](int x, int y) { return source((Vec2(x, y) + 0.5f) * pixel) * size * 256.0f; };
    Vec2 next;
    each_row(canvas, [&](Four, int x, int y) {
        const Vec2 here = x == 0 ? from(0, y) : next;
        next = from(x + 4, y);
        const Vec2 step = (next - here) / 4.0f;
        return copy_.between(mirrored(whole(here.x + one_by_one * step.x), canvas.width * 256),
                             mirrored(whole(here.y + one_by_one * step.y), canvas.height * 256));
    });
}

void PixelEffects::soften_corners(Pixels& canvas, float strength)
{
    // The taps reach 0.004, or 1/250, of the width or height, rounded; the border is that much and
    // one more. The copy comes before the taps, because their distances count in its rows.
    copy_.take(canvas, all_of(canvas), 1 + std::max(canvas.width, canvas.height) / 250);
    std::vector<Tap> circle;
    for (int i = 0; i < 8; ++i) {
        // 0.785 is about an eighth of a turn in radians, and eight shares of 32 make 256.
        const float angle = static_cast<float>(i) * 0.785f;
        circle.push_back(
            copy_.tap(static_cast<int>(std::lround(std::cos(angle) * 0.004f * static_cast<float>(canvas.width))),
                      static_cast<int>(std::lround(std::sin(angle) * 0.004f * static_cast<float>(canvas.height))), 32));
    }
    each_row(canvas, [&, distance = distance_in(canvas)](Four pixels, int x, int y) {
        return between(pixels, copy_.sum(circle, x, y), shares(distance(x, y) * strength));
    });
}

// Spreads light along one way: nine looks, `step` pixels apart, and the middle one counts most.
void PixelEffects::spread(Pixels& picture, float step, bool up)
{
    small_copy_.take(picture, all_of(picture), static_cast<int>(4 * step) + 1);
    std::vector<Tap> taps;
    float left = 0; // to count, in 256ths
    // Shares are whole numbers, so what rounding leaves over goes into the next look. Thus they
    // still come to 256 and the light keeps its strength.
    const auto add = [&](float at, float weight) {
        left += weight;
        const float share = std::round(left);
        left -= share;
        const int by = static_cast<int>(at);
        if (share > 0) taps.push_back(small_copy_.tap(up ? 0 : by, up ? by : 0, static_cast<std::uint16_t>(share)));
    };
    for (int i = -4; i <= 4; ++i) {
        // A look between two pixels is split among them: with a step of 1.5 the one at i = 1 falls
        // on 1.5, and its weight of 4 * 256 / 25 = 40.96 goes in halves to pixels 1 and 2.
        const float at = static_cast<float>(i) * step, first = std::floor(at),
                    weight = static_cast<float>(5 - std::abs(i)) * 256 / 25;
        add(first, weight * (first + 1 - at));
        add(first + 1, weight * (at - first));
    }
    each_row(picture, [&](Four, int x, int y) { return small_copy_.sum(taps, x, y); });
}

// The bright parts, a quarter as large, spread out, and laid over the picture. Below 0 they take light away.
void PixelEffects::glow(const PostEffect& effect, Pixels& canvas)
{
    const Vec4& a = effect.a;
    small_.fit(canvas.width / 4, canvas.height / 4);
    Stretched reduced(canvas, small_.width, small_.height, all_of(small_));
    for (int y = 0; y < small_.height; ++y) reduced.paint(y, small_.row(y));
    // What is darker than the threshold ends at 0. The threshold is opaque, so the alpha of the
    // light becomes 0 too, and adding or taking the light leaves the alpha of the canvas alone.
    each_row(small_, [threshold = opaque(effect.b * a.y)](Four pixels, int, int) { return minus(pixels, threshold); });
    const float step = std::max(a.z, 0.5f) * 0.5f;
    spread(small_, step, false);
    spread(small_, step, true);
    const Four strength = shares(floats(std::abs(a.x) * 0.5f));
    lay_small_over(canvas, [&](Four pixels, Four light) {
        light = between(Four{}, light, strength);
        // Light counts less where the canvas is bright already: 100 on 200 adds 21, while a plain
        // sum would end at 255.
        if (a.w > 0) light = product(light, ~pixels);
        return a.x < 0 ? minus(pixels, light) : plus(pixels, light);
    });
}

// Moves the pixels of each row a little, as hot air does that rises.
void PixelEffects::shimmer(Pixels& canvas, float risen, float strength)
{
    const float width = static_cast<float>(canvas.width), height = static_cast<float>(canvas.height);
    const int border = static_cast<int>(std::abs(strength) * width / 2) + 5; // more than they move
    Clouds clouds(6 / width, 48 / width, canvas.width / 4 + 2); // every fourth pixel; those between them follow
    row_.resize(static_cast<std::size_t>(canvas.width) + 2 * border);
    for (int y = 0; y < canvas.height; ++y) {
        const std::vector<float>& air = clouds.row((static_cast<float>(y) + 0.5f) / height * 30 - risen);
        std::uint32_t* const row = canvas.row(y);
        // The row is overwritten while it is read, so it is copied first, with its end pixels
        // repeated for places past the edge.
        std::fill_n(row_.begin(), border, row[0]);
        std::copy_n(row, canvas.width, row_.begin() + border);
        std::fill_n(row_.end() - border, border, row[canvas.width - 1]);
        each_four(row, canvas.width, [&](Four, int x) {
            const float here = air[x / 4], next = air[x / 4 + 1];
            const Floats shift = (here - 0.5f + (next - here) / 4 * one_by_one) * strength * width;
            const Ints from = whole((static_cast<float>(x + border) + one_by_one + shift) * 256);
            const std::uint32_t* places[4];
            for (int i = 0; i < 4; ++i) places[i] = &row_[from[i] >> 8];
            return between_neighbours(places, shares(from & 255));
        });
    }
}

// A cover grows over the picture, from where the clouds are thin.
void PixelEffects::fade(const PostEffect& effect, Pixels& canvas)
{
    const float width = static_cast<float>(canvas.width), height = static_cast<float>(canvas.height);
    const Four edge = opaque(effect.b), behind = opaque(effect.c);
    Clouds clouds(4.5f / width, 9 / width, canvas.width + 3);
    for (int y = 0; y < canvas.height; ++y) {
        const std::vector<float>& row = clouds.row((static_cast<float>(y) + 0.5f) / height * 6);
        each_four(canvas.row(y), canvas.width, [&](Four pixels, int x) {
            // At a.x = 0.5 a cloud of 0.75 gives -0.1 and leaves the picture, 0.5 gives 0.1, which
            // covers it with equal parts of both colours, and 0.25 gives 0.3, where the colour
            // behind has taken over.
            const Floats covered = effect.a.x * 1.2f - 0.1f - load<Floats>(&row[x]) * 0.8f;
            return between(pixels, between(edge, behind, shares(covered * 5)), shares(covered * 12));
        });
    }
}

// Where the corners around a pixel differ it is on an edge, and a short look along the edge tells what it should be.
void PixelEffects::soften(std::uint32_t* row, int y, int left, int right)
{
    // The lights are a ring of three rows, in which row y lies at y % 3; y + 2 stands for y - 1
    // without getting negative.
    const float *below = lights_[(y + 2) % 3].data(), *own = lights_[y % 3].data(),
                *above = lights_[(y + 1) % 3].data();
    each_four(row + left, right - left, [&](Four pixels, int i) {
        const int x = left + i; // the rows of light begin one earlier
        const auto a = load<Floats>(above + x), b = load<Floats>(above + x + 2), c = load<Floats>(below + x),
                   d = load<Floats>(below + x + 2), here = load<Floats>(own + x + 1);
        const Floats least = smaller(here, smaller(smaller(a, b), smaller(c, d))),
                     most = larger(here, larger(larger(a, b), larger(c, d)));
        // An edge needs a contrast of 0.09 and of 16% of the brightest light around: at a
        // brightness of 0.8 that is 0.128, at 0.4 the 0.09 counts.
        const Ints edge = most - least >= larger(floats(0.09f), most * 0.16f);
        if (!any((Four)edge)) return pixels;

        Floats across = c + d - a - b, up = a + c - b - d;
        // The second term is at least 0.008, so the divisions below hold even where both
        // differences are 0.
        const Floats steep =
            smaller(larger(across, -across), larger(up, -up)) + larger((a + b + c + d) * 0.03f, floats(0.008f));
        // At most 4 pixels, in 256ths. The farthest look goes half of that, 2 pixels, and between
        // reads one beyond, which the 3 of looks_around in smooth covers.
        across = smaller(larger(across / steep, floats(-4)), floats(4)) * 256;
        up = smaller(larger(up / steep, floats(-4)), floats(4)) * 256;
        const auto look = [&](float way) {
            return copy_.between((x + Ints{0, 1, 2, 3}) * 256 + whole(across * way), y * 256 + whole(up * way));
        };
        const Four near = average(look(-1 / 6.0f), look(1 / 6.0f)),
                   far = average(near, average(look(-0.5f), look(0.5f)));
        // A far look that is brighter or darker than what surrounds the pixel has met something
        // else, so the near one counts.
        const Floats wide = brightness(far);
        const Four soft = ((wide < least) | (wide > most)) ? near : far;
        return edge ? soft : pixels;
    });
}

void PixelEffects::smooth(Pixels& canvas, std::span<const Box> parts)
{
    constexpr int looks_around = 3;
    // The parts are copied before the first is softened, so that where they overlap no pixel is
    // softened twice.
    for (const Box& part : parts) copy_.take(canvas, part, looks_around);
    for (auto& row : lights_) row.resize(static_cast<std::size_t>(canvas.width) + 8);
    for (const auto& [left, low, right, high] : parts)
        for (int y = low - 1; y <= high; ++y) {
            // A part may begin at row 0, and then y begins at -1: the 3 keeps the index from being
            // negative.
            std::vector<float>& lights = lights_[(y + 3) % 3];
            for (int x = left - 1; x <= right; x += 4) {
                const Floats four = brightness(load<Four>(copy_.at(x, y)));
                std::memcpy(&lights[static_cast<std::size_t>(x + 1)], &four, sizeof four);
            }
            if (y > low) soften(canvas.row(y - 1), y - 1, left, right);
        }
}

void PixelEffects::paint(const PostEffect& effect, Pixels& canvas, float time)
{
    if (canvas.width < 8 || canvas.height < 8) return; // nothing to see
    const Vec4 &a = effect.a, &b = effect.b;
    const auto turn = [&](auto degrees) {
        const Vec2 centre(a.y, a.z);
        // 0.71 is about the distance from the middle of the picture to a corner. At the radius
        // both kinds turn by 0, so no seam shows towards what lies outside.
        const float radius = a.w > 0 ? a.w : 0.71f;
        bend(canvas, [&](Vec2 at) {
            const Vec2 way = at - centre;
            const float far = std::min(glm::length(way) / radius, 1.0f), angle = glm::radians(a.x * degrees(far)),
                        x = std::cos(angle), y = std::sin(angle);
            return centre + Vec2(x * way.x - y * way.y, y * way.x + x * way.y);
        });
    };
    switch (effect.kind) {
    case PostEffect::Kind::bloom: return glow(effect, canvas);
    case PostEffect::Kind::vignette:
        if (a.y > 0) soften_corners(canvas, a.y);
        return each_row(canvas, [&, distance = distance_in(canvas)](Four pixels, int x, int y) {
            return between(pixels, four(black), shares(distance(x, y) * (a.x * 0.5f)));
        });
    case PostEffect::Kind::twirl: // the middle turns most
        // With a.x at 90, a point half way to the radius turns by 0.25 * 90 = 22.5 degrees.
        return turn([](float far) { return (1 - far) * (1 - far); });
    case PostEffect::Kind::vortex: // the middle stands still
        return turn([](float far) { return far * (1 - far) * 4; });
    case PostEffect::Kind::sepia:
        return each_row(canvas, [](Four pixels, int, int) {
            const Floats bright = brightness(pixels);
            return (Four)(steps(bright * 1.07f + 0.05f, 255) << 16 | steps(bright * 0.9f + 0.02f, 255) << 8 |
                          steps(bright * 0.66f, 255)) |
                   black;
        });
    case PostEffect::Kind::invert: return each_row(canvas, [](Four pixels, int, int) { return pixels ^ 0xFFFFFF; });
    case PostEffect::Kind::white_fog: // drifts with the map
        return lay_fog(canvas, Vec2(a.z, a.w) * 4.0f + time * a.y * Vec2(3, 1), {4, 3}, a.x, {0.95f, 0.97f, 1, 1});
    case PostEffect::Kind::wave_fog:
        // The fog comes first, so that the waves bend it together with the picture.
        lay_fog(canvas, Vec2(time * 0.1f), {4, 4}, std::abs(a.x) * 0.6f, b);
        return bend(canvas, [&](Vec2 at) {
            return at + a.z * Vec2(std::sin(at.y * 40 + time * a.y), std::cos(at.x * 30 + time * a.y));
        });
    case PostEffect::Kind::heat_haze: return shimmer(canvas, time * a.y * 20, a.x * a.z * 0.04f);
    case PostEffect::Kind::fade: return fade(effect, canvas);
    }
}

}
