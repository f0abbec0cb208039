#include "engine/card.h"
#include "engine/gl_canvas.h"
#include "engine/gl_effects.h"
#include "engine/gl_programs.h"
#include "engine/particle_mesh.h"
#include "engine/renderer.h"
#include "engine/services.h"
#include "engine/view.h"
#include "engine/worker.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <span>
#include <utility>

namespace engine {

namespace {

// Tells pictures that outlive their renderer that there is nothing left to delete.
using Alive = std::shared_ptr<bool>;

struct GlTexture final : Texture {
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
    void fill(const Picture& picture) const
    {
        glBindTexture(GL_TEXTURE_2D, id);
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture.width, picture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     picture.rgba.data());
    }
    std::future<std::optional<Picture>> coming; // while it is being read
    GLuint id = 0;
    bool sharp = false, mask = false;

private:
    Alive alive_;
};

struct GlMesh {
    std::weak_ptr<const Mesh> of;
    GLuint shape = 0, buffers[3]{}; // vertices, indices, normals
    Vec3 low{0}, high{0};
    unsigned revision = 0;
    bool filled = false;
};

const void* offset(std::size_t bytes) { return reinterpret_cast<const void*>(bytes); }

Vec4 value_of(const Material& material, const Object& object, std::string_view name, Vec4 otherwise)
{
    for (const auto& [own_name, value] : object.overrides)
        if (own_name == name) return value;
    return material.values.empty() ? otherwise : material.get(name, otherwise);
}

// Around a figure: its weight, speed and opacity, and how far the figure has dissolved.
Vec4 line_of(const Material& material, const Object& object)
{
    if (material.program != Program::figure) return Vec4(0);
    const auto number = [&](std::string_view name) { return value_of(material, object, name, Vec4(0)).x; };
    return {number("_LineWeight"), number("_LineSpeed"), number("_LineAlpha"),
            std::clamp(number("_DissolveLevel") * 2 - 1, 0.0f, 1.0f)};
}

Vec4 tint_of(const Material& material, const Object& object)
{
    Vec4 tint = value_of(material, object, "_Color", Vec4(1)) * value_of(material, object, "_TintColor", Vec4(1));
    tint.a *= value_of(material, object, "_Alpha", Vec4(1)).x;
    return tint;
}

bool is_figure(const Sight& thing)
{
    const Material* material = thing.object->mesh ? material_of(*thing.object, 0) : nullptr;
    return material && material->program == Program::figure;
}

class GlRenderer final : public Renderer {
public:
    GlRenderer(int w, int h, bool in_window);
    ~GlRenderer() override;
    TexturePtr upload(const Picture& picture, Filter filter) override;
    TexturePtr read(Bytes png) override;
    void update(Texture& texture, int x, int y, const Picture& part) override;
    TexturePtr make_mask(int width, int height) override;
    bool render(Scene& scene, double seconds) override;
    Picture screenshot() override;
    std::string device_name() const override;

private:
    using Things = std::span<const Sight>;
    using Time = std::chrono::steady_clock::time_point;
    enum class Pass { fill, outline, shadow };

    void take_pictures();
    bool is_there(const TexturePtr& texture);
    bool take(GlTexture& texture, Time until = {});
    void paint(const View& view);
    std::size_t paint_ground(const View& view);
    void smooth_edges(Things things, const Box& seen);
    void paint_figure(Things parts);
    void paint_shadows(Things things, const Object& light);
    void paint_particles(const Sight& thing);
    void paint_mesh(const Sight& thing, const MeshPtr& mesh, Pass pass = Pass::fill);
    const GlProgram& program_for(const Material& material, Pass pass, bool only_colours, const Vec4& line);
    void use(const Material& material, const Sight& thing, Pass pass, bool exact);
    const Object* sun_on(const Object& object) const;
    Vec3 brightness_of(const Sight& thing) const;
    const GlMesh& on_card(const MeshPtr& mesh);
    void forget_lost_meshes();
    void show(const std::vector<Box>& changed);

