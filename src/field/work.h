// What the field keeps beside the records.
#pragma once

#include "data/figures.h"
#include "state/game.h"

struct FieldWork {
    std::array<std::unique_ptr<std::array<FigureFrame, figure_frames>>, 2> frames; // of the fields, of the world map
};

FieldWork& field_work(gameSystem& game);
