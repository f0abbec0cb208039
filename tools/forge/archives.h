#pragma once

#include "layout.h"

// The archives that the first start fetches, with their digests, where a download host would serve them.
bool write_archives(const DataSet& set, const std::filesystem::path& output);
