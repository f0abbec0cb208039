#include "app/scene.h"

void build_scene(engine::Scene& scene)
{
    scene.create("Particle2"); // effects take back their nudges before the game steps, which the main camera carries

    // The main camera paints nothing: it stands for the window.
    auto& main = scene.create("MainCamera");
    main.camera = std::make_unique<engine::Camera>();
    main.camera->mask = 0;
    main.camera->clear = engine::Camera::Clear::colour;
    main.camera->depth = -1;

    // Layer 1 carries the map with its effects; the upper layers come with the drawing.
    for (int layer : {1, 2}) {
        auto& object = scene.create("camera " + std::to_string(layer));
        object.camera = std::make_unique<engine::Camera>();
        object.camera->clear = layer == 1 ? engine::Camera::Clear::colour : engine::Camera::Clear::depth;
    }

    auto& sun = scene.create("Directional light");
    sun.light = std::make_unique<engine::Light>();
    sun.light->enabled = false;

    scene.create("camPos"); // the battles' eye
}
