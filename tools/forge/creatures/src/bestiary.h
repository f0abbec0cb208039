#pragma once
#include "texture.h"

// One creature of the file `bestiary`.
struct Beast {
    // The dyes of one colour recipe.
    Dyes coloured(int recipe, const Palette& palette) const;
    // The colour that stands for a recipe: that of the first dye.
    Colour tint(int recipe) const { return colour_of(dyes.at(0), recipe); }

    int number; // of the model
    std::string name;
    std::map<int, std::string> bones; // those that the game makes larger or smaller, by their number in the file
    int recipes = 1;
    int metal = -1; // the recipe that looks like polished metal

private:
    struct Dye {
        std::string name;
        std::vector<Colour> colours;
    };
    static Colour colour_of(const Dye& dye, int recipe) { return dye.colours[size_t(recipe) % dye.colours.size()]; }
    std::vector<Dye> dyes;

    friend class Bestiary;
};

// Everything the folder with the files `dyes` and `themes` and one like `bestiary` says about creatures.
class Bestiary {
public:
    Bestiary(const std::string& palette_file, const std::string& folder, const std::string& list = "bestiary");
    const Beast& operator[](const std::string& name) const;

    Palette palette;
    std::vector<Beast> beasts;
};
