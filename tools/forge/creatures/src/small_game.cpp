// Small foes that come in whole families: chinchillas, shells and nuts.
#include "families.h"
#include "manners.h"
#include "parts.h"

#include <cmath>

using glm::vec2;
using glm::vec3;

// As round as its ears, with a tail like a duster.
Creature chinchilla()
{
    Creature c;
    const Paint fur{"fur", Surface::Fur}, belly{"belly", Surface::Fur}, paws{"paws", Surface::Skin};
    c.joint("body", {0, 12, 0});
    c.ball({"fur", Surface::Fur, "belly", {0, 18, 0}, {0, 7, 0}}, {0, 13, -2}, {13.5f, 12.5f, 13.5f});
    // It reaches 13.5 to the front where the fur ends at 11.5, so it shows as a patch on the
    // chest.
    c.ball(belly, {0, 11, 5.5f}, {9.6f, 9.0f, 8.0f});
    c.mirrored([&] {
        c.joint("hindleg", {8, 6, 2});
        c.ball(fur, {9.5f, 7, 0}, {5.0f, 6.0f, 7.0f});
        c.ball(paws, {8.5f, 1.8f, 7}, {3.2f, 1.9f, 5.4f});
        c.joint("foreleg", {5, 13, 8});
        c.tube(fur, {{{5.5f, 13, 9}, 2.6f}, {{4.2f, 11, 14}, 2.1f}});
        c.ball(paws, {3.8f, 10.8f, 15}, {1.9f, 1.7f, 2.0f});
    });
    const Globe head{{0, 25, 7}, {12.4f, 10.8f, 10.8f}};
    c.joint("head", {0, 20, 5}, "body");
    c.ball(fur, head);
    c.ball(belly, {0, 21.2f, 15}, {5.6f, 4.2f, 3.8f});
    c.ball(rose, {0, 23.4f, 18.7f}, {1.6f, 1.1f, 0.9f});
    add_eyes(c, {"big", {"eyes"}}, head, 35, 6, {3.4f, 4.2f});
    c.mirrored([&] {
        // The roots are 0.9 apart but the tips 3.6, at heights 22.6, 19 and 15.4, which spreads
        // the three like a fan.
        for (int i = 0; i < 3; ++i) // whiskers
            c.tube(white, {{{4.0f, 21.6f - 0.9f * float(i), 17.4f}, 0.35f},
                           {{13.0f, 23.2f - 2.6f * float(i), 15.6f}, 0.3f},
                           {{18.0f, 22.6f - 3.6f * float(i), 13.2f}, 0}});
        c.joint("ear", {7.5f, 33, 4}, "head");
        c.ball(fur, {11.5f, 39, 3}, {7.2f, 8.4f, 2.2f});
        c.ball(rose, {11.7f, 38.8f, 4.7f}, {4.9f, 6.0f, 1.2f});
    });
    // Three hoops give two tubes and so the joints `tail1` and `tail2`. The tuft below gets a
    // third one by hand, at the last hoop, continuing the name and hanging on `tail2`, so that it
    // carries on the chain.
    add_chain(c, fur, {{{0, 12, -13}, 3.0f}, {{0, 17, -19}, 5.0f}, {{0, 26, -22}, 6.2f}}, "tail", "body");
    c.joint("tail3", {0, 26, -22}, "tail2");
    c.tube(belly, {{{0, 25, -22}, 6.0f}, {{0, 34, -21}, 5.2f}, {{0, 42, -17}, 0}});
    act_on_four_legs(c);
    return c;
}

