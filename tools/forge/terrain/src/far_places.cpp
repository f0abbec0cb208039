// Places on the map of the world: small pictures, each exactly as large as its plot, and entered by touching them.
#include "chance.h"
#include "highlands.h"
#include "relief.h"
#include <numbers>

namespace {

constexpr float full_turn = 2 * std::numbers::pi_v<float>;
const Colour leaf{0.44f, 0.64f, 0.36f}, bark{0.54f, 0.37f, 0.25f}, dark{0.20f, 0.15f, 0.22f};

// A picture that fills some cells. What is meant for more cells than the plot has is made smaller.
class Board {
public:
    // Whatever is stained or laid later covers what is already there, so the painters go from
    // ground to hills to models. `cells` is the size the scene is painted in, which may differ
    // from the plot's.
    explicit Board(glm::ivec2 cells) : picture_(cells.x * cell_size, cells.y * cell_size) {}

    // `paint(place)` gives the Pixel at a place of the ground.
    template <class Paint> void stain(Paint paint)
    {
        // Each pixel is the mean of four samples, at 0.25 and 0.75 along both axes, which softens
        // hard edges such as a shore. Pixel(0) adds nothing to the mean, so one opaque sample in
        // four covers a quarter.
        for (int y = 0; y < picture_.height(); ++y)
            for (int x = 0; x < picture_.width(); ++x) {
                Pixel sum(0);
                for (int i = 0; i < 4; ++i)
                    sum += paint(glm::vec2(x, y) + 0.25f + 0.5f * glm::vec2(i % 2, i / 2)) / 4.0f;
                picture_.at(x, y) = over(sum, picture_.at(x, y));
            }
    }
    // Worn ground with a soft border, as wide as `radii`.
    void ground(glm::vec2 middle, glm::vec2 radii, Colour colour)
    {
        stain([&](glm::vec2 place) {
            // `out` is 0 in the middle and 1 on the ellipse, wavering with the noise. Up to 0.93
            // the colour is solid; from there to 1 comes a darker rim that lets some of the board
            // through. With a radius of 80 the rim is about 5.6 pixels wide.
            const float out = glm::length((place - middle) / radii) + 0.10f * noise(place / 13.0f, 64, 8);
            return out > 1 ? Pixel(0) : out > 0.93f ? sheer(toned(colour, -0.7f), 0.75f) : opaque(colour);
        });
    }
    // `to` may be negative and the picture may stick out: pixels beyond the board are skipped.
    void lay(const Picture& picture, glm::ivec2 to = {0, 0})
    {
        for (int y = 0; y < picture.height(); ++y)
            for (int x = 0; x < picture.width(); ++x) {
                const glm::ivec2 at = to + glm::ivec2(x, y);
                if (at.x < 0 || at.y < 0 || at.x >= picture_.width() || at.y >= picture_.height()) continue;
                picture_.at(at.x, at.y) = over(picture.at(x, y), picture_.at(at.x, at.y));
            }
    }
    // The model's corner counts in cells, hence the factor cell_size. The shadow goes down first
    // so that the body covers it. It thus becomes part of the picture, which is why finished()
    // hands over a separate shadow with nothing drawn in it.
    void lay(const Model& model)
    {
        Drawn drawn = model.draw();
        constexpr int soft = 12; // a shadow that would fall beyond the picture fades before its right border
        for (int y = 0; y < drawn.shadow.height(); ++y)
            for (int x = 0; x < drawn.shadow.width(); ++x) {
                // Pixels left until the board's right border. On a board 180 wide with the corner
                // at 0, column 174 leaves 6 and keeps half its shadow; from 12 up nothing changes,
                // and at 0 or below the shadow is gone.
                const int left = picture_.width() - drawn.corner.x * cell_size - x;
                drawn.shadow.at(x, y) *= glm::clamp(float(left) / soft, 0.0f, 1.0f);
            }
        lay(drawn.shadow, drawn.corner * cell_size);
        lay(drawn.body, drawn.corner * cell_size);
    }

