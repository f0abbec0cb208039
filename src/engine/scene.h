// The tree of objects that cameras see.
#pragma once

#include "core/object_id.h"
#include "engine/animation.h"
#include "engine/mesh.h"
#include "engine/particles.h"
#include "engine/post.h"

#include <functional>
#include <unordered_map>

namespace engine {

class Object;
class Scene;

struct Camera {
    enum class Clear { nothing, depth, colour };
    bool enabled = true, orthographic = true;
    int depth = 0;                   // cameras paint in this order
    std::uint32_t mask = 0xFFFFFFFF; // bit n: sees layer n
    Rect viewport{0, 0, 1, 1};       // fractions of the window, from its lower left corner
    float half_height = 320;         // orthographic
    float field_of_view = 60;        // perspective: vertical, degrees
    float near = 0.3f, far = 1000;
    Clear clear = Clear::nothing;
    Vec4 colour{0, 0, 0, 1};
    std::vector<PostEffect> effects; // in their order, after this camera has painted

    Mat4 projection(float aspect) const;       // width by height of what it paints on
    PostEffect& effect(PostEffect::Kind kind); // added, switched off, when it has none of that kind
};

struct Light {
    bool enabled = true, directional = true, shadows = false;
    Vec3 colour{1, 1, 1};
    float intensity = 1, range = 10;
    std::uint32_t mask = 0xFFFFFFFF;
};

// Code that lives with an object. `start` comes before the first `frame`; `late_frame` after all animation.
class Behaviour {
public:
    virtual ~Behaviour() = default;
    virtual void start() {}
    virtual void frame(double) {}
    virtual void late_frame(double) {}
    virtual void pause(bool) {}
    virtual void focus(bool) {}
    Object* object = nullptr;
    bool enabled = true;

private:
    friend class Scene;
    bool started_ = false;
};

class Object {
public:
    std::string name;
    ObjectId id;
    bool active = true;
    int layer = 0;
    Vec3 position{0}, scale{1};
    Quat rotation{1, 0, 0, 0};

    // What it carries; most objects carry one of these or none.
    std::unique_ptr<Camera> camera;
    std::unique_ptr<Light> light;
    std::unique_ptr<Animator> animator;
    std::unique_ptr<Particles> particles;
    MeshPtr mesh;
    std::vector<MaterialPtr> materials;                  // in place of the mesh's own, run by run
    std::vector<std::pair<std::string, Vec4>> overrides; // parameters for this object alone
    // Painted by layer, order, distance. Depth hides particles on layer 0; on others the order alone decides.
    int sorting_layer = 0, sorting_order = 0;
    std::vector<std::unique_ptr<Behaviour>> behaviours;

    Object* parent() const { return parent_; }
    const std::vector<std::unique_ptr<Object>>& children() const { return children_; }
    Object* child(std::string_view name) const;           // direct children only
    Object* find(std::string_view name);                  // itself or any below
    void each(const std::function<void(Object&)>& visit); // itself and all below, parents first
    void set_layer(int layer);                            // with all below
    bool active_in_tree() const;
    bool destroyed() const { return destroyed_; }
    Mat4 world() const;
    Vec3 world_position() const;
    Quat world_rotation() const;
    void set_world_position(Vec3 place);
    void set_world_rotation(Quat turn);
    void look_at(Vec3 point, Vec3 up = Vec3(0, 1, 0)); // in the space of its parent
    std::pair<Vec3, Vec3> bounds(); // the lowest and the highest corner, in the world, of all active meshes below
    template <class B, class... Args> B& add(Args&&... args)
    {
        auto owned = std::make_unique<B>(std::forward<Args>(args)...);
        B& behaviour = *owned;
        behaviour.object = this;
        behaviours.push_back(std::move(owned));
        return behaviour;
    }

private:
    friend class Scene;
    Object* parent_ = nullptr;
    std::vector<std::unique_ptr<Object>> children_;
    bool destroyed_ = false;
};

// Where a point of the world appears in the camera's viewport: fractions from its lower left corner, and the distance.
Vec3 to_viewport(const Object& eye, float aspect, Vec3 point);

// A model as it was read: instances share its meshes and pictures.
struct Model {
    struct Node {
        std::string name;
        int parent = -1;
        Vec3 position{0}, scale{1};
        Quat rotation{1, 0, 0, 0};
        MeshPtr mesh;
    };
    std::vector<Node> nodes; // in the order of the file; a parent may come after its children
    ClipsPtr clips;          // instances share them
};
using ModelPtr = std::shared_ptr<Model>;

class Scene {
public:
    Scene() = default;
    Scene(const Scene&) = delete;
    Object& create(std::string name, Object* parent = nullptr);
    Object& instantiate(const Model& model, std::string name, Object* parent = nullptr);
    Object* find(std::string_view name) const; // the first of that name, active or not; none
    Object* get(ObjectId id) const;            // none once it is destroyed
    void destroy(ObjectId id); // at once nobody finds it any more; it leaves at the end of the frame, with all below
    void attach(Object& object, Object* parent); // moves it there; its place becomes relative to the new parent
    Object& root() { return root_; }
    bool still = false; // the game is paused: what moves by itself waits
    float pace = 1;     // of animations and particles: below 1 in slow motion, 0 while a blow holds them

    void frame(double seconds); // starts, steps, animates, late-steps, then sweeps the destroyed
    void pause(bool on);
    void focus(bool on);

private:
    template <class Step> void each_behaviour(Step step);
    void sweep();
    Object root_;
    std::vector<Object*> stepped_; // active ones of this frame: what is made meanwhile waits for the next
    std::unordered_map<std::uint32_t, Object*> by_id_;
    std::uint32_t last_id_ = 0;
};

}
