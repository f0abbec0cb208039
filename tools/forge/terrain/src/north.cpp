// What stands in the winter country alone: a ship in the ice, towers, an organ of icicles, and what keeps people warm.
#include "chance.h"
#include "relief.h"
#include "things.h"
#include <numbers>

namespace {

constexpr float full_turn = 2 * std::numbers::pi_v<float>;

// The hull is 121 thin slabs from stern to bow, whose width and height follow a part that runs
// from -1 behind to 1 in front. Cabin, masts and bowsprit are then set on it, placed by the same
// middle and half.
void make_tall_ship(Model& model, const Plot& plot, const Colours& colours)
{ // lies along its plot, its bow to the right; snow on the furled sails
    const float length = float(plot.width) * cell_size, half = length / 2 - 14, middle = length / 2,
                y = float(plot.depth) * cell_depth - 66;
    const int slices = 120;
    const auto beam_at = [&](float part) { // blunt behind, sharp before
        // Amidships the hull reaches 46 to either side, at the stern 46 × √0.5, about 32.5. At the
        // bow 1 - end is zero, and the limit of 0.004 leaves about 2.9, so the last slab keeps
        // some width.
        const float end = part < 0 ? std::pow(-part, 6.0f) * 0.5f : std::pow(part, 2.4f);
        return 46 * std::sqrt(glm::max(0.004f, 1 - end));
    };
    const auto deck_at = [&](float part) { return 52 + (part < 0 ? 16 : 26) * part * part; };
    for (int i = 0; i <= slices; ++i) {
        // The slabs stand 2 × half / slices apart, so half / slices to each side would just close
        // the hull. The 0.6 more makes them overlap and leaves no gaps.
        const float part = 2 * float(i) / slices - 1, x = middle + part * half, wide = half / slices + 0.6f;
        const float beam = beam_at(part), deck = deck_at(part);
        model.block({x - wide, y - beam * 0.8f, 0}, {x + wide, y + beam * 0.8f, 12}, {toned(colours[1], -1)});
        model.block({x - wide, y - beam, 12}, {x + wide, y + beam, deck}, {colours[0], planks_lying});
        model.block({x - wide, y + beam - 3, deck - 20}, {x + wide, y + beam + 1, deck - 14}, {toned(colours[0], 1)});
        model.block({x - wide, y + beam - 5, deck}, {x + wide, y + beam + 2, deck + 9}, {colours[1]});
        model.block({x - wide, y - beam - 2, deck}, {x + wide, y - beam + 5, deck + 9}, {colours[1]});
    }
    const float stern = middle - half;
    model.block({stern + 4, y - 36, 60}, {stern + 92, y + 36, 92}, {colours[0], planks_upright});
    model.block({stern, y - 40, 92}, {stern + 97, y + 41, 97}, {colours[1]});
    model.block({stern + 5, y - 34, 97}, {stern + 91, y + 34, 102}, {colours[3], drifts});
    for (float x = stern + 12; x < stern + 84; x += 21)
        model.block({x, y + 36, 70}, {x + 11, y + 38, 84}, {{1, 0.91f, 0.66f}, nullptr, true});
    // The reach sets how long the yards are and how far apart the shrouds end. The foot at 50 lies
    // below the lowest point of the deck, 52, so a mast can stand anywhere along the ship without
    // a gap under it.
    const auto add_mast = [&](float x, float height, float reach) {
        model.drum({x, y, 50}, 5, height, {toned(colours[0], -0.6f)}, 3);
        for (const float up : {0.42f, 0.66f, 0.88f}) {
            const float z = 50 + height * up, arm = reach * (1.35f - 0.7f * up);
            model.drum({x - arm, y + 3, z}, 2.4f, arm * 2, {toned(colours[0], -0.6f)}, 2.4f, leaning(90));
            for (float at = -arm + 8; at < arm - 6; at += 8) { // the sail, tied up
                const float hang = 7 + 2 * std::sin(at * 0.3f);
                model.ball({x + at, y + 7, z - 6}, {7, 6, hang}, {toned(colours[2], -0.2f)});
                model.ball({x + at, y + 5, z + 1}, {6, 5, 3.4f}, {colours[3]});
            }
        }
        for (const float side : {-1.0f, 1.0f}) { // shrouds
            const glm::vec3 low{x + side * reach * 0.66f, y + 40, 58}, high{x, y, 50 + height * 0.86f};
            // The length is the distance between the two points and the turn comes from their
            // difference, so the rope stays attached when either end is moved.
            model.drum(low, 1, glm::distance(low, high), {toned(colours[0], -2)}, 1, pointing(high - low));
        }
        for (int i = 0; i < 10; ++i)
            model.box({x - 4 - 3 * float(i), y + std::sin(float(i)), 42 + height + std::sin(float(i) * 0.9f) * 2},
                      {3.2f, 2, 15 - float(i)}, {colours[1]});
    };
    add_mast(middle - half * 0.2f, 250, 92);
    add_mast(middle + half * 0.38f, 216, 78);
    model.drum({middle + half - 12, y, 74}, 3.4f, 70, {toned(colours[0], -0.4f)}, 1.8f, leaning(62));
}

// The tower's width follows the plot, its height does not. As foot.x is half the plot's width, the
// base, 9 wider than the radius, still ends 3 pixels inside the plot.
void make_lighthouse(Model& model, const Plot& plot, const Colours& colours)
{
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 90, 0};
    const float radius = foot.x - 12;
    model.drum(foot, radius + 9, 16, {toned(colours[0], -0.6f), ashlar}, radius + 5);
    // Five bands of 34 on a base of 16 end at 186, where the top is set. Each begins as wide as
    // the one below ends. Another number or height of bands needs another top.
    for (int band = 0; band < 5; ++band) {
        const float narrow = 3.4f * float(band);
        model.drum(foot + glm::vec3(0, 0, 16 + 34 * float(band)), radius - narrow, 34,
                   {band % 2 ? colours[1] : colours[0], masonry}, radius - narrow - 3.4f);
    }
    const glm::vec3 top = foot + glm::vec3(0, 0, 186);
    model.drum(top, radius - 8, 5, {toned(colours[0], 0.4f)});
    for (int i = 0; i < 14; ++i)
        model.drum(top + spun(360 * float(i) / 14) * glm::vec3(radius - 10, 0, 5), 1.2f, 10, {toned(colours[0], -2)});
    model.drum(top + glm::vec3(0, 0, 5), radius - 17, 30, {colours[2], nullptr, true});
    for (const float side : {-1.0f, 0.0f, 1.0f})
        model.box(top + glm::vec3(side * (radius - 18), radius - 18 - 6 * glm::abs(side), 5), {2.4f, 3, 30},
                  {toned(colours[0], -3)});
    model.drum(top + glm::vec3(0, 0, 35), radius - 11, 50, {colours[1], shingles}, 1);
    model.drum(top + glm::vec3(0, 0, 56), radius - 27, 30, {colours[3]}, 1);
    model.ball(top + glm::vec3(0, 0, 88), glm::vec3(4), {toned(colours[1], -1)});
    model.halo(top + glm::vec3(0, 10, 16), 120, colours[2]);
    model.box(foot + glm::vec3(0, radius + 1, 0), {18, 6, 36}, {toned(colours[0], -2.4f), planks_upright});
    for (const float up : {66.0f, 118.0f})
        model.box(foot + glm::vec3(0, radius - 7 - up * 0.05f, up), {9, 8, 16}, {{0.24f, 0.24f, 0.36f}});
}

