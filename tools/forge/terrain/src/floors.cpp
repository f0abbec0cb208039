// Floors that do something to whoever walks there. One has to see that before the first step.
#include "chance.h"
#include "patch.h"
#include "things.h"

namespace {

Drawn flat(const Patch& patch) { return {patch.finished(), Picture(cell_size, cell_size), {}, {0, 0}}; }

// Pixels to the nearest side where the floor ends.
float rim_at(glm::vec2 place, int joins)
{
    float rim = cell_size;
    if (!(joins & left_side)) rim = glm::min(rim, place.x);
    if (!(joins & right_side)) rim = glm::min(rim, cell_size - place.x);
    if (!(joins & back_side)) rim = glm::min(rim, place.y);
    if (!(joins & front_side)) rim = glm::min(rim, cell_size - place.y);
    return rim;
}

// Swept and polished: long gleams run across all of it, and snow lies along its sides.
Drawn paint_slick_ice(const Plot& plot, const Colours& colours)
{
    Patch patch;
    patch.fill([&](glm::vec2 place) {
        const float rim = rim_at(place, plot.joins) + 1.5f * std::sin(place.x / 4.77f) * std::sin(place.y / 4.77f);
        if (rim < 4) return opaque(toned(colours[1], rim < 2 ? 0 : -0.4f));
        if (rim < 6) return opaque(toned(colours[0], -1.6f));
        const float across = std::fmod(place.x + place.y, float(cell_size)), along = place.x - place.y;
        const bool gleams = (across > 6 && across < 15) || (across > 18 && across < 21);
        const bool scratched = std::fmod(across + 0.12f * along + cell_size, 30.0f) < 0.8f;
        return opaque(toned(colours[0], gleams ? 2.2f : scratched ? 1.2f : rim < 12 ? -0.6f : -0.2f));
    });
    return flat(patch);
}

} // namespace

Crafts floors()
{
    using enum Craft::Spread;
    using enum Craft::Shadow;
    return {
        {"slick-ice",
         {.paint = paint_slick_ice,
          .colours = {"ice", "snow"},
          .spread = line,
          .shadow = none,
          .walk = Walk::open,
          .flat = true}},
    };
}
