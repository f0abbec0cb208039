#pragma once

#include <array>
#include <string>
#include <vector>

struct NamedColour {
    std::string name;
    std::array<int, 3> rgb; // 0 to 255
};

// A palette names one colour per line: `gold #E5B23C`. The line `from FILE` takes over the colours of another palette;
// lines that begin with # or // are notes.
std::vector<NamedColour> read_colours(const std::string& path);
