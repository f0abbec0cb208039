// What effects do to figures and to the camera: all of it adds up, and nothing of it stays. The game sees each figure
// where it put it.
#pragma once

#include "engine/scene.h"

struct Nudge {
    engine::Vec3 move{0};
    engine::Vec3 turn{0}; // degrees
    engine::Vec3 grow{1};
    float zoom = 1;  // of a camera: below 1 it shows less
    float light = 0; // on all of the figure; 1 is twice as bright
};

class Nudges {
public:
    void take_back(engine::Scene& scene); // before the game makes a step
    void add(ObjectId figure, const Nudge& nudge);
    void apply(engine::Scene& scene); // once all have been added

private:
    struct Nudged {
        ObjectId figure;
        Nudge sum;
        engine::Vec3 position{0}, scale{1}; // without it
        engine::Quat rotation{1, 0, 0, 0};
        float field_of_view = 0;
    };
    static void shine(engine::Object& figure, float light);
    std::vector<Nudged> nudged_;
};
