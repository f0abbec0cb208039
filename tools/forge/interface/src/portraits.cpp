#include "portraits.h"

#include "sheet.h"

#include <algorithm>
#include <array>
#include <fstream>
#include <sstream>

namespace {

using Parts = std::map<std::string, PortraitPart>;

constexpr std::array kEyes{"neutral",   "smile", "happy",  "closed", "angry", "resolute", "sad",     "worried",
                           "surprised", "wink",  "sleepy", "aside",  "down",  "tearful",  "squeezed"};
constexpr std::array kMouths{"neutral", "smile", "laugh", "grin",  "talk",  "speak", "oh",  "sad",
                             "pout",    "stern", "shout", "teeth", "smirk", "cat",   "wavy"};

struct Place {
    int x, y;
};

// Patterns 1 to 52 behind the figure: eyes, mouths, blushing eyes, three more eyes and mouths
std::vector<std::string> expressions()
{
    std::vector<std::string> names;
    const auto add = [&](const auto& looks, const std::string& before, const std::string& after = "") {
        for (const char* look : looks) names.push_back(before + look + after);
    };
    add(kEyes, "eyes-");
    add(kMouths, "mouth-");
    add(std::array{"neutral"}, "eyes-", "+blush-rosy");
    add(kEyes, "eyes-", "+blush-rosy");
    add(std::array{"neutral", "happy", "angry"}, "eyes-");
    add(std::array{"neutral", "laugh", "shout"}, "mouth-");
    return names;
}

// A part, or two on top of each other, in a picture whose corner lies at `place` of the figure
Picture at_place(const Parts& parts, const std::string& names, Place place, Place move)
{
    std::vector<const PortraitPart*> worn;
    std::istringstream words(names);
    int right = 1, bottom = 1;
    for (std::string name; std::getline(words, name, '+');) {
        const PortraitPart& part = *worn.emplace_back(&parts.at(name));
        right = std::max(right, part.left + move.x - place.x + part.picture.width);
        bottom = std::max(bottom, part.top + move.y - place.y + part.picture.height);
    }
    Picture picture(right, bottom);
    for (const PortraitPart* part : worn)
        lay_over(part->picture, part->left + move.x - place.x, part->top + move.y - place.y, picture);
    return picture;
}

void write_portrait(const Parts& parts, Place eyes, Place mouth, const std::filesystem::path& output)
{
    // The figure moves until all its parts lie to the right of and below their places.
    Place move{0, 0};
    for (const auto& [name, part] : parts) {
        if (!name.starts_with("eyes-") && !name.starts_with("mouth-") && name != "blush-rosy") continue;
        const Place place = name.starts_with("mouth-") ? mouth : eyes;
        move = {std::max(move.x, place.x - part.left), std::max(move.y, place.y - part.top)};
    }
    const Picture& figure = parts.at("figure").picture;
    std::vector<Picture> pictures{Picture(figure.width + 2 * move.x, figure.height)};
    lay_over(figure, move.x, move.y, pictures[0]);
    for (const std::string& name : expressions())
        pictures.push_back(at_place(parts, name, name.starts_with("mouth-") ? mouth : eyes, move));

    Manifest manifest;
    manifest.first = 0;
    manifest.last = int(pictures.size()); // the last pattern stays empty
    manifest.width = 2048;
    for (int i = 0; i < int(pictures.size()); ++i) {
        Entry entry{};
        entry.first = entry.last = i;
        entry.columns = {pictures[i].width};
        entry.rows = {pictures[i].height};
        manifest.entries.push_back(std::move(entry));
    }
    write_sheet(
        manifest, [&](const Entry& entry, int, int) { return pictures[entry.first]; }, output);
}

} // namespace

void write_portraits(const std::filesystem::path& list, const PicturesOfOthers& others,
                     const std::filesystem::path& output)
{
    std::ifstream file(list);
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line.substr(0, line.find('#')));
        std::string sheet, who;
        Place eyes, mouth;
        if (!(words >> sheet)) continue;
        if (!(words >> who >> eyes.x >> eyes.y >> mouth.x >> mouth.y)) throw std::runtime_error("portraits: " + line);
        if (const Parts parts = others.portrait_parts(who); !parts.empty())
            write_portrait(parts, eyes, mouth, output / sheet);
    }
}
