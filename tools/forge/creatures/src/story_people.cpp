// People whom the heroes know by name. They wear what their portraits show, and fight as one would expect of them.
#include "families.h"
#include "folk.h"
#include "parts.h"

using glm::vec3;

namespace {

// Holds the same factor with which `add_lids` builds the lids. Felma mixes it into her attacks and
// her recoil, because her stance keeps the lids shut.
const Posture eyes_open{{"lids", {{}, {}, vec3(hidden_lids)}}};

// The lids hang on a joint in the centre of the head and are built at the scale `hidden_lids`.
// Scaling that joint moves them along the rays from the centre, so a posture can bring them in or
// out without any turning. A figure needs this joint before `eyes_shut` can have an effect on it.
void add_lids(Creature& c, const Globe& head)
{
    c.joint("lids", head.centre, "head");
    c.placed(head.centre, {0, 0, 0}, hidden_lids, [&] {
        // The head is given with its centre at zero, because the placing has already moved the
        // origin there; with the real centre it would be added twice. Layer 3 puts the lids above
        // whatever lies on lower layers.
        add_eyes(c, {"closed", {"skin"}}, {vec3(0), head.radii}, 24, -5, {3.3f, 4.5f}, 3);
    });
    c.set_face(head.centre + vec3(0, 0, head.radii.z), 33);
}

// Joins two postures joint by joint. Where both name the same joint, the entry of `one` stays and
// the other is dropped, not added. `one` is a copy, so the caller's posture is unchanged.
Posture both(Posture one, const Posture& other)
{
    one.insert(other.begin(), other.end());
    return one;
}

// Blows make them shut their eyes, and they go down as `a.down` says.
void feel(Acting& a)
{
    // Squeezed to 0.86 of the height and widened to 1.08 both ways: 1.08 x 1.08 x 0.86 is about 1,
    // so the body seems to keep its volume.
    const Posture low{{"body", {{}, {}, {1.08f, 0.86f, 1.08f}}}};
    // Callers must set `a.down` before they call `feel`: this line adds the lids to it, and a
    // later assignment would throw them away again. The fall below is also built from the result.
    a.down = both(a.down, eyes_shut);
    // A moment is a time with weighted postures. The first and last have none, so the figure
    // starts from its stance and returns to it. The weight -0.2 lets it swing slightly past the
    // stance on the way back.
    a.own["hit"] = {{{0},
                     {0.07f, {{1.2f, a.recoil}, {1, low}, {1, eyes_shut}}, Moment::burst},
                     {0.22f, {{0.8f, a.recoil}, {1, eyes_shut}}},
                     {0.36f, {{-0.2f, a.recoil}, {0.5f, low}, {1, eyes_shut}}},
                     {0.54f}}};
    // From 0.90 on the lids come with `a.down`, so `eyes_shut` is not listed again. The half
    // squeeze at 1.00 is the impact; at 1.15 it is gone, and the last moment leaves the figure
    // lying instead of returning to its stance.
    a.own["fall"] = {{{0},
                      {0.10f, {{1.3f, a.recoil}, {1, low}, {1, eyes_shut}}, Moment::burst},
                      {0.45f, {{0.6f, a.recoil}, {0.4f, a.stagger}, {1, eyes_shut}}},
                      {0.90f, {{1, a.down}}, Moment::gather},
                      {1.00f, {{1, a.down}, {0.5f, low}}, Moment::burst},
                      {1.15f, {{1, a.down}}}},
                     0,
                     1,
                     true};
}

// They raise their hands for spells and threats, from wherever these are; `weapon` is how the right one goes up.
void conjure(Acting& a, const Posture& weapon)
{
    const Posture low{{"body", {{}, {}, {1.06f, 0.88f, 1.06f}}}}, high{{"body", {{}, {}, {0.96f, 1.08f, 0.96f}}}};
    // Postures add to the stance, so the stance is subtracted to bring the left hand to one fixed
    // place. Salvard holds his arm at (-76, 0, 6) and gets (12, 0, 94), which together give (-64,
    // 0, 100). The stance must therefore be final before `conjure` is called.
    Posture up{{"body", {{}, {0, 1, -2}}},
               {"chest", {{-10, 0, 0}}},
               {"head", {{-8, 0, 0}}},
               {"arm_l", {vec3(-64, 0, 100) - a.stance["arm_l"].turn}},
               {"forearm_l", {vec3(-14, 0, 16) - a.stance["forearm_l"].turn}},
               {"cape", {{-20, 0, 0}}},
               {"wing", {{0, 0, 30}}}};
    // The weapon's entries win if both name a joint. The postures passed in this file move the
    // right arm, while those above move the left.
    up = both(weapon, up);
    // Adds a moment every 0.07 and turns the body to alternate sides around the raised pose. From
    // 0.3 up to 0.62 that makes five: 0.30, 0.37, 0.44, 0.51 and 0.58. The next moment a caller
    // adds has to be later than `to`, so that the times keep rising.
    const auto trembling = [&](std::vector<Moment>& moments, float from, float to) {
        float side = 1;
        for (float at = from; at < to; at += 0.07f, side = -side)
            moments.push_back({at, {{1, up}, {1, high}, {side, {{"body", {{0, 2, 1.5f}, {0.4f, 0, 0}}}}}}});
    };
    // Both acts open with the same crouch and differ in what follows the trembling.
    CreatureAct cast{{{0}, {0.16f, {{1, low}}}}}, warn{{{0}, {0.2f, {{1, low}}}}};
    trembling(cast.moments, 0.3f, 0.62f);
    // The spell is released with the figure's own strike, weakened to 0.9 and 0.7, so `a.strike`
    // has to be set before this function runs.
    cast.moments.push_back({0.72f, {{0.9f, a.strike}, {1, low}}, Moment::gather});
    cast.moments.push_back({0.98f, {{0.7f, a.strike}}, Moment::burst});
    cast.moments.push_back({1.37f});
    // The threat trembles longer, with twelve moments up to 1.27, and then returns to the stance
    // without a strike.
    trembling(warn.moments, 0.5f, 1.3f);
    warn.moments.push_back({1.7f});
    a.own["cast"] = cast;
    a.own["warn"] = warn;
}
// With the pole, the forearm turns back by the 46 degrees that the upper arm turns out, so a staff
// or spear rises without tipping over. The blade needs no such balance.
const Posture blade_up{{"arm_r", {{-44, 0, -24}}}}, pole_up{{"arm_r", {{0, 0, -46}}}, {"forearm_r", {{0, 0, 46}}}};

// Flat, as shadows are.
const Posture into_the_ground{{"body", {{}, {}, {1.4f, 0.05f, 1.4f}}}};

// The left thigh goes forward by 64 and its shin back by 76, so the shin stands almost upright, 12
// degrees off. The right leg adds up to 76 degrees backwards and lies near the ground. Lowering
// the body by 5 brings the knee down to it.
const Posture on_one_knee{{"body", {{}, {0, -5, 0}}}, {"leg_l", {{-64, 0, 0}}},  {"shin_l", {{76, 0, 0}}},
                          {"leg_r", {{-14, 0, 0}}},   {"shin_r", {{90, 0, 0}}},  {"chest", {{16, 14, 0}}},
                          {"head", {{26, -10, 0}}},   {"arm_l", {{10, 0, -10}}}, {"cape", {{-14, 0, 0}}}};

// Builds the figure that `last_year` and `own_shadow` share, with the arm that holds the sword. It
// returns the head because the two callers lay different faces on it.
Globe add_arlo(Creature& c)
{
    const Globe head = add_folk(c, {{"build", "youth"},
                                    {"skin", "", {"skin"}},
                                    {"eyes", "", {"eyes"}},
                                    {"hair", "tousled", {"hair"}},
                                    {"top", "tunic", {"tunic", "trim"}},
                                    {"legs", "trousers", {"legs"}},
                                    {"feet", "boots", {"boots"}},
                                    {"neck", "scarf", {"scarf"}},
                                    {"weapon", "sword", {"blade", "trim", "boots"}}});
    c.acting.stance["arm_r"] = {{4, 0, -24}}; // the blade hides no face
    c.acting.stance["forearm_r"] = {{-8, 0, 0}};
    return head;
}

} // namespace

