// Two pictures of the summer country.
#include "staging.h"

namespace {

// Rows of dunes that rise with distance, and flat-topped rocks far behind them. It is handed to
// Painting::land as the height for each place.
float dunes_at(vec2 p)
{
    // Counts the dunes: each whole number is the start of a new one. The noise bends the rows so
    // that they don't run straight.
    const float crest = p.x * 0.0042f + 1.3f * noise(p * 0.0016f) + p.y * 0.0021f;
    const float wave = crest - std::floor(crest); // gentle to the wind, steep behind it
    // Rises from 0 to 1 over the first 72 hundredths and falls back over the last 28, so both 0.36
    // and 0.86 give half the height. Both ends are 0, and one dune joins the next without a step.
    const float dune = wave < 0.72f ? wave / 0.72f : (1 - wave) / 0.28f;
    // The ground in front stays nearly flat up to 120, and the dunes have their full height from
    // 900 on.
    float height = 4 + smoothstep(120.0f, 900.0f, p.y) * (70 * dune + 20 * noise(p * 0.004f));
    // The narrow range from 0.42 to 0.50 makes steep walls with level tops, up to 620 high.
    if (p.y > 2600)
        height += 620 * smoothstep(2600.0f, 4200.0f, p.y) * smoothstep(0.42f, 0.50f, billows(p * 0.0006f, 3));
    return height;
}

// The height isn't needed here, but Land hands it to every colour function, so the parameter has
// to stay.
vec3 sand_at(vec2 p, float, vec3 normal)
{
    const float ripple = 0.5f + 0.5f * std::sin(p.y * 0.11f + 4 * noise(p * 0.01f));
    const vec3 sand = mix(vec3(0.93f, 0.77f, 0.52f), vec3(0.98f, 0.86f, 0.63f), ripple * 0.5f);
    const vec3 rock = mix(vec3(0.78f, 0.50f, 0.34f), vec3(0.90f, 0.66f, 0.45f), 0.5f + 0.5f * std::sin(p.y * 0.01f));
    // Rock shows only where a place is both far and steep. The second smoothstep runs backwards: 0
    // on ground as flat as 0.98, 1 from 0.7 down.
    return mix(sand, rock, smoothstep(2500.0f, 2900.0f, p.y) * smoothstep(0.98f, 0.7f, normal.y));
}

// The storm has taken the dog; a washing line has him by the tail.
void kite(Painting& painting, const People& people)
{
    const Air air{.sun = {250, 120},
                  .sky = {{0.99f, 0.90f, 0.70f},
                          {0.95f, 0.86f, 0.72f},
                          {0.68f, 0.83f, 0.84f},
                          {0.36f, 0.66f, 0.82f},
                          {0.20f, 0.48f, 0.74f}},
                  .glow = {1.0f, 0.95f, 0.74f},
                  .cloud = {1.0f, 0.96f, 0.88f},
                  .cloud_shade = {0.74f, 0.72f, 0.80f},
                  .cover = 0.30f,
                  .light = {1.12f, 1.04f, 0.90f},
                  .shade = {0.66f, 0.60f, 0.72f},
                  .haze = {0.95f, 0.86f, 0.72f}};
    painting.sky(air, 350);
    painting.land({.height = dunes_at, .colour = sand_at, .horizon = 350}, air);
    // Flattens sky and land into strokes before the storm and the figures come, which keep their
    // finer lines.
    painting.strokes(3);
    // A wall of sand stands on the right, from the ground into the sky.
    painting.each([&](vec2 place, vec3 now) {
        // Where the wall begins in this row. It wavers with y and leans to the left towards the
        // ground.
        const float edge = 850 + 46 * noise({place.y * 0.012f, 2}) + 60 * std::sin(place.y / 170) - place.y * 0.08f;
        // The depth in the wall, in steps of 90 pixels: 0 at the edge, 1 at 90 to the right of it.
        // Places more than one step to the left keep their colour.
        const float in = (place.x - edge) / 90;
        if (in < -1) return now;
        // x is scaled much less than y, so the pattern is drawn out sideways into streaks, and the
        // noise curls them.
        const vec2 turn{place.x * 0.006f + 0.9f * noise(place * 0.006f), place.y * 0.016f - place.x * 0.004f};
        const float streak = billows(turn * vec2(1.0f, 2.4f) + 0.8f * noise(place * 0.01f), 5);
        vec3 sand = mix(vec3(0.72f, 0.55f, 0.44f), vec3(0.99f, 0.87f, 0.66f), smoothstep(0.32f, 0.68f, streak));
        sand = mix(sand, vec3(0.93f, 0.95f, 1.0f), 0.6f * smoothstep(0.70f, 0.80f, streak)); // silver is in it
        // The streak is added to the depth, so bright streaks reach further out than dark ones and
        // the border looks torn.
        return mix(now, sand, smoothstep(-1.0f, 0.9f, in + 0.9f * (streak - 0.5f)));
    });
    Dice dice(31);
    for (int i = 0; i < 900; ++i) {
        const float out = dice.between(0, 1);
        // Squaring `out` crowds the grains near the wall: 0.5 gives x = 760 and 1 gives 340, give
        // or take 30. Their opacity falls on the way from 0.75 to 0.35.
        const vec2 place{900 - 560 * out * out + dice.between(-30, 30), dice.between(30, 560)};
        // Every fifth grain is silver.
        painting.line({place, place + vec2(-dice.between(6, 26), dice.between(-3, 3))}, dice.between(0.8f, 2.0f),
                      i % 5 ? vec3(0.99f, 0.88f, 0.66f) : vec3(0.95f, 0.97f, 1.0f), 0.75f - 0.4f * out);
    }
    // The dog, and the line
    const Image dog = turned(people.dog(5.0f, -38, 18), -13, 1);
    const vec2 middle{600, 168}, hands{306, 362};
    // The line ends at `hands`, so whoever moves the one who pulls has to move this point too.
    const std::vector<vec2> line = curve({{672, 120}, {768, 196}, {690, 312}, {470, 344}, hands});
    // A dark line with a thinner pale one over it, which leaves a dark border on both sides.
    painting.line(line, 5, {0.45f, 0.30f, 0.24f});
    painting.line(line, 2.6f, {0.98f, 0.94f, 0.86f});
    // The dog comes after the line and covers its beginning.
    hang(painting, dog, middle, {1.0f, 0.96f, 0.92f});
    for (const float part : {0.42f, 0.55f, 0.68f}) { // what was drying on it comes along
        // `part` is a share of the curve's points, not of its length. It stays below 1, so the
        // index is always within the line.
        const vec2 at = line[size_t(part * float(line.size() - 1))];
        const vec3 cloth = part < 0.5f   ? vec3(0.86f, 0.36f, 0.32f)
                           : part < 0.6f ? vec3(0.97f, 0.95f, 0.9f)
                                         : vec3(0.40f, 0.52f, 0.72f);
        // Each piece of washing is a dark shape with a smaller, brighter one over it. All corners
        // are counted from `at`, so the cloth hangs on the line wherever that runs.
        painting.area(curve({at, at + vec2(-26, 3), at + vec2(-44, 22), at + vec2(-30, 30), at + vec2(-12, 25),
                             at + vec2(-2, 12), at},
                            6),
                      cloth * 0.8f);
        painting.area(
            curve({at + vec2(-2, 1), at + vec2(-24, 5), at + vec2(-40, 20), at + vec2(-24, 22), at + vec2(-4, 10), at},
                  6),
            cloth);
    }
    // Those who hold on, and those who can't believe it
    const vec3 light{0.98f, 0.92f, 0.88f};
    stand(painting, people.person("liora", 2.5f, 60), {120, 492}, light);
    Pose pulling = standing(people.recipe("brenna"), false);
    // Both arms straight forward, to the line.
    pulling[Bone::ArmL].x = pulling[Bone::ArmR].x = -84;
    pulling.shift = {0, -1, 0};
    // She leans back because the finished picture is turned. That happens about its middle and
    // makes the picture larger, so her feet are no longer exactly at the point stand puts on
    // `foot`.
    stand(painting, turned(people.person("brenna", 2.9f, 68, pulling), -12, 1), {240, 486}, light);
    stand(painting, people.person("arlo", 2.5f, 120), {430, 500}, light);
    stand(painting, people.person("pip", 2.2f, 140), {520, 508}, light);
    // The sunlight comes last, so that it spills over the figures as well.
    painting.shine(air.sun, 420, {1.0f, 0.84f, 0.56f}, 0.35f);
}

// A round house with a blue dome, its shaded side to the right and a golden tip. `foot` is the
// middle of its base, `radius` half its width and `wall` the height below the dome. With 48 and 36
// the dome ends about 89 above the foot.
void add_dome(Painting& painting, vec2 foot, float radius, float wall)
{
    const vec3 white{0.99f, 0.97f, 0.92f}, shade{0.74f, 0.78f, 0.88f};
    painting.area(
        {foot + vec2(-radius, 0), foot + vec2(-radius, -wall), foot + vec2(radius, -wall), foot + vec2(radius, 0)},
        white);
    painting.area({foot + vec2(radius * 0.35f, 0), foot + vec2(radius * 0.35f, -wall), foot + vec2(radius, -wall),
                   foot + vec2(radius, 0)},
                  shade);
    std::vector<vec2> dome, dark;
    // Both outlines are made in one go. `angle` runs through a half circle for the dome, from left
    // to right, while its half runs through a quarter for the shade, from the top down to the
    // right rim.
    for (int i = 0; i <= 20; ++i) {
        const float angle = 3.14159f * float(i) / 20;
        // The dome is 4 hundredths wider than the wall on each side, so it juts out a little.
        dome.push_back(foot + vec2(-radius * 1.04f * std::cos(angle), -wall - radius * 1.1f * std::sin(angle)));
        dark.push_back(foot + vec2(radius * (0.25f + 0.79f * std::sin(angle / 2 + 0.0f)) * (i < 20 ? 1.0f : 1.0f),
                                   -wall - radius * 1.1f * std::cos(angle / 2)));
    }
    painting.area(dome, {0.27f, 0.50f, 0.80f});
    // The lower left corner of the shade; without it the shape would close with a slanting line
    // from the rim to the top.
    dark.push_back(foot + vec2(radius * 0.25f, -wall));
    painting.area(dark, {0.19f, 0.37f, 0.66f});
    painting.line(curve({foot + vec2(-radius * 0.62f, -wall - radius * 0.3f),
                         foot + vec2(-radius * 0.42f, -wall - radius * 0.78f),
                         foot + vec2(-radius * 0.08f, -wall - radius * 0.98f)},
                        8),
                  radius * 0.09f, {0.72f, 0.86f, 0.98f}, 0.8f);
    // The tip starts at 1.05 of the radius, just below the dome's top at 1.1, so no gap shows
    // between them.
    painting.line({foot + vec2(0, -wall - radius * 1.05f), foot + vec2(0, -wall - radius * 1.5f)}, radius * 0.10f,
                  {0.95f, 0.76f, 0.36f});
}

// The sea has opened a road, and at its end stands the white capital.
void white_city(Painting& painting, const People& people)
{
    const Air air{.sun = {760, 150},
                  .sky = {{0.98f, 0.95f, 0.86f},
                          {0.82f, 0.92f, 0.94f},
                          {0.52f, 0.78f, 0.92f},
                          {0.28f, 0.60f, 0.86f},
                          {0.16f, 0.44f, 0.76f}},
                  .glow = {1.0f, 0.97f, 0.84f},
                  .cloud = {1.0f, 0.99f, 0.96f},
                  .cloud_shade = {0.70f, 0.78f, 0.90f},
                  .cover = 0.46f,
                  .light = {1, 1, 1},
                  .shade = {0.6f, 0.65f, 0.8f},
                  .haze = {0.86f, 0.92f, 0.95f}};
    // The sky, the sea and the depth below all count from this line.
    const float horizon = 318;
    painting.sky(air, horizon);
    painting.each([&](vec2 place, vec3 now) {
        if (place.y < horizon) return now;
        // 0 at the horizon and 1 at the lower edge of the picture.
        const float near = (place.y - horizon) / (Painting::height - horizon);
        // Waves are 18 wide at the horizon and 268 in front. The logarithm crowds them towards the
        // horizon, and the 0.02 keeps it finite where `near` is 0.
        const vec2 wave{place.x / (18 + 250 * near), std::log(0.02f + near) * 20};
        const float swell = noise(wave * vec2(1, 2.2f)) + 0.5f * noise(wave * vec2(2.3f, 4.6f) + 5.0f);
        vec3 sea = mix(vec3(0.42f, 0.78f, 0.84f), vec3(0.10f, 0.42f, 0.68f), smoothstep(0.0f, 0.8f, near));
        // Only the highest swells get a pale crest.
        sea = mix(sea, vec3(0.80f, 0.95f, 0.96f), 0.75f * smoothstep(0.62f, 0.80f, swell));
        // The road: a long S of sand with foam on both sides
        const float middle =
            mix(633.0f, 520.0f, smoothstep(0.0f, 0.42f, near)) + 46 * std::sin(near * 15) * (1 - near) * near * 4;
        // The road's middle starts at x = 633, under the gate, and its sway vanishes at both ends.
        // Half its width grows from 5 to about 805, so sand fills the whole front. Each side reads
        // its own row of the noise, which keeps the shores from being twins. `out` is negative on
        // the sand and positive in the water.
        const float half = 5 + 800 * std::pow(near, 1.22f) +
                           30 * near * noise({place.y * 0.03f, place.x < middle ? 3.0f : 9.0f}),
                    out = std::abs(place.x - middle) - half;
        const float foam = 3 + 22 * near;
        if (out < 0) {
            // The sand darkens towards the water over a little more than twice the width of the
            // foam.
            const float wet = smoothstep(-foam * 2.2f, 0.0f, out);
            const float grain = 0.04f * noise(place * vec2(0.08f, 0.2f));
            return mix(vec3(0.97f, 0.87f, 0.66f), vec3(0.80f, 0.66f, 0.50f), wet) + grain;
        }
        // White at the shore and plain sea once the foam's width is passed; the noise frays the
        // border.
        return mix(vec3(0.98f, 1.0f, 1.0f), sea, smoothstep(0.0f, foam, out + 0.5f * foam * noise(place * 0.06f)));
    });
    // Before the city, whose small houses would lose their shapes in the strokes.
    painting.strokes(2);
    // The city on its three steps
    const vec3 white{0.99f, 0.97f, 0.92f}, shade{0.76f, 0.80f, 0.89f};
    painting.area(curve({{330, 322}, {370, 296}, {470, 282}, {620, 276}, {780, 284}, {880, 298}, {930, 322}}, 8),
                  {0.86f, 0.74f, 0.56f});
    Dice dice(8);
    // Paints one terrace and the houses on it. The ground fills the lower 45 hundredths of `rise`,
    // and the houses stand at 36, so their feet are on the ground and not at its edge.
    const auto step = [&](float left, float right, float foot, float rise, int houses) {
        painting.area({{left, foot}, {left + 8, foot - rise * 0.45f}, {right - 8, foot - rise * 0.45f}, {right, foot}},
                      {0.93f, 0.86f, 0.74f});
        for (int i = 0; i < houses; ++i) {
            // Each house keeps to its own share of the row, moved by chance within it. The 40 kept
            // free on the right are more than the widest house, so none sticks out over the end.
            const float x = mix(left + 14, right - 40, (float(i) + dice.between(0.1f, 0.7f)) / float(houses)),
                        w = dice.between(16, 30), h = dice.between(12, 24);
            const float y = foot - rise * 0.36f;
            painting.area({{x, y}, {x, y - h}, {x + w, y - h}, {x + w, y}}, white);
            painting.area({{x + w * 0.7f, y}, {x + w * 0.7f, y - h}, {x + w, y - h}, {x + w, y}}, shade);
            painting.area({{x + w * 0.2f, y - h * 0.3f},
                           {x + w * 0.2f, y - h * 0.7f},
                           {x + w * 0.4f, y - h * 0.7f},
                           {x + w * 0.4f, y - h * 0.3f}},
                          {0.30f, 0.42f, 0.62f});
            if (i % 3 == 1) painting.spot({x - 5, y - 5}, {6, 9}, {0.34f, 0.60f, 0.36f}, 1, 0.3f);
        }
    };
    // From the lowest step up: each higher terrace covers the roofs that reach above its foot.
    step(360, 900, 318, 50, 17);
    step(420, 840, 292, 48, 12);
    step(490, 770, 264, 46, 6);
    add_dome(painting, {560, 246}, 24, 24);
    add_dome(painting, {706, 246}, 24, 24);
    // The great dome comes after the small ones, because its rim overlaps theirs by a pixel or
    // two.
    add_dome(painting, {633, 246}, 48, 36);
    for (const float x : {506.0f, 760.0f, 398.0f, 868.0f}) {
        // The two inner towers stand on the top step, the two outer ones down by the water.
        const float foot = x > 480 && x < 800 ? 248.0f : 316.0f;
        painting.area({{x - 5, foot}, {x - 4, foot - 92}, {x + 4, foot - 92}, {x + 5, foot}}, white);
        painting.area({{x + 1, foot}, {x + 1, foot - 92}, {x + 4, foot - 92}, {x + 5, foot}}, shade);
        painting.spot({x, foot - 96}, {7, 9}, {0.27f, 0.50f, 0.80f}, 1, 0.02f);
        painting.line({{x, foot - 104}, {x, foot - 116}}, 2, {0.95f, 0.76f, 0.36f});
    }
    // This must follow the outer towers, since it hides their feet at 316.
    painting.area({{372, 322}, {372, 304}, {892, 304}, {892, 322}}, white); // the wall at the water, with the gate
    painting.area({{372, 322}, {372, 317}, {892, 317}, {892, 322}}, shade);
    // Battlements 6 wide with gaps of 6. They reach down to 305, one below the top of the wall, so
    // that they are joined to it.
    for (float x = 374; x < 890; x += 12) painting.area({{x, 305}, {x, 300}, {x + 6, 300}, {x + 6, 305}}, white);
    // The middle of the gate is 633, like that of the great dome and the far end of the road.
    painting.area(curve({{622, 322}, {622, 310}, {633, 304}, {644, 310}, {644, 322}}, 6), {0.42f, 0.30f, 0.28f});
    // x, y and the span of one wing. Each wing is a curve from the body up and out, and `side`
    // mirrors it.
    for (const vec3 gull : {vec3(250, 130, 22), {310, 168, 14}, {930, 110, 18}, {880, 176, 12}, {210, 210, 10}})
        for (const float side : {-1.0f, 1.0f})
            painting.line(curve({{gull.x, gull.y},
                                 {gull.x + side * gull.z * 0.5f, gull.y - gull.z * 0.42f},
                                 {gull.x + side * gull.z, gull.y - gull.z * 0.05f}},
                                8),
                          3.8f, {0.98f, 0.99f, 1.0f});
    // The party, seen from behind
    const vec3 light{0.96f, 0.95f, 0.95f};
    // Turns around 180 show their backs, each a little different so that they don't stand like a
    // row of soldiers.
    const Image dog = people.dog(3.6f, 186), arlo = people.person("arlo", 2.7f, 172),
                liora = people.person("liora", 2.7f, 196), brenna = people.person("brenna", 2.7f, 188);
    // Painted from the furthest to the nearest, by the y of their feet, so that nearer ones cover
    // those behind.
    stand(painting, brenna, {330, 462}, light);
    stand(painting, liora, {420, 474}, light);
    stand(painting, arlo, {560, 478}, light);
    stand(painting, dog, {706, 486}, light);
    // The direction points up and to the right, where the sun stands. Picture and foot are those
    // of the stand above, so the light lies exactly on the edge.
    rim(painting, arlo, {560, 478}, {0.5f, -1}, {1, 0.96f, 0.82f}, 0.7f);
    rim(painting, dog, {706, 486}, {0.3f, -1}, {1, 0.96f, 0.82f}, 0.7f);
    painting.shine(air.sun, 420, {1.0f, 0.94f, 0.78f}, 0.35f);
}

} // namespace

Stills summer() { return {{"kite", kite}, {"white-city", white_city}}; }
