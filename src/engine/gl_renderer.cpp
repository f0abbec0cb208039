#include "engine/gl_programs.h"
#include "engine/renderer.h"
#include "engine/view.h"

#include <cmath>

namespace engine {

namespace {

// Tells pictures that outlive their renderer that there is nothing left to delete.
using Alive = std::shared_ptr<bool>;

struct GlTexture final : Texture
{
    GlTexture(Alive alive, int w, int h) : alive_(std::move(alive))
    {
        width = w, height = h;
        glGenTextures(1, &id);
        glBindTexture(GL_TEXTURE_2D, id);
        for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    }
    ~GlTexture() override
    {
        if (*alive_) glDeleteTextures(1, &id);
    }
    GLuint id = 0;
    bool sharp = false, mask = false;

private:
    Alive alive_;
};

struct GlMesh
{
    std::weak_ptr<const Mesh> of;
    GLuint shape = 0, buffers[3]{}; // vertices, indices, normals
    unsigned revision = 0;
    bool filled = false;
};

constexpr const void* offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

class GlRenderer final : public Renderer
{
public:
    GlRenderer(int w, int h);
    ~GlRenderer() override;
    TexturePtr upload(const Picture& picture, Filter filter) override;
    void update(Texture& texture, int x, int y, const Picture& part) override;
    TexturePtr make_mask(int width, int height) override;
    void render(Scene& scene, double seconds) override;
    Picture screenshot() override;
    std::string device_name() const override;

private:
    void fit_canvas();
    void show();
    void paint(const View& view);
    void paint_mesh(const Sight& thing);
    void use(const Material& material, const Object& object);
    const GlMesh& on_card(const MeshPtr& mesh);
    void forget_lost_meshes();

    Alive alive_ = std::make_shared<bool>(true);
    GlPrograms programs_;
    std::unordered_map<const Mesh*, GlMesh> meshes_;
    TexturePtr white_;
    GLuint canvas_ = 0, canvas_parts_[2]{};
    int canvas_width_ = 0, canvas_height_ = 0;

    // While a camera paints.
    const Camera* camera_ = nullptr;
    Mat4 projection_{1}, world_{1};
    Vec2 pixels_{0};
    float time_ = 0;
};

GlRenderer::GlRenderer(int w, int h)
{
    width = w, height = h;
    white_ = upload({1, 1, {255, 255, 255, 255}}, Filter::smooth);
}

GlRenderer::~GlRenderer()
{
    white_.reset();
    for (auto& [mesh, own] : meshes_) {
        glDeleteVertexArrays(1, &own.shape);
        glDeleteBuffers(3, own.buffers);
    }
    glDeleteFramebuffers(1, &canvas_);
    glDeleteRenderbuffers(2, canvas_parts_);
    *alive_ = false;
}

TexturePtr GlRenderer::upload(const Picture& picture, Filter filter)
{
    auto texture = std::make_shared<GlTexture>(alive_, picture.width, picture.height);
    texture->sharp = filter == Filter::sharp;
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture.width, picture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 picture.rgba.data());
    return texture;
}

TexturePtr GlRenderer::make_mask(int mask_width, int mask_height)
{
    auto texture = std::make_shared<GlTexture>(alive_, mask_width, mask_height);
    texture->mask = true;
    const std::vector<std::uint8_t> empty(static_cast<std::size_t>(mask_width) * static_cast<std::size_t>(mask_height));
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, mask_width, mask_height, 0, GL_RED, GL_UNSIGNED_BYTE, empty.data());
    return texture;
}

