#pragma once
#include "figure.h"
#include "recipe.h"

// What heroes hold in battle, one thing for each role.
struct Held {
    std::string style, strike; // what it is, and how one fights with it
    std::vector<Colour> colours;
};
using Arms = std::map<std::string, std::vector<Held>>; // by hero, then by role
Arms read_arms(const std::string& path, const Palette& palette);

// Its shapes along y, with the hand at the origin.
std::vector<Part> build_held(const Held& thing, const Sculptor& sculptor);
