/*
 * Turns portrait sheets into sheets for the game, one for each usable line of a list. The parts of
 * a person come from PicturesOfOthers; write_portrait shifts the figure, pads its expressions to
 * fit two fixed places, and hands all of them to write_sheet. The position in the vector of
 * pictures is also the pattern number, so the order of the names decides what the game shows.
 */
#include "portraits.h"

#include "sheet.h"

#include <algorithm>
#include <array>
#include <fstream>
#include <sstream>

namespace {

using Parts = std::map<std::string, PortraitPart>;

// The order is the numbering: eyes take the patterns 1 to 15, mouths 16 to 30, and the blush 31.
constexpr std::array kEyes{"neutral",   "smile", "happy",  "closed", "angry", "resolute", "sad",     "worried",
                           "surprised", "wink",  "sleepy", "aside",  "down",  "tearful",  "squeezed"};
constexpr std::array kMouths{"neutral", "smile", "laugh", "grin",  "talk",  "speak", "oh",  "sad",
                             "pout",    "stern", "shout", "teeth", "smirk", "cat",   "wavy"};

struct Place {
    int x, y;
};

// Patterns 1 to 31 behind the figure: eyes, mouths, and the blush that lies over any eyes
std::vector<std::string> expressions()
{
    std::vector<std::string> names;
    for (const char* look : kEyes) names.push_back(std::string("eyes-") + look);
    for (const char* look : kMouths) names.push_back(std::string("mouth-") + look);
    names.push_back("blush-rosy");
    return names;
}

// A part in a picture whose corner lies at `place` of the figure
Picture at_place(const PortraitPart& part, Place place, Place move)
{
    // The padding at the left and top stands for the distance to the place. A part at 100 with the
    // place at 90 and no move gets x = 10 and a picture 10 pixels wider than itself.
    const int x = part.left + move.x - place.x, y = part.top + move.y - place.y;
    Picture picture(x + part.picture.width, y + part.picture.height);
    lay_over(part.picture, x, y, picture);
    return picture;
}

void write_portrait(const Parts& parts, Place eyes, Place mouth, const std::filesystem::path& output)
{
    // The figure moves until all its parts lie to the right of and below their places.
    Place move{0, 0};
    for (const auto& [name, part] : parts) {
        if (!name.starts_with("eyes-") && !name.starts_with("mouth-") && name != "blush-rosy") continue;
        const Place place = name.starts_with("mouth-") ? mouth : eyes;
        // Keeps the offsets in at_place from going negative. With the place at 90 and a part at 80
        // the move is 10, and the part ends at 80 + 10 - 90 = 0.
        move = {std::max(move.x, place.x - part.left), std::max(move.y, place.y - part.top)};
    }
    const Picture& figure = parts.at("figure").picture;
    // Twice the move in width, so that the figure stays in the middle.
    std::vector<Picture> pictures{Picture(figure.width + 2 * move.x, figure.height)};
    lay_over(figure, move.x, move.y, pictures[0]);
    for (const std::string& name : expressions())
        pictures.push_back(at_place(parts.at(name), name.starts_with("mouth-") ? mouth : eyes, move));

    Manifest manifest;
    manifest.first = 0;
    manifest.last = int(pictures.size()) - 1;
    manifest.width = 1024;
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
        // Cuts off a comment; without a '#', find gives npos and substr keeps the whole line.
        std::istringstream words(line.substr(0, line.find('#')));
        std::string sheet, who;
        Place eyes, mouth;
        if (!(words >> sheet)) continue;
        if (!(words >> who >> eyes.x >> eyes.y >> mouth.x >> mouth.y)) throw std::runtime_error("portraits: " + line);
        // Somebody without a sheet is passed over, and the other lines are still written.
        if (const Parts parts = others.portrait_parts(who); !parts.empty())
            write_portrait(parts, eyes, mouth, output / sheet);
    }
}
