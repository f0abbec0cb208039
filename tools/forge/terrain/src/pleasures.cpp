// What stands in the secret places: picnics, a festival, an amusement park, and a house that waits under its sheets.
#include "chance.h"
#include "relief.h"
#include "things.h"
#include <numbers>

namespace {

// Builds the models of the leisure pieces and offers them through one table of named recipes.
// pleasures() pairs a name with a make function and a list of colour names; the make function then
// adds blocks, boxes, drums and balls to the Model it is given, most of them placed by the size of
// the Plot. The functions share no changing state, so none depends on another having run. What
// ties them to the table is position: colours[n] stands for entry n of the row's list, counted
// from 0. Angles come in two units: full_turn is in radians for std::cos and std::sin, while spun,
// leaning and tipped take degrees.
constexpr float full_turn = 2 * std::numbers::pi_v<float>;

void make_picnic(Model& model, const Plot& plot, const Colours& colours)
{ // a checked cloth, and more lunch than people
    const float width = float(plot.width) * cell_size, depth = float(plot.depth) * cell_depth, square = 20;
    // The limits stop a little short of the cloth's edge, so the last row and column, which
    // glm::min cuts to fit, never shrink to slivers: a column is at least 2 wide and a row at
    // least 4 deep.
    for (float y = 10; y < depth - 14; y += square * 1.6f)
        for (float x = 6; x < width - 8; x += square)
            model.block({x, y, 0}, {glm::min(x + square, width - 6), glm::min(y + square * 1.6f, depth - 10), 1.5f},
                        {colours[int(x / square + y / square / 1.6f) % 2]});
    // The seed comes from the plot's size alone, so two picnics of equal size start from the same
    // dice, and a rebuilt one does too.
    Dice dice(uint32_t(plot.width * 7 + plot.depth));
    for (int i = 0; i < plot.width * plot.depth; ++i) {
        // One lunch per cell, counted along the width first. On a plot 2 wide, i = 3 is column 1,
        // row 1, which puts the box at 90, 146. The steps of 60 and 100 are written out here, not
        // taken from cell_size and cell_depth.
        const glm::vec3 at{30 + 60 * float(i % plot.width), 46 + 100 * float(i / plot.width), 2};
        model.box(at, {34, 42, 9}, {toned(colours[2], -0.8f)}, spun(dice(-9, 9)));
        model.box(at + glm::vec3(0, 0, 8), {28, 34, 2.5f}, {{0.97f, 0.96f, 0.90f}}, spun(dice(-9, 9)));
        // Six bites make two rows of three: bite % 3 picks the column and with it the colour, so
        // the back and front rows match.
        for (int bite = 0; bite < 6; ++bite)
            model.ball(at + glm::vec3(-9 + 9 * float(bite % 3), bite < 3 ? -8 : 9, 12), glm::vec3(4.6f),
                       {bite % 3 == 0   ? Colour(0.92f, 0.45f, 0.36f)
                        : bite % 3 == 1 ? Colour(0.52f, 0.72f, 0.38f)
                                        : Colour(0.96f, 0.82f, 0.42f)});
    }
    model.drum({width - 16, depth - 34, 2}, 9, 13, {{0.36f, 0.47f, 0.60f}}, 8);
    model.drum({width - 16, depth - 34, 15}, 5, 3, {{0.36f, 0.47f, 0.60f}}, 2);
}

void make_festoon(Model& model, const Plot& plot, const Colours& colours)
{ // paper lanterns on a rope between two poles
    const float width = float(plot.width) * cell_size, y = 58, high = 104;
    for (const float x : {4.0f, width - 4}) model.drum({x, y, 0}, 3, high + 8, {toned(colours[0], -0.4f)}, 2.4f);
    for (float x = 0; x < width; x += 10) {
        // Runs from -1 to 1 over 60 units, and its square makes the sag: the rope is at 102 where
        // x is 0 or 60 and dips to 94 at x = 30.
        const float part = std::fmod(x, 60) / 30 - 1;
        // The piece is laid flat by leaning(90), and at 10.6 long it overlaps the next one, which
        // starts 10 further on, so the rope shows no gaps.
        model.drum({x, y, high - 10 + 8 * part * part}, 1.1f, 10.6f, {colours[0]}, 1.1f, leaning(90));
    }
    for (int i = 0; i < plot.width * 2; ++i) {
        // Lanterns stand 30 apart, half the length of one sag, at 15, 45, 75 and so on. There part
        // is -0.5 or 0.5, so the rope is equally high above them and one height for top does for
        // all.
        const glm::vec3 top{15 + 30 * float(i), y + 1, high - 14};
        const Colour paper = colours[1 + i % 2];
        model.ball(top + glm::vec3(0, 0, -11), {9, 9, 11}, {paper, nullptr, true});
        // Three hoops hug the paper. The ball is 9 wide at its middle and about 7.5 wide 6 units
        // above or below it, so radii of 9.3 and 7.6 just break the surface. The comparison with
        // -11 is exact, as up holds that very literal.
        for (const float up : {-17.0f, -11.0f, -5.0f})
            model.drum(top + glm::vec3(0, 0, up), up == -11 ? 9.3f : 7.6f, 1, {toned(paper, -0.9f), nullptr, true});
        model.drum(top + glm::vec3(0, 0, -2), 4, 3, {toned(colours[0], -1)});
        model.halo(top + glm::vec3(0, 0, -11), 34, paper);
    }
}

void make_drum_tower(Model& model, const Plot& plot, const Colours& colours)
{ // a stage of timber, a great drum on top of it
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 74, 0};
    // The posts stand at half to either side of foot, and the braces, floor, cloth, lanterns and
    // roof are all measured from it, so the tower widens with the plot while floor and roof keep
    // their heights.
    const float half = foot.x - 18, floor = 74, roof = 168;
    for (const float side : {-half, half})
        for (const float back : {-44.0f, 44.0f}) model.box(foot + glm::vec3(side, back, 0), {9, 9, roof}, {colours[0], planks_upright});
    // Two braces that cross: the one with turn = 1 starts at the left post and leans right, the
    // other mirrors it. At 62 degrees a length of 2.1 * half covers about 1.85 * half sideways,
    // nearly the whole gap of 2 * half.
    for (const float turn : {-1.0f, 1.0f})
        model.drum(foot + glm::vec3(-half * turn, 45, 4), 2.6f, half * 2.1f, {toned(colours[0], -0.4f)}, 2.6f,
                   leaning(turn * 62));
    model.box(foot + glm::vec3(0, 0, floor - 6), {half * 2 + 30, 122, 7}, {toned(colours[0], 0.3f), planks_lying});
    // Starting at -half - 12 makes the strip number in the colour index begin at 0, so it never
    // goes negative and the two colours take turns. The strips hang at y = 61, the front edge of a
    // floor that is 122 deep.
    for (float x = -half - 12; x < half + 12; x += 12) // a cloth around the floor
        model.box(foot + glm::vec3(x + 6, 61, floor - 26), {12, 2, 22}, {colours[int((x + half + 12) / 12) % 2 ? 1 : 2]});
    model.drum(foot + glm::vec3(0, 14, floor + 24), 24, 34, {toned(colours[1], -0.3f)}, 24, tipped(90));
    // The pale skin is a second, thinner drum pushed through the first: the body ends at 14 + 34 =
    // 48, the skin at 22 + 30 = 52, so 4 units of it show at the front inside a darker rim.
    model.drum(foot + glm::vec3(0, 22, floor + 24), 21, 30, {{0.98f, 0.94f, 0.84f}}, 21, tipped(90));
    model.box(foot + glm::vec3(0, 0, floor), {30, 24, 9}, {toned(colours[0], -0.8f)});
    // Five lanterns, from -half to half in steps of half / 2. Adding half / 2 twice to -half gives
    // exactly 0 in floating point, so the test x == 0 finds the middle one and gives it its own
    // colour.
    for (float x = -half; x <= half; x += half / 2) {
        model.ball(foot + glm::vec3(x, 52, roof - 12), {7, 7, 9}, {colours[x == 0 ? 2 : 1], nullptr, true});
        model.halo(foot + glm::vec3(x, 52, roof - 12), 30, colours[1]);
    }
    model.prism(foot + glm::vec3(0, 0, roof), 4, half * 1.62f, 12, 40, {colours[3], shingles}, spun(45));
    model.ball(foot + glm::vec3(0, 0, roof + 44), glm::vec3(6), {{0.90f, 0.70f, 0.24f}});
}

