// What stands on the shores and in the deserts of the summer country.
#include "chance.h"
#include "relief.h"
#include "things.h"
#include <numbers>

namespace {

// Radians. As sin(half_turn * part) it gives an arch that is 0 at both ends and 1 in the middle,
// which shapes sails and ribs below.
constexpr float half_turn = std::numbers::pi_v<float>;

void add_fire(Model& model, glm::vec3 foot, float size, Colour flame)
{ // tongues that grow lighter towards the viewer
    struct Tongue {
        float across, towards, height, width, tone;
    };
    for (const Tongue& tongue : {Tongue{-0.8f, -0.2f, 1.5f, 0.34f, -0.7f},
                                 {0.8f, -0.2f, 1.7f, 0.34f, -0.7f},
                                 {-0.36f, -0.1f, 2.5f, 0.42f, 0},
                                 {0.3f, -0.1f, 3.1f, 0.46f, 0},
                                 {0, 0.2f, 2.1f, 0.46f, 1.3f},
                                 {-0.5f, 0.35f, 1.3f, 0.32f, 1.3f},
                                 {0.5f, 0.35f, 1.5f, 0.32f, 1.3f},
                                 {0, 0.6f, 1.3f, 0.34f, 3}}) {
        const Finish light{toned(flame, tongue.tone), nullptr, true};
        // Half a size up, because the ball is half a size high on either side of its centre and so
        // just touches the foot.
        const glm::vec3 root = foot + size * glm::vec3(tongue.across, tongue.towards, 0.5f);
        model.ball(root, size * glm::vec3(tongue.width, tongue.width, 0.5f), light);
        // The drum starts at 0.5 + 0.1 sizes and is height - 0.6 long, so height is the level of
        // the tip before leaning; it must stay above 0.6. The lean is against across: a tongue at
        // -0.8 leans 9.6 degrees to the right, towards the middle.
        model.drum(root + glm::vec3(0, 0, size * 0.1f), size * tongue.width * 0.97f, size * (tongue.height - 0.6f),
                   light, 0.5f, leaning(-12 * tongue.across));
    }
    model.halo(foot + glm::vec3(0, 0, size), size * 4, flame);
}

// Fixed sizes round x = 30, stacked so that each part meets or enters the next: the shaft ends at
// 128, where the flare to the gallery begins, the gallery ends at 143, and the dome, centred at
// 164, covers the upper end of the small drum at 163.
void make_minaret(Model& model, const Plot&, const Colours& colours)
{ // slender, with a gallery below its cap
    const glm::vec3 foot{30, 62, 0};
    const auto up = [&](float height) { return foot + glm::vec3(0, 0, height); };
    model.box(foot, {42, 42, 16}, {toned(colours[0], -0.4f), ashlar});
    model.drum(up(16), 16, 112, {colours[0], plaster}, 13.5f);
    // Radius 17 stands out from the shaft, which narrows from 16 to 13.5.
    for (const float ring : {44.0f, 84.0f}) model.drum(up(ring), 17, 5, {colours[1]});
    model.drum(up(128), 14, 8, {toned(colours[0], 0.4f)}, 21);
    model.drum(up(136), 21, 7, {colours[0], ashlar});
    model.drum(up(143), 11, 20, {colours[0]});
    for (const float side : {-9.0f, 0.0f, 9.0f})
        model.box(up(145) + glm::vec3(side, 10, 0), {4, 4, 14}, {{0.3f, 0.28f, 0.4f}});
    model.ball(up(164), {14, 14, 15}, {colours[1]});
    model.drum(up(177), 2, 11, {colours[2]}, 1);
    model.ball(up(190), glm::vec3(3.4f), {colours[2]});
}

// The hull is made of 111 slices, each with the breadth from beam_at. Here length is the whole
// ship, so a place at + length * f belongs to the slice with part = 2 * f. Slices are 3.8 wide and
// length / 110 apart, so the hull is closed while length is at most 418.
void make_ship(Model& model, const Plot& plot, const Colours& colours)
{ // under sail, its bow to the right
    const float length = float(plot.width) * cell_size - 24, middle = float(plot.width) * cell_size / 2,
                y = float(plot.depth) * cell_depth - 62;
    // The exponent 2.6 makes the sides fuller than an ellipse: halfway to an end the beam is still
    // about 42 of 46. A negative base with a broken exponent gives no number, hence abs, and max
    // keeps rounding from sending a negative value to sqrt. At both tips the beam is 0.
    const auto beam_at = [&](float part) { return 46 * std::sqrt(glm::max(0.0f, 1 - std::pow(glm::abs(part), 2.6f))); };
    for (int i = 0; i <= 110; ++i) {
        const float part = float(i) / 55 - 1, beam = beam_at(part), x = middle + part * length / 2;
        // The sides are 34 high amidships, 54 at the bow and 70 at the stern, where 16 are added.
        const float rise = 34 + 20 * part * part + (part < -0.55f ? 16.0f : 0.0f);
        model.block({x - 1.9f, y - beam, 0}, {x + 1.9f, y + beam, rise - 12}, {toned(colours[0], 0.5f), planks_lying});
        for (const float side : {-1.0f, 1.0f}) {
            const float edge = y + side * beam;
            model.block({x - 1.9f, edge - 3, 0}, {x + 1.9f, edge + 3, rise}, {colours[0], planks_lying});
            model.block({x - 1.9f, edge - 3.6f, rise - 9}, {x + 1.9f, edge + 3.6f, rise - 4}, {colours[1]});
        }
    }
    // From -0.44 to -0.28 of the whole length is part -0.88 to -0.56, so the cabin stands wholly
    // within the raised stern, which ends at -0.55.
    model.block({middle - length * 0.44f, y - 24, 30}, {middle - length * 0.28f, y + 26, 66},
                {colours[0], planks_upright});
    for (const float at : {-0.4f, -0.33f})
        model.box({middle + length * at, y + 27, 48}, {9, 3, 11}, {{0.98f, 0.86f, 0.5f}, nullptr, true});
    // Sets up a mast with its yard, one sail and a flag. The yard starts half its width to the
    // left and leans 90 degrees, so it lies level and centred on the mast.
    const auto add_mast = [&](float at, float height, float width) {
        const glm::vec3 foot{middle + length * at, y, 20};
        model.drum(foot, 4, height, {toned(colours[0], -0.6f)}, 2.6f);
        model.drum(foot + glm::vec3(-width / 2, 6, height * 0.88f), 2, width, {toned(colours[0], -0.6f)}, 2,
                   leaning(90));
        for (int i = 0; i < 12; ++i) { // the sail bellies out towards the viewer
            const float part = (float(i) + 0.5f) / 12, belly = 12 * std::sin(half_turn * part);
            const float half = width * (0.44f + 0.07f * (1 - part));
            // The strips climb from 0.34 of the height to the yard at 0.88. Each is 0.05 of the
            // height tall but only 0.045 above the last, so no gaps show: on the mast of 150 that
            // is 7.5 against 6.75.
            model.box(foot + glm::vec3(0, 6 + belly, height * (0.34f + 0.54f * part)), {half * 2, 3, height * 0.05f},
                      {i % 6 == 2 ? colours[1] : colours[2]});
        }
        model.box(foot + glm::vec3(9, 0, height + 1), {18, 2, 9}, {colours[1]});
    };
    add_mast(-0.14f, 150, 92);
    add_mast(0.2f, 128, 74);
    model.drum({middle + length * 0.46f, y, 46}, 2.4f, 46, {toned(colours[0], -0.6f)}, 1.4f, leaning(62));
}

// Each of the sixteen panels is one piece of wall and fourteen flat pieces of roof that shrink
// towards the peak. The opening is then laid over the front of the wall, and the pole set in the
// peak.
void make_tent(Model& model, const Plot& plot, const Colours& colours)
{ // a round pavilion with its flap open
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 68, 0};
    const float radius = foot.x * 0.82f, wall = radius * 0.62f;
    // Must stay even: the colours alternate by i % 2, and with an odd number the last panel would
    // match the first beside it.
    constexpr int panels = 16;
    for (int i = 0; i < panels; ++i) {
        const float angle = half_turn * 2 * (float(i) + 0.5f) / panels;
        const Finish cloth{colours[i % 2]};
        const glm::vec3 way{std::cos(angle), std::sin(angle), 0};
        // A panel covers 22.5 degrees, and at 0.93 of the radius that takes a width of about 0.37
        // radius; 0.4 lets neighbours overlap. The added 90 degrees turn the wide side across the
        // way outwards.
        model.box(foot + way * radius * 0.93f, {radius * 0.4f, 5, wall}, cloth, spun(glm::degrees(angle) + 90));
        for (int ring = 0; ring < 14; ++ring) {
            // The roof begins at 1.06 of the radius, so its eaves hang over the wall.
            const float part = float(ring) / 14, out = radius * 1.06f * (1 - part);
            // With the power 1.25 the roof rises gently at the eaves and more steeply towards the
            // peak, like hanging cloth. The last ring, at 13/14, lies about 0.71 radius above the
            // wall, so the pole, which starts at 0.7, is rooted in it.
            model.box(foot + way * out + glm::vec3(0, 0, wall + radius * 0.78f * std::pow(part, 1.25f)),
                      {glm::max(out * 0.41f, 2.0f), radius * 0.12f, 5}, cloth, spun(glm::degrees(angle) + 90));
        }
    }
    // Slightly thicker than the wall, 6 against 5 at the same distance, so the dark opening shows
    // in front of it.
    model.box(foot + glm::vec3(0, radius * 0.93f, 0), {radius * 0.5f, 6, wall * 0.86f}, {{0.3f, 0.22f, 0.26f}});
    for (const float side : {-1.0f, 1.0f})
        model.box(foot + glm::vec3(side * radius * 0.29f, radius * 0.97f, 0), {radius * 0.12f, 6, wall * 0.9f},
                  {toned(colours[1], 0.5f)});
    model.drum(foot + glm::vec3(0, 0, wall + radius * 0.7f), 2, 26, {colours[2]}, 1.4f);
    model.box(foot + glm::vec3(9, 0, wall + radius * 0.7f + 16), {17, 2, 9}, {colours[0]});
}