// The leader of the thieves thinks before he strikes.
Creature salvard()
{
    Creature c;
    const Paint steel{"silver", Surface::Shiny}, gold{"trim", Surface::Shiny};
    const Globe head = add_folk(c, {{"build", "man"},
                                    {"skin", "", {"skin"}},
                                    {"eyes", "", {"eyes"}},
                                    {"hair", "short", {"hair"}},
                                    {"beard", "short", {"hair"}},
                                    {"top", "coat", {"coat", "trim"}},
                                    {"legs", "trousers", {"hair"}},
                                    {"feet", "boots", {"boots"}},
                                    {"neck", "scarf", {"scarf"}}});
    add_face(c, head, "eyes", "hair", Mood::Stern);
    add_lids(c, head);
    // `add_lids` has left its own joint as the current one. Without this step the scarf would hang
    // on the lids and be scaled with them.
    c.follow("chest");
    c.ball({"scarf"}, {0, 30.6f, 1.2f}, {8.4f, 3.2f, 7.8f}); // wide enough to be seen below the beard
    Acting& a = c.acting;
    a.stance["arm_l"] = {{-76, 0, 6}}; // a hand at his beard
    a.stance["forearm_l"] = {{-62, 0, -56}};
    // The sabre is drawn upright around the hand at the origin, with the blade from 2 up to 33 and
    // the grip below, and the angle then tilts it as a whole.
    in_hand(c, {0, 0, 128}, [&] { // he leans on his sabre meanwhile
        c.plate(
            steel,
            {corner(-1.6f, 2), corner(1.8f, 2), {2.6f, 14}, {1.6f, 24}, corner(-3.5f, 33), {-2.6f, 22}, {-1.2f, 12}},
            1.1f);
        c.tube(gold, {{{-4, 1.5f, 0}, 0.9f}, {{0, 2, 0}, 1.3f}, {{4, 1.5f, 0}, 0.9f}});
        // The bow runs from one end of the guard, at (4, 1.5), around the fingers to the foot of
        // the grip.
        c.tube(gold, {{{4, 1.5f, 0}, 0.8f}, {{4.4f, -2, 0}, 0.8f}, {{0.4f, -4.5f, 0}, 0.8f}});
        c.tube({"boots"}, {{{0, -4, 0}, 1.1f}, {{0, 1.5f, 0}, 1.1f}});
    });
    // The arm goes up past the head and comes down by 86 degrees to point forward. Setting single
    // joints keeps whatever else these postures hold.
    a.wind_up["arm_r"] = {{-170, 0, 0}};
    a.strike["arm_r"] = {{-84, 0, 0}};
    a.down = on_one_knee;
    feel(a);
    conjure(a, {{"arm_r", {{-165, 0, 16}}}});
    // Comes last, because the lengths above are given in the measure of a figure that has not
    // grown yet.
    c.grow(1.16f);
    return c;
}

