// Writes a stage as .glb: nodes "land", "option" with its groups, and "effect"; one texture, one looped clip.
#pragma once

#include "effects.h"

#include <filesystem>

struct StageFile {
    std::string name;
    Sheet land;
    std::vector<Sheet> options; // groups of decoration; each battle leaves one out
    std::vector<Swarm> effects;
    Picture texture;
};

void write_stage(const StageFile& stage, const std::filesystem::path& path);
