// One sheet of map figures for people of several files; a wordbook lets the same people dress for their season.
#include "sprites.h"

#include <filesystem>
#include <iostream>

int main(int count, char** arguments)
try {
    if (count < 5) {
        std::cerr << "usage: forge-figures PALETTE WORDBOOK OUTPUT-FOLDER CAST...\n";
        return 2;
    }
    const Palette palette(arguments[1]);
    const Wordbook wordbook = read_wordbook(arguments[2]);
    std::vector<Recipe> people;
    for (int i = 4; i < count; ++i)
        for (const Recipe& recipe : read_recipes(arguments[i], palette, wordbook)) people.push_back(recipe);
    std::filesystem::create_directories(arguments[3]);
    save_png(paint_sprite_sheet(people), std::string(arguments[3]) + "/sprites.png");
} catch (const std::exception& error) {
    std::cerr << "forge-figures: " << error.what() << '\n';
    return 1;
}
