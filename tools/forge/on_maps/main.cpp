// The figures of single scenes on maps: the foes of set battles as they look in battle, people in poses of their own.
// forge-on-maps LIST PALETTE DYES OUTPUT CAST... CREATURES
#include "data/enemies.h"
#include "data/figures.h"
#include "pack.h"
#include "people.h"
#include "props.h"
#include "stage.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iomanip>
#include <iostream>
#include <numeric>
#include <sstream>

namespace fs = std::filesystem;

namespace {

// Degrees by which the view looks down on monsters and on people who stand or kneel. Those who lie
// are seen from 62 instead.
constexpr float pitch = 18;

std::vector<uint8_t> bytes_of(const fs::path& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("cannot read " + path.string());
    return {std::istreambuf_iterator<char>(file), {}};
}

// What is left when the empty border goes; figures keep their middle.
Image trimmed(const Image& image, int middle)
{
    // Pixels with an alpha of 20 or less count as empty. half is the farthest reach to either
    // side: with the middle at 50 and pixels from 40 to 55 it is 10, not 6, so the middle stays in
    // the middle.
    int top = image.height, bottom = 0, half = 0;
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x)
            if (image.at(x, y).a > 20) {
                top = std::min(top, y);
                bottom = std::max(bottom, y + 1);
                half = std::max({half, middle - x, x + 1 - middle});
            }
    // No result is narrower than 60 or lower than 20.
    half = std::max(half, 30);
    Image result(2 * half, std::max(bottom - top, 20));
    for (int y = 0; y < result.height; ++y)
        for (int x = 0; x < result.width; ++x) {
            const int from = middle - half + x;
            // Widening can reach past the old image; those pixels stay as the new image has them.
            if (from >= 0 && from < image.width) result.at(x, y) = image.at(from, top + y);
        }
    return result;
}

// Paints an ellipse behind the feet, within the image as it is. It needs a trimmed figure, whose
// lowest pixels lie at the bottom edge.
void add_shadow(Image& image)
{
    const float y = float(image.height) - 6, half = float(image.width) * 0.42f, deep = half * 0.28f;
    for (int row = 0; row < image.height; ++row)
        for (int x = 0; x < image.width; ++x) {
            const glm::vec2 from{(float(x) + 0.5f - float(image.width) / 2) / half, (float(row) + 0.5f - y) / deep};
            // Full strength 110 up to 60% of the radius, then fading to nothing at the rim.
            const float dark = 110 * (1 - glm::smoothstep(0.6f, 1.0f, glm::length(from)));
            Image::Pixel& pixel = image.at(x, row);
            // Opaque pixels hide the shadow entirely and keep their colour.
            if (dark < 1 || pixel.a == 255) continue;
            // The figure lies over the shadow. Dividing by the joint alpha keeps the colour
            // unweighted: an empty pixel takes the pure shadow colour and an alpha of about 110.
            const float own = pixel.a / 255.0f, all = own + (1 - own) * dark / 255;
            const auto mixed = [&](float colour, float shadow) {
                return uint8_t((colour * own + shadow * (1 - own) * dark / 255) / all);
            };
            pixel = {mixed(pixel.r, 42), mixed(pixel.g, 34), mixed(pixel.b, 58), uint8_t(255 * all)};
        }
}

// The height is in pixels and measures the monster as the tilted view shows it, depth included.
Image monster(const fs::path& creatures, int number, int height)
{
    const Monster& looks = monster_data(number);
    std::ostringstream name;
    // Model 7 in colour 2 reads mon07.glb and mon07p2.png. Without that picture the figure keeps
    // the texture it came with.
    name << "mon" << std::setw(2) << std::setfill('0') << looks.model();
    GlbFigure figure = read_glb(bytes_of(creatures / (name.str() + ".glb")));
    const fs::path colours = creatures / "texture" / (name.str() + "p" + std::to_string(looks.colour()) + ".png");
    if (fs::exists(colours)) figure.texture = load_png(colours);
    constexpr float turn = -16;
    // Measured with the same pose and turn as it is drawn below, or the scale would not fit.
    const auto [low, high] = figure.bounds("idle", 0, turn);
    // Looking down makes depth add to the height: 2 units tall and 1 deep fill about 2.31, so 100
    // pixels give a scale of about 43.
    const float deep = (high.z - low.z) * std::sin(glm::radians(pitch)),
                scale = float(height) / (high.y - low.y + deep);
    // Twice the longer side, so that the model's origin and not the centre of its outline is the
    // middle that trimmed keeps.
    const int width = int(std::max(-low.x, high.x) * 2 * scale) + 40;
    Stage stage(width, height * 2, scale, {float(width) / 2, float(height) * 1.5f}, pitch, 1.1f);
    stage.draw(figure, "idle", 0, {0, 0, 0}, turn);
    return trimmed(stage.picture(), width / 2);
}

// The head comes to the left.
Image on_its_side(const Image& figure)
{
    // A quarter turn swaps the sides: 60 by 90 becomes 90 by 60, and the figure's right edge
    // becomes the top row.
    Image lying(figure.height, figure.width);
    for (int y = 0; y < lying.height; ++y)
        for (int x = 0; x < lying.width; ++x) lying.at(x, y) = figure.at(figure.width - 1 - y, x);
    return trimmed(lying, lying.width / 2);
}

