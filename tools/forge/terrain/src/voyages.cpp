// What travellers see: a great ship at its pier, the tents of an army.
#include "chance.h"
#include "relief.h"
#include "things.h"

namespace {

// The foot is the middle of the sail's lower edge and size is its width and height. Strips run
// from the top down and widen from about 0.88 to almost the full width, while the sine pushes the
// middle ones up to 16 forward along y. Each is 2 taller than its share so that no gap opens
// between neighbours.
void make_sail(Model& model, glm::vec3 foot, glm::vec2 size, Colour cloth)
{ // hangs from its yard and is full of wind: strips that lean out towards the viewer in the middle
    constexpr int strips = 14;
    for (int i = 0; i < strips; ++i) {
        const float part = (float(i) + 0.5f) / strips, belly = 16 * std::sin(3.14f * part),
                    width = size.x * (0.88f + 0.12f * part);
        model.box(foot + glm::vec3(0, belly, size.y * (1 - part)), {width, 5, size.y / strips + 2},
                  {toned(cloth, i % 5 == 4 ? -0.35f : 0.1f)});
    }
    // The yard is a drum laid on its side, so it starts 5 beyond the left edge and its length of
    // size.x + 10 brings it 5 past the right one.
    model.drum(foot + glm::vec3(-size.x / 2 - 5, 0, size.y), 2.6f, size.x + 10, {{0.42f, 0.30f, 0.22f}}, 2.6f,
               leaning(90));
}

// Places along the hull are fractions of half its length: -1 is the stern, 0 the middle, 1 the
// bow. Hull, cabin, masts and bowsprit use this scale, so they keep their places when the plot
// gets wider.
void make_ship(Model& model, const Plot& plot, const Colours& colours)
{ // lies along its plot, its bow to the right
    const float length = float(plot.width) * cell_size, middle = length / 2, y = float(plot.depth) * cell_depth - 74,
                half = middle - 10;
    // Half the hull's breadth at such a fraction: 52 in the middle, about 48.7 at 0.5 and about 9
    // at either end, where the factor 0.97 keeps the ends blunt.
    const auto beam_at = [](float part) {
        return 52 * std::sqrt(glm::max(0.0f, 1 - std::pow(glm::abs(part), 3.0f) * 0.97f));
    };
    // The hull is built of upright slices 3.2 wide but less than 2.4 apart, so they overlap and
    // read as one curved side. With a length of 480 there are 200 steps of 2.3.
    const int ribs = int(length / 2.4f);
    for (int i = 0; i <= ribs; ++i) {
        const float part = float(i) / float(ribs) * 2 - 1, beam = beam_at(part), x = middle + part * half;
        // The rail climbs from 42 in the middle to 58 at the bow, and the extra 20 behind -0.62
        // lifts the stern to 78. The deck follows 12 lower. The cabin spans -0.94 to -0.66, so it
        // stays within the raised part.
        const float rise = 42 + 16 * part * part + (part < -0.62f ? 20 : 0), deck = rise - 12;
        model.block({x - 1.6f, y - beam, 0}, {x + 1.6f, y + beam - 3, deck}, {colours[0], planks_upright});
        model.block({x - 1.6f, y + beam - 4, 0}, {x + 1.6f, y + beam, rise}, {toned(colours[0], -0.5f), planks_lying});
        model.block({x - 1.6f, y + beam - 3, rise * 0.56f}, {x + 1.6f, y + beam + 1.5f, rise * 0.56f + 6},
                    {colours[1]});
        for (const float side : {-1.0f, 1.0f})
            model.block({x - 1.6f, y + side * beam - 3, rise}, {x + 1.6f, y + side * beam + 3, rise + 4}, {colours[1]});
    }
    model.box({middle - half * 0.8f, y, 62}, {half * 0.28f, 62, 24},
              {toned(colours[0], 0.5f), planks_lying}); // the cabin
    for (const float x : {-0.87f, -0.8f, -0.73f})
        model.box({middle + half * x, y + 31, 68}, {8, 3, 10}, {{1.0f, 0.88f, 0.55f}, nullptr, true});
    model.box({middle - half * 0.8f, y, 86}, {half * 0.32f, 70, 4}, {colours[1]});
    model.drum({middle + half * 0.9f, y, 56}, 3, 60, {colours[1]}, 2, leaning(66)); // the bowsprit

    struct Mast {
        float place, height, width;
    };
    // The lower sail covers 0.24 to 0.62 of the mast's height and the upper one 0.66 to 0.90,
    // which leaves a gap between them and room for the flag. On the mast of 190 that is 45.6 to
    // 117.8 and 125.4 to 171. The 6 in y hangs them in front of the mast, whose radius is 4.
    for (const Mast mast : {Mast{-0.42f, 150, 74}, {0.1f, 190, 96}, {0.58f, 140, 66}}) {
        const glm::vec3 foot{middle + half * mast.place, y, 36};
        model.drum(foot, 4, mast.height, {toned(colours[1], -0.4f)}, 2.5f);
        make_sail(model, foot + glm::vec3(0, 6, mast.height * 0.24f), {mast.width, mast.height * 0.38f}, colours[2]);
        make_sail(model, foot + glm::vec3(0, 6, mast.height * 0.66f), {mast.width * 0.72f, mast.height * 0.24f},
                  colours[2]);
        model.box(foot + glm::vec3(12, 0, mast.height - 2), {24, 2, 11}, {colours[3]});
    }
}

// What a ship passes far out. One cell each, seen from far above.

void add_foam(Model& model, glm::vec3 foot, float radius)
{
    model.ball(foot, {radius, radius * 1.25f, 1.2f}, {{0.86f, 0.95f, 0.98f}});
}

void make_reef(Model& model, const Plot& plot, const Colours& colours)
{
    // The seed depends on the variant alone, so reefs of one variant look alike. A draw added in
    // the loop changes the rocks that come after it.
    Dice dice(uint32_t(plot.variant) + 71);
    for (int i = 0; i < 4; ++i) {
        const glm::vec3 foot{dice(14, 46), dice(40, 78), 0};
        const float size = dice(6, 11);
        add_foam(model, foot, size + 5);
        model.prism(foot, 5 + i % 2, size, size * 0.45f, size * dice(1.1f, 1.9f),
                    {toned(colours[0], dice(-0.5f, 0.5f))}, spun(dice(0, 90)));
    }
}

void make_islet(Model& model, const Plot& plot, const Colours& colours)
{
    const glm::vec3 foot{30, 58, 0};
    add_foam(model, foot, 27);
    model.ball(foot, {23, 30, 6}, {colours[0]});
    model.ball(foot + glm::vec3(-3, -4, 3), {14, 18, 6}, {colours[1]});
    // Variant 0 gives two trees at x offsets -9 and 0, variant 1 adds a third at 9. The grass ends
    // at offset 11, so a fourth tree, at 18, would stand outside it.
    for (int i = 0; i < 2 + plot.variant; ++i) {
        const glm::vec3 at = foot + glm::vec3(-9 + 9 * float(i), -6 + 7 * float(i % 2), 6);
        model.drum(at, 1.4f, 9, {{0.42f, 0.30f, 0.22f}});
        model.ball(at + glm::vec3(0, 0, 13), {7, 7, 6.5f}, {toned(colours[2], i % 2 ? 0.3f : -0.2f)});
    }
}

void make_fishing_boat(Model& model, const Plot&, const Colours& colours)
{
    const glm::vec3 foot{30, 62, 0};
    add_foam(model, foot + glm::vec3(-5, 0, 0), 19);
    model.ball(foot + glm::vec3(0, 0, 4), {17, 11, 6}, {colours[0]});
    model.box(foot + glm::vec3(0, 0, 7), {24, 9, 2.5f}, {toned(colours[0], 0.8f)});
    model.drum(foot + glm::vec3(2, 0, 8), 1.2f, 34, {toned(colours[0], -0.6f)});
    // Each strip is 1.7 narrower and moves 0.75 to the right, so the right edge stays almost
    // upright along the mast, from offset 1 to 0.2, while the left one runs from -15 to -2.2.
    // Strips 3.4 high at steps of 3 overlap a little.
    for (int i = 0; i < 9; ++i) // a three-cornered sail
        model.box(foot + glm::vec3(-7 + 0.75f * float(i), 2, 12 + 3 * float(i)), {16 - 1.7f * float(i), 2, 3.4f},
                  {toned(colours[1], i % 4 == 3 ? -0.3f : 0.1f)});
}

void make_gulls(Model& model, const Plot&, const Colours& colours)
{
    for (const glm::vec3 bird : {glm::vec3(16, 44, 30), {40, 58, 42}, {26, 80, 24}}) {
        model.ball(bird, {3.2f, 5, 2.4f}, {colours[0]});
        // The inner and outer halves of a wing lean opposite ways, which puts a bend in it. The
        // sign of side mirrors the pair.
        for (const float side : {-1.0f, 1.0f}) {
            model.box(bird + glm::vec3(side * 6, 0, 0.5f), {9, 4.5f, 1.4f}, {colours[0]}, leaning(-side * 24));
            model.box(bird + glm::vec3(side * 12, 0, 2), {6, 3.5f, 1.2f}, {toned(colours[0], -1.4f)},
                      leaning(side * 14));
        }
    }
}

void make_whale(Model& model, const Plot&, const Colours& colours)
{
    const glm::vec3 foot{26, 62, 0};
    add_foam(model, foot, 25);
    model.ball(foot, {22, 14, 9}, {colours[0]});
    for (const float side : {-1.0f, 1.0f}) // the tail
        model.ball(foot + glm::vec3(27, side * 7, 10), {3.5f, 7, 2.4f}, {colours[0]}, spun(side * 24));
    model.drum(foot + glm::vec3(23, 0, 0), 3.4f, 10, {colours[0]});
    model.drum(foot + glm::vec3(-9, 0, 8), 1.3f, 17, {{0.86f, 0.95f, 0.98f}}, 2.2f);
    // Seven drops stand 51 degrees apart, nearly a full circle, around the top of the spout at 8 +
    // 17 = 25.
    for (int i = 0; i < 7; ++i)
        model.ball(foot + glm::vec3(-9, 0, 25) + spun(51 * float(i)) * glm::vec3(6, 0, i % 2 ? 1.0f : -2.0f),
                   glm::vec3(3), {{0.90f, 0.97f, 1.0f}});
}

void make_tent(Model& model, const Plot& plot, const Colours& colours)
{ // round, with a pointed roof in two colours and a flag
    const float width = float(plot.width) * cell_size, radius = width * 0.43f;
    const glm::vec3 foot{width / 2, float(plot.depth) * cell_depth - radius - 14, 0};
    constexpr int panels = 16;
    for (int i = 0; i < panels; ++i) {
        // The width is that of one side of a 16-sided figure drawn around the circle, plus 1 to
        // close the seams. The half step in the angle puts a seam, not a panel, at the front
        // behind the door, and the even count lets the two colours alternate all the way round.
        const float angle = 360 * (float(i) + 0.5f) / panels, wide = 2 * radius * std::tan(3.14f / panels);
        model.box(foot + spun(angle) * glm::vec3(0, radius - 2, 0), {wide + 1, 4, 34}, {colours[i % 2], planks_upright},
                  spun(angle));
    }
    model.drum(foot, radius - 4, 34, {toned(colours[0], -0.8f)});
    for (int ring = 0; ring < 12; ++ring) { // the roof, a cone whose sides hang a little
        const float part = float(ring) / 12, next = float(ring + 1) / 12, height = 62;
        // The radius of the roof at a height from 0 to 1: radius + 8 at the eaves, 1 at the tip.
        // The power 1.25 makes it sag: halfway up, about 0.42 of the spread is left instead of
        // 0.5. A ring ends with the radius at which the next begins, so the outline has no steps.
        const auto reach = [&](float up) { return (radius + 7) * std::pow(1 - up, 1.25f) + 1; };
        model.drum(foot + glm::vec3(0, 0, 33 + height * part), reach(part), height / 12 + 0.5f,
                   {toned(ring % 4 == 3 ? colours[1] : colours[0], 0.3f)}, reach(next));
    }
    model.box(foot + glm::vec3(0, radius, 0), {18, 4, 28}, {{0.24f, 0.19f, 0.24f}});
    for (const float side : {-1.0f, 1.0f})
        model.box(foot + glm::vec3(side * 13, radius + 3, 0), {9, 3, 29}, {colours[1]}, leaning(side * 10));
    model.drum(foot + glm::vec3(0, 0, 94), 1.6f, 26, {colours[2]});
    model.box(foot + glm::vec3(11, 0, 108), {20, 2, 11}, {colours[1]});
}

} // namespace

Crafts voyages()
{
    using enum Craft::Spread;
    using enum Craft::Shadow;
    // The order of the colour names matters, since the makers pick colours by index: the tent's
    // pole is colours[2]. Reef and islet have variants because their makers read plot.variant.
    // Ship and tent, which measure themselves by the plot, are the two with a whole spread; the
    // others use fixed coordinates.
    return {
        {"ship", {.make = make_ship, .colours = {"boards", "rim", "sails", "flags"}, .spread = whole, .shadow = none}},
        {"reef", {.make = make_reef, .colours = {"rock"}, .variants = 2, .shadow = none}},
        {"islet", {.make = make_islet, .colours = {"beach", "grass", "leaf"}, .variants = 2, .shadow = none}},
        {"fishing-boat", {.make = make_fishing_boat, .colours = {"boards", "sail"}, .shadow = none}},
        {"gulls", {.make = make_gulls, .colours = {"feathers"}, .walk = Walk::unchanged}},
        {"whale", {.make = make_whale, .colours = {"skin"}, .shadow = none}},
        {"tent", {.make = make_tent, .colours = {"cloth", "stripes", "pole"}, .spread = whole, .shadow = around}},
    };
}
