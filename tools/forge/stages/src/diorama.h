// Folds painted layers into one texture and the few triangles that carry it. As in a paper theatre, each layer stands
// at its own distance, so the stage keeps its depth when the camera moves.
#pragma once

#include "picture.h"

#include <functional>
#include <optional>
#include <vector>

struct Sheet { // triangles with texture coordinates
    std::vector<glm::vec3> positions;
    std::vector<glm::vec2> uvs;
    std::vector<std::uint16_t> indices;

    void add_corner(glm::vec3 position, glm::vec2 uv) { positions.push_back(position), uvs.push_back(uv); }
    void add_quad(int a, int b, int c, int d)
    {
        for (const int corner : {a, b, c, a, c, d}) indices.push_back(std::uint16_t(corner));
    }
};

class Diorama {
public:
    static constexpr int inside = 62; // pixels of a layer on one tile
    static constexpr int apron = 4;   // tiles around the picture that mirror it, for wide swings of the camera

    using Depth = std::function<float(glm::vec2 pixel)>; // how far a layer lies

    // Appends a layer as tiles of cells x cells quads, without those where it is transparent.
    void add(Sheet& sheet, const Picture& layer, int cells, const Depth& depth, bool with_apron = false);

    // A picture of `inside` x `inside` pixels; gives its place in the texture: left, top, right, bottom.
    glm::vec4 add_sprite(const Picture& sprite);

    // Call it when all is added, then finish the sheets.
    Picture texture() const;
    void finish(Sheet& sheet) const;

private:
    // Tiles overlap by a pixel on each side, so that neighbours blend without a seam.
    static constexpr int tile = inside + 2, columns = 32;

    std::optional<glm::vec2> add_tile(const Picture& source, int left, int top);

    std::vector<Picture> tiles_;
};