void make_goldfish(Model& model, const Plot&, const Colours& colours)
{
    const glm::vec3 foot{30, 58, 0};
    model.drum(foot, 25, 15, {colours[0], planks_upright}, 27);
    model.drum(foot + glm::vec3(0, 0, 15), 24, 0.8f, {colours[1]});
    for (int i = 0; i < 5; ++i) {
        // The fish lie 72 degrees apart. The 0.06 turns the ring by 21.6 degrees, and the spin of
        // 80 sets the first body about 58 degrees off the line from the middle, so the fish seem
        // to circle and not to point outwards.
        const float angle = full_turn * (float(i) / 5 + 0.06f);
        const glm::vec3 at = foot + glm::vec3(14 * std::cos(angle), 15 * std::sin(angle), 16);
        model.ball(at, {4.6f, 3, 1.2f}, {colours[2]}, spun(float(i) * 72 + 80));
        // The tail's offset goes through the same spin as the body, which keeps it on the body's
        // end whichever way the fish is turned.
        model.ball(at + spun(float(i) * 72 + 80) * glm::vec3(5, 0, 0), {2.4f, 3.4f, 0.8f}, {toned(colours[2], 0.8f)});
    }
}

void make_moon_glade(Model& model, const Plot& plot, const Colours& colours)
{ // the full moon, as the water sees it
    const glm::vec3 middle{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth / 2, 0};
    const float radius = middle.x * 0.74f;
    // Lengths along y are divided by foreshortening, here and for the seas, so that the slanted
    // view shows a round moon and not a flattened one. The middle lies at height 0, so only the
    // upper half of the ball stands above the ground.
    model.ball(middle, {radius, radius / foreshortening, 8}, {colours[0], nullptr, true});
    // A sea is x, y and radius, as shares of the moon's radius. The first is spelled out as
    // glm::vec3 because the list takes its element type from it; with bare braces throughout it
    // wouldn't compile. They sit 3 higher than the moon with the same half height of 8, so they
    // show on top of it.
    for (const glm::vec3 sea : {glm::vec3(-0.3f, -0.2f, 0.24f), {0.25f, 0.3f, 0.3f}, {0.34f, -0.36f, 0.15f}})
        model.ball(middle + glm::vec3(sea.x * radius, sea.y * radius / foreshortening, 3),
                   {sea.z * radius, sea.z * radius / foreshortening, 8}, {toned(colours[0], -0.5f), nullptr, true});
    for (int i = 0; i < 7; ++i) // its light breaks on small waves
        model.box(middle + glm::vec3((i % 2 ? 7.0f : -6.0f) * float(i % 3), (radius + 12 + 9 * float(i)) / foreshortening, 0),
                  {radius * (1.1f - 0.13f * float(i)), 4, 0.5f}, {toned(colours[0], -0.4f), nullptr, true});
    model.halo(middle, radius * 2, colours[0]);
}