void make_moon_tower(Model& model, const Plot& plot, const Colours& colours)
{ // the tower that waits for the night
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 92, 0};
    const float radius = foot.x * 0.62f;
    const Colour night{0.17f, 0.19f, 0.38f};
    const auto add_storey = [&](float from, float height, float wide, int windows) {
        model.drum(foot + glm::vec3(0, 0, from), wide, height, {colours[0], ashlar});
        model.drum(foot + glm::vec3(0, 0, from + height), wide + 6, 8, {toned(colours[0], 0.4f)});
        for (int i = 0; i < windows; ++i) {
            // An angle in radians, measured from the front, hence the sine for x and the cosine
            // for y. The windows are centred there: three stand at -0.62, 0 and 0.62, two at -0.31
            // and 0.31.
            const float side = 0.62f * (float(i) - float(windows - 1) / 2);
            const glm::vec3 at =
                foot + glm::vec3(std::sin(side) * wide, std::cos(side) * wide - 2, from + height * 0.3f);
            model.box(at, {15, 8, height * 0.5f}, {toned(colours[0], 0.6f)});
            model.box(at + glm::vec3(0, 2, 4), {8, 8, height * 0.5f - 9}, {night});
        }
    };
    model.drum(foot, radius + 10, 18, {toned(colours[0], -0.5f), ashlar});
    // A storey takes its height and 8 more for the ledge: 18 + 118 + 8 = 144, 144 + 88 + 8 = 240,
    // 240 + 66 + 8 = 314, where the roof begins. When one height changes, everything above has to
    // move with it.
    add_storey(18, 118, radius, 3);
    add_storey(144, 88, radius * 0.82f, 3);
    add_storey(240, 66, radius * 0.66f, 2);
    const float eave = radius * 0.66f + 12;
    // Six rings of 22 make one cone from 314 to 446, each narrowing to where the next starts. The
    // extra 0.5 covers the joints and leaves the last ring a tip wider than zero.
    for (int ring = 0; ring < 6; ++ring) // the roof, with snow on it from the top down
        model.drum(foot + glm::vec3(0, 0, 314 + 22 * float(ring)), eave * (1 - float(ring) / 6), 22,
                   ring < 3 ? Finish{colours[1], shingles} : Finish{colours[3]},
                   eave * (1 - float(ring + 1) / 6) + 0.5f);
    const glm::vec3 moon = foot + glm::vec3(0, 4, 478);
    model.drum(foot + glm::vec3(0, 0, 444), 2, 14, {toned(colours[2], -2)});
    for (int i = 0; i <= 24; ++i) { // a crescent
        // Runs from 0.13 to 0.87 of a turn and so leaves the right side open. The sine makes the
        // balls 8.5 large in the middle of the crescent and 1.5 at its horns.
        const float part = float(i) / 24, angle = full_turn * (0.13f + 0.74f * part);
        const float size = 1.5f + 7 * std::sin(full_turn / 2 * part);
        model.ball(moon + glm::vec3(std::cos(angle) * 20, 0, std::sin(angle) * 20), {size, 4, size},
                   {toned(colours[2], -0.6f), nullptr, true});
    }
    model.halo(moon, 84, colours[2]);
}