    Alive alive_ = std::make_shared<bool>(true);
    Worker reader_;
    std::vector<std::weak_ptr<GlTexture>> coming_; // what it reads
    Time patience_;                                // ends then, in this frame
    const bool card_; // without one the processor paints, and each sample costs it as much as a pixel
    const GLenum colours_;
    GlPrograms programs_;
    GlEffects effects_{colours_};
    std::unordered_map<const Mesh*, GlMesh> meshes_;
    MeshPtr sparks_ = std::make_shared<Mesh>();
    GLuint nearest_ = 0;        // samples single texels, where smooth sampling would find the same
    TexturePtr white_, flat_;   // in place of a missing picture, and of a missing relief
    std::vector<Piece> pieces_; // of the last picture
    Canvas canvas_{colours_};   // keeps it
    Canvas finished_{colours_}; // the same with one sample for each pixel
    struct {
        Canvas canvas;
        std::vector<std::size_t> looks, last; // of what lies on it, and of the last picture
    } ground_{{colours_}, {}, {}};

    // While a scene is painted.
    std::vector<const Object*> lights_;
    const Camera* camera_ = nullptr;
    Mat4 projection_{1}, flatten_{1};
    Vec2 pixels_{0};
    Box open_; // what of it changes
    float time_ = 0;
};

GlRenderer::GlRenderer(int w, int h, bool in_window)
    : card_(is_card(device_name())),
      colours_(in_window && !card_ && epoxy_has_gl_extension("GL_EXT_texture_format_BGRA8888") ? GL_BGRA_EXT : GL_RGBA)
{
    width = w, height = h;
    glGenSamplers(1, &nearest_);
    for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glSamplerParameteri(nearest_, side, GL_CLAMP_TO_EDGE);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glSamplerParameteri(nearest_, filter, GL_NEAREST);
    white_ = upload({1, 1, {255, 255, 255, 255}}, Filter::smooth);
    flat_ = upload({1, 1, {128, 128, 255, 255}}, Filter::smooth);
}

GlRenderer::~GlRenderer()
{
    white_.reset(), flat_.reset();
    glDeleteSamplers(1, &nearest_);
    for (auto& [mesh, own] : meshes_) {
        glDeleteVertexArrays(1, &own.shape);
        glDeleteBuffers(3, own.buffers);
    }
    for (const Canvas* canvas : {&canvas_, &finished_, &ground_.canvas}) canvas->drop();
    *alive_ = false;
}

TexturePtr GlRenderer::upload(const Picture& picture, Filter filter)
{
    lost = true; // it may lie in memory where another was
    ground_.looks.clear();
    auto texture = std::make_shared<GlTexture>(alive_, picture.width, picture.height);
    texture->sharp = filter == Filter::sharp;
    texture->fill(picture);
    return texture;
}

TexturePtr GlRenderer::read(Bytes png)
{
    const auto size = picture_size(png);
    if (!size) return nullptr;
    auto texture = std::make_shared<GlTexture>(alive_, size->width, size->height);
    texture->coming = reader_.ask([png = std::move(png)] { return decode_picture(png); });
    coming_.push_back(texture);
    return texture;
}

// What is in sight is worth a short wait: a face that comes after its first words is worse than a frame that is late.
bool GlRenderer::is_there(const TexturePtr& texture)
{
    auto* const own = static_cast<GlTexture*>(texture.get());
    return !own || !own->coming.valid() || take(*own, patience_);
}

bool GlRenderer::take(GlTexture& texture, Time until)
{
    if (!waits && texture.coming.wait_until(until) != std::future_status::ready) return false;
    const auto picture = texture.coming.get();
    if (!picture) log_once("a damaged picture stays empty");
    texture.fill(picture.value_or(Picture{1, 1, {0, 0, 0, 0}}));
    lost = true;
    ground_.looks.clear();
    return true;
}

// Pictures that have been read, a few in each frame: the card needs time for them.
void GlRenderer::take_pictures()
{
    constexpr int most = 1 << 19; // pixels, or one picture
    int taken = 0;
    std::erase_if(coming_, [&](const std::weak_ptr<GlTexture>& one) {
        const auto texture = one.lock();
        if (!texture || !texture->coming.valid()) return true;
        if (taken >= most || !take(*texture)) return false;
        taken += texture->width * texture->height;
        return true;
    });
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
    lost = true;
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

bool GlRenderer::render(Scene& scene, double seconds)
{
    scene.before_render();
    if (width <= 0 || height <= 0) return false;
    take_pictures();
    patience_ = std::chrono::steady_clock::now() + std::chrono::milliseconds(200);
    time_ = static_cast<float>(std::fmod(time_ + seconds, 3600));
    const std::vector<View> views = look(scene, static_cast<float>(width) / static_cast<float>(height));
    const Box whole{0, 0, width, height};
    std::vector<Piece> pieces = pieces_of(views, width, height);
    const bool comparable = !std::exchange(lost, false) && !pieces.empty() && !pieces_.empty();
    std::vector<Box> changed = comparable ? difference(pieces_, pieces) : std::vector{whole};
    if (changed.empty()) return false;
    pieces_ = std::move(pieces);
    lights_.clear();
    scene.root().each([this](Object& object) {
        if (object.light && object.light->enabled && object.active_in_tree()) lights_.push_back(&object);
    });
    // Flat pictures have straight edges on whole pixels: only models gain from more samples, and need depth.
    const bool models =
        std::ranges::any_of(views, [](const View& view) { return std::ranges::any_of(view.things, is_figure); });
    if (canvas_.fit(width, height, quality > 0 && models && card_ ? 4 : 0, models)) changed = {whole};
    glBindFramebuffer(GL_FRAMEBUFFER, canvas_.buffer);
    glEnable(GL_BLEND);
    for (const Box& box : changed) {
        open_ = box;
        last_frame = {};
        glEnable(GL_SCISSOR_TEST);
        glScissor(box.left, box.low, box.right - box.left, box.high - box.low);
        glDepthMask(GL_TRUE);
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
        for (const View& view : views) {
            paint(view);
            for (const PostEffect& effect : view.eye->camera->effects)
                if (effect.enabled) effects_.paint(effect, canvas_.buffer, width, height, time_);
        }
    }
    show(changed);
    forget_lost_meshes();
    return true;
}

// The window gets a copy of the finished picture, or of what changed in it.
void GlRenderer::show(const std::vector<Box>& changed)
{
    const Box whole{0, 0, width, height}, window{0, 0, window_width, window_height};
    const bool same_size = width == window_width && height == window_height;
    const auto copy = [](const Canvas& canvas, const Box& from, GLuint buffer, const Box& to, GLenum how) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas.buffer);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, buffer);
        glBlitFramebuffer(from.left, from.low, from.right, from.high, to.left, to.low, to.right, to.high,
                          GL_COLOR_BUFFER_BIT, how);
    };
    glDisable(GL_SCISSOR_TEST);
    if (canvas_.samples > 0) {
        finished_.fit(width, height);
        copy(canvas_, whole, finished_.buffer, whole, GL_NEAREST);
    }
    if (window_width <= 0 || window_height <= 0) return;
    if (!window_keeps)
        shown = {window};
    else if (same_size)
        shown = changed;
    else {
        shown.clear();
        constexpr int soft = 2; // an enlarged pixel reaches into its neighbours
        for (const Box& box : changed)
            shown.push_back({std::max(box.left * window_width / width - soft, 0),
                             std::max(box.low * window_height / height - soft, 0),
                             std::min(box.right * window_width / width + soft, window_width),
                             std::min(box.high * window_height / height + soft, window_height)});
    }
    if (!card_ && !same_size) return effects_.stretch(canvas_.picture, 0, window_width, window_height, shown);
    for (const Box& box : shown)
        copy(canvas_.samples > 0 ? finished_ : canvas_, same_size ? box : whole, 0, box,
             same_size ? GL_NEAREST : GL_LINEAR);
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
    const Box open{std::max(left, open_.left), std::max(low, open_.low), std::min(left + wide, open_.right),
                   std::min(low + tall, open_.high)};
    if (open.left >= open.right || open.low >= open.high) return;
    glBindFramebuffer(GL_FRAMEBUFFER, canvas_.buffer);
    glViewport(left, low, wide, tall);
    glScissor(open.left, open.low, open.right - open.left, open.high - open.low);
    glEnable(GL_SCISSOR_TEST);
    if (camera_->clear != Camera::Clear::nothing) {
        glDepthMask(GL_TRUE);
        glClearColor(camera_->colour.r, camera_->colour.g, camera_->colour.b, camera_->colour.a);
        glClear(GL_DEPTH_BUFFER_BIT | (camera_->clear == Camera::Clear::colour ? GL_COLOR_BUFFER_BIT : 0));
    }

    const Things things = view.things;
    bool shadows_lie = false;
    for (std::size_t i = paint_ground(view); i < things.size();) {
        const Sight& thing = things[i];
        if (thing.object->particles) paint_particles(thing);
        std::size_t end = i + 1;
        if (is_figure(thing)) {
            while (end < things.size() && is_figure(things[end]) && things[end].figure == thing.figure) ++end;
            const Object* light = sun_on(*thing.object);
            if (!std::exchange(shadows_lie, true) && light && light->light->shadows && quality == 2)
                paint_shadows(things.subspan(i), *light);
            paint_figure(things.subspan(i, end - i));
        } else if (thing.object->mesh)
            paint_mesh(thing, thing.object->mesh);
        i = end;
    }
    glBindSampler(0, 0);
    if (!card_ && quality > 0 && shadows_lie) smooth_edges(things, open);
}