    // Gives the picture in the plot's size. Equal sizes return a plain copy; otherwise each axis
    // is scaled by itself, so a plot of other proportions than the board squeezes the scene.
    Drawn finished(const Plot& plot) const
    {
        const glm::ivec2 size{plot.width * cell_size, plot.depth * cell_size};
        if (size == glm::ivec2(picture_.width(), picture_.height()))
            return {picture_, Picture(size.x, size.y), {}, {0, 0}};
        Picture small(size.x, size.y);
        const glm::vec2 step = glm::vec2(picture_.width(), picture_.height()) / glm::vec2(size);
        for (int y = 0; y < size.y; ++y)
            for (int x = 0; x < size.x; ++x)
                for (int i = 0; i < 16; ++i) {
                    // Sixteen points, four by four, stand for each pixel of the result. From 180
                    // to 120 the step is 1.5: for x = 10 the points fall at 15.19, 15.56, 15.94
                    // and 16.31, so column 15 is read three times and 16 once. The min below keeps
                    // rounding from reaching past the last pixel.
                    const glm::ivec2 from = (glm::vec2(x, y) + (0.5f + glm::vec2(i % 4, i / 4)) / 4.0f) * step;
                    small.at(x, y) +=
                        picture_.at(glm::min(from.x, picture_.width() - 1), glm::min(from.y, picture_.height() - 1)) /
                        16.0f;
                }
        return {small, Picture(size.x, size.y), {}, {0, 0}};
    }

private:
    Picture picture_;
};

// In pixels of the picture: where something stands, seen from above.
glm::vec3 at(float x, float y, float up = 0) { return {x, y / foreshortening, up}; }

// `foot` has already passed through at(), so its y is a ground distance and no longer picture
// pixels. Offsets added to it here, like `deep`, are ground distances too.
void add_house(Model& model, glm::vec3 foot, float width, Colour wall, Colour roof, bool chimney = false)
{ // its gable faces the viewer
    // All main measures follow from the width. For 36 the walls are 15.84 high, the ridge lies
    // 18.72 above them, and the front and back walls are 19.8 from the middle.
    const float half = width / 2, height = width * 0.44f, rise = width * 0.52f, deep = width * 0.55f;
    model.box(foot, {width * 0.84f, deep * 2, height}, {wall});
    const glm::vec3 low = foot + glm::vec3(-half - 1, -deep - 2, height - 4),
                    high = foot + glm::vec3(half + 1, deep + 3, height + rise);
    // A solid cut out by planes, each a direction and how far the solid reaches that way. The two
    // slopes fall by `rise` over `half`, so with `lower` at 0 they come down to the top of the
    // walls half a width from the middle. `lower` drops the whole ridge.
    const auto add_gable = [&](float lower, float back, float front, const Finish& finish) {
        const glm::vec3 top = foot + glm::vec3(0, 0, height + rise - lower);
        model.solid({plane_through(top, {-rise, 0, half}),
                     plane_through(top, {rise, 0, half}),
                     {{0, 0, -1}, -low.z},
                     {{0, 1, 0}, front},
                     {{0, -1, 0}, -back}},
                    low, high, finish);
    };
    add_gable(0, low.y, high.y - 1, {roof});
    // This gable is 4 lower than the roof and reaches one unit further to the front, so the wall
    // shows while the roof remains as a rim above it.
    add_gable(4, foot.y, high.y, {wall});
    model.box(foot + glm::vec3(0, deep + 1, 0), {width * 0.2f, 3, height * 0.8f}, {toned(wall, -2.8f)});
    for (const float side : {-0.27f, 0.27f})
        model.box(foot + glm::vec3(width * side, deep + 1, height * 0.42f), {width * 0.13f, 2, height * 0.3f},
                  {{0.45f, 0.60f, 0.72f}});
    // Starts at wall height, inside the roof, and ends 2 above the ridge.
    if (chimney) model.box(foot + glm::vec3(half * 0.5f, -deep * 0.4f, height), {4, 5, rise + 2}, {toned(wall, -1.4f)});
}

void add_flat_house(Model& model, glm::vec3 foot, float width, Colour wall, Colour cloth)
{ // as in hot countries, with an awning
    const float height = width * 0.55f, deep = width * 0.5f;
    model.box(foot, {width * 0.9f, deep * 2, height}, {wall});
    // A rim 3 high around the top, with a thin darker slab on it at height + 3. The slab is
    // narrower, which leaves the rim as a lighter frame.
    model.box(foot + glm::vec3(0, 0, height), {width * 0.96f, deep * 2 + 2, 3}, {toned(wall, 0.6f)});
    model.box(foot + glm::vec3(0, 0, height + 3), {width * 0.7f, deep * 1.4f, 0.6f}, {toned(wall, -0.5f)});
    model.box(foot + glm::vec3(-width * 0.12f, deep + 1, 0), {width * 0.24f, 3, height * 0.62f}, {toned(wall, -2.8f)});
    model.box(foot + glm::vec3(-width * 0.1f, deep + 4, height * 0.66f), {width * 0.5f, 9, 1.6f}, {cloth}, tipped(-16));
}

// Wall, ring and roof are stacked, each starting where the last one ends, and the roof narrows to
// a radius of 0.5. The whole is height + 3 + 2.4 * radius high: radius 6 and height 20 give 37.4.
void add_tower(Model& model, glm::vec3 foot, float radius, float height, Colour wall, Colour roof)
{
    model.drum(foot, radius, height, {wall});
    model.drum(foot + glm::vec3(0, 0, height), radius + 1.6f, 3, {toned(wall, 0.5f)});
    model.drum(foot + glm::vec3(0, 0, height + 3), radius + 2, radius * 2.4f, {roof}, 0.5f);
    model.box(foot + glm::vec3(0, radius, height * 0.62f), {2.4f, 2, 5.5f}, {toned(wall, -2.6f)});
}

void add_dome(Model& model, glm::vec3 foot, float radius, float height, Colour wall, Colour roof)
{
    model.drum(foot, radius, height, {wall});
    model.drum(foot + glm::vec3(0, 0, height), radius + 1.4f, 2.6f, {toned(wall, 0.5f)});
    // The ball's middle lies at height + 3, so its lower half disappears in the drum and the upper
    // half makes the dome. For radius 17 the dome ends 22.55 above the wall; the tip starts inside
    // it and ends about 10 higher.
    model.ball(foot + glm::vec3(0, 0, height + 3), {radius * 0.95f, radius * 0.95f, radius * 1.15f}, {roof});
    model.drum(foot + glm::vec3(0, 0, height + 2 + radius), 1.1f, radius * 0.8f, {{0.90f, 0.72f, 0.32f}});
    model.box(foot + glm::vec3(0, radius, height * 0.5f), {2.6f, 2, 6}, {toned(wall, -2.6f)});
}

void add_tree(Model& model, glm::vec3 foot, float size, Colour colour)
{
    // The trunk is 0.8 sizes high and ends inside the crown, which reaches from 0.4 to 2.4. The
    // smaller, lighter ball is set off to the left, front and top to give the crown a lit side.
    model.drum(foot, size * 0.22f, size * 0.8f, {bark});
    model.ball(foot + glm::vec3(0, 0, size * 1.4f), {size, size, size}, {colour});
    model.ball(foot + glm::vec3(-size * 0.35f, size * 0.4f, size * 1.7f), glm::vec3(size * 0.62f),
               {toned(colour, 0.5f)});
}

void add_fir(Model& model, glm::vec3 foot, float size, Colour colour, Colour snow)
{
    model.drum(foot, size * 0.2f, size * 0.6f, {bark});
    // Three cones, each 1.1 sizes high but only 0.7 above the one below, so they overlap and no
    // gap shows. For size 8 they start at 4, 9.6 and 15.2, with radii 8, 6.08 and 4.16, and the
    // tip is at 24. Only the top one takes the snow colour.
    for (int tier = 0; tier < 3; ++tier)
        model.drum(foot + glm::vec3(0, 0, size * (0.5f + 0.7f * float(tier))), size * (1 - 0.24f * float(tier)),
                   size * 1.1f, {tier == 2 ? snow : colour}, 0.4f);
}

void add_palm(Model& model, glm::vec3 foot, float size)
{
    model.drum(foot, size * 0.17f, size * 2.1f, {toned(bark, 0.6f)}, size * 0.11f, leaning(9));
    // Where the leaning trunk ends: 2.1 times the sine of 9 degrees is 0.33. This offset has to
    // change along with the lean or the length, or the leaves float beside the trunk.
    const glm::vec3 top = foot + glm::vec3(size * 0.33f, 0, size * 2.1f);
    for (int i = 0; i < 7; ++i) {
        const float angle = full_turn * float(i) / 7;
        // The -0.25 lets the leaves droop. Each leaf is a ball 0.7 sizes long to either side of
        // its middle, turned to `way`. Its middle is about 0.64 from the top, so the inner ends
        // meet over the trunk.
        const glm::vec3 way{std::cos(angle), std::sin(angle), -0.25f};
        model.ball(top + way * size * 0.62f, {size * 0.2f, size * 0.2f, size * 0.7f}, {toned(leaf, i % 2 ? 0.5f : 0)},
                   pointing(way));
    }
}

void add_boat(Model& model, glm::vec3 foot, float size, Colour wood, Colour sail)
{
    model.ball(foot + glm::vec3(0, 0, size * 0.12f), {size * 0.62f, size * 0.28f, size * 0.26f}, {wood});
    model.box(foot + glm::vec3(0, 0, size * 0.24f), {size * 0.86f, size * 0.3f, 1.6f}, {toned(wood, 0.9f)});
    model.drum(foot + glm::vec3(0, 0, size * 0.2f), 1.2f, size * 1.35f, {toned(wood, -0.6f)});
    const glm::vec3 top = foot + glm::vec3(0, 1, size * 1.5f);
    // One sail on each side of the mast, cut off below at 0.42 sizes. The inner edges stay 1.6
    // from the mast's middle, and its radius is 1.2, so a narrow gap remains. The two corners
    // given last switch with the side so that the first holds the smaller x.
    for (const float side : {-1.0f, 1.0f})
        model.solid({plane_through(top, {side * size * 1.0f, 0, size * 0.62f}),
                     {{-side, 0, 0}, -side * (foot.x + side * 1.6f)},
                     {{0, 0, -1}, -(foot.z + size * 0.42f)},
                     {{0, 1, 0}, foot.y + 2},
                     {{0, -1, 0}, -(foot.y - 0.5f)}},
                    foot + glm::vec3(side < 0 ? -size * 0.62f : 1.6f, -0.5f, size * 0.42f),
                    foot + glm::vec3(side < 0 ? -1.6f : size * 0.62f, 2, size * 1.5f),
                    {side < 0 ? sail : toned(sail, -0.5f)});
}

// A wall around a town, with a gate in front.
void add_walls(Model& model, float left, float right, float back, float front, float height, Colour stone, Colour roof)
{
    const Finish wall{stone, masonry};
    // Takes picture pixels, not ground distances: at() converts both corners. The five pixels of
    // wall at the front and back are therefore measured as seen in the picture.
    const auto block = [&](float x0, float x1, float y0, float y1, float up) {
        model.block(at(x0, y0), at(x1, y1, up), wall);
    };
    block(left, right, back, back + 5, height);
    block(left, left + 5, back, front, height);
    block(right - 5, right, back, front, height);
    // The front wall leaves 11 pixels free on either side of the middle. For a town from 8 to 172
    // the middle is 90, so the wall stops at 79 and goes on from 101.
    const float middle = (left + right) / 2, gate = 11;
    block(left, middle - gate, front - 5, front, height);
    block(middle + gate, right, front - 5, front, height);
    // Battlements along the front wall, 5 wide and one every 9 pixels. Those whose middle lies
    // within the gate are left out: for a town from 8 to 172 the ones at 82 and 91 go, while 73
    // and 100 stay.
    for (float x = left + 2; x < right - 5; x += 9)
        if (glm::abs(x + 2.5f - middle) > gate)
            model.block(at(x, front - 2, height), at(x + 5, front, height + 4), {toned(stone, 0.5f)});
    // These towers cover the two front corners, and the next pair the wall's ends at the gate. The
    // back corners get none.
    for (const float side : {left + 4, right - 4}) add_tower(model, at(side, front - 3), 8, height + 10, stone, roof);
    for (const float side : {-gate, gate})
        add_tower(model, at(middle + side, front - 2), 6.5f, height + 13, stone, roof);
    model.block(at(middle - gate, front - 4, height * 0.75f), at(middle + gate, front - 1, height + 4), {stone});
    // The opening reaches up to three quarters of the wall's height, just where the beam above it
    // begins, and its front lies 0.2 pixels behind the beam's.
    model.block(at(middle - gate + 4, front - 5), at(middle + gate - 4, front - 1.2f, height * 0.75f), {dark});
}

Drawn paint_village(const Plot& plot, const Colours& colours)
{
    Board board({3, 2});
    // Positions are picture pixels on the whole board, here three cells by two. A smaller plot
    // only matters in finished(), so the numbers stay as they are when a plot changes size.
    board.ground({90, 80}, {80, 42}, colours[2]);
    Model model;
    add_house(model, at(46, 52), 36, colours[0], colours[1], true);
    add_house(model, at(92, 44), 34, colours[0], toned(colours[1], 0.5f));
    add_house(model, at(136, 55), 36, colours[0], toned(colours[1], -0.4f), true);
    add_house(model, at(36, 92), 34, colours[0], toned(colours[1], 0.3f));
    add_house(model, at(143, 95), 34, colours[0], colours[1]);
    model.drum(at(90, 80), 8, 5, {{0.66f, 0.65f, 0.68f}}); // the well
    model.drum(at(90, 80, 5), 6, 0.6f, {{0.35f, 0.6f, 0.75f}});
    for (const float side : {-7.0f, 7.0f}) model.drum(at(90 + side, 80), 1, 15, {bark});
    model.box(at(90, 80, 15), {18, 9, 3}, {toned(colours[1], -0.3f)});
    // Each entry is x, y and size. The position also picks the colour: beyond x = 100 a tree is
    // green, otherwise pink, so moving one across that line changes it.
    for (const glm::vec3 tree :
         {glm::vec3(14, 66, 8), {166, 74, 8}, {68, 34, 7}, {114, 30, 7}, {62, 106, 6}, {170, 108, 6}})
        add_tree(model, at(tree.x, tree.y), tree.z, tree.x > 100 ? leaf : Colour(0.90f, 0.62f, 0.68f));
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_oasis(const Plot& plot, const Colours& colours)
{
    Board board({3, 2});
    board.ground({90, 72}, {84, 42}, {0.60f, 0.74f, 0.42f});
    // Shore and water share one middle. The water comes second and is 5 and 4 pixels smaller, so
    // it covers all but a rim of the shore; in the other order it would be hidden.
    board.ground({90, 84}, {38, 19}, toned(colours[0], 0.3f));
    board.ground({90, 84}, {33, 15}, {0.36f, 0.70f, 0.80f});
    Model model;
    add_flat_house(model, at(40, 52), 34, colours[0], colours[1]);
    add_flat_house(model, at(92, 42), 36, toned(colours[0], 0.4f), colours[2]);
    add_flat_house(model, at(142, 54), 34, colours[0], colours[1]);
    add_flat_house(model, at(30, 96), 30, toned(colours[0], 0.4f), colours[2]);
    for (const glm::vec3 palm :
         {glm::vec3(66, 60, 12), {118, 62, 13}, {152, 94, 13}, {130, 106, 11}, {58, 108, 11}, {14, 70, 11}})
        add_palm(model, at(palm.x, palm.y), palm.z);
    board.lay(model);
    return board.finished(plot);
}

// Water that comes in from the left, `x` counted from the shore; transparent where it is land.
Pixel inlet(glm::vec2 place)
{
    const Colour water{0.31f, 0.64f, 0.78f};
    // Left of x = 20 the negative part is dropped below, so the water runs on as a straight band
    // from about y = 15 to 117, however far left. To the right it closes in a half ellipse, cut
    // off at 76. paint_harbour_mouth relies on this when it passes negative x.
    const glm::vec2 from_middle = (place - glm::vec2(20, 66)) / glm::vec2(60, 51);
    // Roughly the distance to the land, in pixels. At (70, 66) the ellipse gives 8.3 and the cut
    // 6, so 6 counts, give or take the noise. The added 16 keeps the noise's input above zero out
    // at sea: for x = -60 it is 10.5.
    const float border = glm::min(50 * (1 - glm::length(glm::vec2(glm::max(from_middle.x, 0.0f), from_middle.y))),
                                  76 - place.x) +
                         3 * noise(place / 11.0f + 16.0f, 64, 6);
    if (border < 0) return Pixel(0);
    if (border < 2.5f) return opaque(toned(water, 3.4f));
    // Dividing x by 12 but y by 5 stretches the ripples sideways.
    return opaque(toned(water, noise(place / glm::vec2(12, 5) + 16.0f, 64, 7) > 0.45f ? 0.8f : 0.2f));
}

// Houses on a quay; the sea is on the left, or on the right.
template <bool sea_on_the_right> Drawn paint_harbour(const Plot& plot, const Colours& colours)
{
    constexpr float width = 180;
    // The x positions below are written for a sea on the left and mirrored here for the other
    // side, 30 becoming 150. `width` therefore has to match the board's three cells. Houses and
    // boats change place but are not mirrored themselves.
    const auto across = [](float x) { return sea_on_the_right ? width - x : x; };
    Board board({3, 2});
    board.ground({across(116), 66}, {64, 50}, toned(colours[3], 0.3f));
    // Stained after the ground, so the sea eats into it, and before the model, so quay, jetties
    // and boats stand on the water.
    board.stain([&](glm::vec2 place) { return inlet({across(place.x), place.y}); });
    Model model;
    // Mirroring swaps left and right: the quay from 70 to 78 becomes 110 to 102. The min and max
    // put the smaller x first again.
    const auto block = [&](float left, float back, float right, float front, const Finish& finish) {
        model.block(at(glm::min(across(left), across(right)), back),
                    at(glm::max(across(left), across(right)), front, 5), finish);
    };
    block(70, 36, 78, 106, {colours[3], masonry});
    // The jetties run to 72, 2 pixels into the quay, so that no water shows between them.
    for (const float y : {50.0f, 86.0f}) block(24, y, 72, y + 7, {bark, planks_lying});
    for (const glm::vec2 post : {glm::vec2(26, 50), {26, 92}, {48, 56}, {48, 92}})
        model.drum(at(across(post.x), post.y), 1.6f, 9, {toned(bark, -0.6f)});
    add_boat(model, at(across(30), 78), 30, bark, colours[2]);
    add_boat(model, at(across(44), 108), 20, toned(bark, 0.4f), toned(colours[1], 0.8f));
    add_house(model, at(across(100), 50), 32, colours[0], colours[1]);
    add_house(model, at(across(140), 56), 34, colours[0], toned(colours[1], 0.5f), true);
    add_house(model, at(across(104), 92), 34, colours[0], toned(colours[1], 0.3f), true);
    add_house(model, at(across(146), 100), 32, colours[0], colours[1]);
    add_tower(model, at(across(82), 30), 6, 20, colours[0], {0.90f, 0.72f, 0.32f}); // the lighthouse
    board.lay(model);
    return board.finished(plot);
}

// Where the sea comes into a harbour: it stands in the cells before the shore.
template <bool sea_on_the_right> Drawn paint_harbour_mouth(const Plot& plot, const Colours&)
{
    Board board({1, 2});
    board.stain([](glm::vec2 place) {
        // Distance out from the shore, which is this picture's left border when the sea is on the
        // right, and its right border otherwise. Passed on as a negative x, it continues the same
        // water that paint_harbour draws, so at equal scale the two pictures meet without a seam.
        const float off_shore = sea_on_the_right ? place.x : cell_size - place.x;
        // Full strength up to 32 pixels out, half at 38 and nothing from 44 on, so the water melts
        // into whatever lies below.
        return inlet({-off_shore, place.y}) * glm::clamp((44 - off_shore) / 12, 0.0f, 1.0f);
    });
    return board.finished(plot);
}

Drawn paint_storehouses(const Plot& plot, const Colours& colours)
{
    Board board({3, 2});
    board.ground({90, 70}, {86, 46}, toned(colours[2], 0.2f));
    Model model;
    const auto add_store = [&](float x, float y, Colour roof) { // long, with its side to the viewer
        model.box(at(x, y), {48, 30, 16}, {colours[0], planks_upright});
        // The ridge runs along x here, so the slopes lean in y. They fall 15 over 19: from 31 they
        // reach the wall's height of 16 at 19 units out, 4 beyond the wall. The other planes cut
        // the roof at height 14 and 3 past each end. These heights are absolute, so a store has to
        // stand on level zero.
        const glm::vec3 top = at(x, y, 31);
        model.solid({plane_through(top, {0, -15, 19}),
                     plane_through(top, {0, 15, 19}),
                     {{0, 0, -1}, -14},
                     {{1, 0, 0}, x + 27},
                     {{-1, 0, 0}, -(x - 27)}},
                    at(x, y) + glm::vec3(-27, -21, 14), at(x, y) + glm::vec3(27, 21, 31), {roof});
        model.box(at(x, y + 9.5f), {15, 3, 13}, {toned(colours[0], -2.4f)});
    };
    add_store(44, 48, colours[1]);
    add_store(104, 46, toned(colours[1], 0.5f));
    add_store(56, 90, toned(colours[1], 0.3f));
    add_store(118, 92, colours[1]);
    // The third number is the edge of the cube. The x position also serves as the turn, which
    // gives each crate an angle of its own.
    for (const glm::vec3 crate : {glm::vec3(150, 66, 9), {160, 70, 9}, {154, 76, 8}, {20, 108, 8}, {90, 108, 8}})
        model.box(at(crate.x, crate.y), glm::vec3(crate.z), {toned(bark, 0.9f)}, spun(crate.x));
    // The crane's parts are matched by height: the arm lies at 36, the rope hangs from there down
    // to 22, and the load fills 14 to 22. If one moves, the others have to follow.
    model.drum(at(158, 104), 2, 38, {bark}); // the crane
    model.box(at(146, 104, 36), {34, 3, 3}, {bark});
    model.box(at(132, 104, 22), {1, 1, 14}, {dark});
    model.box(at(132, 104, 14), {9, 9, 8}, {colours[1]});
    board.lay(model);
    return board.finished(plot);
}

enum Capital { in_spring, in_summer, in_autumn, in_winter };

// One layout for four towns. The season is a template argument, so far_places() can list a
// separate painter for each. It picks the kinds of houses, towers and trees, while their positions
// stay the same.
template <Capital season> Drawn paint_capital(const Plot& plot, const Colours& colours)
{
    const Colour wall = colours[0], roof = colours[1], houses = colours[2], ground = colours[3];
    Board board({3, 3});
    board.ground({90, 112}, {88, 64}, ground);
    Model model;
    add_walls(model, 8, 172, 62, 168, 15, wall, roof);
    // `tone` comes in as half a sine of the position, from -0.5 to 0.5, so it looks random yet is
    // the same at each run. In summer `houses` colours the walls and `roof` the awnings; otherwise
    // the walls are a fixed cream and `houses` colours the roofs.
    const auto house = [&](float x, float y, float size, float tone) {
        if (season == in_summer)
            add_flat_house(model, at(x, y), size, toned(houses, 0.3f), toned(roof, tone));
        else
            add_house(model, at(x, y), size, {0.95f, 0.90f, 0.80f}, toned(houses, tone));
    };
    for (const glm::vec3 spot : {glm::vec3(32, 92, 26),
                                 {148, 92, 26},
                                 {28, 118, 26},
                                 {152, 118, 26},
                                 {34, 146, 26},
                                 {62, 140, 24},
                                 {118, 140, 24},
                                 {146, 146, 26}})
        house(spot.x, spot.y, spot.z, 0.5f * std::sin(spot.x + spot.y));
    // the castle
    const float y = 106;
    // `y` is the castle's front in picture pixels. Walls, towers and gateway are placed from it,
    // so this one number moves the castle forward or back.
    model.block(at(56, y - 24), at(124, y, 30), {wall, masonry});
    model.block(at(66, y - 22), at(114, y - 6, 46), {wall, masonry});
    const auto tower = [&](float x, float front, float radius, float height) {
        if (season == in_summer)
            add_dome(model, at(x, front), radius, height, wall, roof);
        else
            add_tower(model, at(x, front), radius, height, wall, season == in_winter ? toned(roof, 0.4f) : roof);
    };
    tower(58, y - 22, 8, 40);
    tower(122, y - 22, 8, 40);
    // The middle tower marks the season: wider under its dome in summer, 12 taller in winter.
    tower(90, y - 14, season == in_summer ? 17 : 12, season == in_winter ? 66 : 54);
    tower(56, y, 9, 30);
    tower(124, y, 9, 30);
    model.box(at(90, y), {16, 3, 18}, {dark});
    // A drum tipped on its side gives the gateway a round head. Its radius of 8 is half the width
    // of the box below, and its middle lies 1 under the box's top, so the two join without a step.
    model.drum(at(90, y - 1, 17), 8, 3, {dark}, 8, tipped(90));
    const auto tree = [&](float x, float front) {
        if (season == in_summer)
            add_palm(model, at(x, front), 9);
        else if (season == in_winter)
            add_fir(model, at(x, front), 8, {0.31f, 0.54f, 0.42f}, {0.93f, 0.95f, 0.97f});
        else
            add_tree(model, at(x, front), 7,
                     season == in_autumn ? Colour(0.84f, 0.48f, 0.28f) : Colour(0.92f, 0.64f, 0.72f));
    };
    // The four at y = 176 stand outside the town, since the front wall ends at 168.
    for (const glm::vec2 spot :
         {glm::vec2(76, 126), {104, 126}, {48, 120}, {132, 120}, {14, 176}, {166, 176}, {50, 176}, {130, 176}})
        tree(spot.x, spot.y);
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_headquarters(const Plot& plot, const Colours& colours)
{ // a tall church with two clock towers whose hands are missing
    Board board({3, 3});
    board.ground({90, 118}, {86, 58}, toned(colours[2], 0.2f));
    Model model;
    const Colour wall = colours[0], roof = colours[1];
    // Three slabs inside one another, all from the ground up. Each is 8 pixels narrower at either
    // side and in front, and 3 higher, which leaves steps. The last one ends at 9, where hall,
    // towers and door begin.
    for (int step = 0; step < 3; ++step)
        model.block(at(24 + 8.0f * float(step), 100),
                    at(156 - 8.0f * float(step), 172 - 8.0f * float(step), 3 + 3 * float(step)),
                    {toned(wall, -0.5f + 0.3f * float(step))});
    model.block(at(56, 116, 9), at(124, 143, 50), {wall, masonry});
    // The y given here does not matter, since the slopes have none in their directions. They fall
    // 32 over 37: from 82 they reach the hall's height of 50 at 37 from the middle, 3 beyond its
    // walls.
    const glm::vec3 top = at(90, 0, 82);
    const auto add_gable = [&](float lower, float back, float front, Colour colour) {
        model.solid({plane_through(top - glm::vec3(0, 0, lower), {-32, 0, 37}),
                     plane_through(top - glm::vec3(0, 0, lower), {32, 0, 37}),
                     {{0, 0, -1}, -48},
                     {{0, 1, 0}, at(0, front).y},
                     {{0, -1, 0}, -at(0, back).y}},
                    at(52, 110, 48), at(128, 146, 82), {colour});
    };
    add_gable(0, 112, 144, roof);
    // Lower by 5 and one pixel further out than the roof, so the wall fills the gable and the roof
    // frames it.
    add_gable(5, 130, 145, wall);
    for (const float side : {-40.0f, 40.0f}) {
        model.block(at(90 + side - 10, 133, 9), at(90 + side + 10, 147, 78), {wall, masonry});
        model.block(at(90 + side - 12, 132, 78), at(90 + side + 12, 148, 81), {toned(wall, 0.5f)});
        model.prism(at(90 + side, 140, 81), 4, 16, 1, 38, {roof}, spun(45));
        model.drum(at(90 + side, 147.4f, 62), 7, 2, {{0.98f, 0.95f, 0.85f}}, 7, tipped(90)); // clocks without hands
        model.box(at(90 + side, 147.6f, 24), {5, 2, 14}, {dark});
    }
    model.drum(at(90, 145.4f, 50), 9, 2, {{0.62f, 0.52f, 0.86f}}, 9, tipped(90));
    model.box(at(90, 144, 9), {17, 3, 17}, {dark});
    model.drum(at(90, 143.5f, 25), 8.5f, 3, {dark}, 8.5f, tipped(90));
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_temple(const Plot& plot, const Colours& colours)
{ // columns around a hall, and the colour of its god on the roof
    Board board({2, 2});
    board.ground({60, 76}, {56, 38}, toned(colours[2], 0.2f));
    Model model;
    for (int step = 0; step < 3; ++step)
        model.block(at(12 + 6.0f * float(step), 66),
                    at(108 - 6.0f * float(step), 113 - 6.0f * float(step), 3 + 3 * float(step)),
                    {toned(colours[0], 0.3f * float(step) - 0.5f)});
    model.block(at(30, 72, 9), at(90, 88, 40), {toned(colours[0], -2.0f)});
    model.box(at(60, 89, 9), {13, 3, 22}, {dark});
    // The columns stand on the last step at 9 and are 31 high, so they end at 40, where the beam
    // they carry begins.
    for (int i = 0; i < 5; ++i) model.drum(at(28 + 16.0f * float(i), 97, 9), 3.8f, 31, {toned(colours[0], 0.4f)});
    model.block(at(22, 68, 40), at(98, 101, 45), {toned(colours[0], 0.5f)});
    // The slopes fall 24 over 40, from 69 to 45, which is the top of the beam. So the roof sits on
    // it without a gap and sticks out 2 pixels at either end.
    const glm::vec3 top = at(60, 0, 69);
    const auto add_gable = [&](float lower, float back, float front, Colour colour) {
        model.solid({plane_through(top - glm::vec3(0, 0, lower), {-24, 0, 40}),
                     plane_through(top - glm::vec3(0, 0, lower), {24, 0, 40}),
                     {{0, 0, -1}, -45},
                     {{0, 1, 0}, at(0, front).y},
                     {{0, -1, 0}, -at(0, back).y}},
                    at(20, 68, 45), at(100, 102, 69), {colour});
    };
    add_gable(0, 69, 100, colours[1]);
    add_gable(5, 80, 101, toned(colours[0], 0.3f));
    model.ball(at(60, 101.5f, 52), {5, 2, 5}, {colours[1]});
    for (const float x : {14.0f, 106.0f}) { // lamps
        model.drum(at(x, 112), 3, 10, {toned(colours[0], -0.3f)});
        model.ball(at(x, 112, 13), {3.6f, 3.6f, 4.4f}, {toned(colours[1], 0.8f)});
    }
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_hut(const Plot& plot, const Colours& colours)
{
    Board board({2, 1});
    board.ground({60, 42}, {48, 16}, colours[2]);
    Model model;
    add_house(model, at(52, 42), 32, toned(colours[0], -0.3f), colours[1], true);
    model.box(at(82, 47), {18, 7, 6}, {toned(bark, 0.3f)});
    add_tree(model, at(98, 38), 9, leaf);
    add_tree(model, at(18, 44), 8, toned(leaf, -0.4f));
    board.lay(model);
    return board.finished(plot);
}

// Rounded hills with grass on them.
Colour grassy(const Spot& spot, float steps, Colour grass)
{
    // `steps` is the shift in tone that comes from the light. Grass takes 0.75 of it and so looks
    // softer than bare rock. The noise adds patches: 2 steps in a light patch give 1.5 + 0.35 =
    // 1.85.
    const float patch = noise(spot.at / glm::vec2(13, 22), 64, 4);
    return toned(grass, steps * 0.75f + (patch > 0.35f ? 0.35f : patch < -0.4f ? -0.3f : 0));
}

// A round hill from a cosine: full height in the middle, 0 at the edge of the ellipse and beyond.
// Halfway out the cosine gives 0.5, and 0.5 to the power 0.8 is 0.57, so a hill of 58 is still 33
// high there. Places are ground distances, not picture pixels.
float mound_at(glm::vec2 at, glm::vec2 middle, glm::vec2 radii, float height)
{
    const float out = glm::length((at - middle) / radii);
    return out < 1 ? height * std::pow(0.5f + 0.5f * std::cos(out * 3.14159f), 0.8f) : 0;
}

Drawn paint_twin_hills(const Plot& plot, const Colours& colours)
{
    Board board({4, 2});
    const glm::ivec2 size{240, 120};
    // The larger of the two and not their sum, so the hills meet in a crease and do not grow where
    // they overlap.
    const auto heights = [](glm::vec2 at) {
        return glm::max(mound_at(at, {76, 132}, {74, 66}, 58), mound_at(at, {168, 138}, {68, 60}, 48));
    };
    board.lay(picture_of(size, 0, heights, [&](const Spot& spot, float steps) {
        // The path swings sideways with the height: at height / 9 one full swing takes about 57
        // units, nearly the whole hill of 58. The test below keeps it on the front slope, off the
        // second hill and clear of the foot.
        const float path = glm::abs(spot.at.x - 76 - 26 * std::sin(spot.height / 9)); // winds up the higher one
        if (spot.at.y > 132 && path < 3.4f && spot.at.x < 120 && spot.height > 3)
            return toned(colours[1], steps * 0.4f);
        return grassy(spot, steps, colours[0]);
    }));
    Model model;
    // The model knows nothing of the hill under it. The third number is a height set by hand, here
    // 56 near a summit of 58, and has to follow when the mounds change, or the tree hovers or
    // sinks.
    add_tree(model, at(76, 80, 56), 9, {0.92f, 0.64f, 0.72f}); // one in blossom on the top
    for (const glm::vec3 tree : {glm::vec3(20, 98, 7), {120, 102, 8}, {128, 110, 6}, {222, 106, 7}, {168, 77, 0}}) {
        if (tree.z > 0) add_tree(model, at(tree.x, tree.y), tree.z, leaf);
    }
    for (const float x : {158.0f, 169.0f, 180.0f})
        model.box(at(x, 83, 45), {5, 5, 13}, {{0.78f, 0.76f, 0.74f}}, spun(x)); // old stones
    // The stones rise from 45 to 58, so the slab at 57 sinks 1 into them and no light shows
    // between.
    model.box(at(169, 83, 57), {32, 6, 4}, {{0.74f, 0.72f, 0.70f}});
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_grave_hill(const Plot& plot, const Colours& colours)
{
    Board board({2, 2});
    const auto heights = [](glm::vec2 at) { return mound_at(at, {60, 124}, {58, 72}, 46); };
    board.lay(picture_of({120, 120}, 0, heights,
                         [&](const Spot& spot, float steps) { return grassy(spot, steps, colours[0]); }));
    Model model;
    model.box(at(54, 74, 43), {11, 5, 17}, {colours[1]});
    // Rounds off the stone: it sits at the box's top, 43 + 17 = 60, and its radius is half the
    // box's width of 11.
    model.drum(at(54, 74, 60), 5.5f, 5, {colours[1]}, 5.5f, tipped(90));
    add_tree(model, at(76, 72, 40), 11, toned(colours[0], -0.9f));
    for (const glm::vec2 flower : {glm::vec2(44, 78), {50, 80}, {60, 81}, {66, 79}})
        model.ball(at(flower.x, flower.y, 43), glm::vec3(2), {{0.98f, 0.96f, 0.9f}});
    board.lay(model);
    return board.finished(plot);
}

// Rocks with an opening: a cave, or a way through.
Drawn paint_cave(const Plot& plot, const Colours& colours)
{
    Board board({2, 2});
    const auto heights = [](glm::vec2 at) {
        return glm::max(summit_at(at, {58, 106}, {64, 74}, 76, 5), summit_at(at, {90, 124}, {34, 48}, 36, 8));
    };
    board.lay(picture_of({120, 120}, 0, heights, [&](const Spot&, float steps) { return toned(colours[0], steps); }));
    Model model;
    // The opening is two arches, each a box with a tipped drum for its round head. First comes the
    // light one, 30 wide, then the dark one, 22 wide and a little nearer, which leaves a rim of 4.
    // Both are laid over the finished rock, so `heights` needs no hole.
    model.drum(at(56, 99, 10), 15, 5, {toned(colours[0], 0.8f)}, 15, tipped(90));
    model.box(at(56, 97), {30, 10, 11}, {toned(colours[0], 0.8f)});
    model.drum(at(56, 101, 10), 11, 5, {dark}, 11, tipped(90));
    model.box(at(56, 100), {22, 9, 11}, {dark});
    for (const glm::vec3 rock : {glm::vec3(34, 110, 7), {78, 111, 8}, {88, 106, 5}})
        model.prism(at(rock.x, rock.y), 6, rock.z, rock.z * 0.6f, rock.z, {toned(colours[0], 0.3f)}, spun(rock.x));
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_pass(const Plot& plot, const Colours& colours)
{ // a road between two rocks, and a lookout on one of them
    Board board({2, 2});
    const auto heights = [](glm::vec2 at) {
        return glm::max(summit_at(at, {30, 128}, {34, 62}, 72, 3), summit_at(at, {92, 136}, {32, 56}, 52, 12));
    };
    board.stain([&](glm::vec2 place) {
        // Negative inside the road. The half-width is 10 + y / 24, so 11.5 at y = 36 and 15 at y =
        // 120: the road widens towards the viewer while the sine makes it wind. Its outermost 1.6
        // pixels are darker.
        const float way = glm::abs(place.x - 62 - 5 * std::sin(place.y / 12)) - 10 - place.y / 24;
        return place.y < 36 || way > 0 ? Pixel(0) : opaque(way > -1.6f ? toned(colours[1], -1) : colours[1]);
    });
    // Laid after the road, so the rocks hide its sides. Grass climbs to a height of about 12, with
    // an edge made uneven by the noise.
    board.lay(picture_of({120, 120}, 0, heights, [&](const Spot& spot, float steps) {
        return spot.height < 12 + 7 * noise(spot.at / 9.0f, 64, 2) ? grassy(spot, steps, leaf)
                                                                   : toned(colours[0], steps);
    }));
    Model model;
    // The legs run from 34 to 52 and so reach into the floor, which lies from 50 to 53.
    for (const glm::vec2 leg : {glm::vec2(-8, -4), {8, -4}, {-8, 5}, {8, 5}})
        model.drum(at(92 + leg.x, 82 + leg.y, 34), 1.5f, 18, {bark});
    model.box(at(92, 82, 50), {24, 20, 3}, {toned(bark, 0.7f)});
    model.prism(at(92, 82, 62), 4, 17, 1, 12, {{0.77f, 0.33f, 0.25f}}, spun(45));
    for (const float side : {-9.0f, 9.0f}) model.drum(at(92 + side, 87, 52), 1.2f, 11, {bark});
    board.lay(model);
    return board.finished(plot);
}

// Two uprights beside a way: what they are made of tells the country.
enum Gate { desert, wood, snowfield };
// One painter for three countries: board and ground are shared, and each branch builds its own
// pair of uprights. The last branch takes whatever is neither desert nor wood, so a further kind
// needs its own test before it.
template <Gate kind> Drawn paint_gate(const Plot& plot, const Colours& colours)
{
    Board board({2, 2});
    board.ground({60, 96}, {30, 20}, colours[1]);
    Model model;
    if (kind == desert) {
        for (const float side : {-28.0f, 28.0f}) {
            const float y = 92, height = side < 0 ? 62.0f : 46.0f; // one is broken
            model.box(at(60 + side, y), {24, 24, 7}, {toned(colours[0], -0.4f)});
            model.box(at(60 + side, y, 7), {16, 16, height}, {colours[0], masonry});
            model.box(at(60 + side, y, 7 + height), {20, 20, 5}, {toned(colours[0], 0.6f)});
        }
        // Sits on the taller, left pillar: base 7, shaft 62 and slab 5 make 74, and the ball
        // reaches down to 73.
        model.ball(at(32, 92, 80), {9, 8, 7}, {toned(colours[0], 0.2f)}); // a stone bird looks out
        model.drum(at(38, 92, 82), 2.4f, 7, {{0.90f, 0.72f, 0.32f}}, 0.4f, leaning(90));
        model.prism(at(96, 110), 6, 9, 5, 8, {colours[0]}, spun(20));
        model.prism(at(18, 108), 6, 7, 4, 6, {colours[0]}, spun(50));
    } else if (kind == wood) {
        for (const float side : {-30.0f, 30.0f}) {
            model.drum(at(60 + side, 90), 7, 44, {bark}, 5);
            // Six balls in a flattened ring make a crown. `side` in the sine shifts the light and
            // dark places, so the two trees do not look alike.
            for (int i = 0; i < 6; ++i) {
                const float angle = full_turn * float(i) / 6;
                model.ball(at(60 + side + 13 * std::cos(angle), 90 + 7 * std::sin(angle), 56), glm::vec3(13),
                           {toned(colours[0], 0.5f * std::sin(angle * 2 + side))});
            }
        }
        const Colour silk{0.96f, 0.95f, 0.92f};
        for (int i = -6; i <= 6; ++i) { // threads hang between the trees
            const float x = float(i) * 4, sag = 0.06f * x * x;
            model.drum(at(60 + x, 91, 40 + sag), 0.7f, 12 - 0.1f * x * x, {silk, nullptr, true});
        }
        model.ball(at(60, 92, 33), {6, 6, 9}, {silk});
        model.ball(at(44, 92, 40), {4, 4, 6}, {silk});
        model.ball(at(77, 92, 42), {4, 4, 6}, {silk});
    } else {
        for (const float side : {-26.0f, 26.0f}) {
            // Four blocks, each 11 high and standing on the last, shrink from a radius of 14 to
            // 5.8, each turned 27 degrees further. They end at 44, and the light above reaches
            // down to 43.5, so it rests on them.
            for (int i = 0; i < 4; ++i)
                model.prism(at(60 + side, 92, 11.0f * float(i)), 6, 14 - 2.2f * float(i), 13 - 2.4f * float(i), 11,
                            {toned(colours[0], i % 2 ? 0.3f : -0.2f)}, spun(27.0f * float(i)));
            model.ball(at(60 + side, 92, 50), {5, 5, 6.5f}, {{1.0f, 0.86f, 0.50f}, nullptr, true});
            model.prism(at(60 + side, 92, 55), 4, 10, 1, 8, {{0.93f, 0.95f, 0.98f}}, spun(45));
        }
        add_fir(model, at(14, 100), 10, {0.31f, 0.54f, 0.46f}, {0.93f, 0.95f, 0.97f});
        add_fir(model, at(106, 104), 9, {0.31f, 0.54f, 0.46f}, {0.93f, 0.95f, 0.97f});
    }
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_tide_gate(const Plot& plot, const Colours& colours)
{
    Board board({2, 1});
    board.ground({60, 44}, {46, 12}, toned(colours[1], 0.2f));
    Model model;
    // The posts stand 26 apart, and the string below counts in that number; other gaps need a
    // change there too.
    for (const float x : {22.0f, 48.0f, 74.0f, 100.0f})
        model.drum(at(x, 44), 2.6f, 27, {toned(colours[0], x > 60 ? 0.2f : 0)});
    for (float x = 22; x < 100; x += 3) {
        // `part` runs from 0 to 1 between two posts, and the sag is greatest halfway, at 6.5. For
        // x = 34, part is 0.46 and the sag 6.46, so the bead hangs at 17.54; at a post it hangs at
        // 24.
        const float part = std::fmod(x - 22, 26.0f) / 26, sag = 26 * part * (1 - part);
        model.ball(at(x, 45, 24 - sag), glm::vec3(1.3f), {{0.95f, 0.90f, 0.78f}});
    }
    // Each of these is halfway between two posts and ends at 18, about where the string is lowest.
    for (const float x : {35.0f, 61.0f, 87.0f})
        model.box(at(x, 46, 9), {7, 1, 9},
                  {x > 60 && x < 80 ? Colour(0.77f, 0.33f, 0.25f) : Colour(0.25f, 0.40f, 0.66f)});
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_gorge(const Plot& plot, const Colours& colours)
{
    Board board({3, 2});
    const auto heights = [](glm::vec2 at) {
        // `from` is how far a place lies outside the winding river bed, negative within it. `ends`
        // is how far it lies inside the outer border of the rock.
        const float bank = 15 + 5 * noise(at / 21.0f, 64, 6) + 6 * std::sin(at.y / 31),
                    from = glm::abs(at.x - 90 - 7 * std::sin(at.y / 24)) - bank;
        const float ends =
            glm::min(glm::min(at.x - 6, 174 - at.x), glm::min(at.y - 62, 190 - at.y)) + 7 * noise(at / 15.0f, 64, 7);
        const float top = 32 + 7 * noise(at / 33.0f, 64, 9);
        // The cliffs rise 6 for each unit away from the bed and the outer slopes 3.6, until they
        // meet the nearly flat top around 32. Two units from the bed give 12. In the bed the clamp
        // gives 0, which leaves room for the river.
        return glm::clamp(glm::min(from * 6, ends * 3.6f), 0.0f, top);
    };
    board.stain([&](glm::vec2 place) {
        // The same bend as in `heights`, but in picture pixels, so 24 becomes 14.4, which is 0.6
        // of it. The two have to change together or the river leaves its bed. The last 2 pixels
        // before each bank are foam.
        const float river = glm::abs(place.x - 90 - 7 * std::sin(place.y / 14.4f)) - 13;
        return river > 0 || place.y < 22 || place.y > 116
                   ? Pixel(0)
                   : opaque(river > -2 ? Colour(0.92f, 0.96f, 0.96f) : Colour(0.31f, 0.62f, 0.76f));
    });
    board.lay(picture_of({180, 120}, 0, heights, [&](const Spot& spot, float steps) {
        // Nearly level places, where the normal points up, get grass; steep ones stay rock. The
        // noise on the rock depends on the height alone, which draws level bands across the
        // cliffs.
        return spot.normal.z > 0.8f ? grassy(spot, steps, colours[1])
                                    : toned(colours[0], steps + 0.5f * noise({0.3f, spot.height / 5}, 64, 5));
    }));
    Model model; // a rope bridge
    for (float x = 62; x < 120; x += 4) {
        // The planks follow a parabola: no sag at x = 62 and almost 9 at x = 90, so the deck dips
        // from 34 to 25. The ropes use the same sag and stay 9 above it.
        const float sag = 9 * (1 - std::pow((x - 91) / 29, 2.0f));
        model.box(at(x, 84, 34 - sag), {3, 13, 1.6f}, {toned(bark, 0.6f)});
        for (const float side : {-4.5f, 4.5f})
            model.ball(at(x, 84 + side, 43 - sag), glm::vec3(1.1f), {{0.88f, 0.80f, 0.62f}});
    }
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_fortress(const Plot& plot, const Colours& colours)
{ // on a rock, with a black sail for a flag
    Board board({3, 2});
    // The min cuts the summit of 62 off at 27, which makes a plateau. The buildings start at 25, 2
    // below it, so they do not seem to hover.
    const auto heights = [](glm::vec2 at) { return glm::min(27.0f, summit_at(at, {90, 146}, {86, 50}, 62, 7)); };
    board.lay(picture_of({180, 120}, 0, heights, [&](const Spot&, float steps) { return toned(colours[0], steps); }));
    Model model;
    const float up = 25;
    model.block(at(62, 78, up), at(118, 92, up + 22), {colours[1], planks_upright});
    // A row of posts along the front, 27 high against the wall's 22, so their ends stand out above
    // it.
    for (float x = 62; x < 116; x += 8) model.prism(at(x + 4, 92, up), 6, 4.2f, 3.6f, 27, {toned(colours[1], 0.2f)});
    add_tower(model, at(62, 90, up), 9, 30, colours[1], colours[2]);
    add_tower(model, at(120, 90, up), 8, 24, colours[1], colours[2]);
    model.drum(at(92, 84, up), 1.5f, 56, {bark});
    model.box(at(106, 84, up + 35), {27, 1.5f, 18}, {{0.24f, 0.20f, 0.30f}});
    // One pixel nearer to the viewer than the sail, so that the pale mark shows on it.
    model.ball(at(106, 85, up + 44), {5, 1.4f, 5}, {{0.96f, 0.92f, 0.84f}});
    model.box(at(90, 95, up), {13, 3, 14}, {dark});
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_stopped_time(const Plot& plot, const Colours& colours)
{ // an hourglass of crystal with sand that hangs in the middle
    Board board({2, 2});
    board.ground({60, 96}, {50, 20}, toned(colours[1], -0.6f));
    Model model;
    const Colour frame = toned(colours[1], -0.4f);
    model.drum(at(60, 94), 27, 6, {frame});
    for (int i = 0; i < 5; ++i) {
        // at() takes picture pixels, so a ring that is round on the ground is given as an ellipse:
        // 13.8 is 0.6 of 23. The 0.25 turns the ring by 18 degrees. The posts run from the lower
        // plate's top at 6 to the upper plate at 76.
        const float angle = full_turn * (float(i) + 0.25f) / 5;
        model.drum(at(60 + 23 * std::cos(angle), 94 + 13.8f * std::sin(angle), 6), 2, 70, {toned(frame, 0.5f)});
    }
    // One drum narrows from 19 to 3, the next widens back to 19. They meet at 39 and make the
    // waist of the glass.
    model.drum(at(60, 94, 6), 19, 33, {colours[0]}, 3);
    model.drum(at(60, 94, 39), 3, 35, {toned(colours[0], 0.5f)}, 19);
    model.drum(at(60, 94, 76), 27, 5, {frame});
    // Each bead is 2.3 radians further round and 7 higher than the last, a loose spiral from 20 up
    // to 76.
    for (int i = 0; i < 9; ++i)
        model.ball(at(60 + 32 * std::cos(float(i) * 2.3f), 92 + 9 * std::sin(float(i) * 2.3f), 20 + 7.0f * float(i)),
                   glm::vec3(1.7f), {{0.96f, 0.97f, 1.0f}, nullptr, true});
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_dragon_mountain(const Plot& plot, const Colours& colours)
{
    Board board({3, 3});
    const auto heights = [](glm::vec2 at) {
        return glm::max(
            summit_at(at, {90, 212}, {86, 82}, 122, 4),
            glm::max(summit_at(at, {38, 242}, {38, 46}, 60, 9), summit_at(at, {144, 246}, {36, 42}, 54, 14)));
    };
    board.stain([](glm::vec2 place) { // the white light
        // A beam from the top border, 5 wide to either side at y = 0 and 13 at y = 50, strongest
        // along its middle and fading in over the first 16 pixels. It is stained before the
        // mountain, which then covers what lies behind it.
        const float beam = 1 - glm::abs(place.x - 90) / (5 + place.y * 0.16f);
        return beam > 0 && place.y < 60 ? sheer({1, 0.98f, 0.88f}, 0.75f * beam * glm::min(1.0f, place.y / 16))
                                        : Pixel(0);
    });
    board.lay(picture_of({180, 180}, 0, heights, [&](const Spot& spot, float steps) {
        // The snow begins around 78 of the main summit's 122 and wavers with the noise. Snow takes
        // only 0.6 of the light's steps, so its shades stay pale.
        const bool snow = spot.height > 78 + 12 * noise(spot.at / 11.0f, 64, 6);
        return toned(snow ? colours[1] : colours[0], snow ? steps * 0.6f : steps);
    }));
    Model model;
    model.drum(at(92, 154, 20), 9, 6, {dark}, 9, tipped(90));
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_stage(const Plot& plot, const Colours& colours)
{ // round, with a pillar for each season and an empty fifth place
    Board board({3, 3});
    board.ground({90, 118}, {86, 56}, toned(colours[0], -0.6f));
    Model model;
    // Three discs, each 5 high and 9 smaller in radius than the one below, so the floor that
    // carries the pillars lies at 15.
    for (int step = 0; step < 3; ++step)
        model.drum(at(90, 118, 5.0f * float(step)), 76 - 9.0f * float(step), 5,
                   {toned(colours[0], 0.3f * float(step) - 0.3f)});
    const std::array<Colour, 4> seasons{
        {{0.92f, 0.64f, 0.72f}, {0.95f, 0.74f, 0.32f}, {0.78f, 0.40f, 0.28f}, {0.62f, 0.80f, 0.94f}}};
    for (int i = 0; i < 5; ++i) {
        // The added quarter turn brings place 0 to the front, where y is largest; the others
        // follow by the left, the back and the right. 28.8 is 0.6 of 48, which makes the ring look
        // round on the ground.
        const float angle = full_turn * (float(i) / 5 + 0.25f);
        const glm::vec3 foot = at(90 + 48 * std::cos(angle), 118 + 28.8f * std::sin(angle), 15);
        // Leaving the round here also keeps the index below in range: `seasons` has four entries,
        // read as i - 1 for i from 1 to 4.
        if (i == 0) { // the fifth, in front: only its base is left
            model.drum(foot, 7, 3, {toned(colours[0], -0.8f)});
            continue;
        }
        model.drum(foot, 5, 48, {toned(colours[0], 0.5f)});
        model.ball(foot + glm::vec3(0, 0, 55), glm::vec3(7.5f), {seasons[size_t(i - 1)]});
    }
    model.drum(at(90, 118, 15), 17, 1, {colours[1]});
    model.drum(at(90, 118, 16), 10, 1, {toned(colours[1], 1)});
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_ruin(const Plot& plot, const Colours& colours)
{
    Board board({2, 1});
    board.ground({60, 42}, {54, 16}, toned(colours[1], 0.1f));
    Model model;
    int i = 0;
    for (const glm::vec3 column : {glm::vec3(20, 40, 30), {38, 38, 18}, {56, 38, 32}, {74, 38, 32}, {94, 42, 12}}) {
        model.drum(at(column.x, column.y), 4.6f, column.z, {toned(colours[0], ++i % 2 ? 0.3f : 0)});
        model.box(at(column.x, column.y), {13, 13, 3}, {colours[0]});
    }
    // Spans 51 to 79 and so rests on the columns at 56 and 74. They are the two of equal height,
    // 32, which is also where this block starts.
    model.box(at(65, 38, 32), {28, 9, 5}, {toned(colours[0], 0.5f)});
    // A fallen column. It is raised by 4, its own radius, so that it lies on the ground and not
    // half in it.
    model.drum(at(84, 52, 4), 4, 20, {colours[0]}, 4, leaning(90));
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_great_tree(const Plot& plot, const Colours& colours)
{
    Board board({2, 2});
    Model model;
    model.drum(at(60, 106), 13, 46, {colours[1]}, 8);
    // Roots: each starts 10 pixels to the side and leans back towards the trunk.
    for (const float side : {-1.0f, 1.0f})
        model.drum(at(60 + 10 * side, 108), 5, 18, {colours[1]}, 3, leaning(-24 * side));
    for (int i = 0; i < 15; ++i) {
        // The index walks through three layers: 0 to 6 a wide, low ring, 7 to 13 a narrower,
        // higher one, and 14 a single ball on top with `out` at 0. Dividing by 7 takes the angle
        // round once for each ring. The lowest layer is darker, as if shaded by the others.
        const float angle = full_turn * float(i) / 7, out = i < 7 ? 31.0f : i < 14 ? 19.0f : 0;
        model.ball(at(60 + out * std::cos(angle), 104 + out * 0.45f * std::sin(angle),
                      i < 7    ? 54
                      : i < 14 ? 68
                               : 76),
                   {17, 16, 14}, {toned(colours[0], i < 7 ? -0.3f : 0.4f)});
    }
    board.lay(model);
    return board.finished(plot);
}

Drawn paint_far_tower(const Plot& plot, const Colours& colours)
{
    Board board({1, 2});
    Model model;
    model.drum(at(28, 104), 19, 7, {toned(colours[0], -0.4f)}, 17);
    for (int storey = 0; storey < 4; ++storey) {
        // Each storey starts 17 above the last and is 1.6 slimmer. Its drum is 15 high, and the
        // ring from 14.5 to 17.1 hides the joint. The fourth starts at 58 and ends at 75, where
        // the roof is set, so another storey would mean raising the roof.
        const float radius = 13 - 1.6f * float(storey), up = 7 + 17 * float(storey);
        model.drum(at(28, 104, up), radius, 15, {colours[0], masonry}, radius - 1);
        model.drum(at(28, 104, up + 14.5f), radius + 2, 2.6f, {toned(colours[0], 0.6f)});
        // `radius` is a ground distance, so it is added after at(); inside, it would be divided by
        // the foreshortening and the window would miss the wall.
        model.box(at(28, 104, up + 5) + glm::vec3(0, radius, 0), {3, 2, 6}, {dark});
    }
    model.drum(at(28, 104, 75), 9, 18, {colours[1]}, 0.5f);
    board.lay(model);
    return board.finished(plot);
}

// Peaks, as tall as one more cell.
Drawn paint_peak(const Plot& plot, const Colours& colours)
{
    // The seed depends on the plot's width and variant alone, so plots that share both use the
    // same one.
    const uint32_t seed = uint32_t(7 + plot.width * 13 + plot.variant * 5);
    const bool low = plot.width == 1; // a foothill
    // Peaks wider than one cell get a picture one cell taller than the plot, and the corner of -1
    // at the end lifts it by that cell. The two belong together: without the corner the foot would
    // land a cell too low.
    const int above = low ? 0 : cell_size;
    const glm::ivec2 size{plot.width * cell_size, plot.depth * cell_size + above};
    const float width = float(size.x), depth = float(plot.depth) * cell_depth,
                middle = width * (plot.variant ? 0.54f : 0.47f);
    const float tall = low ? 27 : plot.width == 2 ? 80 : 122;
    const auto heights = [&](glm::vec2 at) {
        // The noise multiplies the hills instead of being added, so the level ground around them
        // stays at 0.
        if (low)
            return glm::max(mound_at(at, {23, 60}, {22, 36}, tall), mound_at(at, {42, 66}, {17, 28}, tall * 0.62f)) *
                   (1 + 0.14f * noise(at / 9.0f, 64, seed));
        // The nearer border sets the width. At 180 wide and variant 0 the middle is 84.6 and
        // `wide` 89.7, so the slope runs a little past the left border.
        const float wide = glm::min(middle, width - middle) * 1.06f;
        // One main summit and two shoulders about half as tall, near the left and right borders;
        // the highest counts at each place. The shoulders get seeds of their own so that they do
        // not repeat the main one.
        float height = summit_at(at, {middle, depth * 0.5f}, {wide, depth * 0.47f}, tall, seed);
        height = glm::max(height, summit_at(at, {width * 0.22f, depth * 0.66f}, {width * 0.24f, depth * 0.3f},
                                            tall * 0.5f, seed + 2));
        return glm::max(height, summit_at(at, {width * 0.79f, depth * 0.66f}, {width * 0.22f, depth * 0.3f},
                                          tall * 0.46f, seed + 3));
    };
    const float snow_line = plot.width > 2 ? 0.56f : 0.62f;
    Picture picture = picture_of(size, above, heights, [&](const Spot& spot, float steps) {
        // At a width of 3 the snow starts around 0.56 of 122, about 68, and at 2 around 0.62 of
        // 80, about 50; the noise makes the line uneven. Foothills get none.
        const bool snow = !low && spot.height > tall * snow_line + 0.09f * tall * noise(spot.at / 8.0f, 64, seed);
        if (low)
            return grassy(spot, steps,
                          spot.height > tall * 0.62f ? glm::mix(colours[0], colours[2], 0.3f)
                                                     : toned(colours[2], -0.5f));
        const bool foot = spot.height < tall * 0.14f + 4 * noise(spot.at / 9.0f, 64, 3);
        // The cap at 0.4 keeps lit snow from becoming too bright, while shaded snow may still go
        // darker.
        if (snow) return toned(colours[1], glm::min(steps, 0.4f) * 0.75f);
        return toned(foot ? glm::mix(colours[0], colours[2], 0.65f) : colours[0], steps * 0.9f);
    });
    // No Board is used here: the picture is made in the plot's own size, so there is nothing to
    // scale.
    return {picture, Picture(size.x, size.y), {}, {0, above ? -1 : 0}};
}

} // namespace

Crafts far_places()
{
    // The names stand in the order in which the painter reads `colours`: for far-village,
    // colours[1] is "roofs". Nothing here checks this, so a name added or moved has to be matched
    // in the painter. No separate shadow is asked for, as Board::lay has already drawn it into the
    // picture.
    const auto place = [](auto paint, std::vector<std::string> colours) {
        return Craft{.paint = paint,
                     .colours = colours,
                     .spread = Craft::Spread::whole,
                     .shadow = Craft::Shadow::none,
                     .walk = Walk::open};
    };
    // The mouths of the harbours take no colours from outside, so none are named, and `walk` is
    // unchanged where `place` has it open.
    const auto on_water = [](auto paint) {
        return Craft{.paint = paint,
                     .spread = Craft::Spread::whole,
                     .shadow = Craft::Shadow::none,
                     .walk = Walk::unchanged};
    };
    // Painters that come in several kinds appear once for each template argument. far-peak is
    // written out because it names no `walk` and so keeps the default of Craft.
    return {
        {"far-village", place(paint_village, {"walls", "roofs", "ground"})},
        {"far-oasis", place(paint_oasis, {"walls", "cloth", "more-cloth"})},
        {"far-harbour", place(paint_harbour<false>, {"walls", "roofs", "sails", "quay"})},
        {"far-eastern-harbour", place(paint_harbour<true>, {"walls", "roofs", "sails", "quay"})},
        {"harbour-mouth", on_water(paint_harbour_mouth<false>)},
        {"eastern-harbour-mouth", on_water(paint_harbour_mouth<true>)},
        {"far-storehouses", place(paint_storehouses, {"walls", "roofs", "ground"})},
        {"spring-capital", place(paint_capital<in_spring>, {"walls", "roofs", "houses", "ground"})},
        {"summer-capital", place(paint_capital<in_summer>, {"walls", "roofs", "houses", "ground"})},
        {"autumn-capital", place(paint_capital<in_autumn>, {"walls", "roofs", "houses", "ground"})},
        {"winter-capital", place(paint_capital<in_winter>, {"walls", "roofs", "houses", "ground"})},
        {"far-headquarters", place(paint_headquarters, {"walls", "roofs", "ground"})},
        {"far-temple", place(paint_temple, {"stone", "roof", "ground"})},
        {"far-hut", place(paint_hut, {"walls", "roof", "ground"})},
        {"twin-hills", place(paint_twin_hills, {"grass", "path"})},
        {"grave-hill", place(paint_grave_hill, {"grass", "stone"})},
        {"far-cave", place(paint_cave, {"rock"})},
        {"far-pass", place(paint_pass, {"rock", "road"})},
        {"desert-gate", place(paint_gate<desert>, {"stone", "road"})},
        {"wood-gate", place(paint_gate<wood>, {"leaf", "road"})},
        {"snow-gate", place(paint_gate<snowfield>, {"stone", "road"})},
        {"tide-gate", place(paint_tide_gate, {"posts", "sand"})},
        {"far-gorge", place(paint_gorge, {"rock", "grass"})},
        {"far-fortress", place(paint_fortress, {"rock", "walls", "roofs"})},
        {"stopped-time", place(paint_stopped_time, {"glass", "ground"})},
        {"dragon-mountain", place(paint_dragon_mountain, {"rock", "snow"})},
        {"far-stage", place(paint_stage, {"stone", "floor"})},
        {"far-ruin", place(paint_ruin, {"stone", "ground"})},
        {"far-tree", place(paint_great_tree, {"leaf", "bark"})},
        {"far-tower", place(paint_far_tower, {"stone", "roof"})},
        {"far-peak",
         {.paint = paint_peak,
          .colours = {"rock", "cap", "foot"},
          .spread = Craft::Spread::whole,
          .shadow = Craft::Shadow::none}},
    };
}
