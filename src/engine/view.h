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

// One of the pictures and letters that flat layers consist of. The same look paints the same pixels.
struct Piece {
    std::size_t look = 0;
    Box place;
};

// In the order in which they are painted. None where models, particles or effects move on by themselves.
std::vector<Piece> pieces_of(const std::vector<View>& views, int width, int height);

// Boxes that touch become one; empty ones are left out.
void add(std::vector<Box>& boxes, Box box);

// What differs between two pictures.
std::vector<Box> difference(const std::vector<Piece>& before, const std::vector<Piece>& now);

// The same look on the same ground paints the same picture: of a thing in a view.
std::size_t look_of(const View& view, const Sight& thing);

// The material of a run, or the one that the object puts in its place.
const Material* material_of(const Object& object, std::size_t run);

}
