#pragma once

#include "picture.h"

#include <map>
#include <vector>

// Pictures that the forges of characters and creatures have made, found by file name in their output folders.
struct PortraitPart {
    Picture picture;
    int left = 0, top = 0; // its place in the figure
};

class PicturesOfOthers {
public:
    explicit PicturesOfOthers(std::vector<std::filesystem::path> folders) : folders_(std::move(folders)) {}

    // "NAME.png", or "NAME:PART:PART" for a portrait that wears parts of its sheet, as in
    // "arlo:eyes-happy:mouth-laugh". Nothing of a missing picture is visible; it is named once.
    Picture find(const std::string& name) const;

    // Everything on somebody's portrait sheet: "figure", "eyes-happy" ...; nothing without such a sheet
    std::map<std::string, PortraitPart> portrait_parts(const std::string& who) const;

private:
    Picture portrait(const std::string& name) const;
    std::filesystem::path file(const std::string& name) const;

    std::vector<std::filesystem::path> folders_;
};
