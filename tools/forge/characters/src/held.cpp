/*
 * Reads which things each hero holds and builds those things as surfaces. The text file gives a
 * style, a manner of striking and colours for each thing; the style picks a recipe from a table,
 * and the recipe calls a small maker that collects the parts. Reading checks styles and colours
 * against the same table and the palette, so that building can rely on both. Things stand upright
 * along y and every part follows the right forearm.
 */
#include "held.h"

#include <fstream>
#include <functional>
#include <sstream>
#include <stdexcept>

using glm::vec3;

namespace {

// Gathers the parts of one thing while its recipe runs. It keeps references to the thing and the
// sculptor, so both must outlive it.
class Maker {
public:
    Maker(const Held& thing, const Sculptor& sculptor) : thing_(thing), sculptor_(sculptor) {}

    Material paint(size_t colour, Finish finish = Finish::Metal) const
    {
        // A recipe may ask for more colours than the thing has; the last one then serves. With two
        // colours, number 2 gives the colour at index 1. At least one colour must exist, which
        // `read_arms` makes sure of.
        return {thing_.colours.at(std::min(colour, thing_.colours.size() - 1)), finish};
    }
    void bar(size_t colour, const std::vector<Ring>& rings, LoftStyle style = {})
    {
        // The rings' order sets the direction of the loft, which may run any way: poles go along
        // y, a sword's guard along x, a hammer's head along z.
        parts.push_back(sculptor_.loft(Bone::ForearmR, paint(colour), rings, style));
    }
    void pole(size_t colour, float from, float to, float width = 0.9f)
    {
        bar(colour, {{{0, from, 0}, width, width}, {{0, to, 0}, width, width}});
    }
    void ball(size_t colour, vec3 at, vec3 radii)
    {
        parts.push_back(sculptor_.ball(Bone::ForearmR, paint(colour), at, radii));
    }
    void blade(size_t colour, float from, float to, float width)
    {
        // The last 2.4 widths taper to the point. A sword from 2 to 21 with width 2 keeps its
        // width up to 16.2. A blade must be longer than this taper, or the middle ring would fall
        // below the first.
        bar(colour, {{{0, from, 0}, width, 0.7f}, {{0, to - width * 2.4f, 0}, width, 0.7f}, {{0, to, 0}, 0.2f, 0.2f}});
    }

