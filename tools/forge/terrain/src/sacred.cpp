// What stands where the story ends: the great hourglass, the bell of the year's end, graves, and the gods' backstage.
#include "chance.h"
#include "relief.h"
#include "things.h"
#include <numbers>

namespace {

// Radians, for std::cos and std::sin. The helpers leaning, tipped and spun are given degrees
// instead, so this constant must not be passed to them.
constexpr float full_turn = 2 * std::numbers::pi_v<float>;

// The whole thing is stacked upwards from one foot: base, plate, two cones of glass that meet at
// the neck, upper plate. The width of the plot sets the radius, but heights and margins are fixed.
// The base reaches radius + 22, so it stays within the plot's sides only when 0.38 of half the
// width is at least 22, a plot about 116 wide.
void make_hourglass(Model& model, const Plot& plot, const Colours& colours)
{
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 98, 0};
    const float radius = foot.x * 0.62f, neck = 7, bulb = 84, plate = 14;
    const auto at = [&](float up) { return foot + glm::vec3(0, 0, up); };
    // Radius of the glass at a distance from the neck, where 0 is the neck and 1 the wide end. It
    // lets the sand follow the slope of the cones.
    const auto width_at = [&](float part) { return neck + (radius - neck) * part; };
    model.drum(at(0), radius + 22, 8, {toned(colours[0], -0.5f), ashlar});
    model.drum(at(8), radius + 14, plate - 8, {colours[0]});
    model.drum(at(plate), radius, bulb, {colours[1]}, neck);
    // The lower sand fills 0.34 of the bulb from below, so its surface lies 0.66 of the way from
    // the neck, hence width_at(0.66f). The extra 1 on both radii keeps it outside the glass; with
    // equal radii the two surfaces would coincide.
    model.drum(at(plate), radius + 1, 0.34f * bulb, {colours[2]}, width_at(0.66f) + 1);
    model.drum(at(plate + bulb), neck, bulb, {colours[1]}, radius);
    // The upper sand begins at the neck, so here the height and the argument of width_at are the
    // same part, 0.6. Change both together.
    model.drum(at(plate + bulb), neck + 1, 0.6f * bulb, {colours[2]}, width_at(0.6f) + 1);
    const float top = plate + 2 * bulb;
    for (int i = 0; i < 5; ++i) {
        // The quarter step puts the posts at 18, 90, 162, 234 and 306 degrees, so one stands
        // exactly in the middle of the front. At radius + 8 and 4 thick they end at radius + 12,
        // inside the plates' radius + 14.
        const float angle = full_turn * (float(i) + 0.25f) / 5;
        const glm::vec3 post{std::cos(angle) * (radius + 8), std::sin(angle) * (radius + 8), 0};
        model.drum(foot + post, 4, top, {toned(colours[0], 0.4f)});
        model.ball(foot + post + glm::vec3(0, 0, top / 2), glm::vec3(7), {toned(colours[0], 0.8f)});
    }
    model.drum(at(top), radius + 14, 9, {colours[0]});
    model.drum(at(top + 9), radius + 4, 5, {toned(colours[0], 0.6f)}, radius - 8);
    model.halo(at(plate + bulb), 2.2f * radius, colours[2]);
}

