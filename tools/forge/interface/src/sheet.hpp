#pragma once

#include "manifest.hpp"

// Draws every picture of a manifest, packs them into one sheet, and writes the sheet with its
// cuts: one line "x y width height" for each pattern, zeros for those without a picture.
void write_sheet(const Manifest& manifest, const Drawings& drawings, const std::filesystem::path& output);