// Slides on words, on ice, and on her trombone.
Creature glissa()
{
    Creature c;
    const Paint brass{"trim", Surface::Shiny};
    const Globe head = add_folk(c, {{"build", "woman"},
                                    {"skin", "", {"skin"}},
                                    {"eyes", "", {"eyes"}},
                                    {"hair", "flowing", {"hair"}},
                                    {"top", "dress", {"dress", "trim"}},
                                    {"legs", "trousers", {"legs"}},
                                    {"feet", "shoes", {"trim"}},
                                    {"neck", "scarf", {"scarf"}},
                                    {"head", "ribbon", {"scarf"}}});
    // Two ovals lie beneath the eyes: a wide one in the colour of the dress on layer -1, and on
    // layer 0 a smaller one in skin colour that covers its middle and leaves a coloured rim.
    add_eyes(c, {"plain", {"dress"}}, head, 21, -4, {6.2f, 5.4f}, -1);
    add_eyes(c, {"plain", {"skin"}}, head, 24, -5, {3.7f, 4.9f}, 0);
    add_face(c, head, "eyes", "hair", Mood::Sly);
    add_lids(c, head);
    Acting& a = c.acting;
    // Filled inside the hand's block and used after it, for the sway, the wind-up and the strike.
    vec3 along;
    in_hand(c, {80, 44, 0}, [&] {
        c.placed({0, 7, 0}, {0, 90, 0}, 1.35f, [&] {
            c.tube(brass, {{{0, -7, 0}, 0.8f}, {{0, 7, 0}, 0.9f}, {{0, 12, 0}, 2.0f}, {{0, 15, 0}, 5.6f}},
                   {0, End::Round, End::Open});
            c.tube(brass, {{{0, -7, 0}, 0.8f}, {{-2, -9.5f, 0}, 0.8f}, {{-4, -7, 0}, 0.8f}, {{-4, 6, 0}, 0.8f}});
            // The slide gets a joint of its own on the forearm, so it follows the arm like the
            // rest of the trombone but can also travel by itself.
            c.joint("slide", {-4, 0, 0}, "forearm_r");
            // With a radius of 1.0 it encloses the inner tube of 0.8 on the same line, so it seems
            // to slip over it.
            c.tube(brass, {{{-4, 0, 0}, 1.0f},
                           {{-4, 18, 0}, 1.0f},
                           {{-5.8f, 20.5f, 0}, 1.0f},
                           {{-7.6f, 18, 0}, 1.0f},
                           {{-7.6f, 0, 0}, 1.0f}});
            c.tube(brass, {{{-4, 4, 0}, 0.7f}, {{-7.6f, 4, 0}, 0.7f}});
            // Carries no shape; it marks a second point on the line of the slide, to measure its
            // direction.
            c.joint("slide-end", {-4, 1, 0}, "slide");
        });
        // The hand and the placing have turned the trombone, so the direction is read from two
        // finished joints instead of being worked out from the angles. Normalizing removes the
        // 1.35 scale, and the factors below are then plain lengths.
        along = glm::normalize(c.at("slide-end") - c.at("slide"));
    });
    a.sways.push_back({"slide", {{}, along * 2.5f}, 0.1f});
    a.sways.push_back({"body", {{0, 0, 3}, {2.2f, 0, 0}}, 0.25f});
    a.wind_up["arm_r"] = {{26, 0, 0}};
    // Drawn in by 3 and then thrust out by 15, the slide travels 18 between wind-up and strike.
    a.wind_up["slide"].shift = along * -3.0f;
    a.strike["arm_r"] = {{-38, 0, 0}};
    a.strike["slide"].shift = along * 15.0f;
    a.strike["leg_r"] = {{62, 0, 0}}; // on one leg, as on ice
    // She slips.
    a.down = {{"body", {{-62, 40, 0}}}, {"leg_l", {{-70, 0, 12}}}, {"leg_r", {{-88, 0, -12}}},
              {"shin_l", {{20, 0, 0}}}, {"chest", {{20, 0, 0}}},   {"head", {{24, 0, 10}}},
              {"arm_l", {{20, 0, 60}}}, {"arm_r", {{20, 0, -50}}}};
    feel(a);
    conjure(a, {{"arm_r", {{-46, 0, 0}}}}); // plays
    c.grow(1.08f);
    return c;
}