// Three stems, the outer ones leaning outwards by about 12 and 13 degrees, fork until their
// branches are short. The seed comes from the variant, so the two variants grow differently.
void make_coral(Model& model, const Plot& plot, const Colours& colours)
{
    Dice dice(uint32_t(plot.variant) + 210);
    // The lambda receives itself as self, since it can't call itself by its own name.
    const auto branch = [&](auto&& self, glm::vec3 from, float lean, float size) -> void {
        const glm::mat3 turn = leaning(lean) * tipped(dice(-16, 16));
        model.drum(from, size * 0.24f, size, {toned(colours[0], dice(-0.5f, 0.3f))}, size * 0.19f, turn);
        // The third column of turn is where the upright axis points after turning, so this is the
        // drum's far end. The children start there, and the ball, wider than the drum's tip, hides
        // the joint.
        const glm::vec3 end = from + turn[2] * size;
        model.ball(end, glm::vec3(size * 0.22f), {toned(colours[0], 0.8f)});
        // Ends the recursion. A stem of 13 to 17 passes, its children at 9.4 to 12.2 pass too, and
        // the next at 6.7 to 8.8 do not. So each stem has 1 + 2 + 4 = 7 pieces; a first size above
        // about 17.4 would add another generation.
        if (size > 9)
            for (const float side : {-1.0f, 1.0f}) self(self, end, lean + side * dice(20, 38), size * 0.72f);
    };
    for (const float x : {19.0f, 31.0f, 42.0f}) branch(branch, {x, 64 + dice(-8, 8), 0}, (x - 30) * 1.1f, dice(13, 17));
}

