#pragma once
#include <array>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

enum class Bone {
    Body,
    Hips,
    Chest,
    Head,
    ArmL,
    ForearmL,
    ArmR,
    ForearmR,
    LegL,
    ShinL,
    LegR,
    ShinR,
    Tail,
    Cape,
    Count
};
constexpr size_t bone_count = size_t(Bone::Count);

struct BoneInfo {
    const char* name;
    Bone parent; // the first bone is its own parent
};
extern const std::array<BoneInfo, bone_count> bone_infos;

// Turns of each bone against its parent, in degrees: x nods forward, y turns to the left, z leans to the right.
struct Pose {
    glm::vec3& operator[](Bone bone) { return turns[size_t(bone)]; }
    const glm::vec3& operator[](Bone bone) const { return turns[size_t(bone)]; }

    std::array<glm::vec3, bone_count> turns{};
    glm::vec3 shift{0}; // of the whole body
    float breath = 0;   // how far chest and head sink, in sprite pixels
};

glm::quat rotation_of(glm::vec3 turns);

struct Skeleton {
    std::array<glm::vec3, bone_count> joints{}; // at rest

    glm::vec3& operator[](Bone bone) { return joints[size_t(bone)]; }
    const glm::vec3& operator[](Bone bone) const { return joints[size_t(bone)]; }
    // For each bone, the movement from rest to the pose.
    std::array<glm::mat4, bone_count> movements(const Pose& pose) const;
};