void GlRenderer::update(Texture& texture, int x, int y, const Picture& part)
{
    const auto& own = static_cast<const GlTexture&>(texture);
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

void GlRenderer::fit_canvas()
{
    if (canvas_ && canvas_width_ == width && canvas_height_ == height) return;
    canvas_width_ = width, canvas_height_ = height;
    if (!canvas_) {
        glGenFramebuffers(1, &canvas_);
        glGenRenderbuffers(2, canvas_parts_);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, canvas_);
    constexpr std::pair<GLenum, GLenum> parts[]{{GL_COLOR_ATTACHMENT0, GL_RGBA8},
                                                {GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24}};
    for (std::size_t i = 0; i < 2; ++i) {
        glBindRenderbuffer(GL_RENDERBUFFER, canvas_parts_[i]);
        glRenderbufferStorage(GL_RENDERBUFFER, parts[i].second, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, parts[i].first, GL_RENDERBUFFER, canvas_parts_[i]);
    }
}

void GlRenderer::render(Scene& scene, double seconds)
{
    scene.before_render();
    last_frame = {};
    time_ = static_cast<float>(seconds);
    fit_canvas();
    glBindFramebuffer(GL_FRAMEBUFFER, canvas_);
    glDisable(GL_SCISSOR_TEST);
    glDepthMask(GL_TRUE);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    glEnable(GL_BLEND);
    for (const View& view : look(scene, static_cast<float>(width) / static_cast<float>(height))) paint(view);
    show();
    forget_lost_meshes();
}

void GlRenderer::show()
{
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    if (glCheckFramebufferStatus(GL_DRAW_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) return; // no window at all
    const int w = window_width ? window_width : width, h = window_height ? window_height : height;
    glDisable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas_);
    glBlitFramebuffer(0, 0, width, height, 0, 0, w, h, GL_COLOR_BUFFER_BIT,
                      w == width && h == height ? GL_NEAREST : GL_LINEAR);
}

void GlRenderer::paint(const View& view)
{
    camera_ = view.eye->camera.get();
    projection_ = view.camera;
    const Rect& part = camera_->viewport;
    const auto across = [this](float x) { return static_cast<int>(std::lround(x * static_cast<float>(width))); };
    const auto up = [this](float y) { return static_cast<int>(std::lround(y * static_cast<float>(height))); };
    const int left = across(part.x), low = up(part.y);
    const int wide = across(part.x + part.width) - left, tall = up(part.y + part.height) - low;
    if (wide <= 0 || tall <= 0) return;
    pixels_ = Vec2(wide, tall);
    ++last_frame.cameras;
    glViewport(left, low, wide, tall);
    glScissor(left, low, wide, tall);
    glEnable(GL_SCISSOR_TEST);
    if (camera_->clear != Camera::Clear::nothing) {
        glDepthMask(GL_TRUE);
        glClearColor(camera_->colour.r, camera_->colour.g, camera_->colour.b, camera_->colour.a);
        glClear(GL_DEPTH_BUFFER_BIT | (camera_->clear == Camera::Clear::colour ? GL_COLOR_BUFFER_BIT : 0));
    }
    for (const Sight& thing : view.things)
        if (thing.object->mesh) paint_mesh(thing);
}

void GlRenderer::paint_mesh(const Sight& thing)
{
    const Mesh& mesh = *thing.object->mesh;
    glBindVertexArray(on_card(thing.object->mesh).shape);
    world_ = thing.world;
    ++last_frame.meshes;
    for (std::size_t i = 0; i < mesh.runs.size(); ++i) {
        const Material* material = material_of(*thing.object, i);
        const Mesh::Run& run = mesh.runs[i];
        if (!material || run.count == 0) continue;
        use(*material, *thing.object);
        glDrawElements(GL_TRIANGLES, run.count, GL_UNSIGNED_INT, offset(static_cast<std::size_t>(run.first) * 4));
        ++last_frame.runs;
        last_frame.triangles += run.count / 3;
    }
}

Vec4 value_of(const Material& material, const Object& object, std::string_view name, Vec4 otherwise)
{
    for (const auto& [own_name, value] : object.overrides)
        if (own_name == name) return value;
    return material.get(name, otherwise);
}

void GlRenderer::use(const Material& material, const Object& object)
{
    const GlProgram& program = programs_.of(material.program);
    const bool plain = material.values.empty() && object.overrides.empty();
    const auto value = [&](std::string_view name, Vec4 otherwise) {
        return plain ? otherwise : value_of(material, object, name, otherwise);
    };
    glUseProgram(program.id);
    glUniformMatrix4fv(program.camera, 1, GL_FALSE, &projection_[0].x);
    glUniformMatrix4fv(program.world, 1, GL_FALSE, &world_[0].x);

    const auto& texture = static_cast<const GlTexture&>(material.texture ? *material.texture : *white_);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture.id);
    const bool sharp = texture.sharp && camera_->orthographic;
    glUniform2f(program.sharp, sharp ? static_cast<float>(texture.width) : 0, static_cast<float>(texture.height));

    const Vec4 cut = value("_MainTex_ST", Vec4(1, 1, 0, 0));
    Vec4 tint = value("_Color", Vec4(1)) * value("_TintColor", Vec4(1));
    tint.a *= value("_Alpha", Vec4(1)).x;
    glUniform4fv(program.cut, 1, &cut.x);
    glUniform4fv(program.tint, 1, &tint.x);
    const Vec4 screen(pixels_, material.program == Program::glyph ? -1 : 0, sharp ? 1 / 64.0f : 0);
    glUniform4fv(program.screen, 1, &screen.x);
    const Vec4 over = value("_OverColor", Vec4(0, 0, 0, 1));
    glUniform4fv(program.over, 1, &over.x);

    glBlendFuncSeparate(GL_SRC_ALPHA, material.blend == Blend::add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
    if (material.blend == Blend::opaque) glBlendFunc(GL_ONE, GL_ZERO);
    glDisable(GL_DEPTH_TEST);
}

const GlMesh& GlRenderer::on_card(const MeshPtr& mesh)
{
    GlMesh& own = meshes_[mesh.get()];
    if (own.of.lock() != mesh) { // new, or another one at the place of a lost one
        own.of = mesh;
        own.filled = false;
    }
    if (own.filled && own.revision == mesh->revision) return own;
    const auto fill = [](GLenum target, GLuint buffer, const auto& items) {
        glBindBuffer(target, buffer);
        // New storage each time: the card may still read the old one.
        glBufferData(target, static_cast<GLsizeiptr>(items.size() * sizeof items[0]), items.data(), GL_STREAM_DRAW);
    };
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
    glBindVertexArray(own.shape);
    fill(GL_ARRAY_BUFFER, own.buffers[0], mesh->vertices);
    fill(GL_ELEMENT_ARRAY_BUFFER, own.buffers[1], mesh->indices);
    if (mesh->normals.size() == mesh->vertices.size() && !mesh->normals.empty()) {
        fill(GL_ARRAY_BUFFER, own.buffers[2], mesh->normals);
        glEnableVertexAttribArray(3);
    } else
        glDisableVertexAttribArray(3);
    own.revision = mesh->revision;
    own.filled = true;
    return own;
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

Picture GlRenderer::screenshot()
{
    if (!canvas_) return {};
    Picture picture{canvas_width_, canvas_height_, {}};
    const auto row = static_cast<std::size_t>(canvas_width_) * 4;
    std::vector<std::uint8_t> upwards(row * static_cast<std::size_t>(canvas_height_));
    glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas_);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, canvas_width_, canvas_height_, GL_RGBA, GL_UNSIGNED_BYTE, upwards.data());
    picture.rgba.reserve(upwards.size());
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
