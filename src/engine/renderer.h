#pragma once

#include "engine/material.h"

namespace engine {

class Scene;

// The pixels of a window, 0xRRGGBB, rows from the top.
struct PixelRows {
    std::uint32_t* first = nullptr;
    int words_in_a_row = 0;
};

// Paints the scene through its cameras. The GL one shows it in a window or keeps it for a picture; the recording one
// only counts, so rules and roads run at thousands of frames a second.
class Renderer {
public:
    enum class Filter { smooth, sharp }; // sharp: whole pixels at whole scales, soft edges between them at others
    virtual ~Renderer() = default;
    virtual TexturePtr upload(const Picture& picture, Filter filter = Filter::smooth) = 0;
    // A PNG file that a thread beside the game's decodes: the texture knows its size at once and gets its pixels a
    // little later. None if the file is damaged.
    virtual TexturePtr read(Bytes png) = 0;
    virtual void update(Texture& texture, int x, int y, const Picture& part) = 0; // x, y: from its upper left corner
    virtual TexturePtr make_mask(int width, int height) = 0; // empty, keeps only the alpha of what `update` puts there
    // `seconds` have passed since the last picture: water, fog and haze move on.
    // False: it would look like the last one, which still stands.
    virtual bool render(Scene& scene, double seconds) = 0;
    virtual Picture screenshot() = 0; // of the last frame; empty from the recording one
    virtual std::string device_name() const = 0;
    int width = 960, height = 640;           // pixels painted
    int window_width = 0, window_height = 0; // pixels of the window that they fill; 0: as many as are painted
    int quality = 2;                         // 0 to 2: outlines, post effects
    bool card = false;                       // paints, which affords more
    bool waits = true;                       // for pictures that are still being read; else only a moment
    std::vector<Box> shown;                  // what the last picture gave it
    PixelRows window_pixels;                 // if the processor paints them
    bool lost = false;                       // the window no longer shows the last picture: paint in any case

    struct Counts {
        int cameras = 0, meshes = 0, runs = 0, triangles = 0;
    } last_frame;
};

std::unique_ptr<Renderer> make_gl_renderer(int width, int height);    // needs a current OpenGL ES 3 context
std::unique_ptr<Renderer> make_pixel_renderer(int width, int height); // needs nothing
std::unique_ptr<Renderer> make_recording_renderer(int width, int height);

// A model in a .glb file: x is mirrored into our left-handed space. None if it is damaged.
std::shared_ptr<struct Model> load_model(Renderer& renderer, ByteView glb);

}
