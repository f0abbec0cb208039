// How a run of triangles is painted.
#pragma once

#include "engine/assets.h"
#include "engine/math.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct Texture {
    virtual ~Texture() = default;
    int width = 0, height = 0;
};
using TexturePtr = std::shared_ptr<Texture>; // the picture leaves the GPU with its last user

// All know "_Color" and "_TintColor" (times the vertex colour), "_Alpha" and "_MainTex_ST" (scale, then offset, of the
// picture). Others beside the program.
enum class Program : std::uint8_t {
    flat,     // vertex colour
    textured, // texture x vertex colour; "_OverColor" fades it in by its alpha, as light at first
    glyph,    // alpha from the texture, colour from the vertex
    map,      // textured, lit by the relief in the second texture when there is one
    stage,    // grounds, skies and shadows: behind all else that the camera sees
    figure,   // models with depth and outline: "_DissolveLevel" (0.5 whole to 1 gone); wandering stripes of light in
              // "_OverColor" with "_LineWeight", "_LineSpeed", "_LineAlpha"
    particle,
};
enum class Blend : std::uint8_t { alpha, add, opaque };
enum class Texels : std::uint8_t { smooth, nearest, sharp, whole }; // whole: they are as large as several pixels

struct Material {
    Program program = Program::flat;
    Blend blend = Blend::alpha;
    TexturePtr texture, second_texture;
    std::vector<std::pair<std::string, Vec4>> values; // few: named parameters such as "_OverColor"
    std::string name;                                 // as in the model's file

    void set(std::string_view name, Vec4 value);
    Vec4 get(std::string_view name, Vec4 otherwise = Vec4(0)) const;
};
using MaterialPtr = std::shared_ptr<Material>;

}
