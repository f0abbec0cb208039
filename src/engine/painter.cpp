/*
 * Turns a scene into calls that paint runs of triangles, which a derived class carries out.
 * render() lists what is in sight, compares it with the last picture and paints only the boxes
 * that changed, view by view. In a view the things come in their given order: neighbouring parts
 * of one figure go together, and shadows go down before the first figure. Everything ends in
 * paint_mesh, which fills a Brush from material and object. Pictures are decoded elsewhere
 * meanwhile; one that arrives sets `lost`, and the next comparison gives way to a whole new
 * picture.
 */
#include "engine/painter.h"

#include "engine/particle_mesh.h"
#include "engine/services.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {

// The object's own value wins over the material's, and `otherwise` is for when neither has one.
Vec4 value_of(const Material& material, const Object& object, std::string_view name, Vec4 otherwise)
{
    for (const auto& [own_name, value] : object.overrides)
        if (own_name == name) return value;
    return material.values.empty() ? otherwise : material.get(name, otherwise);
}

Vec4 line_of(const Material& material, const Object& object)
{
    const auto number = [&](std::string_view name) { return value_of(material, object, name, Vec4(0)).x; };
    // Dissolving begins in the upper half of the level: 0.5 gives 0, 0.75 gives 0.5 and 1 gives 1.
    return {number("_LineWeight"), number("_LineSpeed"), number("_LineAlpha"),
            std::clamp(number("_DissolveLevel") * 2 - 1, 0.0f, 1.0f)};
}

// Both colours count as white and the opacity as 1 when they are not set, so each can be used
// alone.
Vec4 tint_of(const Material& material, const Object& object)
{
    Vec4 tint = value_of(material, object, "_Color", Vec4(1)) * value_of(material, object, "_TintColor", Vec4(1));
    tint.a *= value_of(material, object, "_Alpha", Vec4(1)).x;
    return tint;
}

// The first material decides for the whole object.
bool is_figure(const Sight& thing)
{
    const Material* material = thing.object->mesh ? material_of(*thing.object, 0) : nullptr;
    return material && material->program == Program::figure;
}

bool reaches(const Object& light, const Object& object) { return light.light->mask >> object.layer & 1; }

// Pictures show whole pixels at whole scales. At others sharp ones keep them, with soft edges between them.
Texels texels_of(const Sheet* picture, bool exact, float scale)
{
    // The scale is in screen pixels for a unit, and 0 for a camera with perspective. 2.005 counts
    // as whole, 1.5 does not.
    const bool fits = scale > 0.9f && std::abs(scale - std::round(scale)) < 0.01f;
    if (fits && exact) return Texels::nearest;
    if (scale > 0 && picture && picture->sharp) return Texels::sharp;
    return fits && scale > 1.5f ? Texels::whole : Texels::smooth;
}

}

TexturePtr Painter::upload(const Picture& picture, Filter filter)
{
    lost = true; // it may lie in memory where another was
    auto sheet = make_sheet(picture.width, picture.height);
    sheet->sharp = filter == Filter::sharp;
    sheet->fill(picture);
    return sheet;
}

TexturePtr Painter::read(Bytes png)
{
    // The size is known before the pixels are, so the caller gets a sheet of the right size at
    // once. It must be read before the bytes move into the job.
    const auto size = picture_size(png);
    if (!size) return nullptr;
    auto sheet = make_sheet(size->width, size->height);
    sheet->coming = reader_.ask([png = std::move(png)] { return decode_picture(png); });
    coming_.push_back(sheet);
    return sheet;
}

// What is in sight is worth a short wait: a face that comes after its first words is worse than a frame that is late.
bool Painter::is_there(const TexturePtr& texture)
{
    // Both upload() and read() hand out sheets from make_sheet, which is what this cast relies on.
    // No texture at all counts as there, and so does a sheet whose result has been taken.
    auto* const sheet = static_cast<Sheet*>(texture.get());
    return !sheet || !sheet->coming.valid() || fill(*sheet, patience_);
}

