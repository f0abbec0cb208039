// The pictures of the later chapters.
#include "staging.h"

namespace {

// Colour is withheld here: backdrop, grass and boy are close to grey, and what keeps its warmth is
// the scarf and the rising grains. The shadow spots go down before the figure they belong to, as a
// later one would darken the figure itself.
void arlo_stops(Painting& painting, const People& people)
{
    painting.each([&](vec2 place, vec3) { // everything has lost its colour
        const float out = glm::length((place - vec2(560, 300)) / vec2(620, 420));
        return mix(vec3(0.78f, 0.80f, 0.86f), vec3(0.24f, 0.26f, 0.36f), smoothstep(0.1f, 1.25f, out)) +
               0.09f * (billows(place / 110.0f, 5) - 0.5f);
    });
    painting.strokes(3);
    painting.grass([](float x) { return 372 + 10 * std::sin(x / 120); }, {0.34f, 0.37f, 0.44f}, {0.62f, 0.66f, 0.72f},
                   {0.82f, 0.82f, 0.88f}, 9);
    const Image boy = turned(people.portrait("arlo", {"eyes-closed", "mouth-neutral"}), -74, 0.86f);
    painting.spot({470, 470}, {330, 60}, {0.14f, 0.15f, 0.24f}, 0.5f, 0.8f);
    // lay takes the upper left corner, so half the size is taken off to bring the middle of the
    // image to (470, 366).
    painting.lay(boy, vec2(470, 366) - vec2(boy.width, boy.height) * 0.5f, [](vec3 colour, vec2) {
        // Finds the scarf by its colour: red must lead green and blue by about half and not be too
        // dark. (0.82, 0.37, 0.30) passes, as 0.82 is above 0.57, 0.45 and 0.35; (0.9, 0.7, 0.6)
        // fails, as 0.9 is below 1.09. Anything else that red in the portrait would keep its
        // colour too.
        const bool scarf = colour.x > 1.55f * colour.y && colour.x > 1.5f * colour.z && colour.x > 0.35f;
        return scarf ? colour * 0.96f : grey(colour, 0.86f) * vec3(0.92f, 0.95f, 1.04f);
    });
    const Image dog = people.dog(8.2f, -58, 0);
    const vec2 foot{812, 600};
    painting.spot(foot, {290, 42}, {0.14f, 0.15f, 0.24f}, 0.5f, 0.8f);
    // Sets the point four fifths down the image on foot, the same share that the frozen figures of
    // the capital use.
    painting.lay(dog, foot - vec2(float(dog.width) * 0.5f, float(dog.height) * 0.8f),
                 [](vec3 colour, vec2) { return grey(colour, 0.35f) * vec3(0.86f, 0.87f, 0.98f); });
    Dice dice(17);
    for (int i = 0; i < 240; ++i) { // his last grains
        // 0 at the boy, 1 at the top edge. As it grows, the grains spread from 16 to 64 either way
        // and fade from 1 to 0.4.
        const float up = std::pow(dice.between(0, 1), 0.8f);
        const vec2 place{470 + 60 * std::sin(up * 7) + dice.between(-16, 16) * (1 + 3 * up), 330 - 330 * up};
        painting.spot(place, vec2(dice.between(1, 2.8f)), {1, 0.95f, 0.80f}, 1 - 0.6f * up, 0.3f);
        if (i % 24 == 0) painting.star(place, dice.between(6, 13), {1, 0.98f, 0.90f}, 0.9f);
    }
}

void shared_sand(Painting& painting, const People& people)
{
    // A copy, so the changes below stay out of the shared morning.
    Air air = morning;
    air.sun = {300, 330};
    air.sky = {{1.0f, 0.86f, 0.66f},
               {0.98f, 0.72f, 0.62f},
               {0.72f, 0.58f, 0.74f},
               {0.40f, 0.42f, 0.68f},
               {0.20f, 0.24f, 0.50f}};
    air.cover = 0.3f;
    painting.sky(air, 345);
    painting.land({.height = hills_at, .colour = meadows_at, .horizon = 345}, air);
    painting.strokes(3);
    // Switched on for the far stream alone and off again before the meadow; left on, it would hold
    // for what is painted after as well.
    painting.keep_behind_land(true);
    paint_sand(
        painting, curve({{-60, 60}, {300, 30}, {700, 46}, {1200, 120}}), [](float) { return 34.0f; }, true, 22000);
    painting.keep_behind_land(false);
    painting.grass([](float x) { return 398 + 14 * std::sin(x / 210 + 1); }, {0.23f, 0.37f, 0.28f},
                   {0.72f, 0.74f, 0.42f}, {0.95f, 0.70f, 0.72f}, 6);
    const vec2 by_dog{730, 470};
    const Image dog = people.dog(5.0f, -48);
    stand(painting, dog, by_dog, {0.98f, 0.93f, 0.90f}, 0.5f);
    rim(painting, dog, by_dog, {-1, -0.5f}, {1, 0.90f, 0.62f}, 0.8f);
    // The basket, with a very small boy in it
    const vec2 basket{412, 404};
    painting.spot(basket + vec2(0, 80), {150, 22}, {0.12f, 0.14f, 0.2f}, 0.5f, 0.8f);
    // The basket is built round the child: this dark inside first, then the child, then the front
    // wall, which hides the lower part of the portrait.
    painting.spot(basket + vec2(0, -4), {112, 36}, {0.40f, 0.26f, 0.18f}, 1, 0.03f);
    const Image whole = people.portrait("arlo", {"eyes-closed", "mouth-smile"});
    const Image child = turned(whole.cropped(0, 0, whole.width, 340), -24, 0.30f);
    hang(painting, child, basket + vec2(-4, -50), {1, 0.97f, 0.95f});
    painting.each([&](vec2 place, vec3 now) {
        const vec2 from = (place - basket) / vec2(112, 88);
        const float top = 4 * std::sin(place.x / 30) - 2;
        // Leaves what lies above the wavy rim or outside the half oval, 112 to each side and 88
        // down, as it was.
        if (place.y < basket.y + top || glm::length(from) > 1) return now;
        if (place.y < basket.y + top + 26) { // a blanket, then woven willow
            const float fold = std::sin(place.x / 11 + std::sin(place.x / 37));
            return mix(vec3(0.78f, 0.84f, 0.93f), vec3(0.95f, 0.96f, 0.98f), smoothstep(-0.6f, 0.8f, fold));
        }
        // The product of two sines changes sign wherever either of them does, which gives a
        // chequered weave with cells about 17 wide and 13 high.
        const bool over = std::sin(place.x / 5.5f) * std::sin((place.y - basket.y) / 4.2f) > 0;
        return mix(vec3(0.56f, 0.37f, 0.22f), vec3(0.80f, 0.58f, 0.34f), over ? 0.9f : 0.2f) *
               (1.1f - 0.35f * glm::length(from));
    });
    // Half of his sand
    const std::vector<vec2> way = curve({{690, 352}, {640, 290}, {560, 270}, {486, 310}, {452, 412}});
    painting.spot({560, 300}, {190, 120}, {1, 0.93f, 0.70f}, 0.35f);
    paint_sand(
        painting, way, [](float part) { return 15 - 5 * part; }, true, 9000);
    painting.star(way.front(), 34, {1, 1, 0.92f});
    painting.star(way.back(), 30, {1, 1, 0.92f});
    painting.shine(air.sun, 400, {1, 0.70f, 0.40f}, 0.5f);
}

// Houses of a street, seen from its middle.
void add_front(Painting& painting, float left, float right, float foot, float height, vec3 wall, vec3 roof, vec3 window)
{
    const float width = right - left, top = foot - height;
    painting.area({{left, foot}, {left, top}, {right, top}, {right, foot}}, wall);
    painting.area({{right - width * 0.22f, foot}, {right - width * 0.22f, top}, {right, top}, {right, foot}},
                  wall * 0.86f);
    painting.area(
        {{left - width * 0.08f, top + 6}, {(left + right) / 2, top - width * 0.62f}, {right + width * 0.08f, top + 6}},
        roof);
    painting.area({{(left + right) / 2, top - width * 0.62f},
                   {right + width * 0.08f, top + 6},
                   {(left + right) / 2 + width * 0.1f, top + 6}},
                  roof * 0.82f);
    // Rows begin at 0.16 of the height below the top and have to start above 0.7, which gives two,
    // at 0.16 and 0.46. The lower windows end at 0.61, clear of the door, whose arch begins at
    // 0.74.
    for (float y = top + height * 0.16f; y < foot - height * 0.3f; y += height * 0.3f)
        for (const float part : {0.2f, 0.62f}) {
            const float x = left + width * part, w = width * 0.17f, h = height * 0.15f;
            painting.area({{x - 2, y - 2}, {x + w + 2, y - 2}, {x + w + 2, y + h + 2}, {x - 2, y + h + 2}},
                          wall * 0.62f);
            painting.area({{x, y}, {x + w, y}, {x + w, y + h}, {x, y + h}}, window);
        }
    painting.area(curve({{left + width * 0.42f, foot},
                         {left + width * 0.42f, foot - height * 0.2f},
                         {left + width * 0.52f, foot - height * 0.26f},
                         {left + width * 0.62f, foot - height * 0.2f},
                         {left + width * 0.62f, foot}},
                        6),
                  wall * 0.45f);
}

// The town is mixed from blue greys, and the townspeople lose their colour in still. Brenna and
// the dog go through stand, without that greying, and so keep theirs; they come last, so that
// nothing grey lies over them.
void frozen_capital(Painting& painting, const People& people)
{
    painting.each([&](vec2 place, vec3) {
        const vec3 sky = mix(vec3(0.80f, 0.83f, 0.88f), vec3(0.44f, 0.48f, 0.60f), smoothstep(330.0f, 0.0f, place.y));
        if (place.y < 352) return sky + 0.10f * (billows(place / vec2(170, 60), 5) - 0.5f);
        // 0.02 at the far edge of the street, 1 at y 711; it widens the stones from about 16 to
        // 134.
        const float near = (place.y - 345) / 366;
        // Numbers the stone this pixel lies in, so that its pixels share one random shade. The
        // logarithm packs rows closely far off and spreads them near, and 0.03 limits how thin the
        // far ones get. Flooring comes before the int casts because a cast cuts towards zero and
        // would merge the columns -1 and 0 into one of double width in the middle of the street.
        const vec2 stone = glm::floor(vec2((place.x - 569) / (14 + 120 * near), std::log(0.03f + near) * 9));
        return vec3(0.60f, 0.62f, 0.69f) * (0.84f + 0.2f * random_at(int(stone.x), int(stone.y)));
    });
    const vec3 stone{0.70f, 0.73f, 0.80f}, slate{0.42f, 0.46f, 0.58f}, dark{0.34f, 0.38f, 0.50f};
    painting.area({{470, 352}, {470, 200}, {668, 200}, {668, 352}}, stone); // the castle at the end
    for (const vec3 tower : {vec3(470, 150, 26), {668, 150, 26}, {569, 108, 34}}) {
        painting.area({{tower.x - tower.z, 352},
                       {tower.x - tower.z, tower.y},
                       {tower.x + tower.z, tower.y},
                       {tower.x + tower.z, 352}},
                      stone * 1.04f);
        painting.area({{tower.x + tower.z * 0.4f, 352},
                       {tower.x + tower.z * 0.4f, tower.y},
                       {tower.x + tower.z, tower.y},
                       {tower.x + tower.z, 352}},
                      stone * 0.88f);
        painting.area({{tower.x - tower.z * 1.2f, tower.y},
                       {tower.x, tower.y - tower.z * 2.2f},
                       {tower.x + tower.z * 1.2f, tower.y}},
                      slate);
        painting.area({{tower.x - 4, tower.y + 44},
                       {tower.x - 4, tower.y + 24},
                       {tower.x + 4, tower.y + 24},
                       {tower.x + 4, tower.y + 44}},
                      dark);
    }
    painting.area(curve({{545, 352}, {545, 306}, {569, 284}, {593, 306}, {593, 352}}, 6), dark);
    for (int i = 4; i >= 0; --i) { // from far to near
        const float far = std::pow(0.64f, float(4 - i) * -1 + 4), size = 70 + 190 * (1 - far);
        const float out = 118 + 470 * (1 - far), foot = 356 + 190 * (1 - far) * (1 - far);
        const vec3 wall = vec3(0.74f, 0.76f, 0.81f) * (0.93f + 0.1f * random_at(i, 2));
        (void)out;
        // Left and right house mirror each other about x 569: out is the distance to the wall that
        // faces the street, size the width of the house.
        add_front(painting, 569 - out - size, 569 - out, foot, size * 1.25f, wall,
                  slate * (0.95f + 0.2f * random_at(i, 5)), dark);
        add_front(painting, 569 + out, 569 + out + size, foot, size * 1.25f, wall * 0.96f,
                  slate * (0.95f + 0.2f * random_at(i, 7)), dark);
    }
    painting.strokes(2);
    // Greys a walking townsperson by 0.94, tints it blue and lifts it by 0.05, so that even black
    // becomes a dark grey. The shadow goes first and grows with size.
    const auto still = [&](const char* name, vec2 foot, float size, float turn, bool left) {
        const Image figure = people.person(name, size, turn, walking(people.recipe(name), left));
        painting.spot(foot + vec2(0, 3), {size * 17, size * 4}, {0.2f, 0.22f, 0.32f}, 0.4f, 0.7f);
        painting.lay(figure, foot - vec2(float(figure.width) * 0.5f, float(figure.height) * 0.8f),
                     [](vec3 colour, vec2) { return grey(colour, 0.94f) * vec3(0.92f, 0.96f, 1.06f) + 0.05f; });
    };
    still("farmers-wife", {500, 384}, 1.2f, 40, true);
    still("pedlar", {648, 388}, 1.3f, -70, false);
    still("guard", {396, 408}, 1.7f, 10, true);
    still("boy", {742, 426}, 1.9f, -80, true);
    still("girl", {842, 436}, 1.9f, -64, false);
    still("grandmother", {270, 452}, 2.3f, 60, true);
    for (const vec3 ball : {vec3(682, 330, 10)}) { // it never came down
        painting.spot({ball.x, ball.y}, vec2(ball.z), {0.88f, 0.90f, 0.95f}, 1, 0.1f);
        painting.spot({ball.x - 3, ball.y - 3}, vec2(ball.z * 0.4f), {1, 1, 1}, 0.9f);
    }
    for (const vec3 bird : {vec3(330, 90, 16), {372, 116, 13}, {780, 70, 15}, {300, 132, 11}})
        for (const float side : {-1.0f, 1.0f})
            painting.line(curve({{bird.x, bird.y},
                                 {bird.x + side * bird.z * 0.5f, bird.y - bird.z * 0.42f},
                                 {bird.x + side * bird.z, bird.y - bird.z * 0.1f}},
                                8),
                          3.4f, {0.30f, 0.33f, 0.44f});
    for (int string = 0; string < 3; ++string) { // flags over the street; no wind moves them
        const float y = 150 + 46.0f * float(string), half = 330 - 92.0f * float(string);
        std::vector<vec2> line;
        for (int i = 0; i <= 20; ++i) {
            const float part = float(i) / 10 - 1;
            line.push_back({569 + part * half, y + (1 - part * part) * 34});
        }
        painting.line(line, 3, {0.36f, 0.39f, 0.50f});
        // Odd points from 1 to 19 carry a flag, ten per string, and the ends stay bare. i % 4 == 1
        // makes every second flag the lighter one. line holds 21 points here, so size() - 1 cannot
        // wrap round.
        for (size_t i = 1; i < line.size() - 1; i += 2) {
            const float size = 15 - 3.5f * float(string), lean = 5 * std::sin(float(i) * 1.7f);
            painting.area(
                {line[i] - vec2(size * 0.6f, 0), line[i] + vec2(size * 0.6f, 0), line[i] + vec2(lean, size * 1.5f)},
                vec3(0.66f, 0.69f, 0.77f) * (i % 4 == 1 ? 1.18f : 0.94f));
        }
    }
    Dice dice(77);
    for (int i = 0; i < 190; ++i) { // petals that hang in the air
        const vec2 place{dice.between(0, 1138), dice.between(60, 560)};
        const float size = dice.between(2.5f, 6), turn = dice.between(0, 6.28f);
        const vec2 tip = size * vec2(std::cos(turn), std::sin(turn)), side = 0.5f * vec2(-tip.y, tip.x);
        painting.area({place - tip, place + side, place + tip, place - side}, {0.93f, 0.94f, 0.97f}, 0.9f);
    }
    // Only those who come from outside have a colour.
    const vec2 by_brenna{560, 478}, by_dog{668, 484};
    stand(painting, people.person("brenna", 2.6f, 176), by_brenna, {0.98f, 0.95f, 0.95f});
    stand(painting, people.dog(2.9f, 186), by_dog, {0.98f, 0.95f, 0.95f});
}

// Sky, cracks and splinters are laid out round rift, while the opening has its own fixed points:
// moving rift alone would pull the glow away from it. The opening is painted over the inner ends
// of the cracks, then come its stars, then Felma, and the roof with its onlookers last.
void felma_rift(Painting& painting, const People& people)
{
    const vec2 rift{569, 190};
    painting.each([&](vec2 place, vec3) {
        const vec2 from = place - rift;
        const float turn = std::atan2(from.y, from.x), out = glm::length(from * vec2(0.8f, 1.25f));
        const float twist = turn + out / 150;
        // The noise is read on a circle, through cosine and sine of the twisted angle. Read by the
        // angle itself it would show a seam on the left, where std::atan2 jumps from pi to -pi.
        // The factor 3 in the last sine must be a whole number for the same reason. The twist
        // grows by 1 radian for each 150 of distance, which winds the clouds into a spiral.
        const float swirl = billows(vec2(std::cos(twist), std::sin(twist)) * 2.6f + vec2(out / 110, 7), 5) +
                            0.25f * std::sin(turn * 3 + out / 60);
        vec3 sky = mix(vec3(0.12f, 0.09f, 0.27f), vec3(0.50f, 0.33f, 0.62f), smoothstep(0.3f, 0.95f, swirl));
        sky = mix(sky, vec3(1.0f, 0.82f, 0.52f), std::exp(-out / 105) * (0.65f + 0.7f * swirl));
        return sky + vec3(0.10f, 0.06f, 0.12f) * smoothstep(0.0f, 700.0f, place.y);
    });
    painting.strokes(3);
    Dice dice(41);
    for (int crack = 0; crack < 17; ++crack) { // the sky breaks like glass
        const float angle = 6.2831853f * float(crack) / 17 + dice.between(-0.1f, 0.1f);
        std::vector<vec2> line{rift + 36.0f * vec2(std::cos(angle), std::sin(angle))};
        const float length = dice.between(120, 420);
        // length is at least 120, so the points at 60 and 94 are there in any case, and a crack
        // has at least three with its start.
        for (float out = 60; out < length; out += 34)
            line.push_back(rift + out * vec2(std::cos(angle + dice.between(-0.12f, 0.12f)),
                                             0.8f * std::sin(angle + dice.between(-0.12f, 0.12f))));
        painting.line(line, 9, {0.86f, 0.62f, 1.0f}, 0.55f);
        painting.line(line, 4, {1, 0.97f, 0.90f}, 0.95f);
    }
    painting.area(
        curve(
            {{579, -60}, {654, 70}, {690, 200}, {640, 320}, {560, 420}, {500, 320}, {450, 190}, {494, 64}, {579, -60}},
            12),
        {1, 0.98f, 0.90f});
    painting.area(
        curve(
            {{579, -30}, {640, 80}, {672, 200}, {626, 310}, {561, 394}, {512, 312}, {468, 190}, {508, 76}, {579, -30}},
            12),
        {0.20f, 0.12f, 0.36f}, 0.92f);
    for (int i = 0; i < 130; ++i) { // another time lies behind it
        const vec2 star{dice.between(480, 660), dice.between(10, 380)};
        // Keeps the stars within the opening: they may lie 90 from the middle at y 190, but 32 at
        // y 380.
        if (std::abs(star.x - 569) < 90 - 0.0016f * std::pow(star.y - 190, 2.0f))
            painting.spot(star, vec2(dice.between(0.7f, 2)), {0.95f, 0.92f, 1}, 0.9f, 0.3f);
    }
    for (int i = 0; i < 60; ++i) {
        const float angle = dice.between(0, 6.28f), out = dice.between(150, 460), size = dice.between(3, 15);
        const vec2 at = rift + out * vec2(std::cos(angle), 0.75f * std::sin(angle)),
                   tip = size * vec2(std::cos(angle * 3), std::sin(angle * 3)), side = 0.5f * vec2(-tip.y, tip.x);
        painting.area({at - tip, at + side, at + tip, at - side},
                      i % 2 ? vec3(0.95f, 0.84f, 1.0f) : vec3(1, 0.90f, 0.66f), 0.9f);
    }
    const vec2 foot{569, 338};
    Pose pose = standing(people.recipe("felma"), false);
    pose[Bone::ArmL] = {-10, 0, 58};
    pose[Bone::ForearmL] = {-20, 0, 30};
    pose[Bone::LegL] = {10, 0, 2};
    // Sets one axis and keeps what standing gave the others; the three lines above replace the
    // whole turn of a bone.
    pose[Bone::ShinL].x = 30;
    const Image felma = people.person("felma", 3.7f, 0, pose, 0);
    stand(painting, felma, foot, {0.92f, 0.84f, 0.94f}, 0);
    rim(painting, felma, foot, {0.1f, -1}, {1, 0.95f, 0.75f}, 0.9f);
    // Those who were too late, on the roof of the headquarters: slates that the rift lights
    paint_slabs(painting, 455, {569, 440}, {0.11f, 0.09f, 0.22f}, {0.80f, 0.62f, 0.78f});
    // They stand at one height, seen from behind, with the rim light from straight above, where
    // the rift is.
    for (const auto& [name, x, size] :
         {std::tuple("arlo", 452, 1.7f), {"liora", 520, 1.7f}, {"brenna", 682, 1.8f}, {"pip", 742, 1.45f}}) {
        const Image figure = people.person(name, size, 180);
        stand(painting, figure, {x, 466}, {0.30f, 0.25f, 0.42f}, 0);
        rim(painting, figure, {x, 466}, {0, -1}, {1, 0.84f, 0.60f}, 0.9f);
    }
    const Image dog = people.dog(2.0f, 180);
    stand(painting, dog, {600, 468}, {0.34f, 0.28f, 0.42f}, 0);
    rim(painting, dog, {600, 468}, {0, -1}, {1, 0.84f, 0.60f}, 0.9f);
}

// Where the year ends: a clock without hands between day and night, and a pillar for each season.
void year_end(Painting& painting)
{
    const vec2 middle{569, 452};
    painting.each([&](vec2 place, vec3) { // half day, half night, and the stars of the year's end
        // 0 is day, 1 is night. The change takes 130 to either side of a border that sways by 50
        // round the middle.
        const float side = smoothstep(-130.0f, 130.0f, place.x - 569 + 50 * std::sin(place.y / 70));
        const vec3 day = mix(vec3(1.0f, 0.93f, 0.78f), vec3(0.60f, 0.72f, 0.90f), smoothstep(420.0f, 0.0f, place.y));
        const vec3 night = mix(vec3(0.46f, 0.34f, 0.62f), vec3(0.09f, 0.08f, 0.25f), smoothstep(420.0f, 0.0f, place.y));
        return mix(day, night, side) + 0.12f * (billows(place / vec2(150, 90), 5) - 0.5f);
    });
    painting.strokes(3);
    Dice dice(51);
    for (int i = 0; i < 190; ++i) {
        const vec2 place{dice.between(600, 1138), dice.between(0, 400)};
        painting.spot(place, vec2(dice.between(0.7f, 2)), {1, 1, 0.95f}, 0.9f, 0.3f);
        if (i % 16 == 0) painting.star(place, dice.between(6, 13), {1, 1, 1}, 0.9f);
    }
    paint_sand(
        painting, curve({{-40, 330}, {200, 210}, {430, 90}, {569, 60}, {708, 90}, {940, 210}, {1180, 330}}),
        [](float part) { return 16 + 10 * std::sin(3.14f * part); }, true, 26000);
    // Paints a flat disc at a given drop below middle. The calls go from the lowest to the
    // highest, and a disc covers the one before except for its lower lip: 66 and 44 with equal
    // radii show a step 22 thick.
    const auto disc = [&](vec2 radii, float down, vec3 colour) {
        painting.spot(middle + vec2(0, down), radii, colour, 1, 0.004f);
    };
    disc({520, 150}, 66, {0.42f, 0.38f, 0.56f});
    disc({520, 150}, 44, {0.78f, 0.74f, 0.84f});
    disc({430, 118}, 40, {0.62f, 0.58f, 0.74f});
    disc({424, 114}, 36, {0.90f, 0.87f, 0.92f});
    for (int i = 0; i < 12; ++i) { // a clock without hands
        const float angle = 6.2831853f * float(i) / 12;
        // Twelve marks 30 degrees apart; the 36 is the drop of the topmost disc and has to follow
        // it.
        painting.spot(middle + vec2(0, 36) + vec2(370 * std::cos(angle), 98 * std::sin(angle)), {13, 6},
                      {0.92f, 0.72f, 0.34f}, 1, 0.1f);
    }
    const vec3 seasons[]{{0.97f, 0.66f, 0.74f}, {0.98f, 0.78f, 0.32f}, {0.85f, 0.42f, 0.26f}, {0.74f, 0.88f, 0.99f}};
    const float places[]{150, 330, 808, 988};
    for (int i = 0; i < 4; ++i) {
        // The outer pillars, 419 from the middle, stand lower in the picture and are taller than
        // the inner ones at 239, so they look nearer.
        const float x = places[i], foot = std::abs(x - 569) > 300 ? 470.0f : 424.0f,
                    tall = std::abs(x - 569) > 300 ? 330.0f : 250.0f, wide = tall / 13;
        painting.area(
            {{x - wide, foot}, {x - wide * 0.82f, foot - tall}, {x + wide * 0.82f, foot - tall}, {x + wide, foot}},
            {0.84f, 0.81f, 0.90f});
        painting.area({{x + wide * 0.3f, foot},
                       {x + wide * 0.25f, foot - tall},
                       {x + wide * 0.82f, foot - tall},
                       {x + wide, foot}},
                      {0.62f, 0.58f, 0.74f});
        painting.area({{x - wide * 1.4f, foot - tall},
                       {x - wide * 1.4f, foot - tall - 12},
                       {x + wide * 1.4f, foot - tall - 12},
                       {x + wide * 1.4f, foot - tall}},
                      {0.93f, 0.90f, 0.95f});
        painting.spot({x, foot - tall - 34}, vec2(58), seasons[i], 0.5f);
        painting.spot({x, foot - tall - 34}, vec2(20), mix(seasons[i], vec3(1), 0.35f), 1, 0.2f);
        for (int leaf = 0; leaf < 42; ++leaf) { // petals, light, leaves and snow
            const vec2 at{x + dice.between(-80, 80), foot - dice.between(20, tall + 60)};
            const float size = dice.between(2.5f, 6), turn = dice.between(0, 6.28f);
            const vec2 tip = size * vec2(std::cos(turn), std::sin(turn)), side = 0.5f * vec2(-tip.y, tip.x);
            // Pillars 0 and 3 get round dots, 1 and 2 pointed flakes. size and turn are thrown in
            // either case, so the choice does not shift later throws.
            if (i % 3)
                painting.area({at - tip, at + side, at + tip, at - side}, seasons[i], 0.95f);
            else
                painting.spot(at, vec2(size * 0.6f), mix(seasons[i], vec3(1), 0.3f), 0.95f, 0.3f);
        }
    }
}

// Builds one god from two images: light on the left, over the day, and dark on the right, over the
// night.
void zetsumetsu(Painting& painting, const People& people)
{
    year_end(painting);
    const Recipe& recipe = people.recipe("zetsumetsu-light");
    Pose pose = standing(recipe, false);
    pose[Bone::ArmL] = {-10, 0, 96};
    pose[Bone::ArmR] = {-10, 0, -96};
    pose[Bone::ForearmL] = {0, 0, 30};
    pose[Bone::ForearmR] = {0, 0, -30};
    pose[Bone::Cape].x = 16;
    pose[Bone::LegL] = {8, 0, 2};
    pose[Bone::ShinL].x = 24;
    Image god = people.person("zetsumetsu-light", 6.0f, 0, pose, 4);
    // Same size, turn, pose and last argument as the light one. The right half is copied pixel by
    // pixel, so both images need equal measures and outlines; a change to one call has to be made
    // in both.
    const Image other = people.person("zetsumetsu-dark", 6.0f, 0, pose, 4);
    for (int y = 0; y < god.height; ++y)
        for (int x = god.width / 2; x < god.width; ++x) god.at(x, y) = other.at(x, y);
    const vec2 foot{569, 448};
    painting.spot(foot - vec2(0, 170), {260, 250}, {1, 0.97f, 0.90f}, 0.55f);
    painting.spot(foot + vec2(0, 22), {110, 18}, {0.22f, 0.18f, 0.36f}, 0.5f, 0.8f);
    stand(painting, god, foot, {1, 1, 1}, 0);
    rim(painting, god, foot, {0, -1}, {1, 1, 1}, 0.8f);
}

// Everybody holds hands, gods and heroes by turns; the twins are in the middle.
void last_dance(Painting& painting, const People& people)
{
    year_end(painting);
    const vec2 middle{569, 446}, ring{376, 100};
    painting.spot(middle - vec2(0, 60), {430, 230}, {1, 0.95f, 0.84f}, 0.5f);
    const auto sand_ring = [&](float from, float to) { // it rises around them
        std::vector<vec2> way;
        for (float angle = from; angle <= to; angle += 0.2f) {
            const float rise = 34 * (angle - from);
            way.push_back(middle + vec2((ring.x + 74) * std::cos(angle), (ring.y + 22) * std::sin(angle) - rise));
        }
        paint_sand(
            painting, curve(way), [](float part) { return 5 + 9 * std::sin(3.14f * part); }, true, 9000);
    };
    sand_ring(3.3f, 6.3f);

    const std::array<const char*, 9> dancers{"arlo",       "spring-god", "liora",      "summer-god", "pip",
                                             "autumn-god", "brenna",     "winter-god", "dog"};
    struct Dancer {
        const char* name;
        float angle;
    };
    std::vector<Dancer> ring_of_dancers;
    // Nine places 40 degrees apart. The sort below puts the smallest sine, the farthest dancer,
    // first, so nearer ones cover those behind.
    for (size_t i = 0; i < dancers.size(); ++i)
        ring_of_dancers.push_back({dancers[i], 1.22f + 6.2831853f * float(i) / float(dancers.size())});
    std::ranges::sort(ring_of_dancers, {}, [](const Dancer& dancer) { return std::sin(dancer.angle); });
    bool twins_dance = false;
    int step = 0;
    for (const auto& [name, angle] : ring_of_dancers) {
        const auto dance = [&](const char* who, vec2 foot, float size, float turn) {
            Pose pose = standing(people.recipe(who), false);
            // Counts calls, so hopping alternates in the order of painting, not round the ring.
            // step lives outside the loop, as dance is made anew for each dancer.
            const bool hops = ++step % 2;
            pose[Bone::ArmL] = {-8, 0, 84};
            pose[Bone::ArmR] = {-8, 0, -84};
            pose[Bone::ForearmL] = {0, 0, 22};
            pose[Bone::ForearmR] = {0, 0, -22};
            pose[Bone::LegL] = {hops ? 30.0f : -14.0f, 0, 6};
            pose[Bone::ShinL].x = hops ? 46.0f : 8.0f;
            pose[Bone::Cape].x = 22;
            // The shadow stays at foot while a hopping figure is raised by 5 * size, 11.5 for a
            // twin; the gap shows the hop.
            painting.spot(foot + vec2(0, 3), vec2(15, 4) * size, {0.22f, 0.18f, 0.36f}, 0.5f, 0.6f);
            const Image figure = people.person(who, size, turn, pose, 12);
            const vec2 lifted = foot - vec2(0, hops ? 5 * size : 0);
            stand(painting, figure, lifted, {1.02f, 1, 1}, 0);
            rim(painting, figure, lifted, {0, -1}, {1, 0.94f, 0.78f}, 0.8f);
        };
        // The first dancer in the near half triggers the twins, and the flag keeps them from being
        // painted again. They land over the back row and under the front row.
        if (!twins_dance && std::sin(angle) > 0) {
            twins_dance = true;
            dance("zetsu", middle + vec2(-62, -14), 2.3f, 24);
            dance("metsu", middle + vec2(22, -14), 2.3f, -24);
        }
        const vec2 foot = middle + ring * vec2(std::cos(angle), std::sin(angle));
        // Size runs from 1.7 at the back to 2.6 in front. turn makes the dancers face the middle:
        // in front, at 90 degrees, it is -180, a back view; at the back, at 270, it is -360, a
        // front view.
        const float size = 2.15f + 0.45f * std::sin(angle), turn = 90 - glm::degrees(angle) - 180;
        // string_view compares the text; == on the bare pointers would compare addresses. The dog
        // skips dance, so step does not count it.
        if (std::string_view(name) != "dog") {
            dance(name, foot, size, turn);
            continue;
        }
        const Image dog = people.dog(size * 1.1f, turn);
        stand(painting, dog, foot, {1.02f, 1, 1});
        rim(painting, dog, foot, {0, -1}, {1, 0.94f, 0.78f}, 0.8f);
    }
    sand_ring(0.1f, 3.1f);
}

void first_snow(Painting& painting, const People& people)
{
    // Designated fields must stand in the order in which Air declares them; fields not named keep
    // their defaults.
    Air air{.sun = {300, 120},
            .sky = {{0.93f, 0.93f, 0.96f}, {0.84f, 0.87f, 0.94f}, {0.72f, 0.78f, 0.90f}, {0.62f, 0.70f, 0.86f}},
            .glow = {1.0f, 0.96f, 0.88f},
            .cloud = {0.98f, 0.98f, 1.0f},
            .cloud_shade = {0.70f, 0.74f, 0.86f},
            .cover = 0.85f,
            .light = {1.06f, 1.04f, 1.0f},
            .shade = {0.72f, 0.76f, 0.92f},
            .haze = {0.86f, 0.89f, 0.95f},
            .clear = 3200};
    painting.sky(air, 330);
    painting.land({.height = hills_at,
                   .colour =
                       [](vec2 p, float height, vec3 normal) {
                           return mix(meadows_at(p, height, normal), vec3(0.95f, 0.97f, 1),
                                      smoothstep(0.42f, 0.72f, billows(p * 0.02f, 4)) * 0.8f);
                       },
                   .horizon = 330},
                  air);
    painting.strokes(3);
    const auto edge = [](float x) { return 408 + 12 * std::sin(x / 190 + 0.6f); };
    painting.grass(edge, {0.35f, 0.50f, 0.42f}, {0.86f, 0.92f, 0.90f}, {0.97f, 0.76f, 0.80f}, 15);
    Dice dice(61);
    // A cherry tree in full blossom
    for (const std::vector<vec2>& limb : {std::vector<vec2>{{196, 480}, {190, 380}, {214, 270}, {190, 170}, {150, 90}},
                                          {{206, 300}, {290, 210}, {400, 150}},
                                          {{200, 260}, {110, 190}, {20, 160}},
                                          {{205, 200}, {260, 110}, {330, 60}}}) {
        const std::vector<vec2> line = curve(limb);
        for (size_t i = 0; i < line.size(); ++i) {
            // The trunk is told from the branches by its five points; with a point more or less it
            // would shrink from 30 to 14.
            const float size = (limb.size() == 5 ? 30.0f : 14.0f) * (1 - 0.75f * float(i) / float(line.size()));
            painting.spot(line[i], vec2(size), {0.38f, 0.27f, 0.32f}, 1, 0.08f);
            painting.spot(line[i] - vec2(size * 0.4f, 0), vec2(size * 0.45f), {0.60f, 0.46f, 0.48f}, 0.5f);
        }
    }
    for (int i = 0; i < 230; ++i) {
        // The square root spreads the blossom evenly over the oval: a quarter of the throws fall
        // within half the radius, which is a quarter of the area. Without it the middle would be
        // crowded.
        const float angle = dice.between(0, 6.28f), out = std::sqrt(dice.between(0, 1));
        const vec2 at = vec2(200, 120) + out * vec2(250 * std::cos(angle), 128 * std::sin(angle));
        const float size = dice.between(16, 34);
        painting.spot(at + vec2(3, 7), vec2(size), {0.82f, 0.52f, 0.64f}, 0.7f, 0.25f);
        painting.spot(at, vec2(size * 0.92f), {0.97f, 0.74f, 0.80f}, 0.95f, 0.25f);
        painting.spot(at - vec2(size * 0.2f, size * 0.35f), vec2(size * 0.6f, size * 0.45f), {1, 0.96f, 0.98f}, 0.95f,
                      0.3f); // with snow on it
    }
    const auto friend_at = [&](const char* name, float x, float y, float size, float turn) {
        const Image figure = people.person(name, size, turn);
        stand(painting, figure, {x, y}, {0.98f, 0.98f, 1.02f});
    };
    // Painted roughly from back to front, y 440 to 490. Turns are negative right of the middle and
    // positive left of it, so the two sides mirror each other.
    friend_at("niive", 930, 440, 1.9f, -20);
    friend_at("yuri", 1000, 446, 1.9f, -26);
    friend_at("sharluka", 862, 442, 1.9f, -12);
    friend_at("pip", 786, 462, 2.1f, -20);
    friend_at("brenna", 386, 466, 2.6f, 26);
    friend_at("liora", 462, 478, 2.4f, 20);
    friend_at("zetsu", 712, 480, 2.0f, -20);
    friend_at("metsu", 330, 484, 2.0f, 28);
    const vec2 by_arlo{548, 486}, by_dog{640, 490};
    stand(painting, people.person("arlo", 2.5f, 14), by_arlo, {1, 1, 1.02f});
    stand(painting, people.dog(3.6f, -16), by_dog, {1, 1, 1.02f});
    for (int i = 0; i < 900; ++i) {
        // The cube keeps most flakes small: a throw of 0.5 gives 0.125 and a radius of 1.9,
        // against 6.3 for a throw of 1. Large flakes are also thinner, down to 0.6.
        const float near = std::pow(dice.between(0, 1), 3.0f);
        const vec2 at{dice.between(0, 1138), dice.between(0, 711)};
        painting.spot(at, vec2(1.3f + 5 * near), {1, 1, 1}, 0.95f - 0.35f * near, 0.4f);
        if (i % 12) continue; // and a few petals
        const float size = dice.between(3, 7), turn = dice.between(0, 6.28f);
        const vec2 tip = size * vec2(std::cos(turn), std::sin(turn)), side = 0.5f * vec2(-tip.y, tip.x);
        painting.area({at + tip, at + side, at - tip, at - side}, {0.98f, 0.74f, 0.80f}, 0.95f);
    }
}

// Sky, stars, mountains, town, terrace and friends are stacked from far to near; the mountains
// cover the stars that fall too low.
void night_returns(Painting& painting, const People& people)
{
    painting.each([&](vec2 place, vec3) {
        vec3 sky = mix(vec3(0.25f, 0.34f, 0.62f), vec3(0.03f, 0.05f, 0.20f), smoothstep(420.0f, 20.0f, place.y));
        for (int band = 0; band < 3; ++band) { // northern lights
            // The lower fringe of one band. Above it the light fades slowly, to 0.37 at a distance
            // of 62, below it fast, at 13. The noise takes x and band but no y, which gives
            // upright rays.
            const float line = 150 + 46 * float(band) + 46 * std::sin(place.x / 170 + float(band) * 1.7f) +
                               16 * std::sin(place.x / 47 + float(band));
            const float up = line - place.y;
            sky += mix(vec3(0.20f, 0.75f, 0.62f), vec3(0.46f, 0.36f, 0.85f), smoothstep(0.0f, 130.0f, up)) * 0.55f *
                   std::exp(-std::abs(up) / (up > 0 ? 62.0f : 13.0f)) *
                   (0.5f + 0.5f * noise({place.x / 9, float(band)}));
        }
        return sky;
    });
    Dice dice(71);
    for (int i = 0; i < 620; ++i) {
        // The power crowds stars towards the top: a throw of 0.5 lands at y 162, not 200.
        const vec2 place{dice.between(0, 1138), 400 * std::pow(dice.between(0, 1), 1.3f)};
        painting.spot(place, vec2(dice.between(0.6f, 1.9f)), {0.95f, 0.97f, 1}, 0.95f, 0.3f);
        if (i % 28 == 0) painting.star(place, dice.between(6, 14), {1, 1, 1}, 0.9f);
    }
    painting.area(curve({{-20, 420},
                         {160, 330},
                         {330, 380},
                         {520, 310},
                         {760, 372},
                         {930, 318},
                         {1160, 400},
                         {1160, 720},
                         {-20, 720}},
                        12),
                  {0.20f, 0.27f, 0.50f});
    for (int row = 0; row < 3; ++row) // the town under snow, a light in every window
        for (int i = 0; i < 15; ++i) {
            // Rows come nearer downwards: sizes 40, 53 and 66, ground at 404, 438 and 472. The
            // middle row is shifted by 38, close to half the spacing of 84, so its houses fill the
            // gaps.
            const float size = 40 + 13 * float(row),
                        x = -40 + 84.0f * float(i) + 38.0f * float(row % 2) + dice.between(-12, 12),
                        foot = 404 + 34.0f * float(row);
            const vec3 wall = vec3(0.24f, 0.28f, 0.48f) * dice.between(0.85f, 1.15f);
            painting.area({{x - size * 0.5f, foot + 30},
                           {x - size * 0.5f, foot - size * 0.6f},
                           {x, foot - size * 1.15f},
                           {x + size * 0.5f, foot - size * 0.6f},
                           {x + size * 0.5f, foot + 30}},
                          wall);
            // Up over the ridge and back a little lower, which leaves a band of snow on the roof,
            // 0.24 of size thick at the ridge.
            painting.area({{x - size * 0.6f, foot - size * 0.52f},
                           {x, foot - size * 1.22f},
                           {x + size * 0.6f, foot - size * 0.52f},
                           {x + size * 0.5f, foot - size * 0.48f},
                           {x, foot - size * 0.98f},
                           {x - size * 0.5f, foot - size * 0.48f}},
                          {0.74f, 0.82f, 0.98f});
            for (const float side : {-0.24f, 0.12f}) {
                painting.spot({x + size * (side + 0.06f), foot - size * 0.27f}, vec2(size * 0.34f), {1, 0.72f, 0.32f},
                              0.35f);
                painting.area({{x + size * side, foot - size * 0.36f},
                               {x + size * (side + 0.13f), foot - size * 0.36f},
                               {x + size * (side + 0.13f), foot - size * 0.16f},
                               {x + size * side, foot - size * 0.16f}},
                              {1, 0.86f, 0.50f});
            }
        }
    painting.strokes(2);
    // The terrace from which they look, and their tracks in the snow
    paint_snow(painting, 478, {0.30f, 0.37f, 0.62f}, {0.62f, 0.74f, 0.92f}, {0.52f, 0.86f, 0.88f});
    // The same five x as the friends and the dog below, and painted before them so that they stand
    // on their tracks.
    for (const float x : {350.0f, 440.0f, 569.0f, 694.0f, 806.0f}) add_tracks(painting, {x, 490});
    const auto from_behind = [&](const char* name, float x, float size) {
        const Image figure = people.person(name, size, 180);
        stand(painting, figure, {x, 496}, {0.52f, 0.58f, 0.84f}, 0);
        rim(painting, figure, {x, 496}, {0, -1}, {0.62f, 0.95f, 0.92f}, 0.7f);
    };
    from_behind("niive", 569, 3.4f);
    from_behind("arlo", 440, 2.7f);
    from_behind("liora", 350, 2.7f);
    from_behind("brenna", 806, 2.8f);
    const Image dog = people.dog(3.1f, 182);
    stand(painting, dog, {694, 498}, {0.54f, 0.58f, 0.82f}, 0);
    rim(painting, dog, {694, 498}, {0, -1}, {0.62f, 0.95f, 0.92f}, 0.7f);
}

// Behind the page after a defeat: dark enough for white words.
void after_defeat(Painting& painting, const People& people)
{
    const auto ground = [](float x) {
        // The ground rises by 26 at x 880, close to the boy and the dog; 230 to either side about
        // 10 of it are left.
        return 612 - 26 * std::exp(-std::pow((x - 880) / 230, 2.0f)) + 5 * std::sin(x / 90);
    };
    painting.each([&](vec2 place, vec3) {
        const vec3 sky = mix(vec3(0.17f, 0.17f, 0.33f), vec3(0.03f, 0.035f, 0.10f), smoothstep(600.0f, 60.0f, place.y));
        return sky + 0.045f * (billows(place / vec2(190, 80), 5) - 0.5f);
    });
    painting.strokes(3);
    Dice dice(29);
    for (int i = 0; i < 150; ++i)
        painting.spot({dice.between(0, 1138), 520 * std::pow(dice.between(0, 1), 1.4f)}, vec2(dice.between(0.7f, 1.7f)),
                      {0.80f, 0.84f, 1}, 0.7f, 0.3f);
    paint_sand(
        painting, curve({{-60, 150}, {260, 84}, {640, 70}, {960, 118}, {1200, 60}}), [](float) { return 9.0f; }, true,
        5200);
    painting.grass(ground, {0.035f, 0.05f, 0.09f}, {0.10f, 0.13f, 0.20f}, {0.20f, 0.20f, 0.34f}, 11);
    // The boy sleeps, the dog keeps watch.
    const vec2 by_dog{905, 640}, by_boy{836, 636}; // below the last button
    const vec3 night{0.42f, 0.44f, 0.62f}, starlight{0.74f, 0.78f, 0.98f};
    const Image dog = people.dog(2.7f, -62, -10, true);
    stand(painting, dog, by_dog, night);
    rim(painting, dog, by_dog, {-0.3f, -1}, starlight, 0.6f);
    Pose pose = standing(people.recipe("arlo"), false);
    // Turns both legs by the same 84 round x and leaves the other axes as standing set them; shift
    // then moves the whole body by -9 in y to go with the seat.
    pose[Bone::LegL].x = pose[Bone::LegR].x = -84;
    pose.shift = {0, -9, 0};
    const Image boy = people.person("arlo", 1.9f, -40, pose, 8, true);
    stand(painting, boy, by_boy, night);
    rim(painting, boy, by_boy, {-0.3f, -1}, starlight, 0.6f);
    for (int i = 0; i < 40; ++i) { // a little sand is left
        // 0 is 70 above the boy's foot point, 1 is the top of the trail, 190 higher, where the
        // grains have thinned from 0.9 to 0.2.
        const float up = dice.between(0, 1);
        painting.spot(by_boy + vec2(16 * std::sin(up * 9) + dice.between(-7, 7), -70 - 190 * up),
                      vec2(dice.between(0.8f, 1.9f)), {1, 0.95f, 0.80f}, 0.9f - 0.7f * up, 0.3f);
    }
}

} // namespace

// Names the painters for other files, which cannot reach the unnamed namespace. year_end has no
// entry: it is the stage for two of the pictures and lacks the People parameter that the others
// take.
Stills last_things()
{
    return {{"arlo-stops", arlo_stops},       {"shared-sand", shared_sand},   {"frozen-capital", frozen_capital},
            {"felma-rift", felma_rift},       {"zetsumetsu", zetsumetsu},     {"first-snow", first_snow},
            {"night-returns", night_returns}, {"after-defeat", after_defeat}, {"last-dance", last_dance}};
}