// Beam, posts and bell share y and fixed heights, while the bell's radius follows the plot's
// width. The heights interlock: the posts run from 9 to 137 and so end within the beam, which
// spans 128 to 142, and the roof begins on the beam's top at 142.
void make_great_bell(Model& model, const Plot& plot, const Colours& colours)
{ // in a frame under a little roof
    const float width = float(plot.width) * cell_size, middle = width / 2, y = float(plot.depth) * cell_depth - 70;
    model.block({8, y - 30, 0}, {width - 8, y + 26, 9}, {toned(colours[1], -0.6f), planks_lying});
    for (const float x : {18.0f, width - 18}) model.drum({x, y, 9}, 7, 128, {colours[1], planks_upright});
    model.block({4, y - 8, 128}, {width - 4, y + 8, 142}, {toned(colours[1], 0.3f)});
    const glm::vec3 rim{middle, y, 30};
    const float radius = middle * 0.52f;
    model.drum(rim, radius + 4, 7, {toned(colours[0], 0.5f)}, radius);
    model.drum(rim + glm::vec3(0, 0, 7), radius, 58, {colours[0]}, radius * 0.78f);
    // The band has to follow the taper of the body. It starts 37 of 58 up the body, where the
    // radius is 1 - 0.22 * 37 / 58, or about 0.86 of the full one, and ends at about 0.84. A new
    // taper or height needs new factors here.
    model.drum(rim + glm::vec3(0, 0, 44), radius * 0.86f, 5, {toned(colours[0], 0.7f)}, radius * 0.84f);
    // The dome is centred on the body's upper edge, 7 + 58 above the rim, with the same 0.78
    // radius, so it closes the body without a step.
    model.ball(rim + glm::vec3(0, 0, 65), {radius * 0.78f, radius * 0.78f, 15}, {colours[0]});
    // The hanger runs from 106 to 130: it starts inside the dome, whose top is at 110, and ends
    // inside the beam, which begins at 128.
    model.drum(rim + glm::vec3(0, 0, 76), 5, 24, {toned(colours[0], -0.6f)});
    model.prism({middle, y, 142}, 4, middle + 12, 6, 34, {colours[2], shingles}, spun(45));
}

// Built round x = 30 with fixed sizes, so the plot's width plays no part. The plot matters here
// for its variant alone: 0 has flowers, the other one is bare.
void make_grave(Model& model, const Plot& plot, const Colours& colours)
{
    const float y = 62;
    model.box({30, y + 8, 0}, {44, 34, 6}, {toned(colours[0], -0.5f), ashlar});
    model.box({30, y, 6}, {30, 11, 30}, {colours[0]});
    // A drum on its side rounds off the slab: its radius 15 is half the slab's width of 30, its
    // length 11 the slab's thickness, and its centre lies at the slab's top, 6 + 30.
    model.drum({30, y + 5.5f, 36}, 15, 11, {colours[0]}, 15, tipped(-90));
    for (int line = 0; line < 3; ++line)
        model.box({30, y + 5.5f, 17 + 7 * float(line)}, {line == 1 ? 14.0f : 18.0f, 2, 2}, {toned(colours[0], -1.4f)});
    if (plot.variant == 0)
        for (int i = 0; i < 5; ++i)
            model.ball({16 + 7 * float(i), y + 20 + 3 * float(i % 2), 8}, glm::vec3(4), {colours[1]});
}

// A dark cloth at the back, a row of upright drums as folds before it, and trim at the foot and
// the top. It takes its place and height from the same face_of and wall_height as the wall, and
// rises 8 above that height.
void make_curtain(Model& model, const Plot& plot, const Colours& colours)
{ // hangs in folds along a wall's place
    const float width = float(plot.width) * cell_size, face = face_of(plot), height = wall_height(plot) + 8;
    model.block({0, face - 14, 0}, {width, face - 8, height}, {toned(colours[0], -1.2f)});
    // The folds stand 15 apart with radius 8.5 at the foot and 6.5 at the top. They overlap below,
    // just touch halfway up at 7.5, and above that leave gaps of up to 2 through which the dark
    // cloth shows. A width that is a multiple of 15 ends on a whole fold.
    for (float x = 7.5f; x < width; x += 15) {
        model.drum({x, face - 7, 4}, 8.5f, height - 4, {colours[0]}, 6.5f);
        model.drum({x, face - 7, 0}, 9, 5, {colours[1]});
    }
    model.block({0, face - 14, height - 9}, {width, face + 1, height}, {colours[1]});
}