void make_moon_offering(Model& model, const Plot&, const Colours& colours)
{ // dumplings in a pile, and silver grass
    const glm::vec3 foot{34, 62, 0};
    model.box(foot, {26, 30, 20}, {colours[0], planks_upright});
    model.box(foot + glm::vec3(0, 0, 20), {38, 44, 4}, {toned(colours[0], 0.6f)});
    // The layers are squares of 3, 2 and 1 to a side, so 9 + 4 + 1 = 14 dumplings. Taking off row
    // / 2 centres a layer over foot: x offsets are -9, 0, 9 at the bottom and -4.5, 4.5 above, so
    // a dumpling rests over the gap between four others.
    for (int layer = 0; layer < 3; ++layer)
        for (int i = 0; i < (3 - layer) * (3 - layer); ++i) {
            const float row = float(2 - layer);
            // The first height of 29 is the table top at 24 plus a radius of 4.9. A layer rises by
            // only 8, less than the 9.8 across a ball, so the pile sinks into itself a little.
            model.ball(foot + glm::vec3(9 * (float(i % (3 - layer)) - row / 2), 11 * (float(i / (3 - layer)) - row / 2),
                                        29 + 8 * float(layer)),
                       glm::vec3(4.9f), {colours[1]});
        }
    for (int i = 0; i < 6; ++i) {
        const float lean = -26 + 8 * float(i);
        // way is the direction of the leaning stalk, found by turning a vector that points
        // straight up. The head sits 68 along it, just past the end of a stalk 66 long, and must
        // use the same lean or it would float off beside it.
        const glm::vec3 root{9, 64, 0}, way = leaning(lean) * glm::vec3(0, 0, 1);
        model.drum(root, 1.1f, 66, {toned(colours[2], -0.9f)}, 0.6f, leaning(lean));
        // The head leans half as much again as its stalk and so appears to droop: a stalk at -26
        // carries a head at -39.
        model.ball(root + way * 68.0f, {3.2f, 3.2f, 12}, {toned(colours[2], 0.9f)}, leaning(lean * 1.5f));
    }
}

void make_frozen_star(Model& model, const Plot& plot, const Colours& colours)
{ // fell asleep and out of the sky
    const float size = plot.variant ? 0.78f : 1.0f;
    // The middle is as high as a ray is long, 32 * size, so no ray can reach below the ground
    // whatever the tilt of the star.
    const glm::vec3 middle{30, 62, 32 * size};
    for (int ray = 0; ray < 5; ++ray) {
        const glm::mat3 turn = leaning(72 * float(ray) + (plot.variant ? 14.0f : -6.0f));
        // In turn * spun(45) the spin comes first, about the ray's own axis, and then the ray
        // leans into place. The other way round, the rays would swing out of the flat star they
        // form.
        model.prism(middle, 4, 12 * size, 0.4f, 32 * size, {toned(colours[0], 0.35f * float(ray % 2))}, turn * spun(45));
    }
    model.ball(middle + glm::vec3(0, 3, 0), glm::vec3(12, 10, 12) * size, {toned(colours[0], 0.9f)});
    for (const float side : {-4.5f, 4.5f}) // its eyes are shut
        model.box(middle + glm::vec3(side, 13 * size, 0), {5, 2, 1.6f}, {toned(colours[0], -3)});
    model.ball({30, 64, 0}, {24, 22, 4}, {{0.93f, 0.95f, 0.97f}});
    model.halo(middle, 62 * size, colours[1]);
}

void make_great_kotatsu(Model& model, const Plot& plot, const Colours& colours)
{ // a warm table as large as a house, with mandarins to match
    const float width = float(plot.width) * cell_size, middle = width / 2, depth = float(plot.depth) * cell_depth,
                y = depth / 2 + 12, high = 58;
    model.block({8, 26, 0}, {width - 8, depth - 4, 12}, {colours[0]});
    model.block({20, 44, 12}, {width - 20, depth - 24, 34}, {toned(colours[0], 0.2f)});
    model.block({30, 58, 34}, {width - 30, depth - 40, high}, {toned(colours[0], 0.35f)});
    // A stripe is 12 wide and starts before width - 20, so it ends before width - 8, the edge of
    // the lowest layer.
    for (float x = 26; x < width - 20; x += 36) {
        // The stripes begin 2 earlier in y and rise 1 higher than the quilt layer they cross, so
        // they cover it and don't share a face with it.
        model.block({x, 24, 0}, {x + 12, depth - 3, 13}, {colours[1]});
        model.block({x, 42, 12}, {x + 12, depth - 22, 35}, {colours[1]});
    }
    model.block({22, 50, high}, {width - 22, depth - 34, high + 9}, {colours[2], planks_lying});
    model.drum({middle, y, high + 9}, 34, 10, {toned(colours[2], -1.2f)}, 50);
    const Colour peel{0.96f, 0.58f, 0.18f};
    for (int layer = 0; layer < 3; ++layer)
        for (int i = 0; i < (layer == 2 ? 1 : 6 - 2 * layer); ++i) {
            const float angle = full_turn * float(i) / float(6 - 2 * layer), out = layer == 2 ? 0 : 28.0f - 12 * float(layer);
            // The lowest fruits have their middle at 58 + 32 = 90 and reach 15 down to 75,
            // slightly inside the bowl, whose rim is at 58 + 9 + 10 = 77.
            const glm::vec3 at{middle + out * std::cos(angle), y + out * 1.1f * std::sin(angle), high + 32 + 22 * float(layer)};
            model.ball(at, glm::vec3(17, 17, 15), {toned(peel, 0.2f * float(i % 2))});
            model.ball(at + glm::vec3(0, 0, 15), glm::vec3(2.6f), {{0.36f, 0.55f, 0.28f}});
        }
}

