/*
 * Paints with OpenGL into a canvas that keeps its contents, then copies it to the window. The
 * calls lean on state left by earlier ones: prepare sizes the canvas, take binds the mesh from
 * which paint draws, leave opens the colour mask again for the next clear, and show makes the
 * one-sample copy that screenshot reads. The OpenGL context must be current throughout. Textures
 * share a flag with the renderer, so one that lives longer makes no OpenGL call when it goes.
 */
#include "engine/gl_canvas.h"
#include "engine/gl_effects.h"
#include "engine/gl_programs.h"
#include "engine/painter.h"

#include <glm/gtc/matrix_transform.hpp>

namespace engine {

namespace {

// Tells pictures that outlive their renderer that there is nothing left to delete.
using Alive = std::shared_ptr<bool>;

struct GlSheet final : Sheet {
    GlSheet(Alive alive, int w, int h) : alive_(std::move(alive))
    {
        width = w, height = h;
        glGenTextures(1, &id);
        glBindTexture(GL_TEXTURE_2D, id);
        for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    }
    ~GlSheet() override
    {
        if (*alive_) glDeleteTextures(1, &id);
    }
    // Replaces the whole storage. OpenGL reads width x height x 4 bytes unchecked, so rgba must
    // hold that many; the sheet's own width and height do not change.
    void fill(Picture picture) override
    {
        glBindTexture(GL_TEXTURE_2D, id);
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture.width, picture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     picture.rgba.data());
    }
    GLuint id = 0;
    bool mask = false;

private:
    Alive alive_;
};

// What the card holds of a Mesh. The weak pointer does not keep the mesh alive, and tells a new
// mesh at the same address from the old one.
struct GlMesh {
    std::weak_ptr<const Mesh> of;
    GLuint shape = 0, buffers[3]{}; // vertices, indices, normals
    unsigned revision = 0;
    bool filled = false;
};

const void* offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

class GlRenderer final : public Painter {
public:
    GlRenderer(int w, int h);
    ~GlRenderer() override;
    TexturePtr make_mask(int width, int height) override;
    void update(Texture& texture, int x, int y, const Picture& part) override;
    Picture screenshot() override;
    std::string device_name() const override;

private:
    std::shared_ptr<Sheet> make_sheet(int w, int h) override { return std::make_shared<GlSheet>(alive_, w, h); }
    bool prepare(bool models) override;
    void open(const Box& part) override;
    void enter(const Camera& camera, const Box& viewport, const Box& part) override;
    void take(const MeshPtr& mesh) override;
    void paint(const Mesh::Run& run, const Brush& brush) override;
    void leave(const Camera& camera) override;
    void show(const std::vector<Box>& changed) override;
    void forget_lost_meshes();

    Alive alive_ = std::make_shared<bool>(true);
    GlPrograms programs_;
    GlEffects effects_;
    std::unordered_map<const Mesh*, GlMesh> meshes_;
    TexturePtr white_, flat_; // in place of a missing picture, and of a missing relief
    Canvas canvas_;           // keeps the last picture
    Canvas finished_;         // the same with one sample for each pixel
};

GlRenderer::GlRenderer(int w, int h)
{
    width = w, height = h;
    card = true;
    white_ = upload({1, 1, {255, 255, 255, 255}}, Filter::smooth);
    flat_ = upload({1, 1, {128, 128, 255, 255}}, Filter::smooth);
}

GlRenderer::~GlRenderer()
{
    // Must come before the flag falls: members are destroyed after this body, and these two would
    // then skip their glDeleteTextures.
    white_.reset(), flat_.reset();
    for (auto& [mesh, own] : meshes_) {
        glDeleteVertexArrays(1, &own.shape);
        glDeleteBuffers(3, own.buffers);
    }
    for (const Canvas* canvas : {&canvas_, &finished_}) canvas->drop();
    *alive_ = false;
}

TexturePtr GlRenderer::make_mask(int mask_width, int mask_height)
{
    auto sheet = std::make_shared<GlSheet>(alive_, mask_width, mask_height);
    sheet->mask = true;
    // Zeros are sent because storage made from a null pointer has undefined contents until each
    // part is updated.
    const std::vector<std::uint8_t> empty(static_cast<std::size_t>(mask_width) * static_cast<std::size_t>(mask_height));
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, mask_width, mask_height, 0, GL_RED, GL_UNSIGNED_BYTE, empty.data());
    return sheet;
}

