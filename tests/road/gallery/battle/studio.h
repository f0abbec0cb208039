// A battle in which nobody acts, for pictures of its stage, its effects and its screens.
#pragma once

#include "engine/services.h"
#include "state/game.h"

#include <filesystem>

constexpr int studio_width = 1138, studio_height = 640;
int setting(const char* name, int otherwise); // of the environment

class Studio {
public:
    Studio(const char* data, const std::filesystem::path& folder);
    void begin(int place, int quality = 2); // the party alone
    int foe(int look, int cell, int colour = 0, int size = 0, float scale = 4);
    void usual_foes();
    void step(int count = 1);
    engine::Picture shot();
    void write(const std::string& name, const engine::Picture& picture) const;

private:
    std::filesystem::path folder_;

public:
    engine::Services services;
    std::unique_ptr<gameSystem> owner;
    gameSystem& game;
};

// Parts of pictures side by side, smaller.
struct Sheet {
    int columns, width, height, smaller = 1; // of a part on the sheet
    engine::Picture page{0, 0, {}};
    int count = 0;
    void add(const engine::Picture& picture, int left = 0, int top = 0);
};

using Names = std::vector<std::string>;
void show_places(Studio& studio, const Names& words);
void show_scene(Studio& studio, const Names& words);
void show_changes(Studio& studio, const Names& words);
void show_foes(Studio& studio, const Names& words);
void show_motions(Studio& studio, const Names& words);
void show_weapons(Studio& studio, const Names& words);
void show_effects(Studio& studio, const Names& words);
void show_screens(Studio& studio, const Names& words);
