/*
 * Paints the pictures of the particles, one PNG of 256 by 256 pixels for each entry of a table
 * that leads from a name to a drawing function. paint_pictures walks the table, gives each
 * function a fresh Drawing and saves the result under the entry's name. has_picture asks the same
 * table, so a name that passes the check is one that gets painted. The functions share helpers for
 * stars, arcs, blades and spindles. The origin lies in the middle, y grows downwards, and what is
 * drawn later lies on top.
 */
#include "pictures.h"

#include "drawing.h"

#include <map>

using glm::vec2;

namespace {

// Every picture is white, so that the particles bring their own colours; it fills the circle of radius 1.
using Paint = void (*)(Drawing&);
// The three greys step down in brightness and lean a little towards blue. They give a picture form
// without a strong colour of its own.
constexpr Colour white{1, 1, 1}, shade{0.72f, 0.74f, 0.82f}, dark{0.48f, 0.48f, 0.60f}, outline{0.27f, 0.25f, 0.34f};

// Goes round in half steps, with tips at even i and the notches between them at odd i. For five
// points the first tip is at the top, the first notch at 36 degrees and the next tip at 72. turn
// is in degrees, clockwise.
Shape pointed(int points, float reach, float waist, float turn = 0)
{
    std::vector<Knot> knots;
    for (int i = 0; i < 2 * points; ++i) {
        const float angle = 3.1415927f * (float(i) / float(points) + turn / 180), far = i % 2 ? waist : reach;
        knots.push_back(corner(std::sin(angle) * far, -std::cos(angle) * far));
    }
    return Shape::area(knots);
}

// Nine knots split the way into eight equal parts: from -88 to 88 degrees they lie 22 degrees
// apart. A negative angle lies left of the top.
Shape arc(float radius, float from, float to) // degrees, clockwise from the top
{
    std::vector<Knot> knots;
    for (int i = 0; i <= 8; ++i) {
        const float angle = glm::radians(glm::mix(from, to, float(i) / 8));
        knots.push_back({std::sin(angle) * radius, -std::cos(angle) * radius});
    }
    return Shape::line(knots);
}

// Between an arc and a flatter one inside, widest late on its way.
Shape sickle(float radius, float width)
{
    constexpr int steps = 12;
    std::vector<Knot> edge;
    // The first half of the loop walks the outer edge from -75 to 110 degrees, the second half
    // walks back along the inner one: with 12 steps, i = 6 and i = 18 both have part 0.5 and so
    // the same angle.
    for (int i = 0; i <= 2 * steps; ++i) {
        const float part = float(i <= steps ? i : 2 * steps - i) / steps, angle = glm::radians(-75 + 185 * part);
        // The sine is zero at both ends, so the edges meet there in tips. The power moves its peak
        // from part 0.5 to about 0.65, which is 45 degrees, so the blade is widest late.
        const float far = radius - (i <= steps ? 0 : width * std::sin(3.1415927f * std::pow(part, 1.6f)));
        // The flag falls on i = 0, 12 and 24, which are the two tips, the first of them met again
        // at the end.
        edge.push_back({{std::sin(angle) * far, -std::cos(angle) * far}, i % steps == 0});
    }
    return Shape::area(edge);
}

// A long thin spindle, soft at its edges.
void spindle(Drawing& d, float half, float width)
{
    // Three spindles of the same length lie over one another, narrower and stronger each time. The
    // full width has a strength of 0.22 and the innermost quarter has 1, which makes the soft
    // edge.
    for (const auto& [wide, strong] : {std::pair{1.0f, 0.22f}, {0.6f, 0.4f}, {0.25f, 1.0f}})
        d.fill(Shape::area({corner(0, -half), {width * wide, 0}, corner(0, half), {-width * wide, 0}}), white, strong);
}

// The key is at once the word an emitter uses and the name of the file, so renaming an entry
// changes both. A new picture needs no more than an entry here. The lambdas capture nothing, as
// they must to become plain function pointers.
const std::map<std::string, Paint> pictures{
    {"spark",
     [](Drawing& d) {
         d.glow({0, 0}, 1, 1, white, 0.8f);
         d.glow({0, 0}, 0.45f, 0.45f, white, 1);
     }},
    {"flare", // a light with four long rays and four short ones
     [](Drawing& d) {
         d.glow({0, 0}, 0.8f, 0.8f, white, 0.5f);
         // Four long rays point up, down and to the sides; the four short ones are turned by 45
         // degrees and fall exactly between them.
         d.fill(pointed(4, 0.98f, 0.05f), white, 0.8f);
         d.fill(pointed(4, 0.55f, 0.07f, 45), white, 0.7f);
         // Drawn last, so that it covers the place where the eight rays meet.
         d.glow({0, 0}, 0.32f, 0.32f, white, 1);
     }},
    {"star",
     [](Drawing& d) {
         d.glow({0, 0}, 0.9f, 0.9f, white, 0.3f);
         // The notches lie at 0.40 where a star with straight lines from tip to tip would have
         // them at about 0.34, so this one is a little plumper.
         d.fill(pointed(5, 0.9f, 0.40f), white);
     }},
    {"ring",
     [](Drawing& d) {
         // Three strokes on one circle, from wide and faint to narrow and bright, make a line that
         // glows to both sides. Half of the widest, 0.15, added to 0.8 still stays within radius
         // 1.
         d.stroke(Shape::ellipse({0, 0}, 0.8f, 0.8f), white, 0.30f, 0.18f);
         d.stroke(Shape::ellipse({0, 0}, 0.8f, 0.8f), white, 0.16f, 0.35f);
         d.stroke(Shape::ellipse({0, 0}, 0.8f, 0.8f), white, 0.05f);
     }},
    {"arch", [](Drawing& d) { d.stroke(arc(0.86f, -88, 88), white, 0.085f, 0.9f); }}, // a colour of a rainbow
    {"ripple",                                                                        // two rings on the ground
     [](Drawing& d) {
         // The outer ring gets the strength 1.0 and the inner one 0.7, told apart by the radius. A
         // changed radius must stay on its side of 0.7.
         for (const float radius : {0.88f, 0.6f}) {
             d.stroke(Shape::ellipse({0, 0}, radius, radius), white, 0.16f, 0.3f);
             d.stroke(Shape::ellipse({0, 0}, radius, radius), white, 0.06f, radius > 0.7f ? 1.0f : 0.7f);
         }
     }},
    {"crescent", // the way of a blade: a bright edge, and air that closes behind it
     [](Drawing& d) {
         // The five sickles have the same radius, so their outer edges coincide and just the inner
         // ones differ. The faint wide ones trail off inwards, and the narrowest, at full
         // strength, is the bright edge on top.
         for (const auto& [width, strong] :
              {std::pair{0.42f, 0.14f}, {0.34f, 0.18f}, {0.26f, 0.24f}, {0.18f, 0.34f}, {0.09f, 1.0f}})
             d.fill(sickle(0.84f, width), white, strong);
     }},
    {"slit",
     [](Drawing& d) {
         // The glow is narrow and tall like the spindle on it, so that the light follows the slit
         // instead of sitting round its middle.
         d.glow({0, 0}, 0.16f, 0.9f, white, 0.4f);
         spindle(d, 0.98f, 0.07f);
     }},
    {"ray", [](Drawing& d) { spindle(d, 0.95f, 0.30f); }},
    {"claws",
     [](Drawing& d) {
         // The three scratches run from upper right to lower left, 0.5 apart. The outer two begin
         // at -0.80 and the middle one at -0.85, so that their ends do not form a straight row.
         for (const float x : {-0.5f, 0.0f, 0.5f})
             d.brush(Shape({x + 0.28f, -0.85f + 0.1f * std::abs(x)})
                         .curve_to({x + 0.2f, -0.2f}, {x, 0.3f}, {x - 0.3f, 0.85f}),
                     white, 0.17f, 0.4f, 0);
     }},
    {"jaw", // the upper row of teeth
     [](Drawing& d) {
         // The gum goes from left to right, so the teeth must follow from right to left for the
         // outline to close without crossing itself.
         std::vector<Knot> row{corner(-0.9f, -0.35f), {0, -0.62f}, corner(0.9f, -0.35f)};
         for (int i = 0; i < 6; ++i) {
             // Teeth 1 and 4 are the fangs: their tips lie at x = 0.45 and -0.45 and reach down to
             // 0.45, the others to 0.12.
             const float x = 0.9f - 0.3f * float(i), deep = i == 1 || i == 4 ? 0.45f : 0.12f;
             row.push_back(corner(x - 0.15f, deep));
             // No notch after the last tooth, as the outline closes there to the first corner.
             if (i < 5) row.push_back(corner(x - 0.3f, -0.22f));
         }
         d.fill(Shape::area(row), white);
         d.stroke(Shape::area(row), shade, 0.05f);
     }},
    {"flame",
     [](Drawing& d) {
         const Shape tongue = Shape::area(
             {corner(0.12f, -0.96f), {0.34f, -0.2f}, {0.56f, 0.38f}, {0, 0.9f}, {-0.56f, 0.4f}, {-0.22f, -0.1f}});
         d.glow({0, 0.35f}, 0.8f, 0.6f, white, 0.35f);
         d.fill(tongue, white, 0.55f);
         // The tongue is moved so that its point (0, 0.72) becomes the origin, then shrunk and put
         // back there. That point stays in place and the tip comes down from -0.96 to about -0.39,
         // so the inner flame sits low in the outer one.
         d.placed({0, 0.72f}, 0, 0.66f, [&] { d.fill(tongue.moved({0, -0.72f}), white, 0.8f); });
     }},
    {"smoke",
     [](Drawing& d) {
         // The four soft blots overlap around the middle, which makes the smoke dense there and
         // uneven at its rim.
         for (const vec2 at : {vec2(-0.38f, 0.15f), vec2(0.36f, 0.22f), vec2(0, -0.32f), vec2(0.05f, 0.3f)})
             d.glow(at, 0.58f, 0.58f, white, 0.6f);
     }},
    {"puff", // of a cloud or a crown, with a lit and a shaded side
     [](Drawing& d) {
         // Each lobe is a centre and, as z, its radius.
         constexpr glm::vec3 lobes[] = {{-0.46f, 0.16f, 0.38f},
                                        {0.44f, 0.20f, 0.40f},
                                        {-0.22f, -0.34f, 0.42f},
                                        {0.30f, -0.30f, 0.40f},
                                        {0, 0.22f, 0.50f}};
         // The shaded lobes are all drawn before the first white one; lobe by lobe, the shade of a
         // later one would cover the white of an earlier one. The white lies 0.11 further up and
         // left, so the shade shows at the lower right.
         for (const auto& [colour, aside] : {std::pair{shade, 0.07f}, {white, -0.04f}})
             for (const glm::vec3& lobe : lobes)
                 d.fill(Shape::ellipse({lobe.x + aside, lobe.y + aside}, lobe.z, lobe.z), colour);
     }},
    {"trunk", // with two boughs, from the ground up
     [](Drawing& d) {
         d.fill(Shape::area({corner(-0.40f, 0.98f),
                             {-0.17f, 0.62f},
                             {-0.13f, 0.1f},
                             corner(-0.52f, -0.62f),
                             {-0.24f, -0.34f},
                             corner(-0.02f, -0.12f),
                             {0.16f, -0.42f},
                             corner(0.46f, -0.72f),
                             {0.24f, -0.2f},
                             {0.15f, 0.2f},
                             {0.18f, 0.62f},
                             corner(0.42f, 0.98f),
                             {0.1f, 0.9f},
                             {-0.1f, 0.9f}}),
                white);
         // This side runs over the same knots as the right edge of the trunk, from the tip of the
         // bough to the foot. If one of them moves, it has to move in both lists.
         d.fill(Shape::area({corner(0.46f, -0.72f),
                             {0.24f, -0.2f},
                             {0.15f, 0.2f},
                             {0.18f, 0.62f},
                             corner(0.42f, 0.98f),
                             {0.1f, 0.7f},
                             {0.05f, 0.2f},
                             {0.12f, -0.2f}}),
                shade);
         // Two lines of bark, kept to the left of the middle, mostly on the lit part of the stem.
         for (const float x : {-0.07f, 0.0f})
             d.brush(Shape::line({{x, 0.82f}, {x - 0.02f, 0.4f}, {x, 0.02f}}), shade, 0.025f);
     }},
    {"drop",
     [](Drawing& d) {
         d.fill(Shape::area({corner(0, -0.95f), {0.52f, 0.35f}, {0, 0.85f}, {-0.52f, 0.35f}}), white);
         // The shaded spot lies right of the middle and low, where the drop is widest.
         d.fill(Shape::ellipse({0.16f, 0.38f}, 0.2f, 0.26f), shade, 0.6f);
     }},
    {"bubble",
     [](Drawing& d) {
         d.fill(Shape::ellipse({0, 0}, 0.86f, 0.86f), white, 0.18f);
         d.stroke(Shape::ellipse({0, 0}, 0.84f, 0.84f), white, 0.10f, 0.85f);
         // The highlight follows the rim at the upper left, and the small spot below answers it
         // from the opposite side, as on a shiny ball.
         d.brush(arc(0.6f, -80, -20), white, 0.18f);
         d.fill(Shape::ellipse({0.36f, 0.4f}, 0.09f, 0.07f), white, 0.8f);
     }},
    {"leaf",
     [](Drawing& d) {
         d.fill(Shape::area({corner(0, -0.95f), {0.48f, -0.15f}, corner(0, 0.8f), {-0.48f, -0.15f}}), white);
         // The right half uses the knots of the whole leaf and closes with a straight line between
         // its two corners, exactly along the middle rib.
         d.fill(Shape::area({corner(0, -0.95f), {0.48f, -0.15f}, corner(0, 0.8f)}), shade, 0.7f);
         // The rib goes on to 0.96, while the blade ends at 0.8; the rest is the stalk.
         d.stroke(Shape::line({{0, -0.8f}, {0, 0.96f}}), shade, 0.07f);
     }},
    {"petal",
     [](Drawing& d) {
         // The corner at -0.56 between the two bulges at -0.8 makes the notch of the petal; the
         // opposite corner at 0.9 is its base, which the glow then darkens.
         d.fill(
             Shape::area({corner(0, 0.9f), {-0.6f, 0}, {-0.36f, -0.8f}, corner(0, -0.56f), {0.36f, -0.8f}, {0.6f, 0}}),
             white);
         d.glow({0, 0.6f}, 0.4f, 0.5f, shade, 0.6f);
     }},
    {"feather",
     [](Drawing& d) {
         d.fill(Shape::area({corner(0.16f, -0.95f),
                             {0.42f, -0.3f},
                             {0.3f, 0.35f},
                             corner(0, 0.62f),
                             {-0.3f, 0.2f},
                             {-0.22f, -0.5f}}),
                white);
         for (const float y : {-0.3f, 0.05f, 0.35f})
             d.stroke(Shape::line({{0.04f, y + 0.14f}, {0.32f, y - 0.12f}}), shade, 0.05f, 0.8f);
         // The quill comes after the short lines, so that it covers their inner ends. It leaves
         // the vane at 0.62 and goes on to 0.96.
         d.stroke(Shape::line({{0.12f, -0.75f}, {0.04f, 0.2f}, {0, 0.96f}}), shade, 0.08f);
     }},
    {"wing", // a pair
     [](Drawing& d) {
         for (const float side : {-1.0f, 1.0f})
             for (int i = 0; i < 6; ++i) {
                 // Six feathers fan out from 62 degrees above the horizontal to 68 below it, 26
                 // apart, and shrink from 0.94 to 0.59. side mirrors x alone, so both wings have
                 // the same heights.
                 const float angle = glm::radians(-62.0f + 26.0f * float(i)), far = 0.94f - 0.07f * float(i);
                 const vec2 tip(side * std::cos(angle) * far, std::sin(angle) * far), middle = tip * 0.55f;
                 // At right angles to the feather and in proportion to its length, so that short
                 // feathers are slim as well.
                 const vec2 across = vec2(-tip.y, tip.x) * 0.12f;
                 d.fill(Shape::area({corner(side * 0.05f, 0.05f), middle + across, Knot(tip, true), middle - across}),
                        white, 0.75f);
             }
     }},
    {"stone",
     [](Drawing& d) {
         const Shape edge =
             Shape::area({corner(-0.82f, 0.22f), corner(-0.58f, -0.46f), corner(-0.05f, -0.82f), corner(0.52f, -0.62f),
                          corner(0.86f, 0.02f), corner(0.46f, 0.72f), corner(-0.36f, 0.78f)});
         d.fill(edge, white);
         // Half shade over white gives the middle tone of the side that gets no face of its own
         // below. The lit and the dark face then go over it.
         d.fill(edge, shade, 0.5f);
         d.fill(Shape::area({corner(-0.58f, -0.46f), corner(-0.05f, -0.82f), corner(0.52f, -0.62f), corner(0.1f, -0.2f),
                             corner(-0.3f, -0.08f)}),
                white);
         // Both faces share corners with the edge and meet in (0.1, -0.2). Moving one of these
         // points alone would open a gap or make the faces overlap.
         d.fill(Shape::area({corner(0.86f, 0.02f), corner(0.46f, 0.72f), corner(-0.36f, 0.78f), corner(0.1f, 0.34f),
                             corner(0.1f, -0.2f), corner(0.4f, -0.1f)}),
                dark, 0.4f);
         // Comes last, because the faces reach right up to the edge and would cover the inner half
         // of the line.
         d.stroke(edge, outline, 0.09f);
     }},
    {"crack", // in the ground
     [](Drawing& d) {
         for (int i = 0; i < 7; ++i) {
             // Seven cracks of 0.9 radians each nearly fill the circle: the last gap is 6.28 - 5.4
             // = 0.88. The lengths alternate between 0.7 and 0.95.
             const float angle = 0.9f * float(i) + 0.3f, far = i % 2 ? 0.95f : 0.7f;
             const vec2 way(std::cos(angle), std::sin(angle)), aside(-way.y, way.x);
             // Each crack bends to one side at 40 percent of its way and to the other at 70
             // percent, measured across its direction.
             d.brush(Shape::line({corner(0, 0), Knot(way * far * 0.4f + aside * 0.12f, true),
                                  Knot(way * far * 0.7f - aside * 0.08f, true), Knot(way * far, true)}),
                     white, 0.16f, 0.1f, 0);
         }
     }},
    {"shard", // of ice, standing
     [](Drawing& d) {
         // Kept apart from the whole outline because the dark line at the end follows these five
         // corners without closing, which leaves the foot without a line.
         const std::vector<Knot> sides{corner(-0.2f, 0.84f), corner(-0.3f, 0.1f), corner(0, -0.96f), corner(0.3f, 0.1f),
                                       corner(0.2f, 0.84f)};
         std::vector<Knot> all = sides;
         all.push_back({0, 0.95f}); // the ground is round about it
         d.fill(Shape::area(all), white, 0.85f);
         // The right face goes up the same side as the outline and comes back along the inner
         // ridge through (0.04, 0.2), where the white line then runs.
         d.fill(Shape::area({corner(0, -0.98f), corner(0.3f, 0.1f), corner(0.2f, 0.84f), corner(0.04f, 0.2f)}), shade,
                0.7f);
         d.stroke(Shape::line({corner(0, -0.9f), corner(0.04f, 0.2f), corner(0, 0.88f)}), white, 0.05f);
         d.stroke(Shape::line(sides), dark, 0.035f, 0.8f);
     }},
    {"flake",
     [](Drawing& d) {
         // One arm with its two twigs is drawn pointing up and repeated at every 60 degrees, so a
         // change to the arm keeps the flake regular.
         for (int i = 0; i < 6; ++i)
             d.placed({0, 0}, 60.0f * float(i), 1, [&] {
                 d.stroke(Shape::line({{0, 0}, {0, -0.9f}}), white, 0.09f);
                 for (const float side : {-1.0f, 1.0f})
                     d.stroke(Shape::line({{0, -0.5f}, {side * 0.22f, -0.74f}}), white, 0.08f);
             });
     }},
    {"bolt",
     [](Drawing& d) {
         // The three twigs begin at knots of the main way, the third, sixth and second. If one of
         // those moves, the start of its twig has to move along.
         const Shape way = Shape::line({corner(0.12f, -0.98f), corner(-0.12f, -0.60f), corner(0.13f, -0.50f),
                                        corner(-0.10f, -0.08f), corner(0.17f, 0.04f), corner(-0.13f, 0.46f),
                                        corner(0.06f, 0.54f), corner(-0.05f, 0.98f)}),
                     twigs[] = {Shape::line({corner(0.13f, -0.50f), corner(0.36f, -0.22f), corner(0.30f, -0.08f),
                                             corner(0.50f, 0.2f)}),
                                Shape::line({corner(-0.13f, 0.46f), corner(-0.36f, 0.62f), corner(-0.32f, 0.78f)}),
                                Shape::line({corner(-0.12f, -0.60f), corner(-0.38f, -0.38f), corner(-0.42f, -0.2f)})};
         // The twigs go first, so that the main bolt covers the places where they branch off.
         for (const Shape& twig : twigs) d.brush(twig, white, 0.045f, 0, 0);
         d.stroke(way, white, 0.12f, 0.15f);
         d.brush(way, white, 0.12f, 0, 0.2f);
     }},
    {"shaft", // an arrow on its way
     [](Drawing& d) {
         // This picture has colours of its own instead of white. The arrow points upwards, with
         // the head at -0.98 and the feathers from 0.5 down.
         const Colour wood(0.55f, 0.34f, 0.18f), steel(0.86f, 0.92f, 0.98f), feather(0.93f, 0.36f, 0.30f);
         d.stroke(Shape::line({{0, -0.7f}, {0, 0.9f}}), wood, 0.07f);
         d.fill(Shape::area({corner(0, -0.98f), corner(0.15f, -0.62f), corner(0, -0.7f), corner(-0.15f, -0.62f)}),
                steel);
         // side mirrors the vane at the shaft; both leave the same inner corners at x = 0.
         for (const float side : {-1.0f, 1.0f})
             d.fill(Shape::area(
                        {corner(0, 0.5f), corner(side * 0.16f, 0.64f), corner(side * 0.16f, 0.96f), corner(0, 0.82f)}),
                    feather);
     }},
    {"hush", // words that nobody can say
     [](Drawing& d) {
         const Colour paper(0.98f, 0.97f, 0.93f), ink(0.28f, 0.22f, 0.36f), red(0.86f, 0.20f, 0.26f);
         // The corners at the lower left form the tail of the balloon; the other knots make its
         // round part.
         const Shape balloon = Shape::area({{0, -0.78f},
                                            {0.8f, -0.1f},
                                            {0.3f, 0.5f},
                                            corner(0.02f, 0.52f),
                                            corner(-0.3f, 0.92f),
                                            corner(-0.3f, 0.46f),
                                            {-0.8f, -0.1f}});
         d.fill(balloon, paper);
         d.stroke(balloon, ink, 0.07f);
         for (const float x : {-0.34f, 0.0f, 0.34f}) d.fill(Shape::ellipse({x, -0.12f}, 0.09f, 0.09f), ink);
         // The two strokes cross at (0, -0.12), the middle of the row of dots, and come last so
         // that they strike out the dots.
         for (const float side : {-1.0f, 1.0f})
             d.stroke(Shape::line({{-0.5f * side, -0.6f}, {0.5f * side, 0.36f}}), red, 0.15f);
     }},
    {"circle", // signs on the ground
     [](Drawing& d) {
         for (const auto& [radius, width] : {std::pair{0.92f, 0.10f}, {0.78f, 0.05f}, {0.39f, 0.06f}})
             d.stroke(Shape::ellipse({0, 0}, radius, radius), white, width, 0.95f);
         // The notches at 0.385 are half of 0.77, exactly where the middle of a side lies in a
         // triangle with equal sides, so the sides come out straight. With the second one turned
         // by 60 degrees it is a star of six points that fits between the circles of 0.78 and
         // 0.39.
         d.stroke(pointed(3, 0.77f, 0.385f), white, 0.055f);
         d.stroke(pointed(3, 0.77f, 0.385f, 60), white, 0.055f);
         for (int i = 0; i < 12; ++i)
             d.placed({0, 0}, 30.0f * float(i), 1, [&] {
                 // The marks lie between the two outer circles, 30 degrees apart. Every third, at
                 // 0, 90, 180 and 270 degrees, is twice as thick.
                 d.stroke(Shape::line({{-0.05f, -0.87f}, {0.05f, -0.87f}}), white, i % 3 ? 0.10f : 0.2f);
             });
         d.glow({0, 0}, 0.95f, 0.95f, white, 0.22f);
     }},
    {"hexagon", // plates of a shield
     [](Drawing& d) {
         // A hexagon with a corner at the top; 1.0472 is 60 degrees in radians.
         const auto plate = [](vec2 at, float size) {
             std::vector<Knot> knots;
             for (int i = 0; i < 6; ++i)
                 knots.push_back(
                     corner(at.x + size * std::sin(1.0472f * float(i)), at.y - size * std::cos(1.0472f * float(i))));
             return Shape::area(knots);
         };
         d.glow({0, 0}, 0.98f, 0.98f, white, 0.35f);
         for (int i = 0; i < 7; ++i) {
             // The half step of 30 degrees puts the six outer plates opposite the flat sides of
             // the middle one. A plate of size 0.29 is about 0.50 from side to side, so centres
             // 0.56 apart leave a narrow gap.
             const float angle = 1.0472f * float(i) + 0.5236f;
             // The seventh plate is the middle one, drawn last and filled more strongly than the
             // rest.
             const vec2 at = i == 6 ? vec2(0) : 0.56f * vec2(std::sin(angle), std::cos(angle));
             d.fill(plate(at, 0.29f), white, i == 6 ? 0.5f : 0.28f);
             d.stroke(plate(at, 0.29f), white, 0.035f, 0.95f);
         }
     }},
    {"swirl",
     [](Drawing& d) {
         // One arm from near the middle out to 0.9, drawn three times a third of a turn apart.
         for (const float turn : {0.0f, 120.0f, 240.0f})
             d.placed({0, 0}, turn, 1, [&] {
                 d.brush(Shape({0.12f, 0}).curve_to({0.3f, -0.5f}, {0.8f, -0.5f}, {0.9f, 0.1f}), white, 0.16f, 0.6f, 0);
             });
     }},
    {"cross",
     [](Drawing& d) {
         d.glow({0, 0}, 0.95f, 0.95f, white, 0.4f);
         d.stroke(Shape::line({{0, -0.62f}, {0, 0.62f}}), white, 0.36f);
         d.stroke(Shape::line({{-0.62f, 0}, {0.62f, 0}}), white, 0.36f);
     }},
    {"arrow",
     [](Drawing& d) {
         // Two chevrons point upwards, the lower one fainter. Together they reach from -0.9 to
         // 0.9, so they sit evenly about the middle.
         for (const float y : {-0.35f, 0.3f})
             d.fill(Shape::area({corner(0, y - 0.55f), corner(0.75f, y + 0.2f), corner(0.75f, y + 0.6f),
                                 corner(0, y - 0.1f), corner(-0.75f, y + 0.6f), corner(-0.75f, y + 0.2f)}),
                    white, y < 0 ? 1.0f : 0.55f);
     }},
    {"beam", // light from above, lost towards its sides and ends
     [](Drawing& d) {
         // Four widths lie over one another so that the light fades sideways. Each is made of two
         // halves that fade from nothing at the top or bottom to full strength at 0.1, where they
         // meet with the same width and strength and so show no seam.
         for (const auto& [width, strong] : {std::pair{0.42f, 0.16f}, {0.30f, 0.2f}, {0.18f, 0.26f}, {0.07f, 0.4f}})
             for (const auto& [from, to] : {std::pair{-0.98f, 0.1f}, {0.98f, 0.1f}})
                 d.blend(Shape::area({corner(-width, from), corner(width, from), corner(width * 1.15f, to),
                                      corner(-width * 1.15f, to)}),
                         {0, from}, {white, 0}, {0, to}, {white, strong});
     }},
    {"coin",
     [](Drawing& d) {
         const Colour gold(0.95f, 0.76f, 0.28f), deep(0.74f, 0.48f, 0.16f), light(1, 0.94f, 0.66f);
         d.fill(Shape::ellipse({0, 0}, 0.74f, 0.86f), deep);
         // Smaller than the deep ellipse by 0.08 and shifted up and left, so the rim is 0.04 wide
         // at the left and 0.12 at the right. That makes the coin look thick.
         d.fill(Shape::ellipse({-0.04f, -0.03f}, 0.66f, 0.78f), gold);
         d.stroke(Shape::ellipse({-0.04f, -0.03f}, 0.46f, 0.56f), deep, 0.07f, 0.7f);
         d.fill(pointed(4, 0.36f, 0.12f), light);
         d.brush(arc(0.62f, -80, -10), light, 0.10f);
     }},
    {"paper",
     [](Drawing& d) {
         // Opposite corners mirror each other through the origin, so the sheet stays centred when
         // it turns.
         d.fill(Shape::area({corner(-0.5f, -0.85f), corner(0.4f, -0.75f), corner(0.5f, 0.85f), corner(-0.4f, 0.75f)}),
                white);
     }},
    {"heart",
     [](Drawing& d) {
         d.fill(Shape::area({corner(0, -0.35f),
                             {0.48f, -0.78f},
                             {0.86f, -0.22f},
                             corner(0, 0.85f),
                             {-0.86f, -0.22f},
                             {-0.48f, -0.78f}}),
                white);
         // A short curve in the upper left lobe. It takes the shade, as white would not show on
         // the white heart.
         d.brush(Shape({-0.6f, -0.1f}).curve_to({-0.62f, -0.4f}, {-0.5f, -0.56f}, {-0.3f, -0.54f}), shade, 0.12f);
     }},
    {"note",
     [](Drawing& d) {
         d.fill(Shape::ellipse({-0.42f, 0.6f}, 0.34f, 0.26f), white);
         d.fill(Shape::ellipse({0.46f, 0.44f}, 0.34f, 0.26f), white);
         // The bar rises to the right just as the two heads do, 0.6 to 0.44, and both stems end
         // inside it and inside their heads, so no ends stick out.
         d.fill(
             Shape::area({corner(-0.2f, -0.62f), corner(0.78f, -0.86f), corner(0.78f, -0.5f), corner(-0.2f, -0.26f)}),
             white);
         d.stroke(Shape::line({{-0.14f, 0.6f}, {-0.14f, -0.56f}}), white, 0.13f);
         d.stroke(Shape::line({{0.72f, 0.44f}, {0.72f, -0.7f}}), white, 0.13f);
     }},
    {"sleep",
     [](Drawing& d) {
         // The whole letter is one outline of ten corners; the two inner ones at 0.45 and -0.42
         // form the slanting stroke together with their neighbours.
         d.fill(Shape::area({corner(-0.65f, -0.75f), corner(0.7f, -0.75f), corner(0.7f, -0.45f), corner(-0.15f, 0.45f),
                             corner(0.7f, 0.45f), corner(0.7f, 0.78f), corner(-0.7f, 0.78f), corner(-0.7f, 0.46f),
                             corner(0.14f, -0.42f), corner(-0.65f, -0.42f)}),
                white);
     }},
    {"skull",
     [](Drawing& d) {
         d.glow({0, 0}, 0.98f, 0.98f, white, 0.3f);
         d.fill(Shape::area({{0, -0.8f},
                             {0.66f, -0.3f},
                             {0.5f, 0.25f},
                             corner(0.32f, 0.35f),
                             corner(0.3f, 0.72f),
                             corner(-0.3f, 0.72f),
                             corner(-0.32f, 0.35f),
                             {-0.5f, 0.25f},
                             {-0.66f, -0.3f}}),
                white);
         // Eyes and nose are cut out instead of painted, so what lies behind the particle shows
         // through. This has to follow the fill and the glow, both of which it cuts.
         d.erase({Shape::ellipse({-0.27f, -0.05f}, 0.17f, 0.2f), Shape::ellipse({0.27f, -0.05f}, 0.17f, 0.2f),
                  Shape::area({corner(0, 0.16f), corner(0.08f, 0.34f), corner(-0.08f, 0.34f)})});
         // Two gaps leave three teeth. They go down to 0.74, just past the jaw's edge at 0.72, so
         // that no thin line remains below them.
         for (const float x : {-0.1f, 0.1f})
             d.erase({Shape::area({corner(x - 0.02f, 0.5f), corner(x + 0.02f, 0.5f), corner(x + 0.02f, 0.74f),
                                   corner(x - 0.02f, 0.74f)})});
     }},
    {"sheep", // in the middle of a hop
     [](Drawing& d) {
         const Colour skin(0.30f, 0.25f, 0.34f), wool(1, 0.99f, 0.95f), fold(0.84f, 0.82f, 0.88f);
         // Centre and, as z, radius of each curl of the fleece.
         constexpr glm::vec3 curls[] = {{-0.38f, -0.12f, 0.30f}, {-0.10f, -0.30f, 0.32f}, {0.24f, -0.26f, 0.32f},
                                        {0.48f, 0.02f, 0.28f},   {0.26f, 0.26f, 0.30f},   {-0.12f, 0.28f, 0.30f},
                                        {-0.40f, 0.18f, 0.24f},  {0.04f, 0, 0.40f}};
         // The legs come before the wool, which covers their upper ends. Those left of the middle
         // lean left and the others right, which spreads them for the hop.
         for (const float x : {-0.42f, -0.18f, 0.26f, 0.46f})
             d.stroke(Shape::line({{x, 0.35f}, {x + (x < 0 ? -0.18f : 0.18f), 0.82f}}), skin, 0.13f);
         // Each colour goes over all curls before the next, so the outline shows around the whole
         // fleece and not between curls.
         for (const auto& [colour, larger] : {std::pair{skin, 0.05f}, {fold, 0.0f}, {wool, -0.05f}})
             for (const glm::vec3& curl : curls)
                 d.fill(Shape::ellipse({curl.x, curl.y + std::min(larger, 0.0f)}, curl.z + larger, curl.z + larger),
                        colour);
         d.fill(Shape::ellipse({-0.66f, -0.16f}, 0.24f, 0.29f), skin);
         d.fill(Shape::ellipse({-0.46f, -0.28f}, 0.17f, 0.09f), skin);
         d.fill(Shape::ellipse({-0.60f, -0.44f}, 0.18f, 0.13f), wool);
         d.fill(Shape::ellipse({-0.72f, -0.18f}, 0.06f, 0.08f), wool);
     }},
    {"fork", // on its way down
     [](Drawing& d) {
         // The same lines twice, first 0.08 wider in the outline's colour, which leaves a rim of
         // 0.04 on either side. Going part by part instead would draw dark lines across the
         // joints.
         for (const auto& [colour, width] : {std::pair{outline, 0.08f}, {white, 0.0f}}) {
             d.stroke(Shape::line({{0, 0.92f}, {0, -0.2f}}), colour, 0.10f + width);
             d.stroke(Shape::line({{0, 0.92f}, {0, 0.5f}}), colour, 0.17f + width);
             // The four tines start closer together, at 0.6 of their distance, and then run
             // straight and parallel.
             for (const float x : {-0.27f, -0.09f, 0.09f, 0.27f})
                 d.stroke(Shape::line({{x * 0.6f, -0.2f}, {x, -0.42f}, {x, -0.9f}}), colour, 0.075f + width);
         }
     }},
    {"serpent", // it darts with open jaws
     [](Drawing& d) {
         // The body runs from the tail at the right to the neck, where its end lies under the
         // head.
         const Shape body = Shape({0.95f, 0.62f})
                                .curve_to({0.5f, 0.95f}, {0.42f, 0.1f}, {0.1f, 0.3f})
                                .curve_to({-0.3f, 0.55f}, {0.1f, -0.5f}, {-0.3f, -0.3f}),
                     head = Shape::area({{-0.14f, 0.04f},
                                         {0.0f, -0.34f},
                                         {-0.34f, -0.64f},
                                         {-0.84f, -0.60f},
                                         corner(-0.92f, -0.40f),
                                         corner(-0.34f, -0.20f),
                                         corner(-0.78f, 0.10f),
                                         {-0.62f, 0.24f}}),
                     mouth = Shape::area({corner(-0.80f, -0.40f), corner(-0.22f, -0.22f), corner(-0.66f, 0.06f)});
         // The dark parts come first and a little wider than the light ones over them, which
         // leaves an outline round body and head together with no line across the neck.
         d.brush(body, dark, 0.37f, 0.75f, 0.1f);
         d.stroke(head, dark, 0.07f);
         // The mouth reaches further back than the opening in the head, to -0.22 against -0.34.
         // The head drawn over it covers the surplus, so no gap shows at the corner of the jaws.
         d.fill(mouth, outline);
         d.brush(body, white, 0.30f, 0.75f, 0.1f);
         d.fill(head, white);
         d.brush(body.moved({0.03f, 0.06f}), shade, 0.10f, 0.75f, 0.1f);
         // The two fangs hang from the upper jaw into the dark mouth, so they have to come after
         // it.
         for (const float x : {-0.80f, -0.64f})
             d.fill(Shape::area({corner(x - 0.06f, -0.40f), corner(x + 0.06f, -0.36f), corner(x, -0.14f)}), white);
         d.fill(Shape::area({corner(-0.52f, -0.50f), {-0.40f, -0.52f}, {-0.32f, -0.40f}, corner(-0.44f, -0.40f)}),
                outline);
     }},
    {"splat",
     [](Drawing& d) {
         std::vector<Knot> edge;
         for (int i = 0; i < 18; ++i) {
             // Eighteen knots lie 20 degrees apart. The remainders make lengths that look random
             // but are the same on each run: 0.62 or 0.80 at even i, and 0.42 to 0.66 at odd i.
             const float angle = 0.34907f * float(i),
                         far = i % 2 ? 0.42f + 0.06f * float(i % 5) : 0.62f + 0.09f * float(i * 7 % 4);
             edge.push_back({std::sin(angle) * far, -std::cos(angle) * far});
         }
         d.fill(Shape::area(edge), white);
         // Three drops that have come loose, outside the edge of the blot.
         for (const vec2 at : {vec2(0.78f, -0.55f), vec2(-0.82f, 0.35f), vec2(0.4f, 0.85f)})
             d.fill(Shape::ellipse(at, 0.1f, 0.1f), white);
         d.glow({-0.2f, -0.2f}, 0.3f, 0.2f, shade, 0.6f);
     }},
};

}

// check_emitter asks this before it accepts a name, and an empty name is refused as well.
bool has_picture(const std::string& name) { return pictures.contains(name); }

void paint_pictures(const std::filesystem::path& folder)
{
    constexpr int size = 256;
    for (const auto& [name, paint] : pictures) {
        // Half the size is the length of one unit, so the picture is two units wide. Moving the
        // origin by (1, 1) then puts it in the middle, and radius 1 just reaches the edges. A new
        // Drawing per picture keeps them from running into one another.
        Drawing drawing(size, size, size / 2);
        drawing.move_origin(1, 1);
        paint(drawing);
        save_png(drawing.image(), folder / (name + ".png"));
    }
}
