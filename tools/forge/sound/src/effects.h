// Sound effects from one-line recipes (described in README.md).
#pragma once

#include "dsp.h"

#include <filesystem>
#include <string>
#include <vector>

struct Recipe {
    std::string name = {}, use = {}, layers;
    double loudness = -18; // LUFS of the loudest tenth of a second
};

std::vector<Recipe> read_recipes(const std::filesystem::path& file);

// Throws std::runtime_error naming the effect and the word it does not know.
Stereo render_effect(const Recipe& recipe);
