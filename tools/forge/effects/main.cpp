// Makes the effects by their numbers, their pictures, and the table that says which effect belongs to which skill.
#include "chains.h"
#include "colours.h"
#include "pictures.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <span>
#include <sstream>
#include <toml++/toml.h>

namespace fs = std::filesystem;

namespace {

// Builds the error and leaves the throwing to the caller. A parsed node remembers its file and
// line, but one that this program puts in later does not, so a node has to be checked before it is
// replaced.
std::runtime_error mistake(const toml::node& node, const std::string& text)
{
    const toml::source_region& place = node.source();
    return std::runtime_error((place.path ? *place.path : "") + ':' + std::to_string(place.begin.line) + ": " + text);
}

// "0-6 84" are the numbers 0 to 6 and 84.
std::vector<int> numbers_of(const toml::node& list)
{
    std::vector<int> numbers;
    // A value that is not a string, such as a bare 84, reads as empty here and is reported below
    // as a family without numbers.
    std::istringstream words(list.value_or(std::string()));
    for (std::string word; words >> word;) {
        int first = 0, last = 0;
        // The result is 2 for "0-6" and 1 for "84", where last is still 0 and must not serve as
        // the end. Both ends belong to the range; a reversed one such as "6-0" adds nothing.
        const int read = std::sscanf(word.c_str(), "%d-%d", &first, &last);
        if (read < 1) throw mistake(list, "no number: " + word);
        for (int number = first; number <= (read == 2 ? last : first); ++number) numbers.push_back(number);
    }
    // write_families takes the front of this list, so an empty one must not get through.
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
    // "gold 0.5" gives 0.5 * 255 = 127.5, cut to 127, and so ends in 7F. The masks hold each part
    // to two digits, so the nine characters and the closing zero just fit into hex.
    std::snprintf(hex, sizeof hex, "#%02X%02X%02X%02X", red & 255, green & 255, blue & 255, int(covers * 255) & 255);
    return hex;
}

// The tables are written out whole, so a misspelt key would otherwise travel unnoticed into the
// output. The values are not looked at here.
void check_words(const toml::table& table, std::span<const std::string_view> known)
{
    for (const auto& [key, value] : table)
        if (std::ranges::find(known, key.str()) == known.end())
            throw mistake(value, "unknown word " + std::string(key.str()));
}

// Checks an emitter and rewrites it in place. A missing picture reads as an empty name, which the
// table of pictures does not hold, so it is reported as well. Run this once per emitter: a second
// pass would look for a picture whose name already begins with "efe/".
void check_emitter(toml::table& emitter, const Colours& colours)
{
    static constexpr std::string_view known[] = {
        "picture", "glow",    "for",  "rate",  "burst",   "life", "speed",   "size",      "spin",
        "box",     "ring",    "turn", "grow",  "from",    "to",   "outward", "direction", "gravity",
        "spread",  "stretch", "drag", "swirl", "fade_in", "flat", "hold",    "place"};
    check_words(emitter, known);
    const std::string picture = emitter["picture"].value_or(std::string());
    if (!has_picture(picture)) throw mistake(emitter, "no picture named " + picture);
    emitter.insert_or_assign("picture", "efe/" + picture);
    for (const char* key : {"from", "to"}) {
        if (!emitter.contains(key)) throw mistake(emitter, std::string("no colour ") + key);
        emitter.insert_or_assign(key, colour_of(*emitter.get(key), colours));
    }
}

// All sprays go into one file, by name, with their colours as numbers.
toml::table write_sprays(toml::table sprays, const Colours& colours, const fs::path& path)
{
    // The emitters are changed inside this function's own copy, so the table that is written and
    // the one returned both hold the finished form. write_families needs the returned one to look
    // up sprays by name.
    for (auto&& [name, spray] : sprays)
        for (toml::node& emitter : *(*spray.as_table())["emitters"].as_array())
            check_emitter(*emitter.as_table(), colours);
    std::ofstream(path) << sprays << '\n';
    return sprays;
}

// Sounds by what their list calls them: "se_35 -16 fire : noise ..." is the fire, sound 52.
std::map<std::string, int> read_sounds(const fs::path& list)
{
    constexpr int before_the_effects = 17;
    std::map<std::string, int> sounds;
    std::ifstream in(list);
    for (std::string line; std::getline(in, line);) {
        int number = 0, loudness = 0, read = 0;
        // %n does not count in the result, so 2 means that both numbers were found; other lines
        // are passed over. read is then the start of the name, 10 in "se_35 -16 fire : noise".
        if (std::sscanf(line.c_str(), "se_%d %d %n", &number, &loudness, &read) != 2) continue;
        // In that line " :" stands at 14, which leaves the four letters from 10 on. Without the
        // mark, substr runs to the end of the line.
        std::string name = line.substr(std::size_t(read), line.find(" :") - std::size_t(read));
        if (name.starts_with("* ")) name.erase(0, 2);
        // If a name comes twice, the later line wins.
        sounds[name] = number + before_the_effects;
    }
    return sounds;
}

// Names that a step may give to its word; a word that is not here takes any.
const std::map<std::string_view, std::vector<std::string_view>> known_names{
    {"place",
     {"rank", "lane", "stage", "side", "other side", "two ranks", "two lanes", "square", "two cells across",
      "two cells deep", "cell", "there"}},
    {"on", {"target", "ground", "head", "weapon", "actor", "hand", "victim", "all", "sky", "panels"}},
    {"from", {"target", "ground", "head", "weapon", "actor", "hand", "victim", "all"}},
    {"camera", {"hit", "near", "far", "shake"}},
    {"target", {"back", "up", "shake", "spin", "squash", "swell", "flash", "lean"}},
    {"actor",
     {"back", "up", "shake", "spin", "squash", "swell", "flash", "lean", "home", "at the target", "behind the target",
      "above the target", "one step ahead", "in the middle"}},
};

// Looks at strings alone: a word that is absent or holds a number passes. It serves families, for
// their place, as well as steps.
void check_names(const toml::table& table)
{
    for (const auto& [word, names] : known_names)
        if (const auto name = table[word].value<std::string>(); name && std::ranges::find(names, *name) == names.end())
            throw mistake(table, "no " + std::string(word) + " named " + *name);
}

// Checks a step against the sprays and sounds read before, and rewrites it in place: the sound's
// name becomes its number and the light becomes #RRGGBBAA.
void check_step(toml::table& step, const toml::table& sprays, const Colours& colours,
                const std::map<std::string, int>& sounds)
{
    static constexpr std::string_view known[] = {"at",    "for",   "spray",   "on",    "from",   "size",
                                                 "light", "power", "flicker", "actor", "target", "camera",
                                                 "pace",  "sound", "motion",  "sign"};
    check_words(step, known);
    check_names(step);
    for (const char* lasting : {"light", "actor", "target", "camera", "pace"})
        if (step.contains(lasting) && !step.contains("for"))
            throw mistake(step, std::string(lasting) + " for how long?");
    if (const auto spray = step["spray"].value<std::string>(); spray && !sprays.contains(*spray))
        throw mistake(step, "no spray named " + *spray);
    if (const auto name = step["sound"].value<std::string>()) {
        if (!sounds.contains(*name)) throw mistake(step, "no sound named " + *name);
        step.insert_or_assign("sound", sounds.at(*name));
    }
    if (step.contains("light")) step.insert_or_assign("light", colour_of(*step.get("light"), colours));
}

// All families go into one file, with their numbers.
Families write_families(const fs::path& sources, const toml::table& sprays, const Colours& colours,
                        const std::map<std::string, int>& sounds, const fs::path& path)
{
    // made and taken span all five files, so names and numbers must be unique across them. The
    // files end up one after another in a single TOML document, where the same table could not be
    // defined twice.
    Families made;
    std::map<int, std::string> taken;
    std::ofstream out(path);
    for (const char* file : {"strikes", "magic", "manners", "healing", "prizes"}) {
        toml::table families = toml::parse_file((sources / (std::string(file) + ".toml")).string());
        for (auto&& [key, value] : families) {
            const std::string name(key.str());
            toml::table& family = *value.as_table();
            static constexpr std::string_view known[] = {"numbers", "seconds", "hit",  "place",
                                                         "helps",   "skills",  "steps"};
            check_words(family, known);
            check_names(family);
            if (!family.contains("numbers") || !family.contains("steps"))
                throw mistake(value, name + " has no numbers or no steps");
            const std::vector<int> numbers = numbers_of(*family.get("numbers"));
            for (toml::node& step : *family["steps"].as_array()) check_step(*step.as_table(), sprays, colours, sounds);
            // The first number listed stands for the family in the chains, so their order matters.
            // The mere presence of "place", whatever it says, makes the effect one for all
            // targets.
            Family own{numbers.front(), family["hit"].value_or(0.3), family.contains("place"), {}};
            if (family.contains("skills")) own.skills = numbers_of(*family.get("skills"));
            if (!made.emplace(name, own).second) throw mistake(value, "a second " + name);
            toml::array all;
            for (const int number : numbers) {
                // This also catches a number listed twice in one family, as in "0-6 3". emplace
                // keeps the first owner, so the message can name it.
                if (const auto [other, is_new] = taken.emplace(number, name); !is_new)
                    throw mistake(value, std::to_string(number) + " belongs to " + other->second + " already");
                all.push_back(number);
            }
            family.insert_or_assign("numbers", all);
            // Both are kept in own, from which write_chains takes them, so the written table can
            // do without.
            for (const char* ours : {"hit", "skills"}) family.erase(ours);
        }
        out << families << '\n';
    }
    return made;
}

}

