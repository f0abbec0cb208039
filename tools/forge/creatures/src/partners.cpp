// Who come only when a hero calls them.
#include "families.h"
#include "manners.h"
#include "parts.h"

using glm::vec2;
using glm::vec3;

namespace {

// The middle of the mouth lies 5 lower than its corners, which makes it smile, and the cheeks sit
// 5 higher. With -7 the corners are at -7, the middle at -12 and the cheeks at -2.
void add_smile(Creature& c, const Globe& face, float height)
{
    c.line(ink, face, {{-9, height}, {0, height - 5}, {9, height}}, 0.6f);
    c.mirrored([&] { c.sticker({"plain", {"rose"}}, face, 44, height + 5, {2.3f, 1.4f}); });
}

// Shoulder and hip are given for one side, and mirroring makes the other. Foot and arm are placed
// relative to these points, so a caller moves a whole limb by moving its joint.
void add_limbs(Creature& c, const Paint& paint, vec3 shoulder, vec3 hip)
{
    c.mirrored([&] {
        c.joint("leg", hip);
        c.ball(paint, hip + vec3(0.4f, -1, 2), {3.4f, 2.4f, 4.4f});
        c.joint("arm", shoulder);
        c.tube(paint, {{shoulder, 2.0f}, {shoulder + vec3(4, -3, 3), 2.3f}});
    });
}

} // namespace

Creature barrel()
{
    Creature c;
    const Paint wood{"wood"}, iron{"iron", Surface::Shiny}, lid{"lid"}, leaf{"leaf"};
    c.joint("body", {0, 3, 0});
    // Both ends stay open, and the lid below closes the upper one: its radius of 10.9 just fits
    // inside the rim of 11, and its middle rises to 31.6, a little above the edge at 31.
    c.tube(wood,
           {{{0, 3, 0}, 11.0f}, {{0, 9, 0}, 13.4f}, {{0, 17, 0}, 14.4f}, {{0, 25, 0}, 13.4f}, {{0, 31, 0}, 11.0f}},
           {0, End::Open, End::Open});
    c.ball(lid, {0, 30.4f, 0}, {10.9f, 1.2f, 10.9f});
    // Both hoops are 9.5 away from the middle at 17. Measured straight between its rings, the wood
    // has a radius of 12.8 there, so 13 keeps the iron just outside.
    for (const float height : {7.5f, 26.5f}) add_band(c, iron, {0, height, 0}, vec2(13.0f), 2.6f);
    // This globe is not drawn; it carries eyes and mouth. It is 0.2 wider than the belly of the
    // barrel, and so tall that its front is nearly upright.
    const Globe face{{0, 17, 0}, {14.6f, 26, 14.6f}};
    add_eyes(c, {"big", {"eyes"}}, face, 24, 5, {2.9f, 3.9f});
    add_smile(c, face, -7);
    add_limbs(c, wood, {13, 15, 3}, {5, 3, 1});
    c.joint("sprout", {0, 31, 0}); // the bung still has a twig
    c.tube(lid, {{{0, 31, 0}, 2.0f}, {{0, 35, 0}, 1.6f}});
    c.leaf(leaf, {0, 34.5f, 0}, {4, 38, 0}, {10, 38, 1}, 5.0f, 1.0f);
    // The entries below come after this call so that they have the last word. Assigning `sways` or
    // `strike` replaces the whole of it, whereas `down["body"].turn` changes one value and leaves
    // the rest of that posture.
    act_rooted(c);
    c.acting.sways = {{"body", {{0, 0, 4}, {}, {1.02f, 0.97f, 1.02f}}}, {"arm", {{0, 0, 14}}, 0.2f, 2}};
    c.acting.strike = {{"body", {{52, 0, 0}, {0, 7, 16}}}, {"arm", {{0, 0, 70}}}};
    c.acting.down["body"].turn = {-84, 20, 0}; // it rolls away
    return c;
}

