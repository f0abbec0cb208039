/*
 * Reads the costumes, one per line, as colours looked up in the palette, and packs the pictures
 * painted for them into one sheet of fixed cells.
 */
#include "costumes.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

std::vector<Costume> read_costumes(const std::string& path, const Palette& palette)
{
    std::ifstream file(path);
    if (!file) throw std::runtime_error("cannot read " + path);
    std::vector<Costume> costumes;
    int number = 0;
    for (std::string line; std::getline(file, line);) {
        ++number;
        std::istringstream words(line.substr(0, line.find('#')));
        std::vector<std::string> names;
        for (std::string word; words >> word;) names.push_back(word);
        if (names.empty()) continue;
        costumes.emplace_back();
        // Keeps the empty costume just added, which stands for one's own clothes.
        if (names[0] == "own") continue;
        for (const std::string& name : names) {
            if (!palette.has(name) || names.size() != 3)
                throw std::runtime_error(path + ':' + std::to_string(number) + ": expected three colours or `own`");
            costumes.back().push_back(palette[name]);
        }
    }
    // Sixteen is the number of cells in the sheet; a further costume would have no place.
    if (costumes.empty() || costumes.size() > costume_columns * costume_rows)
        throw std::runtime_error(path + ": the heroes' texture holds 1 to 16 costumes");
    return costumes;
}

Image lay_out_costumes(const std::vector<Image>& pictures)
{
    const int width = pictures[0].width / 2, height = pictures[0].height / 2;
    Image sheet(costume_columns * width, costume_rows * height);
    // Cells fill column by column: cell 9 goes to column 1, row 1. Cells without a picture repeat
    // the first, so `pictures` must not be empty, and its pictures must share one size.
    for (int cell = 0; cell < costume_columns * costume_rows; ++cell)
        sheet.paste(pictures[cell < int(pictures.size()) ? cell : 0].halved(), cell / costume_rows * width,
                    cell % costume_rows * height);
    return sheet;
}