void GlRenderer::update(Texture& texture, int x, int y, const Picture& part)
{
    lost = true;
    // The cast is not checked: the texture must be a GlSheet, and the part must lie within it, or
    // OpenGL refuses the upload.
    const auto& own = static_cast<const GlSheet&>(texture);
    glBindTexture(GL_TEXTURE_2D, own.id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (!own.mask) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RGBA, GL_UNSIGNED_BYTE, part.rgba.data());
        return;
    }
    std::vector<std::uint8_t> alpha(part.rgba.size() / 4);
    for (std::size_t i = 0; i < alpha.size(); ++i) alpha[i] = part.rgba[4 * i + 3];
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, GL_RED, GL_UNSIGNED_BYTE, alpha.data());
}

// Flat pictures have straight edges on whole pixels: only models gain from more samples, and need depth.
bool GlRenderer::prepare(bool models)
{
    forget_lost_meshes();
    const bool is_new = canvas_.fit(width, height, quality > 0 && models ? 4 : 0, models);
    glBindFramebuffer(GL_FRAMEBUFFER, canvas_.buffer);
    glEnable(GL_BLEND);
    glEnable(GL_SCISSOR_TEST);
    // Equal depth passes, so a mesh painted first for depth alone still shows when painted again
    // at the same place.
    glDepthFunc(GL_LEQUAL);
    return is_new;
}

void GlRenderer::open(const Box& part)
{
    // The scissor limits glClear too, so the rest of the canvas keeps its last picture. A box from
    // 10 to 50 is 40 wide; OpenGL refuses a negative size and keeps the old scissor.
    glScissor(part.left, part.low, part.right - part.left, part.high - part.low);
    glDepthMask(GL_TRUE);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

void GlRenderer::enter(const Camera& camera, const Box& viewport, const Box& part)
{
    glBindFramebuffer(GL_FRAMEBUFFER, canvas_.buffer);
    glViewport(viewport.left, viewport.low, viewport.right - viewport.left, viewport.high - viewport.low);
    glEnable(GL_SCISSOR_TEST);
    glScissor(part.left, part.low, part.right - part.left, part.high - part.low);
    if (camera.clear == Camera::Clear::nothing) return;
    glDepthMask(GL_TRUE);
    glClearColor(camera.colour.r, camera.colour.g, camera.colour.b, camera.colour.a);
    // Any camera that clears drops the depth within its part, so earlier cameras hide nothing
    // there; shadow marks in the stencil stay until the next open.
    glClear(GL_DEPTH_BUFFER_BIT | (camera.clear == Camera::Clear::colour ? GL_COLOR_BUFFER_BIT : 0));
}

// Leaves the mesh's vertex array bound for paint, and sends the data only when the mesh is new
// here or its revision differs. Whoever changes vertices, indices or normals must change the
// revision too, or the card paints the old ones.
void GlRenderer::take(const MeshPtr& mesh)
{
    GlMesh& own = meshes_[mesh.get()];
    if (own.of.lock() != mesh) { // new, or another one at the place of a lost one
        own.of = mesh;
        own.filled = false;
    }
    if (!own.shape) {
        glGenVertexArrays(1, &own.shape);
        glGenBuffers(3, own.buffers);
        glBindVertexArray(own.shape);
        glBindBuffer(GL_ARRAY_BUFFER, own.buffers[0]);
        glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, x)));
        glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), offset(offsetof(Vertex, u)));
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), offset(offsetof(Vertex, rgba)));
        for (GLuint slot = 0; slot < 3; ++slot) glEnableVertexAttribArray(slot);
        glBindBuffer(GL_ARRAY_BUFFER, own.buffers[2]);
        glVertexAttribPointer(3, 3, GL_FLOAT, GL_FALSE, 0, nullptr);
    }
    // Must come before the indices are filled: the element buffer binding belongs to the bound
    // vertex array and would otherwise land in another mesh's.
    glBindVertexArray(own.shape);
    if (own.filled && own.revision == mesh->revision) return;
    const auto fill = [](GLenum target, GLuint buffer, const auto& items) {
        glBindBuffer(target, buffer);
        // New storage each time: the card may still read the old one.
        glBufferData(target, static_cast<GLsizeiptr>(items.size() * sizeof items[0]), items.data(), GL_STREAM_DRAW);
    };
    fill(GL_ARRAY_BUFFER, own.buffers[0], mesh->vertices);
    fill(GL_ELEMENT_ARRAY_BUFFER, own.buffers[1], mesh->indices);
    // A shorter list of normals would let the card read past its end; with the attribute off, each
    // vertex gets the same constant instead.
    if (mesh->normals.size() == mesh->vertices.size() && !mesh->normals.empty()) {
        fill(GL_ARRAY_BUFFER, own.buffers[2], mesh->normals);
        glEnableVertexAttribArray(3);
    } else
        glDisableVertexAttribArray(3);
    own.revision = mesh->revision;
    own.filled = true;
}

