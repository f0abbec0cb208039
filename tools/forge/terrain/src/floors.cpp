// Floors that do something to whoever walks there. One has to see that before the first step.
#include "patch.h"
#include "things.h"

#include <array>

namespace {

Drawn flat(const Patch& patch) { return {patch.finished(), Picture(cell_size, cell_size), {}, {0, 0}}; }

// Pixels to the nearest side where the floor ends.
float rim_at(glm::vec2 place, int joins)
{
    float rim = cell_size;
    if (!(joins & left_side)) rim = glm::min(rim, place.x);
    if (!(joins & right_side)) rim = glm::min(rim, cell_size - place.x);
    if (!(joins & back_side)) rim = glm::min(rim, place.y);
    if (!(joins & front_side)) rim = glm::min(rim, cell_size - place.y);
    return rim;
}

// Swept and polished: long gleams run across all of it, and snow lies along its sides.
Drawn paint_slick_ice(const Plot& plot, const Colours& colours)
{
    Patch patch;
    patch.fill([&](glm::vec2 place) {
        // The two sines move the rim by at most 1.5 pixels, so the snow ends in a wavy line. 2π ×
        // 4.77 is almost 30, so the waves repeat about every 30 pixels.
        const float rim = rim_at(place, plot.joins) + 1.5f * std::sin(place.x / 4.77f) * std::sin(place.y / 4.77f);
        if (rim < 4) return opaque(toned(colours[1], rim < 2 ? 0 : -0.4f));
        if (rim < 6) return opaque(toned(colours[0], -1.6f));
        // Taken modulo the cell, the sum is the same at both ends of a row or a column, so a gleam
        // that leaves one cell goes on in the next.
        const float across = std::fmod(place.x + place.y, float(cell_size)), along = place.x - place.y;
        const bool gleams = (across > 6 && across < 15) || (across > 18 && across < 21);
        // fmod keeps the sign of its first argument, and 0.12 × along can be below zero. Adding
        // cell_size keeps the sum positive; a negative one would count as less than 0.8 and turn a
        // whole area into a scratch.
        const bool scratched = std::fmod(across + 0.12f * along + cell_size, 30.0f) < 0.8f;
        return opaque(toned(colours[0], gleams ? 2.2f : scratched ? 1.2f : rim < 12 ? -0.6f : -0.2f));
    });
    return flat(patch);
}

// A hole in the rock that breathes fire: asleep, about to wake, burning and at its hottest. The game shows one after
// the other, and the last two hurt.
template <int heat> Drawn paint_vent(const Plot&, const Colours& colours)
{
    const Colour rock = colours[0], flame = colours[1], depth = toned(flame, heat == 0 ? -3.6f : heat == 1 ? -1 : 1.5f);
    constexpr glm::vec2 middle{30, 33};
    constexpr float hole = 14, lip = 21;
    Patch patch;
    patch.fill([&](glm::vec2 place) {
        // Stretching y by 1.25 before measuring turns the circles into ellipses: the hole reaches
        // 14 pixels to either side, but 11.2 up and down.
        const glm::vec2 out = (place - middle) * glm::vec2(1, 1.25f);
        const float angle = std::atan2(out.y, out.x), far = glm::length(out) + 1.2f * std::sin(angle * 7);
        if (far < hole) return opaque(toned(depth, far < hole * 0.6f ? 0.7f : 0));
        if (far < lip) { // stones in a ring, lit from within
            const float joint = std::abs(std::sin(angle * 4.5f));
            const float steps = (out.y < 0 ? -0.3f : 0.6f) - (joint < 0.2f ? 1.6f : 0) - (far > lip - 1.5f ? 1.5f : 0);
            const float lit = heat == 0 ? 0 : (lip - far) / (lip - hole) * (heat == 1 ? 0.45f : 0.75f);
            return opaque(glm::mix(toned(rock, steps), flame, lit));
        }
        // Multiplying by the distance makes a width out of an angle, so the five cracks stay
        // equally thin on their way out instead of widening like rays. The small share of the
        // distance inside the sine twists them.
        const float crack = std::abs(std::sin(angle * 2.5f + 0.05f * far)) * far;
        const float ends = 25 + 5 * std::sin(angle * 3);
        if (far < ends && crack < 1.6f)
            return opaque(heat == 0 ? toned(rock, -1.8f) : toned(flame, heat == 1 ? -0.6f : 0.6f));
        const float glow = heat == 0 ? 0 : glm::clamp((32 - far) / 12, 0.0f, 1.0f) * (heat == 1 ? 0.25f : 0.5f);
        return sheer(flame, glow);
    });
    if constexpr (heat >= 2) {
        // x and y lead from the middle to the root, z is the length. The list goes from back to
        // front, so nearer tongues are painted later.
        constexpr std::array<glm::vec3, 5> tongues{{{-9, 3, 19}, {8, 3, 21}, {-4, 5, 27}, {4, 5, 25}, {0, 7, 33}}};
        constexpr float tall = heat == 3 ? 1.1f : 0.72f;
        // All tongues get one colour before the next, brighter and narrower one follows, so no
        // outer flame covers a neighbour's core. At its hottest the longest reaches 33 × 1.1 =
        // 36.3 pixels, its core 58 percent of that.
        for (const auto& [steps, narrow] : {std::pair{0.0f, 1.0f}, {1.8f, 0.62f}, {3.4f, 0.3f}})
            for (const glm::vec3 tongue : tongues) {
                const glm::vec2 root = middle + glm::vec2(tongue.x, tongue.y);
                // The lean is reversed between the two burning states, so the flames flicker when
                // one follows the other.
                const float sway = (heat == 3 ? 3.0f : -3.0f) * (tongue.x > 0 ? 1.0f : -1.0f);
                patch.dab(root, glm::vec2(7, 5) * narrow, toned(flame, steps));
                patch.blade(root, root + glm::vec2(sway, -tongue.z * tall * (0.4f + 0.6f * narrow)), 12 * narrow,
                            toned(flame, steps));
            }
    }
    return flat(patch);
}

// Plates of glass above the deep: one that bears, one that cracks below somebody's feet, one that falls; one of light
// that sleeps, and the same one awake.
enum class Plate { whole, cracked, falling, asleep, awake };

template <Plate state> Drawn paint_plate(const Plot&, const Colours& colours)
{
    using enum Plate;
    constexpr bool of_light = state == asleep || state == awake;
    constexpr float half = state == falling ? 17 : 27, frame = state == asleep ? 2.4f : 3.2f;
    const Colour glass = colours[of_light ? 1 : 0];
    constexpr glm::vec2 middle{30, state == falling ? 36 : 30};
    Patch patch;
    patch.fill([&](glm::vec2 place) {
        const glm::vec2 out = glm::abs(place - middle);
        // In the corners the distance is measured along an arc of 6 pixels. With a half of 27, a
        // pixel 25 off both ways has a rim of 0.34 and still belongs to the plate; 26 off both
        // ways it has -1.07 and stays empty.
        const float corner = 6, side = glm::max(out.x, out.y),
                    round = glm::length(glm::max(out - (half - corner), 0.0f)) + half - corner;
        const float rim = half - (out.x > half - corner && out.y > half - corner ? round : side);
        if (rim < 0) return Pixel(0);
        if constexpr (state == asleep) {
            const bool dash = std::fmod(place.x + place.y, 12.0f) < 7;
            return rim < frame && dash ? sheer(toned(glass, 1.5f), 0.9f) : sheer(glass, 0.12f);
        }
        const bool lit = place.y < middle.y;
        if (rim < frame) return opaque(toned(glass, lit ? 2.4f : 0.4f));
        const float across = std::fmod(place.x + place.y + 6, 44.0f);
        const bool gleams = across < 8 || (across > 11 && across < 13.5f);
        return sheer(toned(glass, gleams     ? 1.8f
                                  : of_light ? 1.1f
                                             : -0.3f),
                     state == falling ? 0.45f
                     : gleams         ? 0.9f
                                      : 0.76f);
    });
    if constexpr (state == cracked || state == falling) {
        constexpr std::array<glm::vec2, 7> ends{
            {{-22, -15}, {-4, -24}, {19, -17}, {23, 5}, {10, 23}, {-9, 21}, {-24, 8}}};
        for (const glm::vec2 end : ends) {
            // The ends are measured for a half of 27 and shrink with the plate. The elbow lies
            // halfway out and 0.16 of the length aside: for {10, 23} that is {8.68, 9.9}.
            const glm::vec2 bend = glm::vec2(end.y, -end.x) * 0.16f, elbow = end * 0.5f + bend;
            const float size = half / 27;
            patch.blade(middle + end * size, middle + elbow * size, 1.4f, toned(glass, 3.5f));
            // Goes 8 percent beyond the elbow, so that no gap shows where the two pieces meet at
            // an angle.
            patch.blade(middle, middle + elbow * size * 1.08f, 2.6f, toned(glass, 3.5f));
            patch.blade(middle + elbow * size, middle + (elbow + bend * 3.2f) * size, 1.6f, toned(glass, 3));
        }
    }
    return flat(patch);
}

} // namespace