// Uses fixed places round x = 30 and ignores the plot. The stool-high top ends at 30, where the
// two small drums on it begin.
void make_dressing_table(Model& model, const Plot&, const Colours& colours)
{
    const float back = 46;
    model.block({5, back, 0}, {55, 86, 26}, {colours[0], planks_upright});
    model.block({3, back - 2, 26}, {57, 88, 30}, {toned(colours[0], 0.6f)});
    model.drum({30, back + 5, 52}, 21, 5, {toned(colours[0], -0.4f)}, 21, tipped(-90));
    // The mirror is narrower than its frame, 17 against 21, and set 2 further forward, so that it
    // is not buried in the frame and leaves a border of 4.
    model.drum({30, back + 7, 52}, 17, 4, {colours[1], nullptr, true}, 17, tipped(-90));
    for (int i = 0; i < 7; ++i) {
        // Places are 30 degrees apart on the frame's rim, from -15 to 165 degrees, so the bulbs
        // run over the top and leave most of the lower rim free.
        const float angle = full_turn * (float(i) - 0.5f) / 12;
        model.ball({30 + 21 * std::cos(angle), back + 8, 52 + 21 * std::sin(angle)}, glm::vec3(3.2f),
                   {colours[2], nullptr, true});
    }
    model.drum({17, 74, 30}, 4, 8, {colours[2]});
    model.drum({43, 70, 30}, 3, 11, {colours[1]});
    model.halo({30, back, 56}, 50, colours[2]);
}

void make_painting(Model& model, const Plot& plot, const Colours& colours)
{ // as wide as its plot, of a day that never came
    const float width = float(plot.width) * cell_size, face = face_of(plot);
    // Lays a flat piece on the face of the frame. The value of out decides what covers what: sky
    // 1, land 2, figures 3. Two overlapping pieces with the same out would share a surface.
    const auto piece = [&](float left, float low, float right, float high, float out, Finish finish) {
        model.block({left, face, low}, {right, face + out, high}, finish);
    };
    model.block({6, face - 8, 0}, {16, face, 22}, {toned(colours[0], -0.8f)});
    model.block({width - 16, face - 8, 0}, {width - 6, face, 22}, {toned(colours[0], -0.8f)});
    model.block({3, face - 8, 14}, {width - 3, face, 96}, {colours[0]});
    // The picture leaves a border of 8 on every side of the frame: 3 + 8 = 11 across, 14 + 8 = 22
    // below and 96 - 8 = 88 above. The land then covers the sky up to 42, which is the horizon.
    piece(11, 22, width - 11, 88, 1, {colours[1], nullptr, true});
    piece(11, 22, width - 11, 42, 2, {colours[2], nullptr, true});
    model.drum({width * 0.72f, face + 1, 70}, 8, 2, {{1, 0.95f, 0.78f}, nullptr, true}, 8, tipped(-90));
    for (const float part : {0.22f, 0.34f}) { // somebody, and somebody else
        // The figures start at 36, below the horizon at 42, so they stand on the land with their
        // upper parts against the sky.
        piece(width * part - 3, 36, width * part + 3, 50, 3, {toned(colours[2], -1.8f)});
        model.ball({width * part, face + 2, 54}, glm::vec3(3.6f), {toned(colours[2], -1.8f)});
    }
    model.halo({width / 2, face, 54}, 0.6f * width, colours[1]);
}

void make_string(Model& model, const Plot& plot, const Colours& colours)
{ // a line of light above the deep
    model.block({0, 46, 0}, {float(plot.width) * cell_size, 52, 2}, {colours[0], nullptr, true});
}

