// The pictures under a roof, and at night.
#include "staging.h"

namespace {

// Layers go from back to front: hall, columns, sand, the two portraits, and then the scarf, which
// is painted straight over the portraits and so hides whatever of them lies below its edge. Dust
// and the last glow come on top.
void sleeping_twins(Painting& painting, const People& people)
{
    painting.each([&](vec2 place, vec3) { // an old hall, and light that falls in from above
        const float stones = noise(place / vec2(46, 30)) * 0.5f + noise(place / vec2(9, 7)) * 0.12f;
        const vec3 wall = mix(vec3(0.13f, 0.12f, 0.26f), vec3(0.25f, 0.25f, 0.44f), stones);
        // Share of light at this spot: 1 on the beam's middle line, 0 at its border and negative
        // outside, which is why the next step clamps it. The beam leans and widens on its way down
        // (y grows downwards): at y 100 its middle is x 560 and it reaches 205 to either side, at
        // y 600 the middle is x 620 and the reach 480.
        const float beam = 1 - std::abs(place.x - 560 - (place.y - 100) * 0.12f) / (150 + place.y * 0.55f);
        return wall + std::max(0.0f, beam) * vec3(0.42f, 0.46f, 0.58f) * (0.75f + 0.25f * noise(place / 60.0f));
    });
    for (const float x : {70.0f, 232.0f, 906.0f, 1068.0f}) { // columns
        painting.area({{x - 34, 0}, {x + 34, 0}, {x + 38, 600}, {x - 38, 600}}, {0.20f, 0.19f, 0.36f});
        painting.area({{x - 34, 0}, {x - 14, 0}, {x - 16, 600}, {x - 38, 600}}, {0.30f, 0.30f, 0.50f});
        painting.area({{x - 46, 40}, {x + 46, 40}, {x + 46, 66}, {x - 46, 66}}, {0.27f, 0.26f, 0.46f});
    }
    painting.strokes(3);
    // Behind them lies what is left of the sand.
    const auto heap = [](float x) {
        // Height of the sand's surface at x, where a smaller y is higher. Leaving the noise aside,
        // the top is at x 569 with 390 - 150 = 240; 330 to either side the bell has dropped to
        // 0.37, so the surface is at about 335.
        return 390 - 150 * std::exp(-std::pow((x - 569) / 330, 2.0f)) + 10 * noise({x / 40, 2});
    };
    painting.each([&](vec2 place, vec3 now) {
        const float deep = place.y - heap(place.x);
        if (deep < 0) return now;
        const float ripple = noise(place / vec2(60, 9)) + 0.5f * noise(place / vec2(21, 5));
        // Ripples choose between shadow and crest colour, and the exponential adds up to 0.3 of
        // crest colour just under the surface. The factor then darkens with depth, from 1.02 at
        // the surface to about 0.69 at 300 below it.
        return mix(vec3(0.60f, 0.64f, 0.82f), vec3(0.90f, 0.92f, 1.0f),
                   smoothstep(0.5f, 1.0f, ripple) * 0.7f + 0.3f * std::exp(-deep / 60)) *
               (1.02f - deep / 900);
    });
    const vec3 light{0.92f, 0.93f, 1.02f};
    hang(painting, turned(people.portrait("zetsu", {"eyes-closed", "mouth-neutral"}), 15, 0.92f), {438, 318}, light);
    hang(painting, turned(people.portrait("metsu", {"eyes-closed", "mouth-neutral"}), -17, 0.92f), {690, 326},
         light * vec3(0.96f, 0.95f, 1));
    // The scarf that somebody laid over them.
    const auto edge = [](float x) {
        // Upper edge of the cloth. The square lets it sag gently to the sides, 46 lower at 330
        // from the middle. The ninth power does next to nothing near the middle, 0.6 at a distance
        // of 200, but adds 300 at 400, so the corners plunge. It needs std::abs, since an odd
        // power would keep the minus sign left of the middle and lift the cloth there.
        return 446 + 46 * std::pow((x - 569) / 330, 2.0f) + 6 * std::sin(x / 41) +
               300 * std::pow(std::abs(x - 569) / 400, 9.0f);
    };
    painting.each([&](vec2 place, vec3 now) {
        const float deep = place.y - edge(place.x);
        if (deep < 0 || std::abs(place.x - 569) > 400) return now;
        // Folds spread out as they fall: the factor 1 - deep / 900 slows the wave, so one fold is
        // about 170 wide at the edge and about 254 at a depth of 300. The inner sine shifts them
        // by uneven amounts, and the last term adds fine creases.
        const float fold = std::sin((place.x - 569) * (1 - deep / 900) / 27 + 2 * std::sin(place.x / 70)) +
                           0.3f * std::sin(place.x / 9);
        const vec3 cloth = mix(vec3(0.64f, 0.24f, 0.26f), vec3(0.82f, 0.37f, 0.30f), smoothstep(-0.9f, 0.9f, fold));
        return deep < 4 ? vec3(0.95f, 0.62f, 0.50f) : cloth * (deep < 8 ? 0.82f : 1.0f);
    });
    Dice dice(8);
    for (int i = 0; i < 900; ++i) {
        const vec2 place{dice.between(60, 1080), dice.between(20, 640)};
        // Dust shows between x 140 and 980, where this is not negative, and is brightest at 560.
        // Unlike the beam on the wall it takes no account of the height.
        const float beam = 1 - std::abs(place.x - 560) / 420;
        if (beam < 0) continue;
        painting.spot(place, vec2(dice.between(0.7f, 2.2f)), {0.97f, 0.98f, 1}, 0.8f * beam, 0.4f);
        if (i % 30 == 0) painting.star(place, dice.between(5, 12), {1, 1, 1}, beam);
    }
    painting.shine({569, 60}, 500, {0.55f, 0.62f, 0.85f}, 0.35f);
}

// From far to near: the wall covers the whole picture, the night is cut into it, then come
// village, frame, door leaf, floor, and the man in front. Warm light comes from the lower left,
// cold light from the moon at the upper right, and wall, rims and hood are coloured to agree.
void hooded_man(Painting& painting, const People& people)
{
    // Lower left and upper right corner, so low.y is the larger number: the opening is 394 wide
    // and 550 high.
    const vec2 low{372, 590}, high{766, 40}; // the door
    painting.each([&](vec2 place, vec3) {    // the room: planks and what the fire lights
        const float plank = std::fmod(place.x, 58.0f) < 2.5f ? 0.6f : 0.85f + 0.25f * noise(place / vec2(9, 120));
        const vec3 wall = vec3(0.36f, 0.22f, 0.17f) * plank;
        // Warmth fades with distance from (60, 640) and is tinted by channel. At that point red is
        // multiplied by 0.36 + 1.9 * 1.25 = 2.74; 420 away the factor is 1.23 for red but 0.79 for
        // blue.
        const float fire = std::exp(-glm::length(place - vec2(60, 640)) / 420);
        return wall * (0.36f + 1.9f * fire * vec3(1.25f, 0.92f, 0.62f));
    });
    painting.each([&](vec2 place, vec3 now) { // and the night outside
        if (place.x < low.x || place.x > high.x || place.y < high.y || place.y > low.y) return now;
        const float up = (low.y - place.y) / (low.y - high.y);
        vec3 sky = mix(vec3(0.32f, 0.36f, 0.62f), vec3(0.09f, 0.10f, 0.28f), up);
        const float moon = glm::length(place - vec2(660, 130));
        sky += vec3(0.60f, 0.66f, 0.85f) * std::exp(-moon / 70) * 0.7f;
        if (moon < 33) sky = vec3(0.95f, 0.95f, 0.86f) * (0.92f + 0.1f * noise(place / 12.0f));
        const float hill = 392 - 26 * std::sin(place.x / 90) + 12 * noise({place.x / 26, 1});
        if (place.y > hill) sky = mix(vec3(0.13f, 0.17f, 0.32f), vec3(0.20f, 0.27f, 0.42f), noise(place / vec2(30, 8)));
        return sky;
    });
    Dice dice(3);
    for (int i = 0; i < 90; ++i) {
        const vec2 place{dice.between(low.x + 6, high.x - 6), dice.between(high.y + 6, 350)};
        if (glm::length(place - vec2(660, 130)) > 60)
            painting.spot(place, vec2(dice.between(0.7f, 1.7f)), {0.9f, 0.93f, 1}, 0.9f, 0.3f);
    }
    // x is the middle, y the ground and z half the width; the ridge lies 1.9 * z above the ground,
    // 57 for the first house. The first entry must spell out vec3, because the type of the list is
    // deduced from it.
    for (const vec3 house :
         {vec3(426, 396, 30), {484, 406, 24}, {722, 402, 28}}) { // the village sleeps, but for one window
        painting.area({{house.x - house.z, house.y},
                       {house.x - house.z, house.y - house.z},
                       {house.x, house.y - house.z * 1.9f},
                       {house.x + house.z, house.y - house.z},
                       {house.x + house.z, house.y}},
                      {0.09f, 0.11f, 0.24f});
        if (house.x < 450)
            painting.area({{house.x - 5, house.y - 9},
                           {house.x - 5, house.y - 19},
                           {house.x + 5, house.y - 19},
                           {house.x + 5, house.y - 9}},
                          {1, 0.82f, 0.45f});
    }
    painting.strokes(2);
    const vec3 frame{0.47f, 0.29f, 0.20f};
    painting.area({{low.x - 30, low.y}, {low.x - 30, high.y - 30}, {low.x, high.y - 30}, {low.x, low.y}}, frame * 1.1f);
    painting.area({{high.x, low.y}, {high.x, high.y - 30}, {high.x + 30, high.y - 30}, {high.x + 30, low.y}},
                  frame * 0.62f);
    painting.area({{low.x - 40, high.y - 36}, {high.x + 40, high.y - 36}, {high.x + 40, high.y}, {low.x - 40, high.y}},
                  frame * 0.85f);
    // The door stands open into the room.
    painting.area({{high.x + 4, high.y}, {high.x + 150, high.y - 60}, {high.x + 150, low.y + 130}, {high.x + 4, low.y}},
                  {0.30f, 0.18f, 0.15f});
    for (int plank = 1; plank < 5; ++plank) {
        // slope is the share of the door leaf crossed so far, and it moves the ends of the gap
        // along the slanted top and bottom: plank 1 stands at x 799, from y 28 to 616. Counting 1
        // to 4 leaves both edges of the leaf free.
        const float x = high.x + 4 + 146 * float(plank) / 5, slope = float(plank) / 5;
        painting.area({{x, high.y - 60 * slope},
                       {x + 3, high.y - 60 * slope},
                       {x + 3, low.y + 130 * slope},
                       {x, low.y + 130 * slope}},
                      {0.19f, 0.11f, 0.12f});
    }
    painting.area({{low.x - 30, low.y}, {high.x + 30, low.y}, {high.x + 240, 720}, {low.x - 240, 720}},
                  {0.26f, 0.16f, 0.16f}); // the floor
    painting.area({{low.x + 10, low.y}, {high.x - 10, low.y}, {high.x + 90, 720}, {low.x - 90, 720}},
                  {0.33f, 0.34f, 0.52f}, 0.5f);
    const vec2 foot{566, 520};
    const Image man = people.person("stranger", 5.9f, 4);
    painting.spot(foot + vec2(0, 2), {150, 20}, {0.06f, 0.05f, 0.14f}, 0.7f, 0.7f);
    stand(painting, man, foot, {0.27f, 0.25f, 0.40f}, 0);
    // rim gets the image and foot that stand got, so the light belongs to the same figure. The
    // direction points up and to the right, towards the moon; the second rim points left, to the
    // side of the fire.
    rim(painting, man, foot, {1, -0.8f}, {0.66f, 0.76f, 1.0f}, 0.75f);
    rim(painting, man, foot, {-1, 0.2f}, {0.95f, 0.56f, 0.30f}, 0.5f);
    // Closed outline, first and last point alike; more pushes shoulders and sides outwards but
    // leaves the middle of the hem in place. Painted with 4 in a light colour and then with 0 in a
    // dark one, it leaves a thin bright border round the cloak.
    const auto cloak = [](float more) {
        return curve({{566, 300 - more},
                      {650 + more, 330},
                      {700 + more, 420},
                      {722 + more, 540},
                      {640, 556},
                      {566, 548},
                      {490, 556},
                      {410 - more, 540},
                      {432 - more, 420},
                      {482 - more, 330},
                      {566, 300 - more}},
                     10);
    };
    painting.area(cloak(4), {0.60f, 0.70f, 0.96f}, 0.85f);
    painting.area(cloak(0), {0.10f, 0.09f, 0.20f});
    for (const float fold : {-96.0f, -58.0f, -20.0f, 26.0f, 70.0f, 104.0f})
        painting.line(curve({{566 + fold * 0.4f, 350}, {566 + fold * 0.8f, 440}, {566 + fold * 1.2f, 546}}, 8), 9,
                      {0.17f, 0.16f, 0.31f});
    painting.line(curve({{484, 336}, {436, 420}, {414, 536}}, 8), 11, {0.66f, 0.38f, 0.26f}, 0.8f);
    const auto hood = [](float more) {
        return curve({{556, 122 - more},
                      {612, 146 - more},
                      {650 + more, 210},
                      {660 + more, 286},
                      {634 + more, 340 + more},
                      {566, 358 + more},
                      {498 - more, 340 + more},
                      {472 - more, 286},
                      {482 - more, 210},
                      {514, 144 - more},
                      {556, 122 - more}},
                     10);
    };
    painting.area(hood(4), {0.60f, 0.70f, 0.96f}, 0.85f);
    painting.area(hood(0), {0.13f, 0.12f, 0.24f});
    // Down the outer side and back up a little further in, which encloses a sliver at most about
    // 12 wide. Its partner on the right is broader and has the cold colour.
    painting.area(curve({{514, 150}, {490, 210}, {480, 286}, {502, 336}, {490, 286}, {502, 210}, {514, 150}}, 10),
                  {0.62f, 0.36f, 0.26f}, 0.8f);
    painting.area(curve({{612, 160}, {638, 214}, {646, 286}, {626, 334}, {618, 286}, {616, 214}, {600, 170}}, 10),
                  {0.20f, 0.21f, 0.38f}, 0.9f);
    painting.spot({566, 258}, {58, 74}, {0.04f, 0.03f, 0.09f}, 1, 0.16f);
    for (const float side : {-1.0f, 1.0f}) {
        painting.spot({566 + side * 20, 256}, {13, 8}, {0.98f, 0.80f, 0.42f}, 0.35f);
        painting.spot({566 + side * 20, 256}, {6, 3.4f}, {1, 0.90f, 0.62f}, 1, 0.3f);
    }
    painting.shine({20, 660}, 460, {1.0f, 0.52f, 0.20f}, 0.55f);
}

void spring_god(Painting& painting, const People& people)
{
    painting.each([&](vec2 place, vec3) {
        const float out = glm::length((place - vec2(569, 250)) / vec2(700, 460));
        const vec3 air = mix(vec3(1.0f, 0.97f, 0.88f),
                             mix(vec3(0.98f, 0.76f, 0.80f), vec3(0.58f, 0.62f, 0.84f), smoothstep(0.5f, 1.2f, out)),
                             smoothstep(0.05f, 0.75f, out));
        return air + 0.10f * (billows(place / 120.0f, 4) - 0.5f);
    });
    for (int i = 0; i < 22; ++i) { // rays
        // 22 steps of 0.2856 make one full turn of 6.283; the sine shifts a ray by up to 0.1, so
        // that the gaps differ.
        const float angle = 0.2856f * float(i) + 0.1f * std::sin(float(i) * 5);
        const vec2 way{std::cos(angle), std::sin(angle)}, side{-way.y, way.x};
        const vec2 middle{569, 240};
        painting.area({middle, middle + way * 900.0f + side * 42.0f, middle + way * 900.0f - side * 42.0f},
                      {1, 0.98f, 0.90f}, 0.14f);
    }
    painting.strokes(3);
    Dice dice(12);
    // Paints one bough along a curve: bark first, thinning from wide to about a fifth, then
    // blossom over it. Blossom begins at the seventh point, with three clouds at every second
    // point. The calls draw from one shared dice, so adding or moving a call changes the blossom
    // and petals that come after it.
    const auto bough = [&](std::vector<vec2> points, float wide) {
        const std::vector<vec2> line = curve(points);
        // Written as i + 1 < size because size() - 1 would wrap round to a huge number for an
        // empty line.
        for (size_t i = 0; i + 1 < line.size(); ++i) {
            const float size = wide * (1 - 0.8f * float(i) / float(line.size()));
            painting.spot(line[i], vec2(size), {0.36f, 0.24f, 0.29f}, 1, 0.1f);
            painting.spot(line[i] - vec2(size * 0.3f), vec2(size * 0.5f), {0.55f, 0.38f, 0.40f}, 0.6f);
        }
        for (size_t i = 6; i < line.size(); i += 2)
            for (int cloud = 0; cloud < 3; ++cloud) {
                const vec2 middle = line[i] + vec2(dice.between(-46, 46), dice.between(-34, 34));
                const float size = dice.between(12, 30);
                painting.spot(middle + vec2(2, 5), vec2(size), {0.80f, 0.45f, 0.58f}, 0.75f, 0.25f);
                painting.spot(middle, vec2(size * 0.92f), {0.96f, 0.68f, 0.75f}, 0.95f, 0.25f);
                painting.spot(middle - vec2(size * 0.25f, size * 0.3f), vec2(size * 0.55f), {1, 0.86f, 0.88f}, 0.95f,
                              0.4f);
                for (int blossom = 0; blossom < 5; ++blossom) {
                    const vec2 at = middle + vec2(dice.between(-size, size), dice.between(-size, size)) * 0.8f;
                    for (int petal = 0; petal < 5; ++petal)
                        painting.spot(at + 3.1f *
                                               vec2(std::cos(1.2566f * float(petal)), std::sin(1.2566f * float(petal))),
                                      vec2(2.5f), {1, 0.94f, 0.95f}, 1, 0.2f);
                    painting.spot(at, vec2(1.6f), {0.93f, 0.52f, 0.58f}, 1, 0.2f);
                }
            }
    };
    bough({{-30, 210}, {120, 150}, {260, 120}, {410, 60}}, 26);
    bough({{-30, 330}, {90, 330}, {190, 390}, {270, 410}}, 17);
    bough({{1170, 130}, {1010, 120}, {870, 70}, {740, 40}}, 25);
    bough({{1170, 300}, {1050, 330}, {960, 300}, {880, 330}}, 16);
    painting.spot({569, 250}, {230, 230}, {1, 1, 0.94f}, 0.75f);
    const Image god = turned(people.portrait("spring-god", {"eyes-happy", "mouth-laugh", "blush-rosy"}), 4, 0.94f);
    hang(painting, god, {575, 318}, {1.03f, 1.0f, 1.0f});
    // Comes after the portrait, unlike the other four, and so lies in front of the god.
    bough({{-30, 690}, {200, 640}, {420, 662}, {569, 640}, {740, 666}, {950, 636}, {1170, 690}}, 60);
    for (int i = 0; i < 260; ++i) { // petals in the wind
        const vec2 at{dice.between(0, 1138), dice.between(0, 711)};
        const float size = dice.between(3, 8), angle = dice.between(0, 6.28f);
        // A petal is a kite: 2 * size long, size wide, and widest a little behind its middle, at
        // -0.2 of tip.
        const vec2 tip = size * vec2(std::cos(angle), std::sin(angle)), side = 0.5f * vec2(-tip.y, tip.x);
        painting.area({at - tip, at - 0.2f * tip + side, at + tip, at - 0.2f * tip - side},
                      i % 3 ? vec3(0.98f, 0.78f, 0.83f) : vec3(1, 0.93f, 0.94f), 0.95f);
    }
}

void salvard(Painting& painting, const People& people)
{
    painting.each([&](vec2 place, vec3) {
        const float rock = billows(place / vec2(110, 80), 5);
        const vec3 wall = mix(vec3(0.10f, 0.07f, 0.19f), vec3(0.30f, 0.23f, 0.42f), rock);
        // (700, 180) is the centre of the burst. The glow, the shards, the star and the last shine
        // repeat these numbers, so they have to move together.
        const float light = std::exp(-glm::length((place - vec2(700, 180)) / vec2(1.2f, 1)) / 210);
        return place.y > 430
                   ? mix(vec3(0.16f, 0.12f, 0.26f), vec3(0.30f, 0.25f, 0.44f), billows(place / vec2(190, 26), 4)) *
                         (0.8f + 1.2f * light)
                   : wall * (0.6f + 2.3f * light);
    });
    painting.strokes(3);
    Dice dice(31);
    painting.spot({700, 180}, {260, 240}, {0.80f, 0.62f, 1.0f}, 0.6f);
    for (int i = 0; i < 46; ++i) { // the crystal has burst
        // The power draws shards to the centre: a throw of 0.5 gives 22 + 170 * 0.38 = 86 instead
        // of 107. Size shrinks with distance, from a factor of 1.12 at 22 to 0.46 at 192, which is
        // why out must be known first.
        const float angle = dice.between(0, 6.28f), out = 22 + 170 * std::pow(dice.between(0, 1), 1.4f),
                    size = dice.between(9, 34) * (1.2f - out / 260);
        const vec2 at = vec2(700, 180) + out * vec2(std::cos(angle), 0.85f * std::sin(angle));
        const float turn = dice.between(0, 6.28f);
        const vec2 tip = size * vec2(std::cos(turn), std::sin(turn)), side = 0.36f * vec2(-tip.y, tip.x);
        painting.area({at - tip, at + side, at + tip, at - side}, {0.62f, 0.42f, 0.92f});
        painting.area({at - tip, at + side, at + tip * 0.9f}, {0.93f, 0.84f, 1.0f});
    }
    painting.star({700, 180}, 92, {1, 1, 1}, 0.95f);
    const Image man = turned(people.portrait("salvard", {"eyes-down", "mouth-sad"}), 8, 1.12f);
    hang(painting, man, {318, 400}, {0.80f, 0.72f, 0.95f});
    // A child's shoe, and light that found it
    const vec2 shoe{742, 428};
    const auto at = [&](float x, float y) { return shoe + 2.1f * vec2(x, y); };
    // Takes its points by value and turns them from shoe units into picture units before bending
    // them into a curve; (28, 4) becomes (800.8, 436.4).
    const auto outline = [&](std::vector<vec2> points) {
        for (vec2& point : points) point = at(point.x, point.y);
        return curve(points, 10);
    };
    painting.spot(shoe + vec2(0, 8), {190, 46}, {1.0f, 0.90f, 0.66f}, 0.6f);
    painting.spot(at(2, 13), {74, 13}, {0.08f, 0.06f, 0.16f}, 0.6f, 0.6f);
    // The dark shape reaches about 2 units further than the red one painted next, which leaves it
    // as an outline.
    painting.area(
        outline({{-24, 10}, {-26, -8}, {-20, -24}, {-4, -24}, {0, -10}, {18, -6}, {28, 4}, {26, 11}, {-24, 10}}),
        {0.20f, 0.10f, 0.14f});
    painting.area(outline({{-22, 8}, {-23, -8}, {-18, -21.5f}, {-6, -21.5f}, {-2, -8}, {17, -4}, {25.5f, 5}, {-22, 8}}),
                  {0.82f, 0.37f, 0.30f});
    painting.area(outline({{-22, 8}, {-23, -4}, {-16, 2}, {4, 4}, {25.5f, 5}, {-22, 8}}), {0.62f, 0.24f, 0.26f});
    painting.line(outline({{-22, 9}, {2, 11}, {26, 8}}), 11, {0.95f, 0.88f, 0.74f});
    painting.spot(at(-12, -21.5f), {15, 6}, {0.36f, 0.16f, 0.18f}, 1, 0.1f);
    for (const float x : {-3.0f, 2.0f, 7.0f}) // its lace
        painting.line({at(x - 3, -8 + 0.25f * x), at(x + 4, -4.5f + 0.25f * x)}, 4, {1, 0.95f, 0.84f});
    painting.line(outline({{-3, -11}, {-9, -16}, {-13, -9}, {-4, -10}, {4, -17}, {8, -11}, {-3, -11}}), 4,
                  {1, 0.95f, 0.84f});
    painting.shine({700, 180}, 420, {0.62f, 0.46f, 0.95f}, 0.45f);
}

} // namespace

// Ties a name to each painter. The painters have internal linkage, so a new picture can be reached
// by name from other files only with an entry here.
Stills indoors()
{
    return {{"sleeping-twins", sleeping_twins},
            {"hooded-man", hooded_man},
            {"spring-god", spring_god},
            {"salvard", salvard}};
}