void make_flying_futon(Model& model, const Plot& plot, const Colours& colours)
{ // somebody said it, and off it went
    const float middle = float(plot.width) * cell_size / 2;
    for (int i = 0; i < 16; ++i) {
        // The quilt is cut into 16 slices that follow nine tenths of a sine wave while climbing 20
        // in all. They are 84 / 15 = 5.6 apart and 7 wide, so neighbours overlap and the steps
        // read as one bent cloth.
        const float part = float(i) / 15, wave = 8 * std::sin(part * full_turn * 0.9f);
        const glm::vec3 at{middle - 42 + 84 * part, 60, 52 + wave + 20 * part};
        model.box(at, {7, 74, 11}, {colours[0]});
        model.box(at + glm::vec3(0, 0, 10), {7, 58, 3}, {toned(colours[0], i % 4 < 2 ? 0.7f : 0.2f)});
    }
    model.ball({middle + 34, 60, 92}, {13, 24, 8}, {colours[1]});
    for (int gust = 0; gust < 3; ++gust)
        model.drum({middle - 60, 52 + 12 * float(gust), 26 + 12 * float(gust)}, 1.6f, 26, {toned(colours[1], -0.3f)}, 0.6f,
                   leaning(86));
}

void make_can_and_mandarin(Model& model, const Plot& plot, const Colours& colours)
{ // a metal can; on it, for reasons of language, a mandarin
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 46, 0};
    const float radius = foot.x * 0.62f, height = radius * 2.5f;
    model.drum(foot, radius - 3, 4, {toned(colours[0], -0.6f)}, radius);
    model.drum(foot + glm::vec3(0, 0, 4), radius, height, {colours[0]});
    // The painted band is 0.6 wider than the can, so that it lies over the metal; with equal radii
    // the two surfaces would coincide.
    model.drum(foot + glm::vec3(0, 0, height * 0.3f), radius + 0.6f, height * 0.46f, {colours[1]});
    model.drum(foot + glm::vec3(0, 0, height + 4), radius, 4, {toned(colours[0], 0.6f)}, radius - 4);
    // The lid ends at height + 8. The fruit's middle is 0.7 * radius above that and its half
    // height is 0.74 * radius, so it sinks in slightly and never hovers. With a radius of 50 that
    // is 35 up and 37 down, 2 units deep.
    model.ball(foot + glm::vec3(0, 0, height + 8 + radius * 0.7f), glm::vec3(radius * 0.86f, radius * 0.86f, radius * 0.74f),
               {{0.96f, 0.58f, 0.18f}});
    model.ball(foot + glm::vec3(0, 0, height + 8 + radius * 1.42f), glm::vec3(4), {{0.36f, 0.55f, 0.28f}});
    model.ball(foot + glm::vec3(7, 0, height + 9 + radius * 1.48f), {8, 4, 1.6f}, {{0.44f, 0.66f, 0.34f}}, leaning(-16));
}

void make_big_wheel(Model& model, const Plot& plot, const Colours& colours)
{ // turns when somebody laughs: so far it hasn't
    const float middle = float(plot.width) * cell_size / 2, y = float(plot.depth) * cell_depth - 60;
    const float radius = middle - 34;
    // The hub is 40 higher than the wheel's radius to leave room for the lowest cabin. Its floor
    // comes at 40 - 8 - 16 = 16, clear of the platform, which is 8 high.
    const glm::vec3 hub{middle, y, radius + 40};
    for (const float side : {-1.0f, 1.0f})
        model.drum({middle + side * radius * 0.62f, y + 12, 0}, 5, (radius + 42) * 1.12f, {toned(colours[0], -0.3f)}, 4,
                   leaning(-side * 24.5f));
    // The rim is 48 straight rods, 7.5 degrees apart. One step is about 0.131 * radius long, so
    // rods of 0.14 overlap. The chord to the next point lies at 90 + 3.75 degrees to the spoke,
    // hence the 94.
    for (int i = 0; i < 48; ++i)
        model.drum(hub + leaning(7.5f * float(i)) * glm::vec3(0, 0, radius), 3.2f, radius * 0.14f, {colours[0]}, 3.2f,
                   leaning(7.5f * float(i) + 94));
    for (int spoke = 0; spoke < 12; ++spoke)
        model.drum(hub, 1.6f, radius, {toned(colours[0], 0.4f)}, 1.6f, leaning(30 * float(spoke)));
    model.drum(hub + glm::vec3(0, 14, 0), 14, 14, {colours[1]}, 14, tipped(90));
    for (int cabin = 0; cabin < 12; ++cabin) {
        // The lean applies to the vector along the spoke alone, and the shift of 10 forward and 8
        // down is added afterwards. Cabins therefore hang upright all round the wheel, at the same
        // 30 degree steps as the spokes.
        const glm::vec3 at = hub + leaning(30 * float(cabin)) * glm::vec3(0, 0, radius) + glm::vec3(0, 10, -8);
        const Colour paint = colours[1 + cabin % 3];
        model.drum(at + glm::vec3(0, 0, -16), 10, 11, {paint}, 13);
        model.drum(at + glm::vec3(0, 0, -5), 11, 8, {toned(paint, -2.4f)});
        model.drum(at + glm::vec3(0, 0, 3), 14, 7, {paint}, 2);
    }
    model.box({middle, y + 20, 0}, {radius * 0.9f, 44, 8}, {toned(colours[0], -0.6f), planks_lying});
}

