// What the autumn country has and others may borrow: a merchant ship, silk across a way, a cocoon as tall as a house, a
// table of sweets.
#include "chance.h"
#include "relief.h"
#include "things.h"
#include <numbers>

namespace {

// The hull is a row of thin upright slices whose width and height follow the distance from the
// middle; cabin, masts and bowsprit are then set on it. The colours are boards, trim and sails, in
// the order listed in `autumn`.
void make_ship(Model& model, const Plot& plot, const Colours& colours)
{ // lies along its plot, bow to the right; sails: the colour of their cloth
    const float length = float(plot.width) * cell_size, middle = length / 2, y = float(plot.depth) * cell_depth * 0.56f,
                widest = float(plot.depth) * cell_depth * 0.3f;
    // Slices stand a little less than 4 apart and are 4.8 thick, so they overlap and the hull
    // shows no gaps. At a length of 200 there are 51 of them, 3.6 apart.
    const int slices = int(length / 4);
    for (int i = 0; i <= slices; ++i) {
        const float part = 2 * float(i) / float(slices) - 1, x = middle + part * (middle - 10);
        // `part` is -1 at the stern and 1 at the bow. The 0.82 keeps the stern broad, at about
        // 0.57 of the widest, while the bow narrows to 0.14; the lower limit of 0.02 stops it from
        // closing to nothing.
        const float bow = part > 0 ? part : part * 0.82f, beam = widest * std::sqrt(glm::max(0.02f, 1 - bow * bow));
        // The deck is lowest amidships at 34 and climbs to 54 at the bow and 46 at the stern.
        const float deck = 34 + (part > 0 ? 20 : 12) * part * part, rail = deck + 13;
        model.block({x - 2.4f, y - beam, 0}, {x + 2.4f, y + beam, deck}, {toned(colours[0], 0.9f), planks_upright});
        for (const float side : {-1.0f, 1.0f}) {
            const float edge = y + side * beam;
            model.block({x - 2.4f, edge - 3, 0}, {x + 2.4f, edge + 3, rail}, {colours[0], planks_lying});
            model.block({x - 2.4f, edge - 4, rail - 8}, {x + 2.4f, edge + 4, rail - 3}, {colours[1]});
            model.block({x - 2.4f, edge - 4, rail}, {x + 2.4f, edge + 4, rail + 3}, {toned(colours[0], 0.7f)});
        }
    }
    const float stern = length * 0.17f; // the cabin, with a lantern
    // The cabin starts at the deck's lowest height, so its foot is sunk into the deck that rises
    // towards the stern.
    model.block({stern - 34, y - widest * 0.55f, 34}, {stern + 40, y + widest * 0.6f, 84}, {colours[0], planks_upright});
    model.block({stern - 40, y - widest * 0.62f, 84}, {stern + 46, y + widest * 0.68f, 90}, {colours[1]});
    model.block({stern - 35, y - widest * 0.54f, 90}, {stern + 41, y + widest * 0.6f, 92},
                {toned(colours[0], 0.5f), planks_upright});
    for (const float x : {-18.0f, 6.0f, 28.0f})
        model.box({stern + x, y + widest * 0.6f, 52}, {12, 4, 16}, {{1.0f, 0.91f, 0.66f}, nullptr, true});
    const int masts = plot.width > 6 ? 2 : 1;
    for (int mast = 0; mast < masts; ++mast) {
        // A single mast stands a little forward of the middle. With two, the one towards the stern
        // is the taller.
        const float x = masts == 1 ? middle + 20 : middle + (mast ? 96.0f : -34.0f), high = mast ? 176.0f : 204.0f;
        model.drum({x, y, 30}, 6, high, {toned(colours[0], -0.4f), planks_upright}, 3.6f);
        model.ball({x, y, high + 32}, glm::vec3(5), {colours[1]});
        for (const float up : {0.42f, 0.74f}) { // furled on its yard
            // The higher yard is shorter: on the tall mast half its length is about 51 below and
            // 32 above.
            const float z = 30 + high * up, half = (mast ? 52 : 62) * (1.25f - up);
            // Leaning by 90 lays the drum along the ship, so it starts at the left end and its
            // height becomes its length. The yard sticks out 8 beyond the sail at both ends.
            model.drum({x - half - 8, y + 9, z}, 2.8f, 2 * half + 16, {toned(colours[0], -0.2f)}, 2.8f, leaning(90));
            model.drum({x - half, y + 14, z - 6}, 8, 2 * half, {toned(colours[2], 0.1f)}, 8, leaning(90));
            // Four ropes, evenly spaced along the sail; their radius of 9 against the sail's 8
            // lets them show.
            for (int rope = 1; rope < 5; ++rope)
                model.drum({x - half + half * 0.4f * float(rope) - 1.5f, y + 14, z - 6}, 9, 3, {toned(colours[0], -0.6f)}, 9,
                           leaning(90));
        }
        // Stays start 66 to each side and lean in towards the mast; the sign of the lean has to be
        // opposite to the side.
        for (const float side : {-1.0f, 1.0f})
            model.drum({x + side * 66, y + 8, 44}, 1, high * 0.92f, {toned(colours[0], -1)}, 1,
                       leaning(-side * 18.5f));
        // The pennant is nine overlapping boxes that shrink from 15 to 4.6 in height and rise
        // slightly towards the tip.
        for (int i = 0; i < 9; ++i)
            model.box({x + 5 + 3.4f * float(i), y, high + 14 + 0.6f * float(i)}, {3.8f, 2, 15 - 1.3f * float(i)},
                      {colours[1]});
    }
    // The bowsprit leans forward and reaches about 20 beyond the end of the plot.
    model.drum({length - 26, y, 60}, 4, 52, {toned(colours[0], -0.3f)}, 2, leaning(62));
}

void make_silk(Model& model, const Plot& plot, const Colours& colours)
{ // from one side of a way to the other, with drops that catch the light
    const float width = float(plot.width) * cell_size;
    const Finish thread{toned(colours[0], 0.5f), nullptr, true};
    // A thread between two heights, made of short straight drums. The sag term is 0 at both ends
    // and full in the middle: from 46 to 40 with a sag of 12 the middle hangs at 31.
    const auto hang = [&](float y, float from, float to, float sag) {
        glm::vec3 last{-6, y, from};
        // The steps grow with the width, so a wide way gets as smooth a curve as a narrow one.
        const int steps = 7 * plot.width;
        for (int i = 1; i <= steps; ++i) {
            const float part = float(i) / float(steps);
            const glm::vec3 next{-6 + (width + 12) * part, y, glm::mix(from, to, part) - sag * 4 * part * (1 - part)};
            // Each piece is 0.6 too long on purpose, to close the joint where the next one turns
            // away.
            model.drum(last, 1.1f, glm::distance(last, next) + 0.6f, thread, 1.1f, pointing(next - last));
            if (i % 3 == 1) model.ball(next - glm::vec3(0, 0, 2), glm::vec3(2.1f), {{0.96f, 0.99f, 1.0f}, nullptr, true});
            last = next;
        }
    };
    hang(58, 46, 40, 12);
    hang(62, 30, 36, 9);
    hang(66, 16, 12, 6);
    for (float x = 14; x < width - 4; x += 23) model.drum({x, 62, 9}, 0.8f, 27, thread, 0.8f, leaning(x > 30 ? -9 : 11));
}

void make_great_cocoon(Model& model, const Plot& plot, const Colours& colours)
{ // as tall as a house, held by ropes of silk; something inside it glows
    const float width = float(plot.width) * cell_size, depth = float(plot.depth) * cell_depth, size = width * 0.34f;
    // The cocoon is 1.7 sizes from middle to end and its middle is 1.72 up, so it hangs just clear
    // of the ground.
    const glm::vec3 foot{width / 2, depth * 0.55f, 0}, middle = foot + glm::vec3(0, 0, size * 1.72f);
    const Finish thread{toned(colours[0], 0.4f), nullptr, true};
    // Ropes run from a ring on the ground, near and far by turns, to four heights inside the
    // cocoon; the body hides their inner ends.
    for (int i = 0; i < 22; ++i) {
        const float angle = 6.283f * (float(i) + 0.5f) / 22, reach = width * (i % 2 ? 0.52f : 0.42f);
        const glm::vec3 end = foot + glm::vec3(std::cos(angle), std::sin(angle) * 1.25f, 0) * reach,
                        start = middle + glm::vec3(0, 0, size * (0.3f * float(i % 4) - 0.2f));
        model.drum(end, 1.6f, glm::distance(end, start), thread, 1.6f, pointing(start - end));
    }
    model.ball(middle, {size, size * 0.95f, size * 1.7f}, {colours[0]});
    const int bands = 19;
    for (int band = 0; band < bands; ++band) {
        const float part = (float(band) + 0.5f) / float(bands) * 2 - 1, up = part * size * 1.62f;
        // The radius follows the outline of the body but stays slightly larger, so the bands lie
        // on its surface. Neighbours lean in opposite directions and cross like wound thread.
        model.drum(middle + glm::vec3(0, 0, up), size * 1.02f * std::sqrt(1 - part * part * 0.9f), 3.4f,
                   {toned(colours[0], band % 2 ? -0.7f : 0.6f), nullptr, true}, -1, leaning(band % 2 ? 10.0f : -10.0f));
    }
    for (int i = 0; i < 5; ++i) // the light within, between the threads
        model.ball(middle + glm::vec3((float(i) - 2) * size * 0.2f, size * 0.9f, (i % 2 ? 0.35f : -0.1f) * size),
                   {size * 0.1f, 4, size * 0.2f}, {toned(colours[1], 1), nullptr, true});
    model.halo(middle + glm::vec3(0, size, 0), size * 2.4f, colours[1]);
}

void make_wall_picture(Model& model, const Plot& plot, const Colours& colours)
{ // in the upper row of a wall: a hill under snow, a harbour at night, a huge breakfast
    const glm::vec3 foot{30, wall_face + cell_depth + 2, 58};
    // `plot.variant` picks from both lists, so each needs as many entries as the `variants` given
    // in `autumn`.
    const Colour skies[] = {{0.80f, 0.88f, 0.95f}, {0.27f, 0.30f, 0.50f}, {0.95f, 0.84f, 0.62f}};
    const Colour lands[] = {{0.96f, 0.97f, 0.99f}, {0.20f, 0.42f, 0.52f}, {0.76f, 0.42f, 0.30f}};
    model.box(foot, {46, 4, 42}, {colours[0]});
    // Each layer sits a little farther forward than the one before, or the frame would hide the
    // sky and the sky the land.
    model.box(foot + glm::vec3(0, 1.5f, 4), {38, 4, 34}, {skies[plot.variant], nullptr, true});
    model.box(foot + glm::vec3(0, 2, 4), {38, 4, 13}, {lands[plot.variant], nullptr, true});
    model.ball(foot + glm::vec3(-7, 3, 17), {11, 2, 8}, {lands[plot.variant], nullptr, true});
    model.ball(foot + glm::vec3(10, 3, 29), {4.5f, 2, 4.5f}, {{0.99f, 0.93f, 0.74f}, nullptr, true});
}

void make_sweets(Model& model, const Plot& plot, const Colours& colours)
{ // on a long table with a cloth: cakes in tiers, a tower of biscuits, a bowl of fruit
    const float width = float(plot.width) * cell_size;
    model.block({5, 54, 0}, {width - 5, 96, 24}, {toned(colours[0], -0.25f)});
    model.block({2, 50, 24}, {width - 2, 99, 28}, {colours[0]});
    for (float x = 12; x < width; x += 24) model.ball({x, 98, 22}, {12, 2, 5}, {toned(colours[1], 0.2f)});
    // Cells take turns: cake, biscuits, fruit. A table of one cell has only a cake, and the fourth
    // cell starts again with one.
    for (int cell = 0; cell < plot.width; ++cell) {
        const glm::vec3 at{30 + float(cell) * cell_size, 74, 28};
        if (cell % 3 == 0) {
            for (int tier = 0; tier < 3; ++tier) {
                const float radius = 18 - 5 * float(tier);
                model.drum(at + glm::vec3(0, 0, 11 * float(tier)), radius, 10, {toned(colours[2], -0.1f * float(tier))});
                for (int i = 0; i < 9; ++i) {
                    // Nine steps of 0.7 make 6.3, just about a full turn, so the dots close the
                    // ring.
                    const float turn = 0.7f * float(i);
                    model.ball(at + glm::vec3(radius * std::cos(turn), radius * std::sin(turn), 11 * float(tier) + 10),
                               glm::vec3(2.8f), {i % 2 ? colours[1] : toned(colours[2], 0.8f)});
                }
            }
            model.ball(at + glm::vec3(0, 0, 37), glm::vec3(5), {colours[1]});
        } else if (cell % 3 == 1) {
            // Rows of 6, 5, 4, 3 and 2 biscuits on shrinking circles. Dividing the turn by the
            // row's own count spreads each row evenly.
            for (int row = 0; row < 5; ++row)
                for (int i = 0; i < 6 - row; ++i) {
                    const float turn = 6.28f * float(i) / float(6 - row), radius = 13 - 2.8f * float(row);
                    model.ball(at + glm::vec3(radius * std::cos(turn), radius * std::sin(turn), 5 + 7 * float(row)),
                               glm::vec3(5, 5, 4), {(row + i) % 2 ? colours[1] : toned(colours[2], -1.2f)});
                }
        } else {
            // The bowl widens from 8 to 17, and the fruit in it lies at three heights by turns.
            model.drum(at, 8, 6, {toned(colours[2], 0.3f)}, 17);
            for (int i = 0; i < 8; ++i)
                model.ball(at + glm::vec3(9 * std::cos(0.8f * float(i)), 9 * std::sin(0.8f * float(i)), 10 + i % 3 * 3),
                           glm::vec3(5.4f), {i % 3 ? toned(colours[1], -0.4f) : Colour{0.93f, 0.66f, 0.27f}});
        }
    }
}

} // namespace

// The order of the names in `colours` is the index the makers use: for the sweets, colours[0] is
// the cloth, colours[1] the icing and colours[2] the cream. Reordering a list here recolours the
// thing.
Crafts autumn()
{
    using enum Craft::Spread;
    using enum Craft::Shadow;
    return {
        {"trade-ship", {.make = make_ship, .colours = {"boards", "trim", "sails"}, .spread = whole, .shadow = none}},
        {"silk", {.make = make_silk, .colours = {"silk"}, .spread = across, .shadow = none, .walk = Walk::unchanged}},
        {"great-cocoon",
         {.make = make_great_cocoon, .colours = {"silk", "light"}, .spread = whole, .shadow = around}},
        {"wall-picture",
         {.make = make_wall_picture, .colours = {"frame"}, .variants = 3, .shadow = none, .walk = Walk::unchanged}},
        {"sweets", {.make = make_sweets, .colours = {"cloth", "icing", "cream"}, .spread = across}},
    };
}
