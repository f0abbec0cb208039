// How a scene becomes a picture: what is painted, in which order and light, and what need not be painted again. A
// graphics card and the processor each have a way of their own to paint triangles.
#pragma once

#include "engine/renderer.h"
#include "engine/view.h"
#include "engine/worker.h"

#include <chrono>
#include <span>

namespace engine {

// A picture on its way to the canvas.
struct Sheet : Texture {
    virtual void fill(Picture picture) = 0;
    std::future<std::optional<Picture>> coming; // while it is being read
    bool sharp = false;
};

// What a run of triangles is painted with.
struct Brush {
    enum class Pass : std::uint8_t { fill, outline, shadow };       // a shadow darkens each place once
    enum class Depth : std::uint8_t { none, hidden, solid, alone }; // the solid hide what is behind; alone: unseen
    enum class Side : std::uint8_t { both, front, back };           // the corners of a front run counter-clockwise
    Program program = Program::flat;
    Blend blend = Blend::alpha;
    Pass pass = Pass::fill;
    Depth depth = Depth::none;
    Side side = Side::both;
    Texels texels = Texels::smooth;
    const Sheet *picture = nullptr, *relief = nullptr;
    Mat4 world{1};
    Vec4 cut{1, 1, 0, 0}; // scale, then offset, of the picture
    Vec4 tint{1};
    Vec4 over{0, 0, 0, 1}; // the light in which a thing appears, and how far it is there
    Vec4 line{0};          // stripes of light: weight, speed, opacity; and how far the figure has dissolved
    float outline = 0;     // pixels
};

class Painter : public Renderer {
public:
    TexturePtr upload(const Picture& picture, Filter filter) final;
    TexturePtr read(Bytes png) final;
    bool render(Scene& scene, double seconds) final;

protected:
    virtual std::shared_ptr<Sheet> make_sheet(int sheet_width, int sheet_height) = 0;
    virtual bool prepare(bool models) = 0;  // a canvas; true: it is a new one
    virtual void open(const Box& part) = 0; // turns black, and nothing else changes from now on
    virtual void enter(const Camera& camera, const Box& viewport, const Box& part) = 0;
    virtual std::size_t paint_ground(const View&) { return 0; } // the first things of a view, if there is a quick way
    virtual void take(const MeshPtr& mesh) = 0;                 // the next runs are its
    virtual void paint(const Mesh::Run& run, const Brush& brush) = 0;
    virtual void leave(const Camera& camera) = 0;           // all that it sees is there
    virtual void show(const std::vector<Box>& changed) = 0; // in the window, if there is one

    void paint_mesh(const Sight& thing, const MeshPtr& mesh, Brush brush = {});

    Mat4 projection_{1}; // from the world to the screen
    Vec2 pixels_{0};     // of the viewport
    float time_ = 0;
    bool renewed_ = false; // pictures may have changed since the last frame

private:
    using Things = std::span<const Sight>;
    using Time = std::chrono::steady_clock::time_point;

    void take_sheets();
    bool is_there(const TexturePtr& texture);
    bool fill(Sheet& sheet, Time until = {});
    void paint(const View& view, const Box& part);
    void paint_figure(Things parts);
    void paint_shadows(Things things, const Object& light);
    void paint_particles(const Sight& thing);
    const Object* sun_on(const Object& object) const;
    Vec3 brightness_of(const Sight& thing) const;

    Worker reader_;
    std::vector<std::weak_ptr<Sheet>> coming_; // what it reads
    Time patience_;                            // ends then, in this frame
    std::vector<Piece> pieces_;                // of the last picture
    MeshPtr sparks_ = std::make_shared<Mesh>();
    std::vector<const Object*> lights_;
    const Camera* camera_ = nullptr;
};

}