Image under_blanket(const Image& figure)
{
    Image bed = figure;
    // The blanket covers the lower 42%. At a height of 100, row 58 is outline, 59 to 63 are the
    // pale turned-down sheet, blue follows to 98, and 99 is outline again.
    const int top = figure.height * 58 / 100, middle = figure.width / 2;
    for (int y = top; y < bed.height; ++y)
        for (int x = middle - 22; x < middle + 22; ++x) {
            if (x < 0 || x >= bed.width) continue;
            const bool edge = x == middle - 22 || x == middle + 21 || y == bed.height - 1 || y == top;
            const float fold = std::sin(float(x) / 4.5f) * 0.06f, light = y < top + 6 ? 1.28f : 1 + fold;
            const glm::vec3 cloth = edge          ? glm::vec3(52, 50, 82)
                                    : y < top + 6 ? glm::vec3(242, 236, 222)
                                                  : glm::min(glm::vec3(96, 134, 186) * light, 255.0f);
            bed.at(x, y) = {uint8_t(cloth.x), uint8_t(cloth.y), uint8_t(cloth.z), 255};
        }
    return bed;
}

// Every pose starts from the person's own standing one and changes only the bones it needs.
// "asleep" and "in-bed" share the lying picture and differ in what is done to it afterwards.
Image person(const People& people, const std::string& name, const std::string& pose, float size)
{
    const Recipe& recipe = people.recipe(name);
    Pose stance = standing(recipe, false);
    if (pose == "asleep" || pose == "in-bed") { // on the back, the head away from us
        stance[Bone::Body].x = -90;
        stance[Bone::Head] = {4, 8, 0};
        stance[Bone::ArmL] = {0, 0, 14};
        stance[Bone::ArmR] = {0, 0, -14};
        stance[Bone::Cape].x = -6;
        const Image lying = people.person(name, size, 0, stance, 62, true);
        const Image seen = trimmed(lying, lying.width / 2);
        return pose == "asleep" ? on_its_side(seen) : under_blanket(seen);
    }
    if (pose == "kneels") {
        stance.shift = {0, -5, 0};
        stance[Bone::LegL].x = -74, stance[Bone::LegR].x = -10;
        stance[Bone::ShinL].x = 86, stance[Bone::ShinR].x = 92;
        stance[Bone::Head].x = 14;
    } else if (pose != "stands") {
        throw std::runtime_error("nobody knows the pose " + pose);
    }
    const Image figure = people.person(name, size, pose == "kneels" ? 28.0f : 0.0f, stance, pitch);
    return trimmed(figure, figure.width / 2);
}

} // namespace

int main(int count, char** words)
try {
    if (count < 7) {
        std::cerr << "usage: forge-on-maps LIST PALETTE DYES OUTPUT CAST... CREATURES\n";
        return 2;
    }
    // All words between OUTPUT and the last are cast files; seven words in all leave room for
    // exactly one.
    const People people(words[2], words[3], {words + 5, words + count - 1});
    const fs::path output = words[4], creatures = words[count - 1];
    fs::create_directories(output);

    std::vector<Image> figures;
    std::ifstream list(words[1]);
    if (!list) throw std::runtime_error(std::string("cannot read ") + words[1]);
    for (std::string line; std::getline(list, line);) {
        std::istringstream parts(line.substr(0, line.find("//")));
        std::string name, kind, who;
        if (!(parts >> name >> kind >> who)) continue;
        if (kind == "monster") {
            int height;
            parts >> height;
            figures.push_back(monster(creatures, std::stoi(who), height));
        } else if (kind == "prop") {
            // Props are drawn as they should appear and skip the shadow below.
            figures.push_back(prop(people.palette(), who));
            continue;
        } else {
            std::string pose = "stands";
            float size = 1.04f;
            // Both may be absent: reading at the end of the line leaves the defaults alone.
            parts >> pose >> size;
            figures.push_back(person(people, who, pose, size));
        }
        // Whoever lies in a bed casts nothing on the floor.
        if (line.find("in-bed") == line.npos) add_shadow(figures.back());
    }
    if (figures.size() > story_things) throw std::runtime_error("more figures than the game has room for");

    std::vector<size_t> order(figures.size());
    std::iota(order.begin(), order.end(), 0);
    // Tallest first packs tighter. Only the order of packing changes: places are stored by the
    // figure's index, so the cuts keep the order of the list.
    std::ranges::stable_sort(order, std::greater{}, [&](size_t i) { return figures[i].height; });
    std::vector<Packer::Place> places(figures.size());
    constexpr int width = 1024;
    Packer packer(width);
    // One pixel of space on each side keeps neighbours apart; the + 1 below steps over it.
    for (const size_t i : order) places[i] = packer.place(figures[i].width + 2, figures[i].height + 2);
    Image sheet(width, packer.height());
    const std::string name = output / ("set1_0" + std::to_string(story_sheet));
    std::ofstream cuts(name + ".cuts");
    for (size_t i = 0; i < figures.size(); ++i) {
        const int x = places[i].x + 1, y = places[i].y + 1;
        sheet.paste(figures[i], x, y);
        // Line i belongs to the i-th figure of the list, so moving a line there moves the cut as
        // well.
        cuts << x << ' ' << y << ' ' << figures[i].width << ' ' << figures[i].height << '\n';
    }
    save_png(sheet, name + ".png");
} catch (const std::exception& error) {
    std::cerr << "forge-on-maps: " << error.what() << '\n';
    return 1;
}