void make_snow_hut(Model& model, const Plot& plot, const Colours& colours)
{ // with somebody's lamp in it; its door stands behind who stands before it
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 90, 0};
    const float radius = foot.x - 12;
    const Colour dark{0.30f, 0.36f, 0.52f};
    const int rings = 8;
    for (int ring = 0; ring < rings; ++ring) { // blocks of snow in courses
        const auto at = [&](int i) { return full_turn / 4 * float(i) / rings; };
        // A quarter circle cut into equal angles: sines give the heights, cosines the radii. The
        // courses therefore get lower towards the top, from 0.195 of the radius to 0.019. The 0.4
        // more closes the joints between them.
        model.drum(foot + glm::vec3(0, 0, radius * std::sin(at(ring))), radius * std::cos(at(ring)),
                   radius * (std::sin(at(ring + 1)) - std::sin(at(ring))) + 0.4f,
                   {toned(colours[0], ring % 2 ? 0.1f : -0.45f)}, radius * std::cos(at(ring + 1)));
    }
    // The entrance is a lying drum for its vault and a block below that for its walls, both first
    // in snow.
    model.drum(foot + glm::vec3(0, radius * 0.72f, 20), 22, 26, {toned(colours[0], -0.3f)}, 22, tipped(90));
    model.block(foot + glm::vec3(-22, radius * 0.72f, 0), foot + glm::vec3(22, radius + 10, 20),
                {toned(colours[0], -0.3f)});
    // The same shape again, smaller and dark. Its block reaches 1.5 pixels farther out than the
    // one of snow, which would otherwise cover it, and the lamp's front lies half a pixel ahead of
    // that for the same reason.
    model.drum(foot + glm::vec3(0, radius * 0.76f, 19), 15, 28, {dark}, 15, tipped(90));
    model.block(foot + glm::vec3(-15, radius * 0.8f, 0), foot + glm::vec3(15, radius + 11.5f, 19), {dark});
    model.ball(foot + glm::vec3(0, radius + 8, 9), glm::vec3(5, 4, 6), {colours[1], nullptr, true});
    model.halo(foot + glm::vec3(0, radius + 12, 10), 66, colours[1]);
}