// Of all figures. With a card the canvas has several samples for each pixel instead.
void GlRenderer::smooth_edges(Things things, const Box& seen)
{
    constexpr int outline = 4;
    const Vec2 lower_left = Vec2(camera_->viewport.x, camera_->viewport.y) * Vec2(width, height);
    std::vector<Box> parts;
    const Object* figure = nullptr;
    for (const Sight& thing : things) {
        if (!is_figure(thing)) continue;
        if (std::exchange(figure, thing.figure) != thing.figure) parts.push_back({width, height, 0, 0});
        Box& part = parts.back();
        const GlMesh& mesh = on_card(thing.object->mesh);
        for (int corner = 0; corner < 8; ++corner) {
            const Vec3 side(corner & 1, corner >> 1 & 1, corner >> 2);
            const Vec4 at = projection_ * thing.world * Vec4(glm::mix(mesh.low, mesh.high, side), 1);
            const Vec2 pixel = (Vec2(at) / std::max(at.w, 0.01f) * 0.5f + 0.5f) * pixels_ + lower_left;
            const int x = static_cast<int>(pixel.x), y = static_cast<int>(pixel.y);
            part = {std::min(part.left, x - outline), std::min(part.low, y - outline),
                    std::max(part.right, x + outline), std::max(part.high, y + outline)};
        }
    }
    for (Box& part : parts)
        part = {std::max(seen.left, part.left), std::max(seen.low, part.low), std::min(seen.right, part.right),
                std::min(seen.high, part.high)};
    std::erase_if(parts, [](const Box& part) { return part.left >= part.right || part.low >= part.high; });
    effects_.smooth(canvas_.buffer, width, height, parts);
}