void make_roundabout(Model& model, const Plot& plot, const Colours& colours)
{ // with frogs instead of horses
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth * 0.54f, 0};
    const float radius = foot.x - 12, roof = 92;
    model.drum(foot, radius, 9, {toned(colours[2], -0.3f), planks_lying});
    model.drum(foot + glm::vec3(0, 0, 9), radius * 0.3f, roof - 9, {colours[0]});
    for (int i = 0; i < 8; ++i) {
        // The half step puts the first pole at 22.5 degrees, so none stands exactly in front of or
        // behind the central column.
        const float angle = full_turn * (float(i) + 0.5f) / 8;
        const glm::vec3 at = foot + glm::vec3(std::cos(angle), std::sin(angle), 0) * radius * 0.78f;
        model.drum(at + glm::vec3(0, 0, 9), 1.8f, roof - 9, {colours[2]});
        // Neighbours ride at 30 and 39, as if caught in mid-gallop. The frog is moved but not
        // turned, so its eyes face the front wherever on the ring it sits.
        const glm::vec3 frog = at + glm::vec3(0, 0, 30 + 9 * float(i % 2));
        model.ball(frog, {13, 12, 9}, {{0.42f, 0.68f, 0.36f}});
        for (const float eye : {-5.0f, 5.0f}) {
            model.ball(frog + glm::vec3(eye, 6, 9), glm::vec3(3.6f), {{0.50f, 0.76f, 0.42f}});
            model.ball(frog + glm::vec3(eye, 9, 10), glm::vec3(1.6f), {{0.15f, 0.12f, 0.18f}});
        }
    }
    // Has to stay even: the colours alternate with i % 2, and with an odd count the last wedge
    // would have the colour of the first.
    const int stripes = 16;
    model.drum(foot + glm::vec3(0, 0, roof), radius + 6, 9, {colours[1]});
    for (int i = 0; i < stripes; ++i) {
        const float from = full_turn * float(i) / stripes, to = full_turn * float(i + 1) / stripes, high = 46;
        const glm::vec3 low = foot + glm::vec3(0, 0, roof + 9), top = low + glm::vec3(0, 0, high);
        const auto rim = [&](float angle) { return glm::vec3(std::cos(angle), std::sin(angle), 0) * (radius + 6); };
        const glm::vec3 a = rim(from), b = rim(to), out = glm::normalize(a + b);
        // A wedge of the roof is the space inside four planes: the flat underside, the slope, and
        // two upright cuts through the axis at from and to. The slope holds both rim points and
        // meets the axis at 46 * cos(11.25), about 45.1, for all 16 wedges, so they close in one
        // point. The cuts' normals have opposite signs because they face out of the wedge on
        // either side; swapping one would leave the wrong space.
        model.solid({{{0, 0, -1}, -low.z},
                     plane_through(low + a, glm::vec3(out.x * high, out.y * high, radius + 6)),
                     plane_through(low, {a.y, -a.x, 0}),
                     plane_through(low, {-b.y, b.x, 0})},
                    {foot.x - radius - 6, foot.y - radius - 6, low.z}, {foot.x + radius + 6, foot.y + radius + 6, top.z},
                    {colours[i % 2]});
    }
    model.ball(foot + glm::vec3(0, 0, roof + 58), glm::vec3(7), {{0.90f, 0.70f, 0.24f}});
}

void make_peel(Model& model, const Plot&, const Colours& colours)
{ // of a banana: everybody sees it, and everybody steps on it
    const glm::vec3 middle{30, 58, 3};
    for (int i = 0; i < 4; ++i) {
        const glm::mat3 turn = spun(90 * float(i) + 24);
        // Place and shape share one turn, so the long side of the strip points away from the
        // middle on all four sides.
        model.ball(middle + turn * glm::vec3(11, 0, -1), {12, 6, 2}, {toned(colours[0], i % 2 ? 0.6f : 0)}, turn);
    }
    model.drum(middle, 4, 9, {toned(colours[0], -0.6f)}, 2);
}

