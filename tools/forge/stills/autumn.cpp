// The pictures of the autumn country.
#include "staging.h"

namespace {

void in_the_barrel(Painting& painting, const People& people)
{ // seven in one barrel; light falls through the bunghole, and somebody has to sneeze
    const vec2 middle{569, 330}, hole{905, 92};
    painting.each([&](vec2 place, vec3) {
        const vec2 from = (place - middle) / vec2(640, 430);
        // Grows away from the middle towards top and bottom, so lines of equal `bulge` draw
        // together there and the staves taper. At y 0 the factor is 1 + 0.16 * 0.59 = 1.09, and a
        // joint that is 300 from the middle at half height moves in to 274.
        const float out = glm::length(from), bulge = place.x + (place.x - middle.x) * 0.16f * from.y * from.y;
        // The 4000 keeps the argument positive: at place (0, 0) `bulge` is about -54, and fmod
        // would return a negative rest, which the test below would paint as a dark joint.
        const float stave = std::fmod(bulge + 4000, 74.0f);
        vec3 wood = mix(vec3(0.23f, 0.14f, 0.13f), vec3(0.36f, 0.23f, 0.18f), noise(vec2(bulge / 7, place.y / 150)));
        if (stave < 4) wood *= 0.35f;
        for (const float hoop : {96.0f, 566.0f}) { // iron hoops shine through between the staves
            const float off = std::abs(place.y - hoop - 40 * from.x * from.x * (hoop < 300 ? -1.0f : 1.0f));
            if (off < 15) wood = mix(vec3(0.20f, 0.20f, 0.28f), vec3(0.34f, 0.34f, 0.44f), 1 - off / 15);
        }
        const float lit = std::exp(-glm::length(place - hole) / 260);
        return wood * (1.05f - 0.62f * smoothstep(0.3f, 1.15f, out) + 1.9f * lit * vec3(1.2f, 1.0f, 0.7f));
    });
    painting.strokes(2);
    painting.spot(hole, {34, 34}, {1.0f, 0.96f, 0.80f}, 1, 0.15f);
    painting.area({{884, 118}, {928, 112}, {730, 720}, {280, 720}}, {1.0f, 0.90f, 0.62f}, 0.10f);

    struct Face {
        const char* who;
        std::vector<std::string> parts;
        float lean, size;
        vec2 at;
        float light;
    };
    // Listed from back to front, so that the lower three lie over the upper three. `light` is set
    // by hand to suit the hole, from 0.95 for the nearest face to 0.56 for the farthest, so it has
    // to change when the hole moves.
    const Face faces[] = {
        {"brenna", {"eyes-closed", "mouth-neutral"}, -14, 0.80f, {262, 140}, 0.60f},
        {"pip", {"eyes-surprised", "mouth-teeth"}, 16, 0.80f, {790, 150}, 0.95f},
        {"liora", {"eyes-squeezed", "mouth-wavy"}, 5, 0.78f, {525, 166}, 0.74f},
        {"metsu", {"eyes-sleepy", "mouth-neutral"}, -22, 0.84f, {178, 410}, 0.56f},
        {"zetsu", {"eyes-happy", "mouth-laugh"}, 20, 0.84f, {962, 400}, 0.90f},
        {"arlo", {"eyes-squeezed", "mouth-teeth"}, -7, 0.86f, {392, 400}, 0.78f},
    };
    for (const Face& face : faces) {
        painting.spot(face.at + vec2(8, 26), vec2(190, 190) * face.size, {0.07f, 0.04f, 0.08f}, 0.55f, 0.8f);
        hang(painting, turned(people.portrait(face.who, face.parts), face.lean, face.size), face.at,
             vec3(1.0f, 0.90f, 0.86f) * face.light);
    }
    // Runs after the faces, to swallow their lower ends, and before the dog, which must stay
    // clear. Nothing changes above y 490, and from 600 down the picture is one flat colour.
    painting.each([](vec2 place, vec3 now) { // no light reaches the floor, where the portraits end
        return mix(now, vec3(0.06f, 0.035f, 0.05f), smoothstep(490.0f, 600.0f, place.y));
    });
    const vec2 foot{690, 690}; // in front of them all
    const Image dog = people.dog(7.6f, -8, 10);
    painting.spot({690, 420}, {230, 190}, {0.07f, 0.04f, 0.08f}, 0.5f, 0.8f);
    stand(painting, dog, foot, {0.95f, 0.86f, 0.80f}, 0);
    rim(painting, dog, foot, {1, -0.8f}, {1.0f, 0.90f, 0.62f}, 0.6f);

    Dice dice(9);
    for (int i = 0; i < 260; ++i) { // dust in the light, and what tickles a nose
        const float down = dice.between(0, 1);
        // `down` serves twice: it moves the speck along the beam and widens the scatter, from no
        // sideways spread at the hole to 95 either way at half length and 190 at the end, so the
        // dust fills a cone.
        const vec2 place = mix(hole, vec2(560, 600), down) + vec2(dice.between(-190, 190) * down, dice.between(-20, 20));
        painting.spot(place, vec2(dice.between(0.8f, 2.6f)), {1.0f, 0.95f, 0.78f}, 0.75f, 0.4f);
    }
    painting.shine(hole, 360, {0.95f, 0.78f, 0.45f}, 0.4f);
}

// Reflects the points in the upright line x = about: with 569, an x of 474 becomes 664. The points
// arrive as a copy, so the caller's outline stays as it was, and they keep their order, so the
// result runs the other way round.
std::vector<vec2> mirrored(std::vector<vec2> points, float about)
{
    for (vec2& point : points) point.x = 2 * about - point.x;
    return points;
}

void guarded_cocoons(Painting& painting, const People& people)
{ // the princess of the cocoons spreads her wings before all who have not woken for three hundred years
    const vec2 heart{569, 268};
    painting.each([&](vec2 place, vec3) { // amber mist
        const float near = glm::length((place - heart) / vec2(560, 380));
        // The noise sees only x divided by a width that grows with y, so each shaft fans out
        // downwards: one unit of noise is 70 wide at y 0 and 238 at y 560. Taking off 0.5 lets the
        // shafts darken as well as brighten.
        const float shafts = noise(vec2((place.x - heart.x) / (70 + place.y * 0.3f) + 9, 3)) - 0.5f;
        vec3 mist = mix(vec3(0.99f, 0.80f, 0.50f), vec3(0.52f, 0.30f, 0.24f), smoothstep(0.0f, 0.75f, near));
        mist = mix(mist, vec3(0.17f, 0.12f, 0.19f), smoothstep(0.55f, 1.35f, near));
        return mist * (1 + 0.30f * shafts * (1 - near * 0.5f)) + 0.04f * (noise(place / 40.0f) - 0.5f);
    });
    const auto trunk = [&](float x, float wide, vec3 colour) {
        painting.area({{x - wide * 0.42f, -10},
                       {x + wide * 0.42f, -10},
                       {x + wide * 0.5f, 420},
                       {x + wide * 0.95f, 560},
                       {x - wide * 0.95f, 560},
                       {x - wide * 0.5f, 420}},
                      colour);
        painting.area({{x + wide * 0.1f, -10}, {x + wide * 0.42f, -10}, {x + wide * 0.5f, 420}, {x + wide * 0.2f, 440}},
                      colour * 0.8f);
    };
    for (const float x : {300.0f, 420.0f, 716.0f, 850.0f}) trunk(x, 34, {0.66f, 0.42f, 0.28f});
    for (const float x : {196.0f, 955.0f}) trunk(x, 62, {0.42f, 0.26f, 0.22f});
    for (const float x : {46.0f, 1098.0f}) trunk(x, 112, {0.20f, 0.13f, 0.17f});
    painting.strokes(3);

    Dice dice(12);
    const auto thread = [&](vec2 from, vec2 to, float sag, float strength) {
        painting.line(curve({from, mix(from, to, 0.5f) + vec2(0, sag), to}, 20), 1.9f, {1.0f, 0.97f, 0.88f}, strength);
        for (int drop = 0; drop < 7; ++drop) {
            const float part = dice.between(0.08f, 0.92f);
            // The offset is that of a quadratic Bezier curve whose control point hangs `sag` below
            // the middle: nothing at the ends, and half of `sag` in the middle, 50 for 100.
            painting.spot(mix(from, to, part) + vec2(0, sag * 2 * part * (1 - part)), vec2(dice.between(1.4f, 2.6f)),
                          {1, 1, 0.95f}, 0.9f, 0.3f);
        }
    };
    for (int i = 0; i < 9; ++i)
        thread({dice.between(60, 320), dice.between(40, 260)}, {dice.between(800, 1090), dice.between(30, 260)},
               dice.between(40, 130), 0.34f);
    const auto cocoon = [&](vec2 at, vec2 size, float lit) {
        painting.shine(at, size.y * 2.4f, {1.0f, 0.78f, 0.42f}, 0.22f * lit);
        painting.spot(at, size + 3.0f, {0.50f, 0.33f, 0.25f}, 0.8f, 0.12f);
        painting.spot(at, size, vec3(0.97f, 0.90f, 0.76f) * lit, 1, 0.14f);
        painting.spot(at - vec2(size.x * 0.1f, size.y * 0.12f), size * 0.62f, {1.0f, 0.97f, 0.84f}, 0.75f, 1);
        for (int band = -3; band <= 3; ++band) {
            // The bands follow the outline of an ellipse. Dividing by 4 while `band` ends at 3
            // keeps `up` within 0.75, so the outermost bands still reach 0.62 of size.x and none
            // shrinks to a point at the tip.
            const float up = float(band) / 4, wide = size.x * std::sqrt(1 - up * up) * 0.94f;
            const vec2 middle = at + vec2(0, up * size.y);
            painting.line(curve({middle - vec2(wide, 3), middle + vec2(0, size.y * 0.09f), middle + vec2(wide, -3)}, 12),
                          2.2f, {0.80f, 0.62f, 0.42f}, 0.6f);
        }
    };
    cocoon(heart - vec2(0, 18), {132, 236}, 1.0f);
    // Each vec3 holds x, y and a scale that also serves as brightness, so that smaller cocoons are
    // dimmer and seem farther away.
    for (const vec3 small : {vec3(226, 400, 0.85f), {292, 442, 0.95f}, {402, 410, 0.9f}, {742, 416, 0.9f}, {852, 444, 0.95f},
                             {922, 402, 0.85f}, {140, 446, 0.75f}, {1002, 448, 0.75f}})
        cocoon({small.x, small.y}, vec2(27, 47) * small.z, small.z);

    // Her wings
    const std::vector<vec2> upper = curve({{560, 312}, {474, 204}, {330, 106}, {196, 96}, {176, 186}, {250, 292}, {402, 356}, {560, 352}}, 10),
                            lower = curve({{556, 342}, {440, 364}, {330, 414}, {318, 498}, {402, 528}, {500, 470}, {560, 388}}, 10);
    // Moves each point the given share of the way to `to`. A negative share pushes the outline
    // outwards: -0.035 makes it 3.5 per cent larger, which leaves a dark border round the wing
    // painted over it.
    const auto inner = [](const std::vector<vec2>& wing, vec2 to, float share) {
        std::vector<vec2> result;
        for (const vec2 point : wing) result.push_back(mix(point, to, share));
        return result;
    };
    for (const bool right : {false, true}) {
        // Shapes are built for the left wing and mirrored last, so `to` stays a point of the left
        // side. The eye has to pass through `side` too, which takes (350, 240) to (788, 240).
        const auto side = [&](const std::vector<vec2>& points) { return right ? mirrored(points, 569) : points; };
        for (const auto& [wing, to] : {std::pair{lower, vec2(430, 440)}, {upper, vec2(350, 240)}}) {
            painting.area(side(inner(wing, to, -0.035f)), {0.42f, 0.25f, 0.22f}, 0.95f);
            painting.area(side(wing), {0.93f, 0.66f, 0.38f}, 0.97f);
            painting.area(side(inner(wing, to, 0.14f)), {0.99f, 0.86f, 0.62f}, 0.95f);
            painting.area(side(inner(wing, to, 0.34f)), {1.0f, 0.95f, 0.82f}, 0.9f);
            const vec2 eye = side({to})[0];
            for (const auto& [size, colour] : {std::pair{33.0f, vec3(0.47f, 0.29f, 0.26f)}, {25.0f, vec3(0.95f, 0.70f, 0.36f)},
                                               {15.0f, vec3(0.30f, 0.32f, 0.52f)}, {5.0f, vec3(0.95f, 0.97f, 1.0f)}})
                painting.spot(eye, vec2(size), colour, 1, 0.12f);
            for (size_t vein = 4; vein < wing.size(); vein += 9)
                painting.line(side({vec2(560, 340), mix(wing[vein], to, 0.1f)}), 1.7f, {0.66f, 0.42f, 0.30f}, 0.45f);
        }
    }
    for (int ring = 0; ring < 7; ++ring) // and her body of down
        painting.spot({569, 304 + 24 * float(ring)}, {31 - 2.4f * float(ring), 22}, vec3(0.99f, 0.94f, 0.86f) * (ring % 2 ? 0.9f : 1.0f), 1, 0.25f);
    painting.spot({569, 264}, {35, 32}, {1.0f, 0.96f, 0.90f}, 1, 0.12f);
    for (const float side : {-1.0f, 1.0f}) {
        painting.line(curve({{569 + side * 8, 268}, {569 + side * 15, 273}, {569 + side * 23, 267}}, 8), 3.4f, {0.33f, 0.20f, 0.22f});
        const std::vector<vec2> feeler = curve({{569 + side * 10, 238}, {569 + side * 34, 196}, {569 + side * 82, 176}}, 16);
        painting.line(feeler, 4, {0.55f, 0.34f, 0.28f});
        for (size_t i = 3; i < feeler.size(); i += 2)
            painting.line({feeler[i], feeler[i] + vec2(side * 4, -15)}, 2, {0.62f, 0.40f, 0.30f});
    }
    painting.shine(heart, 520, {1.0f, 0.72f, 0.36f}, 0.30f);

    // The ground line, shared by the grass and the feet, so the figures follow when it is changed.
    // As y grows downwards, it forms a low mound: 460 to 467 below the princess, about 487 to 494
    // at x 0.
    const auto edge = [](float x) { return 474 - 14 * std::cos((x - 569) / 210) + 7 * noise({x * 0.014f, 5}); };
    painting.grass(edge, {0.15f, 0.13f, 0.16f}, {0.62f, 0.42f, 0.24f}, {0.95f, 0.72f, 0.40f});
    const auto from_behind = [&](const Image& figure, float x) {
        const vec2 foot{x, edge(x) + 26};
        stand(painting, figure, foot, {0.42f, 0.34f, 0.42f});
        rim(painting, figure, foot, {0.1f, -1}, {1.0f, 0.84f, 0.56f}, 0.85f);
    };
    from_behind(people.person("arlo", 2.4f, 176), 486);
    from_behind(people.dog(3.0f, 184), 652);
    for (int i = 0; i < 170; ++i)
        painting.spot({dice.between(80, 1060), dice.between(20, 540)}, vec2(dice.between(0.9f, 2.8f)), {1, 0.95f, 0.76f},
                      dice.between(0.3f, 0.9f), 0.5f);
}

void autumn_god(Painting& painting, const People& people)
{ // one god, three moods: he eats, he reads, he paints
    painting.each([&](vec2 place, vec3) {
        const float out = glm::length((place - vec2(569, 250)) / vec2(720, 470));
        const vec3 air = mix(vec3(1.0f, 0.93f, 0.72f),
                             mix(vec3(0.94f, 0.66f, 0.36f), vec3(0.52f, 0.25f, 0.27f), smoothstep(0.5f, 1.25f, out)),
                             smoothstep(0.05f, 0.75f, out));
        return air + 0.12f * (billows(place / 110.0f, 4) - 0.5f);
    });
    for (int i = 0; i < 18; ++i) { // rays of a low sun
        // 0.349 is 20 degrees, so 18 rays go round once; the sine shifts each by up to 0.1, which
        // makes the gaps uneven. The rays are 950 long, more than the 690 from their middle to the
        // farthest corner of 1138 by 640, so their ends stay out of sight.
        const float angle = 0.349f * float(i) + 0.1f * std::sin(float(i) * 5);
        const vec2 way{std::cos(angle), std::sin(angle)}, side{-way.y, way.x}, middle{569, 250};
        painting.area({middle, middle + way * 950.0f + side * 48.0f, middle + way * 950.0f - side * 48.0f},
                      {1, 0.93f, 0.70f}, 0.13f);
    }
    painting.strokes(3);
    Dice dice(21);
    // Each call draws three numbers from the shared dice, besides those for its place and size, so
    // one more leaf changes the leaves painted after it.
    const auto leaf = [&](vec2 at, float size) { // of a maple
        const float turn = dice.between(0, 6.28f), lean = dice.between(0.45f, 1);
        const vec3 colours[] = {{0.80f, 0.28f, 0.22f}, {0.90f, 0.50f, 0.22f}, {0.94f, 0.72f, 0.30f}, {0.66f, 0.20f, 0.24f}};
        const vec3 colour = colours[int(dice.between(0, 3.99f))];
        // Notches and tips by turns, from one side of the stalk to the other. Entry 5 must stay
        // the middle tip, at 0 degrees, because the stalk below is aimed with edge[5].
        constexpr vec2 lobes[] = {{-150, 0.25f}, {-105, 0.62f}, {-80, 0.40f}, {-50, 0.88f}, {-26, 0.44f}, {0, 1.05f},
                                  {26, 0.44f},   {50, 0.88f},   {80, 0.40f},  {105, 0.62f}, {150, 0.25f}};
        std::vector<vec2> edge;
        for (const vec2 lobe : lobes) { // degrees, length
            const float angle = glm::radians(lobe.x);
            // Squashed first and turned afterwards, so the leaf looks tilted about its own length
            // whichever way it points.
            const vec2 point = vec2(std::cos(angle), std::sin(angle) * lean) * lobe.y * size;
            edge.push_back(at + vec2(point.x * std::cos(turn) - point.y * std::sin(turn),
                                     point.x * std::sin(turn) + point.y * std::cos(turn)));
        }
        painting.area(edge, colour);
        painting.line({at + (at - edge[5]) * 0.6f, mix(at, edge[5], 0.8f)}, 1.8f, colour * 0.62f, 0.9f);
    };
    for (int i = 0; i < 90; ++i) leaf({dice.between(0, 1138), dice.between(0, 640)}, dice.between(7, 17));
    const auto mood = [&](std::vector<std::string> parts, float lean, float size, vec2 at, vec3 light) {
        painting.shine(at, 300 * size, {1.0f, 0.80f, 0.46f}, 0.3f);
        hang(painting, turned(people.portrait("autumn-god", parts), lean, size), at, light);
    };
    mood({"eyes-happy", "mouth-laugh"}, -13, 0.72f, {258, 330}, {1.0f, 0.93f, 0.86f});
    mood({"eyes-angry", "mouth-shout"}, 13, 0.72f, {880, 330}, {0.95f, 0.87f, 0.90f});
    mood({"eyes-down", "mouth-wavy"}, 0, 0.95f, {569, 322}, {1.03f, 1.0f, 0.95f});
    const auto book = [&](vec2 middle) { // open before the one who reads
        for (const float side : {-1.0f, 1.0f}) {
            const auto x = [&](float along) { return middle.x + side * along; };
            painting.area({{x(0), middle.y + 8}, {x(122), middle.y - 14}, {x(128), middle.y + 66}, {x(0), middle.y + 92}},
                          {0.55f, 0.22f, 0.20f});
            painting.area({{x(0), middle.y}, {x(114), middle.y - 20}, {x(119), middle.y + 54}, {x(0), middle.y + 78}},
                          side < 0 ? vec3(0.99f, 0.96f, 0.87f) : vec3(0.95f, 0.91f, 0.80f));
            for (int row = 0; row < 5 && side < 0; ++row) // the last page is white
                painting.line({{x(14), middle.y + 14 + 11 * float(row)}, {x(100), middle.y - 2 + 11 * float(row)}}, 2,
                              {0.50f, 0.40f, 0.38f}, 0.7f);
        }
    };
    book({569, 430});
    // The upper edge of the leaves. It sags in the middle, from 514 far out to 584 at x 569, so
    // that the book, whose lowest corner lies at 522, stays uncovered.
    const auto heap = [](float x) { return 514 + 70 * std::exp(-std::pow((x - 569) / 110, 2.0f)); };
    for (int i = 0; i < 3334; ++i) { // where the portraits end, all three sit in fallen leaves
        // `down` grows with i to 200, so later leaves lie lower, over the earlier ones, and are up
        // to 16 larger, as if nearer.
        const float x = dice.between(0, 1138), down = 0.06f * float(i);
        leaf({x, heap(x) + down}, dice.between(14, 18) + 0.08f * down);
    }
    // Darkens the heap with depth, to full shade 150 below its edge. Above the edge smoothstep
    // gives 0 and the factor is 1, so what lies there keeps its colours.
    painting.each([&](vec2 place, vec3 now) {
        return now * mix(vec3(1), vec3(0.62f, 0.50f, 0.56f), smoothstep(0.0f, 150.0f, place.y - heap(place.x)));
    });
    // After the shading, so these larger leaves stay bright and seem to fall in front of
    // everything.
    for (int i = 0; i < 26; ++i) leaf({dice.between(0, 1138), dice.between(0, 620)}, dice.between(14, 30));
    painting.shine({569, 120}, 480, {1.0f, 0.84f, 0.52f}, 0.25f);
}

} // namespace

// Pairs each picture's name with the function that paints it. The painters have internal linkage,
// so this list is how the rest of the program reaches them; a new picture needs an entry here.
Stills autumn_days()
{
    return {{"in-the-barrel", in_the_barrel}, {"guarded-cocoons", guarded_cocoons}, {"autumn-god", autumn_god}};
}
