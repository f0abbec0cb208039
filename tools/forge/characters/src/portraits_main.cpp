// The portraits of people who have no other large picture: whoever the list names and one of the casts describes.
#include "portrait_sheet.h"

#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>

namespace {

// The second word of each line.
std::set<std::string> wanted_people(const std::string& list)
{
    std::ifstream file(list);
    if (!file) throw std::runtime_error("cannot read " + list);
    std::set<std::string> people;
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line.substr(0, line.find('#')));
        if (std::string sheet, who; words >> sheet >> who) people.insert(who);
    }
    return people;
}

}

int main(int count, char** arguments)
try {
    if (count < 6) {
        std::cerr << "usage: forge-portraits LIST PALETTE DYES OUTPUT-FOLDER CAST...\n";
        return 2;
    }
    const std::set<std::string> wanted = wanted_people(arguments[1]);
    Palette palette(arguments[2]);
    palette.read(arguments[3]);
    const std::filesystem::path output = arguments[4];
    std::filesystem::create_directories(output);
    for (int i = 5; i < count; ++i)
        for (const Recipe& recipe : read_recipes(arguments[i], palette))
            if (wanted.contains(recipe.name)) save_portrait_sheet(paint_portrait_sheet(recipe), output, recipe.name);
} catch (const std::exception& error) {
    std::cerr << "forge-portraits: " << error.what() << '\n';
    return 1;
}
