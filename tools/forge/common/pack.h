#pragma once

#include <vector>

// Lays pictures onto a sheet, each as high up as there is room. They fit best when the highest come first.
class Packer {
public:
    struct Place {
        int x, y;
    };
    explicit Packer(int width, int filled = 0) : free_(std::size_t(width), filled) {}
    Place place(int width, int height); // throws when the sheet is narrower than the picture
    int height() const;                 // of what is filled

private:
    std::vector<int> free_; // the first free row of every column
};
