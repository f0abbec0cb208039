#pragma once
#include <glm/glm.hpp>
#include <map>
#include <string>

// Colours are sRGB values from 0 to 1: all mixing happens as a painter mixes on a screen.
using Colour = glm::vec3;

// Named colours read from the file `palette` ("name #rrggbb" per line).
class Palette {
public:
    explicit Palette(const std::string& path) { read(path); }
    void read(const std::string& path); // adds the colours of one more file
    bool has(const std::string& name) const { return colours_.contains(name); }
    Colour operator[](const std::string& name) const;

private:
    std::map<std::string, Colour> colours_;
};

enum class Finish { Cloth, Skin, Hair, Metal };

// The four tones in which one material is painted.
struct Tones {
    Colour light, base, shade, line;
};

Tones tones_of(Colour base, Finish finish);
