#pragma once

#include "manifest.hpp"
#include "patterns.hpp"
#include "views.hpp"

// Draws every picture of a manifest, packs them into one sheet, and writes the sheet with its
// cuts: one line "x y width height" for each pattern, zeros for those without a picture.
// The cut pictures join `patterns`. A "view" is painted by `views`, everything else is a drawing.
void write_sheet(const Manifest& manifest, const Drawings& drawings, const Views* views, Patterns& patterns,
                 const std::filesystem::path& output);