// Gentle, and her eyes are closed. It is worse when she opens them.
Creature felma()
{
    Creature c;
    const Globe head = add_folk(c, {{"build", "woman"},
                                    {"skin", "", {"skin"}},
                                    {"eyes", "", {"eyes"}},
                                    {"hair", "flowing", {"hair"}},
                                    {"top", "robe", {"robe", "trim"}},
                                    {"legs", "trousers", {"robe"}},
                                    {"feet", "shoes", {"trim"}},
                                    {"neck", "capelet", {"capelet", "trim"}},
                                    {"weapon", "staff", {"trim", "trim", "silver"}}});
    add_face(c, head, "eyes", "hair", Mood::Calm);
    add_lids(c, head);
    Acting& a = c.acting;
    // Copies just the entry of the lids, so the rest of her stance is kept.
    a.stance["lids"] = eyes_shut.at("lids");
    a.stance["arm_l"] = {{-42, 0, -12}}; // a hand on her heart
    a.stance["forearm_l"] = {{-50, 0, -62}};
    // Assigned as a whole, so nothing from `add_folk` remains in her wind-up. The joined postures
    // name different joints, hence none of their entries is dropped.
    a.wind_up = both(both(pole_up, eyes_open), {{"chest", {{-8, 20, 0}}}, {"body", {{}, {0, 0, -3}}}});
    a.strike = both({{"arm_r", {{54, 0, 14}}}, {"chest", {{14, -22, 0}}}, {"body", {{}, {0, -1, 9}}}}, eyes_open);
    // Keeps the recoil she has and adds the open eyes to it. She is not passed to `feel`, whose
    // blows would shut them.
    a.recoil = both(a.recoil, eyes_open);
    a.down = {{"body", {{}, {}, {1.06f, 0.72f, 1.06f}}},
              {"chest", {{14, 0, 0}}},
              {"head", {{20, 0, 8}}},
              {"arm_r", {{-10, 0, 0}}}};
    conjure(a, pole_up);
    c.grow(1.22f);
    return c;
}

