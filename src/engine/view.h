// What the cameras of a scene see, in the order in which it is painted. Both renderers work from it.
#pragma once

#include "engine/scene.h"

namespace engine {

struct Sight {
    Object* object = nullptr;
    Mat4 world{1};
    const Object* figure = nullptr; // the model that it is a part of, or itself
    int stage = 0;                  // grounds, then things, then particles
    float distance = 0;             // of the figure from the camera
};

struct View {
    Object* eye = nullptr;
    Mat4 camera{1}; // from the world to the screen
    std::vector<Sight> things;
};

std::vector<View> look(Scene& scene, float aspect);

// The material of a run, or the one that the object puts in its place.
const Material* material_of(const Object& object, std::size_t run);

}