void make_ice_organ(Model& model, const Plot& plot, const Colours& colours)
{ // pipes of ice, the longest in the middle; the wind plays it
    const float width = float(plot.width) * cell_size, middle = width / 2, y = float(plot.depth) * cell_depth - 70;
    model.box({middle, y + 8, 0}, {width - 26, 62, 14}, {toned(colours[1], -0.3f), ashlar});
    model.box({middle, y + 4, 14}, {width - 44, 46, 8}, {toned(colours[1], 0.3f)});
    // One cell gives 1 pipe, two give 5, three give 9: an odd number, so that one stands exactly
    // in the middle. A single pipe needs the check below, where pipes - 1 is the divisor.
    const int pipes = plot.width * 4 - 3;
    for (int row = 0; row < 2; ++row)
        for (int i = 0; i < pipes - row; ++i) {
            // Runs from -1 at the left to 1 at the right. The front row has one pipe less and is
            // moved by half a distance, so its pipes stand before the gaps.
            const float part = pipes > 1 ? 2 * (float(i) + 0.5f * float(row)) / float(pipes - 1) - 1 : 0;
            // This gives 168 in the middle of the back row and 72 at its ends. The front row is 26
            // lower, which leaves the tops behind it in sight.
            const float height = 168 - 96 * std::pow(glm::abs(part), 1.4f) - 26 * float(row);
            const glm::vec3 foot{middle + part * (width / 2 - 30), y - 8 + 18 * float(row), 22};
            const Finish gem{toned(colours[0], i % 2 ? 0.35f : -0.1f)};
            model.prism(foot, 6, 7, 7, height, gem, spun(float(i) * 9));
            model.prism(foot + glm::vec3(0, 0, height), 6, 7, 0.6f, 13, {toned(colours[0], 0.9f)}, spun(float(i) * 9));
            model.box(foot + glm::vec3(0, 6.6f, 12), {5, 2, 9}, {toned(colours[0], -2.6f)});
        }
    model.halo({middle, y, 70}, width * 0.45f, colours[0]);
}

void make_ice_dog(Model& model, const Plot& plot, const Colours& colours)
{ // a very large dog, sitting
    // Everything below is measured for a plot 120 pixels wide and scaled with it, so 60 is the
    // middle. A measure without this factor would stay as it is when the plot grows.
    const float size = float(plot.width) * cell_size / 120;
    const glm::vec3 foot{60 * size, float(plot.depth) * cell_depth - 40 * size, 0};
    // Moves and scales place and radii alike, but takes only the first colour, which is why the
    // snow at the end calls the model's own ball.
    const auto ball = [&](glm::vec3 at, glm::vec3 radii, float steps, glm::mat3 turn = glm::mat3(1)) {
        model.ball(foot + at * size, radii * size, {toned(colours[0], steps)}, turn);
    };
    model.box(foot, glm::vec3(92, 66, 12) * size, {colours[1], ashlar});
    ball({10, -6, 38}, {32, 30, 28}, -0.2f);
    ball({-4, 2, 58}, {24, 24, 32}, 0.1f);
    for (const float side : {-18.0f, 2.0f}) {
        model.drum(foot + glm::vec3(side, 20, 12) * size, 7 * size, 40 * size, {toned(colours[0], 0.2f)}, 6 * size);
        ball({side - 2, 25, 17}, {10, 10, 6}, 0.3f);
    }
    ball({-8, 12, 98}, {22, 20, 19}, 0.3f);
    ball({-12, 30, 92}, {12, 12, 9}, 0.5f);
    ball({-12, 40, 96}, {4, 3, 3}, -3);
    for (const float side : {-1.0f, 1.0f}) {
        ball({side * 18 - 8, 12, 103}, {7, 7, 15}, -0.4f, leaning(side * 24));
        ball({side * 8 - 10, 29, 103}, {2.6f, 2, 3}, -3.4f);
    }
    ball({44, 4, 30}, {9, 9, 20}, 0.1f, leaning(30));
    model.ball(foot + glm::vec3(-8, 10, 115) * size, glm::vec3(13, 12, 5) * size, {colours[2]}); // it has snowed since
}