// Three finds lie side by side, 17 apart, each moved a little by the dice.
void make_shells(Model& model, const Plot& plot, const Colours& colours)
{
    Dice dice(uint32_t(plot.variant) + 230);
    for (int shell = 0; shell < 3; ++shell) {
        const glm::vec3 at{12 + 17 * float(shell) + dice(-3, 3), dice(40, 84), 0};
        const Colour colour = toned(colours[shell % 2], dice(-0.2f, 0.5f));
        // Makes the second find the starfish in variant 0 and the third in variant 1. This fits
        // the two variants in the table; a third variant would match no find.
        if (shell == 1 + plot.variant) { // a starfish
            for (int arm = 0; arm < 5; ++arm)
                model.drum(at + glm::vec3(0, 0, 1.5f), 3.2f, 10, {colour}, 1, spun(72 * float(arm) + 10) * leaning(88));
        } else {
            // Six ribs side by side, 1.9 apart and longest in the middle, 5.75 against 4.75 at the
            // edges, give the rounded outline.
            for (int rib = 0; rib < 6; ++rib)
                model.ball(at + glm::vec3(1.9f * (float(rib) - 2.5f), 0, 2),
                           {1.7f, 6 - 0.5f * glm::abs(float(rib) - 2.5f), 3}, {toned(colour, rib % 2 ? 0.3f : -0.3f)});
        }
    }
}