Creature pillow()
{
    Creature c;
    const Paint cloth{"cloth", Surface::Skin}, hem{"hem"}, tassel{"tassel"};
    constexpr vec3 half{16, 13.5f, 6.5f}, middle{0, 17, 0};
    c.joint("body", {0, 5, 0});
    c.blob(
        cloth,
        [&](vec3 d) { // plump in the middle, and drawn out to four corners
            // Towards a corner, with x and y both 0.71, the factor is 1 + 0.275 - 0.05 = 1.225;
            // straight to the side it is 0.95. The corners thus come to about 13.9 and 11.7 from
            // the middle, which is where the hem and tassels below are fixed.
            const float out = 1 + 0.55f * std::abs(d.x * d.y) - 0.05f * (d.x * d.x + d.y * d.y);
            return middle + half * vec3(d.x * out, d.y * out, d.z);
        },
        1.3f);
    // Mirroring would give left and right but not top and bottom, so the four corners are listed
    // by their signs.
    for (const vec2 at : {vec2(1, 1), {1, -1}, {-1, 1}, {-1, -1}}) {
        const vec3 corner = middle + vec3(at.x * 13.5f, at.y * 11.4f, 0);
        c.ball(hem, corner, vec3(2.0f));
        c.leaf(tassel, corner, corner + vec3(at.x * 2.4f, at.y * 1.2f, 0), corner + vec3(at.x * 5, at.y * 3, 0), 3.4f,
               3.0f);
    }
    // The face lies 0.3 outside the plain half sizes, so that it is not swallowed by the cloth.
    const Globe face{middle, half + vec3(0.3f)};
    add_eyes(c, {"closed", {"cloth"}}, face, 40, 4, {2.9f, 2.9f});
    add_smile(c, face, -14);
    add_limbs(c, hem, {13, 14, 2}, {5.5f, 4, 1});
    act_floating(c);
    return c;
}

Creature orca()
{
    Creature c;
    const Paint skin{"skin", Surface::Shiny, "belly", {0, 24.5f, 0}, {0, 19, 0}}, fin{"fin", Surface::Shiny};
    const Globe head{{0, 27, 7}, {10.6f, 10.2f, 14.5f}};
    c.joint("body", {0, 27, 0});
    c.ball(skin, head);
    // The trunk starts deep inside the head, with almost the same radius, so no seam shows between
    // them.
    c.tube(skin, {{{0, 27, 6}, 10.2f}, {{0, 27, -6}, 8.4f}, {{0, 27.6f, -16}, 4.0f}});
    // The same helper lays the pale patches first; the real eyes follow on layer 2, above the
    // default layer 1 of the patches.
    add_eyes(c, {"plain", {"belly"}}, head, 52, 24, {3.6f, 2.3f});
    add_eyes(c, {"bead", {"eyes"}}, head, 40, 10, {1.9f, 2.1f}, 2);
    c.line({"fin"}, head, {{-50, -4}, {-20, -16}, {0, -18}, {20, -16}, {50, -4}}, 0.6f);
    // The fin is drawn flat and then turned by 90 degrees to stand along the back. The back is
    // about 36 high here, so a root at 35 sinks in by 1 and leaves no gap.
    c.placed({0, 35, -2}, {0, 90, 0}, [&] {
        c.plate(fin, {corner(-4, 0), {-1, 7}, corner(5, 14), {4.5f, 6}, corner(7, 0)}, 1.8f);
    });
    c.mirrored([&] {
        c.joint("wing", {9, 22, 6});
        c.placed({9, 22, 6}, {70, 0, -24}, [&] {
            c.plate(fin, {corner(-1, 3), {7, 3}, corner(14, -5), {7, -5}, corner(-1, -3)}, 1.6f);
        });
    });
    // The tail begins at -13, inside the trunk that ends at -16, and is thicker there (4.8 against
    // 4.0), so the joint can bend without opening a hole.
    c.joint("tail1", {0, 27.6f, -14});
    c.tube(skin, {{{0, 27.6f, -13}, 4.8f}, {{0, 28.6f, -21}, 2.2f}});
    // The outline already holds both flukes, hence no mirroring; the turn lays it flat.
    c.placed({0, 28.8f, -21}, {90, 0, 0}, [&] {
        c.plate(fin, {corner(0, 3), {6, 1}, corner(12, -6), {5, -5}, corner(0, -3), {-5, -5}, corner(-12, -6), {-6, 1}},
                1.6f);
    });
    act_in_the_air(c);
    c.acting.loop = 2.2f;
    c.acting.sways = {{"body", {{4, 0, 0}, {0, 1.8f, 0}}}, {"wing", {{0, 0, 12}}, 0.1f}, {"tail1", {{16, 0, 0}}, 0.2f}};
    return c;
}

