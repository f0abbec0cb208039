/*
 * Puts each picture where the lowest filled edge across its width lies highest on the sheet; among
 * equal places the leftmost wins.
 */
#include "pack.h"

#include <algorithm>
#include <stdexcept>

Packer::Place Packer::place(int width, int height)
{
    if (width > int(free_.size())) throw std::runtime_error("a picture is wider than the sheet");
    auto best = free_.begin();
    int highest = this->height() + 1;
    for (auto column = free_.begin(); free_.end() - column >= width; ++column)
        if (const int row = *std::max_element(column, column + width); row < highest) best = column, highest = row;
    // Free rows above the picture in its shorter columns are given up.
    std::fill_n(best, width, highest + height);
    return {int(best - free_.begin()), highest};
}

int Packer::height() const { return *std::ranges::max_element(free_); }
