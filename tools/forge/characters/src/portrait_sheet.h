#pragma once
#include "portrait.h"

#include <filesystem>

// A picture with the whole figure and all parts of its face, and the list of where they are.
struct PortraitSheet {
    struct Cut {
        std::string name;
        int x, y, width, height; // in the sheet
        int offset_x, offset_y;  // in the figure
    };
    Image image;
    std::vector<Cut> cuts;

    // The figure with some parts drawn over it, as the game does it.
    Image assembled(const std::vector<std::string>& parts) const;
};

PortraitSheet paint_portrait_sheet(const Recipe& recipe);
// NAME-portrait.png and NAME-portrait.cuts
void save_portrait_sheet(const PortraitSheet& sheet, const std::filesystem::path& folder, const std::string& name);