// Pairs of curved ribs, two pairs to a cell, with remains of planking, a leaning mast and torn
// sail. A width of at least 1 gives two ribs or more, so the divisions by ribs - 1 hold.
void make_wreck(Model& model, const Plot& plot, const Colours& colours)
{ // the ribs of a ship that the sand has half swallowed
    const float width = float(plot.width) * cell_size, y = float(plot.depth) * cell_depth - 70;
    const int ribs = plot.width * 2;
    for (int rib = 0; rib < ribs; ++rib) {
        const float x = 22 + (width - 44) * float(rib) / float(ribs - 1), part = 2 * float(rib) / float(ribs - 1) - 1,
                    beam = 62 * std::sqrt(glm::max(0.05f, 1 - part * part * 0.9f));
        // Every third rib is broken off at 42 instead of 66; the ends of the ship rise by 16 more.
        const float height = (rib % 3 == 1 ? 42.0f : 66.0f) + 16 * part * part;
        for (const float side : {-1.0f, 1.0f})
            for (int i = 0; i < 9; ++i) {
                // From 27 to about 103 degrees, the sine grows from 0.45 to 1 and then falls
                // slightly to 0.98, so a rib swells outwards and turns in a little at its top.
                const float up = float(i) / 8, bulge = std::sin(half_turn * (0.15f + 0.42f * up));
                model.box({x, y + side * beam * bulge, height * up}, {8, 9, height / 8 + 3},
                          {toned(colours[0], side < 0 ? -0.5f : 0.2f), planks_upright});
            }
        // Planks reach from this rib to the next, so the last rib has none, and every fourth span
        // is left open. They are laid on the near side, at + beam.
        if (rib < ribs - 1 && rib % 4 != 2)
            for (const float up : {10.0f, 24.0f})
                model.block({x, y + beam * 0.72f, up},
                            {x + (width - 44) / float(ribs - 1) + 4, y + beam * 0.72f + 6, up + 11},
                            {colours[0], planks_lying});
    }
    model.drum({width * 0.42f, y, 0}, 6, 118, {toned(colours[0], -0.4f)}, 4, leaning(-17));
    model.box({width * 0.42f - 24, y + 4, 74}, {56, 3, 26}, {colours[1]}, leaning(-12));
    model.box({width * 0.42f - 6, y + 5, 60}, {20, 3, 18}, {toned(colours[1], -0.4f)}, leaning(-20));
}

// Skull and ribs are placed separately: the skull keeps a fixed place at the left, and the ribs
// share what lies between 128 and 40 short of the right edge. The count is even, so ribs - 1 is
// never 0; a plot 2 wide gets no ribs at all.
void make_behemoth(Model& model, const Plot& plot, const Colours& colours)
{ // the skeleton of something that was once longer than a house; its head to the left
    const float width = float(plot.width) * cell_size, y = float(plot.depth) * cell_depth - 78;
    const Finish bone{colours[0]};
    const int ribs = plot.width * 2 - 4;
    for (int rib = 0; rib < ribs; ++rib) {
        const float part = float(rib) / float(ribs - 1), x = 128 + (width - 168) * part,
                    size = 74 * std::sin(half_turn * (0.24f + 0.68f * part));
        for (int i = 0; i <= 22; ++i) {
            const float angle = half_turn * (0.02f + 0.96f * float(i) / 22);
            // Each rib is an arch of 23 balls from the far side over the top to the near side. The
            // far half is darker, which sets the two sides apart.
            model.ball({x + 5 * std::sin(angle), y - size * std::cos(angle) * 0.9f, size * 1.15f * std::sin(angle)},
                       glm::vec3(4.6f, 5.4f, 5.4f), {toned(colours[0], angle < half_turn / 2 ? -0.7f : 0.1f)});
        }
        // A joint of the spine at 1.18 of the size, just above the arch's top at 1.15.
        model.ball({x + 5, y, size * 1.18f}, {11, 8, 8}, {toned(colours[0], 0.4f)});
    }
    const glm::vec3 skull{66, y + 22, 26};
    model.ball(skull, {44, 34, 27}, {toned(colours[0], 0.2f)});
    model.ball(skull + glm::vec3(-33, 9, -10), {26, 24, 15}, bone);
    model.ball(skull + glm::vec3(-2, 30, 5), {10, 6, 9}, {toned(colours[0], -4)});
    model.ball(skull + glm::vec3(-46, 26, -6), {4, 4, 4}, {toned(colours[0], -3)});
    for (int tooth = 0; tooth < 5; ++tooth)
        model.drum(skull + glm::vec3(-50 + 9 * float(tooth), 30, -27), 1, 11, {toned(colours[0], 0.8f)}, 3.4f);
    for (const float side : {-1.0f, 1.0f})
        model.drum(skull + glm::vec3(12, side * 18, 20), 8, 46, {toned(colours[0], -0.3f)}, 1.5f,
                   leaning(34) * tipped(side * 18));
}