void make_sundial(Model& model, const Plot& plot, const Colours& colours)
{ // it has been noon for a long time
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 112, 0};
    const float radius = foot.x - 10;
    model.drum(foot, radius, 8, {toned(colours[0], -0.5f), ashlar});
    model.drum(foot + glm::vec3(0, 0, 8), radius - 9, 8, {colours[0], ashlar});
    model.drum(foot + glm::vec3(0, 0, 16), radius - 13, 2, {toned(colours[0], 1)});
    for (int hour = 0; hour < 12; ++hour) {
        const glm::mat3 turn = spun(30 * float(hour));
        // The first column of the turn is the direction in which the x axis points after it. Each
        // mark thus lies on the circle with its long side towards the middle. Every third one is
        // 13 long, the others 7.
        model.box(foot + turn[0] * (radius - 22) + glm::vec3(0, 0, 18), {hour % 3 ? 7.0f : 13.0f, 4, 1},
                  {toned(colours[0], -3)}, turn);
    }
    // The blade is what lies behind all five planes, whose normals point outwards. The last plane
    // falls 56 over 62 pixels, from 74 at the back down to 18 at 28 before the middle. The two
    // corners that follow have to enclose the shape; 30 leaves 2 to spare.
    model.solid({plane_through(foot + glm::vec3(0, -34, 18), {0, -1, 0}),
                 {{1, 0, 0}, foot.x + 3},
                 {{-1, 0, 0}, -(foot.x - 3)},
                 {{0, 0, -1}, -18},
                 plane_through(foot + glm::vec3(0, -34, 74), {0, 56, 62})},
                foot + glm::vec3(-3, -34, 18), foot + glm::vec3(3, 30, 74), {colours[1]});
    model.ball(foot + glm::vec3(0, -34, 76), glm::vec3(5), {toned(colours[1], 0.8f)});
}

void make_kotatsu(Model& model, const Plot& plot, const Colours& colours)
{ // a low table with a quilt, and mandarins
    const float width = float(plot.width) * cell_size, middle = width / 2, y = float(plot.depth) * cell_depth - 46;
    model.prism({middle, y, 0}, 4, 50, 40, 24, {colours[0]}, spun(45));
    model.block({14, y - 40, 0}, {width - 14, y + 40, 7}, {colours[0]});
    model.block({24, y - 31, 7}, {width - 24, y + 31, 25}, {toned(colours[0], 0.3f)});
    // One pixel higher and farther out than the hem, or the stripes would vanish in it. The last
    // one starts before width - 24 and so ends before the hem does, at width - 14.
    for (float x = 26; x < width - 24; x += 17) model.block({x, y - 41, 0}, {x + 5, y + 41, 8}, {colours[1]});
    model.block({21, y - 34, 25}, {width - 21, y + 34, 30}, {colours[2], planks_lying});
    model.drum({middle, y, 30}, 10, 5, {toned(colours[2], -1)}, 14);
    for (int i = 0; i < 5; ++i) {
        const float angle = full_turn * float(i) / 4;
        const glm::vec3 at = i == 4 ? glm::vec3(0, 0, 7) : glm::vec3(std::cos(angle) * 6.5f, std::sin(angle) * 7, 0);
        model.ball(glm::vec3(middle, y, 38) + at, glm::vec3(5.4f, 5.4f, 4.8f), {{0.96f, 0.58f, 0.18f}});
    }
}

