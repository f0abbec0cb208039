/*
 * Reads a palette line by line into a list that keeps the order of the file and any repeated
 * names. A `from` line reads the other palette by recursion and puts its colours in at that place.
 */
#include "colours.h"

#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

std::vector<NamedColour> read_colours(const std::string& path)
{
    std::ifstream file(path);
    if (!file) throw std::runtime_error("cannot read " + path);
    std::vector<NamedColour> colours;
    int number = 0;
    for (std::string line; std::getline(file, line);) {
        ++number;
        std::istringstream words(line);
        std::string name, hex, more;
        if (!(words >> name) || name[0] == '#' || name.starts_with("//")) continue;
        words >> hex;
        if (name == "from") {
            // The other file is looked for relative to the folder of this palette.
            for (const NamedColour& colour : read_colours(std::filesystem::path(path).parent_path() / hex))
                colours.push_back(colour);
            continue;
        }
        // A further word behind the colour is an error too.
        const bool is_colour = hex.size() == 7 && hex[0] == '#' &&
                               hex.find_first_not_of("0123456789ABCDEFabcdef", 1) == hex.npos && !(words >> more);
        if (!is_colour) throw std::runtime_error(path + ':' + std::to_string(number) + ": expected a name and #RRGGBB");
        const int value = std::stoi(hex.substr(1), nullptr, 16);
        // #E5B23C becomes 229, 178, 60.
        colours.push_back({name, {value >> 16, value >> 8 & 255, value & 255}});
    }
    return colours;
}
