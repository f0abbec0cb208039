// The picnic that waited for three hundred years, and the windows at which every last year waves.
#include "staging.h"

namespace {

// Starts from the standing pose and swings both legs forward by 84 degrees, a little apart. The
// body has to come down with them, or the figure would float above the ground.
Pose sitting(const Recipe& recipe) // on the ground, legs stretched out
{
    Pose pose = standing(recipe, false);
    pose.shift = {0, -9, 0};
    pose[Bone::LegL] = {-84, 0, 8};
    pose[Bone::LegR] = {-84, 0, -8};
    pose[Bone::ArmL] = {-40, 0, 14};
    pose[Bone::ArmR] = {-40, 0, -14};
    return pose;
}

// Lifts one arm sideways and tilts the head. `side` flips the sign of these angles, so that the
// right arm mirrors the left.
Pose waving(const Recipe& recipe, bool left)
{
    const float side = left ? 1.0f : -1.0f;
    Pose pose = standing(recipe, false);
    pose[left ? Bone::ArmL : Bone::ArmR] = {-24, 0, side * 84};
    pose[left ? Bone::ForearmL : Bone::ForearmR] = {0, 0, side * 22};
    pose[Bone::Head].z = side * -9;
    return pose;
}

void great_picnic(Painting& painting, const People& people)
{
    // A copy of the shared morning: glow, light, shade and haze stay as they are there, the rest
    // is set anew. Sky and land must get the same horizon, here 330.
    Air air = morning;
    air.sun = {300, 120};
    air.sky = {{1.0f, 0.95f, 0.88f}, {0.86f, 0.91f, 0.97f}, {0.62f, 0.80f, 0.95f}, {0.46f, 0.68f, 0.92f}};
    air.cloud = {1, 1, 1};
    air.cloud_shade = {0.76f, 0.82f, 0.95f};
    air.cover = 0.4f;
    painting.sky(air, 330);
    painting.land({.height = hills_at, .colour = meadows_at, .horizon = 330}, air);
    // The strokes go over sky and land only; what is painted after them keeps its own edges.
    painting.strokes(3);
    painting.grass([](float x) { return 410 + 8 * noise({x * 0.01f, 2}); }, {0.34f, 0.55f, 0.34f}, {0.62f, 0.78f, 0.44f},
                   {1.0f, 0.78f, 0.84f});
    Dice dice(45);
    const vec3 bark{0.38f, 0.25f, 0.24f}, blossom{0.98f, 0.72f, 0.80f};
    // The trunk, then its dark side over it. Both outlines share the points from {990, 180} on, so
    // the shade ends exactly at the right edge, away from the sun.
    painting.area(curve({{860, 470}, {896, 420}, {906, 300}, {880, 190}, {990, 180}, {984, 300}, {1010, 420}, {1064, 476}}), bark);
    painting.area(curve({{936, 470}, {950, 400}, {950, 300}, {930, 190}, {990, 180}, {984, 300}, {1010, 420}, {1064, 476}}),
                  bark * 0.72f);
    for (const vec2 end : {vec2(560, 96), {690, 40}, {1090, 70}, {820, 20}})
        painting.line(curve({{940, 260}, mix(vec2(940, 210), end, 0.5f) + vec2(0, 20), end}), 44, bark * 0.9f);
    for (int layer = 0; layer < 3; ++layer) // clouds of blossom, the lit ones last
        for (int i = 0; i < 320; ++i) {
            // `low` bends the underside of the crown: it is 168 at x = 860 and about 66 at x =
            // 380. Each layer sits 14 higher than the one before, with smaller and paler spots, so
            // the dark blossom shows below.
            const float x = dice.between(380, 1180), low = 168 - 120 * std::pow((x - 860) / 520, 2.0f);
            const vec2 at{x, dice.between(-40, low + 60) - 14.0f * float(layer)};
            const vec3 tone = mix(blossom * vec3(0.70f, 0.62f, 0.82f), vec3(1, 0.92f, 0.93f), 0.42f * float(layer) + dice.between(0, 0.2f));
            painting.spot(at, vec2(dice.between(14, 32)) * (1.2f - 0.2f * float(layer)), tone, 0.85f, 0.25f);
        }
    // The cloth, and lunch for everybody who ever wanted to come
    const auto on_cloth = [](float right, float near) { return vec2(550 + (right - 0.5f) * (640 + 330 * near), 410 + 240 * near); };
    for (int row = 0; row < 6; ++row)
        for (int column = 0; column < 12; ++column) {
            // Squares are laid out in shares of the cloth and then put through on_cloth. Its far
            // edge is 640 wide at y = 410, its near edge 970 wide at y = 650, and the sides stay
            // straight because width and y both grow evenly with `near`.
            const float x = float(column) / 12, y = float(row) / 6;
            painting.area({on_cloth(x, y), on_cloth(x + 1.0f / 12, y), on_cloth(x + 1.0f / 12, y + 1.0f / 6), on_cloth(x, y + 1.0f / 6)},
                          (row + column) % 2 ? vec3(0.99f, 0.96f, 0.90f) : vec3(0.86f, 0.36f, 0.32f));
        }
    // Builds a person in the sitting pose from their own recipe and sets them down at `foot`.
    // Later figures cover earlier ones.
    const auto sit = [&](const char* name, vec2 foot, float size, float turn) {
        stand(painting, people.person(name, size, turn, sitting(people.recipe(name))), foot, {1.05f, 1.0f, 0.98f});
    };
    sit("liora", {402, 428}, 3.1f, 22);
    sit("brenna", {232, 452}, 3.2f, 34);
    const Image dog = people.dog(3.9f, -28, 10);
    stand(painting, dog, {790, 464}, {1.05f, 1.0f, 0.98f});
    sit("arlo", {588, 438}, 3.1f, -8);
    // Each lunch is a place and a size in one vec3: x, y, and a scale that makes `s` 36 for 1.2.
    for (const vec3 lunch : {vec3(320, 478, 1.2f), {500, 464, 1.1f}, {680, 482, 1.2f}, {410, 520, 1.4f}, {590, 524, 1.4f}, {905, 512, 1.4f}, {226, 522, 1.4f}}) {
        const vec2 at{lunch.x, lunch.y};
        const float s = 30 * lunch.z;
        // The dark shape is a little larger than the pale one that follows, and what stands out
        // makes the outline.
        painting.area({at + s * vec2(-1, -0.4f), at + s * vec2(1, -0.4f), at + s * vec2(1.1f, 0.5f), at + s * vec2(-1.1f, 0.5f)}, {0.22f, 0.13f, 0.16f});
        painting.area({at + s * vec2(-0.9f, -0.34f), at + s * vec2(0.9f, -0.34f), at + s * vec2(0.98f, 0.34f), at + s * vec2(-0.98f, 0.34f)}, {0.97f, 0.95f, 0.88f});
        // Six bites in two rows of three; i % 3 gives both the column and the colour, so each
        // column has one colour.
        for (int i = 0; i < 6; ++i)
            painting.spot(at + s * vec2(-0.6f + 0.6f * float(i % 3), i < 3 ? -0.14f : 0.16f), s * vec2(0.22f, 0.13f),
                          i % 3 == 0 ? vec3(0.93f, 0.45f, 0.38f) : i % 3 == 1 ? vec3(0.50f, 0.72f, 0.38f) : vec3(0.98f, 0.80f, 0.36f), 1, 0.2f);
    }
    // Petals come after the people and the food, so some of them drift in front.
    for (int i = 0; i < 150; ++i) {
        const vec2 at{dice.between(0, 1138), dice.between(60, 640)};
        const float size = dice.between(2, 6);
        painting.spot(at, {size, size * dice.between(0.4f, 0.9f)}, mix(blossom, vec3(1, 0.94f, 0.95f), dice.between(0, 1)), 0.95f, 0.15f);
    }
    painting.shine(air.sun, 520, {1.0f, 0.90f, 0.66f}, 0.34f);
}

void every_last_year(Painting& painting, const People& people)
{
    // How far a place lies below the middle of the river, negative above it. The middle is highest
    // at x = 620, where y is 150, and sinks to about 211 at x = 92.
    const auto river = [](vec2 place) { return place.y - 150 - 0.00022f * (place.x - 620) * (place.x - 620); };
    const auto evening = [&](vec2 place) { // one sky behind all windows
        // The edges are given from large to small, so the share of blue is 0 at y = 430 and grows
        // to 1 at y = 70.
        vec3 sky = mix(vec3(0.98f, 0.66f, 0.52f), vec3(0.24f, 0.26f, 0.56f), smoothstep(430.0f, 70.0f, place.y));
        const float off = river(place) / 30;
        // A soft band around the river's middle: half silver on the line itself, fading with the
        // square of the distance.
        sky = mix(sky, vec3(0.86f, 0.87f, 1.0f), std::exp(-off * off) * 0.5f);
        return sky + 0.05f * (billows(place / vec2(150, 60), 4) - 0.5f);
    };
    painting.each([&](vec2 place, vec3) { // the wall of a room at night
        // A dark seam 3 wide every 190, the first at x = 160.
        const float panel = std::fmod(place.x + 30, 190.0f) < 3 ? 0.8f : 1.0f;
        return mix(vec3(0.25f, 0.21f, 0.38f), vec3(0.14f, 0.13f, 0.27f), smoothstep(100.0f, 700.0f, place.y)) * panel;
    });
    struct Window {
        float x, half, size;
        int years;
    };
    // The windows get smaller towards both sides as the years go back, from 1 in the middle to 3
    // at the ends.
    const std::vector<Window> windows{{92, 74, 1.9f, 3}, {300, 88, 2.2f, 2}, {552, 104, 2.6f, 1}, {806, 88, 2.2f, 2}, {1014, 74, 1.9f, 3}};
    for (const Window& window : windows) {
        const float x = window.x, half = window.half;
        const int years = window.years;
        // Older windows have a higher sill: 438 for one year, 410 for three. The top follows from
        // the half width, so a wide window is also taller.
        const float top = 250 - 1.5f * half, sill = 452 - 14.0f * float(years);
        const auto frame = [&](float more) {
            return curve({{x - half - more, sill}, {x - half - more, top + half}, {x - half * 0.6f, top + half * 0.2f - more},
                          {x, top - more}, {x + half * 0.6f, top + half * 0.2f - more}, {x + half + more, top + half}, {x + half + more, sill}}, 12);
        };
        painting.area(frame(15), {0.86f, 0.78f, 0.70f});
        painting.area(frame(8), {0.46f, 0.34f, 0.42f});
        // The opening: straight sides below, and above y = top + half a half circle of radius
        // `half`. The min with 0 switches the circle off lower down, where only `across` counts.
        const auto seen = [&](vec2 place) {
            const float across = std::abs(place.x - x), arch = glm::length(vec2(across, glm::min(place.y - top - half, 0.0f)) / half);
            return across < half && place.y < sill && arch < 1;
        };
        // The sky goes over the frames painted just before, and only within the opening. `evening`
        // depends on the place alone, so the river runs on from window to window.
        painting.each([&](vec2 place, vec3 now) { return seen(place) ? evening(place) : now; });
        Dice sand(static_cast<unsigned>(x));
        for (int i = 0; i < 3600; ++i) {
            const vec2 on_the_way{sand.between(x - half, x + half), 0};
            // Three throws added up lie between -3 and 3 and mostly near 0, which makes the river
            // dense in its middle and thin at its banks.
            const float off = sand.between(-1, 1) + sand.between(-1, 1) + sand.between(-1, 1);
            // With y = 0, river() gives minus the height of the middle, so subtracting it puts the
            // grain on the river, at most 84 off.
            const vec2 grain = on_the_way + vec2(0, 28 * off - river(on_the_way));
            if (seen(grain)) painting.spot(grain, vec2(sand.between(0.5f, 1.5f)), {0.97f, 0.98f, 1}, 0.85f, 0.4f);
        }
        // The share of pale blue that fades the boy: 0.36 after one year, 0.76 after three.
        const float old = 0.16f + 0.20f * float(years);
        const Image boy = people.person("arlo", window.size, (552 - x) * 0.05f, waving(people.recipe("arlo"), years % 2));
        // His feet come to lie below the sill, by about 17 for the middle window. The board and
        // the wall painted next must follow him, since they hide what hangs down there.
        painting.lay(boy, vec2(x, sill + 0.06f * float(boy.height)) - vec2(boy.width * 0.5f, boy.height * 0.8f),
                     [&](vec3 colour, vec2) { return mix(colour * vec3(0.95f, 0.88f, 0.98f), vec3(0.84f, 0.88f, 1.0f), old); });
        painting.area({{x - half - 24, sill - 4}, {x + half + 24, sill - 4}, {x + half + 24, sill + 13}, {x - half - 24, sill + 13}}, {0.88f, 0.80f, 0.72f});
        painting.area({{x - half - 24, sill + 13}, {x + half + 24, sill + 13}, {x + half + 24, sill + 90}, {x - half - 24, sill + 90}},
                      {0.20f, 0.17f, 0.32f});
    }
    // This year's
    const Image arlo = people.person("arlo", 3.3f, 186, waving(people.recipe("arlo"), true)), dog = people.dog(3.7f, 174);
    // A rim has to get the same picture and foot as the stand before it, or the light would lie
    // beside the figure.
    stand(painting, dog, {684, 596}, {0.58f, 0.56f, 0.80f});
    rim(painting, dog, {684, 596}, {-0.3f, -1}, {1, 0.88f, 0.80f}, 0.7f);
    stand(painting, arlo, {424, 590}, {0.60f, 0.57f, 0.80f});
    rim(painting, arlo, {424, 590}, {0.3f, -1}, {1, 0.88f, 0.80f}, 0.8f);
    Dice dice(49);
    for (int i = 0; i < 260; ++i)
        painting.spot({dice.between(0, 1138), dice.between(60, 620)}, vec2(dice.between(0.7f, 2.2f)), {0.95f, 0.96f, 1}, 0.75f, 0.4f);
    painting.shine({552, 300}, 380, {1.0f, 0.74f, 0.62f}, 0.3f);
}

}

Stills secret_places() { return {{"great-picnic", great_picnic}, {"every-last-year", every_last_year}}; }