void make_shaved_ice(Model& model, const Plot& plot, const Colours& colours)
{ // a bowl for a giant, on the hottest floor of all
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth * 0.56f, 0};
    const float radius = foot.x - 16;
    model.drum(foot, radius * 0.46f, 10, {toned(colours[2], -0.3f)}, radius * 0.3f);
    model.drum(foot + glm::vec3(0, 0, 10), radius * 0.42f, 42, {colours[2]}, radius);
    model.drum(foot + glm::vec3(0, 0, 52), radius + 3, 5, {toned(colours[2], 0.8f)});
    constexpr float height = 126, syrup = 62; // which runs down from the top
    // Half width of the heap at a given height, along a quarter of an ellipse: radius - 8 at the
    // bottom, 0 at 126. It needs up to stay within height, since beyond it the root of a negative
    // number gives no usable width.
    const auto width_at = [&](float up) { return (radius - 8) * std::sqrt(1 - up * up / (height * height)); };
    constexpr int layers = 28;
    for (int i = 0; i < layers; ++i) {
        const float low = height * float(i) / layers, high = height * float(i + 1) / layers;
        // The layers are 4.5 high, and the upper width of one is the lower width of the next,
        // which keeps the outline smooth. Layers starting below 62 are plain ice, the last at
        // 58.5; from 63 up they are syrup. The topmost ends in a width of 1 in place of the
        // ellipse's 0.
        model.drum(foot + glm::vec3(0, 0, 55 + low), width_at(low), high - low, {colours[low < syrup ? 0 : 1]},
                   i + 1 < layers ? width_at(high) : 1);
    }
    for (int i = 0; i < 60; ++i) { // flakes
        // Angle and height use different second arguments to chance_at, so that they don't follow
        // each other. up is scaled by syrup to keep the flakes on the plain ice, and wide is 3
        // less than the heap there, so they stay partly sunk in it.
        const float angle = full_turn * chance_at(i, 3), up = syrup * chance_at(i, 5), wide = width_at(up) - 3;
        model.ball(foot + glm::vec3(std::cos(angle) * wide, std::sin(angle) * wide, 57 + up), {13, 13, 6},
                   {toned(colours[0], i % 2 ? 0.5f : -0.25f)});
    }
    const float wide = width_at(syrup);
    for (int i = 0; i < 26; ++i) {
        const float angle = full_turn * float(i) / 26;
        // Balls of differing height sit on the line between syrup and ice and turn its straight
        // edge into drips.
        model.ball(foot + glm::vec3(std::cos(angle) * wide, std::sin(angle) * wide, 55 + syrup),
                   {12, 12, 10 + 18 * chance_at(i, 8)}, {colours[1]});
    }
    model.ball(foot + glm::vec3(0, 2, 59 + height), glm::vec3(10), {{0.80f, 0.16f, 0.22f}});
    model.drum(foot + glm::vec3(radius * 0.5f, 10, 84), 4, radius * 1.3f, {{0.78f, 0.82f, 0.90f}}, 4, leaning(38));
}

void make_parasol(Model& model, const Plot& plot, const Colours& colours)
{
    const glm::vec3 foot{30, 52, 0};
    model.drum(foot, 2.2f, 84, {colours[2]});
    for (int i = 0; i < 10; ++i) {
        const glm::mat3 turn = spun(36 * float(i));
        model.ball(foot + turn * glm::vec3(18, 0, 0) + glm::vec3(0, 0, 78), {20, 9, 7}, {colours[i % 2]}, turn * tipped(0));
    }
    model.ball(foot + glm::vec3(0, 0, 88), glm::vec3(3.4f), {colours[2]});
    // The variant chooses what stands beside the pole: a low wooden bed for 0, a ball for 1.
    if (plot.variant == 0) model.box({30, 78, 0}, {44, 20, 7}, {toned(colours[2], 0.5f), planks_lying});
    if (plot.variant == 1) model.ball({42, 80, 8}, glm::vec3(9), {colours[0]});
}

void make_melon(Model& model, const Plot& plot, const Colours& colours)
{
    const glm::vec3 foot{26, 62, 13};
    model.ball(foot, {16, 15, 13}, {colours[0]});
    for (int i = 0; i < 5; ++i)
        model.ball(foot, {16.4f * std::cos(0.5f * float(i - 2)), 15.4f, 13.3f}, {toned(colours[0], i % 2 ? -1.1f : -0.1f)});
    // Only variant 0 goes on to the cut piece, which is a disc of rind with a smaller one of flesh
    // set further forward, so that a rim of 11 - 9.4 = 1.6 shows around it.
    if (plot.variant) return;
    model.drum({46, 80, 1}, 11, 5, {colours[0]}, 11, tipped(70));
    model.drum({46, 82, 2}, 9.4f, 5, {colours[1]}, 9.4f, tipped(70));
}

void make_sunflowers(Model& model, const Plot& plot, const Colours& colours)
{ // as tall as a man, close together: nobody gets through
    // The seed depends on the variant only, so plants of one variant grow to the same heights
    // wherever they stand.
    Dice dice(uint32_t(plot.variant) + 300);
    for (int i = 0; i < 5; ++i) {
        const glm::vec3 foot{10 + 10 * float(i), i % 2 ? 76.0f : 42.0f, 0};
        const float height = dice(46, 62);
        model.drum(foot, 2.2f, height, {toned(colours[0], -0.5f)});
        for (const float side : {-1.0f, 1.0f})
            model.ball(foot + glm::vec3(7 * side, 2, height * 0.45f + 5 * side), {8, 5, 3}, {colours[0]}, leaning(side * 24));
        const glm::vec3 head = foot + glm::vec3(0, 5, height + 3);
        // Petals are set by leaning, which turns in the upright plane, so the flower faces the
        // front; the seeds then sit 2 further forward to cover the petals' inner ends.
        for (int petal = 0; petal < 10; ++petal)
            model.ball(head + leaning(36 * float(petal)) * glm::vec3(0, 0, 8), {3.6f, 2, 5}, {colours[1]}, leaning(36 * float(petal)));
        model.ball(head + glm::vec3(0, 2, 0), {6.4f, 3, 6.4f}, {colours[2]});
    }
}