// The hull is a row of 111 thin slices across the ship, each with its own breadth and height;
// cabin, masts and sails are then placed by fractions of length, which is half the ship. Slices
// are 3.4 wide and length / 55 apart, so they close up while length is at most 187, a plot about
// 406 wide.
void make_pilgrim_ship(Model& model, const Plot& plot, const Colours& colours)
{ // lies along its plot, its bow to the right
    const float middle = float(plot.width) * cell_size / 2, length = middle - 16,
                y = float(plot.depth) * cell_depth - 78;
    for (int i = 0; i <= 110; ++i) {
        // Here part runs from -1 at the stern to 1 at the bow. The factor 0.97 keeps the ends
        // blunt: the beam there is 42 * sqrt(0.03), about 7.3, so the rails, 6 inwards from it, do
        // not cross the middle. The sides rise from 30 amidships to 45 at the bow and 58 at the
        // stern, which gets 13 more.
        const float part = float(i) / 55 - 1, beam = 42 * std::sqrt(glm::max(0.0f, 1 - part * part * 0.97f)),
                    x = middle + part * length, rise = 30 + 15 * part * part + (part < -0.55f ? 13 : 0);
        model.block({x - 1.7f, y - beam, 0}, {x + 1.7f, y + beam, rise - 9}, {toned(colours[0], -0.4f)});
        model.block({x - 1.7f, y + beam - 5, 0}, {x + 1.7f, y + beam, rise}, {colours[0], planks_lying});
        model.block({x - 1.7f, y - beam, 0}, {x + 1.7f, y - beam + 5, rise}, {colours[0], planks_lying});
        model.block({x - 1.7f, y + beam - 6, rise}, {x + 1.7f, y + beam + 1.5f, rise + 5}, {colours[1]});
        model.block({x - 1.7f, y - beam - 1.5f, rise}, {x + 1.7f, y - beam + 6, rise + 5}, {colours[1]});
    }
    model.block({middle - length * 0.8f, y - 20, 26}, {middle - length * 0.5f, y + 22, 62},
                {toned(colours[0], 0.5f), planks_upright});
    model.drum({middle + length * 0.94f, y, 44}, 4, 62, {toned(colours[0], -0.6f)}, 2, leaning(66));
    for (const glm::vec3 mast : {glm::vec3(-0.18f, 196, 62), {0.42f, 168, 50}}) { // where, how tall, half a sail
        const float x = middle + length * mast.x;
        model.drum({x, y, 20}, 4.5f, mast.y, {toned(colours[0], -0.5f)}, 3);
        for (int sail = 0; sail < 2; ++sail) {
            const float low = 66 + 68 * float(sail), half = mast.z - 12 * float(sail), top = low + 56;
            // Drops a sail that would reach too far up its mast. The upper sail ends at 190: the
            // mast of 196 allows 210 and carries it, the mast of 168 allows 182 and goes without.
            if (top > mast.y + 14) continue;
            model.block({x - half - 6, y + 4, top}, {x + half + 6, y + 9, top + 5}, {toned(colours[0], -0.4f)});
            for (float across = -half; across < half; across += 4) { // it swells
                // A parabola across the sail, 0 at both edges and 13 in the middle, built of
                // strips 4 wide. The emblem at y + 24 relies on this depth: the middle of the sail
                // comes forward to y + 22, so the emblem sits in its surface.
                const float belly = 13 * (1 - across * across / (half * half));
                model.block({x + across, y + 7, low}, {x + across + 4, y + 9 + belly, top},
                            {toned(colours[2], across > half * 0.45f ? -0.5f : 0.0f)});
            }
            if (sail == 0) model.ball({x, y + 24, low + 29}, {15, 3, 15}, {colours[1]});
        }
        model.block({x, y, mast.y + 8}, {x + 26, y + 1.5f, mast.y + 20}, {colours[1]});
    }
}

// Gives one of two tones by x alone, in bands 23 wide that repeat every 46. Because floor rounds
// down, the bands stay even for negative x too. At x = 5, 605 / 46 is 13.15 and gives 1.1; at x =
// 30, 630 / 46 is 13.70 and gives -0.2.
float stripes(glm::vec3 point, glm::vec3)
{
    const float place = (point.x + 600) / 46;
    return place - std::floor(place) < 0.5f ? 1.1f : -0.2f;
}

