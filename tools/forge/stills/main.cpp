// Paints the great moments of the story: forge-stills LIST PALETTE DYES OUTPUT CAST... [NAME]
#include "stills.h"

#include <filesystem>
#include <fstream>
#include <iomanip>
#include <iostream>
#include <sstream>

int main(int count, char** words)
try {
    if (count < 6) {
        std::cerr << "usage: forge-stills LIST PALETTE DYES OUTPUT CAST...\n";
        return 2;
    }
    const People people(words[2], words[3], {words + 5, words + count});
    const char* only = std::getenv("STILL"); // while one works on a single picture
    std::filesystem::create_directories(words[4]);
    std::ifstream list(words[1]);
    if (!list) throw std::runtime_error(std::string("cannot read ") + words[1]);
    for (std::string line; std::getline(list, line);) {
        std::istringstream parts(line.substr(0, line.find("//")));
        std::string name;
        int number;
        if (!(parts >> name >> number) || (only && name != only)) continue;
        const auto still = stills().find(name);
        if (still == stills().end()) throw std::runtime_error("nobody paints " + name);
        Painting painting;
        still->second(painting, people);
        constexpr int first_picture = 17; // what the game adds to the number in a message
        std::ostringstream file;
        file << words[4] << "/set1_" << std::setw(3) << std::setfill('0') << number + first_picture << ".png";
        painting.save(file.str());
    }
} catch (const std::exception& error) {
    std::cerr << "forge-stills: " << error.what() << '\n';
    return 1;
}
