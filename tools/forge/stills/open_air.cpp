// The pictures under the sky.
#include "staging.h"

namespace {

// Height of the hill's edge at x. Y grows downwards, so the cosine puts the crest near x 430. The
// grass starts from this line and the figures take their footing from it, so changing it moves
// both together.
float lookout(float x) { return 452 - 20 * std::cos((x - 430) / 190) + 9 * noise({x * 0.012f, 3}); }

// Arlo, his dog and the pupils see it from a hill.
void paint_lookout(Painting& painting, const People& people, vec3 light, vec3 edge)
{
    const auto child = [&](const char* name, float x, float turn, float size) {
        // Standing 14 units below the edge puts the feet in the grass instead of on the skyline.
        // The dog and Arlo stand lower still, at 20 and 22, which brings them nearer to the
        // viewer.
        stand(painting, people.person(name, size, turn), {x, lookout(x) + 14}, light);
    };
    child("girl", 250, 168, 1.45f);
    child("boy", 316, -170, 1.5f);
    child("toddler", 372, 176, 1.35f);
    child("girl", 806, -168, 1.5f);
    child("boy", 872, 170, 1.45f);
    const Image dog = people.dog(3.0f, 172), arlo = people.person("arlo", 2.35f, 188);
    // At x 628 the cosine term lifts the edge to about 442 before the noise; the dog's foot then
    // goes 20 below that. Body and lit edge share one foot so that they line up.
    const vec2 by_dog{628, lookout(628) + 20}, by_arlo{486, lookout(486) + 22};
    stand(painting, dog, by_dog, light);
    rim(painting, dog, by_dog, {0.3f, -1}, edge, 0.55f);
    stand(painting, arlo, by_arlo, light);
    rim(painting, arlo, by_arlo, {0.5f, -1}, edge, 0.6f);
}

void silver_river(Painting& painting, const People& people)
{
    // A copy, so the shared morning stays as it is for other pictures. Fields not set below keep
    // its values.
    Air air = morning;
    air.cover = 0.32f;
    // The colours run from the horizon up to the top of the sky.
    air.sky = {{1.00f, 0.83f, 0.64f},
               {0.97f, 0.70f, 0.66f},
               {0.70f, 0.58f, 0.77f},
               {0.38f, 0.44f, 0.72f},
               {0.20f, 0.27f, 0.56f}};
    painting.sky(air, 345);
    // Uses the same horizon as the sky, so that the two meet. It has to precede the sand because
    // it records the skyline.
    painting.land({.height = hills_at, .colour = meadows_at, .horizon = 345}, air);
    painting.strokes(3);
    painting.keep_behind_land(true);
    paint_sand(
        painting,
        curve({{-60, 176}, {110, 120}, {340, 84}, {600, 86}, {830, 122}, {1000, 172}, {1130, 232}, {1200, 270}}),
        [](float part) { return 64 - 50 * std::pow(part, 0.9f); }, true);
    // Switched off again before the grass, whose blades go through the same area() that skips
    // covered samples.
    painting.keep_behind_land(false);
    painting.shine(air.sun, 420, {1.0f, 0.72f, 0.46f}, 0.5f);
    painting.grass(lookout, {0.20f, 0.36f, 0.27f}, {0.60f, 0.72f, 0.40f}, {0.93f, 0.64f, 0.68f});
    paint_lookout(painting, people, {0.86f, 0.82f, 0.92f}, {1.0f, 0.90f, 0.72f});
}

void still_sand(Painting& painting, const People& people)
{
    Air air = morning;
    air.sky = {{0.80f, 0.83f, 0.88f},
               {0.70f, 0.75f, 0.86f},
               {0.55f, 0.62f, 0.78f},
               {0.42f, 0.50f, 0.70f},
               {0.30f, 0.37f, 0.58f}};
    air.glow = {0.90f, 0.90f, 0.88f};
    air.cloud = {0.86f, 0.88f, 0.93f};
    air.cloud_shade = {0.46f, 0.50f, 0.68f};
    air.light = {0.92f, 0.95f, 1.02f};
    air.shade = {0.46f, 0.52f, 0.72f};
    air.haze = {0.66f, 0.71f, 0.82f};
    air.cover = 0.55f;
    painting.sky(air, 345);
    painting.land({.height = hills_at, .colour = meadows_at, .horizon = 345}, air);
    painting.strokes(3);
    // It broke off in the middle: grain beside grain, and none of them falls.
    painting.keep_behind_land(true);
    paint_sand(
        painting, curve({{-60, 176}, {110, 120}, {340, 84}, {520, 80}, {640, 88}}),
        [](float part) { return 64 - 16 * part; }, false, 36000);
    painting.keep_behind_land(false);
    Dice dice(4);
    // Loose grains past the break. As out goes from 0 to 1 they drift from x 650 to 1030 and sink
    // by 70, while their scatter shrinks from 46 to about 28 and their size factor from 1.2 to
    // 0.2.
    for (int i = 0; i < 420; ++i) {
        const float out = dice.between(0, 1);
        const vec2 place{650 + 380 * out + dice.between(-20, 20),
                         92 + 70 * out * out + dice.between(-46, 46) * (1 - 0.4f * out)};
        painting.spot(place, vec2(dice.between(0.8f, 2.4f) * (1.2f - out)), {0.94f, 0.96f, 1.0f}, 0.95f, 0.3f);
        if (i % 30 == 0) painting.star(place, dice.between(4, 10), {1, 1, 1}, 0.9f);
    }
    // Each bird is x, y and the length of a wing. The first entry is spelled out as vec3 because
    // the list takes its type from it.
    for (const vec3 bird : {vec3(770, 196, 15), {816, 218, 12}, {852, 188, 11}, {726, 222, 10}}) // they hang there, too
        for (const float side : {-1.0f, 1.0f})
            painting.line(curve({{bird.x, bird.y},
                                 {bird.x + side * bird.z * 0.5f, bird.y - bird.z * 0.42f},
                                 {bird.x + side * bird.z, bird.y - bird.z * 0.1f}},
                                8),
                          3.4f, {0.24f, 0.26f, 0.40f});
    painting.grass(lookout, {0.22f, 0.34f, 0.34f}, {0.52f, 0.64f, 0.52f}, {0.80f, 0.72f, 0.80f});
    paint_lookout(painting, people, {0.74f, 0.78f, 0.92f}, {0.86f, 0.92f, 1.0f});
}

// Paints sky, sea, cape, pier and Liora from back to front. There is no land here, so nothing
// needs the skyline.
void pier_sunset(Painting& painting, const People& people)
{
    Air air{.sun = {505, 258},
            .sky = {{1.0f, 0.72f, 0.42f},
                    {0.98f, 0.56f, 0.42f},
                    {0.82f, 0.44f, 0.52f},
                    {0.50f, 0.36f, 0.60f},
                    {0.25f, 0.25f, 0.50f}},
            .glow = {1.0f, 0.84f, 0.52f},
            .cloud = {1.0f, 0.72f, 0.52f},
            .cloud_shade = {0.48f, 0.32f, 0.55f},
            .cover = 0.62f,
            .light = {1, 1, 1},
            .shade = {0.5f, 0.5f, 0.7f},
            .haze = {0.9f, 0.6f, 0.5f}};
    const float horizon = 300;
    painting.sky(air, horizon);
    // With radius 34 around y 258 the disc ends at 292, just clear of the horizon at 300.
    painting.spot(air.sun, {34, 34}, {1.0f, 0.96f, 0.80f}, 1, 0.06f);
    painting.each([&](vec2 place, vec3 now) { // the sea mirrors the sky, broken by waves
        if (place.y < horizon) return now;
        // Runs from 0 at the horizon to 1 at the bottom edge, and sets how large and how dark the
        // waves are.
        const float near = (place.y - horizon) / (Painting::height - horizon);
        // Waves are short at the horizon and up to 280 units long near the viewer. The logarithm
        // packs their rows tightly in the distance, and the 0.02 keeps it finite on the horizon
        // itself.
        const vec2 wave{place.x / (20 + 260 * near), std::log(0.02f + near) * 22};
        const float swell = noise(wave * vec2(1, 2.2f)) + 0.5f * noise(wave * vec2(2.3f, 4.6f) + 9.0f);
        // Looks up a point higher in the sky the nearer the water is, shifted by the swell. The
        // point may lie above the picture; sky_at() clamps the height.
        const vec3 mirrored = sky_at(air, {place.x, horizon - 40 - 330 * near - 60 * swell}, horizon);
        vec3 sea = mix(mirrored * vec3(0.72f, 0.72f, 0.86f), vec3(0.16f, 0.22f, 0.44f), 0.22f + 0.45f * near);
        const float path = std::exp(-std::abs(place.x - air.sun.x) / (26 + 190 * near));
        // In the sun's path the swell needed for a glint drops from 0.72 to 0.47, so sparks gather
        // there and thin out sideways.
        sea = mix(sea, vec3(1.0f, 0.80f, 0.48f), 0.95f * path * smoothstep(0.72f - 0.25f * path, 0.9f, swell));
        return mix(sea, vec3(1.0f, 0.78f, 0.55f), 0.5f * std::exp(-near * 60));
    });
    painting.area(curve({{-10, 300}, {60, 288}, {130, 276}, {190, 284}, {260, 297}, {300, 300}}),
                  {0.45f, 0.30f, 0.48f}); // a cape
    painting.strokes(2);
    // The pier runs out towards the sun.
    const vec2 far{610, 372}, near{800, 720};
    // Maps a place on the pier to the picture: part runs from the far end to the near one, side
    // from -1 to 1. Squaring part makes equal steps grow towards the viewer. Part 0.5 gives a
    // centre near (658, 459) and a half width of 108.
    const auto on_pier = [&](float part, float side) {
        const float p = part * part;
        return mix(far, near, p) + vec2(side * mix(34.0f, 330.0f, p), 0);
    };
    painting.area({on_pier(0, -1), on_pier(0, 1), on_pier(1, 1), on_pier(1, -1)}, {0.34f, 0.22f, 0.27f});
    for (int plank = 0; plank < 40; ++plank) {
        // Planks start every 0.025 but are only 0.022 long, so the dark base shows through as a
        // gap. The first 0.003 of each gets a bright edge.
        const float from = float(plank) / 40, to = from + 0.022f;
        const vec3 wood = mix(vec3(0.62f, 0.38f, 0.32f), vec3(0.46f, 0.29f, 0.34f), random_at(plank, 3));
        painting.area({on_pier(from, -1), on_pier(from, 1), on_pier(to, 1), on_pier(to, -1)}, wood);
        painting.area({on_pier(from, -1), on_pier(from, 1), on_pier(from + 0.003f, 1), on_pier(from + 0.003f, -1)},
                      {0.96f, 0.66f, 0.46f}, 0.7f);
    }
    // The posts go from far to near, so a nearer one overlaps those behind it.
    for (const float part : {0.02f, 0.3f, 0.52f, 0.74f})
        for (const float side : {-1.0f, 1.0f}) {
            const vec2 foot = on_pier(part, side * 1.02f);
            const float size = 8 + 46 * part * part;
            painting.area({foot + vec2(-size * 0.4f, size), foot + vec2(-size * 0.4f, -size * 1.6f),
                           foot + vec2(size * 0.4f, -size * 1.6f), foot + vec2(size * 0.4f, size)},
                          {0.27f, 0.18f, 0.26f});
            // A strip on the left of each post, the side that faces the sun at x 505.
            painting.area({foot + vec2(-size * 0.4f, size), foot + vec2(-size * 0.4f, -size * 1.6f),
                           foot + vec2(-size * 0.18f, -size * 1.6f), foot + vec2(-size * 0.18f, size)},
                          {0.92f, 0.55f, 0.42f});
            painting.spot(foot - vec2(0, size * 1.6f), {size * 0.4f, size * 0.14f}, {0.98f, 0.70f, 0.50f}, 1, 0);
        }
    const vec2 foot{660, 446};
    const Image liora = people.person("liora", 3.1f, 196);
    // The shadow falls to the right, away from the sun, and is painted first so that Liora stands
    // on it.
    painting.spot(foot + vec2(46, 26), {100, 16}, {0.20f, 0.12f, 0.24f}, 0.5f, 0.8f);
    stand(painting, liora, foot, {0.78f, 0.62f, 0.72f}, 0.3f);
    rim(painting, liora, foot, {-1, -0.4f}, {1.0f, 0.80f, 0.52f}, 0.85f);
    for (const vec3 gull : {vec3(300, 120, 20), {350, 92, 14}, {770, 140, 17}, {236, 160, 11}})
        for (const float side : {-1.0f, 1.0f})
            painting.line(curve({{gull.x, gull.y},
                                 {gull.x + side * gull.z * 0.5f, gull.y - gull.z * 0.4f},
                                 {gull.x + side * gull.z, gull.y - gull.z * 0.05f}},
                                8),
                          3.6f, {0.34f, 0.20f, 0.36f});
    painting.shine(air.sun, 380, {1.0f, 0.62f, 0.34f}, 0.55f);
}

} // namespace

// Ties the picture names to their painters. All three share one signature, which the list relies
// on.
Stills open_air() { return {{"silver-river", silver_river}, {"still-sand", still_sand}, {"pier-sunset", pier_sunset}}; }