bool Painter::fill(Sheet& sheet, Time until)
{
    // Without a time given, `until` lies in the past, and this only asks whether the picture is
    // ready. With `waits` set, get() below blocks until it is.
    if (!waits && sheet.coming.wait_until(until) != std::future_status::ready) return false;
    auto picture = sheet.coming.get();
    if (!picture) log_once("a damaged picture stays empty");
    // get() leaves the future invalid, which marks the sheet as done. A damaged picture becomes
    // one transparent pixel, so nobody waits for it again.
    sheet.fill(picture ? *std::move(picture) : Picture{1, 1, {0, 0, 0, 0}});
    return lost = true;
}

// Those that have been read, a few in each frame: a card needs time for them.
void Painter::take_sheets()
{
    constexpr int most = 1 << 19; // pixels, or one picture
    // The limit is tested before a picture is added, so a large one still gets through alone. Of
    // pictures with 512 * 512 pixels, two fit in a frame.
    int taken = 0;
    std::erase_if(coming_, [&](const std::weak_ptr<Sheet>& one) {
        const auto sheet = one.lock();
        // Nobody uses the sheet any more, or is_there() has already filled it.
        if (!sheet || !sheet->coming.valid()) return true;
        if (taken >= most || !fill(*sheet)) return false;
        taken += sheet->width * sheet->height;
        return true;
    });
}

bool Painter::render(Scene& scene, double seconds)
{
    if (width <= 0 || height <= 0) return false;
    take_sheets();
    // One deadline for the whole frame: many late pictures together hold it up for 200 ms, not
    // each of them.
    patience_ = std::chrono::steady_clock::now() + std::chrono::milliseconds(200);
    // Wrapped each hour, since a float loses its fine steps as it grows.
    time_ = static_cast<float>(std::fmod(time_ + seconds, 3600));
    const std::vector<View> views = look(scene, static_cast<float>(width) / static_cast<float>(height));
    const Box whole{0, 0, width, height};
    std::vector<Piece> pieces = pieces_of(views, width, height);
    // Taken and cleared before painting: a picture that arrives while this frame is painted sets
    // it again, and the next frame is painted whole.
    renewed_ = std::exchange(lost, false);
    const bool comparable = !renewed_ && !pieces.empty() && !pieces_.empty();
    std::vector<Box> changed = comparable ? difference(pieces_, pieces) : std::vector{whole};
    if (changed.empty()) return false;
    pieces_ = std::move(pieces);
    lights_.clear();
    scene.root().each([this](Object& object) {
        if (object.light && object.light->enabled && object.active_in_tree()) lights_.push_back(&object);
    });
    const bool models =
        std::ranges::any_of(views, [](const View& view) { return std::ranges::any_of(view.things, is_figure); });
    // A new canvas holds nothing of the last picture, so the changed boxes alone would not do.
    if (prepare(models)) changed = {whole};
    for (const Box& part : changed) {
        last_frame = {};
        open(part);
        for (const View& view : views) paint(view, part);
    }
    show(changed);
    return true;
}

