// Paints the layers of a stage as the battle camera sees them, with light and soft shadow.
#pragma once

#include "picture.h"
#include "stage.h"

class Painter {
public:
    Painter(const Stage& stage, const Scene& scene, int samples) : stage_(stage), scene_(scene), samples_(samples) {}

    // A layer alone, so that nothing is missing behind the things before it; the shadows of the others fall on it.
    // Of the optional layer only what is seen, and its own shadows on all others, since it may be missing.
    Picture paint_layer(int layer) const;
    // The sky, where the land leaves room for it
    Picture paint_sky(const Picture& land) const;

private:
    struct Sample;
    struct Pixel;
    Hit meet(const Ray& ray, int layer) const;
    Sample look(const Ray& ray, const Hit& hit) const;
    Pixel examine(glm::ivec2 at, int layer) const;
    bool shadowed(const Hit& hit, glm::vec2 chance) const; // by optional things
    void add_light(Pixel& pixel, const Sample& sample, glm::vec2 chance, std::uint32_t shadows) const;
    glm::vec3 colour_of(const Pixel& pixel) const;

    const Stage& stage_;
    const Scene& scene_;
    int samples_; // per pixel
};