int main(int count, char** words)
try {
    // Five arguments and the program's own name.
    if (count != 6) {
        std::cerr << "usage: forge-effects PALETTE DYES EFFECTS SOUNDS OUTPUT\n";
        return 2;
    }
    Colours colours;
    // The second file replaces colours of the same name from the first.
    for (const char* file : {words[1], words[2]})
        for (const auto& [name, rgb] : read_colours(file)) colours[name] = rgb;
    const fs::path folder = fs::path(words[5]) / "efe";
    // Opening a file for writing does not create its folder, so this must come before the first
    // output.
    fs::create_directories(folder);
    paint_pictures(folder);
    const fs::path sources = words[3];
    const toml::table sprays =
        write_sprays(toml::parse_file((sources / "sprays.toml").string()), colours, folder / "sprays.toml");
    // The inner call ends first, as the chains need the numbers of the finished families. Those in
    // turn need the sprays from above, to which their steps refer by name.
    write_chains(write_families(sources, sprays, colours, read_sounds(words[4]), folder / "families.toml"),
                 folder / "work.toml");
} catch (const toml::parse_error& error) {
    // A parse_error is also a std::exception, so its handler has to come first. Streaming it adds
    // the place of the error, which what() leaves out.
    std::cerr << "forge-effects: " << error << '\n';
    return 1;
} catch (const std::exception& error) {
    std::cerr << "forge-effects: " << error.what() << '\n';
    return 1;
}