// Everything hangs on middle, with lengthwise places as fractions of length, half the balloon. The
// hull's lowest point is 44 - 25 = 19 above the ground, and the balloon spans 120 to 236.
void make_sky_ship(Model& model, const Plot& plot, const Colours& colours)
{ // hangs a little above the ground, its nose to the right
    const glm::vec3 middle{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 92, 0};
    const float length = middle.x - 20;
    const auto at = [&](float x, float y, float up) { return middle + glm::vec3(x, y, up); };
    model.ball(at(0, 0, 44), {length * 0.62f, 33, 25}, {colours[2], planks_lying});
    model.block(at(-length * 0.56f, -27, 46), at(length * 0.54f, 27, 58), {toned(colours[2], 0.5f), planks_lying});
    model.block(at(-length * 0.58f, -29, 56), at(length * 0.57f, 29, 61), {colours[3]});
    model.block(at(-length * 0.34f, -18, 58), at(length * 0.06f, 16, 84), {toned(colours[2], 0.3f), planks_upright});
    model.block(at(-length * 0.37f, -21, 84), at(length * 0.09f, 19, 89), {colours[0]});
    for (const float x : {-0.27f, -0.14f, -0.01f})
        model.box(at(length * x, 17, 66), {12, 3, 12}, {{1, 0.91f, 0.62f}, nullptr, true});
    // The ropes lean inwards, since the angle has the opposite sign of x: 8 degrees at the ends,
    // about 3 near the middle. At 84 long they end near 141, inside the balloon, whose underside
    // is at about 132 there for the outer pair. A shorter rope would hang loose.
    for (const float x : {-0.5f, -0.18f, 0.18f, 0.5f})
        model.drum(at(length * x, 20, 58), 1.6f, 84, {toned(colours[2], -0.8f)}, 1.6f, leaning(x * -16));
    model.ball(at(0, 0, 178), {length, 56, 58}, {colours[0], stripes});
    model.ball(at(length * 0.96f, 0, 178), {9, 9, 9}, {colours[3]});
    for (const float up : {-1.0f, 1.0f}) // fins
        model.ball(at(-length * 0.88f, 0, 178 + up * 36), {25, 5, 22}, {colours[1]}, leaning(up * 28));
    model.drum(at(-length * 0.63f, 0, 46), 6, 17, {colours[3]}, 6, leaning(-90));
    // Two long flat balls turned 90 degrees apart make the cross of the propeller.
    for (const float turn : {20.0f, 110.0f})
        model.ball(at(-length * 0.72f, 0, 46), {3.5f, 5, 27}, {toned(colours[2], 0.9f)}, tipped(turn));
}

// A dragon that sleeps around what it guards, its head on its tail.
void make_dragon(Model& model, const Plot& plot, const Colours& colours)
{
    const glm::vec3 middle{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth * 0.53f, 0};
    const float size = middle.x / 180, across = middle.x - 52 * size, deep = float(plot.depth) * cell_depth / 2 - 74 * size;
    const int parts = 46;
    for (int i = 0; i < parts; ++i) {
        const float part = float(i) / float(parts - 1); // from the tail's end to the neck
        // Runs from 108 to 432 degrees, which is 72 again, so a gap of 36 degrees stays open at
        // the front, where the head goes.
        const float angle = full_turn * (0.30f + 0.90f * part);
        // Swells from 8 at the tail to 45 at two thirds, then thins to 28 at the neck. Both
        // formulas give about 45 at 0.66, so there is no step; keep that if you change one.
        const float thick = size * (part < 0.66f ? 8 + 56 * part : 45 - 50 * (part - 0.66f));
        // Centred at 0.8 of its radius, each ball sinks a little into the ground, which makes the
        // body lie heavily.
        const glm::vec3 at = middle + glm::vec3(across * std::cos(angle), deep * std::sin(angle), thick * 0.8f);
        model.ball(at, {thick, thick * 1.25f, thick}, {toned(colours[0], i % 2 ? 0.0f : -0.25f)});
        if (i % 3 == 1)
            model.prism(at + glm::vec3(0, 0, thick * 0.85f), 4, thick * 0.28f, 0.5f, thick * 0.55f, {colours[1]});
    }
    // Must equal the last angle of the loop, 0.30 + 0.90 turns, or the head comes off the neck.
    const float end = full_turn * 1.20f;
    const glm::vec3 neck = middle + glm::vec3(across * std::cos(end), deep * std::sin(end), 26 * size);
    // Leads left and forward across the gap. With size 1 the neck is at x = 40 from the middle,
    // the head near 0 and the snout near -34, close before the tail's end at -40.
    const glm::vec3 head = neck + glm::vec3(-40, 40, 4) * size;
    model.ball(head, glm::vec3(38, 38, 27) * size, {toned(colours[0], 0.2f)});
    model.ball(head + glm::vec3(-34, 16, -6) * size, glm::vec3(28, 29, 18) * size, {toned(colours[0], 0.35f)});
    for (const float side : {-1.0f, 1.0f}) {
        model.drum(head + glm::vec3(16 + 7 * side, -8 + 14 * side, 18) * size, 7 * size, 44 * size, {colours[1]}, 1,
                   leaning(46 + 8 * side));
        model.ball(head + glm::vec3(-54 + 5 * side, 28 + 7 * side, 4) * size, glm::vec3(3) * size, {toned(colours[0], -2)});
    }
    model.box(head + glm::vec3(-9, 35, 3) * size, glm::vec3(17, 5, 3) * size, {toned(colours[0], -2.4f)}); // an eye, shut
    for (int rib = 0; rib < 5; ++rib) { // a folded wing
        const float along = float(rib) / 4;
        model.ball(middle + glm::vec3(across * (0.55f - 0.95f * along), -deep * (0.78f + 0.1f * along), (74 - 20 * along) * size),
                   glm::vec3(40 - 14 * along, 34, 13) * size, {toned(colours[1], -0.25f * float(rib % 2))}, leaning(12));
    }
}

