#include "engine/view.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

namespace engine {

namespace {

struct Seen {
    std::vector<Sight> cameras, things;
};

int stage_of(const Object& object)
{
    if (object.particles) return 2;
    const Material* material = material_of(object, 0);
    return material && material->program == Program::stage ? 0 : 1;
}

void gather(Object& object, const Mat4& above, const Object* figure, Seen& seen)
{
    if (!object.active || object.destroyed()) return;
    const Mat4 world =
        glm::scale(glm::translate(above, object.position) * glm::mat4_cast(object.rotation), object.scale);
    if (object.animator) figure = &object;
    if (object.camera && object.camera->enabled) seen.cameras.push_back({&object, world});
    if ((object.mesh && !object.mesh->runs.empty()) || (object.particles && !object.particles->all().empty()))
        seen.things.push_back({&object, world, figure ? figure : &object, stage_of(object)});
    for (const auto& child : object.children()) gather(*child, world, figure, seen);
}

Mat4 without_scale(Mat4 world)
{
    for (int i = 0; i < 3; ++i) world[i] /= std::max(glm::length(Vec3(world[i])), 1e-6f);
    return world;
}

bool painted_before(const Sight& a, const Sight& b)
{
    const Object &x = *a.object, &y = *b.object;
    if (x.sorting_layer != y.sorting_layer) return x.sorting_layer < y.sorting_layer;
    if (x.sorting_order != y.sorting_order) return x.sorting_order < y.sorting_order;
    if (a.stage != b.stage) return a.stage < b.stage;
    return a.distance > b.distance;
}

}

const Material* material_of(const Object& object, std::size_t run)
{
    if (run < object.materials.size() && object.materials[run]) return object.materials[run].get();
    return object.mesh && run < object.mesh->runs.size() ? object.mesh->runs[run].material.get() : nullptr;
}

std::vector<View> look(Scene& scene, float aspect)
{
    Seen seen;
    gather(scene.root(), Mat4(1), nullptr, seen);
    std::ranges::stable_sort(seen.cameras, {}, [](const Sight& sight) { return sight.object->camera->depth; });
    std::vector<View> views;
    for (const Sight& eye : seen.cameras) {
        const Camera& camera = *eye.object->camera;
        const Mat4 into_view = glm::inverse(without_scale(eye.world));
        const float shape = camera.viewport.height > 0 ? camera.viewport.width / camera.viewport.height : 1;
        View& view = views.emplace_back(View{eye.object, camera.projection(aspect * shape) * into_view, {}});
        for (const Sight& thing : seen.things) {
            if (!(camera.mask >> thing.object->layer & 1)) continue;
            view.things.push_back(thing);
            view.things.back().distance = (into_view * Vec4(thing.figure->world_position(), 1)).z;
        }
        std::ranges::stable_sort(view.things, painted_before);
    }
    return views;
}

}
