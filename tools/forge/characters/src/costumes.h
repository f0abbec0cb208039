#pragma once
#include "colour.h"
#include "image.h"

#include <vector>

// The colours of one costume: main cloth, second cloth, trim. None: one's own clothes.
using Costume = std::vector<Colour>;
std::vector<Costume> read_costumes(const std::string& path, const Palette& palette);

// The texture of a hero holds every costume in a cell of its own, two columns of eight, filled from the top.
constexpr int costume_columns = 2, costume_rows = 8;
constexpr glm::vec2 costume_cell{1.0f / costume_columns, 1.0f / costume_rows};
Image lay_out_costumes(const std::vector<Image>& pictures);