// Plinth, foot, bowl, rim and embers are stacked by height: each begins where the one below ends,
// at 9, 23, 43 and 49. Widths follow the radius.
void make_sunfire(Model& model, const Plot& plot, const Colours& colours)
{ // a bowl of stone, larger than a cart, with the fire of the summer god
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 100, 0};
    const float radius = foot.x * 0.8f;
    model.prism(foot, 8, radius, radius * 0.9f, 9, {toned(colours[0], -0.4f), ashlar});
    model.drum(foot + glm::vec3(0, 0, 9), radius * 0.5f, 14, {colours[0]}, radius * 0.42f);
    model.drum(foot + glm::vec3(0, 0, 23), radius * 0.5f, 20, {colours[0], ashlar}, radius * 0.92f);
    model.drum(foot + glm::vec3(0, 0, 43), radius * 0.98f, 6, {colours[1]});
    model.drum(foot + glm::vec3(0, 0, 49), radius * 0.84f, 1, {toned(colours[2], -1.6f), nullptr, true});
    // The fire starts at 46, below the embers' surface at 49, so its roots are hidden. Its
    // outermost tongues stand 0.8 * 0.52, about 0.42 of the radius, from the middle, well within
    // the embers' 0.84.
    add_fire(model, foot + glm::vec3(0, 0, 46), radius * 0.52f, colours[2]);
}

// The table is stretched to the plot, and the dishes are repeated along it in the order lobster,
// fish, fruit.
void make_feast(Model& model, const Plot& plot, const Colours& colours)
{ // a long table, and on it everything that swims
    const float width = float(plot.width) * cell_size;
    // The step leads from 14 straight to width - 14, so there are two trestles. This needs a width
    // of at least 42; at 28 the step would be 0 and the loop would not end.
    for (float x = 14; x < width; x += width - 28) model.box({x, 66, 0}, {8, 40, 24}, {toned(colours[0], -0.6f)});
    model.block({4, 38, 24}, {width - 4, 94, 29}, {colours[0], planks_lying});
    model.block({4, 46, 29}, {width - 4, 96, 30.5f}, {colours[1]});
    model.block({4, 94, 14}, {width - 4, 97, 30}, {colours[1]});
    for (int place = 0; place < plot.width; ++place) {
        // One dish to a cell, in the middle of it, as long as cell_size is 60; the 60 is written
        // out here and does not follow that constant.
        const glm::vec3 dish{30 + 60 * float(place), 70, 31};
        model.drum(dish, 17, 2, {{0.97f, 0.95f, 0.9f}});
        if (place % 3 == 0) { // a lobster
            for (int i = 0; i < 5; ++i)
                model.ball(dish + glm::vec3(-11 + 5.5f * float(i), 0, 6), glm::vec3(5.2f - 0.5f * float(i), 5, 4),
                           {toned(colours[2], i % 2 ? 0.3f : -0.2f)});
            for (const float side : {-1.0f, 1.0f})
                model.ball(dish + glm::vec3(-15, side * 9, 6), {5, 3.6f, 3}, {colours[2]});
        } else if (place % 3 == 1) { // a fish
            model.ball(dish + glm::vec3(-2, 0, 6), {12, 6, 5}, {{0.52f, 0.68f, 0.78f}});
            model.prism(dish + glm::vec3(12, 0, 3), 3, 7, 4, 5, {{0.45f, 0.6f, 0.72f}});
            model.ball(dish + glm::vec3(-9, 4, 8), glm::vec3(1.6f), {{0.2f, 0.2f, 0.3f}});
        } else { // fruit
            for (int i = 0; i < 4; ++i)
                model.ball(dish + glm::vec3(9 * std::cos(1.6f * float(i)), 7 * std::sin(1.6f * float(i)), 7),
                           glm::vec3(5.4f), {i % 2 ? Colour(0.93f, 0.62f, 0.26f) : Colour(0.62f, 0.76f, 0.36f)});
            model.ball(dish + glm::vec3(0, 0, 13), glm::vec3(5), {colours[2]});
        }
    }
}

