// A .glb file on the graphics card: unlit triangles with one texture each, and a clip that moves its nodes.
#pragma once

#define GLM_ENABLE_EXPERIMENTAL
#include <epoxy/gl.h>
#include <glm/glm.hpp>
#include <tiny_gltf.h>

#include <string>
#include <vector>

class GpuModel {
public:
    explicit GpuModel(const std::string& path);

    // For each mesh part: draw(vertex array, index count, texture, colour, placement)
    template <class Draw>
    void each_part(const glm::mat4& placement, float seconds, bool with_option, Draw&& draw) const;

private:
    struct Part {
        GLuint vertices, texture;
        GLsizei count;
        glm::vec4 colour;
    };
    glm::mat4 local(int node, float seconds) const;
    std::vector<float> floats(int accessor) const;
    void pose(int node, float seconds, const glm::mat4& parent, bool with_option,
              std::vector<std::pair<int, glm::mat4>>& found) const;

    tinygltf::Model file_;
    std::vector<std::vector<Part>> meshes_;
};

template <class Draw>
void GpuModel::each_part(const glm::mat4& placement, float seconds, bool with_option, Draw&& draw) const
{
    std::vector<std::pair<int, glm::mat4>> found;
    for (const int node : file_.scenes[0].nodes) pose(node, seconds, placement, with_option, found);
    for (const auto& [mesh, at] : found)
        for (const Part& part : meshes_[size_t(mesh)]) draw(part.vertices, part.count, part.texture, part.colour, at);
}
