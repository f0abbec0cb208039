#pragma once

#include "drawings.h"

// The crest of the title: a flat square with one texture.
void write_logo_model(const Drawings& drawings, const std::filesystem::path& path);
