#pragma once
#include "colour.h"

#include <map>
#include <string>
#include <vector>

// One character: traits such as "hair tousled chestnut", that is a trait, its style and its colours.
class Recipe {
public:
    struct Trait {
        std::string name, style;
        std::vector<Colour> colours;
    };

    // The style of a trait; empty if the character has no such trait.
    std::string style(const std::string& trait) const;
    // A colour of a trait; a missing second or third colour repeats the last one given.
    Colour colour(const std::string& trait, size_t index = 0) const;

    std::string name;
    std::vector<Trait> traits;

private:
    const Trait* find(const std::string& trait) const;
};

// What the words that begin with $ stand for: one per line, then its meaning.
using Wordbook = std::map<std::string, std::vector<std::string>>;
Wordbook read_wordbook(const std::string& path);

std::vector<Recipe> read_recipes(const std::string& path, const Palette& palette, const Wordbook& wordbook = {});