Crafts floors()
{
    using enum Craft::Spread;
    using enum Craft::Shadow;
    // The names stand in the order in which the painter takes its colours by index: rock is
    // colours[0], flame is colours[1]. The same holds for the plates and the ice below.
    const auto vent = [](auto paint) {
        return Craft{.paint = paint,
                     .colours = {"rock", "flame"},
                     .shadow = none,
                     .walk = Walk::open,
                     .flat = true,
                     .shines = true};
    };
    const auto plate = [](auto paint, Walk walk) {
        return Craft{
            .paint = paint, .colours = {"glass", "light"}, .shadow = none, .walk = walk, .flat = true, .shines = true};
    };
    return {
        {"plate-whole", plate(paint_plate<Plate::whole>, Walk::open)},
        {"plate-cracked", plate(paint_plate<Plate::cracked>, Walk::open)},
        {"plate-falling", plate(paint_plate<Plate::falling>, Walk::unchanged)},
        {"plate-asleep", plate(paint_plate<Plate::asleep>, Walk::unchanged)},
        {"plate-awake", plate(paint_plate<Plate::awake>, Walk::open)},
        {"vent-asleep", vent(paint_vent<0>)},
        {"vent-awake", vent(paint_vent<1>)},
        {"vent-burning", vent(paint_vent<2>)},
        {"vent-roaring", vent(paint_vent<3>)},
        {"slick-ice",
         {.paint = paint_slick_ice,
          .colours = {"ice", "snow"},
          .spread = line,
          .shadow = none,
          .walk = Walk::open,
          .flat = true}},
    };
}