// What lies still behind all models, such as the place of a battle, is most of what the processor has to paint: it
// keeps that from one picture to the next. Returns how many things have been painted.
std::size_t GlRenderer::paint_ground(const View& view)
{
    const Box whole{0, 0, width, height};
    if (card_ || camera_->orthographic || open_.area() != whole.area()) return 0;
    const auto copy = [&](GLuint from, GLuint to) {
        glDisable(GL_SCISSOR_TEST);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
        glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
        glBindFramebuffer(GL_FRAMEBUFFER, canvas_.buffer);
        glEnable(GL_SCISSOR_TEST);
    };
    std::vector<std::size_t> looks;
    for (const Sight& thing : view.things)
        if (thing.stage == 0 && thing.object->mesh)
            looks.push_back(look_of(view, thing));
        else
            break;
    const auto still = static_cast<std::size_t>(std::ranges::mismatch(looks, ground_.last).in1 - looks.begin());
    ground_.last = looks;
    const bool fits = !ground_.canvas.fit(width, height, 0, false);
    if (fits && !ground_.looks.empty() && std::ranges::mismatch(ground_.looks, looks).in1 == ground_.looks.end()) {
        copy(ground_.canvas.buffer, canvas_.buffer);
        return ground_.looks.size();
    }
    glBindFramebuffer(GL_FRAMEBUFFER, canvas_.buffer);
    for (std::size_t i = 0; i < still; ++i) paint_mesh(view.things[i], view.things[i].object->mesh);
    ground_.looks.assign(looks.begin(), looks.begin() + static_cast<std::ptrdiff_t>(still));
    if (still > 0) copy(canvas_.buffer, ground_.canvas.buffer);
    return still;
}

bool reaches(const Object& light, const Object& object) { return light.light->mask >> object.layer & 1; }

const Object* GlRenderer::sun_on(const Object& object) const
{
    const auto found = std::ranges::find_if(
        lights_, [&](const Object* light) { return light->light->directional && reaches(*light, object); });
    return found == lights_.end() ? nullptr : *found;
}