void GlRenderer::forget_lost_meshes()
{
    std::erase_if(meshes_, [](const auto& entry) {
        const GlMesh& own = entry.second;
        if (!own.of.expired()) return false;
        glDeleteVertexArrays(1, &own.shape);
        glDeleteBuffers(3, own.buffers);
        return true;
    });
}

void turn(GLenum what, bool on) { on ? glEnable(what) : glDisable(what); }

void GlRenderer::paint(const Mesh::Run& run, const Brush& brush)
{
    const bool seen = brush.depth != Brush::Depth::alone;
    turn(GL_DEPTH_TEST, brush.depth != Brush::Depth::none);
    // Depth::hidden is tested against the depth but does not write it; Depth::alone writes it with
    // the colour mask shut.
    glDepthMask(brush.depth != Brush::Depth::hidden);
    glColorMask(seen, seen, seen, seen);
    turn(GL_CULL_FACE, brush.side != Brush::Side::both);
    glCullFace(brush.side == Brush::Side::front ? GL_BACK : GL_FRONT);
    turn(GL_STENCIL_TEST, brush.pass == Brush::Pass::shadow);
    // A shadow paints only where the lowest bit is 0 and then raises it to 1, so overlapping
    // shadows darken a pixel once.
    glStencilFunc(GL_EQUAL, 0, 1);
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    // Blending leaves the canvas's alpha as it was (0 x new + 1 x old); an opaque run overwrites
    // it.
    glBlendFuncSeparate(GL_SRC_ALPHA, brush.blend == Blend::add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
    if (brush.blend == Blend::opaque) glBlendFunc(GL_ONE, GL_ZERO);

    const auto sheet = [](const Texture* wanted, const TexturePtr& otherwise) -> const GlSheet& {
        return static_cast<const GlSheet&>(wanted ? *wanted : *otherwise);
    };
    const GlSheet &picture = sheet(brush.picture, white_), &relief = sheet(brush.relief, flat_);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, relief.id);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, picture.id);

    const GlProgram& program = programs_.of(brush.program);
    using enum Texels;
    const float look = brush.texels == smooth ? 0 : brush.texels == sharp ? 1 : -1;
    // A picture of 256 x 128 gives (256, 128) for sharp, (0, 0) for smooth and (-256, -128) for
    // nearest and whole.
    const Vec2 size = Vec2(picture.width, picture.height) * look;
    const float outline = brush.program == Program::glyph ? -1 : brush.outline;
    const Vec4 screen(pixels_, outline, brush.texels == sharp || brush.texels == whole ? 1 / 64.0f : 0);
    // Uniforms go to the program in use, so this comes first. OpenGL ignores a location of -1, so
    // a program may lack some of them.
    glUseProgram(program.id);
    glUniformMatrix4fv(program.camera, 1, GL_FALSE, &projection_[0].x);
    glUniformMatrix4fv(program.world, 1, GL_FALSE, &brush.world[0].x);
    glUniform4fv(program.cut, 1, &brush.cut.x);
    glUniform4fv(program.tint, 1, &brush.tint.x);
    glUniform4fv(program.over, 1, &brush.over.x);
    glUniform4fv(program.line, 1, &brush.line.x);
    glUniform4fv(program.screen, 1, &screen.x);
    glUniform2fv(program.sharp, 1, &size.x);
    glUniform1f(program.time, time_);
    // A run counts in indices of 4 bytes: a first of 6 becomes an offset of 24.
    glDrawElements(GL_TRIANGLES, run.count, GL_UNSIGNED_INT, offset(static_cast<std::size_t>(run.first) * 4));
}

