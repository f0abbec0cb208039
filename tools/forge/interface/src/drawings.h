#pragma once

#include "palette.h"
#include "picture.h"
#include "pictures_of_others.h"

#include <map>
#include <string>

using Parameters = std::map<std::string, std::string>;

// The SVG elements of a folder. Each one starts at the beginning of a line and has an id.
// "@name" in an element stands for a parameter or a colour of the palette; "+" and "-" after
// it pick lit and shaded tones: @gold++ @gold+ @gold @gold- @gold--. "@(w-7)" and "@(h/2)" reckon
// with a parameter; w and h are the size of the picture. "@image" stands for a picture of another forge.
class Drawings {
public:
    Drawings(const std::filesystem::path& folder, const Palette& palette, const PicturesOfOthers& others);

    Picture draw(const std::string& name, int width, int height, const Parameters& parameters) const;

private:
    std::string resolve(std::string name, const Parameters& parameters) const;
    std::string expand(const std::string& source, const Parameters& parameters) const;
    std::string with_everything_it_uses(const std::string& name, const Parameters& parameters) const;

    const Palette& palette_;
    const PicturesOfOthers& others_;
    std::map<std::string, std::string> elements_;
};