// Shades are part of the pictures of figures: lights only change how bright and warm all of a figure is.
Vec3 GlRenderer::brightness_of(const Sight& thing) const
{
    const Object* const sun = sun_on(*thing.object);
    Vec3 sum = sun ? sun->light->colour * sun->light->intensity : Vec3(1);
    for (const Object* lamp : lights_) {
        const Light& light = *lamp->light;
        if (light.directional || light.range <= 0 || !reaches(*lamp, *thing.object)) continue;
        const float far = glm::distance(lamp->world_position(), thing.figure->world_position()) / light.range;
        if (far < 1) sum += light.colour * light.intensity * (1 - far) * (1 - far);
    }
    return sum;
}

// All parts of one model. When it fades, its own back must not show through its front: first the depth, then the paint.
void GlRenderer::paint_figure(Things parts)
{
    const auto paint_all = [&] {
        for (const Sight& part : parts) {
            if (quality > 0) paint_mesh(part, part.object->mesh, Pass::outline);
            paint_mesh(part, part.object->mesh);
        }
    };
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    glDepthFunc(GL_LEQUAL);
    if (std::ranges::any_of(parts, [](const Sight& part) {
            const Material* material = material_of(*part.object, 0);
            return material && tint_of(*material, *part.object).a < 1;
        })) {
        const Counts counts = last_frame;
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
        paint_all();
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
        last_frame = counts;
    }
    paint_all();
    glDisable(GL_DEPTH_TEST);
}

// Every figure once more, laid flat on the ground along the light. Each place darkens once.
void GlRenderer::paint_shadows(Things things, const Object& light)
{
    const Vec3 way = Vec3(light.world() * Vec4(0, 0, 1, 0));
    if (way.y > -0.1f) return;
    flatten_ = Mat4(1);
    flatten_[1] = Vec4(-way.x / way.y, 0, -way.z / way.y, 0);
    glClear(GL_STENCIL_BUFFER_BIT);
    glEnable(GL_STENCIL_TEST);
    glStencilFunc(GL_EQUAL, 0, 1);
    glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
    const Counts counts = last_frame;
    for (const Sight& thing : things)
        if (is_figure(thing)) paint_mesh(thing, thing.object->mesh, Pass::shadow);
    last_frame = counts;
    glDisable(GL_STENCIL_TEST);
}

void GlRenderer::paint_particles(const Sight& thing)
{
    if (!thing.object->particles->emitter.material) return;
    const Vec3 right(projection_[0][0], projection_[1][0], projection_[2][0]);
    const Vec3 up(projection_[0][1], projection_[1][1], projection_[2][1]);
    build_particle_mesh(*thing.object->particles, thing.world, glm::normalize(right), glm::normalize(up), *sparks_);
    const Sight in_the_world{thing.object, Mat4(1)};
    if (thing.object->sorting_layer == 0) glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_FALSE);
    paint_mesh(in_the_world, sparks_);
    glDisable(GL_DEPTH_TEST);
}

void GlRenderer::paint_mesh(const Sight& thing, const MeshPtr& mesh, Pass pass)
{
    if (pass == Pass::outline && mesh->normals.empty()) return;
    glBindVertexArray(on_card(mesh).shape);
    // An outline is the far side of the body, which stands out around it. The processor saves itself the side of a body
    // that nobody sees; a spot on the ground has but one.
    const bool far_side = pass == Pass::outline, body = !mesh->normals.empty() && is_figure(thing);
    if (far_side || (body && !card_)) {
        const bool mirrored = glm::determinant(glm::mat3(thing.world)) < 0;
        glEnable(GL_CULL_FACE);
        glCullFace(mirrored == far_side ? GL_BACK : GL_FRONT);
    }
    last_frame.meshes += pass == Pass::fill;
    for (std::size_t i = 0; i < mesh->runs.size(); ++i) {
        const Mesh::Run& run = mesh->runs[i];
        const Material* material = mesh == thing.object->mesh ? material_of(*thing.object, i) : run.material.get();
        if (!material || run.count == 0) continue;
        if (!is_there(material->texture) || !is_there(material->second_texture)) continue;
        use(*material, thing, pass, run.exact);
        glDrawElements(GL_TRIANGLES, run.count, GL_UNSIGNED_INT, offset(static_cast<std::size_t>(run.first) * 4));
        last_frame.runs += pass == Pass::fill;
        last_frame.triangles += pass == Pass::fill ? run.count / 3 : 0;
    }
    glDisable(GL_CULL_FACE);
}