void GlRenderer::leave(const Camera& camera)
{
    for (const GLenum what : {GL_DEPTH_TEST, GL_CULL_FACE, GL_STENCIL_TEST}) glDisable(what);
    // After a run for depth alone the mask is shut, and neither the effects nor the next camera's
    // glClear could write any colour.
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    for (const PostEffect& effect : camera.effects)
        if (effect.enabled) effects_.paint(effect, canvas_.buffer, width, height, time_);
}

// A card swaps whole pictures: what the window showed before is gone.
void GlRenderer::show(const std::vector<Box>&)
{
    const auto copy = [this](const Canvas& canvas, GLuint buffer, int to_width, int to_height) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas.buffer);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, buffer);
        glBlitFramebuffer(0, 0, width, height, 0, 0, to_width, to_height, GL_COLOR_BUFFER_BIT,
                          width == to_width && height == to_height ? GL_NEAREST : GL_LINEAR);
    };
    // The scissor cuts blits as well, and would confine the copy to the part last painted.
    glDisable(GL_SCISSOR_TEST);
    if (canvas_.samples > 0) {
        // Samples can only be merged between rectangles of equal size, so they are merged here
        // first and scaled to the window afterwards.
        finished_.fit(width, height);
        copy(canvas_, finished_.buffer, width, height);
    }
    if (window_width > 0 && window_height > 0)
        copy(canvas_.samples > 0 ? finished_ : canvas_, 0, window_width, window_height);
}

Picture GlRenderer::screenshot()
{
    const Canvas& canvas = canvas_.samples > 0 ? finished_ : canvas_;
    // With several samples this is the picture of the last show; as long as there is no buffer,
    // the result is empty.
    if (!canvas.buffer) return {};
    Picture picture{canvas.width, canvas.height, {}};
    const auto row = static_cast<std::size_t>(canvas.width) * 4;
    std::vector<std::uint8_t> upwards(row * static_cast<std::size_t>(canvas.height));
    glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas.buffer);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, canvas.width, canvas.height, GL_RGBA, GL_UNSIGNED_BYTE, upwards.data());
    picture.rgba.reserve(upwards.size());
    // OpenGL gives the lowest row first, the result starts with the top one. For 2 x 3 pixels a
    // row is 8 bytes: 16 to 24 are copied, then 8 to 16, then 0 to 8.
    for (std::size_t y = upwards.size(); y > 0; y -= row)
        picture.rgba.insert(picture.rgba.end(), upwards.begin() + static_cast<std::ptrdiff_t>(y - row),
                            upwards.begin() + static_cast<std::ptrdiff_t>(y));
    return picture;
}

std::string GlRenderer::device_name() const
{
    const GLubyte* name = glGetString(GL_RENDERER);
    return name ? reinterpret_cast<const char*>(name) : "";
}

}

std::unique_ptr<Renderer> make_gl_renderer(int width, int height)
{
    return std::make_unique<GlRenderer>(width, height);
}

}