void make_rocking_horse(Model& model, const Plot&, const Colours& colours)
{
    const glm::vec3 foot{30, 62, 0};
    // Eleven short pieces make a runner. Their height grows with the square of i, so both ends lie
    // 3.5 above the middle. Pieces of 5 at distances of 4.4 overlap.
    for (const float side : {-9.0f, 9.0f})
        for (int i = -5; i <= 5; ++i)
            model.box(foot + glm::vec3(4.4f * float(i), side, 0.14f * float(i * i)), {5, 4, 4}, {colours[1]});
    for (const float x : {-11.0f, 11.0f})
        for (const float side : {-7.0f, 7.0f}) model.drum(foot + glm::vec3(x, side, 3), 2.4f, 16, {colours[0]});
    model.ball(foot + glm::vec3(0, 0, 22), {18, 9, 8}, {colours[0]});
    model.drum(foot + glm::vec3(-13, 0, 24), 5, 19, {colours[0]}, 4, leaning(-24));
    model.ball(foot + glm::vec3(-25, 0, 42), {9, 5, 5}, {toned(colours[0], 0.3f)}, leaning(-16));
    for (int i = 0; i < 5; ++i)
        model.ball(foot + glm::vec3(-14 - 2 * float(i), 0, 28 + 5 * float(i)), {3.4f, 4, 4}, {colours[1]});
    model.box(foot + glm::vec3(1, 0, 28), {14, 15, 4}, {colours[1]});
    model.drum(foot + glm::vec3(17, 0, 23), 3, 14, {colours[1]}, 1, leaning(62));
}

void make_small_shoes(Model& model, const Plot&, const Colours& colours)
{ // side by side, their tips towards the door
    for (const float side : {-7.0f, 7.0f}) {
        const glm::vec3 foot{30 + side, 56, 0};
        model.ball(foot + glm::vec3(0, 12, 3), {5.4f, 10, 5}, {colours[0]});
        model.box(foot + glm::vec3(0, 0, 0), {10, 18, 9}, {colours[0]});
        model.box(foot + glm::vec3(0, -1, 9), {11, 19, 2.4f}, {colours[1]});
        model.box(foot + glm::vec3(0, -1, 9.6f), {6, 13, 2.2f}, {toned(colours[0], -2.6f)});
        model.ball(foot + glm::vec3(0, 9, 8), glm::vec3(2), {colours[1]});
    }
}

void make_night_bell(Model& model, const Plot& plot, const Colours& colours)
{ // rung when the day is over
    const glm::vec3 foot{float(plot.width) * cell_size / 2, float(plot.depth) * cell_depth - 50, 0};
    const float half = foot.x - 16;
    for (const float side : {-half, half}) {
        model.box(foot + glm::vec3(side, 0, 0), {16, 22, 7}, {toned(colours[1], -0.4f)});
        model.box(foot + glm::vec3(side, 0, 7), {9, 12, 92}, {colours[1], planks_upright});
    }
    model.box(foot + glm::vec3(0, 0, 99), {half * 2 + 26, 16, 10}, {colours[1], planks_lying});
    model.box(foot + glm::vec3(0, 0, 109), {half * 2 + 40, 26, 5}, {toned(colours[1], 0.4f)});
    // Each part begins where the one below ends, or a little before: the rim from 28 to 34, the
    // body up to 68, where it is 19 wide like the dome on it, and the hanger from 82, inside the
    // dome's 83, to the beam at 99.
    model.drum(foot + glm::vec3(0, 0, 28), 27, 6, {toned(colours[0], 0.5f)}, 26);
    model.drum(foot + glm::vec3(0, 0, 34), 25, 34, {colours[0]}, 19);
    model.ball(foot + glm::vec3(0, 0, 68), {19, 19, 15}, {colours[0]});
    model.drum(foot + glm::vec3(0, 0, 82), 4, 17, {toned(colours[1], -1)});
    model.drum(foot + glm::vec3(0, 0, 46), 24.4f, 3, {colours[2]}, 23.6f);
    // The square sets the outermost stars 1.2 back, along the round of the bell; in a straight row
    // they would float before it.
    for (int i = 0; i < 5; ++i)
        model.ball(foot + glm::vec3(-14 + 7 * float(i), 20 - 0.3f * float((i - 2) * (i - 2)), 56 + float(i % 2) * 5),
                   glm::vec3(1.8f), {colours[2], nullptr, true});
    model.ball(foot + glm::vec3(0, 0, 25), glm::vec3(6), {toned(colours[0], -2)});
}

