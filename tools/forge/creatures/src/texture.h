#pragma once
#include "colour.h"
#include "image.h"

#include <vector>

const glm::vec3 towards_light = glm::normalize(glm::vec3(-0.35f, 0.75f, 0.55f));

// The colours of one creature by the names under which its shapes use them; all others come from the palette.
struct Dyes {
    Colour operator[](const std::string& name) const
    {
        const auto found = own.find(name);
        return found == own.end() ? palette[name] : found->second;
    }

    const Palette& palette;
    std::map<std::string, Colour> own;
};

enum class Surface { Matte, Skin, Fur, Shiny, Jelly, Glow };
enum class Blend { Sharp, Soft, Stripes };

// What a surface is painted with: one dye, or a second one that takes over on the way between two points.
struct Paint {
    std::string dye;
    Surface surface = Surface::Matte;
    std::string other = {};
    glm::vec3 from{0}, to{0};
    Blend blend = Blend::Sharp;

    bool operator==(const Paint&) const = default;
};

// A small painting, such as an eye, by the name of its style and the dyes it uses.
struct Picture {
    std::string style;
    std::vector<std::string> dyes;
    bool mirrors = false; // the right eye of a pair shows it the other way round

    bool operator==(const Picture&) const = default;
};

// A point of the texture in pixels. Points on a paint can still move towards the shade, up to `shade_end`.
struct TexturePoint {
    void darken(float amount) { at.y = glm::min(at.y + amount * shade_range, glm::max(at.y, shade_end)); }

    static constexpr float shade_range = 60;
    glm::vec2 at;
    float shade_end = 0;
};

Image paint_picture(const Picture& picture, const Dyes& dyes, int size);

// One square texture for a whole creature. Each paint owns a tile with its tones from light (top) to shade (bottom): a
// point picks its height in the tile by the light it gets, so plain texturing shows crisp toon tones.
class Texture {
public:
    static constexpr int size = 512;

    TexturePoint place(const Paint& paint, glm::vec3 position, glm::vec3 normal);
    // `at` runs from (0, 0) in the picture's upper left corner to (1, 1).
    TexturePoint place(const Picture& picture, glm::vec2 at);

    // The dye that a paint shows there; empty on a picture.
    std::string dye_at(glm::vec2 point) const;

    Image painted(const Dyes& dyes) const;

private:
    std::vector<Paint> paints_;
    std::vector<Picture> pictures_;
};
