// Reads the files `palette` and `stages`.
#pragma once

#include <glm/glm.hpp>

#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

using Colours = std::vector<glm::vec3>;
using Palette = std::map<std::string, glm::vec3>;

// One line of a recipe: what it sets or where it puts something, a kind, and details in any order
struct Rule {
    std::string subject, kind;
    std::vector<float> numbers;
    Colours colours;
    float size = 1;      // written x1.5
    bool option = false; // decoration that the game can switch off
    std::string place;   // of the line, for complaints

    float number(size_t index, float otherwise) const { return index < numbers.size() ? numbers[index] : otherwise; }
    glm::vec3 colour(size_t index) const
    {
        if (index >= colours.size()) complain(subject + " " + kind + " needs more colours");
        return colours[index];
    }
    [[noreturn]] void complain(const std::string& what) const { throw std::runtime_error(place + ": " + what); }
};

struct Recipe {
    std::string number, name; // the file is btbgNUMBER.glb
    std::vector<Rule> rules;
};

Palette read_palette(const std::filesystem::path& path);
std::vector<Recipe> read_recipes(const std::filesystem::path& path, const Palette& palette);