void make_royal_bed(Model& model, const Plot& plot, const Colours& colours)
{ // with a canopy, and more pillows than anybody needs
    const float width = float(plot.width) * cell_size, middle = width / 2, front = float(plot.depth) * cell_depth - 14,
                back = front - 150, half = middle - 16;
    model.block({middle - half, back, 0}, {middle + half, front, 20}, {colours[0], planks_lying});
    model.block({middle - half + 6, back + 6, 20}, {middle + half - 6, front - 4, 32}, {colours[2]});
    // Reaches 4 farther than the mattress on each side and down to 14, below the frame's upper
    // edge at 20, so that it hangs over.
    model.block({middle - half + 2, back + 62, 14}, {middle + half - 2, front + 2, 38}, {colours[1]});
    model.block({middle - half + 2, back + 62, 38}, {middle + half - 2, back + 78, 41}, {toned(colours[2], -0.2f)});
    for (float x = -half + 22; x < half - 10; x += 30)
        for (float y = back + 92; y < front - 4; y += 26) model.ball({middle + x, y, 38}, {4, 5, 1.6f}, {colours[3]});
    // Odd pillows lie 12 nearer and 5 higher, as a second row against the first. Numbers 1 and 4
    // take the quilt's colour.
    for (int i = 0; i < 7; ++i)
        model.ball(
            {middle - half + 26 + float(i) * (half * 2 - 52) / 6, back + 30 + 12 * float(i % 2), 38 + 5 * float(i % 2)},
            {19, 15, 10}, {i % 3 == 1 ? toned(colours[1], 1) : colours[2]});
    model.block({middle - half - 2, back - 4, 0}, {middle + half + 2, back + 4, 86},
                {toned(colours[0], -0.3f), planks_upright});
    // A lying drum with its centre at the board's upper edge: the lower half vanishes in the
    // board, the upper one makes an arch above it.
    model.drum({middle, back - 3, 86}, half * 0.5f, 7, {toned(colours[0], -0.3f)}, half * 0.5f, tipped(90));
    model.ball({middle, back + 5, 104}, {13, 3, 13}, {colours[3], nullptr, true}); // a moon
    // In the board's colour and ahead of the moon, it covers a part of it and leaves a crescent.
    // When the board's colour changes, this one has to follow.
    model.ball({middle + 6, back + 8, 107}, {10, 3, 10}, {toned(colours[0], -0.3f)});
    for (const float side : {-half, half}) {
        model.drum({middle + side, front - 2, 0}, 5, 74, {toned(colours[0], 0.3f)}, 4);
        model.ball({middle + side, front - 2, 78}, glm::vec3(7), {colours[3]});
    }
}

void make_spyglass(Model& model, const Plot&, const Colours& colours)
{ // to look for the night
    const glm::vec3 foot{30, 64, 0};
    // The product leans a leg first and turns it afterwards, so all three lean towards the middle:
    // 40 × sin 20° covers 13.7 of the 15 pixels.
    for (const float turn : {30.0f, 150.0f, 270.0f})
        model.drum(foot + spun(turn) * glm::vec3(15, 0, 0), 2.2f, 40, {colours[1]}, 2, spun(turn) * leaning(-20));
    // The tube is three pieces along one line: 26 pixels at 52 degrees lead from {-17, 32} to
    // about {3.5, 48}, where the next one begins.
    model.drum(foot + glm::vec3(-17, 0, 32), 5, 26, {colours[0]}, 6, leaning(52));
    model.drum(foot + glm::vec3(3, 0, 48), 7, 24, {toned(colours[0], 0.4f)}, 8.5f, leaning(52));
    model.drum(foot + glm::vec3(20, 0, 61), 9.4f, 4, {toned(colours[0], -1)}, 9.4f, leaning(52));
}