    std::vector<Part> parts;

private:
    const Held& thing_;
    const Sculptor& sculptor_;
};

// The recipes by style name. Colour numbers 0 to 2 follow the order of the colours in the file, so
// a recipe that swaps them repaints the thing for every hero who holds it.
const std::map<std::string, std::function<void(Maker&)>> things{
    {"sword",
     [](Maker& m) {
         m.blade(0, 2, 21, 2.0f);
         m.bar(1, {{{-4.4f, 2, 0}, 0.9f, 1.0f}, {{4.4f, 2, 0}, 0.9f, 1.0f}});
         m.pole(2, -2.6f, 2, 1.0f);
         m.ball(1, {0, -3.4f, 0}, vec3(1.5f));
     }},
    {"great-sword",
     [](Maker& m) {
         m.blade(0, 3, 30, 3.2f);
         m.bar(1, {{{-6.5f, 4, 0}, 1.0f, 1.1f}, {{0, 2.2f, 0}, 1.5f, 1.4f}, {{6.5f, 4, 0}, 1.0f, 1.1f}});
         m.pole(2, -5, 2, 1.1f);
         m.ball(1, {0, -5.6f, 0}, vec3(1.9f));
     }},
    {"rapier",
     [](Maker& m) {
         m.blade(0, 1, 25, 0.8f);
         m.ball(1, {0, 1, 0}, {3.0f, 1.2f, 3.0f});
         m.pole(2, -3, 1, 0.9f);
     }},
    {"wooden-sword",
     [](Maker& m) {
         // Handle and blade are one bar, and the growing z, 0 to 2.2, gives it its curve.
         m.bar(0, {{{0, -5, 0}, 1.1f, 1.0f}, {{0, 10, 0.4f}, 1.2f, 1.0f}, {{0, 23, 2.2f}, 0.8f, 0.7f}});
         m.ball(1, {0, 2.4f, 0}, {2.3f, 0.7f, 2.3f});
     }},
    {"dagger",
     [](Maker& m) {
         m.blade(0, 1.5f, 13, 1.5f);
         m.bar(1, {{{-2.6f, 1.4f, 0}, 0.7f, 0.8f}, {{2.6f, 1.4f, 0}, 0.7f, 0.8f}});
         m.pole(2, -2.4f, 1, 0.9f);
     }},
    {"torch",
     [](Maker& m) {
         m.bar(2, {{{0, -6, 0}, 0.9f, 0.9f}, {{0, 10, 0}, 1.7f, 1.7f}});
         m.ball(1, {0, 10.5f, 0}, {2.4f, 1.1f, 2.4f});
         m.bar(0, {{{0, 10.5f, 0}, 2.0f, 2.0f}, {{0, 14, 0}, 2.8f, 2.8f}, {{0.6f, 19, 0}, 0.2f, 0.2f}});
         // The inner flame lies forward, around z 1.4, so that it breaks through the front of the
         // outer one and can be seen.
         m.bar(1, {{{0, 11, 1.2f}, 1.2f, 1.8f}, {{0, 13, 1.4f}, 1.5f, 1.8f}, {{-0.4f, 16, 0.6f}, 0.2f, 0.2f}});
     }},
    {"fishing-rod",
     [](Maker& m) {
         m.pole(2, -4, 3, 1.2f);
         m.bar(0, {{{0, 3, 0}, 0.8f, 0.8f}, {{0, 20, 0.5f}, 0.6f, 0.6f}, {{0, 33, 4.5f}, 0.35f, 0.35f}});
         // The line starts exactly at the last ring of the rod and ends just above the float; move
         // these three together.
         m.bar(1, {{{0, 33, 4.5f}, 0.22f, 0.22f}, {{0, 22, 7}, 0.22f, 0.22f}});
         m.ball(0, {0, 21, 7.2f}, {1.6f, 1.8f, 1.6f});
         m.ball(1, {1.4f, 3, 0}, {1.2f, 2.0f, 2.0f});
     }},
    {"spear",
     [](Maker& m) {
         m.pole(2, -14, 20);
         m.bar(0, {{{0, 20, 0}, 1.2f, 0.8f}, {{0, 23, 0}, 2.6f, 0.9f}, {{0, 31, 0}, 0.2f, 0.2f}});
         m.ball(1, {0, 19.5f, 0}, vec3(1.6f));
     }},
    {"lantern",
     [](Maker& m) {
         m.pole(2, -14, 17);
         // The arm leads forward to z 6, where the lantern hangs. Its body spans y 9.4 to 15.4, so
         // the two caps at 9.6 and 15.2 cover its ends.
         m.bar(2, {{{0, 16.5f, 0}, 0.8f, 0.8f}, {{0, 18.5f, 3}, 0.7f, 0.7f}, {{0, 17, 6}, 0.6f, 0.6f}});
         m.ball(1, {0, 15.2f, 6}, {2.4f, 0.8f, 2.4f});
         m.ball(0, {0, 12.4f, 6}, {2.5f, 3.0f, 2.5f});
         m.ball(1, {0, 9.6f, 6}, {2.0f, 0.8f, 2.0f});
     }},
    {"bell",
     [](Maker& m) {
         m.pole(2, -4, 5, 1.0f);
         m.bar(0, {{{0, 5, 0}, 1.4f, 1.4f}, {{0, 9, 0}, 3.0f, 3.0f}, {{0, 13, 0}, 4.6f, 4.6f}});
         m.ball(1, {0, 13.6f, 0}, vec3(1.7f));
     }},
    {"star-wand",
     [](Maker& m) {
         m.pole(2, -8, 13, 0.8f);
         for (int i = 0; i < 5; ++i) {
             // A fifth of a full turn in radians. Sine goes to x and cosine to y, so the first ray
             // points straight up, and the second ends near x 5.3, y 18.7.
             const float angle = 1.2566f * float(i);
             const vec3 way(std::sin(angle), std::cos(angle), 0);
             // The rays start 0.5 from the centre, close enough to run into each other, and the
             // ball in front covers the place where they meet.
             m.bar(0, {{vec3(0, 17, 0) + way * 0.5f, 1.9f, 1.1f}, {vec3(0, 17, 0) + way * 5.6f, 0.2f, 0.2f}});
         }
         m.ball(1, {0, 17, 0.8f}, vec3(1.5f));
     }},
    {"trident",
     [](Maker& m) {
         m.pole(2, -14, 18);
         m.bar(1, {{{-3.8f, 19, 0}, 0.8f, 0.8f}, {{0, 17.6f, 0}, 1.0f, 1.0f}, {{3.8f, 19, 0}, 0.8f, 0.8f}});
         // The middle prong reaches 29, the outer ones 26. Comparing with 0 is exact here, as x is
         // taken straight from the list.
         for (const float x : {-3.8f, 0.0f, 3.8f})
             m.bar(0, {{{x, 18.5f, 0}, 0.9f, 0.8f}, {{x, x == 0 ? 29.0f : 26.0f, 0}, 0.2f, 0.2f}});
     }},
    {"staff",
     [](Maker& m) {
         m.pole(2, -11, 9, 1.0f);
         // The two prongs are mirror images and rise on both sides of the gem, which spans y 10.3
         // to 16.7.
         for (const float side : {1.0f, -1.0f})
             m.bar(
                 1,
                 {{{0, 8, 0}, 0.9f, 0.9f}, {{side * 3.2f, 10.5f, 0}, 1.0f, 1.0f}, {{side * 3.4f, 15, 0}, 0.3f, 0.3f}});
         m.ball(0, {0, 13.5f, 0}, {2.5f, 3.2f, 2.5f});
     }},
    {"parasol",
     [](Maker& m) {
         m.pole(2, -9, 20, 0.7f);
         // Runs from the top down, so the start is the closed tip and the open end is the rim; a
         // round end would close the canopy from below.
         m.bar(0, {{{0, 20, 0}, 0.4f, 0.4f}, {{0, 17, 0}, 6.0f, 6.0f}, {{0, 12.5f, 0}, 9.6f, 9.6f}},
               {0, End::Round, End::Open});
         // A band open at both ends that begins at 13, above the canopy's rim at 12.5, so no gap
         // shows between them.
         m.bar(1, {{{0, 13, 0}, 9.5f, 9.5f}, {{0, 11.4f, 0}, 10.2f, 10.2f}}, {0, End::Open, End::Open});
         m.ball(1, {0, 20.6f, 0}, vec3(1.0f));
     }},
    {"bow",
     [](Maker& m) {
         m.bar(0, {{{0, -15, -5}, 0.4f, 0.4f},
                   {{0, -9, 0.8f}, 0.9f, 0.9f},
                   {{0, 0, 1}, 1.2f, 1.2f},
                   {{0, 9, 0.8f}, 0.9f, 0.9f},
                   {{0, 15, -5}, 0.4f, 0.4f}});
         // The string joins the first and last ring of the bow; its ends must change along with
         // them.
         m.bar(2, {{{0, -15, -5}, 0.2f, 0.2f}, {{0, 15, -5}, 0.2f, 0.2f}});
         // The arrow lies along z, from just behind the string at -5 to past the grip.
         m.bar(1, {{{0, 0, -6}, 0.35f, 0.35f}, {{0, 0, 8}, 0.35f, 0.35f}});
         m.ball(1, {0, 0, 9}, {1.5f, 1.3f, 1.9f});
     }},
    {"microphone",
     [](Maker& m) {
         m.pole(2, -16, 3, 0.7f);
         m.bar(1, {{{0, 2, 0}, 1.1f, 1.1f}, {{0, 7, 0}, 1.5f, 1.5f}});
         m.ball(0, {0, 8.8f, 0}, vec3(2.5f));
         m.ball(1, {0, -16.5f, 0}, {3.6f, 0.8f, 3.6f});
     }},
    {"scythe",
     [](Maker& m) {
         m.pole(2, -15, 21);
         // The blade leaves the top of the pole forward and bends down, from y 22.5 to 12.5, while
         // it thins to a point.
         m.bar(0, {{{0, 21, -1}, 1.0f, 2.0f},
                   {{0, 22.5f, 6}, 0.7f, 2.2f},
                   {{0, 18.5f, 14}, 0.4f, 1.2f},
                   {{0, 12.5f, 18}, 0.1f, 0.2f}});
         m.ball(1, {0, 21, 0}, vec3(1.7f));
     }},
    {"pillow",
     [](Maker& m) {
         // The 0.8 is the squareness, which makes a cushion of what would otherwise be a rounded
         // tube.
         m.bar(0, {{{0, 0, 0}, 5.4f, 2.0f}, {{0, 6, 0}, 6.6f, 3.6f}, {{0, 13, 0}, 5.4f, 2.0f}}, {0.8f});
         for (const float x : {-5.2f, 5.2f})
             for (const float y : {-0.4f, 13.4f}) m.ball(1, {x, y, 0}, vec3(1.4f));
     }},
    {"guitar",
     [](Maker& m) {
         m.ball(0, {0, 2, 0}, {5.6f, 5.0f, 1.7f});
         // The upper half of the body spans y 4 to 12 and the lower one -3 to 7, so they overlap
         // and leave a waist between them.
         m.ball(0, {0, 8, 0}, {4.2f, 4.0f, 1.6f});
         m.bar(1, {{{0, 4, 1.5f}, 1.1f, 0.6f}, {{0, 23, 1.2f}, 0.9f, 0.6f}});
         m.bar(0, {{{0, 23, 1.1f}, 1.2f, 0.7f}, {{0.8f, 27, 1}, 2.0f, 0.7f}});
         // Reaches z 2.2, beyond the 1.7 of the body; set deeper, it would vanish inside.
         m.ball(2, {0, 5, 1.6f}, {1.9f, 1.9f, 0.6f});
     }},
    {"ring-staff",
     [](Maker& m) {
         m.pole(2, -13, 14);
         for (int i = 0; i < 8; ++i) {
             const auto at = [](int k) {
                 // Eight points, an eighth of a turn apart, around y 18.4. The minus puts point 0
                 // at the bottom, y 14, exactly where the pole ends; point 2 lies at x 4.4, y
                 // 18.4.
                 return vec3(4.4f * std::sin(0.7854f * float(k)), 18.4f - 4.4f * std::cos(0.7854f * float(k)), 0);
             };
             // Each piece ends where the next begins, and point 8 falls on point 0 again, which
             // closes the ring.
             m.bar(0, {{at(i), 0.8f, 0.8f}, {at(i + 1), 0.8f, 0.8f}});
         }
         for (const float x : {-4.6f, 4.6f}) m.ball(1, {x, 14.8f, 0}, vec3(1.5f));
     }},
    {"broom",
     [](Maker& m) {
         m.pole(2, -12, 13);
         m.ball(1, {0, 13, 0}, {1.7f, 1.2f, 1.7f});
         m.bar(0, {{{0, 13, 0}, 1.8f, 1.6f}, {{0, 18, 0}, 4.0f, 2.6f}, {{0, 24, 0}, 5.4f, 3.0f}});
     }},
    {"brush",
     [](Maker& m) {
         m.pole(2, -12, 13, 1.1f);
         m.bar(1, {{{0, 12, 0}, 1.6f, 1.6f}, {{0, 16, 0}, 2.4f, 2.4f}});
         m.bar(0, {{{0, 16, 0}, 2.4f, 2.4f}, {{0, 19, 0}, 3.0f, 3.0f}, {{0.5f, 26, 0}, 0.2f, 0.2f}});
     }},
    {"duster",
     [](Maker& m) {
         m.pole(2, -4, 7, 0.8f);
         // The centres lie closer together than the radius of 3.4 allows for gaps, so the four
         // balls merge into one tuft.
         for (const vec3 at : {vec3(0, 9, 0), vec3(1.6f, 12, 1), vec3(-1.6f, 13, -0.6f), vec3(0, 16.5f, 0)})
             m.ball(0, at, vec3(3.4f));
         m.ball(1, {0, 7, 0}, {1.7f, 1.0f, 1.7f});
     }},
    {"hammer",
     [](Maker& m) {
         m.pole(2, -5, 14, 1.1f);
         m.bar(0, {{{0, 15, -6}, 3.0f, 3.0f}, {{0, 15, 6}, 3.0f, 3.0f}}, {0.7f});
         // Sticks out to z 7.4 from the front end of the head, which marks the striking face.
         m.ball(1, {0, 15, 6.4f}, {2.4f, 2.4f, 1.0f});
     }},
    {"shovel",
     [](Maker& m) {
         m.pole(2, -13, 15);
         // The cross handle sits at the lower end, so the shovel is held with its blade up.
         m.bar(1, {{{-2.6f, -13.5f, 0}, 0.9f, 0.9f}, {{2.6f, -13.5f, 0}, 0.9f, 0.9f}});
         m.bar(0, {{{0, 14, 0}, 3.6f, 0.8f}, {{0, 20, 0.5f}, 4.0f, 0.8f}, {{0, 26, 0}, 0.4f, 0.4f}});
     }},
    {"tray",
     [](Maker& m) {
         m.ball(0, {0, 1.6f, 0}, {8.0f, 0.7f, 8.0f});
         m.bar(1, {{{0, 2, 0}, 4.6f, 4.6f}, {{0, 5, 0}, 4.0f, 4.0f}, {{0, 7.2f, 0}, 0.6f, 0.6f}});
         m.ball(2, {0, 7.8f, 0}, vec3(1.0f));
     }},
    {"crossbow",
     [](Maker& m) {
         m.bar(2, {{{0, -6, -1.6f}, 1.2f, 2.2f}, {{0, 1, 0}, 1.2f, 1.6f}, {{0, 22, 0}, 0.9f, 0.9f}});
         m.bar(0, {{{-9, 13, 0}, 0.4f, 0.4f},
                   {{-5, 17, 0}, 0.9f, 0.8f},
                   {{0, 18, 0}, 1.1f, 1.0f},
                   {{5, 17, 0}, 0.9f, 0.8f},
                   {{9, 13, 0}, 0.4f, 0.4f}});
         // Lies in front of the stock and the bow, at z 1.4 to 1.2, and its tip at y 26 stands out
         // beyond the stock's end at 22.
         m.bar(1, {{{0, 8, 1.4f}, 0.5f, 0.5f}, {{0, 26, 1.2f}, 0.3f, 0.3f}});
     }},
    {"snake-staff",
     [](Maker& m) {
         m.pole(2, -13, 15);
         std::vector<Ring> coils;
         // Eleven rings wind around the pole, 1.1 radians and 1.7 in height apart: from y 1 to 18
         // in about one and three quarter turns. They form a single loft, so the body bends
         // smoothly, and the head sits just above the last ring.
         for (int i = 0; i <= 10; ++i)
             coils.push_back(
                 {{2.0f * std::sin(1.1f * float(i)), 1.0f + 1.7f * float(i), 2.0f * std::cos(1.1f * float(i))},
                  1.0f,
                  1.0f});
         m.bar(0, coils);
         m.ball(0, {0, 19.6f, 1.4f}, {1.9f, 1.5f, 2.6f});
         for (const float x : {-1.2f, 1.2f}) m.ball(1, {x, 20.3f, 2.8f}, vec3(0.6f));
     }},
    {"wrench",
     [](Maker& m) {
         m.bar(0, {{{0, -3, 0}, 1.5f, 1.1f}, {{0, 10, 0}, 1.5f, 1.1f}});
         for (const float side : {1.0f, -1.0f})
             m.bar(0, {{{side * 1.2f, 10, 0}, 1.6f, 1.4f},
                       {{side * 4.0f, 13, 0}, 1.8f, 1.4f},
                       {{side * 2.8f, 17, 0}, 1.5f, 1.3f}});
         // A thicker sleeve around the lower part of the handle; if it were no wider than the
         // handle's 1.5, it would not show.
         m.bar(1, {{{0, -4, 0}, 1.9f, 1.5f}, {{0, 1.5f, 0}, 1.9f, 1.5f}});
     }},
};

} // namespace