void make_easel(Model& model, const Plot& plot, const Colours& colours)
{
    const glm::vec3 foot{30, 58, 0};
    // The lean is opposite to the side: at 14 it is -9.8 degrees, which over a length of 70 brings
    // the leg in by about 12, so the two nearly meet at the top.
    for (const float side : {-14.0f, 14.0f}) model.drum(foot + glm::vec3(side, 4, 0), 2, 70, {colours[0]}, 1.6f, leaning(-side * 0.7f));
    model.drum(foot + glm::vec3(0, -18, 0), 2, 66, {toned(colours[0], -0.6f)}, 1.6f, tipped(14));
    model.box(foot + glm::vec3(0, 7, 24), {44, 3, 34}, {colours[1]});
    if (plot.variant == 0) { // a very good apple
        // The canvas ends at 7 + 1.5 = 8.5 in front, and the paint reaches from 8 to 10, so it is
        // rooted in the canvas and stands out from it. The other picture uses the same depth.
        model.ball(foot + glm::vec3(0, 9, 40), {10, 1, 10}, {colours[2]});
        model.ball(foot + glm::vec3(2, 9.5f, 51), {2, 1, 3}, {{0.4f, 0.6f, 0.3f}});
    } else { // a portrait of somebody who moved
        model.ball(foot + glm::vec3(-5, 9, 44), {5, 1, 6}, {toned(colours[2], 1.6f)});
        model.ball(foot + glm::vec3(3, 9, 33), {14, 1, 5}, {toned(colours[2], -0.6f)}, leaning(20));
    }
}

void make_draped(Model& model, const Plot& plot, const Colours& colours)
{ // furniture under a sheet: a chair, a round table, a lamp that looks like a ghost
    const glm::vec3 foot{30, 60, 0};
    const Finish sheet{colours[0]}, fold{toned(colours[0], -0.45f)};
    // Pleats for the round shapes: 14 posts in a ring, light and dark by turns, which narrow from
    // 4.6 to 2 so that the hem spreads at the floor. Callers pass a radius just inside their own,
    // so the pleats merge with the sheet.
    const auto folds = [&](float radius, float height) {
        for (int i = 0; i < 14; ++i) {
            const float angle = full_turn * float(i) / 14;
            model.drum(foot + glm::vec3(std::cos(angle) * radius, std::sin(angle) * radius, 0), 4.6f, height, i % 2 ? sheet : fold, 2);
        }
    };
    if (plot.variant == 0) {
        model.block({10, 48, 0}, {50, 84, 25}, sheet);
        model.block({10, 38, 0}, {50, 50, 56}, sheet);
        for (float x = 12; x < 50; x += 9) model.drum({x, 84, 0}, 3.4f, 24, fold, 2);
    } else if (plot.variant == 1) {
        model.drum(foot, 25, 27, sheet, 23);
        folds(23, 24);
    } else {
        model.drum(foot, 14, 40, sheet, 9);
        folds(13, 30);
        model.ball(foot + glm::vec3(0, 0, 52), {15, 15, 14}, sheet);
    }
}

void make_trunks(Model& model, const Plot& plot, const Colours& colours)
{ // luggage of somebody who has travelled far
    // Straps and clasp have their offsets turned with the trunk, so they stay on its sides at any
    // angle. The bands are slightly larger than the body, or they would vanish inside it.
    const auto trunk = [&](glm::vec3 foot, glm::vec3 size, Colour leather, float turn) {
        model.box(foot, size, {leather}, spun(turn));
        model.box(foot + glm::vec3(0, 0, size.z * 0.62f), {size.x + 1.5f, size.y + 1.5f, 2.4f}, {toned(leather, -1.2f)}, spun(turn));
        for (const float side : {-0.3f, 0.3f})
            model.box(foot + spun(turn) * glm::vec3(size.x * side, 0, 0), {4, size.y + 2, size.z + 1.5f}, {toned(leather, -0.8f)}, spun(turn));
        model.box(foot + spun(turn) * glm::vec3(0, size.y / 2 + 1, size.z * 0.55f), {6, 2, 6}, {colours[2]}, spun(turn));
    };
    trunk({30, 60, 0}, {46, 44, 22}, colours[0], 0);
    // The pile is stacked by hand: the first trunk is 22 high, so this starts at 22, and with its
    // 16 the third starts at 38. A change to one height has to be carried on to those above.
    trunk({27, 58, 22}, {36, 34, 16}, colours[1], 7);
    if (plot.variant) trunk({32, 58, 38}, {26, 26, 11}, toned(colours[0], 0.9f), -12);
    else model.drum({46, 86, 0}, 5, 12, {colours[1]}, 4);
}

void make_portrait(Model& model, const Plot& plot, const Colours& colours)
{ // hangs on a wall; whoever it shows has turned round
    // The picture is built outwards from wall_face: the frame fills the first 2 units, the canvas
    // adds 1, and the figure bulges out from there. Its x and height are fixed; only the depth
    // follows the wall.
    const float front = wall_face + 2;
    model.block({11, front - 2, 42}, {49, front, 94}, {colours[0]});
    model.block({15, front, 46}, {45, front + 1, 90}, {colours[1]});
    const float x = plot.variant ? 27 : 32;
    model.ball({x, front + 1, 72}, {7, 1.4f, 8}, {toned(colours[2], plot.variant ? -0.8f : 0.6f)});
    model.ball({x, front + 1, 53}, {12, 1.4f, 11}, {colours[2]});
}