void make_floe(Model& model, const Plot& plot, const Colours& colours)
{ // what is left of the ice where a ship has passed
    const float width = float(plot.width) * cell_size;
    // The seed comes from the variant alone, so a plot gets the same floes each time. The order of
    // the throws counts: one more or less changes all pieces after it. The braces around the place
    // make sure that x is thrown before y.
    Dice dice(uint32_t(plot.variant) + 210);
    for (int i = 0; i < plot.width + 1; ++i) {
        // The first piece is the large one in the middle. Its size and place take no throws, only
        // its turn does.
        const float size = i == 0 ? 0.36f * width : dice(9, 15);
        const glm::vec3 at{i == 0 ? width / 2 : dice(14, width - 14), i == 0 ? 48 : dice(20, 92), 0};
        const glm::mat3 turn = spun(dice(0, 60));
        model.prism(at, 7, size, size, 4, {toned(colours[0], -1.6f)}, turn);
        model.prism(at + glm::vec3(0, 0, 4), 7, size, size * 0.9f, 4, {colours[1]}, turn);
    }
}

void make_sledge(Model& model, const Plot&, const Colours& colours)
{
    for (const float side : {48.0f, 78.0f}) {
        model.drum({8, side, 3}, 2.4f, 44, {toned(colours[0], -0.8f)}, 2.4f, leaning(90));
        model.drum({51, side, 3}, 2.4f, 14, {toned(colours[0], -0.8f)}, 2.2f, leaning(34));
        for (const float x : {16.0f, 42.0f}) model.drum({x, side, 3}, 2, 9, {colours[0]});
    }
    // The boards lie at 12, where the struts end (3 + 9). They are 10 wide and 12 apart, which
    // leaves gaps of 2.
    for (int board = 0; board < 3; ++board)
        model.box({30, 51 + 12 * float(board), 12}, {44, 10, 3},
                  {toned(colours[0], 0.2f * float(board)), planks_lying});
    model.ball({24, 62, 22}, {13, 16, 10}, {colours[1]});
    model.drum({24, 62, 31}, 3, 5, {toned(colours[1], -1)}, 5);
}

} // namespace

Crafts north()
{
    using enum Craft::Spread;
    using enum Craft::Shadow;
    // For things that fill their plot and cast a shadow around them; the ship and the floes cast
    // none and are written out. The colours' names have to stand in the order in which the make
    // function uses them by index.
    const auto large = [](auto make, std::vector<std::string> colours) {
        return Craft{.make = make, .colours = colours, .spread = whole, .shadow = around};
    };
    return {
        {"tall-ship",
         {.make = make_tall_ship, .colours = {"boards", "rim", "sail", "snow"}, .spread = whole, .shadow = none}},
        {"lighthouse", large(make_lighthouse, {"stone", "stripes", "light", "snow"})},
        {"moon-tower", large(make_moon_tower, {"stone", "tiles", "moon", "snow"})},
        {"snow-hut", large(make_snow_hut, {"snow", "light"})},
        {"ice-organ", large(make_ice_organ, {"ice", "stone"})},
        {"ice-dog", large(make_ice_dog, {"ice", "stone", "snow"})},
        {"sundial", large(make_sundial, {"stone", "metal"})},
        {"kotatsu", large(make_kotatsu, {"quilt", "stripes", "wood"})},
        {"royal-bed", large(make_royal_bed, {"wood", "quilt", "linen", "gold"})},
        {"night-bell", large(make_night_bell, {"metal", "wood", "stars"})},
        {"rocking-horse", {.make = make_rocking_horse, .colours = {"wood", "paint"}}},
        {"small-shoes", {.make = make_small_shoes, .colours = {"leather", "lining"}}},
        {"spyglass", {.make = make_spyglass, .colours = {"brass", "wood"}}},
        {"floe",
         {.make = make_floe,
          .colours = {"ice", "snow"},
          .spread = whole,
          .variants = 3,
          .shadow = none,
          .walk = Walk::unchanged}},
        {"sledge", {.make = make_sledge, .colours = {"wood", "load"}}},
    };
}
