// Makes the templates of the effects, their pictures, and the table that says which effect belongs to which skill.
#include "colours.h"
#include "drawing.h"

#include "data/skills.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>
#include <toml++/toml.h>

namespace fs = std::filesystem;
using glm::vec2;

namespace {

std::runtime_error mistake(const toml::node& node, const std::string& text)
{
    const toml::source_region& place = node.source();
    return std::runtime_error((place.path ? *place.path : "") + ':' + std::to_string(place.begin.line) + ": " + text);
}

// Every picture is white, so that the particles bring their own colours; it fills the circle of radius 1.
using Paint = void (*)(Drawing&);
constexpr Colour white{1, 1, 1}, shade{0.72f, 0.74f, 0.82f};

Shape star()
{
    std::vector<Knot> knots;
    for (int i = 0; i < 8; ++i) {
        const float angle = 0.785398f * float(i), reach = i % 2 ? 0.22f : 0.95f;
        knots.push_back(corner(std::sin(angle) * reach, -std::cos(angle) * reach));
    }
    return Shape::area(knots);
}

const std::map<std::string, Paint> pictures{
    {"spark",
     [](Drawing& d) {
         d.glow({0, 0}, 1, 1, white, 0.8f);
         d.glow({0, 0}, 0.45f, 0.45f, white, 1);
     }},
    {"star",
     [](Drawing& d) {
         d.glow({0, 0}, 0.9f, 0.9f, white, 0.35f);
         d.fill(star(), white);
     }},
    {"ring",
     [](Drawing& d) {
         d.stroke(Shape::ellipse({0, 0}, 0.8f, 0.8f), white, 0.10f);
         d.stroke(Shape::ellipse({0, 0}, 0.8f, 0.8f), white, 0.28f, 0.3f);
     }},
    {"arc",
     [](Drawing& d) {
         const Shape cut = Shape({-0.9f, 0.5f}).curve_to({-0.5f, -0.7f}, {0.5f, -0.9f}, {0.95f, -0.3f});
         d.brush(cut, white, 0.34f, 0.6f);
     }},
    {"flame",
     [](Drawing& d) {
         d.glow({0, 0.3f}, 0.7f, 0.7f, white, 0.6f);
         d.fill(Shape::area({corner(0.05f, -0.95f), {0.5f, 0.1f}, {0.35f, 0.75f}, {-0.35f, 0.75f}, {-0.5f, 0.15f}}),
                white, 0.9f);
     }},
    {"drop",
     [](Drawing& d) {
         d.fill(Shape::area({corner(0, -0.95f), {0.55f, 0.3f}, {0, 0.85f}, {-0.55f, 0.3f}}), white);
         d.fill(Shape::ellipse({0.15f, 0.35f}, 0.2f, 0.26f), shade, 0.7f);
     }},
    {"leaf",
     [](Drawing& d) {
         d.fill(Shape::area({corner(0, -0.95f), {0.5f, -0.1f}, corner(0, 0.9f), {-0.5f, -0.1f}}), white);
         d.stroke(Shape::line({{0, -0.7f}, {0, 0.9f}}), shade, 0.1f);
     }},
    {"feather",
     [](Drawing& d) {
         d.fill(Shape::area({corner(0.1f, -0.95f), {0.32f, 0}, corner(0, 0.6f), {-0.3f, 0}}), white);
         d.stroke(Shape::line({{0.05f, -0.6f}, {0, 0.95f}}), shade, 0.08f);
     }},
    {"stone",
     [](Drawing& d) {
         d.fill(Shape::area({corner(-0.8f, 0.3f), corner(-0.4f, -0.7f), corner(0.4f, -0.8f), corner(0.85f, 0),
                             corner(0.4f, 0.75f), corner(-0.5f, 0.7f)}),
                white);
         d.fill(Shape::area({corner(0.85f, 0), corner(0.4f, 0.75f), corner(-0.5f, 0.7f), corner(0.2f, 0.2f)}), shade);
     }},
    {"smoke",
     [](Drawing& d) {
         for (const vec2 at : {vec2(-0.3f, 0.15f), vec2(0.3f, 0.2f), vec2(0, -0.25f)})
             d.glow(at, 0.6f, 0.6f, white, 0.7f);
     }},
    {"cross",
     [](Drawing& d) {
         d.glow({0, 0}, 0.95f, 0.95f, white, 0.4f);
         d.stroke(Shape::line({{0, -0.7f}, {0, 0.7f}}), white, 0.38f);
         d.stroke(Shape::line({{-0.7f, 0}, {0.7f, 0}}), white, 0.38f);
     }},
    {"arrow",
     [](Drawing& d) {
         d.fill(Shape::area({corner(0, -0.9f), corner(0.75f, 0), corner(0.3f, 0), corner(0.3f, 0.85f),
                             corner(-0.3f, 0.85f), corner(-0.3f, 0), corner(-0.75f, 0)}),
                white);
     }},
};

void paint_pictures(const fs::path& folder)
{
    constexpr int size = 64;
    for (const auto& [name, paint] : pictures) {
        Drawing drawing(size, size, size / 2);
        drawing.move_origin(1, 1);
        paint(drawing);
        save_png(drawing.image(), folder / (name + ".png"));
    }
}

// "0-6 84" are the numbers 0 to 6 and 84.
std::vector<int> numbers_of(const toml::node& list)
{
    std::vector<int> numbers;
    std::istringstream words(list.value_or(std::string()));
    for (std::string word; words >> word;) {
        int first = 0, last = 0;
        const int read = std::sscanf(word.c_str(), "%d-%d", &first, &last);
        if (read < 1) throw mistake(list, "no number: " + word);
        for (int number = first; number <= (read == 2 ? last : first); ++number) numbers.push_back(number);
    }
    if (numbers.empty()) throw mistake(list, "a family without numbers");
    return numbers;
}

using Colours = std::map<std::string, std::array<int, 3>>;

// "gold 0.5", a colour and how much it covers, becomes #RRGGBBAA.
std::string colour_of(const toml::node& node, const Colours& colours)
{
    std::istringstream words(node.value_or(std::string()));
    std::string name;
    float covers;
    words >> name;
    if (!(words >> covers)) covers = 1;
    const auto found = colours.find(name);
    if (found == colours.end()) throw mistake(node, "the palettes have no colour named " + name);
    const auto [red, green, blue] = found->second;
    char hex[10];
    std::snprintf(hex, sizeof hex, "#%02X%02X%02X%02X", red & 255, green & 255, blue & 255, int(covers * 255) & 255);
    return hex;
}

void check_emitter(toml::table& emitter, const Colours& colours)
{
    static constexpr std::string_view known[] = {"picture", "glow", "for",       "rate",    "burst", "life",
                                                 "speed",   "size", "spin",      "box",     "turn",  "grow",
                                                 "from",    "to",   "direction", "gravity", "spread"};
    for (const auto& [key, value] : emitter)
        if (std::ranges::find(known, key.str()) == std::end(known))
            throw mistake(value, "unknown word " + std::string(key.str()));
    const std::string picture = emitter["picture"].value_or(std::string());
    if (!pictures.contains(picture)) throw mistake(emitter, "no picture named " + picture);
    emitter.insert_or_assign("picture", "efe/" + picture);
    for (const char* key : {"from", "to"}) {
        if (!emitter.contains(key)) throw mistake(emitter, std::string("no colour ") + key);
        emitter.insert_or_assign(key, colour_of(*emitter.get(key), colours));
    }
}

// Writes one template for each number and answers the first number of each family.
std::map<std::string, int> write_templates(toml::table families, const Colours& colours, const fs::path& folder)
{
    std::map<std::string, int> first;
    std::map<int, std::string> taken;
    for (auto&& [key, value] : families) {
        const std::string name(key.str());
        toml::table& family = *value.as_table();
        if (!family.contains("numbers")) throw mistake(value, name + " has no numbers");
        const std::vector<int> numbers = numbers_of(*family.get("numbers"));
        for (const int number : numbers)
            if (const auto [other, is_new] = taken.emplace(number, name); !is_new)
                throw mistake(value, std::to_string(number) + " belongs to " + other->second + " already");
        family.erase("numbers");
        for (toml::node& emitter : *family["emitters"].as_array()) check_emitter(*emitter.as_table(), colours);
        first[name] = numbers.front();
        for (const int number : numbers) {
            char file[32];
            std::snprintf(file, sizeof file, "ef%03d.toml", number);
            std::ofstream(folder / file) << family << '\n';
        }
    }
    return first;
}

const char* family_of(const Skill& skill)
{
    switch (skill.type) {
    case skill_type::passive: return nullptr;
    case skill_type::heal: return "heal";
    case skill_type::support: return "support";
    case skill_type::hindrance: return "hindrance";
    default: break;
    }
    static constexpr std::pair<int, const char*> by_element[] = {
        {skill_element::fire, "fire"},    {skill_element::water, "water"}, {skill_element::wood, "wood"},
        {skill_element::rock, "rock"},    {skill_element::slash, "slash"}, {skill_element::shoot, "shoot"},
        {skill_element::strike, "strike"}};
    for (const auto& [element, family] : by_element)
        if (skill.element & element) return family;
    return "magic";
}

// For each skill: its chain of effects with their delays in hundredths of a second, and the frames until the first hit
// counts and from hit to hit.
void write_skills(const std::map<std::string, int>& first, const fs::path& path)
{
    std::ofstream out(path);
    for (std::size_t id = 0; id < skill_data_tbl.size(); ++id)
        if (const char* family = family_of(skill_data_tbl[id]))
            out << "[skills." << id << "]\nchain = [[" << first.at(family) << ", 0]]\ndamage = [18, 10]\n";
    out << "[items.default]\nchain = [[" << first.at("heal") << ", 0]]\ndamage = [18, 10]\n";
}

}

int main(int count, char** words)
try {
    if (count != 5) {
        std::cerr << "usage: forge-effects PALETTE DYES EFFECTS OUTPUT\n";
        return 2;
    }
    Colours colours;
    for (const char* file : {words[1], words[2]})
        for (const auto& [name, rgb] : read_colours(file)) colours[name] = rgb;
    const fs::path folder = fs::path(words[4]) / "efe";
    fs::create_directories(folder);
    paint_pictures(folder);
    write_skills(write_templates(toml::parse_file(std::string(words[3]) + "/families.toml"), colours, folder),
                 folder / "work.toml");
} catch (const toml::parse_error& error) {
    std::cerr << "forge-effects: " << error << '\n';
    return 1;
} catch (const std::exception& error) {
    std::cerr << "forge-effects: " << error.what() << '\n';
    return 1;
}