// Most pictures only need their colours: a software renderer pays for every line of a shader, used or not.
const GlProgram& GlRenderer::program_for(const Material& material, Pass pass, bool only_colours, const Vec4& line)
{
    if (pass == Pass::shadow) return programs_.of(Program::flat);
    if (only_colours && (material.program == Program::textured || material.program == Program::stage))
        return programs_.of(Program::particle);
    const bool whole_figure = material.program == Program::figure && line.w == 0 && line.z == 0;
    if (!whole_figure) return programs_.of(material.program);
    return pass == Pass::outline ? programs_.outline() : programs_.whole_figure();
}

void GlRenderer::use(const Material& material, const Sight& thing, Pass pass, bool exact)
{
    const Object& object = *thing.object;
    const auto& texture = static_cast<const GlTexture&>(material.texture ? *material.texture : *white_);
    const float scale = camera_->orthographic ? pixels_.y / (2 * camera_->half_height) : 0;
    const bool fits = scale > 0.9f && std::abs(scale - std::round(scale)) < 0.01f, texels = exact && fits;
    const bool whole = fits && scale > 1.5f && !exact;
    const bool sharp = texture.sharp && camera_->orthographic;
    const Vec4 unchanged(0, 0, 0, 1), over = value_of(material, object, "_OverColor", unchanged);
    const Vec4 line = line_of(material, object);
    const GlProgram& program = program_for(material, pass, !sharp && !whole && over == unchanged, line);
    const Mat4 world = pass == Pass::shadow ? flatten_ * thing.world : thing.world;
    glUseProgram(program.id);
    glUniformMatrix4fv(program.camera, 1, GL_FALSE, &projection_[0].x);
    glUniformMatrix4fv(program.world, 1, GL_FALSE, &world[0].x);

    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture.id);
    glBindSampler(0, texels ? nearest_ : 0);
    const Vec2 size = Vec2(texture.width, texture.height) * (sharp ? 1.0f : whole ? -1.0f : 0.0f);
    glUniform2fv(program.sharp, 1, &size.x);
    if (material.program == Program::map) {
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D,
                      static_cast<const GlTexture&>(material.second_texture ? *material.second_texture : *flat_).id);
    }

    Vec4 tint = tint_of(material, object);
    float outline = material.program == Program::glyph ? -1 : 0;
    if (material.program == Program::figure) {
        tint *= Vec4(brightness_of(thing), 1);
        glUniform4fv(program.line, 1, &line.x);
        glUniform1f(program.time, time_);
        if (pass == Pass::outline) outline = std::max(1.0f, 1.6f * static_cast<float>(height) / 640);
    }
    if (pass == Pass::shadow) tint = {0.03f, 0.02f, 0.08f, 0.35f * tint.a};
    const Vec4 cut = value_of(material, object, "_MainTex_ST", Vec4(1, 1, 0, 0));
    const Vec4 screen(pixels_, outline, sharp || whole ? 1 / 64.0f : 0);
    glUniform4fv(program.cut, 1, &cut.x);
    glUniform4fv(program.tint, 1, &tint.x);
    glUniform4fv(program.over, 1, &over.x);
    glUniform4fv(program.screen, 1, &screen.x);

    glBlendFuncSeparate(GL_SRC_ALPHA, material.blend == Blend::add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
    if (material.blend == Blend::opaque) glBlendFunc(GL_ONE, GL_ZERO);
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
    own.low = Vec3(1e9f), own.high = Vec3(-1e9f);
    for (const Vertex& vertex : mesh->vertices) {
        own.low = glm::min(own.low, Vec3(vertex.x, vertex.y, vertex.z));
        own.high = glm::max(own.high, Vec3(vertex.x, vertex.y, vertex.z));
    }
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
    const Canvas& canvas = canvas_.samples > 0 ? finished_ : canvas_;
    if (!canvas.buffer) return {};
    Picture picture{canvas.width, canvas.height, {}};
    const auto row = static_cast<std::size_t>(canvas.width) * 4;
    std::vector<std::uint8_t> upwards(row * static_cast<std::size_t>(canvas.height));
    glBindFramebuffer(GL_READ_FRAMEBUFFER, canvas.buffer);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, canvas.width, canvas.height, GL_RGBA, GL_UNSIGNED_BYTE, upwards.data());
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

std::unique_ptr<Renderer> make_gl_renderer(int width, int height, bool in_window)
{
    return std::make_unique<GlRenderer>(width, height, in_window);
}

}