// It guards rocks, with eyebrows that reach beyond its head.
Creature penguin()
{
    Creature c;
    const Paint coat{"coat", Surface::Fur}, belly{"belly", Surface::Fur}, crest{"crest"}, beak{"beak"};
    const Globe body{{0, 15, 0}, {11.5f, 15, 10.5f}}, head{{0, 30, 1}, {10, 9.2f, 9.4f}};
    c.joint("body", {0, 4, 0});
    c.ball(coat, body);
    // Pushed forward by 2.6, the belly reaches 11.8 in front and shows before the coat's 10.5,
    // while its sides and back stay hidden inside.
    c.ball(belly, {0, 13.5f, 2.6f}, {9.4f, 12.4f, 9.2f});
    c.joint("head", {0, 25, 0});
    c.ball(coat, head);
    c.mirrored([&] { c.ball(belly, {3.8f, 28.6f, 4.6f}, {4.8f, 5.2f, 5.6f}); });
    c.tube(beak, {{{0, 28, 9}, 3.2f, 2.4f}, {{0, 27.4f, 13.5f}, 2.0f, 1.6f}, {{0, 26, 16.5f}, 0}});
    // The pale cheeks stand out from the head by about 0.6, so the eyes are laid on a globe 0.9
    // larger to stay above them.
    add_eyes(c, {"big", {"eyes"}}, {head.centre, head.radii + 0.9f}, 30, -2, {2.3f, 3.0f});
    c.mirrored([&] {
        // The second tuft rises by 3 halfway and by 6 at its tip, so the pair fans out from one
        // root.
        for (const float up : {0.0f, 3.0f})
            c.leaf(crest, {3, 33.5f, 8.5f}, {10, 36 + up, 5}, {17, 36 + 2 * up, 0}, 2.6f, 1.2f);
        c.joint("arm", {10.5f, 21, 0});
        c.leaf(coat, {10, 22, 0}, {14, 15, -0.5f}, {17, 6, -1}, 2.6f, 8.0f);
        c.joint("leg", {4.6f, 2.5f, 1});
        c.ball(beak, {5, 1.4f, 4}, {4.0f, 1.5f, 5.6f});
    });
    act_rooted(c);
    c.acting.loop = 1.4f;
    c.acting.sways = {{"body", {{0, 0, 6}}}, {"head", {{0, 0, -6}}, 0.1f}, {"arm", {{0, 0, 22}}, 0.1f, 2}};
    c.acting.wind_up = {{"body", {{-16, 0, 0}}}, {"arm", {{0, 0, 70}}}};
    c.acting.strike = {{"body", {{60, 0, 0}, {0, 4, 18}}}, {"arm", {{0, 0, 80}}}}; // on its belly
    c.acting.down["body"].turn = {-84, 20, 0};
    return c;
}

Creature hawk()
{
    Creature c;
    // Both paints share one colour, but `plain` lacks the belly; it serves where the underside
    // must not show, on head, wings and tail.
    const Paint feather{"feather", Surface::Fur, "belly", {0, 30, 2}, {0, 22, 8}}, plain{"feather", Surface::Fur},
        tips{"tips", Surface::Fur}, beak{"beak"};
    const Globe head{{0, 39, 9}, {8.4f, 7.8f, 8.4f}};
    c.joint("body", {0, 29, 0});
    c.tube(feather, {{{0, 35, 7}, 6.4f}, {{0, 29, 1}, 8.2f}, {{0, 25, -8}, 5.0f}, {{0, 23, -13}, 2.4f}});
    c.joint("head", {0, 35, 7});
    c.ball(plain, head);
    c.tube(beak, {{{0, 38.5f, 16}, 3.4f, 3.0f}, {{0, 37.6f, 20}, 2.2f, 2.0f}, {{0, 33.8f, 21.8f}, 0}});
    add_eyes(c, {"cross", {"eyes", "feather"}, true}, head, 38, 12, {2.6f, 2.9f});
    c.mirrored([&] {
        // The helper builds its wing from the origin, so it is placed at the shoulder here. It
        // also leaves joints of its own behind, which is why the leg names `body` as its parent.
        c.placed({6, 32, 1}, {0, 20, 14}, [&] { add_feather_wing(c, plain, tips, 36, "body"); });
        c.joint("leg", {3.4f, 23, -2}, "body");
        c.tube(beak, {{{3.4f, 23, -2}, 1.5f}, {{3.8f, 16, 1}, 1.2f}});
        for (const float toe : {-1.0f, 0.0f, 1.0f})
            c.tube(beak,
                   {{{3.8f, 16, 1}, 1.1f}, {{3.8f + 2.4f * toe, 14.6f, 4.6f}, 0.9f}, {{3.8f + 3 * toe, 11.6f, 5}, 0}});
    });
    c.joint("tail1", {0, 23, -12}, "body");
    // In C++ -1 % 2 is -1, which counts as true, so feathers -1 and 1 are plain and the other
    // three take the colour of the tips. The middle one reaches back to -25, the outermost to -23.
    for (int i = -2; i <= 2; ++i)
        c.leaf(i % 2 ? plain : tips, {float(i), 23.5f, -10}, {float(i) * 3, 21, -18},
               {float(i) * 4.6f, 19, -25.0f + std::abs(float(i))}, 3.6f, 1.2f);
    act_in_the_air(c);
    return c;
}