// A line with a single word names a hero, and the lines after it, with style, strike and colours,
// add things to that hero until the next name. Mistakes throw with path and line number.
Arms read_arms(const std::string& path, const Palette& palette)
{
    std::ifstream file(path);
    if (!file) throw std::runtime_error("cannot read " + path);
    Arms arms;
    std::vector<Held>* hero = nullptr;
    int number = 0;
    for (std::string line; std::getline(file, line);) {
        ++number;
        const auto mistake = [&](const std::string& text) {
            return std::runtime_error(path + ':' + std::to_string(number) + ": " + text);
        };
        std::istringstream words(line.substr(0, line.find('#')));
        Held thing;
        // Lines that are empty or hold just a comment end here, yet they are counted, so the
        // numbers in messages match the file.
        if (!(words >> thing.style)) continue;
        if (!(words >> thing.strike)) {
            hero = &arms[thing.style];
            continue;
        }
        // A thing needs a hero above it and a recipe in `things`; the check here spares
        // `build_held` an unknown style.
        if (!hero || !things.contains(thing.style)) throw mistake("nobody can make a " + thing.style);
        for (std::string colour; words >> colour;) {
            if (!palette.has(colour)) throw mistake("the palettes have no colour named " + colour);
            thing.colours.push_back(palette[colour]);
        }
        // `paint` falls back to the last colour and so needs at least one.
        if (thing.colours.empty()) throw mistake("without a colour");
        hero->push_back(thing);
    }
    return arms;
}

std::vector<Part> build_held(const Held& thing, const Sculptor& sculptor)
{
    Maker maker(thing, sculptor);
    // Throws if the style has no recipe, which can only concern things that did not come from
    // `read_arms`.
    things.at(thing.style)(maker);
    // The move is needed: a member of a local object is copied on return otherwise, with all its
    // vertices.
    return std::move(maker.parts);
}
