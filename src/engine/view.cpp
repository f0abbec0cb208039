/*
 * Works out what each camera paints and in which order, and which boxes of the window differ
 * between two pictures. `look` walks the tree once and gives each camera its own sorted list of
 * things. `pieces_of` cuts these views into small pieces, each with a hash and a box, and
 * `difference` compares two such lists by their hashes and joins the boxes of those that differ.
 * An empty list from `pieces_of` can also mean that something moves by itself. The hashes hold
 * only within one run of the program.
 */
#include "engine/view.h"

#include <algorithm>
#include <functional>
#include <glm/gtc/matrix_transform.hpp>
#include <span>

namespace engine {

namespace {

struct Seen {
    std::vector<Sight> cameras, things;
};

// Breaks ties of layer and order, the lower number being painted first. The first run's material
// decides for the whole object.
int stage_of(const Object& object)
{
    if (object.particles) return 2;
    const Material* material = material_of(object, 0);
    return material && material->program == Program::stage ? 0 : 1;
}

// Carries the parent's matrix down, so that each world is multiplied once instead of climbing the
// tree for every object.
void gather(Object& object, const Mat4& above, const Object* figure, Seen& seen)
{
    if (!object.active || object.destroyed()) return;
    const Mat4 world =
        glm::scale(glm::translate(above, object.position) * glm::mat4_cast(object.rotation), object.scale);
    // The nearest animator at or above an object makes its figure. Its parts are later sorted by
    // one common distance, so they don't change places as they move.
    if (object.animator) figure = &object;
    if (object.camera && object.camera->enabled) seen.cameras.push_back({&object, world});
    const bool shrunk = glm::mat3(world) == glm::mat3(0); // as the faces that a figure doesn't make just now
    if ((object.mesh && !object.mesh->runs.empty() && !shrunk) ||
        (object.particles && !object.particles->all().empty()))
        seen.things.push_back({&object, world, figure ? figure : &object, stage_of(object)});
    for (const auto& child : object.children()) gather(*child, world, figure, seen);
}

Mat4 without_scale(Mat4 world)
{
    // The lower limit keeps a column of length 0 from being divided by 0.
    for (int i = 0; i < 3; ++i) world[i] /= std::max(glm::length(Vec3(world[i])), 1e-6f);
    return world;
}

// Hashes the raw bytes, so a type with padding would bring in stray ones. The factor makes the
// order of the values count.
template <class T> void mix(std::size_t& look, const T& value)
{
    const std::string_view bytes(reinterpret_cast<const char*>(&value), sizeof value);
    look = look * 31 + std::hash<std::string_view>()(bytes);
}

std::size_t look_of(const Material& material)
{
    std::size_t look = 0;
    mix(look, material.texture.get());
    mix(look, material.second_texture.get());
    mix(look, material.program);
    mix(look, material.blend);
    for (const auto& [name, value] : material.values) {
        // The bytes of a string object hold pointers and lengths, so its text is hashed first.
        mix(look, std::hash<std::string>()(name));
        mix(look, value);
    }
    return look;
}

bool moves_by_itself(const PostEffect& effect)
{
    using enum PostEffect::Kind;
    return effect.enabled && (effect.kind == white_fog || effect.kind == wave_fog || effect.kind == heat_haze);
}

bool moves_by_itself(const Sight& thing)
{
    const Object& object = *thing.object;
    const Material* material = material_of(object, 0);
    return object.particles || !object.overrides.empty() || (material && material->program == Program::figure);
}

Box around(const Box& a, const Box& b)
{
    return {std::min(a.left, b.left), std::min(a.low, b.low), std::max(a.right, b.right), std::max(a.high, b.high)};
}

bool painted_before(const Sight& a, const Sight& b)
{
    const Object &x = *a.object, &y = *b.object;
    if (x.sorting_layer != y.sorting_layer) return x.sorting_layer < y.sorting_layer;
    if (x.sorting_order != y.sorting_order) return x.sorting_order < y.sorting_order;
    if (a.stage != b.stage) return a.stage < b.stage;
    // Farther things come first, so that nearer ones are painted over them. At equal distance the
    // stable sort keeps the order of the tree.
    return a.distance > b.distance;
}

}

// Keeps the boxes in the list apart from each other: whatever overlaps or touches the new one is
// joined with it. With 0 to 10 and 20 to 30 in the list, adding 10 to 20 at the same height leaves
// a single box, 0 to 30.
void add(std::vector<Box>& boxes, Box box)
{
    if (box.empty()) return;
    for (std::size_t i = 0; i < boxes.size();) {
        const Box& other = boxes[i];
        if (box.left > other.right || other.left > box.right || box.low > other.high || other.low > box.high) {
            ++i;
            continue;
        }
        box = around(box, other);
        boxes.erase(boxes.begin() + static_cast<std::ptrdiff_t>(i));
        // The box has grown and may now reach some that were passed before, so the search starts
        // again.
        i = 0;
    }
    boxes.push_back(box);
}

const Material* material_of(const Object& object, std::size_t run)
{
    // An empty slot in the object's own list falls back to the mesh's material. The result is null
    // if neither has one.
    if (run < object.materials.size() && object.materials[run]) return object.materials[run].get();
    return object.mesh && run < object.mesh->runs.size() ? object.mesh->runs[run].material.get() : nullptr;
}

std::size_t look_of(const View& view, const Sight& thing)
{
    std::size_t look = 0;
    const Object& object = *thing.object;
    // Takes in the camera, so the look changes when the camera moves as well as when the thing
    // does.
    mix(look, view.camera * thing.world);
    mix(look, object.mesh.get());
    if (!object.mesh) return look;
    mix(look, object.mesh->revision);
    for (std::size_t i = 0; i < object.mesh->runs.size(); ++i)
        if (const Material* material = material_of(object, i)) mix(look, look_of(*material));
    for (const auto& [name, value] : object.overrides) {
        mix(look, std::hash<std::string>()(name));
        mix(look, value);
    }
    return look;
}

std::vector<View> look(Scene& scene, float aspect)
{
    Seen seen;
    gather(scene.root(), Mat4(1), nullptr, seen);
    // Cameras of equal depth keep the order of the tree.
    std::ranges::stable_sort(seen.cameras, {}, [](const Sight& sight) { return sight.object->camera->depth; });
    std::vector<View> views;
    for (const Sight& eye : seen.cameras) {
        const Camera& camera = *eye.object->camera;
        // A scaled camera object would otherwise shrink or enlarge all it sees.
        const Mat4 into_view = glm::inverse(without_scale(eye.world));
        // The shape of the viewport in the window: half the width at full height turns an aspect
        // of 1.5 into 0.75.
        const float shape = camera.viewport.height > 0 ? camera.viewport.width / camera.viewport.height : 1;
        View& view = views.emplace_back(View{eye.object, camera.projection(aspect * shape) * into_view, {}});
        for (const Sight& thing : seen.things) {
            // Layers must be 0 to 31, the bits that the mask has.
            if (!(camera.mask >> thing.object->layer & 1)) continue;
            view.things.push_back(thing);
            // Measured along the camera's view to the figure's origin, not to the thing's own
            // place.
            view.things.back().distance = (into_view * Vec4(thing.figure->world_position(), 1)).z;
        }
        std::ranges::stable_sort(view.things, painted_before);
    }
    const auto covers_all = [](const View& view) {
        const Camera& camera = *view.eye->camera;
        const auto& [x, y, width, height] = camera.viewport;
        return camera.clear == Camera::Clear::colour && x <= 0 && y <= 0 && x + width >= 1 && y + height >= 1;
    };
    // Searches from the last view backwards. If the third of four covers all, `base()` points to
    // the fourth and `std::prev` to the third, so the first two go.
    const auto last = std::ranges::find_if(views.rbegin(), views.rend(), covers_all);
    if (last != views.rend()) views.erase(views.begin(), std::prev(last.base())); // nobody sees what lies below
    return views;
}

std::vector<Piece> pieces_of(const std::vector<View>& views, int width, int height)
{
    constexpr std::size_t corners = 6; // of two triangles
    const Box whole{0, 0, width, height};
    std::vector<Piece> pieces;
    bool effects = false;
    for (const View& view : views) {
        const Camera& camera = *view.eye->camera;
        const auto moves = [](const auto& part) { return moves_by_itself(part); };
        // Hashes would not show such movement, so there is no list at all. This also ends the
        // method for particles, and anything else that `gather` lists has a mesh, as the loop
        // below needs.
        if (std::ranges::any_of(camera.effects, moves) || std::ranges::any_of(view.things, moves)) return {};
        // Stands for the camera itself: a change of its matrix, viewport, clearing or colour
        // touches the whole window.
        Piece& ground = pieces.emplace_back(Piece{0, whole});
        mix(ground.look, ground.place);
        mix(ground.look, view.camera);
        mix(ground.look, camera.viewport);
        mix(ground.look, camera.clear);
        mix(ground.look, camera.colour);
        const Rect& part = camera.viewport;
        for (const Sight& thing : view.things) {
            const Mesh& mesh = *thing.object->mesh;
            const Mat4 place = view.camera * thing.world;
            for (std::size_t i = 0; i < mesh.runs.size(); ++i) {
                const Material* material = material_of(*thing.object, i);
                const std::size_t look = material ? look_of(*material) : 0;
                const std::span all = std::span(mesh.indices).subspan(mesh.runs[i].first, mesh.runs[i].count);
                for (std::size_t first = 0; first < all.size(); first += corners) {
                    // The box starts inside out, so that corners inside the window set its edges.
                    Piece& piece = pieces.emplace_back(Piece{look, {width, height, 0, 0}});
                    for (const std::uint32_t index : all.subspan(first, std::min(corners, all.size() - first))) {
                        const Vertex& vertex = mesh.vertices[index];
                        mix(piece.look, vertex);
                        const Vec4 at = place * Vec4(vertex.x, vertex.y, vertex.z, 1);
                        const int x = static_cast<int>((part.x + part.width * (at.x + 1) / 2) * width);
                        const int y = static_cast<int>((part.y + part.height * (at.y + 1) / 2) * height);
                        // Leaves two pixels on each side, with the right and upper edges
                        // exclusive: x = 480 gives 478 to 483.
                        piece.place = around(piece.place, {x - 2, y - 2, x + 3, y + 3});
                    }
                    piece.place = common(piece.place, whole);
                }
            }
        }
        for (const PostEffect& effect : camera.effects) {
            if (!effect.enabled) continue;
            effects = true;
            Piece& piece = pieces.emplace_back(Piece{0, whole});
            mix(piece.look, effect.kind);
            for (const Vec4& values : {effect.a, effect.b, effect.c}) mix(piece.look, values);
        }
    }
    // Effects read the whole picture: what changes under one may change all of it.
    for (Piece& piece : pieces)
        if (effects && !piece.place.empty()) piece.place = whole;
    return pieces;
}

std::vector<Box> difference(const std::vector<Piece>& before, const std::vector<Piece>& now)
{
    std::size_t first = 0, before_end = before.size(), now_end = now.size();
    const auto same = [&](std::size_t i, std::size_t j) { return before[i].look == now[j].look; };
    if (before_end != now_end) { // what came or went moves the rest along the list
        while (first < std::min(before_end, now_end) && same(first, first)) ++first;
        while (std::min(before_end, now_end) > first && same(before_end - 1, now_end - 1)) --before_end, --now_end;
    }
    std::vector<Box> boxes;
    for (std::size_t i = first; i < std::max(before_end, now_end); ++i) {
        // Lists of equal length are compared place by place. Otherwise all of the middle counts as
        // changed, with its old and its new boxes.
        if (before_end == now_end && same(i, i)) continue;
        if (i < before_end) add(boxes, before[i].place);
        if (i < now_end) add(boxes, now[i].place);
    }
    return boxes;
}

}
