#pragma once
#include "image.h"

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <string>
#include <vector>

// A figure read back from its .glb file, as it was sculpted: it looks at us and has its own size, not that of a battle.
struct GlbFigure {
    struct Node {
        std::string name;
        int parent = -1;
        glm::vec3 translation{0}, scale{1};
        glm::quat rotation{1, 0, 0, 0};
        std::vector<glm::vec3> positions, normals;
        std::vector<glm::vec2> uvs;
        std::vector<unsigned> indices;
    };
    struct Channel {
        int node;
        std::string path;
        std::vector<float> times, values;
    };
    struct Clip {
        std::string name;
        float seconds = 0;
        std::vector<Channel> channels;
    };

    // Where each node is at a moment of a clip.
    std::vector<glm::mat4> posed(const std::string& clip, float seconds) const;
    // The lowest and the highest corner of the space it fills then, turned by degrees.
    std::pair<glm::vec3, glm::vec3> bounds(const std::string& clip, float seconds, float turn) const;
    // Where on the ground its mass lies, seen from above: the middle and how far it spreads around it.
    std::pair<glm::vec2, glm::vec2> footprint(float turn) const;
    size_t triangle_count() const;

    std::vector<Node> nodes;
    std::vector<Clip> clips;
    Image texture{1, 1};
};

GlbFigure read_glb(const std::vector<uint8_t>& file);