// Two halves with ribs, somebody shy between them, and a pearl.
Creature shell()
{
    Creature c;
    const Paint outside{"shell", Surface::Shiny}, inside{"inner", Surface::Skin}, soft{"soft", Surface::Skin},
        pearl{"pearl", Surface::Shiny};
    // The hinge lies near the origin, so whoever places a valve can turn it there to open it. `up`
    // is 1 for a dome above and -1 for one below; the other side is flattened to a tenth of the
    // radius. With `up` -1, a height of 0.5 becomes 0.1, while -0.5 stays as it is.
    const auto half = [&](const Paint& paint, vec3 radii, float up) { // one valve, its hinge at the back
        c.blob(
            paint, [&](vec3 d) { return vec3(0, 0, 12) + radii * vec3(d.x, up * std::max(up * d.y, -0.10f), d.z); },
            1.2f);
        for (int i = -3; i <= 3; ++i) { // ribs from the hinge to the edge
            const vec2 hinge(0, -0.9f), way(std::sin(0.3f * float(i)), std::cos(0.3f * float(i)));
            // Solves for the distance at which a line from the hinge meets the unit circle. The
            // middle rib points straight ahead and gets 0.9 + 1 = 1.9, which leads from -0.9 to
            // the edge at 1.
            const float to_edge = 0.9f * way.y + std::sqrt(0.81f * way.y * way.y + 0.19f);
            std::vector<Hoop> rib;
            for (const float part : {0.12f, 0.35f, 0.58f, 0.8f, 0.99f}) {
                const vec2 at = hinge + way * to_edge * part;
                // Lifts the point of the flat plan onto the dome. The clamp keeps rounding near
                // the edge from giving the root of a negative number.
                const float high = std::sqrt(std::max(0.0f, 1 - glm::dot(at, at)));
                rib.push_back({vec3(0, 0, 12) + radii * vec3(at.x, up * high, at.y), 0.6f + 0.9f * part});
            }
            c.tube(inside, rib);
        }
    };
    c.joint("body", {0, 4, 0});
    // The valve's middle is 12 in front of its hinge, so placing the hinge at -12 centres the
    // shell on the body.
    c.placed({0, 9, -12}, {0, 0, 0}, [&] {
        half(outside, {18, 9, 13.5f}, -1);
        c.ball(inside, {0, 0.4f, 12}, {15.6f, 1.6f, 11.4f});
    });
    const Globe face{{0, 13.5f, 3}, {11.0f, 8.4f, 8.2f}};
    c.joint("head", {0, 10, 0});
    c.ball(soft, face);
    add_eyes(c, {"big", {"eyes"}}, face, 26, 8, {2.7f, 3.5f});
    c.line(ink, face, {{-9, -20}, {0, -26}, {9, -20}}, 0.6f);
    c.mirrored([&] {
        c.sticker({"plain", {"rose"}}, face, 46, -14, {1.9f, 1.2f});
        c.joint("arm", {9, 10, 6}, "head");
        c.tube(soft, {{{8.6f, 10.4f, 6}, 2.2f}, {{13, 8.6f, 11}, 2.0f}, {{14.2f, 9.6f, 14.4f}, 1.7f}});
    });
    // The joint sits exactly where the valve is placed, so it turns about the hinge. The lid is
    // built open by 46 degrees, and the postures below add to that: 16 more before a strike, 40
    // back as it snaps, which leaves 6, and 31 back when closed, which leaves 15.
    c.joint("jaw", {0, 10, -12}, "body");
    c.placed({0, 10, -12}, {-46, 0, 0}, [&] {
        half(outside, {18, 10, 13.5f}, 1);
        c.ball(inside, {0, -0.4f, 12}, {15.6f, 1.6f, 11.4f});
    });
    // Without this the pearl would belong to the jaw, built last, and swing with the lid.
    c.follow("head");
    c.ball(pearl, {0, 23.6f, 3}, vec3(3.4f));
    act_crawling(c);
    c.acting.wind_up["jaw"] = {{-16, 0, 0}};
    c.acting.strike["jaw"] = {{40, 0, 0}};
    c.acting.strike["head"] = {{14, 0, 0}, {0, -2, 4}};
    // The head ducks and flattens to make room under the lid, and the arms shrink to a tenth
    // instead of being folded.
    c.acting.closed = {
        {"jaw", {{31, 0, 0}}}, {"head", {{}, {0, -2, 2}, {0.95f, 0.8f, 0.95f}}}, {"arm", {{}, {}, vec3(0.1f)}}};
    return c;
}

