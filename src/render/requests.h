// What the layer that is being filled consists of, and what drawing keeps between steps.
#pragma once

#include "engine/services.h"
#include "render/render.h"
#include "render/screen.h"

#include <vector>

constexpr int max_quads = 5500; // of a layer
constexpr int last_layer = 7;
constexpr int letter_texture = 199;
constexpr int no_texture = -1;
constexpr int metric_size = 30; // letters are measured at this size

// A rectangle, a line, a picture or a letter.
struct Quad {
    std::array<engine::Vec2, 4> corner;  // clockwise from the top left, on the widened screen
    std::array<engine::Vec2, 4> uv;      // fractions of the texture, or of the letter's place on its own
    std::array<std::uint32_t, 4> colour; // red in the low byte
    short texture;
    bool light; // added to what is below, not laid over it
    char16_t letter;
    short letter_size; // pixels of the window
};

// Position, size, red, green, blue and alpha, as they glide.
using Glide = std::array<float, 8>;

struct GlidingControl {
    ImgCtrl shown;
    Glide from{}, now{}, to{};
    float seconds = 0; // since the last request
};

struct RenderWork {
    std::vector<Quad> quads;
    Colour colour{1, 1, 1, 1};
    ScreenPixels pixels;
    float layer_scale = 1; // pixels of a logical pixel on the open layer, its zoom included
    std::optional<engine::Font> letters;
    std::vector<float> advances; // of each character, as asked for: not a number until then, -1 when missing
    std::vector<RectInt> clips;
    std::array<GlidingControl, 16> controls;
    std::array<engine::MaterialPtr, 2> plain;                     // laid over, added
    std::array<std::array<engine::MaterialPtr, 2>, 200> textured; // by texture
    engine::MaterialPtr letter_material;
};

RenderWork& drawing(gameSystem& game);

void add_quad(gameSystem& game, const Quad& quad); // moves it to its place on the widened screen

void fit_screen(gameSystem& game);            // to today's size of the window
engine::Object* open_layer(gameSystem& game); // shows it and answers its camera
void turn_corners(std::array<engine::Vec2, 4>& corners, float degrees, engine::Vec2 centre); // clockwise