Creature marcato()
{
    Creature c;
    const Globe head = add_folk(c, {{"build", "man"},
                                    {"skin", "", {"skin"}},
                                    {"eyes", "", {"eyes"}},
                                    {"hair", "short", {"hair"}},
                                    {"beard", "moustache", {"hair"}},
                                    {"top", "armour", {"white", "trim", "silver"}},
                                    {"legs", "trousers", {"white"}},
                                    {"feet", "boots", {"silver"}},
                                    {"neck", "cape", {"cape", "trim"}},
                                    {"weapon", "spear", {"silver", "trim", "earth"}}});
    add_face(c, head, "eyes", "hair", Mood::Stern);
    add_lids(c, head);
    Acting& a = c.acting;
    a.wind_up["arm_r"] = {{86, 0, 20}}; // the spear is levelled, and he runs
    // An empty entry leaves the forearm as it is in the stance, so that the upper arm alone
    // decides where the spear points.
    a.wind_up["forearm_r"] = {};
    a.strike["arm_r"] = {{82, 0, 26}};
    a.strike["forearm_r"] = {};
    // Changes this one number and keeps the other values of the body's strike. The arm turns by
    // just 4 degrees from wind-up to strike, so the thrust comes from the run.
    a.strike["body"].shift.z = 20;
    a.down = on_one_knee;
    feel(a);
    conjure(a, pole_up);
    c.grow(1.3f);
    return c;
}

// She waits at every reception desk of the world; once she waited on the gods.
Creature waitress()
{
    Creature c;
    const Paint feather{"white", Surface::Fur}, tips{"tips", Surface::Fur};
    const Globe head = add_folk(c, {{"build", "maiden"},
                                    {"skin", "", {"skin"}},
                                    {"eyes", "", {"eyes"}},
                                    {"hair", "bob", {"hair"}},
                                    {"top", "coat", {"coat", "legs"}},
                                    {"legs", "trousers", {"legs"}},
                                    {"feet", "boots", {"earth"}},
                                    {"neck", "scarf", {"trim"}},
                                    {"head", "beret", {"coat", "trim"}}});
    add_face(c, head, "eyes", "hair", Mood::Calm);
    add_lids(c, head);
    // The wing is made for the left side at the origin; the placing brings it to the shoulder
    // blade, and the mirroring around both makes the right one.
    c.mirrored([&] { c.placed({3, 27, -4}, {0, 20, 30}, [&] { add_feather_wing(c, feather, tips, 40, "chest"); }); });
    Acting& a = c.acting;
    a.stance["arm_r"] = {{-40, 0, -58}};
    a.stance["forearm_r"] = {{-34, 0, 0}};
    c.joint("tray", {-17, 25, 9}, "body"); // it needs no hand
    // Placed at the very point of its joint, so the tray spins about its own middle.
    c.placed({-17, 25, 9}, {0, 0, 0}, [&] {
        c.ball({"silver", Surface::Shiny}, {0, 0, 0}, {8.5f, 0.9f, 8.5f});
        c.tube({"white"}, {{{0, 1, 0}, 1.6f}, {{0, 2, 0}, 2.6f}, {{0, 5.5f, 0}, 3.4f}}, {0, End::Round, End::Open});
        // The coffee lies at 4.8, below the open rim of the cup at 5.5.
        c.ball({"copper"}, {0, 4.8f, 0}, {2.9f, 0.5f, 2.9f});
    });
    a.sways.push_back({"tray", {{0, 0, 3}, {0, 1.6f, 0}}, 0.3f});
    // Two full turns, so the tray arrives facing as it left. It flies 40 forward and 9 inwards,
    // from -17 to -8.
    a.strike["tray"] = {{0, 720, 0}, {9, 2, 40}};
    // Added to the list, so the sways already there stay; assigning the list would drop them.
    a.sways.push_back({"wing", {{0, 0, 9}}, 0.1f});
    a.sways.push_back({"wingtip", {{0, 0, 9}}});
    a.down = {{"chest", {{36, 0, 0}}},
              {"head", {{14, 0, 0}}},
              {"arm_l", {{-20, 0, -14}}},
              {"wing", {{0, 0, -40}}}}; // her best bow
    feel(a);
    conjure(a, blade_up);
    c.grow(1.25f);
    return c;
}