// An acorn on two legs that takes itself seriously.
Creature nut()
{
    Creature c;
    const Paint hull{"nut", Surface::Shiny}, cap{"cap"}, leaf{"leaf"}, limbs{"limbs"};
    c.joint("body", {0, 6, 0});
    const Globe body{{0, 18, 0}, {13.6f, 14.5f, 12.6f}};
    c.blob(hull, [&](vec3 d) {
        // Tapers the lower half alone: halfway down, at -0.5, the width shrinks to 0.945. The
        // square makes the change start gently, so no edge shows at the middle.
        const float narrow = d.y < 0 ? 1 - 0.22f * d.y * d.y : 1;
        return body.centre + body.radii * vec3(d.x * narrow, d.y, d.z * narrow);
    });
    // The hull ends at 3.5, so the point looks out by 0.9 below it.
    c.tube(hull, {{{0, 6, 0}, 3.4f}, {{0, 2.6f, 0}, 0}});
    add_eyes(c, {"cross", {"eyes", "nut"}, true}, body, 24, 2, {3.0f, 3.8f});
    // The middle lies higher than the corners, so this mouth frowns.
    c.line(ink, body, {{-11, -27}, {0, -22}, {11, -27}}, 0.7f);
    c.mirrored([&] {
        c.joint("leg", {5, 7, 0});
        c.tube(limbs, {{{5.4f, 8, 0}, 1.7f}, {{6.4f, 3, 1}, 1.5f}});
        c.ball(limbs, {6.8f, 1.7f, 3}, {2.9f, 1.8f, 4.2f});
        c.joint("arm", {12, 17, 1});
        c.tube(limbs, {{{12, 17, 1}, 1.5f}, {{17, 14, 4}, 1.4f}, {{19, 17, 8}, 1.4f}});
        c.ball(limbs, {19.2f, 18, 9}, vec3(2.5f));
    });
    c.joint("head", {0, 26, 0}, "body");
    c.blob(
        cap,
        [&](vec3 d) { // a hat of scales
            // Eleven waves go round the cap; it must be a whole number, or the pattern would break
            // where the angle jumps from 180 to -180 degrees. They move the surface by at most 3.5
            // percent.
            const float scales = 1 + 0.035f * std::cos(std::atan2(d.x, d.z) * 11) * std::cos(d.y * 12);
            // Below its middle the cap is just 2.6 deep instead of 10.5, which gives it a flat
            // brim. Both halves meet at height 0, so the switch leaves no step.
            return vec3(0, 26.5f, 0) + vec3(16.2f, d.y < 0 ? 2.6f : 10.5f, 15.2f) * d * scales;
        },
        1.5f);
    c.tube(limbs, {{{0, 35, 0}, 1.8f}, {{1, 40, 0}, 1.6f}, {{3.4f, 43, 0}, 1.9f}});
    // There is one leaf, so the joint is made outside the mirroring and carries its side in its
    // name.
    c.joint("ear_l", {1.5f, 40, 0}, "head");
    c.leaf(leaf, {1.5f, 40, 0}, {9, 45, 1}, {17, 42, 2}, 8.5f, 1.2f);
    act_crawling(c);
    c.acting.wind_up["body"] = {{-14, 0, 0}};
    c.acting.strike["body"] = {{34, 0, 0}, {0, 3, 9}};
    c.acting.down["body"].turn = {-84, 30, 0}; // on its back, like any nut
    // Legs are drawn up and arms drawn in while they shrink to a tenth, so they vanish in the
    // hull; body and cap sink with them.
    c.acting.closed = {{"body", {{}, {0, -3, 0}}},
                       {"leg", {{}, {0, 4, 0}, vec3(0.1f)}},
                       {"arm", {{}, {-6, 0, 0}, vec3(0.1f)}},
                       {"head", {{}, {0, -2, 0}}}};
    return c;
}
