// What was three hundred years ago, and the tea that has waited since.
#include "staging.h"

namespace {

// Walks the ellipse in equal angles and includes both ends, so 60 steps give 61 points and a full
// turn ends where it began; line() needs that repeat to close, while area() joins last to first
// itself. Since y grows downwards, angles from 0 to pi trace the lower half. Steps must be above
// zero, because the angle divides by it.
std::vector<vec2> ring(vec2 middle, vec2 radii, float from = 0, float to = 6.2831853f, int steps = 60)
{
    std::vector<vec2> points;
    for (int i = 0; i <= steps; ++i) {
        const float angle = from + (to - from) * float(i) / float(steps);
        points.push_back(middle + radii * vec2(std::cos(angle), std::sin(angle)));
    }
    return points;
}

// Every offset is a multiple of size around at, which lies inside the bowl and not at its foot.
// The parts go from back to front and cover one another, so their order matters. At size 58 the
// bowl's mouth is 2 * 0.86 * 58, about 100 units wide.
void add_cup(Painting& painting, vec2 at, float size, vec3 tea)
{
    const vec3 china{0.97f, 0.94f, 0.90f}, shade{0.72f, 0.66f, 0.78f}, rim{0.36f, 0.50f, 0.78f};
    painting.spot(at + size * vec2(0.1f, 0.66f), size * vec2(1.5f, 0.3f), {0.16f, 0.09f, 0.14f}, 0.5f, 0.7f);
    // The same ellipse is painted twice, the shaded one 0.06 lower. Only a sliver of it stays
    // visible and reads as the thickness of the saucer.
    painting.area(ring(at + size * vec2(0, 0.56f), size * vec2(1.34f, 0.30f)), shade);
    painting.area(ring(at + size * vec2(0, 0.50f), size * vec2(1.34f, 0.30f)), china);
    painting.line(ring(at + size * vec2(0, 0.50f), size * vec2(1.16f, 0.24f)), size * 0.07f, rim, 0.8f);
    // The arc from -2.1 to 2.1 is open on the left. It comes before the bowl so that the bowl
    // covers the part of the handle that overlaps it.
    painting.line(ring(at + size * vec2(0.98f, -0.02f), size * vec2(0.34f, 0.30f), -2.1f, 2.1f), size * 0.22f, china);
    // The curve is left open at the top, where area() closes it with a straight edge at -0.30. The
    // rim ellipse, centred on that same height, hides the edge.
    painting.area(curve({at + size * vec2(-0.86f, -0.30f), at + size * vec2(-0.78f, 0.16f),
                         at + size * vec2(-0.44f, 0.50f), at + size * vec2(0.44f, 0.50f),
                         at + size * vec2(0.78f, 0.16f), at + size * vec2(0.86f, -0.30f)},
                        10),
                  china);
    painting.area(curve({at + size * vec2(0.30f, -0.2f), at + size * vec2(0.34f, 0.2f), at + size * vec2(0.16f, 0.50f),
                         at + size * vec2(0.44f, 0.50f), at + size * vec2(0.78f, 0.16f),
                         at + size * vec2(0.86f, -0.30f)},
                        10),
                  shade, 0.55f);
    painting.area(ring(at + size * vec2(0, -0.30f), size * vec2(0.86f, 0.24f)), rim);
    painting.area(ring(at + size * vec2(0, -0.30f), size * vec2(0.80f, 0.21f)), china);
    // The tea sits lower than the china ellipse, which leaves a strip of 0.09 at the far wall
    // (-0.51 to -0.42) but only 0.01 at the near one. That difference makes the cup look hollow.
    painting.area(ring(at + size * vec2(0, -0.26f), size * vec2(0.72f, 0.16f)), tea);
    painting.spot(at + size * vec2(-0.24f, -0.29f), size * vec2(0.24f, 0.04f), {1, 0.90f, 0.70f}, 0.8f);
}

// Built from the far wall forwards: room, window, view, remembered figures, Felma, table, cups,
// dust. Each layer paints over the one before, so moving a step changes what hides what.
void cold_tea(Painting& painting, const People& people)
{
    const vec2 sun{812, 262};
    painting.each([&](vec2 place, vec3) { // a room in the last light
        // Darkens a strip three units wide at every multiple of 142, which splits the wall into
        // panels.
        const float panel = std::fmod(place.x, 142.0f) < 3 ? 0.8f : 1.0f;
        // The light falls to about 0.37 at 330 units above or below the sun, and reaches 1.3 times
        // as far sideways.
        const float lit = std::exp(-glm::length((place - sun) / vec2(1.3f, 1)) / 330);
        return mix(vec3(0.33f, 0.22f, 0.36f), vec3(0.98f, 0.72f, 0.48f), lit) * panel *
               (0.94f + 0.1f * noise(place / vec2(26, 140)));
    });
    // Moves the sides and top outwards by more but keeps the bottom at 436. Filling it with 22 and
    // then 14 leaves a pale band around a darker one; the view is painted over the middle
    // afterwards.
    const auto window = [](float more) {
        return curve({{640 - more, 436}, {640 - more, 170}, {700, 62 - more}, {812, 22 - more}, {924, 62 - more},
                      {984 + more, 170}, {984 + more, 436}},
                     12);
    };
    painting.area(window(22), {0.94f, 0.88f, 0.84f});
    painting.area(window(14), {0.56f, 0.42f, 0.52f});
    // The sun that has not set for three hundred years
    painting.each([&](vec2 place, vec3 now) {
        const vec2 from = (place - vec2(812, 200)) / vec2(172, 178);
        // The opening is a rectangle below y 200 with half an ellipse on top, spanning x 640 to
        // 984 and reaching up to 22. These numbers match window(0) and have to change together
        // with it.
        const bool inside = std::abs(place.x - 812) < 172 && place.y < 436 && (place.y > 200 || glm::length(from) < 1);
        if (!inside) return now;
        // Height is measured from the sea line at 318, so it is 0 there and nearly 1 at the top of
        // the arch.
        const float up = (318 - place.y) / 300, cloud = billows(place / vec2(120, 22), 5);
        vec3 sky = mix(vec3(1.0f, 0.76f, 0.44f), vec3(0.76f, 0.52f, 0.66f), smoothstep(0.0f, 0.9f, up));
        sky = mix(sky, vec3(1.0f, 0.91f, 0.76f), 0.7f * smoothstep(0.5f, 0.8f, cloud));
        if (place.y > 318) {
            // The path of light widens towards the viewer: its falloff is 18 units at the sea line
            // and about 101 at the sill (18 + 0.7 * 118).
            const float glitter = std::exp(-std::abs(place.x - 812) / (18 + 0.7f * (place.y - 318)));
            sky = mix(vec3(0.60f, 0.40f, 0.56f), vec3(1.0f, 0.87f, 0.60f),
                      glitter * smoothstep(0.35f, 0.7f, noise(place / vec2(24, 3))));
        }
        return sky;
    });
    painting.spot({812, 300}, {46, 46}, {1, 0.95f, 0.78f}, 1, 0.08f);
    // Softens all that is painted so far. The bars, figures and cups come later and so keep their
    // crisp edges.
    painting.strokes(2);
    // At x 726 the arch opens at about 200 - 178 * 0.87 = 46, so bars that start at 40 reach into
    // the frame and leave no gap.
    for (const float x : {726.0f, 898.0f}) painting.area({{x - 4, 40}, {x + 4, 40}, {x + 4, 436}, {x - 4, 436}}, {0.50f, 0.36f, 0.46f});
    painting.area({{640, 196}, {984, 196}, {984, 204}, {640, 204}}, {0.50f, 0.36f, 0.46f});
    painting.area({{604, 432}, {1020, 432}, {1020, 448}, {604, 448}}, {0.95f, 0.89f, 0.85f});
    // Those who sat here once: a mother, and a girl on the tips of her toes
    const auto remembered = [&](const char* name, vec2 foot, float size, float turn, vec3 light) {
        const Image figure = people.person(name, size, turn);
        painting.lay(figure, foot - vec2(float(figure.width) * 0.5f, float(figure.height) * 0.8f),
                     [&](vec3 colour, vec2) { return mix(grey(colour, 0.7f), vec3(0.45f, 0.22f, 0.30f), 0.72f) * light; },
                     0.9f);
        rim(painting, figure, foot, {0.1f, -1}, {1, 0.93f, 0.72f}, 0.9f);
    };
    remembered("mimosa", {886, 452}, 3.7f, -34, {1, 1, 1});
    remembered("felma", {748, 456}, 2.3f, 40, {1, 1, 1});
    // The table between then and now
    const Image felma = turned(people.portrait("felma", {"eyes-tearful", "mouth-smile"}), 3, 0.95f);
    hang(painting, felma, {300, 312}, {1.0f, 0.90f, 0.88f});
    // The table comes after all three figures and covers whatever of them hangs below its edge.
    // The next strip repeats the same upper edge, 12 units deep on the left and 10 on the right.
    painting.area({{0, 470}, {1138, 452}, {1138, 711}, {0, 711}}, {0.44f, 0.27f, 0.26f});
    painting.area({{0, 470}, {1138, 452}, {1138, 462}, {0, 482}}, {0.82f, 0.56f, 0.42f});
    add_cup(painting, {556, 452}, 58, {0.56f, 0.28f, 0.14f});
    add_cup(painting, {1046, 458}, 40, {0.56f, 0.28f, 0.14f});
    Dice dice(83);
    for (int i = 0; i < 170; ++i) { // silver dust in the light
        const vec2 at{dice.between(360, 1138), dice.between(20, 470)};
        painting.spot(at, vec2(dice.between(0.8f, 2.4f)), {1, 0.95f, 0.82f}, 0.75f, 0.4f);
    }
    // Last, so the warm light also falls on the figures, the table and the cups.
    painting.shine(sun, 460, {1.0f, 0.62f, 0.32f}, 0.5f);
}

void last_bell(Painting& painting, const People& people)
{
    painting.each([&](vec2 place, vec3) {
        const vec3 sky = mix(vec3(0.36f, 0.36f, 0.62f), vec3(0.07f, 0.08f, 0.25f), smoothstep(430.0f, 10.0f, place.y));
        return sky + 0.09f * (billows(place / vec2(170, 70), 5) - 0.5f);
    });
    Dice dice(91);
    // The power crowds the stars towards the top: a draw of 0.5 lands at about 125 instead of 165.
    for (int i = 0; i < 210; ++i)
        painting.spot({dice.between(0, 1138), 330 * std::pow(dice.between(0, 1), 1.4f)}, vec2(dice.between(0.6f, 1.8f)),
                      {0.95f, 0.96f, 1}, 0.9f, 0.3f);
    // The far row goes first, with smaller houses. The second stands 46 lower, 50 further right
    // and 18 larger, so it overlaps the first and fills its gaps.
    for (int row = 0; row < 2; ++row) // every window is awake
        for (int i = 0; i < 12; ++i) {
            const float size = 66 + 18 * float(row),
                        x = -20 + 108.0f * float(i) + 50.0f * float(row) + dice.between(-10, 10),
                        foot = 380 + 46.0f * float(row);
            const vec3 wall = vec3(0.30f, 0.26f, 0.44f) * dice.between(0.9f, 1.15f);
            // The walls run 60 below the foot on purpose: the ground, painted later, covers their
            // lower ends.
            painting.area({{x - size * 0.5f, foot + 60},
                           {x - size * 0.5f, foot - size * 0.6f},
                           {x, foot - size * 1.1f},
                           {x + size * 0.5f, foot - size * 0.6f},
                           {x + size * 0.5f, foot + 60}},
                          wall);
            painting.area({{x - size * 0.62f, foot - size * 0.50f},
                           {x, foot - size * 1.22f},
                           {x + size * 0.62f, foot - size * 0.50f},
                           {x + size * 0.5f, foot - size * 0.46f},
                           {x, foot - size * 0.96f},
                           {x - size * 0.5f, foot - size * 0.46f}},
                          {0.80f, 0.86f, 0.98f});
            // Here side is the left edge of a pane 0.16 wide, so adding 0.08 centres the glow. The
            // glow comes first and the pane stays sharp on top.
            for (const float side : {-0.27f, 0.10f}) {
                painting.spot({x + size * (side + 0.08f), foot - size * 0.25f}, vec2(size * 0.36f), {1, 0.72f, 0.34f},
                              0.4f);
                painting.area({{x + size * side, foot - size * 0.36f},
                               {x + size * (side + 0.16f), foot - size * 0.36f},
                               {x + size * (side + 0.16f), foot - size * 0.12f},
                               {x + size * side, foot - size * 0.12f}},
                              {1, 0.87f, 0.52f});
            }
        }
    painting.strokes(2);
    // The edge of the ground swings between 416 and 432. Walls end at 440 or lower, so none of
    // them ends above it.
    const auto ground = [](float x) { return 424 + 8 * std::sin(x / 130); };
    painting.each([&](vec2 place, vec3 now) {
        if (place.y < ground(place.x)) return now;
        const float lit = std::exp(-std::abs(place.x - 569) / 330);
        return mix(vec3(0.48f, 0.54f, 0.80f), vec3(0.98f, 0.92f, 0.86f), 0.8f * lit) *
               (0.95f + 0.08f * noise(place / vec2(60, 9)));
    });
    // Each ring is wider, thinner and fainter than the last: radii grow from 170 by 130 to 506 by
    // 378 while opacity drops from 0.42 to 0.14. As line() tapers both ends, a ring is thinnest at
    // its seam on the right.
    for (int wave = 0; wave < 5; ++wave) // the sound goes round the world
        painting.line(ring({569, 176}, vec2(170 + 84 * wave, 130 + 62 * wave)), 5 - 0.6f * float(wave),
                      {1, 0.90f, 0.62f}, 0.42f - 0.07f * float(wave));
    painting.spot({569, 190}, {260, 220}, {1, 0.82f, 0.46f}, 0.5f);
    const vec3 wood{0.36f, 0.23f, 0.24f}, gold{0.93f, 0.70f, 0.34f};
    for (const float side : {-1.0f, 1.0f})
        painting.area({{569 + side * 176, 440}, {569 + side * 150, 58}, {569 + side * 128, 58}, {569 + side * 148, 440}},
                      wood * (side < 0 ? 1.25f : 0.9f));
    painting.area({{392, 74}, {392, 46}, {746, 46}, {746, 74}}, wood * 1.1f);
    painting.area({{352, 50}, {569, -44}, {786, 50}, {760, 56}, {569, -14}, {378, 56}}, {0.88f, 0.92f, 1.0f});
    const auto bell = curve({{569 - 34, 88}, {569 - 74, 108}, {569 - 86, 170}, {569 - 92, 236}, {569 - 122, 286},
                             {569, 304}, {569 + 122, 286}, {569 + 92, 236}, {569 + 86, 170}, {569 + 74, 108},
                             {569 + 34, 88}},
                            12);
    painting.area(bell, gold);
    // The shade reuses the bell's right-hand points so that it follows the outline. Whoever
    // reshapes the bell has to move both lists.
    painting.area(curve({{569 + 20, 92}, {569 + 60, 170}, {569 + 62, 240}, {569 + 70, 298}, {569 + 122, 286},
                         {569 + 92, 236}, {569 + 86, 170}, {569 + 74, 108}, {569 + 34, 88}},
                        10),
                  {0.60f, 0.38f, 0.26f}, 0.75f);
    painting.line(curve({{569 - 58, 120}, {569 - 70, 180}, {569 - 76, 238}}, 10), 13, {1, 0.93f, 0.70f}, 0.85f);
    // Only the lower arc is drawn, curving round the front of the bell. For y 150 the ellipse is
    // centred on 124 and dips to 152.
    for (const float y : {150.0f, 246.0f}) painting.line(ring({569, y - 26}, {y < 200 ? 82.0f : 96.0f, 28}, 0.25f, 2.9f), 6, {0.66f, 0.42f, 0.24f}, 0.9f);
    painting.line({{569, 296}, {565, 350}, {570, 420}}, 7, {0.96f, 0.88f, 0.76f});
    // The lit edge faces the bell at x 569, so its direction flips with the side the watcher
    // stands on.
    const auto watcher = [&](const char* name, float x, float y, float size, float turn) {
        const Image figure = people.person(name, size, turn);
        stand(painting, figure, {x, y}, {0.50f, 0.44f, 0.66f}, 0.3f);
        rim(painting, figure, {x, y}, {x < 569 ? 1.0f : -1.0f, -0.5f}, {1, 0.82f, 0.50f}, 0.85f);
    };
    watcher("farmer", 120, 452, 2.0f, 130);
    watcher("grandmother", 196, 462, 1.9f, 134);
    watcher("boy", 268, 470, 1.8f, 140);
    watcher("girl", 872, 470, 1.8f, -140);
    watcher("mimosa", 946, 462, 2.0f, -134);
    watcher("elder", 1024, 454, 1.9f, -130);
    // Two who hold hands, and the rope
    const auto ringer = [&](const char* name, float x, float turn, float side) {
        Pose pose = standing(people.recipe(name), false);
        pose[side < 0 ? Bone::ArmL : Bone::ArmR] = {-150, 0, side * 10};
        const Image figure = people.person(name, 3.0f, turn, pose);
        stand(painting, figure, {x, 486}, {1.0f, 0.94f, 0.92f}, 0.45f);
        rim(painting, figure, {x, 486}, {0, -1}, {1, 0.92f, 0.66f}, 0.85f);
    };
    ringer("zetsu", 528, 24, -1);
    ringer("metsu", 612, -24, 1);
    for (int i = 0; i < 620; ++i) {
        // Cubing makes most flakes small and distant: a draw of 0.5 gives 0.125 and a radius of
        // about 1.7, against 5.4 at most. They come after the people and so fall in front of them
        // too.
        const float near = std::pow(dice.between(0, 1), 3.0f);
        painting.spot({dice.between(0, 1138), dice.between(0, 711)}, vec2(1.2f + 4.2f * near), {1, 1, 1},
                      0.9f - 0.35f * near, 0.4f);
    }
    painting.shine({569, 200}, 420, {1.0f, 0.70f, 0.34f}, 0.4f);
}

} // namespace

// Pairs each picture's name with the function that paints it. A new picture needs the same two
// parameters and an entry here.
Stills old_days()
{
    return {{"cold-tea", cold_tea}, {"last-bell", last_bell}};
}