// Shadows of the twins: who begins and who ends.
Creature twin()
{
    Creature c;
    const Globe head = add_folk(c, {{"build", "child"},
                                    {"skin", "", {"skin"}},
                                    {"eyes", "", {"eyes"}},
                                    {"hair", "bob", {"hair"}},
                                    {"top", "robe", {"robe", "trim"}},
                                    {"legs", "trousers", {"robe"}},
                                    {"feet", "boots", {"robe"}},
                                    {"neck", "capelet", {"capelet", "trim"}}});
    add_face(c, head, "eyes", "hair", Mood::Calm);
    add_lids(c, head);
    // Set before `feel`, which adds the lids to it and builds the fall from it.
    c.acting.down = into_the_ground;
    feel(c.acting);
    conjure(c.acting, {{"arm_r", {{-40, 0, -90}}}});
    c.grow(1.1f);
    return c;
}

// Last year's self waves, as on every last day of a year.
Creature last_year()
{
    Creature c;
    const Globe head = add_arlo(c);
    add_face(c, head, "eyes", "hair", Mood::Calm);
    add_lids(c, head);
    Acting& a = c.acting;
    a.stance["arm_l"] = {{-30, 0, 96}};
    a.stance["forearm_l"] = {{-20, 0, 30}};
    // Moves around the raised forearm of the stance, which makes the wave.
    a.sways.push_back({"forearm_l", {{0, 0, 30}}, 0, 2});
    // The legs point forward and the body sinks by 12 to sit. `shin` without a side means both,
    // while the thighs differ and are named one by one.
    a.down = {{"body", {{-6, 20, 0}, {0, -12, 0}}},
              {"leg_l", {{-78, 0, 6}}},
              {"leg_r", {{-94, 0, -6}}},
              {"shin", {{4, 0, 0}}},
              {"head", {{-6, 0, 8}}}}; // sits there, and laughs
    feel(a);
    // His left arm is already up at (-30, 0, 96), so the difference taken in `conjure` is just
    // (-34, 0, 4) and the hand hardly has to rise.
    conjure(a, blade_up);
    c.grow(1.16f);
    return c;
}

// One's own shadow has nothing but eyes.
Creature own_shadow()
{
    Creature c;
    const Globe head = add_arlo(c);
    // These eyes take the place of `add_face`. No lids are added either, so the figure is not
    // passed to `feel`, which relies on them.
    add_eyes(c, {"glow", {"eyes"}}, head, 24, -5, {2.8f, 3.9f});
    // The middle lies 4 below the corners, so the shadow smiles.
    c.line({"eyes", Surface::Glow}, head, {{-9, -28}, {0, -32}, {9, -28}}, 0.5f);
    Acting& a = c.acting;
    a.great = true;
    a.down = into_the_ground;
    c.grow(1.8f);
    return c;
}