void make_tall_clock(Model& model, const Plot&, const Colours& colours)
{ // it has a face, but nobody has ever seen its hands
    const float y = 56;
    model.box({30, y, 0}, {32, 26, 12}, {toned(colours[0], -0.4f), planks_upright});
    model.box({30, y, 12}, {24, 20, 62}, {colours[0], planks_upright});
    // A dark panel that reaches 1 unit out of the case stands in for an opening. The pendulum's
    // disc and rod are placed in front of it, at y + 12 and y + 11, so they are seen against it.
    model.box({30, y + 10, 22}, {14, 2, 42}, {toned(colours[0], -2.2f)});
    model.drum({30, y + 12, 30}, 5, 2, {colours[2]}, 5, tipped(90));
    model.drum({30, y + 11, 34}, 0.9f, 28, {colours[2]});
    model.box({30, y, 74}, {32, 26, 32}, {toned(colours[0], 0.2f), planks_upright});
    // The head is 26 deep, so its front is at y + 13, where the face begins; the knob starts 1
    // further on to show in the middle.
    model.drum({30, y + 13, 90}, 12, 2, {colours[1]}, 12, tipped(90));
    model.drum({30, y + 14, 90}, 1.8f, 2, {colours[2]}, 1.8f, tipped(90));
    model.prism({30, y, 106}, 4, 24, 3, 12, {toned(colours[0], -0.2f)}, spun(45));
}

void make_festival_gate(Model& model, const Plot& plot, const Colours& colours)
{ // one walks through below it
    const float width = float(plot.width) * cell_size, y = 56;
    for (const float x : {17.0f, width - 17}) {
        model.drum({x, y, 0}, 9, 9, {toned(colours[1], -1.4f)});
        model.drum({x, y, 9}, 7, 108, {colours[0]}, 6);
    }
    // This beam ends 4 beyond the axis of either pillar, which hides its ends inside them.
    model.box({width / 2, y, 84}, {width - 26, 8, 9}, {colours[0]});
    model.box({width / 2, y, 112}, {width - 2, 14, 9}, {toned(colours[1], -1.6f)});
    model.box({width / 2, y, 106}, {width - 8, 12, 7}, {colours[0]});
    // Tips for the top beam. The clamp moves the middle of a 14 wide piece in by 7, so that it
    // ends at the plot's edge, and the opposite leans lift the outer end on both sides.
    for (const float side : {0.0f, width}) model.box({glm::clamp(side, 7.0f, width - 7), y, 116}, {14, 14, 10}, {toned(colours[1], -1.6f)}, leaning(side ? -14 : 14));
    model.box({width / 2, y + 5, 88}, {22, 4, 22}, {colours[1]});
}

}

// The only way out for the functions above, which are local to this file. A new row must list as
// many colours as its function indexes, in that order, and give variants if the function reads
// plot.variant. The named fields have to keep the order in which Craft declares them, as C++
// demands.
Crafts pleasures()
{
    using enum Craft::Spread;
    using enum Craft::Shadow;
    // For big pieces that take up the whole plot; shadow and walk keep the defaults of Craft.
    const auto large = [](auto make, std::vector<std::string> colours) {
        return Craft{.make = make, .colours = colours, .spread = whole};
    };
    // For pieces one can pass beneath: no shadow, and walking stays unchanged. The spread is left
    // to the caller, as the festoon goes across and the gate takes the whole plot.
    const auto open = [](auto make, std::vector<std::string> colours, Craft::Spread spread) {
        return Craft{.make = make, .colours = colours, .spread = spread, .shadow = none, .walk = Walk::unchanged};
    };
    return {
        {"picnic", {.make = make_picnic, .colours = {"cloth", "checks", "boxes"}, .spread = whole, .shadow = none}},
        {"festoon", open(make_festoon, {"rope", "paper", "more-paper"}, across)},
        {"drum-tower", large(make_drum_tower, {"wood", "cloth", "stripes", "tiles"})},
        {"goldfish", {.make = make_goldfish, .colours = {"wood", "water", "fish"}}},
        {"moon-glade",
         {.make = make_moon_glade,
          .colours = {"light"},
          .spread = whole,
          .shadow = none,
          .walk = Walk::unchanged,
          .flat = true}},
        {"moon-offering", {.make = make_moon_offering, .colours = {"wood", "dumplings", "grass"}}},
        {"frozen-star", {.make = make_frozen_star, .colours = {"ice", "light"}, .variants = 2}},
        {"great-kotatsu", large(make_great_kotatsu, {"quilt", "stripes", "wood"})},
        {"flying-futon", {.make = make_flying_futon, .colours = {"quilt", "pillow"}, .spread = whole}},
        {"can-and-mandarin", large(make_can_and_mandarin, {"metal", "paint"})},
        {"big-wheel", large(make_big_wheel, {"iron", "paint", "more-paint", "other-paint"})},
        {"roundabout", large(make_roundabout, {"cloth", "stripes", "wood"})},
        {"peel", {.make = make_peel, .colours = {"peel"}, .shadow = none, .walk = Walk::unchanged, .flat = true}},
        {"shaved-ice", large(make_shaved_ice, {"ice", "syrup", "glass"})},
        {"parasol", {.make = make_parasol, .colours = {"cloth", "stripes", "wood"}, .variants = 2, .shadow = around}},
        {"melon", {.make = make_melon, .colours = {"rind", "flesh"}, .variants = 2}},
        {"sunflowers",
         {.make = make_sunflowers, .colours = {"leaf", "petals", "seeds"}, .variants = 2, .shadow = around}},
        {"easel", {.make = make_easel, .colours = {"wood", "canvas", "paint"}, .variants = 2}},
        {"draped", {.make = make_draped, .colours = {"sheet"}, .variants = 3}},
        {"trunks", {.make = make_trunks, .colours = {"leather", "cloth", "brass"}, .variants = 2}},
        {"portrait",
         {.make = make_portrait,
          .colours = {"frame", "canvas", "coat"},
          .variants = 2,
          .shadow = none,
          .walk = Walk::unchanged}},
        {"tall-clock", {.make = make_tall_clock, .colours = {"wood", "face", "brass"}}},
        {"festival-gate", open(make_festival_gate, {"wood", "trim"}, whole)},
    };
}
