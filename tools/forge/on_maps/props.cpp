/*
 * Draws the props of the map scenes from shapes, without any picture files. The function at the
 * end finds a name in its table, makes a brush of the size given there and hands it to the
 * matching painter together with tones taken from the palette. Painters work in the finished
 * picture's pixels and paint from back to front, so the order of their calls decides what covers
 * what. The picture is made at double size and halved at the end.
 */
#include "props.h"

#include "portrait_parts.h"

#include <stdexcept>

using glm::vec2;

namespace {

// Each material is a set of tones made from one palette entry; water stays a single colour because
// it is only washed over other things.
struct Materials {
    Tones wood, rope, cloth, stripe, gold, blossom, stone;
    Colour water;
    explicit Materials(const Palette& palette)
        : wood(tones_of(palette["earth"], Finish::Cloth)), rope(tones_of(palette["sand"], Finish::Cloth)),
          cloth(tones_of(palette["parchment"], Finish::Cloth)), stripe(tones_of(palette["roof-red"], Finish::Cloth)),
          gold(tones_of(palette["gold"], Finish::Metal)), blossom(tones_of(palette["rose"], Finish::Cloth)),
          stone(tones_of(palette["stone"], Finish::Cloth)), water(palette["water"])
    {
    }
};

// A straight limb through its own midpoint, with ends at 80% of the thickness: 17 in the middle
// leaves 13.6 at the ends.
void beam(Brush& brush, vec2 from, vec2 to, float thick, const Tones& tones)
{
    brush.form(Limb({from, (from + to) * 0.5f, to}, {thick * 0.8f, thick, thick * 0.8f}).shape(), tones, {-2, -3},
               2.4f);
}

// The sail is full of wind: its sides bulge, its lower edge is drawn up.
void sail(Brush& brush, const Materials& made)
{
    // The outline mirrors around x = 210, the middle of the mast: 62 and 358, 40 and 380 each add
    // up to 420. Moving one side means moving the other.
    const Shape cloth = Shape::area({corner(62, 62),
                                     {210, 56},
                                     corner(358, 62),
                                     {380, 130},
                                     {374, 190},
                                     corner(348, 248),
                                     {280, 228},
                                     {210, 222},
                                     {140, 228},
                                     corner(72, 248),
                                     {46, 190},
                                     {40, 130}});
    brush.form(cloth, made.cloth, {-10, -7}, 3);
    // Stripes and shade reach past the sail, the stripes from 0 to 420, and rely on being cut off
    // at its outline.
    brush.inside(cloth, [&] {
        for (const float y : {66.0f, 214.0f})
            brush.fill(Shape::area({corner(0, y),
                                    {210, y - 10},
                                    corner(420, y),
                                    corner(420, y + 20),
                                    {210, y + 10},
                                    corner(0, y + 20)}),
                       made.stripe.base, 0.9f);
        // The middle of a seam shifts outwards by 16% of its distance from the mast, as the cloth
        // bulges: 118 goes to about 103, 302 to about 317.
        for (const float x : {118.0f, 302.0f}) // seams
            brush.crease({{x, 50}, {x + (x - 210) * 0.16f, 140}, {x, 240}}, made.cloth, 1.8f);
        // Light on the upper left and shade along the right side make the cloth look round.
        brush.glow({150, 120}, 90, 60, {1, 1, 1}, 0.5f);
        brush.fill(Shape::area({{300, 60}, {400, 60}, {400, 260}, {318, 250}, {330, 150}}), made.cloth.shade, 0.35f);
    });
    // Five turns of 72 degrees close the circle; each petal is drawn around its own origin at the
    // flower's centre.
    for (int petal = 0; petal < 5; ++petal) // the spring country's flower
        brush.placed({210, 142}, 72.0f * float(petal), 1, [&] {
            brush.form(Shape::area({{0, -4}, {-19, -26}, {-12, -46}, corner(0, -40), {12, -46}, {19, -26}}),
                       made.blossom, {-3, -3}, 2);
        });
    // Comes after the petals to cover their inner ends, which start 4 from the centre, within its
    // radius of 8.
    brush.form(Shape::ellipse({210, 142}, 8, 8), made.gold, {-2, -2}, 1.8f);
}

void mast(Brush& brush, const Materials& made)
{
    // The ropes come first and so pass behind everything else. They spread evenly from the upper
    // yard to 20 and 400 at the foot.
    for (const auto& [from, to] : {std::pair(vec2(70, 66), vec2(20, 398)), {vec2(350, 66), vec2(400, 398)}}) // ropes
        brush.brush(Shape::line({from, to}), made.rope.line, 3.2f, 0.5f, 0.8f);
    // Runs the whole height; the sail, painted later, hides its middle.
    beam(brush, {210, 14}, {210, 404}, 17, made.wood);
    brush.form(Shape::area({corner(214, 12),
                            {244, 8},
                            {270, 18},
                            corner(292, 12),
                            corner(278, 26),
                            corner(290, 40),
                            {262, 38},
                            {240, 30},
                            corner(214, 34)}),
               made.stripe, {-3, -4}, 2.2f);
    brush.form(Shape::ellipse({210, 10}, 7, 7), made.gold, {-2, -2}, 2);
    sail(brush, made);
    // Both yards follow the sail and lie over its upper and lower edges, whose corners are at 62
    // and 248.
    beam(brush, {44, 60}, {376, 60}, 13, made.wood);
    beam(brush, {58, 250}, {362, 250}, 11, made.wood);
    // Ties of rope on top of the upper yard, so they must come after it.
    for (const float x : {84.0f, 146.0f, 210.0f, 274.0f, 336.0f})
        brush.form(Shape::ellipse({x, 60}, 5, 8), made.rope, {-1, -2}, 1.6f);
    brush.form(
        Shape::area({corner(188, 380), {210, 374}, corner(232, 380), corner(238, 406), {210, 412}, corner(182, 406)}),
        made.wood, {-4, -4}, 2.4f);
    // Sits on the bare piece of the mast between the lower yard at 250 and the foot at 374.
    for (const float y : {300.0f, 330.0f}) // rope around the mast
        brush.form(Shape::ellipse({210, y}, 11, 5), made.rope, {-1, -2}, 1.6f);
}

void wheel(Brush& brush, const Materials& made)
{
    // The stand goes first, as the wheel turns in front of it.
    brush.form(Shape::area({corner(34, 46), corner(58, 46), corner(64, 92), corner(28, 92)}), made.wood, {-4, -3},
               2.4f);
    const vec2 middle{46, 40};
    // Each beam runs through the centre and makes two spokes, so four of them, 45 degrees apart,
    // give eight. They reach 37, well past the rim at 28, and so form the grips.
    for (int spoke = 0; spoke < 4; ++spoke)
        brush.placed(middle, 45.0f * float(spoke), 1, [&] { beam(brush, {0, -37}, {0, 37}, 6, made.wood); });
    for (const float radius : {28.0f, 22.0f}) {
        // The rim is a dark stroke of 9 under a lighter one of 5.4, which leaves an outline of 1.8
        // on each side. The inner ring at 22 is a single thin line.
        brush.stroke(Shape::ellipse(middle, radius, radius), made.wood.line, radius > 25 ? 9.0f : 2.0f);
        if (radius > 25) brush.stroke(Shape::ellipse(middle, radius, radius), made.wood.base, 5.4f);
    }
    // Last of all, to hide the crossing of the beams.
    brush.form(Shape::ellipse(middle, 7, 7), made.gold, {-2, -2}, 2);
}

// Somebody's house, as long as nobody knocks: a boulder with cracks, barnacles and a tuft of weed.
void great_rock(Brush& brush, const Materials& made)
{
    const Shape rock = Shape::area({corner(10, 196),
                                    {4, 150},
                                    {26, 104},
                                    corner(58, 84),
                                    {82, 36},
                                    {128, 10},
                                    corner(166, 22),
                                    {204, 62},
                                    corner(214, 92),
                                    {248, 130},
                                    {258, 168},
                                    corner(250, 198),
                                    {130, 210}});
    brush.form(rock, made.wood, {-12, -14}, 3);
    // The shaded areas run beyond the rock, to 270 and 220, and are held in by its outline.
    brush.inside(rock, [&] {
        brush.glow({96, 66}, 70, 46, {1, 0.94f, 0.80f}, 0.45f);
        // The side away from the light; the next fill darkens the foot in the same way, and where
        // they meet both add up.
        brush.fill(Shape::area({corner(166, 22), {186, 90}, {176, 150}, corner(196, 214), corner(270, 214), {270, 90}}),
                   made.wood.shade, 0.45f);
        brush.fill(
            Shape::area({corner(0, 172), {70, 182}, {150, 176}, corner(270, 186), corner(270, 220), corner(0, 220)}),
            made.wood.shade, 0.5f);
        // Cracks come after the shading so that it does not dull them.
        brush.crease({{60, 86}, {92, 104}, {84, 138}}, made.wood, 2.6f);
        brush.crease({{168, 24}, {152, 70}, {178, 108}, {166, 150}}, made.wood, 2.6f);
        brush.crease({{214, 94}, {196, 118}}, made.wood, 2.2f);
        brush.crease({{30, 150}, {62, 160}}, made.wood, 2.2f);
    });
    // Painted outside the clipping above, each with a form of its own on top of the rock.
    for (const vec2 at : {vec2(48, 176), {66, 186}, {206, 180}, {224, 168}, {112, 190}}) // barnacles
        brush.form(Shape::ellipse(at, 7, 5), made.cloth, {-1, -2}, 1.8f);
}

// Down into the sea from a pier: each step lies deeper.
void sea_steps(Brush& brush, const Materials& made)
{
    constexpr int steps = 4;
    // From the deepest up: slabs are 18 high but only 16 apart, so each covers the top 2 of the
    // one below.
    for (int step = steps - 1; step >= 0; --step) {
        // The first step runs from 19 to 79 with its top at 3, the fourth from 25 to 73 with its
        // top at 51. Narrowing makes them seem to sink.
        const float top = 3 + 16.0f * float(step), left = 19 + 2.0f * float(step), right = 98 - left;
        const Shape slab =
            Shape::area({corner(left, top), corner(right, top), corner(right, top + 18), corner(left, top + 18)});
        brush.form(slab, made.stone, {-2, -5}, 2);
        // The wash of water grows from 0 through 0.24 and 0.48 to 0.72 for the deepest. The first
        // step stays dry, and so gets no pale water line below.
        brush.fill(slab, made.water, 0.24f * float(step));
        if (step > 0) brush.crease({{left + 4, top + 1}, {49, top + 3}, {right - 4, top + 1}}, made.cloth, 2);
    }
}

// Three lie in a nest that is two cells wide.
constexpr vec2 eggs_at[]{{20, 27}, {58, 25}, {39, 34}};
// The third egg lies lowest and is painted last, in front of the other two. The shells use the
// same places, so a picture of one can take the place of the other.
void eggs(Brush& brush, const Materials& made)
{
    for (const vec2 at : eggs_at) brush.form(Shape::ellipse(at, 10, 12.5f), made.cloth, {-2, -3}, 1.8f);
}
void shells(Brush& brush, const Materials& made)
{
    // The shells lean by -24, 4 and 32 degrees, so that they do not look alike.
    float lean = -24;
    for (const vec2 at : eggs_at) {
        brush.placed(at + vec2(0, 3), lean, 1, [&] {
            // The hollow inside of the shell; the jagged front is painted over its lower part.
            brush.form(Shape::ellipse({0, -3}, 9.5f, 4), made.wood, {-1, -1}, 1.8f);
            brush.form(Shape::area({corner(-10, -4),
                                    corner(-6, 1),
                                    corner(-2, -3),
                                    corner(2, 2),
                                    corner(6, -2),
                                    corner(10, -4),
                                    {8, 6},
                                    {0, 10},
                                    {-8, 6}}),
                       made.cloth, {-2, -2}, 1.8f);
        });
        lean += 28;
    }
}

// Light turned inside out: the middle is darkest.
void black_light(Brush& brush, const Materials&)
{
    const vec2 middle{60, 56};
    // A wide violet glow with a smaller, darker one on it, so the darkness grows towards the
    // centre.
    brush.glow(middle, 60, 56, {0.42f, 0.26f, 0.62f}, 0.85f);
    brush.glow(middle, 38, 36, {0.10f, 0.05f, 0.20f}, 1);
    for (int ray = 0; ray < 8; ++ray)
        brush.placed(middle, 45.0f * float(ray) + 10, 1, [&] {
            brush.fill(Shape::area({corner(0, -50), {3.4f, -30}, corner(0, -18), {-3.4f, -30}}), {0.16f, 0.08f, 0.28f},
                       0.9f);
        });
    // The disc of radius 21 covers the inner tips of the rays, which reach in to 18, so it must
    // follow them.
    brush.fill(Shape::ellipse(middle, 21, 21), {0.04f, 0.02f, 0.09f});
    brush.stroke(Shape::ellipse(middle, 21, 21), {0.72f, 0.56f, 0.94f}, 2.2f, 0.9f);
    brush.glow({53, 48}, 9, 7, {0.62f, 0.48f, 0.86f}, 0.5f);
}

}

// The caller gets a picture of exactly the size in the table. A name that is not there throws, so
// a misspelt list entry stops the run.
Image prop(const Palette& palette, const std::string& name)
{
    struct Part {
        const char* name;
        int width, height;
        void (*paint)(Brush&, const Materials&);
    };
    // Width and height must hold everything the painter draws, since its coordinates are written
    // for this very size. A new prop needs a painter and a line here.
    constexpr Part parts[]{{"mast", 420, 416, mast},
                           {"wheel", 92, 96, wheel},
                           {"black-light", 120, 120, black_light},
                           {"great-rock", 264, 214, great_rock},
                           {"sea-steps", 82, 74, sea_steps},
                           {"eggs", 140, 60, eggs},
                           {"shells", 140, 60, shells}};
    for (const Part& part : parts) {
        if (name != part.name) continue;
        // Twice the size with a scale of 2: the mast is painted on 840 by 832 and halved to 420 by
        // 416, which smooths its edges.
        Brush brush(part.width * 2, part.height * 2, 2);
        part.paint(brush, Materials(palette));
        return brush.image().halved();
    }
    throw std::runtime_error("nobody draws a " + name);
}
