// Which file of which program becomes which file of the game.
#pragma once

#include "programs.h"

struct DataSet {
    std::map<std::string, std::filesystem::path> assets; // by name below assets/, with ending
    std::map<std::string, std::filesystem::path> places; // named places of the maps, for the scripts
};

DataSet lay_out(const Made& made, const std::filesystem::path& content);

// Writes what changed and removes what is no longer there.
bool write_data_set(const DataSet& set, const std::filesystem::path& assets, const std::filesystem::path& places);
