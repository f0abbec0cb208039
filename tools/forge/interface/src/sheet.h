#pragma once

#include "manifest.h"
#include "patterns.h"

#include <functional>

using Painter = std::function<Picture(const Entry&, int width, int height)>;

// Paints every picture of a manifest, packs them into one sheet, and writes the sheet with its
// cuts: one line "x y width height" for each pattern, zeros for those without a picture.
// Answers the cut pictures.
Patterns write_sheet(const Manifest& manifest, const Painter& paint, const std::filesystem::path& output);
