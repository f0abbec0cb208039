#pragma once

#include "picture.hpp"

#include <vector>

// Pictures that the forges of characters and creatures have made, found by file name in their output folders.
class PicturesOfOthers {
public:
    explicit PicturesOfOthers(std::vector<std::filesystem::path> folders) : folders_(std::move(folders)) {}

    // "NAME.png", or "NAME:PART:PART" for a portrait that wears parts of its sheet, as in "arlo:eyes-happy:mouth-laugh".
    // Nothing of a missing picture is visible; it is named once.
    Picture find(const std::string& name) const;

private:
    Picture portrait(const std::string& name) const;
    std::filesystem::path file(const std::string& name) const;

    std::vector<std::filesystem::path> folders_;
};
