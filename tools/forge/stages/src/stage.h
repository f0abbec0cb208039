// Builds the place that a recipe describes.
#pragma once

#include "ground.h"
#include "light.h"
#include "recipe.h"
#include "sky.h"
#include "tracer.h"

// Each layer becomes one cut-out in the depth of the finished stage: the land first, then things from far to near.
constexpr int land_layer = 0, option_layer = 6;

struct Stage {
    Ground ground;
    Sky sky;
    Light light;
    std::vector<Instance> things;
    std::vector<Rule> effects;
};

Stage build_stage(const Recipe& recipe);
