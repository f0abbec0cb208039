#pragma once
#include "image.h"

#include <glm/glm.hpp>

struct MeshData {
    void add_vertex(glm::vec3 position, glm::vec3 normal, glm::vec2 uv);

    std::vector<float> positions, normals, uvs;
    std::vector<uint16_t> indices;
};

// How one property of a node changes: "rotation" (quaternions), "translation" or "scale".
struct Track {
    int node;
    const char* path;
    std::vector<float> values;
};

// The game scales battlers by (enlarged, enlarged, 1) and turns nobody: the model itself looks at its foes and has a
// size that leaves room between the places of a battle.
struct BattlePlace {
    float enlarged, turn;
};
constexpr float battle_size = 1.15f; // units of the battle for one unit of a figure
constexpr BattlePlace hero_place{4, -42}, enemy_place{4, 42}, doll_place{3, -42};

enum class GlbMaterial { Figure, Shadow };

// Collects the parts of a glTF 2.0 file; each add... returns the index by which others refer to it.
class GlbWriter {
public:
    int add_mesh(const MeshData& mesh, GlbMaterial material);
    // A mesh below 0 means none.
    int add_node(const std::string& name, glm::vec3 translation, int mesh, const std::vector<int>& children,
                 glm::vec3 scale = glm::vec3(1), float turn = 0);
    // The nodes between the figure and the object that the game scales; the outermost one, which is the root.
    int add_battle_root(const std::string& name, const std::vector<int>& children, BattlePlace place);
    void add_clip(const std::string& name, const std::vector<float>& times, const std::vector<Track>& tracks);
    std::vector<uint8_t> finish(int root_node, const Image& texture);

private:
    struct List {
        std::string text;
        int count = 0;
    };
    static int add(List& list, const std::string& json);
    int add_view(const void* data, size_t size);
    // `type` is SCALAR, VEC2, ... of `width` floats.
    int add_floats(const std::vector<float>& values, size_t width, const char* type);
    int add_indices(const std::vector<uint16_t>& indices);

    List nodes_, meshes_, animations_, accessors_, views_;
    std::vector<uint8_t> binary_;
};