void Painter::paint(const View& view, const Box& part)
{
    camera_ = view.eye->camera.get();
    projection_ = view.camera;
    const Rect& share = camera_->viewport;
    const auto across = [this](float x) { return static_cast<int>(std::lround(x * static_cast<float>(width))); };
    const auto up = [this](float y) { return static_cast<int>(std::lround(y * static_cast<float>(height))); };
    // Edges are rounded, not sizes, so neighbouring views share theirs. At a width of 101 two
    // halves become 0 to 51 and 51 to 101.
    const Box viewport{across(share.x), up(share.y), across(share.x + share.width), up(share.y + share.height)};
    if (viewport.left >= viewport.right || viewport.low >= viewport.high) return;
    // Taken from the whole viewport, not from the part to repaint: paint_mesh derives its scale
    // from it.
    pixels_ = Vec2(viewport.right - viewport.left, viewport.high - viewport.low);
    ++last_frame.cameras;
    const Box seen = common(viewport, part);
    if (seen.left >= seen.right || seen.low >= seen.high) return;
    enter(*camera_, viewport, seen);

    const Things things = view.things;
    bool shadows_lie = false;
    for (std::size_t i = paint_ground(view); i < things.size();) {
        const Sight& thing = things[i];
        if (thing.object->particles) paint_particles(thing);
        std::size_t end = i + 1;
        if (is_figure(thing)) {
            while (end < things.size() && is_figure(things[end]) && things[end].figure == thing.figure) ++end;
            // The first figure in a view decides about shadows for all of them. They are painted
            // once, over the ground and beneath every figure from here on.
            const Object* light = sun_on(*thing.object);
            if (!std::exchange(shadows_lie, true) && light && light->light->shadows && quality == 2)
                paint_shadows(things.subspan(i), *light);
            paint_figure(things.subspan(i, end - i));
        } else if (thing.object->mesh)
            paint_mesh(thing, thing.object->mesh);
        i = end;
    }
    leave(*camera_);
}

const Object* Painter::sun_on(const Object& object) const
{
    // The first in the order of the tree wins; other directional lights add nothing to this
    // object.
    const auto found = std::ranges::find_if(
        lights_, [&](const Object* light) { return light->light->directional && reaches(*light, object); });
    return found == lights_.end() ? nullptr : *found;
}

// Shades are part of the pictures of figures: lights only change how bright and warm all of a figure is.
Vec3 Painter::brightness_of(const Sight& thing) const
{
    const Object* const sun = sun_on(*thing.object);
    Vec3 sum = sun ? sun->light->colour * sun->light->intensity : Vec3(1);
    for (const Object* lamp : lights_) {
        const Light& light = *lamp->light;
        if (light.directional || light.range <= 0 || !reaches(*lamp, *thing.object)) continue;
        // Measured to the figure and not to the part, so a body is lit evenly. At half the range a
        // lamp gives a quarter of its light.
        const float far = glm::distance(lamp->world_position(), thing.figure->world_position()) / light.range;
        if (far < 1) sum += light.colour * light.intensity * (1 - far) * (1 - far);
    }
    return sum;
}

// All parts of one model. When it fades, its own back must not show through its front: first the depth, then the paint.
void Painter::paint_figure(Things parts)
{
    const auto paint_all = [&](Brush::Depth depth) {
        for (const Sight& part : parts) {
            paint_mesh(part, part.object->mesh, {.depth = depth});
            if (quality > 0) paint_mesh(part, part.object->mesh, {.pass = Brush::Pass::outline, .depth = depth});
        }
    };
    if (std::ranges::any_of(parts, [](const Sight& part) {
            const Material* material = material_of(*part.object, 0);
            return material && tint_of(*material, *part.object).a < 1;
        })) {
        // The depth pass goes through the same triangles, so its counts are dropped.
        const Counts counts = last_frame;
        paint_all(Brush::Depth::alone);
        last_frame = counts;
    }
    paint_all(Brush::Depth::solid);
}

// Every figure once more, laid flat on the ground along the light.
void Painter::paint_shadows(Things things, const Object& light)
{
    const Vec3 way = Vec3(light.world() * Vec4(0, 0, 1, 0));
    // A light that is nearly level would draw shadows out without end, and one from below casts
    // none on the ground.
    if (way.y > -0.1f) return;
    Mat4 flatten(1);
    // Moves a point along the light until y is 0. With the way (1, -2, 0) a point at height 4
    // shifts by 2 in x.
    flatten[1] = Vec4(-way.x / way.y, 0, -way.z / way.y, 0);
    const Counts counts = last_frame;
    for (const Sight& thing : things)
        if (is_figure(thing)) {
            Sight lying = thing;
            lying.world = flatten * thing.world;
            paint_mesh(lying, thing.object->mesh, {.pass = Brush::Pass::shadow});
        }
    last_frame = counts;
}