// The radius comes from the width alone, so the plot should be at least as deep as it is wide.
// Twigs are laid round a flat disc of straw.
void make_nest(Model& model, const Plot& plot, const Colours& colours)
{ // of branches, flat enough to look into
    const glm::vec3 middle{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth / 2, 0};
    const float radius = middle.x - 10;
    model.drum(middle, radius - 4, 3, {toned(colours[1], -0.4f)});
    for (int i = 0; i < 64; ++i) {
        const float angle = full_turn * float(i) / 64, out = radius - 9 * chance_at(i, 1);
        // The direction is the tangent at this angle, so each twig lies along the rim instead of
        // sticking out, with a small tilt from the fourth draw. Each of a twig's four draws has
        // its own second argument.
        model.drum(middle + glm::vec3(out * std::cos(angle), out * std::sin(angle), 3 + 12 * chance_at(i, 2)), 3.2f, 34,
                   {toned(colours[0], chance_at(i, 3) - 0.5f)}, 2,
                   pointing({-std::sin(angle), std::cos(angle), 0.5f * chance_at(i, 4) - 0.2f}));
    }
}

}

// Ties each name to its maker. The order of the colour names is what the makers rely on:
// colours[0] in make_hourglass is the frame, colours[2] the sand. A maker that uses a further
// index needs a further name here, as the sky-ship does with its four.
Crafts sacred()
{
    using enum Craft::Spread;
    using enum Craft::Shadow;
    return {
        {"hourglass", {.make = make_hourglass, .colours = {"frame", "glass", "sand"}, .spread = whole}},
        {"great-bell", {.make = make_great_bell, .colours = {"bronze", "wood", "tiles"}, .spread = whole}},
        {"grave", {.make = make_grave, .colours = {"stone", "flowers"}, .variants = 2}},
        {"curtain", {.make = make_curtain, .colours = {"cloth", "trim"}, .spread = across, .shadow = around}},
        {"dressing-table", {.make = make_dressing_table, .colours = {"wood", "mirror", "light"}}},
        {"painting", {.make = make_painting, .colours = {"frame", "sky", "land"}, .spread = whole}},
        {"string",
         {.make = make_string,
          .colours = {"light"},
          .spread = across,
          .shadow = none,
          .walk = Walk::unchanged,
          .flat = true}},
        {"pilgrim-ship",
         {.make = make_pilgrim_ship, .colours = {"boards", "trim", "sails"}, .spread = whole, .shadow = none}},
        {"sky-ship", {.make = make_sky_ship, .colours = {"cloth", "fins", "wood", "metal"}, .spread = whole}},
        {"dragon", {.make = make_dragon, .colours = {"scales", "horns"}, .spread = whole}},
        {"nest",
         {.make = make_nest, .colours = {"twigs", "straw"}, .spread = whole, .walk = Walk::unchanged, .flat = true}},
    };
}
