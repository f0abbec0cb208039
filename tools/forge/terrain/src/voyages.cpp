// What travellers see: a great ship at its pier, the tents of an army.
#include "chance.h"
#include "relief.h"
#include "things.h"

namespace {

void make_sail(Model& model, glm::vec3 foot, glm::vec2 size, Colour cloth)
{ // hangs from its yard and is full of wind: strips that lean out towards the viewer in the middle
    constexpr int strips = 14;
    for (int i = 0; i < strips; ++i) {
        const float part = (float(i) + 0.5f) / strips, belly = 16 * std::sin(3.14f * part),
                    width = size.x * (0.88f + 0.12f * part);
        model.box(foot + glm::vec3(0, belly, size.y * (1 - part)), {width, 5, size.y / strips + 2},
                  {toned(cloth, i % 5 == 4 ? -0.35f : 0.1f)});
    }
    model.drum(foot + glm::vec3(-size.x / 2 - 5, 0, size.y), 2.6f, size.x + 10, {{0.42f, 0.30f, 0.22f}}, 2.6f,
               leaning(90));
}

void make_ship(Model& model, const Plot& plot, const Colours& colours)
{ // lies along its plot, its bow to the right
    const float length = float(plot.width) * cell_size, middle = length / 2, y = float(plot.depth) * cell_depth - 74,
                half = middle - 10;
    const auto beam_at = [](float part) {
        return 52 * std::sqrt(glm::max(0.0f, 1 - std::pow(glm::abs(part), 3.0f) * 0.97f));
    };
    const int ribs = int(length / 2.4f);
    for (int i = 0; i <= ribs; ++i) {
        const float part = float(i) / float(ribs) * 2 - 1, beam = beam_at(part), x = middle + part * half;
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
    for (const Mast mast : {Mast{-0.42f, 150, 74}, {0.1f, 190, 96}, {0.58f, 140, 66}}) {
        const glm::vec3 foot{middle + half * mast.place, y, 36};
        model.drum(foot, 4, mast.height, {toned(colours[1], -0.4f)}, 2.5f);
        make_sail(model, foot + glm::vec3(0, 6, mast.height * 0.24f), {mast.width, mast.height * 0.38f}, colours[2]);
        make_sail(model, foot + glm::vec3(0, 6, mast.height * 0.66f), {mast.width * 0.72f, mast.height * 0.24f},
                  colours[2]);
        model.box(foot + glm::vec3(12, 0, mast.height - 2), {24, 2, 11}, {colours[3]});
    }
}

void make_tent(Model& model, const Plot& plot, const Colours& colours)
{ // round, with a pointed roof in two colours and a flag
    const float width = float(plot.width) * cell_size, radius = width * 0.43f;
    const glm::vec3 foot{width / 2, float(plot.depth) * cell_depth - radius - 14, 0};
    constexpr int panels = 16;
    for (int i = 0; i < panels; ++i) {
        const float angle = 360 * (float(i) + 0.5f) / panels, wide = 2 * radius * std::tan(3.14f / panels);
        model.box(foot + spun(angle) * glm::vec3(0, radius - 2, 0), {wide + 1, 4, 34}, {colours[i % 2], planks_upright},
                  spun(angle));
    }
    model.drum(foot, radius - 4, 34, {toned(colours[0], -0.8f)});
    for (int ring = 0; ring < 12; ++ring) { // the roof, a cone whose sides hang a little
        const float part = float(ring) / 12, next = float(ring + 1) / 12, height = 62;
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
    return {
        {"ship", {.make = make_ship, .colours = {"boards", "rim", "sails", "flags"}, .spread = whole, .shadow = none}},
        {"tent", {.make = make_tent, .colours = {"cloth", "stripes", "pole"}, .spread = whole, .shadow = around}},
    };
}