void Painter::paint_particles(const Sight& thing)
{
    if (!thing.object->particles->emitter.material) return;
    // The first two rows of the matrix point to the right and up on the screen, in world space.
    // Their length holds the zoom, hence the normalizing below.
    const Vec3 right(projection_[0][0], projection_[1][0], projection_[2][0]);
    const Vec3 up(projection_[0][1], projection_[1][1], projection_[2][1]);
    build_particle_mesh(*thing.object->particles, thing.world, glm::normalize(right), glm::normalize(up), *sparks_);
    const bool hidden = thing.object->sorting_layer == 0;
    // The corners are already in world space, so the mesh gets no matrix of its own.
    paint_mesh({thing.object, Mat4(1)}, sparks_, {.depth = hidden ? Brush::Depth::hidden : Brush::Depth::none});
}

// `brush` tells the pass and the depth; the rest comes from the thing and its materials.
void Painter::paint_mesh(const Sight& thing, const MeshPtr& mesh, Brush brush)
{
    using enum Brush::Pass;
    if (brush.pass == outline && mesh->normals.empty()) return;
    take(mesh);
    const Object& object = *thing.object;
    brush.world = thing.world;
    // An outline is the far side of the body, which stands out around it. A spot on the ground has but one side.
    if (!mesh->normals.empty() && is_figure(thing)) {
        // A mirroring matrix reverses the way in which corners run, so front and back change
        // places. Unmirrored, the fill takes the front and the outline the back.
        const bool mirrored = glm::determinant(glm::mat3(thing.world)) < 0;
        brush.side = mirrored == (brush.pass == outline) ? Brush::Side::front : Brush::Side::back;
    }
    // With 720 pixels and a half height of 3.6, a unit covers 100 pixels.
    const float scale = camera_->orthographic ? pixels_.y / (2 * camera_->half_height) : 0;
    last_frame.meshes += brush.pass == fill;
    for (std::size_t i = 0; i < mesh->runs.size(); ++i) {
        const Mesh::Run& run = mesh->runs[i];
        // Only the object's own mesh goes through material_of; sparks bring their material in the
        // run.
        const Material* material = mesh == object.mesh ? material_of(object, i) : run.material.get();
        if (!material || run.count == 0) continue;
        if (!is_there(material->texture) || !is_there(material->second_texture)) continue;
        brush.program = material->program;
        brush.blend = material->blend;
        brush.picture = static_cast<const Sheet*>(material->texture.get());
        brush.relief = static_cast<const Sheet*>(material->second_texture.get());
        brush.texels = texels_of(brush.picture, run.exact, scale);
        brush.cut = value_of(*material, object, "_MainTex_ST", Vec4(1, 1, 0, 0));
        brush.tint = tint_of(*material, object);
        brush.over = value_of(*material, object, "_OverColor", Vec4(0, 0, 0, 1));
        if (brush.program == Program::figure) {
            brush.tint *= Vec4(brightness_of(thing), 1);
            brush.line = line_of(*material, object);
            // 1.6 pixels at a height of 640 and 2.7 at 1080, but at least one.
            brush.outline = brush.pass == outline ? std::max(1.0f, 1.6f * static_cast<float>(height) / 640) : 0;
        }
        // This comes after the tint, so the shadow of a fading figure fades with it.
        if (brush.pass == shadow) {
            brush.program = Program::flat;
            brush.picture = nullptr;
            brush.tint = {0.03f, 0.02f, 0.08f, 0.35f * brush.tint.a};
        }
        paint(run, brush);
        last_frame.runs += brush.pass == fill;
        last_frame.triangles += brush.pass == fill ? run.count / 3 : 0;
    }
}

}
