// Finds what a ray meets. A scene is a list of placed copies of a few models.
#pragma once

#include "mesh.h"

#include <cstdint>
#include <limits>
#include <memory>
#include <vector>

struct Box {
    glm::vec3 low{std::numeric_limits<float>::max()}, high{-std::numeric_limits<float>::max()};

    void include(glm::vec3 point) { low = glm::min(low, point), high = glm::max(high, point); }
    void include(const Box& other) { low = glm::min(low, other.low), high = glm::max(high, other.high); }
    glm::vec3 centre() const { return 0.5f * (low + high); }
    float surface() const
    {
        const glm::vec3 size = high - low;
        return size.x * size.y + size.y * size.z + size.z * size.x;
    }
};

struct Ray {
    glm::vec3 origin, direction;
};

// Boxes in boxes: finds the few items near a ray among millions.
class BoxTree {
public:
    explicit BoxTree(const std::vector<Box>& items);

    // Calls visit(item) for every item whose box the ray enters before `reach`, near ones first.
    // `visit` may shorten `reach`.
    template <class Visit> void walk(const Ray& ray, float& reach, Visit&& visit) const;

    const Box& bounds() const { return bounds_; }
    const std::vector<std::uint32_t>& order() const { return order_; }

private:
    struct alignas(32) Node {
        glm::vec3 low{0};
        std::uint32_t first = 0;
        glm::vec3 high{0};
        std::uint32_t count = 0; // none: first and first + 1 are the children
    };
    void split(std::uint32_t node, const std::vector<Box>& items);

    Box bounds_;
    std::vector<Node> nodes_;
    std::vector<std::uint32_t> order_;
};

struct Hit {
    float distance = std::numeric_limits<float>::max();
    glm::vec3 position{0}, normal{0}, colour{0};
    Finish finish = Finish::matte;
    bool met = false;
};

class Model {
public:
    explicit Model(Mesh mesh);

    const Box& bounds() const { return tree_.bounds(); }
    bool meet(const Ray& ray, float& reach, std::uint32_t& triangle, glm::vec2& weights, bool any) const;
    const Mesh& mesh() const { return mesh_; }

private:
    struct Corner {
        glm::vec3 a, ab, ac;
    };
    Mesh mesh_;
    BoxTree tree_;
    std::vector<Corner> corners_;
};

struct Instance {
    std::shared_ptr<const Model> model;
    glm::mat4 placement{1};
    glm::vec3 tint{1};
    int layer = 0;
};

class Scene {
public:
    explicit Scene(const std::vector<Instance>& instances);

    // Only instances whose layer has its bit set in `layers` exist for the ray.
    Hit meet(const Ray& ray, std::uint32_t layers) const;
    bool blocked(const Ray& ray, float reach, std::uint32_t layers) const;

private:
    struct Placed {
        const Instance* instance;
        glm::mat4 inward; // from the scene to the model
    };
    struct Layer {
        std::vector<Placed> things;
        BoxTree tree;
    };
    std::vector<Layer> layers_;
};

template <class Visit> void BoxTree::walk(const Ray& ray, float& reach, Visit&& visit) const
{
    if (nodes_.empty()) return;
    using Lanes = float __attribute__((vector_size(16), may_alias)); // x, y, z and one to spare, side by side
    const auto lanes = [](glm::vec3 v) { return Lanes{v.x, v.y, v.z, 1}; };
    const Lanes origin = lanes(ray.origin);
    const Lanes inverse = lanes(1.0f / (ray.direction + 1e-12f)); // never infinite: that times zero is no number
    constexpr float never = std::numeric_limits<float>::max();
    const auto entry = [&](const Node& node) {
        const Lanes a = (*reinterpret_cast<const Lanes*>(&node.low) - origin) * inverse;
        const Lanes b = (*reinterpret_cast<const Lanes*>(&node.high) - origin) * inverse;
        const Lanes near = a < b ? a : b, far = a < b ? b : a;
        const float in = std::max(std::max(near[0], near[1]), std::max(near[2], 0.0f));
        const float out = std::min(std::min(far[0], far[1]), std::min(far[2], reach));
        return in <= out ? in : never;
    };
    struct Entry {
        std::uint32_t node;
        float distance;
    } waiting[64];
    int count = 0;
    waiting[count++] = {0, entry(nodes_[0])};
    while (count) {
        const Entry next = waiting[--count];
        if (next.distance >= reach) continue;
        const Node& node = nodes_[next.node];
        if (node.count) {
            for (std::uint32_t i = node.first; i < node.first + node.count; ++i) visit(i);
            continue;
        }
        const float left = entry(nodes_[node.first]), right = entry(nodes_[node.first + 1]);
        const bool left_first = left < right;
        if (std::max(left, right) < never) waiting[count++] = {node.first + left_first, std::max(left, right)};
        if (std::min(left, right) < never) waiting[count++] = {node.first + !left_first, std::min(left, right)};
    }
}
