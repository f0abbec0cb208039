#pragma once

#include "drawings.h"

#include <istream>
#include <string>
#include <vector>

// One line of a manifest: a drawing that is cut into the patterns first to last.
struct Entry {
    int first, last;
    std::vector<int> columns, rows; // widths and heights of its cells
    bool hollow;                    // the middle cell is no pattern
    bool series;                    // one drawing for each pattern; "%" in parameters counts 00, 01 ...
    std::string drawing;
    bool placed = false; // at (x, y) of the sheet instead of the next free place
    int x = 0, y = 0;
    Parameters parameters;
};

// "WIDTHSxHEIGHTS drawing name=value ..."
Entry read_picture(std::istream& words);

struct Manifest {
    Manifest() = default;
    explicit Manifest(const std::filesystem::path& path);

    int first = 0, last = -1; // patterns of the sheet
    int width = 0;            // pixels of the sheet
    bool has_views() const;
    std::vector<Entry> entries;

private:
    void add_series(const Entry& series);
};
