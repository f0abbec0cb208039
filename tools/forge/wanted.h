#pragma once

#include "layout.h"

#include <vector>

// What the game asks for by name and the data set lacks, with a word on why it is asked for.
std::vector<std::string> missing_files(const DataSet& set);
