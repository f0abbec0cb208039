// Two pictures of the winter country.
#include "staging.h"

namespace {

// Colours of one country's ships before haze: `sail` goes on the lower sails, `stripe` on the
// upper ones, and `flag` on both the pennants and the band along the top of the hull. The fleets
// in `four_fleets` are filled in by position, so changing the order of these fields would swap
// colours without any error.
struct Fleet {
    vec3 sail, stripe, flag;
};

// Seen from ahead and a little from the side: `size` is half the hull's length.
void add_ship(Painting& painting, vec2 water, float size, const Fleet& fleet, vec3 haze, float far)
{
    // `far` runs from 0, the plain colour, to 1, nothing but haze. The foam at the end skips this
    // mix and stays bright however distant the ship.
    const auto seen = [&](vec3 colour) { return mix(colour, haze, far); };
    // Everything below is measured in half hull lengths from the point on the water, and y grows
    // downwards, so heights are negative. For the ship at {566, 384} with size 104, at(0.46f,
    // -1.72f) is about {614, 205}, the top of the right mast.
    const auto at = [&](float x, float y) { return water + vec2(x, y) * size; };
    painting.spot(at(0.1f, 0.10f), {size * 1.15f, size * 0.13f}, seen({0.16f, 0.27f, 0.44f}), 0.55f, 0.7f);
    const auto add_sail = [&](float x, float low, float high, float half, vec3 colour) {
        // `side` goes from -1 at the left to 1 at the right, `up` from 0 at the foot to 1 at the
        // head. The width factor shrinks from 1.06 to 0.90 on the way up, so the sail tapers.
        const auto corner = [&](float side, float up) {
            return at(x + side * half * (1.06f - 0.16f * up), mix(low, high, up));
        };
        // Four curves run round the sail: head, right edge, foot, left edge. Each must begin at
        // the corner where the last one ended, or the outline would cross itself. The middle
        // points of both side edges are moved to the right (1.18 out on one side, only 0.86 on the
        // other), which makes the sail look filled by wind.
        std::vector<vec2> sail = curve({corner(-1, 1), at(x, high + 0.05f), corner(1, 1)}, 8);
        for (const vec2 point : curve({corner(1, 1), at(x + half * 1.18f, mix(low, high, 0.45f)), corner(1, 0)}, 8))
            sail.push_back(point);
        for (const vec2 point : curve({corner(1, 0), at(x + 0.02f, low - 0.07f), corner(-1, 0)}, 8))
            sail.push_back(point);
        for (const vec2 point : curve({corner(-1, 0), at(x - half * 0.86f, mix(low, high, 0.5f)), corner(-1, 1)}, 8))
            sail.push_back(point);
        painting.area(sail, seen(colour));
        // The shaded strip uses the same `corner`, so it follows the taper of the sail, and it is
        // painted after the sail because it lies on top.
        painting.area({corner(-0.96f, 0.95f), corner(-0.5f, 0.97f), corner(-0.42f, 0.1f), corner(-0.9f, 0.08f)},
                      seen(colour * vec3(0.80f, 0.82f, 0.92f)), 0.6f);
        painting.line({corner(-1.1f, 1), corner(1.1f, 1)}, size * 0.035f, seen({0.36f, 0.25f, 0.25f}));
    };
    // Masts and sails come before the hull, so the hull's edge lies over whatever reaches below
    // it. The left mast is the taller one.
    for (const float x : {0.46f, -0.34f}) {
        const float tall = x > 0 ? 1.72f : 2.0f;
        painting.line({at(x, -0.2f), at(x, -tall)}, size * 0.05f, seen({0.38f, 0.27f, 0.25f}));
        add_sail(x, -0.40f, -0.98f, x > 0 ? 0.31f : 0.37f, fleet.sail);
        // The upper sail starts at -1.06, a little above the lower sail's head at -0.98, so a gap
        // stays between them. Its own head depends on the mast: -1.44 on the short one, -1.68 on
        // the tall one.
        add_sail(x, -1.06f, -tall * 0.84f, x > 0 ? 0.24f : 0.29f, fleet.stripe);
        painting.area(curve({at(x, -tall), at(x + 0.16f, -tall - 0.05f), at(x + 0.34f, -tall + 0.03f),
                             at(x + 0.17f, -tall + 0.08f), at(x, -tall + 0.13f)},
                            6),
                      seen(fleet.flag));
    }
    // The outline is closed by giving the first point again at the end.
    const std::vector<vec2> hull =
        curve({at(-0.98f, -0.38f), at(-0.5f, -0.20f), at(0.2f, -0.18f), at(0.98f, -0.42f), at(0.80f, -0.02f),
               at(0.40f, 0.08f), at(-0.5f, 0.08f), at(-0.86f, -0.02f), at(-0.98f, -0.38f)},
              8);
    painting.area(hull, seen({0.50f, 0.33f, 0.27f}));
    painting.line(curve({at(-0.99f, -0.38f), at(-0.5f, -0.21f), at(0.2f, -0.19f), at(0.99f, -0.43f)}, 10), size * 0.07f,
                  seen(fleet.flag));
    painting.line(curve({at(-0.9f, -0.18f), at(-0.4f, -0.06f), at(0.3f, -0.05f), at(0.88f, -0.2f)}, 10), size * 0.03f,
                  seen({0.68f, 0.48f, 0.36f}));
    painting.line(curve({at(-0.95f, 0.04f), at(-0.3f, 0.12f), at(0.45f, 0.12f), at(0.95f, 0.03f)}, 10), size * 0.07f,
                  {0.95f, 0.98f, 1.0f}, 0.9f);
}

// Four countries, and a sea that is cold to all of them.
void four_fleets(Painting& painting, const People& people)
{
    // `sun` is also the centre of the disc, the glittering path on the water and the final shine,
    // so moving it here moves all of them together.
    const Air air{.sun = {300, 214},
                  .sky = {{1.00f, 0.90f, 0.78f},
                          {0.95f, 0.84f, 0.84f},
                          {0.74f, 0.80f, 0.92f},
                          {0.52f, 0.66f, 0.88f},
                          {0.36f, 0.52f, 0.80f}},
                  .glow = {1.0f, 0.92f, 0.72f},
                  .cloud = {1.0f, 0.95f, 0.92f},
                  .cloud_shade = {0.62f, 0.68f, 0.88f},
                  .cover = 0.46f,
                  .light = {1, 1, 1},
                  .shade = {0.6f, 0.65f, 0.82f},
                  .haze = {0.88f, 0.87f, 0.93f}};
    const float horizon = 282;
    painting.sky(air, horizon);
    painting.spot(air.sun, {26, 26}, {1.0f, 0.98f, 0.88f}, 1, 0.08f);
    // This goes over the finished sky and returns it untouched above the horizon; only the places
    // below become sea. It therefore has to follow `painting.sky`.
    painting.each([&](vec2 place, vec3 now) {
        if (place.y < horizon) return now;
        // 0 at the horizon, 1 at the lower edge of the picture. Every change with distance on the
        // water hangs on it.
        const float near = (place.y - horizon) / (Painting::height - horizon);
        // Waves grow towards the viewer: the divisor for x rises from 18 to 268, and the logarithm
        // packs the rows about fifty times closer at the horizon than at the lower edge. The 0.02
        // keeps the logarithm finite where `near` is 0.
        const vec2 wave{place.x / (18 + 250 * near), std::log(0.02f + near) * 21};
        const float swell = noise(wave * vec2(1, 2.2f)) + 0.5f * noise(wave * vec2(2.3f, 4.6f) + 7.0f);
        // The water takes its colour from the sky above the horizon: 30 above it for the farthest
        // water, 330 for the nearest, shifted by the swell so that the reflection breaks up.
        const vec3 mirrored = sky_at(air, {place.x, horizon - 30 - 300 * near - 50 * swell}, horizon);
        vec3 sea = mix(mirrored * vec3(0.78f, 0.86f, 0.96f), vec3(0.16f, 0.38f, 0.60f), 0.30f + 0.42f * near);
        // 1 straight below the sun and fading to both sides, over 22 at the horizon and 192 at the
        // lower edge, so the path widens towards the viewer.
        const float path = std::exp(-std::abs(place.x - air.sun.x) / (22 + 170 * near));
        // Only high swell glitters. Under the sun the threshold drops from 0.74 to 0.52, so more
        // of the waves catch the light there than at the sides.
        return mix(sea, vec3(1.0f, 0.94f, 0.80f), 0.85f * path * smoothstep(0.74f - 0.22f * path, 0.92f, swell));
    });
    painting.strokes(2);
    Dice dice(65);
    const auto add_floe = [&](vec2 middle, float size) {
        std::vector<vec2> edge;
        for (int i = 0; i < 9; ++i) {
            const float angle = 6.2832f * float(i) / 9;
            // One throw scales both coordinates, so a corner moves in or out along its own ray and
            // the nine corners keep their order round the floe. The 0.24 flattens the circle to
            // lie on the water.
            edge.push_back(middle + size * dice.between(0.8f, 1.15f) * vec2(std::cos(angle), 0.24f * std::sin(angle)));
        }
        // The same outline, a little lower and bluer, is painted first; what the white top leaves
        // uncovered is the thickness of the ice.
        std::vector<vec2> below = edge;
        for (vec2& point : below) point.y += size * 0.09f;
        painting.area(below, {0.52f, 0.70f, 0.86f});
        painting.area(edge, {0.96f, 0.98f, 1.0f});
    };
    for (int i = 0; i < 26; ++i) {
        // The power crowds floes towards the horizon, and the same number sets both place and
        // size. A throw of 0.5 gives about 0.33: y near 339 and size near 21. All floes share one
        // dice, so a change in the number of throws moves the floes that follow.
        const float near = std::pow(dice.between(0, 1), 1.6f);
        add_floe({dice.between(-20, 1160), horizon + 8 + 150 * near}, 7 + 42 * near);
    }
    const Fleet spring{{1.0f, 0.80f, 0.84f}, {1.0f, 0.95f, 0.94f}, {0.86f, 0.40f, 0.52f}},
        summer{{1.0f, 0.90f, 0.52f}, {1.0f, 0.98f, 0.90f}, {0.20f, 0.52f, 0.82f}},
        autumn{{0.93f, 0.62f, 0.34f}, {0.98f, 0.90f, 0.76f}, {0.68f, 0.26f, 0.22f}},
        winter{{0.66f, 0.80f, 0.97f}, {0.97f, 0.98f, 1.0f}, {0.26f, 0.36f, 0.66f}};
    // Ships go from the farthest to the nearest: y grows and the haze shrinks with each, and later
    // ones cover earlier ones. A new ship belongs at its place in that order.
    add_ship(painting, {478, 318}, 44, winter, air.haze, 0.34f);
    add_ship(painting, {664, 326}, 52, autumn, air.haze, 0.28f);
    add_ship(painting, {330, 336}, 58, autumn, air.haze, 0.24f);
    add_ship(painting, {800, 338}, 50, winter, air.haze, 0.20f);
    add_ship(painting, {936, 362}, 86, summer, air.haze, 0.08f);
    add_ship(painting, {198, 368}, 90, spring, air.haze, 0.06f);
    add_ship(painting, {566, 384}, 104, winter, air.haze, 0.02f);
    // x and y are the body and z the reach of a wing. For z = 19 a wing rises 8 at half its length
    // and ends 19 out, almost level with the body.
    for (const vec3 gull : {vec3(420, 96, 19), {470, 70, 13}, {850, 84, 17}, {900, 112, 12}, {700, 54, 11}})
        for (const float side : {-1.0f, 1.0f})
            painting.line(curve({{gull.x, gull.y},
                                 {gull.x + side * gull.z * 0.5f, gull.y - gull.z * 0.42f},
                                 {gull.x + side * gull.z, gull.y - gull.z * 0.06f}},
                                8),
                          3.4f, {0.98f, 0.99f, 1.0f});
    // The quay under snow, and those who were not sure that anybody would come
    paint_snow(painting, 496, {0.66f, 0.76f, 0.93f}, {0.93f, 0.96f, 1.0f}, {1.0f, 0.90f, 0.84f});
    // These are the x of the five figures below; whoever moves a figure must move its tracks too.
    // They are laid first so that the figures stand over them.
    for (const float x : {196.0f, 284.0f, 420.0f, 778.0f, 872.0f}) add_tracks(painting, {x, 520});
    const vec3 light{0.86f, 0.88f, 0.98f}, edge{1.0f, 0.94f, 0.82f};
    // Both calls need the same figure at the same place, since the rim is laid on what `stand` has
    // just painted. Turns near 180 show the figures from behind.
    const auto from_behind = [&](const Image& figure, float x, float y) {
        stand(painting, figure, {x, y}, light, 0.3f);
        rim(painting, figure, {x, y}, {-0.5f, -1}, edge, 0.65f);
    };
    from_behind(people.person("brenna", 2.7f, 176), 872, 520);
    from_behind(people.person("liora", 2.6f, 190), 778, 522);
    from_behind(people.dog(3.3f, 176), 420, 524);
    from_behind(people.person("arlo", 2.6f, 186), 284, 522);
    from_behind(people.person("pip", 2.3f, 170), 196, 526);
    painting.shine(air.sun, 360, {1.0f, 0.84f, 0.62f}, 0.35f);
}

// The god of the cold sits where it is warm, and counts his mandarins.
void one_too_many(Painting& painting, const People& people)
{
    // The centre of the warm light, shared by the wall, the floor slabs and the last shine.
    const vec2 warmth{569, 380};
    // The old colour is ignored and every place is filled, so this must come before everything
    // else in the picture.
    painting.each([&](vec2 place, vec3) {
        // 1 at the centre, about 0.37 at 330 to the side or 254 above or below.
        const float near = std::exp(-glm::length((place - warmth) * vec2(1, 1.3f)) / 330);
        // Rows of stone 58 high and 128 wide, every other row shifted by half a stone. At {64,
        // 100} the row is 1 and `along` is 1.0, an upright joint; at x = 64 in row 0 it is 0.5,
        // the middle of a stone.
        const float block = std::floor(place.y / 58), along = place.x / 128 + 0.5f * std::fmod(block, 2.0f);
        // Distance from the stone's middle in each direction, 0 there and 1 at the edge. The
        // larger of the two decides on the joint, so either edge is enough.
        const vec2 in{std::abs(along - std::floor(along) - 0.5f) * 2, std::abs(place.y / 58 - block - 0.5f) * 2};
        const float joint = smoothstep(0.93f, 0.99f, std::max(in.x, in.y));
        // The indices of the stone, not the place, pick the shade, so a whole stone has one tone.
        vec3 wall =
            mix(vec3(0.30f, 0.40f, 0.62f), vec3(0.36f, 0.46f, 0.68f), random_at(int(std::floor(along)), int(block)));
        wall = mix(wall, vec3(0.22f, 0.30f, 0.52f), joint);
        return mix(wall * 0.72f, vec3(0.98f, 0.72f, 0.44f), 0.62f * near);
    });
    for (const float x : {176.0f, 962.0f}) { // tall windows, and snow behind them
        std::vector<vec2> frame, pane;
        // Half a circle from the left over the top to the right, as y falls with the sine. The two
        // lower corners are added afterwards, right before left, to go on in the same direction.
        for (int i = 0; i <= 14; ++i) {
            const float angle = 3.14159f * float(i) / 14;
            frame.push_back({x - 76 * std::cos(angle), 130 - 86 * std::sin(angle)});
            pane.push_back({x - 64 * std::cos(angle), 130 - 72 * std::sin(angle)});
        }
        frame.insert(frame.end(), {{x + 76, 330}, {x - 76, 330}});
        pane.insert(pane.end(), {{x + 64, 318}, {x - 64, 318}});
        painting.area(frame, {0.80f, 0.87f, 0.97f});
        painting.area(pane, {0.20f, 0.30f, 0.56f});
        // Each window gets its own dice, so the snow differs behind the two.
        Dice dice(x < 500 ? 3 : 4);
        for (int i = 0; i < 70; ++i)
            painting.spot({x + dice.between(-60, 60), dice.between(84, 314)}, vec2(dice.between(1.2f, 3.4f)),
                          {0.95f, 0.98f, 1.0f}, 0.9f, 0.4f);
        // The bars come after the flakes, which puts the snow behind them.
        painting.line({{x, 60}, {x, 318}}, 7, {0.80f, 0.87f, 0.97f});
        painting.line({{x - 64, 200}, {x + 64, 200}}, 7, {0.80f, 0.87f, 0.97f});
    }
    painting.strokes(2);
    paint_slabs(painting, 452, warmth, {0.26f, 0.29f, 0.46f}, {1.0f, 0.74f, 0.52f});
    const vec3 light{1.04f, 0.92f, 0.84f};
    const auto behind = [&](const Image& figure, float x, float y) {
        stand(painting, figure, {x, y}, light, 0);
        rim(painting, figure, {x, y}, {0, 1}, {1.0f, 0.80f, 0.52f}, 0.3f);
    };
    // These five are painted before the quilt and the table, which then hide their lower parts.
    // The twins come after the table, because they are on the near side.
    behind(people.dog(3.6f, -16), 880, 462);
    behind(people.person("winter-god", 3.3f, 0), 569, 396);
    behind(people.person("liora", 2.9f, 12), 410, 418);
    behind(people.person("brenna", 2.9f, -10), 726, 424);
    behind(people.person("arlo", 2.9f, 24), 272, 456);
    // The quilt
    const std::vector<vec2> quilt = curve({{300, 398},
                                           {569, 380},
                                           {838, 398},
                                           {930, 470},
                                           {1010, 566},
                                           {820, 598},
                                           {569, 606},
                                           {318, 598},
                                           {128, 566},
                                           {208, 470},
                                           {300, 398}},
                                          12);
    painting.spot({569, 590}, {470, 46}, {0.14f, 0.13f, 0.28f}, 0.5f, 0.7f);
    painting.area(quilt, {0.80f, 0.30f, 0.28f});
    // Seams fan out towards the viewer: 60 apart at the table, 98 at the hem. The square lifts the
    // outer ends along the rounded hem; the seams at i = 4 and -4 end at about 552 instead of 594.
    for (int i = -4; i <= 4; ++i) {
        const float top = 569 + 60.0f * float(i), low = 569 + 98.0f * float(i);
        painting.line(curve({{top, 402}, {mix(top, low, 0.5f), 490}, {low, 594 - 2.6f * float(i * i)}}, 10), 11,
                      {0.97f, 0.88f, 0.74f}, 0.9f);
    }
    painting.line(curve({{176, 500}, {360, 530}, {569, 538}, {778, 530}, {962, 500}}, 12), 11, {0.97f, 0.88f, 0.74f},
                  0.9f);
    // The darker edge of the table. The lighter top below has nearly the same outline a few steps
    // higher, and leaves 12 of this one showing at the front.
    painting.area(curve({{286, 392},
                         {420, 366},
                         {569, 360},
                         {718, 366},
                         {852, 392},
                         {860, 420},
                         {720, 442},
                         {569, 448},
                         {418, 442},
                         {278, 420},
                         {286, 392}},
                        10),
                  {0.52f, 0.34f, 0.26f});
    painting.area(curve({{290, 386},
                         {420, 360},
                         {569, 354},
                         {718, 360},
                         {848, 386},
                         {850, 408},
                         {716, 430},
                         {569, 436},
                         {422, 430},
                         {288, 408},
                         {290, 386}},
                        10),
                  {0.78f, 0.56f, 0.38f});
    // The order counts: shadow, fruit, bright side, then the green on top. `size` is half the
    // width of the fruit.
    const auto mandarin = [&](vec2 at, float size) {
        painting.spot(at + vec2(4, size * 0.72f), {size * 1.15f, size * 0.32f}, {0.36f, 0.20f, 0.18f}, 0.5f, 0.6f);
        painting.spot(at, {size, size * 0.86f}, {0.93f, 0.50f, 0.14f}, 1, 0.05f);
        painting.spot(at - vec2(size * 0.24f, size * 0.26f), {size * 0.6f, size * 0.5f}, {1.0f, 0.70f, 0.30f}, 0.9f,
                      0.8f);
        painting.spot(at - vec2(0, size * 0.62f), {size * 0.2f, size * 0.1f}, {0.32f, 0.50f, 0.28f}, 1, 0.1f);
    };
    // 89 and 177 to each side of 569, which leaves the middle free for the larger fifth one.
    for (const float x : {392.0f, 480.0f, 658.0f, 746.0f}) mandarin({x, 392}, 19); // one for each season
    mandarin({569, 406}, 25);                                                      // and one
    painting.spot({569, 400}, {120, 60}, {1.0f, 0.90f, 0.66f}, 0.25f);
    // The twins have found room on this side.
    stand(painting, people.person("zetsu", 2.4f, 168), {498, 532}, light, 0.3f);
    // Mirrors the other twin: the opposite turn, and the same 71 from the middle.
    stand(painting, people.person("metsu", 2.4f, -168), {640, 532}, light, 0.3f);
    painting.shine(warmth, 420, {1.0f, 0.70f, 0.40f}, 0.28f);
}

} // namespace

// The only name visible outside. A further picture needs a function with the same two parameters
// and an entry here.
Stills winter() { return {{"four-fleets", four_fleets}, {"one-too-many", one_too_many}}; }