// Line and shirts are placed separately but must use the same curve, or the shirts would float
// above the line or hang below it.
void make_clothesline(Model& model, const Plot& plot, const Colours& colours)
{ // shirts without sleeves, in a row
    const float width = float(plot.width) * cell_size, y = 66, height = 56;
    for (const float x : {8.0f, width - 8}) {
        model.drum({x, y, 0}, 2.8f, height + 8, {colours[0]});
        model.box({x, y, height + 4}, {4, 22, 4}, {colours[0], planks_lying});
    }
    for (float x = 8; x < width - 9; x += 6) { // the line sags
        // A parabola, 0 at both posts and 22 / 4 = 5.5 in the middle. Pieces are 7 long at steps
        // of 6, so they overlap.
        const float part = (x - 8) / (width - 16), sag = 22 * part * (1 - part);
        model.box({x + 3, y, height + 2 - sag}, {7, 1.6f, 1.6f}, {toned(colours[0], 1.5f)});
    }
    const int shirts = plot.width * 2 - 1;
    for (int i = 0; i < shirts; ++i) {
        // Each shirt hangs in the middle of its equal share of the line: three shirts hang at 1/6,
        // 1/2 and 5/6. The value of top repeats the sag from the loop above; change both together.
        const float x = 8 + (width - 16) * (float(i) + 0.5f) / float(shirts), part = (x - 8) / (width - 16),
                    top = height + 2 - 22 * part * (1 - part);
        const Colour cloth = toned(colours[1 + i % 2], i % 3 == 1 ? 0.5f : 0.0f);
        model.box({x, y + 2, top - 25}, {19, 3, 19}, {cloth});
        // The straps run from top - 8 to top + 1, so they start inside the shirt, which ends at
        // top - 6, and reach the line.
        for (const float side : {-5.5f, 5.5f}) model.box({x + side, y + 2, top - 8}, {5, 3, 9}, {cloth});
        model.box({x, y + 4, top - 22}, {19, 1, 3}, {toned(cloth, -0.9f)});
    }
}

void make_light_stone(Model& model, const Plot&, const Colours& colours)
{ // let into the floor; it rings when one treads on it
    const glm::vec3 middle{30, 50, 0};
    model.drum(middle, 26, 2, {toned(colours[1], -0.8f)});
    model.drum(middle + glm::vec3(0, 0, 2), 23, 1.5f, {colours[1]});
    model.drum(middle + glm::vec3(0, 0, 3.5f), 18, 1, {colours[0], nullptr, true});
    model.drum(middle + glm::vec3(0, 0, 4.5f), 11, 1, {toned(colours[0], 1.6f), nullptr, true});
    model.drum(middle + glm::vec3(0, 0, 5.5f), 4, 1, {toned(colours[0], 3), nullptr, true});
    model.halo(middle, 60, colours[0]);
}

} // namespace

// The makers read their colours by position, so the order of the names here matters: in the
// desert-tent the first two alternate from panel to panel, and in the clothesline the second and
// third from shirt to shirt. The variants of coral and shells are those their makers turn into
// seeds.
Crafts summer()
{
    using enum Craft::Spread;
    using enum Craft::Shadow;
    return {
        {"minaret", {.make = make_minaret, .colours = {"walls", "dome", "knob"}, .shadow = around}},
        {"summer-ship", {.make = make_ship, .colours = {"boards", "trim", "sails"}, .spread = whole, .shadow = none}},
        {"desert-tent",
         {.make = make_tent, .colours = {"cloth", "stripes", "pole"}, .spread = whole, .shadow = around}},
        {"coral", {.make = make_coral, .colours = {"coral"}, .variants = 2}},
        {"shells", {.make = make_shells, .colours = {"shells", "others"}, .variants = 2, .walk = Walk::unchanged}},
        {"wreck", {.make = make_wreck, .colours = {"boards", "sail"}, .spread = whole}},
        {"behemoth", {.make = make_behemoth, .colours = {"bones"}, .spread = whole}},
        {"sunfire", {.make = make_sunfire, .colours = {"stone", "rim", "flame"}, .spread = whole}},
        {"clothesline", {.make = make_clothesline, .colours = {"wood", "shirts", "others"}, .spread = whole}},
        {"light-stone",
         {.make = make_light_stone,
          .colours = {"light", "rim"},
          .shadow = none,
          .walk = Walk::unchanged,
          .flat = true}},
        {"feast", {.make = make_feast, .colours = {"wood", "cloth", "shellfish"}, .spread = whole}},
    };
}
