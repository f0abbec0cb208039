/*
 * Keeps a tree of objects, each owned by its parent, and drives their behaviours, animations and
 * particles frame by frame. A map from ids to objects stands beside the tree: `create` enters an
 * object in both, while `destroy` takes a whole subtree out of the map at once but only marks its
 * top in the tree. `frame` steps through a list of pointers gathered at its start, which stay
 * valid because marked objects are not freed before `sweep`. World places are not stored: they are
 * worked out by climbing the parents whenever someone asks.
 */
#include "engine/scene.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <limits>
#include <utility>

namespace engine {

Mat4 Camera::projection(float aspect) const
{
    if (!orthographic) return glm::perspectiveLH_NO(glm::radians(field_of_view), aspect, near, far);
    // The height is fixed and the width follows: 320 at an aspect of 1.5 gives 480 to each side.
    const float half_width = half_height * aspect;
    return glm::orthoLH_NO(-half_width, half_width, -half_height, half_height, near, far);
}

PostEffect& Camera::effect(PostEffect::Kind kind)
{
    const auto found = std::ranges::find(effects, kind, &PostEffect::kind);
    // Adding one may move the others in memory, so a reference from an earlier call may not be
    // used after it.
    return found != effects.end() ? *found : effects.emplace_back(PostEffect{kind});
}

Object* Object::child(std::string_view wanted) const
{
    for (const auto& child : children_)
        if (child->name == wanted && !child->destroyed_) return child.get();
    return nullptr;
}

// Depth first, so a match deep below the first child wins over the second child itself. A
// destroyed object hides all below it.
Object* Object::find(std::string_view wanted)
{
    if (destroyed_) return nullptr;
    if (name == wanted) return this;
    for (const auto& child : children_)
        if (Object* found = child->find(wanted)) return found;
    return nullptr;
}

void Object::each(const std::function<void(Object&)>& visit)
{
    if (destroyed_) return;
    visit(*this);
    // Goes by index and asks for the size each time, because a visit may add children and so move
    // the list; those added are visited too.
    for (std::size_t i = 0; i < children_.size(); ++i) children_[i]->each(visit);
}

void Object::set_layer(int new_layer)
{
    each([=](Object& object) { object.layer = new_layer; });
}

// Destroying marks only the top of a subtree, so the whole way up to the root has to be asked.
bool Object::active_in_tree() const
{
    for (const Object* object = this; object; object = object->parent_)
        if (!object->active || object->destroyed_) return false;
    return true;
}

Mat4 Object::world() const
{
    // Works from right to left: scale, then turn, then move.
    const Mat4 local = glm::scale(glm::translate(Mat4(1), position) * glm::mat4_cast(rotation), scale);
    return parent_ ? parent_->world() * local : local;
}

Vec3 Object::world_position() const { return parent_ ? Vec3(parent_->world() * Vec4(position, 1)) : position; }

void Object::look_at(Vec3 point, Vec3 up) { rotation = look_along(point - position, up); }

Quat Object::world_rotation() const { return parent_ ? parent_->world_rotation() * rotation : rotation; }

void Object::set_world_position(Vec3 place)
{
    // Needs a parent whose world has an inverse, so no scale of 0 on the way up.
    position = parent_ ? Vec3(glm::inverse(parent_->world()) * Vec4(place, 1)) : place;
}

void Object::set_world_rotation(Quat turn)
{
    rotation = parent_ ? glm::inverse(parent_->world_rotation()) * turn : turn;
}

std::pair<Vec3, Vec3> Object::bounds()
{
    // Starts inside out, so that the first corner sets both ends. If no mesh is found, low stays
    // above high and the object's own place is returned twice.
    Vec3 low(std::numeric_limits<float>::max()), high(-low);
    each([&](Object& object) {
        if (!object.mesh || !object.active_in_tree()) return;
        const Mat4 place = object.world();
        for (const Vertex& vertex : object.mesh->vertices) {
            const Vec3 corner(place * Vec4(vertex.x, vertex.y, vertex.z, 1));
            low = glm::min(low, corner), high = glm::max(high, corner);
        }
    });
    return low.x > high.x ? std::pair(world_position(), world_position()) : std::pair(low, high);
}

Vec3 to_viewport(const Object& eye, float aspect, Vec3 point)
{
    // The eye's scale is left out, so it can't change what is seen.
    const Mat4 into_view =
        glm::inverse(glm::translate(Mat4(1), eye.world_position()) * glm::mat4_cast(eye.world_rotation()));
    const Vec4 seen = into_view * Vec4(point, 1), flat = eye.camera->projection(aspect) * seen;
    // Brings -1 to 1 into 0 to 1: 0.5 becomes 0.75. The distance is negative behind the eye, where
    // a perspective camera also mirrors x and y, so check it before using them.
    return {flat.x / flat.w * 0.5f + 0.5f, flat.y / flat.w * 0.5f + 0.5f, seen.z};
}

Object& Scene::create(std::string name, Object* parent)
{
    auto owned = std::make_unique<Object>();
    // Stays valid after the move below: only the ownership goes to the parent's list, the object
    // keeps its address.
    Object& object = *owned;
    object.name = std::move(name);
    object.id = {++last_id_};
    object.parent_ = parent ? parent : &root_;
    by_id_[object.id.value] = &object;
    object.parent_->children_.push_back(std::move(owned));
    return object;
}

// A model's one plain root node becomes the object itself, so that "body" is a child of the figure.
Object& Scene::instantiate(const Model& model, std::string name, Object* parent)
{
    const auto is_root = [](const Model::Node& node) { return node.parent < 0; };
    const auto root = std::ranges::find_if(model.nodes, is_root);
    // `root` may be looked into only because the count of 1 is checked first.
    const bool one_root = std::ranges::count_if(model.nodes, is_root) == 1 && !root->mesh;

    Object& top = create(std::move(name), parent);
    std::vector<Object*> nodes(model.nodes.size());
    // Searches the whole list for children of `above`, as a parent may come after them. With node
    // 0 "body" under node 1, a plain root, the first round gives node 1 to `top`, and the call
    // below it creates "body" for node 0.
    const std::function<void(int, Object&)> add_below = [&](int above, Object& object) {
        for (std::size_t i = 0; i < nodes.size(); ++i) {
            const Model::Node& node = model.nodes[i];
            if (node.parent != above || nodes[i]) continue;
            // The single root gives `top` its place, scale and rotation, but not its name.
            const bool is_top = above < 0 && one_root;
            Object& own = is_top ? top : create(node.name, &object);
            own.position = node.position;
            own.scale = node.scale;
            own.rotation = node.rotation;
            own.mesh = node.mesh;
            nodes[i] = &own;
            add_below(static_cast<int>(i), own);
        }
    };
    add_below(-1, top);
    top.animator = std::make_unique<Animator>(std::move(nodes), model.clips);
    return top;
}

Object* Scene::find(std::string_view name) const
{
    for (const auto& child : root_.children_)
        if (Object* found = child->find(name)) return found;
    return nullptr;
}

Object* Scene::get(ObjectId id) const
{
    const auto found = by_id_.find(id.value);
    return found == by_id_.end() ? nullptr : found->second;
}

void Scene::destroy(ObjectId id)
{
    Object* object = get(id);
    if (!object) return;
    // Must come before the mark: `each` skips destroyed objects, and the ids of the whole subtree
    // would stay in the map.
    object->each([this](Object& lost) { by_id_.erase(lost.id.value); });
    object->destroyed_ = true;
}

void Scene::attach(Object& object, Object* parent)
{
    if (!parent) parent = &root_;
    // An object can't go below itself: the two would own each other, cut off from the root. The
    // root itself also ends here, before its missing parent is used.
    for (const Object* above = parent; above; above = above->parent_)
        if (above == &object) return;
    auto& old_family = object.parent_->children_;
    const auto place = std::ranges::find(old_family, &object, &std::unique_ptr<Object>::get);
    // Takes ownership before the erasing, which would otherwise delete the object.
    auto owned = std::move(*place);
    old_family.erase(place);
    object.parent_ = parent;
    parent->children_.push_back(std::move(owned));
}

namespace {

void gather_active(Object& object, std::vector<Object*>& found)
{
    if (!object.active || object.destroyed()) return;
    found.push_back(&object);
    for (const auto& child : object.children()) gather_active(*child, found);
}

}

// Steps may create, destroy and switch off objects, and add behaviours: those called are the ones from before.
template <class Step> void Scene::each_behaviour(Step step)
{
    for (Object* object : stepped_) {
        // Behaviours added by a step lie beyond this count and wait. The second check in the loop
        // is for a list that a step has shortened.
        const std::size_t count = object->behaviours.size();
        for (std::size_t i = 0; i < count && i < object->behaviours.size(); ++i)
            if (Behaviour& behaviour = *object->behaviours[i]; behaviour.enabled && object->active_in_tree())
                step(behaviour);
    }
}

void Scene::frame(double seconds)
{
    stepped_.clear();
    gather_active(root_, stepped_);
    each_behaviour([](Behaviour& behaviour) {
        // Marked before the call, so `start` runs once.
        if (!std::exchange(behaviour.started_, true)) behaviour.start();
    });
    each_behaviour([=](Behaviour& behaviour) {
        // One that was added while others started is in the list by now, but has not started
        // itself: it waits for the next frame.
        if (behaviour.started_) behaviour.frame(seconds);
    });
    // Only animations and particles slow down: at a pace of 0.5, 0.02 seconds become 0.01 for
    // them, while behaviours still get 0.02.
    const double moves = still ? 0 : seconds * pace;
    for (Object* object : stepped_) {
        if (!object->active_in_tree()) continue;
        if (object->animator) object->animator->frame(moves);
        // Parents come first in the list, so animators above have already moved this object.
        if (object->particles) object->particles->advance(static_cast<float>(moves), object->world());
    }
    each_behaviour([=](Behaviour& behaviour) {
        if (behaviour.started_) behaviour.late_frame(seconds);
    });
    sweep();
}

// The lost ones die together at the end: what their behaviours do while they die may change the tree.
void Scene::sweep()
{
    std::vector<std::unique_ptr<Object>> lost;
    const std::function<void(Object&)> part = [&](Object& object) {
        // Nothing is deleted during the walk, as the lost ones only change owner. What hangs below
        // one goes with it, and the empty places left behind are erased afterwards.
        for (auto& child : object.children_)
            if (child->destroyed_)
                lost.push_back(std::move(child));
            else
                part(*child);
        std::erase(object.children_, nullptr);
    };
    part(root_);
    // Before `lost` goes out of scope and deletes the objects, so that no pointer to them is left
    // here.
    stepped_.clear();
}

void Scene::pause(bool on)
{
    // Unlike the steps of a frame, this also reaches inactive objects, disabled behaviours and
    // those not yet started.
    root_.each([=](Object& object) {
        for (std::size_t i = 0; i < object.behaviours.size(); ++i) object.behaviours[i]->pause(on);
    });
}

void Scene::focus(bool on)
{
    root_.each([=](Object& object) {
        for (std::size_t i = 0; i < object.behaviours.size(); ++i) object.behaviours[i]->focus(on);
    });
}

}
